/*
 * Answers for a device without phone classes: no integer for any field, and for any call a
 * sentence naming the class, which callers read as failure because it isn't empty.
 */
#include "platform/PhoneBridge.h"

namespace engine {

namespace {
class NoPhone : public PhoneBridge {
    std::optional<int> StaticInt(const std::string&, const std::string&) override { return {}; }
    std::string CallWithActivity(const std::string& className, const std::string&) override {
        return "this device has no class " + className;
    }
};
}  // namespace

std::unique_ptr<PhoneBridge> PhoneBridge::MakeLocal() { return std::make_unique<NoPhone>(); }

}  // namespace engine
