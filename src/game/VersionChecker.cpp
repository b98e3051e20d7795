/*
 * Compares the running version with the one that last wrote the save, once that save is read. If
 * the save comes from a newer version, a pop-up is shown whose action quits the game. Versions
 * that can't be read are only logged.
 */
#include "game/VersionChecker.h"

#include <algorithm>
#include <charconv>

#include "engine/Log.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Application.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(VersionChecker) {}

// Splits at the dots: "1.12.3" gives 1, 12 and 3. An empty text, "1.", "1.2b", a negative part or
// one too large for an int gives nothing.
static std::optional<std::vector<int>> Parts(const std::string& version) {
    std::vector<int> parts;
    const char* at = version.data();
    const char* end = at + version.size();
    for (;;) {
        int part = 0;
        auto [rest, failure] = std::from_chars(at, end, part);
        if (failure != std::errc() || part < 0 || (rest != end && *rest != '.')) return {};
        parts.push_back(part);
        if (rest == end) return parts;
        at = rest + 1;
    }
}

std::optional<int> VersionChecker::Compare(const std::string& a, const std::string& b) {
    auto partsA = Parts(a), partsB = Parts(b);
    if (!partsA || !partsB) return {};
    size_t count = std::max(partsA->size(), partsB->size());
    // The shorter one is filled up with zeros, so 1.2 equals 1.2.0. Parts compare as numbers, so
    // 1.10 is above 1.9.
    partsA->resize(count);
    partsB->resize(count);
    return *partsA < *partsB ? -1 : *partsA > *partsB ? 1 : 0;
}

void VersionChecker::OnStarted() {
    StartRoutine(CheckWhenSaveIsRead());
}

Routine VersionChecker::CheckWhenSaveIsRead() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    if (!hub->hasFinishedLoadSaveFile) co_await Until([hub] { return hub->hasFinishedLoadSaveFile; });
    Check();
}

void VersionChecker::Check() {
    const std::string& saved = OfflineDataManager::Instance()->lastSavedVersion;
    // No version is recorded, so there is nothing to compare.
    if (saved.empty()) return;
    if (!Compare(Application::Get().Version(), saved)) {
        // If the saved version can be read, the running one must be at fault.
        log::Error("!!{} VERSION NUMBER INCLUDES NON NUMBERS!!", Parts(saved) ? "CURR" : "LAST");
    } else if (IsNewer(saved)) {
        AskForUpdate();
    }
}

bool VersionChecker::IsNewer(const std::string& savedVersion) {
    std::optional<int> order = Compare(Application::Get().Version(), savedVersion);
    return order && *order < 0;
}

void VersionChecker::AskForUpdate() {
    PopUpWindowContent page;
    page.contentStringID = "current-version-smaller-than-last-saved-version-popup";
    UIUtilityManager::Instance()->ShowPopUpWindow(
        PopUpWindowTypeEnum::Alert, {page}, [] { Application::Get().Quit(); }, true, false);
}
