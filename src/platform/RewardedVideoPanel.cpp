#include "platform/RewardedVideoPanel.h"

#include <algorithm>
#include <cmath>

#include "engine/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace engine {

DESCRIBE(RewardedVideoPanel) {
    FIELDS(seconds, ring, countdown, scenes);
    OPERATIONS(Skip);
}

// Counts real time, so a paused game doesn't hold it up.
void RewardedVideoPanel::OnUpdate() {
    passed_ += Time::RealDelta();
    passed_ < seconds ? Show() : End(true);
}

void RewardedVideoPanel::Show() {
    float left = std::max(seconds - passed_, 0.f);
    if (ring) ring->fillAmount = left / seconds;
    if (countdown) countdown->text = std::to_string(int(std::ceil(left)));
    // With 8 seconds and 4 scenes, 2.5 seconds give 2.5 / 8 * 4 = 1.25, so scene 1, while the
    // countdown shows 6. The limit keeps rounding from passing the last scene.
    int now = std::min(int(passed_ / seconds * float(scenes.size())), int(scenes.size()) - 1);
    for (int i = 0; i < int(scenes.size()); ++i) scenes[size_t(i)]->SetActive(i == now);
}

void RewardedVideoPanel::End(bool completed) {
    // Taken out first, so that a second End finds nothing to call, and the callback doesn't depend
    // on the destroyed panel.
    auto end = std::exchange(onEnd, nullptr);
    object()->Destroy();
    if (end) end(completed);
}

}  // namespace engine
