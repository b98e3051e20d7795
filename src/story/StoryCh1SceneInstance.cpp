/*
 * Switches on the venue's digital bank, for the first time or again after a load, and shows two
 * tutorial pop-ups. On start it waits for the game to initialize before it looks for the saved
 * marker.
 */
#include "story/StoryCh1SceneInstance.h"

#include "core/GameManager.h"
#include "persistence/OfflineDataManager.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"

DESCRIBE(StoryCh1SceneInstance) {
    OPERATIONS(SetBankActiveFirstTime, SetActiveDigitalBank, ShowTutorNotifUpgradeAndBank);
}

/// It could once be connected without this story.
void StoryCh1SceneInstance::OnStarted() {
    BaseStorySceneInstance::OnStarted();
    GameManager::WaitUntilInitialize(this, [this] {
        if (OfflineDataManager::Instance()->HasMarker("digital-bank")) SetActiveDigitalBank();
    });
}

void StoryCh1SceneInstance::SetBankActiveFirstTime() { LanoraManager::Instance()->bankSystem->ActivateBankFirstTime(); }
void StoryCh1SceneInstance::SetActiveDigitalBank() { LanoraManager::Instance()->bankSystem->SetActive(true); }

void StoryCh1SceneInstance::ShowTutorNotifUpgradeAndBank() {
    // The bank's pop-up is requested in the callback of the upgrade one, so it can't come first.
    // The story may be gone by then, hence the check.
    Show(OneTimePopUpTypeEnum::UpgradeExpandLanora, [self = Ref(this)] {
        if (self) self->Show(OneTimePopUpTypeEnum::DigitalBank);
    });
}
