// The ghost of a thing: what it looks like and how much room it needs, and nothing of what it does.
#pragma once

#include "engine/render/Material.h"
#include "engine/World.h"

namespace BuildSystem {

using namespace engine;

class BuildItem;

/// A new object at the origin on which the ghost hangs by the middle of its foot (its back or its top for what hangs on
/// walls or ceilings) or by the child "GHOST PIVOT POS" if it has one. Absent after a complaint when the item shows
/// nothing.
Ref<Object> MakeGhost(const BuildItem& item);

/// On a ghost: notices whether there is room, and colours it.
class PlaceObjCollisionDetector : public Component {
    COMPONENT(PlaceObjCollisionDetector, Component);

  public:
    Asset<Material> placeableMat, unplaceableMat;

    bool IsColliding() const;
    void Show(bool hasRoom);

  private:
    std::optional<bool> shown;
};

}  // namespace BuildSystem
