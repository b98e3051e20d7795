// Knows which kind of ground a place has, by the texture that it shows there.
#pragma once

#include "engine/World.h"

namespace engine {
class Collider;
class Texture;
struct Hit;
}  // namespace engine
using namespace engine;

namespace Gaitwork {

struct RegisteredMaterial {
    RECORD(RegisteredMaterial);
    int surfaceIndex = 0;                ///< of PlayerFootsteps::definedSurfaces
    std::vector<std::string> textures;   ///< names of textures, or of colours for models that have none
};

/// One for each scene.
class SurfaceManager : public Component {
    COMPONENT(SurfaceManager, Component);

  public:
    std::vector<RegisteredMaterial> registeredTextures;  ///< the first that knows the texture counts

    static Ref<SurfaceManager> Instance() { return *m_instance; }
    /// -1 for ground that is in no list.
    int GetSurfaceIndex(const Ref<Collider>& collider, Vec3 worldPosition) const;
    /// The texture that the ground shows below a point; empty for none.
    static std::string GetMeshMaterialAtPoint(Vec3 worldPosition);

  protected:
    void OnCreated() override;
    void OnDestroyed() override;

  private:
    inline static PerWorld<Ref<SurfaceManager>> m_instance;
};

}  // namespace Gaitwork
