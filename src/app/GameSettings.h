// assets/game.json: what the program needs to know before there is a scene.
#pragma once

#include "engine/Asset.h"

namespace engine {

class GameSettings : public DataAsset {
    DATA_ASSET(GameSettings, DataAsset);

  public:
    std::string title, icon;  ///< of the window
    std::string firstScene;
};

}  // namespace engine
