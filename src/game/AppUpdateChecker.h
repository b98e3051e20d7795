#pragma once

#include "engine/Routine.h"

/// Asks the phone's update service once in each run of the program.
struct AppUpdateChecker {
    /// Waits five seconds first; without internet the next visit of the menu tries again.
    static engine::Routine CekSetelahJeda();
};
