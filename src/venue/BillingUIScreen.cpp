#include "venue/BillingUIScreen.h"

#include "venue/stations/LanoraTableScript.h"

DESCRIBE(BillingUIScreen) {}

void BillingUIScreen::CreatePC(const Ref<LanoraTableScript>&) {}
void BillingUIScreen::RemoveListBillingPC(const Ref<LanoraTableScript>&) {}
void BillingUIScreen::SetBillingState(const Ref<LanoraTableScript>&) {}
void BillingUIScreen::SetBillingProposal(float, float, const Ref<LanoraTableScript>&) {}
