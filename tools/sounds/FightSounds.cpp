// Blows, voices and the things that go wrong in a fight: comic rather than cruel.
#include "Recipes.h"

namespace {

// The band climbs from low to high just past the middle and sinks to 1.3 times low, while the
// volume swells and dies, like something that passes by. With 0.3 s, 320 and 1500, the top comes
// at 0.165 s and the end is at 416.
Sound Swish(double seconds, double low, double high) {
    return Noise(seconds).Band({{0, low}, {seconds * 0.55, high}, {seconds, low * 1.3}}, 1.8).Volume({{0, 0.01}, {seconds * 0.5, 1}, {seconds, 0.01}});
}

// The pitch moves only the thud; the noise and the tick are the same for every punch. Warm comes
// last so that it works on the three together.
Sound Punch(double hertz) {
    return Thud(0.16, hertz).Add(Noise(0.07).Band(1000, 0.7).Shape(0.001, 0.08), 0, 1.1).Add(Tick(0.02, 2600), 0, 0.4).Warm(1.8);
}

/// "Uh!": short, from the belly.
Sound Grunt(double hertz, char vowel, double seconds = 0.24) {
    // Rises fast, then falls below its start: 150 goes from 165 to 202.5 and ends at 120. The
    // middle point stands at a fixed time, so seconds must be more than 0.05.
    return Voice(seconds, {{0, hertz * 1.1}, {0.05, hertz * 1.35}, {seconds, hertz * 0.8}}, vowel, 0.35).Shape(0.012, seconds * 1.5);
}

/// A high voice far away that trembles.
Sound Wail(double seconds, double hertz, char vowel) {
    // The times are fractions of the whole, so the curve keeps its form at any length. For 1.7 s
    // at 560 it climbs to 840 at 0.51 s and ends at 448.
    Line pitch{{0, hertz}, {seconds * 0.3, hertz * 1.5}, {seconds * 0.6, hertz * 1.3}, {seconds, hertz * 0.8}};
    return Voice(seconds, pitch, vowel, 0.25).Tremble(6, 0.45).Shape(seconds * 0.15, seconds * 2).FadeOut(0.15);
}

Sound Boom(double seconds) {
    Sound sound = Thud(seconds * 0.6, 48).Gain(1.2);
    // The noise outlasts the thud, which takes 0.6 of the time, and its filter closes from 3800 to
    // 130, so that the crack turns into a rumble.
    sound.Add(Noise(seconds).Low({{0, 3800}, {seconds * 0.3, 700}, {seconds, 130}}).Shape(0.002, seconds), 0, 1.1);
    return sound.Warm(1.6).Room(0.3, 1);
}

}  // namespace

std::vector<Recipe> FightSounds() {
    std::vector<Recipe> recipes = {
        {"fight/bat-swing", [] { return Swish(0.3, 320, 1500); }, 0.75},
        {"fight/bat-bonk", [] { return Bell(0.3, 540, 0.12).Add(Bell(0.25, 810, 0.1), 0, 0.5).Add(Thud(0.1, 170), 0, 0.9).Add(Tick(0.02, 2300), 0, 0.5).Room(0.1, 0.3); }, 0.9},
        {"fight/bat-block", [] { return Bell(0.18, 390, 0.15).Add(Thud(0.12, 130), 0).Add(Tick(0.03, 1500), 0, 0.9); }, 0.85},
        {"fight/bat-parry", [] { return Bell(0.9, 1320, 0.9).Add(Bell(0.7, 1980, 0.7), 0.01, 0.5).Add(Tick(0.03, 3000), 0, 0.8).Add(Swish(0.3, 900, 3500), 0.04, 0.35).Room(0.25, 0.8); }, 0.9},
        {"fight/player-dead", [] {
             Sound sound = Thud(0.3, 70);
             const double keys[] = {67, 63, 60, 55};
             // Four falling bells start at 0.12, 0.36, 0.6 and 0.84 s; the low triangle joins at
             // 0.85 s, just after the last of them.
             for (int i = 0; i < 4; ++i) sound.Add(Bell(1, Note(keys[i]), 0.25), 0.12 + 0.24 * i, 0.8);
             return sound.Add(Triangle(1.4, Note(43)).Shape(0.05, 1.8), 0.85, 0.5).Room(0.35, 1.4);
         }, 0.95},
        {"fight/npc-dead", [] { return Grunt(150, 'o', 0.4).Add(Thud(0.25, 80), 0.33).Add(Noise(0.12).Low(700).Shape(0.002, 0.15), 0.33, 0.6); }, 0.8},
        {"fight/explosion", [] { return Boom(1.7); }, 1.1},
        {"fight/bomb-planted", [] { return Tick(0.04, 1300).Add(Thud(0.12, 120), 0).Add(Sine(0.09, 1250).Shape(0.004).FadeOut(0.02), 0.2, 0.6).Add(Sine(0.09, 1250).Shape(0.004).FadeOut(0.02), 0.38, 0.6).Add(Sine(0.25, 1670).Shape(0.004).FadeOut(0.05), 0.56, 0.6); }, 0.8},

        // --- ghosts and thieves
        {"fight/genderuwo-roar", [] { return Voice(1.5, {{0, 62}, {0.4, 98}, {1.5, 55}}, 'o', 0.7).Tremble(19, 0.5).Shape(0.12, 2.2).Add(Noise(1.4).Low(420).Shape(0.15, 1.6), 0, 0.4).Warm(2).Room(0.35, 1.2); }, 0.9},
        {"fight/genderuwo-hit", [] { return Punch(70).Add(Voice(0.55, {{0, 120}, {0.15, 135}, {0.55, 65}}, 'o', 0.5).Shape(0.02, 0.9), 0.03).Room(0.25, 0.8); }, 0.85},
        {"fight/kunti-laugh", [] {
             Sound sound;
             for (int i = 0; i < 7; ++i) {
                 // Each cry is lower, later and softer than the one before: the seventh has 552
                 // Hz, starts at 1.14 s and keeps 0.46 of the volume. They last 0.2 s but come
                 // every 0.19 s, so they run into each other.
                 double hertz = 780 - 38 * i;
                 sound.Add(Voice(0.2, {{0, hertz}, {0.07, hertz * 1.18}, {0.2, hertz * 0.85}}, 'i', 0.25).Shape(0.03, 0.32), 0.19 * i, 1 - 0.09 * i);
             }
             return sound.Room(0.6, 1.8);
         }, 0.75},
        {"fight/kunti-scream", [] { return Wail(1.7, 560, 'a').Room(0.6, 1.7); }, 0.75},
        {"fight/kunti-hit", [] { return Punch(120).Gain(0.7).Add(Wail(0.7, 620, 'i'), 0.03).Room(0.5, 1.3); }, 0.8},
        {"fight/pocong-scare", [] {
             Sound sound;
             // The zero needs its point: a list of an int and a double would not compile here.
             for (double at : {0., 0.42}) sound.Add(Thud(0.14, 85), at, 0.7);
             return sound.Add(Voice(1.1, {{0, 130}, {0.6, 210}, {1.1, 120}}, 'u', 0.6).Tremble(7, 0.5).Shape(0.1, 1.6), 0.6).Room(0.5, 1.5);
         }, 0.8},
        {"fight/pocong-dead", [] { return Punch(95).Gain(0.8).Add(Voice(0.9, {{0, 230}, {0.9, 75}}, 'u', 0.5).Shape(0.03, 1.3), 0.04).Add(Thud(0.25, 65), 0.75).Room(0.45, 1.3); }, 0.8},
        {"fight/tuyul-hit", [] { return Punch(170).Gain(0.6).Add(Voice(0.35, {{0, 520}, {0.1, 820}, {0.35, 560}}, 'i', 0.15).Shape(0.015, 0.6), 0.02).Room(0.3, 0.9); }, 0.75},
        {"fight/thief-steal", [] {
             Sound sound = Swish(0.2, 700, 2400).Gain(0.7);
             for (int i = 0; i < 4; ++i) sound.Add(Bell(0.3, Note(92 + 2 * (i % 3)), 0.8), 0.12 + 0.05 * i, 0.5);
             // The point in 20. makes the pitch a double; an int computed from i would be a
             // narrowing that these braces do not allow.
             for (int i = 0; i < 3; ++i) sound.Add(Voice(0.1, {{0, 290 - 20. * i}, {0.1, 230}}, 'e', 0.2).Shape(0.01, 0.17), 0.42 + 0.13 * i, 0.7);
             return sound;
         }, 0.75},
        {"fight/kid-annoying", [] {
             // "Nya-nya-nya nya-nyaa."
             Sound sound;
             const double keys[] = {67, 64, 69, 67, 64};
             const double times[] = {0, 0.19, 0.38, 0.57, 0.86};
             for (int i = 0; i < 5; ++i) {
                 // Each note ends before the next time in the list, so the syllables stay apart:
                 // the fourth runs from 0.57 to 0.83 s, and the fifth starts at 0.86 s.
                 double length = i == 4 ? 0.42 : i == 3 ? 0.26 : 0.17;
                 sound.Add(Voice(length, Note(keys[i]), 'e', 0.08).Shape(0.03, length * 2.6), times[i]);
             }
             return sound.Room(0.1, 0.3);
         }, 0.65},

        // --- powers of the bosses
        {"fight/charge", [] { return Saw(1.2, {{0, 70}, {1.2, 280}}).Low({{0, 300}, {1.2, 2400}}).Tremble(13, 0.4).Volume({{0, 0.05}, {1.1, 1}, {1.2, 0.2}}).Room(0.2, 0.6); }, 0.7},
        {"fight/heavy", [] { return Grunt(92, 'o', 0.55).Volume({{0, 0.2}, {0.4, 1}, {0.55, 0.1}}).Add(Swish(0.5, 200, 900), 0.05, 0.35); }, 0.6},
        {"fight/slam", [] { return Boom(0.8).Add(Tick(0.05, 900), 0, 0.6); }, 0.95},
        {"fight/fireball", [] { return Noise(0.7).Low({{0, 500}, {0.15, 2300}, {0.7, 500}}).Volume({{0, 0.05}, {0.12, 1}, {0.7, 0.01}}).Add(Thud(0.25, 90), 0.02, 0.6); }, 0.75},
        {"fight/buff", [] {
             Sound sound;
             for (int i = 0; i < 5; ++i) sound.Add(Bell(0.6, Note(62 + 5 * i), 0.4), 0.06 * i, 0.7);
             return sound.Add(Sine(0.6, {{0, 180}, {0.6, 540}}).Tremble(14, 0.5).Shape(0.05, 0.9), 0, 0.5).Room(0.3, 0.9);
         }, 0.75},
        {"fight/stunned", [] {
             Sound sound;
             // Even turns ring key 91 and odd ones 88, while the volume sinks from 1 to 0.4.
             for (int i = 0; i < 6; ++i) sound.Add(Bell(0.3, Note(i % 2 ? 88 : 91), 0.3), 0.13 * i, 1 - 0.12 * i);
             return sound.Room(0.25, 0.7);
         }, 0.65},
    };
    // Heard again and again, so there are several of each.
    for (int i = 0; i < 4; ++i) {
        std::string number = "-" + std::to_string(i + 1);
        // i is captured by value because the recipe is made after the loop has ended. The four
        // thuds have 88, 99, 110 and 121 Hz.
        recipes.push_back({"fight/punch" + number, [i] { return Punch(88 + 11 * i); }, 0.9});
        recipes.push_back({"fight/swish" + number, [i] { return Swish(0.17 + 0.015 * i, 600 + 60 * i, 2200 + 250 * i); }, 0.6});
        // The kinds below come in three variants only, as each takes its vowel from a text of
        // three letters; index 3 would read the zero that ends it.
        if (i == 3) continue;
        recipes.push_back({"fight/hurt" + number, [i] { return Grunt(165 - 14 * i, "aoe"[i]); }, 0.7});
        recipes.push_back({"fight/player-hit" + number, [i] { return Punch(78 + 9 * i).Add(Grunt(150 - 8 * i, "oau"[i], 0.2), 0.02, 0.7); }, 0.9});
        recipes.push_back({"fight/thug-hit" + number, [i] { return Punch(84 + 8 * i).Add(Grunt(118 - 9 * i, "aoa"[i], 0.26), 0.03, 0.8); }, 0.85});
    }
    return recipes;
}
