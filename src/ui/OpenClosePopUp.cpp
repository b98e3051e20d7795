#include "ui/OpenClosePopUp.h"

#include "core/animation/AnimationOpenClose.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(OpenClosePopUp) {
    FIELDS(anims);
    OPERATIONS(OpenMenu, CloseMenu, CloseUI);
}

void OpenClosePopUp::OpenMenu() {
    object()->SetActive(true);
    for (const Ref<AnimationOpenClose>& anim : anims) anim->ButtonAnimationOpen();
}

void OpenClosePopUp::CloseMenu() {
    if (anims.empty()) object()->SetActive(false);
    for (size_t i = 0; i < anims.size(); ++i) {
        if (i > 0) {
            anims[i]->AnimationClose();
            continue;
        }
        anims[i]->AnimationClose({}, {}, [self = Ref<OpenClosePopUp>(this)] {
            for (const Ref<AnimationOpenClose>& anim : self->anims) anim->object()->SetActive(false);
            self->object()->SetActive(false);
        });
    }
}

void OpenClosePopUp::CloseUI() {
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
}
