#include "items/trade/OnTriggerSiLambat.h"

#include "venue_services/OnlineDeliveryManager.h"

DESCRIBE(UISiLambatScript) {
    OPERATIONS(Interact);
}

DESCRIBE(OnTriggerSiLambat) {
    FIELDS(uiScript);
}

void UISiLambatScript::Interact() {
    OnlineDeliveryManager::Instance()->ClaimAll();
}

void OnTriggerSiLambat::Execute() {
    TriggerEventBaseClass::Execute();
    uiScript->Interact();
}
