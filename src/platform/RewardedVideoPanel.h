// What the local stand-in for rewarded videos shows: a short show with a countdown and a way out.
#pragma once

#include <functional>

#include "engine/Component.h"

namespace engine {

class Image;
class Text;

class RewardedVideoPanel : public Component {
    COMPONENT(RewardedVideoPanel, Component);

  public:
    float seconds = 8;      ///< real seconds to watch before it counts
    Ref<Image> ring;        ///< empties as time passes
    Ref<Text> countdown;
    std::vector<Ref<Object>> scenes;  ///< shown one after the other, each for an equal share of the time

    /// Hears once how it went: true when it was watched to the end.
    std::function<void(bool completed)> onEnd;

    void Skip() { End(false); }

  private:
    void OnStarted() override { Show(); }
    void OnUpdate() override;
    void Show();
    void End(bool completed);

    float passed_ = 0;
};

}  // namespace engine
