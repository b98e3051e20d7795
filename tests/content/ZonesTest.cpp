// Volumes that only notice who is inside must not stand before what the player wants to use.
#include "TestWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"
#include "interaction/TriggerEventBaseClass.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"
#include "player/IHoverableObject.h"
#include "player/IPunchableObject.h"
#include "player/PlayerInteractScript.h"

using ContentZonesTest = TestWorld;

// True if the object itself has at least one of the classes; parents and children aren't asked.
template <class... Classes>
static bool HasOneOf(const Object& object) {
    return (bool(object.Get<Classes>()) || ...);
}

TEST_F(ContentZonesTest, LetThePlayersHandThrough) {
    // Read from the player's own template, so the test follows when the layers his hand notices
    // are changed.
    const LayerMask hand = Asset<Template>("player/player")->original->Get<PlayerInteractScript>()->raycastLayerMask;
    for (const std::string& path : Assets::List("templates", ".json")) {
        std::shared_ptr<Template> shown = Assets::Load<Template>(path.substr(path.find('/') + 1));
        ASSERT_TRUE(shown);
        for (const Ref<Collider>& zone : shown->original->GetAllInChildren<Collider>(true)) {
            const Object& object = *zone->object();
            // Passed over are solid colliders, layers that the hand ignores, and objects that are
            // tagged as interactable or have a rigid body.
            if (!zone->IsTrigger() || !hand.Has(object.Layer()) || object.tag == "Interactable" || object.Get<RigidBody>()) continue;
            if (HasOneOf<TriggerEventBaseClass, TargetInteractablePickableBaseClass, IHoverableObject, IPunchableObject>(object)) continue;
            constexpr float kSmall = 1.05f;  // metres: nobody reaches through it
            Vec3 size = zone->WorldBounds().Size();
            // Height doesn't count: a zone 1 metre wide and 3 tall passes, while one of 2 by 0.2
            // metres is reported.
            if (std::max(size.x, size.z) < kSmall) continue;
            ADD_FAILURE() << path << ": " << object.PathName() << " belongs on the layer Zones";
        }
    }
}
