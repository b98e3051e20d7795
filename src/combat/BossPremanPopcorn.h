#pragma once

#include "combat/BossBaseClass.h"

/// Eats too much of his own popcorn: run while he is swollen, strike while he is dizzy.
class BossPremanPopcorn : public BossBaseClass {
    COMPONENT(BossPremanPopcorn, BossBaseClass);

  protected:
    void ForgetBuffs() override {}  ///< it lasts into the next fight
};
