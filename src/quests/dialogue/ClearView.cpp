/*
 * Hides people who stand between the camera and the speaker, and shows them again once they are
 * out of the way. Each late update collects who is in the way now, releases the others through
 * Show, then hides the newcomers. hidden_ remembers whose renderers were switched off.
 */
#include "quests/dialogue/ClearView.h"

#include "engine/physics/Physics.h"
#include "engine/render/ModelRenderer.h"

DESCRIBE(ClearView) {}

static constexpr float kWidth = 0.45f;       // metres around the line of sight
static constexpr float kBeforeHead = 0.5f;   // metres that belong to the speaker

void ClearView::OnLateUpdate() {
    if (!speaker) return Show({});
    static const LayerMask people = LayerMask::Named({"CustAndPed"});
    Vec3 eye = object()->Position(), way = speaker->Position() - eye;
    // Stops short of the head: a speaker 2 m away is checked up to 1.5 m. The minimum keeps the
    // length positive when the camera is very close.
    float reach = std::max(glm::length(way) - kBeforeHead, 0.1f);
    std::vector<Ref<Object>> inTheWay;
    for (const Ref<Collider>& collider : Physics::OverlapCapsule(eye, eye + glm::normalize(way) * reach, kWidth, people)) {
        Ref<Object> person(collider->object());
        bool belongs = std::ranges::any_of(cast, [&](const Ref<Object>& one) { return one && person->IsChildOf(one.Get()); });
        if (!belongs) inTheWay.push_back(person);
    }
    Show(inTheWay);
    for (const Ref<Object>& person : inTheWay) {
        // Also catches a person listed twice because of several colliders.
        if (std::ranges::find(hidden_, person, &Hidden::person) != hidden_.end()) continue;
        Hidden& now = hidden_.emplace_back(person);
        for (const Ref<ModelRenderer>& part : person->GetAllInChildren<ModelRenderer>()) {
            // Parts that were already off aren't recorded, so Show won't switch them on.
            if (!part->IsEnabled()) continue;
            part->SetEnabled(false);
            now.parts.push_back(part);
        }
    }
}

void ClearView::Show(const std::vector<Ref<Object>>& stillInTheWay) {
    std::erase_if(hidden_, [&](const Hidden& one) {
        if (std::ranges::find(stillInTheWay, one.person) != stillInTheWay.end()) return false;
        for (const Ref<ModelRenderer>& part : one.parts) {
            if (part) part->SetEnabled(true);
        }
        return true;
    });
}
