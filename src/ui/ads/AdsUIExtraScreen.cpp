/*
 * Sets the terms of the Coin variant; the inherited screen does the rest.
 */
#include "ui/ads/AdsUIExtraScreen.h"

#include "persistence/OfflineDataManager.h"

DESCRIBE(AdsUIExtraScreen) {}

AdsUIScreen::Terms AdsUIExtraScreen::GetTerms() const {
    // Level 0 pays 5, and the top level pays 5 + 1 * 25 = 30.
    return {MoneyType::Coin, 5, 1, 25, &OfflineDataManager::adLevelExtra, &OfflineDataManager::adProgressExtra};
}
