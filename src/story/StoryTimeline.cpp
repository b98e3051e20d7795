/*
 * Plays a copy of the template between two fades and puts everything back afterwards. Play starts
 * a routine that waits until the picture is free, then Begin makes the copy, hides people and
 * things and takes over the music. The copy's onFinished leads through the second fade to End,
 * which undoes all this while nothing can be seen. A set playing_ means that there is something to
 * undo, so Begin sets it first and End clears it.
 */
#include "story/StoryTimeline.h"

#include "core/GameManager.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/render/ModelRenderer.h"
#include "engine/ui/Canvas.h"
#include "game/GameInputManager.h"
#include "interaction/PickablesScript.h"
#include "items/rewards/ClaimRewardScript.h"
#include "player/PlayerScript.h"
#include "story/StoryFade.h"
#include "story/StoryReferenceManager.h"
#include "ui/GameUIScreensManager.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(StoryTimeline) {
    FIELDS(timeline, music, pausesMusic, musicGoesOn, objectsDuring, without, clearsFrom, clearsTo, playerStandsThen,
           onFinished);
    OPERATIONS(Play);
}

static constexpr float kBreath = 0.05f;  // seconds until the story goes on

static constexpr float kBlackBefore = 1;  // seconds after a fade in which nothing could be seen

static constexpr unsigned kHeld = kWalk | kLook | kAct;  // during the fades

void StoryTimeline::Play() {
    // A call is ignored while the routine still waits or a copy exists.
    if (!IsPlaying()) waiting_ = StartRoutine(PlayWhenLoaded());
}

static bool IsHidden() {
    if (SceneLoadManager::IsInLoading()) return true;
    if (!GameUIScreensManager::HasInstance()) return false;
    Ref<ClaimRewardScript> rewards = GameUIScreensManager::Instance()->claimRewardScreen;
    return rewards && rewards->isRewardScreenCalled;
}

/// A loading screen or a reward lies over everything. Who arrives sees the scene come out of the loading screen, and
/// nothing of the town before it.
Routine StoryTimeline::PlayWhenLoaded() {
    bool arrives = false;
    while (IsHidden()) {
        // Overwritten each frame, so the last cover decides. If a reward screen outlasts the
        // loading screen, this ends as false and the scene gets its fade.
        arrives = SceneLoadManager::IsInLoading();
        co_await NextFrame();
    }
    if (!timeline) {
        // Goes straight to the closing fade. End then finds no copy to undo, but still places the
        // player and raises onFinished.
        TimelineFinished();
    } else if (arrives) {
        Begin(0);
    } else {
        StoryFade(this, [this] { Begin(kBlackBefore); }, kHeld);
    }
}

void StoryTimeline::SetCutscene(bool on) {
    if (StoryReferenceManager::HasInstance()) {
        StoryReferenceManager::Instance()->SetObjectDuringTimeline(!on);
        // The manager is given the copy itself, so playing_ must be set before this is called with
        // true.
        StoryReferenceManager::Instance()->SetCutscene(on ? playing_ : nullptr);
    }
    picture_ = on ? PlayerHold(this, kPicture) : PlayerHold();
    GameInputManager::Instance()->SetIsInTimelineCutscene(on);
}

void StoryTimeline::ClearRoom() {
    const Bounds room{clearsFrom, clearsTo};
    auto hide = [&](const Object& thing) {
        // Only the thing's own position counts: one that merely reaches into the room from outside
        // stays visible.
        if (!room.Contains(thing.Position())) return;
        for (const auto& look : thing.GetAllInChildren<ModelRenderer>()) unseen_.emplace_back(look.Get());
        for (const auto& sign : thing.GetAllInChildren<Canvas>()) unseen_.emplace_back(sign.Get());
    };
    for (const auto& thing : TheWorld().FindAll<PickablesScript>()) hide(*thing->object());
    for (const auto& guest : TheWorld().FindAll<CustomerScript>()) hide(*guest->object());
    // Looks that were already off are dropped from the list, or FillRoom would switch on what had
    // been hidden before the cutscene.
    std::erase_if(unseen_, [](const Ref<Component>& look) { return !look->IsEnabled(); });
    for (const Ref<Component>& look : unseen_) look->SetEnabled(false);
}

void StoryTimeline::FillRoom() {
    // The list is emptied as it is taken. Things destroyed during the cutscene have left empty
    // references, which are skipped.
    for (const Ref<Component>& look : std::exchange(unseen_, {})) {
        if (look) look->SetEnabled(true);
    }
}

void StoryTimeline::Begin(float delay) {
    // What was opened during the fade would lie over the scene. The pause menu stops it instead.
    if (GameUIScreensManager::HasInstance() && Time::Scale() != 0) GameUIScreensManager::Instance()->CloseAllScreens();
    playing_ = TheWorld().Copy(timeline, Ref<Object>(object()));
    Ref<TimelinePlayer> player = playing_->Get<TimelinePlayer>();
    player->onFinished.Add(this, &StoryTimeline::TimelineFinished);
    // The copy must not start by itself: with a delay it has to stand still until the fade has
    // cleared.
    player->playOnStart = false;
    if (delay > 0) {
        Tween::Later(playing_, delay, [player] { player->Play(); });
    } else {
        player->Play();
    }
    SetCutscene(true);
    if (pausesMusic || !music.empty()) sound_ = MusicHold(this, MusicRank::Cutscene, music);
    objectsDuring.ActivateDeactivateObjects(true);
    away_ = SendAway(playing_.Get(), without);
    // Equal corners, as they are by default, mean that no room is to be cleared.
    if (clearsFrom != clearsTo) ClearRoom();
}

void StoryTimeline::TimelineFinished() { StoryFade(this, [this] { End(); }, kHeld); }

void StoryTimeline::End() {
    // Set only if Begin took over the music. A cutscene that left it alone doesn't restart the
    // scene's music either.
    if (sound_) {
        sound_.Release();
        musicGoesOn ? GameManager::Instance()->PlayUntilSceneBGM(music) : GameManager::Instance()->PlaySceneBGM();
    }
    if (playing_) {
        // Before the copy goes and before the player is moved, so that the holds on picture and
        // input are given back first.
        SetCutscene(false);
        playing_->Destroy();
        playing_ = nullptr;
        objectsDuring.ActivateDeactivateObjects(false);
        away_.clear();
        FillRoom();
    }
    if (playerStandsThen) {
        PlayerScript::Instance()->TeleportPlayer(playerStandsThen->Position(), playerStandsThen->EulerAngles(), true, true);
    }
    // Raised a moment later, when everything above has been put back.
    Tween::Later(object(), kBreath, [this] { onFinished(); });
}

/// The scene ended in the middle: the player lives on.
void StoryTimeline::OnDestroyed() {
    // Only a copy in play has anything to give back. The managers are asked for first because they
    // may be gone already when the whole world closes.
    if (playing_ && PlayerScript::HasInstance() && GameInputManager::HasInstance()) SetCutscene(false);
}
