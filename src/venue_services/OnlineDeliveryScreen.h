// What the player ordered: what is on its way and for how long, and what can be taken.
#pragma once

#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class OnlineDeliveryScreen;
class UITextLanguage;
struct ItemOnDeliveryContainer;

class OnlineDeliveryUIGrid : public Component {
    COMPONENT(OnlineDeliveryUIGrid, Component);

  public:
    Ref<Image> itemIcon;
    Ref<UITextLanguage> itemName;
    Ref<Object> onDeliveryPanel, readyPickupPanel;  ///< one of them shows
    Ref<Image> deliverySlider;                      ///< a bar's filled part: what is left to wait
    Ref<Text> deliveryTimer;

    void Init(const Ref<OnlineDeliveryScreen>& owner, const ItemOnDeliveryContainer& entry);
    bool IsReady() const { return isReady; }
    bool TryClaim();
    void OnClickTake() { TryClaim(); }

  protected:
    void OnUpdate() override;

  private:
    void Show(const ItemOnDeliveryContainer& entry);
    const ItemOnDeliveryContainer* Entry() const;

    Ref<OnlineDeliveryScreen> screen;
    int64_t id = 0;  ///< in the manager's list
    bool isReady = false;
};

class OnlineDeliveryScreen : public OpenClosePopUp {
    COMPONENT(OnlineDeliveryScreen, OpenClosePopUp);

  public:
    Asset<Template> deliveryGrid;
    Ref<Object> onDeliveryGridParent, readyPickupGridParent;
    Ref<Object> adsBtn;  ///< brings nearer what is on its way
    Ref<Object> takeAllBtn;

    void OpenMenu() override;
    /// As much as the bag takes.
    void OnClickTakeAll();
    void OnClickAdsBtn();
    void RefreshGridParents();
    void RemoveGrid(const Ref<OnlineDeliveryUIGrid>& grid);

  private:
    void SetButtons();
    std::vector<Ref<OnlineDeliveryUIGrid>> activeDeliveryGrid;
};
