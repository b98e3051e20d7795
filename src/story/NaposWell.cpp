/*
 * Takes things that are let go inside a trigger volume. Entering starts a routine that waits while
 * the thing is held, then Take compares it with itemList and calls Took or Refused, which the two
 * subclasses fill in. A right thing is swallowed by the base class; a wrong one only if the
 * subclass does so.
 */
#include "story/NaposWell.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "interaction/PickablesScript.h"
#include "interaction/building/BuildItem.h"
#include "persistence/OfflineDataManager.h"
#include "story/QuestSpot.h"
#include "ui/PopupTextManager.h"

DESCRIBE(NaposWell) { FIELDS(itemList, notRequiredItemPopupStringID); }
DESCRIBE(NaposQuestSumurScript) {}
DESCRIBE(NaposSumurAfterChComplete) { FIELDS(bgmID); }

static bool IsIn(const std::vector<Ref<Collider>>& all, const Ref<Collider>& one) { return std::ranges::find(all, one) != all.end(); }

void NaposWell::OnTriggerEnter(Ref<Collider> other) {
    Ref<PickablesScript> thing = other->Get<PickablesScript>();
    if (thing && thing->itemToPlace) StartRoutine(TakeOnceLetGo(other, thing));
}

/// Who stands close by holds it over the well already.
Routine NaposWell::TakeOnceLetGo(Ref<Collider> other, Ref<PickablesScript> thing) {
    // Asked anew after each wait, because the thing can be destroyed or carried out again
    // meanwhile.
    auto isInside = [&] { return thing && IsIn(Get<Collider>()->Inside(), other); };
    while (isInside() && thing->object()->Layer() == layer::kHeld) co_await NextFixedStep();
    // The wait also ends when it leaves the volume or changes to another layer; then it isn't
    // taken.
    if (isInside() && thing->object()->Layer() == layer::kPickable) Take(*thing);
}

void NaposWell::Take(PickablesScript& thing) {
    if (std::ranges::find(itemList, thing.itemToPlace) != itemList.end()) {
        // Took comes first, while the thing still exists; Swallow destroys it.
        Took(thing);
        return Swallow(thing);
    }
    if (!notRequiredItemPopupStringID.empty()) PopupTextManager::Instance()->topPopup->AddNotify(notRequiredItemPopupStringID);
    Refused(thing);
}

void NaposWell::Swallow(PickablesScript& thing) {
    thing.SpawnDestroyParticle(false, true);
    thing.object()->Destroy();
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void NaposQuestSumurScript::Took(const PickablesScript&) {
    AudioManager::Instance()->PlaySFX("Splash");
    Get<QuestSpot>()->Use();
}

void NaposQuestSumurScript::Refused(PickablesScript& thing) {
    // Such a thing stays in the well, without sound or loss.
    if (thing.isNotDestroyable) return;
    AudioManager::Instance()->PlaySFX("Poof");
    Swallow(thing);
}

void NaposSumurAfterChComplete::Took(const PickablesScript&) { GameManager::Instance()->PlayUntilSceneBGM(bgmID); }
