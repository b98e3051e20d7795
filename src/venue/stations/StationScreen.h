// The screen of a monitor, a machine or a phone: shows one of several pictures, and another one every few seconds.
#pragma once

#include "engine/World.h"
#include "engine/render/Material.h"

namespace engine {
class ModelRenderer;
}
using namespace engine;

using ScreenImages = std::vector<Asset<Material>>;

struct StationScreen {
    RECORD(StationScreen);
    Ref<ModelRenderer> mesh;
    std::vector<int> screenMatIdx{1};  ///< material slots that are screens
    float imgChangeDur = 5;            ///< seconds

    void Show(const ScreenImages& images);
    void Update();                     ///< each frame

  private:
    void ShowAny();
    ScreenImages wallpapers;
    float timer = 0;
};
