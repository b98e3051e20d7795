/*
 * Makes and reshapes sounds as vectors of float samples, kRate to the second. A generator returns
 * a new Sound; the steps change a sound in place and return it, so calls chain and their order is
 * audible. Pitches and volumes come in as lines that are read again while the sound goes on. Noise
 * comes from one shared generator state, so a seed gives the same sound again only if the same
 * draws follow it in the same order.
 */
#include "Sound.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr double kTurn = 2 * 3.14159265358979;
uint32_t noiseState = 1;
}  // namespace

// Seed 0 gives the state 12345, so it doesn't park the generator at zero, a state that the shifts
// and xors in Random can't leave.
void SeedNoise(uint32_t seed) { noiseState = seed * 2654435761u + 12345u; }
double Random() {
    noiseState ^= noiseState << 13;
    noiseState ^= noiseState >> 17;
    noiseState ^= noiseState << 5;
    // The largest state gives a little less than 1, never 1 itself, so callers can turn 1 +
    // Random() into an array index.
    return double(noiseState) / 2147483648.0 - 1;
}

// Needs at least one point, and the points in order of time. Before the first and after the last
// the value stands still.
double Line::At(double time) const {
    if (time <= points.front().time) return points.front().value;
    for (size_t i = 1; i < points.size(); ++i) {
        const Point &a = points[i - 1], &b = points[i];
        // Equal times give equal ratios: from 100 to 400, half way is 100 * 4^0.5 = 200. So no
        // value may be zero, and neighbours need the same sign.
        if (time < b.time) return a.value * std::pow(b.value / a.value, (time - a.time) / (b.time - a.time));
    }
    return points.back().value;
}

// A negative time counts as 0. Only samples are mixed: the other's isLoop is not taken over.
Sound& Sound::Add(const Sound& other, double at, double gain) {
    size_t start = size_t(std::max(at, 0.) * kRate);
    if (samples.size() < start + other.samples.size()) samples.resize(start + other.samples.size());
    for (size_t i = 0; i < other.samples.size(); ++i) samples[start + i] += float(other.samples[i] * gain);
    return *this;
}

Sound& Sound::Gain(double factor) {
    for (float& s : samples) s *= float(factor);
    return *this;
}

Sound& Sound::Shape(double rise, double fall) {
    for (size_t i = 0; i < samples.size(); ++i) {
        double t = double(i) / kRate;
        // The rise is half a cosine wave, from 0 to 1 without a corner. With rise 0.01 and fall
        // 0.1, the level at 0.06 s is 0.001^0.5, about 0.03. A rise of 0 skips the first branch
        // and so its division.
        double level = t < rise ? 0.5 - 0.5 * std::cos(t / rise * kTurn / 2) : fall > 0 ? std::pow(0.001, (t - rise) / fall) : 1;
        samples[i] *= float(level);
    }
    return FadeOut(std::min(0.01, Length() / 4));
}

Sound& Sound::FadeOut(double seconds) {
    size_t count = std::min(samples.size(), size_t(seconds * kRate));
    // Counts back from the end: the last sample is multiplied by 0, the ones before it by a little
    // more each.
    for (size_t i = 0; i < count; ++i) samples[samples.size() - 1 - i] *= float(i) / float(count);
    return *this;
}

Sound& Sound::Volume(const Line& line) {
    for (size_t i = 0; i < samples.size(); ++i) samples[i] *= float(line.At(double(i) / kRate));
    return *this;
}

Sound& Sound::Filter(Pass pass, const Line& hertz, double q) {
    // A state-variable filter: its pitch can move without clicks.
    double band = 0, low = 0, g = 0, a1 = 0;
    // A larger q means less damping: a sharper peak for Low and High, a narrower band for Band.
    double k = 1 / q;
    for (size_t i = 0; i < samples.size(); ++i) {
        // The tangent is costly, so the pitch is read only every 32 samples, about 0.7 ms.
        if (i % 32 == 0) {
            // The tangent runs off to infinity at half the sample rate, hence the upper limit of
            // 0.45 of it.
            g = std::tan(kTurn / 2 * std::clamp(hertz.At(double(i) / kRate), 10., kRate * 0.45) / kRate);
            a1 = 1 / (1 + g * (g + k));
        }
        double in = samples[i];
        double high = (in - (g + k) * band - low) * a1;
        double newBand = g * high + band;
        double newLow = g * newBand + low;
        band = g * high + newBand;
        low = g * newBand + newLow;
        // The band output peaks at q, so the factor k brings its middle back to a gain of 1.
        samples[i] = float(pass == Pass::Low ? newLow : pass == Pass::High ? high : newBand * k);
    }
    return *this;
}
Sound& Sound::Low(const Line& hertz, double peak) { return Filter(Pass::Low, hertz, peak); }
Sound& Sound::High(const Line& hertz, double peak) { return Filter(Pass::High, hertz, peak); }
Sound& Sound::Band(const Line& hertz, double narrow) { return Filter(Pass::Band, hertz, narrow); }

Sound& Sound::Warm(double drive) {
    // Dividing by tanh(drive) keeps a full sample of 1 at 1 while softer ones grow. The drive must
    // not be 0.
    for (float& s : samples) s = float(std::tanh(s * drive) / std::tanh(drive));
    return *this;
}

Sound& Sound::Tremble(double hertz, double depth) {
    for (size_t i = 0; i < samples.size(); ++i) samples[i] *= float(1 - depth * (0.5 + 0.5 * std::sin(kTurn * hertz * double(i) / kRate)));
    return *this;
}

Sound& Sound::Room(double amount, double seconds) {
    // Four combs of unlike length, then two all-passes that blur them.
    std::vector<float> wet(samples.size() + size_t(seconds * kRate));
    for (double delay : {0.0297, 0.0371, 0.0411, 0.0437}) {
        size_t length = size_t(delay * kRate);
        // What goes round a comb loses a factor of 1000 in `seconds`, whatever its length: with
        // 0.7 s, the 0.0297 s comb keeps about 0.746 each time.
        double back = std::pow(0.001, delay / seconds), dark = 0;
        std::vector<double> line(length);
        for (size_t i = 0; i < wet.size(); ++i) {
            double out = line[i % length];
            // A low-pass inside the loop, so high tones die sooner than low ones, as they do
            // between real walls.
            dark += 0.45 * (out - dark);
            line[i % length] = (i < samples.size() ? samples[i] : 0) + dark * back;
            wet[i] += float(out * 0.25);
        }
    }
    for (double delay : {0.005, 0.0017}) {
        size_t length = size_t(delay * kRate);
        std::vector<double> line(length);
        for (size_t i = 0; i < wet.size(); ++i) {
            // The slot is read before it is overwritten, so what comes out is exactly `length`
            // samples old.
            double stored = line[i % length], in = wet[i] + 0.6 * stored;
            line[i % length] = in;
            wet[i] = float(stored - 0.6 * in);
        }
    }
    // The sound grows by the whole ring time here, which callers must count in its length.
    samples.resize(wet.size());
    for (size_t i = 0; i < wet.size(); ++i) samples[i] += float(wet[i] * amount);
    return FadeOut(std::min(0.2, seconds / 2));
}

Sound& Sound::Echo(double delay, double amount) {
    // A copy, because Add would otherwise grow the very samples it is reading.
    Sound dry = *this;
    for (int i = 1; i <= 3; ++i) Add(dry, delay * i, std::pow(amount, i));
    return *this;
}

Sound& Sound::Loop(double seconds) {
    // At most half the sound is blended, so the piece taken from the end never overlaps the piece
    // it is mixed into.
    size_t blend = std::min(size_t(seconds * kRate), samples.size() / 2);
    size_t left = samples.size() - blend;
    for (size_t i = 0; i < blend; ++i) {
        double share = double(i) / double(blend);
        // The new first sample is the one that used to follow the new last one, so the seam runs
        // on. Square roots keep the power even where two unrelated noises cross.
        samples[i] = float(samples[i] * std::sqrt(share) + samples[left + i] * std::sqrt(1 - share));
    }
    samples.resize(left);
    BeginQuietly({this}, Length());
    isLoop = true;
    return *this;
}

// Looks for the last sample of at least 0.4% of the peak and leaves 40 ms after it for the fade. A
// silent sound has a floor of 0, which no sample is below, and stays as it is.
Sound& Sound::CutEnd() {
    constexpr double kInaudible = 0.004, kFade = 0.04;  // of the peak; seconds
    double floor = Peak() * kInaudible;
    size_t end = samples.size();
    while (end > 0 && std::abs(samples[end - 1]) < floor) --end;
    end += size_t(kFade * kRate);
    if (end >= samples.size()) return *this;
    samples.resize(end);
    return FadeOut(kFade);
}

void BeginQuietly(std::vector<Sound*> channels, double within) {
    // The first channel sets the length for all, so the channels must have equally many samples.
    const size_t length = channels[0]->samples.size(), around = 40;
    size_t best = 0;
    double least = 1e9;
    for (size_t back = 0; back < std::min(length - around, size_t(within * kRate)); ++back) {
        size_t at = length - back;
        double loud = 0;
        for (const Sound* channel : channels) {
            // Adds up every fourth sample from 20 before the candidate to 16 after it, wrapping
            // round the ends of the circle.
            for (size_t i = 0; i < around; i += 4) loud += std::abs(channel->samples[(at + i + length - around / 2) % length]);
        }
        if (loud >= least) continue;
        least = loud;
        best = back;
    }
    // All channels turn by the same amount, or left and right would drift apart. With best at 441,
    // the last 10 ms become the first.
    for (Sound* channel : channels) std::rotate(channel->samples.begin(), channel->samples.end() - long(best), channel->samples.end());
}

double Sound::Peak() const {
    float peak = 0;
    for (float s : samples) peak = std::max(peak, std::abs(s));
    return peak;
}

// Measures a filtered copy, so the sound itself stays unchanged. A sound shorter than the window
// is still divided by the whole window, and so counts as softer.
double Sound::Loudness() const {
    Sound heard = *this;
    heard.High(200, 0.6).Low(7000, 0.6);
    size_t window = kRate / 20;
    double loudest = 0, sum = 0;
    for (size_t i = 0; i < heard.samples.size(); ++i) {
        sum += double(heard.samples[i]) * heard.samples[i];
        // Sliding the sum along, one square in and one out, saves adding up 2205 squares for each
        // sample.
        if (i >= window) sum -= double(heard.samples[i - window]) * heard.samples[i - window];
        loudest = std::max(loudest, sum);
    }
    return std::sqrt(loudest / double(window));
}

// Silence counts too, so a long quiet tail lowers the result. Needs at least one sample.
double Sound::Average() const {
    Sound heard = *this;
    heard.High(200, 0.6).Low(7000, 0.6);
    double sum = 0;
    for (float s : heard.samples) sum += double(s) * s;
    return std::sqrt(sum / double(heard.samples.size()));
}

// --- generators

namespace {
/// One sample for each step of a phase (in turns) that follows the pitch.
template <class Wave>
Sound Wavy(double seconds, const Line& hertz, Wave wave) {
    Sound sound(seconds);
    double phase = 0, step = 0;
    for (size_t i = 0; i < sound.samples.size(); ++i) {
        if (i % 16 == 0) step = hertz.At(double(i) / kRate) / kRate;
        sound.samples[i] = float(wave(phase, step));
        // Adding up steps, instead of multiplying time by pitch, keeps the wave unbroken when the
        // pitch moves.
        phase += step;
        phase -= std::floor(phase);
    }
    return sound;
}
/// Rounds a jump of the wave so that it doesn't ring at false pitches.
double Rounded(double phase, double step) {
    // At 441 Hz the step is 0.01. A phase of 0.005 gives t = 0.5 and -0.25, which lifts the saw
    // from -0.99 to -0.74; the last step before the jump is pulled down likewise.
    if (phase < step) {
        double t = phase / step;
        return t + t - t * t - 1;
    }
    if (phase > 1 - step) {
        double t = (phase - 1) / step;
        return t * t + t + t + 1;
    }
    return 0;
}
}  // namespace

Sound Sine(double seconds, const Line& hertz) {
    return Wavy(seconds, hertz, [](double phase, double) { return std::sin(kTurn * phase); });
}
Sound Triangle(double seconds, const Line& hertz) {
    return Wavy(seconds, hertz, [](double phase, double) { return 1 - 4 * std::abs(phase - 0.5); });
}
Sound Saw(double seconds, const Line& hertz) {
    return Wavy(seconds, hertz, [](double phase, double step) { return 2 * phase - 1 - Rounded(phase, step); });
}
Sound Square(double seconds, const Line& hertz, double width) {
    return Wavy(seconds, hertz, [width](double phase, double step) {
        // Moves the falling edge to phase 0, where Rounded expects a jump; it falls where the
        // other rises, hence the minus.
        double later = phase + 1 - width;
        return (phase < width ? 1 : -1) + Rounded(phase, step) - Rounded(later - std::floor(later), step);
    });
}
Sound Noise(double seconds) {
    Sound sound(seconds);
    for (float& s : sound.samples) s = float(Random());
    return sound;
}

Sound Bell(double seconds, double hertz, double metal) {
    // The overtones of a free bar, which the ear hears as struck metal.
    struct Partial {
        double ratio, level, life;
    };
    const Partial partials[] = {{1, 1, 1}, {2.005, 0.25 * metal, 0.7}, {2.76, 0.45 * metal, 0.4}, {5.4, 0.3 * metal, 0.2}, {8.93, 0.16 * metal * metal, 0.1}};
    Sound sound(seconds);
    for (const Partial& p : partials) {
        // Leaves out overtones too high or too faint to matter. With metal 0 only the first is
        // left.
        if (hertz * p.ratio > 15000 || p.level < 0.01) continue;
        sound.Add(Sine(seconds, hertz * p.ratio).Shape(0.002, seconds * 1.1 * p.life), 0, p.level * 0.6);
    }
    return sound;
}

Sound Pluck(double seconds, double hertz, double bright) {
    Sound sound(seconds);
    // At 440 Hz this is 99.73 samples: length 99 and rest 0.73.
    double exact = kRate / hertz - 0.5;  // the averaging below delays by half a sample
    size_t length = size_t(exact);
    double rest = exact - double(length);
    std::vector<double> string(length + 1);
    double smooth = 0, mean = 0;
    for (double& s : string) {
        smooth += (0.15 + 0.8 * bright) * (Random() - smooth);
        s = smooth;
        mean += s / double(string.size());
    }
    // The averaging lets a constant offset pass untouched, so it would hang on under the tone.
    for (double& s : string) s -= mean;
    // Higher strings die sooner by themselves; this evens it out a little.
    double keep = std::pow(0.001, 1 / (hertz * seconds * 1.2));
    size_t at = 0;
    double before = 0, previous = 0;
    for (float& s : sound.samples) {
        size_t next = (at + 1) % string.size();
        // The slot at `next` is `length` samples old and the one at `at` is one older; mixing them
        // gives the fraction of a sample that keeps the string in tune.
        double tuned = string[next] * (1 - rest) + string[at] * rest;
        double out = 0.5 * (tuned + before);
        before = tuned;
        string[at] = out * keep;
        s = float(out * 0.7 + 0.3 * previous);
        previous = out;
        at = next;
    }
    double peak = sound.Peak();
    if (peak > 0) sound.Gain(0.8 / peak);
    return sound.FadeOut(0.02);
}

Sound Voice(double seconds, const Line& hertz, char vowel, double breath) {
    struct Formants {
        char vowel;
        double first, second, third;
    };
    static const Formants all[] = {{'a', 750, 1200, 2600}, {'e', 480, 1850, 2500}, {'i', 300, 2250, 3000}, {'o', 450, 830, 2500}, {'u', 320, 700, 2400}};
    // An unknown vowel sounds as 'a'.
    Formants f = all[0];
    for (const Formants& one : all) {
        if (one.vowel == vowel) f = one;
    }
    Sound source = Saw(seconds, hertz).Gain(0.7).Add(Noise(seconds), 0, breath);
    Sound sound(seconds);
    sound.Add(Sound(source).Band(f.first, 6), 0, 1.2);
    sound.Add(Sound(source).Band(f.second, 9), 0, 0.7);
    sound.Add(Sound(source).Band(f.third, 10), 0, 0.3);
    // Low changes the source itself, so this must come after the three copies are taken.
    sound.Add(source.Low(400), 0, 0.15);
    return sound;
}

// Starts at 2.2 times the pitch and reaches it after a quarter of the time.
Sound Thud(double seconds, double hertz) { return Sine(seconds, {{0, hertz * 2.2}, {seconds * 0.25, hertz}}).Shape(0.001, seconds); }

Sound Tick(double seconds, double hertz, double narrow) { return Noise(seconds).Band(hertz, narrow).Shape(0.001, seconds); }
