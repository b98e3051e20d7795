// What every fight against bosses has in common: its music in place of the scene's, and an end when the player wakes up in
// hospital. StoryFight is the one of the chapters, BossDungeon the one that waits until somebody dares.
#pragma once

#include "core/MusicHold.h"
#include "engine/World.h"
#include "player/PlayerHold.h"

using namespace engine;

class BossFight : public Component {
    COMPONENT(BossFight, Component);

  public:
    std::string music = "Fight Theme";

    bool IsRunning() const { return isRunning_; }
    static bool IsAnyRunning() { return running_ > 0; }

  protected:
    BossFight() = default;
    void OnDestroyed() override;

    void Begin();
    /// Won or lost.
    void End(bool musicStays = false);
    virtual void PlayerIsBack() = 0;  ///< after a defeat

  private:
    void SetRunning(bool on);
    inline static int running_ = 0;  ///< in the whole world
    bool isRunning_ = false;
    PlayerHold fighter_;
    MusicHold sound_;
};
