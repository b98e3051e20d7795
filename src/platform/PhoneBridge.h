// A way to the phone platform's own classes. The local stand-in has none of them: every call fails, and says so.
#pragma once

#include <optional>
#include <string>

#include "platform/Service.h"

namespace engine {

class PhoneBridge : public Service<PhoneBridge> {
  public:
    static std::unique_ptr<PhoneBridge> MakeLocal();

    /// A static integer field; none when it can't be read.
    virtual std::optional<int> StaticInt(const std::string& className, const std::string& field) = 0;
    /// Calls a static method with the game's activity as its only argument. Answers why it failed, else empty.
    virtual std::string CallWithActivity(const std::string& className, const std::string& method) = 0;
};

}  // namespace engine
