/*
 * The total XP is the one number that is saved; the level and the XP within it are worked out by
 * walking the level table. AddXP raises the total up to a limit and walks the table again when the
 * current level is complete, while loading does the same walk without rewards. Items that multiply
 * XP are kept by kind, reported one by one in the cinema and read from its saved objects in other
 * scenes.
 */
#include "core/LevelXPManager.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/PickableXPMultiplierScript.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Sprite.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(LevelXPManager) {
    FIELDS(bioskopScene, maxLevel, levels, xpPopupIcon, OnXPChanged, OnLevelUp);
}

void LevelXPManager::InitializeAwake() {
    if (!levels.empty()) {
        currPlayerLevel = float(levels[0].level);
        currXPRequired = levels[0].requiredXPThisLevel;
    }
    // LoadLevel caps the total with this limit, so it must be known before the save arrives.
    CalculateCurrMaxXP();
    OfflineDataManager::Instance()->onProgressReplaced.Add(this, &LevelXPManager::ForgetLoad);
}

// The smaller of the two, so a maxLevel above the number of rows never leads past the table.
int LevelXPManager::LastLevel() const {
    return std::min(maxLevel, int(levels.size()));
}

bool LevelXPManager::IsInBioskop() const {
    return TheWorld().ActiveScene().name == bioskopScene;
}

bool LevelXPManager::IsCurrLevelWithinRange(int least, int most) const {
    return float(least) <= currPlayerLevel && currPlayerLevel <= float(most);
}

void LevelXPManager::LoadLevel(float totalExp) {
    // This comes before the test for an earlier load, so entering the cinema again also starts
    // with an empty list.
    if (IsInBioskop()) activeXPMultiplierItems.clear();
    if (hasLoaded) return;
    hasLoaded = true;
    totalXP = std::min(maxXPLimit, totalExp);
    // CalculateCurrLevel only ever raises the level. Without going back to the first row, loading
    // lesser progress would keep the old level.
    currPlayerLevel = levels.empty() ? 0 : float(levels[0].level);
    CalculateCurrLevel(true);
    OnXPChanged(currXPThisLevel);
}

void LevelXPManager::CalculateCurrMaxXP() {
    // Starting at -1 keeps the limit one short: rows of 100, 200 and 300 give 599.
    maxXPLimit = -1;
    for (int i = 0; i < LastLevel(); ++i) maxXPLimit += float(levels[size_t(i)].requiredXPThisLevel);
}

// Takes each completed level's XP off the total. With rows of 100, 200 and 300, a total of 350
// leaves 250, then 50: level 3, with 50 of 300.
void LevelXPManager::CalculateCurrLevel(bool isCalledOnLoad) {
    float rest = totalXP;
    bool played = false;
    for (int level = 1; level <= int(levels.size()) && level >= levels[size_t(level - 1)].level; ++level) {
        const LevelProperty& row = levels[size_t(level - 1)];
        // The last level is never completed, however much was gained at once.
        if (rest < float(row.requiredXPThisLevel) || level >= LastLevel()) {
            currXPRequired = row.requiredXPThisLevel;
            currXPThisLevel = rest;
            return;
        }
        rest -= float(row.requiredXPThisLevel);
        // A level that was reached before is passed over, so its reward isn't paid again.
        if (currPlayerLevel >= float(level + 1)) continue;
        currPlayerLevel = float(level + 1);
        if (isCalledOnLoad) continue;
        PopupTextManager::Instance()->topPopup->AddNotify("level-up-top-popup");
        // Several levels gained at once make one sound, but each has its own popup, event and
        // crystals.
        if (!played) AudioManager::Instance()->PlaySFX("Level Up");
        played = true;
        OnLevelUp(level + 1);
        // The index counts from 0, so levels[level] is the row of level + 1, the one just reached.
        // It exists because the last level has returned above.
        GameManager::Instance()->AddCurrency(MoneyType::Crystal, levels[size_t(level)].crystalRewardThisLevel, false);
    }
}

int LevelXPManager::LevelAt(float totalXP) {
    // A copy that sleeps: awake it would see that it isn't allowed here.
    Ref<Object> shelf = TheWorld().Create("Levels");
    shelf->SetActive(false);
    Ref<Object> copy = TheWorld().Copy(Asset<Template>("Managers/LevelXPManager"), shelf);
    Ref<LevelXPManager> table = copy->Get<LevelXPManager>();
    // The level table comes with the template, so only the total and a starting level are set.
    // Counting as on load keeps popups, sounds and rewards away.
    table->totalXP = totalXP;
    table->currPlayerLevel = 1;
    table->CalculateCurrLevel(true);
    const int level = int(table->currPlayerLevel);
    shelf->Destroy();
    return level;
}

// Item bonuses add up, and the unlock doubles their sum. Items of 0.1 and 0.25 give 1.35, with the
// unlock 2.7, so 10 XP become 10 * 2 * 2.7 = 54.
float LevelXPManager::WithMultipliers(float xp) const {
    float factor = 1;
    for (const ActiveMultiplierItem& item : activeXPMultiplierItems) factor += item.multiplier;
    if (OfflineDataManager::Instance()->IsUnlockBought("LuckyCatXP")) factor *= 2;
    return xp * kUsualFactor * factor;
}

float LevelXPManager::AddXP(float xpToAdd, bool useMultiplier) {
    if (useMultiplier) xpToAdd = WithMultipliers(xpToAdd);
    // Whatever is gained, the total stays one short of completing the last level.
    xpToAdd = std::min(xpToAdd, maxXPLimit - totalXP);
    // At the limit nothing is left to add. A result of zero or less tells the caller that nothing
    // changed.
    if (xpToAdd <= 0) return xpToAdd;
    totalXP += xpToAdd;
    currXPThisLevel += xpToAdd;
    if (currXPThisLevel >= float(currXPRequired)) CalculateCurrLevel(false);
    OnXPChanged(currXPThisLevel);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
    return xpToAdd;
}

void LevelXPManager::AddXPMultiplierItem(const std::string& itemID, int64_t instanceID, float xpMultiplier,
                                         bool isOnLoaded) {
    if (!IsInBioskop()) return;
    for (ActiveMultiplierItem& item : activeXPMultiplierItems) {
        if (item.itemID != itemID) continue;
        // A second piece of the same kind adds its id but no further bonus.
        item.currActiveItems.push_back(instanceID);
        return;
    }
    activeXPMultiplierItems.push_back({itemID, xpMultiplier, {instanceID}});
    if (!isOnLoaded) PopupTextManager::Instance()->topPopup->AddNotify("popup-more-xp");
}

void LevelXPManager::RemoveXPMultiplierItem(const std::string& itemID, int64_t instanceID) {
    if (!IsInBioskop()) return;
    auto item = std::find_if(activeXPMultiplierItems.begin(), activeXPMultiplierItems.end(),
                             [&](const ActiveMultiplierItem& one) { return one.itemID == itemID; });
    if (item == activeXPMultiplierItems.end()) return;
    std::erase(item->currActiveItems, instanceID);
    // The bonus stays until the last piece of its kind is gone.
    if (!item->currActiveItems.empty()) return;
    activeXPMultiplierItems.erase(item);
    PopupTextManager::Instance()->topPopup->AddNotify("popup-less-xp");
}

void LevelXPManager::LoadFrom(OfflineDataManager& hub) {
    LoadLevel(hub.totalLevelXP);
    if (IsInBioskop()) return;  // there the things report themselves
    activeXPMultiplierItems.clear();
    for (const auto& thing : hub.GetListItemGroundThisScene(bioskopScene)) {
        Asset<BuildSystem::BuildItem> item = DataManager::Instance()->GetBuildItemData(thing.ItemID);
        if (!item || !item->Template()) continue;
        auto bonus = item->Template()->original->Get<PickableXPMultiplierScript>();
        bool isKnown = std::any_of(activeXPMultiplierItems.begin(), activeXPMultiplierItems.end(),
                                   [&](const ActiveMultiplierItem& one) { return one.itemID == thing.ItemID; });
        // The percentage becomes a share, 25 to 0.25. The ids stay empty, since adding and
        // removing single pieces does nothing outside the cinema.
        if (bonus && !isKnown) activeXPMultiplierItems.push_back({thing.ItemID, bonus->xpMultiplierPercentage / 100, {}});
    }
}

void LevelXPManager::SaveTo(OfflineDataManager& hub) { hub.totalLevelXP = totalXP; }
