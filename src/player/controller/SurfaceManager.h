// Knows which kind of ground a place has, by the texture that it shows there; most of the town has none, and is
// told apart by its colours.
#pragma once

#include "engine/World.h"
#include "engine/render/Palette.h"

namespace engine {
class Collider;
class Mesh;
}  // namespace engine
using namespace engine;

namespace Gaitwork {

struct RegisteredMaterial {
    RECORD(RegisteredMaterial);
    int surfaceIndex = 0;                ///< of PlayerFootsteps::definedSurfaces
    std::vector<std::string> textures;   ///< by the last part of their path
    std::vector<Paint> colors;           ///< of models without a texture: the nearest one in the whole list counts
    std::vector<std::string> floors;     ///< of those without a model, which lie over what is seen: how their path begins
};

/// One for each scene.
class SurfaceManager : public Component {
    COMPONENT(SurfaceManager, Component);

  public:
    std::vector<RegisteredMaterial> registeredTextures;  ///< the first that knows the texture counts

    static Ref<SurfaceManager> Instance() { return *m_instance; }
    /// -1 for ground that is in no list.
    int GetSurfaceIndex(const Ref<Collider>& collider, Vec3 worldPosition) const;

  protected:
    void OnCreated() override;
    void OnDestroyed() override;

  private:
    int FindTexture(const std::string& name) const;
    int FindColor(const Color& color) const;
    int FindFloor(const std::string& path) const;
    inline static PerWorld<Ref<SurfaceManager>> m_instance;
};

}  // namespace Gaitwork
