#include "events/obstacles/EventObstacleAlienThief.h"

DESCRIBE(EventObstacleAlienThief) {}
