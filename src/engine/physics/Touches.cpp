// The physics step, and who touches whom after it.
#include <algorithm>

#include "engine/Time.h"
#include "engine/physics/PhysicsState.h"

namespace engine {

// The order matters. Sync and Adopt bring in the game's changes before BeforeStep uses them.
// Joints are built after all bodies, because building a body throws its constraints away. The
// second Sync brings the trees up to the new poses, on which the rays of StayOnThisSide and the
// trigger pass depend. Contacts and triggers come last, since their listeners may change anything.
void PhysicsState::Step() {
    DropDestroyed();
    Sync();
    SortBodies();
    for (BodyState* body : bodies) {
        body->Adopt();
        body->BeforeStep(Time::kFixedDelta, gravity);
    }
    for (JointState* joint : joints) joint->Build();
    // With 0 substeps Bullet takes exactly one step of the given length and does no interpolation
    // of its own.
    bullet.stepSimulation(Time::kFixedDelta, 0);
    for (BodyState* body : bodies) {
        body->AfterStep();
        body->between = false;
    }
    Sync();
    for (BodyState* body : bodies) body->StayOnThisSide();
    FindContacts();
    TriggerPass(false);
}

// --- solid contacts

Collision PhysicsState::Contact::For(bool first) const {
    // Each side is told from its own point of view, so normal and velocity turn round for the
    // second.
    return first ? Collision{a, b, point, normal, velocity} : Collision{b, a, point, -normal, -velocity};
}

// Matches Bullet's contact points against the pairs known from the last step: new pairs are
// entered, and pairs without a point this time are ended.
void PhysicsState::FindContacts() {
    constexpr float kMeets = 0.005f;  // nearer than this begins a contact; it lasts while Bullet keeps it
    for (auto& [pair, contact] : contacts) contact.seen = false;
    std::vector<Contact*> begun;
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold* manifold = dispatcher.getManifoldByIndexInternal(i);
        for (int j = 0; j < manifold->getNumContacts(); ++j) {
            const btManifoldPoint& point = manifold->getContactPoint(j);
            int serialA = point.m_index0, serialB = point.m_index1;
            // Both indices of a point are read as serials. Zero, negative or too large ones belong
            // to no collider, and a free place in `bySerial` is null.
            if (serialA <= 0 || serialB <= 0 || size_t(std::max(serialA, serialB)) >= bySerial.size())
                continue;
            ColliderState *a = bySerial[size_t(serialA)], *b = bySerial[size_t(serialB)];
            if (!a || !b) continue;
            bool swap = serialA > serialB;
            auto key = std::minmax(serialA, serialB);
            auto known = contacts.find(key);
            if (known == contacts.end()) {
                // The limit holds only for the beginning: a first point 0.008 away starts nothing,
                // but it keeps a pair alive that is already known.
                if (point.getDistance() > kMeets) continue;
                known = contacts.emplace(key, Contact{}).first;
                known->second.a = swap ? &b->owner : &a->owner;
                known->second.b = swap ? &a->owner : &b->owner;
                // The pointer stays good: a std::map does not move its entries, and the erasing
                // below spares those that were seen.
                begun.push_back(&known->second);
            } else if (known->second.seen && point.getDistance() >= known->second.distance) {
                // The point with the smallest distance stands for the pair: after one at 0.001, a
                // point at -0.002 takes over and one at 0.003 is passed by.
                continue;
            }
            Contact& contact = known->second;
            contact.seen = true;
            contact.distance = point.getDistance();
            contact.point = FromBullet(point.getPositionWorldOnB());
            // Bullet's normal points from its B to its A. With serials 7 and 3 the pair is stored
            // as 3 and 7, so a and b change places and the normal turns round.
            contact.normal = FromBullet(point.m_normalWorldOnB) * (swap ? -1.f : 1.f);
            auto speed = [&](const ColliderState* collider) {
                BodyState* body = collider->body;
                if (!body) return Vec3(0);
                // The step has already solved the impact, so a dynamic body's present velocity
                // would show the rebound. The one from before the step tells how hard they met.
                if (!body->IsDynamic()) return body->velocity;
                return body->velocityBefore + glm::cross(body->spinBefore, contact.point - body->position);
            };
            contact.velocity = (speed(b) - speed(a)) * (swap ? -1.f : 1.f);
        }
    }
    // Told when all is settled: listeners may change anything.
    std::vector<Collision> ended = std::exchange(contactExitsToTell, {}), entered;
    for (Contact* contact : begun) {
        entered.push_back(contact->For(true));
        entered.push_back(contact->For(false));
    }
    // Bullet has dropped these pairs. For copies what the listeners need before the entry is
    // erased.
    for (auto contact = contacts.begin(); contact != contacts.end();) {
        if (contact->second.seen) {
            ++contact;
            continue;
        }
        ended.push_back(contact->second.For(true));
        ended.push_back(contact->second.For(false));
        contact = contacts.erase(contact);
    }
    for (const Collision& collision : ended) Physics::Deliver(collision, false);
    for (const Collision& collision : entered) Physics::Deliver(collision, true);
}

// --- triggers

bool PhysicsState::Notices(const ColliderState& a, const ColliderState& b) const {
    if (&a == &b || !a.leaf || !b.leaf || !a.owner.IsAlive() || !b.owner.IsAlive()) return false;
    bool triggerA = a.owner.IsTrigger(), triggerB = b.owner.IsTrigger();
    if (!triggerA && !triggerB) return false;
    // Two triggers notice each other even without a body.
    if (!(triggerA && triggerB) && !a.body && !b.body) return false;  // a still wall in a still volume
    // Colliders of one body don't notice each other; where neither has a body, sharing an object
    // counts the same.
    if (a.body ? a.body == b.body : !b.body && a.owner.object() == b.owner.object()) return false;
    return LayersTouch(a.object().Layer(), b.object().Layer());
}

// Looks again only at colliders marked as stale, and compares whom each overlaps now with its
// `touching` list. The differences become events, told once all lists are settled.
void PhysicsState::TriggerPass(bool onlyFresh) {
    std::vector<Event> exits, enters;
    if (!onlyFresh) exits = std::exchange(exitsToTell, {});
    std::vector<ColliderState*> stale, later;
    // In a pass for fresh triggers the others go back into the list with their marks still set,
    // and wait for the full pass after the next step. Exits of switched-off visitors wait as well.
    for (ColliderState* collider : touchStale)
        (onlyFresh && !collider->fresh ? later : stale).push_back(collider);
    touchStale = std::move(later);

    struct Finder : btDbvt::ICollide {
        const PhysicsState* physics;
        const ColliderState* self;
        std::vector<ColliderState*> found;
        void Process(const btDbvtNode* leaf) override {
            auto* other = static_cast<ColliderState*>(leaf->data);
            if (physics->Notices(*self, *other) && self->Overlaps(*other)) found.push_back(other);
        }
    } finder;
    finder.physics = this;
    for (ColliderState* collider : stale) {
        collider->touchStale = collider->fresh = false;
        finder.self = collider;
        finder.found.clear();
        // A collider that has left the trees finds nobody, so everything it still touched becomes
        // an exit.
        if (collider->leaf) {
            btDbvtVolume box =
                btDbvtVolume::FromMM(ToBullet(collider->bounds.low), ToBullet(collider->bounds.high));
            // The trees compare boxes only; Process then makes the exact test. A solid collider
            // needs to look among the triggers alone, a trigger among both.
            triggers.collideTV(triggers.m_root, box, finder);
            if (collider->owner.IsTrigger()) solids.collideTV(solids.m_root, box, finder);
        }
        auto tell = [&](std::vector<Event>& events, ColliderState* other, bool enter) {
            events.push_back({&collider->owner, &other->owner, enter});
            events.push_back({&other->owner, &collider->owner, enter});
        };
        // Goes backwards, so that erasing an entry does not shift those still to be visited.
        for (size_t i = collider->touching.size(); i-- > 0;) {
            ColliderState* other = collider->touching[i];
            if (std::find(finder.found.begin(), finder.found.end(), other) != finder.found.end()) continue;
            collider->touching.erase(collider->touching.begin() + long(i));
            // Both lists change together. Should the other collider be stale too, it then finds
            // nothing left to tell, and no event is sent twice.
            std::erase(other->touching, collider);
            tell(exits, other, false);
        }
        for (ColliderState* other : finder.found) {
            if (std::find(collider->touching.begin(), collider->touching.end(), other) !=
                collider->touching.end())
                continue;
            collider->touching.push_back(other);
            other->touching.push_back(collider);
            tell(enters, other, true);
        }
    }
    for (const Event& event : exits) Physics::Deliver(event.to, event.other, false);
    for (const Event& event : enters) Physics::Deliver(event.to, event.other, true);
}

// --- telling components

/// Those of the collider's object, and of its body's object when that is another one.
static std::vector<Ref<Component>> Listeners(const Ref<Collider>& collider) {
    // The list is gathered before any callback runs and holds Refs, because a callback may add or
    // remove components.
    std::vector<Ref<Component>> listeners;
    if (!collider || !collider->IsRunning()) return listeners;
    auto add = [&](const Object& object) {
        for (Component* component : object.Components()) listeners.push_back(component);
    };
    add(*collider->object());
    Ref<RigidBody> body = collider->Body();
    // A body on the collider's own object is skipped, or its components would be told twice.
    if (body && body->object() != collider->object()) add(*body->object());
    return listeners;
}

void Physics::Deliver(const Ref<Collider>& to, const Ref<Collider>& other, bool enter) {
    if (!other) return;
    for (const Ref<Component>& listener : Listeners(to)) {
        // Asked again for each listener: an earlier one may have destroyed or switched off this
        // one, or destroyed the other collider.
        if (!listener || !listener->IsRunning() || !other) continue;
        World::Guard(listener.Get(), enter ? "OnTriggerEnter" : "OnTriggerExit",
                     [&] { enter ? listener->OnTriggerEnter(other) : listener->OnTriggerExit(other); });
    }
}

// Tells only the side in `own`; FindContacts sends each collision a second time with the sides
// swapped.
void Physics::Deliver(const Collision& collision, bool enter) {
    if (!collision.other) return;
    for (const Ref<Component>& listener : Listeners(collision.own)) {
        if (!listener || !listener->IsRunning() || !collision.other) continue;
        World::Guard(listener.Get(), enter ? "OnCollisionEnter" : "OnCollisionExit", [&] {
            enter ? listener->OnCollisionEnter(collision) : listener->OnCollisionExit(collision);
        });
    }
}

}  // namespace engine
