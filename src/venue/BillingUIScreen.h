// The operator's list of stations, a tab for each kind: accepts and rejects what seated customers propose, and shows
// how long each plays.
#pragma once

#include "ui/OpenClosePopUp.h"
#include "venue/BillingUIGrid.h"
#include "venue/stations/PCPartEnums.h"
#include "venue/stations/StationEnums.h"

namespace engine {
class Text;
}
class LanoraTableScript;
class UITabButton;
class UITextLanguage;

struct BillingTab {
    RECORD(BillingTab);
    Ref<UITabButton> button;
    Ref<Object> redInfo;            ///< a proposal of this kind waits
    Ref<Object> panel;
    Ref<Object> billingGridParent;  ///< holds the rows

    std::vector<Ref<BillingUIGrid>> rows;  ///< in the order of the venue's registry
    std::vector<Ref<BillingUIGrid>> incomplete;  ///< stations that lack a part

    bool HasProposal() const;
};

/// One line of the breakdown of a bonus.
struct BillingUIBillingInfoGrid {
    RECORD(BillingUIBillingInfoGrid);
    PCPartTypeEnum partEnum{};
    Ref<Object> line;
    Ref<Text> priceText;
};

class BillingUIScreen : public OpenClosePopUp {
    COMPONENT(BillingUIScreen, OpenClosePopUp);

  public:
    // --- its parts
    std::vector<BillingTab> tabs;  ///< in the order of StationKind
    Ref<BillingUIGrid> UIBillingUIGrid;  ///< the row that others are copies of
    std::vector<Ref<AnimationOpenClose>> billingInfoPopup;
    Ref<UITextLanguage> billingInfoPopupTitle;
    std::vector<BillingUIBillingInfoGrid> billingInfoGrid;
    Ref<Text> billingInfoPriceText;
    Ref<Object> appBadge;         ///< on its app, while a proposal waits
    Ref<Object> acceptAllButton;  ///< there once it was bought

    /// Whether a proposal of that kind waits now.
    Event<StationKind, bool> OnBillingAvailable;

    bool HasProposal() const;     ///< a guest waits
    void OpenMenu() override;
    void CloseMenu() override;
    void CloseUI() override { CloseMenu(); }
    void OnClickSwitchTab(int index);
    void AcceptAllBilling();  ///< those of the tab in view
    void OpenPopupBillingInfo(const Ref<LanoraTableScript>& setup);
    void ClosePopupBillingInfo();

    // --- rows, from the venue's registry
    void CreatePC(const Ref<LanoraTableScript>& setup);
    void RemoveListBillingPC(const Ref<LanoraTableScript>& setup);

    // --- from the stations; nothing for one without a row
    void SetBillingState(const Ref<LanoraTableScript>& setup);
    void SetBillingProposal(float durationSeconds, float totalBonus, const Ref<LanoraTableScript>& setup);

    static void ShowTitle(UITextLanguage& label, const LanoraTableScript& setup);  ///< "PC #1"

  protected:
    void OnStarted() override;
    void OnEnabled() override;
    void OnUpdate() override;

  private:
    BillingTab* TabOf(const Ref<LanoraTableScript>& setup);
    Ref<BillingUIGrid> AddRow(const BillingTab& tab, const Ref<LanoraTableScript>& setup);
    void ShowIncomplete();
    void Arrange(const BillingTab& tab);
    int MostUsefulTab() const;
    Ref<BillingUIGrid> RowOf(const Ref<LanoraTableScript>& setup);
    int TabSelected = -1;
};
