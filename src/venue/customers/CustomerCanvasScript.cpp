/*
 * Switches the signs above a customer so that one panel shows at a time: ShowOnly hides the others
 * and drops any delayed hiding, so an old timer can't blank a newer panel. Food orders differ, as
 * InitFoodOrderCanvas and RefreshFoodOrderCanvas change only the rows and leave the bubble to the
 * customer. From afar, UpdateLookAtPlayer replaces all panels with one icon, which WaitsFor
 * derives from the panels that are switched on.
 */
#include "venue/customers/CustomerCanvasScript.h"

#include "core/GameManager.h"
#include "core/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue_services/gameshop/GameShopManager.h"

DESCRIBE(CustomerCanvasFoodOrderGrid) { FIELDS(row, foodIcon, amountText); }
DESCRIBE(CustomerCanvasScript) {
    FIELDS(farFrom, panels, farIcon, waitBillingPanel, waitBillingPatienceTimerImage, waitBillingIcons,
           waitBayarIcon, foodQueuePanel, foodOrderGrid, noFoodIcon, _moneyText, _expText, _moneyImg,
           angryPanel, goodRatingPanel, stinkyPanel, noFoodPanel, frustrated, scaredPanel, firePanel,
           stinkyIcon, happyIcon, angryIcon);
}

static void Show(const Ref<Object>& part, bool shown) {
    if (part) part->SetActive(shown);
}

// --- near and far

void CustomerCanvasScript::UpdateLookAtPlayer() {
    LookAtCamScript::UpdateLookAtPlayer();
    if (!mainCam || !farIcon) return;
    const bool isFar = glm::distance(mainCam->Position(), object()->Position()) > farFrom;
    Ref<Image> icon = isFar ? WaitsFor() : nullptr;
    if (icon && farIcon->sprite != icon->sprite) farIcon->sprite = icon->sprite;
    Show(panels, !isFar);
    // The icon's parent is switched, so what surrounds the icon goes with it. A distant guest who
    // waits for nothing shows neither panels nor icon.
    Show(Ref<Object>(farIcon->object()->Parent()), bool(icon));
}

/// Nothing when the player has nothing to do here.
Ref<Image> CustomerCanvasScript::WaitsFor() const {
    // Asks for the part's own switch, because UpdateLookAtPlayer turns off the parent of all
    // panels from afar. A test that counted parents would then find nothing shown and lose the
    // icon.
    auto isShown = [](const Ref<Object>& part) { return part && part->IsActiveSelf(); };
    if (isShown(foodQueuePanel)) {
        // The first row still shown stands for the whole order; once it is served and hidden, the
        // next one takes over.
        auto row = std::ranges::find_if(foodOrderGrid, [&](const auto& one) { return isShown(one.row); });
        return row == foodOrderGrid.end() ? nullptr : row->foodIcon;
    }
    if (!isShown(waitBillingPanel)) return nullptr;
    if (isShown(waitBayarIcon)) return waitBayarIcon->Get<Image>();
    auto kind = std::ranges::find_if(waitBillingIcons, isShown);
    return kind == waitBillingIcons.end() ? nullptr : (*kind)->Get<Image>();
}

// --- panels

void CustomerCanvasScript::HideAllPanel(float delay) {
    // A new call replaces a hiding still to come, so a second delay starts the wait afresh.
    Tween::Cancel(std::exchange(ltID, -1));
    if (delay > 0) {
        ltID = Tween::Later(object(), delay, [this] { HideAllPanel(0); }).Id();
        return;
    }
    for (const auto& panel : {waitBillingPanel, foodQueuePanel, angryPanel, goodRatingPanel, stinkyPanel, noFoodPanel,
                              frustrated, scaredPanel, firePanel}) {
        Show(panel, false);
    }
}

void CustomerCanvasScript::ShowOnly(const Ref<Object>& panel) {
    HideAllPanel(0);
    Show(panel, true);
}

void CustomerCanvasScript::ActivatePatienceWaitBillingPanel(const Ref<LanoraTableScript>& setup) {
    ShowOnly(waitBillingPanel);
    for (size_t kind = 0; kind < waitBillingIcons.size(); ++kind) {
        // Without a setup no station icon shows, which the panels for paying and queueing rely on.
        Show(waitBillingIcons[kind], setup && size_t(setup->Kind()) == kind);
    }
    Show(waitBayarIcon, false);
}

void CustomerCanvasScript::ActivatePatienceBayarPanel() {
    ActivatePatienceWaitBillingPanel(nullptr);
    Show(waitBayarIcon, true);
}

// The bar of patience without an icon, so from afar WaitsFor finds nothing and the guest shows no
// sign.
void CustomerCanvasScript::ActiveWaitingQueuePanel() { ActivatePatienceWaitBillingPanel(nullptr); }

void CustomerCanvasScript::SetPatienceTimerFill(float fill) {
    // Patience that has run below 0 gives an empty bar.
    if (waitBillingPatienceTimerImage) waitBillingPatienceTimerImage->fillAmount = std::max(0.f, fill);
}

void CustomerCanvasScript::SetNoFood(const Asset<Sprite>& foodIcon) {
    ShowOnly(noFoodPanel);
    if (noFoodIcon) noFoodIcon->sprite = foodIcon;
}

void CustomerCanvasScript::ActivateBayarPanel(float money, float exp, MoneyType type, bool panelAngry, bool panelJijik) {
    ShowOnly(goodRatingPanel);
    if (_moneyText) _moneyText->text = TextFormat::CurrencyDigit(money);
    if (_moneyImg) _moneyImg->sprite = GameManager::Instance()->GetSpriteCurrency(type);
    // Drops needless zeros: 5.0 reads "5" and 2.5 reads "2.5".
    if (_expText) _expText->text = fmt::format("{:g}", exp);
    // One face at most: disgust outranks anger, and the happy one needs both to be false.
    Show(stinkyIcon, panelJijik);
    Show(angryIcon, !panelJijik && panelAngry);
    Show(happyIcon, !panelJijik && !panelAngry);
}

void CustomerCanvasScript::ShowRow(size_t row, int amount) {
    CustomerCanvasFoodOrderGrid& grid = foodOrderGrid[row];
    Show(grid.row, amount > 0);
    if (amount > 0 && grid.amountText) grid.amountText->text = std::to_string(amount);
}

void CustomerCanvasScript::InitFoodOrderCanvas(const std::vector<CustomerFoodOrder>& orders) {
    // This doesn't go through ShowOnly, so a hiding still to come has to be dropped here.
    Tween::Cancel(std::exchange(ltID, -1));
    for (size_t i = 0; i < foodOrderGrid.size(); ++i) {
        bool ordered = i < orders.size() && orders[i].isOrdering;
        if (ordered && foodOrderGrid[i].foodIcon) foodOrderGrid[i].foodIcon->sprite = orders[i].buildItem->ItemSprite();
        ShowRow(i, ordered ? orders[i].amountOrdered : 0);
    }
}

void CustomerCanvasScript::InitGameShopOrderCanvas(const std::vector<CustomerGameShopOrder>& orders) {
    ShowOnly(foodQueuePanel);
    // Rows and orders pair up by position: with 3 rows and 2 orders the third row is hidden, and
    // orders beyond the last row aren't shown.
    for (size_t i = 0; i < foodOrderGrid.size(); ++i) {
        bool isOrdered = i < orders.size();
        if (isOrdered) foodOrderGrid[i].foodIcon->sprite = GameShopManager::Instance()->GetShelf(orders[i].producType)->productSprite;
        ShowRow(i, isOrdered ? orders[i].orderAmount : 0);
    }
}

void CustomerCanvasScript::RefreshFoodOrderCanvas(const std::vector<CustomerFoodOrder>& orders) {
    for (size_t i = 0; i < foodOrderGrid.size(); ++i) {
        bool ordered = i < orders.size() && orders[i].isOrdering;
        // Shows what is still owed: 3 ordered and 1 given reads 2, and at 0 ShowRow hides the row.
        ShowRow(i, ordered ? orders[i].amountOrdered - orders[i].amountGiven : 0);
    }
}
