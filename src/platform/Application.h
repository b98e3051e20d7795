// The running program and the device it runs on.
#pragma once

#include <cstdint>
#include <string>

#include "platform/Service.h"

namespace engine {

class Application : public Service<Application> {
  public:
    static std::unique_ptr<Application> MakeLocal();

    virtual std::string Version() const = 0;   ///< "1.2.10"; written once, in CMakeLists.txt
    virtual int64_t Now() const;               ///< seconds since 1970, by the device's clock, which may be changed
    virtual int SystemMemory() const = 0;      ///< megabytes; 0 when unknown
    virtual bool IsInternetReachable() const = 0;  ///< there is a way out of this device; never blocks
    virtual void OpenUrl(const std::string& url) = 0;
    /// Ends the game after this frame.
    virtual void Quit() { quitting_ = true; }
    bool IsQuitting() const { return quitting_; }

    /// Bytes now in use under one of the names that the memory overlay lists ("Total Used Memory",
    /// "System Used Memory" ...); 0 for what this system has no figure of.
    virtual int64_t MemoryCounter(const std::string& name) const = 0;

    /// What the device tells: the player turned to something else, or is back.
    void TurnAway(bool away) {
        away_ = away;
        onBackground.Raise(away);
    }
    bool IsAway() const { return away_; }

    Event<> onLowMemory;       ///< the device asks for memory back
    Event<bool> onBackground;  ///< true: the player turned to something else; the game may be ended without a further word
    Event<> onQuit;            ///< the last moment to save; the world still stands

  private:
    bool quitting_ = false, away_ = false;
};

}  // namespace engine
