#pragma once

#include "characters/looks/SlotLooks.h"
#include "engine/render/Texture.h"

/// Gives its slots one of several pictures.
class MeshTextureRandomizer : public SlotLooks {
    COMPONENT(MeshTextureRandomizer, SlotLooks);

  public:
    std::vector<Asset<Texture>> textures;
    void SetTexture();

  protected:
    void OnStarted() override { SetTexture(); }
};
