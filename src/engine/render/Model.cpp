/*
 * Turns a list of parts into one mesh. Add walks the parts and the models inside them, and Place
 * writes the vertices of each copy into the mesh, while its triangles wait in groups_, sorted by
 * slot, opacity, texture and tiling. Finish needs all of them together: it drops hidden triangles,
 * moves faces apart and then writes indices and parts. Bounds and the shade at the foot come last.
 * The getters keep three finenesses, and a coarser one that saves too little gives way to the
 * finer.
 */
#include "engine/render/Model.h"

#include <algorithm>
#include <tuple>

#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/matrix.hpp>

#include "engine/Log.h"
#include "engine/render/MeshCells.h"
#include "engine/render/Palette.h"
#include "engine/render/Shapes.h"

namespace engine {

DESCRIBE(PartRepeat) { FIELDS(count, step, turn); }
DESCRIBE(ModelPart) {
    FIELDS(shape, model, size, position, base, rotation, color, topColor, glow, litAtNight, bevel, taper, opening, sides,
           faceted, slot, texture, tile, mirror, repeat, colors);
}
DESCRIBE(Model) { FIELDS(parts, colors, grounding); }

namespace {

constexpr float kWall = 0.6f;  // metres from which on a box is worth asking what it hides
constexpr int kDeepest = 8;  // models inside models; more is a model that holds itself

using Names = std::map<std::string, std::string>;

class Builder {
  public:
    Builder(Mesh& mesh, int coarse) : mesh_(mesh), coarse_(coarse) {}

    // Calls itself for inner models. `place` leads from this model's space to the mesh's,
    // `replaced` holds colours set from outside, which win over the model's own, and `slot` adds
    // up: slot 1 inside a model placed with slot 2 takes material 3.
    void Add(const Model& model, const Mat4& place, const Names& replaced, int slot, int depth) {
        if (depth > kDeepest) {
            log::Error("{}: models inside it never end", model.path);
            return;
        }
        Names names = model.colors;
        for (const auto& [name, color] : replaced) names[name] = color;
        for (const ModelPart& part : model.parts) {
            Mat4 own(1);
            if (part.base) {
                own = glm::translate(own, *part.base);
            } else if (part.position) {
                own = glm::translate(own, *part.position);
            }
            own = own * glm::mat4_cast(FromEuler(part.rotation));
            // Half the height is added after the turn, so a tilted part turns about the middle of
            // its foot: 3 high, its middle lies 1.5 along its own up. An inner model gets no such
            // shift.
            if (part.model) {
                own = glm::scale(own, part.size);
            } else if (part.base) {
                own = glm::translate(own, Vec3(0, part.size.y / 2, 0));
            }
            std::vector<Mat4> copies{own};
            // Each repeat multiplies the copies so far: counts of 3 and 2 give 6. `move` stands on
            // the left, so it turns about the model's origin and not about the part.
            for (const PartRepeat& repeat : part.repeat) {
                size_t before = copies.size();
                for (int i = 1; i < repeat.count; ++i) {
                    Mat4 move = glm::translate(Mat4(1), repeat.step * float(i)) *
                                glm::mat4_cast(FromEuler(repeat.turn * float(i)));
                    for (size_t k = 0; k < before; ++k) copies.push_back(move * copies[k]);
                }
            }
            // "xz" gives four, as the second flip doubles what the first one made.
            for (char axis : part.mirror) {
                Vec3 flip(axis == 'x' ? -1 : 1, axis == 'y' ? -1 : 1, axis == 'z' ? -1 : 1);
                size_t before = copies.size();
                for (size_t k = 0; k < before; ++k) copies.push_back(glm::scale(Mat4(1), flip) * copies[k]);
            }
            if (part.model) {
                Names inner = part.colors;
                // The inner model doesn't know this one's names, so they are looked up before
                // going down.
                for (auto& [name, color] : inner) color = Resolve(color, names);
                for (const Mat4& copy : copies) Add(*part.model, place * copy, inner, slot + part.slot, depth + 1);
            } else {
                if (IsSmall(part, place)) continue;
                ShapeMesh shape = MakeShape(part, coarse_);
                sides_ = SidesOf(part, shape);
                Color low = Find(model, part.color, names);
                Color high = part.topColor ? Find(model, *part.topColor, names) : low;
                // Uses the place of the model and not of the copy, so all lit parts of one window
                // model get the same alpha.
                const float opaque = part.litAtNight ? WindowAlpha(place) : 1 - part.glow;
                for (const Mat4& copy : copies) Place(part, shape, place * copy, low, high, opaque, slot + part.slot);
            }
        }
    }

    // The order matters: both steps on solids need their bounds, and faces are moved before
    // cutting, because the vertices that cutting appends lie outside the ranges that the solids
    // know.
    void Finish() {
        for (Solid& solid : solids_) {
            for (uint32_t i = solid.first; i < solid.end; ++i) solid.bounds.Add(mesh_.vertices[i].position);
        }
        DropHidden();
        SeparateFaces();
        // Counted after hidden triangles are gone, so they don't make a model dense.
        size_t corners = 0;
        for (const auto& [key, indices] : groups_) corners += indices.size();
        const bool cut = NeedsCells(mesh_), dense = !cut && IsDense(mesh_, corners / 3);
        for (auto& [key, indices] : groups_) {
            if (indices.empty()) continue;
            if (!cut && !dense) {
                AddPart(key, indices, {});
                continue;
            }
            for (const auto& [cell, piece] : cut ? CutIntoCells(mesh_, indices) : SortIntoCells(mesh_, indices)) {
                Bounds bounds;
                for (uint32_t index : piece) bounds.Add(mesh_.vertices[index].position);
                AddPart(key, piece, bounds);
            }
        }
    }

  private:
    using Group = std::tuple<int, bool, std::string, bool>;  ///< slot, transparent, texture, tiled

    void AddPart(const Group& group, const std::vector<uint32_t>& indices, const Bounds& bounds) {
        const auto& [slot, transparent, texture, tiled] = group;
        Mesh::Part part;
        part.first = int(mesh_.indices.size());
        part.count = int(indices.size());
        part.slot = slot;
        part.transparent = transparent;
        part.texture = Asset<Texture>(texture);
        part.tiled = tiled;
        part.bounds = bounds;
        mesh_.indices.insert(mesh_.indices.end(), indices.begin(), indices.end());
        mesh_.parts.push_back(std::move(part));
    }

    static std::string Resolve(const std::string& name, const Names& names) {
        auto found = names.find(name);
        return found == names.end() ? name : found->second;
    }

    // No name gives the default colour. With "wall" set to "cream", "wall dark" becomes "cream
    // dark". An unknown name is logged and painted magenta, and building goes on.
    Color Find(const Model& model, const std::string& name, const Names& names) {
        if (name.empty()) return {};
        // "wall dark" is a shade of the model's own "wall".
        size_t space = std::min(name.find(' '), name.size());
        std::string resolved = Resolve(name.substr(0, space), names) + name.substr(space);
        if (auto color = Paint::Find(resolved)) return *color;
        log::Error("{}: no colour is named \"{}\"", model.path, name);
        return {1, 0, 1, 1};
    }

    /// Windows of a house light up one after another: what belongs to one of them shares its number.
    static float WindowAlpha(const Mat4& window) {
        // Rounds to quarters of a metre, so tiny differences in place rarely change the number. At
        // (1, 2, 0) it is 4 * 3 + 8 * 5 = 52, and 52 % 11 = 8 gives 1 - 9 / 255.
        const Vec3 at = glm::round(Vec3(window[3]) * 4.f);
        const int number = std::abs(int(at.x * 3 + at.y * 5 + at.z * 7)) % Mesh::kWindows;
        return 1 - float(number + 1) / 255;
    }

    void Place(const ModelPart& part, const ShapeMesh& shape, const Mat4& place, Color low, Color high, float opaque,
               int slot) {
        bool transparent = low.a < 1 || high.a < 1;
        // Bevels are taken off on both sides, so the wall stays within what is drawn. The middle
        // one of the three lengths decides: 3 x 2.5 x 0.2 metres is a wall, a beam of 3 x 0.4 x
        // 0.2 isn't.
        if (!coarse_ && part.shape == Shape::Box && part.taper == 1 && !transparent) {
            Mat4 box = glm::scale(place, part.size - 2 * part.bevel);
            float sides[] = {glm::length(Vec3(box[0])), glm::length(Vec3(box[1])), glm::length(Vec3(box[2]))};
            std::sort(sides, sides + 3);
            if (sides[1] >= kWall) mesh_.walls.push_back(box);
        }
        std::vector<uint32_t>& indices = groups_[{slot, transparent, part.texture.Path(), part.tile > 0}];
        auto first = uint32_t(mesh_.vertices.size());
        // See-through parts hide nothing and aren't moved apart. The bounds stay empty until
        // Finish.
        if (!sides_.empty() && !transparent) {
            solids_.push_back({slot, first, first + uint32_t(shape.positions.size()), {}, glm::inverse(place), sides_});
        }
        glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
        mesh_.vertices.resize(first + shape.positions.size());
        for (size_t i = 0; i < shape.positions.size(); ++i) {
            Mesh::Vertex& vertex = mesh_.vertices[first + i];
            vertex.position = Vec3(place * Vec4(shape.positions[i], 1));
            vertex.normal = glm::normalize(turn * shape.normals[i]);
            vertex.uv = shape.uvs[i];
            // Shapes are centred on their middle: in a part 2 high, y = 0.5 gives 0.75 of the way
            // to the upper colour. A flat part takes the lower one.
            vertex.color = Lerp(low, high, part.size.y > 0 ? shape.positions[i].y / part.size.y + 0.5f : 0);
            if (!transparent) vertex.color.a = opaque;
        }
        // A flip turns triangles inside out; swapping two corners makes them point outwards again.
        bool mirrored = glm::determinant(glm::mat3(place)) < 0;
        for (size_t i = 0; i + 2 < shape.indices.size(); i += 3) {
            indices.push_back(first + shape.indices[i]);
            indices.push_back(first + shape.indices[i + (mirrored ? 2 : 1)]);
            indices.push_back(first + shape.indices[i + (mirrored ? 1 : 2)]);
        }
    }

    /// Two pixels where such meshes are drawn: the keys of a keyboard go, the glint in an eye stays until it is very far.
    bool IsSmall(const ModelPart& part, const Mat4& place) const {
        // By fineness, in metres; the 0 keeps every part in the finest mesh. A part of 0.05 in a
        // model scaled by 0.5 measures 0.025 and is left out of the coarse one.
        constexpr float kLeast[] = {0, 0.027f, 0.06f};
        return std::max({part.size.x, part.size.y, part.size.z}) * glm::length(Vec3(place[0])) < kLeast[coarse_];
    }

    /// A part that fills the room between its sides.
    struct Solid {
        int slot;
        uint32_t first, end;  ///< its own vertices
        Bounds bounds;
        Mat4 toLocal;
        std::vector<Vec4> sides;  ///< outward normal, and how far out
        // Inside means behind every side, which holds for convex shapes only. The slack counts
        // points on a face as inside.
        bool Holds(Vec3 point) const {
            constexpr float kTouching = 0.0002f;
            const Vec3 at(toLocal * Vec4(point, 1));
            return std::ranges::all_of(sides, [&](const Vec4& side) { return glm::dot(Vec3(side), at) < side.w + kTouching; });
        }
    };

    /// None when it has room inside, or isn't convex.
    static std::vector<Vec4> SidesOf(const ModelPart& part, const ShapeMesh& shape) {
        std::vector<Vec4> sides;
        // An empty list keeps the part out of solids_.
        for (Shape hollow : {Shape::Torus, Shape::Tube, Shape::Arch, Shape::Plane}) {
            if (part.shape == hollow) return sides;
        }
        for (size_t i = 0; i + 2 < shape.indices.size(); i += 3) {
            const Vec3 a = shape.positions[shape.indices[i]], b = shape.positions[shape.indices[i + 1]],
                       c = shape.positions[shape.indices[i + 2]];
            const Vec3 normal = Normalized(glm::cross(b - a, c - a));
            const Vec4 side(normal, glm::dot(normal, a));
            // Compares with the last side only. A plane that comes back later is listed again,
            // which doesn't change what Holds answers.
            if (normal != Vec3(0) && (sides.empty() || glm::length(sides.back() - side) > 1e-5f)) sides.push_back(side);
        }
        return sides;
    }

    /// Leaves out what lies inside other parts.
    void DropHidden() {
        // Each triangle may be tried against each solid; beyond this number all are kept.
        constexpr size_t kMost = 400;
        if (solids_.size() < 2 || solids_.size() > kMost) return;
        for (auto& [key, indices] : groups_) {
            const int slot = std::get<0>(key);
            size_t kept = 0;
            for (size_t i = 0; i + 2 < indices.size(); i += 3) {
                const uint32_t first = indices[i];
                const Vec3 a = mesh_.vertices[first].position, b = mesh_.vertices[indices[i + 1]].position,
                           c = mesh_.vertices[indices[i + 2]].position;
                // A little before the face: where two parts touch, neither side is seen.
                const Vec3 before = (a + b + c) / 3.f + Normalized(glm::cross(b - a, c - a)) * 0.001f;
                // One solid must hold the whole triangle; as it is convex, the three corners are
                // enough. The point in front settles faces that lie in one plane and look the same
                // way: at 0.001 out it is beyond the slack of 0.0002, so the triangle stays for
                // SeparateFaces.
                const bool isHidden = std::ranges::any_of(solids_, [&](const Solid& solid) {
                    return solid.slot == slot && (first < solid.first || first >= solid.end) && solid.bounds.Contains(before) &&
                           solid.Holds(before) && solid.Holds(a) && solid.Holds(b) && solid.Holds(c);
                });
                for (size_t k = 0; k < 3 && !isHidden; ++k) indices[kept++] = indices[i + k];
            }
            indices.resize(kept);
        }
    }

    /// Two faces in one plane would flicker: the later part gets a little larger there.
    void SeparateFaces() {
        constexpr size_t kMostSides = 30;  // rounder parts have no face worth the search
        constexpr float kSame = 0.0003f;
        struct Face {
            Vec3 normal{0};
            float out = 0, moved = 0;
        };
        // In the space of the mesh, `out` being the distance from its origin. It isn't updated
        // after a move, so later parts still find the plane.
        std::vector<std::vector<Face>> faces(solids_.size());
        for (size_t i = 0; i < solids_.size(); ++i) {
            const Solid& solid = solids_[i];
            if (solid.sides.size() > kMostSides) continue;
            for (const Vec4& side : solid.sides) {
                // A plane as a row times toLocal goes from the part's space to the mesh's. Scaling
                // changes the normal's length, so both halves are divided by it.
                const Vec4 plane = Vec4(Vec3(side), -side.w) * solid.toLocal;
                const float length = glm::length(Vec3(plane));
                faces[i].push_back({Vec3(plane) / length, -plane.w / length});
            }
            const Vec3 size = solid.bounds.Size();
            // 1 metre gives 0.001, 0.3 the least and 5 the most.
            const float step = std::clamp(std::max({size.x, size.y, size.z}) / 1000, 0.0004f, 0.002f);  // large ones are seen from afar
            for (size_t k = 0; k < i; ++k) {
                const Solid& earlier = solids_[k];
                const Vec3 shared = glm::min(solid.bounds.high, earlier.bounds.high) - glm::max(solid.bounds.low, earlier.bounds.low);
                if (std::min({shared.x, shared.y, shared.z}) < kSame || LookAlike(solid, earlier)) continue;
                for (Face& face : faces[i]) {
                    for (const Face& other : faces[k]) {
                        if (std::abs(face.out - other.out) < kSame && glm::dot(face.normal, other.normal) > 0.99999f) {
                            // Goes on from where the earlier part ended: three parts of 1 metre in
                            // one plane move by 0, 0.001 and 0.002.
                            face.moved = std::max(face.moved, other.moved + step);
                        }
                    }
                }
            }
            for (const Face& face : faces[i]) {
                if (face.moved == 0) continue;
                // Takes the vertices of neighbouring faces along where they lie on this plane, so
                // the part stays closed.
                for (uint32_t v = solid.first; v < solid.end; ++v) {
                    Vec3& at = mesh_.vertices[v].position;
                    if (std::abs(glm::dot(face.normal, at) - face.out) < kSame) at += face.normal * face.moved;
                }
            }
        }
    }

    bool LookAlike(const Solid& one, const Solid& other) const {
        // The first vertex stands for the whole part.
        return one.slot == other.slot && mesh_.vertices[one.first].color == mesh_.vertices[other.first].color;
    }

    Mesh& mesh_;
    std::vector<Vec4> sides_;  ///< of the shape being placed
    std::vector<Solid> solids_;
    int coarse_;  ///< 0 is all there is, 2 the least
    std::map<Group, std::vector<uint32_t>> groups_;
};

/// Things stand in their own shade: the lower part of a model is a little darker.
void Ground(Mesh& mesh, float strength) {
    // At most the lowest 2.5 metres get darker. At a strength of 0.12 the foot keeps 0.88 of its
    // colour, and half way up it is 0.97. Alpha spares what glows: at full glow it is 0 and
    // nothing darkens.
    float height = std::min(mesh.bounds.high.y - mesh.bounds.low.y, 2.5f);
    if (strength <= 0 || height < 0.3f) return;
    for (Mesh::Vertex& vertex : mesh.vertices) {
        float up = std::clamp((vertex.position.y - mesh.bounds.low.y) / height, 0.f, 1.f);
        float shade = 1 - strength * (1 - up) * (1 - up) * vertex.color.a;
        vertex.color.r *= shade;
        vertex.color.g *= shade;
        vertex.color.b *= shade;
    }
}

}  // namespace

std::shared_ptr<Mesh> Model::Build(int coarse) const {
    auto mesh = std::make_shared<Mesh>();
    Builder builder(*mesh, coarse);
    builder.Add(*this, Mat4(1), {}, 0, 0);
    builder.Finish();
    mesh->vertices.shrink_to_fit();
    mesh->indices.shrink_to_fit();
    // Ground reads the bounds found here, so it has to follow. It touches colours only, which
    // leaves them right.
    mesh->Changed();
    Ground(*mesh, grounding);
    return mesh;
}

/// Seen from afar a mesh is only ever drawn: after that nobody needs its triangles.
std::shared_ptr<Mesh> Model::BuildForDrawing(int coarse) const {
    std::shared_ptr<Mesh> mesh = Build(coarse);
    // Holds a bare `this`: the model has to live as long as `remake` may be called.
    mesh->remake = [this, coarse] { return Build(coarse); };
    return mesh;
}

const std::shared_ptr<Mesh>& Model::GetMesh() const {
    if (!mesh_) mesh_ = Build(0);
    return mesh_;
}

const std::shared_ptr<Mesh>& Model::GetCoarseMesh() const {
    if (!coarse_) {
        // Kept only if it saves a fifth: against 1000 corners, 800 stay and 801 don't. The
        // condition calls GetMesh first, so mesh_ is set when it is taken instead.
        coarse_ = BuildForDrawing(1);
        // Small things have nothing but small parts.
        if (coarse_->CornerCount() * 5 > GetMesh()->CornerCount() * 4 || coarse_->indices.empty()) coarse_ = mesh_;
    }
    return coarse_;
}

const std::shared_ptr<Mesh>& Model::GetFarMesh() const {
    if (!far_) {
        // May end as coarse_, which may itself be the full mesh. The other two are made on the
        // way, so far_ stands for all three.
        far_ = BuildForDrawing(2);
        if (far_->CornerCount() * 5 > GetCoarseMesh()->CornerCount() * 4 || far_->indices.empty()) far_ = coarse_;
    }
    return far_;
}

}  // namespace engine
