/*
 * Goes by reported memory: 3584 gives true, 3585 and 0 false.
 */
#include "game/AtlasPerPerangkat.h"

#include "platform/Application.h"

bool AtlasPerPerangkat::PakaiAtlasRingan() {
    int memory = engine::Application::Get().SystemMemory();
    return memory >= 1 && memory <= kLittleMemory;
}
