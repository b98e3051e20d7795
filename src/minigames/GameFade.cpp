/*
 * Plays a fade with one step in the dark and one after it, each run at most once. The fade's own
 * callbacks and two later timers both try to take the steps, so a step still runs when its
 * callback fails to come. Both share one Steps object, and whoever is first empties the step.
 */
#include "minigames/GameFade.h"

#include "engine/Tween.h"
#include "ui/UIUtilityManager.h"

void GameFade::Play(Thing* owner, float seconds, std::function<void()> inTheDark, std::function<void()> whenClear) {
    constexpr float kBlack = 1, kLate = 0.5f;
    struct Steps {
        Ref<Thing> owner;
        std::function<void()> dark, clear;
        void Take(std::function<void()>& step) {
            // Emptied before the call, so a later taker finds nothing, even while the step is
            // running. If the owner is gone, the step is dropped.
            std::function<void()> now = std::exchange(step, nullptr);
            if (now && owner) now();
        }
        // Taking dark first keeps the order when the end arrives before the darkness was reported.
        void TakeBoth() { Take(dark), Take(clear); }
    };
    auto steps = std::make_shared<Steps>(Steps{Ref<Thing>(owner), std::move(inTheDark), std::move(whenClear)});
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [steps] { steps->Take(steps->dark); },
                                                  .onFadeOutDone = [steps] { steps->TakeBoth(); },
                                                  .fadeInDur = seconds,
                                                  .fadeOutStartDelay = kBlack,
                                                  .fadeOutDur = seconds});
    // With seconds = 0.5 the fade is due to be dark at 0.5 and clear at 2.0; these timers follow
    // at 1.0 and 2.5.
    Tween::Later(seconds + kLate, [steps] { steps->Take(steps->dark); });
    Tween::Later(2 * seconds + kBlack + kLate, [steps] { steps->TakeBoth(); });
}
