/*
 * Takes the story back to retry "Story5-11" when the player is caught.
 */
#include "story/StoryCh5SceneInstance.h"

DESCRIBE(StoryCh5SceneInstance) { OPERATIONS(PlayerKetangkepQ11); }

void StoryCh5SceneInstance::PlayerKetangkepQ11() { Retry("Story5-11"); }
