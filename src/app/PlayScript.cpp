/*
 * Plays the game from a written list of steps, as a test or a demonstration would. Add splits the
 * text, checks each step against the table of Kinds and appends it. BeforeFrame then runs steps,
 * several in one frame if none of them has to wait, and also carries on what takes many frames:
 * turning, walking and dragging. AfterFrame saves a picture that a step asked for, since that
 * needs the finished frame. Throughout, a returned string is a problem and an empty one means
 * success; the first problem of a running step ends the script through Fail.
 */
#include "app/PlayScript.h"

#include <algorithm>
#include <charconv>
#include <ctime>
#include <filesystem>
#include <functional>

#include "app/Survey.h"
#include "app/TextSurvey.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "engine/input/Controls.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "engine/ui/UiSystem.h"
#include "player/controller/Player.h"

namespace engine {

namespace {

// Used by Face for the whole turn or walk, and again by Turn for each further corner of a way.
constexpr double kPatience = 30;  ///< real seconds that a way may take

using Words = std::vector<std::string>;

/// Steps end at line ends and semicolons, words at spaces; both stand for themselves within double quotes.
/// Where a value is written as JSON, its own quotes must reach it: they are kept inside brackets.
struct SplitStep {
    // Counted from 1, for the messages.
    int line;
    Words words;
};
// `press Jump; wait 2` gives two steps of two words. In `set Lamp Light.color [1, 0.5, 0]` the
// brackets hold the spaces together, so the value is one word.
std::vector<SplitStep> Split(const std::string& text) {
    std::vector<SplitStep> steps;
    Words words;
    std::string word;
    bool inWord = false, quoted = false, comment = false;
    int line = 1, depth = 0;
    // Goes by `inWord` and not by the length of the word, so that "" counts as an empty word.
    auto endWord = [&] {
        if (inWord) words.push_back(std::exchange(word, {}));
        inWord = false;
    };
    // Drops steps without words, as empty lines and doubled semicolons make them. Add relies on
    // this when it reads the first word of each step.
    auto endStep = [&] {
        endWord();
        if (!words.empty()) steps.push_back({line, std::exchange(words, {})});
    };
    for (char c : text) {
        // A line end closes everything, even an open quote or bracket, so a forgotten one spoils
        // no more than its own line.
        if (c == '\n') {
            endStep();
            quoted = comment = false;
            depth = 0;
            ++line;
        } else if (comment) {
        } else if (c == '"') {
            // The quote itself is dropped outside brackets and kept inside them. It toggles
            // `quoted` in both cases, so a bracket or semicolon within a JSON text isn't taken for
            // structure.
            quoted = !quoted;
            inWord = true;
            if (depth > 0) word += c;
        } else if (!quoted && depth == 0 && c == ';') {
            endStep();
        } else if (!quoted && depth == 0 && std::isspace(static_cast<unsigned char>(c))) {
            endWord();
        } else if (c == '#' && !inWord && words.empty()) {
            comment = true;
        } else {
            if (!quoted && (c == '[' || c == '{')) ++depth;
            if (!quoted && (c == ']' || c == '}')) --depth;
            word += c;
            inWord = true;
        }
    }
    // The last line may lack its line end.
    endStep();
    return steps;
}

// The word must be a number to its last character; a leading plus sign isn't accepted either.
bool IsNumber(const std::string& word) {
    double value;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    return error == std::errc() && end == word.data() + word.size();
}

// A missing word gives `otherwise`, which is how optional words get their defaults. So does a word
// that doesn't begin with a number, because from_chars then leaves the value alone.
float Number(const Words& words, size_t index, float otherwise = 0) {
    float value = otherwise;
    if (index < words.size()) std::from_chars(words[index].data(), words[index].data() + words[index].size(), value);
    return value;
}

/// Values are JSON; a plain word needs no quotes.
std::string ValueText(const std::string& word) {
    // These are valid JSON as they stand. `Open` becomes "Open" with quotes further down, while
    // `5` stays a number.
    if (IsNumber(word) || word == "true" || word == "false" || word == "null") return word;
    if (!word.empty() && (word[0] == '[' || word[0] == '{')) return word;
    Writer out;
    out.Write(word);
    return out.Text();
}

/// By path or by the end of a path. One that is active goes before one that isn't.
Ref<Object> FindObject(const std::string& path) {
    // The exact path wins if its object is active. If it is inactive it is kept as the fallback
    // while an active one is looked for.
    Ref<Object> found = World::Current().Find(path);
    if (found && found->IsActive()) return found;
    // Without a slash rfind gives npos, and adding one wraps to 0: the whole path is then the
    // name.
    const std::string name = path.substr(path.rfind('/') + 1);
    for (const Ref<Component>& component : World::Current().FindAll<Component>(true)) {
        Object* object = component->object();
        // The cheap comparison of names comes first; the full path is put together only for
        // objects that pass it.
        if (object->name != name) continue;
        std::string whole = object->PathName();
        // The match must begin at a slash: "Room/Lamp" finds "House/Room/Lamp" but not
        // "House/BigRoom/Lamp".
        if (!whole.ends_with(path) || (whole.size() > path.size() && whole[whole.size() - path.size() - 1] != '/')) continue;
        if (object->IsActive()) return object;
        if (!found) found = object;
    }
    return found;
}

/// "Door.Open" names a member of a component; "SetActive" one of the object itself.
struct Member {
    // Belongs together with `type`: fields and operations found in the type are applied to this
    // address.
    void* owner = nullptr;
    const TypeInfo* type = nullptr;
    std::string name;
};
// Fills `member` and returns an empty string, or returns the problem. It settles only the owner
// and the type; whether the member exists is for the caller to ask, who knows if a field or an
// operation is meant.
std::string FindMember(const Ref<Object>& object, const std::string& text, Member& member) {
    size_t dot = text.find('.');
    member.name = text.substr(dot == text.npos ? 0 : dot + 1);
    if (dot == text.npos) {
        member.owner = object.Get();
        member.type = &Object::StaticType();
        return {};
    }
    std::string className = text.substr(0, dot);
    for (Component* component : object->Components()) {
        // Climbs to the base classes, so a component can also be named by a class it derives from.
        // The type kept is the component's own, and the first component that fits wins.
        for (const TypeInfo* type = &component->GetType(); type; type = type->base) {
            if (type->name != className) continue;
            member.owner = component;
            member.type = &component->GetType();
            return {};
        }
    }
    return object->PathName() + " has no " + className;
}

/// A value of a type known only at run time.
struct AnyValue {
    const ValueType& type;
    void* value;
    // Memory comes from the type's own `create` and goes back through its `destroy`. A copy would
    // destroy the same value twice, which is why copying is deleted.
    explicit AnyValue(const ValueType& type) : type(type), value(type.create()) {}
    ~AnyValue() { type.destroy(value); }
    AnyValue(const AnyValue&) = delete;
};
// Succeeds only if the text could be parsed and the type also accepted what it says; `good`
// carries the second answer out of the callback.
bool ReadValue(const ValueType& type, void* value, const std::string& word) {
    bool good = false;
    return ParseText(ValueText(word), "the value", true, [&](const Reader& in) { good = type.read(value, in); }) && good;
}
std::string WriteValue(const ValueType& type, const void* value) {
    Writer out;
    type.write(value, out);
    return out.Text();
}

}  // namespace

// One sort of step, with what Add needs to check it before anything runs.
struct PlayScript::Kind {
    std::string name;
    std::string usage;
    size_t least, most;  ///< how many words follow
    // kAny, being larger than the number of words of such a step, means that none is checked.
    size_t numbersFrom;  ///< from this word on all are numbers
    // Null for `until`, which BeforeFrame handles itself because it has to look again and again,
    // and for `when`, which Add takes apart.
    std::function<std::string(PlayScript&, const Words&)> run;
};

// Built once and never changed afterwards: the steps keep pointers into this list.
const std::vector<PlayScript::Kind>& PlayScript::Kinds() {
    // Stands for "no limit" in `most` and "no numbers" in `numbersFrom`. For `when` it is also the
    // least count, so that one without a usable `then` is turned down with its usage text.
    constexpr size_t kAny = 99;
    auto absentAction = [](const Words& words) {
        return Input::Find(words[0]) ? std::string() : "there is no action \"" + words[0] + "\"";
    };
    static const std::vector<Kind> kinds = {
        {"wait", "SECONDS", 1, 1, 0,
         [](PlayScript& s, const Words& w) {
             // Real time, not game time, so the wait doesn't depend on how fast the game's clock
             // runs.
             return s.waitUntil_ = Time::RealNow() + double(Number(w, 0)), "";
         }},
        {"frames", "COUNT", 1, 1, 0,
         [](PlayScript& s, const Words& w) { return s.framesToWait_ = int(Number(w, 0)), ""; }},
        {"until",
         "CONDITION          waits until an `expect` would hold, 30 seconds at most or as long as `patience` "
         "says",
         2, 3, kAny, nullptr},
        {"when", "CONDITION then STEP     passes over the step unless an `expect` would hold", kAny, kAny,
         kAny, nullptr},
        {"patience", "SECONDS         how long `until` waits from now on", 1, 1, 0,
         [](PlayScript& s, const Words& w) { return s.patience_ = double(Number(w, 0)), ""; }},
        {"expect", "OBJECT active|inactive|absent, or OBJECT COMPONENT.FIELD VALUE", 2, 3, kAny,
         [](PlayScript& s, const Words& w) { return s.Check(w); }},
        {"press", "ACTION              for one frame: press Jump", 1, 1, kAny,
         [absentAction](PlayScript& s, const Words& w) {
             std::string problem = absentAction(w);
             // BeforeFrame counts this down at its start, so steps go on two frames later, and one
             // whole frame passes in between.
             if (problem.empty()) Input::Press(w[0]), s.framesToWait_ = 2;
             return problem;
         }},
        {"hold", "ACTION [X [Y]]       until released: hold Sprint, hold Movement 0 1", 1, 3, 1,
         [absentAction](PlayScript&, const Words& w) {
             std::string problem = absentAction(w);
             if (!problem.empty()) return problem;
             // With numbers the action is moved as an axis, where a missing Y is 0: `hold Movement
             // 1` gives (1, 0). Without them it is held like a button.
             w.size() > 1 ? Input::SetAxis(w[0], Vec2(Number(w, 1), Number(w, 2))) : Input::Hold(w[0]);
             return problem;
         }},
        {"release", "ACTION", 1, 1, kAny,
         [absentAction](PlayScript&, const Words& w) {
             std::string problem = absentAction(w);
             // Undoes both forms of `hold`, since the step doesn't know which one was used.
             if (problem.empty()) Input::Release(w[0]), Input::SetAxis(w[0], Vec2(0));
             return problem;
         }},
        {"look", "X Y                  moves the mouse by so many pixels; up is positive", 2, 2, 0,
         [absentAction](PlayScript& s, const Words& w) {
             std::string problem = absentAction({"Mouse Look"});
             if (!problem.empty()) return problem;
             Input::SetAxis("Mouse Look", Vec2(Number(w, 0), Number(w, 1)));
             // An axis keeps its value until it is set again. BeforeFrame puts the ones noted here
             // back to zero in the next frame, so the mouse moves once.
             s.actionsForOneFrame_.push_back("Mouse Look");
             s.framesToWait_ = 1;
             return problem;
         }},
        {"face", "OBJECT, or X Y Z     moves the mouse until the player looks there", 1, 3, kAny,
         [](PlayScript& s, const Words& w) { return s.Face(w); }},
        {"walk", "OBJECT, or X Y Z     straight there, until an arm's length away", 1, 3, kAny,
         [](PlayScript& s, const Words& w) {
             std::string problem = s.Face(w);
             // Face has set the goal and the deadline by now; this flag makes Turn move the feet
             // too.
             s.walking_ = problem.empty();
             return problem;
         }},
        {"go", "OBJECT, or X Y Z       the same, around what is in the way", 1, 3, kAny,
         [](PlayScript& s, const Words& w) {
             std::string problem = s.Face(w);
             s.walking_ = problem.empty();
             // Must come after Face, because the way is planned to the goal that Face stored.
             if (s.walking_) s.FindWay();
             return problem;
         }},
        {"key",
         "KEY                   any key of the keyboard, or button of a gamepad: key F1, key pad:South", 1, 1,
         kAny,
         [](PlayScript& s, const Words& w) -> std::string {
             auto key = EnumFrom<Key>(w[0]);
             const bool isPad = w[0].starts_with("pad:") && controls::Find(w[0]);
             // Past this line a key that isn't of the gamepad is known to exist, so it can be
             // dereferenced below.
             if (!key && !isPad) return "there is no key \"" + w[0] + "\"";
             isPad ? Input::PressControl(w[0]) : Input::PressKey(*key);
             s.framesToWait_ = 3;
             return {};
         }},
        {"type", "TEXT                 into the open text field", 1, 1, kAny,
         [](PlayScript& s, const Words& w) { return Input::TypeText(w[0]), s.framesToWait_ = 2, ""; }},
        {"click", "X Y                 pixels of the picture from its upper left corner", 2, 2, 0,
         [](PlayScript& s, const Words& w) {
             // Scripts count from the upper edge, the user interface from the lower: in a picture
             // 720 high, 20 becomes 700.
             Input::Click({Number(w, 0), Ui::ScreenSize().y - Number(w, 1)});
             s.framesToWait_ = 3;
             return "";
         }},
        {"drag",
         "X Y X Y [SECONDS]    a finger from one place of the picture to another, where it stays for so long",
         4, 5, 0,
         [](PlayScript& s, const Words& w) {
             const float top = Ui::ScreenSize().y;
             const double now = Time::RealNow();
             // Start, goal, beginning and end of the stay. Without SECONDS the end equals the
             // beginning, and MoveFinger adds the time of the movement itself.
             s.finger_ = {{Number(w, 0), top - Number(w, 1)}, {Number(w, 2), top - Number(w, 3)}, now, now + double(Number(w, 4))};
             Input::TouchDown(0, s.finger_->from);
             return "";
         }},
        {"tap", "OBJECT                a control of the screen, as a finger would", 1, 1, kAny,
         [](PlayScript& s, const Words& w) -> std::string {
             Ref<Object> object = FindObject(w[0]);
             if (!object) return "there is no object " + w[0];
             if (!Ui::Tap(object)) return w[0] + " is hidden, or something lies on top of it";
             s.framesToWait_ = 1;
             return {};
         }},
        {"screenshot", "FILE", 1, 1, kAny,
         [](PlayScript& s, const Words& w) { return s.screenshot_ = w[0], ""; }},
        {"at", "X Y Z [YAW [PITCH]]    looks from there; `at` alone goes back to the game's own view", 0, 5,
         0, [](PlayScript& s, const Words& w) { return s.Look(w); }},
        {"screens", "off|on            hides all buttons and panels, for a clear view", 1, 1, kAny,
         [](PlayScript& s, const Words& w) -> std::string {
             if (w[0] != "on" && w[0] != "off") return "it is on or off";
             // Brings back first what an earlier `off` hid. So a second `off` starts from the full
             // set and the list never loses a canvas; those that no longer exist are passed over.
             for (const Ref<Canvas>& canvas : std::exchange(s.hidden_, {})) {
                 if (canvas) canvas->SetEnabled(true);
             }
             if (w[0] == "on") return {};
             for (const Ref<Canvas>& canvas : World::Current().FindAll<Canvas>()) {
                 // A canvas that the game itself had switched off isn't noted, so a later `on`
                 // doesn't show it.
                 if (canvas->kind != CanvasKind::Screen || !canvas->IsEnabled()) continue;
                 canvas->SetEnabled(false);
                 s.hidden_.push_back(canvas);
             }
             return {};
         }},
        {"put", "OBJECT X Y Z [YAW]    moves an object: put Player 3 0 12 90", 4, 5, 1,
         [](PlayScript& s, const Words& w) { return s.Put(w); }},
        {"call",
         "OBJECT COMPONENT.OPERATION [VALUE]; operations of the object itself: call Lamp SetActive true", 2,
         3, kAny, [](PlayScript& s, const Words& w) { return s.Call(w, false); }},
        {"set", "OBJECT COMPONENT.FIELD VALUE", 3, 3, kAny,
         [](PlayScript& s, const Words& w) { return s.Call(w, true); }},
        {"scene", "NAME                loads another scene", 1, 1, kAny,
         [](PlayScript& s, const Words& w) -> std::string {
             s.framesToWait_ = 1;
             return World::Current().LoadScene(w[0]) ? "" : "there is no scene " + w[0];
         }},
        {"show", "TEMPLATE [YAW [PITCH]] loads one template alone on a plain floor in daylight", 1, 3, 1,
         [](PlayScript& s, const Words& w) {
             // Goes back to the game's own view first, so that an eye left by `at` doesn't cover
             // the template.
             s.Look({});
             s.framesToWait_ = 3;
             return survey::Show(w[0], Number(w, 1, 30), Number(w, 2, 12));
         }},
        {"plan",
         "FILE X Z METRES [TOP] a picture from above with a metre grid and names, of what is lower than TOP",
         4, 5, 1,
         [](PlayScript& s, const Words& w) -> std::string {
             if (Number(w, 3) <= 0) return "its side is longer than nothing";
             s.plan_ = std::make_shared<survey::Plan>(Vec2(Number(w, 1), Number(w, 2)), Number(w, 3), Number(w, 4, 80));
             // The same request as for a screenshot; AfterFrame sees `plan_` and saves the plan in
             // place of the display's picture.
             s.screenshot_ = w[0];
             return {};
         }},
        {"where", "OBJECT              prints place, direction and size", 1, 1, kAny,
         [](PlayScript&, const Words& w) {
             Ref<Object> object = FindObject(w[0]);
             return object ? survey::PrintPlace(*object) : "there is no object " + w[0];
         }},
        {"tree", "[OBJECT]             prints what there is, with components", 0, 1, kAny,
         [](PlayScript& s, const Words& w) { return s.PrintTree(w); }},
        {"controls", "                    lists what can be tapped now, and what stands on it", 0, 0, kAny,
         [](PlayScript&, const Words&) {
             for (const Ref<Control>& control : World::Current().FindAll<Control>()) {
                 Ref<Rect> rect = control->object()->Get<Rect>();
                 std::optional<Vec2> place = rect ? UiSystem::ScreenCenter(*rect) : std::nullopt;
                 Ref<Object> hit = place && control->IsInteractable() ? UiSystem::ObjectAt(*place) : nullptr;
                 // What lies uppermost at the centre must belong to the control. One that is
                 // covered, off the screen or not interactable is left out.
                 if (!hit || !hit->IsChildOf(control->object())) continue;
                 std::string texts;
                 for (const Ref<Text>& text : control->object()->GetAllInChildren<Text>())
                     texts += "  " + text->text;
                 fmt::print("{}{}\n", control->object()->PathName(), texts);
             }
             return "";
         }},
        {"texts", "                       complains about texts on the screen that a player couldn't read", 0,
         0, kAny,
         [](PlayScript&, const Words&) {
             // Logged and not returned as a problem, so that the script goes on and one run shows
             // every complaint.
             for (const std::string& fault : survey::UnreadableTexts()) log::Error("{}", fault);
             return "";
         }},
        {"slow", "MILLISECONDS        draws every frame from now on, and prints those that take longer", 1, 1,
         0,
         [](PlayScript& s, const Words& w) {
             if (Display* display = Display::Current()) display->DrawEveryFrame();
             // Read by WatchPace; 0 turns the messages off again.
             return s.slow_ = Number(w, 0), "";
         }},
        {"log", "TEXT", 1, kAny, kAny,
         [](PlayScript&, const Words& w) {
             std::string line;
             // Rebuilds the text with one space between the words, however many there were.
             for (const std::string& word : w) line += (line.empty() ? "" : " ") + word;
             fmt::print("{}\n", line);
             return "";
         }},
    };
    return kinds;
}

std::string PlayScript::Help() {
    std::string text;
    for (const Kind& kind : Kinds()) text += "  " + kind.name + " " + kind.usage + "\n";
    return text;
}

// Goes on after a mistake, so that one start reports them all. Steps that were good are appended
// even when the result is false. Further calls add behind what is there.
bool PlayScript::Add(const std::string& text, const std::string& name) {
    bool good = true;
    for (SplitStep& step : Split(text)) {
        std::string place = name + " line " + std::to_string(step.line);
        Words condition;
        auto then = std::ranges::find(step.words, "then");
        // `when Door active then press Jump` becomes the condition `Door active` and the step
        // `press Jump`, which is then checked like any other. The condition is copied before the
        // erase, which makes `then` invalid.
        if (step.words[0] == "when" && then != step.words.end() && then + 1 != step.words.end()) {
            condition.assign(step.words.begin() + 1, then);
            step.words.erase(step.words.begin(), then + 1);
        }
        auto kind = std::find_if(Kinds().begin(), Kinds().end(), [&](const Kind& k) { return k.name == step.words[0]; });
        if (kind == Kinds().end()) {
            log::Error("{}: there is no step \"{}\"", place, step.words[0]);
            good = false;
            continue;
        }
        // From here on the words are what follows the name, as the counts in Kind and the
        // functions in `run` expect.
        step.words.erase(step.words.begin());
        bool fits = step.words.size() >= kind->least && step.words.size() <= kind->most;
        // For `put Player 3 0 12 90` the check begins at word 1, so the object's name is spared.
        for (size_t i = kind->numbersFrom; i < step.words.size(); ++i) fits &= IsNumber(step.words[i]);
        if (!fits) {
            log::Error("{}: it is written {} {}", place, kind->name, kind->usage);
            good = false;
            continue;
        }
        steps_.push_back({&*kind, std::move(step.words), place, std::move(condition)});
    }
    return good;
}

/// The clock also counts what other programs do; the work of this thread doesn't.
void PlayScript::WatchPace() {
    auto milliseconds = [](clockid_t clock) {
        timespec now{};
        clock_gettime(clock, &now);
        return double(now.tv_sec) * 1000 + double(now.tv_nsec) / 1e6;
    };
    const double now = milliseconds(CLOCK_MONOTONIC), work = milliseconds(CLOCK_THREAD_CPUTIME_ID);
    // Both times are renewed in every frame, even while `slow_` is 0, so the first frame after the
    // step `slow` is already measured rightly. A frame of 40 ms with 5 of work spent the other 35
    // waiting or while other threads ran.
    const double took = now - std::exchange(frameBegan_, now), worked = work - std::exchange(workBegan_, work);
    if (slow_ > 0 && took > slow_) fmt::print("{:.2f} s: a frame of {:.0f} ms, {:.0f} of them work\n", Time::RealNow(), took, worked);
}

void PlayScript::BeforeFrame() {
    WatchPace();
    // A count of 1 lets the steps go on in the very next frame, a count of 3 in the third.
    if (framesToWait_ > 0 && --framesToWait_ > 0) return;
    // Before the wait for time below, or a mouse movement would last as long as that wait.
    for (const std::string& action : std::exchange(actionsForOneFrame_, {})) Input::SetAxis(action, Vec2(0));
    if (waitUntil_ > 0 && Time::RealNow() < waitUntil_) return;
    waitUntil_ = 0;
    // Turning and dragging go on here once a frame, ahead of new steps, which IsWaiting may hold
    // back.
    if (facing_) Turn();
    if (finger_) MoveFinger();
    while (next_ < steps_.size() && !IsWaiting()) {
        const Step& step = steps_[next_];
        // The condition is tested when the step's turn comes, not when the script is read. If it
        // doesn't hold, the step is passed over without an error.
        if (!step.condition.empty() && !Check(step.condition).empty()) {
            ++next_;
            continue;
        }
        if (step.kind->run) {
            // Moves on before the step runs: Fail sets `next_` to the end and mustn't be
            // overtaken, and later failures find their step at `next_ - 1`.
            ++next_;
            if (std::string problem = Do(step); !problem.empty()) Fail(step, problem);
            continue;
        }
        // until; looking through the whole world takes longer than a frame of the game
        constexpr int kBetweenLooks = 5;  // frames
        framesToWait_ = kBetweenLooks;
        std::string missing = Check(step.words);
        // Takes back the pause set above, so the next step can still run in this frame. Zero in
        // `giveUpAt_` tells the next `until` that its time hasn't begun.
        if (missing.empty()) {
            framesToWait_ = 0;
            giveUpAt_ = 0;
            ++next_;
        } else if (giveUpAt_ == 0) {
            giveUpAt_ = Time::RealNow() + patience_;
            return;
        } else if (Time::RealNow() < giveUpAt_) {
            return;
        } else {
            Fail(step, missing);
        }
    }
}

void PlayScript::AfterFrame() {
    if (screenshot_.empty()) return;
    // Clears the request first, so one step gives one picture even if saving fails.
    std::filesystem::path file = std::exchange(screenshot_, {});
    std::error_code ignored;
    if (plan_) {
        std::string problem = std::exchange(plan_, nullptr)->Save(file);
        // `next_` is moved on before a step runs, hence one less.
        if (!problem.empty()) Fail(steps_[next_ - 1], problem);
        return;
    }
    // An error here needs no message of its own: without the folder saving fails, and that is
    // reported.
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), ignored);
    Display* display = Display::Current();
    if (!display || !display->SavePng(file)) {
        Fail(steps_[next_ - 1], display ? file.string() + " can't be written" : "there is no display to take a picture of");
    }
}

// Reaching through an absent reference throws. Caught here, it becomes an ordinary problem that
// ends the script and not the program.
std::string PlayScript::Do(const Step& step) {
    try {
        return step.kind->run(*this, step.words);
    } catch (const AbsentReference&) {
        return "something it needs is absent";
    }
}

void PlayScript::Fail(const Step& step, const std::string& why) {
    log::Error("{}, {}: {}", step.place, step.kind->name, why);
    failed_ = true;
    // No further step runs, because BeforeFrame stops at the end of the list. What is still under
    // way isn't ended here.
    next_ = steps_.size();
}

std::string PlayScript::Look(const Words& words) {
    if (words.empty()) {
        // Takes the script's eye away and gives the view back to the camera that had it, provided
        // that one still exists.
        if (eye_) World::Current().DestroyNow(eye_);
        if (games_) games_->SetEnabled(true);
        games_ = nullptr;
        return {};
    }
    // The table allows 0 to 5 words, so that `at` can stand alone; one or two are caught here.
    if (words.size() < 3) return "a place has three numbers";
    if (!eye_) {
        // Asked before the second camera exists, and remembered so that it can be switched on
        // again. A further `at` only moves the eye and leaves this alone.
        games_ = Camera::Main();
        eye_ = World::Current().Create("Script's eye");
        World::Current().KeepAcrossScenes(eye_);
        Ref<Camera> camera = eye_->Add<Camera>();
        camera->order = 1000;
        if (games_) {
            // The picture should differ from the game's only in where it is taken from.
            camera->fieldOfView = games_->fieldOfView;
            camera->farClip = games_->farClip;
            camera->sees = games_->sees;
            camera->clear = games_->clear;
            camera->clearColor = games_->clearColor;
            games_->SetEnabled(false);
        }
    }
    // The step names yaw before pitch, while the angles want pitch first: hence word 4 before word
    // 3. Missing ones are 0.
    eye_->SetPose({Number(words, 0), Number(words, 1), Number(words, 2)},
                  FromEuler({Number(words, 4), Number(words, 3), 0}));
    return {};
}

std::string PlayScript::Face(const Words& words) {
    if (!Camera::Main() || !Input::Find("Mouse Look")) return "there is no view to turn";
    // Three words are a place; otherwise the first one names an object.
    if (words.size() == 3) {
        facing_ = Vec3(Number(words, 0), Number(words, 1), Number(words, 2));
    } else {
        Ref<Object> object = FindObject(words[0]);
        if (!object) return "there is no object " + words[0];
        // The middle of the shape is a better goal than the object's origin, which may lie at its
        // foot or outside of it.
        Ref<Collider> shape = object->GetInChildren<Collider>();
        facing_ = shape ? shape->WorldBounds().Center() : object->Position();
    }
    giveUpAt_ = Time::RealNow() + kPatience;
    // Otherwise time that went by since an earlier walk would count as being stuck, and the walker
    // would start with a step aside.
    reachedAt_ = Time::RealNow();
    framesToWait_ = 1;
    return {};
}

void PlayScript::FindWay() {
    NavPath path = Navigation::FindPath(Camera::Main()->object()->Position(), *facing_);
    // Two corners are just start and goal, and no corners mean that no way was found; both leave
    // the goal as Face set it.
    if (path.corners.size() < 3) return;  // straight there
    // Kept backwards, the next corner last, so that taking one is a pop_back. Start, A, goal
    // become goal, A: the start is left out, the exact goal replaces the path's own end, A becomes
    // what is faced, and the goal remains in the list.
    corners_.assign(path.corners.rbegin(), path.corners.rend() - 1);
    corners_.front() = *facing_;
    facing_ = corners_.back();
    corners_.pop_back();
}

/// As a hand does it: some of the way in each frame, whatever a pixel is worth.
void PlayScript::Turn() {
    constexpr float kPixels = 2, kNear = 0.2f;  // for each degree that is missing; degrees
    constexpr int kSteady = 5;                  // frames: the view follows the hand a little later
    constexpr float kArm = 1.5f, kCorner = 0.5f, kAhead = 25;  // metres; degrees off the way at which the feet wait for the eyes
    constexpr float kStep = 0.6f;  // metres
    constexpr double kStuck = 0.8;  // seconds without a step
    if (Time::RealNow() > giveUpAt_ || !Camera::Main()) {
        // Asked before StopTurning, which clears `walking_`.
        std::string why = walking_ ? "something is in the way" : "the view can't be turned there";
        StopTurning();
        return Fail(steps_[next_ - 1], why);
    }
    const Object& eye = *Camera::Main()->object();
    Vec3 is = eye.Forward(), wanted = *facing_ - eye.Position();
    auto yaw = [](Vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); };
    auto pitch = [](Vec3 way) { return glm::degrees(std::atan2(way.y, std::hypot(way.x, way.z))); };
    // The remainder takes the short way round: from -170 to 170 degrees the difference is 340,
    // which becomes -20.
    Vec2 missing(std::remainder(yaw(wanted) - yaw(is), 360.f), pitch(wanted) - pitch(is));
    if (walking_) {
        // Only the distance over the ground counts, since the goal may be higher or lower than the
        // eye. Corners are approached more closely than the goal, so that the way isn't cut short.
        if (std::hypot(wanted.x, wanted.z) > (corners_.empty() ? kArm : kCorner)) {
            // Near its goal a walker looks ahead, not at the own feet.
            Input::SetAxis("Mouse Look", Vec2(missing.x, -pitch(is)) * kPixels);
            const double now = Time::RealNow();
            // `reached_` is the last place that counted as progress. As long as the walker stays
            // within 0.6 m of it, the time since then grows.
            if (glm::distance(eye.Position(), reached_) > kStep) reached_ = eye.Position(), reachedAt_ = now;
            // Somebody stands there: a step aside, to the one side and then to the other.
            const int tries = int((now - reachedAt_) / kStuck);
            // One second without progress gives tries = 1 and a step to the positive side; from
            // 1.6 to 3.2 s it goes to the other side, then back again. Without trouble it walks
            // ahead, but stands still while the view is 25 degrees or more off.
            Input::SetAxis("Movement", tries > 0 ? Vec2(tries % 4 < 2 ? 1 : -1, 0.3f) : Vec2(0, std::abs(missing.x) < kAhead ? 1 : 0));
            return;
        }
        if (!corners_.empty()) {
            facing_ = corners_.back();
            corners_.pop_back();
            // Each stretch between corners gets the full time, so a long way doesn't fail for its
            // length.
            giveUpAt_ = Time::RealNow() + kPatience;
            return;
        }
        // Arrived: the feet stop, and from here on the step is finished like a plain `face`, with
        // the eyes on the goal.
        walking_ = false;
        Input::SetAxis("Movement", Vec2(0));
    }
    // The view must stay within 0.2 degrees for six frames in a row, so that one just sweeping
    // past the goal doesn't count.
    steady_ = glm::length(missing) < kNear ? steady_ + 1 : 0;
    if (steady_ > kSteady) return StopTurning();
    // In proportion to what is missing: 30 degrees give 60 pixels, 3 give 6, so the turn slows
    // down as it gets near.
    Input::SetAxis("Mouse Look", missing * kPixels);
}

void PlayScript::StopTurning() {
    // Only after a walk: a plain `face` leaves alone a Movement that the script holds.
    if (walking_) Input::SetAxis("Movement", Vec2(0));
    Input::SetAxis("Mouse Look", Vec2(0));
    facing_.reset();
    corners_.clear();
    walking_ = false;
    // `until` shares this field and takes zero as not yet begun; an old deadline would cut its
    // patience short.
    giveUpAt_ = 0;
}

void PlayScript::MoveFinger() {
    constexpr double kMoves = 0.25;  // seconds
    // From 0 at the start to 1 at the goal, where it stays: the finger then rests there and is
    // still reported in every frame.
    const double now = Time::RealNow(), moved = std::min(1.0, (now - finger_->began) / kMoves);
    Input::TouchMove(0, glm::mix(finger_->from, finger_->to, float(moved)));
    // A drag with 1 second that begins at 10 s arrives at 10.25 and is lifted at 11.25.
    if (moved < 1 || now < finger_->until + kMoves) return;
    Input::TouchUp(0);
    finger_.reset();
    framesToWait_ = 2;
}

std::string PlayScript::Put(const Words& words) {
    Ref<Object> object = FindObject(words[0]);
    if (!object) return "there is no object " + words[0];
    object->SetPosition({Number(words, 1), Number(words, 2), Number(words, 3)});
    // Without YAW the object keeps its direction.
    if (words.size() <= 4) return {};
    object->SetEulerAngles({0, Number(words, 4), 0});
    // The player's body follows the view.
    if (Ref<Gaitwork::Player> player = object->Get<Gaitwork::Player>()) player->Rotate(object->Rotation());
    return {};
}

std::string PlayScript::Call(const Words& words, bool set) {
    Ref<Object> object = FindObject(words[0]);
    if (!object) return "there is no object " + words[0];
    Member member;
    if (std::string problem = FindMember(object, words[1], member); !problem.empty()) return problem;
    if (set) {
        const FieldInfo* field = member.type->FindField(member.name);
        if (!field) return words[1] + " is no field";
        // Reads straight into the component's memory, at the address that the type gives for this
        // field.
        return ReadValue(*field->type, field->address(member.owner), words[2]) ? "" : words[2] + " is no value for it";
    }
    const OperationInfo* operation = member.type->FindOperation(member.name);
    if (!operation) return words[1] + " is no operation that files can call";
    // Both ways are wrong: a value for an operation that takes none, and none for one that needs
    // it.
    if (bool(operation->argument) != (words.size() > 2)) return operation->argument ? "it needs a value" : "it takes no value";
    if (!operation->argument) {
        operation->call(member.owner, nullptr);
        return {};
    }
    // Lives until this function returns, thus longer than the call that is handed its address.
    AnyValue argument(*operation->argument);
    if (!ReadValue(argument.type, argument.value, words[2])) return words[2] + " is no value for it";
    operation->call(member.owner, argument.value);
    return {};
}

// Answers for `expect`, `when` and `until` alike and changes nothing in the world. Empty means
// that the condition holds; otherwise the text says what is the case instead.
std::string PlayScript::Check(const Words& words) const {
    Ref<Object> object = FindObject(words[0]);
    if (words.size() == 2) {
        // A missing object is a state here and no problem, so `expect Door absent` can succeed.
        // The longer form needs the object.
        const char* state = !object ? "absent" : object->IsActive() ? "active" : "inactive";
        return words[1] == state ? "" : words[0] + " is " + state;
    }
    if (!object) return "there is no object " + words[0];
    Member member;
    if (std::string problem = FindMember(object, words[1], member); !problem.empty()) return problem;
    const FieldInfo* field = member.type->FindField(member.name);
    if (!field) return words[1] + " is no field";
    // Written the same way, equal values have equal texts: "Red" and the number behind it, 1 and 1.0.
    AnyValue wanted(*field->type);
    if (!ReadValue(wanted.type, wanted.value, words[2])) return words[2] + " is no value for it";
    std::string is = WriteValue(*field->type, field->address(member.owner));
    // The wanted text was read into the field's own type and is written out again, so the
    // comparison doesn't depend on how the script spelled it.
    return is == WriteValue(wanted.type, wanted.value) ? "" : words[1] + " is " + is;
}

std::string PlayScript::PrintTree(const Words& words) const {
    // A std::function, because the lambda has to call itself for the children.
    std::function<void(const Object&, int)> print = [&](const Object& object, int depth) {
        std::string components;
        for (const Component* component : object.Components()) {
            components += " " + component->GetType().name + (component->IsEnabled() ? "" : " (off)");
        }
        Vec3 at = object.Position();
        // The empty text is padded to twice the depth, which makes the indentation. The place is
        // the one in the world, not relative to the parent.
        fmt::print("{:{}}{}{} [{:.1f} {:.1f} {:.1f}]{}\n", "", depth * 2, object.name, object.IsActiveSelf() ? "" : " (inactive)",
                   at.x, at.y, at.z, components);
        for (const Object* child : object.Children()) print(*child, depth + 1);
    };
    if (!words.empty()) {
        Ref<Object> object = FindObject(words[0]);
        if (!object) return "there is no object " + words[0];
        print(*object, 0);
        return {};
    }
    // Without an object the roots of each loaded scene are printed under its name, one level in.
    for (const std::string& name : World::Current().LoadedScenes()) {
        fmt::print("{}:\n", name);
        for (const Object* root : World::Current().FindScene(name)->Roots()) print(*root, 1);
    }
    return {};
}

}  // namespace engine
