// The town is planted around its buildings.
#include "TestWorld.h"
#include "engine/render/Mesh.h"
#include "engine/render/ModelRenderer.h"
#include "engine/render/Room.h"

using PlantsTest = TestWorld;

TEST_F(PlantsTest, NoneGrowsIndoors) {
    ASSERT_TRUE(world().LoadScene("Town"));
    const std::vector<Ref<Room>> rooms = world().FindAll<Room>(true);
    int seen = 0;
    for (const Ref<ModelRenderer>& plant : world().FindAll<ModelRenderer>(true)) {
        const std::string model = plant->model.Path();
        const char* const kinds[] = {"lawns", "bush", "banana", "frangipani", "tree_mango", "tree_palm"};
        // The whole path has to match, so a model whose name merely begins with one of these kinds
        // is not looked at.
        if (std::ranges::none_of(kinds, [&](const char* kind) { return model == std::string("models/town/") + kind; })) continue;
        ++seen;
        for (const Mesh::Vertex& vertex : plant->GetMesh()->vertices) {
            const Vec3 at = plant->object()->ToWorld(vertex.position);
            auto room = std::ranges::find_if(rooms, [&](const Ref<Room>& one) {
                const Bounds inside = one->WorldBounds();
                // Points up to 0.1 above the room's lowest height are let through: with a floor at
                // 0.2, a blade at 0.25 passes and one at 0.35 counts as indoors.
                return inside.Contains(at) && at.y > inside.low.y + 0.1f;
            });
            if (room == rooms.end()) continue;
            ADD_FAILURE() << plant->object()->PathName() << " grows in " << (*room)->object()->PathName() << " at " << at.x << ", " << at.z;
            // One bad vertex is enough, so each plant is reported once at most.
            break;
        }
    }
    // If the model paths changed, nothing would match and the loop would find no fault; this count
    // catches that.
    EXPECT_GT(seen, 50);
}
