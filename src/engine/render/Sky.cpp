/*
 * Paints clouds and stars into a picture by code and draws them on a dome of triangles in the
 * colours it is given. Draw calls Build whenever the display's generation is not the one its
 * buffers were made in; the painted texture is kept through such a rebuild. Picture and dome share
 * one layout: across is the turn around the horizon, the lowest line is the horizon and the top
 * one the zenith.
 */
#include "engine/render/Sky.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/type_ptr.hpp>

namespace engine {

namespace {

constexpr int kWidth = 1024, kHeight = 256;

/// The same picture each time: it is part of the town.
class Dice {
  public:
    float operator()() {
        // Unsigned overflow wraps, which this step relies on. The upper 24 bits are used, as many
        // as a float holds exactly, so the result stays below 1 and an index made from it in
        // range.
        state_ = state_ * 1664525u + 1013904223u;
        return float(state_ >> 8) / float(1 << 24);
    }
    float operator()(float from, float to) { return from + (to - from) * (*this)(); }

  private:
    uint32_t state_ = 20;
};

/// Red: how much cloud. Green: how much light it has. Blue: stars. Across goes once around the horizon, up to
/// the zenith.
Picture PaintClouds() {
    Picture picture(kWidth, kHeight);
    for (size_t i = 0; i < picture.pixels.size(); i += 4) picture.pixels[i + 1] = picture.pixels[i + 3] = 255;
    Dice dice;
    for (int i = 0; i < 260; ++i) {
        int x = int(dice() * kWidth), y = int(dice() * (kHeight - 1));
        picture.At(x, y)[2] = uint8_t(dice(90, 255));
    }
    struct Puff {
        float x, y, radius;
    };
    for (int cloud = 0; cloud < 17; ++cloud) {
        // Low ones are small and many, as they are far away.
        float up = 0.05f + 0.42f * std::pow(float(cloud) / 17, 1.3f);
        float size = dice(0.6f, 1) * (0.02f + up * 0.11f);
        // Each cloud is about 0.618 of a turn on from the last, which spreads them evenly: 0,
        // 0.618, then 1.236, seen at 0.236. Angles pass a full turn, so columns are wrapped when
        // painting.
        float around = (float(cloud) * 0.618034f + dice(-0.03f, 0.03f)) * 2 * kPi;
        int puffs = 4 + int(dice() * 4);
        std::vector<Puff> shape;
        for (int i = 0; i < puffs; ++i) {
            float along = (float(i) + 0.5f) / float(puffs) * 2 - 1;
            // Puffs shrink towards both ends: of four, the outer ones at 0.75 get a factor of
            // 0.73, the inner ones at 0.25 get 1.06.
            float radius = size * (1.1f - 0.65f * along * along) * dice(0.75f, 1.15f);
            shape.push_back({along * size * 2.4f, radius * dice(0.1f, 0.35f), radius});
        }
        // Circles around the sky get shorter towards the zenith, so a higher cloud must cover more
        // columns to look as wide. The 0.9 keeps the cosine above zero.
        float base = -size * 0.12f, stretch = 1 / std::cos(up * kPi / 2 * 0.9f);
        float wide = size * 4 * stretch, high = size * 1.8f;
        float perX = 2 * kPi / kWidth, perY = kPi / 2 / kHeight;
        int fromY = int((up * kPi / 2 - size * 0.4f) / perY), toY = int((up * kPi / 2 + high) / perY);
        for (int row = std::max(fromY, 0); row <= std::min(toY, kHeight - 1); ++row) {
            for (int column = int((around - wide) / perX); column <= int((around + wide) / perX); ++column) {
                float x = (float(column) * perX - around) / stretch, y = float(row) * perY - up * kPi / 2;
                float inside = -1, light = 0;
                for (const Puff& puff : shape) {
                    float dx = x - puff.x, dy = y - puff.y;
                    float depth = puff.radius - std::sqrt(dx * dx + dy * dy);
                    if (depth > inside) {
                        inside = depth;
                        light = 0.62f + 0.55f * dy / puff.radius + 0.1f * dx / puff.radius;
                    }
                }
                // The underside is flat.
                float edge = std::clamp(std::min(inside, y - base) / perY * 0.8f + 0.5f, 0.f, 1.f);
                // Coverage is a half on the outline and goes from none to full within 0.625 of a
                // row to either side, which smooths it.
                if (edge <= 0) continue;
                uint8_t* pixel = picture.At(((column % kWidth) + kWidth) % kWidth, kHeight - 1 - row);
                float lit = std::clamp(light, 0.f, 1.f) * 255;
                pixel[1] = uint8_t(float(pixel[1]) + (lit - float(pixel[1])) * edge);
                // The larger value stays, so the soft edge of one cloud cuts no gap into another
                // painted before it.
                pixel[0] = uint8_t(std::max(float(pixel[0]), edge * 255));
                pixel[2] = uint8_t(float(pixel[2]) * (1 - edge));
            }
        }
    }
    return picture;
}

Vec4 Linear(const Color& color, float w) { return {color.r, color.g, color.b, w}; }

}  // namespace

Sky::~Sky() {
    Gpu* gpu = Gpu::Current();
    // Buffer names count only in the generation that made them; in another they could belong to
    // something else.
    if (!gpu || gpu->Generation() != generation_) return;
    for (GLuint buffer : {vertices_, indices_}) glDeleteBuffers(1, &buffer);
    glDeleteVertexArrays(1, &array_);
}

void Sky::Build(Gpu& gpu) {
    generation_ = gpu.Generation();
    if (!clouds_) {
        clouds_ = Texture::Create(PaintClouds());
        clouds_->repeats = true;
        clouds_->shrinks = false;  // it is seen enlarged
    }
    struct Vertex {
        Vec3 direction;
        Vec2 around;
    };
    // One row below the horizon for views over the edge of the ground.
    constexpr int kColumns = 24, kRows = 8;
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    for (int row = 0; row <= kRows; ++row) {
        float up = row == 0 ? -kPi / 2 : kPi / 2 * float(row - 1) / (kRows - 1);
        for (int i = 0; i <= kColumns; ++i) {
            float turn = 2 * kPi * float(i) / kColumns;
            // The last column repeats the directions of the first but has 1 across instead of 0,
            // or the final strip would run the whole picture backwards.
            vertices.push_back({{std::sin(turn) * std::cos(up), std::sin(up), std::cos(turn) * std::cos(up)},
                                {float(i) / kColumns, 1 - std::max(up, 0.f) / (kPi / 2)}});
            if (row == kRows || i == kColumns) continue;
            int a = row * (kColumns + 1) + i, b = a + 1, c = b + kColumns + 1, d = a + kColumns + 1;
            for (int corner : {a, b, c, a, c, d}) indices.push_back(uint16_t(corner));
        }
    }
    count_ = int(indices.size());
    glGenVertexArrays(1, &array_);
    glGenBuffers(1, &vertices_);
    glGenBuffers(1, &indices_);
    // The vertex array records the index buffer and the attributes, so it has to be bound before
    // they are set.
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), nullptr);
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<const void*>(sizeof(Vec3)));
}

void Sky::Draw(Gpu& gpu, const SkyColors& colors, const Environment& look, Vec3 sun, Vec3 toSun, Vec3 forward, double seconds) {
    if (generation_ != gpu.Generation()) Build(gpu);
    // Towards the dark half of the sky nothing of the sun is seen, and by day no star.
    constexpr float kSunReach = 0.1f;
    const bool disc = look.sunDisc && sun != Vec3(0);
    const bool sunny = disc && glm::dot(forward, toSun) > kSunReach, starry = colors.stars > 0.05f;
    const Program& program = gpu.Use(Shader::Sky, (sunny ? kSun : 0u) | (starry ? kStars : 0u));
    gpu.Bind(3, clouds_.get(), false);
    // The remainder is taken in double, before a long running time loses its fractions in a float.
    // At speed 0.5, 900 seconds are 1.25 turns and give 0.25; the texture repeats, so the jump
    // back is not seen.
    glUniform4f(program.a, float(std::fmod(seconds * look.cloudSpeed / 360, 1.0)), 0, 0, 0);
    Vec4 values[6] = {Linear(colors.top, 0),
                      Linear(colors.middle, 0),
                      Linear(colors.horizon, 0),
                      Linear(colors.cloud, std::min(look.cloudiness * 2, 1.f)),
                      // They come out once it is dark.
                      Linear(colors.cloudShade, colors.stars * colors.stars * colors.stars),
                      Vec4(disc ? sun : Vec3(0), disc ? 0.9988f : 2)};
    glUniform4fv(program.b, 6, glm::value_ptr(values[0]));
    glBindVertexArray(array_);
    glDisable(GL_CULL_FACE);
    // The sky leaves no depth behind. Depth writing and culling are on afterwards, whatever they
    // were before the call.
    glDepthMask(GL_FALSE);
    glDrawElements(GL_TRIANGLES, count_, GL_UNSIGNED_SHORT, nullptr);
    glDepthMask(GL_TRUE);
    glEnable(GL_CULL_FACE);
}

}  // namespace engine
