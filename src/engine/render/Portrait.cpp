#include "engine/render/Portrait.h"

#include "engine/Object.h"
#include "engine/animation/Outfit.h"
#include "engine/render/Mesh.h"
#include "engine/render/ModelPicture.h"
#include "engine/render/ModelRenderer.h"

namespace engine {

namespace {

constexpr float kYaw = 16, kPitch = 3;  // degrees that they are turned for the eye
constexpr float kBelowHead = 0.16f;     // metres of neck and shoulders that are seen, for a person of usual size

/// All that is shown at and below an object, as one mesh in the space of the world.
void AddModels(Mesh& all, const Object& from) {
    if (!from.IsActiveSelf()) return;
    if (Ref<ModelRenderer> renderer = from.Get<ModelRenderer>(); renderer && renderer->GetMesh()) {
        const Mesh& mesh = *renderer->GetMesh();
        uint32_t firstVertex = uint32_t(all.vertices.size());
        int firstIndex = int(all.indices.size());
        for (Mesh::Vertex vertex : mesh.vertices) {
            vertex.position = from.ToWorld(vertex.position);
            vertex.normal = from.Rotation() * vertex.normal;
            all.vertices.push_back(vertex);
        }
        for (uint32_t index : mesh.indices) all.indices.push_back(firstVertex + index);
        for (Mesh::Part part : mesh.parts) {
            part.first += firstIndex;
            all.parts.push_back(part);
        }
    }
    for (const Object* child : from.Children()) AddModels(all, *child);
}

}  // namespace

Picture DrawPortrait(const Object& person, int size) {
    for (const Ref<Outfit>& outfit : person.GetAllInChildren<Outfit>(true)) outfit->Apply();
    Ref<Object> head = person.FindDeep("Head");
    if (!head) return Picture(size, size);
    Mesh face, body;
    AddModels(face, *head);
    AddModels(body, person);
    ModelView view{kYaw, kPitch, Bounds()};
    for (const Mesh::Vertex& vertex : face.vertices) view.frame->Add(vertex.position);
    view.frame->Add(head->ToWorld({0, -kBelowHead, 0}));
    return DrawModelPicture(body, size, view);
}

}  // namespace engine
