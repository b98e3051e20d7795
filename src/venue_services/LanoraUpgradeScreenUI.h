// Where the venue itself gets better for money: its rooms on the first tab, the kitchen's machines on the second, the
// shelves of the game shop on the third. A program of the operator's screen.
#pragma once

#include "ui/OpenClosePopUp.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/LanoraUpgradeManager.h"

class GameShopShelf;
class LanoraUpgradePanelUI;
class UITabButton;

class LanoraUpgradeScreenUI : public OpenClosePopUp {
    COMPONENT(LanoraUpgradeScreenUI, OpenClosePopUp);

  public:
    std::vector<Ref<UITabButton>> tabButtons;  ///< rooms, kitchen, game shop
    Ref<Object> lanoraUpgradePanel, foodMachinePanel, gameShopUpgradePanel;
    Ref<Object> foodMachineLockedPanel;  ///< while there is no kitchen
    Ref<Object> gameShopLockedPanel;     ///< until the shop is the player's
    Ref<Object> roomGridParent, foodMachineGridParent, gameShopGridParent;
    Asset<Template> cardPrefab;
    Ref<Object> _btnKompensasi;  ///< money for those who had earned it before it was given

    void OpenMenu() override;
    void CloseUI() override { CloseMenu(); }
    void OnClickSwitchTab(int index);
    void KompensasiBlueprint();

    // --- from the cards, after the player agreed
    void BuyRoom(LanoraRoomIDEnum room);
    void BuyMachine(FoodMachineTypeEnum type);
    void BuyShelf(const Ref<GameShopShelf>& shelf);

  private:
    void Refresh();
    void RefreshRooms();
    void RefreshKitchen();
    void RefreshGameShop();
    static bool IsCompensationWaiting();
    Ref<LanoraUpgradePanelUI> Card(const Ref<Object>& grid, size_t index);
};
