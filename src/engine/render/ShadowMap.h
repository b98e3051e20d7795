// What the sun sees. Things at rest are drawn once and kept; only what moves is drawn anew each frame.
//
// The sun moves slowly. Before its shadows lag behind, those at rest are drawn for its new place, a part in each frame, and
// shown when they are complete.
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
    const Mat4& ToShadow() const { return now_.toShadow; }  ///< world to 0..1 on the map
    float Texel() const { return 1.f / float(size_); }
    float TexelMetres() const { return now_.TexelMetres(size_); }
    /// Whether something there may lie in a shadow of the map.
    bool Reaches(Vec3 middle, float radius) const;
    GLuint Map() const { return map_; }

  private:
    /// The shadows of things at rest, for one place of the sun.
    struct Still {
        GLuint texture = 0, frame = 0;
        float reach = 0;                ///< metres from the middle of the map to its edge
        float stretch = 1;              ///< how much longer a shadow may be than its thing
        Vec3 light{0}, middle{1e9f};
        Mat4 toLight{1}, toShadow{1};
        Cover shade;                    ///< what the sun doesn't reach throws no shadow
        float TexelMetres(int size) const { return 2 * reach / float(size); }
    };

    void Resize(Gpu& gpu, int size);
    void Release();
    /// Aims an empty map and finds out what is in the shade there.
    void Aim(Still& still, const Shown& shown, const RoomView& rooms, Vec3 middle, Vec3 toLight, float reach);
    bool Casts(const Still& still, const ShownModel& model, const RoomView& rooms) const;
    void DrawAllAnew(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 middle, Vec3 toLight, float reach, int& triangles);
    void DrawNext(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 toLight, int& triangles);
    void DrawMoving(Gpu& gpu, const Shown& shown, const RoomView& rooms, int& triangles);
    void DrawBatches(Gpu& gpu, const Still& still, int& triangles);

    uint64_t generation_ = 0;
    int size_ = 0;
    GLuint map_ = 0, mapFrame_ = 0, corners_ = 0, array_ = 0;
    Still now_, next_;
    Batches waiting_;           ///< what `next_` still lacks
    size_t share_ = 0;          ///< corners of it to be drawn in each frame
    std::vector<Bounds> hidden_;  ///< rooms whose things the still shadows leave out
    std::vector<Vec2> touched_;  ///< triangles over what moving things drew last frame
    std::vector<Vec2> touching_;
    Batches batches_;
    std::shared_ptr<Mesh> blob_;
};

}  // namespace engine
