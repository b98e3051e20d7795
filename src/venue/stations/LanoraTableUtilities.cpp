/*
 * Tells the station found among a trigger's parents which parts came to rest inside it or left,
 * and shows that station's state on its floating checklist and number plates. The detector only
 * filters what touches it; whether a part changes owner is decided in the station's
 * PCPartEnterTrigger and PCPartExitTrigger.
 */
#include "venue/stations/LanoraTableUtilities.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"
#include "engine/ui/Text.h"
#include "venue/stations/LanoraTableScript.h"

DESCRIBE(LanoraTableDetectorScript) {}
DESCRIBE(LanoraTablePartCanvas) {
    FIELDS(icons);
}
DESCRIBE(LanoraTableUtilities) {
    FIELDS(detector, canvas, canvasLowPos, canvasHighPos, tableNumCanvas, tableNumText, partIndicatorLinePoint);
}

void LanoraTableDetectorScript::OnTriggerEnter(Ref<Collider> other) {
    const Object& thing = *other->object();
    if (thing.Layer() != layer::kPickable) return;
    Ref<PCPartScript> part = thing.Get<PCPartScript>();
    Ref<RigidBody> body = thing.Get<RigidBody>();
    // What falls or was thrown wasn't put there.
    if (part && body && body->IsKinematic()) {
        object()->GetInParents<LanoraTableScript>()->PCPartEnterTrigger(part);
    }
}

void LanoraTableDetectorScript::OnTriggerExit(Ref<Collider> other) {
    const Object& thing = *other->object();
    // A customer who puts a headset on takes its layer away, yet it still belongs here.
    if (thing.Layer() != layer::kPickable && thing.Layer() != layer::kHeld) return;
    Ref<PCPartScript> part = thing.Get<PCPartScript>();
    // A part that no station owns has nothing to leave. One that a neighbour owns still gets
    // through, and PCPartExitTrigger drops it because its TableScript is another table.
    if (part && part->IsPartOfSet()) object()->GetInParents<LanoraTableScript>()->PCPartExitTrigger(part);
}

void LanoraTablePartCanvas::RefreshCanvas(const std::vector<bool>& isCompleteList) {
    // Stops at the shorter list, so an icon without a matching entry keeps its look.
    for (size_t i = 0; i < std::min(icons.size(), isCompleteList.size()); ++i) {
        if (!icons[i] || icons[i]->ChildCount() < 2) continue;
        icons[i]->Child(0)->SetActive(isCompleteList[i]);
        icons[i]->Child(1)->SetActive(!isCompleteList[i]);
    }
}

void LanoraTableUtilities::TablePlaced() {
    if (canvas) canvas->object()->SetActive(true);
}

void LanoraTableUtilities::TablePickedUp() {
    if (canvas) canvas->object()->SetActive(false);
    // TablePlaced doesn't bring the plates back: they stay hidden until SetCanvasTableNum gets a
    // number again.
    SetCanvasTableNum(-1);
}

void LanoraTableUtilities::SetCanvasPos(bool isHigh) {
    constexpr float kDuration = 0.1f;  // seconds
    // A call while the canvas is hidden is dropped, not remembered, so the height has to be set
    // again once it shows.
    if (!canvas || !canvas->object()->IsActive()) return;
    // Without this, a move still under way would go on pulling towards the old height against the
    // new one.
    Tween::Cancel(ltID);
    Vec3 to = canvas->object()->LocalPosition();
    to.y = (isHigh ? canvasHighPos : canvasLowPos)->LocalPosition().y;
    ltID = Tween::MoveLocal(canvas->object(), to, kDuration).Ease(Easing::InOutQuad).Id();
}

void LanoraTableUtilities::SetCanvasTableNum(int num) {
    for (const Ref<Object>& plate : tableNumCanvas) plate->SetActive(num != -1);
    // Hidden plates keep their old text, so -1 is never written on them.
    if (num == -1) return;
    for (const Ref<Text>& label : tableNumText) label->SetText(std::to_string(num));
}
