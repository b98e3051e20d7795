// What a boss can do besides blows, and in which order.
#pragma once

#include "engine/World.h"

using namespace engine;

ENUM(SkillType, Undefined = 0, JumpSmash = 1, AreaDOT = 2, ProjectileDOT = 3, Charge = 4);

struct SkillConfig {
    RECORD(SkillConfig);
    SkillType type = SkillType::Undefined;
    bool needChargeToCast = false;  ///< it announces itself before
    float castingDuration = 0;      ///< seconds of that
    float skillRadius = 0;          ///< metres of its area and of the ring that shows it
    float skillDuration = 0;        ///< seconds that an area stays
    int skillDamage = 0;            ///< once
    int dotDamage = 0;              ///< each second inside an area
};

/// A fixed order of skills, over and over.
struct SkillCastingSequence {
    RECORD(SkillCastingSequence);
    std::vector<SkillType> sequences;
    int currentSequence = -1;  ///< -1: none was cast yet

    SkillType GetNextSequence() {
        currentSequence = (currentSequence + 1) % int(sequences.size());
        return sequences[size_t(currentSequence)];
    }
};
