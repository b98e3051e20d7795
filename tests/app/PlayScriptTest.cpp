/*
 * Runs short written scripts against a small built world and checks what they changed, how many
 * frames they took and what they logged. Play hands the text to a PlayScript and puts each Frame
 * between BeforeFrame and AfterFrame until the script has ended. Till offers fields and operations
 * that scripts reach by name, and Neck is a camera that lags behind the mouse. The frame count
 * stays in a member, from which the tests read how much time went by.
 */
#include "TestWorld.h"
#include "app/PlayScript.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"

namespace {

/// Counts what reaches it.
class Till : public Component {
    COMPONENT(Till, Component);

  public:
    int money = 0;
    std::string owner;
    Vec3 place{0};
    void Take(int amount) { money += amount; }
    void Name(std::string name) { owner = name; }
    void Empty() { money = 0; }
};
// Makes the members reachable by name from scripts and built data, as in "Till.Take". A name that
// is not listed, such as Steal further down, is refused.
DESCRIBE(Till) {
    FIELDS(money, owner, place);
    OPERATIONS(Take, Name, Empty);
}

/// Turns as the mouse does, a little later, as a player's view.
class Neck : public Component {
    COMPONENT(Neck, Component);

  public:
    Vec2 wanted{0}, is{0};  ///< yaw and pitch, degrees

  protected:
    void OnUpdate() override {
        // A tenth of the mouse vector is added to the wanted angles, and the view then closes half
        // of what is missing: 10 degrees off becomes 5, then 2.5. A script that aims has to cope
        // with this delay.
        wanted += Input::Find("Mouse Look")->Vector() * 0.1f;
        is += (wanted - is) * 0.5f;
        // Pitch is negated because a positive turn about x looks down.
        object()->SetEulerAngles({-is.y, is.x, 0});
    }
};
DESCRIBE(Neck) {}

class PlayScriptTest : public TestWorld {
  protected:
    /// Plays to the end and tells whether all went well.
    bool Play(const std::string& steps) {
        PlayScript script;
        EXPECT_TRUE(script.Add(steps, "test"));
        // The cap keeps a script that never ends from hanging the test. The count starts anew with
        // each call and is left for the caller to read.
        for (frames = 0; !script.HasEnded() && frames < 10000; ++frames) {
            script.BeforeFrame();
            Frame();
            script.AfterFrame();
        }
        return !script.HasFailed();
    }
    int frames = 0;
};

TEST_F(PlayScriptTest, DoesWhatDataAndFingersCouldDo) {
    Build(R"([{"name": "Shop", "Till": {}, "children": [{"name": "Sign", "active": false}]},
              {"name": "Screen", "Canvas": {}, "children": [
                  {"name": "Buy", "Rect": {"size": [200, 100]}, "Image": {},
                   "Button": {"onClick": [{"on": "Shop", "do": "Till.Take", "with": 5}]}}]}])");
    Frame();
    // The call gives 2 and the tapped button 5, which makes 7. The semicolons inside the comment
    // line and inside the quoted name must not split a step: a wait of 1000 seconds would run into
    // the cap of 10000 frames.
    EXPECT_TRUE(Play(R"(
        # a comment; wait 1000
        call Shop Till.Take 2; tap Screen/Buy
        expect Shop Till.money 7
        call Shop Till.Name "Bu Sari; the second"
        set Shop Till.place [1, 2.5, 3]
        expect Shop Till.place [1.0,2.5,3]
        expect Sign inactive ; call Shop/Sign SetActive true ; expect Sign active
        call Sign Destroy
        expect Shop/Sign absent
    )"));
    EXPECT_EQ(The<Till>("Shop")->owner, "Bu Sari; the second");
}

TEST_F(PlayScriptTest, WaitsInRealTimeAndHoldsActions) {
    Ref<Till> till = Make<Till>("Shop");
    Tween::Later(1, [till] { till->Take(1); });
    EXPECT_TRUE(Play("hold Movement 0 1; until Shop Till.money 1"));
    // One second of the tween is 60 frames, with some leeway for the steps around it.
    EXPECT_NEAR(frames, 60, 6);
    // The held action outlasts the script that held it, until another script releases it.
    EXPECT_EQ(Input::Find("Movement")->Vector(), Vec2(0, 1));
    // With game time standing still, "wait 0.5" must still pass: 30 frames for the wait and 30
    // counted ones make 60.
    Time::SetPauseFactor(0);
    EXPECT_TRUE(Play("release Movement; wait 0.5; frames 30"));
    EXPECT_NEAR(frames, 60, 3);
    EXPECT_EQ(Input::Find("Movement")->Vector(), Vec2(0));
    Time::SetPauseFactor(1);
}

TEST_F(PlayScriptTest, PassesOverWhatItIsNotTheTimeFor) {
    Ref<Till> till = Make<Till>("Shop");
    // The first condition is false and its step is skipped without counting as a failure, so the
    // till holds 2 and not 7.
    EXPECT_TRUE(Play("when Shop absent then call Shop Till.Take 5; when Shop active then call Shop Till.Take 2"));
    EXPECT_EQ(till->money, 2);
    log::Capture log;
    PlayScript incomplete;
    EXPECT_FALSE(incomplete.Add("when Shop active", "test"));
}

TEST_F(PlayScriptTest, StopsAtTheFirstStepThatFails) {
    struct Case {
        const char* step;
        const char* complaint;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"expect Shop Till.money 1", "Till.money is 0"},
             {"expect Nobody active", "Nobody is absent"},
             {"call Shop Till.Steal", "no operation"},
             {"call Shop Till.Take", "needs a value"},
             {"call Shop Till.Take much", "no value for it"},
             {"call Shop Lamp.Light", "has no Lamp"},
             {"press Fly", "no action \"Fly\""},
             {"tap Shop", "hidden"},
             {"until Shop absent", "Shop is active"},
             {"screenshot x.png", "no display"},
         }) {
        Ref<Till> till = Make<Till>("Shop");
        log::Capture log;
        EXPECT_FALSE(Play(std::string("frames 1\n") + c.step + "\ncall Shop Till.Take 100")) << c.step;
        EXPECT_TRUE(log.Has(c.complaint)) << c.step << ": " << (log.lines.empty() ? "" : log.lines.back());
        EXPECT_TRUE(log.Has("test line 2")) << c.step;
        EXPECT_EQ(till->money, 0);
        // Scripts find the Shop by name, so the old one has to be gone before the next case makes
        // its own.
        world().DestroyNow(till->object());
    }
}

TEST_F(PlayScriptTest, FacesWhatItIsTold) {
    Build(R"([{"name": "Eyes", "position": [0, 1, 0], "Camera": {}, "Neck": {}},
              {"name": "Crate", "position": [-3, 0, -2], "BoxCollider": {"center": [0, 1, 0]}}])");
    EXPECT_TRUE(Play("face Crate"));
    // The eye is at height 1 and so is the centre of the crate's collider, which makes the
    // expected direction level. Facing aims at that centre and not at the object's origin on the
    // ground. A dot product of 0.9999 allows about 0.8 degrees.
    EXPECT_GT(glm::dot(Find("Eyes")->Forward(), Normalized(Vec3(-3, 0, -2))), 0.9999f);
    EXPECT_TRUE(Play("face 2 5 1"));
    // Three numbers are a point in the world: (2, 5, 1) less the eye at (0, 1, 0) gives (2, 4, 1).
    EXPECT_GT(glm::dot(Find("Eyes")->Forward(), Normalized(Vec3(2, 4, 1))), 0.9999f);
}

TEST_F(PlayScriptTest, NamesEveryLineItDoesNotUnderstand) {
    log::Capture log;
    PlayScript script;
    EXPECT_FALSE(script.Add("wait 1\njump\nwait long\nat 1 2 x", "test"));
    // Only "wait 1" is valid. Each of the other three lines logs once, so Add reads on after a
    // mistake.
    EXPECT_EQ(log.lines.size(), 3u);
    EXPECT_TRUE(log.Has("test line 2: there is no step \"jump\""));
    EXPECT_TRUE(log.Has("test line 4"));
}

}  // namespace
