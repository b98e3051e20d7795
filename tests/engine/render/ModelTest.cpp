/*
 * Builds meshes from short texts that describe their parts and judges them by measurement:
 * enclosed volume, bounds, numbers of triangles and vertex colours. Text goes through Built, which
 * parses it into a model and returns the mesh; tests that need nested models or a renderer fill
 * the model by hand. A plain box has 12 triangles or 36 indices, and many expected counts are
 * multiples of that. The volume is signed, so one number shows both a wrong size and a surface
 * that is turned inside out.
 */
#include "engine/render/Model.h"

#include <glm/geometric.hpp>

#include "TestWorld.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/ModelRenderer.h"

namespace {

class ModelTest : public TestWorld {
  protected:
    // Text that can't be parsed is reported, but the build goes on with what there is. The shared
    // pointer keeps the mesh alive after the local model is gone.
    static std::shared_ptr<Mesh> Built(const std::string& parts) {
        Model model;
        EXPECT_TRUE(FromText(model.parts, parts)) << parts;
        model.grounding = 0;
        return model.GetMesh();
    }
    /// What the surface encloses; below zero when it is inside out.
    static float Volume(const Mesh& mesh) {
        float volume = 0;
        for (size_t i = 0; i < mesh.indices.size(); i += 3) {
            Vec3 a = mesh.vertices[mesh.indices[i]].position, b = mesh.vertices[mesh.indices[i + 1]].position,
                 c = mesh.vertices[mesh.indices[i + 2]].position;
            // Every triangle forms a tetrahedron with the origin, counted as positive where the
            // triangle faces away from the origin and negative where it faces it. Over a closed
            // surface what lies outside cancels out, so the sum doesn't depend on where the mesh
            // stands.
            volume += glm::dot(a, glm::cross(b, c)) / 6;
        }
        return volume;
    }
    static void ExpectNear(Vec3 a, Vec3 b, float by, const std::string& what) {
        EXPECT_LT(Distance(a, b), by) << what << ": " << a.x << ", " << a.y << ", " << a.z;
    }
};

TEST_F(ModelTest, ShapesFillTheirSizeAndFaceOutwards) {
    // The shares follow from geometry: a cylinder fills pi / 4 = 0.785 of its box, a cone a third
    // of that, a sphere pi / 6 = 0.524. The tube with an opening of half its width keeps 0.785 *
    // (1 - 0.25) = 0.589. The box tapered to a half has (1 + 0.5 + 0.25) / 3 = 0.583.
    struct Case {
        const char* part;
        float share;  ///< of its box that the shape fills
    };
    const Case cases[] = {
        {R"("shape": "Box")", 1},
        {R"("shape": "Box", "bevel": 0.1)", 0.98f},
        {R"("shape": "Box", "taper": 0.5)", 0.58f},
        {R"("shape": "Cylinder", "sides": 64)", 0.78f},
        {R"("shape": "Cylinder", "sides": 64, "faceted": true)", 0.78f},
        {R"("shape": "Cone", "sides": 64)", 0.26f},
        {R"("shape": "Sphere", "sides": 64)", 0.52f},
        {R"("shape": "Sphere", "sides": 64, "faceted": true)", 0.52f},
        {R"("shape": "Dome", "sides": 64)", 0.52f},
        {R"("shape": "Capsule", "sides": 64)", 0.66f},
        {R"("shape": "Wedge")", 0.5f},
        {R"("shape": "Gable")", 0.5f},
        {R"("shape": "Hip")", 0.375f},
        {R"("shape": "Tube", "sides": 64, "opening": 0.5)", 0.59f},
        {R"("shape": "Torus", "sides": 64)", 0.5f},
        {R"("shape": "Arch", "sides": 64, "opening": 0.5)", 0.6f},
    };
    for (const Case& one : cases) {
        auto mesh = Built(std::string("[{") + one.part + R"(, "size": [2, 3, 1.5], "base": [5, 1, 0]}])");
        // The base is the middle of the underside: 1 + 3 / 2 = 2.5 is the height of the centre.
        ExpectNear(mesh->bounds.Center(), {5, 2.5f, 0}, 0.03f, one.part);
        ExpectNear(mesh->bounds.Size(), {2, 3, 1.5f}, 0.05f, one.part);
        // Measured around its own middle: an opening in the surface would show in the result.
        for (Mesh::Vertex& vertex : mesh->vertices) vertex.position -= Vec3(5, 2.5f, 0);
        if (std::string(one.part).find("Torus") == std::string::npos &&
            std::string(one.part).find("Arch") == std::string::npos) {
            // The box around the shape has 2 * 3 * 1.5 = 9 cubic units, so the quotient is the
            // share.
            EXPECT_NEAR(Volume(*mesh) / 9, one.share, 0.035f) << one.part;
        } else {
            // For these two a positive volume suffices, which still shows a surface turned inside
            // out.
            EXPECT_GT(Volume(*mesh), 0) << one.part;
        }
        for (size_t i = 0; i < mesh->indices.size(); i += 3) {
            const Mesh::Vertex &a = mesh->vertices[mesh->indices[i]], &b = mesh->vertices[mesh->indices[i + 1]],
                               &c = mesh->vertices[mesh->indices[i + 2]];
            Vec3 face = glm::cross(b.position - a.position, c.position - a.position);
            // The normal from the order of the corners must agree with the normals used for
            // lighting. A triangle without area gives 0 and fails as well.
            ASSERT_GT(glm::dot(face, a.normal + b.normal + c.normal), 0) << one.part << " is lit from the wrong side";
        }
    }
}

TEST_F(ModelTest, LandIsCutIntoSquaresWithoutGaps) {
    // Squares cut at multiples of 32 divide the 100 by 70 plate along -32, 0 and 32 both ways, 4 *
    // 4 = 16 parts. The cylinder at (32, 1) stands across two of those lines, so it has to be cut
    // too.
    auto mesh = Built(R"([{"shape": "Box", "size": [100, 2, 70]}, {"shape": "Cylinder", "size": [9, 20, 9], "position": [32, 0, 1]}])");
    auto whole = Built(R"([{"shape": "Cylinder", "size": [9, 20, 9]}])");
    // Each surface is counted by itself, so the space that plate and cylinder share counts twice.
    // A gap or a doubled piece along a cut would change the sum.
    EXPECT_NEAR(Volume(*mesh), 100 * 2 * 70 + Volume(*whole), 1);
    EXPECT_EQ(mesh->parts.size(), 16u);
    // The limit holds for the ground plan alone; the height of a part is free.
    for (const Mesh::Part& part : mesh->parts) EXPECT_LE(std::max(part.bounds.Size().x, part.bounds.Size().z), 32.001f);
}

TEST_F(ModelTest, CopiesStandWhereTheyAreToldAndMirrorsStayRight) {
    // Repeats multiply: 3 along x times 2 upwards, the count when none is given, makes 6 boxes.
    // The last stands at x = 1 + 2 * 2 = 5, hence the upper bound of 5.5.
    auto row = Built(R"([{"size": [1, 1, 1], "base": [1, 0, 0], "repeat": [{"count": 3, "step": [2, 0, 0]}, {"step": [0, 2, 0]}]}])");
    EXPECT_EQ(row->indices.size(), 6u * 36);
    ExpectNear(row->bounds.low, {0.5f, 0, -0.5f}, 0.001f, "low");
    ExpectNear(row->bounds.high, {5.5f, 3, 0.5f}, 0.001f, "high");

    // The turns go around the model's origin, not the box's own middle. The outer faces are 3.5
    // away from it on four sides, which gives 7 across.
    auto around = Built(R"([{"size": [1, 1, 1], "base": [0, 0, 3], "repeat": [{"count": 4, "turn": [0, 90, 0]}]}])");
    ExpectNear(around->bounds.Size(), {7, 1, 7}, 0.001f, "around");

    auto both = Built(R"([{"shape": "Wedge", "base": [2, 0, 0], "rotation": [0, 30, 0], "mirror": "x"}])");
    EXPECT_NEAR(both->bounds.Center().x, 0, 0.001f);
    // The mirror keeps the original and adds a copy, two wedges of 0.5 each. If the copy's
    // triangles weren't turned round, its volume would count as negative and the sum would be near
    // 0.
    EXPECT_NEAR(Volume(*both), 1, 0.01f);
}

TEST_F(ModelTest, WhatLiesInsideOtherPartsIsLeftOut) {
    struct Case {
        const char* second;  ///< beside a cube of 1 metre
        size_t triangles;
    };
    // Two boxes have 24 triangles. A hidden part loses all of its 12; a side that is covered as a
    // whole saves 2, so a cube standing on the other leaves 22. A side that sticks out in part is
    // kept whole.
    const Case cases[] = {
        {R"("size": [0.5, 0.5, 0.5])", 12},
        {R"("shape": "Sphere", "size": [0.9, 0.9, 0.9])", 12},
        {R"("size": [0.5, 0.5, 0.5], "slot": 1)", 24},                     // its cover may be taken away
        {R"("size": [0.5, 0.5, 0.5], "position": [0, 0.75, 0])", 22},      // stands on it
        {R"("size": [0.5, 0.5, 0.5], "position": [0, 0.25, 0])", 14},      // level with its upper side, which is seen
        {R"("size": [0.5, 0.5, 0.5], "position": [0.5, 0, 0])", 22},       // looks out
        {R"("size": [0.5, 2, 0.5])", 24},                                  // goes through
    };
    for (const Case& one : cases) {
        auto mesh = Built(std::string(R"([{"size": [1, 1, 1]}, {)") + one.second + "}]");
        EXPECT_EQ(mesh->indices.size() / 3, one.triangles) << one.second;
    }
    // Through a half transparent cover the inner cube is visible, so all 24 triangles stay.
    EXPECT_EQ(Built(R"([{"size": [1, 1, 1], "color": "#ffffff80"}, {"size": [0.5, 0.5, 0.5]}])")->indices.size() / 3, 24u);
    // The small box stands in the hollow of the tube: being within the bounds of a part doesn't
    // make it hidden.
    EXPECT_EQ(Built(R"([{"shape": "Tube"}, {"size": [0.1, 0.1, 0.1]}])")->indices.size(),
              Built(R"([{"shape": "Tube"}])")->indices.size() + 36);
}

TEST_F(ModelTest, OfTwoFacesInOnePlaneTheLaterIsSeen) {
    struct Case {
        const char* second;  ///< a part of height 1 that stands level with the red one
        bool rises;
    };
    // Both parts are 1 high around the same middle, so their upper sides lie in one plane at y =
    // 0.5. The later one is lifted a little where they overlap and differ in colour. The last case
    // spans x 1 to 1.5 and just meets the red one's side at 1.
    const Case cases[] = {
        {R"("size": [0.5, 1, 0.5], "color": "#0000ff")", true},
        {R"("size": [3, 1, 0.5], "color": "#0000ff")", true},
        {R"("shape": "Cylinder", "size": [0.5, 1, 0.5], "color": "#0000ff")", true},
        {R"("size": [0.5, 1, 0.5], "color": "#ff0000")", false},                            // looks the same
        {R"("size": [0.5, 1, 0.5], "color": "#0000ff", "position": [1.25, 0, 0])", false},  // only touches it
    };
    for (const Case& one : cases) {
        auto mesh = Built(std::string(R"([{"size": [2, 1, 2], "color": "#ff0000"}, {)") + one.second + "}]");
        float height = 0;
        for (const Mesh::Vertex& vertex : mesh->vertices) height = std::max(height, vertex.position.y);
        // What a depth of 24 bits can tell apart over ten metres.
        EXPECT_EQ(height > 0.50012f, one.rises) << one.second << ": " << height;
        // The lift must stay too small to notice, below 3 millimetres.
        EXPECT_LT(height, 0.503f) << one.second;
    }
}

TEST_F(ModelTest, PartsSortIntoSlotsAndSeeThroughOnes) {
    auto mesh = Built(R"([{"color": "#ff0000"}, {"color": "#00ff0080"}, {"slot": 2}, {"color": "#0000ff"}])");
    // Red and blue share a part, as both are opaque and in the same slot; the half transparent one
    // and the one in slot 2 get their own.
    ASSERT_EQ(mesh->parts.size(), 3u);
    // Counts up to the highest slot in use: slot 1 is empty and included.
    EXPECT_EQ(mesh->SlotCount(), 3);
    int covered = 0;
    for (const Mesh::Part& part : mesh->parts) {
        // The parts must follow each other without gap or overlap and together cover the whole
        // index list.
        EXPECT_EQ(part.first, covered);
        covered += part.count;
        if (part.transparent) EXPECT_EQ(part.count, 36);
        // Parts count in indices, three for each triangle.
        EXPECT_EQ(mesh->SlotOfTriangle(part.first / 3), part.slot);
    }
    EXPECT_EQ(covered, int(mesh->indices.size()));
}

TEST_F(ModelTest, ColoursOfAModelInsideCanBeReplaced) {
    auto inner = std::make_shared<Model>();
    inner->colors["wall"] = "#ff0000";
    inner->parts.resize(1);
    inner->parts[0].color = "wall";
    Model outer;
    outer.colors["paint"] = "#0000ff";
    outer.grounding = 0;
    outer.parts.resize(2);
    for (ModelPart& part : outer.parts) part.model = Asset<Model>(inner);
    // The inner model's "wall" is mapped to a name that is looked up in the outer model. The first
    // part has no such entry and keeps the inner red.
    outer.parts[1].colors["wall"] = "paint";
    const Mesh& mesh = *outer.GetMesh();
    EXPECT_EQ(mesh.vertices.front().color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(mesh.vertices.back().color, (Color{0, 0, 1, 1}));
}

TEST_F(ModelTest, MistakesAreNamedAndTheRestIsBuilt) {
    log::Capture log;
    auto mesh = Built(R"([{"color": "brik"}, {"color": "brick dark"}])");
    EXPECT_TRUE(log.Has("brik"));
    // The box with the unknown colour is built nevertheless: 2 * 36 indices.
    EXPECT_EQ(mesh->indices.size(), 72u);

    auto self = std::make_shared<Model>();
    self->parts.resize(1);
    // A model that contains itself would be followed forever; GetMesh has to notice, log it and
    // return.
    self->parts[0].model = Asset<Model>(self);
    self->GetMesh();
    EXPECT_TRUE(log.Has("never end"));
    // Breaks the circle of the model holding itself, so that it can be freed.
    self->parts.clear();
}

TEST_F(ModelTest, SlotsTakeMaterialsAndColours) {
    Ref<ModelRenderer> renderer = Make<ModelRenderer>("Screen");
    auto model = std::make_shared<Model>();
    model->parts.resize(2);
    model->parts[1].slot = 1;
    renderer->SetModel(Asset<Model>(model));
    auto red = std::make_shared<Material>();
    red->color = Paint(1, 0, 0);
    renderer->SetMaterial(1, Asset<Material>(red));
    renderer->SetMaterial(2, Asset<Material>(red));  // there is none
    // The model has slots 0 and 1, so setting slot 2 changes nothing and doesn't lengthen the
    // list.
    EXPECT_EQ(renderer->materials.size(), 2u);
    EXPECT_FALSE(renderer->GetMaterial(0));
    EXPECT_EQ(renderer->SlotColor(1), (Color{1, 0, 0, 1}));
    renderer->SetSlotColor(1, Color{0, 1, 0, 1});
    EXPECT_EQ(renderer->SlotColor(1), (Color{0, 1, 0, 1}));
    // An empty value removes the slot's own colour, and the material's shows again.
    renderer->SetSlotColor(1, {});
    EXPECT_EQ(renderer->SlotColor(1), (Color{1, 0, 0, 1}));
}

}  // namespace
