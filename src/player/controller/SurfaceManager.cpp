/*
 * Tells which registered surface lies at a point, as its surfaceIndex or -1. GetSurfaceIndex looks
 * for the triangle there and goes by the texture of its mesh part, or by the vertex colour if
 * there is none. A collider without a mesh goes by its path name. One instance is kept in
 * m_instance; a later one destroys its own object.
 */
#include "player/controller/SurfaceManager.h"

#include <glm/glm.hpp>

#include "engine/physics/Physics.h"
#include "engine/render/ModelRenderer.h"
#include "engine/render/Texture.h"

DESCRIBE(Gaitwork::RegisteredMaterial) {
    FIELDS(surfaceIndex, textures, colors, floors);
}
DESCRIBE(Gaitwork::SurfaceManager) {
    FIELDS(registeredTextures);
}

namespace Gaitwork {

namespace {

/// The last part of the path of what a part of a mesh shows; empty for none.
std::string TextureOf(const ModelRenderer& renderer, const Mesh::Part& part) {
    Asset<Material> material = renderer.GetMaterial(part.slot);
    const std::string& path = material && material->texture ? material->texture.Path() : part.texture.Path();
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is kept.
    return path.substr(path.rfind('/') + 1);
}

/// The triangle that looks up and lies nearest to a point, for ground whose collider is simpler than its model.
int NearestTriangle(const Mesh& mesh, Vec3 point) {
    int nearest = -1;
    float best = 0;
    for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
        const Mesh::Vertex &a = mesh.vertices[mesh.indices[i]], &b = mesh.vertices[mesh.indices[i + 1]],
                           &c = mesh.vertices[mesh.indices[i + 2]];
        // Leaves out walls and undersides, going by the normal of the first corner only.
        if (a.normal.y < 0.5f) continue;
        float distance = Distance((a.position + b.position + c.position) / 3.f, point);
        if (nearest >= 0 && distance >= best) continue;
        nearest = int(i / 3);
        best = distance;
    }
    return nearest;
}

}  // namespace

void SurfaceManager::OnCreated() {
    if (*m_instance) {
        object()->Destroy();
    } else {
        m_instance = Ref<SurfaceManager>(this);
    }
}

void SurfaceManager::OnDestroyed() {
    // The test keeps a surplus instance from clearing the reference to the first when it is
    // destroyed.
    if (*m_instance == this) m_instance = Ref<SurfaceManager>();
}

int SurfaceManager::GetSurfaceIndex(const Ref<Collider>& collider, Vec3 worldPosition) const {
    Ref<ModelRenderer> renderer = collider ? collider->Get<ModelRenderer>() : nullptr;
    if (!renderer || !renderer->GetMesh()) return collider ? FindFloor(collider->object()->PathName()) : -1;
    const Mesh& mesh = *renderer->GetMesh();
    // Starts slightly above, so that a point right on the surface is still hit.
    Hit hit = Physics::CastRay(worldPosition + kUp * 0.01f, -kUp, 1, {collider->object()->Layer()});
    int triangle = hit.collider == collider ? hit.triangle : -1;
    if (triangle < 0) triangle = NearestTriangle(mesh, renderer->object()->ToLocal(worldPosition));
    // The hit triangle is counted in the collider, which may have more of them than the model.
    if (triangle < 0 || size_t(triangle) * 3 + 2 >= mesh.indices.size()) return -1;

    for (const Mesh::Part& part : mesh.parts) {
        // Parts count in indices, three to a triangle: triangle 5 starts at 15 and belongs to a
        // part with first 12 and count 6.
        if (triangle * 3 < part.first || triangle * 3 >= part.first + part.count) continue;
        std::string texture = TextureOf(*renderer, part);
        // A texture that isn't registered gives -1; the colour isn't tried then.
        if (!texture.empty()) return FindTexture(texture);
    }
    return FindColor(mesh.vertices[mesh.indices[size_t(triangle) * 3]].color);
}

int SurfaceManager::FindTexture(const std::string& name) const {
    for (const RegisteredMaterial& material : registeredTextures) {
        if (std::ranges::find(material.textures, name) != material.textures.end()) return material.surfaceIndex;
    }
    return -1;
}

int SurfaceManager::FindColor(const Color& color) const {
    int surface = -1;
    // The limit tightens with every match, so the nearest colour wins whatever the order: 0.1
    // beats 0.2.
    float best = 0.3f;  // further away is another colour
    for (const RegisteredMaterial& material : registeredTextures) {
        for (const Paint& known : material.colors) {
            float distance = Distance({known.r, known.g, known.b}, {color.r, color.g, color.b});
            if (distance >= best) continue;
            best = distance;
            surface = material.surfaceIndex;
        }
    }
    return surface;
}

int SurfaceManager::FindFloor(const std::string& path) const {
    for (const RegisteredMaterial& material : registeredTextures) {
        // A floor covers everything whose path begins with it. The first material that fits wins,
        // so their order matters where prefixes overlap.
        auto isOf = [&](const std::string& floor) { return path.starts_with(floor); };
        if (std::ranges::any_of(material.floors, isOf)) return material.surfaceIndex;
    }
    return -1;
}

}  // namespace Gaitwork
