// A small workshop for sounds: generators, and steps that change what they made.
//
//     Sound coin = Bell(0.6, 1400).Add(Bell(0.5, 2100), 0.07).Room(0.2);
#pragma once

#include <cstdint>
#include <string>
#include <vector>

constexpr int kRate = 44100;  ///< samples a second

/// A value that moves in time: pairs of second and value, with even steps in pitch between them.
struct Line {
    struct Point {
        double time, value;
    };
    std::vector<Point> points;
    Line(double constant) : points{{0, constant}} {}
    Line(std::initializer_list<Point> list) : points(list) {}
    double At(double time) const;
};

class Sound {
  public:
    std::vector<float> samples;
    bool isLoop = false;  ///< played round and round: its silence belongs to it
    Sound() = default;
    explicit Sound(double seconds) : samples(size_t(seconds * kRate)) {}
    double Length() const { return double(samples.size()) / kRate; }

    /// Mixes another in at a time, growing as needed.
    Sound& Add(const Sound& other, double at = 0, double gain = 1);
    Sound& Gain(double factor);
    /// Rises in so many seconds and dies away by a factor of 1000 in `fall` (0: stays up, with a soft end).
    Sound& Shape(double rise, double fall = 0);
    Sound& FadeOut(double seconds);
    /// Louder and softer with the line's value (0..1, not below 0.001).
    Sound& Volume(const Line& line);
    Sound& Low(const Line& hertz, double peak = 0.7);   ///< lets what lies below pass
    Sound& High(const Line& hertz, double peak = 0.7);  ///< above
    Sound& Band(const Line& hertz, double narrow = 2);  ///< around
    Sound& Warm(double drive);                          ///< gentle overload
    Sound& Tremble(double hertz, double depth);
    /// A small room: how much of it is heard, and how long it rings.
    Sound& Room(double amount, double seconds = 0.7);
    Sound& Echo(double delay, double amount);
    /// Makes the end flow into the beginning; costs the given seconds of length.
    Sound& Loop(double seconds = 0.5);
    /// Ends it where nothing more can be heard.
    Sound& CutEnd();
    double Peak() const;
    /// The loudest 50 ms, as the ear weighs it.
    double Loudness() const;
    double Average() const;  ///< the same over the whole length

  private:
    enum class Pass { Low, High, Band };
    Sound& Filter(Pass pass, const Line& hertz, double q);
};

/// Moves the beginning of a circle of sound back to the quietest moment within so many seconds: packing
/// would turn a loud seam into a click.
void BeginQuietly(std::vector<Sound*> channels, double within);

/// The same noise each time a sound is made.
void SeedNoise(uint32_t seed);
double Random();  ///< -1..1

Sound Sine(double seconds, const Line& hertz);
Sound Triangle(double seconds, const Line& hertz);
Sound Square(double seconds, const Line& hertz, double width = 0.5);
Sound Saw(double seconds, const Line& hertz);
Sound Noise(double seconds);
/// A struck bar or bell: `metal` from 0 (soft wooden bar) to 1 (bright bell).
Sound Bell(double seconds, double hertz, double metal = 0.5);
/// A plucked string: `bright` from 0 to 1.
Sound Pluck(double seconds, double hertz, double bright = 0.5);
/// Something like a throat: vowel one of a e i o u.
Sound Voice(double seconds, const Line& hertz, char vowel, double breath = 0.1);
/// A dull knock whose pitch falls.
Sound Thud(double seconds, double hertz);
/// Short noise around a pitch: clicks, steps, brushes.
Sound Tick(double seconds, double hertz, double narrow = 1.5);
