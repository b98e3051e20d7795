// How bodies move, rest, push and hang together.
#include "TestWorld.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/RigidBody.h"

namespace {

// Gives the tests a floor whose top is at y = 0, so a resting thing's height is simply the
// distance from its middle to its underside.
class Bodies : public TestWorld {
  protected:
    void SetUp() override {
        Build(R"([{"name": "Ground", "position": [0, -0.5, 0], "BoxCollider": {"size": [100, 1, 100]}}])");
    }
    // Makes a box that falls and collides at once. The position is that of its middle, so a unit
    // cube rests at y = 0.5.
    Ref<RigidBody> Box(const std::string& name, Vec3 position, Vec3 size = Vec3(1)) {
        Ref<Object> object = Make(name);
        object->SetPosition(position);
        object->Add<BoxCollider>()->SetSize(size);
        return object->Add<RigidBody>();
    }
    /// One physics step, seen at its end.
    void Step() { world().Frame(Time::kFixedDelta); }
};

TEST_F(Bodies, StackedBoxesComeToRestWithoutGaps) {
    std::vector<Ref<RigidBody>> stack;
    // Middles at 0.25, 0.75 and so on up to 2.75: the boxes are stacked touching, and the solver
    // must neither press them together nor push them apart.
    for (int i = 0; i < 6; ++i) stack.push_back(Box("Box", {0, 0.25f + 0.5f * float(i), 0}, Vec3(0.5f)));
    Run(5);
    for (int i = 0; i < 6; ++i) {
        Vec3 at = stack[size_t(i)]->Position();
        EXPECT_NEAR(at.y, 0.25f + 0.5f * float(i), 0.01f) << i;
        EXPECT_NEAR(at.x, 0, 0.01f) << i;
        EXPECT_TRUE(stack[size_t(i)]->IsSleeping()) << i;
    }
    // Taking away what carries them wakes them.
    Find("Ground")->Destroy();
    Run(1);
    // The top box starts at 2.75 and falls almost 5 m in a second if it wakes. Left asleep it
    // would hang in the air.
    EXPECT_LT(stack[5]->Position().y, 0);
}

TEST_F(Bodies, ThingsRestOnMeshesWithTheirPivotAnywhere) {
    Find("Ground")->SetActive(false);
    // The corners run so that both triangles face upwards, towards the things that fall on them.
    Make<MeshCollider>("Floor")->SetTriangles({{-5, 0, -5}, {-5, 0, 5}, {5, 0, 5}, {5, 0, -5}}, {0, 1, 2, 0, 2, 3});
    Build(R"([
        {"name": "Vase", "position": [0, 0.2, 0], "RigidBody": {}, "BoxCollider": {"size": [0.3, 0.6, 0.3], "center": [0, 0.3, 0]}},
        {"name": "Table", "position": [2, 0.2, 0], "RigidBody": {}, "children": [
            {"name": "Top", "position": [0, 0.7, 0], "BoxCollider": {"size": [1, 0.1, 1]}},
            {"name": "Foot", "position": [0, 0.35, 0], "BoxCollider": {"size": [0.6, 0.7, 0.6]}}]}
    ])");
    Ref<MeshCollider> stone = Make<MeshCollider>("Stone");
    // A tetrahedron with its pivot in a corner of its base, far from its centre of mass. The Vase
    // has its pivot at the bottom, and the Table's body has no collider of its own, just those of
    // its children.
    stone->SetTriangles({{0, 0, 0}, {1, 0, 0}, {0, 0, 1}, {0.3f, 0.6f, 0.3f}}, {0, 1, 2, 0, 3, 1, 0, 2, 3, 1, 3, 2});
    stone->object()->SetPosition({-2, 0.2f, 0});
    stone->object()->Add<RigidBody>();
    Run(4);
    for (const char* name : {"Vase", "Table", "Stone"}) {
        // All start 0.2 m up with their lowest points level with the pivot, so the pivot has to
        // come down to 0 and the thing must stay upright.
        EXPECT_NEAR(Find(name)->Position().y, 0, 0.01f) << name;
        EXPECT_NEAR(Find(name)->Up().y, 1, 0.001f) << name;
    }
}

TEST_F(Bodies, VelocityChangesAddUpWithinAStep) {
    Ref<RigidBody> ball = Box("Ball", {0, 50, 0});
    ball->useGravity = false;
    Step();
    ball->AddForce({0, 3, 0}, ForceMode::VelocityChange);
    ball->AddForce({2, 0, 0}, ForceMode::VelocityChange);
    EXPECT_EQ(ball->Velocity(), Vec3(0)) << "they wait for the step";
    // Replaces the current velocity but not the changes already waiting: (0, 1, 0) plus (0, 3, 0)
    // plus (2, 0, 0) gives (2, 4, 0).
    ball->SetVelocity({0, 1, 0});
    Step();
    EXPECT_LT(Distance(ball->Velocity(), {2, 4, 0}), 0.001f);
    // The step moves the body with the new velocity: 0.02 s at (2, 4, 0) makes 0.04 and 0.08 m.
    EXPECT_LT(Distance(ball->Position(), {0.04f, 50.08f, 0}), 0.001f);
}

TEST_F(Bodies, PushesCountByTheirMode) {
    struct Case {
        ForceMode mode;
        float speed;  // after one step, of 2 kg pushed by 10
    } cases[] = {{ForceMode::Force, 0.1f}, {ForceMode::Acceleration, 0.2f}, {ForceMode::Impulse, 5}, {ForceMode::VelocityChange, 10}};
    // With steps of 0.02 s, Force gives 10 / 2 * 0.02 = 0.1 and Acceleration 10 * 0.02 = 0.2.
    // Impulse leaves out the time, 10 / 2 = 5, and VelocityChange the mass as well.
    for (const Case& c : cases) {
        Ref<RigidBody> body = Box("Body", {0, 50, 0});
        body->useGravity = false;
        body->mass = 2;
        body->AddForce({10, 0, 0}, c.mode);
        Step();
        EXPECT_NEAR(body->Velocity().x, c.speed, 0.001f) << EnumName(c.mode);
        // The next body starts in the same place and would collide with this one.
        body->object()->Destroy();
    }
    // Beside the middle it turns as well, towards where it was pushed.
    Ref<RigidBody> door = Box("Door", {0, 50, 0});
    door->AddForceAt({0, 0, 1}, {0.5f, 50, 0}, ForceMode::Impulse);
    Step();
    // The two points are 1 m apart, so the difference of their speeds is the rate of turning.
    // Pushing the +x side towards +z turns the body about -y.
    EXPECT_GT(door->VelocityAt({0.5f, 50, 0}).z, door->VelocityAt({-0.5f, 50, 0}).z + 1);
    EXPECT_LT(door->AngularVelocity().y, 0);
}

TEST_F(Bodies, FallAsGravityHasItUntilFrozen) {
    Ref<RigidBody> stone = Box("Stone", {0, 100, 0});
    Run(1);
    // The formula gives a fall of 4.9 m. Moving in steps of 0.02 s differs from it by about 0.1 m,
    // which the tolerance allows for.
    EXPECT_NEAR(stone->Position().y, 100 - 0.5f * 9.81f, 0.2f);
    stone->FreezePosition(true);
    float height = stone->Position().y;
    Run(0.5f);
    EXPECT_NEAR(stone->Position().y, height, 0.001f);
    stone->FreezePosition(false);
    stone->SetUseGravity(false);
    // With gravity off and any remaining speed cleared, the body has no reason to leave its height
    // once it is released. Otherwise it would fall 1.2 m in this half second.
    stone->Stop();
    Run(0.5f);
    EXPECT_NEAR(stone->Position().y, height, 0.001f);
}

TEST_F(Bodies, ShowASmoothWayBetweenSteps) {
    Ref<RigidBody> cart = Box("Cart", {0, 50, 0});
    cart->useGravity = false;
    cart->SetVelocity({1, 0, 0});
    Run(0.5f);
    // At 144 frames a second most frames hold no step; the object advances all the same.
    float before = cart->object()->Position().x;
    for (int i = 0; i < 40; ++i) {
        world().Frame(1.f / 144);
        float now = cart->object()->Position().x;
        // This reads the object's position, which is smoothed between steps; the body's own
        // position moves in jumps of 0.02 m.
        EXPECT_NEAR(now - before, 1.f / 144, 0.0005f);
        before = now;
    }
    // Turning the object in each frame, as a player's look does, must not hold back its way.
    float start = cart->Position().x;
    for (int i = 0; i < 144; ++i) {
        cart->object()->SetEulerAngles({0, float(i), 0});
        world().Frame(1.f / 144);
    }
    // 144 frames make one second, so 1 m of way. The tolerance leaves room for one step more or
    // less.
    EXPECT_NEAR(cart->Position().x - start, 1, 0.03f);
    EXPECT_NEAR(cart->object()->EulerAngles().y, 143, 0.01f);
    // Put somewhere, it is there at once.
    cart->object()->SetPosition({-20, 50, 0});
    world().Frame(1.f / 144);
    // Smoothing must not blend the old place with the new one, or the cart would show up somewhere
    // between the two for a few frames.
    EXPECT_NEAR(cart->object()->Position().x, -20, 0.05f);
}

TEST_F(Bodies, KinematicOnesGoWhereTheyAreSentAndCarryOthers) {
    Ref<RigidBody> lift = Box("Lift", {0, 0.5f, 0}, {2, 0.2f, 2});
    lift->SetKinematic(true);
    // The lift's top is at 0.6, so the crate with its half height of 0.25 starts 1 cm above it.
    Ref<RigidBody> crate = Box("Crate", {0, 0.86f, 0}, Vec3(0.5f));
    Run(1);
    EXPECT_NEAR(lift->Position().y, 0.5f, 0.0001f) << "gravity means nothing to it";
    for (int i = 0; i < 100; ++i) {
        lift->MovePosition(lift->Position() + Vec3(0.02f, 0.01f, 0));
        Step();
        // The velocity follows from the move: 0.02 and 0.01 m in 0.02 s are 1 and 0.5 m/s. As the
        // lift does not turn, a point off its middle has the same.
        EXPECT_LT(Distance(lift->VelocityAt({1, 1, 1}), {1, 0.5f, 0}), 0.01f);
    }
    EXPECT_NEAR(lift->Position().x, 2, 0.001f);
    // Friction alone takes the crate along, so it may lag a little. In height it sits at 1.5 + 0.1
    // + 0.25 = 1.85.
    EXPECT_NEAR(crate->Position().x, 2, 0.2f);
    EXPECT_NEAR(crate->Position().y, 1.85f, 0.03f);
    Step();
    // A step without MovePosition leaves the lift at rest; the velocity of the last move must not
    // linger.
    EXPECT_EQ(lift->Velocity(), Vec3(0));
    lift->SetKinematic(false);
    Run(2);
    // Now gravity counts, and it comes down to half its own thickness above the ground, with the
    // crate as its load.
    EXPECT_NEAR(lift->Position().y, 0.1f, 0.01f);
}

TEST_F(Bodies, MaterialsDecideHowFarThingsSlideAndBounce) {
    auto material = [](float friction, float bounciness) {
        auto made = std::make_shared<PhysicsMaterial>();
        made->friction = friction;
        made->bounciness = bounciness;
        // Least and Greatest let the thing's own material decide against the ground's: friction 0
        // stays 0, and bounciness 0.8 is not reduced.
        made->frictionRule = CombineRule::Least;
        made->bouncinessRule = CombineRule::Greatest;
        return Asset<PhysicsMaterial>(made);
    };
    // 5 m apart along z, so that the three never meet.
    Ref<RigidBody> ice = Box("Ice", {0, 0.5f, 0}), rubber = Box("Rubber", {0, 0.5f, 5}), ball = Box("Ball", {0, 2.5f, 10});
    ice->Get<Collider>()->SetMaterial(material(0, 0));
    ball->Get<Collider>()->SetMaterial(material(0.5f, 0.8f));
    ice->SetVelocity({3, 0, 0});
    rubber->SetVelocity({3, 0, 0});
    float highest = 0;
    bool landed = false;
    for (int i = 0; i < 100; ++i) {
        Step();
        // The ball is dropped from 2.5, higher than it bounces, so its heights count only after it
        // has come close to the ground.
        landed |= ball->Position().y < 0.6f;
        if (landed) highest = std::max(highest, ball->Position().y);
    }
    // Without friction 3 m/s over 100 steps, or 2 s, make 6 m. The rubber has the default material
    // and stops after v² / (2 * 0.6 * 9.81), about 0.76 m. The ball falls 2 m and comes back to
    // 0.8² = 0.64 of that, 1.28 m.
    EXPECT_NEAR(ice->Position().x, 6, 0.1f);
    EXPECT_NEAR(rubber->Position().x, 9 / (2 * 0.6f * 9.81f), 0.15f);
    EXPECT_NEAR(highest - 0.5f, 2 * 0.64f, 0.25f);
}

TEST_F(Bodies, ThrownThingsDoNotPassThroughThinWalls) {
    Build(R"([{"name": "Wall", "position": [5, 1, 0], "BoxCollider": {"size": [0.05, 4, 4]}}])");
    Ref<RigidBody> cup = Box("Cup", {0, 1, 0}, Vec3(0.1f));
    // At 60 m/s the cup covers 1.2 m in a step, 24 times the wall's thickness, so looking for
    // overlaps at the ends of steps could miss the wall altogether.
    cup->SetVelocity({60, 0, 0});
    Run(1);
    EXPECT_LT(cup->Position().x, 5);
}

// The room's triangles face inwards and have no thickness: a plate that gets through one finds
// nothing behind it to push it back.
TEST_F(Bodies, FlatThingsDoNotSlipOutOfARoom) {
    Find("Ground")->SetActive(false);
    // Bare triangles, as buildings have them.
    Make<MeshCollider>("Room")->SetTriangles(
        {{-3, 0, -3}, {3, 0, -3}, {3, 0, 3}, {-3, 0, 3}, {-3, 4, -3}, {3, 4, -3}, {3, 4, 3}, {-3, 4, 3}},
        {0, 2, 1, 0, 3, 2, 4, 5, 6, 4, 6, 7, 0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7});
    std::vector<Ref<RigidBody>> plates;
    for (int i = 0; i < 24; ++i) {
        plates.push_back(Box("Plate", {0, 0.5f + 0.1f * float(i), 0}, {0.66f, 0.008f, 0.3f}));
        // Spreads the throws over many directions without chance, so each run is the same: plate 1
        // gets a pitch of 37 - 60 = -23 and a yaw of 83 degrees. At 12 m/s a plate moves 0.24 m in
        // a step, 30 times its thickness.
        plates.back()->SetVelocity(FromEuler({float(i * 37 % 80 - 60), float(i * 83), 0}) * Vec3(0, 0, 12));
    }
    Run(5);
    for (const Ref<RigidBody>& plate : plates) {
        Vec3 at = plate->Position();
        EXPECT_TRUE(std::abs(at.x) < 3 && std::abs(at.z) < 3 && at.y > 0 && at.y < 4) << at.x << " " << at.y << " " << at.z;
    }
}

// Where two shapes or triangles meet in a level floor, a contact with an inner edge can throw a
// body upwards. Both grounds have their seams 0.7 m apart, so the same run tests them alike.
TEST_F(Bodies, WalkersAndWheelsCrossSeamsWithoutABump) {
    Find("Ground")->SetActive(false);
    for (int i = 0; i < 30; ++i) {  // tiles of boxes, and beside them one mesh of many triangles
        Ref<BoxCollider> tile = Make<BoxCollider>("Tile");
        tile->object()->SetPosition({float(i) * 0.7f, -0.5f, 0});
        tile->SetSize({0.7f, 1, 2});
    }
    std::vector<Vec3> vertices;
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < 31; ++i) {
        vertices.push_back({float(i) * 0.7f - 0.35f, 0, 4});
        vertices.push_back({float(i) * 0.7f - 0.35f, 0, 6});
        // Two triangles join this pair of corners to the one before, for i = 1 these are 0, 1, 3
        // and 0, 3, 2. Both face upwards.
        if (i > 0) indices.insert(indices.end(), {2 * i - 2, 2 * i - 1, 2 * i + 1, 2 * i - 2, 2 * i + 1, 2 * i});
    }
    Make<MeshCollider>("Road")->SetTriangles(vertices, indices);
    // At z = 0 they go over the tiles, at z = 5 over the mesh, each time side by side 1 m apart.
    for (float z : {0.f, 5.f}) {
        Ref<Object> walker = Make("Walker"), wheel = Make("Wheel");
        walker->SetPosition({0, 1, z - 0.5f});
        walker->Add<CapsuleCollider>();
        wheel->SetPosition({0, 0.4f, z + 0.5f});
        wheel->Add<SphereCollider>()->SetRadius(0.4f);
        Ref<RigidBody> feet = walker->Add<RigidBody>(), rolling = wheel->Add<RigidBody>();
        // A capsule pushed along would otherwise topple and its height would say nothing about
        // seams.
        feet->FreezeRotation(true);
        Run(0.2f);
        for (int i = 0; i < 150; ++i) {
            // Adds just what is missing to 6 m/s along x and leaves the vertical speed alone, so
            // that a bump would show and not be smoothed away.
            feet->AddForce(Vec3(6, feet->Velocity().y, 0) - feet->Velocity(), ForceMode::VelocityChange);
            rolling->SetVelocity({6, rolling->Velocity().y, 0});
            Step();
            ASSERT_NEAR(feet->Position().y, 1, 0.01f) << "at x " << feet->Position().x << ", z " << z;
            ASSERT_NEAR(rolling->Position().y, 0.4f, 0.01f) << "at x " << rolling->Position().x << ", z " << z;
        }
        // 150 steps at 6 m/s are 18 m, across about 25 seams. This rules out a walker that kept
        // its height because it got stuck.
        EXPECT_NEAR(feet->Position().x, 18, 1);
    }
}

TEST_F(Bodies, ABodyHungOnARollingSphereGoesWithItAndTurnsAsItIsTold) {
    Build(R"([
        {"name": "Sphere", "position": [0, 0.4, 0], "RigidBody": {"mass": 50}, "SphereCollider": {"radius": 0.4}},
        {"name": "Bike", "position": [0, 0.5, 0], "RigidBody": {"mass": 1, "useGravity": false}, "Joint": {"kind": "Point", "to": "Sphere", "anchor": [0, -0.1, 0]}}
    ])");
    Ref<RigidBody> sphere = The<RigidBody>("Sphere"), bike = The<RigidBody>("Bike");
    for (int i = 0; i < 150; ++i) {
        sphere->SetVelocity({0, sphere->Velocity().y, 8});
        // The joint holds a point and leaves turning free, so the rolling sphere must not drag the
        // bike round. The last angle asked for is 149 * 0.5 = 74.5 degrees.
        bike->MoveRotation(FromEuler({0, float(i) * 0.5f, 0}));
        Step();
    }
    EXPECT_NEAR(bike->Velocity().z, 8, 0.3f);
    // The anchor 0.1 below the bike's pivot sits in the sphere's middle, which keeps the bike 0.1
    // m above it.
    EXPECT_LT(Distance(bike->Position(), sphere->Position() + Vec3(0, 0.1f, 0)), 0.1f);
    EXPECT_NEAR(bike->object()->EulerAngles().y, 74.5f, 1);
}

class BumpCounter : public Component {
    COMPONENT(BumpCounter, Component);

  public:
    int entered = 0, left = 0;
    // A copy of the latest collision that began; the end of one leaves it unchanged.
    Collision last;

  protected:
    void OnCollisionEnter(const Collision& collision) override { ++entered, last = collision; }
    void OnCollisionExit(const Collision&) override { ++left; }
};
DESCRIBE(BumpCounter) {}

TEST_F(Bodies, CollisionsAreToldToBothSides) {
    Ref<RigidBody> ball = Box("Ball", {0, 2, 0});
    Ref<BumpCounter> own = ball->object()->Add<BumpCounter>(), ground = Find("Ground")->Add<BumpCounter>();
    Run(3);
    // Exactly one, though the ball lies there for most of the 3 s: lasting contact must not be
    // reported as a new one, nor coming to rest as its end.
    EXPECT_EQ(own->entered, 1);
    EXPECT_EQ(ground->entered, 1);
    EXPECT_EQ(own->left, 0);
    EXPECT_EQ(own->last.OtherObject(), Find("Ground"));
    // The normal points towards the one who is told: up for the ball, down for the ground.
    EXPECT_GT(own->last.normal.y, 0.99f);
    EXPECT_LT(ground->last.normal.y, -0.99f);
    // The ball falls 1.5 m before it touches, which gives 5.4 m/s. It is the other's velocity seen
    // from the receiver, so the ground sees it coming down.
    EXPECT_NEAR(ground->last.relativeVelocity.y, -std::sqrt(2 * 9.81f * 1.5f), 0.3f);
    EXPECT_EQ(Physics::Collisions(ball->object()).size(), 1u);
    ball->AddForce({0, 5, 0}, ForceMode::VelocityChange);
    // At 5 m/s upwards the ball is still about 1 m above the ground after 0.3 s, so it can't have
    // landed again.
    Run(0.3f);
    EXPECT_EQ(own->left, 1);
    EXPECT_EQ(ground->left, 1);
}

TEST_F(Bodies, LayersThatDoNotTouchPassThroughEachOther) {
    Ref<RigidBody> ghost = Box("Ghost", {0, 2, 0});
    ghost->object()->SetLayer(layer::kHeld);
    Run(2);
    EXPECT_LT(ghost->Position().y, -3);
    ghost->object()->SetLayer(layer::kPickable);
    ghost->object()->SetPosition({0, 2, 0});
    // After two seconds of falling it is fast, and putting it elsewhere is not counted on to take
    // that speed away.
    ghost->Stop();
    Run(2);
    EXPECT_NEAR(ghost->Position().y, 0.5f, 0.01f);
}

TEST_F(Bodies, JointsHoldADollTogether) {
    // Torso, upper arm below it, lower arm below that: bodies in a tree of objects.
    Build(R"([{"name": "Torso", "position": [0, 3, 0], "RigidBody": {"mass": 10}, "BoxCollider": {"size": [0.4, 0.6, 0.2]}, "children": [
        {"name": "Arm", "position": [0.4, 0.2, 0], "RigidBody": {}, "BoxCollider": {"size": [0.3, 0.1, 0.1]},
         "Joint": {"kind": "Ball", "to": "Torso", "anchor": [-0.18, 0, 0], "bend": 60}, "children": [
            {"name": "Hand", "position": [0.35, 0, 0], "RigidBody": {}, "BoxCollider": {"size": [0.3, 0.1, 0.1]},
             "Joint": {"kind": "Hinge", "to": "Arm", "anchor": [-0.17, 0, 0], "axis": [0, 0, 1], "minAngle": -90, "maxAngle": 0}}]}]}])");
    // Takes one joint's point as seen from both of its bodies. For the shoulder, 0.4 - 0.18 = 0.22
    // on the torso meets -0.18 on the arm, so the distance is 0 while the joint holds.
    auto apart = [&](const char* a, Vec3 onA, const char* b, Vec3 onB) {
        return Distance(Find(a)->ToWorld(onA), Find(b)->ToWorld(onB));
    };
    float worst = 0;
    for (int i = 0; i < 250; ++i) {
        Step();
        // Looks after each step, so that a joint pulled apart for a moment by the fall or the
        // impact counts too.
        worst = std::max({worst, apart("Torso", {0.22f, 0.2f, 0}, "Torso/Arm", {-0.18f, 0, 0}),
                          apart("Torso/Arm", {0.18f, 0, 0}, "Torso/Arm/Hand", {-0.17f, 0, 0})});
    }
    EXPECT_LT(worst, 0.1f);
    EXPECT_LT(Find("Torso")->Position().y, 0.5f);
    EXPECT_GT(Find("Torso/Arm/Hand")->Position().y, 0);
    // The arm stays a child of the torso in the tree. Once the joint is off, that alone must not
    // carry it along with the torso.
    The<Joint>("Torso/Arm")->SetEnabled(false);
    The<RigidBody>("Torso")->SetVelocity({5, 5, 0});
    Run(1);
    EXPECT_GT(apart("Torso", {0.22f, 0.2f, 0}, "Torso/Arm", {-0.18f, 0, 0}), 0.3f);
}

}  // namespace
