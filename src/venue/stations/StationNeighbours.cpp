// Whose a part is, where tables stand so close together that several reach it:
//
// - What is put down belongs to the nearest table. But a table that works keeps what it works with.
// - A table that lacks something looks for it in every frame. A part in its reach is free when its table has another
//   one, or has nothing but what is missing here, or lacks more and the part stands between the two.
// - A part is free, too, when its table finds another one likewise. In a row whose towers stand between the desks, the
//   first desk may have none and the last one two: then each hands one on.
// - It takes all that it lacks, or nothing: without the rest it wouldn't work all the same.
//
// Loading gives everything to the nearest table at first, whoever worked. So tables save whether they were unfinished,
// and those that worked then take back what they lack, also from unfinished ones.
#include <algorithm>

#include "engine/physics/Collider.h"
#include "venue/LanoraManager.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/LanoraTableUtilities.h"

/// From the middle of where its parts belong, which for most is before the table.
float LanoraTableScript::DistanceTo(const PCPartScript& part) const {
    return Distance(utilities->detector->Get<Collider>()->WorldBounds().Center(), part.object()->Position());
}

/// What the table has of that kind besides this one.
static StationParts Besides(const LanoraTableScript& table, const Ref<PCPartScript>& part) {
    StationParts rest = table.Parts(part->partType);
    std::erase(rest.parts, part);
    return rest;
}

void LanoraTableScript::PCPartEnterTrigger(const Ref<PCPartScript>& part) {
    Ref<LanoraTableScript> other = part->TableScript();
    if (!FindParts(part->partType) || other == this) return;
    if (!other || MayTakeFrom(*other, part)) Take(part);
}

bool LanoraTableScript::MayTakeFrom(const LanoraTableScript& other, const Ref<PCPartScript>& part) const {
    if (other.DistanceTo(*part) <= DistanceTo(*part)) return false;
    const StationParts rest = Besides(other, part);
    return !other.isMade || !other.isDoneLoad || !rest.required || rest.HasAny();
}

void LanoraTableScript::Take(const Ref<PCPartScript>& part) {
    if (Ref<LanoraTableScript> other = part->TableScript()) other->PCPartExitTrigger(part);
    FindParts(part->partType)->parts.push_back(part);
    part->SetTableScript(this);
    CheckPCParts();
}

struct LanoraTableScript::Search {
    const std::vector<Lack> lacks;
    const bool isLoading;
    std::vector<Ref<PCPartScript>> asked;
    std::vector<std::pair<Ref<LanoraTableScript>, Ref<PCPartScript>>> changes;  ///< who takes what, one after the other

    /// Whether it gives its only one away, too. A table that somebody is setting up has other things, and keeps them.
    bool IsSpare(const LanoraTableScript& table) const {
        if (isLoading) return !table.isMade || table.wasUnfinished;
        return !table.isMade && std::ranges::all_of(table.rules.parts, [&](const StationParts& row) {
            return !row.required || row.parts.empty() || std::ranges::find(lacks, row.type, &Lack::part) != lacks.end();
        });
    }
};

/// A free one in its reach. Notes who takes what; nothing changes hands yet.
bool LanoraTableScript::FindAtNeighbours(PCPartTypeEnum type, Search& search) {
    constexpr float kBetween = 0.07f;  // metres: nobody sees to which of two tables it is nearer
    for (const Ref<Collider>& thing : utilities->detector->Get<Collider>()->Inside()) {
        Ref<PCPartScript> part = thing->Get<PCPartScript>();
        if (!part || part->partType != type || !part->IsPartOfSet() || part->TableScript() == this) continue;
        if (part->IsRusak() && FindParts(type)->mustWork) continue;
        if (std::ranges::find(search.asked, part) != search.asked.end()) continue;
        search.asked.push_back(part);
        Ref<LanoraTableScript> table = part->TableScript();
        const StationParts rest = Besides(*table, part);
        if (rest.isSeat && table->customer) continue;  // who may sit on it
        bool isBetween = DistanceTo(*part) < table->DistanceTo(*part) + kBetween;
        bool isFree = search.IsSpare(*table) || rest.HasAny() || (isBetween && table->WhatItLacks().size() > search.lacks.size());
        if (!isFree && !table->FindAtNeighbours(type, search)) continue;
        search.changes.push_back({this, part});
        return true;
    }
    return false;
}

void LanoraTableScript::TakeFromNeighbours() {
    Search search{WhatItLacks(), !isDoneLoad};
    for (const Lack& lack : search.lacks) {
        if (!FindAtNeighbours(lack.part, search)) return;
    }
    for (auto& [table, part] : search.changes) table->Take(part);
}

void LanoraTableScript::PCPartExitTrigger(const Ref<PCPartScript>& part) {
    StationParts* row = FindParts(part->partType);
    if (!row || part->TableScript() != this) return;
    std::erase(row->parts, part);
    part->SetTableScript(nullptr);
    part->SetScreen({Looks().off});
    CheckPCParts();
}

void LanoraTableScript::ReleaseParts() {
    for (StationParts& row : rules.parts) {
        for (const Ref<PCPartScript>& part : row.parts) {
            if (part) part->SetTableScript(nullptr);
        }
        row.parts.clear();
    }
}
