/*
 * Sums the light of nearby lamps on the CPU and uploads it as one 3D texture. Update picks the
 * lamps that touch the grid's box and stops early if these, the origin and the display are
 * unchanged. Otherwise it lets Fill add each lamp to light_, then packs the sums into bytes.
 * Reaches answers from the lamps that the last Update chose, so Update has to run before it.
 */
#include "engine/render/LampLight.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/Object.h"
#include "engine/render/Light.h"

namespace engine {

namespace {

// Sideways the origin moves by kStep, upwards by 2 m. Both are whole cells, so cell centres keep
// their places in the world when the grid moves.
constexpr int kWide = 96, kHigh = 16;
constexpr float kCell = 1;        // metres
constexpr float kWall = 0.05f, kFloor = 0.5f;  // metres
constexpr float kBelow = 5;       // of the eye
constexpr float kStep = 8;        // the grid moves with the eye by so much at a time
constexpr float kBrightest = 2;   // what the largest byte stands for

}  // namespace

Vec3 LampLight::Size() { return Vec3(kWide, kHigh, kWide) * kCell; }

LampLight::~LampLight() {
    // The texture name means something only on the display that made it, so it is deleted only
    // while the generation still matches.
    Gpu* gpu = Gpu::Current();
    if (gpu && gpu->Generation() == generation_) glDeleteTextures(1, &grid_);
}

void LampLight::Fill(const Lamp& lamp) {
    // Cell i has its centre at i + 0.5: a reach from 10.2 to 14.2 covers cells 10 to 13.
    Vec3 from = (lamp.place - lamp.range - origin_) / kCell, to = (lamp.place + lamp.range - origin_) / kCell;
    // The outermost cells stay dark, so that the light has no edge.
    auto low = [](float at) { return std::max(int(std::ceil(at - 0.5f)), 1); };
    auto high = [](float at, int cells) { return std::min(int(std::floor(at - 0.5f)), cells - 2); };
    for (int z = low(from.z); z <= high(to.z, kWide); ++z) {
        for (int y = low(from.y); y <= high(to.y, kHigh); ++y) {
            for (int x = low(from.x); x <= high(to.x, kWide); ++x) {
                Vec3 cell = origin_ + (Vec3(x, y, z) + 0.5f) * kCell, way = lamp.place - cell;
                float far = glm::dot(way, way) / (lamp.range * lamp.range);
                if (far >= 1) continue;
                // Cells that a wall cuts get their share.
                Vec3 inside = glm::min(cell - lamp.roomFrom, lamp.roomTo - cell) / kCell + 0.5f;
                // A centre 0.2 m inside the nearest wall gets 0.7, one 0.5 m outside gets 0. Lamps
                // without a room have walls so far off that this is 1.
                float share = std::clamp(std::min({inside.x, inside.y, inside.z}), 0.f, 1.f);
                float strength = (1 - far) * (1 - far) * share;
                if (lamp.edge > -1) {
                    // The cosine between the spot's axis and the way to the cell; `way` points to
                    // the lamp, hence the minus.
                    float along = -glm::dot(way, lamp.direction) / std::max(glm::length(way), 0.01f);
                    strength *= glm::smoothstep(lamp.edge - 0.15f, lamp.edge + 0.25f, along);
                }
                light_[size_t((z * kHigh + y) * kWide + x)] += lamp.color * strength;
            }
        }
    }
}

bool LampLight::Reaches(Vec3 middle, Vec3 half) const {
    return std::ranges::any_of(lamps_, [&](const Lamp& lamp) {
        // What only touches a room from outside has none of its light; nor has the land that the house stands on.
        Vec3 room = lamp.roomTo - lamp.roomFrom;
        // A box wider than the room both ways counts as ground: it must rise more than 0.5 m above
        // the room's floor to be lit.
        float floor = half.x * 2 > room.x && half.z * 2 > room.z ? kFloor : kWall;
        Vec3 low = glm::max(middle - half, lamp.roomFrom + Vec3(kWall, floor, kWall));
        Vec3 high = glm::min(middle + half, lamp.roomTo - kWall);
        return glm::all(glm::lessThan(low, high)) && Distance(glm::clamp(lamp.place, low, high), lamp.place) < lamp.range;
    });
}

bool LampLight::Update(Gpu& gpu, const Shown& shown, Vec3 eye, bool all) {
    Vec3 middle = glm::round(eye / kStep) * kStep;
    Vec3 origin = middle - Vec3(kWide / 2, 0, kWide / 2) * kCell;
    // An eye at a height of 1.7 gives 2 - 5 = -3, so the grid spans -3 to 13.
    origin.y = std::round(eye.y / 2) * 2 - kBelow;
    lamps_.clear();
    for (const Light* light : shown.lights) {
        if (light->kind == Light::Kind::Directional || light->intensity <= 0 || !light->IsAlive()) continue;
        if (!all && !light->always) continue;
        Vec3 place = light->object()->Position(), near = glm::clamp(place, origin, origin + Size());
        if (Distance(place, near) > light->range) continue;
        const Color& color = light->color;
        Lamp lamp{place, Vec3(0), Vec3(color.r * color.r, color.g * color.g, color.b * color.b) * light->intensity,
                  light->range, -2, Vec3(-1e9f), Vec3(1e9f)};
        if (light->roomFrom != light->roomTo) {
            // A turned object can swap which corner is lower, so they are sorted anew along each
            // axis.
            Vec3 one = light->object()->ToWorld(light->roomFrom), other = light->object()->ToWorld(light->roomTo);
            lamp.roomFrom = glm::min(one, other);
            lamp.roomTo = glm::max(one, other);
        }
        if (light->kind == Light::Kind::Spot) {
            lamp.direction = light->object()->Forward();
            // Half the angle, in radians: 70 degrees from edge to edge give the cosine of 35,
            // about 0.82.
            lamp.edge = std::cos(light->angle * kPi / 360);
        }
        lamps_.push_back(lamp);
    }
    if (lamps_.empty()) return false;
    bool fresh = generation_ != gpu.Generation();
    // The texture still holds exactly these lamps. Nothing is bound on this way out.
    if (!fresh && origin == origin_ && lamps_ == before_) return true;
    // Fill places its cells by origin_, so this has to be set first.
    origin_ = origin;
    before_ = lamps_;
    light_.assign(size_t(kWide * kHigh * kWide), Vec3(0));
    for (const Lamp& lamp : lamps_) Fill(lamp);
    bytes_.resize(light_.size() * 4);
    for (size_t i = 0; i < light_.size(); ++i) {
        for (int k = 0; k < 3; ++k) {
            // A root gives dim light as many steps as bright light.
            bytes_[i * 4 + size_t(k)] = uint8_t(std::sqrt(std::min(light_[i][k] / kBrightest, 1.f)) * 255 + 0.5f);
        }
    }
    glActiveTexture(GL_TEXTURE5);
    if (fresh) {
        generation_ = gpu.Generation();
        glGenTextures(1, &grid_);
        glBindTexture(GL_TEXTURE_3D, grid_);
        glTexStorage3D(GL_TEXTURE_3D, 1, GL_RGBA8, kWide, kHigh, kWide);
        for (GLenum way : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T, GL_TEXTURE_WRAP_R}) {
            glTexParameteri(GL_TEXTURE_3D, way, GL_CLAMP_TO_EDGE);
        }
        glTexParameteri(GL_TEXTURE_3D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_3D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    }
    glBindTexture(GL_TEXTURE_3D, grid_);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    glTexSubImage3D(GL_TEXTURE_3D, 0, 0, 0, 0, kWide, kHigh, kWide, GL_RGBA, GL_UNSIGNED_BYTE, bytes_.data());
    return true;
}

}  // namespace engine
