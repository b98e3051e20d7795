// Small entries that rise from below: money and items that the player got.
#pragma once

#include <deque>

#include "core/MoneyType.h"
#include "engine/World.h"

namespace engine {
class Sprite;
}
using namespace engine;

struct ObtainNotifyData {
    Asset<Sprite> icon;
    float amount = -1;  ///< -1: no amount is shown
};

class ObtainNotifier : public Component {
    COMPONENT(ObtainNotifier, Component);

  public:
    Asset<Sprite> lpIcon, crystalIcon;

    void AddNotify(Asset<Sprite> itemIcon, float amount = -1);
    /// Lp and Crystal; others show nothing.
    void AddNotify(MoneyType currency, float amount);
    const std::deque<ObtainNotifyData>& Queue() const { return _queue; }

  private:
    std::deque<ObtainNotifyData> _queue;
};
