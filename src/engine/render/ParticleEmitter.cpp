/*
 * Runs one emitter's particles frame by frame. OnUpdate first moves the living ones and drops the
 * dead, which makes room under the effect's limit, then lets Emit add new ones by rate and by
 * bursts, and raises onDone once nothing plays or lives. With followsObject, positions and
 * velocities are in the object's space, otherwise in the world's.
 */
#include "engine/render/ParticleEmitter.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "engine/Time.h"
#include "engine/World.h"
#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(ParticleBurst) { FIELDS(time, count); }
DESCRIBE(ParticleEffect) {
    FIELDS(duration, loop, rate, bursts, most, from, area, spread, life, speed, size, spin, push, gravity, drag, colors,
           overLife, sizeOverLife, texture, model, additive, lit, followsObject, stretch);
}
DESCRIBE(ParticleEmitter) {
    FIELDS(effect, playOnEnable, destroyWhenDone, realTime, onDone);
    OPERATIONS(Play, Stop, Clear, SetEmission);
}

bool Codec<Span>::Read(Span& v, const Reader& in) {
    if (!in.IsArray()) {
        // A single number fills both ends; Write puts out two all the same.
        if (!Codec<float>::Read(v.low, in)) return false;
        v.high = v.low;
        return true;
    }
    std::array<float, 2> both;
    if (!Codec<std::array<float, 2>>::Read(both, in)) return false;
    v = {both[0], both[1]};
    return true;
}
void Codec<Span>::Write(const Span& v, Writer& out) {
    Codec<std::array<float, 2>>::Write({v.low, v.high}, out);
}

void ParticleEmitter::OnEnabled() {
    Shown::Add(Shown::Get().emitters, this);
    if (playOnEnable) Play();
}

void ParticleEmitter::OnDisabled() {
    Shown::Remove(Shown::Get().emitters, this);
    playing_ = false;
    particles_.clear();
}

void ParticleEmitter::Play() {
    playing_ = true;
    doneRaised_ = false;
    time_ = 0;
    owed_ = 0;
}

void ParticleEmitter::Stop() { playing_ = false; }
void ParticleEmitter::Clear() { particles_.clear(); }

float ParticleEmitter::Chance() {
    // Seeded at first use from the object's id. The lowest bit is set because the shifts below
    // would keep a zero at zero for ever.
    if (!chance_) chance_ = uint32_t(object()->Id()) * 2654435761u | 1;
    chance_ ^= chance_ << 13;
    chance_ ^= chance_ >> 17;
    chance_ ^= chance_ << 5;
    // The upper 24 bits fit a float exactly, so the result is at least 0 and stays below 1.
    return float(chance_ >> 8) / float(1 << 24);
}

void ParticleEmitter::Emit(int count) {
    const ParticleEffect& look = *effect;
    auto draw = [this](Span span) { return span.low + (span.high - span.low) * Chance(); };
    auto inBall = [this] {
        Vec3 p;
        // Points outside the ball are drawn again, which spreads the rest evenly.
        do {
            p = Vec3(Chance(), Chance(), Chance()) * 2.f - 1.f;
        } while (glm::dot(p, p) > 1);
        return p;
    };
    for (; count > 0 && int(particles_.size()) < look.most; --count) {
        Particle one;
        Vec3 start{0};
        switch (look.from) {
            case ParticleEffect::From::Point: break;
            case ParticleEffect::From::Sphere: start = inBall() * look.area; break;
            case ParticleEffect::From::Box: start = (Vec3(Chance(), Chance(), Chance()) - 0.5f) * look.area; break;
            case ParticleEffect::From::Cone:
            case ParticleEffect::From::Disc: start = inBall() * look.area * Vec3(1, 0, 1); break;
        }
        // Evenly over the part of a ball that the spread leaves open.
        float most = std::cos(std::min(look.spread, 180.f) * kPi / 180);
        // A spread of 90 gives a most of about 0, so up runs from 1 to 0, a half ball; at 180 it
        // reaches down to -1.
        float up = 1 - Chance() * (1 - most), turn = Chance() * 2 * kPi, side = std::sqrt(std::max(1 - up * up, 0.f));
        Vec3 way(std::cos(turn) * side, up, std::sin(turn) * side);
        if (look.from == ParticleEffect::From::Sphere && look.spread >= 180) way = Normalized(start);
        one.position = start;
        one.velocity = way * draw(look.speed);
        if (!look.followsObject) {
            one.position = object()->ToWorld(start);
            one.velocity = object()->Rotation() * one.velocity;
        }
        one.age = 0;
        one.life = std::max(draw(look.life), 0.01f);
        one.size = draw(look.size);
        one.angle = look.spin.low != look.spin.high ? Chance() * 360 : 0;
        one.spin = draw(look.spin);
        one.color = look.colors.empty() ? Paint() : look.colors[size_t(Chance() * float(look.colors.size()))];
        particles_.push_back(one);
    }
}

void ParticleEmitter::OnUpdate() {
    if (!effect || (!playing_ && particles_.empty() && doneRaised_)) return;
    const ParticleEffect& look = *effect;
    // After a long stall particles move on by a tenth of a second at most instead of leaping.
    float delta = std::min(realTime ? Time::RealDelta() : Time::Delta(), 0.1f);
    if (delta <= 0) return;

    Vec3 push = look.push + Vec3(0, -9.81f * look.gravity, 0);
    // push is along the world's axes but these velocities are in the object's space, so it is
    // turned back.
    if (look.followsObject) push = glm::conjugate(object()->Rotation()) * push;
    float keep = std::exp(-look.drag * delta);
    for (Particle& one : particles_) {
        one.age += delta;
        one.velocity = one.velocity * keep + push * delta;
        one.position += one.velocity * delta;
        one.angle += one.spin * delta;
    }
    std::erase_if(particles_, [](const Particle& one) { return one.age >= one.life; });

    if (playing_) {
        float before = time_;
        time_ += delta;
        if (emitting_) {
            // Fractions carry over: at 10 a second and 0.016 s a frame, the seventh frame brings
            // owed_ to 1.12, emits one and keeps 0.12.
            owed_ += look.rate * delta;
            Emit(int(owed_));
            owed_ -= std::floor(owed_);
            for (const ParticleBurst& burst : look.bursts) {
                // A frame covers the time from before up to, but without, time_, so a burst on the
                // border between two frames fires once and one at 0 fires in the first.
                if (burst.time < time_ && (burst.time >= before)) Emit(burst.count);
            }
        }
        if (time_ >= look.duration) {
            if (look.loop) {
                time_ = 0;  // exactly, so that bursts at the beginning come again
            } else {
                playing_ = false;
            }
        }
    }
    if (!playing_ && particles_.empty() && !doneRaised_) {
        // Set before raising, so that a handler that calls Play can clear it again.
        doneRaised_ = true;
        onDone.Raise();
        if (destroyWhenDone) object()->Destroy();
    }
}

}  // namespace engine
