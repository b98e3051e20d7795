/*
 * Makes the object it sits on the parent for things of the hand.
 */
#include "interaction/HandObjectStorage.h"

DESCRIBE(HandObjectStorage) {}

void HandObjectStorage::OnCreated() {
    SceneInstance::OnCreated();
    objectParent = Ref<Object>(object());
}
