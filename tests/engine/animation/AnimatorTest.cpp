/*
 * Runs an animator on a small figure and reads the outcome from joint angles, from the events
 * heard and from the state it is in. The fixture's controller has a body layer that blends
 * standing and walking by speed and punches on a trigger, and above it a masked arm layer. Tests
 * set parameters or states, let frames pass and then look; where one exact pose is needed, Show
 * and ApplyNow do without a frame. The last test samples a curve without any animator.
 */
#include "engine/animation/Animator.h"

#include "TestWorld.h"
#include "AssetText.h"
#include "engine/animation/AnimationSystem.h"
#include "engine/animation/ClipSamples.h"
#include "engine/render/Camera.h"

namespace {

// A key holds its time first and then the value, so a single key at 0 keeps the part turned by
// degrees about x for the whole clip. With an empty part the clip moves nothing.
std::shared_ptr<AnimationClip> Clip(float length, bool loop, const std::string& part, float degrees,
                                    std::vector<ClipEvent> events = {}) {
    auto clip = std::make_shared<AnimationClip>();
    clip->length = length;
    clip->loop = loop;
    if (!part.empty()) clip->parts[part].rotation = {Vec4(0, degrees, 0, 0)};
    clip->events = std::move(events);
    return clip;
}

/// A fighter: stands or walks by "speed", punches on a trigger, and can hold something with its arm.
class AnimatorTest : public TestWorld {
  protected:
    AnimatorTest() {
        Build(R"([{"name": "Bob", "children": [{"name": "Hips", "children": [{"name": "Arm"}, {"name": "Leg"}]}]}])");
        bob = Find("Bob");
        controller = AssetFromText<AnimatorController>(R"({
            "floats": {"speed": 0}, "bools": {"holds": false}, "triggers": ["punch"],
            "layers": [
                {"name": "Body",
                 "states": [
                    {"name": "Move", "motion": {"by": "speed", "motions": [{"clip": "stand"}, {"at": 1, "clip": "walk"}]},
                     "transitions": [{"to": "Punch", "when": ["punch"], "blend": 0.1}]},
                    {"name": "Punch", "motion": {"clip": "punch"}, "transitions": [{"to": "Move", "exit": 0.9, "blend": 0.3}]},
                    {"name": "Fall", "motion": {"clip": "stand"}}]},
                {"name": "Arms", "mask": ["Arm"],
                 "states": [{"name": "Free", "transitions": [{"to": "Hold", "when": ["holds"], "blend": 0}]},
                            {"name": "Hold", "motion": {"clip": "hold"}, "transitions": [{"to": "Free", "when": ["!holds"], "blend": 0}]}]}]
        })");
        controller->clips["stand"] = Clip(2, true, "Leg", 0);
        controller->clips["walk"] = Clip(1, true, "Leg", 40, {{0.5f, "step"}});
        controller->clips["punch"] = Clip(0.5f, false, "Arm", -80, {{0.2f, "hit"}, {0.5f, "done"}});
        auto hold = Clip(1, true, "Arm", -30);
        // Hold turns the leg as well, so a leg at 70 would show that the arm layer's mask had let
        // it through.
        hold->parts["Leg"].rotation = {Vec4(0, 70, 0, 0)};
        controller->clips["hold"] = hold;
        EXPECT_EQ(controller->Faults(), std::vector<std::string>());
        animator = bob->Add<Animator>();
        animator->SetController(controller);
        for (const char* name : {"hit", "done", "step"}) {
            animator->events[name].Add(animator.Get(), [this](AnimationEvent event) { heard.push_back(event.name); });
        }
    }
    // Measured from 0 as a signed turn, so that -30 does not come back as 330.
    float Angle(const std::string& part) { return DeltaAngle(0, bob->FindDeep(part)->LocalEulerAngles().x); }

    std::shared_ptr<AnimatorController> controller;
    Ref<Object> bob;
    Ref<Animator> animator;
    std::vector<std::string> heard;
};

// Standing gives 0 degrees and walking 40, so speed 0.5 gives 20; 7 lies beyond the last motion
// and counts as 1.
TEST_F(AnimatorTest, BlendsBetweenMotionsAlongAParameter) {
    Run(0.1f);
    EXPECT_NEAR(Angle("Leg"), 0, 0.1f);
    animator->Set("speed", 0.5f);
    Run(0.1f);
    EXPECT_NEAR(Angle("Leg"), 20, 1);
    animator->Set("speed", 7);
    Run(0.1f);
    EXPECT_NEAR(Angle("Leg"), 40, 0.1f);
}

TEST_F(AnimatorTest, APunchHitsOnceAndReturnsEvenThoughItsEndIsBlendedOver) {
    animator->Fire("punch");
    Run(1.5f);
    EXPECT_EQ(heard, (std::vector<std::string>{"hit", "done"}));
    EXPECT_EQ(animator->StateName(), "Move");
    EXPECT_NEAR(Angle("Arm"), 0, 0.1f);
}

// Twelve frames of 0.04 s reach 0.48 s and the thirteenth 0.52 s, past both the event at 0.49 and
// the restart at 0.5. The event must not be lost when the state begins again.
TEST_F(AnimatorTest, ASlowFrameLosesNoEventOfAClipThatBeginsAgain) {
    auto repeats = AssetFromText<AnimatorController>(R"({"layers": [{"name": "Body", "states": [
        {"name": "Punch", "motion": {"clip": "punch"}, "transitions": [{"to": "Punch", "exit": 1, "again": true, "blend": 0}]}]}]})");
    repeats->clips["punch"] = Clip(0.5f, false, "Arm", -80, {{0.49f, "done"}});
    animator->SetController(repeats);
    for (int i = 0; i < 50; ++i) world().Frame(0.04f);
    EXPECT_EQ(heard.size(), 3);
}

// The punch is left at 0.15 s, before its first event at 0.2 s. Unlike a clip that leaves by its
// own exit, one that is broken off stays silent while it is blended out.
TEST_F(AnimatorTest, EventsOfAnInterruptedClipNeverFire) {
    animator->Fire("punch");
    Run(0.15f);
    animator->PlayBlended("Fall", 0.4f);
    Run(2);
    EXPECT_TRUE(heard.empty());

    animator->Play("Move");
    animator->Fire("punch");
    Run(0.1f);
    animator->SetEnabled(false);  // put away in the middle ...
    Run(1);
    animator->SetEnabled(true);   // ... and taken out again
    Run(1);
    EXPECT_TRUE(heard.empty());
    EXPECT_EQ(animator->StateName(), "Move");
}

// The frame of 2 s passes hit at 0.2 s and done at 0.5 s together; once the handler has changed
// the state, done must not follow.
TEST_F(AnimatorTest, AnEventThatInterruptsItsOwnClipSilencesTheRestOfTheSameFrame) {
    animator->events["hit"].Add(animator.Get(), [this](AnimationEvent) { animator->Play("Fall"); });
    animator->Fire("punch");
    world().Frame(0.01f);
    world().Frame(2);
    EXPECT_EQ(heard, std::vector<std::string>{"hit"});
}

// Steps come at 0.5, 1.5 and 2.5 s: one by 1.25 s, three by 3.25 s. Out of sight only the posing
// is saved, while time and events go on.
TEST_F(AnimatorTest, LoopsRepeatTheirEventsEvenWhereNobodySeesThem) {
    Ref<Object> eye = Make<Camera>("Eye")->object();
    animator->Set("speed", 1);
    Run(1.25f);
    EXPECT_EQ(heard.size(), 1u);
    eye->SetPosition({0, 0, 500});
    Run(2);
    EXPECT_EQ(heard.size(), 3u);
    EXPECT_EQ(world().Get<AnimationSystem>().PosedCount(), 0);
    eye->SetPosition({0, 0, -5});
    Frame(2);
    EXPECT_EQ(world().Get<AnimationSystem>().PosedCount(), 1);
}

// Free has no motion, so the arm keeps what lies below it. Hold takes over at once because its
// blend is 0, and half the layer's weight gives half of -30.
TEST_F(AnimatorTest, ALayerMovesOnlyItsPartsAndNothingWhileEmpty) {
    animator->Set("speed", 1);
    Run(0.1f);
    EXPECT_NEAR(Angle("Arm"), 0, 0.1f);
    animator->TurnOn("holds");
    Run(0.1f);
    EXPECT_NEAR(Angle("Arm"), -30, 0.1f);
    EXPECT_NEAR(Angle("Leg"), 40, 0.1f) << "the mask leaves the legs to the layer below";
    animator->SetLayerWeight(1, 0.5f);
    Run(0.1f);
    EXPECT_NEAR(Angle("Arm"), -15, 1);
}

TEST_F(AnimatorTest, OneCharacterCanPlayAnotherClipUnderAName) {
    animator->ReplaceClip("walk", Clip(4, true, "Leg", 10));
    animator->Set("speed", 1);
    Run(0.1f);
    EXPECT_NEAR(Angle("Leg"), 10, 0.1f);
    EXPECT_FLOAT_EQ(animator->ClipLength("walk"), 4);
    animator->ReplaceClip("walk", {});
    Run(0.1f);
    EXPECT_NEAR(Angle("Leg"), 40, 0.1f);
    EXPECT_FLOAT_EQ(animator->ClipLength("walk"), 1);
    EXPECT_FLOAT_EQ(animator->ClipLength("nothing"), 0);
}

TEST_F(AnimatorTest, StandsStillWhilePausedUnlessInRealTime) {
    animator->Set("speed", 1);
    Time::SetPauseFactor(0);
    Frame(60);
    EXPECT_FLOAT_EQ(animator->StateTime(), 0);
    animator->realTime = true;
    Frame(30);
    EXPECT_NEAR(animator->StateTime(), 0.5f, 0.02f);
}

TEST_F(AnimatorTest, MissingNamesAreReported) {
    struct { std::function<void()> call; const char* complaint; } cases[] = {
        {[&] { animator->Set("sped", 1); }, "no parameter \"sped\""},
        {[&] { animator->Play("Swim"); }, "no state \"Swim\""},
        {[&] { animator->ReplaceClip("swim", {}); }, "no clip \"swim\""},
        {[&] { animator->Show(Clip(1, false, "Tail", 5), 0, 1); animator->ApplyNow(); }, "\"Tail\", which is not there"},
    };
    for (auto& one : cases) {
        log::Capture log;
        one.call();
        EXPECT_TRUE(log.Has(one.complaint)) << one.complaint;
    }
    auto faulty = AssetFromText<AnimatorController>(R"({"layers": [{"name": "Body", "states": [
        {"name": "A", "motion": {"clip": "none"}, "transitions": [{"to": "B", "when": ["x > 1"]}]}]}]})");
    // The clip, the target state and the parameter are each missing.
    EXPECT_EQ(faulty->Faults().size(), 3u);
}

// At 0.4 s the leg is still on: activity holds its last key until the next at 0.5 s, while speed
// already lies between its keys 1 and 3.
TEST_F(AnimatorTest, ClipsDriveFieldsAndActivity) {
    auto clip = Clip(1, false, "", 0);
    FromText(clip->fields, R"([{"part": "", "field": "Animator.speed", "keys": [[0, 1], [1, 3]]},
                               {"part": "Hips/Leg", "field": "active", "keys": [[0, 1], [0.5, 0]]}])");
    animator->Show(clip, 0.4f, 1);
    animator->ApplyNow();
    EXPECT_TRUE(bob->FindDeep("Leg")->IsActive());
    EXPECT_GT(animator->speed, 1.5f);
    animator->Show(clip, 1, 1);
    animator->ApplyNow();
    EXPECT_FALSE(bob->FindDeep("Leg")->IsActive());
    EXPECT_NEAR(animator->speed, 3, 0.01f);
}

TEST(AnimationClipTest, CurvesPassTheirKeysSmoothlyAndNeverSwingBeyond) {
    AnimationClip clip;
    clip.length = 2;
    clip.loop = true;
    clip.parts["A"].position = {Vec4(0, 0, 0, 0), Vec4(0.5f, 1, 0, 0), Vec4(1, 1, 5, 0)};
    const auto& samples = clip.GetSamples();
    const auto& curve = samples.parts[0].position;
    for (const Vec3& at : curve) {
        EXPECT_GE(at.x, -1e-4f);
        EXPECT_LE(at.x, 1 + 1e-4f);
    }
    // Sample 15 is the key at 0.5 s, as there are 30 samples to a second.
    EXPECT_NEAR(curve[15].x, 1, 0.01f);
    EXPECT_NEAR(Distance(curve.front(), curve.back()), 0, 1e-4f) << "a loop closes";
    // From 0.5 to 1 s the curve covers 5 units in 15 steps, about 0.33 each; 0.8 allows for easing
    // but not for a jump.
    for (size_t i = 1; i < curve.size(); ++i) EXPECT_LT(Distance(curve[i], curve[i - 1]), 0.8f);
}

}  // namespace
