// How a surface rubs and bounces. Colliders without one take the defaults below.
#pragma once

#include "engine/Asset.h"

namespace engine {

/// How the values of two surfaces become one. The later rule of the two counts.
ENUM(CombineRule, Average, Least, Product, Greatest);

class PhysicsMaterial : public DataAsset {
    DATA_ASSET(PhysicsMaterial, DataAsset);

  public:
    float friction = 0.6f;  ///< 0 slides freely
    float bounciness = 0;   ///< share of the speed that a bounce gives back, 0..1
    CombineRule frictionRule = CombineRule::Average;
    CombineRule bouncinessRule = CombineRule::Average;
};

}  // namespace engine
