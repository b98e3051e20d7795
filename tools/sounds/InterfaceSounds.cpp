// Screens, money, rewards and quests: small bells and wooden bars in C major.
#include "Recipes.h"

namespace {

/// Bells one after the other.
Sound Chime(std::vector<double> keys, double step, double ring, double metal = 0.35) {
    Sound sound;
    // Each bell is a little louder than the one before, which leads the ear upwards to the last:
    // five keys get 0.7, 0.76, 0.82, 0.88 and 0.94.
    for (size_t i = 0; i < keys.size(); ++i) sound.Add(Bell(ring, Note(keys[i]), metal), step * double(i), 0.7 + 0.3 * double(i) / double(keys.size()));
    return sound;
}

/// A wooden bar, as of a small xylophone.
Sound Wood(double key, double ring = 0.18) { return Bell(ring, Note(key), 0.15).Add(Tick(0.012, 2500), 0, 0.25); }

/// A duck that shakes its head: two nasal quacks, the second lower.
Sound Quacks() {
    auto quack = [](double hertz) {
        // Pitch and band rise and fall together, like a beak that opens and closes. At 250 the
        // pitch goes up to 312.5 and ends at 200. The band does not depend on hertz, so both
        // quacks come from the same mouth.
        return Square(0.13, {{0, hertz}, {0.03, hertz * 1.25}, {0.13, hertz * 0.8}}, 0.3).Band({{0, 900}, {0.04, 1500}, {0.13, 950}}, 3).Shape(0.008, 0.3);
    };
    // The first quack lasts 0.13 s, which leaves 0.02 s between the two.
    return quack(250).Add(quack(205), 0.15).Room(0.08, 0.2);
}

Sound Coins(int count, double spread) {
    Sound sound;
    for (int i = 0; i < count; ++i) {
        // Goes through the keys 91, 93 and 95 and starts over. Random() puts each coin a little
        // off, which Note accepts, since its key need not be whole.
        double key = 91 + 2 * (i % 3) + Random();
        // Coins fall about spread seconds apart, shifted by a random share of it, and each has its
        // own volume, so that they do not sound like a scale.
        sound.Add(Bell(0.35, Note(key), 0.9), spread * (i + 0.3 * Random()) + 0.01, 0.5 + 0.3 * Random());
    }
    return sound;
}

/// A crowd that claps, and whistles when it is delighted.
Sound Crowd(double seconds, int people, bool whistles) {
    Sound sound(seconds);
    for (int person = 0; person < people; ++person) {
        // Drawn once for each person, who thus keeps the same pace, tone and first clap throughout
        // the loop below.
        double pace = 0.21 + 0.05 * Random(), tone = 1300 + 500 * Random(), from = 0.15 * (1 + Random());
        // People stop at different times, so the applause thins out instead of breaking off.
        double until = seconds * (0.75 + 0.2 * Random());
        // The step is drawn anew after each clap, close to the person's own pace, so that no one
        // claps like a clock.
        for (double at = from; at < until; at += pace * (1 + 0.08 * Random())) {
            // Full until 0.6 of the time, then softer towards the person's last clap. With 3 s and
            // until at 2.4, a clap at 2 s gets 0.4 / 2.4 + 0.2, about 0.37 of the volume.
            sound.Add(Tick(0.05, tone, 1.2), at, 0.35 * (at > seconds * 0.6 ? (until - at) / until + 0.2 : 1));
        }
    }
    // One voice to three people, rounded down: 9, 16 and 24 people give 3, 5 and 8 voices, and
    // fewer than three give none. The vowels a and e take turns.
    for (int voice = 0; voice < people / 3; ++voice) {
        double hertz = 230 + 90 * Random();
        sound.Add(Voice(seconds * 0.7, {{0, hertz}, {0.25, hertz * 1.5}, {seconds * 0.7, hertz * 1.2}}, voice % 2 ? 'e' : 'a', 0.5).Shape(0.15, seconds * 1.4), 0.1 * (1 + Random()), 0.14);
    }
    // The whistles stand at fixed times and the second ends at 1.4 s, so a crowd that whistles has
    // to last well beyond that to keep them out of the fade.
    if (whistles) {
        sound.Add(Sine(0.5, {{0, 1500}, {0.15, 2600}, {0.25, 1900}, {0.5, 2900}}).Shape(0.03, 0.9), 0.35, 0.12);
        sound.Add(Sine(0.4, {{0, 1900}, {0.2, 2900}, {0.4, 2100}}).Shape(0.03, 0.7), 1.0, 0.1);
    }
    return sound.FadeOut(0.4).Room(0.2, 0.8);
}

// The band moves one way, from the first pitch to the second, while the volume peaks at 0.4 of the
// time and ends almost silent.
Sound Swoosh(double from, double to, double seconds) { return Noise(seconds).Band({{0, from}, {seconds, to}}, 1.5).Volume({{0, 0.02}, {seconds * 0.4, 1}, {seconds, 0.01}}); }

}  // namespace

// No sound is computed here: each entry holds a function that makes its sound when called. Quacks
// takes no arguments and can therefore stand in the list without a lambda.
std::vector<Recipe> InterfaceSounds() {
    return {
        // --- screens
        {"interface/click", [] { return Wood(84, 0.08); }, 0.6},
        {"interface/click-pc", [] { return Tick(0.02, 3200).Add(Tick(0.02, 2300), 0.06, 0.6).Add(Wood(79, 0.06), 0, 0.4); }, 0.6},
        {"interface/open-menu", [] { return Wood(72).Add(Wood(79), 0.07).Room(0.1, 0.3); }, 0.7},
        {"interface/open-inventory", [] { return Swoosh(500, 1800, 0.16).Gain(0.5).Add(Wood(74), 0.08).Add(Tick(0.04, 1200), 0.13, 0.6).Room(0.1, 0.25); }, 0.75},
        {"interface/open-map", [] {
             // Paper that unfolds.
             Sound sound = Swoosh(1800, 4200, 0.14);
             // Uneven gaps and a random tone for each tick make it crackle; the last three fall
             // after the 0.14 s of the swoosh.
             for (double at : {0.1, 0.16, 0.25, 0.29}) sound.Add(Tick(0.05, 3000 + 900 * Random(), 0.8), at, 0.7);
             return sound.Add(Wood(76), 0.2, 0.35);
         }, 0.65},
        {"interface/open-shop", [] { return Chime({88, 84}, 0.16, 0.7, 0.6).Room(0.2, 0.6); }, 0.8},
        {"interface/open-exclusive", [] { return Chime({72, 76, 79, 84, 88}, 0.05, 0.8, 0.4).Room(0.3, 0.9); }, 0.85},
        {"interface/tablet-open", [] { return Sine(0.12, {{0, 520}, {0.12, 1040}}).Shape(0.01, 0.3).Add(Bell(0.3, Note(84), 0.3), 0.09, 0.7).Room(0.1, 0.3); }, 0.6},
        {"interface/tablet-close", [] { return Bell(0.15, Note(84), 0.3).Add(Sine(0.14, {{0, 1040}, {0.14, 480}}).Shape(0.01, 0.3), 0.04).Room(0.1, 0.3); }, 0.6},
        {"interface/open-pc", [] { return Tick(0.03, 1800).Add(Chime({67, 74, 79}, 0.11, 0.6, 0.25), 0.08).Add(Sine(0.9, {{0, 90}, {0.9, 180}}).Shape(0.3, 1.5), 0, 0.12).Room(0.2, 0.6); }, 0.75},
        {"interface/shutdown", [] { return Chime({79, 74, 67}, 0.12, 0.5, 0.25).Add(Sine(0.7, {{0, 200}, {0.7, 60}}).Shape(0.02, 0.9), 0.1, 0.25).Room(0.2, 0.5); }, 0.75},
        {"interface/notification", [] { return Chime({81, 86}, 0.11, 0.5, 0.35).Room(0.2, 0.6); }, 0.8},
        {"interface/duck-fail", Quacks, 0.8},
        {"interface/fail", [] { return Wood(67, 0.25).Add(Wood(63, 0.35), 0.14).Room(0.15, 0.4); }, 0.8},
        {"interface/camera", [] { return Tick(0.025, 2600).Add(Swoosh(1500, 3500, 0.07), 0.03, 0.5).Add(Tick(0.035, 1500), 0.09); }, 0.8},
        {"interface/count", [] { return Bell(0.25, Note(76), 0.25); }, 0.8},
        {"interface/count-go", [] { return Bell(0.7, Note(88), 0.3).Add(Bell(0.7, Note(83), 0.3), 0, 0.6).Room(0.2, 0.5); }, 0.9},
        {"interface/talk", [] { return Wood(79, 0.05); }, 0.35},

        // --- money and things
        {"interface/coin", [] { return Bell(0.09, Note(95), 0.6).Add(Bell(0.55, Note(100), 0.6), 0.07); }, 0.75},
        {"interface/receive-money", [] { return Coins(5, 0.055).Add(Chime({79, 84}, 0.1, 0.5), 0.12, 0.6).Room(0.12, 0.4); }, 0.85},
        {"interface/buy", [] {
             // The drawer of an old till, then its bell.
             return Tick(0.05, 900).Add(Thud(0.07, 160), 0, 0.6).Add(Bell(0.8, Note(96), 0.8), 0.1).Add(Coins(3, 0.05), 0.14, 0.35).Room(0.12, 0.4);
         }, 0.85},
        {"interface/sell", [] { return Coins(4, 0.05).Add(Bell(0.6, Note(91), 0.6), 0.2, 0.8).Add(Tick(0.04, 1100), 0, 0.7).Room(0.12, 0.4); }, 0.85},
        {"interface/buy-item", [] { return Tick(0.06, 700, 0.8).Add(Wood(79), 0.06).Add(Wood(84), 0.13).Room(0.1, 0.3); }, 0.8},
        {"interface/recycling", [] {
             Sound sound = Swoosh(700, 1600, 0.3);
             // Six ticks climb from 900 to 2150, and the last starts at 0.29 s, just before the
             // chime at 0.32 s.
             for (int i = 0; i < 6; ++i) sound.Add(Tick(0.05, 900 + 250 * i, 1.2), 0.04 + 0.05 * i, 0.8);
             return sound.Add(Chime({76, 79, 83}, 0.07, 0.5), 0.32, 0.8).Room(0.12, 0.4);
         }, 0.8},
        {"interface/claim-reward", [] { return Chime({72, 76, 79, 84}, 0.075, 0.7).Add(Coins(5, 0.05), 0.25, 0.35).Room(0.25, 0.8); }, 0.9},
        {"interface/item-spawn", [] { return Sine(0.12, {{0, 300}, {0.12, 900}}).Shape(0.01, 0.3).Add(Chime({86, 91}, 0.06, 0.5), 0.1, 0.7).Room(0.2, 0.5); }, 0.8},
        {"interface/spin-lootbox", [] {
             // A wheel of pegs that slows down.
             Sound sound;
             double at = 0;
             // Each gap is 1.075 times the one before, from 0.035 s for as long as it stays below
             // 0.26 s. That makes 28 ticks, the last about 2.8 s after the first.
             for (double gap = 0.035; gap < 0.26; gap *= 1.075) {
                 sound.Add(Wood(84, 0.05), at, 0.8);
                 at += gap;
             }
             return sound.Room(0.1, 0.3);
         }, 0.7},
        {"interface/buy-lootbox", [] { return Tick(0.05, 900).Add(Chime({67, 74, 79, 86}, 0.06, 0.6, 0.5), 0.06).Room(0.25, 0.7); }, 0.85},
        {"interface/lootbox-common", [] { return Chime({72, 79}, 0.09, 0.6).Room(0.2, 0.6); }, 0.8},
        {"interface/lootbox-rare", [] { return Chime({72, 76, 79, 83, 88}, 0.08, 0.9, 0.45).Room(0.3, 1); }, 0.9},
        {"interface/lootbox-legendary", [] {
             Sound sound = Chime({60, 67, 72, 76, 79, 84, 88, 91}, 0.08, 1.3, 0.5);
             // The eighth bell starts at 0.56 s, so the chord swells in just as the run is
             // complete.
             for (double key : {60., 67., 72., 76.}) sound.Add(Triangle(1.8, Note(key)).Shape(0.2, 2.4), 0.6, 0.22);
             // Ten coins about 0.09 s apart trickle over the chord until roughly 1.5 s.
             return sound.Add(Coins(10, 0.09), 0.7, 0.25).Room(0.35, 1.4);
         }, 1},
        {"interface/drama", [] { return Thud(0.6, 62).Add(Noise(0.35).Low(500).Shape(0.002, 0.4), 0, 0.4).Add(Bell(0.9, Note(55), 0.4), 0, 0.4).Room(0.3, 1); }, 0.85},
        {"interface/flip-card", [] { return Swoosh(1400, 4200, 0.07).Add(Tick(0.03, 2000, 0.9), 0.065, 0.9); }, 0.6},

        // --- quests, levels, games
        {"interface/level-up", [] {
             Sound sound = Chime({67, 72, 76, 79, 84}, 0.1, 0.9, 0.4);
             // The four upper keys of the run come back as a held chord at 0.5 s, after the fifth
             // bell has started at 0.4 s.
             for (double key : {72., 76., 79., 84.}) sound.Add(Triangle(1.1, Note(key)).Shape(0.03, 1.5), 0.5, 0.25);
             return sound.Room(0.3, 1.1);
         }, 0.95},
        {"interface/quest-start", [] { return Bell(1.2, Note(50), 0.4).Gain(0.6).Add(Chime({74, 79, 81, 86}, 0.13, 0.8, 0.3), 0.08).Room(0.3, 1); }, 0.9},
        {"interface/quest-finish", [] { return Chime({74, 78, 81, 86, 90}, 0.1, 0.9, 0.35).Add(Bell(1.6, Note(62), 0.35), 0.5, 0.7).Add(Bell(1.2, Note(93), 0.3), 0.5, 0.5).Room(0.3, 1.1); }, 0.95},
        {"interface/quest-interact", [] { return Wood(74).Add(Wood(78), 0.08).Add(Wood(81, 0.3), 0.16).Room(0.15, 0.4); }, 0.8},
        {"interface/give-item", [] { return Swoosh(600, 1400, 0.12).Gain(0.6).Add(Wood(76), 0.09).Add(Wood(83, 0.3), 0.18).Room(0.15, 0.4); }, 0.8},
        {"interface/pay-quest", [] { return Coins(3, 0.05).Add(Wood(79), 0.15).Add(Wood(84, 0.3), 0.23).Room(0.15, 0.4); }, 0.8},
        {"interface/correct", [] { return Chime({79, 84}, 0.08, 0.45, 0.25).Room(0.15, 0.4); }, 0.8},
        {"interface/lose-minigame", [] { return Wood(72, 0.3).Add(Wood(70, 0.3), 0.16).Add(Wood(68, 0.3), 0.32).Add(Wood(65, 0.6), 0.48).Room(0.2, 0.6); }, 0.85},
        {"interface/win-small", [] { return Chime({76, 79, 84}, 0.07, 0.5).Add(Coins(2, 0.06), 0.15, 0.4).Room(0.2, 0.5); }, 0.85},
        {"interface/easter-egg", [] { return Chime({83, 79, 76, 82, 88}, 0.09, 0.6, 0.3).Room(0.35, 1.2); }, 0.85},
        {"interface/cheering-1", [] { return Crowd(1.6, 9, false); }, 0.75},
        {"interface/cheering-2", [] { return Crowd(2.2, 16, false); }, 0.85},
        {"interface/cheering-3", [] { return Crowd(3, 24, true); }, 0.95},
    };
}
