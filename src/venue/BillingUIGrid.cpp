/*
 * Drives one row of the station list, which shows one of three groups: a running timer, a waiting
 * proposal, or a line that says why the place is empty. Initialize ties the row to its station and
 * has to come first, because the other steps read setup. The station's state then picks the group
 * through SetBillingState, SetBillingProposal fills in the offer, and UpdateBilling refreshes the
 * clock. The visible group doubles as memory: HasProposal reads nothing else.
 */
#include "venue/BillingUIGrid.h"

#include "core/GameManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "venue/BillingUIScreen.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"

DESCRIBE(BillingUIGrid) {
    FIELDS(BillingHolderStatus, greenColor, Red, PCNumberText, infoBtn, BillingTimerParent, BillingOptionsParent,
           BillingKosongParent, FreeText, DurationText, priceTextOngoing, PriceText, BillingFill, ProposalText, Accept, Reject);
}

void BillingUIGrid::Initialize(const Ref<LanoraTableScript>& station) {
    setup = station;
    ShowGroup(BillingKosongParent);
    BillingHolderStatus->color = greenColor;
    ShowInfoButton();
    // Listeners are cleared first, so that a second Initialize leaves one click handler and not
    // two.
    infoBtn->onClick.RemoveListeners();
    infoBtn->onClick.Add(this, [this] { object()->GetInParents<BillingUIScreen>()->OpenPopupBillingInfo(setup); });
}

void BillingUIGrid::UpdatePCNumber() { BillingUIScreen::ShowTitle(*PCNumberText, *setup); }

void BillingUIGrid::ShowGroup(const Ref<Object>& group) {
    // The pass that switches one group on switches the others off, so no two show together.
    for (const auto& one : {BillingTimerParent, BillingOptionsParent, BillingKosongParent}) one->SetActive(one == group);
}

void BillingUIGrid::SetBillingProposal(float price, float durationHours) {
    std::string money = GameManager::Instance()->GetFormattedCurrency(MoneyType::Lp, price * CustomerScript::kIncomeFactor, true);
    // The same text goes to the offer and to the running billing, so the price is already in place
    // when play begins.
    PriceText->text = money;
    priceTextOngoing->text = money;
    const bool isShort = durationHours < 1;
    // Below one hour the length is told in minutes: 0.5 becomes 30 with the minutes text, while
    // 1.5 stays 1.5 with the other.
    ProposalText->SetStringIDText(isShort ? "billing-minutes-proposal-text" : "billing-dur-proposal-text",
                                  SubstituteText("{dur}", fmt::format("{:.2g}", durationHours * (isShort ? 60 : 1))));
    // A row serves one proposal after another; without this, handlers of an earlier one would run
    // again on the same click.
    for (const auto& button : {Accept, Reject}) button->onClick.RemoveListeners();
    Accept->onClick.Add(setup.Get(), &LanoraTableScript::AcceptBilling);
    Reject->onClick.Add(setup.Get(), [setup = setup] { setup->RejectBilling(); });
}

/// It tells what the parts earn, which is counted for each guest.
void BillingUIGrid::ShowInfoButton() { infoBtn->object()->SetActive(!setup->GetSetupPartProfitList().empty()); }

void BillingUIGrid::SetBillingState() {
    switch (setup->State()) {
        case PCState::Standby:
            ShowGroup(BillingKosongParent);
            BillingHolderStatus->color = greenColor;
            break;
        case PCState::WaitBilling: ShowGroup(BillingOptionsParent); break;
        case PCState::InUse:
            ShowGroup(BillingTimerParent);
            BillingHolderStatus->color = Red;
            break;
        default:  // a blackout leaves what was shown, but nobody can be accepted meanwhile
            if (HasProposal()) ShowReason("billing-blackout", Red);
    }
    ShowInfoButton();
}

void BillingUIGrid::ShowWhatItLacks() {
    std::string missing, broken;
    for (const LanoraTableScript::Lack& lack : setup->WhatItLacks()) {
        // The reference picks the list that this part joins; a comma is added only if that list
        // already has an entry.
        std::string& list = lack.isBroken ? broken : missing;
        list += (list.empty() ? "" : ", ") + LanguageLibraryManager::GetText("part-" + std::string(EnumName(lack.part)));
    }
    std::string all;
    auto add = [&](const char* textID, const std::string& parts) {
        // An empty list adds nothing, so a station with broken parts alone shows no heading for
        // missing ones.
        if (!parts.empty()) all += (all.empty() ? "" : "  ") + LanguageLibraryManager::GetText(textID) + " " + parts;
    };
    add("billing-broken", broken);
    add("billing-missing", missing);
    FreeText->SetText(all);
    BillingHolderStatus->color = Red;
    infoBtn->object()->SetActive(false);
}

bool BillingUIGrid::HasProposal() const { return BillingOptionsParent->IsActiveSelf(); }

void BillingUIGrid::AcceptBilling() {
    if (Accept->object()->IsActive()) Accept->onClick();
}

void BillingUIGrid::ShowWhyNobodyComes() {
    const LanoraManager& venue = *LanoraManager::Instance();
    // The first match wins, so a blackout is named even when the venue is also on fire or closed.
    const char* textID = venue.IsBlackOut()        ? "billing-blackout"
                         : venue.isLanoraOnFire    ? "billing-fire"
                         : !venue.IsLanoraOpen()   ? "billing-closed"
                                                   : "billing-free";
    // A blackout left what was shown before its guest went.
    if (FreeText->StringID() != textID) ShowReason(textID, venue.IsBlackOut() || venue.isLanoraOnFire ? Red : greenColor);
}

void BillingUIGrid::ShowReason(const char* textID, const Paint& color) {
    ShowGroup(BillingKosongParent);
    FreeText->SetStringID(textID);
    BillingHolderStatus->color = color;
}

void BillingUIGrid::UpdateBilling() {
    if (!setup || !LanoraManager::HasInstance()) return;
    // Stands before the return below, since a station without a customer need not be in use.
    if (!setup->Customer()) ShowWhyNobodyComes();
    if (setup->State() != PCState::InUse) return;
    float total = setup->BillingDuration(), remaining = std::max(0.f, total - setup->Timer());
    // With 125 seconds left the text reads 02:05.
    DurationText->text = fmt::format("{:02}:{:02}", int(remaining) / 60 % 60, int(remaining) % 60);
    // A total of zero would be a division by zero; the bar is empty then.
    BillingFill->fillAmount = total > 0 ? remaining / total : 0;
}
