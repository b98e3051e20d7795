// Songs that belong to a story.
#include "Band.h"
#include "Recipes.h"

using enum Player;

/// Somebody hums it alone, then more and more join in.
Piece NorasSong() {
    // Sixteen bars of eight marks each; the literals join into one string, so each row has to keep
    // its closing bar line.
    const char* tune =
        "3 - 5 - 6 - 5 - | 3 - 2 - 1 - - - | 2 - 3 - 5 - 3 - | 2 - - - . . . . |"
        "3 - 5 - 6 - 1' - | 6 - 5 - 3 - - - | 2 - 3 - 2 - 6, - | 1 - - - . . . . |"
        "6 - 6 - 1' - 6 - | 5 - - - 3 - - - | 2 - 3 - 5 - 6 - | 5 - - - . . . . |"
        "3 - 5 - 6 - 1' - | 2' - 1' - 6 - 5 - | 3 - 2 - 3 - 6, - | 1 - - - - - - - |";
    std::string twice = std::string(tune) + tune;
    std::string silence;
    // Eight rests to a bar, sixteen bars: as long as the tune, so `later` has the same 32 bars as
    // `twice` and its notes fall on the second round.
    for (int bar = 0; bar < 16; ++bar) silence += ". . . . . . . . | ";
    std::string later = silence + tune;
    // The chords are the same sixteen entries written twice, one for each bar of `twice`. A change
    // to the tune's length has to be made here and in the silence too.
    return {64, Scale::Major, 88, "1 1 5 5 1 6 2/5 1 4 1 2 5 1 4/6 2/5 1 1 1 5 5 1 6 2/5 1 4 1 2 5 1 4/6 2/5 1",
            {{Flute, 0.42, 0.1, twice, 0}, {Vibes, 0.2, -0.25, twice, 0}, {Metal, 0.2, 0.35, later, 1}, {Flute, 0.22, -0.35, later, -1}},
            {{Pad, 0.22, 0, "x...............", 0},
             {Guitar, 0.42, -0.2, "1...3...4...3...", -1, 4},
             {Bass, 0.5, 0, "1.......3.......", 0, 8},
             {Ukulele, 0.4, 0.4, "....x.......x...", 0, 16},
             {Drums, 0.45, 0.2, "D.....t.p...t.t.", 0, 16},
             {Drums, 0.5, -0.3, "h.h.H.h.h.h.H.h.", 0, 12}}, 0, 0.35};
}

/// The old square: the same tune by a barrel organ that is proud of itself, and by one that misses somebody.
static Piece OldTown(Scale scale, double pace, const char* chords, std::vector<Layer> band) {
    // Both versions of the square read this string, so a change here is heard in each of them. It
    // has sixteen bars, and the callers pass sixteen chords.
    const char* tune =
        "5 - 1' - 5 3 5 - | 6 - 5 4 6 - - . | 5 - 3 - 1 - 3 - | 2 - - - . . 2 3 |"
        "4 - 6 - 4 2 4 - | 5 - 4 3 5 - - . | 4 - 2 - 5 - 7, - | 1 - - - . . . . |"
        "1' - 1' 7 6 - 4 - | 5 - 5 4 3 - 1 - | 2 - 2 3 4 - 2 - | 5 - - - . . 6 7 |"
        "1' - 1' 7 6 - 4 - | 5 - 3 - 1 - 3 - | 2 - 4 - 7, - 2 - | 1 - - - . . . . |";
    // Kettles and flute get the same tune. The band is moved because it isn't needed here again.
    return {62, scale, pace, chords, {{Kettles, 0.34, 0.15, tune, 0}, {Flute, 0.3, -0.15, tune, 0}}, std::move(band), 0.06, 0.32};
}

// The bright version: major, at pace 88, with ukulele and drums in the band.
Piece OldTownDay() {
    return OldTown(Scale::Major, 88, "1 4 1 5 2 1 5 1 4 1 2 5 4 1 5 1",
                   {{Guitar, 0.42, -0.3, "1...3.4.1...3.4.", -1}, {Ukulele, 0.4, 0.4, "....x.......x.o."}, {Bass, 0.45, 0, "1.......3......."},
                    {Drums, 0.3, 0.2, "D.......p...t..."}, {Drums, 0.4, -0.25, "h...h...h...h.h."}});
}

// The sad version: the same note numbers read in minor, at pace 64, with a pad in place of ukulele
// and drums.
Piece OldTownSad() {
    return OldTown(Scale::Minor, 64, "1 4 1 5 4 1 5M 1 6 3 4 5 4 1 5M 1",
                   {{Guitar, 0.5, -0.25, "1...3...4...3...", -1}, {Bass, 0.38, 0, "1..............."}, {Pad, 0.26, 0, "x...............", -1}});
}
