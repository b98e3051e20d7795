/*
 * Runs a station from loose parts to a paying customer. CheckPCParts decides whether it is
 * complete and calls Complete or Dissolve; from then on SetState makes each change of state here,
 * with its screens, prices, used parts and timer, while OnUpdate moves the round along with time.
 * The spawner and the customer report back through methods such as CustomerReserveSetup and
 * CustomerLeft. A running billing is written by GetItemProperties and comes back through
 * SetItemProperties, LoadSavedCustomer and LoadCustomerSpawnedOnPC, in that order.
 */
#include "venue/stations/LanoraTableScript.h"

#include <algorithm>

#include "engine/navigation/NavObstacle.h"
#include "engine/Random.h"
#include "interaction/building/BuildItem.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"
#include "venue/BillingUIScreen.h"
#include "venue/customers/CustomerCanvasScript.h"
#include "venue/customers/CustomerScript.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue/LanoraManager.h"
#include "venue/stations/LanoraTableUtilities.h"
#include "venue/stations/SavedBilling.h"
#include "venue_services/RatingManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(LanoraTableScript) {
    FIELDS(utilities, callCustRandomDur, OnSetupRemoved);
    OPERATIONS(TablePlaced, TableThrown, TablePickedUp, ShowAllPartsPartIndicator, HideAllPartsPartIndicator);
}

LanoraTableScript::LanoraTableScript(StationKind kind, StationRules rules) : kind(kind), rules(std::move(rules)) {}

void LanoraTableScript::OnCreated() {
    // Brings detector, canvas and obstacle in line with a table that isn't placed; one that was
    // placed before this call is left as it is.
    if (!isPlacedInArea) SetPlacedInArea(false);
    durCustNungguBilling = CustomerSpawnerScript::DUR_CUST_NUNGGU_BILLING;
    // An increase of 60 makes 300 seconds into 360.
    if (LanoraManager::HasInstance()) durCustNungguBilling += LanoraManager::Instance()->custPatienceIncrease;
    tablePartScript = Get<PCPartScript>();
    tablePartScript->SetTableScript(this);
}

void LanoraTableScript::OnStarted() {
    // The saved customer needs a complete station, and its parts are placed objects too, so
    // loading waits until they all stand.
    PlacedObjectStorage::WaitUntilInitialize(this, [this] { LoadSavedCustomer(); });
}

// --- the table as a thing in the world ---

void LanoraTableScript::SetPlacedInArea(bool inArea) {
    isPlacedInArea = inArea;
    if (utilities) {
        if (utilities->detector) utilities->detector->object()->SetActive(inArea);
        inArea ? utilities->TablePlaced() : utilities->TablePickedUp();
    }
    if (Ref<NavObstacle> obstacle = Get<NavObstacle>()) obstacle->SetEnabled(inArea);
}

void LanoraTableScript::TablePlaced() {
    SetPlacedInArea(LanoraManager::IsInVenue(object()->Position(), -object()->Up()));
    if (isPlacedInArea) CheckPCParts();
}

/// It lies there like anything else: who throws it between the stations is told so.
void LanoraTableScript::TableThrown() {
    if (LanoraManager::IsInVenue(object()->Position())) PopupTextManager::Instance()->topPopup->AddNotify("popup-thrown-no-guests");
}

void LanoraTableScript::TablePickedUp() {
    // With the flag off IsComplete fails whatever parts there are, so the CheckPCParts below
    // dissolves a made station and sends its customer away.
    SetPlacedInArea(false);
    savedBilling.clear();
    ReleaseParts();
    CheckPCParts();
}

void LanoraTableScript::ShowAllPartsPartIndicator() {
    for (const StationParts& row : rules.parts) {
        for (const Ref<PCPartScript>& part : row.parts) part->ShowPartIndicatorLineRenderer();
    }
}

void LanoraTableScript::HideAllPartsPartIndicator() {
    for (const StationParts& row : rules.parts) {
        for (const Ref<PCPartScript>& part : row.parts) part->HidePartIndicatorLineRenderer();
    }
}

// --- parts ---

StationParts* LanoraTableScript::FindParts(PCPartTypeEnum type) {
    auto row = std::find_if(rules.parts.begin(), rules.parts.end(), [&](const auto& one) { return one.type == type; });
    return row == rules.parts.end() ? nullptr : &*row;
}

const StationParts& LanoraTableScript::Parts(PCPartTypeEnum type) const {
    // The cast only shares the search with FindParts; nothing is changed. A type without a row
    // would dereference null, so callers must know that the station takes it.
    return *const_cast<LanoraTableScript*>(this)->FindParts(type);
}

bool LanoraTableScript::IsComplete() const {
    // Rows that aren't required never hold it up. A row with nothing but broken parts counts as
    // empty, see WhatItLacks.
    return isPlacedInArea && std::all_of(rules.parts.begin(), rules.parts.end(),
                                         [](const StationParts& row) { return !row.required || row.HasAny(); });
}

void LanoraTableScript::CheckPCParts() {
    if (IsComplete()) {
        // May be called as often as parts change: a station that is made already isn't registered
        // twice.
        if (!isMade) Complete();
        return;
    }
    ShowChecklist();
    // Before SetState, so that isMade is off by then and the billing screen isn't told about a
    // station that has left the registry.
    if (isMade) Dissolve();
    SetState(PCState::NotReady);
    if (LanoraManager::HasInstance()) LanoraManager::Instance()->StationIsIncomplete(this);
}

std::vector<LanoraTableScript::Lack> LanoraTableScript::WhatItLacks() const {
    std::vector<Lack> lacks;
    for (const StationParts& row : rules.parts) {
        // HasAny is false for both kinds of lack. A row holding one broken part gives isBroken
        // true, an empty row gives false.
        if (row.required && !row.HasAny()) lacks.push_back({row.type, !row.parts.empty()});
    }
    return lacks;
}

void LanoraTableScript::Complete() {
    if (utilities && utilities->canvas) utilities->canvas->object()->SetActive(false);
    // Set before SetState, which tells the billing screen only about made stations.
    isMade = true;
    LanoraManager::Instance()->AddComputer(this);
    SetState(PCState::Standby);
    // Goes through Standby first, which draws the waiting time and clears the price. When the
    // light returns, FixMatiListrik finds no customer and goes back to Standby.
    if (IsMatiLampu()) SetState(PCState::MatiListrik);
}

void LanoraTableScript::Dissolve() {
    isMade = false;
    LanoraManager::Instance()->RemoveComputer(this);
    if (kind == StationKind::PC) OnSetupRemoved();
    if (utilities) utilities->SetCanvasTableNum(-1);
    UsirCustomer(-1, false, -1, 0);
}

void LanoraTableScript::ShowChecklist() {
    if (!utilities || !utilities->canvas) return;
    utilities->canvas->object()->SetActive(isPlacedInArea);
    // One entry for each row, filled by the row's icon and not by its order: the icons of a
    // station's rows must be distinct and run from 0 to the number of rows less one.
    std::vector<bool> present(rules.parts.size());
    bool isHigh = false;
    for (const StationParts& row : rules.parts) {
        present[size_t(row.icon)] = row.HasAny();
        // Broken parts count here, though not for the tick above: the canvas has to clear whatever
        // stands there.
        isHigh |= !row.isLow && !row.parts.empty();
    }
    utilities->canvas->RefreshCanvas(present);
    utilities->SetCanvasPos(isHigh);
}

// --- the round of its customers ---

bool LanoraTableScript::IsEasy() const {
    return rules.easyInTutorial && QuestManager::IsTutorialRunning();
}

bool LanoraTableScript::IsMatiLampu() {
    return LanoraManager::HasInstance() && LanoraManager::Instance()->IsBlackOut();
}

void LanoraTableScript::SetState(PCState next) {
    // Kept for the timer at the end: whether the time starts again depends on the state that is
    // left as well as the one entered.
    PCState old = state;
    state = next;
    const ScreenLooks& looks = Looks();
    switch (next) {
        case PCState::NotReady:
        case PCState::Standby:
            // Drawn anew at each entry, so stations that become free together don't all ask at the
            // same moment.
            callCustomerDur = IsEasy() ? 1 : Random::Range(callCustRandomDur.x, callCustRandomDur.y);
            SetScreens({looks.off});
            ResetBillingPrice();
            ReturnUsedParts();
            break;
        case PCState::Reserved: break;
        case PCState::WaitBilling: SetScreens({looks.waitBilling}); break;
        case PCState::InUse: SetScreens(looks.inUse); break;
        case PCState::MatiListrik: SetScreens({looks.off}); break;
    }
    if (isMade) {  // only now: Billing offers to tell what the parts earn, which a free station has forgotten
        if (Ref<BillingUIScreen> screen = LanoraManager::Instance()->billingScreen) screen->SetBillingState(this);
    }
    if (next != PCState::Reserved) OnScreenChanged();
    // A blackout stops the time and gives it back.
    if (old != PCState::MatiListrik && next != PCState::MatiListrik) timer = 0;
}

/// Tables are carried through scenes without a venue, too.
const ScreenLooks& LanoraTableScript::Looks() const {
    // Static because a reference to it is returned.
    static const ScreenLooks kNone;
    return LanoraManager::HasInstance() ? LanoraManager::Instance()->Looks(kind) : kNone;
}

void LanoraTableScript::SetScreens(const ScreenImages& images) {
    if (tablePartScript) tablePartScript->SetScreen(images);
    for (const StationParts& row : rules.parts) {
        for (const Ref<PCPartScript>& part : row.parts) {
            if (part) part->SetScreen(images);
        }
    }
}

void LanoraTableScript::OnUpdate() {
    bool needsCustomer = state == PCState::Reserved || state == PCState::WaitBilling || state == PCState::InUse;
    // The methods for WaitBilling and InUse use customer unchecked and rely on this line. Going to
    // Standby also gives back the used parts.
    if (needsCustomer && !customer) return SetState(PCState::Standby);  // it died or vanished
    switch (state) {
        case PCState::NotReady: if (isPlacedInArea && isDoneLoad) TakeFromNeighbours(); break;
        case PCState::Standby: WaitInStandby(); break;
        case PCState::WaitBilling: WaitForOperator(); break;
        case PCState::InUse: Play(); break;
        default: break;
    }
}

void LanoraTableScript::WaitInStandby() {
    // These returns come before the timer is advanced: a closed venue or a spent allowance halts
    // the wait without starting it over.
    if (!isDoneLoad || isSpawningCust || !LanoraManager::Instance()->IsLanoraOpen()) return;
    Ref<CustomerSpawnerScript> spawner = CustomerSpawnerScript::Instance();
    if (!spawner->IsCounterCustomerAvailableToSpawn()) return;
    timer += Time::Delta();
    if (timer < callCustomerDur || customer) return;
    // Cleared before asking, so a refusal or a call without result costs one more full wait. With
    // 8 seconds drawn it tries again after another 8.
    timer = 0;
    if (MayCallCustomer()) spawner->SpawnCustomer(this, nullptr, GetCustTypeToSpawn());
}

void LanoraTableScript::WaitForOperator() {
    if (IsEasy()) return;
    timer += Time::Delta();
    // The share that is left: with 300 seconds of patience and 75 gone, (300 - 75) / 300 fills
    // 0.75.
    customer->canvas->SetPatienceTimerFill((durCustNungguBilling - timer) / durCustNungguBilling);
    if (timer >= durCustNungguBilling) {
        // UsirCustomer sets no state itself; a station still in WaitBilling without a customer is
        // put in Standby by the next OnUpdate.
        UsirCustomer(RatingManager::Instance()->xpReductionBillingProposalTimeout, false, 0, 0);
    }
}

void LanoraTableScript::Play() {
    timer += Time::Delta();
    if (timer < billingDuration) return;
    float chanceToRun = customer->percentageChanceKabur - LanoraManager::Instance()->custKaburChanceReduction;
    // In percent: 30 less a reduction of 10 gives 20, so draws from 1 to 19 make it run. At 1 or
    // below nobody runs.
    if (!IsEasy() && chanceToRun > float(Random::Range(1, 100))) {
        customer->Kabur(billingDuration, totalBonusBilling);
    } else {
        customer->CustomerDonePakeSetup(billingDuration, totalBonusBilling);
    }
    // Only after the customer has been handed duration and bonus, as Standby clears the bonus.
    // Once forgotten here, a later CustomerLeft from it no longer touches the station.
    customer = nullptr;
    SetState(PCState::Standby);
}

Ref<Object> LanoraTableScript::GetCustPos() const {
    for (const StationParts& row : rules.parts) {
        // The first seat row decides alone: if it has no usable seat there is no place, even if
        // the table has a spot of its own. That spot serves stations without a seat row.
        if (!row.isSeat) continue;
        Ref<PCPartScript> seat = row.FirstBest();
        return seat ? seat->CustomerSpot() : nullptr;
    }
    return tablePartScript ? tablePartScript->CustomerSpot() : nullptr;
}

PCPartThemeEnum LanoraTableScript::GetCustTypeToSpawn() const {
    PCPartThemeEnum theme = tablePartScript->partTheme;
    // Customers of a theme come only if the table and each required row can show it; one required
    // row without it makes the station Normal. Optional rows don't matter.
    bool matches = std::all_of(rules.parts.begin(), rules.parts.end(),
                               [&](const StationParts& row) { return !row.required || row.HasTheme(theme); });
    return matches ? theme : PCPartThemeEnum::Normal;
}

void LanoraTableScript::CustomerNotSpawned() {
    // Serves both kinds of call. For a saved customer EndLoading drops the billing and lets the
    // station ask for new ones; for a new customer loading was over before.
    isSpawningCust = false;
    EndLoading();
}

void LanoraTableScript::CustomerReserveSetup(const Ref<CustomerScript>& cust) {
    // Before SetState: Reserved without a customer would be undone by the next OnUpdate.
    customer = cust;
    SetState(PCState::Reserved);
}

void LanoraTableScript::CustomerLeft(const Ref<CustomerScript>& cust) {
    // Somebody who was sent away or replaced earlier must not free the station under its present
    // customer.
    if (!customer || customer != cust) return;
    customer = nullptr;
    if (IsMatiLampu()) {
        // The state stays as it is until the light returns; FixMatiListrik then finds no customer
        // and chooses Standby.
        ReturnUsedParts();
    } else {
        SetState(PCState::Standby);
    }
}

void LanoraTableScript::UsirCustomer(float reduceRating, bool isRunning, float custCanvas, int notRandomAnimType) {
    if (!customer) return;
    Ref<CustomerCanvasScript> canvas = customer->canvas;
    if (custCanvas == -1) canvas->HideAllPanel(-1);
    if (custCanvas == 0) canvas->ActivateAngry();
    if (custCanvas == 1) canvas->SetStinky();
    if (custCanvas == 2) canvas->SetFire();
    if (custCanvas == 3) canvas->SetScared();
    customer->BikinExit(reduceRating, isRunning, false, notRandomAnimType);
    customer = nullptr;
}

void LanoraTableScript::UsirCustomerBelomSampe() {
    if (customer) customer->UsirCustBelomSampe();
}

// --- billing ---

void LanoraTableScript::CallBilling(float duration) {
    // First, because the proposal below shows the sum that it works out.
    HitungBillingPrice();
    billingDuration = duration;
    if (Ref<BillingUIScreen> screen = LanoraManager::Instance()->billingScreen) {
        screen->SetBillingProposal(billingDuration, totalBonusBilling, this);
    }
    TakeUsedParts();
    SetState(PCState::WaitBilling);
}

void LanoraTableScript::AcceptBilling() {
    // An answer that comes after the customer's patience has run out, or during a blackout, does
    // nothing.
    if (state != PCState::WaitBilling) return;
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Billing, 1);
    // This also sets the timer, which has counted the wait so far, back to 0 for the time played.
    SetState(PCState::InUse);
    customer->BillingAccepted(false, false, false);
    QuestManager::ReportDeed(rules.played);
}

void LanoraTableScript::RejectBilling() {
    if (state != PCState::WaitBilling) return;
    SetState(PCState::Standby);
    // A refusal costs no rating, unlike a proposal left unanswered in WaitForOperator.
    UsirCustomer(-1, false, -1, 0);
}

void LanoraTableScript::HitungBillingPrice() {
    // One part of each row earns, not all of them: a table with 5, a row whose best part has 10
    // and an empty row make 15. The shares are kept for GetSetupPartProfitList.
    totalBonusBilling = ownBonus = tablePartScript->billingIncrease;
    for (StationParts& row : rules.parts) {
        Ref<PCPartScript> best = row.LastBest();
        row.bonus = best ? best->billingIncrease : 0;
        totalBonusBilling += row.bonus;
    }
}

void LanoraTableScript::ResetBillingPrice() {
    totalBonusBilling = ownBonus = 0;
    for (StationParts& row : rules.parts) row.bonus = 0;
}

std::vector<SetupPartProfitClass> LanoraTableScript::GetSetupPartProfitList() const {
    std::vector<SetupPartProfitClass> lines;
    // Reads the stored shares and not the parts, so the list is empty once ResetBillingPrice has
    // run.
    if (ownBonus > 0) lines.push_back({tablePartScript->partType, ownBonus});
    for (const StationParts& row : rules.parts) {
        if (row.bonus > 0) lines.push_back({row.type, row.bonus});
    }
    return lines;
}

void LanoraTableScript::TakeUsedParts() {
    for (StationParts& row : rules.parts) {
        if (row.worn == Worn::No || !row.HasAny()) continue;
        // Remembered in the row, so that ReturnUsedParts frees this very part even if a better one
        // has joined since. The customer must be set before this method runs.
        row.used = row.LastBest();
        row.used->SetBeingUsed(true);
        Ref<PickablesScript> thing = row.used->Get<PickablesScript>();
        // Still marked as used, but without an item there is nothing to show on the customer.
        if (!thing || !thing->itemToPlace) continue;
        const std::string& item = thing->itemToPlace->ItemID();
        if (row.worn == Worn::OnHead) {
            customer->SpawnObjectOnHead(item);
        } else {
            customer->SpawnObjectOnRightHand(item);
            if (row.worn == Worn::InBothHands) customer->SpawnObjectOnLeftHand(item);
        }
    }
}

void LanoraTableScript::ReturnUsedParts() {
    for (StationParts& row : rules.parts) {
        if (row.used) row.used->SetBeingUsed(false);
        row.used = nullptr;
    }
}

// --- trouble ---

void LanoraTableScript::MatiListrik() {
    // A second call would store MatiListrik as the state to return to, and the billing could not
    // go on.
    if (state == PCState::MatiListrik) return;
    if (customer) customer->SetStateMatiListrik();
    matiListrikPrevState = state;
    SetState(PCState::MatiListrik);
}

void LanoraTableScript::FixMatiListrik() {
    if (state != PCState::MatiListrik) return;
    bool goesOn = customer && (matiListrikPrevState == PCState::WaitBilling || matiListrikPrevState == PCState::InUse);
    // Only a customer with a proposal or a running billing is taken up again, with the timer where
    // it stopped.
    SetState(goesOn ? matiListrikPrevState : PCState::Standby);
    if (customer) customer->ReturnStateFromMatiListrik();
}

void LanoraTableScript::MatiInternet() {
    // The customer acts as in a blackout, but the station keeps its state, so its timer runs on.
    if (customer) customer->SetStateMatiListrik();
}

void LanoraTableScript::FixMatiInternet() {
    if (customer) customer->ReturnStateFromMatiListrik();
}

// --- a running billing outlives the game ---

/// Saved in place of a billing: all others worked, and are to work again.
static const std::string kUnfinished = "unfinished";

std::string LanoraTableScript::GetItemProperties() const {
    // The saved customer hasn't been dealt with yet: saving now must pass the old text on, or the
    // billing would be lost.
    if (!savedBilling.empty()) return savedBilling;
    if (isPlacedInArea && !IsComplete()) return kUnfinished;
    // A billing interrupted by a blackout still counts as running.
    bool plays = (state == PCState::MatiListrik ? matiListrikPrevState : state) == PCState::InUse;
    if (!customer || !plays) return "";
    SavedBilling billing{customer->customerID, timer, billingDuration, totalBonusBilling, customer->GetJSONFoodOrdered()};
    billing.hasTroubles = SavesTroubles();
    billing.hacker = customer->IsHackerTarget();
    billing.kid = customer->IsKidTarget();
    return billing.Write();
}

void LanoraTableScript::SetItemProperties(const std::string& itemProperties) {
    wasUnfinished = itemProperties == kUnfinished;
    if (!itemProperties.empty() && !wasUnfinished) savedBilling = itemProperties;
}

void LanoraTableScript::LoadSavedCustomer() {
    // Parts come first: the billing below needs a station in Standby, which it reaches by being
    // completed.
    if (!isMade && !wasUnfinished) TakeFromNeighbours();
    std::optional<SavedBilling> billing = SavedBilling::Read(savedBilling);
    if (!billing || state != PCState::Standby) return EndLoading();
    CustomerSpawnerScript::Instance()->SpawnCustomerOnPC(billing->customerID, this);
}

void LanoraTableScript::LoadCustomerSpawnedOnPC(const Ref<CustomerScript>& cust) {
    // Read before EndLoading, which clears the text.
    SavedBilling billing = SavedBilling::Read(savedBilling).value_or(SavedBilling());
    EndLoading();
    customer = cust;
    HitungBillingPrice();  // what makes up the bonus, which Billing offers to tell; its sum stays as it was agreed
    SetState(PCState::InUse);
    // These three follow the calls above because SetState clears the timer and HitungBillingPrice
    // overwrites the sum. Saved at 120 of 600 seconds, it has 480 left to play.
    timer = billing.timer;
    billingDuration = billing.duration;
    totalBonusBilling = billing.bonus;
    customer->SetFoodOrderWhenSpawnedOnSeat(billing.food);
    if (Ref<BillingUIScreen> screen = LanoraManager::Instance()->billingScreen) {
        screen->SetBillingProposal(billingDuration, totalBonusBilling, this);
    }
    customer->BillingAccepted(true, SavesTroubles() && billing.hacker, SavesTroubles() && billing.kid);
    TakeUsedParts();
}

void LanoraTableScript::EndLoading() {
    // Lets WaitInStandby call customers and OnUpdate look for parts at the neighbours.
    isDoneLoad = true;
    savedBilling.clear();
}
