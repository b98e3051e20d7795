/*
 * Keeps the venue's registry of stations and passes venue-wide changes on to them: closing,
 * blackouts, internet outages, fright. A station enters through AddComputer, which gives it a
 * number that also picks its table label, and RemoveComputer leaves a gap so that its neighbours
 * keep theirs. Code that walks the lists must therefore expect null slots. Prices combine the
 * billing tables with the time of day and the skill bonuses cached by RecalculateSkillBuff. The
 * paying queue drives one lasting notice, which is worked out again whenever a customer joins or
 * leaves.
 */
#include "venue/LanoraManager.h"

#include "core/CoreExtension.h"
#include "core/GameManager.h"
#include "engine/physics/Physics.h"
#include "events/DayNightManager.h"
#include "events/EventChanceSpawnStains.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/notices/ObtainLeftNotifierScript.h"
#include "venue/BillingUIScreen.h"
#include "venue/DigitalBankSystem.h"
#include "venue/PcOpScreen.h"
#include "venue/PcOpScript.h"
#include "venue/ToiletSystem.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/LanoraTableUtilities.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/RatingManager.h"
#include "venue_services/SkillManager.h"

DESCRIBE(ScreenLooks) {
    FIELDS(off, waitBilling, inUse);
}
DESCRIBE(BillingClass) {
    FIELDS(unlockAtRating, xpReward, BillingDuration, BillingPricePC, BillingPriceConsole, BillingPriceVR,
           BillingPriceArcade, BillingPriceSmartphone);
}
DESCRIBE(CustomerSetupAnimClass) {
    FIELDS(waitForBillingAnim, playingAnim, annoyedAnim);
}
DESCRIBE(LanoraManager) {
    FIELDS(randomBillingsList, tutorialBilling, monitor, consoleTV, arcadeScreen, smartphoneScreen, pcBeingHackedMat,
           custNungguBayarIdleAnims, custOnSetupAnimList, billingScreen, pcOP, bankSystem, toiletSystem, spawnStainManager, sharePastMischief,
           OnLanoraOpenStatusChanged, OnSetupComplete, OnCustomerSeated, OnBillingAccepted, OnCustomerRestored,
           OnHackerCaught, OnOrderServed, OnCustomerDone, OnCustomerGoesToPay, OnCustomerPaid, OnCustomerLeaves);
    OPERATIONS(SetIsLanoraOpen, MatiListrik, FixMatiListrik, MatiInternet, FixMatiInternet,
               UsirCustomerMatiListrik);
}

/// Undefined: nobody waits to pay. One notice at a time says that somebody does, and why.
static void TellOfPaying(PermanentNotifyID now) {
    using Id = PermanentNotifyID;
    if (!PopupTextManager::HasInstance()) return;
    Ref<ObtainLeftNotifierScript> notices = PopupTextManager::Instance()->leftPopup;
    if (!notices) return;  // gone first when the game ends
    // The other notices go before the new one is added, so a change of reason, say from a full
    // bank to an uncharged one, replaces the text instead of stacking a second notice. Undefined
    // matches none of the three and clears them all.
    for (Id one : {Id::NotifyCustomerPaying, Id::NotifyBankFull, Id::NotifyBankUncharged}) {
        if (one != now) notices->RemoveNotify(one);
    }
    if (now != Id::Undefined) notices->AddNotify(now);
}

void LanoraManager::OnCreated() {
    SceneInstance::OnCreated();
    FindBillingScreen();
}

/// The notices outlive the scene: the next customer who waits must be told of again.
void LanoraManager::OnDestroyed() {
    TellOfPaying(PermanentNotifyID::Undefined);
    SceneInstance::OnDestroyed();
}

/// The operator's screen outlives scenes, or is made while this one starts.
void LanoraManager::FindBillingScreen() {
    // Runs at creation and again with each AddComputer, because the operator's screen may not
    // exist yet the first time. Once the billing screen is found, later calls return here.
    if (billingScreen || !GameUIScreensManager::HasInstance()) return;
    Ref<PcOpScreen> operatorScreen = GameUIScreensManager::Instance()->pcOpScreen;
    if (!operatorScreen) return;
    billingScreen = operatorScreen->object()->GetInChildren<BillingUIScreen>(true);
}

void LanoraManager::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        // The first calculation is made by hand, since the listener hears of later changes only.
        // Without a SkillManager the bonuses stay at zero.
        RecalculateSkillBuff();
        if (SkillManager::HasInstance()) {
            SkillManager::Instance()->OnTotalStatBuffChanged.Add(this, &LanoraManager::SkillBuffChangedListener);
        }
    });
}

bool LanoraManager::IsInVenue(Vec3 point, Vec3 down, EntityEnum floor) {
    constexpr float kReach = 10;  // metres
    // The ray starts above the point, so that a point lying exactly on the floor still meets it.
    // It sees the MapOnly layer alone; furniture on other layers can't hide the floor.
    Hit hit = Physics::CastRay(point + kUp, down, kReach, LayerMask::Named({"MapOnly"}));
    return hit && EntityEnumFlag::Has(hit.object, floor);
}

void LanoraManager::SetIsLanoraOpen(bool open) {
    isLanoraOpen = open;
    // The flag already says closed when the stations are told, and listeners hear of the change
    // after the walking customers have been turned away.
    if (!open) UsirSemuaCustBelomSampe();
    OnLanoraOpenStatusChanged(open);
}

// --- billing

float LanoraManager::GetRandomBillingDuration() const {
    if (QuestManager::IsTutorialRunning()) return tutorialBilling.BillingDuration;
    std::vector<const BillingClass*> offered;
    for (const BillingClass& one : randomBillingsList) {
        // A class without a rating requirement is on offer even when there is no RatingManager;
        // one with a requirement then stays locked.
        if (one.unlockAtRating <= 0 ||
            (RatingManager::HasInstance() && RatingManager::Instance()->IsRequiredLevelMet(one.unlockAtRating))) {
            offered.push_back(&one);
        }
    }
    // With nothing unlocked, the lookup for 0 normally matches no class and falls back to the
    // first of the list, or to tutorialBilling when the list is empty.
    if (offered.empty()) return GetBillingClass(0).BillingDuration;
    return CoreExtension::GetRandomItem(offered)->BillingDuration;
}

const BillingClass& LanoraManager::GetBillingClass(float duration) const {
    if (QuestManager::IsTutorialRunning() || randomBillingsList.empty()) return tutorialBilling;
    for (const BillingClass& one : randomBillingsList) {
        // Exact comparison of floats works for lengths that GetRandomBillingDuration took from
        // this same table. A length that was computed or rounded elsewhere may miss and get the
        // first class.
        if (one.BillingDuration == duration) return one;
    }
    return randomBillingsList.front();
}

float LanoraManager::GetInitialBillingPrice(float duration, float bonus, const Ref<LanoraTableScript>& setup) const {
    const BillingClass& billing = GetBillingClass(duration);
    // Indexed by StationKind, so the order here must follow the enum. A missing setup is priced as
    // a smartphone.
    const float prices[kStationKinds] = {billing.BillingPricePC, billing.BillingPriceConsole, billing.BillingPriceVR,
                                         billing.BillingPriceArcade, billing.BillingPriceSmartphone};
    float price = prices[size_t(setup ? setup->Kind() : StationKind::Smartphone)];
    bool isNight = DayNightManager::HasInstance() && DayNightManager::Instance()->currTimeDay == TimeDay::Night;
    // The night bonus is a percentage of the base price and doesn't raise the bonus of the parts.
    // A price of 1000 with a night bonus of 20 and a parts bonus of 50 gives 1000 + 200 + 50 =
    // 1250 at night and 1050 by day.
    return price + (isNight ? nightBillingBonus / 100 * price : 0) + bonus;
}

float LanoraManager::GetBillingPayAmount(const Ref<LanoraTableScript>& setup, float duration, float bonus,
                                         bool isAngry) const {
    return isAngry ? 0 : GetInitialBillingPrice(duration, bonus, setup);
}

// --- the registry

void LanoraManager::AddComputer(const Ref<LanoraTableScript>& setup) {
    FindBillingScreen();
    if (setup) {
        std::vector<Ref<LanoraTableScript>>& list = stations[size_t(setup->Kind())];
        // A station must not be in both lists, or CanSpareAStation would count it twice.
        std::erase(incomplete, setup);
        size_t number = FreeNumber(setup);
        // The number can lie past the end when incomplete stations hold the ones between. Number 4
        // in a list of two grows it to five and leaves 2 and 3 empty.
        if (number >= list.size()) list.resize(number + 1);
        list[number] = setup;
        // Stays set after RemoveComputer, which is how FreeNumber can offer a repaired station its
        // old place.
        setup->registeredAs = int(number);
        UpdateTableNumbers();
        QuestManager::ReportDeed(setup->BuiltDeed());
    }
    if (billingScreen) billingScreen->CreatePC(setup);
    if (setup) OnSetupComplete(setup);
}

void LanoraManager::RemoveComputer(const Ref<LanoraTableScript>& setup) {
    int number = GetPCNum(setup);
    if (number < 0) return;
    std::vector<Ref<LanoraTableScript>>& list = stations[size_t(setup->Kind())];
    // Empty slots are cut from the end only. Taking number 1 from three stations leaves a gap;
    // taking number 2 afterwards shrinks the list to one, because the gap is now at the end as
    // well.
    list[size_t(number)] = nullptr;  // the others keep their numbers
    while (!list.empty() && !list.back()) list.pop_back();
    if (billingScreen) billingScreen->RemoveListBillingPC(setup);
    UpdateTableNumbers();
}

/// Its old one when it can, as after a repair.
size_t LanoraManager::FreeNumber(const Ref<LanoraTableScript>& setup) const {
    const std::vector<Ref<LanoraTableScript>>& list = Stations(setup->Kind());
    // A number is free when its slot is empty or past the end and no other incomplete station of
    // the same kind holds it. With PCs at 0 and 2 and an incomplete PC holding 1, a new PC gets 3.
    auto isFree = [&](size_t number) {
        return (number >= list.size() || !list[number]) && std::ranges::none_of(incomplete, [&](const auto& one) {
                   return one && one != setup && one->Kind() == setup->Kind() && one->registeredAs == int(number);
               });
    };
    if (setup->registeredAs >= 0 && isFree(size_t(setup->registeredAs))) return size_t(setup->registeredAs);
    size_t number = 0;
    while (!isFree(number)) ++number;
    return number;
}

void LanoraManager::StationIsIncomplete(const Ref<LanoraTableScript>& setup) {
    // The old entry goes first, so that a repeated call doesn't list the station twice. If it no
    // longer stands in the area, the next line ends here and its number is open to others.
    std::erase_if(incomplete, [&](const auto& one) { return !one || one == setup; });
    if (!setup->IsPlacedInArea()) return;
    // RemoveComputer has to come before this for a registered station: while its own slot is still
    // filled, its old number counts as taken and it would be given another.
    setup->registeredAs = int(FreeNumber(setup));
    incomplete.push_back(setup);
}

bool LanoraManager::CanSpareAStation() const {
    auto there = [](const auto& one) { return bool(one); };
    long working = 0;
    for (const auto& list : stations) working += std::ranges::count_if(list, there);
    long all = working + std::ranges::count_if(incomplete, there);
    // Asks whether enough would work after losing one more. At a share of 0.6 and ten stations,
    // eight working pass, since 7 >= 6, and six don't, since 5 < 6. An empty venue gives -1 >= 0
    // and refuses.
    return float(working - 1) >= sharePastMischief * float(all);
}

int LanoraManager::GetPCNum(const Ref<LanoraTableScript>& setup) const {
    // Gaps in the list are null too, so a search for null could return the number of an empty
    // slot.
    if (!setup) return -1;
    const auto& list = Stations(setup->Kind());
    auto found = std::find(list.begin(), list.end(), setup);
    return found == list.end() ? -1 : int(found - list.begin());
}

void LanoraManager::UpdateTableNumbers() {
    for (const auto& list : stations) {
        for (size_t i = 0; i < list.size(); ++i) {
            if (list[i] && list[i]->utilities) list[i]->utilities->SetCanvasTableNum(int(i) + 1);
        }
    }
}

bool LanoraManager::AreSavedCustomersBack() const {
    return std::ranges::none_of(stations, [](const auto& list) {
        return std::ranges::any_of(list, [](const auto& station) { return station && station->IsLoading(); });
    });
}

Ref<LanoraTableScript> LanoraManager::GetUsedPCTable(int theme, bool checkHasActiveEventOnCustomer) const {
    for (const Ref<LanoraTableScript>& pc : Stations(StationKind::PC)) {
        if (!pc || pc->State() != PCState::InUse || int(pc->GetCustTypeToSpawn()) != theme) continue;
        const Ref<CustomerScript>& customer = pc->Customer();
        // Takes the first match in table order, not a random one. A PC in use whose customer is
        // null passes this check, so the caller can't count on finding somebody there.
        if (checkHasActiveEventOnCustomer && customer && (customer->IsHackerTarget() || customer->IsKidTarget())) continue;
        return pc;
    }
    return nullptr;
}

const ScreenLooks& LanoraManager::Looks(StationKind kind) const {
    // Static because the function returns a reference, which must outlive the call.
    static const ScreenLooks kNone;
    switch (kind) {
        case StationKind::PC: return monitor;
        case StationKind::Console: return consoleTV;
        case StationKind::Arcade: return arcadeScreen;
        case StationKind::Smartphone: return smartphoneScreen;
        case StationKind::VR: break;
    }
    return kNone;
}

const CustomerSetupAnimClass& LanoraManager::GetCustOnSetupAnim(const Ref<LanoraTableScript>& setup) const {
    static const CustomerSetupAnimClass kNone;
    size_t index = size_t(setup ? setup->Kind() : StationKind::Smartphone);
    // A list that is shorter than the number of kinds yields empty clips instead of a read past
    // its end.
    return index < custOnSetupAnimList.size() ? custOnSetupAnimList[index] : kNone;
}

// --- to all stations

template <class Call>
void LanoraManager::ForEachStation(Call call) {
    for (const auto& list : stations) {
        // Walks a copy, since a call may add or remove stations and would otherwise invalidate the
        // loop over the registry.
        for (const Ref<LanoraTableScript>& station : std::vector(list)) {
            if (station) call(*station);
        }
    }
}

void LanoraManager::UsirSemuaCustBelomSampe() {
    ForEachStation([](LanoraTableScript& station) { station.UsirCustomerBelomSampe(); });
}

void LanoraManager::MatiListrik() {
    // Set before the stations are told, so whatever asks IsBlackOut during the calls below gets
    // the new answer.
    isBlackOut = true;
    UsirSemuaCustBelomSampe();
    ForEachStation([](LanoraTableScript& station) { station.MatiListrik(); });
}

void LanoraManager::FixMatiListrik() {
    isBlackOut = false;
    ForEachStation([](LanoraTableScript& station) { station.FixMatiListrik(); });
    // An outage that outlasts the blackout is applied again after the power returns. This also
    // turns away customers who are still on their way, as MatiInternet does.
    if (isInternetDown) MatiInternet();  // they go on grumbling
}

void LanoraManager::UsirCustomerMatiListrik() {
    if (RatingManager::HasInstance()) {
        Ref<RatingManager> rating = RatingManager::Instance();
        // Taken once for the whole eviction, however many customers are sent out.
        rating->ReduceXP(rating->xpReductionMatiListrikCustDiusir);
    }
    UsirSemuaCustomer(-1, false, 0, -1);
}

void LanoraManager::UsirSemuaCustomer(float ratingMinus, bool isRunning, int notRandomAnimType, int custCanvas) {
    ForEachStation([=](LanoraTableScript& station) {
        // The last two arguments change places on the way to the station, and custCanvas becomes a
        // float. Both are numbers, so the compiler wouldn't object to a mix-up.
        station.UsirCustomer(ratingMinus, isRunning, float(custCanvas), notRandomAnimType);
    });
}

void LanoraManager::MatiInternet() {
    isInternetDown = true;
    UsirSemuaCustBelomSampe();
    ForEachStation([](LanoraTableScript& station) { station.MatiInternet(); });
}

void LanoraManager::FixMatiInternet() {
    isInternetDown = false;
    // During a blackout only the flag is cleared. FixMatiListrik brings the stations back later
    // and, finding the flag down, leaves the internet trouble out.
    if (isBlackOut) return;
    ForEachStation([](LanoraTableScript& station) { station.FixMatiInternet(); });
}

void LanoraManager::SetSemuaCustomerKetakutan() {
    ForEachStation([](LanoraTableScript& station) {
        if (station.Customer()) station.Customer()->SetCustomerScared();
    });
}

// --- customers

void LanoraManager::AddCustomerPayingQueue(const Ref<CustomerScript>& cust) {
    auto& queue = _customerWaitingForPayingQueue;
    // A second call keeps the customer's place in the order and spares it from being asked twice
    // when the bank is ready.
    if (std::find(queue.begin(), queue.end(), cust) != queue.end()) return;
    queue.push_back(cust);
    TellWhoWaitsForPaying();
}

void LanoraManager::RemoveCustomerPayingQueue(const Ref<CustomerScript>& cust) {
    // Entries that have become null go as well; left in, they would keep the queue from being
    // empty and the notice from going away.
    std::erase_if(_customerWaitingForPayingQueue, [&](const auto& one) { return !one || one == cust; });
    TellWhoWaitsForPaying();
}

void LanoraManager::TellWhoWaitsForPaying() const {
    using Id = PermanentNotifyID;
    // An inactive bank is not given as the reason. A bank that is both full and out of time is
    // reported as full, because that is tested first.
    const bool hasBank = bankSystem && bankSystem->isActive;
    TellOfPaying(_customerWaitingForPayingQueue.empty() ? Id::Undefined
                 : hasBank && bankSystem->IsFull()      ? Id::NotifyBankFull
                 : hasBank && bankSystem->timer <= 0    ? Id::NotifyBankUncharged
                                                        : Id::NotifyCustomerPaying);
}

void LanoraManager::CustomerPayingQueueCheckPayBank() {
    if (!bankSystem || !bankSystem->IsAvailable()) return;
    // Walks a copy, because a customer who pays may leave the queue through
    // RemoveCustomerPayingQueue during its own call.
    for (const Ref<CustomerScript>& cust : std::vector(_customerWaitingForPayingQueue)) {
        if (cust) cust->CustomerInQueueCheckBayarBank();
    }
}

void LanoraManager::CustomerStartOrderingFood(const Ref<CustomerScript>& cust) {
    auto& list = custOrderingFoodList;
    if (std::find(list.begin(), list.end(), cust) == list.end()) list.push_back(cust);
    // Staff are called when the list holds a single order. A second customer who joins while the
    // first still waits doesn't call them again.
    if (list.size() == 1) FoodMachinesManager::CallFoodStaffToServe();
}

void LanoraManager::CustomerDoneOrderingFood(const Ref<CustomerScript>& cust) {
    std::erase_if(custOrderingFoodList, [&](const auto& one) { return !one || one == cust; });
}

// --- skills

void LanoraManager::RecalculateSkillBuff() {
    using Type = SkillStatBuffTypeEnum;
    using Value = SkillStatBuffValueType;
    // Pairs each skill type with the field that caches it. A new bonus needs a row here, or its
    // field keeps its initial zero.
    const struct {
        Type type;
        float LanoraManager::*field;
    } buffs[] = {
        {Type::NightBillingBonus, &LanoraManager::nightBillingBonus},
        {Type::StaffSpeedIncrease, &LanoraManager::staffSpeedBonus},
        {Type::HantuSpawnChanceReduction, &LanoraManager::hantuSpawnChanceReduction},
        {Type::CustKaburChanceReduction, &LanoraManager::custKaburChanceReduction},
        {Type::ThiefSpawnChanceReduction, &LanoraManager::thiefSpawnChanceReduction},
        {Type::BombySpawnChanceReduction, &LanoraManager::bombySpawnChanceReduction},
        {Type::FoodDrinkProfitIncrease, &LanoraManager::foodDrinkProfitIncrease},
        {Type::CustPatienceIncrease, &LanoraManager::custPatienceIncrease},
        {Type::BocilKematianSpawnChanceReduction, &LanoraManager::bocilKematianSpawnChanceReduction},
        {Type::HackerSpawnChanceReduction, &LanoraManager::hackerSpawnChanceReduction},
        {Type::GameshopProfitIncrease, &LanoraManager::gameshopProfitIncrease},
    };
    for (const auto& buff : buffs) {
        // Reset first, so a bonus whose skill is gone or no longer counts falls back to zero
        // instead of keeping its old value.
        this->*buff.field = 0;
        if (!SkillManager::HasInstance()) continue;
        // Patience is counted in points, the rest in percent. An entry of the other value type is
        // skipped, so a percentage can't be taken for seconds.
        Value counts = buff.type == Type::CustPatienceIncrease ? Value::Point : Value::Percentage;
        for (const SkillStatBuff& one : SkillManager::Instance()->GetStatBuff(buff.type)) {
            if (one.valueType == counts) this->*buff.field = one.value;  // the last one wins
        }
    }
}

void LanoraManager::SkillBuffChangedListener(SkillStatBuffTypeEnum buffType) {
    // Relies on the order of the enum: the types in the table above must not come before
    // NightBillingBonus, or a change to them would leave the cached field out of date.
    if (buffType >= SkillStatBuffTypeEnum::NightBillingBonus) RecalculateSkillBuff();
}

void LanoraManager::LoadFrom(OfflineDataManager& hub) {
    // Goes through the setter, so listeners learn the loaded state and a closed venue turns away
    // those walking in.
    SetIsLanoraOpen(hub.isLanoraOpen);
    if (spawnStainManager) spawnStainManager->Load(hub.spawnedStainList);
    if (!bankSystem) return;
    bankSystem->currStoredMoney = hub.digitalBankStoredMoney;
    bankSystem->timer = hub.digitalBankCurrTimer;
    bankSystem->LoadTier(hub.digitalBankCurrTier);
}

void LanoraManager::SaveTo(OfflineDataManager& hub) {
    hub.isLanoraOpen = IsLanoraOpen();
    if (spawnStainManager) hub.spawnedStainList = spawnStainManager->Save();
    // Without a bank the hub's bank values are left untouched rather than overwritten with zeros.
    if (!bankSystem) return;
    hub.digitalBankStoredMoney = bankSystem->currStoredMoney;
    hub.digitalBankCurrTier = bankSystem->currTier;
    hub.digitalBankCurrTimer = bankSystem->timer;
}
