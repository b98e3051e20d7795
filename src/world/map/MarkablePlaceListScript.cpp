/*
 * Each place enters itself in the scene's one list when it is created. The list then finds a place
 * by its id, or names the one nearest to a point.
 */
#include "world/map/MarkablePlaceListScript.h"

#include <algorithm>

#include "characters/Walker.h"

DESCRIBE(MarkablePlaceScript) {
    FIELDS(markablePlaceIDEnum, icon, nameStringID);
}
DESCRIBE(MarkablePlaceListScript) {
    FIELDS(markableTargetsList);
}

void MarkablePlaceScript::OnCreated() {
    std::vector<Ref<MarkablePlaceScript>>& places = MarkablePlaceListScript::Instance()->markableTargetsList;
    Ref<MarkablePlaceScript> self(this);
    // The list is also a described field and may hold this place already, so it is searched first
    // to avoid a double entry.
    if (std::ranges::find(places, self) == places.end()) places.push_back(self);
}

bool MarkablePlaceScript::IsSomebody() const { return nameStringID.empty() || object()->GetInParents<Walker>(); }

Ref<Object> MarkablePlaceListScript::GetMarkablePos(MarkablePlaceEnum e) const {
    if (e == MarkablePlaceEnum::NotMarkable) return nullptr;
    for (const Ref<MarkablePlaceScript>& place : markableTargetsList) {
        if (place && place->markablePlaceIDEnum == e) return Ref<Object>(place->object());
    }
    return nullptr;
}

std::string MarkablePlaceListScript::NameNear(Vec3 position) const {
    // Serves as the limit and then shrinks: places 12 and 9 metres away bring it to 12, then 9.
    // Exactly 16 is too far, and height doesn't count.
    float nearest = 16;  // metres
    std::string name;
    for (const Ref<MarkablePlaceScript>& place : markableTargetsList) {
        if (!place || place->IsSomebody()) continue;
        const Vec3 way = place->object()->Position() - position;
        const float distance = Length({way.x, 0, way.z});
        if (distance >= nearest) continue;
        nearest = distance;
        name = place->nameStringID;
    }
    return name;
}
