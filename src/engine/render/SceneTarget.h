// Where the scene is drawn when it can't go straight to the screen: at another resolution, with several samples
// a pixel, or to be finished afterwards.
#pragma once

#include "engine/render/Gpu.h"
#include "engine/render/Quality.h"

namespace engine {

class SceneTarget {
  public:
    ~SceneTarget();
    /// The screen itself when nothing speaks against it.
    DrawTarget Begin(Gpu& gpu, int width, int height, const Quality& quality);
    /// Brings the picture to the screen.
    void End(Gpu& gpu, int width, int height, const Quality& quality);

  private:
    void Release();
    void Resize(Gpu& gpu, int width, int height, int samples);
    uint64_t generation_ = 0;
    int width_ = 0, height_ = 0, samples_ = 0;
    bool used_ = false;
    GLuint drawn_ = 0, colorSamples_ = 0, depth_ = 0;  ///< what is drawn to
    GLuint resolved_ = 0, color_ = 0;                  ///< the same with one sample; equal to it without several
    GLuint glowFrames_[2] = {}, glows_[2] = {};
};

}  // namespace engine
