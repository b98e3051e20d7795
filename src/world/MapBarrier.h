#pragma once

#include "engine/World.h"

namespace engine {
class ModelRenderer;
}
using namespace engine;

/// A see-through wall at the edge of where one may go. It appears, with those linked to it, when the player comes near.
class MapBarrier : public Component {
    COMPONENT(MapBarrier, Component);

  public:
    float barrierFadeTime = 0.5f;  ///< seconds
    float solidAlpha = 0.4f;       ///< when shown
    Ref<ModelRenderer> meshRenderer;
    std::vector<Ref<MapBarrier>> otherBarrrier;  ///< fade with this one; their own links don't

    void FadeToTransparant() { Fade(0); }
    void FadeToSolid() { Fade(solidAlpha); }

  protected:
    void OnCreated() override { FadeToTransparant(); }
    void OnUpdate() override;
    void OnDisabled() override { SetNear(false); }

  private:
    void Fade(float alpha);
    void SetNear(bool isNear);
    void Show(bool shows);
    std::vector<int> fades;
    bool isPlayerNear = false;
    int shownBy = 0;  ///< how many of them the player is near, of itself and those linked to it
};
