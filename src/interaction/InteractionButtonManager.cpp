/*
 * Takes a button from the pool when a trigger is offered, fills it with name, price and level, and
 * gives it back when the trigger is withdrawn, used or destroyed. A pool button is free while its
 * object is inactive, so one that still plays its closing animation can't be taken yet. The list
 * of shown options has the order of the buttons on the screen, and the chosen index points into
 * it; MarkChosen brings that index back into range. Clicks end in Click, which decides whether the
 * trigger runs.
 */
#include "interaction/InteractionButtonManager.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/GameManager.h"
#include "core/objects/ButtonWithSound.h"
#include "engine/input/Input.h"
#include "interaction/building/BuildItem.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "interaction/InteractionButtonScript.h"
#include "interaction/TriggerEventBaseClass.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "items/trade/OnTriggerBuyUnlock.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerPunchScript.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"

DESCRIBE(InteractionButtonManager) {
    FIELDS(buttonWithSounds);
}

namespace {

struct ShownPrice {
    bool shown = false;
    float price = 0;
    MoneyType moneyType = MoneyType::Lp;
    float reduction = 0;  ///< percent
};

ShownPrice PriceOf(const Ref<TriggerEventBaseClass>& trigger) {
    if (auto buy = trigger.As<OnTriggerBuyBuildItem>()) {
        const ItemPrice& price = buy->Item()->ItemPrice();
        // The player's reduction counts for prices in Lp alone; other currencies show the full
        // price.
        bool reduced = price.moneyType == MoneyType::Lp && PlayerScript::HasInstance();
        return {true, price.BuyPrice(), price.moneyType,
                reduced ? PlayerScript::Instance()->buyPricePickableReductionSkillBuff : 0};
    }
    if (auto unlock = trigger.As<OnTriggerBuyUnlock>()) return {unlock->price > 0, unlock->price, unlock->moneyType};
    if (auto pay = trigger.As<OnTriggerPayMoney>()) {
        if (!pay->isPercentage) return {pay->payNeeded > 0, pay->payNeeded, pay->type};
        // payPercentage is a fraction of what the player has: with 500 in hand, 0.1 asks for 50.
        // The sum is worked out when the button is filled and doesn't follow later changes.
        return {pay->payPercentage > 0, GameManager::Instance()->GetCurrency(pay->type) * pay->payPercentage, pay->type};
    }
    return {};
}

// A trigger that sells a build item takes the level from the item, not from its own
// levelRequirement.
int LevelOf(const Ref<TriggerEventBaseClass>& trigger) {
    auto buy = trigger.As<OnTriggerBuyBuildItem>();
    return buy ? buy->Item()->ItemPrice().levelRequiredToBuy : trigger->levelRequirement;
}

/// In the middle of something else.
bool IsPlayerBusy() {
    if (!PlayerScript::HasInstance()) return false;
    Ref<PlayerScript> player = PlayerScript::Instance();
    Ref<PickupPlaceScript> hand = player->pickupScript;
    return player->PlayerActionsDisabled() || (player->playerPunchScript && player->playerPunchScript->isPunching()) ||
           (hand && (!hand->canPickupThrowSwitch() || hand->isHeldInteractInteracting() ||
                     hand->isHeldInteractSecondaryInteracting()));
}

}  // namespace

void InteractionButtonManager::OnCreated() {
    SceneInstance::OnCreated();
    for (const Ref<Object>& button : buttonWithSounds) button->SetActive(false);
}

void InteractionButtonManager::SetInterationButton(const Ref<TriggerEventBaseClass>& triggerEventButton) {
    auto free = std::find_if(buttonWithSounds.begin(), buttonWithSounds.end(),
                             [](const Ref<Object>& button) { return button && !button->IsActive(); });
    // With the pool used up the option is dropped: it gets no button and doesn't enter the list.
    if (free == buttonWithSounds.end()) return;
    Ref<Object> object = *free;
    InteractionButton option{object->Get<ButtonWithSound>(), triggerEventButton, object->Get<InteractionButtonScript>(),
                             object->Get<AnimationOpenClose>()};
    // ResetInteractionButton leaves the old listener on, so a reused button would otherwise run
    // its former trigger as well.
    option.interactionButton->onClick.RemoveListeners();
    option.interactionButton->onClick.Add(this, [this, triggerEventButton] { Click(triggerEventButton); });

    option.optionButton->SetInteractionName(triggerEventButton->interactionNameStringID);
    ShownPrice price = PriceOf(triggerEventButton);
    option.optionButton->SetPrice(price.shown, price.price, price.moneyType, price.reduction);
    option.optionButton->SetLevelRequirement(LevelOf(triggerEventButton));

    object->SetActive(true);
    object->SetAsLastSibling();  // the newest below the others
    if (option.animationOpenClose) option.animationOpenClose->AnimationOpen();
    option.optionButton->SetSelected(true);
    // Added at the end, as the object was made the last sibling, so that a step of 1 in Choose
    // goes one down on the screen.
    showInteractButtons.push_back(option);
    MarkChosen();
}

void InteractionButtonManager::OnStarted() {
    Input::OnInput().Add(this, [this](InputDevice device) {
        byKeys = device != InputDevice::Touch;
        MarkChosen();
    });
}

/// What was destroyed while it was on offer can't take its button away itself.
void InteractionButtonManager::OnUpdate() {
    auto isGone = [](const InteractionButton& option) { return !option.triggerEvent; };
    while (std::any_of(showInteractButtons.begin(), showInteractButtons.end(), isGone)) {
        // Null matches an option whose trigger is gone. One goes per pass, without animation and
        // without telling the player's list, until none is left.
        RemoveInterationButton(nullptr, false, false);
    }
}

void InteractionButtonManager::MarkChosen() {
    // With nothing shown the upper limit is max(0, -1) = 0, so the index rests at 0.
    chosen = std::clamp(chosen, 0, std::max(0, CurrOptionsAmount() - 1));
    for (int i = 0; i < CurrOptionsAmount(); ++i) {
        showInteractButtons[size_t(i)].optionButton->SetKeyboardIndicator(byKeys && i == chosen);
    }
}

void InteractionButtonManager::Choose(int step) {
    int amount = CurrOptionsAmount();
    if (amount == 0) return;
    // Adding the amount keeps the sum from going negative: of 3 options, -1 from index 0 gives (0
    // - 1 + 3) % 3 = 2, the last. This holds for steps down to -amount.
    chosen = (chosen + step + amount) % amount;
    MarkChosen();
}

void InteractionButtonManager::PressChosen() {
    if (CurrOptionsAmount() > 0) showInteractButtons[size_t(chosen)].interactionButton->OnSubmit();
}

void InteractionButtonManager::RemoveInterationButton(const Ref<TriggerEventBaseClass>& triggerEventButton,
                                                      bool removeInteractionTrigger, bool useCloseAnim) {
    auto shown = std::find_if(showInteractButtons.begin(), showInteractButtons.end(),
                              [&](const InteractionButton& option) { return option.triggerEvent == triggerEventButton; });
    if (shown == showInteractButtons.end()) return;
    // A copy, because erasing ends the life of the entry while its button is still needed below.
    InteractionButton option = *shown;
    // Keeps the same option chosen when one above it goes: with index 2 chosen, removing index 0
    // makes it 1. If the chosen one itself goes, the next moves into its place, or MarkChosen
    // falls back to the new last one.
    if (shown - showInteractButtons.begin() < chosen) --chosen;
    showInteractButtons.erase(shown);
    MarkChosen();
    option.optionButton->SetSelected(false);
    // Before the animation, so that a button on its way out no longer runs the trigger.
    option.interactionButton->onClick.RemoveListeners();
    Ref<Object> object = option.interactionButton->object();
    if (useCloseAnim && option.animationOpenClose) {
        // The object turns inactive, and so free for SetInterationButton, only when the animation
        // has ended.
        option.animationOpenClose->AnimationClose({}, {}, [object] { object->SetActive(false); });
    } else {
        object->SetActive(false);
    }
    if (removeInteractionTrigger && PlayerScript::HasInstance()) {
        PlayerScript::Instance()->playerInteractScript->ClearTriggerEvent(triggerEventButton);
    }
}

// Drops the shown options at once, without animation and without touching the player's list. The
// list is emptied before the first object is switched off. The chosen index stays as it is until
// the next option is offered.
void InteractionButtonManager::ResetInteractionButton() {
    for (const InteractionButton& option : std::exchange(showInteractButtons, {})) {
        option.interactionButton->object()->SetActive(false);
    }
}

// Takes the trigger by value: the caller is the button's own listener, and RemoveInterationButton
// clears that listener, with the trigger it captured, while this still runs.
void InteractionButtonManager::Click(Ref<TriggerEventBaseClass> trigger) {
    if (IsPlayerBusy()) return;
    Ref<TopPopupNotifier> notices = PopupTextManager::Instance()->topPopup;
    if (GameManager::Instance()->isPremanWild) {
        notices->AddNotify("interaction-can-not-do-that");
        return;
    }
    bool clears = trigger->clearInteractionOnInteract;  // it may be gone afterwards
    if (trigger->IsLevelRequirementMet()) {
        trigger->Execute();
    } else {
        notices->AddNotify("interaction-level-not-reached", "", true, {}, 3,
                           {{"{{pop-level}}", std::to_string(trigger->levelRequirement)}});
    }
    // Also done when the level was too low, so such an option leaves the screen after the refusal
    // too.
    if (clears) RemoveInterationButton(trigger, true, false);
}
