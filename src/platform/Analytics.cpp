/*
 * Writes each design event to the log under "Analytics:" and sends nothing; MakeLocal hands it out
 * as the service.
 */
#include "platform/Analytics.h"

#include "engine/Log.h"

namespace engine {

namespace {
class LocalAnalytics : public Analytics {
    void DesignEvent(const std::string& id) override { log::Info("Analytics: {}", id); }
};
}  // namespace

std::unique_ptr<Analytics> Analytics::MakeLocal() { return std::make_unique<LocalAnalytics>(); }

}  // namespace engine
