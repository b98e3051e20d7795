#include "platform/CloudSave.h"

#include <atomic>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <sstream>
#include <thread>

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

std::atomic<bool> isBusy = false;

/// What has to do with the folder. A disk that sleeps needs some seconds to wake; a dead network drive may never
/// answer: nobody waits for it longer than that, and not again before it has answered.
template <class Ask, class Answer = std::invoke_result_t<Ask>>
std::optional<Answer> InTime(Ask ask) {
    constexpr std::chrono::seconds kLongest{5};
    if (isBusy.exchange(true)) return {};
    auto answer = std::make_shared<std::promise<Answer>>();
    std::future<Answer> answered = answer->get_future();
    std::thread([ask, answer] {
        Answer found = ask();
        isBusy = false;
        answer->set_value(std::move(found));
    }).detach();
    if (answered.wait_for(kLongest) == std::future_status::ready) return answered.get();
    log::Warning("The cloud folder {} doesn't answer", Preferences::GetString(kFolder));
    return {};
}

class LocalCloudSave : public CloudSave {
    bool IsAvailable() const override { return !Preferences::GetString(kFolder).empty(); }

    void Synchronise() override {
        Tween::Later(kSynchroniseSeconds, [] {
            if (auto* self = dynamic_cast<LocalCloudSave*>(&Get())) self->Finish();
        }).RealTime();
    }

    std::optional<std::string> GetText(const std::string& key) const override {
        if (!IsAvailable()) return {};
        auto read = [folder = Preferences::GetString(kFolder), file = File(key)]() -> std::optional<std::string> {
            std::error_code failure;
            if (!fs::exists(file, failure)) return !failure && fs::is_directory(folder, failure) ? std::optional("") : std::nullopt;
            std::ifstream in(file, std::ios::binary);
            std::ostringstream text;
            // An empty file gives the stream nothing to copy, which would count as a failure.
            if (in && in.peek() != std::char_traits<char>::eof()) text << in.rdbuf();
            return in.bad() || !in.is_open() || !text ? std::nullopt : std::optional(text.str());
        };
        std::optional<std::string> text = InTime(read).value_or(std::nullopt);
        if (text) known_[key] = *text;
        return text;
    }

    bool SetText(const std::string& key, const std::string& text) override {
        if (!IsAvailable()) return false;
        // Only the account's folder is made here: when the chosen one is gone (a disk not plugged in), nothing
        // must appear in its place.
        const fs::path file = File(key);
        std::string failure = InTime([file, text] {
            std::error_code ignored;
            fs::create_directory(file.parent_path(), ignored);
            return WriteWhole(file.string(), text);
        }).value_or("no answer");
        hasFailed_ = !failure.empty();
        if (hasFailed_) {
            log::Warning("The cloud save can't be written to {}: {}", file.string(), failure);
        } else {
            known_[key] = text;
        }
        return !hasFailed_;
    }

    void Finish() {
        const std::string folder = Preferences::GetString(kFolder);
        auto isThere = [folder] {
            std::error_code ignored;
            return fs::is_directory(folder, ignored);
        };
        if (!IsAvailable() || !InTime(isThere).value_or(false)) {
            if (IsAvailable()) onUserChanged.Raise("", "there is no folder " + folder);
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
        for (const auto& [key, before] : std::map(known_)) changed |= GetText(key).value_or(before) != before;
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
        auto make = [folder] {
            std::error_code failure;
            fs::create_directories(folder, failure);
            return failure ? failure.message() : "";
        };
        std::string failure = InTime(make).value_or("no answer");
        if (!failure.empty()) log::Warning("The cloud folder {} can't be made: {}", folder, failure);
    }
    Preferences::SetString(kFolder, whole);
    Preferences::SetString(kAccount, account);
}

}  // namespace engine
