// What the sun sees. Things at rest are drawn once and kept; only what moves is drawn anew each frame.
#pragma once

#include "engine/render/Batches.h"
#include "engine/render/Cover.h"
#include "engine/render/Quality.h"
#include "engine/render/Room.h"
#include "engine/render/Shown.h"

namespace engine {

class ShadowMap {
  public:
    ~ShadowMap();
    /// Brings the map up to date around a point. `toLight` has length 1.
    void Draw(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 eye, Vec3 toLight, const Quality& quality, int& triangles);
    const Mat4& ToShadow() const { return toShadow_; }  ///< world to 0..1 on the map
    float Texel() const { return 1.f / float(size_); }
    float TexelMetres() const { return 2 * reach_ / float(size_); }
    /// Whether something there may lie in a shadow of the map.
    bool Reaches(Vec3 middle, float radius) const;
    GLuint Map() const { return map_; }

  private:
    void Resize(Gpu& gpu, int size);
    void Release();
    void FindShade(const Shown& shown, const RoomView& rooms);
    void DrawBatches(Gpu& gpu, int& triangles);

    uint64_t generation_ = 0;
    int size_ = 0;
    float reach_ = 0;           ///< metres from the middle of the map to its edge
    GLuint still_ = 0, map_ = 0, stillFrame_ = 0, mapFrame_ = 0, corners_ = 0, array_ = 0;
    float stretch_ = 1;         ///< how much longer a shadow may be than its thing
    Vec3 light_{0}, middle_{1e9f};  ///< that the still shadows were drawn for
    Mat4 toLight_{1}, toShadow_{1};
    std::vector<Bounds> hidden_;  ///< rooms whose things the still shadows leave out
    std::vector<Vec2> touched_;  ///< triangles over what moving things drew last frame
    std::vector<Vec2> touching_;
    Batches batches_;
    std::shared_ptr<Mesh> blob_;
    Cover shade_;               ///< what the sun doesn't reach throws no shadow
};

}  // namespace engine
