// What the sun sees. Things at rest are drawn once and kept; only what moves is drawn anew each frame.
//
// The map is two: the wide one, and above it a finer one of what is near the eye, where one sees each step of an edge.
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
    const Mat4& ToShadow() const { return now_.toShadow; }  ///< world to the map
    Vec4 ToNear() const;                                    ///< from there to -1..1 of the fine part: scale, offset
    float Texel() const { return 1.f / float(size_); }
    float TexelMetres() const { return now_.TexelMetres(size_); }
    /// Whether something there may lie in a shadow of the map.
    bool Reaches(Vec3 middle, float radius) const;
    GLuint Map() const { return map_; }

  private:
    enum Zone { kWide, kNear };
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
    float Reach(const Still& still, Zone zone) const;
    Mat4 ToLight(const Still& still, Zone zone) const;
    bool Casts(const Still& still, Zone zone, const ShownModel& model, const RoomView& rooms) const;
    void DrawAllAnew(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 middle, Vec3 toLight, float reach, int& triangles);
    void DrawNext(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 toLight, int& triangles);
    void DrawNear(Gpu& gpu, const Shown& shown, const RoomView& rooms, int& triangles);
    void Restore(Gpu& gpu, Zone zone);
    void DrawMoving(Gpu& gpu, Zone zone, const Shown& shown, const RoomView& rooms, int& triangles);
    void DrawBatches(Gpu& gpu, const Still& still, Zone zone, int& triangles);

    uint64_t generation_ = 0;
    int size_ = 0;
    GLuint map_ = 0, mapFrame_ = 0, corners_ = 0, array_ = 0;
    Still now_, next_;
    Vec3 near_{1e9f};           ///< the middle of the fine part
    Batches waiting_;           ///< what `next_` still lacks
    size_t share_ = 0;          ///< corners of it to be drawn in each frame
    std::vector<Bounds> hidden_;  ///< rooms whose things the still shadows leave out
    std::vector<Vec2> touched_[2];  ///< triangles over what moving things drew last frame
    std::vector<Vec2> touching_;
    Batches batches_;
    std::shared_ptr<Mesh> blob_;
};

}  // namespace engine
