// What is heard around the ring of the tide and its guests.
#include "Recipes.h"

std::vector<Recipe> ArenaSounds() {
    return {
        {"fight/gong", [] {
             Sound gong = Bell(3.2, 92, 2.6).Add(Bell(3, 138, 2), 0, 0.7).Add(Bell(2.6, 221, 1.4), 0.01, 0.45).Add(Bell(1.8, 347, 0.9), 0.02, 0.3);
             return gong.Add(Thud(0.2, 70), 0, 0.8).Tremble(4.5, 0.25).Room(0.5, 2);
         }, 1},
        {"fight/cluck", [] {
             Sound sound;
             for (int i = 0; i < 3; ++i) {
                 // The first two clucks take 0.09 s at 480 Hz, the third 0.3 s at 720 Hz. They
                 // start at 0, 0.15 and 0.3 s, so each short one is over before the next begins.
                 double hertz = i == 2 ? 720 : 480, seconds = i == 2 ? 0.3 : 0.09;
                 sound.Add(Voice(seconds, {{0, hertz}, {seconds * 0.4, hertz * 1.5}, {seconds, hertz * 0.9}}, 'a', 0.5).Shape(0.008, seconds * 1.4), 0.15 * i);
             }
             return sound;
         }, 0.8},
    };
}
