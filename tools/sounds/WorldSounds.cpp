// Doors, machines, water, animals, and what the hands do.
#include "Recipes.h"

namespace {

/// A hinge that complains.
Sound Creak(double seconds, double from, double to) {
    // The pitch climbs for the first 40% and then sinks a little below where it began. The fall is
    // longer than the sound, so the creak is still audible at its end and only Shape's own short
    // fade closes it.
    return Saw(seconds, {{0, from}, {seconds * 0.4, to}, {seconds, from * 0.9}}).Tremble(23, 0.8).Band(1100, 3).Shape(seconds * 0.2, seconds * 1.6);
}
// The thud comes 5 ms after the click, close enough to be heard as one event.
Sound Latch() { return Tick(0.03, 1700).Add(Thud(0.06, 180), 0.005, 0.6); }
Sound Slam(double hertz) { return Thud(0.22, hertz).Add(Noise(0.1).Low(900).Shape(0.001, 0.12), 0, 0.6); }

// The pitch slides up to 2.1 times its start, which is what makes a short sine sound like a drop
// of water.
Sound Drop(double hertz) { return Sine(0.07, {{0, hertz}, {0.07, hertz * 2.1}}).Shape(0.004, 0.1); }
// Here `depth` multiplies the pitch of the noise, so a larger value gives a brighter splash, not a
// deeper one.
Sound Splash(double seconds, double depth) {
    Sound sound = Noise(seconds).Band({{0, 900 * depth}, {seconds, 2200 * depth}}, 0.8).Shape(0.01, seconds * 1.1);
    sound.Add(Noise(seconds).Low(500).Shape(0.01, seconds * 0.6), 0, 0.6);
    // Nine drops between 500 and 1500 Hz, starting from 5% to 55% of the way through.
    for (int i = 0; i < 9; ++i) sound.Add(Drop(500 + 500 * (1 + Random())), seconds * 0.25 * (1.2 + Random()), 0.25);
    return sound;
}
Sound Stream(double seconds, double hertz) {
    Sound sound = Noise(seconds).Band(hertz, 0.7).Gain(0.5);
    // About 28 drops a second: 89 of them in 3.2 s. They start no later than 0.1 s before the end,
    // so a drop of 0.07 s fits and Add doesn't lengthen the sound.
    for (int i = 0; i < int(seconds * 28); ++i) sound.Add(Drop(450 + 500 * (1 + Random())), (seconds - 0.1) * 0.5 * (1 + Random()), 0.16);
    return sound;
}

/// A small motor that runs for ever.
Sound Engine(double seconds, double hertz) {
    // A saw with a narrow square an octave below it. Both filters follow the pitch, so a faster
    // engine also sounds brighter.
    Sound sound = Saw(seconds, hertz).Low(hertz * 9).Gain(0.6).Add(Square(seconds, hertz / 2, 0.25).Low(hertz * 5), 0, 0.5);
    sound.Add(Noise(seconds).Band(hertz * 14, 1).Tremble(hertz / 2, 0.9), 0, 0.35);
    // The slow shake is a quarter of the pitch, 11 Hz for an engine at 44. Warm comes last, so it
    // squeezes the whole mix together and not each layer by itself.
    return sound.Tremble(hertz / 4, 0.25).Low(2200).Warm(1.5);
}

Sound Crackle(double seconds, int perSecond, double hertz) {
    Sound sound(seconds);
    // The ticks last 15 ms and start at least 20 ms before the end, so the length stays as asked.
    // With 0.09 s and 160 a second there are 14 of them.
    for (int i = 0; i < int(seconds * perSecond); ++i) sound.Add(Tick(0.015, hertz * (1 + 0.5 * Random()), 1), (seconds - 0.02) * 0.5 * (1 + Random()), 0.3 + 0.4 * std::abs(Random()));
    return sound;
}

Sound Crickets(double seconds) {
    Sound sound(seconds);
    for (int insect = 0; insect < 4; ++insect) {
        // Each insect keeps its own pitch and its own pause of 0.35 to 0.75 s, so the four drift
        // against each other instead of chirping together.
        double hertz = 3900 + 500 * Random(), pause = 0.55 + 0.2 * Random();
        // Three chirps take 0.125 s in all, so stopping 0.2 s before the end keeps the last group
        // whole and the length unchanged.
        for (double at = 0.2 * (1 + Random()); at < seconds - 0.2; at += pause) {
            for (int i = 0; i < 3; ++i) sound.Add(Sine(0.035, hertz).Shape(0.01, 0.06), at + 0.045 * i, 0.12);
        }
    }
    return sound;
}

/// People who talk all at once, none of whom one understands.
Sound Murmur(double seconds) {
    Sound sound(seconds);
    const char vowels[] = "aeiou";
    for (int person = 0; person < 7; ++person) {
        // A voice's base pitch lies between 130 and 350 Hz; each syllable then strays from it by
        // up to 15%.
        const double pitch = 130 + 110 * (1 + Random());
        // The time moves on inside the body, by a length that is drawn anew for each syllable.
        for (double at = 0.4 * (1 + Random()); at < seconds - 0.5;) {
            const double syllable = 0.13 + 0.05 * Random(), hertz = pitch * (1 + 0.15 * Random());
            // The index runs from 0 to 4, as 2.4 * (1 + Random()) stays below 4.8, so the zero
            // that ends the string is never picked.
            sound.Add(Voice(syllable, {{0, hertz}, {syllable, hertz * 0.92}}, vowels[int(2.4 * (1 + Random()))], 0.4).Shape(0.03, 0.3), at, 0.12);
            // About one syllable in seven is followed by a long pause, as at the end of a
            // sentence; the others run on almost without a gap.
            at += syllable + (Random() > 0.7 ? 0.9 : 0.02);
        }
    }
    // The low-pass takes away what would make words clear. Room adds its 0.8 s to the length, so
    // Murmur(11) gives 11.8 s, and a Loop(3) after it leaves 8.8.
    return sound.Low(1800).Room(0.35, 0.8);
}

// The pitch jumps up by half within 30 ms and falls back more slowly.
Sound Cluck(double hertz) { return Voice(0.09, {{0, hertz}, {0.03, hertz * 1.5}, {0.09, hertz}}, 'o', 0.2).Shape(0.008, 0.14); }

}  // namespace

// Only builds the list: nothing is computed until a recipe's function is called. Sounds that go
// round either end in Loop, which blends the seam and shortens them, or set isLoop themselves
// where a beat has to keep its exact length.
std::vector<Recipe> WorldSounds() {
    return {
        // --- hands
        {"world/pickup", [] { return Noise(0.07).Band({{0, 700}, {0.07, 1800}}, 1.2).Shape(0.01, 0.1).Add(Bell(0.12, Note(79), 0.15), 0.03, 0.6); }, 0.65},
        {"world/place", [] { return Thud(0.14, 130).Add(Tick(0.05, 900), 0, 0.8).Add(Tick(0.03, 1500), 0.04, 0.3); }, 0.75},
        {"world/throw", [] { return Noise(0.26).Band({{0, 500}, {0.12, 1700}, {0.26, 600}}, 1.6).Volume({{0, 0.02}, {0.1, 1}, {0.26, 0.01}}); }, 0.65},
        {"world/paint", [] {
             Sound sound;
             // The second stroke starts at 0.24 s, 20 ms before the first one ends, and is a
             // little softer.
             for (int i = 0; i < 2; ++i) sound.Add(Noise(0.26).Band({{0, 1500}, {0.13, 2600}, {0.26, 1700}}, 0.9).Volume({{0, 0.05}, {0.1, 1}, {0.26, 0.02}}), 0.24 * i, 1 - 0.2 * i);
             return sound;
         }, 0.6},
        {"world/plank", [] { return Slam(150).Add(Tick(0.05, 700, 2), 0.01).Add(Slam(170), 0.17, 0.6).Room(0.12, 0.3); }, 0.8},
        {"world/eat", [] {
             Sound sound;
             // Both Adds go to the whole sound, so each needs the time of its bite. The 0. makes
             // the list all doubles; a plain 0 beside 0.17 wouldn't compile.
             for (double at : {0., 0.17, 0.33}) sound.Add(Crackle(0.09, 160, 1500), at).Add(Tick(0.05, 600), at, 0.4);
             return sound;
         }, 0.7},
        {"world/drink", [] {
             Sound sound;
             // Each gulp rises to twice its pitch and sinks again. The uneven starts keep the
             // three from sounding like a machine.
             for (double at : {0., 0.2, 0.41}) sound.Add(Sine(0.1, {{0, 210}, {0.05, 420}, {0.1, 260}}).Shape(0.015, 0.16), at);
             return sound;
         }, 0.6},
        {"world/scissors", [] { return Noise(0.07).Band({{0, 3200}, {0.07, 5200}}, 2).Shape(0.01, 0.12).Add(Tick(0.03, 4200, 3), 0.08).Add(Bell(0.15, 3700, 0.7), 0.08, 0.15); }, 0.6},
        {"world/sweep", [] { return Noise(0.4).Band({{0, 1800}, {0.2, 3200}, {0.4, 2200}}, 0.7).Volume({{0, 0.02}, {0.15, 1}, {0.4, 0.01}}); }, 0.55},
        {"world/wrench", [] {
             Sound sound;
             // The inner Add gives the click its ring, and the outer one then places the pair, one
             // every 42 ms.
             for (int i = 0; i < 4; ++i) sound.Add(Tick(0.02, 2900, 2).Add(Bell(0.06, 1900, 0.7), 0, 0.3), 0.042 * i);
             return sound;
         }, 0.65},
        {"world/hammer", [] { return Thud(0.08, 220).Add(Bell(0.25, 1450, 0.8), 0, 0.5).Add(Tick(0.03, 2500), 0, 0.8); }, 0.75},
        {"world/dumbbell", [] { return Bell(0.35, 620, 1).Add(Thud(0.12, 110), 0).Add(Tick(0.03, 2000), 0, 0.6).Room(0.15, 0.35); }, 0.75},
        {"world/watering", [] { return Stream(3.2, 3200).Loop(); }, 0.55, 1},

        // --- doors, boxes, machines
        {"world/door-open", [] { return Latch().Add(Creak(0.45, 75, 130), 0.07, 0.5).Room(0.12, 0.35); }, 0.65},
        {"world/door-locked", [] { return Latch().Add(Latch(), 0.1, 0.9).Add(Latch(), 0.24, 0.7); }, 0.65},
        {"world/sliding-door", [] { return Noise(0.55).Band(650, 1).Tremble(31, 0.5).Volume({{0, 0.05}, {0.1, 1}, {0.5, 0.6}, {0.55, 0.05}}).Add(Slam(140), 0.5, 0.9); }, 0.65},
        {"world/shutter", [] {
             Sound sound;
             // Fourteen slats, each 40 Hz above the one before, from 700 up to 1220 Hz. The last
             // starts at 0.715 s, just ahead of the slam at 0.8.
             for (int i = 0; i < 14; ++i) sound.Add(Bell(0.12, 700 + 40 * i, 1).Add(Tick(0.03, 1600), 0, 0.9), 0.055 * i, 0.5);
             return sound.Add(Slam(120), 0.8).Room(0.2, 0.5);
         }, 0.7},
        {"world/chest", [] { return Latch().Add(Creak(0.35, 95, 170), 0.06, 0.5).Add(Thud(0.12, 120), 0.4, 0.7).Room(0.15, 0.4); }, 0.7},
        {"world/fridge", [] { return Tick(0.06, 500, 0.8).Add(Thud(0.1, 90), 0).Add(Bell(0.2, 2500, 0.6), 0.1, 0.12).Add(Bell(0.2, 2900, 0.6), 0.15, 0.1); }, 0.65},
        {"world/switch", [] { return Tick(0.02, 2400).Add(Tick(0.025, 1500), 0.025, 0.9); }, 0.6},
        {"world/beep", [] { return Sine(0.11, 1180).Shape(0.004, 0).FadeOut(0.02).Add(Sine(0.11, 2360).Shape(0.004), 0, 0.15); }, 0.5},
        {"world/machine-button", [] { return Thud(0.05, 300).Add(Sine(0.08, 880).Shape(0.004, 0.2), 0.05, 0.5); }, 0.6},
        {"world/hacking", [] {
             Sound sound(3);
             // The length is already a whole number of beats, so the flag is set by hand; Loop
             // would cut off half a second and break the rhythm.
             sound.isLoop = true;
             const double keys[] = {72, 75, 79, 82, 84, 87};
             // The index runs from 0 to 5, one for each key. The last note starts at 2.9 s and
             // ends at 2.96, within the three seconds.
             for (int i = 0; i < 30; ++i) sound.Add(Square(0.06, Note(keys[int(2.99 * (1 + Random()))]), 0.25).Low(2600).Shape(0.004, 0.12), 0.1 * i, 0.4);
             return sound;
         }, 0.45, 1},
        {"world/lights-out", [] { return Thud(0.25, 80).Add(Tick(0.04, 1300), 0).Add(Saw(0.9, {{0, 110}, {0.9, 32}}).Low(900).Shape(0.01, 1.1), 0.03, 0.6).Room(0.25, 0.8); }, 0.85},
        {"world/circuit", [] { return Crackle(0.4, 90, 3600).Add(Square(0.3, 100, 0.2).Band(2600, 1).Shape(0.005, 0.4), 0, 0.5).Add(Bell(0.3, 900, 0.9), 0.3, 0.4).Add(Thud(0.1, 160), 0.3); }, 0.7},
        {"world/no-internet", [] { return Sine(0.16, 620).Shape(0.01).FadeOut(0.03).Add(Sine(0.16, 490).Shape(0.01).FadeOut(0.03), 0.2).Add(Sine(0.3, 370).Shape(0.01, 0.6), 0.4).Add(Crackle(0.3, 60, 3000), 0, 0.25); }, 0.65},
        {"world/repair", [] {
             Sound sound(3);
             sound.isLoop = true;
             // The ratchet turns first, then come three hammer blows, then a longer and slightly
             // lower ratchet. It ends near 2.44 s, and the silence up to 3 s is the pause before
             // the next round.
             for (int i = 0; i < 4; ++i) sound.Add(Tick(0.02, 2900, 2).Add(Bell(0.06, 1900, 0.7), 0, 0.3), 0.15 + 0.055 * i);
             for (double at : {0.8, 1.15, 1.5}) sound.Add(Thud(0.08, 220).Add(Bell(0.25, 1450, 0.8), 0, 0.5), at, 0.9);
             for (int i = 0; i < 6; ++i) sound.Add(Tick(0.02, 2700, 2).Add(Bell(0.06, 1800, 0.7), 0, 0.3), 2.1 + 0.055 * i);
             return sound;
         }, 0.6, 1},
        {"world/frying", [] { return Noise(3).Band(4200, 0.6).Gain(0.35).Add(Crackle(3, 55, 3800), 0, 0.8).Loop(); }, 0.45, 1},
        {"world/pot", [] {
             Sound sound = Noise(3.4).Low(350).Gain(0.5);
             // Forty bubbles that start anywhere up to 3.2 s and last 0.09, so they fit into the
             // 3.4 s of noise below them.
             for (int i = 0; i < 40; ++i) sound.Add(Sine(0.09, {{0, 160 + 80 * Random()}, {0.09, 420 + 120 * Random()}}).Shape(0.01, 0.12), 1.6 * (1 + Random()), 0.4);
             // The blend takes half a second, which leaves 2.9 s.
             return sound.Loop();
         }, 0.55, 1},
        {"world/fire", [] { return Noise(3.5).Low({{0, 420}, {1.7, 650}, {3.5, 420}}).Gain(0.9).Add(Crackle(3.5, 22, 2300), 0, 0.9).Loop(); }, 0.6, 1},
        {"world/ticking", [] {
             Sound sound(2);
             sound.isLoop = true;
             // High and low take turns. Four beats of half a second fill the two seconds exactly,
             // so the next round starts on the beat.
             for (int i = 0; i < 4; ++i) sound.Add(Tick(0.03, i % 2 ? 2100 : 2700, 3).Add(Bell(0.08, i % 2 ? 1500 : 1900, 0.5), 0, 0.3), 0.5 * i);
             return sound;
         }, 0.65, 1},

        // --- riding
        {"world/engine-idle", [] { return Engine(2.6, 44).Loop(0.6); }, 0.22, 1},
        {"world/engine-ride", [] { return Engine(2.6, 92).Loop(0.6); }, 0.3, 1},
        {"world/ride-on", [] { return Tick(0.05, 700).Add(Thud(0.1, 120), 0).Add(Engine(0.7, 44).Volume({{0, 0.1}, {0.15, 1}, {0.7, 0.3}}).FadeOut(0.15), 0.15, 0.9); }, 0.7},
        {"world/ride-off", [] { return Engine(0.35, 44).FadeOut(0.3).Gain(0.8).Add(Tick(0.05, 900), 0.33).Add(Thud(0.12, 110), 0.36, 0.9); }, 0.7},
        {"world/fuel", [] { return Tick(0.04, 1300).Add(Stream(1.1, 900).FadeOut(0.2), 0.08, 0.8).Add(Bell(0.3, Note(84), 0.5), 1.15, 0.5).Add(Tick(0.04, 1000), 1.13); }, 0.7},
        {"world/horn", [] { return Square(0.35, 415, 0.4).Add(Square(0.35, 523, 0.4)).Low(2400).Shape(0.01).FadeOut(0.05); }, 0.6},

        // --- water and weather
        {"world/splash", [] { return Splash(0.7, 1); }, 0.8},
        {"world/splash-small", [] { return Splash(0.3, 1.3); }, 0.55},
        {"world/dive-in", [] { return Splash(0.5, 0.8).Add(Noise(0.9).Low({{0, 1200}, {0.9, 180}}).Shape(0.05, 1.1), 0.1, 0.9); }, 0.75},
        {"world/dive-out", [] { return Splash(0.45, 1.2).Add(Voice(0.4, {{0, 200}, {0.4, 260}}, 'a', 3).High(900).Shape(0.12, 0.7), 0.12, 0.25); }, 0.7},
        {"world/underwater", [] {
             // The pitch comes back to the 220 it started from, so both ends of the loop have the
             // same colour when they are blended.
             Sound sound = Noise(4.5).Low({{0, 220}, {2.2, 360}, {4.5, 220}}, 1).Gain(1.2);
             for (int i = 0; i < 22; ++i) sound.Add(Sine(0.12, {{0, 240 + 90 * Random()}, {0.12, 620 + 200 * Random()}}).Shape(0.02, 0.18), 2.1 * (1 + Random()), 0.12);
             // Leaves 3.7 s; the longer blend hides the seam of such a slow sound better.
             return sound.Loop(0.8);
         }, 0.55, 1},
        {"world/wash-hands", [] { return Stream(3, 2400).Loop(); }, 0.55, 1},
        {"world/flush", [] { return Noise(2.3).Band({{0, 700}, {0.6, 1600}, {1.6, 700}, {2.3, 300}}, 0.7).Volume({{0, 0.1}, {0.25, 1}, {1.5, 0.7}, {2.3, 0.01}}).Add(Thud(0.1, 130), 0, 0.5); }, 0.6, 1},
        {"world/market", [] { return Murmur(11).Loop(3); }, 0.35, 1},
        {"world/night", [] { return Crickets(6); }, 0.3, 0},

        // --- fishing, balls, cards
        {"world/reel", [] {
             Sound sound(1.6);
             sound.isLoop = true;
             // Forty ticks, the last at about 1.56 s. The bound lies just under 1.6 so that
             // rounding in the added-up time can't let in one more, which would lengthen the loop.
             for (double at = 0; at < 1.59; at += 0.04) sound.Add(Tick(0.015, 3100, 2), at);
             return sound;
         }, 0.5, 1},
        {"world/fish-bite", [] { return Splash(0.3, 1.1).Add(Bell(0.4, Note(88), 0.4), 0.05, 0.6).Add(Bell(0.4, Note(88), 0.4), 0.17, 0.6); }, 0.75},
        {"world/lure", [] { return Drop(420).Add(Splash(0.22, 1.4), 0.02, 0.6); }, 0.55},
        {"world/ball-bounce", [] { return Thud(0.16, 95).Add(Tick(0.03, 600), 0, 0.5).Add(Sine(0.1, 420).Shape(0.002, 0.1), 0, 0.15).Room(0.15, 0.4); }, 0.75},
        {"world/basket", [] { return Noise(0.3).Band({{0, 3500}, {0.3, 1700}}, 0.9).Shape(0.02, 0.4).Add(Bell(0.2, 500, 0.8), 0, 0.2); }, 0.65},

        // --- animals
        {"world/chicken", [] { return Cluck(330).Add(Cluck(350), 0.14).Add(Cluck(340), 0.28).Add(Voice(0.3, {{0, 360}, {0.1, 640}, {0.3, 430}}, 'a', 0.2).Shape(0.02, 0.5), 0.42); }, 0.65},
        {"world/bruntel-eat", [] {
             Sound sound;
             // The clucks alternate between 190 and 205 Hz. Each mouthful lasts about 0.09 s,
             // which leaves a short gap before the next.
             for (int i = 0; i < 5; ++i) sound.Add(Crackle(0.08, 170, 1200).Add(Cluck(190 + 15 * (i % 2)), 0, 0.5), 0.17 * i);
             return sound;
         }, 0.7},
        {"world/bruntel-fall", [] { return Sine(0.5, {{0, 1300}, {0.5, 320}}).Shape(0.03, 0).FadeOut(0.06).Gain(0.4).Add(Thud(0.3, 75), 0.5).Add(Cluck(260), 0.55, 0.7).Room(0.12, 0.35); }, 0.75},

        // --- magic
        {"world/poof", [] { return Noise(0.4).Band({{0, 1900}, {0.4, 450}}, 0.7).Shape(0.01, 0.5).Add(Thud(0.15, 110), 0, 0.6); }, 0.7},
        {"world/ninja-poof", [] { return Bell(0.3, 2700, 0.7).Gain(0.3).Add(Noise(0.45).Band({{0, 2600}, {0.45, 500}}, 0.7).Shape(0.01, 0.55), 0.05).Add(Thud(0.15, 120), 0.05, 0.6); }, 0.7},
        {"world/teleport", [] { return Sine(0.6, {{0, 260}, {0.6, 1560}}).Tremble(17, 0.6).Shape(0.05, 1).Gain(0.6).Add(Bell(0.9, Note(86), 0.4), 0.45, 0.7).Add(Bell(0.9, Note(93), 0.4), 0.53, 0.5).Room(0.35, 1); }, 0.75},
    };
}
