#include "interaction/PlacedObjectStorage.h"

DESCRIBE(PlacedObjectStorage) {
    FIELDS(saveGroundObjInThisScene);
}

void PlacedObjectStorage::OnCreated() {
    SceneInstance::OnCreated();
    objectParent = Ref<Object>(object());
}

bool PlacedObjectStorage::ShouldShowPopUpWarning() const {
    return !saveGroundObjInThisScene && objectParent && objectParent->ChildCount() > 0;
}
