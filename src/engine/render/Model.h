// A thing built of simple shapes, written by hand:
//
//     {"type": "Model", "parts": [
//         {"shape": "Box", "base": [0, 0, 0], "size": [6, 3, 5], "color": "cream"},
//         {"shape": "Gable", "base": [0, 3, 0], "size": [6.8, 1.6, 5.8], "color": "terracotta"},
//         {"model": "models/town/window", "position": [-1.8, 1.6, 2.5], "repeat": {"count": 3, "step": [1.8, 0, 0]}}
//     ]}
//
// Metres; +Z is the front, +Y up. All parts become one mesh. Where faces of two lie in one plane, the later part is seen.
#pragma once

#include <map>
#include <optional>

#include "engine/Asset.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"

namespace engine {

class Model;

/// Box, and what fits into it: each shape fills its size. Cylinder, Cone and Capsule stand upright.
/// Gable is a roof whose ridge runs along x; Hip one that slopes on all sides; Wedge rises towards -Z;
/// Arch is a box with a round opening through z; Tube an upright pipe; Torus lies flat; Plane looks up and has
/// no height; Dome is half a sphere.
ENUM(Shape, Box, Cylinder, Cone, Sphere, Capsule, Dome, Wedge, Gable, Hip, Torus, Tube, Arch, Plane);

/// Copies of a part, each moved and turned from the one before.
struct PartRepeat {
    RECORD(PartRepeat);
    int count = 2;          ///< with the first one
    Vec3 step{0};           ///< from one to the next
    Vec3 turn{0};           ///< degrees about the model's origin from one to the next
};

struct ModelPart {
    RECORD(ModelPart);
    Shape shape = Shape::Box;
    Asset<Model> model;     ///< another model in place of a shape; `size` is its scale then
    Vec3 size{1};
    std::optional<Vec3> position;  ///< of its middle
    std::optional<Vec3> base;      ///< of the middle of its lower side, in place of `position`
    Vec3 rotation{0};       ///< degrees
    std::string color;       ///< of the palette, or one of the model's `colors`
    std::optional<std::string> topColor;  ///< fades to this one upwards
    float glow = 0;         ///< share of the colour that needs no light
    bool litAtNight = false;  ///< a window: some of them are lit after dark
    float bevel = 0;        ///< metres cut off the edges of a Box, so that they catch the light
    float taper = 1;        ///< width of the upper end against the lower one: Box, Cylinder
    float opening = 0.7f;   ///< share of the width that the hole of an Arch or a Tube takes
    int sides = 0;          ///< of round shapes; 0 chooses by size
    bool faceted = false;   ///< round shapes show their faces
    int slot = 0;           ///< material of the renderer that it takes
    Asset<Texture> texture; ///< once over each face, or see `tile`
    float tile = 0;         ///< metres that the texture covers before it repeats; 0: the whole face
    std::string mirror;     ///< "x", "z" or "xz": a second one on the other side
    std::vector<PartRepeat> repeat;  ///< several make a grid
    std::map<std::string, std::string> colors;  ///< with `model`: replaces colours that it names itself
};

class Model : public DataAsset {
    DATA_ASSET(Model, DataAsset);

  public:
    std::vector<ModelPart> parts;
    std::map<std::string, std::string> colors;  ///< names for colours that appear often or are to be replaced
    float grounding = 0.12f;  ///< how much darker it gets towards its foot

    /// Built when first asked for.
    const std::shared_ptr<Mesh>& GetMesh() const;
    /// The same for far away and for shadows: rounder things have fewer sides, and small parts are left out.
    const std::shared_ptr<Mesh>& GetCoarseMesh() const;
    /// For things a few pixels large: little more than their outline.
    const std::shared_ptr<Mesh>& GetFarMesh() const;
    bool HasAllMeshes() const { return far_ != nullptr; }  ///< they are made when they are first asked for
    /// Forgets the meshes after parts were changed by code.
    void Changed() { mesh_ = coarse_ = far_ = nullptr; }

  private:
    std::shared_ptr<Mesh> Build(int coarse) const;
    std::shared_ptr<Mesh> BuildForDrawing(int coarse) const;
    mutable std::shared_ptr<Mesh> mesh_, coarse_, far_;
};

}  // namespace engine
