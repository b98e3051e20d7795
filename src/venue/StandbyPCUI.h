// What the monitor of the operator's desk shows while nobody works at it: the venue's name, the clock, a tip, and a dot
// for each kind of station where a customer waits to be accepted.
#pragma once

#include "core/language/TextKey.h"
#include "engine/ui/Sprite.h"
#include "engine/World.h"
#include "venue/stations/StationEnums.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class UITextLanguage;
using namespace engine;

class StandbyPCUI : public Component {
    COMPONENT(StandbyPCUI, Component);

  public:
    Ref<Text> lanoraNameText, timeText;
    Ref<UITextLanguage> tipsText;
    Ref<Image> dayNighIcon;
    Asset<Sprite> dayIcon, nightIcon;
    std::vector<Ref<Object>> redInfo;  ///< in the order of StationKind
    std::vector<TextKey> tipsStringIds;
    Ref<Object> dark;  ///< over all of it in a power cut
    Ref<Object> glow;  ///< of the monitor; not then

    void ChangeLanoraName(std::string name);

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void OpenPC(bool state);
    void OnBillingAvailable(StationKind kind, bool available);
    void RefreshTime(int, int, float);
    void OnTimeDayChanged();
};
