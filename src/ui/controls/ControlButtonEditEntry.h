#pragma once

#include "engine/ui/PointerEvents.h"
#include "ui/controls/ControlButtonEntry.h"

/// Its likeness in the layout editor, to be dragged about.
class ControlButtonEditEntry : public ControlButtonEntry, public PointerPress, public PointerDrag {
    COMPONENT(ControlButtonEditEntry, ControlButtonEntry);

  public:
    Ref<Rect> _boundingBox;  ///< it can't be dragged out of here; anywhere when unset
    Ref<Object> selectedObject, deselectedObject;

    void ChangeObject(bool selected);
    void OnPointerDown(const PointerEvent&) override;
    bool DragsAtOnce() const override { return true; }
    void OnDrag(const PointerEvent& event) override;

  protected:
    void OnEnabled() override { ChangeObject(false); }
};
