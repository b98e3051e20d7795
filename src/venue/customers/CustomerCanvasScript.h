// What floats above a customer: what it waits for, how it feels, what it paid.
#pragma once

#include "characters/LookAtCamScript.h"
#include "core/MoneyType.h"
#include "venue/customers/CustomerFoodOrder.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class LanoraTableScript;
struct CustomerGameShopOrder;

struct CustomerCanvasFoodOrderGrid {
    RECORD(CustomerCanvasFoodOrderGrid);
    Ref<Object> row;
    Ref<Image> foodIcon;
    Ref<Text> amountText;
};

class CustomerCanvasScript : public LookAtCamScript {
    COMPONENT(CustomerCanvasScript, LookAtCamScript);

  public:
    /// Metres from where only an icon shows what the guest waits for: signs would cover each other.
    float farFrom = 8;

    // --- its parts
    Ref<Object> panels;  ///< holds them all
    Ref<Image> farIcon;
    Ref<Object> waitBillingPanel;  ///< with the bar of patience
    Ref<Image> waitBillingPatienceTimerImage;
    std::vector<Ref<Object>> waitBillingIcons;  ///< in the order of StationKind
    Ref<Object> waitBayarIcon;
    Ref<Object> foodQueuePanel;
    std::vector<CustomerCanvasFoodOrderGrid> foodOrderGrid;
    Ref<Image> noFoodIcon;
    Ref<Text> _moneyText, _expText;
    Ref<Image> _moneyImg;
    Ref<Object> angryPanel, goodRatingPanel, stinkyPanel, noFoodPanel, frustrated, scaredPanel, firePanel;
    Ref<Object> stinkyIcon, happyIcon, angryIcon;  ///< the face on the result of a payment

    void UpdateLookAtPlayer() override;
    void HideAllPanel(float delay);  ///< seconds; at once when not above 0
    void ActivatePatienceWaitBillingPanel(const Ref<LanoraTableScript>& setup);
    void ActivatePatienceBayarPanel();
    void ActiveWaitingQueuePanel();
    void SetPatienceTimerFill(float fill);  ///< 0..1
    void ActivateAngry() { ShowOnly(angryPanel); }
    void ActivateFrustrated() { ShowOnly(frustrated); }
    void SetStinky() { ShowOnly(stinkyPanel); }
    void SetScared() { ShowOnly(scaredPanel); }
    void SetFire() { ShowOnly(firePanel); }
    void SetNoFood(const Asset<Sprite>& foodIcon);
    void ActivateBayarPanel(float money, float exp, MoneyType type, bool panelAngry, bool panelJijik);
    /// Builds the rows of the bubble; the customer shows the bubble itself.
    void InitFoodOrderCanvas(const std::vector<CustomerFoodOrder>& orders);
    /// What a guest of the game shop wants, with the bar of patience.
    void InitGameShopOrderCanvas(const std::vector<CustomerGameShopOrder>& orders);
    void RefreshFoodOrderCanvas(const std::vector<CustomerFoodOrder>& orders);

  protected:
    void OnCreated() override { HideAllPanel(0); }

  private:
    void ShowOnly(const Ref<Object>& panel);
    void ShowRow(size_t row, int amount);
    Ref<Image> WaitsFor() const;
    int ltID = -1;  ///< a hiding still to come
};
