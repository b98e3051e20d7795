#include "minigames/gym/OnTriggerInteractGymMiniGame.h"

#include "core/LevelXPManager.h"
#include "core/objects/EntityEnumFlag.h"
#include "engine/physics/Physics.h"
#include "minigames/MiniGameManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerInteractGymMiniGame) {
    FIELDS(raycastLayerMask, defaultScore, id, isUsingFade, overrideThisValue, maxScore, timer, gymCamera, gymObject);
    OPERATIONS(AddHP);
}

bool OnTriggerInteractGymMiniGame::CheckRaycastAreaTidur() const {
    const Vec3 up = object()->Up();
    Hit floor = Physics::CastRay(object()->Position() + kUp, -up, 10, raycastLayerMask);
    return floor && EntityEnumFlag::Has(floor.object, EntityEnum::SleepArea);
}

void OnTriggerInteractGymMiniGame::Execute() {
    Ref<TopPopupNotifier> notices = PopupTextManager::Instance()->topPopup;
    if (!CheckRaycastAreaTidur()) return notices->AddNotify("popup-gym-home-equipment-cant-do");
    std::vector<std::string>& doneToday = OfflineDataManager::Instance()->dailyStringList;
    if (std::find(doneToday.begin(), doneToday.end(), id) != doneToday.end()) {
        return notices->AddNotify("popup-gym-home-equipment");
    }
    doneToday.push_back(id);
    Ref<MiniGameManager> games = MiniGameManager::Instance();
    games->SetType(miniGameType);
    games->SetGymEnvironment(*this);
    if (maxScore <= 0) maxScore = 100;
    if (overrideThisValue) {
        games->SetMaxScore(maxScore);
        games->SetValueScore(defaultScore);
        games->SetTimer(timer);
    }
    OnTriggerInteractMiniGame::Execute();
}

void OnTriggerInteractGymMiniGame::AddHP(int amount) {
    Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
    health->AddMaxHealt(float(amount));
    health->AddHealth(float(amount));
    LevelXPManager::Instance()->AddXP(LevelXPManager::XP_MINIGAME_GYM);
}
