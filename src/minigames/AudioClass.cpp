/*
 * Lists the clip and its volume as described fields of the record.
 */
#include "minigames/AudioClass.h"

DESCRIBE(AudioClass) {
    FIELDS(AudioVolume, AudioClip);
}
