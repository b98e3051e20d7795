#include "ui/notices/ObtainLeftNotifierScript.h"

#include <algorithm>

DESCRIBE(PermanentNotifyData) {
    FIELDS(notifyID, type, notifyStringID, notifyIcon);
}
DESCRIBE(ObtainLeftNotifierScript) {
    FIELDS(permanentNotifyData);
    OPERATIONS(AddNotify, RemoveNotify);
}

void ObtainLeftNotifierScript::AddNotify(PermanentNotifyID id) {
    if (!IsNotifyExist(id)) told.push_back(id);
}

void ObtainLeftNotifierScript::RemoveNotify(PermanentNotifyID id) {
    std::erase(told, id);
}

bool ObtainLeftNotifierScript::IsNotifyExist(PermanentNotifyID id) const {
    return std::find(told.begin(), told.end(), id) != told.end();
}

void ObtainLeftNotifierScript::ClearAllNotify() {
    told.clear();
}

void ObtainLeftNotifierScript::HideAllNotif(bool hide) {
    hidden = hide;
}
