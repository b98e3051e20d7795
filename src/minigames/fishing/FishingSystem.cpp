/*
 * Drives one cast from the first fade to the return of control. FishingSpot sets currentSpot and
 * calls StartFishing; the state machine then runs cast, wait and fight, and DONEFISHING ends in
 * Leave, which resets everything after a second fade. Without currentSpot, OnUpdate does nothing.
 * _fish carries the result between states, empty meaning that nothing has bitten or that it was
 * lost. Abandon cuts all this short when the input manager reports IsInDead.
 */
#include "minigames/fishing/FishingSystem.h"

#include "core/LevelXPManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/input/Input.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/ui/Image.h"
#include "game/GameInputManager.h"
#include "items/RewardData.h"
#include "minigames/fishing/FishingBar.h"
#include "minigames/fishing/FishingRod.h"
#include "minigames/fishing/FishingSpot.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "venue_services/PlayerHandSkin.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(FishingAudio) {
    FIELDS(clip, loop);
}
DESCRIBE(FishingSystem) {
    FIELDS(minigameID, minFishWaitTime, maxFishWaitTime, UIFishing, fishingBar, fishingButton, fishingButtonText, hintText,
           biteSign, GotFishUI, gotFishUIText, gotFishIcon, fishingHand, handAnimation, castingParam, pullingParam,
           pullParam, normalRod, goldenRod, usingGoldenRod, usingPremiumBait, audioSource, reelingAudioSource, reelAudio,
           fishBiteAudio, lureDipAudio);
    OPERATIONS(FishingInteract);
}

void FishingSystem::OnStarted() {
    // Wraps a member function as a callback bound to this object. In the lists below the enter
    // step comes first, then the update, and the exit last, after a slot that is left empty.
    auto call = [this](void (FishingSystem::*step)()) { return [this, step] { (this->*step)(); }; };
    using F = FishingSystem;
    _fsm.Initialize({
        {fishingState::IDLE, {}},
        {fishingState::STARTFISHING, {call(&F::StartFishingEnter), call(&F::StartFishingUpdate)}},
        {fishingState::FISHING, {call(&F::FishingEnter), call(&F::FishingUpdate)}},
        {fishingState::PULLINGFISH, {call(&F::PullingFishEnter), call(&F::PullingFishUpdate), nullptr, call(&F::PullingFishExit)}},
        {fishingState::DONEFISHING, {call(&F::DoneFishingEnter), call(&F::DoneFishingUpdate), nullptr, call(&F::DoneFishingExit)}},
    });
    _fsm.ChangeState(fishingState::IDLE);
    for (const Ref<Object>& part : {UIFishing, GotFishUI, Ref<Object>(fishingBar->object()), fishingButton, biteSign, fishingHand}) {
        if (part) part->SetActive(false);
    }
}

void FishingSystem::OnUpdate() {
    if (!currentSpot) return;
    if (GameInputManager::Instance()->IsInDead()) return Abandon();
    // The states go before the press, so a press in the frame of the bite already finds the fish,
    // and one in the frame that ends the fight is ignored.
    _fsm.Update();
    Ref<InputAction> press = Input::Find("Game Press");
    if (Time::Scale() != 0 && press && press->WasPressed()) FishingInteract();
}

// --- to the water and back

void FishingSystem::StartFishing() {
    visit_.Renew();
    if (MinigameManager::HasInstance()) MinigameManager::Instance()->MinigamePlayed(minigameID);
    freedom_ = PlayerHold(this, kWalk | kLook | kAct | kHud | kDuty);
    // The state stays IDLE until the fade is done, so presses before that do nothing.
    SetActiveFishingHand(true, [this] { _fsm.ChangeState(fishingState::STARTFISHING); });
}

void FishingSystem::SetActiveFishingHand(bool val, std::function<void()> onDoneSetting) {
    // The steps read currentSpot later, so it must outlive the fade; Leave therefore resets only
    // in its done step. The hand is shown after the teleport because ShowHand copies the pose of
    // the player's own hand.
    visit_.BehindFade(0.5f, [this, val] {
        hands_ = val ? PlayerHold(this, kHands) : PlayerHold();
        const Object& place = *currentSpot->playerFishingPos;
        PlayerScript::Instance()->TeleportPlayer(place.Position(), place.EulerAngles(), true, false);
        visit_.Later(0.5f, [this, val] { ShowHand(val); });
    }, std::move(onDoneSetting));
}

void FishingSystem::ShowHand(bool shows) {
    fishingHand->SetActive(shows);
    if (!shows) return;
    fishingHand->SetLocalScale(Vec3(SceneLoadManager::Instance()->GetCurrScenePlayerScale()));
    const Object& hand = *PlayerScript::Instance()->mainPlayerHand;
    fishingHand->SetPose(hand.Position(), hand.Rotation());
    if (Ref<PlayerHandSkin> skin = fishingHand->GetInChildren<PlayerHandSkin>()) skin->ChangeSkinColor("");
}

void FishingSystem::Leave(bool withEmptyHands) {
    SetActiveFishingHand(false, [this, withEmptyHands] {
        ResetFishingSystem();
        if (withEmptyHands) PopupTextManager::Instance()->topPopup->AddNotify("minigame-fishing-catch-nothing");
    });
}

// Clearing _fish matters for the next cast: a leftover one would turn a strike before the bite
// into a fight. ResetSpot has to run while currentSpot is still known.
void FishingSystem::ResetFishingSystem() {
    visit_.Renew();
    freedom_.Release();
    hands_.Release();
    fishingBar->object()->SetActive(false);
    _fish = {};
    if (currentSpot) currentSpot->ResetSpot();
    currentSpot = nullptr;
}

void FishingSystem::Abandon() {
    // Assigned rather than passed to ChangeState, so the exit steps don't run; DoneFishingExit
    // would go on to Leave and its fade. What they would have ended is ended here instead.
    _fsm.currentstate = fishingState::IDLE;
    StopAudio();
    StopReelingAudio();
    // There is no rod yet if this happens during the fade before the first cast.
    if (_usedRod) _usedRod->DisableFishingLine();
    currentSpot->fishBiteFX->Stop();
    for (const Ref<Object>& part : {UIFishing, GotFishUI, fishingHand}) part->SetActive(false);
    if (MinigameManager::HasInstance()) MinigameManager::Instance()->MinigameStopPlayed(minigameID);
    ResetFishingSystem();
}

// --- the cast

void FishingSystem::StartFishingEnter() {
    UIFishing->SetActive(true);
    SetButton(fishingState::STARTFISHING);
    SetHint("minigame-fishing-hint-cast");
    PlayReelingAudio();
    EquipRod();
    handAnimation->Fire(castingParam);
    WaitForHand();
}

void FishingSystem::StartFishingUpdate() {
    _fishingAnimaDuration -= Time::Delta();
    if (_fishingAnimaDuration > 0) return;
    audioSource->loop = false;
    StopReelingAudio();
    PlayAudio(lureDipAudio);
    // The bite effect sits at the water, so its object serves as the line's far end. EquipRod has
    // set _usedRod on entry.
    _usedRod->SetLine(currentSpot->fishBiteFX->object());
    _fsm.ChangeState(fishingState::FISHING);
}

void FishingSystem::EquipRod() {
    normalRod->object()->SetActive(!usingGoldenRod);
    goldenRod->object()->SetActive(usingGoldenRod);
    _usedRod = usingGoldenRod ? goldenRod : normalRod;
}

void FishingSystem::WaitForHand() {
    _fishingAnimaDuration = float(handAnimation->PlayingClipCount());
}

// --- the bite

void FishingSystem::FishingEnter() {
    SetButton(fishingState::FISHING);
    SetHint("minigame-fishing-hint-wait");
    _waitingForFish = true;
    _baitingTimeCounter = Random::Range(minFishWaitTime, maxFishWaitTime);
}

void FishingSystem::FishingUpdate() {
    // After the bite the state just waits for the strike, with no time limit of its own.
    if (!_waitingForFish) return;
    _baitingTimeCounter -= Time::Delta();
    if (_baitingTimeCounter > 0) return;
    currentSpot->fishBiteFX->Play();
    PlayAudio(fishBiteAudio);
    // May be empty: the bite shows all the same, and PullRod then ends the cast without a fight.
    _fish = currentSpot->GetFishes();
    _waitingForFish = false;
    if (biteSign) biteSign->SetActive(true);
    SetHint("minigame-fishing-hint-bite");
}

void FishingSystem::FishingInteract() {
    if (State() == fishingState::PULLINGFISH) {
        PullReel();
    } else if (State() == fishingState::FISHING) {
        PullRod();
    }
}

void FishingSystem::PullRod() {
    if (biteSign) biteSign->SetActive(false);
    // An empty _fish means a strike before the bite or a bite that brought nothing, and both end
    // the same way. StopFishing comes before the change of state because it picks the hand's
    // motion by the state being left.
    if (!_fish) StopFishing();
    _fsm.ChangeState(_fish ? fishingState::PULLINGFISH : fishingState::DONEFISHING);
    SetButton(State());
}

// --- the fight

void FishingSystem::PullingFishEnter() {
    SetButton(fishingState::PULLINGFISH);
    SetHint("minigame-fishing-hint-reel");
    handAnimation->TurnOn(pullingParam);
    PlayReelingAudio();
    fishingBar->object()->SetActive(true);
    fishingBar->InitializeBar(currentSpot->barDifficulty);
}

void FishingSystem::PullReel() {
    fishingBar->StopPointer();
}

void FishingSystem::PullingFishUpdate() {
    if (fishingBar->Progress() >= 1) {
        EndFight(&FishingSystem::FishCaught);
    } else if (fishingBar->Progress() <= 0) {
        EndFight(&FishingSystem::Fishloose);
    }
}

// StopFishing goes first, while State() still says PULLINGFISH. The outcome is stored before the
// change of state, since DoneFishingEnter takes it on entry.
void FishingSystem::EndFight(void (FishingSystem::*outcome)()) {
    StopFishing();
    _onFishingRodPulled = outcome;
    _fsm.ChangeState(fishingState::DONEFISHING);
}

void FishingSystem::PullingFishExit() {
    StopReelingAudio();
    fishingBar->object()->SetActive(false);
}

void FishingSystem::StopFishing() {
    audioSource->loop = false;
    PlayReelingAudio();
    _usedRod->DisableFishingLine();
    if (State() == fishingState::PULLINGFISH) {
        handAnimation->TurnOff(pullingParam);
    } else {
        handAnimation->Fire(pullParam);
    }
    WaitForHand();
    currentSpot->fishBiteFX->Stop();
}

// --- the outcome

void FishingSystem::DoneFishingEnter() {
    SetButton(fishingState::DONEFISHING);
    SetHint("");
    // Taken and cleared in one step, so it can't run again after a later cast. A strike without a
    // fight leaves none.
    auto outcome = std::exchange(_onFishingRodPulled, nullptr);
    if (_fish && outcome) (this->*outcome)();
}

void FishingSystem::FishCaught() {
    // Claimed at the catch, not at the bite, so a special fish that gets away doesn't start the
    // cooldown.
    if (currentSpot->isSpecialDrop()) currentSpot->SpecialRewardClaimed();
    currentSpot->fishJumpFX->Play();
    GotFishUI->SetActive(true);
    gotFishUIText->SetStringIDText("mini-game-fishing-got-reward",
                                   SubstituteText{"[itemReward]", LanguageLibraryManager::GetText(_fish->ItemNameID())});
    gotFishIcon->sprite = _fish->ItemSprite();
    RewardData({0, 9999}, RewardTypeEnum::Item, 1, _fish->ItemID()).ReceiveReward(false);
    LevelXPManager::Instance()->AddXP(LevelXPManager::XP_FISHING);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Fishing, 1);
}

void FishingSystem::Fishloose() {
    // Emptying _fish makes DoneFishingExit leave with empty hands. The experience is the same as
    // for a catch, but the achievement isn't advanced.
    _fish = {};
    PopupTextManager::Instance()->topPopup->AddNotify("minigame-fishing-fish-loose");
    LevelXPManager::Instance()->AddXP(LevelXPManager::XP_FISHING);
}

void FishingSystem::DoneFishingUpdate() {
    _fishingAnimaDuration -= Time::Delta();
    if (_fishingAnimaDuration <= 0) _fsm.ChangeState(fishingState::IDLE);
}

void FishingSystem::DoneFishingExit() {
    StopAudio();
    StopReelingAudio();
    // _fish is still set only after a catch; the panel then stays up for a while before the fade.
    // currentSpot stays set meanwhile, so no spot can start another cast.
    if (_fish) {
        visit_.Later(2, [this] {
            GotFishUI->SetActive(false);
            Leave(false);
        });
    } else {
        Leave(true);
    }
    if (MinigameManager::HasInstance()) MinigameManager::Instance()->MinigameStopPlayed(minigameID);
    UIFishing->SetActive(false);
}

// --- screen and sound

void FishingSystem::SetButton(fishingState state) {
    const bool isFight = state == fishingState::PULLINGFISH;
    // Only the wait and the fight take presses, so the button hides in the other states.
    fishingButton->SetActive(isFight || state == fishingState::FISHING);
    fishingButtonText->SetStringID(isFight ? "minigame-fishing-pull-reel" : "minigame-fishing-pull-rod");
}

void FishingSystem::SetHint(const std::string& stringID) {
    if (!hintText) return;
    // An empty id hides the hint.
    hintText->object()->SetActive(!stringID.empty());
    hintText->SetStringID(stringID);
}

void FishingSystem::PlayAudio(const FishingAudio& audio) {
    if (!audioSource) return;
    if (!audio.loop) return audioSource->PlayOnce(audio.clip.AudioClip);
    audioSource->PlayClip(audio.clip.AudioClip);
    audioSource->loop = true;
}

void FishingSystem::PlayReelingAudio() {
    reelingAudioSource->loop = true;
    reelingAudioSource->PlayClip(reelAudio.clip.AudioClip);
}

void FishingSystem::StopAudio() {
    // Only the looping ends here, without a call to Stop; StopReelingAudio does stop its source.
    audioSource->loop = false;
}

void FishingSystem::StopReelingAudio() {
    reelingAudioSource->Stop();
}
