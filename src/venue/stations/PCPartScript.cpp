#include "venue/stations/PCPartScript.h"

#include "core/objects/LineRendererSmoother.h"
#include "interaction/PickablesScript.h"
#include "ui/OneTimePopUpManagers.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/LanoraTableUtilities.h"

DESCRIBE(PCPartScript) {
    FIELDS(partType, partTheme, billingIncrease, partIndicatorStartPoint, partIndicatorLineRenderer,
           partIndicatorLineSmoother, brokenLook, OnRusak, OnFixRusak);
    OPERATIONS(SetRusak, FixRusak);
}

void PCPartScript::OnCreated() {
    if (partIndicatorLineRenderer) partIndicatorLineRenderer->object()->SetActive(false);
    if (brokenLook) brokenLook->SetActive(isRusak);
}

void PCPartScript::OnStarted() {
    if (Ref<PickablesScript> thing = Get<PickablesScript>()) {
        thing->onItemPickedUp.Add(this, &PCPartScript::PickablePickedUpListener);
    }
}

void PCPartScript::PickablePickedUpListener() {
    if (tableScript) tableScript->PCPartExitTrigger(this);
}

void PCPartScript::SetTableScript(const Ref<LanoraTableScript>& station) {
    tableScript = station;
    if (!station) {
        HidePartIndicatorLineRenderer();
    } else if (partIndicatorLineSmoother && partIndicatorStartPoint && station->utilities &&
               station->utilities->partIndicatorLinePoint) {
        partIndicatorLineSmoother->SetSmoothLine(partIndicatorStartPoint, station->utilities->partIndicatorLinePoint);
    }
}

void PCPartScript::ShowPartIndicatorLineRenderer() {
    constexpr float kDelay = 0.5f;  // seconds: a passing look shows none
    HidePartIndicatorLineRenderer();
    if (!partIndicatorLineRenderer) return;
    cableCall = Tween::Later(Ref<Object>(object()), kDelay, [this] {
                    partIndicatorLineRenderer->object()->SetActive(true);
                }).Id();
}

void PCPartScript::HidePartIndicatorLineRenderer() {
    Tween::Cancel(cableCall);
    if (partIndicatorLineRenderer) partIndicatorLineRenderer->object()->SetActive(false);
}

void PCPartScript::SetRusak() {
    isRusak = true;
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpTypeEnum::PCRusak);
    if (tableScript) tableScript->CheckPCParts();
    if (brokenLook) brokenLook->SetActive(true);
    OnRusak();
}

void PCPartScript::FixRusak() {
    isRusak = false;
    OnFixRusak();
    if (brokenLook) brokenLook->SetActive(false);
}
