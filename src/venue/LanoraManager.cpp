#include "venue/LanoraManager.h"

DESCRIBE(LanoraManager) {
    FIELDS(OnLanoraOpenStatusChanged);
    OPERATIONS(SetIsLanoraOpen);
}

void LanoraManager::SetIsLanoraOpen(bool open) {
    isLanoraOpen = open;
    OnLanoraOpenStatusChanged(open);
}
