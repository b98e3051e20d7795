// A track: gates to ride through in order, as fast as can be. The clock decides on gold, silver and bronze.
#pragma once

#include "engine/World.h"
#include "items/chests/ItemDropChances.h"

class MinigameRacingUIScript;
using namespace engine;

struct MinigameRacingRewardClass {
    RECORD(MinigameRacingRewardClass);
    float timeLimitMobile = 60;  ///< seconds
    ItemDropChances rewards;
};

class MinigameRacingScript : public Component {
    COMPONENT(MinigameRacingScript, Component);

  public:
    Ref<Object> startPos;
    std::vector<Ref<Object>> checkpointsList;  ///< in the order of the ride; only the next one shows
    std::vector<Ref<Object>> randomObstacles;  ///< one of them a race
    std::vector<MinigameRacingRewardClass> rewardsList;  ///< gold, silver, bronze

    /// Says what its data lacks.
    bool IsSound() const;
    void LoadRace(const std::string& motorID);
    void StartCountdown();
    void CheckpointPassed();
    void ExitRace();  ///< given up: no prize, and the fee is gone
    void StopRace();
    bool IsCountdown() const { return isCountdown; }
    bool IsRacing() const { return isRacing; }
    int Passed() const { return checkpointPassed; }
    float Clock() const { return timer; }

  protected:
    void OnUpdate() override;
    void OnLoaded() override { IsSound(); }

  private:
    void ShowCheckpoint(int index);
    void FinishedCountdown();
    void FinishSequence(const std::string& rewardItemId);
    static MinigameRacingUIScript& Hud();

    bool isCountdown = false, isRacing = false;
    float timer = 0;  ///< seconds left of the countdown, then seconds of the race
    int checkpointPassed = 0;
    int placement = 0;  ///< medals that are out of reach
};

/// A gate on its track.
class MinigameRacingCheckpointScript : public Component {
    COMPONENT(MinigameRacingCheckpointScript, Component);

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
};
