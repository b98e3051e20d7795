// Smoke, sparks, splashes, confetti: many small things that live shortly. How they look is a data asset.
#pragma once

#include <vector>

#include "engine/Component.h"
#include "engine/render/Model.h"
#include "engine/render/Palette.h"

namespace engine {

/// Two numbers between which each particle draws its own. A file may write one number for both.
struct Span {
    float low = 1, high = 1;
    Span() = default;
    Span(float both) : low(both), high(both) {}
    Span(float low, float high) : low(low), high(high) {}
};
template <>
struct Codec<Span> {
    static bool Read(Span& v, const Reader& in);
    static void Write(const Span& v, Writer& out);
};

struct ParticleBurst {
    RECORD(ParticleBurst);
    float time = 0;  ///< seconds after the beginning
    int count = 10;
};

class ParticleEffect : public DataAsset {
    DATA_ASSET(ParticleEffect, DataAsset);

  public:
    CLASS_ENUM(From, Point, Sphere, Box, Cone, Disc);

    float duration = 1;      ///< seconds of emitting
    bool loop = false;
    float rate = 10;         ///< particles a second
    std::vector<ParticleBurst> bursts;
    int most = 200;          ///< alive at a time

    From from = From::Cone;  ///< where they start: inside this, around the object; a Cone opens along its up axis
    Vec3 area{0.1f};         ///< metres
    float spread = 20;       ///< degrees that directions differ from up; 180: all around
    Span life{1, 1.5f};      ///< seconds
    Span speed{1, 2};        ///< metres a second
    Span size{0.1f, 0.2f};   ///< metres
    Span spin{0, 0};         ///< degrees a second
    Vec3 push{0};            ///< metres a second squared along the world's axes: wind, rising smoke
    float gravity = 0;       ///< share of the earth's
    float drag = 0;          ///< share of the speed lost in a second
    std::vector<Paint> colors{Paint()};     ///< each draws one
    std::vector<Paint> overLife{Paint()};   ///< multiplies it, from birth to death
    std::vector<float> sizeOverLife{1};     ///< the same for the size
    Asset<Texture> texture;  ///< a small ball when empty, a glow with `additive`
    Asset<Model> model;      ///< small models in place of pictures: coins, shards
    bool additive = false;
    bool lit = false;
    bool followsObject = false;  ///< particles move along with the object
    float stretch = 0;       ///< seconds of flight that a picture is drawn out to: sparks, rain
};

class ParticleEmitter : public Component {
    COMPONENT(ParticleEmitter, Component);

  public:
    Asset<ParticleEffect> effect;
    bool playOnEnable = true;
    bool destroyWhenDone = false;  ///< the object, after the last particle
    bool realTime = false;         ///< runs on while the game is paused
    Event<> onDone;                ///< it stopped and the last particle is gone

    void Play();                   ///< from the beginning; living particles stay
    void Stop();                   ///< emits no more; living particles stay
    void Clear();                  ///< takes away the living ones
    void SetEmission(bool on) { emitting_ = on; }  ///< off: it plays on without new ones
    bool IsPlaying() const { return playing_; }
    int Count() const { return int(particles_.size()); }

    struct Particle {
        Vec3 position, velocity;
        float age, life, size, angle, spin;
        Color color;
    };
    const std::vector<Particle>& Particles() const { return particles_; }

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

  private:
    void Emit(int count);
    float Chance();  ///< its own source, so that pictures never change the game

    std::vector<Particle> particles_;
    bool playing_ = false, emitting_ = true, doneRaised_ = true;
    float time_ = 0, owed_ = 0;
    uint32_t chance_ = 0;
};

}  // namespace engine
