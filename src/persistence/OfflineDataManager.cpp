/*
 * Ties the save hub to the events of the application and the cloud, and offers the stores in which
 * scene objects look up their values by id. Leaving the game or sending it to the background saves
 * and then waits for the disk, since the local file is written by a worker thread. The setters for
 * volume and language change the field and then announce it. The by-id methods work on plain lists
 * through FindById and Replace and only change memory: a caller that wants its change in the next
 * autosave also calls MarkSaveIsRequired.
 */
#include "persistence/OfflineDataManager.h"

#include <algorithm>

#include "core/GameManager.h"
#include "game/GameInputManager.h"
#include "persistence/Lineage.h"
#include "persistence/LocalSaveFile.h"
#include "platform/Application.h"
#include "platform/CloudSave.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(OfflineDataManager) {
    FIELDS(localSaveOnly);
    OPERATIONS(MarkSaveIsRequired, AutoSave, ManualSave, LogOut);
}

void OfflineDataManager::OnEnabled() {
    CloudSave& cloud = CloudSave::Get();
    cloud.onUserChanged.Add(this, &OfflineDataManager::OnUserChange);
    cloud.onSynchronised.Add(this, &OfflineDataManager::OnSynchronizeComplete);
    // The game may be ended without a further word once it is out of sight. Where things and people are by then is
    // worth a save even when nothing else has changed, and the next to go on may be another device.
    auto leave = [this] {
        // A game that was left open, and did nothing since, has nothing to add to what another device made of it.
        std::optional<PlayerData_Storage_Raw> there;
        // The slot is only looked at when nothing is waiting to be saved. With unsaved changes
        // `there` stays empty, isBehind is false and the save goes ahead.
        if (isLoggedIn && !isSaveRequired) there = GetCloudData(cloudDataKey);
        // Both directions are asked, because two equal states may each go on from the other. Only
        // a cloud that is strictly further on holds the save back.
        const bool isBehind = there && lineage::GoesOnFrom(*there, *this) && !lineage::GoesOnFrom(*this, *there);
        // Before the load has finished, the fields don't hold the player's progress yet, and
        // saving them would replace it.
        if (hasFinishedLoadSaveFile && !isBehind) SaveAllData(true);
        // The process may end right after this handler, which would cut off a worker that is still
        // writing.
        LocalSaveFile::WaitUntilWritten();
        KeepElsewhere();
    };
    Application::Get().onQuit.Add(this, leave);
    Application::Get().onBackground.Add(this, [leave](bool away) {
        if (away) leave();
    });
}

void OfflineDataManager::OnDisabled() {
    CloudSave::Get().onUserChanged.RemoveAll(this);
    CloudSave::Get().onSynchronised.RemoveAll(this);
    Application::Get().onQuit.RemoveAll(this);
    Application::Get().onBackground.RemoveAll(this);
    // Nothing is saved here; this only lets a write that is already under way reach its end.
    LocalSaveFile::WaitUntilWritten();
    KeepElsewhere();
}

void OfflineDataManager::SetBGMVol(float value) {
    bgmVol = value;
    onBGMValueChanged(value);
}

void OfflineDataManager::SetSFXVol(float value) {
    sfxVol = value;
    OnSFXValueChanged(value);
}

void OfflineDataManager::SetLanguageUsed(Language value) {
    languageUsed = value;
    onLanguagedChanged(value);
}

void OfflineDataManager::ManualSave() {
    constexpr float kShown = 2;  // seconds
    // Escape stays off until the loader's callback turns it on again, so the two belong together.
    GameInputManager::Instance()->isEscapeDisabled = true;
    UIUtilityManager::Instance()->StartLoaderScreen(
        kShown, "", [] { GameInputManager::Instance()->isEscapeDisabled = false; }, true);
    toldOfFailure = false;  // whoever asks is told again
    SaveAllData(true, true);
    if (GameManager::HasInstance()) GameManager::Instance()->ResetAutoSaveTimer();
}

void OfflineDataManager::ResetAllData(bool, bool includeSave) {
    const bool startsOver = hasFinishedLoadSaveFile && isLoggedIn;
    // Read before the assignment below wipes the list that holds it.
    const float timesBefore = LoadGenericFloatWithId(kStartedOver);
    PlayerData_Storage fresh = NewGame();
    fresh.isLoggedIn = isLoggedIn;
    fresh.loggedInUserId = loggedInUserId;
    // Needs the old progress as well as the new one, so it has to come before the old one is
    // overwritten.
    if (startsOver) lineage::Replace(fresh, *this);
    // Assigns the stored record alone. The events with their listeners and the hub's own flags,
    // such as hasFinishedLoadSaveFile, survive the reset.
    static_cast<PlayerData_Storage&>(*this) = std::move(fresh);
    run_.clear();
    if (startsOver) {
        // The new record starts without this value, so it is put back one higher: after two
        // restarts it goes from 2 to 3. When the load hasn't finished or nobody is signed in, it
        // reads as 0 from here on.
        SaveGenericFloatWithId(kStartedOver, timesBefore + 1);
        GoesOnHere();
    }
    // The assignment changed the volumes silently. Setting each to its own value makes the
    // listeners hear of the new one.
    SetBGMVol(bgmVol);
    SetSFXVol(sfxVol);
    onProgressReplaced();
    if (includeSave) SaveAllData(true);
}

// --- values by id

/// The first entry whose `key` is `id`.
template <class List, class Key, class ID>
static auto FindById(List& list, Key key, const ID& id) {
    return std::find_if(list.begin(), list.end(), [&](const auto& entry) { return entry.*key == id; });
}

/// Puts an entry at the end, in place of the first one of the same id.
template <class T, class Key>
static void Replace(std::vector<T>& list, Key key, T entry) {
    auto old = FindById(list, key, entry.*key);
    if (old != list.end()) list.erase(old);
    // The replaced entry moves to the end, so the order of the list tells which was saved last and
    // not which came first.
    list.push_back(std::move(entry));
}

void OfflineDataManager::SaveDemolishObject(const std::string& id, int currHit) {
    auto found = FindById(demolishObjectList, &DemolishObjectSaveData::objectID, id);
    if (found == demolishObjectList.end()) {
        demolishObjectList.push_back({id, currHit});
    } else {
        found->currHit = currHit;
    }
}

int OfflineDataManager::LoadDemolishObject(const std::string& id) const {
    auto found = FindById(demolishObjectList, &DemolishObjectSaveData::objectID, id);
    // An object that was never saved reads the same as one with no hits.
    return found == demolishObjectList.end() ? 0 : found->currHit;
}

void OfflineDataManager::SaveGenericThrowableSystem(const std::string& id, const std::vector<int>& itemThrown) {
    if (std::vector<int>* held = LoadGenericThrowableSystem(id)) {
        *held = std::vector(itemThrown);  // the caller may hand back the very list that is held
    } else {
        genericThrowableSystemList.push_back({id, itemThrown});
    }
}

std::vector<int>* OfflineDataManager::LoadGenericThrowableSystem(const std::string& id) {
    auto found = FindById(genericThrowableSystemList, &GenericThrowableSystemSaveData::throwableSystemID, id);
    return found == genericThrowableSystemList.end() ? nullptr : &found->requiredItemsThrownAmount;
}

void OfflineDataManager::SaveListItemGround(const std::string& sceneName,
                                            std::vector<ItemGroundedWithPropertiesSaveData> groundItems) {
    // Without a name the items couldn't be found again, so they are dropped. An empty list of
    // items is stored all the same and marks the scene as saved.
    if (!sceneName.empty()) {
        Replace(groundItemsList, &ItemGroundedWithSceneName::sceneName, {sceneName, std::move(groundItems)});
    }
}

bool OfflineDataManager::HasListItemGround(const std::string& sceneName) const {
    // Tells a scene that was saved with nothing on the ground from one never saved;
    // GetListItemGroundThisScene gives an empty list for both.
    return FindById(groundItemsList, &ItemGroundedWithSceneName::sceneName, sceneName) != groundItemsList.end();
}

const std::vector<ItemGroundedWithPropertiesSaveData>& OfflineDataManager::GetListItemGroundThisScene(
    const std::string& sceneName) const {
    // Static, because the caller gets a reference that has to outlive this call.
    static const std::vector<ItemGroundedWithPropertiesSaveData> none;
    auto found = FindById(groundItemsList, &ItemGroundedWithSceneName::sceneName, sceneName);
    return found == groundItemsList.end() ? none : found->groundItemList;
}

void OfflineDataManager::SaveChest(const std::vector<ChestSaveData>& chestList) {
    // Chests that aren't in `chestList` keep their entries, and of two with the same id the later
    // one stays. The argument must not be chestDataList itself, which changes while the loop runs.
    for (const ChestSaveData& chest : chestList) Replace(chestDataList, &ChestSaveData::ChestID, chest);
}

void OfflineDataManager::SavePaintableSurfaceData(const std::vector<PaintableSurfaceSaveData>& dataList) {
    for (const PaintableSurfaceSaveData& surface : dataList) {
        Replace(paintableSurfaceDataList, &PaintableSurfaceSaveData::surfaceID, surface);
    }
}

bool OfflineDataManager::IsRedeemCodeRewardIdExists(const std::string& rewardID) const {
    return std::find(redeemedCodesList.begin(), redeemedCodesList.end(), rewardID) != redeemedCodesList.end();
}

bool OfflineDataManager::IsUnlockBought(const std::string& id) const {
    return std::find(buyableUnlockedList.begin(), buyableUnlockedList.end(), id) != buyableUnlockedList.end();
}

bool OfflineDataManager::HasMarker(const std::string& id) const {
    return std::find(easterEggList.begin(), easterEggList.end(), id) != easterEggList.end();
}

void OfflineDataManager::AddMarker(const std::string& id) {
    // Keeps each marker in the list once, however often it is added.
    if (!HasMarker(id)) easterEggList.push_back(id);
}
