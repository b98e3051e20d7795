/*
 * Keeps Bullet's world and two box trees, for solids and triggers, in line with the scene. Add and
 * Remove enlist colliders and bodies; watched objects report their moves, TakeMoves turns these
 * into a list of changed colliders, and Sync works it off through Update. A collider without a
 * body gets a still Bullet object there, while one on a body only marks the body for rebuilding.
 * During steps Bullet calls back to ask which pairs may meet and to have contact points finished,
 * which includes noting the colliders' serials.
 */
#include "engine/physics/PhysicsState.h"

#include <BulletCollision/CollisionDispatch/btCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>

#include <algorithm>

#include "engine/physics/LayerTable.h"
#include "engine/physics/PhysicsMaterial.h"

namespace engine {

// Bullet's callbacks are plain functions without a context, so they find the state here. Physics
// sets and clears it.
PhysicsState* PhysicsState::current = nullptr;

namespace {

/// Which collider a contact belongs to: shapes know it, the single triangles of a mesh don't.
ColliderState* ColliderOf(const btCollisionObjectWrapper* part) {
    // Climbs from the smallest part towards the whole and stops at the first shape that knows its
    // owner.
    for (; part; part = part->m_parent) {
        if (void* owner = part->getCollisionShape()->getUserPointer())
            return static_cast<ColliderState*>(owner);
    }
    return nullptr;
}

float Combine(CombineRule a, CombineRule b, float x, float y) {
    // The rules are compared by their order in the enum. Average with 0.6 against Product with 0.2
    // uses Product, which gives 0.12.
    switch (std::max(a, b)) {
        case CombineRule::Least:
            return std::min(x, y);
        case CombineRule::Product:
            return x * y;
        case CombineRule::Greatest:
            return std::max(x, y);
        default:
            return (x + y) / 2;
    }
}

/// Floors are made of tiles and triangles, and Bullet lets things stumble over the edge of the next one
/// before they are there. As long as a thing is wholly on the outer side of a face, it can only meet that
/// face.
void CrossSeams(btManifoldPoint& point, const btCollisionObjectWrapper* floor,
                const btCollisionObjectWrapper* thing, bool floorIsFirst) {
    const btCollisionShape *floorShape = floor->getCollisionShape(), *shape = thing->getCollisionShape();
    const btTransform &floorPose = floor->getWorldTransform(), &pose = thing->getWorldTransform();
    // Bullet's normal points from B to A. Turned where needed, it leads out of the floor towards
    // the thing.
    btVector3 outwards = floorIsFirst ? -point.m_normalWorldOnB : point.m_normalWorldOnB;
    btVector3 face, onFace;
    if (floorShape->getShapeType() == TRIANGLE_SHAPE_PROXYTYPE) {
        auto* triangle = static_cast<const btTriangleShape*>(floorShape);
        triangle->calcNormal(face);
        face = floorPose.getBasis() * face;
        // Any corner will do, as it only has to lie in the plane.
        onFace = floorPose * triangle->m_vertices1[0];
    } else if (floorShape->getShapeType() == BOX_SHAPE_PROXYTYPE &&
               shape->getShapeType() != BOX_SHAPE_PROXYTYPE) {
        // A vector times a basis goes from the world into the box's own axes. There the largest
        // part names the face: (0.2, 0.9, 0.1) picks the y axis.
        btVector3 local = outwards * floorPose.getBasis();
        int axis = local.absolute().maxAxis();
        face = floorPose.getBasis().getColumn(axis);
        // The middle of that face, on the side where the thing is.
        onFace = floorPose.getOrigin() +
                 face * static_cast<const btBoxShape*>(floorShape)->getHalfExtentsWithMargin()[axis] *
                     (local[axis] < 0 ? -1.f : 1.f);
    } else {
        return;
    }
    float along = face.dot(outwards);
    // `along` is the cosine between contact normal and face. Under 0.7, beyond some 45 degrees,
    // the contact is too far from the face's direction to be moved onto it; above 0.99999 it
    // already agrees. Things that aren't convex have no supporting point to ask for.
    if (std::abs(along) < 0.7f || std::abs(along) > 0.99999f || !shape->isConvex()) return;
    // From here on the face points to the thing's side, whichever way the triangle is wound.
    if (along < 0) face = -face;
    // The thing's deepest point towards the floor, its margin included. If that one is outside the
    // face, all of the thing is.
    btVector3 nearest =
        pose * static_cast<const btConvexShape*>(shape)->localGetSupportingVertex(-face * pose.getBasis());
    float above = face.dot(nearest - onFace);
    // Three millimetres of sinking are allowed: at -0.001 the contact is moved onto the face, at
    // -0.01 the thing isn't wholly outside and Bullet's contact stays.
    if (above < -0.003f) return;
    btVector3 foot = nearest - face * above;
    point.m_normalWorldOnB = floorIsFirst ? -face : face;
    // Positive while there is still a gap, so the solver needn't push before the thing gets there.
    point.m_distance1 = above;
    point.m_positionWorldOnA = floorIsFirst ? foot : nearest;
    point.m_positionWorldOnB = floorIsFirst ? nearest : foot;
    const btTransform &wholeFloor = floor->getCollisionObject()->getWorldTransform(),
                      &whole = thing->getCollisionObject()->getWorldTransform();
    // Counted from the whole objects rather than their parts, since Bullet uses the objects' poses
    // to refresh kept points in later steps.
    point.m_localPointA = (floorIsFirst ? wholeFloor : whole).invXform(point.m_positionWorldOnA);
    point.m_localPointB = (floorIsFirst ? whole : wholeFloor).invXform(point.m_positionWorldOnB);
}

/// Bullet asks for each contact point, in every step.
bool ContactAdded(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int,
                  const btCollisionObjectWrapper* b, int, int) {
    // Either one may be the floor, so both ways round are tried.
    CrossSeams(point, a, b, true);
    CrossSeams(point, b, a, false);
    ColliderState *first = ColliderOf(a), *second = ColliderOf(b);
    if (!first || !second) return false;
    static const PhysicsMaterial plain;
    const PhysicsMaterial* materialA = first->owner.Material().Get();
    const PhysicsMaterial* materialB = second->owner.Material().Get();
    if (!materialA) materialA = &plain;
    if (!materialB) materialB = &plain;
    point.m_combinedFriction =
        Combine(materialA->frictionRule, materialB->frictionRule, materialA->friction, materialB->friction);
    point.m_combinedRestitution = Combine(materialA->bouncinessRule, materialB->bouncinessRule,
                                          materialA->bounciness, materialB->bounciness);
    // From here on the indices name the colliders, for FindContacts.
    point.m_index0 = first->serial;
    // Bullet's index fields are ints, which hold a serial but no pointer; bySerial leads back to
    // the collider.
    point.m_index1 = second->serial;
    return true;
}

// Asked for pairs of parts within compounds. PairFilter lets whole objects through as soon as one
// pair of layers touches: a body with parts on layers 3 and 5 may pass for 5 alone, and the part
// on 3 is refused here. Parts without an owner are let through.
bool PartsTouch(const btCollisionShape* a, const btCollisionShape* b) {
    auto *first = static_cast<ColliderState*>(a->getUserPointer()),
         *second = static_cast<ColliderState*>(b->getUserPointer());
    return !first || !second ||
           PhysicsState::current->LayersTouch(first->object().Layer(), second->object().Layer());
}

struct PairFilter : btOverlapFilterCallback {
    /// Bit masks of a collision object: the layers of its parts.
    static uint32_t LayersOf(const btCollisionObject* object) { return uint32_t(object->getUserIndex()); }

    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        auto* first = static_cast<btCollisionObject*>(a->m_clientObject);
        auto* second = static_cast<btCollisionObject*>(b->m_clientObject);
        // Neither of the two could be pushed, so contacts between them would be wasted work.
        if (first->isStaticOrKinematicObject() && second->isStaticOrKinematicObject()) return false;
        uint32_t layers = LayersOf(first), others = LayersOf(second);
        for (int layer = 0; layer < 32; ++layer) {
            // One pair of layers that touches is enough for the whole objects.
            if (layers >> layer & 1 && PhysicsState::current->layerTouches[layer] & others) return true;
        }
        return false;
    }
} pairFilter;

// A margin of 0 gives the exact box; others make it roomier on all sides.
btDbvtVolume VolumeOf(const Bounds& bounds, float margin) {
    return btDbvtVolume::FromMM(ToBullet(bounds.low - margin), ToBullet(bounds.high + margin));
}

}  // namespace

PhysicsState::PhysicsState() {
    const LayerTable& table = LayerTable::Get();
    for (int i = 0; i < 32; ++i) layerTouches[i] = table.Touches(i);
    gravity = table.gravity;
    // Both callbacks are globals of Bullet, shared by all its worlds in the program. This one is
    // called only where an object carries CF_CUSTOM_MATERIAL_CALLBACK.
    gContactAddedCallback = ContactAdded;
    gCompoundChildShapePairCallback = PartsTouch;
    broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&pairFilter);
    bullet.setGravity({0, 0, 0});  // bodies get theirs one by one
    // Bullet then refreshes the boxes of active objects only, so Update does it itself for still
    // ones that moved.
    bullet.setForceUpdateAllAabbs(false);
    bullet.getSolverInfo().m_numIterations = 20;
    // Fills place 0, so serials start at 1 and 0 names nobody.
    bySerial.push_back(nullptr);
}

PhysicsState::~PhysicsState() = default;

// --- who takes part

void PhysicsState::Watch(Object& object) {
    object.WorldMatrix();
    object.ReportMoves(&moves);
}

void PhysicsState::Unwatch(Object& object) {
    TakeMoves();  // the list must not name what may be gone soon
    for (Component* component : object.Components()) {
        // The object stays watched while another collider or body on it is on. Callers must clear
        // their own `on` first, or it would count here.
        if (auto* collider = Object::CastFor<Collider>(component); collider && collider->state_->on) return;
        if (auto* body = Object::CastFor<RigidBody>(component); body && body->state_->on) return;
    }
    object.ReportMoves(nullptr);
}

void PhysicsState::Add(Collider& collider) {
    ColliderState& state = *collider.state_;
    state.on = true;
    // Only marks the work; the next Sync finds the body and makes the shape.
    state.reshape = state.reattach = true;
    state.fresh = collider.isTrigger_;
    // Serials given back are used again before the list grows. The very first collider finds one
    // entry in bySerial and gets serial 1.
    if (freeSerials.empty()) {
        freeSerials.push_back(int(bySerial.size()));
        bySerial.push_back(nullptr);
    }
    state.serial = freeSerials.back();
    freeSerials.pop_back();
    bySerial[size_t(state.serial)] = &state;
    Watch(*collider.object());
    // Must come after `on` is set, as MarkChanged passes over colliders that are off.
    MarkChanged(state);
}

void PhysicsState::Remove(Collider& collider) {
    ColliderState& state = *collider.state_;
    if (!state.on) return;
    // Who is destroyed just vanishes. Of one switched off, only the others hear, with the next step.
    bool tell = collider.IsAlive();
    // `touching` is kept on both sides, so the others must forget this one too.
    for (ColliderState* other : state.touching) {
        std::erase(other->touching, &state);
        if (tell) exitsToTell.push_back({&other->owner, &collider, false});
    }
    state.touching.clear();
    // Contacts are keyed by serial, and this serial may soon belong to another collider, so its
    // contacts must go before it is given back.
    for (auto contact = contacts.begin(); contact != contacts.end();) {
        bool first = contact->first.first == state.serial;
        if (!first && contact->first.second != state.serial) {
            ++contact;
            continue;
        }
        // Told from the other's side: if the leaving collider is first, the second one hears.
        if (tell) contactExitsToTell.push_back(contact->second.For(!first));
        contact = contacts.erase(contact);
    }
    Leave(state);
    if (state.body) {
        std::erase(state.body->colliders, &state);
        // What the body has built still uses this collider's shape, so it is taken apart.
        state.body->Unbuild();
        state.body = nullptr;
    }
    // Both lists hold plain pointers, which mustn't outlive the collider. The flags spare the
    // search where it isn't listed.
    if (state.listed) std::erase(changed, &state);
    if (state.touchStale) std::erase(touchStale, &state);
    state.listed = state.touchStale = false;
    state.on = false;
    bySerial[size_t(state.serial)] = nullptr;
    freeSerials.push_back(state.serial);
    Unwatch(*collider.object());
}

void PhysicsState::Add(RigidBody& body) {
    BodyState& state = *body.state_;
    state.on = true;
    state.rebuild = true;
    Object& object = *body.object();
    // All poses start alike, so the first frames don't blend from a place where the body never
    // was.
    state.position = state.positionBefore = state.shownPosition = object.Position();
    state.rotation = state.rotationBefore = state.shownRotation = object.Rotation();
    state.between = false;
    bodies.push_back(&state);
    bodiesUnsorted = true;
    Watch(object);
    // Colliders on this object and below it may belong to this body from now on.
    Reattach(object);
}

void PhysicsState::Remove(RigidBody& body) {
    BodyState& state = *body.state_;
    if (!state.on) return;
    // Leaves the object at its exact pose instead of somewhere between two steps.
    if (state.between && body.IsAlive()) state.Show(state.position, state.rotation);
    state.on = false;
    // Colliders outlive their body here. With the next Sync each looks for another one further up,
    // or stands still on its own.
    for (ColliderState* collider : state.colliders) {
        collider->body = nullptr;
        collider->reattach = true;
        MarkChanged(*collider);
    }
    state.colliders.clear();
    state.Unbuild();
    std::erase(bodies, &state);
    bodiesUnsorted = true;
    Unwatch(*body.object());
}

void PhysicsState::DropDestroyed() {
    // Goes by index, as Remove empties places in bySerial without shortening it.
    for (size_t i = 1; i < bySerial.size(); ++i) {
        if (bySerial[i] && !bySerial[i]->owner.IsAlive()) Remove(bySerial[i]->owner);
    }
    // From the back, because Remove erases from this list and shifts what comes after.
    for (size_t i = bodies.size(); i-- > 0;) {
        if (!bodies[i]->owner.IsAlive()) Remove(bodies[i]->owner);
    }
}

void PhysicsState::MarkChanged(ColliderState& collider) {
    // The flag keeps each collider on the list once, however often it is marked before the next
    // Sync.
    if (collider.listed || !collider.on) return;
    collider.listed = true;
    changed.push_back(&collider);
}

void PhysicsState::MarkTouch(ColliderState& collider) {
    if (collider.touchStale) return;
    collider.touchStale = true;
    touchStale.push_back(&collider);
}

void PhysicsState::Reattach(Object& object) {
    for (Component* component : object.Components()) {
        auto* collider = Object::CastFor<Collider>(component);
        if (!collider) continue;
        collider->state_->reattach = true;
        MarkChanged(*collider->state_);
    }
    // Goes through the whole subtree, even below inner bodies; colliders there find their old body
    // again in Attach and stay as they are.
    for (Object* child : object.Children()) Reattach(*child);
}

void PhysicsState::SortBodies() {
    if (!bodiesUnsorted) return;
    bodiesUnsorted = false;
    for (BodyState* body : bodies) {
        body->depth = 0;
        body->below = false;
        // Climbs to the root: each parent adds 1 to the depth, and one active body on the way is
        // enough for `below`. A body two levels under an active one gets depth 2.
        for (Ref<Object> at = body->object().Parent(); at; at = at->Parent()) {
            ++body->depth;
            if (Ref<RigidBody> outer = at->Get<RigidBody>()) body->below |= outer->state_->on;
        }
    }
    std::stable_sort(bodies.begin(), bodies.end(),
                     [](BodyState* a, BodyState* b) { return a->depth < b->depth; });
}

// --- keeping up with the scene

void PhysicsState::TakeMoves() {
    for (size_t i = 0; i < moves.size(); ++i) {
        Object& object = *moves[i];
        object.WorldMatrix();  // so that its next move is reported too
        for (Component* component : object.Components()) {
            if (auto* collider = Object::CastFor<Collider>(component)) MarkChanged(*collider->state_);
            if (auto* body = Object::CastFor<RigidBody>(component)) body->state_->moved = true;
        }
    }
    moves.clear();
}

void PhysicsState::Sync() {
    if (!moves.empty()) TakeMoves();
    // Attaching one may turn others into hulls and list them again.
    for (size_t i = 0; i < changed.size(); ++i) Update(*changed[i]);
    changed.clear();
}

void PhysicsState::Attach(ColliderState& collider) {
    collider.reattach = false;
    BodyState* body = nullptr;
    // The nearest active body upwards wins, starting at the collider's own object; bodies that are
    // off are passed by.
    for (Ref<Object> at(collider.owner.object()); at && !body; at = at->Parent()) {
        for (Component* component : at->Components()) {
            auto* one = Object::CastFor<RigidBody>(component);
            if (one && one->state_->on) body = one->state_.get();
        }
    }
    if (body == collider.body) return;
    // Takes the collider out of its old place while its old bounds still hold; Update puts it back
    // in.
    Leave(collider);
    if (collider.body) {
        std::erase(collider.body->colliders, &collider);
        collider.body->Unbuild();
    }
    collider.body = body;
    // The shape may depend on the body, so the old one isn't kept.
    collider.reshape = true;
    if (body) body->colliders.push_back(&collider);
}

void PhysicsState::Leave(ColliderState& collider) {
    if (collider.leaf) {
        collider.tree->remove(collider.leaf);
        collider.leaf = nullptr;
        // What rested on it must notice that it is gone. Triggers hold nothing up, so they wake
        // nobody.
        if (collider.tree == &solids) WakeAround(collider.bounds);
    }
    if (collider.still) {
        // Bullet's world has only a plain pointer, so the object must leave it before it is freed.
        bullet.removeCollisionObject(collider.still.get());
        collider.still = nullptr;
        stillChanges.push_back(collider.bounds);
    }
}

void PhysicsState::Update(ColliderState& collider) {
    collider.listed = false;
    if (collider.reattach) Attach(collider);
    MarkTouch(collider);
    BodyState* body = collider.body;
    bool present = !body || body->owner.detectsCollisions_;
    bool trigger = collider.owner.isTrigger_;
    btDbvt* tree = trigger ? &triggers : &solids;
    // A leaf in the wrong tree means that the collider has turned from solid to trigger or back.
    if (!present || (collider.leaf && tree != collider.tree)) Leave(collider);
    // Kept from before Place, so that bodies around the old spot are woken as well as those around
    // the new one.
    Bounds before = collider.bounds;
    collider.Place();
    if (!present) {
        // The body must build itself anew without this collider.
        if (body) body->rebuild = true;
        return;
    }
    // What moves often gets a roomier place in the tree, to stay in it for a while.
    if (!collider.leaf) {
        collider.tree = tree;
        collider.leaf = tree->insert(VolumeOf(collider.bounds, 0), &collider);
    } else if (!collider.leaf->volume.Contain(VolumeOf(collider.bounds, 0))) {
        // A collider from 0 to 1 that moves by 0.05 gets a leaf from -0.05 to 1.15. The next 0.1 m
        // either way then leaves the tree alone.
        btDbvtVolume roomy = VolumeOf(collider.bounds, 0.1f);
        tree->update(collider.leaf, roomy);
    }

    int layer = collider.object().Layer() & 31;
    bool relayer = layer != std::exchange(collider.layer, layer);
    if (trigger) {
        // A trigger needs no Bullet shape. If it was solid until now, the body must let go of the
        // shape before it is dropped.
        if (!collider.shape) return;
        if (body) body->Unbuild();
        collider.shape = nullptr;
        return;
    }
    Vec3 scale(glm::length(Vec3(collider.matrix[0])), glm::length(Vec3(collider.matrix[1])),
               glm::length(Vec3(collider.matrix[2])));
    // Turning leaves the column lengths as they are, so only resizing counts. At scale (1, 1, 1)
    // the tolerance is about 0.00027. Lengths carry no sign, hence the abs on the stored scale.
    bool remake = collider.reshape || !collider.shape ||
                  glm::distance(scale, glm::abs(collider.shapeScale)) > 1e-4f * (1 + glm::length(scale));
    collider.reshape = false;
    // The flag goes up again because the shape isn't made yet; the body does that when it builds.
    if (body) {
        // Bodies make the shapes of their parts when they build themselves.
        if (remake) collider.reshape = true;
        // A collider that merely travels along with its body needs none of this.
        if (remake || relayer || collider.ShiftedOnBody()) body->rebuild = true;
        return;
    }
    if (remake && collider.still) {
        // The still object points at the old shape, so it goes before MakeShape replaces that.
        bullet.removeCollisionObject(collider.still.get());
        collider.still = nullptr;
    }
    if (remake) collider.MakeShape();
    if (!collider.still) {
        collider.still = std::make_unique<btCollisionObject>();
        collider.still->setCollisionShape(collider.shape.get());
        // Without the custom material flag Bullet would not call ContactAdded for this object.
        collider.still->setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT |
                                          btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
        collider.still->setWorldTransform(collider.ShapeInWorld());
        // One bit for its single layer: 4 becomes 16. Set before the object is added, because
        // PairFilter reads it.
        collider.still->setUserIndex(int(1u << layer));
        bullet.addCollisionObject(collider.still.get());
        collider.still->forceActivationState(ISLAND_SLEEPING);  // spares it the work of each step
    } else {
        collider.still->setWorldTransform(collider.ShapeInWorld());
        if (relayer) {
            collider.still->setUserIndex(int(1u << layer));
            // Makes Bullet forget the old pairs and ask PairFilter again under the new layer.
            bullet.refreshBroadphaseProxy(collider.still.get());
        }
        // Needed by hand, as the object sleeps and Bullet skips the boxes of sleeping ones.
        bullet.updateSingleAabb(collider.still.get());
    }
    // Old and new place in one box, for waking and for navigation alike.
    before.Add(collider.bounds);
    WakeAround(before);
    stillChanges.push_back(before);
}

// Wakes dynamic bodies with a solid collider near the box, since sleeping ones wouldn't notice
// that their support has changed. The 5 cm margin reaches those that merely rest against it, and
// an empty box wakes nobody.
void PhysicsState::WakeAround(const Bounds& bounds) {
    struct Waker : btDbvt::ICollide {
        void Process(const btDbvtNode* leaf) override {
            auto* collider = static_cast<ColliderState*>(leaf->data);
            if (collider->body && collider->body->IsDynamic()) collider->body->Wake();
        }
    } waker;
    if (!bounds.IsEmpty()) solids.collideTV(solids.m_root, VolumeOf(bounds, 0.05f), waker);
}

}  // namespace engine
