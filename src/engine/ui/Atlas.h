// Large textures shared by all letters and small pictures of the user interface, so that a whole canvas can be
// drawn at once.
#pragma once

#include <memory>

#include "engine/Math.h"

namespace engine {

class Texture;
struct Picture;

class Atlas {
  public:
    static constexpr int kPageSize = 2048;
    /// Larger pictures should have a texture of their own.
    static constexpr int kLargest = 512;

    struct Place {
        std::shared_ptr<Texture> texture;
        Vec2 min{0}, max{0};  ///< shares of the texture: upper left and lower right
    };
    static Place Add(const Picture& picture);

    /// Every page is white here, for shapes in one colour.
    static constexpr Vec2 kWhite{2.f / kPageSize, 2.f / kPageSize};
    static bool IsPage(const Texture* texture);
    static const std::shared_ptr<Texture>& AnyPage();
};

}  // namespace engine
