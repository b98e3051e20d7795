#pragma once

namespace engine {

/// How many callbacks and listeners were ended by a failure since the program began. Whoever must know whether
/// something worked compares the number before and after.
int FailedCallCount();

}  // namespace engine
