#pragma once

#include "engine/ui/Sprite.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"

namespace engine {
class Image;
}

/// Dirt on the floor: the broom sweeps it away.
class StainTargetInteractBroom : public TargetInteractablePickableBaseClass {
    COMPONENT(StainTargetInteractBroom, TargetInteractablePickableBaseClass);

  public:
    Ref<Image> icon;
    std::vector<Asset<Sprite>> iconsSprites;  ///< it shows one of these each time
    Event<> OnCleaned;                        ///< listeners added by code hear it once

    void Interacted(std::optional<int> damage) override;

  protected:
    void OnEnabled() override;
};
