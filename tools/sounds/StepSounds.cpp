// Feet on different grounds: a heel, then a softer sole.
#include "Recipes.h"

namespace {

// One row describes one floor; a further row is enough to get four more recipes.
struct Ground {
    const char* name;
    double body;       ///< pitch of the floor itself
    double surface;    ///< pitch of what the shoe rubs on
    double hard;       ///< how much the heel clicks
    double loose;      ///< grains or blades that move
    double ring;       ///< how long it rings
    double level;
};
const Ground kGrounds[] = {
    {"concrete", 120, 1500, 0.7, 0.15, 0, 0.6}, {"tile", 170, 2500, 1, 0, 0.05, 0.6},   {"wood", 95, 750, 0.5, 0, 0.12, 0.65},
    {"grass", 90, 2300, 0.05, 0.8, 0, 0.5},     {"sand", 80, 1100, 0, 1, 0, 0.5},       {"metal", 210, 1900, 0.8, 0, 0.4, 0.55},
    {"carpet", 85, 480, 0.1, 0.1, 0, 0.45},     {"gravel", 110, 2700, 0.3, 1.2, 0, 0.55},
};

Sound Foot(const Ground& ground) {
    // One factor from 0.92 to 1.08 moves floor, shoe and ring together, so a step changes as a
    // whole.
    double vary = 1 + 0.08 * Random();
    Sound sound = Thud(0.09, ground.body * vary).Gain(0.7);
    sound.Add(Tick(0.025, ground.surface * vary, 1.2), 0, ground.hard);
    if (ground.loose > 0) {
        // Fourteen grains, each with its own pitch, scattered over the first 0.11 s.
        for (int i = 0; i < 14; ++i) sound.Add(Tick(0.02, ground.surface * (1 + 0.4 * Random()), 0.9), 0.055 * (1 + Random()), ground.loose * 0.35);
    }
    // Only metal, at 0.4, passes the 0.3 and rings brightly; tile and wood get a dull ring.
    if (ground.ring > 0) sound.Add(Bell(ground.ring, ground.body * 3.1 * vary, ground.ring > 0.3 ? 1 : 0.15), 0, 0.35);
    return sound;
}

}  // namespace

std::vector<Recipe> StepSounds() {
    std::vector<Recipe> recipes;
    for (const Ground& ground : kGrounds) {
        for (int i = 1; i <= 4; ++i) {
            // The four variants share the same code and differ only by what Random gives. The
            // lambda keeps its own copy of the row.
            recipes.push_back({std::string("steps/") + ground.name + "-" + std::to_string(i), [ground] {
                                   Sound sound = Foot(ground);
                                   // The sole is a second, newly drawn foot, 55 to 75 ms after the
                                   // heel and less than half as loud.
                                   return sound.Add(Foot(ground), 0.065 + 0.01 * Random(), 0.45);
                               }, ground.level});
        }
    }
    for (int i = 1; i <= 4; ++i) {
        recipes.push_back({"steps/water-" + std::to_string(i), [] {
                               Sound sound = Noise(0.24).Band({{0, 650}, {0.24, 1500 + 300 * Random()}}, 0.8).Shape(0.02, 0.3);
                               // Five drops that start between 0.03 and 0.23 s and slide up to
                               // 1100 Hz.
                               for (int drop = 0; drop < 5; ++drop) sound.Add(Sine(0.06, {{0, 500 + 200 * Random()}, {0.06, 1100}}).Shape(0.005, 0.08), 0.1 * (1.3 + Random()), 0.25);
                               return sound;
                           }, 0.55});
    }
    for (int i = 1; i <= 3; ++i) {
        recipes.push_back({"steps/dash-" + std::to_string(i), [i] {
                               // The middle pitch is 1450, 1600 or 1750. The 150. makes it a
                               // double, as the braces refuse an int here. The volume starts at
                               // 0.03, since a line can't pass through 0.
                               return Noise(0.3).Band({{0, 420}, {0.1, 1300 + 150. * i}, {0.3, 500}}, 1.1).Volume({{0, 0.03}, {0.08, 1}, {0.3, 0.01}});
                           }, 0.6});
    }
    for (int i = 1; i <= 2; ++i) {
        // The two rungs ring at 358 and 386 Hz.
        recipes.push_back({"steps/ladder-" + std::to_string(i), [i] { return Bell(0.25, 330 + 28 * i, 0.9).Add(Tick(0.03, 1300), 0, 0.8).Add(Thud(0.06, 140), 0, 0.6); }, 0.5});
    }
    return recipes;
}
