/*
 * Opens the operator's screen in two ways. Interacted only shows it through the desk's camera,
 * while InteractIn also seats the player, sets isPlayerInPC and listens for the screen's closing.
 * InteractOut merely asks for that closing; GetUp, called by OnClosed, undoes the seating.
 */
#include "venue/PcOpScript.h"

#include "engine/Random.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/TopPopupNotifier.h"
#include "venue/PcOpScreen.h"

DESCRIBE(PcOpScript) {
    FIELDS(deskVCam, custBayarPosAreaBoundaryTopLeft, custBayarPosAreaBoundaryBotRight, OnExitAnimComplete);
    OPERATIONS(Interacted, InteractIn, InteractOut);
}

void PcOpScript::Interacted() {
    // During the tutorial the desk opens only from the claim of Story0-5 until Story0-10 is
    // complete; before and after that the player gets a notice instead.
    if (QuestManager::IsTutorialRunning() &&
        (!QuestManager::Instance()->IsCompletedQuestClaimed("Story0-5") ||
         QuestManager::Instance()->IsQuestComplete("Story0-10"))) {
        PopupTextManager::Instance()->topPopup->AddNotify("finish-tutorial-first");
        return;
    }
    GameUIScreensManager::Instance()->OpenPcOpScreen(deskVCam);
}

void PcOpScript::InteractIn() {
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    if (isPlayerInPC || screens->IsScreenOpen()) return;
    isPlayerInPC = true;
    PlayerScript::Instance()->Sit({}, deskVCam);
    screens->OpenPcOpScreen(nullptr);
    screens->pcOpScreen->OnClosed.Add(this, &PcOpScript::GetUp);
}

void PcOpScript::InteractOut() {
    if (isPlayerInPC) GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
}

/// However the screen was closed.
void PcOpScript::GetUp() {
    constexpr float kWayBack = 0.5f;  // seconds
    // InteractIn adds this listener each time. Left in place, it would also make the player get up
    // after a screen opened by Interacted.
    GameUIScreensManager::Instance()->pcOpScreen->OnClosed.Remove(this, &PcOpScript::GetUp);
    PlayerScript::Instance()->GetUp({});
    // The flag stays set for this half second, so InteractIn is refused until the way back is
    // over. It is cleared before the event, so listeners already see the player as gone.
    Tween::Later(object(), kWayBack, [this] {
        isPlayerInPC = false;
        OnExitAnimComplete();
    });
}

Vec3 PcOpScript::GetRandomCustBayarPos() const {
    Vec3 a = custBayarPosAreaBoundaryTopLeft->Position(), b = custBayarPosAreaBoundaryBotRight->Position();
    return {Random::Range(a.x, b.x), a.y, Random::Range(a.z, b.z)};
}
