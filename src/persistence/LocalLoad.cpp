// The local save: how it is written, and what the start of the game makes of it.
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/Tween.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "platform/CloudSave.h"
#include "ui/UIUtilityManager.h"

void OfflineDataManager::SaveDataLocally(const std::string& saveJson) {
    LocalSaveFile::Write(saveJson);
    if (!LocalSaveFile::HasWrittenSuccessfully()) {
        Preferences::SetString(legacyPrefsKey, saveJson);
    } else if (!legacyMobilePrefsCleared) {
        Preferences::Delete(legacyPrefsKey);
        legacyMobilePrefsCleared = true;
    }
}

static bool IsBlank(const std::string& text) {
    return text.find_first_not_of(" \t\r\n") == text.npos;
}

bool OfflineDataManager::LoadOfflineJsonData(const std::string& theJson) {
    PlayerData_Storage loaded;
    bool isRecord = false;
    bool parsed = !IsBlank(theJson) && ParseText(theJson, "the save", false, [&](const Reader& in) {
        isRecord = in.IsObject();
        if (isRecord) Codec<PlayerData_Storage>::Read(loaded, in);
    });
    if (!parsed || !isRecord) return false;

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

/// The save file, else its backup, else the preference key: the first that can be used.
bool OfflineDataManager::LoadFirstReadableSave() {
    std::string text;
    while (LocalSaveFile::TryRead(text)) {
        if (text.empty()) return false;  // logged out: there is no save, whatever the older places hold
        if (LoadOfflineJsonData(text)) return true;
        log::Warning("A save can't be read; it is put aside and an older one is tried");
        LocalSaveFile::RejectRead();
    }
    return LoadOfflineJsonData(Preferences::GetString(legacyPrefsKey));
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
    LoadFirstReadableSave();
    hasFinishedLoadSaveFile = true;
}

void OfflineDataManager::InitialLoadAfterLogin() {
    constexpr float kSynchroniseAfter = 1, kLongestWait = 20;  // seconds
    bool found = LoadFirstReadableSave();
    log::Info("{}", found ? "LOCAL SAVE EXISTS" : "NO LOCAL SAVE FOUND");
    hasFinishedLoadSaveFile = true;
    if (!found) return;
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
