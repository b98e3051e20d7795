/*
 * Turns the text of a Piece into a stereo loop. The chords are read first, since the number of
 * half bars fixes how long the loop is. Tunes and layers are then cut into notes and steps, and
 * each becomes a Sound that is mixed into one shared Tape. Whatever runs past the end of the Tape
 * wraps to its start, so the loop has no seam. The echo of the room works on the finished mix and
 * therefore has to come last.
 */
#include "Band.h"

#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>

#include "Recipes.h"

namespace {

double Degree(Scale scale, int degree) {
    static const int steps[3][7] = {{0, 2, 4, 5, 7, 9, 11}, {0, 2, 3, 5, 7, 8, 10}, {0, 1, 3, 5, 7, 8, 10}};
    // Rounds down below zero too, where plain division would round towards zero, so that the index
    // stays within 0..6. Degree -1 gives octave -1 and index 6, which in major is 11 - 12 = -1.
    int octave = degree >= 0 ? degree / 7 : -((6 - degree) / 7);
    return steps[int(scale)][degree - octave * 7] + 12 * octave;
}

Sound Flute(double seconds, double hertz) {
    // The tone settles, then begins to sway; some breath goes with it.
    Sound tone(seconds);
    double phase = 0;
    for (size_t i = 0; i < tone.samples.size(); ++i) {
        double t = double(i) / kRate;
        double sway = 0.006 * std::min(std::max(t - 0.18, 0.) * 3, 1.) * std::sin(2 * 3.14159265 * 5.2 * t);
        // The phase is summed sample by sample because the pitch keeps moving; computed from t
        // alone, the wave would jump. The exponential starts the note 2 percent flat and has faded
        // after about 0.1 s.
        phase += 2 * 3.14159265 * hertz * (1 + sway - 0.02 * std::exp(-t * 45)) / kRate;
        tone.samples[i] = float(std::sin(phase) + 0.22 * std::sin(2 * phase) + 0.08 * std::sin(3 * phase));
    }
    tone.Add(Noise(seconds).Band(hertz * 2, 2.5).Volume({{0, 1}, {0.09, 0.25}}), 0, 0.16);
    return tone.Shape(0.035).FadeOut(std::min(0.09, seconds / 3)).Gain(0.28);
}

// Only Flute, Bass, Pad and Lead heed the seconds; the others ring for a fixed time, however short
// the note.
Sound Pitched(Player player, double key, double seconds) {
    double hertz = Note(key);
    switch (player) {
        case Player::Flute: return Flute(seconds, hertz);
        // A pair of bars tuned slightly apart, which beats slowly.
        case Player::Metal: return Bell(1.7, hertz, 0.35).Add(Bell(1.7, hertz + 2.2, 0.2), 0, 0.6).Gain(0.7);
        case Player::Kettles: return Bell(0.8, hertz, 0.55).Add(Thud(0.05, hertz / 2), 0, 0.2);
        case Player::Bamboo: return Bell(0.42, hertz, 0.12).Add(Tick(0.012, 2600), 0, 0.12).Gain(1.3);
        case Player::Ukulele: return Pluck(0.55, hertz, 0.55).Low(5200).Gain(1.9);
        case Player::Guitar: return Pluck(1.6, hertz, 0.3).Low(3600).Gain(1.5);
        case Player::Bass: return Pluck(std::min(1.2, seconds + 0.4), hertz, 0.12).Low(900).Add(Sine(std::min(0.9, seconds + 0.2), hertz).Shape(0.008, 1.1), 0, 0.35).Gain(1.1);
        case Player::Pad: {
            // Half a second longer than the note, which the fade below uses up, so that chords
            // melt into each other. The copies at 1.004 and 0.997 of the pitch beat against the
            // first.
            Sound sound = Triangle(seconds + 0.5, hertz).Add(Triangle(seconds + 0.5, hertz * 1.004), 0, 0.8).Add(Saw(seconds + 0.5, hertz * 0.997), 0, 0.15);
            return sound.Low(1500).Shape(0.35).FadeOut(0.5).Gain(0.35);
        }
        case Player::Lead: return Square(seconds, hertz, 0.3).Low({{0, 3400}, {0.25, 1800}}).Shape(0.006, 1.6).FadeOut(0.03).Gain(0.42);
        case Player::Vibes: return Bell(1.4, hertz, 0.08).Tremble(4.6, 0.35).Gain(1.1);
        case Player::Drums: break;
    }
    return {};
}

Sound Drum(char what) {
    switch (what) {
        case 'D': return Thud(0.3, 82).Gain(0.6).Add(Tick(0.02, 900), 0, 0.3);
        case 't': return Bell(0.07, 560, 0.2).Add(Tick(0.02, 2300), 0, 0.7).Gain(0.7);
        case 'p': return Thud(0.09, 210).Add(Tick(0.04, 1300, 0.9), 0, 0.8).Gain(0.8);
        case 'k': return Thud(0.18, 58).Gain(0.55).Add(Tick(0.015, 1200), 0, 0.2).Gain(1.5);
        case 's': return Noise(0.13).Band(2300, 0.6).Shape(0.003, 0.16).Add(Thud(0.07, 190), 0, 0.35).Gain(1.1);
        case 'h': return Noise(0.05).High(6000).Shape(0.012, 0.06).Gain(0.5);
        case 'H': return Noise(0.08).High(5200).Shape(0.01, 0.1).Gain(0.85);
        case 'g': return Bell(4.5, 98, 0.5).Add(Bell(4.5, 99.1, 0.3), 0, 0.8).Gain(1.3);
        default: throw std::runtime_error(std::string("no drum ") + what);
    }
}

struct Chord {
    std::vector<double> tones;  ///< above the tonic, root first
};

// The first letter is the degree; the marks may stand anywhere after it. An empty text throws from
// at(0), as the second half of "4/" would. In major, "5+" gives 7, 11, 14 and 17.
Chord ReadChord(const std::string& text, Scale scale) {
    int root = text.at(0) - '1';
    Chord chord{{Degree(scale, root), Degree(scale, root + 2), Degree(scale, root + 4)}};
    if (text.find('M') != text.npos) chord.tones[1] = chord.tones[0] + 4;
    if (text.find('m') != text.npos) chord.tones[1] = chord.tones[0] + 3;
    if (text.find('+') != text.npos) chord.tones.push_back(Degree(scale, root + 6));
    return chord;
}

/// The chords of each half bar.
std::vector<Chord> ReadChords(const Piece& piece) {
    std::vector<Chord> halves;
    std::istringstream in(piece.chords);
    for (std::string bar; in >> bar;) {
        size_t slash = bar.find('/');
        halves.push_back(ReadChord(bar.substr(0, slash), piece.scale));
        halves.push_back(ReadChord(slash == bar.npos ? bar : bar.substr(slash + 1), piece.scale));
    }
    return halves;
}

/// Two channels that are a circle.
class Tape {
  public:
    explicit Tape(double seconds) : length_(size_t(seconds * kRate)) {
        left.samples.resize(length_);
        right.samples.resize(length_);
    }
    void Add(const Sound& sound, double at, double volume, double side) {
        // Keeps the power the same wherever the sound stands: the middle gives about 0.71 to each
        // channel, side -1 gives everything to the left.
        double l = std::cos((side + 1) * 3.14159265 / 4) * volume, r = std::sin((side + 1) * 3.14159265 / 4) * volume;
        size_t start = size_t(std::max(at, 0.) * kRate);
        for (size_t i = 0; i < sound.samples.size(); ++i) {
            size_t place = (start + i) % length_;
            left.samples[place] += float(sound.samples[i] * l);
            right.samples[place] += float(sound.samples[i] * r);
        }
    }
    /// What still rings at the end is heard at the beginning.
    void Ring(double amount) {
        for (Sound* channel : {&left, &right}) {
            // The filter and the room run over two rounds of the loop, and only the second is
            // kept. There the echo of the first round's end already lies over the beginning, as it
            // will when the loop repeats. What rings beyond two rounds is dropped.
            Sound twice = *channel;
            twice.samples.insert(twice.samples.end(), channel->samples.begin(), channel->samples.end());
            twice.High(55).Room(amount, 1.3);
            channel->samples.assign(twice.samples.begin() + long(length_), twice.samples.begin() + long(2 * length_));
        }
    }
    Sound left, right;

  private:
    size_t length_;
};

class Performance {
  public:
    // A quarter lasts 60 / pace seconds and a sixteenth a fourth of that, 0.125 s at a pace of
    // 120. Each entry of chords_ is a half bar of eight sixteenths, there one second.
    explicit Performance(const Piece& piece)
        : piece_(piece), chords_(ReadChords(piece)), sixteenth_(15 / piece.pace), tape(sixteenth_ * 8 * double(chords_.size())) {}

    void PlayTune(const Tune& tune) {
        std::string text;
        for (char c : tune.notes) text += c == '|' ? std::string(" | ") : std::string(1, c);
        std::istringstream in(text);
        struct Note {
            double key;
            int start, length;
        };
        std::vector<Note> notes;
        int at = 0;
        bool sounding = false;
        for (std::string token; in >> token;) {
            if (token == "|") {
                if (at % 8) throw std::runtime_error("a bar has " + std::to_string(at % 8) + " eighths: " + tune.notes.substr(0, 30));
                continue;
            }
            // A bar line leaves sounding alone, so a note can be held across it. After a rest
            // there is nothing to hold, and a dash is one more rest.
            if (token == "-" && sounding) {
                ++notes.back().length;
            } else if (token == "." || token == "-") {
                sounding = false;
            } else {
                notes.push_back({ReadKey(token) + 12 * tune.octave, at, 1});
                sounding = true;
            }
            ++at;
        }
        if (size_t(at) != chords_.size() * 4) throw std::runtime_error("a tune and its chords differ in length: " + tune.notes.substr(0, 30));
        for (const Note& note : notes) {
            double accent = note.start % 8 == 0 ? 1 : note.start % 4 == 0 ? 0.92 : 0.82;
            // A little silence parts the notes: a single eighth sounds for 0.9 of an eighth, a
            // note of three for 2.75.
            double length = (note.length - (note.length > 1 ? 0.25 : 0.1)) * 2 * sixteenth_;
            tape.Add(Pitched(tune.player, note.key, length), When(note.start * 2), tune.volume * accent * Human(), tune.side);
        }
    }

    void PlayLayer(const Layer& layer) {
        int steps = int(chords_.size()) * 8;
        for (int step = 0; step < steps; ++step) {
            int bar = step / 16;
            // The pattern counts from the start of the piece, not from firstBar, and repeats after
            // its own length.
            char what = layer.steps[size_t(step) % layer.steps.size()];
            if (what == '.' || bar < layer.firstBar || bar > layer.lastBar) continue;
            double volume = layer.volume * Human() * (step % 4 == 0 ? 1 : 0.85);
            if (layer.player == Player::Drums) {
                tape.Add(Remember(layer.player, what, 0), When(step), volume, layer.side);
                continue;
            }
            // The sound lasts until the next step that is no dot, but at most one bar and not past
            // the end: in "1...3..." both get 4.
            int length = 1;
            while (step + length < steps && length < 16 && layer.steps[size_t(step + length) % layer.steps.size()] == '.') ++length;
            const Chord& chord = chords_[size_t(step / 8)];
            if (what == 'x' || what == 'o') {
                // The hand runs over the strings.
                double late = 0;
                // Takes all tones, the seventh too, each 0.011 s after the one before, while a Pad
                // starts them together. When is asked anew for each tone, so each has its own
                // random shift.
                for (size_t tone = 0; tone < chord.tones.size(); ++tone, late += layer.player == Player::Pad ? 0 : 0.011) {
                    tape.Add(Remember(layer.player, Near(chord.tones[tone], layer), length), When(step) + late, volume * (what == 'o' ? 0.3 : 0.5), layer.side);
                }
            } else {
                int tone = what - '1';
                int count = 3;  // sevenths colour the chord, but the pattern runs over its three main tones
                double key = piece_.tonic + chord.tones[size_t(tone % count)] + 12 * (tone / count) + 12 * layer.octave;
                // The bass stays at the bottom whatever the chord.
                while (layer.player == Player::Bass && key >= 46) key -= 12;
                tape.Add(Remember(layer.player, key, length), When(step), volume, layer.side);
            }
        }
    }

  private:
    double ReadKey(const std::string& token) const {
        size_t at = 0;
        double key = piece_.tonic;
        // The order is fixed: sharps and flats, the digit, then the octave marks. With the tonic
        // at 60 in major, "b7," is 60 - 1 + 11 - 12 = 58.
        for (; at < token.size() && (token[at] == '#' || token[at] == 'b'); ++at) key += token[at] == '#' ? 1 : -1;
        if (at >= token.size() || token[at] < '1' || token[at] > '7') throw std::runtime_error("no note " + token);
        key += Degree(piece_.scale, token[at] - '1');
        for (++at; at < token.size(); ++at) key += token[at] == '\'' ? 12 : token[at] == ',' ? -12 : throw std::runtime_error("no note " + token);
        return key;
    }
    /// Chords stay in one octave, so that the hand hardly moves from one to the next.
    double Near(double tone, const Layer& layer) const {
        // Tones above 9 fold down by octaves: chord 5 in major has 7, 11 and 14, which become 7,
        // -1 and 2.
        double key = tone;
        while (key > 9) key -= 12;
        return piece_.tonic + key + 12 * layer.octave;
    }
    double When(int step) const {
        // Both sixteenths of the second eighth in a quarter shift together, by swing times an
        // eighth: 0.05 s at pace 120 and swing 0.2.
        double late = step % 4 == 2 || step % 4 == 3 ? piece_.swing * 2 * sixteenth_ : 0;
        return step * sixteenth_ + late + 0.004 * (1 + Random());
    }
    static double Human() { return 1 + 0.08 * Random(); }
    const Sound& Remember(Player player, double key, int length) {
        // One Sound for each player, key and length, made at its first use; later hits repeat the
        // same samples. Drums put their letter in place of the key. The reference stays valid
        // because a map does not move its entries.
        auto [found, fresh] = made_.try_emplace({int(player), key, length});
        if (fresh) found->second = player == Player::Drums ? Drum(char(key)) : Pitched(player, key, length * sixteenth_);
        return found->second;
    }

    const Piece& piece_;
    std::vector<Chord> chords_;
    double sixteenth_;
    std::map<std::tuple<int, double, int>, Sound> made_;

  public:
    // Has to stay below chords_ and sixteenth_: members are set up in the order they are declared,
    // and the length of the tape needs both.
    Tape tape;
};

}  // namespace

Stereo Play(const Piece& piece) {
    Performance performance(piece);
    for (const Tune& tune : piece.tunes) performance.PlayTune(tune);
    for (const Layer& layer : piece.layers) performance.PlayLayer(layer);
    performance.tape.Ring(piece.room);
    return {std::move(performance.tape.left), std::move(performance.tape.right)};
}
