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

    /// quests/people/nek-wati of "Nek Wati"; an empty one when there is none.
    static Asset<NPCIconData> Of(const std::string& name);
};
