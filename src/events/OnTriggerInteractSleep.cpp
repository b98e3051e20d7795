/*
 * Lets the player sleep by fading out, moving the clock while nothing is seen, and reporting the
 * sleep afterwards. Execute refuses with a notice during the tutorial or outside a sleeping place;
 * SleepDaySkipToNight goes without those checks and without the report.
 */
#include "events/OnTriggerInteractSleep.h"

#include "core/GameManager.h"
#include "core/objects/EntityEnumFlag.h"
#include "engine/physics/Physics.h"
#include "events/DayNightManager.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(OnTriggerInteractSleep) {
    FIELDS(raycastLayerMask);
    OPERATIONS(SleepDaySkipToNight);
}

void OnTriggerInteractSleep::Execute() {
    TriggerEventBaseClass::Execute();
    Ref<TopPopupNotifier> notices = PopupTextManager::Instance()->topPopup;
    if (QuestManager::IsTutorialRunning()) return notices->AddNotify("finish-tutorial-first");
    if (!CheckRaycastAreaTidur()) return notices->AddNotify("cant-sleep-here");
    Ref<DayNightManager> clock = DayNightManager::Instance();
    bool isNight = clock->currTimeDay == TimeDay::Night;
    Sleep(isNight ? clock->dayStartsNightEnds : clock->nightStartsDayEnds,
          [bed = Ref<OnTriggerInteractSleep>(this)] { bed->StartRoutine(bed->TellOfSleep()); });
}

void OnTriggerInteractSleep::SleepDaySkipToNight() { Sleep(DayNightManager::Instance()->nightStartsDayEnds, {}); }

void OnTriggerInteractSleep::Sleep(float wakesAt, std::function<void()> then) {
    constexpr float kJustAfter = 0.01f;  // hours
    FadeTransitionData fade;
    fade.holds = kWalk | kLook | kAct | kHud;  // whoever wakes up is offered the bed anew
    fade.fadeInDur = fade.fadeOutDur = 1;
    fade.onFadeInDone = [wakesAt, then = std::move(then)] {
        // A little past the boundary, so that the clock lands inside the new phase: a night
        // starting at 18 gives 18.01.
        DayNightManager::Instance()->timeOfDay = wakesAt + kJustAfter;
        if (then) then();
    };
    UIUtilityManager::Instance()->FadeTransition(fade);
}

bool OnTriggerInteractSleep::CheckRaycastAreaTidur() const {
    constexpr float kAbove = 1, kReach = 10;  // metres
    // Starts 1 metre above the bed, so a surface level with it is still met, and reaches 9 metres
    // below an upright one. Triggers count, so an area without a solid collider can mark the
    // place.
    Hit hit = Physics::CastRay(object()->Position() + kUp * kAbove, -object()->Up(), kReach, raycastLayerMask, Triggers::Include);
    return hit && EntityEnumFlag::Has(hit.object, EntityEnum::SleepArea);
}

/// The clock turns the jump into a new phase first.
Routine OnTriggerInteractSleep::TellOfSleep() {
    for (int i = 0; i < 3; ++i) co_await EndOfFrame();
    if (QuestManager::HasInstance()) QuestManager::Instance()->CompleteCurrentSleepQuests();
    GameManager::Instance()->OnPlayerSleep();
}
