/*
 * Takes a race from the keeper's dialogue to the return on foot. StartRace draws a track, takes
 * the fee and starts a fade, whose callbacks load the track and then start its countdown. From
 * there the track runs itself, and DoneRace clears up, whether the ride was finished, given up or
 * cut short by death. A set currActiveTrack is what marks a race as running.
 */
#include "minigames/racing/MinigameRacingSceneInstance.h"

#include "core/GameManager.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "game/GameInputManager.h"
#include "items/InventoryManager.h"
#include "minigames/GameFade.h"
#include "minigames/racing/MinigameRacingScript.h"
#include "minigames/racing/MinigameRacingUIScript.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "world/motorcycle/MotorHUDScript.h"
#include "world/motorcycle/MotorcycleManager.h"

DESCRIBE(MinigameRacingSceneInstance) {
    FIELDS(racingCost, dialogScript, tracksList, doneRacePlayerPos, doneRaceMotorPos, uiScript);
    OPERATIONS(InteractRaceNPC, OpenSelectMotorUI);
}

// Null outside the racing scene too, so callers need no check of their own for the instance.
Ref<MinigameRacingScript> MinigameRacingSceneInstance::Race() {
    return HasInstance() ? Instance()->currActiveTrack : nullptr;
}

void MinigameRacingSceneInstance::OnStarted() {
    HideTracks();
    uiScript->Init();
}

void MinigameRacingSceneInstance::HideTracks() {
    for (const Ref<MinigameRacingScript>& track : tracksList) track->object()->SetActive(false);
}

void MinigameRacingSceneInstance::ShowUsualHud(bool shows) {
    // Both screens are looked up with care because OnDestroyed comes here too, when they may
    // already be gone.
    if (GameUIScreensManager::HasInstance()) {
        if (auto gauge = GameUIScreensManager::Instance()->motorcycleHudPanel.As<MotorHUDScript>()) gauge->SetFuelBarPanel(shows);
    }
    if (PopupTextManager::HasInstance()) PopupTextManager::Instance()->leftPopup->HideAllNotif(!shows);
}

// This only picks the dialogue; the fee is taken in StartRace. Money is looked at before bag
// space: with 80 Lp and a cost of 100, a full bag isn't mentioned.
void MinigameRacingSceneInstance::InteractRaceNPC() {
    Ref<GameManager> game = GameManager::Instance();
    const std::vector<SubstituteText> fee{{"{money}", game->GetFormattedCurrency(MoneyType::Lp, racingCost, true)}};
    if (game->GetCurrency(MoneyType::Lp) < racingCost) {
        dialogScript->StartStartingCutscene("npc-race-nomoney-dialogue", {.substitutions = fee});
    } else if (InventoryManager::Instance()->CheckInventoryIsFull(InventoryManager::InventoryTypeEnum::GlobalBag)) {
        dialogScript->StartStartingCutscene("npc-race-nobagspace-dialogue");
    } else {
        dialogScript->StartStartingCutscene("npc-race-dialogue", {.substitutions = fee});
    }
}

void MinigameRacingSceneInstance::OpenSelectMotorUI() { GameUIScreensManager::Instance()->OpenRaceSelecMotorScreen(); }

void MinigameRacingSceneInstance::StartRace(const std::string& motorID) {
    if (IsInRace()) return;
    if (tracksList.empty()) return log::Error("{}: no track to race on", object()->PathName());
    Ref<MinigameRacingScript> track = tracksList[size_t(Random::Range(0, int(tracksList.size())))];
    // IsSound comes first, so a track that lacks data costs nothing. If the payment fails, no
    // state has been touched yet.
    if (!track->IsSound() || !GameManager::Instance()->ReduceCurrency(MoneyType::Lp, racingCost, true)) return;
    selectedMotorID = motorID;
    // Set before the fade, so that a second StartRace returns at once and OnUpdate can already end
    // the race if the player dies.
    currActiveTrack = track;
    // hold_ ends in the fade's first callback, racer_ only in DoneRace.
    hold_ = PlayerHold(this, kWalk | kLook);
    racer_ = PlayerHold(this, kDuty);
    ShowUsualHud(false);
    GameFade::Play(
        this, 0.5f,
        [this] {
            hold_.Release();
            // DoneRace may have run during the fade, and then there is nothing to load.
            if (!currActiveTrack) return;
            currActiveTrack->object()->SetActive(true);
            currActiveTrack->LoadRace(selectedMotorID);
        },
        [this] {
            if (currActiveTrack) currActiveTrack->StartCountdown();
        });
    OfflineDataManager::Instance()->SaveAllData();
}

void MinigameRacingSceneInstance::DoneRace() {
    if (!IsInRace()) return;
    currActiveTrack->StopRace();
    // From here IsInRace is false, so a second DoneRace, or a finish sequence that is still
    // waiting, does nothing more.
    currActiveTrack = nullptr;
    racer_.Release();
    HideTracks();
    uiScript->object()->SetActive(false);
    ShowUsualHud(true);
    // The one that they raced on goes, and with it they stand on their own feet.
    MotorcycleManager::Instance()->SpawnMotor(selectedMotorID.empty() ? "motor-default" : selectedMotorID, false, doneRaceMotorPos);
    // The dead aren't moved to the hut, though the race is over for them all the same.
    if (GameInputManager::Instance()->IsInDead()) return;
    PlayerScript::Instance()->TeleportPlayer(doneRacePlayerPos->Position(), doneRacePlayerPos->EulerAngles(), true, true);
}

void MinigameRacingSceneInstance::OnUpdate() {
    if (IsInRace() && GameInputManager::Instance()->IsInDead()) DoneRace();
}

/// The screens live on when the scene ends in the middle of a race.
void MinigameRacingSceneInstance::OnDestroyed() {
    if (IsInRace()) ShowUsualHud(true);
}

std::vector<const ItemDropChances*> MinigameRacingSceneInstance::PrizeTables() const {
    std::vector<const ItemDropChances*> tables;
    if (tracksList.empty()) return tables;
    // The pointers lead into the first track's own rewardsList, so they hold only as long as that
    // list isn't resized or destroyed.
    for (const MinigameRacingRewardClass& medal : tracksList.front()->rewardsList) tables.push_back(&medal.rewards);
    return tables;
}
