#pragma once

#include "combat/BossBaseClass.h"

/// The seller of the cinema's drinks: all fists and no tricks. Every blow throws him off, so strike first.
class BossPremanMinuman : public BossBaseClass {
    COMPONENT(BossPremanMinuman, BossBaseClass);
};
