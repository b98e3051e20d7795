// A builder's tool: outlines what is aimed at, and a click deletes it for good. The scene BuildMenu has it.
#pragma once

#include "engine/physics/Layers.h"
#include "engine/render/Palette.h"
#include "engine/World.h"

namespace engine {
class Camera;
class Outline;
}  // namespace engine

namespace BuildSystem {

using namespace engine;

class ObjectPlacer;

class ObjectRemover : public Component {
    COMPONENT(ObjectRemover, Component);

  public:
    // --- settings
    Ref<Camera> cam;                        ///< the main camera when unset
    LayerMask hitLayers{layer::kPickable};
    std::vector<std::string> ignoredTags;   ///< things that stay
    float maxHitDistance = 10;              ///< metres
    bool removeInScreenCenter = true;       ///< else where the pointer is
    bool shouldDisablePlacer = true;        ///< nothing is placed meanwhile, and the menu is closed
    Paint outlineColor{1, 0, 0};
    std::string Toggle_Key = "key:R";
    std::string Delete_key = "mouse:Left";

    void Activate(bool val);
    bool IsActivated() const { return isEnabled; }
    void UpdateSelectedObject();
    void ResetSelectedObject();
    void deleteSelectedObject();

  protected:
    void OnStarted() override;
    void OnUpdate() override;
    void OnDisabled() override { Activate(false); }

  private:
    bool isEnabled = false;
    Ref<Object> selected_object;
    Ref<Outline> marker;                    ///< round it; of its own, since things have one for other uses
};

}  // namespace BuildSystem
