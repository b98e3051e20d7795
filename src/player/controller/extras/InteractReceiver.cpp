/*
 * Passes a look or a press on as an operation looked up by name at run time, so receivers need no
 * common base class. Presses are limited by a delay, hovers are not.
 */
#include "player/controller/extras/InteractReceiver.h"

DESCRIBE(Gaitwork::Extras::InteractReceiver) {
    FIELDS(funcInteractName, funcHoverName, self, interactiveObjects);
    OPERATIONS(InteractRequest, HoverRequest);
}

namespace Gaitwork::Extras {

void InteractReceiver::OnStarted() {
    object()->tag = "Interactable";
}

void InteractReceiver::InteractRequest() {
    if (!IsEnabled() || Time::Now() < nextInteractTime) return;
    nextInteractTime = Time::Now() + interactDelay;
    Send(funcInteractName);
}

void InteractReceiver::HoverRequest() {
    if (IsEnabled()) Send(funcHoverName);
}

void InteractReceiver::Send(const std::string& operation) const {
    // A copy, so that an operation may change interactiveObjects during the loop.
    std::vector<Ref<Object>> targets = interactiveObjects;
    if (self) targets = {object()};
    for (const Ref<Object>& target : targets) {
        if (!target) continue;
        for (const Ref<Component>& component : target->GetAll<Component>()) {
            const OperationInfo* found = component ? component->GetType().FindOperation(operation) : nullptr;
            // Operations that take an argument are skipped, as there is none to hand over.
            if (!found || found->argument) continue;
            World::Guard(component.Get(), operation.c_str(), [&] { found->call(component.Get(), nullptr); });
        }
    }
}

}  // namespace Gaitwork::Extras
