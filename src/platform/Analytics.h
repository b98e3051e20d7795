// Notes about how the game is played. The local stand-in writes them to the log and sends nothing anywhere.
#pragma once

#include <string>

#include "platform/Service.h"

namespace engine {

class Analytics : public Service<Analytics> {
  public:
    static std::unique_ptr<Analytics> MakeLocal();

    virtual void Initialise() {}
    /// An id of parts joined by colons: "Machine:Lathe:Unlock".
    virtual void DesignEvent(const std::string& id) = 0;
};

}  // namespace engine
