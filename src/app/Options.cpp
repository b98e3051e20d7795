/*
 * Turns the words of the command line into an Options value, driven by one table. Each entry of
 * the table holds an option's name, the name of its value, its help text and a function that
 * stores it, so reading and the printed help can't drift apart. Read looks up each word there,
 * lets the entry check and store the value, and then settles what depends on several options at
 * once: window, frame time and number of frames.
 */
#include "app/Options.h"

#include <fmt/core.h>

#include <charconv>
#include <functional>
#include <vector>

#include "app/PlayScript.h"

namespace engine {

namespace {

// The whole text must be the number: "60" is taken, while "60x", " 60" and an empty text are
// refused.
template <class T>
bool ReadNumber(std::string_view text, T& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

struct Choice {
    const char* name;
    const char* value;  ///< null for a plain switch
    const char* help;
    // False means that the value is no good; Read then prints how the option is written. A plain
    // switch must return true, since that message needs `value`.
    std::function<bool(Options&, const std::string&)> set;
};

const std::vector<Choice>& Choices() {
    using O = Options;
    using S = const std::string&;
    // The setters use the comma operator: store first, then return whether it was acceptable. An
    // empty --cloud is accepted and still differs from a missing one, because the field is
    // optional.
    static const std::vector<Choice> choices = {
        {"--fullscreen", nullptr, "fills the screen", [](O& o, S) { return o.fullscreen = true; }},
        {"--size", "WxH", "size of the window or the picture", [](O& o, S v) {
             // "1280x720" is cut at its first x into 1280 and 720; "1280x720x2" fails, as "720x2"
             // is no number.
             size_t x = v.find('x');
             return x != v.npos && ReadNumber(std::string_view(v).substr(0, x), o.width) &&
                    ReadNumber(std::string_view(v).substr(x + 1), o.height) && o.width > 0 && o.height > 0 &&
                    o.width <= 16384 && o.height <= 16384;
         }},
        {"--mute", nullptr, "no sound", [](O& o, S) { return o.mute = true; }},
        {"--memory", nullptr, "writes over the picture how much memory is used", [](O& o, S) { return o.memory = true; }},
        {"--data", "FOLDER", "keeps saves, settings and the log there", [](O& o, S v) { return o.dataFolder = v, !v.empty(); }},
        {"--cloud", "FOLDER", "keeps a copy of your progress there too, from now on; \"\" stops it", [](O& o, S v) { return o.cloudFolder = v, true; }},
        {"--account", "NAME", "whose copy it is, when several people share that folder", [](O& o, S v) { return o.cloudAccount = v, true; }},
        {"--scene", "NAME", "begins with another scene; a new game is past the tutorial there", [](O& o, S v) { return o.scene = v, !v.empty(); }},
        {"--frames", "N", "ends after so many frames; no window", [](O& o, S v) { return ReadNumber(v, o.frames) && o.frames > 0; }},
        {"--screenshot", "FILE", "a picture of the last frame; no window", [](O& o, S v) { return o.screenshot = v, !v.empty(); }},
        {"--script", "FILE", "plays by steps, see below; no window; - takes them from the keyboard", [](O& o, S v) { return o.script = v, !v.empty(); }},
        {"--do", "\"STEPS\"", "the same, written out; after those of a script", [](O& o, S v) { return o.steps += v + "\n", true; }},
        {"--window", nullptr, "shows a window all the same", [](O& o, S) { return o.window = true; }},
        {"--seed", "N", "the same chances each time", [](O& o, S v) { return ReadNumber(v, o.seed.emplace()); }},
        {"--fixed-delta", nullptr, "every frame takes 1/60 s of game time; always so without a window", [](O& o, S) { return o.fixedDelta = true; }},
    };
    return choices;
}

void PrintHelp() {
    fmt::print("./play [options]\n");
    for (const Choice& choice : Choices()) {
        fmt::print("  {:24}{}\n", std::string(choice.name) + (choice.value ? std::string(" ") + choice.value : ""), choice.help);
    }
    fmt::print("\nSteps of --script and --do, one a line or parted by semicolons:\n{}", PlayScript::Help());
}

}  // namespace

std::optional<Options> Options::Read(int count, char** words, int& exitCode) {
    Options options;
    bool window = false;
    for (int i = 1; i < count; ++i) {
        std::string word = words[i];
        if (word == "--help" || word == "-h") {
            PrintHelp();
            exitCode = 0;
            return {};
        }
        const Choice* choice = nullptr;
        for (const Choice& one : Choices()) {
            if (word == one.name) choice = &one;
        }
        // Set before anything can go wrong, so that each early return below carries it; only the
        // end of the function puts it back to 0.
        exitCode = 2;
        if (!choice) {
            fmt::print(stderr, "There is no option {}; ./play --help lists them\n", word);
            return {};
        }
        if (choice->value && i + 1 >= count) {
            fmt::print(stderr, "{} needs a value\n", word);
            return {};
        }
        // The next word is taken whatever it looks like: in `--scene --mute` the scene is called
        // "--mute".
        std::string value = choice->value ? words[++i] : "";
        if (!choice->set(options, value)) {
            fmt::print(stderr, "{} is written {} {}\n", word, word, choice->value);
            return {};
        }
        window |= word == "--window";
    }
    // Whoever counts frames or takes pictures seldom sits before a screen.
    bool byItself = options.frames > 0 || !options.screenshot.empty() || !options.script.empty() || !options.steps.empty();
    // The local `window` is needed because the field is true from the start and wouldn't tell
    // whether --window was given.
    options.window = window || !byItself;
    options.fixedDelta |= !options.window;
    // A picture alone needs an end to be the last frame of, so it gets 60 frames. With --frames 10
    // it stays at 10, and with steps nothing is set here.
    if (!options.screenshot.empty() && options.frames < 0 && options.script.empty() && options.steps.empty()) options.frames = 60;
    exitCode = 0;
    return options;
}

}  // namespace engine
