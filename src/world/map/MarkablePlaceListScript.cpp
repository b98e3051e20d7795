#include "world/map/MarkablePlaceListScript.h"

#include <algorithm>

DESCRIBE(MarkablePlaceScript) {
    FIELDS(markablePlaceIDEnum, icon, nameStringID, nameAbove);
}
DESCRIBE(MarkablePlaceListScript) {
    FIELDS(markableTargetsList);
}

void MarkablePlaceScript::OnCreated() {
    std::vector<Ref<MarkablePlaceScript>>& places = MarkablePlaceListScript::Instance()->markableTargetsList;
    Ref<MarkablePlaceScript> self(this);
    if (std::ranges::find(places, self) == places.end()) places.push_back(self);
}

Ref<Object> MarkablePlaceListScript::GetMarkablePos(MarkablePlaceEnum e) const {
    if (e == MarkablePlaceEnum::NotMarkable) return nullptr;
    for (const Ref<MarkablePlaceScript>& place : markableTargetsList) {
        if (place && place->markablePlaceIDEnum == e) return Ref<Object>(place->object());
    }
    return nullptr;
}
