/*
 * Turns lines and particles into geometry for one camera. PaintLines and PaintParticles hand the
 * painter quads that face the eye, while AddParticleModels puts particles that have a model into
 * batches as instances. An emitter goes one way or the other, depending on whether its effect has
 * a model. All three pass over what is not alive or lies on a layer the camera doesn't see, and
 * colour and size over a particle's life come from the same helpers.
 */
#include "engine/render/Loose.h"

#include <cmath>

#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/LineRenderer.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/Room.h"

namespace engine {

namespace {

Color Times(Color a, const Color& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

/// The value at a share of a list that lies evenly along a life.
template <class T, class Mix>
T Along(const std::vector<T>& values, float share, Mix mix) {
    // Callers make sure that the list isn't empty. A single value has no neighbour to mix with.
    if (values.size() == 1) return values[0];
    // Of three values, a share of 0.6 gives 1.2: the second value, mixed by 0.2 with the third.
    // Staying below 1 keeps first + 1 inside the list at the end of a life.
    float at = std::min(std::max(share, 0.f), 0.9999f) * float(values.size() - 1);
    auto first = size_t(at);
    return mix(values[first], values[first + 1], at - float(first));
}

Color LookOf(const ParticleEffect& look, const ParticleEmitter::Particle& one) {
    if (look.overLife.empty()) return one.color;
    return Times(one.color, Along(look.overLife, one.age / one.life,
                                  [](Color a, Color b, float share) { return Paint(Lerp(a, b, share)); }));
}

float SizeOf(const ParticleEffect& look, const ParticleEmitter::Particle& one) {
    if (look.sizeOverLife.empty()) return one.size;
    return one.size * Along(look.sizeOverLife, one.age / one.life,
                            [](float a, float b, float share) { return a + (b - a) * share; });
}

/// What particles without a picture look like: small balls with light from above, or a glow when they add light.
const std::shared_ptr<Texture>& Dot(bool glow) {
    auto paint = [](bool glow) {
        constexpr int kSize = 64;
        Picture picture(kSize, kSize);
        for (int y = 0; y < kSize; ++y) {
            for (int x = 0; x < kSize; ++x) {
                float right = (float(x) + 0.5f) / kSize * 2 - 1, down = (float(y) + 0.5f) / kSize * 2 - 1;
                // 1 in the middle, 0 at the rim, negative in the corners. Times 12, a ball is
                // opaque except for a thin soft rim; a glow fades all the way and, squared below,
                // has a quarter of its alpha halfway out.
                float in = 1 - std::sqrt(right * right + down * down);
                float alpha = std::clamp(glow ? in : in * 12, 0.f, 1.f);
                float light = glow ? 1 : std::clamp(0.9f - down * 0.14f - right * 0.05f, 0.f, 1.f);
                uint8_t* pixel = picture.At(x, y);
                pixel[0] = pixel[1] = pixel[2] = uint8_t(light * 255);
                pixel[3] = uint8_t((glow ? alpha * alpha : alpha) * 255);
            }
        }
        return Texture::Create(std::move(picture));
    };
    // Painted at the first call and shared by all emitters from then on.
    static const std::shared_ptr<Texture> dots[] = {paint(false), paint(true)};
    return dots[glow];
}

bool Sees(const Camera& camera, const Component& one) {
    return one.IsAlive() && camera.sees.Has(one.object()->Layer());
}

}  // namespace

void PaintLines(Painter& painter, const Shown& shown, const Camera& camera, Color light) {
    Vec3 eye = camera.object()->Position();
    for (const LineRenderer* line : shown.lines) {
        if (!Sees(camera, *line) || line->points.size() < 2) continue;
        // A copy, because moving the points into the world and closing the line must not change
        // the component.
        std::vector<Vec3> points = line->points;
        if (!line->inWorld) {
            for (Vec3& point : points) point = line->object()->ToWorld(point);
        }
        if (line->closed) points.push_back(points.front());
        float total = 0;
        for (size_t i = 1; i < points.size(); ++i) total += Distance(points[i - 1], points[i]);
        // Points that all lie in one place have no direction, and their share would divide by
        // zero.
        if (total <= 0) continue;
        // With `tile` set, u runs past 1, which needs a texture that repeats.
        if (line->texture) line->texture->repeats = true;
        painter.SetTexture(line->texture.Shared());
        Painter::Vertex left, right;
        float done = 0;
        for (size_t i = 0; i < points.size(); ++i) {
            if (i > 0) done += Distance(points[i - 1], points[i]);
            // From the previous point to the next, so that two pieces share their edge at a bend
            // and leave no gap. The ends have only one neighbour and use their own place for the
            // other.
            Vec3 along = points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0];
            float share = done / total, width = line->width;
            if (line->endWidth) width += (*line->endWidth - width) * share;
            // At right angles to both the line and the view, so the flat ribbon turns its face to
            // the eye.
            Vec3 side = Normalized(glm::cross(along, points[i] - eye)) * (width / 2);
            Color color = line->endColor ? Lerp(line->color, *line->endColor, share) : Color(line->color);
            uint32_t packed = PackColor(line->lit ? Times(color, light) : color);
            // With a tile of 0.5 m, a point 1.25 m along has u = 2.5; without one, u goes from 0
            // to 1 over the whole line.
            float u = line->tile > 0 ? done / line->tile : share;
            Painter::Vertex nextLeft{points[i] - side, {u, 0}, packed}, nextRight{points[i] + side, {u, 1}, packed};
            if (i > 0) painter.Quad(left, nextLeft, nextRight, right);
            left = nextLeft;
            right = nextRight;
        }
    }
}

void PaintParticles(Painter& painter, const Shown& shown, const Camera& camera, Color light) {
    Vec3 across = camera.object()->Right(), up = camera.object()->Up(), eye = camera.object()->Position();
    std::vector<std::pair<float, const ParticleEmitter*>> order;
    RoomView rooms(camera);
    for (const ParticleEmitter* emitter : shown.emitters) {
        if (!Sees(camera, *emitter) || emitter->Particles().empty() || !emitter->effect || emitter->effect->model) continue;
        if (rooms.Hides(emitter->object()->Position())) continue;
        // Negative, so that sorting upwards puts the farthest emitter first and nearer ones blend
        // over it. Particles within an emitter keep their own order.
        order.push_back({-Distance(emitter->object()->Position(), eye), emitter});
    }
    std::sort(order.begin(), order.end());
    for (auto [distance, emitter] : order) {
        const ParticleEffect& look = *emitter->effect;
        painter.SetTexture(look.texture ? look.texture.Shared() : Dot(look.additive));
        painter.SetAdditive(look.additive);
        for (const ParticleEmitter::Particle& one : emitter->Particles()) {
            Vec3 place = one.position, velocity = one.velocity;
            if (look.followsObject) {
                place = emitter->object()->ToWorld(place);
                // A velocity has no place, so it is only turned, not moved.
                velocity = emitter->object()->Rotation() * velocity;
            }
            float half = SizeOf(look, one) / 2, turn = one.angle * kPi / 180;
            Vec3 x = (across * std::cos(turn) + up * std::sin(turn)) * half;
            Vec3 y = (up * std::cos(turn) - across * std::sin(turn)) * half;
            // Stretched particles lie along their flight and ignore their angle. With size 0.1,
            // speed 6 and stretch 0.05, half the length is 0.05 + 0.15, so the whole is 0.4 m: the
            // size plus speed times stretch.
            if (look.stretch > 0) {
                Vec3 way = Normalized(velocity);
                x = Normalized(glm::cross(way, place - eye)) * half;
                y = way * (half + Length(velocity) * look.stretch / 2);
            }
            Color color = LookOf(look, one);
            uint32_t packed = PackColor(look.lit ? Times(color, light) : color);
            painter.Quad({place - x - y, {0, 1}, packed}, {place - x + y, {0, 0}, packed},
                         {place + x + y, {1, 0}, packed}, {place + x - y, {1, 1}, packed});
        }
    }
    // The painter keeps this setting, so what is painted next would add light too.
    painter.SetAdditive(false);
}

void AddParticleModels(Batches& batches, const Shown& shown, const Camera& camera,
                       const std::function<bool(Vec3, Vec3)>& sees) {
    constexpr float kFine = 4;  // metres up to which one sees their every corner
    Vec3 eye = camera.object()->Position();
    RoomView rooms(camera);
    for (const ParticleEmitter* emitter : shown.emitters) {
        if (!Sees(camera, *emitter) || !emitter->effect || !emitter->effect->model) continue;
        if (rooms.Hides(emitter->object()->Position())) continue;
        const ParticleEffect& look = *emitter->effect;
        Mesh &fine = *look.model->GetMesh(), &coarse = *look.model->GetCoarseMesh();
        // The farthest that a corner of the bounds can be from the model's origin, so the box
        // tested below holds the model however it turns.
        const float reach = glm::length(glm::max(glm::abs(fine.bounds.low), glm::abs(fine.bounds.high)));
        for (const ParticleEmitter::Particle& one : emitter->Particles()) {
            // Each turns about an axis of its own.
            Vec3 axis = Normalized(Vec3(one.life - 1, 0.7f, one.size * 7 - 1));
            // Read from the right: scaled, then turned about its own origin, then moved. The axis
            // comes from life and size, so it needs no field of its own.
            Mat4 place = glm::translate(Mat4(1), one.position) *
                         glm::rotate(Mat4(1), one.angle * kPi / 180, axis) *
                         glm::scale(Mat4(1), Vec3(SizeOf(look, one)));
            if (look.followsObject) place = emitter->object()->WorldMatrix() * place;
            const Vec3 middle(place[3]);
            // The first column's length is the scale, including that of an object it follows: 0.5
            // makes a reach of 0.2 m into 0.1 m.
            if (!sees(middle, Vec3(reach * glm::length(Vec3(place[0]))))) continue;
            Mesh& mesh = Distance(middle, eye) < kFine ? fine : coarse;
            // glm indexes columns, so transposing makes the rows available. The fourth is always
            // 0, 0, 0, 1 and isn't stored.
            Mat4 rows = glm::transpose(place);
            Instance instance{{rows[0], rows[1], rows[2]}, PackColor(LookOf(look, one))};
            for (const Mesh::Part& part : mesh.parts) {
                batches.Add({&mesh, part.first, part.count, part.texture.Get(), nullptr, true}, instance,
                            Distance(middle, eye));
            }
        }
    }
}

}  // namespace engine
