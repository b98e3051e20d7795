// What a held tool works on: dirt for the broom, hair for the scissors, an enemy for the bat.
#pragma once

#include <optional>

#include "interaction/OutlinedComponent.h"
#include "interaction/tools/InteractablePickableTypeEnum.h"

class TargetInteractablePickableBaseClass : public OutlinedComponent {
    COMPONENT(TargetInteractablePickableBaseClass, OutlinedComponent);

  public:
    InteractablePickableTypeEnum typeEnum = InteractablePickableTypeEnum::None;  ///< the tool that works here

    /// A tool is on its way: it was used while it was aimed here.
    virtual void Begun() {}
    /// A tool did its work. The damage is absent for tools that do none.
    virtual void Interacted(std::optional<int> damage) = 0;
    void Hovered() { SetOutline(true); }
    void Unhovered() { SetOutline(false); }

  protected:
    TargetInteractablePickableBaseClass() = default;
};
