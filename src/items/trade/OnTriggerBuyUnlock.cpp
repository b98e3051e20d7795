/*
 * Sells a one-time unlock and shows its state by switching two groups of objects and the trigger's
 * own collider. On start it waits for the save file and then shows what was bought earlier. A
 * purchase takes the money, records the ID in the save data and switches the same objects.
 */
#include "items/trade/OnTriggerBuyUnlock.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerBuyUnlock) {
    FIELDS(unlockableID, moneyType, price, activeBeforeUnlocked, activeAfterUnlocked, OnUnlocked);
}

void OnTriggerBuyUnlock::OnStarted() {
    TriggerEventBaseClass::OnStarted();
    coll = Get<Collider>();
    StartRoutine(InitializeWhenSaveIsRead());
}

Routine OnTriggerBuyUnlock::InitializeWhenSaveIsRead() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Before the save is read, an unlock bought earlier could be shown as still for sale.
    co_await Until([hub] { return hub->hasFinishedLoadSaveFile; });
    Initialize();
}

bool OnTriggerBuyUnlock::IsUnlocked() const {
    return OfflineDataManager::Instance()->IsUnlockBought(unlockableID);
}

void OnTriggerBuyUnlock::Initialize() {
    SetActiveObjects(IsUnlocked());
}

void OnTriggerBuyUnlock::SetActiveObjects(bool hasUnlocked) {
    for (const Ref<Object>& one : activeBeforeUnlocked) {
        if (one) one->SetActive(!hasUnlocked);
    }
    for (const Ref<Object>& one : activeAfterUnlocked) {
        if (one) one->SetActive(hasUnlocked);
    }
    // The collider follows the first group: on while the unlock is for sale, off once it is
    // bought.
    if (coll) coll->SetEnabled(!hasUnlocked);
}

void OnTriggerBuyUnlock::Execute() {
    TriggerEventBaseClass::Execute();
    // Keeps the player from paying twice and the ID from entering the list a second time.
    if (IsUnlocked()) return;
    // A false result ends the purchase before anything is recorded or shown.
    if (!GameManager::Instance()->ReduceCurrency(moneyType, price, true)) return;
    AudioManager::Instance()->PlaySFX("Buy");
    // Noted before anybody hears of it: whoever asks then finds it unlocked.
    OfflineDataManager::Instance()->buyableUnlockedList.push_back(unlockableID);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
    SetActiveObjects(true);
    OnUnlocked();
}
