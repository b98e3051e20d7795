/*
 * Waits for the game manager's initialization before it reads the saved gender. A value other than
 * Male shows the second set.
 */
#include "core/objects/PlayerGenderSceneObjectActivator.h"

#include "core/GameManager.h"
#include "core/Gender.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(PlayerGenderSceneObjectActivator) {
    FIELDS(objectsActiveIfMale);
}

void PlayerGenderSceneObjectActivator::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        objectsActiveIfMale.ActivateDeactivateObjects(Gender(OfflineDataManager::Instance()->gender) == Gender::Male);
    });
}
