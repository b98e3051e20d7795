// The real town with all its screens, which the player taps.
#pragma once

#include "TestWorld.h"
#include "core/GameManager.h"
#include "engine/ui/Ui.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"

// Base for tests that need the whole game loaded. A test calls EnterTown first, because Part and
// Tap look for controls in the screens of the loaded town.
class TownWorld : public TestWorld {
  protected:
    // The flag is static and outlives the test, so the destructor sets it back to true for
    // whatever runs next.
    TownWorld() { QuestManager::newGamesAreTaught = false; }
    ~TownWorld() override { QuestManager::newGamesAreTaught = true; }
    /// Also after a restart.
    void EnterTown() {
        ASSERT_TRUE(world().LoadScene("Town"));
        // LoadScene returns before the game is ready, and there may be no GameManager yet, hence
        // HasInstance first.
        ASSERT_TRUE(RunUntil([] { return GameManager::HasInstance() && GameManager::Instance()->isFinishLoading; }));
        Run(0.5f);
    }
    void SaveAndComeBack() {
        OfflineDataManager::Instance()->SaveAllData();
        Restart();
        EnterTown();
    }
    /// Of the screens.
    Ref<Object> Part(const std::string& path) { return GameUIScreensManager::Instance()->object()->FindDeep(path); }
    void Tap(const std::string& control) {
        EXPECT_TRUE(Ui::Tap(Part(control))) << control;
        Frame(40);
    }
};
