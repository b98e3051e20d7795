// The local save: how it is written, and what the start of the game makes of it.
#include <chrono>

#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/Tween.h"
#include "game/MainMenuManager.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Application.h"
#include "platform/CloudSave.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"

/// When the text under the older key was written, in milliseconds since 1970.
static constexpr const char* kFallbackTime = "QZ4MobileTime";

/// Where the save lies that nothing could be read of, until the player was told.
static constexpr const char* kUnreadable = "UnreadableSave";

static int64_t Now() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

void OfflineDataManager::SaveDataLocally(const std::string& saveJson) {
    if (LocalSaveFile::HasWrittenSuccessfully() && !LocalSaveFile::HasFailed() && !legacyMobilePrefsCleared) {
        Preferences::Delete(legacyPrefsKey);
        Preferences::Delete(kFallbackTime);
        legacyMobilePrefsCleared = true;
    }
    LocalSaveFile::Write(saveJson);
}

/// Where the file can't be written, the preferences may still do. Not sooner: on a disk that is nearly full the copy
/// would take the room that the file needs.
void OfflineDataManager::KeepElsewhere() {
    if (std::exchange(failuresSeen, LocalSaveFile::Failures()) == LocalSaveFile::Failures()) return;
    std::string newest;
    if (!LocalSaveFile::HasFailed() || !LocalSaveFile::TryRead(newest)) return;
    Preferences::SetString(kFallbackTime, std::to_string(Now()));
    Preferences::SetString(legacyPrefsKey, newest);
    legacyMobilePrefsCleared = false;
}

void OfflineDataManager::OnUpdate() {
    KeepElsewhere();
    // The loader would hide the words.
    if (UIUtilityManager::HasInstance() && UIUtilityManager::Instance()->IsLoaderShown()) return;
    if (toldOfFailure == LocalSaveFile::HasFailed()) return;
    toldOfFailure = !toldOfFailure;
    if (toldOfFailure) PopupTextManager::Instance()->Refuse("popup-save-failed");
}

static bool IsBlank(const std::string& text) {
    return text.find_first_not_of(" \t\r\n") == text.npos;
}

/// Every save that this version wrote has all of its keys.
static bool IsComplete(const Reader& in, const PlayerData_Storage& loaded) {
    if (loaded.lastSavedVersion != Application::Get().Version()) return true;
    std::vector<const FieldInfo*> fields = PlayerData_Storage::StaticType().AllFields();
    return std::all_of(fields.begin(), fields.end(), [&](const FieldInfo* field) { return in.Has(field->name); });
}

bool OfflineDataManager::LoadOfflineJsonData(const std::string& theJson) {
    PlayerData_Storage loaded;
    bool isRecord = false, isSound = true;
    bool parsed = !IsBlank(theJson) && ParseText(theJson, "the save", false, [&](const Reader& in) {
        isRecord = in.IsObject();
        if (isRecord) isSound = Codec<PlayerData_Storage>::Read(loaded, in) && IsComplete(in, loaded);
    });
    if (!parsed || !isRecord) return false;
    if (!isSound) {
        log::Warning("Something of the save can't be read; the one before is kept beside it");
        LocalSaveFile::KeepBackup();
    }

    // Settings that older saves lack keep their present value.
    auto has = [&](const char* key) { return theJson.find(key) != theJson.npos; };
    if (!has("graphicQuality")) loaded.graphicQuality = graphicQuality;
    if (!has("resolution")) loaded.resolution = resolution;
    if (!has("npcComplexity")) loaded.npcComplexity = npcComplexity;
    loaded.fullScreen = fullScreen;
    float newBGMVol = loaded.bgmVol, newSFXVol = loaded.sfxVol;
    loaded.bgmVol = bgmVol;
    loaded.sfxVol = sfxVol;
    static_cast<PlayerData_Storage&>(*this) = std::move(loaded);
    if (has("bgmVol")) SetBGMVol(newBGMVol);
    if (has("sfxVol")) SetSFXVol(newSFXVol);
    return true;
}

/// The save file, else its backup, else the preference key: the first that can be used. The key comes first when
/// the file could not be written any more.
bool OfflineDataManager::LoadFirstReadableSave() {
    std::string text, firstAside, fallback = Preferences::GetString(legacyPrefsKey);
    if (std::atoll(Preferences::GetString(kFallbackTime).c_str()) > LocalSaveFile::WrittenAt() &&
        LoadOfflineJsonData(fallback)) {
        return true;
    }
    while (LocalSaveFile::TryRead(text)) {
        // Logged out: there is no save, whatever the older places hold. Any other empty file is a damaged one.
        if (text.empty() && fallback.empty() && Preferences::Has(legacyPrefsKey)) return false;
        if (LoadOfflineJsonData(text)) return true;
        log::Warning("A save can't be read; it is put aside and an older one is tried");
        std::string aside = LocalSaveFile::RejectRead();
        if (firstAside.empty()) firstAside = aside;
        ForgetCloud();
    }
    if (LoadOfflineJsonData(fallback)) return true;
    if (!firstAside.empty()) Preferences::SetString(kUnreadable, firstAside);
    return false;
}

void OfflineDataManager::TellOfUnreadableSave() {
    std::string aside = Preferences::GetString(kUnreadable);
    if (aside.empty()) return;
    Preferences::Delete(kUnreadable);
    PopUpWindowContent page;
    page.contentStringID = "save-unreadable";
    page.contentSubText = {{"{file}", aside}};
    UIUtilityManager::Instance()->ShowPopUpWindow(PopUpWindowTypeEnum::Alert, {page}, {}, false, false);
}

void OfflineDataManager::OnStarted() {
    tempCloudData.reset();
    ResetAllData(true, false);
    if (localSaveOnly) {
        LoadPreferenceDataOffline();
    } else {
        InitialLoadAfterLogin();
    }
}

void OfflineDataManager::LoadPreferenceDataOffline() {
    World::Guard(this, "Load", [this] { LoadFirstReadableSave(); });
    savedAt = LocalSaveFile::WrittenAt() / 1000;
    hasFinishedLoadSaveFile = true;
}

void OfflineDataManager::InitialLoadAfterLogin() {
    constexpr float kSynchroniseAfter = 1, kLongestWait = 20;  // seconds
    bool found = false;
    World::Guard(this, "Load", [&] { found = LoadFirstReadableSave(); });
    savedAt = LocalSaveFile::WrittenAt() / 1000;
    log::Info("{}", found ? "LOCAL SAVE EXISTS" : "NO LOCAL SAVE FOUND");
    hasFinishedLoadSaveFile = true;
    if (!found) {
        // What was asked and set at the first start was lost with the save.
        Preferences::Delete(MainMenuManager::kHasSetLanguage);
        Preferences::Delete(SettingsScript::kSettingData);
        return;
    }
    Tween::Later(Ref<Object>(object()), kSynchroniseAfter, [this] {
        // Without the service there is nothing to wait for.
        if (!isLoggedIn || !CloudSave::Get().IsAvailable()) return;
        UIUtilityManager::Instance()->StartLoaderScreen(kLongestWait, "", {}, true);
        CloudSave::Get().Synchronise();
    });
}

void OfflineDataManager::LogOut() {
    LocalSaveFile::Write("");
    Preferences::SetString(legacyPrefsKey, "");
}
