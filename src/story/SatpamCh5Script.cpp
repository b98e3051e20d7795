/*
 * Walks a guard along his points in a loop: ArriveOnTarget starts a rest, GoOn ends it and walks
 * on, and arriving starts the next rest. PlayerDetected breaks the loop and plays the scene of
 * being caught; if there is no such scene, the loop goes on.
 */
#include "story/SatpamCh5Script.h"

#include "engine/Tween.h"
#include "quests/QuestManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCControllerScript.h"
#include "story/StoryCh5SceneInstance.h"

DESCRIBE(SatpamCh5Script) {
    FIELDS(wayPoint, idleDur);
    OPERATIONS(PlayerDetected);
}

void SatpamCh5Script::OnEnabled() {
    controller = Get<NPCControllerScript>();
    hasDetected = false;
    currTargetIdx = 0;
    if (wayPoint.empty()) return;
    controller->TeleportNPC(wayPoint.front(), {});
    ArriveOnTarget();
}

void SatpamCh5Script::OnDisabled() { Tween::Cancel(idleLtId); }

void SatpamCh5Script::ArriveOnTarget() {
    // Leaves one rest running at a time, so he isn't sent on twice.
    Tween::Cancel(idleLtId);
    idleLtId = Tween::Later(object(), idleDur, [this] { GoOn(); }).Id();
}

void SatpamCh5Script::GoOn() {
    // With three points the index runs 0, 1, 2, 0.
    currTargetIdx = (currTargetIdx + 1) % static_cast<int>(wayPoint.size());
    controller->MoveToTarget(wayPoint[currTargetIdx], {}, [this] { ArriveOnTarget(); });
}

void SatpamCh5Script::PlayerDetected() {
    Ref<StoryCh5SceneInstance> chapter = object()->GetInParents<StoryCh5SceneInstance>();
    if (hasDetected || chapter->currQuestID != "Story5-11") return;
    if (QuestManager::Instance()->IsCompletedQuestClaimed("Story5-11")) return;  // too late: all is in the bag
    // Stays set after the scene, so he catches once until he is switched on again.
    hasDetected = true;
    controller->StopMoving();
    Tween::Cancel(idleLtId);
    chapter->Get<QuestDialogScript>()->StartEndingCutscene("Story5-11-ketangkep", {
        .onNoCutscene = [this] { hasDetected = false; ArriveOnTarget(); },
        .onFinish = [chapter] { chapter->PlayerKetangkepQ11(); },
    });
}
