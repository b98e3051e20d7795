// The ingredients already thrown in, floating above the witch's cauldron.
#pragma once

#include "characters/LookAtCamScript.h"
#include "engine/ui/Image.h"
#include "interaction/building/BuildItem.h"

class AnimationOpenClose;

class UIWitchCraftingSlot : public Component {
    COMPONENT(UIWitchCraftingSlot, Component);

  public:
    Ref<Image> itemImage;
    Paint _emptyColor{0, 0, 0, 0}, _usedColor{1, 1, 1, 1};

    void SetSprite(Asset<BuildSystem::BuildItem> item);
    void ResetSprite();
    bool isUsed() const { return _isUsed; }
    const Asset<BuildSystem::BuildItem>& Item() const { return _item; }

  private:
    bool _isUsed = false;
    Asset<BuildSystem::BuildItem> _item;
};

class UIWitchCraftingCanvas : public LookAtCamScript {
    COMPONENT(UIWitchCraftingCanvas, LookAtCamScript);

  public:
    std::vector<Ref<UIWitchCraftingSlot>> ingredientSlot;
    Ref<AnimationOpenClose> anim;

    void SetItemSlotContent(Asset<BuildSystem::BuildItem> item);     ///< in the first free slot, if there is one
    void RemoveItemSlotContent(Asset<BuildSystem::BuildItem> item);  ///< one of them
    void ResetCanvas();
    void ShowCanvas();
    void HideCanvas();
};
