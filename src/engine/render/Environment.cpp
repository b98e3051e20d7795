/*
 * Gives a scene's air its default colours and keeps a shared list of the environments that are
 * enabled: each one joins on enabling and leaves on disabling, and Current answers the list's
 * last, or null when it is empty.
 */
#include "engine/render/Environment.h"

#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(SkyColors) { FIELDS(top, middle, horizon, cloud, cloudShade, stars); }
DESCRIBE(Environment) {
    FIELDS(ambientSky, ambientEquator, ambientGround, ambientIntensity, fog, fogFollowsSky, fogColor, fogStart, fogEnd,
           day, night, nightShare, cloudiness, cloudSpeed, sunDisc);
}

Environment::Environment() {
    // 0x3f9be8 splits into 63, 155 and 232, so about 0.25, 0.61 and 0.91.
    auto hex = [](uint32_t rgb) {
        return Paint(float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255);
    };
    day = {hex(0x3f9be8), hex(0x7cc8f2), hex(0xd6eef2), hex(0xffffff), hex(0xc9def0), 0};
    night = {hex(0x141a3c), hex(0x262c5c), hex(0x4a4576), hex(0x4c5285), hex(0x2c3160), 1};
}

void Environment::OnEnabled() { Shown::Add(Shown::Get().environments, this); }
void Environment::OnDisabled() { Shown::Remove(Shown::Get().environments, this); }

Ref<Environment> Environment::Current() {
    auto& all = Shown::Get().environments;
    return all.empty() ? nullptr : all.back();
}

}  // namespace engine
