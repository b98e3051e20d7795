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
    std::vector<Ref<ISkinCard>> _listLanoraSkinBtn, _listRumahSkinBtn;  ///< of the venue, of the house

    /// Refused while the tutorial chapter runs.
    void OpenMenu() override;
    void CloseMenu() override;
    void Reopen() override;
    void SwitchTab(int index);
    void SelectGrid(const Ref<ExclusiveStoreDetailScript>& selected);
    void OpenScreen(const Ref<IUIScreen>& openedScreen);  ///< over the store
    void CloseCurrOpenedScreen();

    /// A card was put on: the others of its kind are not worn any more.
    void RefreshLanoraSkin(const Ref<ISkinCard>& equipped);
    void RefreshRumahSkin(const Ref<ISkinCard>& equipped);

  protected:
    void OnStarted() override;

  private:
    int _tab = 0;
    Ref<IUIScreen> _currOpenScreen;
};
