#pragma once

#include "core/language/TextKey.h"
#include "engine/Asset.h"
#include "engine/ui/Sprite.h"

using namespace engine;

/// How somebody who speaks is shown.
class NPCIconData : public DataAsset {
    DATA_ASSET(NPCIconData, DataAsset);

  public:
    TextKey nameStringID;
    Asset<Sprite> iconNPC;
};
