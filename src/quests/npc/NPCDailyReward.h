#pragma once

#include "engine/World.h"

namespace BuildSystem {
class BuildItem;
}
class QuestDialogScript;
using namespace engine;

/// Somebody who gives the player a little something once a day: after each sleep, and when the scene was loaded.
class NPCDailyReward : public Component {
    COMPONENT(NPCDailyReward, Component);

  public:
    std::vector<Asset<BuildSystem::BuildItem>> rewardList;  ///< one of them
    /// Its starting cutscenes offer the reward, its finishing ones are for who had it already.
    Ref<QuestDialogScript> dialogueScript;

    void Talk();
    void ClaimReward();
    bool AlreadyClaim() const { return alreadyClaim; }

  protected:
    void OnCreated() override;

  private:
    void ResetClaimState() { alreadyClaim = false; }
    bool alreadyClaim = false;
};
