/*
 * Starts a workout at the player's own barbell once the floor and the day's list allow it.
 */
#include "minigames/gym/OnTriggerInteractGymMiniGame.h"

#include "core/objects/EntityEnumFlag.h"
#include "engine/physics/Physics.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerInteractGymMiniGame) {
    FIELDS(raycastLayerMask, defaultScore, id, isUsingFade, overrideThisValue, maxScore, timer, gymCamera, gymObject, healthIncrease);
}

bool OnTriggerInteractGymMiniGame::CheckRaycastAreaTidur() const {
    const Vec3 up = object()->Up();
    // Starts above the barbell, so that a floor level with its origin can still be hit; no hit
    // counts as a wrong place.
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
    // Counted at the start, unlike the trainer's: a lost or abandoned workout uses up the day,
    // too.
    doneToday.push_back(id);
    SetOutline(false);  // it would go round the hands, too
    // lying and onWon have to be set before SetUp hands the equipment over.
    lying = Get<ModelRenderer>();
    onWon = [self = Ref<OnTriggerInteractGymMiniGame>(this)] {
        if (self) self->AddHealth();
    };
    SetUp(miniGameType);
    OnTriggerInteractMiniGame::Execute();
}
