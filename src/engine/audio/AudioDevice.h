// The loudspeakers. Until they are opened, and where there are none, the game runs the same in silence.
#pragma once

namespace engine {

class AudioDevice {
  public:
    /// For the program's start; tests leave it. Says in one line why there is no sound, and answers false.
    static bool Open();
    static void Close();
    static bool IsOpen();
};

}  // namespace engine
