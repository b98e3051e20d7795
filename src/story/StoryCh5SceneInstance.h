#pragma once

#include "story/BaseStorySceneInstance.h"

/// Number 41: the last chapter. Receipts are fetched under a guard's nose, and somebody gets his turn.
class StoryCh5SceneInstance : public BaseStorySceneInstance {
    COMPONENT(StoryCh5SceneInstance, BaseStorySceneInstance);

  public:
    void PlayerKetangkepQ11();  ///< the guard caught the player: back to the door
};
