/*
 * Adds what towers and worn or held equipment do beyond a plain part. Both switch their object's
 * layer: it is pickable in the normal state and default while a bomb sits in the tower or a
 * customer uses the equipment. The station's detector ignores objects on the default layer, so a
 * part keeps its station meanwhile.
 */
#include "venue/stations/PCParts.h"

#include "core/sound/AudioManager.h"
#include "engine/physics/Layers.h"
#include "events/BombScript.h"

DESCRIBE(PCPartChairScript) {
    FIELDS(sitPos);
}
DESCRIBE(PCPartMonitorScript) {
    FIELDS(screen);
}
DESCRIBE(PCPartArcadeMachineScript) {
    FIELDS(custStandPos);
}
DESCRIBE(PCPartSmartphoneTableScript) {
    FIELDS(custStandPos);
}
DESCRIBE(PCPartTowerScript) {
    FIELDS(bombObject);
}
DESCRIBE(PCPartEquipmentScript) {
    FIELDS(modelDisableWhenUsed, ghostModelEnableWhenUsed);
}
DESCRIBE(PCPartHeadsetScript) {}
DESCRIBE(PCPartControllerScript) {}
DESCRIBE(PCPartSmartphoneScript) {}
DESCRIBE(PCPartVrControllerScript) {}
DESCRIBE(PCPartVrHeadsetScript) {}

void PCPartTowerScript::PlaceBomb() {
    bombObject->SetActive(true);
    object()->SetLayer(layer::kDefault);
}

void PCPartTowerScript::DeactivateBomb() {
    bombObject->DefuseBomb();
    bombObject->SetActive(false);
    object()->SetLayer(layer::kPickable);
}

void PCPartTowerScript::BombMeledak() {
    AudioManager::Instance()->PlaySFXAtPoint("Explosion", object()->Position());
    bombObject->Explode();
    bombObject->SetActive(false);
    // Marks the tower broken and has its station check its parts again.
    SetRusak();
    // Even a broken tower can be picked up again.
    object()->SetLayer(layer::kPickable);
}

void PCPartTowerScript::SetItemProperties(const std::string& itemProperties) {
    // Loading runs the whole of SetRusak, with its event and delayed pop-up. A tower saved during
    // its repair wrote "false" and so comes back working.
    if (itemProperties == "true") SetRusak();
}

void PCPartEquipmentScript::OnCreated() {
    // The override replaces the base version, which finds the cable and sets the broken look, so
    // it has to be called here.
    PCPartScript::OnCreated();
    if (modelDisableWhenUsed) modelDisableWhenUsed->SetActive(true);
    if (ghostModelEnableWhenUsed) ghostModelEnableWhenUsed->SetActive(false);
}

void PCPartEquipmentScript::SetBeingUsed(bool used) {
    if (modelDisableWhenUsed) modelDisableWhenUsed->SetActive(!used);
    if (ghostModelEnableWhenUsed) ghostModelEnableWhenUsed->SetActive(used);
    object()->SetLayer(used ? layer::kDefault : layer::kPickable);
}
