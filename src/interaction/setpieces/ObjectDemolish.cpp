/*
 * Counts hits on a breakable object and shows the whole, half-broken or destroyed model to match.
 * UpdateModelState derives everything from _currentHit, so it serves creation, loading and hits
 * alike. With an ObjectID, the count is saved after each hit that lands.
 */
#include "interaction/setpieces/ObjectDemolish.h"

#include "core/GameManager.h"
#include "engine/physics/Collider.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(ObjectDemolish) {
    FIELDS(ObjectID, requiredHit, damageThresholdToHit, hitCollider, normalObjectState, halfDestructState, destroyedState,
           OnDestroyed);
}

void ObjectDemolish::OnCreated() {
    TargetInteractablePickableBaseClass::OnCreated();
    UpdateModelState();
}

void ObjectDemolish::OnStarted() {
    if (ObjectID.empty()) return;
    GameManager::WaitUntilInitialize(this, [this] {
        _currentHit = OfflineDataManager::Instance()->LoadDemolishObject(ObjectID);
        UpdateModelState();
    });
}

void ObjectDemolish::Interacted(std::optional<int> damage) {
    // A hit without a damage value counts as 0, which is enough only while the threshold is 0 or
    // less.
    if (damage.value_or(0) < damageThresholdToHit) {
        PopupTextManager::Instance()->topPopup->AddNotify("popup-bat-level-not-met");
        return;
    }
    // Stops the count at requiredHit, so further hits do not fire OnDestroyed again.
    if (_currentHit >= requiredHit) return;
    ++_currentHit;
    UpdateModelState();
    if (ObjectID.empty()) return;
    OfflineDataManager::Instance()->SaveDemolishObject(ObjectID, _currentHit);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void ObjectDemolish::UpdateModelState() {
    // For requiredHit 5, 2.5 becomes 2: hits 2 to 4 show the half state and hit 5 destroys. For 1,
    // 0.5 becomes 0, and the test for more than 0 hits keeps an untouched object whole.
    int halfway = int(std::nearbyint(float(requiredHit) * 0.5f));  // halves go to the even number
    bool destroyed = _currentHit >= requiredHit, half = !destroyed && _currentHit > 0 && _currentHit >= halfway;
    if (normalObjectState) normalObjectState->SetActive(!destroyed && !half);
    if (halfDestructState) halfDestructState->SetActive(half);
    if (destroyedState) destroyedState->SetActive(destroyed);
    if (hitCollider) hitCollider->SetEnabled(!destroyed);
    if (destroyed) OnDestroyed();
}
