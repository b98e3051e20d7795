#include "minigames/casino/CasinoManager.h"

DESCRIBE(CasinoManager) {
    FIELDS(closed, OnClosed);
}
