// The store of the operator's screen: loot boxes, skins, a showcase, and features to unlock, each on a tab.
#pragma once

#include "engine/ui/Image.h"
#include "ui/OpenClosePopUp.h"

class ExclusiveStoreDetailScript;
class UITabButton;
class UITextLanguage;

class ExclusiveStoreUIScript : public OpenClosePopUp {
    COMPONENT(ExclusiveStoreUIScript, OpenClosePopUp);

  public:
    std::vector<Ref<UITabButton>> tabButtons;
    std::vector<Ref<Object>> rightPanel;  ///< one for each tab
    Ref<IShopScreen> _lootboxScreen;
    Ref<Image> _detailImage;
    Ref<UITextLanguage> _detailName, _detailInfo;
    std::vector<Ref<ExclusiveStoreDetailScript>> _gridList;

    /// Refused while the tutorial chapter runs.
    void OpenMenu() override;
    void CloseMenu() override;
    bool ReturnsToPausePanel() const override { return true; }
    void SwitchTab(int index);
    void SelectGrid(const Ref<ExclusiveStoreDetailScript>& selected);
    void OpenScreen(const Ref<IUIScreen>& openedScreen);  ///< over the store
    void CloseCurrOpenedScreen();

  protected:
    void OnStarted() override;

  private:
    Ref<IUIScreen> _currOpenScreen;
};
