// Last words of a game that crashes: where in the code it was, added to the log file and printed.
#pragma once

#include <string>

namespace engine {

/// From now on. The file must be the one that the log writes to.
void ReportCrashes(const std::string& logFile);

}  // namespace engine
