// Who is told that somebody entered or left, and when.
#include "TestWorld.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

namespace {

/// Writes down what it is told: "+Ball" for an entry, "-Ball" for an exit.
class TouchDiary : public Component {
    COMPONENT(TouchDiary, Component);

  public:
    // Entries are appended in the order of the calls, so one comparison checks both what was told
    // and in which order.
    std::string entries;
    // Stays -1 until the first exit.
    int exitLayer = -1;
    // Empties the diary as it reads it, so the next check sees just what came since.
    std::string Take() { return std::exchange(entries, ""); }

  protected:
    void OnTriggerEnter(Ref<Collider> other) override { entries += "+" + other->object()->name; }
    void OnTriggerExit(Ref<Collider> other) override {
        entries += "-" + other->object()->name;
        // Read during the call, because the layer may change again before the test looks.
        exitLayer = other->object()->Layer();
    }
};
DESCRIBE(TouchDiary) {}

class Touches : public TestWorld {
  protected:
    /// A zone at the origin and a kinematic visitor far away.
    void SetUp() override {
        // The zone spans -1 to 1 on each axis. The guest is kinematic, so it stays where a test
        // puts it instead of falling.
        Build(R"([
            {"name": "Zone", "BoxCollider": {"size": [2, 2, 2], "isTrigger": true}, "TouchDiary": {}},
            {"name": "Guest", "position": [10, 0, 0], "RigidBody": {"isKinematic": true}, "TouchDiary": {},
             "SphereCollider": {}}
        ])");
        zone = The<TouchDiary>("Zone");
        guest = The<TouchDiary>("Guest");
        Frame(3);
    }
    // Leaves the guest inside the zone and both diaries empty, the starting point for tests about
    // leaving. Frames must pass after the move, since contacts are told by a later step and not by
    // SetPosition.
    void Enter() {
        guest->object()->SetPosition({0, 0, 0});
        Frame(3);
        EXPECT_EQ(zone->Take(), "+Guest");
        EXPECT_EQ(guest->Take(), "+Zone");
    }
    Ref<TouchDiary> zone, guest;
};

TEST_F(Touches, BothSidesHearOnceOfEachEntryAndExit) {
    EXPECT_EQ(zone->entries, "");
    Enter();
    guest->object()->SetPosition({0.5f, 0, 0});
    Frame(5);
    // Joining both diaries checks in one line that neither side heard anything.
    EXPECT_EQ(zone->Take() + guest->Take(), "") << "moving about inside is no news";
    ASSERT_EQ(The<BoxCollider>("Zone")->Inside().size(), 1u);
    guest->object()->SetPosition({10, 0, 0});
    Frame(3);
    EXPECT_EQ(zone->Take(), "-Guest");
    EXPECT_EQ(guest->Take(), "-Zone");
}

TEST_F(Touches, WhoIsNoticed) {
    // Objects without a position appear at the origin, in the middle of the zone. The one at (1.4,
    // 1.4) is about 0.57 from the zone's edge at (1, 1), though its bounds overlap the zone. The
    // box at x = 1.5 begins at exactly 1, where the zone ends.
    struct Case {
        const char* what;
        const char* object;
        const char* heard;
    } cases[] = {
        {"a still wall", R"({"name": "It", "BoxCollider": {}})", ""},
        {"another trigger", R"({"name": "It", "BoxCollider": {"isTrigger": true}})", "+It"},
        {"a falling body", R"({"name": "It", "RigidBody": {}, "SphereCollider": {}})", "+It"},
        {"a part of a body", R"({"name": "Car", "RigidBody": {"isKinematic": true}, "children": [{"name": "It", "SphereCollider": {}}]})", "+It"},
        {"a layer that nothing touches", R"({"name": "It", "layer": 6, "RigidBody": {"isKinematic": true}, "SphereCollider": {}})", ""},
        {"a body that detects nothing", R"({"name": "It", "RigidBody": {"isKinematic": true, "detectsCollisions": false}, "SphereCollider": {}})", ""},
        {"one beside the corner, in its bounds", R"({"name": "It", "position": [1.4, 1.4, 0], "RigidBody": {"isKinematic": true}, "SphereCollider": {}})", ""},
        {"one that only touches", R"({"name": "It", "position": [1.5, 0, 0], "RigidBody": {"isKinematic": true}, "BoxCollider": {}})", ""},
    };
    for (const Case& c : cases) {
        Build(std::string("[") + c.object + "]");
        Frame(2);
        EXPECT_EQ(zone->Take(), c.heard) << c.what;
        // "It" may be a child of the car. Destroying the root keeps a left-over car from being
        // found in the next round.
        Ref<Object> top = world().Find("Car") ? world().Find("Car") : world().Find("It");
        top->Destroy();
        Frame(3);
        // Destruction empties Inside() but sends no exit, so listeners can't count on a "-" for
        // each "+".
        EXPECT_EQ(zone->Take(), "") << c.what << ": of who is destroyed nobody hears";
        EXPECT_TRUE(The<BoxCollider>("Zone")->Inside().empty()) << c.what;
    }
}

TEST_F(Touches, OfAColliderSwitchedOffOnlyTheOtherSideHears) {
    Enter();
    // Switching off a collider isn't told to its own side: the guest's diary stays empty and must
    // not wait for an exit.
    The<SphereCollider>("Guest")->SetEnabled(false);
    EXPECT_EQ(zone->entries, "") << "not before the next step";
    Frame(3);
    EXPECT_EQ(zone->Take(), "-Guest");
    EXPECT_EQ(guest->Take(), "");

    // Coming back inside counts as a new entry for both, although nothing has moved.
    The<SphereCollider>("Guest")->SetEnabled(true);
    Frame(3);
    EXPECT_EQ(zone->Take(), "+Guest");
    EXPECT_EQ(guest->Take(), "+Zone");
    // The same rule from the other end: now the zone is the silent side.
    zone->object()->SetActive(false);
    Frame(3);
    EXPECT_EQ(zone->Take(), "");
    EXPECT_EQ(guest->Take(), "-Zone");
}

TEST_F(Touches, ATriggerSwitchedOnFindsWhoIsInsideInTheSameFrame) {
    // The zone is switched off before the guest arrives, so the contact can't be noticed yet.
    zone->object()->SetActive(false);
    guest->object()->SetPosition({0, 0, 0});
    Frame(3);
    EXPECT_EQ(guest->Take(), "");
    Time::SetPauseFactor(0);  // no physics step falls into this frame
    // Lets a paused frame pass first, so that what follows can't be the work of a physics step.
    Frame();
    zone->object()->SetActive(true);
    Frame();
    EXPECT_EQ(zone->Take(), "+Guest");
    EXPECT_EQ(guest->Take(), "+Zone");
    // Once time runs again, the ordinary step finds the same contact and must not tell it a second
    // time.
    Time::SetPauseFactor(1);
    Frame(3);
    EXPECT_EQ(zone->Take(), "") << "told once";
}

TEST_F(Touches, AChangeOfLayerEndsAndBeginsContacts) {
    Enter();
    // The guest doesn't move; the new layer alone ends the contact, and the next change of layer
    // starts another.
    guest->object()->SetLayer(layer::kHeld);
    Frame(3);
    EXPECT_EQ(zone->Take(), "-Guest");
    EXPECT_EQ(zone->exitLayer, layer::kHeld) << "the exit sees the new layer";
    guest->object()->SetLayer(layer::kPickable);
    Frame(3);
    EXPECT_EQ(zone->Take(), "+Guest");
}

TEST_F(Touches, TheObjectOfTheBodyHearsForItsParts) {
    // The truck has no collider of its own and the nose sits 2 ahead of it, so the truck at z = -2
    // puts the nose at the origin. Both the collider's object and the body's object hear, but the
    // zone is told of the collider, "+Nose".
    Build(R"([{"name": "Truck", "position": [0, 0, 30], "RigidBody": {"isKinematic": true}, "TouchDiary": {},
               "children": [{"name": "Nose", "position": [0, 0, 2], "TouchDiary": {}, "SphereCollider": {"isTrigger": true}}]}])");
    Find("Truck")->SetPosition({0, 0, -2});
    Frame(3);
    EXPECT_EQ(The<TouchDiary>("Truck")->Take(), "+Zone");
    EXPECT_EQ(The<TouchDiary>("Truck/Nose")->Take(), "+Zone");
    EXPECT_EQ(zone->Take(), "+Nose");
}

/// Does something drastic as soon as it is told anything.
class RashListener : public Component {
    COMPONENT(RashListener, Component);

  public:
    // Must be set before the first entry: calling an empty std::function throws.
    std::function<void(Ref<Collider>)> act;

  protected:
    void OnTriggerEnter(Ref<Collider> other) override { act(other); }
};
DESCRIBE(RashListener) {}

TEST_F(Touches, ListenersMayDestroyAndSwitchOffAnything) {
    Ref<RashListener> rash = zone->object()->Add<RashListener>();
    // Destroys the other side in the middle of the notification, so whoever sends it must cope
    // with colliders vanishing.
    rash->act = [&](Ref<Collider> other) { other->object()->Destroy(); };
    guest->object()->SetPosition({0, 0, 0});
    Frame(3);
    // A Ref turns false once its object is destroyed.
    EXPECT_FALSE(guest);
    EXPECT_TRUE(The<BoxCollider>("Zone")->Inside().empty());

    // Now the listener switches off its own object while it is being told. The lambda holds the
    // local by reference and may be called just while this test runs.
    rash->act = [&](Ref<Collider>) { rash->object()->SetActive(false); };
    Build(R"([{"name": "Second", "RigidBody": {"isKinematic": true}, "SphereCollider": {}, "TouchDiary": {}}])");
    Frame(5);
    // The second one still hears the entry, followed by the exit that the switching off causes, in
    // that order.
    EXPECT_EQ(The<TouchDiary>("Second")->Take(), "+Zone-Zone");
}

}  // namespace
