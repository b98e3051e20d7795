// What rays, casts and overlaps meet, and where.
#include "TestWorld.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

namespace {

class Casts : public TestWorld {
  protected:
    /// A ground plate, a crate, a ball, a post and a wedge of bare triangles, apart from each other along x.
    void SetUp() override {
        // The ground is 1 high around y = -0.5, so its top is y = 0. The crate's default box is
        // doubled by the scale and spans y 0 to 2.
        Build(R"([
            {"name": "Ground", "position": [0, -0.5, 0], "BoxCollider": {"size": [100, 1, 100]}},
            {"name": "Crate", "position": [10, 1, 0], "scale": 2, "BoxCollider": {}},
            {"name": "Ball", "position": [20, 1, 0], "SphereCollider": {"radius": 1}},
            {"name": "Post", "position": [30, 1, 0], "CapsuleCollider": {"radius": 0.5, "height": 2}},
            {"name": "Zone", "position": [50, 1, 0], "BoxCollider": {"size": [2, 2, 2], "isTrigger": true}}
        ])");
        // A slope that rises towards +x at 45 degrees, and a wall at its end, front towards -x.
        Make<MeshCollider>("Slope")->SetTriangles({{39, 0, -2}, {39, 0, 2}, {41, 2, 2}, {41, 2, -2}, {41, 4, 2}, {41, 4, -2}},
                                                  {0, 1, 2, 0, 2, 3, 3, 2, 4, 3, 4, 5});
    }
};

// Measures the length of the whole error, so small deviations on several axes add up instead of
// each getting the full tolerance.
void ExpectNear(Vec3 is, Vec3 wanted, const char* what, const std::string& where) {
    EXPECT_LT(Distance(is, wanted), 0.002f) << where << ": " << what << " is " << is.x << ", " << is.y << ", " << is.z;
}

TEST_F(Casts, MeetTheNearestSurfaceWithTheNormalOfTheContact) {
    const float half = std::sqrt(0.5f);
    // For the ball on the edge, the middle is 0.3 beside it and 0.5 away at contact, hence 0.4
    // above: it stops at y = 2.4 after 5 - 2.4 = 2.6, with the normal (0.3, 0.4) / 0.5. On the
    // slope the middle stops 0.5 / half = 0.707 straight above the surface. The first case has a
    // direction of length 2 and still expects 3, so distances are in world units, not multiples of
    // the direction.
    struct Case {
        const char* what;
        float radius;  // 0: a ray
        Vec3 from, direction;
        float reach;
        const char* object;  // none: a miss
        float distance = 0;
        Vec3 point{0}, normal{0};
    } cases[] = {
        {"ray on a face", 0, {10, 5, 0}, {0, -2, 0}, 10, "Crate", 3, {10, 2, 0}, {0, 1, 0}},
        {"ray too short", 0, {10, 5, 0}, {0, -1, 0}, 2.9f, nullptr},
        {"ray from inside sees what is behind", 0, {10, 1, 0}, {0, -1, 0}, 10, "Ground", 1, {10, 0, 0}, {0, 1, 0}},
        {"ray on a ball", 0, {15, 1, 0}, {1, 0, 0}, 10, "Ball", 4, {19, 1, 0}, {-1, 0, 0}},
        {"ray on a post", 0, {25, 1, 0}, {1, 0, 0}, 10, "Post", 4.5f, {29.5f, 1, 0}, {-1, 0, 0}},
        {"ray on a slope", 0, {40, 5, 0}, {0, -1, 0}, 10, "Slope", 4, {40, 1, 0}, {-half, half, 0}},
        {"ray on the back of a mesh", 0, {45, 3, 0}, {-1, 0, 0}, 10, nullptr},
        {"ray through a zone", 0, {50, 5, 0}, {0, -1, 0}, 10, "Ground", 5, {50, 0, 0}, {0, 1, 0}},
        {"ray along the ground that it lies on", 0, {0, 0, -5}, {0, 0, 1}, 10, nullptr},
        {"ray without a direction", 0, {10, 5, 0}, {0, 0, 0}, 10, nullptr},
        {"ball on a face", 0.5f, {10, 5, 0}, {0, -1, 0}, 10, "Crate", 2.5f, {10, 2, 0}, {0, 1, 0}},
        // Its middle passes 0.3 beside the edge.
        {"ball on an edge", 0.5f, {11.3f, 5, 0}, {0, -1, 0}, 10, "Crate", 2.6f, {11, 2, 0}, {0.6f, 0.8f, 0}},
        {"ball passes by", 0.5f, {11.51f, 5, 0}, {0, -1, 0}, 2.9f, nullptr},
        {"ball from inside", 0.5f, {11.2f, 1, 0}, {1, 0, 0}, 5, nullptr},
        {"ball that touches, moving in", 0.5f, {10, 2.5f, 0}, {0, -1, 0}, 1, "Crate", 0, {10, 2, 0}, {0, 1, 0}},
        {"ball that touches, moving along", 0.5f, {10, 2.5f, 0}, {1, 0, 0}, 1, nullptr},
        {"ball on a slope", 0.5f, {40, 5, 0}, {0, -1, 0}, 10, "Slope", 4 - 0.5f / half, {40 + 0.5f * half, 1 + 0.5f * half, 0}, {-half, half, 0}},
        // It lies a little in the slope: only the wall is in its way.
        {"ball from within a slope to its wall", 0.5f, {40, 1.65f, 0}, {1, 1, 0}, 5, "Slope", 0.5f / half, {41, 2.15f, 0}, {-1, 0, 0}},
        {"ball far away", 0.1f, {10, 3000, 0}, {0, -1, 0}, 5000, "Crate", 2997.9f, {10, 2, 0}, {0, 1, 0}},
    };
    for (const Case& c : cases) {
        Hit hit = c.radius > 0 ? Physics::CastSphere(c.from, c.radius, c.direction, c.reach)
                               : Physics::CastRay(c.from, c.direction, c.reach);
        // Both sides become text, so an unexpected hit shows the name of what was met.
        EXPECT_EQ(hit ? hit.object->name : "(none)", c.object ? c.object : "(none)") << c.what;
        // A missed or unwanted hit is already reported above; its numbers would only add noise.
        if (!hit || !c.object) continue;
        EXPECT_NEAR(hit.distance, c.distance, 0.002f) << c.what;
        ExpectNear(hit.point, c.point, "point", c.what);
        ExpectNear(hit.normal, c.normal, "normal", c.what);
    }
}

TEST_F(Casts, CapsulesAreStoppedByWhatIsOnTheirWay) {
    // The front of the capsule starts at 8 + 0.4 = 8.4 and the crate's face is at x = 9, which
    // leaves 0.6.
    Hit hit = Physics::CastCapsule({8, 0.5f, 0}, {8, 1.5f, 0}, 0.4f, {1, 0, 0}, 5);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit.object->name, "Crate");
    EXPECT_NEAR(hit.distance, 0.6f, 0.002f);
    // The lower cap reaches down to 2.5 - 0.4 = 2.1, just clear of the crate's top at 2.
    EXPECT_FALSE(Physics::CastCapsule({8, 2.5f, 0}, {8, 3.5f, 0}, 0.4f, {1, 0, 0}, 5)) << "above the crate is room";
}

TEST_F(Casts, TellWhichTriangleWasMet) {
    // The diagonal of the slope is at z = -1 for x = 39.5, so z = 1.9 falls well into triangle 0.
    EXPECT_EQ(Physics::CastRay({39.5f, 5, 1.9f}, {0, -1, 0}).triangle, 0);
    // At y = 2.2 the ray passes above the end of the slope and meets the lower triangle of the
    // wall.
    EXPECT_EQ(Physics::CastRay({38, 2.2f, 1.5f}, {1, 0, 0}).triangle, 2);
    // Colliders without triangles report -1.
    EXPECT_EQ(Physics::CastRay({10, 5, 0}, {0, -1, 0}).triangle, -1);
}

TEST_F(Casts, RespectLayersAndTriggers) {
    Find("Crate")->SetLayer(layer::kPickable);
    // The mask holds the default layer alone, so the ray goes through the crate to the ground
    // below.
    EXPECT_EQ(Physics::CastRay({10, 5, 0}, {0, -1, 0}, 10, {layer::kDefault}).object->name, "Ground");
    EXPECT_EQ(Physics::CastRay({10, 5, 0}, {0, -1, 0}, 10, LayerMask::Named({"Pickables"})).object->name, "Crate");
    // Triggers are skipped unless asked for; the same ray in the table above reaches the ground.
    EXPECT_EQ(Physics::CastRay({50, 5, 0}, {0, -1, 0}, 10, LayerMask::All(), Triggers::Include).object->name, "Zone");
    // No frame runs between this and the next cast, so destruction has to take effect for queries
    // immediately.
    Find("Crate")->Destroy();
    EXPECT_EQ(Physics::CastRay({10, 5, 0}, {0, -1, 0}).object->name, "Ground") << "destroyed things are gone at once";
}

TEST_F(Casts, AllHitsAreSortedAndTheSphereReportsWhereItStarts) {
    // The sphere starts partly inside the crate. Here that counts as a hit at distance 0, while
    // CastSphere passes over what it starts in, as "ball from inside" shows. The reach ends at x =
    // 30.9, before the slope.
    std::vector<Hit> hits = Physics::CastSphereAll({10.9f, 1, 0}, 0.5f, {1, 0, 0}, 20);
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_EQ(hits[0].object->name, "Crate");
    EXPECT_EQ(hits[0].distance, 0);
    EXPECT_EQ(hits[1].object->name, "Ball");
    EXPECT_EQ(hits[2].object->name, "Post");
    hits = Physics::CastRayAll({10.9f, 1, 0}, {1, 0, 0}, 20);
    ASSERT_EQ(hits.size(), 2u) << "a ray leaves out what it starts in";
    EXPECT_EQ(hits[0].object->name, "Ball");
}

TEST_F(Casts, SeeWhatMovedAMomentAgoEvenWhilePaused) {
    Time::SetPauseFactor(0);
    Frame(2);
    // No frame follows any of the changes in this test, so each cast must bring the colliders up
    // to date by itself.
    Find("Crate")->SetPosition({10, 1, 20});
    EXPECT_EQ(Physics::CastRay({10, 5, 0}, {0, -1, 0}).object->name, "Ground");
    EXPECT_EQ(Physics::CastRay({10, 5, 20}, {0, -1, 0}).object->name, "Crate");
    // Scaled by 4, the crate reaches 2 above its middle at y = 1, so its top is at 3.
    Find("Crate")->SetLocalScale(Vec3(4));
    EXPECT_NEAR(Physics::CastRay({10, 5, 20}, {0, -1, 0}).point.y, 3, 0.001f);
    // The height becomes 0.5 * 4 = 2, half of it above the middle: the top is at 2.
    The<BoxCollider>("Crate")->SetSize({1, 0.5f, 1});
    EXPECT_NEAR(Physics::CastRay({10, 5, 20}, {0, -1, 0}).point.y, 2, 0.001f);
    Find("Crate")->SetActive(false);
    EXPECT_EQ(Physics::CastRay({10, 5, 20}, {0, -1, 0}).object->name, "Ground");
}

TEST_F(Casts, AHitTellsTheColliderFromTheThingItBelongsTo) {
    // Build adds to the scene of SetUp, so the crate without a body is still there for the last
    // check. The roof hangs under the car, whose body the hit must find through the parent.
    Build(R"([{"name": "Car", "position": [0, 5, 0], "RigidBody": {"isKinematic": true},
               "children": [{"name": "Roof", "position": [0, 1, 0], "BoxCollider": {}}]}])");
    Hit hit = Physics::CastRay({0, 10, 0}, {0, -1, 0});
    EXPECT_EQ(hit.object, Find("Car/Roof"));
    EXPECT_EQ(hit.body, The<RigidBody>("Car"));
    EXPECT_FALSE(Physics::CastRay({10, 5, 0}, {0, -1, 0}).body);
}

TEST_F(Casts, OverlapsLeaveOutWhatMerelyTouches) {
    // The sphere's lowest point is 3 - 1 = 2, exactly the crate's top; 0.1 lower it counts.
    EXPECT_TRUE(Physics::OverlapSphere({10, 3, 0}, 1).empty());
    EXPECT_EQ(Physics::OverlapSphere({10, 2.9f, 0}, 1).size(), 1u);
    // A box put exactly on the ground beside the crate.
    EXPECT_TRUE(Physics::OverlapBox({8.5f, 0.5f, 0}, Vec3(1)).empty());
    // The vector is the full size: 8.6 + 0.5 = 9.1 reaches 0.1 into the crate, while 8.5 ended
    // right at its face.
    EXPECT_EQ(Physics::OverlapBox({8.6f, 0.5f, 0}, Vec3(1)).size(), 1u);
    EXPECT_EQ(Physics::OverlapBox({40, 1, 0}, Vec3(0.2f)).size(), 1u) << "cut by the slope";
    EXPECT_EQ(Physics::OverlapCapsule({50, 1, 0}, {50, 2, 0}, 0.3f, LayerMask::All(), Triggers::Include).size(), 1u);
}

TEST_F(Casts, ClosestPointsLieOnTheShape) {
    ExpectNear(The<BoxCollider>("Crate")->ClosestPoint({13, 1, 0}), {11, 1, 0}, "point", "crate");
    ExpectNear(The<SphereCollider>("Ball")->ClosestPoint({20, 5, 0}), {20, 2, 0}, "point", "ball");
    // A point inside is its own closest point and isn't pushed out to the surface.
    ExpectNear(The<BoxCollider>("Crate")->ClosestPoint({10.5f, 1, 0}), {10.5f, 1, 0}, "point", "inside");
    // The slope ends at z = 2, so the point is pulled back to that border.
    ExpectNear(The<MeshCollider>("Slope")->ClosestPoint({40, 1, 5}), {40, 1, 2}, "point", "slope");
}

}  // namespace
