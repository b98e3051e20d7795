/*
 * Reads and writes the conditions of transitions as short text, and lets controllers build on one
 * another. States and parameters come from the root at the end of the chain of bases, and so does
 * the plan, which controllers on the same root share. Clips are looked up from the nearest
 * controller onwards, so the plan holds their names, and a machine finds them through the
 * controller it was given.
 */
#include "engine/animation/AnimatorController.h"

#include <fmt/core.h>

#include <charconv>

#include "engine/animation/AnimatorPlan.h"

namespace engine {

DESCRIBE(Motion) { FIELDS(at, clip, by, motions); }
DESCRIBE(AnimatorTransition) { FIELDS(to, when, exit, blend, again); }
DESCRIBE(AnimatorState) { FIELDS(name, motion, speed, speedBy, transitions); }
DESCRIBE(AnimatorLayer) { FIELDS(name, weight, mask, states, any); }
DESCRIBE(AnimatorController) { FIELDS(base, clips, floats, ints, bools, triggers, layers); }

namespace {
struct Sign {
    std::string_view text;
    AnimatorCondition::Test test;
};
// The spaces belong to the sign: "State==1" has none, so it is read as a flag whose name is the
// whole text.
constexpr Sign kSigns[] = {{" > ", AnimatorCondition::Test::Greater},
                           {" < ", AnimatorCondition::Test::Less},
                           {" == ", AnimatorCondition::Test::Equal},
                           {" != ", AnimatorCondition::Test::NotEqual}};
}  // namespace

bool Codec<AnimatorCondition>::Read(AnimatorCondition& v, const Reader& in) {
    std::string text;
    if (!in.Read(text)) return false;
    v = AnimatorCondition();
    for (const Sign& sign : kSigns) {
        size_t at = text.find(sign.text);
        if (at == text.npos) continue;
        v.parameter = text.substr(0, at);
        v.test = sign.test;
        // In "MoveState > 0.5" the sign is found at 9 and is 3 long, so the number starts at 12.
        // from_chars skips no spaces and stops at the first character that doesn't fit, hence the
        // test that it came to the end.
        const char* begin = text.data() + at + sign.text.size();
        const char* end = text.data() + text.size();
        auto [stop, error] = std::from_chars(begin, end, v.value);
        if (error != std::errc() || stop != end) return in.Complain("\"" + text + "\" compares with no number");
        return true;
    }
    bool off = text.starts_with('!');
    v.parameter = text.substr(off ? 1 : 0);
    v.test = off ? AnimatorCondition::Test::Off : AnimatorCondition::Test::On;
    return true;
}

void Codec<AnimatorCondition>::Write(const AnimatorCondition& v, Writer& out) {
    std::string text = v.test == AnimatorCondition::Test::Off ? "!" + v.parameter : v.parameter;
    // On and Off aren't in the table, so their text stays as it is.
    for (const Sign& sign : kSigns) {
        if (sign.test == v.test) text += fmt::format("{}{}", sign.text, v.value);
    }
    out.Write(text);
}

AnimatorController::AnimatorController() = default;
AnimatorController::~AnimatorController() = default;

const AnimatorController& AnimatorController::Root() const {
    const AnimatorController* root = this;
    // A ring of bases would never end; no sound chain is this long.
    for (int i = 0; i < 16 && root->base; ++i) root = root->base.Get();
    return *root;
}

// The first entry under the name ends the walk, so a controller's own clip hides its base's.
std::shared_ptr<AnimationClip> AnimatorController::FindClip(const std::string& name) const {
    const AnimatorController* at = this;
    for (int i = 0; i < 16 && at; ++i, at = at->base.Get()) {
        if (auto found = at->clips.find(name); found != at->clips.end()) return found->second.Shared();
    }
    return nullptr;
}

const AnimatorPlan& AnimatorController::GetPlan() const {
    const AnimatorController& root = Root();
    // Made once and kept: states or parameters changed afterwards don't reach it.
    if (!root.plan_) root.plan_ = std::make_unique<AnimatorPlan>(root);
    return *root.plan_;
}

const std::vector<std::string>& AnimatorController::Faults() const { return GetPlan().faults; }

}  // namespace engine
