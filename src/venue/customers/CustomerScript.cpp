#include "venue/customers/CustomerScript.h"

#include "venue/customers/CustomerCanvasScript.h"

DESCRIBE(CustomerScript) {
    FIELDS(canvas, percentageChanceKabur);
}

void CustomerScript::BillingAccepted(bool, bool, bool) {}
void CustomerScript::CustomerDonePakeSetup(float, float) {}
void CustomerScript::Kabur(float, float) {}
void CustomerScript::BikinExit(float, bool, bool, int) {}
void CustomerScript::UsirCustBelomSampe() {}
void CustomerScript::SetStateMatiListrik() {}
void CustomerScript::ReturnStateFromMatiListrik() {}
std::string CustomerScript::GetJSONFoodOrdered() const { return ""; }
void CustomerScript::SetFoodOrderWhenSpawnedOnSeat(const std::string&) {}
void CustomerScript::SpawnObjectOnHead(const std::string&) {}
void CustomerScript::SpawnObjectOnRightHand(const std::string&) {}
void CustomerScript::SpawnObjectOnLeftHand(const std::string&) {}
void CustomerScript::MatiKenaBomb(const Ref<Object>&) {}
bool CustomerScript::IsHackerTarget() const { return false; }
bool CustomerScript::IsKidTarget() const { return false; }
