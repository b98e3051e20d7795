/*
 * Keeps a part's tie to its station, the cable that shows this tie, and whether the part is
 * broken. The station makes and cuts the tie through SetTableScript. Picking the part up goes
 * through the station's PCPartExitTrigger, which takes it off the list and calls back with null,
 * so both sides stay in step.
 */
#include "venue/stations/PCPartScript.h"

#include "core/objects/LineRendererSmoother.h"
#include "interaction/PickablesScript.h"
#include "ui/OneTimePopUpManagers.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/LanoraTableUtilities.h"

DESCRIBE(PCPartScript) {
    FIELDS(partType, partTheme, billingIncrease, partIndicatorLineSmoother, brokenLook, OnRusak, OnFixRusak);
    OPERATIONS(SetRusak, FixRusak);
}

void PCPartScript::OnCreated() {
    if (!partIndicatorLineSmoother) partIndicatorLineSmoother = object()->GetInChildren<LineRendererSmoother>(true);
    ShowCable(false);
    if (brokenLook) brokenLook->SetActive(isRusak);
}

void PCPartScript::OnStarted() {
    if (Ref<PickablesScript> thing = Get<PickablesScript>()) {
        thing->onItemPickedUp.Add(this, &PCPartScript::PickablePickedUpListener);
    }
}

void PCPartScript::PickablePickedUpListener() {
    // Cuts the tie at once instead of waiting until the part is out of the trigger. When it does
    // leave, IsPartOfSet is false and the detector does nothing more.
    if (tableScript) tableScript->PCPartExitTrigger(this);
}

bool PCPartScript::IsInUse() const {
    if (!tableScript || !tableScript->Customer()) return false;
    CustomerState customer = tableScript->Customer()->State();
    // A customer whom the station has in another state doesn't count as using the part.
    return customer == CustomerState::OnPC || customer == CustomerState::Annoyed || customer == CustomerState::HackingPC;
}

void PCPartScript::SetTableScript(const Ref<LanoraTableScript>& station) {
    tableScript = station;
    if (!station) {
        // This also stops a cable that is still waiting for its delay; otherwise it would appear
        // on a part that has no station.
        HidePartIndicatorLineRenderer();
    } else if (partIndicatorLineSmoother && station->utilities && station->utilities->partIndicatorLinePoint) {
        // Only sets the two ends, from the smoother's own object to the station's point. Whether
        // the line is seen is up to ShowCable.
        partIndicatorLineSmoother->SetSmoothLine(partIndicatorLineSmoother->object(),
                                                 station->utilities->partIndicatorLinePoint);
    }
}

void PCPartScript::ShowCable(bool show) {
    if (partIndicatorLineSmoother) partIndicatorLineSmoother->object()->SetActive(show);
}

void PCPartScript::ShowPartIndicatorLineRenderer() {
    constexpr float kDelay = 0.5f;  // seconds: a passing look shows none
    // Cancels a call that still waits, so repeated looks leave one pending and the delay starts
    // afresh.
    HidePartIndicatorLineRenderer();
    cableCall = Tween::Later(Ref<Object>(object()), kDelay, [this] { ShowCable(true); }).Id();
}

void PCPartScript::HidePartIndicatorLineRenderer() {
    Tween::Cancel(cableCall);
    ShowCable(false);
}

void PCPartScript::SetRusak() {
    isRusak = true;
    // Breaking again voids a repair that had begun, so IsSavedAsBroken is true once more.
    isUnderRepair = false;
    constexpr float kSeen = 2.5f;  // seconds: the page would cover the bang
    Tween::Later(Ref<Object>(object()), kSeen, [] { OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpTypeEnum::PCRusak); });
    // The flag must be set by now, since StationParts leaves broken parts out by it in rows with
    // mustWork.
    if (tableScript) tableScript->CheckPCParts();
    if (brokenLook) brokenLook->SetActive(true);
    OnRusak();
}

void PCPartScript::FixRusak() {
    // isUnderRepair may stay set: IsSavedAsBroken needs isRusak as well, and SetRusak clears it.
    isRusak = false;
    OnFixRusak();
    if (brokenLook) brokenLook->SetActive(false);
}
