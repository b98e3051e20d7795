/*
 * Fills the gauge at each update from the motorcycle that Initialize fetched. Without one the
 * gauge stays as it was, and one spawned later needs another Initialize.
 */
#include "world/motorcycle/MotorHUDScript.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "world/motorcycle/MotorcycleControllerScript.h"
#include "world/motorcycle/MotorcycleManager.h"

DESCRIBE(MotorHUDScript) {
    FIELDS(fuelBarPanel, fuelBar, fuelText);
    OPERATIONS(SetFuelBarPanel);
}

void MotorHUDScript::Initialize() { currMotor = MotorcycleManager::Instance()->SpawnedMotor(); }

void MotorHUDScript::OnUpdate() {
    if (!currMotor) return;
    fuelBar->fillAmount = currMotor->currFuel / currMotor->maxFuel;
    fuelText->text = fmt::format("{:.2f}/{}", currMotor->currFuel, currMotor->maxFuel);
}
