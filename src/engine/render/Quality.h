// What the player trades between looks and speed. Lives as long as the program, read anew each frame.
#pragma once

#include "engine/Enum.h"

namespace engine {

ENUM(ShadowQuality, Off, Hard, Soft);

struct Quality {
    ShadowQuality shadows = ShadowQuality::Soft;
    float shadowDistance = 45;  ///< metres from the camera
    int antiAliasing = 0;       ///< samples a pixel: 0, 2, 4 or 8
    bool smoothEdges = false;   ///< evens out edges after drawing; cheaper than samples
    float renderScale = 1;      ///< share of the screen's resolution that the scene is drawn at; the UI stays crisp
    bool lamps = true;          ///< lights other than directional ones; some shine always
    bool effects = true;        ///< the finish over the picture: glow and darker corners
    bool fog = true;
    int textureLevelsSkipped = 0;  ///< each halves the size of textures in the world
    bool smallPictures = false;    ///< large pictures of the user interface are half as wide, where memory is short
    int frameLimit = 0;            ///< frames a second; 0: none
    bool verticalSync = true;

    static Quality& Current();
};

}  // namespace engine
