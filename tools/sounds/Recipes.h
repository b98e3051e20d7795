// How each sound file is made. Every list is one theme.
#pragma once

#include <cmath>
#include <functional>
#include <vector>

#include "Band.h"
#include "Sound.h"

struct Recipe {
    std::string file;  ///< below assets/audio/, without ending
    std::function<Sound()> make;
    double level = 1;    ///< against sounds of ordinary loudness
    double quality = 1;  ///< of the packing, -1..10
};

std::vector<Recipe> InterfaceSounds();
std::vector<Recipe> WorldSounds();
std::vector<Recipe> FightSounds();
std::vector<Recipe> StepSounds();
std::vector<Recipe> ArenaSounds();

struct Song {
    std::string file;
    Piece (*write)();
};
std::vector<Song> Songs();
Piece NorasSong();
Piece OldTownDay();
Piece OldTownSad();

/// Hertz of a key of the piano; 60 is the middle c, 69 the a of 440.
inline double Note(double key) { return 440 * std::pow(2, (key - 69) / 12); }
