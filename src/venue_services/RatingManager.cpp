/*
 * Turns served customers into rating XP and XP into a level. The saved value is totalXP; the
 * level, the XP within it and the XP it requires are worked out from that by CalculateCurrLevel.
 * Gains and losses adjust the total and the XP within the level together, and the level is worked
 * out anew only when a border is crossed. Items in the scene report themselves as bonuses or
 * multipliers, which are read when a customer is done.
 */
#include "venue_services/RatingManager.h"

#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "ui/TopPopupNotifier.h"
#include "venue/stations/LanoraTableScript.h"
#include "world/achievements/AchievementManager.h"

namespace {

/// Rating XP for a customer of each kind of station, in the order of StationKind.
constexpr float kBaseRating[kStationKinds] = {2, 2, 3, 1, 1};
constexpr float kToiletRating = 1;

/// To hundredths, halves to the even neighbour.
float Rounded(float xp) { return std::nearbyint(xp * 100) / 100; }

// The pointer leads into the vector and holds only until that vector changes; null when there is
// no such item.
template <class Item>
Item* FindItem(std::vector<Item>& items, const std::string& itemID) {
    auto found = std::find_if(items.begin(), items.end(), [&](const Item& item) { return item.itemID == itemID; });
    return found == items.end() ? nullptr : &*found;
}

/// True when the last one of its kind went.
template <class Item>
bool RemoveInstance(std::vector<Item>& items, const std::string& itemID, int64_t instanceID) {
    Item* item = FindItem(items, itemID);
    if (!item) return false;
    auto& instances = item->currActiveItems;
    auto found = std::find(instances.begin(), instances.end(), instanceID);
    if (found != instances.end()) instances.erase(found);
    // With instances 7 and 8, removing 7 leaves the item in force and gives false; removing 8 as
    // well erases the item and gives true.
    if (!instances.empty()) return false;
    items.erase(items.begin() + (item - items.data()));
    return true;
}

void Notify(const char* text) {
    if (PopupTextManager::HasInstance()) PopupTextManager::Instance()->topPopup->AddNotify(text);
}

}  // namespace

DESCRIBE(RatingManager) {
    FIELDS(maxLevel, ratingLevels, defaultXPIncrease, xpReductionBillingProposalTimeout,
           xpReductionMatiListrikCustDiusir, xpReductionLantaiKotor, xpReductionCustomerDitakutinHantu,
           xpReductionCustomerDigangguBocil, xpReductionCustomerDoneBillingMatiInternet, OnXPChanged);
    OPERATIONS(ReduceXP);
}

void RatingManager::InitializeAwake() {
    SingletonSceneSpecific::InitializeAwake();
    // Other methods call front() without a test, so there must be at least one level.
    if (ratingLevels.empty()) {
        LevelProperty only;
        only.level = 1;
        only.requiredXPThisLevel = 100;
        ratingLevels.push_back(only);
    }
    currRatingLevel = float(ratingLevels.front().level);
    currXPRequired = ratingLevels.front().requiredXPThisLevel;
    // Must come after the fallback level is added, as it sums the list.
    CalculateCurrMaxXP();
    // What pleased in a scene is gone with it; when the player comes back, it reports again.
    TheWorld().onSceneLoaded.Add(this, [this](std::string, LoadMode mode) {
        // A scene that is loaded in addition leaves the bonuses of the present one in force.
        if (mode != LoadMode::Single) return;
        activeXPItems.clear();
        activeXPMultiplierItems.clear();
    });
    if (OfflineDataManager::HasInstance()) {
        // Opens LoadLevel again, which otherwise accepts a single load.
        OfflineDataManager::Instance()->onProgressReplaced.Add(this, [this] { hasLoaded = false; });
    }
}

/// The last level stays one point short of its end.
void RatingManager::CalculateCurrMaxXP() {
    // Levels of 100 and 200 XP give a limit of 299, so the second one ends at 199 of 200. This
    // also lets CalculateCurrLevel find a level that the total does not fill.
    maxXPLimit = -1;
    for (int i = 0; i < std::min(maxLevel, int(ratingLevels.size())); ++i) {
        maxXPLimit += float(ratingLevels[size_t(i)].requiredXPThisLevel);
    }
}

void RatingManager::CountReachedLevels() const {
    constexpr int kFirst = int(AchievementGroup::Rating1);
    // Runs after each gain and reports the levels below the current one again: at level 3 the
    // first three groups get progress. The groups must follow one another in the enum.
    for (int reached = 1; reached <= 10 && float(reached) <= currRatingLevel; ++reached) {
        AchievementManager::Instance()->AddAchievementProgress(AchievementGroup(kFirst + reached - 1), 1);
    }
}

void RatingManager::CalculateCurrLevel() {
    // Takes the cost of each full level off the total. With levels of 100 and 200, a total of 150
    // fills the first and leaves 50, so the result is level 2 with 50 of 200.
    float xp = totalXP;
    for (int level = 1; level <= int(ratingLevels.size()) && ratingLevels[size_t(level - 1)].level <= level; ++level) {
        int required = ratingLevels[size_t(level - 1)].requiredXPThisLevel;
        if (xp < float(required)) {
            currRatingLevel = float(level);
            currXPRequired = required;
            currXPThisLevel = xp;
            return;
        }
        currRatingLevel = float(level + 1);
        xp -= float(required);
    }
}

void RatingManager::LoadLevel(float totalExp) {
    if (hasLoaded) return;
    hasLoaded = true;
    // A saved total above the present limit is cut down to it.
    totalXP = std::min(maxXPLimit, totalExp);
    CalculateCurrLevel();
    OnXPChanged(currXPThisLevel);
}

void RatingManager::CustomerSelesaiAddXP(const Ref<LanoraTableScript>& setup, bool custUsedToilet) {
    if (!setup) return;
    // The station's kind is the index into kBaseRating. A base of 3, an increase of 1 and the
    // toilet make 5; a multiplier of 1.5 gives 7.5, which AddXP doubles to 15.
    float xp = kBaseRating[size_t(setup->Kind())] + CurrentXPIncrease() + (custUsedToilet ? kToiletRating : 0);
    AddXP(xp * XPMultiplier(), true);
}

void RatingManager::AddXP(float xpToAdd, bool doubleXP) {
    if (doubleXP) xpToAdd *= 2;
    // Only the room up to the limit is granted: at 290 of 299 a gain of 15 becomes 9. At the limit
    // nothing is left, and no event or save follows.
    xpToAdd = Rounded(std::min(xpToAdd, maxXPLimit - totalXP));
    if (xpToAdd <= 0) return;
    totalXP += xpToAdd;
    currXPThisLevel += xpToAdd;
    if (currXPThisLevel >= float(currXPRequired)) CalculateCurrLevel();
    // Needs the level that was just worked out, or a new level would be reported one gain late.
    CountReachedLevels();
    OnXPChanged(currXPThisLevel);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void RatingManager::ReduceXP(float xpToReduce) {
    // The sign does not matter: 5 and -5 both take away 5.
    xpToReduce = std::abs(xpToReduce);
    if (currRatingLevel <= float(ratingLevels.front().level)) xpToReduce = std::min(xpToReduce, currXPThisLevel);
    // No venue is liked less than not at all.
    xpToReduce = Rounded(std::min(xpToReduce, totalXP));
    if (xpToReduce <= 0) return;
    totalXP -= xpToReduce;
    currXPThisLevel -= xpToReduce;
    // A negative rest means that the level is lost. At level 2 with 10 XP and a first level of
    // 100, a loss of 30 leaves a total of 80: level 1 with 80.
    if (currXPThisLevel < 0) CalculateCurrLevel();
    OnXPChanged(currXPThisLevel);
}

float RatingManager::GetCurrRatingLevelDecimal() const {
    if (currXPRequired <= 0) return currRatingLevel;
    // The share of the level is rounded up to hundredths: 50 of 200 XP at level 2 gives 2.25, and
    // 1 of 300 already counts as 0.01.
    return currRatingLevel + std::ceil(float(GetCurrXPForCurrLvl()) / float(currXPRequired) * 100) / 100;
}

void RatingManager::AddXPIncrease(const std::string& itemID, int64_t instanceID, float xpIncrease) {
    if (ActiveXPItem* item = FindItem(activeXPItems, itemID)) {
        // Another instance of the same item adds only its id, so the bonus counts once per kind,
        // with the value of the first.
        item->currActiveItems.push_back(instanceID);
    } else {
        activeXPItems.push_back({itemID, xpIncrease, {instanceID}});
    }
}

void RatingManager::RemoveXPIncrease(const std::string& itemID, int64_t instanceID) {
    RemoveInstance(activeXPItems, itemID, instanceID);
}

float RatingManager::CurrentXPIncrease() const {
    float sum = float(defaultXPIncrease);
    for (const ActiveXPItem& item : activeXPItems) sum += item.xpIncrease;
    return sum;
}

void RatingManager::AddXPMultiplierItem(const std::string& itemID, int64_t instanceID, float xpMultiplier,
                                        bool isOnLoaded) {
    if (ActiveMultiplierItem* item = FindItem(activeXPMultiplierItems, itemID)) {
        item->currActiveItems.push_back(instanceID);
        return;
    }
    activeXPMultiplierItems.push_back({itemID, xpMultiplier, {instanceID}});
    // Silent for items that come back with a load, and above for further instances, which change
    // nothing in the multiplier.
    if (!isOnLoaded) Notify("popularity-rating-multiplier-increased");
}

void RatingManager::RemoveXPMultiplierItem(const std::string& itemID, int64_t instanceID) {
    if (RemoveInstance(activeXPMultiplierItems, itemID, instanceID)) Notify("popularity-rating-multiplier-removed");
}

float RatingManager::XPMultiplier() const {
    float factor = 1;
    // The multipliers are added and not multiplied with one another: 0.2 and 0.3 give 1.5.
    for (const ActiveMultiplierItem& item : activeXPMultiplierItems) factor += item.multiplier;
    return factor;
}

void RatingManager::LoadFrom(OfflineDataManager& hub) { LoadLevel(hub.totalRatingXP); }

void RatingManager::SaveTo(OfflineDataManager& hub) { hub.totalRatingXP = totalXP; }
