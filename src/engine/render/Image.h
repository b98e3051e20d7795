// Pixels are now a Picture: the user interface has a component named Image, in the same namespace.
#include "engine/render/Picture.h"
