#pragma once

#include "core/SceneInstance.h"

/// The colours of skin and hair that people of the town have.
class RandomColorManager : public SceneInstance<RandomColorManager> {
    COMPONENT(RandomColorManager, SceneInstance);

  public:
    std::vector<Color> skinColors, hairColors;
    Color GetRandomSkinColor() const;  ///< white when there is none
    Color GetRandomHairColor() const;
};
