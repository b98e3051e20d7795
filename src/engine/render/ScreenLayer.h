// What is painted over the finished picture. Buttons, texts and panels rest most of the time: what does is kept as a
// picture and laid over the screen in a few rectangles, in place of thousands of small triangles each frame.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/render/Painter.h"

namespace engine {

class Gpu;

class ScreenLayer {
  public:
    /// Draws to the screen. The result is the same as that of drawing all triangles.
    void Draw(Gpu& gpu, const Painter& painter, int width, int height);

  private:
    /// A small square of the screen, with marks of all that is painted there; 0 is nothing.
    struct Cell {
        uint64_t now = 0, before = 0;  ///< in this frame and the last one
        uint64_t kept = 0;             ///< in the kept picture
        bool Rests() const { return now == before; }
    };
    struct Area {
        int left, low, right, high;  ///< in cells
    };
    void Mark(const Gpu& gpu, const Painter& painter);
    /// Rectangles that cover just the cells for which `is` holds.
    template <class Is>
    std::vector<Area> Cover(Is is) const;
    Vec4 Pixels(const Area& area) const;  ///< left, low, right, high
    /// Adds the triangles that touch the areas, cut off at their edges.
    void Cut(const Painter& from, const std::vector<Area>& areas, Painter& to) const;

    int width_ = 0, height_ = 0, columns_ = 0, rows_ = 0;
    uint64_t generation_ = 0, odd_ = 0;
    std::vector<Cell> cells_;
    std::shared_ptr<Texture> kept_;
};

}  // namespace engine
