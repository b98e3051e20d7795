// Progress kept outside the device: a text for each key, for each account.
//
// The local stand-in keeps them as files in a folder that the player chooses, for instance one that is shared
// between machines. Until a folder is chosen the service is unavailable and nothing leaves the data folder.
#pragma once

#include <optional>
#include <string>

#include "platform/Service.h"

namespace engine {

class CloudSave : public Service<CloudSave> {
  public:
    static std::unique_ptr<CloudSave> MakeLocal();
    /// Remembered from run to run. A new folder is made; one that was chosen before and is gone isn't (a disk that is
    /// not plugged in). An empty folder switches the local stand-in off; an empty account means
    /// the name of the user who is logged in to the machine.
    static void Choose(const std::string& folder, const std::string& account = "");

    virtual bool IsAvailable() const = 0;
    /// Signs the player in if need be, then brings both sides together. Never reports inside this call.
    virtual void Synchronise() = 0;
    /// Empty when nothing is stored; none when that can't be told now.
    virtual std::optional<std::string> GetText(const std::string& key) const = 0;
    virtual bool SetText(const std::string& key, const std::string& text) = 0;  ///< false when it isn't kept

    Event<std::string, std::string> onUserChanged;  ///< the account's id, and an error: one of them is empty
    Event<> onSavedDataChanged;                     ///< another device wrote to the account
    Event<bool> onSynchronised;                     ///< after each Synchronise: whether it worked
};

}  // namespace engine
