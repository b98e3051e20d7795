// Plays a piece of music that is written as text, so that its end flows into its beginning.
#pragma once

#include <string>
#include <vector>

#include "Sound.h"

enum class Scale { Major, Minor, Pelog };

/// Instruments of the band.
enum class Player {
    Flute, Metal, Kettles, Bamboo, Ukulele, Guitar, Bass, Pad, Lead, Vibes,  // with a pitch
    Drums,
};

/// Notes are degrees of the scale, an eighth each: "5 - 3 5' . #1" is held, low to high, a rest, a raised
/// first. ' is an octave up, a comma one down. A bar line stands after each eight.
struct Tune {
    Player player;
    double volume;
    double side;  ///< -1 left .. 1 right
    std::string notes;
    int octave = 0;
};

/// The same sixteen steps in each bar (or as many bars as it is long), following the chords.
///   Bass, Guitar ...: 1..6 a tone of the chord from below, x the whole chord, o the same softly
///   Drums: D deep hand drum, t its rim, p a slap, k soft kick, s brush, h shaker, H louder shaker, g gong
struct Layer {
    Player player;
    double volume;
    double side;
    std::string steps;
    int octave = 0;
    int firstBar = 0, lastBar = 999;
};

struct Piece {
    double tonic;  ///< piano key of degree 1
    Scale scale;
    double pace;  ///< quarters a minute
    /// One a bar, or two as "4/5". The degree, then M or m for another third than the scale's, + for a seventh.
    std::string chords;
    std::vector<Tune> tunes;
    std::vector<Layer> layers;
    double swing = 0;  ///< how much later every second eighth comes, 0..0.33
    double room = 0.25;
};

struct Stereo {
    Sound left, right;
};

Stereo Play(const Piece& piece);
