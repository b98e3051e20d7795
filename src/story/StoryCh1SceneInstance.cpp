#include "story/StoryCh1SceneInstance.h"

#include "core/GameManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/OneTimePopUpManagers.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(StoryCh1SceneInstance) {
    OPERATIONS(SetBankActiveFirstTime, SetActiveDigitalBank, ShowTutorNotifUpgradeAndBank, SetAchievement);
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
    for (auto type : {OneTimePopUpTypeEnum::UpgradeExpandLanora, OneTimePopUpTypeEnum::DigitalBank}) {
        OneTimePopUpManagers::Instance()->TryShowPopUp(type);
    }
}

void StoryCh1SceneInstance::SetAchievement() {
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Chapter1, 1);
}
