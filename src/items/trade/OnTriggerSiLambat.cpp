#include "items/trade/OnTriggerSiLambat.h"

#include "ui/PopupTextManager.h"

DESCRIBE(UISiLambatScript) { OPERATIONS(Interact); }
DESCRIBE(OnTriggerSiLambat) { FIELDS(uiScript); }

/// Nothing ever gets lost: the courier is proud of it.
void UISiLambatScript::Interact() { PopupTextManager::Instance()->topPopup->AddNotify("popup-si-lambat-no-item"); }

void OnTriggerSiLambat::Execute() {
    TriggerEventBaseClass::Execute();
    uiScript->Interact();
}
