// Simpler models for things far away, and none at all further off.
#pragma once

#include <vector>

#include "engine/Component.h"
#include "engine/Space.h"

namespace engine {

class ModelRenderer;

struct DetailLevel {
    RECORD(DetailLevel);
    float screenHeight = 0.1f;  ///< shown while the thing fills at least this share of the picture's height
    std::vector<Ref<ModelRenderer>> renderers;
};

/// Of the levels, from the most detailed on, the first whose height is reached is drawn; below the last, nothing.
class DetailLevels : public Component {
    COMPONENT(DetailLevels, Component);

  public:
    std::vector<DetailLevel> levels;
    const std::vector<DetailLevel>& GetLevels() const { return levels; }
    void SetLevels(std::vector<DetailLevel> value);
    /// After renderers were moved or changed.
    void RecalculateBounds();
    /// The level for that share of the picture's height, -1 for none.
    int LevelFor(float screenHeight) const;
    float Height() const;  ///< metres of the thing's largest side

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class Renderer;
    mutable Bounds bounds_;  ///< of all levels, around the object
};

}  // namespace engine
