// The quest that the player follows, on the screen while playing: what to do, how far it is. It is dimmed at a time
// of day at which the quest can't be done.
#pragma once

#include "core/ItemSourceChangeEnum.h"
#include "core/language/Language.h"
#include "engine/render/Palette.h"
#include "engine/World.h"
#include "ui/IUIScreen.h"

namespace engine {
class Grid;
class Image;
class Slider;
class Sprite;
}  // namespace engine
class UITextLanguage;
using namespace engine;

class MarkedQuestHUD : public Component, public IMarkedQuestHUD {
    COMPONENT(MarkedQuestHUD, Component);

  public:
    // --- parts
    Ref<UITextLanguage> questName, questDescription;
    Ref<Object> parentKanan;                    ///< the icons of what the quest wants
    Ref<Grid> gridGroup;                        ///< their places
    std::vector<Ref<Object>> objectiveBGImages;  ///< one for each of the next
    std::vector<Ref<Image>> objectiveImages;
    Ref<Object> progressPanel;
    Ref<UITextLanguage> questProgress;  ///< "1/3"
    Ref<Slider> questProgressBar;
    Ref<Object> dayNightPanel, dayIcon, nightIcon;
    Ref<Image> _ribbon, _sliderBG, _sliderFill;
    std::vector<Ref<Image>> _imageBG;

    // --- looks while the quest can be done, and while it can't
    Paint _ribbonActive, _ribbonInactive, _titleActive, _titleInactive, _titleDescActive, _titleDescInactive,
        _sliderBGActive, _sliderBGInactive, _sliderFillActive, _sliderFillInactive, _imageBGActive, _imageBGInactive;

    void SetQuestDisplay(const std::string& questID) override;
    void RefreshDisplay(bool onlyRefreshProgress);
    void SetQuestState(bool isActive);

  private:
    void ShowIcons(const std::vector<Asset<Sprite>>& icons);
    void AddProgressListener(std::string questID);
    void LevelReachedListener(std::string questID);
    void ThingsListener(int, ItemSourceChangeEnum);
    void SetQuestStateListener();
    void LanguageListener(Language);

    std::string _questID;
};
