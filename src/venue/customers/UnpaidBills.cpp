/*
 * Stores the sum that present guests owe with each save and pays it out once at the next load.
 * With guests owing 300 and 200, 500 is stored, then credited, and the stored value goes back to
 * 0.
 */
#include "venue/customers/UnpaidBills.h"

#include "core/GameManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(UnpaidBills) {}

static constexpr const char* kOwed = "unpaid-bills";  // Lp, among the save's values by id

void UnpaidBills::SaveTo(OfflineDataManager& hub) {
    float owed = 0;
    for (const Ref<CustomerScript>& guest : TheWorld().FindAll<CustomerScript>()) owed += guest->Owes();
    if (owed != hub.LoadGenericFloatWithId(kOwed)) hub.SaveGenericFloatWithId(kOwed, owed);
}

void UnpaidBills::LoadFrom(OfflineDataManager& hub) {
    const float owed = hub.LoadGenericFloatWithId(kOwed);
    if (owed <= 0) return;
    // Cleared along with the payment, or the next load would pay the same debt again.
    hub.SaveGenericFloatWithId(kOwed, 0);
    GameManager::Instance()->AddCurrency(MoneyType::Lp, owed, false);
    hub.MarkSaveIsRequired();
    // The message waits for the scene; owed is captured by value because this method has returned
    // by then.
    GameManager::WaitUntilFinishLoadingScene(this, [owed] {
        std::string money = GameManager::Instance()->GetFormattedCurrency(MoneyType::Lp, owed, true);
        PopupTextManager::Instance()->topPopup->AddNotify("guests-paid-late", "", true, {}, 5, {{"{money}", money}});
    });
}
