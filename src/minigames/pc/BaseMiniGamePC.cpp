/*
 * Opens and closes a computer game's screen by its animations.
 */
#include "minigames/pc/BaseMiniGamePC.h"

#include "core/animation/AnimationOpenClose.h"

DESCRIBE(MiniGamePCShopContent) {
    FIELDS(item, price);
}
DESCRIBE(MiniGamePCShopSO) {
    FIELDS(items);
}
DESCRIBE(BaseMiniGamePC) {
    FIELDS(anims, shopSO);
    OPERATIONS(OpenMenu, CloseMenu, CloseUI);
}

void BaseMiniGamePC::OpenMenu() {
    object()->SetActive(true);
    for (const Ref<AnimationOpenClose>& anim : anims) anim->AnimationOpen();
}

void BaseMiniGamePC::CloseMenu() {
    if (anims.empty()) return object()->SetActive(false);
    // The object stays active until the first animation has closed, or the closing couldn't be
    // seen; without animations it hides at once.
    anims[0]->AnimationClose({}, {}, [self = Ref<BaseMiniGamePC>(this)] { if (self) self->object()->SetActive(false); });
    for (const Ref<AnimationOpenClose>& anim : anims) {
        if (anim != anims[0]) anim->ButtonAnimationClose();
    }
}
