/*
 * Wraps the UI's fade with a story's fixed timing: 0.5 to go dark, a delay of 1 and then 1 to
 * clear. The callback runs once the dark is complete, and the owner is checked only then, since it
 * may vanish during the fade.
 */
#include "story/StoryFade.h"

#include "ui/UIUtilityManager.h"

void StoryFade(Thing* owner, std::function<void()> inTheDark, unsigned holds, Easing fadeOut) {
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [owner = Ref(owner), inTheDark = std::move(inTheDark)] { if (owner) inTheDark(); },
                                                  .fadeInDur = 0.5f,
                                                  .fadeOutStartDelay = 1,
                                                  .fadeOutDur = 1,
                                                  .fadeInType = Easing::InSine,
                                                  .fadeOutType = fadeOut,
                                                  .holds = holds});
}
