#include "platform/CloudSave.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/Tween.h"
#include "engine/WholeFile.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr const char* kFolder = "CloudFolder";
constexpr const char* kAccount = "CloudAccount";
constexpr float kSynchroniseSeconds = 0.5f;  ///< long enough to be seen, as on a phone

/// Letters and digits stay; anything else could lead out of the folder, or not fit a file system.
std::string FileName(const std::string& text) {
    std::string name;
    for (unsigned char c : text) name += std::isalnum(c) || c == '-' || c == '_' ? std::string(1, char(c)) : fmt::format("%{:02x}", c);
    return name;
}

class LocalCloudSave : public CloudSave {
    bool IsAvailable() const override { return !Preferences::GetString(kFolder).empty(); }

    void Synchronise() override {
        Tween::Later(kSynchroniseSeconds, [] {
            if (auto* self = dynamic_cast<LocalCloudSave*>(&Get())) self->Finish();
        }).RealTime();
    }

    std::string GetText(const std::string& key) const override {
        if (!IsAvailable()) return {};
        std::ifstream in(File(key), std::ios::binary);
        std::ostringstream text;
        if (in) text << in.rdbuf();
        return known_[key] = text.str();
    }

    bool SetText(const std::string& key, const std::string& text) override {
        if (!IsAvailable()) return false;
        // Only the account's folder is made here: when the chosen one is gone (a disk not plugged in), nothing
        // must appear in its place.
        fs::path file = File(key);
        std::error_code ignored;
        fs::create_directory(file.parent_path(), ignored);
        std::string failure = WriteWhole(file.string(), text);
        hasFailed_ = !failure.empty();
        if (hasFailed_) {
            log::Warning("The cloud save can't be written to {}: {}", file.string(), failure);
        } else {
            known_[key] = text;
        }
        return !hasFailed_;
    }

    void Finish() {
        std::error_code ignored;
        if (!IsAvailable() || !fs::is_directory(Preferences::GetString(kFolder), ignored)) {
            if (IsAvailable()) onUserChanged.Raise("", "there is no folder " + Preferences::GetString(kFolder));
            onSynchronised.Raise(false);
            return;
        }
        std::string account = Account();
        if (account != signedIn_) {
            signedIn_ = account;
            known_.clear();
            onUserChanged.Raise(account, "");
        }
        bool changed = false;
        for (const auto& [key, before] : std::map(known_)) changed |= GetText(key) != before;
        if (changed) onSavedDataChanged.Raise();
        onSynchronised.Raise(!std::exchange(hasFailed_, false));
    }

    static std::string Account() {
        std::string account = Preferences::GetString(kAccount);
        const char* user = std::getenv("USER");
        return !account.empty() ? account : user && *user ? user : "player";
    }

    static fs::path File(const std::string& key) {
        return fs::path(Preferences::GetString(kFolder)) / FileName(Account()) / (FileName(key) + ".json");
    }

    bool hasFailed_ = false;                          ///< the newest text is not in the cloud
    std::string signedIn_;                            ///< the account of the last synchronisation
    mutable std::map<std::string, std::string> known_;  ///< what this device last saw under each key
};

}  // namespace

std::unique_ptr<CloudSave> CloudSave::MakeLocal() { return std::make_unique<LocalCloudSave>(); }

void CloudSave::Choose(const std::string& folder, const std::string& account) {
    const std::string whole = folder.empty() ? folder : fs::absolute(folder).string();
    if (!folder.empty() && whole != Preferences::GetString(kFolder)) {
        std::error_code failure;
        fs::create_directories(folder, failure);
        if (failure) log::Warning("The cloud folder {} can't be made: {}", folder, failure.message());
    }
    Preferences::SetString(kFolder, whole);
    Preferences::SetString(kAccount, account);
}

}  // namespace engine
