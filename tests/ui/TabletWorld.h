#pragma once

#include "TestWorld.h"
#include "core/GameManager.h"
#include "engine/ui/Ui.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"

/// A game with all its screens but without a town. The player taps on what is shown.
class TabletWorld : public TestWorld {
  protected:
    TabletWorld() { Begin(); }
    /// Also after a restart.
    void Begin() {
        OfflineDataManager::Instance();
        screens = GameUIScreensManager::Instance();
        game = GameManager::Instance();
        EXPECT_TRUE(RunUntil([&] { return game->isFinishLoading; }));
    }
    void Tap(const std::string& control, const Ref<Object>& in = {}) {
        Ref<Object> found = (in ? in : Ref<Object>(screens->object()))->FindDeep(control);
        EXPECT_TRUE(Ui::Tap(found)) << control;
        Frame(30);
    }
    Ref<Object> Part(const std::string& path) { return screens->object()->FindDeep(path); }

    Ref<GameUIScreensManager> screens;
    Ref<GameManager> game;
};
