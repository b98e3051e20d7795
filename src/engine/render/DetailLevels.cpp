/*
 * Picks a level of detail by height on screen and measures all levels together. The measures are
 * taken on enabling and in SetLevels, so direct changes to the list need RecalculateBounds.
 */
#include "engine/render/DetailLevels.h"

#include "engine/render/ModelRenderer.h"
#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(DetailLevel) { FIELDS(screenHeight, renderers); }
DESCRIBE(DetailLevels) { FIELDS(levels); }

void DetailLevels::OnEnabled() {
    Shown::Add(Shown::Get().detailLevels, this);
    RecalculateBounds();
}
void DetailLevels::OnDisabled() { Shown::Remove(Shown::Get().detailLevels, this); }

void DetailLevels::SetLevels(std::vector<DetailLevel> value) {
    levels = std::move(value);
    RecalculateBounds();
}

void DetailLevels::RecalculateBounds() {
    size_ = 0;
    center_ = Vec3(0);
    Bounds all;
    for (const DetailLevel& level : levels) {
        for (const Ref<ModelRenderer>& renderer : level.renderers) {
            if (renderer) all.Add(renderer->GetBounds());
        }
    }
    if (all.IsEmpty()) return;
    Vec3 sides = all.Size();
    size_ = std::max({sides.x, sides.y, sides.z});
    // Kept in the object's frame, so it stays right when the object moves.
    center_ = object()->ToLocal(all.Center());
}

// Expects falling heights: with 0.5 and 0.1, a share of 0.3 gives 1 and 0.05 gives -1.
int DetailLevels::LevelFor(float screenHeight) const {
    for (size_t i = 0; i < levels.size(); ++i) {
        if (screenHeight >= levels[i].screenHeight) return int(i);
    }
    return -1;
}

}  // namespace engine
