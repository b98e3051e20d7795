/*
 * Gives the scene a framebuffer of its own when the quality asks for it, and brings the result to
 * the screen. Begin decides whether the detour is needed, remakes the buffers if size, samples or
 * the generation of the Gpu changed, and returns where to draw. End has to follow with the same
 * quality: it merges the samples, makes two small glow pictures and then copies or finishes into
 * framebuffer 0. The decision travels from one to the other in used_.
 */
#include "engine/render/SceneTarget.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr int kGlowShare = 4;  // the glow is a quarter as wide as the picture
// The shrinking shader passes (1 - 0.86) * 4 = 0.56 of the colour where the brightness is 1, and
// nothing up to 0.86. The second pass scales that by 0.3.
constexpr float kGlowFrom = 0.86f, kGlowStrength = 0.3f;

void Smooth(GLuint texture) {
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Show(int unit, GLuint texture) {
    glActiveTexture(GL_TEXTURE0 + GLenum(unit));
    glBindTexture(GL_TEXTURE_2D, texture);
    // A bound sampler object would override the filter and edge modes that Smooth gave the
    // texture.
    glBindSampler(GLuint(unit), 0);
}

}  // namespace

SceneTarget::~SceneTarget() { Release(); }

void SceneTarget::Release() {
    Gpu* gpu = Gpu::Current();
    // Names are deleted only in the generation that made them. In another one the same numbers
    // could belong to other objects.
    if (!gpu || gpu->Generation() != generation_) return;
    for (GLuint* frame : {&drawn_, &resolved_, &glowFrames_[0], &glowFrames_[1]}) glDeleteFramebuffers(1, frame), *frame = 0;
    for (GLuint* texture : {&color_, &glows_[0], &glows_[1]}) glDeleteTextures(1, texture), *texture = 0;
    for (GLuint* buffer : {&colorSamples_, &depth_}) glDeleteRenderbuffers(1, buffer), *buffer = 0;
}

void SceneTarget::Resize(Gpu& gpu, int width, int height, int samples) {
    if (generation_ == gpu.Generation() && width == width_ && height == height_ && samples == samples_) return;
    // glTexStorage2D fixes a texture's size for good, so another size needs new textures.
    Release();
    generation_ = gpu.Generation();
    width_ = width;
    height_ = height;
    samples_ = samples;
    glGenTextures(1, &color_);
    glBindTexture(GL_TEXTURE_2D, color_);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    Smooth(color_);
    glGenRenderbuffers(1, &depth_);
    glBindRenderbuffer(GL_RENDERBUFFER, depth_);
    // With 0 samples this is a plain renderbuffer, so one call serves both cases. Depth and colour
    // must have equal sample counts for the framebuffer to be complete.
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH24_STENCIL8, width, height);
    glGenFramebuffers(1, &drawn_);
    glBindFramebuffer(GL_FRAMEBUFFER, drawn_);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth_);
    if (samples > 0) {
        glGenRenderbuffers(1, &colorSamples_);
        glBindRenderbuffer(GL_RENDERBUFFER, colorSamples_);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colorSamples_);
        glGenFramebuffers(1, &resolved_);
        glBindFramebuffer(GL_FRAMEBUFFER, resolved_);
    }
    // Goes to whichever framebuffer was bound last: resolved_ with several samples, otherwise
    // drawn_ itself. So color_ holds the single-sample picture either way.
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, color_, 0);
    for (int i = 0; i < 2; ++i) {
        glGenTextures(1, &glows_[i]);
        glBindTexture(GL_TEXTURE_2D, glows_[i]);
        // The division comes before the shift: a width of 1920 gives 480, then 240. At least 1,
        // since a texture can't have size 0.
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, std::max(width / kGlowShare >> i, 1), std::max(height / kGlowShare >> i, 1));
        Smooth(glows_[i]);
        glGenFramebuffers(1, &glowFrames_[i]);
        glBindFramebuffer(GL_FRAMEBUFFER, glowFrames_[i]);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, glows_[i], 0);
    }
}

DrawTarget SceneTarget::Begin(Gpu& gpu, int width, int height, const Quality& quality) {
    GLint most = 0;
    if (quality.antiAliasing > 1) glGetIntegerv(GL_MAX_SAMPLES, &most);
    // One sample counts as none. The driver's limit matters because asking for more is a GL error.
    int samples = quality.antiAliasing > 1 ? std::min(quality.antiAliasing, int(most)) : 0;
    float scale = std::clamp(quality.renderScale, 0.25f, 2.f);
    used_ = scale != 1 || samples > 0 || quality.smoothEdges || quality.effects;
    if (!used_) return {0, width, height};
    Resize(gpu, std::max(int(std::lround(float(width) * scale)), 1), std::max(int(std::lround(float(height) * scale)), 1),
           samples);
    return {drawn_, width_, height_};
}

void SceneTarget::End(Gpu& gpu, int width, int height, const Quality& quality) {
    if (!used_) return;
    GLenum depth = GL_DEPTH_STENCIL_ATTACHMENT;
    glBindFramebuffer(GL_FRAMEBUFFER, drawn_);
    // Nobody reads depth after this, and saying so spares tile-based GPUs from writing it to
    // memory. It has to come after the last drawing into drawn_.
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &depth);
    if (samples_ > 0) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn_);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resolved_);
        // Samples can't be merged and scaled in one blit, so both rectangles have the same size
        // here. Scaling is left to the last step.
        glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBindVertexArray(0);
    if (quality.effects) {
        const Program& shrink = gpu.Use(Shader::Shrink);
        for (int i = 0; i < 2; ++i) {
            glBindFramebuffer(GL_FRAMEBUFFER, glowFrames_[i]);
            glViewport(0, 0, std::max(width_ / kGlowShare >> i, 1), std::max(height_ / kGlowShare >> i, 1));
            Show(0, i ? glows_[0] : color_);
            float step = i ? float(kGlowShare) : 1;
            // The first pass samples one picture pixel off the middle in four directions. Each
            // sample is a linear mean of 2 by 2 pixels, so together they cover the 4 by 4 that
            // become one. In the second pass the step is one pixel of glows_[0], and threshold 0
            // leaves the cutting out.
            glUniform4f(shrink.a, step / float(width_), step / float(height_), i ? 0 : kGlowFrom, i ? kGlowStrength : 1);
            glDrawArrays(GL_TRIANGLES, 0, 3);
        }
    }
    if (!quality.smoothEdges && !quality.effects) {
        // Nothing to add: a plain copy is the fastest way to the screen.
        glBindFramebuffer(GL_READ_FRAMEBUFFER, samples_ > 0 ? resolved_ : drawn_);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        glBlitFramebuffer(0, 0, width_, height_, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, width, height);
        glEnable(GL_DEPTH_TEST);
        glEnable(GL_CULL_FACE);
        return;
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, width, height);
    const Program& finish =
        gpu.Use(Shader::Finish, (quality.smoothEdges ? kSmoothEdges : 0u) | (quality.effects ? kEffects : 0u));
    glUniform4f(finish.a, 1 / float(width_), 1 / float(height_), 0, 0);
    Show(0, color_);
    Show(4, glows_[1]);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
}

}  // namespace engine
