#include "interaction/building/PlacementGhost.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/ModelRenderer.h"
#include "interaction/building/BuildItem.h"

namespace BuildSystem {

DESCRIBE(PlaceObjCollisionDetector) {
    FIELDS(placeableMat, unplaceableMat);
}

namespace {

bool BelongsToGhost(const Component& component) {
    if (auto* collider = dynamic_cast<const Collider*>(&component)) return !collider->IsTrigger();
    return dynamic_cast<const ModelRenderer*>(&component) != nullptr;
}

/// Leaves shapes and looks alone. Nothing of it was ever active, so nothing else of it has run.
void Strip(Object& object) {
    object.tag = "Untagged";
    std::vector<Ref<Component>> components(object.Components().begin(), object.Components().end());
    for (const Ref<Component>& component : components) {
        if (!BelongsToGhost(*component)) {
            TheWorld().DestroyNow(component);
        } else if (Ref<Collider> collider = component.As<Collider>()) {
            collider->SetTrigger(true);
        }
    }
    for (Object* child : object.Children()) Strip(*child);
}

/// Where on the ghost it touches its surface, from its own origin. What was modelled from there stays as it is.
Vec3 FootOf(const Object& ghost, const Bounds& bounds, const BuildItem& item) {
    if (Ref<Object> marked = ghost.FindDeep("GHOST PIVOT POS")) return marked->Position();
    constexpr float kNearEnough = 0.9f;  // share of the way from the middle to the side
    Vec3 middle = bounds.Center(), extents = bounds.Extents();
    int side = item.isWallObject ? 2 : 1;
    float way = item.isCeilingObject ? 1 : -1;  // to that side, from the middle
    if (-middle[side] * way >= kNearEnough * extents[side]) return Vec3(0);
    middle[side] += way * extents[side];
    return middle;
}

}  // namespace

Ref<Object> MakeGhost(const BuildItem& item) {
    Asset<Template> original = item.ghostCache().Path().empty() ? item.Template() : item.ghostCache();
    if (!original) return {};
    Ref<Object> pivot = TheWorld().Create("Placement Ghost");
    pivot->SetActive(false);
    Ref<Object> ghost = TheWorld().Copy(original, Vec3(0), Quat(1, 0, 0, 0), pivot);
    ghost->SetActive(true);
    Strip(*ghost);

    Bounds bounds;
    for (const Ref<ModelRenderer>& part : ghost->GetAllInChildren<ModelRenderer>(true)) {
        if (part->object()->IsActiveSelf()) bounds.Add(part->GetBounds());
    }
    if (bounds.IsEmpty()) {
        log::Error("item: {} shows nothing that could be placed", item.ItemID());
        pivot->Destroy();
        return {};
    }
    ghost->SetLocalPosition(-FootOf(*ghost, bounds, item));
    pivot->SetLayerOfTree(layer::kGhost);
    pivot->Add<RigidBody>()->SetKinematic(true);
    pivot->SetActive(true);
    return pivot;
}

/// Mats and rugs lie under other things.
static bool IsFlat(const Collider& shape) {
    constexpr float kFlat = 0.025f;  // metres
    return shape.WorldBounds().Size().y < kFlat;
}

bool PlaceObjCollisionDetector::IsColliding() const {
    for (const Ref<Collider>& part : object()->GetAllInChildren<Collider>()) {
        if (!part) continue;  // stripped in this very frame
        for (const Ref<Collider>& other : part->Inside()) {
            bool fitsUnder = IsFlat(*other) || (IsFlat(*part) && other->object()->Layer() == layer::kPickable);
            if (!other->IsTrigger() && !fitsUnder) return true;
        }
    }
    return false;
}

void PlaceObjCollisionDetector::Show(bool hasRoom) {
    if (shown == hasRoom) return;
    shown = hasRoom;
    for (const Ref<ModelRenderer>& part : object()->GetAllInChildren<ModelRenderer>(true)) {
        part->SetMaterials(hasRoom ? placeableMat : unplaceableMat);
        part->castShadows = false;
    }
}

}  // namespace BuildSystem
