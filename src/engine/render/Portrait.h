// Draws somebody's face, with hair, hat and shoulders, in the colours of their outfit. It needs no display.
#pragma once

#include "engine/render/Picture.h"

namespace engine {

class Object;

/// A square of that many pixels. The person may be a template's original; they have a part named Head.
Picture DrawPortrait(const Object& person, int size);

}  // namespace engine
