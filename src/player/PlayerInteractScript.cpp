/*
 * Keeps a list of what can be used now, fed from two sides: a ray from the camera in OnUpdate, and
 * the collider component at the end. TriggerEnter and TriggerExit find the triggers of an object,
 * and AddTriggerToList and RemoveTriggerFromList keep list, button, outline and money HUD in step.
 * prevLookedAtObj remembers the object under the ray, so that work is done when it changes and not
 * while the look rests on it. While kHud is held nothing is updated, and the first frame after
 * that starts from an empty list.
 */
#include "player/PlayerInteractScript.h"

#include "game/GameInputManager.h"
#include "interaction/InteractionButtonManager.h"
#include "interaction/MultipleInteractionTriggerScript.h"
#include "interaction/building/BuildItem.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "items/trade/OnTriggerBuyUnlock.h"
#include "player/HitFinder.h"
#include "player/IHoverableObject.h"
#include "ui/GameUIScreensManager.h"
#include "world/MoneyHUDDisplayScript.h"

DESCRIBE(PlayerInteractScript) {
    FIELDS(playerCamera, raycastLayerMask, interactLayers, raycastDist, OnTriggerEventChange);
    OPERATIONS(ClearAllTriggerEvents);
}
DESCRIBE(PlayerInteractColliderScript) {
    FIELDS(playerInteractScript);
}

namespace {

std::optional<MoneyType> CurrencyAsked(const Ref<TriggerEventBaseClass>& trigger) {
    if (auto buy = trigger.As<OnTriggerBuyBuildItem>()) return buy->Item()->ItemPrice().moneyType;
    if (auto unlock = trigger.As<OnTriggerBuyUnlock>()) return unlock->moneyType;
    if (auto pay = trigger.As<OnTriggerPayMoney>()) return pay->type;
    return {};
}

/// What the money HUD shows while something can be used that costs it. Lp and Crystal are always on the screen.
std::optional<MoneyType> CurrencyOf(const Ref<TriggerEventBaseClass>& trigger) {
    // Nothing comes back both for triggers that cost no money and for the two currencies on the
    // screen anyway, so callers open and close the HUD by one test.
    std::optional<MoneyType> asked = CurrencyAsked(trigger);
    return asked == MoneyType::Lp || asked == MoneyType::Crystal ? std::nullopt : asked;
}

Ref<MoneyHUDDisplayScript> MoneyHud() {
    return GameUIScreensManager::HasInstance() ? GameUIScreensManager::Instance()->moneyDisplayHUD : nullptr;
}

void CloseMoneyHud(const Ref<TriggerEventBaseClass>& trigger) {
    // Asks the trigger itself for its currency, so one that didn't open the HUD doesn't close it.
    if (Ref<MoneyHUDDisplayScript> money = MoneyHud(); money && CurrencyOf(trigger)) money->AnimClose();
}

}  // namespace

// --- what the player looks at

void PlayerInteractScript::OnUpdate() {
    if (PlayerHold::IsHeld(kHud)) {
        wasElsewhere = true;
        return;
    }
    // What they still look at is offered anew: its option went when it was chosen.
    if (std::exchange(wasElsewhere, false)) ClearAllTriggerEvents();
    // Things may have been destroyed while listed. They go before the ray, so that the steps below
    // don't meet empty references.
    std::erase_if(triggers, [](const Ref<TriggerEventBaseClass>& trigger) { return !trigger; });

    Hit hit = Physics::CastRay(playerCamera->Position(), playerCamera->Forward(), raycastDist, raycastLayerMask, Triggers::Include);
    Ref<Object> seen = hit.object;
    // The ray hits a single collider. If that has neither a trigger nor a hover of its own, the
    // object of its body stands in, so looking at a part works like looking at the whole.
    if (hit.body && !hit.object->Get<TriggerEventBaseClass>() && !hit.object->Get<IHoverableObject>()) {
        seen = hit.body->object();  // a part of something larger
    }
    if (seen) {
        if (!(seen == prevLookedAtObj)) LookAtNew(seen);
    } else if (prevLookedAtObj) {
        TriggerExit(prevLookedAtObj);
        Unhovered(prevLookedAtObj);
        prevLookedAtObj = nullptr;
    }
}

// Leaves the old object and takes up the new one. The old one is let go first, so that its buttons
// are gone before new ones come.
void PlayerInteractScript::LookAtNew(const Ref<Object>& seen) {
    if (prevLookedAtObj) {
        TriggerExit(prevLookedAtObj);
        Unhovered(prevLookedAtObj);
    } else {
        // Coming from nothing, the list can only hold what was touched. It is emptied, so what the
        // player looks at is offered alone.
        ClearAllTriggerEvents();
    }
    prevLookedAtObj = nullptr;
    if (IsInLayerMask(seen->Layer(), interactLayers)) {
        // Both are called before the test, since an object can have a trigger and a hover at once.
        bool entered = TriggerEnter(seen), hovered = Hovered(seen);
        // Not remembered, so the next frame tries again. A thing already listed by touch is
        // refused by TriggerEnter here; the next frame then comes from nothing, clears the list
        // and takes it in.
        if (!entered && !hovered) return;
    } else {
        // Outside interactLayers an object can be hovered but not used. It is remembered either
        // way.
        Hovered(seen);
    }
    prevLookedAtObj = seen;
}

bool PlayerInteractScript::Hovered(const Ref<Object>& obj) {
    Ref<IHoverableObject> hoverable = obj->Get<IHoverableObject>();
    if (hoverable) hoverable->Hovered();
    return bool(hoverable);
}

void PlayerInteractScript::Unhovered(const Ref<Object>& obj) {
    if (Ref<IHoverableObject> hoverable = obj->Get<IHoverableObject>()) hoverable->Unhovered();
}

void PlayerInteractScript::ClearSceneObjectInteraction(const Ref<Object>& obj) {
    // Forgets without Unhovered or TriggerExit: the next frame takes the object for a new one, and
    // LookAtNew clears the list before it enters it again.
    if (obj == prevLookedAtObj) prevLookedAtObj = nullptr;
}

void PlayerInteractScript::ClearGiveItemInteraction() {
    if (!prevLookedAtObj) return;
    std::vector<Ref<TriggerEventBaseClass>> asking{prevLookedAtObj->Get<TriggerEventBaseClass>()};
    // A bundle is opened up, because the request for an item may be one of several uses of the
    // same object.
    if (auto several = asking[0].As<MultipleInteractionTriggerScript>()) asking = several->GetActiveTriggers();
    for (const Ref<TriggerEventBaseClass>& trigger : asking) {
        // One such trigger is enough. When the object is entered again, AddTriggerToList calls
        // CheckItem anew, which it doesn't do while the look just rests there.
        if (trigger.As<OnTriggerGiveItem>()) prevLookedAtObj = nullptr;
    }
}

// --- the list

void PlayerInteractScript::TriggerEnter(const Ref<Collider>& other) {
    TriggerEnter(Ref<Object>(other->object()));
}

void PlayerInteractScript::TriggerExit(const Ref<Collider>& other) {
    TriggerExit(Ref<Object>(other->object()));
}

bool PlayerInteractScript::TriggerEnter(const Ref<Object>& obj) {
    Ref<TriggerEventBaseClass> trigger = obj->Get<TriggerEventBaseClass>();
    // Look and touch can both report the same object; the second report is turned away so that it
    // gets no second button.
    if (!trigger || std::ranges::find(triggers, trigger) != triggers.end()) return false;
    if (auto several = trigger.As<MultipleInteractionTriggerScript>()) {
        for (const Ref<TriggerEventBaseClass>& one : several->GetActiveTriggers()) AddTriggerToList(one);
    } else {
        AddTriggerToList(trigger);
    }
    // True even if AddTriggerToList refused the trigger for want of an item. The object is then
    // remembered with nothing listed, until ClearGiveItemInteraction or another look.
    return true;
}

void PlayerInteractScript::TriggerExit(const Ref<Object>& obj) {
    Ref<TriggerEventBaseClass> trigger = obj->Get<TriggerEventBaseClass>();
    if (auto several = trigger.As<MultipleInteractionTriggerScript>()) {
        // Goes over all of them, not just the active ones, since one may have been switched off
        // after it was listed. Those not listed are skipped in RemoveTriggerFromList.
        for (const Ref<TriggerEventBaseClass>& one : several->GetAllTriggers()) RemoveTriggerFromList(one);
    } else if (std::ranges::find(triggers, trigger) != triggers.end()) {
        RemoveTriggerFromList(trigger);
    }
}

void PlayerInteractScript::AddTriggerToList(const Ref<TriggerEventBaseClass>& trigger) {
    // What asks for an item is left out altogether if its check fails: no button, no outline.
    if (auto give = trigger.As<OnTriggerGiveItem>(); give && !give->CheckItem()) return;
    triggers.push_back(trigger);
    InteractionButtonManager::Instance()->SetInterationButton(trigger);
    if (auto currency = CurrencyOf(trigger)) {
        if (Ref<MoneyHUDDisplayScript> money = MoneyHud()) money->AnimOpen({*currency});
    }
    trigger->SetOutline(true);
}

// The way out when the player turns or walks away. Unlike ClearTriggerEvent it doesn't raise
// OnTriggerEventChange.
void PlayerInteractScript::RemoveTriggerFromList(const Ref<TriggerEventBaseClass>& trigger) {
    auto listed = std::ranges::find(triggers, trigger);
    if (!trigger || listed == triggers.end()) return;
    triggers.erase(listed);
    InteractionButtonManager::Instance()->RemoveInterationButton(trigger, false, true);
    CloseMoneyHud(trigger);
    trigger->SetOutline(false);
}

void PlayerInteractScript::ClearTriggerEvent(const Ref<TriggerEventBaseClass>& eventToClear) {
    auto listed = std::ranges::find(triggers, eventToClear);
    if (!eventToClear || listed == triggers.end()) return;
    triggers.erase(listed);
    if (InteractionButtonManager::HasInstance()) {
        InteractionButtonManager::Instance()->RemoveInterationButton(eventToClear, false, false);
    }
    // Raised after the erase, so listeners already read the list without this trigger.
    OnTriggerEventChange();
    CloseMoneyHud(eventToClear);
    eventToClear->SetOutline(false);
}

void PlayerInteractScript::ClearAllTriggerEvents() {
    // Hovering ends even if the list is empty, because an object can be hovered without having a
    // trigger.
    if (prevLookedAtObj) Unhovered(prevLookedAtObj);
    prevLookedAtObj = nullptr;
    if (triggers.empty()) return;
    // The list is emptied before the loop, so whatever these calls set off already finds it empty,
    // and the loop runs over a copy that can't change under it.
    for (const Ref<TriggerEventBaseClass>& trigger : std::exchange(triggers, {})) {
        if (!trigger) continue;
        InteractionButtonManager::Instance()->RemoveInterationButton(trigger, false, false);
        CloseMoneyHud(trigger);
        trigger->SetOutline(false);
    }
    // Once for the whole list, and not at all if it was empty.
    OnTriggerEventChange();
}

// --- what touches the player

void PlayerInteractColliderScript::OnTriggerEnter(Ref<Collider> other) {
    // Goes to the list alone: a touched thing isn't hovered and doesn't become prevLookedAtObj.
    playerInteractScript->TriggerEnter(other);
}

void PlayerInteractColliderScript::OnTriggerExit(Ref<Collider> other) {
    playerInteractScript->TriggerExit(other);
}
