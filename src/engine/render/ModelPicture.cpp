/*
 * Draws a mesh into a small picture in memory. DrawModelPicture turns and scales the mesh to fit,
 * and Canvas fills its triangles, with three samples along each side of a pixel. Shrink makes
 * pixels of the samples, and AddRim lays a pale edge behind them. PictureTurns stands apart: it
 * tells whether there is still time for a picture in this frame.
 */
#include "engine/render/ModelPicture.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "engine/Time.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {

constexpr int kSamples = 3;               // along each side of a pixel
constexpr float kRim = 0.022f;            // share of the size
const Color kRimColor{1, 0.98f, 0.94f, 1};

struct Corner {
    Vec3 place;  ///< pixels, and how near it is
    Vec3 normal;
    Vec2 uv;
    Color color;
};

Color Sample(const Picture& picture, Vec2 uv) {
    // Whole turns fall away, so -0.25 reads at 0.75. The clamp catches a product that rounds up to
    // `length`.
    auto wrap = [](float share, int length) {
        return std::clamp(int((share - std::floor(share)) * float(length)), 0, length - 1);
    };
    const uint8_t* pixel = picture.At(wrap(uv.x, picture.width), wrap(uv.y, picture.height));
    return {pixel[0] / 255.f, pixel[1] / 255.f, pixel[2] / 255.f, pixel[3] / 255.f};
}

/// The picture while it is drawn, in samples.
struct Canvas {
    int size;
    std::vector<Vec3> colors;
    std::vector<float> alphas, nearness;

    explicit Canvas(int size)
        : size(size), colors(size_t(size) * size_t(size)), alphas(colors.size()), nearness(colors.size(), -1e30f) {}

    void Fill(const Corner (&corners)[3], const Picture* texture, bool transparent) {
        const Vec3 &a = corners[0].place, &b = corners[1].place, &c = corners[2].place;
        // Twice the area, its sign given by the winding. Dividing by it makes the shares positive
        // inside either way, so triangles turned away are drawn too. Those seen edge-on would
        // divide by almost 0 and are left out.
        float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
        if (std::abs(area) < 1e-6f) return;
        int left = std::max(int(std::min({a.x, b.x, c.x})), 0), right = std::min(int(std::max({a.x, b.x, c.x})) + 1, size);
        int top = std::max(int(std::min({a.y, b.y, c.y})), 0), bottom = std::min(int(std::max({a.y, b.y, c.y})) + 1, size);
        for (int y = top; y < bottom; ++y) {
            for (int x = left; x < right; ++x) {
                float px = float(x) + 0.5f, py = float(y) + 0.5f;
                // The shares of the corners at the middle of the sample; one below 0 means that it
                // lies outside.
                float v = ((px - a.x) * (c.y - a.y) - (py - a.y) * (c.x - a.x)) / area;
                float w = ((b.x - a.x) * (py - a.y) - (b.y - a.y) * (px - a.x)) / area;
                float u = 1 - v - w;
                if (u < 0 || v < 0 || w < 0) continue;
                size_t at = size_t(y) * size_t(size) + size_t(x);
                float near = u * a.z + v * b.z + w * c.z;
                // Larger is nearer. See-through triangles are tested but don't write it, so they
                // don't hide one another and blend in the order of the mesh.
                if (near <= nearness[at]) continue;
                Shade(at, corners, Vec3(u, v, w), texture, transparent);
                if (!transparent) nearness[at] = near;
            }
        }
    }

  private:
    void Shade(size_t at, const Corner (&corners)[3], Vec3 share, const Picture* texture, bool transparent) {
        Vec3 normal(0), color(0);
        Vec2 uv(0);
        float alpha = 0;
        for (int i = 0; i < 3; ++i) {
            const Corner& corner = corners[i];
            normal += corner.normal * share[i];
            color += Vec3(corner.color.r, corner.color.g, corner.color.b) * share[i];
            alpha += corner.color.a * share[i];
            uv += corner.uv * share[i];
        }
        if (texture) {
            Color texel = Sample(*texture, uv);
            if (texel.a < 0.5f) return;
            color *= Vec3(texel.r, texel.g, texel.b);
        }
        static const Vec3 kSun = glm::normalize(Vec3(0.45f, 0.8f, 0.6f));
        normal = glm::normalize(normal);
        // From 0.68 for a face that looks straight down to about 1.18 for one that faces the sun.
        float light = 0.74f + 0.4f * std::max(glm::dot(normal, kSun), 0.f) + 0.06f * normal.y;
        if (!transparent) light = std::max(light, 1 - alpha);  // what is left of 1 glows
        float cover = transparent ? alpha : 1;
        colors[at] = glm::mix(colors[at], glm::min(color * light, Vec3(1)), cover);
        // Layers add up without passing 1: two of 0.5 give 0.75.
        alphas[at] = alphas[at] + (1 - alphas[at]) * cover;
    }
};

/// The share of `size` samples in a row that are covered is what a pixel's alpha is made of.
Picture Shrink(const Canvas& canvas) {
    Picture picture(canvas.size / kSamples, canvas.size / kSamples);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            Vec3 sum(0);
            float alpha = 0;
            for (int i = 0; i < kSamples * kSamples; ++i) {
                size_t at = size_t(y * kSamples + i / kSamples) * size_t(canvas.size) + size_t(x * kSamples + i % kSamples);
                // Weighted by alpha, so that empty samples don't darken the edge. Five opaque ones
                // of nine give an alpha of 142.
                sum += canvas.colors[at] * canvas.alphas[at];
                alpha += canvas.alphas[at];
            }
            if (alpha <= 0) continue;
            sum /= alpha;
            uint8_t* out = picture.At(x, y);
            for (int i = 0; i < 3; ++i) out[i] = uint8_t(std::lround(sum[i] * 255));
            out[3] = uint8_t(std::lround(alpha / float(kSamples * kSamples) * 255));
        }
    }
    return picture;
}

/// Puts a pale edge behind what is drawn, so that it stands out on any colour.
void AddRim(Picture& picture, float width) {
    const int reach = int(std::ceil(width)), side = 2 * reach + 1;
    std::vector<float> brush;
    for (int dy = -reach; dy <= reach; ++dy) {
        for (int dx = -reach; dx <= reach; ++dx) {
            // Full near the middle, then fading over one pixel: with a width of 2, a distance of 1
            // gives 1, 2 gives 0.5 and 3 gives 0.
            brush.push_back(std::clamp(width + 0.5f - std::hypot(float(dx), float(dy)), 0.f, 1.f));
        }
    }
    // Collected apart from the picture, as the search still needs the alphas from before the rim.
    std::vector<float> cover(size_t(picture.width) * size_t(picture.height));
    auto alpha = [&](int x, int y) {
        return x < 0 || y < 0 || x >= picture.width || y >= picture.height ? uint8_t(0) : picture.At(x, y)[3];
    };
    // What is opaque all around reaches no further than its neighbours.
    auto isInside = [&](int x, int y) {
        for (int dy = -1; dy <= 1; ++dy) {
            for (int dx = -1; dx <= 1; ++dx) {
                if (alpha(x + dx, y + dy) < 255) return false;
            }
        }
        return true;
    };
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            float own = float(alpha(x, y)) / 255;
            if (own <= 0 || isInside(x, y)) continue;
            for (int sy = std::max(y - reach, 0); sy <= std::min(y + reach, picture.height - 1); ++sy) {
                for (int sx = std::max(x - reach, 0); sx <= std::min(x + reach, picture.width - 1); ++sx) {
                    float& reached = cover[size_t(sy * picture.width + sx)];
                    // The strongest neighbour counts; a sum would grow with the number of pixels
                    // around.
                    reached = std::max(reached, own * brush[size_t((sy - y + reach) * side + sx - x + reach)]);
                }
            }
        }
    }
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* out = picture.At(x, y);
            // The rim takes only what the pixel itself leaves: an own alpha of 0.5 under full
            // cover gets a rim of 0.5, together an opaque mix of half each.
            float own = float(out[3]) / 255, rim = cover[size_t(y * picture.width + x)] * (1 - own), all = own + rim;
            if (all <= 0) continue;
            const float color[] = {kRimColor.r, kRimColor.g, kRimColor.b};
            for (int i = 0; i < 3; ++i) out[i] = uint8_t(std::lround((float(out[i]) * own + color[i] * 255 * rim) / all));
            out[3] = uint8_t(std::lround(all * 255));
        }
    }
}

}  // namespace

Picture DrawModelPicture(const Mesh& mesh, int size, const ModelView& view) {
    // A mesh whose vertices were freed counts as empty too and gives a blank picture.
    if (mesh.vertices.empty() || size <= 0) return Picture(std::max(size, 1), std::max(size, 1));
    // Read from the right: yaw first, then pitch.
    Quat turn = glm::angleAxis(glm::radians(view.pitch), kRight) * glm::angleAxis(glm::radians(view.yaw), kUp);
    // With a frame, only the vertices within it decide scale and middle. The others are still
    // drawn, as far as they fall on the canvas.
    Bounds seen;
    for (const Mesh::Vertex& vertex : mesh.vertices) {
        if (!view.frame || view.frame->Contains(vertex.position)) seen.Add(turn * vertex.position);
    }
    if (seen.IsEmpty()) return Picture(size, size);
    // Keeps the middle of the frame's foot in view, even where no vertex is near it.
    if (view.frame) seen.Add(turn * Vec3(view.frame->Center().x, view.frame->low.y, view.frame->Center().z));
    float rim = std::max(kRim * float(size), 1.f);
    float largest = std::max({seen.Size().x, seen.Size().y, 1e-6f});
    // Leaves the rim and one pixel free on each side: at a size of 128 the rim is 2.8, and the
    // model gets 120.4 pixels or 361 samples.
    float scale = (float(size) - 2 * rim - 2) / largest * kSamples;

    Canvas canvas(size * kSamples);
    float middle = float(canvas.size) / 2;
    // Opaque parts go first, so that their nearness is there when see-through ones are tested
    // against it.
    for (bool transparent : {false, true}) {
        for (const Mesh::Part& part : mesh.parts) {
            if (part.transparent != transparent) continue;
            Picture texture = part.texture ? part.texture->Read() : Picture();
            for (int i = part.first; i + 2 < part.first + part.count; i += 3) {
                Corner corners[3];
                for (int k = 0; k < 3; ++k) {
                    const Mesh::Vertex& vertex = mesh.vertices[mesh.indices[size_t(i + k)]];
                    Vec3 at = (turn * vertex.position - seen.Center()) * scale;
                    // Who looks at the front has +X at the left.
                    corners[k] = {{middle - at.x, middle - at.y, at.z}, turn * vertex.normal, vertex.uv, vertex.color};
                }
                canvas.Fill(corners, texture.IsEmpty() ? nullptr : &texture, transparent);
            }
        }
    }
    // The rim's width is in pixels and not in samples, so shrinking comes first.
    Picture picture = Shrink(canvas);
    AddRim(picture, rim);
    return picture;
}

int PictureTurns::refused_ = 0;

bool PictureTurns::Take() {
    using Clock = std::chrono::steady_clock;
    constexpr auto kShare = std::chrono::milliseconds(8);
    static int64_t frame = -1;
    static Clock::time_point begin;
    // The clock starts with the first call in a frame, not with the frame itself. Calls are
    // granted until 8 milliseconds have passed since then; a picture begun just before that still
    // runs to its end.
    if (frame != Time::Frame()) {
        frame = Time::Frame();
        begin = Clock::now();
    }
    const bool mayDraw = Clock::now() - begin < kShare;
    refused_ += !mayDraw;
    return mayDraw;
}

}  // namespace engine
