// The sky behind everything: its colours, the sun or the moon, stars, and clouds that drift by.
#pragma once

#include "engine/render/Environment.h"
#include "engine/render/Gpu.h"

namespace engine {

class Sky {
  public:
    ~Sky();
    /// Where nothing else was drawn. `sun` is the colour of its disc, black for none.
    void Draw(Gpu& gpu, const SkyColors& colors, const Environment& look, Vec3 sun, Vec3 toSun, Vec3 forward, double seconds);

  private:
    void Build(Gpu& gpu);
    uint64_t generation_ = 0;
    GLuint array_ = 0, vertices_ = 0, indices_ = 0;
    int count_ = 0;
    std::shared_ptr<Texture> clouds_;
};

}  // namespace engine
