/*
 * Gives a character its colours and exchangeable parts. On creation random picks are laid over the
 * fixed colours, one child of each group is left showing, and Apply then swaps the models below
 * the object for coloured ones. Each swap starts from the plain model, found again by the path
 * that a coloured one keeps, so Apply can run any number of times. Coloured models come from a
 * shared cache keyed by path and colours.
 */
#include "engine/animation/Outfit.h"

#include <unordered_map>

#include "engine/Random.h"
#include "engine/World.h"
#include "engine/render/Model.h"
#include "engine/render/ModelRenderer.h"

namespace engine {

DESCRIBE(Outfit) {
    FIELDS(colors, choices, oneOf);
    OPERATIONS(Apply);
}

namespace {

/// The model with its colours replaced; the same one for everybody who asks for the same.
std::shared_ptr<Model> Dress(const std::string& path, const Outfit::Colors& colors) {
    // Weak pointers, so the cache keeps no model alive; once the last user lets go, the next
    // request builds it again.
    static std::unordered_map<std::string, std::weak_ptr<Model>> known;
    std::string key = path;
    // Colors is a sorted map, so equal colours give equal keys whatever order they were set in:
    // "body" with skin=tan and shirt=red becomes "body|shirt=red|skin=tan".
    for (const auto& [name, color] : colors) key += "|" + name + "=" + color;
    std::shared_ptr<Model> model = known[key].lock();
    if (!model) {
        model = std::make_shared<Model>();
        model->path = path;
        model->grounding = 0;
        ModelPart& part = model->parts.emplace_back();
        part.model = path;
        part.colors = colors;
        known[key] = model;
    }
    return model;
}

}  // namespace

void Outfit::OnCreated() {
    for (const auto& choice : choices) {
        if (choice.empty()) continue;
        // Only the names in the drawn entry are replaced, and a later list wins over an earlier
        // one: {hair: red} over {hair: brown, skin: tan} leaves the skin tan.
        for (const auto& [name, color] : choice[size_t(Random::Range(0, int(choice.size())))]) colors[name] = color;
    }
    for (const Ref<Object>& group : oneOf) {
        if (!group) continue;
        int chosen = Random::Range(0, group->ChildCount());
        for (int i = 0; i < group->ChildCount(); ++i) group->Child(i)->SetActive(i == chosen);
    }
    Apply();
}

void Outfit::SetColor(const std::string& name, const std::string& color) {
    colors[name] = color;
    Apply();
}

void Outfit::Apply() {
    for (const Ref<ModelRenderer>& renderer : object()->GetAllInChildren<ModelRenderer>(true)) {
        // A dressed model keeps the path of the plain one.
        const std::string path = renderer->model.Path();
        std::shared_ptr<Model> plain = path.empty() ? nullptr : Assets::Load<Model>(path);
        if (!plain) continue;
        Colors own;
        for (const auto& [name, color] : colors) {
            // Names that this model lacks stay out of the cache key, so characters that differ
            // only in a shirt colour still share a head without one.
            if (plain->colors.contains(name)) own[name] = color;
        }
        if (!own.empty()) renderer->model = Dress(path, own);
    }
}

}  // namespace engine
