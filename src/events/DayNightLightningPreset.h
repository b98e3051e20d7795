// The colours of the light from midnight to midnight.
#pragma once

#include "engine/Asset.h"
#include "engine/render/Palette.h"

using namespace engine;

struct LightStop {
    RECORD(LightStop);
    float hour = 0;
    Paint color;
};

/// Colours by the hour, blended between; the last one leads over midnight to the first.
class DayGradient : public std::vector<LightStop> {
  public:
    Color At(float hour) const;
};
template <>
struct engine::Codec<DayGradient> {
    static bool Read(DayGradient& v, const Reader& in) { return Codec<std::vector<LightStop>>::Read(v, in); }
    static void Write(const DayGradient& v, Writer& out) { Codec<std::vector<LightStop>>::Write(v, out); }
};

class DayNightLightningPreset : public DataAsset {
    DATA_ASSET(DayNightLightningPreset, DataAsset);

  public:
    DayGradient ambientSkyColor, ambientEquatorColor, ambientGroundColor;
    DayGradient directionalLightColor;       ///< the sun
    DayGradient nightDirectionalLightColor;  ///< the moon
};
