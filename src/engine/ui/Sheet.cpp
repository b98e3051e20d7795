/*
 * Turns boxes, borders, shadows, pictures and letters into textured triangles and keeps them until
 * Clear. A shape first collects corners_ and triangles_ in the space of its rectangle; Emit then
 * applies grey and tint, places the corners with the matrix, cuts them at clip and sides, and
 * appends them to vertices_ and indices_. Runs group neighbouring shapes of one texture, and
 * PaintWith hands them on in the order drawn. Matrix, tint, clip and sides are read during each
 * shape, so they must be set before it.
 */
#include "engine/ui/Sheet.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/ui/Atlas.h"

namespace engine {

namespace {

Color Tinted(const Color& a, const Color& b) {
    return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}

/// Faded towards a warm light grey, as things that can't be used are.
Color Greyed(const Color& color, float share) {
    float light = 0.35f + 0.5f * (color.r * 0.3f + color.g * 0.59f + color.b * 0.11f);
    return Lerp(color, {light, light * 0.98f, light, color.a}, share);
}

Color Opaque(const Color& color, float share) {
    return {color.r, color.g, color.b, color.a * share};
}

uint32_t Pack(const Color& color) {
    auto part = [](float v) { return std::clamp(v, 0.f, 1.f); };
    return PackColor({part(color.r), part(color.g), part(color.b), part(color.a)});
}

}  // namespace

float Sheet::Pixels() const {
    // The length of the first column is the scale along x, whatever the rotation. The floor keeps
    // divisions by Pixels() finite when a rectangle is scaled to nothing.
    return canvasPixels * std::max(glm::length(Vec2(matrix[0])), 1e-4f);
}

float Sheet::DrawnPixels() const {
    float scale = std::max(glm::length(Vec2(matrix[0])), 1e-3f);
    // Within a third of its own size a thing is taken to be growing or shrinking for a moment.
    if (scale > 0.7f && scale < 1.34f) return canvasPixels;
    // Rounds the scale up to the next half power of two, so only few sizes occur: 1.5 becomes 2,
    // and 3 becomes 4. The 0.01 keeps a scale that lies on a step, such as 0.5, from slipping to
    // the next.
    return canvasPixels * std::exp2(std::ceil(std::log2(scale) * 2 - 0.01f) / 2);
}

int Sheet::StepsFor(float radius) const {
    if (radius <= 0) return 1;
    // Steps for a quarter circle grow with the root of the radius in pixels: 16 pixels give 6, 100
    // give 14.
    return std::clamp(int(std::sqrt(radius * Pixels()) * 1.3f) + 1, 2, 24);
}

/// Points around the box grown by so much, counter-clockwise; as many for every amount of growth.
void Sheet::Contour(std::vector<Vec2>& points, const Box& box, float radius, float grown, int steps) const {
    points.clear();
    const Vec2 half = box.Size() * 0.5f, middle = (box.min + box.max) * 0.5f;
    const Vec2 outer = glm::max(half + grown, Vec2(0));
    // Shrinking may use up the radius or the whole box: the outer half size stops at 0 and the
    // rounding stays within it, so the outline collapses instead of turning inside out.
    const float round = std::clamp(radius + grown, 0.f, std::min(outer.x, outer.y));
    const Vec2 inner = outer - round;
    const Vec2 corners[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    for (int corner = 0; corner < 4; ++corner) {
        for (int i = 0; i <= steps; ++i) {
            // Each corner covers the next 90 degrees, and the straight edges arise between the
            // last point of one corner and the first of the next. With 2 steps that makes 12
            // points.
            float angle = (float(corner) + float(i) / float(steps)) * kPi / 2;
            points.push_back(middle + corners[corner] * inner +
                             Vec2(std::cos(angle), std::sin(angle)) * round);
        }
    }
}

void Sheet::Strip(const std::vector<Vec2>& from, const std::vector<Vec2>& to, const Look& look,
                  float alphaFrom, float alphaTo) {
    const uint32_t first = uint32_t(corners_.size()), count = uint32_t(from.size());
    for (uint32_t i = 0; i < count; ++i) {
        corners_.push_back(look(from[i], alphaFrom));
        corners_.push_back(look(to[i], alphaTo));
    }
    for (uint32_t i = 0; i < count; ++i) {
        // Corners alternate between the rings, so even offsets belong to the first ring and odd
        // ones to the second; the remainder joins the last pair to the first. Both rings must have
        // equally many points.
        uint32_t a = first + i * 2, b = first + (i + 1) % count * 2;
        triangles_.insert(triangles_.end(), {a, b, a + 1, b, b + 1, a + 1});
    }
}

void Sheet::FillWith(const Box& box, float radius, const Look& look) {
    if (box.min.x >= box.max.x || box.min.y >= box.max.y) return;
    radius = std::min(radius, std::min(box.Size().x, box.Size().y) * 0.5f);
    // Half a pixel in the rectangle's units. The rings lie this far inside and outside the
    // outline, so alpha falls from 1 to 0 across one pixel.
    const float soft = 0.5f / Pixels();
    const int steps = StepsFor(radius);
    Contour(ringA_, box, radius, -soft, steps);
    Contour(ringB_, box, radius, soft, steps);
    const uint32_t middle = uint32_t(corners_.size()), count = uint32_t(ringA_.size());
    corners_.push_back(look((box.min + box.max) * 0.5f, 1));
    for (Vec2 point : ringA_) corners_.push_back(look(point, 1));
    for (uint32_t i = 0; i < count; ++i) {
        triangles_.insert(triangles_.end(), {middle, middle + 1 + i, middle + 1 + (i + 1) % count});
    }
    Strip(ringA_, ringB_, look, 1, 0);
}

void Sheet::Fill(const Box& box, float radius, const Color& top, const Color& bottom) {
    if (top.a <= 0 && bottom.a <= 0) return;
    const float height = std::max(box.Size().y, 1e-4f);
    FillWith(box, radius, [&](Vec2 at, float alpha) {
        float share = std::clamp((at.y - box.min.y) / height, 0.f, 1.f);
        return Corner{at, Atlas::kWhite, Opaque(Lerp(bottom, top, share), alpha)};
    });
    Emit(nullptr);
}

void Sheet::Border(const Box& box, float radius, float width, const Color& color) {
    if (width <= 0 || color.a <= 0) return;
    radius = std::min(radius, std::min(box.Size().x, box.Size().y) * 0.5f);
    const float soft = 0.5f / Pixels();
    const int steps = StepsFor(radius);
    auto look = [&](Vec2 at, float alpha) { return Corner{at, Atlas::kWhite, Opaque(color, alpha)}; };
    // Four rings give three strips: fading in, solid, fading out. A width of 3 at one pixel per
    // unit puts them at 0.5, -0.5, -2.5 and -3.5.
    const float growth[] = {soft, -soft, -width + soft, -width - soft};
    const float alpha[] = {0, 1, 1, 0};
    for (int i = 0; i < 3; ++i) {
        Contour(ringA_, box, radius, growth[i], steps);
        Contour(ringB_, box, radius, growth[i + 1], steps);
        Strip(ringA_, ringB_, look, alpha[i], alpha[i + 1]);
    }
    Emit(nullptr);
}

void Sheet::Shadow(const Box& box, float radius, float softness, float cover, const Color& color) {
    if (color.a <= 0) return;
    radius = std::min(radius, std::min(box.Size().x, box.Size().y) * 0.5f);
    const int steps = StepsFor(radius + softness);
    auto look = [&](Vec2 at, float alpha) { return Corner{at, Atlas::kWhite, Opaque(color, alpha)}; };
    constexpr int kRings = 6;
    // Half of the fading lies within the outline, as with the shadow of a wide lamp.
    Contour(ringA_, box, radius, -std::max(cover, softness * 0.5f), steps);
    float alphaA = 1;
    for (int i = 0; i <= kRings; ++i) {
        float share = float(i) / kRings;
        // Falls smoothly from 1 to 0, with 0.5 halfway. The rings run from half the softness
        // inside the outline to the full softness outside; at share 1/3 a ring lies on the outline
        // with alpha about 0.74.
        float alphaB = (1 - share) * (1 - share) * (1 + 2 * share);
        Contour(ringB_, box, radius, softness * (share * 1.5f - 0.5f), steps);
        Strip(ringA_, ringB_, look, alphaA, alphaB);
        std::swap(ringA_, ringB_);
        alphaA = alphaB;
    }
    Emit(nullptr);
}

void Sheet::Picture(const std::shared_ptr<Texture>& texture, const Box& box, Vec2 uvMin, Vec2 uvMax,
                    const Color& color, float radius) {
    if (!texture || color.a <= 0) return;
    // Emit greys only the corner colours, not the texture's own pixels, so pictures also lose up
    // to half of their alpha.
    const float clear = 1 - grey * 0.5f;
    const Vec2 size = glm::max(box.Size(), Vec2(1e-4f));
    auto look = [&](Vec2 at, float alpha) {
        Vec2 share = glm::clamp((at - box.min) / size, Vec2(0), Vec2(1));
        // Texture rows count downwards while y grows upwards, hence 1 - share.y. The clamp keeps
        // the soft rim from reading beyond the chosen part of the texture.
        return Corner{at, glm::mix(uvMin, uvMax, Vec2(share.x, 1 - share.y)), Opaque(color, alpha * clear)};
    };
    if (radius > 0) {
        FillWith(box, radius, look);
    } else {
        const uint32_t first = uint32_t(corners_.size());
        for (Vec2 at : {box.min, Vec2(box.min.x, box.max.y), box.max, Vec2(box.max.x, box.min.y)}) {
            corners_.push_back(look(at, 1));
        }
        triangles_.insert(triangles_.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    Emit(texture);
}

void Sheet::Letter(const Font::Glyph& glyph, int pixels, Vec2 pen, float size, const Color& color,
                   bool slanted) {
    if (!glyph.texture || color.a <= 0) return;
    const float unit = size / float(pixels);  // units for a pixel of the drawn letter
    const bool upright = matrix[0].y == 0 && matrix[0].z == 0;
    if (snaps && upright) {
        Vec2 onScreen = Vec2(matrix * Vec4(pen, 0, 1)) * canvasPixels + pixelOffset;
        // Only the pen moves to a whole pixel, so the letter keeps its size. A pen at 10.3 on the
        // screen moves by -0.3 pixels, which is -0.15 units at 2 pixels per unit.
        pen += (glm::round(onScreen) - onScreen) / Pixels();
    }
    const Vec2 min = pen + glyph.min * unit, max = pen + glyph.max * unit;
    const float lean = slanted ? 0.2f : 0;
    auto corner = [&](float x, float y, float u, float v) {
        corners_.push_back({{x + (y - pen.y) * lean, y}, {u, v}, color});
    };
    const uint32_t first = uint32_t(corners_.size());
    corner(min.x, min.y, glyph.uvMin.x, glyph.uvMax.y);
    corner(min.x, max.y, glyph.uvMin.x, glyph.uvMin.y);
    corner(max.x, max.y, glyph.uvMax.x, glyph.uvMin.y);
    corner(max.x, min.y, glyph.uvMax.x, glyph.uvMax.y);
    triangles_.insert(triangles_.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    Emit(glyph.texture);
}

// --- collecting

void Sheet::Clear() {
    vertices_.clear();
    indices_.clear();
    runs_.clear();
}

std::shared_ptr<Texture> Sheet::Plain() const {
    // Any page of the atlas is white somewhere: the one in use costs no change of texture.
    if (!runs_.empty() && Atlas::IsPage(runs_.back().texture.get())) return runs_.back().texture;
    return Atlas::AnyPage();
}

Sheet::Run& Sheet::RunFor(const std::shared_ptr<Texture>& texture, size_t moreVertices) {
    // Only the last run can be continued, which keeps the painting order. Indices have 16 bits and
    // count from the run's first vertex, so a run that holds 65530 vertices takes 5 more but not
    // 10.
    if (runs_.empty() || runs_.back().texture != texture ||
        vertices_.size() + moreVertices - runs_.back().firstVertex > 0xffff) {
        runs_.push_back({texture, uint32_t(vertices_.size()), uint32_t(indices_.size()), 0});
    }
    return runs_.back();
}

void Sheet::Emit(std::shared_ptr<Texture> texture) {
    if (!texture) texture = Plain();
    for (Corner& corner : corners_) {
        if (grey > 0) corner.color = Greyed(corner.color, grey);
        corner.color = Tinted(corner.color, tint);
    }
    bool cuts = !sides.empty();
    bool seen = true;
    if (clip) {
        // The bounds in the canvas sort out the simple cases: what lies wholly outside is dropped,
        // and what lies wholly inside is copied uncut unless there are sides.
        Vec2 min(1e9f), max(-1e9f);
        for (const Corner& corner : corners_) {
            Vec2 at(matrix * Vec4(corner.at, 0, 1));
            min = glm::min(min, at);
            max = glm::max(max, at);
        }
        seen = min.x < clip->max.x && min.y < clip->max.y && max.x > clip->min.x && max.y > clip->min.y;
        cuts |= min.x < clip->min.x || min.y < clip->min.y || max.x > clip->max.x || max.y > clip->max.y;
    }
    if (seen && !cuts) {
        Run& run = RunFor(texture, corners_.size());
        const uint32_t first = uint32_t(vertices_.size()) - run.firstVertex;
        for (const Corner& corner : corners_) {
            vertices_.push_back({Vec3(matrix * Vec4(corner.at, 0, 1)), corner.uv, Pack(corner.color)});
        }
        for (uint32_t index : triangles_) indices_.push_back(uint16_t(first + index));
        run.indices += uint32_t(triangles_.size());
    } else if (seen) {
        for (size_t i = 0; i + 2 < triangles_.size(); i += 3) {
            // A triangle has 3 corners and each cutting line adds at most one: with the clip's 4
            // lines, 16 leaves room for 9 sides.
            Run& run = RunFor(texture, 16);
            Cut(run, corners_[triangles_[i]], corners_[triangles_[i + 1]], corners_[triangles_[i + 2]]);
            // Cut adds a varying number of indices, maybe none, so the count is taken from the end
            // of the list.
            run.indices = uint32_t(indices_.size()) - run.firstIndex;
        }
    }
    // Emptied even when nothing was seen, or the next shape would carry these corners along.
    corners_.clear();
    triangles_.clear();
}

/// Keeps the part of a triangle that lies within all sides and within the clip.
void Sheet::Cut(const Run& run, const Corner& a, const Corner& b, const Corner& c) {
    struct Point {
        Corner corner;
        Vec3 placed;
    };
    std::vector<Point> shape, next;
    for (const Corner* one : {&a, &b, &c}) shape.push_back({*one, Vec3(matrix * Vec4(one->at, 0, 1))});
    auto keep = [&](auto&& depth) {  // how far inside a point lies
        next.clear();
        for (size_t i = 0; i < shape.size(); ++i) {
            const Point &p = shape[i], &q = shape[(i + 1) % shape.size()];
            float dp = depth(p), dq = depth(q);
            if (dp >= 0) next.push_back(p);
            if ((dp < 0) != (dq < 0)) {
                // Depths 3 and -1 put the new point at 3/4 of the way. Exactly one of the two is
                // negative here, so the difference is never 0.
                float share = dp / (dp - dq);
                next.push_back(
                    {{glm::mix(p.corner.at, q.corner.at, share), glm::mix(p.corner.uv, q.corner.uv, share),
                      Lerp(p.corner.color, q.corner.color, share)},
                     glm::mix(p.placed, q.placed, share)});
            }
        }
        std::swap(shape, next);
    };
    for (const Side& side : sides) {
        keep([&](const Point& p) { return glm::dot(p.corner.at, side.normal) - side.distance; });
    }
    if (clip) {
        keep([&](const Point& p) { return p.placed.x - clip->min.x; });
        keep([&](const Point& p) { return clip->max.x - p.placed.x; });
        keep([&](const Point& p) { return p.placed.y - clip->min.y; });
        keep([&](const Point& p) { return clip->max.y - p.placed.y; });
    }
    if (shape.size() < 3) return;
    const uint32_t first = uint32_t(vertices_.size()) - run.firstVertex;
    for (const Point& p : shape) vertices_.push_back({p.placed, p.corner.uv, Pack(p.corner.color)});
    // What is left is convex, so a fan from point 0 fills it: 5 points make 3 triangles.
    for (uint32_t i = 2; i < shape.size(); ++i) {
        for (uint32_t index : {0u, i - 1, i}) indices_.push_back(uint16_t(first + index));
    }
}

void Sheet::PaintWith(Painter& painter) const {
    for (size_t i = 0; i < runs_.size(); ++i) {
        const Run& run = runs_[i];
        // A run's vertices end where the next run's begin. Runs without indices arise from empty
        // shapes or from triangles cut away entirely.
        size_t end = i + 1 < runs_.size() ? runs_[i + 1].firstVertex : vertices_.size();
        if (run.indices == 0) continue;
        painter.SetTexture(run.texture);
        painter.Triangles(vertices_.data() + run.firstVertex, int(end - run.firstVertex),
                          indices_.data() + run.firstIndex, int(run.indices));
    }
}

}  // namespace engine
