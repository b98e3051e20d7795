/*
 * Opens and closes the one OpenAL device and context that the program shares. A context counts as
 * open only once it was made current; if any step fails, Close takes back the earlier ones.
 */
#include "engine/audio/AudioDevice.h"

#include <AL/alc.h>

#include "engine/Log.h"

namespace engine {

namespace {
ALCdevice* device = nullptr;
ALCcontext* context = nullptr;
}  // namespace

bool AudioDevice::Open() {
    if (context) return true;
    device = alcOpenDevice(nullptr);
    if (device) context = alcCreateContext(device, nullptr);
    if (context && alcMakeContextCurrent(context)) return true;
    Close();
    log::Warning("No sound: there is no audio device");
    return false;
}

void AudioDevice::Close() {
    // A context must not be current when it is destroyed, and the device can close only after its
    // context is gone.
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
    context = nullptr;
    device = nullptr;
}

bool AudioDevice::IsOpen() { return context != nullptr; }

}  // namespace engine
