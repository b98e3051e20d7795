#include "venue/PcOpScript.h"

#include "core/GameInputManager.h"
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
    if (QuestManager::IsTutorialRunning() &&
        (!QuestManager::Instance()->IsCompletedQuestClaimed("Story0-5") ||
         QuestManager::Instance()->IsQuestComplete("Story0-10"))) {
        PopupTextManager::Instance()->topPopup->AddNotify("finish-tutorial-first");
        return;
    }
    GameUIScreensManager::Instance()->OpenPcOpScreen(deskVCam);
}

void PcOpScript::InteractIn() {
    if (!isPlayerInPC && !GameUIScreensManager::Instance()->IsScreenOpen()) StartRoutine(SitDown());
}

void PcOpScript::InteractOut() {
    if (isPlayerInPC) GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
}

Routine PcOpScript::SitDown() {
    isPlayerInPC = true;
    GameInputManager::Instance()->SetIsInUIPanel(true);
    PlayerScript::Instance()->SetDialogueCam(true);
    co_await EndOfFrame();
    deskVCam->SetActive(true);
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    screens->OpenPcOpScreen(nullptr);
    screens->pcOpScreen->OnClosed.Add(this, &PcOpScript::GetUp);
}

/// However the screen was closed.
void PcOpScript::GetUp() {
    constexpr float kWayBack = 0.5f;  // seconds
    GameUIScreensManager::Instance()->pcOpScreen->OnClosed.Remove(this, &PcOpScript::GetUp);
    deskVCam->SetActive(false);
    Tween::Later(object(), kWayBack, [this] {
        PlayerScript::Instance()->SetDialogueCam(false);
        isPlayerInPC = false;
        OnExitAnimComplete();
    });
}

Vec3 PcOpScript::GetRandomCustBayarPos() const {
    Vec3 a = custBayarPosAreaBoundaryTopLeft->Position(), b = custBayarPosAreaBoundaryBotRight->Position();
    return {Random::Range(a.x, b.x), a.y, Random::Range(a.z, b.z)};
}
