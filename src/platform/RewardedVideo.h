// Short videos that the player chooses to watch for a reward.
//
// The local stand-in shows a panel for a few seconds. It can be skipped, which counts as not completed.
#pragma once

#include <functional>

#include "platform/Service.h"

namespace engine {

class RewardedVideo : public Service<RewardedVideo> {
  public:
    static std::unique_ptr<RewardedVideo> MakeLocal();

    virtual void Initialise() {}
    virtual bool IsAvailable() const = 0;
    /// Calls back once, later: true only when it was watched to the end. Runs while the game is paused. A second
    /// call begins anew, and the first one is never answered.
    virtual void Show(std::function<void(bool completed)> done) = 0;
};

}  // namespace engine
