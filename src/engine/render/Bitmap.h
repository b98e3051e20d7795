// Pixels are now a Picture: the user interface has a component named Bitmap, in the same namespace.
#include "engine/render/Picture.h"
