// What is hidden by walls, and what only nearly is.
#include <glm/gtc/matrix_transform.hpp>

#include <gtest/gtest.h>

#include "engine/render/Cover.h"

namespace {

using namespace engine;

Mat4 Box(Vec3 middle, Vec3 size) { return glm::scale(glm::translate(Mat4(1), middle), size); }

TEST(CoverTest, OnlyWhatLiesWhollyBehindWallsIsHidden) {
    // From the zero point towards -z; two walls side by side, and one that the eye nearly touches.
    Cover cover;
    cover.Begin(glm::perspective(1.f, 16 / 9.f, 0.05f, 500.f), Vec3(0));
    EXPECT_FALSE(cover.Hides({0, 0, -20}, Vec3(1))) << "no walls yet";
    cover.Add(Box({-2, 0, -10}, {4, 4, 0.2f}));
    cover.Add(Box({2, 0, -10}, {4, 4, 0.2f}));
    cover.Add(Box({0, -1, 0}, {100, 0.2f, 100}));  // a floor that goes on behind the eye
    const struct {
        const char* what;
        Vec3 middle, half;
        bool hidden;
    } cases[] = {{"behind the seam", {0, 0, -20}, Vec3(1), true},
                 {"before the wall", {0, 0, -5}, Vec3(0.5f), false},
                 {"a picture on the wall", {1, 0, -9.89f}, {0.5f, 0.5f, 0.01f}, false},
                 {"a picture on its back", {1, 0, -10.2f}, {0.5f, 0.5f, 0.01f}, true},
                 {"beside it", {12, 0, -20}, Vec3(1), false},
                 {"looking out above", {0, 3.2f, -20}, Vec3(1), false},
                 {"through the wall", {0, 0, -10}, {0.2f, 0.2f, 3}, false},
                 {"below the floor", {0, -3, -8}, Vec3(1), true},
                 {"around the eye", {0, 0, 0}, Vec3(3), false}};
    for (const auto& one : cases) EXPECT_EQ(cover.Hides(one.middle, one.half), one.hidden) << one.what;
}

}  // namespace
