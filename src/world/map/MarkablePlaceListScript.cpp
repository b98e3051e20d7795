#include "world/map/MarkablePlaceListScript.h"

DESCRIBE(MarkablePlaceScript) {
    FIELDS(markablePlaceIDEnum, icon, nameStringID, nameAbove);
}
DESCRIBE(MarkablePlaceListScript) {
    FIELDS(markableTargetsList);
}

Ref<Object> MarkablePlaceListScript::GetMarkablePos(MarkablePlaceEnum e) const {
    if (e == MarkablePlaceEnum::NotMarkable) return nullptr;
    for (const Ref<MarkablePlaceScript>& place : markableTargetsList) {
        if (place && place->markablePlaceIDEnum == e) return Ref<Object>(place->object());
    }
    return nullptr;
}
