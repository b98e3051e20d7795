// A turn of the shop's reel for watching a video.
#pragma once

#include "engine/Component.h"

using namespace engine;

class LootboxController;

class AdsLootboxScript : public Component {
    COMPONENT(AdsLootboxScript, Component);

  public:
    Ref<LootboxController> _lootbox;

    void ShowAds();
};
