/*
 * Counts the points played today and closes the casino at the end of a round once they reach
 * limitToPlay plus 5. Closing goes from CallNPCCasino through ForceClosed, which raises OnClosed
 * and shuts the tables of the given type; ResetState opens it again at the start of a day and
 * resets all casino tables. The counters and the closed flag are kept in OfflineDataManager.
 */
#include "minigames/casino/CasinoManager.h"

#include <fmt/core.h>

#include "core/GameManager.h"
#include "events/DayNightManager.h"
#include "minigames/GameTalker.h"
#include "minigames/MiniGameManager.h"
#include "minigames/casino/BaseCasinoMiniGame.h"
#include "persistence/OfflineDataManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(CasinoManager) {
    FIELDS(limitToPlay, dialogScript, closed, OnClosed);
    OPERATIONS(ResetState, Greet);
}

void CasinoManager::OnStarted() {
    // Loading raises the same event, and would open a casino that was saved closed.
    GameManager::WaitUntilInitialize(this, [this] {
        if (DayNightManager::HasInstance()) DayNightManager::Instance()->OnDayStartEvent.Add(this, &CasinoManager::ResetState);
    });
}

void CasinoManager::AddCounter(int value) {
    counterPlay += value;
    // The achievement moves by one for each call, however many points were added.
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Casino, 1);
}

void CasinoManager::CallNPCCasino(MiniGameType type) {
    constexpr int kBeyond = 5;
    // With the default limit of 5, play goes on at 9 points and ends at 10.
    if (closed || counterPlay < limitToPlay + kBeyond) return;
    ForceClosed(type);
    // Comes after ForceClosed, so that the closed state is what gets saved.
    OfflineDataManager::Instance()->SaveAllData();
    if (dialogScript) {
        // ForceClosed has already set counterPlay to limitToPlay, so that is the amount named
        // here.
        dialogScript->StartStartingCutscene("casino-tutup", {.substitutions = {{"{amount}", fmt::format("{}", counterPlay)}}});
    }
}

void CasinoManager::ForceClosed(MiniGameType type) {
    counterPlay = limitToPlay;
    // Set before OnClosed is raised, because listeners read it to show or hide themselves.
    closed = true;
    OnClosed();
    for (const Ref<BaseCasinoMiniGame>& table : MiniGameManager::Instance()->CasinoMiniGames()) {
        if (table->miniGameType == type) table->ForceClose();
    }
}

void CasinoManager::ResetState() {
    closed = false;
    counterPlay = counterWin = 0;
    OnClosed();
    for (const Ref<BaseCasinoMiniGame>& table : MiniGameManager::Instance()->CasinoMiniGames()) table->ResetMiniGame();
}

// Needs dialogScript to be set, with a GameTalker on the same object.
void CasinoManager::Greet() { dialogScript->Get<GameTalker>()->Say(closed ? "casino-tomorrow" : "casino-welcome"); }

void CasinoManager::LoadFrom(OfflineDataManager& hub) {
    counterPlay = hub.casinoCounterPlay;
    counterWin = hub.casinoCounterWin;
    closed = hub.casinoClosed;
}

void CasinoManager::SaveTo(OfflineDataManager& hub) {
    hub.casinoCounterPlay = counterPlay;
    hub.casinoCounterWin = counterWin;
    hub.casinoClosed = closed;
}
