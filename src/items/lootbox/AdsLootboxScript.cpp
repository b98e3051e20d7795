/*
 * Offers a rewarded video and, in its callback, gives the loot box a free spin.
 */
#include "items/lootbox/AdsLootboxScript.h"

#include "items/lootbox/LootboxController.h"
#include "ui/ads/SorvendaAdsManager.h"

DESCRIBE(AdsLootboxScript) {
    FIELDS(_lootbox);
    OPERATIONS(ShowAds);
}

void AdsLootboxScript::ShowAds() {
    SorvendaAdsManager::Instance()->ShowRewarded([lootbox = _lootbox] {
        // The shop may have been closed while the video ran, so the box must still exist and be
        // active.
        if (lootbox && lootbox->object()->IsActive()) lootbox->SpinFree();
    });
}
