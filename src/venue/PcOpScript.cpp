#include "venue/PcOpScript.h"

#include "engine/Random.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/TopPopupNotifier.h"

DESCRIBE(PcOpScript) {
    FIELDS(deskVCam, custBayarPosAreaBoundaryTopLeft, custBayarPosAreaBoundaryBotRight);
    OPERATIONS(Interacted);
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

Vec3 PcOpScript::GetRandomCustBayarPos() const {
    Vec3 a = custBayarPosAreaBoundaryTopLeft->Position(), b = custBayarPosAreaBoundaryBotRight->Position();
    return {Random::Range(a.x, b.x), a.y, Random::Range(a.z, b.z)};
}
