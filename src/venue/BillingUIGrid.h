// One station in the operator's list.
#pragma once

#include "engine/render/Palette.h"
#include "engine/World.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine
class LanoraTableScript;
class UITextLanguage;
using namespace engine;

class BillingUIGrid : public Component {
    COMPONENT(BillingUIGrid, Component);

  public:
    Ref<Image> BillingHolderStatus;
    Paint greenColor{0.3f, 0.75f, 0.35f}, Red{0.9f, 0.3f, 0.25f};
    Ref<UITextLanguage> PCNumberText;
    Ref<Button> infoBtn;
    // One of these groups shows:
    Ref<Object> BillingTimerParent;    ///< a billing runs
    Ref<Object> BillingOptionsParent;  ///< a proposal waits
    Ref<Object> BillingKosongParent;   ///< free, or incomplete
    Ref<UITextLanguage> FreeText;      ///< which of the two, or why nobody comes
    Ref<Text> DurationText, priceTextOngoing, PriceText;
    Ref<Image> BillingFill;
    Ref<UITextLanguage> ProposalText;
    Ref<Button> Accept, Reject;

    Ref<LanoraTableScript> setup;

    void Initialize(const Ref<LanoraTableScript>& station);
    void UpdatePCNumber();
    void SetBillingProposal(float price, float durationHours);  ///< Lp, hours of the game's clock
    void SetBillingState();
    void ShowWhatItLacks();
    void AcceptBilling();  ///< when the button can be seen
    void UpdateBilling();
    bool HasProposal() const;

  private:
    void ShowInfoButton();
    void ShowWhyNobodyComes();
    void ShowReason(const char* textID, const Paint& color);  ///< in place of a guest
    void ShowGroup(const Ref<Object>& group);
};
