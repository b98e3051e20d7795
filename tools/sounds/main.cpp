// Makes the game's sounds: all of them, or those whose file names contain one of the given texts.
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <stdexcept>

#include "Recipes.h"

namespace {

/// Ordinary loudness; see Sound::Loudness.
constexpr double kEffect = 0.17, kMusic = 0.065;
constexpr double kHighest = 0.78;  ///< packing may overshoot a little

void Save(const std::string& file, const std::vector<const Sound*>& channels, double gain, double quality, int rate) {
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    // The same serial number each time: the same recipe gives the same file.
    std::string command = "oggenc -Q -r -R " + std::to_string(kRate) + " -C " + std::to_string(channels.size()) + " --serial 1 --resample " + std::to_string(rate) +
                          " -q " + std::to_string(quality) + " -o '" + file + "' -";
    FILE* out = popen(command.c_str(), "w");
    if (!out) throw std::runtime_error("oggenc can't be started");
    for (size_t i = 0; i < channels[0]->samples.size(); ++i) {
        for (const Sound* channel : channels) {
            // Rounds off single peaks, leaves the rest alone.
            double s = channel->samples[i] * gain, size = std::abs(s);
            if (size > 0.55) s = std::copysign(0.55 + (kHighest - 0.55) * std::tanh((size - 0.55) / (kHighest - 0.55)), s);
            int16_t sample = int16_t(std::lround(s * 32767));
            fwrite(&sample, 2, 1, out);
        }
    }
    if (pclose(out) != 0) throw std::runtime_error("oggenc failed on " + file);
    std::printf("%s\n", file.c_str());
}

uint32_t Hash(const std::string& text) {
    uint32_t hash = 2166136261u;
    for (char c : text) hash = (hash ^ uint32_t(static_cast<unsigned char>(c))) * 16777619u;
    return hash;
}

bool Wanted(const std::string& file, int argc, char** argv) {
    for (int i = 2; i < argc; ++i) {
        if (file.find(argv[i]) != file.npos) return true;
    }
    return argc <= 2;
}

}  // namespace

int main(int argc, char** argv) try {
    std::string folder = argv[1];
    for (const auto& list : {InterfaceSounds(), WorldSounds(), FightSounds(), StepSounds(), ArenaSounds()}) {
        for (const Recipe& recipe : list) {
            if (!Wanted(recipe.file, argc, argv)) continue;
            SeedNoise(Hash(recipe.file));
            Sound sound = recipe.make();
            if (!sound.isLoop) sound.CutEnd();
            // Beyond this a short sound would be more limiter than sound.
            double gain = std::min(kEffect * recipe.level / sound.Loudness(), 1.3 / sound.Peak());
            Save(folder + "/" + recipe.file + ".ogg", {&sound}, gain, recipe.quality, 32000);
        }
    }
    for (const Song& song : Songs()) {
        if (!Wanted(song.file, argc, argv)) continue;
        SeedNoise(Hash(song.file));
        Stereo music = Play(song.write());
        BeginQuietly({&music.left, &music.right}, 0.06);
        double loudness = (music.left.Average() + music.right.Average()) / 2;
        Save(folder + "/" + song.file + ".ogg", {&music.left, &music.right}, kMusic / loudness, 0, 24000);
    }
} catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
}
