/*
 * Starts a change of scene, at once or after a yes in a warning popup. Both ways end in Teleport,
 * which records a return point if wanted, raises the event and hands over to SceneLoadManager.
 */
#include "core/scenes/OnTriggerChangeSceneTeleport.h"

#include "core/scenes/SceneLoadManager.h"
#include "core/sound/AudioManager.h"
#include "interaction/PlacedObjectStorage.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(OnTriggerChangeSceneTeleport) {
    FIELDS(_sceneName, spawnAbisTeleportPos, forcedHereWhenReturn, OnChangeScene);
    OPERATIONS(Teleport);
}

void OnTriggerChangeSceneTeleport::Execute() {
    TriggerEventBaseClass::Execute();
    // Without a storage there is nothing to warn about, so the player leaves at once.
    if (!PlacedObjectStorage::HasInstance() || !PlacedObjectStorage::Instance()->ShouldShowPopUpWarning()) {
        Teleport();
        return;
    }
    PopUpWindow2BtnsData question;
    question.titleStringID = "general-alert";
    question.titleColor = {1, 0, 0, 1};
    question.contentStringID = "popup-ground-item-teleport-warning-desc";
    question.OnYesBtnClicked = [self = Ref<OnTriggerChangeSceneTeleport>(this)] { self->Teleport(); };
    question.lockInputAndPauseGame = true;
    question.endsSomething = true;  // what lies about is lost
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns(question);
}

void OnTriggerChangeSceneTeleport::Teleport() {
    Ref<SceneLoadManager> loader = SceneLoadManager::Instance();
    AudioManager::Instance()->PlaySFX("Teleport");
    if (forcedHereWhenReturn) {
        // Filed under the scene being left, so the point waits until the player arrives there
        // again.
        loader->ForcedReturnPos(TheWorld().ActiveScene().name, spawnAbisTeleportPos->Position(),
                                spawnAbisTeleportPos->EulerAngles());
    }
    OnChangeScene();
    loader->LoadScene(_sceneName, false, false, true, false);
    // LoadScene only schedules the change, so this still runs in the old scene.
    PopupTextManager::Instance()->ClearAllActivePopUp();
}
