// The player's own photos. The local stand-in writes PNG files to the user's pictures folder.
#pragma once

#include <functional>
#include <string>

#include "platform/Service.h"

namespace engine {

struct Picture;

class Gallery : public Service<Gallery> {
  public:
    static std::unique_ptr<Gallery> MakeLocal();

    virtual bool IsAuthorized() const = 0;  ///< to read and to write
    // Both call back later, exactly once. An empty error means that it worked.
    virtual void RequestAccess(std::function<void(bool authorized, std::string error)> done) = 0;
    virtual void Save(const Picture& photo, std::function<void(std::string error)> done) = 0;
};

}  // namespace engine
