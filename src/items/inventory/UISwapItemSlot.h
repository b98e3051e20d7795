// Moves things between slots, by a drag or by two clicks, and knows the rules: quest items stay out of the bag's and
// the chests' way, and nothing else goes into the quest bag.
#pragma once

#include "core/SceneInstance.h"
#include "items/inventory/BaseItemSlotButtonScript.h"

class UITextLanguage;

class UISwapItemSlot : public SceneInstance<UISwapItemSlot> {
    COMPONENT(UISwapItemSlot, SceneInstance);

  public:
    Ref<Image> itemImgDragged;  ///< follows the pointer
    Ref<UITextLanguage> chosenName;  ///< of the thing that was clicked

    void OnBeginDrag(const Ref<BaseItemSlotButtonScript>& itemSlot);
    void OnDrag(Vec2 pointer);  ///< pixels of the screen
    void OnEndDrag();
    /// Several fingers may drag: the last one has the thing.
    bool IsDragged(const Ref<Object>& slot) const { return _dragItemSlotFrom && _dragItemSlotFrom->object() == slot.Get(); }
    void OnDrop(const Ref<BaseItemSlotButtonScript>& itemSlot);
    void OnClick(const Ref<BaseItemSlotButtonScript>& itemSlot);
    void ClearClickedMoveItemSlot();
    void LetGo();                 ///< of what was clicked, or is dragged
    void PageTurned();            ///< of the bag: the slot that something was taken from isn't shown any more

  protected:
    void OnDisabled() override { LetGo(); }  ///< the screen closed, perhaps in the middle of a move

  private:
    static bool TryMove(BaseItemSlotButtonScript& from, BaseItemSlotButtonScript& to);

    Ref<BaseItemSlotButtonScript> _dragItemSlotFrom;
    Ref<BaseItemSlotButtonScript> _clickMoveItemSlotFrom;
    bool wasMoved = false;  ///< a slot took what is being dragged
};
