// The banner at the top of the screen: what was refused, or has happened. One notice after another.
#pragma once

#include <deque>

#include "core/language/SubstituteText.h"
#include "engine/World.h"

namespace engine {
class Sprite;
}
using namespace engine;

struct NotifyData {
    std::string textID;     ///< also tells notices apart: a second one with the same id is dropped
    std::string SubtextID;  ///< second line, empty for none
    bool useTextID = true;  ///< false: the texts are shown as they are
    Asset<Sprite> icon;
    float duration = 3;  ///< seconds
    std::vector<SubstituteText> substituteText;
    bool isWarning = false;
};

class TopPopupNotifier : public Component {
    COMPONENT(TopPopupNotifier, Component);

  public:
    /// Callers play their own sound, usually "Duck Fail".
    void AddNotify(const std::string& textID, const std::string& SubtextID = "", bool useStringID = true,
                   Asset<Sprite> icon = {}, float duration = 3, std::vector<SubstituteText> substituteText = {},
                   bool isWarning = false);
    void ClearAllPopup() { _queue.clear(); }
    /// The first one is on screen.
    const std::deque<NotifyData>& Queue() const { return _queue; }

  private:
    std::deque<NotifyData> _queue;
};
