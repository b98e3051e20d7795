// What a canvas shows, as triangles that are kept from frame to frame. Graphics draw on it in the space of
// their own rectangle; all edges are soft over one pixel, so that shapes look clean at any size.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Math.h"
#include "engine/render/Painter.h"
#include "engine/ui/Font.h"

namespace engine {

class Texture;

/// Lower left and upper right corner.
struct Box {
    Vec2 min{0}, max{0};
    Vec2 Size() const { return max - min; }
    Box Shrunk(float by) const { return {min + by, max - by}; }
};

class Sheet {
  public:
    // --- set for each rectangle before it draws
    Box area;                   ///< the rectangle in its own space
    Mat4 matrix{1};             ///< from there to the canvas
    Color tint;                 ///< of groups and control states
    float grey = 0;             ///< 1: without colour, and pictures half clear
    std::optional<Box> clip;    ///< in the canvas
    float canvasPixels = 1;     ///< for one unit of the canvas
    Vec2 pixelOffset{0};        ///< of the canvas's middle on the screen, for sharp letters
    bool snaps = true;          ///< letters stand on whole pixels

    /// Pixels of the screen for one unit of the rectangle.
    float Pixels() const;
    /// The same without passing stretches of an animation, to choose the size of letters and pictures by.
    float DrawnPixels() const;

    // --- shapes
    /// Round corners; the colour runs from top to bottom.
    void Fill(const Box& box, float radius, const Color& top, const Color& bottom);
    void Fill(const Box& box, float radius, const Color& color) { Fill(box, radius, color, color); }
    /// A border inside the box.
    void Border(const Box& box, float radius, float width, const Color& color);
    /// A soft rim around the box; nothing deeper below it than `cover`.
    void Shadow(const Box& box, float radius, float softness, float cover, const Color& color);
    /// A part of a texture, from its upper left to its lower right corner as shares.
    void Picture(const std::shared_ptr<Texture>& texture, const Box& box, Vec2 uvMin, Vec2 uvMax, const Color& color,
                 float radius = 0);
    /// A letter whose pen stands there, `size` units high; it was drawn for `pixels`.
    void Letter(const Font::Glyph& glyph, int pixels, Vec2 pen, float size, const Color& color, bool slanted);

    /// What follows is shown only on one side of lines through the rectangle: those points p for which
    /// dot(p, normal) is at least the distance. Empty: everywhere.
    struct Side {
        Vec2 normal;
        float distance;
    };
    std::vector<Side> sides;

    // --- the result
    void Clear();
    bool IsEmpty() const { return vertices_.empty(); }
    void PaintWith(Painter& painter) const;

  private:
    struct Corner {
        Vec2 at;
        Vec2 uv;
        Color color;
    };
    struct Run {
        std::shared_ptr<Texture> texture;
        uint32_t firstVertex, firstIndex, indices;
    };
    using Look = std::function<Corner(Vec2 at, float alpha)>;
    void Contour(std::vector<Vec2>& points, const Box& box, float radius, float grown, int steps) const;
    int StepsFor(float radius) const;
    void Strip(const std::vector<Vec2>& from, const std::vector<Vec2>& to, const Look& look, float alphaFrom,
               float alphaTo);
    void FillWith(const Box& box, float radius, const Look& look);
    void Emit(std::shared_ptr<Texture> texture);  ///< moves what was collected into the result
    std::shared_ptr<Texture> Plain() const;
    Run& RunFor(const std::shared_ptr<Texture>& texture, size_t moreVertices);
    void Cut(const Run& run, const Corner& a, const Corner& b, const Corner& c);

    std::vector<Corner> corners_;    ///< collected
    std::vector<uint32_t> triangles_;
    std::vector<Painter::Vertex> vertices_;
    std::vector<uint16_t> indices_;  ///< counted from the first vertex of their run
    std::vector<Run> runs_;
    std::vector<Vec2> ringA_, ringB_;
};

}  // namespace engine
