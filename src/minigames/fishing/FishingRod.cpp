/*
 * Redraws the line from rod tip to lure in each late update while a lure is set; dropping the lure
 * keeps cleared points from coming back.
 */
#include "minigames/fishing/FishingRod.h"

#include "engine/render/LineRenderer.h"

DESCRIBE(FishingRod) {
    FIELDS(fishingLine, rodTip);
}

void FishingRod::SetLine(const Ref<Object>& newLure) {
    lure = newLure;
}

void FishingRod::DisableFishingLine() {
    lure = nullptr;
    fishingLine->points.clear();
}

void FishingRod::OnLateUpdate() {
    if (lure) fishingLine->points = {rodTip->Position(), lure->Position()};
}
