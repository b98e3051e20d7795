// How sun, moon and sky follow the clock.
#include "engine/render/Environment.h"
#include "engine/render/Light.h"
#include "events/DayNightManager.h"

DESCRIBE(LightStop) { FIELDS(hour, color); }
DESCRIBE(DayNightLightningPreset) {
    FIELDS(ambientSkyColor, ambientEquatorColor, ambientGroundColor, directionalLightColor, nightDirectionalLightColor);
}

// The stops must be sorted by hour. The search finds the first stop later than the hour; the one
// before it and that one are blended, and both ends wrap around midnight.
Color DayGradient::At(float hour) const {
    if (empty()) return {};
    size_t next = 0;
    while (next < size() && (*this)[next].hour <= hour) ++next;
    const LightStop& before = next == 0 ? back() : (*this)[next - 1];
    const LightStop& after = next == size() ? front() : (*this)[next];
    float length = after.hour - before.hour, gone = hour - before.hour;
    if (length <= 0) length += 24;
    // With stops at 6 and 20 and the hour 2, the length is -14 + 24 = 10 and the part gone is -18
    // + 24 = 6, which blends 0.6 of the way. A single stop gets the length 24, so nothing is
    // divided by zero.
    if (gone < 0) gone += 24;
    return Lerp(Color(before.color), Color(after.color), gone / length);
}

float DayNightManager::SkyShare() const {
    float time = timeOfDay;
    if (time >= daySkyboxStarts && time <= daySkyboxEnds) return 0;
    if (time > daySkyboxEnds && time < nightSkyboxStarts) {
        return (time - daySkyboxEnds) / (nightSkyboxStarts - daySkyboxEnds);
    }
    // The night spans midnight, hence "or". With the default hours, dusk at 17.75 gave 0.5 above,
    // and dawn at 6 gives 0.5 below.
    if (time >= nightSkyboxStarts || time <= nightSkyboxEnds) return 1;
    return 1 - (time - nightSkyboxEnds) / (daySkyboxStarts - nightSkyboxEnds);
}

void DayNightManager::UpdateLighting() {
    if (!lightPreset) return;
    if (Ref<Environment> air = Environment::Current()) {
        air->nightShare = SkyShare();
        if (usePresetForEnvironmentLightning) {
            air->ambientSky = lightPreset->ambientSkyColor.At(timeOfDay);
            air->ambientEquator = lightPreset->ambientEquatorColor.At(timeOfDay);
            air->ambientGround = lightPreset->ambientGroundColor.At(timeOfDay);
        }
    }
    float turn = timeOfDay / 24 * 360;
    // With the default hours the sun goes from 0 degrees at 6 to 180 at 18. The moon's offset is
    // half a turn further, so it covers the same arc from 18 to 6.
    TurnLight(directionalLight, currTimeDay == TimeDay::Day, lightPreset->directionalLightColor, turn - 90,
              dirLightIntensity, dayStartsNightEnds, nightStartsDayEnds);
    TurnLight(nightDirectionalLight, currTimeDay == TimeDay::Night, lightPreset->nightDirectionalLightColor, turn + 90,
              nightDirLightIntensity, nightStartsDayEnds, dayStartsNightEnds);
}

/// It fades in over two hours after it rises, and out over two before it sets.
void DayNightManager::TurnLight(const Ref<Light>& light, bool shines, const DayGradient& color, float degrees,
                                float fullIntensity, float rises, float sets) {
    if (!light) return;
    light->object()->SetActive(shines);
    if (!shines) return;
    light->color = color.At(timeOfDay);
    Vec3 angles = directionalLightRotations;
    // The axis value serves as the index into the angles; the other two keep their settings.
    angles[int(dirLightRotOnAxis)] = degrees;
    light->object()->SetLocalEulerAngles(angles);
    constexpr float kFade = 2;  // hours
    float share = 1;
    // A sun that rises at 6 and sets at 18 has half its intensity at 7 and again at 17. Hours are
    // compared without wrapping, so neither fade may cross midnight.
    if (timeOfDay >= rises && timeOfDay <= rises + kFade) {
        share = (timeOfDay - rises) / kFade;
    } else if (timeOfDay >= sets - kFade && timeOfDay <= sets) {
        share = (sets - timeOfDay) / kFade;
    }
    light->intensity = fullIntensity * share;
}
