// The save hub: it holds every value that is kept between runs, for anyone to read and change, and writes
// them to the save file and to the player's cloud slot.
//
//     auto hub = OfflineDataManager::Instance();
//     hub->AddMarker("duck");
//     hub->MarkSaveIsRequired();  // written by the next autosave
//     hub->SaveAllData();         // or at once
//
// Values that a manager owns while a game runs (money, quests, bags ...) are handed to it when a scene starts and
// collected from it at each save: see ISaved.h.
#pragma once

#include "core/Singleton.h"
#include "persistence/PlayerData_Storage.h"

class OfflineDataManager : public Singleton<OfflineDataManager>, public PlayerData_Storage {
    COMPONENT(OfflineDataManager, Singleton);

  public:
    static constexpr const char* cloudDataKey = "SorvendaLanoraLife2";
    /// What another device had put there before this one wrote over it.
    static constexpr const char* replacedDataKey = "SorvendaLanoraLife2Replaced";
    static constexpr const char* legacyPrefsKey = "QZ4Mobile";
    /// The id under which the progress itself says how often the player started over: it tells a new game from an old
    /// one, on every device of the account.
    static constexpr const char* kStartedOver = "StartedOver";

    // --- settings
    bool localSaveOnly = false;  ///< no cloud step at the start

    // --- values whose change is announced; writing the field itself announces nothing
    float BGMVol() const { return bgmVol; }
    void SetBGMVol(float value);
    float SFXVol() const { return sfxVol; }
    void SetSFXVol(float value);
    Language LanguageUsed() const { return languageUsed; }
    void SetLanguageUsed(Language value);
    Event<float> onBGMValueChanged;
    Event<float> OnSFXValueChanged;
    Event<Language> onLanguagedChanged;  ///< every text renders itself anew

    /// The first start-up barrier: the save has been read, or there was none.
    bool hasFinishedLoadSaveFile = false;
    /// Progress was replaced as a whole (reset, another account): a manager that outlives scenes and loads
    /// only once must load again at its next start-up push.
    Event<> onProgressReplaced;

    // --- saving
    /// Writes everything, also what the managers of the scene hold: whoever gives and takes saves when both are done.
    /// Nothing is saved while the tutorial runs. saveToCloud: also to the cloud slot.
    void SaveAllData(bool saveToCloud = false, bool showAutoSaveIcon = false);
    /// For the next autosave, which comes between deeds: also good in the middle of one.
    void MarkSaveIsRequired() { isSaveRequired = true; }
    bool IsSaveRequired() const { return isSaveRequired; }
    /// Saves when something changed since the last save, or when that one never reached the disk.
    void AutoSave();
    void ManualSave();
    /// New-game values for all but the signed-in account. includeResetEmail has no effect.
    void ResetAllData(bool includeResetEmail, bool includeSave);

    // --- values of objects that remember one thing each, by id
    void SaveDemolishObject(const std::string& id, int currHit);
    int LoadDemolishObject(const std::string& id) const;
    void SaveGenericThrowableSystem(const std::string& id, const std::vector<int>& itemThrown);
    /// The list held, none when unknown; good until the next change of the store.
    std::vector<int>* LoadGenericThrowableSystem(const std::string& id);
    void SaveListItemGround(const std::string& sceneName, std::vector<ItemGroundedWithPropertiesSaveData> groundItems);
    bool HasListItemGround(const std::string& sceneName) const;  ///< the scene was saved before
    const std::vector<ItemGroundedWithPropertiesSaveData>& GetListItemGroundThisScene(const std::string& sceneName) const;
    void SaveChest(const std::vector<ChestSaveData>& chestList);
    void SavePaintableSurfaceData(const std::vector<PaintableSurfaceSaveData>& dataList);
    bool IsRedeemCodeRewardIdExists(const std::string& rewardID) const;
    bool IsUnlockBought(const std::string& id) const;  ///< in buyableUnlockedList
    bool HasMarker(const std::string& id) const;       ///< in easterEggList: what was found or done once
    void AddMarker(const std::string& id);

    // --- the local save file
    void LoadPreferenceDataOffline();
    /// Applies the text of a save; false when it is none.
    bool LoadOfflineJsonData(const std::string& theJson);
    /// Once after nothing of the save could be read: that it is so, and where it lies.
    void TellOfUnreadableSave();
    /// The next start finds no save.
    void LogOut();

    // --- the cloud slot and the account it belongs to
    /// The sign-in button of the main menu.
    void TryLoginAndCheckData();
    void ConfirmChooseCloudLogin();
    void ConfirmChooseLocalLogin();
    /// None when the slot is empty or its text is no save.
    std::optional<PlayerData_Storage_Raw> GetCloudData(const std::string& key) const;
    /// The cloud is there and lacks nothing of this progress.
    bool IsAllInCloud() const;
    /// Two devices had different progress, and one took the other's place: says which one goes on. Once.
    void TellWhichProgressCounts();
    /// Deals with an account that changed, or got further on another device, while a game was running here. Called
    /// when the main menu is ready.
    void HandleAccountChange();

  protected:
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

  private:
    // SaveCollection.cpp
    std::string LongTimeStamp() const;  ///< of the last save: "31/12/2025 18:05:09 PM +0700"
    void SaveGeneral(bool showAutoSaveIcon);
    void SaveData(bool saveToCloud);
    // LocalLoad.cpp
    void SaveDataLocally(const std::string& saveJson);
    void KeepElsewhere();
    bool LoadFirstReadableSave();
    void InitialLoadAfterLogin();
    // CloudData.cpp
    void SaveToCloud();
    void GoesOnHere();   ///< what is saved from now on is more than any other place has
    void ForgetCloud();  ///< the progress that had met it is lost here
    void IsNowInStep(const PlayerData_Storage& cloudData);
    bool KeepBeside(const PlayerData_Storage& other);
    void TakesThePlaceOf(const PlayerData_Storage& other);
    void TakeFromCloud(PlayerData_Storage_Raw cloudData);
    void MeetCloud();
    bool HasCloudMore(const std::optional<PlayerData_Storage_Raw>& cloudData) const;
    void LoadFromCloudCallback(const PlayerData_Storage_Raw& cloudData);
    void OnSynchronizeComplete(bool worked);
    void FinishSignIn(bool worked);
    void SignedIn();
    void OnUserChange(std::string userID, std::string error);
    void FinishAccountChange();

    std::string run_;  ///< of the game, since it plays on this progress: see Lineage.h
    bool isSaveRequired = false;
    bool legacyMobilePrefsCleared = false;
    std::optional<PlayerData_Storage_Raw> tempCloudData;  ///< fetched by a sign-in, waiting for a decision
    std::string cloudUser;                                ///< the account that the service reported last
    /// Another account than that of the progress, until the main menu has dealt with it: meanwhile nothing is
    /// written to the cloud, since the slot is the new account's.
    std::string changedUser;
    bool toldOfFailure = false;  ///< that nothing can be written
    int failuresSeen = 0;
    int64_t savedAt = 0;  ///< when this progress was saved last, in seconds since 1970
};
