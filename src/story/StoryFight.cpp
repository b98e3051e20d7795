/*
 * Runs a boss fight from its start to victory or defeat. Start closes off the arena and puts the
 * player and the bosses in place; BossDied counts until the last one falls and then fades to Won,
 * while a defeat ends in PlayerIsBack. Both ends call End and CloseArena, so the surroundings are
 * restored either way.
 */
#include "story/StoryFight.h"

#include "combat/BossBaseClass.h"
#include "engine/Tween.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"
#include "story/BaseStorySceneInstance.h"
#include "story/StoryFade.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(FightingBoss) { FIELDS(boss, at); }
DESCRIBE(StoryFight) {
    FIELDS(bosses, playerPlace, arena, trashArea, objectsDuring, without, musicGoesOn, quest, onWon, onLost);
    OPERATIONS(Start, StartWithFade);
}

static constexpr float kClearing = 0.5f;  // seconds that the trash area is there

void StoryFight::OnCreated() {
    for (const FightingBoss& each : bosses) each.boss->onDead.Add(this, &StoryFight::BossDied);
}

void StoryFight::StartWithFade() { StoryFade(this, [this] { Start(); }); }

void StoryFight::Start() {
    // A second call in the middle of a fight would set the count of fallen bosses back to 0.
    if (IsRunning()) return;
    Begin();
    MapScreenScript::Instance()->ClearMapMarker();
    objectsDuring.ActivateDeactivateObjects(true);
    away_ = SendAway(this, without);
    Ref<PlayerScript> player = PlayerScript::Instance();
    player->playerInteractScript->ClearAllTriggerEvents();
    player->TeleportPlayer(playerPlace->Position(), playerPlace->EulerAngles(), true, true);
    defeated_ = 0;
    if (arena) arena->SetActive(true);
    for (const FightingBoss& each : bosses) {
        each.boss->object()->SetPose(each.at->Position(), each.at->Rotation());
        each.boss->object()->SetActive(true);
        if (!each.boss->InitializeOnEnable) each.boss->InitializeEnemy(false);
    }
    if (!trashArea) return;
    trashArea->SetActive(true);
    Tween::Later(trashArea, kClearing, [area = trashArea] { area->SetActive(false); });
}

void StoryFight::BossDied() {
    // Deaths outside the fight aren't counted, as the listeners stay on for good. With two bosses
    // the first death makes 1 and the second 2, which starts the fade.
    if (IsRunning() && ++defeated_ == bosses.size()) StoryFade(this, [this] { Won(); });
}

void StoryFight::CloseArena() {
    if (arena) arena->SetActive(false);
    objectsDuring.ActivateDeactivateObjects(false);
    // Dropping the holds lets the people in `without` come back.
    away_.clear();
}

/// The player may have fallen with the last boss: then it is lost.
void StoryFight::Won() {
    // Time has passed during the fade, so PlayerIsBack may have ended the fight already. If the
    // player is dead, nothing is closed here and the cleanup is left to PlayerIsBack.
    if (!IsRunning() || PlayerScript::Instance()->playerHealth->isDead()) return;
    End(musicGoesOn);
    CloseArena();
    for (const FightingBoss& each : bosses) each.boss->object()->SetActive(false);
    if (!quest.empty()) object()->GetInParents<BaseStorySceneInstance>()->StartAndAutoCompleteQuest(quest);
    // Comes last, so that listeners find the arena closed and the bosses put away.
    onWon();
}

void StoryFight::PlayerIsBack() {
    End();
    CloseArena();
    for (const FightingBoss& each : bosses) {
        // The bosses are set up anew and put back in their places before they are hidden, ready
        // for another Start.
        each.boss->InitializeEnemy(true);
        each.boss->object()->SetPose(each.at->Position(), each.at->Rotation());
        each.boss->object()->SetActive(false);
    }
    // A fight without a quest has no point in the story to go back to; then only onLost tells of
    // the defeat.
    if (!quest.empty()) {
        Ref<BaseStorySceneInstance> story = object()->GetInParents<BaseStorySceneInstance>();
        story->Retry(quest);
        story->MarkNextQuestAfterEndingCutscene(quest);  // the fight took the trail away
    }
    onLost();
}
