/*
 * Polls the stains of its target and slides the bar towards their active share, which counts as 0
 * when there is no stain manager.
 */
#include "venue/HUDHygiene.h"

#include "engine/ui/Image.h"
#include "events/EventChanceSpawnStains.h"
#include "venue/LanoraManager.h"
#include "venue_services/arcade/CoinArcadeManager.h"

DESCRIBE(HUDHygiene) {
    FIELDS(target, panel, fillBar, notDirtyBarColor, dirtyBarColor);
}

/// The bar outlives the venue and its stains, so it looks instead of listening.
void HUDHygiene::OnUpdate() {
    constexpr float kMoves = 0.5f;  // seconds
    Ref<EventChanceSpawnStains> stains = target == HygieneBarTargetEnum::CoinArcade ? CoinArcadeManager::Stains()
                                         : LanoraManager::HasInstance()             ? LanoraManager::Instance()->spawnStainManager
                                                                                    : nullptr;
    float share = stains ? stains->GetActivePercentage() : 0;
    if (share != _currVal) {
        _currVal = share;
        // The running move is stopped first, or two would write to the same bar. The new one
        // starts from the fill reached so far.
        Tween::Cancel(ltID);
        ltID = Tween::Value(object(), fillBar->fillAmount, share, kMoves, [bar = fillBar](float value) { bar->SetFillAmount(value); }).Id();
    }
    // When the share drops to 0, the panel stays until the move ends.
    panel->SetActive(share > 0 || Tween::IsRunning(ltID));
    fillBar->color = stains && stains->IsDirty() ? dirtyBarColor : notDirtyBarColor;
}
