/*
 * Holds the one Quality that its callers share and may change.
 */
#include "engine/render/Quality.h"

namespace engine {

Quality& Quality::Current() {
    static Quality quality;
    return quality;
}

}  // namespace engine
