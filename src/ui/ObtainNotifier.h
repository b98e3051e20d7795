// Small entries that rise from below: money and items that the player got.
#pragma once

#include <deque>

#include "core/MoneyType.h"
#include "engine/World.h"

namespace engine {
class Sprite;
}
class ObtainNotifyEntry;
using namespace engine;

struct ObtainNotifyData {
    Asset<Sprite> icon;
    float amount = -1;  ///< -1: no amount is shown
};

class ObtainNotifier : public Component {
    COMPONENT(ObtainNotifier, Component);

  public:
    Asset<Sprite> lpIcon, crystalIcon;
    Ref<Object> root;                   ///< holds the entries
    Ref<ObtainNotifyEntry> notifyEntry;  ///< copied when all others are in use; without one nothing is shown
    float entryLifetime = 2;            ///< real seconds
    float entrySpamLifetime = 1;        ///< while many come at once

    void AddNotify(Asset<Sprite> itemIcon, float amount = -1);
    /// Lp and Crystal; others show nothing.
    void AddNotify(MoneyType currency, float amount);
    /// Those that wait: one appears in each frame.
    const std::deque<ObtainNotifyData>& Queue() const { return _queue; }

  protected:
    void OnUpdate() override;

  private:
    Ref<ObtainNotifyEntry> GetEntry();

    std::deque<ObtainNotifyData> _queue;
    std::vector<Ref<ObtainNotifyEntry>> _entries;
    bool _isNotifSpammed = false;
};
