/*
 * Paints an overlay while redrawing few of its triangles. The screen is split into square cells,
 * and Mark hashes into each what is painted there. Draw compares these marks with those of the
 * last frame: cells that stayed the same come from the texture kept_, which is repainted only
 * where its mark is out of date, and the triangles of changing cells are cut to them and drawn
 * directly. Cover turns cells into rectangles for both ways, and cells with mark 0 cost no
 * drawing.
 */
#include "engine/render/ScreenLayer.h"

#include <algorithm>
#include <cstring>

#include <glm/common.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Gpu.h"

namespace engine {

namespace {

constexpr int kCell = 32;  // pixels

// The result depends on the order of the calls, so the same triangles painted in another order
// give another mark. That is needed, as blending depends on order too. The shift binds tighter
// than the xor.
uint64_t Mix(uint64_t mark, uint64_t next) {
    mark = (mark ^ next) * 0x9e3779b97f4a7c15;
    return mark ^ mark >> 29;
}

// Takes the bits as they are, without rounding, so that even the smallest move of a corner changes
// the mark.
uint64_t Bits(float a, float b) {
    uint32_t bits[2];
    std::memcpy(&bits[0], &a, 4);
    std::memcpy(&bits[1], &b, 4);
    return uint64_t(bits[0]) << 32 | bits[1];
}

struct Reach {
    Vec2 low, high;
};
Reach ReachOf(const Painter::Vertex& a, const Painter::Vertex& b, const Painter::Vertex& c) {
    Vec2 p(a.position), q(b.position), r(c.position);
    return {glm::min(p, glm::min(q, r)), glm::max(p, glm::max(q, r))};
}

}  // namespace

void ScreenLayer::Mark(const Gpu& gpu, const Painter& painter) {
    for (const Painter::Batch& batch : painter.batches_) {
        uint64_t look = gpu.StateOf(batch.texture.get());
        // What can't be told apart from the last frame counts as new.
        if (!look) look = ++odd_;
        look = Mix(look, batch.additive);
        Vec2 from(0), to(width_, height_);
        if (batch.clip) {
            from = glm::max(from, Vec2(*batch.clip) - 1.f);
            to = glm::min(to, Vec2(batch.clip->z, batch.clip->w) + 1.f);
            // The clip belongs to the mark: when it moves, the pixels change though the triangles
            // stay the same.
            look = Mix(Mix(look, Bits(batch.clip->x, batch.clip->y)), Bits(batch.clip->z, batch.clip->w));
        }
        for (int i = batch.first; i + 2 < batch.first + batch.count; i += 3) {
            const Painter::Vertex* corners[3];
            for (int k = 0; k < 3; ++k) corners[k] = &painter.vertices_[painter.indices_[size_t(i + k)]];
            Reach reach = ReachOf(*corners[0], *corners[1], *corners[2]);
            Vec2 low = glm::max(reach.low, from), high = glm::min(reach.high, to);
            // Leaves out triangles outside the clip or without width or height. Written as a
            // negation, it also drops NaN, which must not reach the casts to int below.
            if (!(low.x < high.x && low.y < high.y)) continue;
            uint64_t mark = look;
            for (const Painter::Vertex* corner : corners) {
                mark = Mix(mark, Bits(corner->position.x, corner->position.y));
                mark = Mix(mark, Bits(corner->uv.x, corner->uv.y) + corner->color);
            }
            // An edge that lies exactly on the border of the screen would give one cell too many:
            // with a width of 64, 64 / 32 is 2, but the last column is 1.
            int right = std::min(int(high.x) / kCell, columns_ - 1), top = std::min(int(high.y) / kCell, rows_ - 1);
            for (int y = int(low.y) / kCell; y <= top; ++y) {
                for (int x = int(low.x) / kCell; x <= right; ++x) {
                    uint64_t& now = cells_[size_t(y * columns_ + x)].now;
                    // The lowest bit is always set, because 0 stands for a cell where nothing is
                    // painted.
                    now = Mix(now, mark) | 1;
                }
            }
        }
    }
}

// Takes runs of cells row by row and puts a run under an area that ended just above with the same
// left and right. Cells 2 to 4 in rows 0 and 1 become the one area {2, 0, 5, 2}; right and high
// are exclusive. No cell is in two areas, so nothing is blended twice.
template <class Is>
std::vector<ScreenLayer::Area> ScreenLayer::Cover(Is is) const {
    std::vector<Area> areas;
    for (int y = 0; y < rows_; ++y) {
        for (int x = 0; x < columns_; ++x) {
            if (!is(cells_[size_t(y * columns_ + x)])) continue;
            int left = x;
            while (x + 1 < columns_ && is(cells_[size_t(y * columns_ + x + 1)])) ++x;
            auto below = std::ranges::find_if(areas, [&](const Area& one) { return one.high == y && one.left == left && one.right == x + 1; });
            if (below != areas.end()) {
                ++below->high;
            } else {
                areas.push_back({left, y, x + 1, y + 1});
            }
        }
    }
    return areas;
}

// Cells at the right and upper border may stick out of the screen: at a width of 100 the last
// column covers only 96 to 100.
Vec4 ScreenLayer::Pixels(const Area& area) const {
    return {area.left * kCell, area.low * kCell, std::min(area.right * kCell, width_), std::min(area.high * kCell, height_)};
}

void ScreenLayer::Cut(const Painter& from, const std::vector<Area>& areas, Painter& to) const {
    // Where each corner went in the new painter, ~0u for not copied yet. Triangles and areas that
    // share a corner then share the copy.
    std::vector<uint32_t> places(from.vertices_.size(), ~0u);
    for (const Area& area : areas) {
        Vec4 inside = Pixels(area);
        // Batches keep their order within an area, which blending needs. The order of the areas
        // doesn't matter, as they don't overlap.
        for (const Painter::Batch& batch : from.batches_) {
            Painter::Batch part = batch;
            // A triangle that touches two areas is added for both, and the clip lets each copy
            // paint only its own part.
            part.clip = inside;
            if (batch.clip) {
                Vec4 clip = *batch.clip;
                part.clip = Vec4(glm::max(Vec2(clip), Vec2(inside)), glm::min(Vec2(clip.z, clip.w), Vec2(inside.z, inside.w)));
                if (part.clip->x >= part.clip->z || part.clip->y >= part.clip->w) continue;
            }
            part.first = int(to.indices_.size());
            for (int i = batch.first; i + 2 < batch.first + batch.count; i += 3) {
                const uint32_t* corners = &from.indices_[size_t(i)];
                Reach reach = ReachOf(from.vertices_[corners[0]], from.vertices_[corners[1]], from.vertices_[corners[2]]);
                if (reach.low.x > inside.z || reach.low.y > inside.w || reach.high.x < inside.x || reach.high.y < inside.y) continue;
                for (int k = 0; k < 3; ++k) {
                    uint32_t& place = places[corners[k]];
                    if (place == ~0u) {
                        place = uint32_t(to.vertices_.size());
                        to.vertices_.push_back(from.vertices_[corners[k]]);
                    }
                    to.indices_.push_back(place);
                }
            }
            part.count = int(to.indices_.size()) - part.first;
            if (part.count) to.batches_.push_back(std::move(part));
        }
    }
}

void ScreenLayer::Draw(Gpu& gpu, const Painter& painter, int width, int height) {
    if (generation_ != gpu.Generation() || width != width_ || height != height_) {
        generation_ = gpu.Generation();
        width_ = width;
        height_ = height;
        columns_ = (width + kCell - 1) / kCell;
        rows_ = (height + kCell - 1) / kCell;
        // New cells have kept at 0, so every cell that rests later counts as stale and gets
        // painted into the new, still undefined texture.
        cells_.assign(size_t(columns_ * rows_), {});
        kept_ = Texture::CreateTarget(width, height);
        kept_->smooth = false;
    }
    // Has to come before Mark, which mixes into now and needs it to start from 0.
    for (Cell& cell : cells_) {
        cell.before = cell.now;
        cell.now = 0;
    }
    Mark(gpu, painter);

    const Mat4 flat = glm::ortho(0.f, float(width), 0.f, float(height), -1000.f, 1000.f);
    const Vec2 size(width, height);
    glDisable(GL_DEPTH_TEST);
    glViewport(0, 0, width, height);
    // Something new is drawn directly in its first frame, painted into the kept picture in the
    // second and only laid over from the third. What changes each frame never gets here. If a cell
    // returns to the look that is still kept, it needs no repainting.
    std::vector<Area> stale = Cover([](const Cell& cell) { return cell.now && cell.Rests() && cell.kept != cell.now; });
    if (!stale.empty()) {
        glBindFramebuffer(GL_FRAMEBUFFER, gpu.TargetOf(*kept_).framebuffer);
        glClearColor(0, 0, 0, 0);
        // glClear heeds the scissor, so the pictures of the other cells survive.
        glEnable(GL_SCISSOR_TEST);
        for (const Area& area : stale) {
            Vec4 inside = Pixels(area);
            glScissor(int(inside.x), int(inside.y), int(inside.z - inside.x), int(inside.w - inside.y));
            glClear(GL_COLOR_BUFFER_BIT);
        }
        glDisable(GL_SCISSOR_TEST);
        Painter fresh;
        Cut(painter, stale, fresh);
        gpu.Draw(fresh, flat, size, false);
        for (Cell& cell : cells_) {
            // Resting cells that weren't stale already have this value, so it is enough to test
            // for rest.
            if (cell.now && cell.Rests()) cell.kept = cell.now;
        }
    }
    Painter shown;
    shown.SetTexture(kept_);
    for (const Area& area : Cover([](const Cell& cell) { return cell.now && cell.Rests(); })) {
        Vec4 to = Pixels(area), uv = to / Vec4(size, size);
        shown.Rectangle({to.x, to.y}, {to.z, to.w}, ~0u, {uv.x, uv.w, uv.z, uv.y});
    }
    // Goes into the same painter as the kept rectangles. The two sets of cells are disjoint, so it
    // doesn't matter which is drawn first.
    Cut(painter, Cover([](const Cell& cell) { return cell.now && !cell.Rests(); }), shown);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    gpu.Draw(shown, flat, size, false);
}

}  // namespace engine
