#include "venue/customers/CustomerCanvasScript.h"

DESCRIBE(CustomerCanvasScript) {}

void CustomerCanvasScript::HideAllPanel(float) {}
void CustomerCanvasScript::SetPatienceTimerFill(float) {}
void CustomerCanvasScript::ActivateAngry() {}
void CustomerCanvasScript::SetStinky() {}
void CustomerCanvasScript::SetFire() {}
void CustomerCanvasScript::SetScared() {}
