// Simpler models for things far away, and none at all further off.
#pragma once

#include <vector>

#include "engine/Component.h"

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
    float Size() const { return size_; }      ///< metres of the largest side of all levels together
    Vec3 Center() const { return center_; }   ///< in the object's frame

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    float size_ = 0;
    Vec3 center_{0};
};

}  // namespace engine
