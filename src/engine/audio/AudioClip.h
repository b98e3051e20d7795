// A sound as it was recorded.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// A file assets/<path>.ogg or .wav. Short ones are kept ready, long ones (music) are unpacked as they play.
class AudioClip {
  public:
    static std::shared_ptr<AudioClip> LoadAsset(const std::string& path);
    static bool AssetExists(const std::string& path);
    /// From samples in -1..1; those of several channels alternate.
    static std::shared_ptr<AudioClip> Make(const std::string& name, const std::vector<float>& samples, int rate, int channels = 1);
    ~AudioClip();

    std::string path;
    std::string Name() const;  ///< the last part of the path
    float Length() const;      ///< seconds
    int Channels() const;
    int Rate() const;          ///< samples a second, of each channel

    struct Data;
    Data& GetData() const { return *data_; }

  private:
    AudioClip();
    std::unique_ptr<Data> data_;
};

}  // namespace engine
