// The same for Coin.
#pragma once

#include "ui/ads/AdsUIScreen.h"

class AdsUIExtraScreen : public AdsUIScreen {
    COMPONENT(AdsUIExtraScreen, AdsUIScreen);

  protected:
    Terms GetTerms() const override;
};
