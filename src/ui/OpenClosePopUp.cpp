/*
 * Opens and closes a panel, alone or as a screen of the game. Open goes through its refusals,
 * plays the sound and hands the panel to GameUIScreensManager, which CloseUI also asks to close
 * it. OpenMenu and CloseMenu do the showing and hiding.
 */
#include "ui/OpenClosePopUp.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/sound/AudioManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OpenClosePopUp) {
    FIELDS(anims, pausesGame, opensOverOthers, refusedInTutorial, openSound);
    OPERATIONS(Open, OpenMenu, CloseMenu, CloseUI);
}

void OpenClosePopUp::Open() {
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    if (!opensOverOthers && screens->IsScreenOpen()) return;
    if (refusedInTutorial && PopupTextManager::RefusesInTutorial()) return;
    if (!openSound.empty()) AudioManager::Instance()->PlaySFX(openSound);
    screens->OpenScreen(Ref<IUIScreen>(this), pausesGame);
}

void OpenClosePopUp::OpenMenu() {
    object()->SetActive(true);
    for (const Ref<AnimationOpenClose>& anim : anims) anim->ButtonAnimationOpen();
}

void OpenClosePopUp::CloseMenu() {
    // Without animations no callback would come to hide the panel later.
    if (anims.empty()) object()->SetActive(false);
    for (size_t i = 0; i < anims.size(); ++i) {
        if (i > 0) {
            anims[i]->AnimationClose();
            continue;
        }
        // The end of the first animation hides everything: with three, the other two vanish then
        // even if they still run.
        anims[i]->AnimationClose({}, {}, [self = Ref<OpenClosePopUp>(this)] {
            for (const Ref<AnimationOpenClose>& anim : self->anims) anim->object()->SetActive(false);
            self->object()->SetActive(false);
        });
    }
}

void OpenClosePopUp::CloseUI() {
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
}
