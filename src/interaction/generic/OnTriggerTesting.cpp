/*
 * Logs one fixed line after the base trigger handling.
 */
#include "interaction/generic/OnTriggerTesting.h"

DESCRIBE(OnTriggerTesting) {}

void OnTriggerTesting::Execute() {
    TriggerEventBaseClass::Execute();
    log::Info("TESTING ON TRIGGER INTERACTION");
}
