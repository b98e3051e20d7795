#include "TestWorld.h"
#include "engine/render/Model.h"
#include "engine/render/ModelPicture.h"

using IconTest = TestWorld;

/// Writing on a model must read on its icon as it does in the world, where +X lies left of who looks at the front.
TEST_F(IconTest, AModelIsNotMirrored) {
    Model model;
    model.grounding = 0;
    ModelPart red, blue;
    red.position = Vec3(0.5f, 0, 0);
    red.color = "#ff0000";
    blue.position = Vec3(-0.5f, 0, 0);
    blue.color = "#0000ff";
    model.parts = {red, blue};
    Picture icon = DrawModelPicture(*model.GetMesh(), 64);
    auto share = [&](int fromX, int channel) {
        int sum = 0;
        for (int y = 0; y < 64; ++y) {
            for (int x = fromX; x < fromX + 20; ++x) {
                if (icon.At(x, y)[channel] > 100 && icon.At(x, y)[2 - channel] < 60) ++sum;
            }
        }
        return sum;
    };
    EXPECT_GT(share(0, 0), share(0, 2)) << "red at the left";
    EXPECT_GT(share(44, 2), share(44, 0)) << "blue at the right";
    EXPECT_EQ(icon.At(0, 0)[3], 0) << "nothing behind it";
}
