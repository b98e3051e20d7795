// How an option looks on its button: its name, and where it costs something the price beside the player's money.
#pragma once

#include "core/MoneyType.h"
#include "engine/World.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class UITextLanguage;
using namespace engine;

class InteractionButtonScript : public Component {
    COMPONENT(InteractionButtonScript, Component);

  public:
    Ref<Object> selectedIndicator, controlKeyboardIndicator;
    Ref<UITextLanguage> interactionNameText, buyInteractionNameText;  ///< without and with a price
    Ref<Object> pricePanel;
    Ref<Image> priceIcon;
    Ref<Text> priceText;
    Ref<Object> playerMoneyPanel;
    Ref<Image> playerMoneyIcon;
    Ref<Text> playerMoneyText;
    Ref<Object> levelRequirementPanel;
    Ref<Text> levelMinText;

    void SetInteractionName(const std::string& stringID);
    void SetSelected(bool isSelected);
    void SetKeyboardIndicator(bool isActive);
    void SetPrice(bool active, float price, MoneyType moneyType, float priceReductionPercent);
    void SetLevelRequirement(int level);  ///< 0 or less: none is shown

  protected:
    void OnDestroyed() override { UnsubPlayerMoneyChangedListener(); }

  private:
    void PlayerMoneyChangedListener(float value);
    void UnsubPlayerMoneyChangedListener();
    MoneyType playerMoneyType = MoneyType::Lp;
};
