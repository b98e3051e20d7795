/*
 * Tests the ground the game stands on: objects and components, references, events, loading from
 * data, routines, tweens and the text form of records. Most tests build small worlds from text and
 * compare the list of callbacks that Diary components write down. Calls hands that list over and
 * empties it, so each comparison covers what happened since the last one. The tests of records
 * need no world and use plain structs.
 */
#include <filesystem>
#include <fstream>

#include "TestWorld.h"
#include "engine/Tween.h"

namespace {

// Shared by all diaries, so that the order between different objects can be seen. The fixture
// empties it before each test.
std::vector<std::string> calls;

/// Writes down every callback it gets.
class Diary : public Component {
    COMPONENT(Diary, Component);

  public:
    Ref<Object> other;
    Event<> onNote;
    Event<int> onNumber;
    int number = 0;
    int order = 0;
    std::vector<Ref<Diary>> friends;

    void Note() { Say("note"); }
    void SetNumber(int value) { number = value; }
    // Fails when other was never set, which one test below relies on.
    void UseOther() { other->SetActive(false); }
    // Takes the name the object has at the moment, so a copy renamed later is told apart from its
    // original.
    void Say(const std::string& what) { calls.push_back(object()->name + " " + what); }

  protected:
    void OnCreated() override { Say("created"); }
    void OnEnabled() override { Say("enabled"); }
    void OnStarted() override { Say("started"); }
    void OnDisabled() override { Say("disabled"); }
    void OnDestroyed() override { Say("destroyed"); }
    int StartOrder() const override { return order; }
};
// Makes the fields and operations known by name. Data can set or call just what is listed here.
DESCRIBE(Diary) {
    FIELDS(other, onNote, onNumber, number, order, friends);
    OPERATIONS(Note, SetNumber, UseOther);
}

class ObjectTest : public TestWorld {
  protected:
    ObjectTest() { calls.clear(); }
    std::vector<std::string> Calls() { return std::exchange(calls, {}); }
};
using Lines = std::vector<std::string>;

TEST_F(ObjectTest, CallbacksFollowActivity) {
    // B is inactive from the start and gets no callback, not even "created", until it is switched
    // on.
    Build(R"([{"name": "A", "Diary": {"order": 5}, "children": [{"name": "B", "active": false, "Diary": {}}]},
              {"name": "C", "Diary": {}}])");
    EXPECT_EQ(Calls(), (Lines{"A created", "A enabled", "C created", "C enabled"}));
    Frame();
    // Lower numbers start first: C has 0 and A has 5, although A was created earlier.
    EXPECT_EQ(Calls(), (Lines{"C started", "A started"}));
    Find("A/B")->SetActive(true);
    Frame();
    EXPECT_EQ(Calls(), (Lines{"B created", "B enabled", "B started"}));
    Find("A")->SetActive(false);
    // Switching off goes from the children up to the parent, switching on from the parent down.
    EXPECT_EQ(Calls(), (Lines{"B disabled", "A disabled"}));
    // B keeps its own switch while the parent is off, so it comes back together with A.
    EXPECT_TRUE(Find("A/B")->IsActiveSelf());
    EXPECT_FALSE(Find("A/B")->IsActive());
    Find("A")->SetActive(true);
    Frame();
    // "started" is missing on purpose: it comes once in the life of a component.
    EXPECT_EQ(Calls(), (Lines{"A enabled", "B enabled"}));
}

TEST_F(ObjectTest, DestroyedReadsAsAbsentAtOnceAndEndsWithTheFrame) {
    Build(R"([{"name": "A", "Diary": {}, "children": [{"name": "B", "Diary": {}}]}])");
    Ref<Object> a = Find("A"), b = Find("A/B");
    Ref<Diary> diary = b->Get<Diary>();
    Calls();
    a->Destroy();
    // References and searches treat the object as gone at once, while its callbacks wait for the
    // end of the frame. Code may therefore destroy things in the middle of a callback.
    EXPECT_FALSE(a);
    EXPECT_TRUE(diary.WasDestroyed());
    EXPECT_EQ(b, nullptr);
    EXPECT_FALSE(world().Find("A"));
    EXPECT_FALSE(world().FindFirst<Diary>(true));
    EXPECT_TRUE(Calls().empty());
    Frame();
    EXPECT_EQ(Calls(), (Lines{"A disabled", "A destroyed", "B disabled", "B destroyed"}));
}

TEST_F(ObjectTest, UsingAnAbsentReferenceEndsOnlyThatListener) {
    Ref<Diary> diary = Make<Diary>("A");
    // The field other is unset, so this listener fails. The event logs the fault with the owner's
    // name and goes on to the next one.
    diary->onNote.Add(diary.Get(), &Diary::UseOther);
    diary->onNote.Add(diary.Get(), &Diary::Note);
    Calls();
    log::Capture log;
    diary->onNote();
    EXPECT_TRUE(log.Has("A: Diary"));
    EXPECT_TRUE(log.Has("never set"));
    EXPECT_EQ(Calls(), (Lines{"A note"}));
}

TEST_F(ObjectTest, EventsFromDataRunFirstAndSurviveRemoval) {
    Build(R"([{"name": "A", "Diary": {
                 "onNote": [{"do": "Diary.Note"}, {"on": "B", "do": "SetActive", "with": false}],
                 "onNumber": [{"on": "B", "do": "Diary.SetNumber"}, {"do": "Diary.SetNumber", "with": 7}]}},
              {"name": "B", "Diary": {}}])");
    Ref<Diary> a = The<Diary>("A"), b = The<Diary>("B");
    a->onNote.Add(b.Get(), &Diary::Note);
    Calls();
    a->onNote();
    // Listeners from data come first, in the order of the file, then those added in code. B notes
    // the call although it has just been switched off.
    EXPECT_EQ(Calls(), (Lines{"A note", "B disabled", "B note"}));
    // An operation without "with" receives the event's own value, 3. One with "with" gets the
    // fixed 7.
    a->onNumber(3);
    EXPECT_EQ(b->number, 3);
    EXPECT_EQ(a->number, 7);
    // Takes away the listeners added in code and leaves those from data. B was off already, so
    // switching it off again writes nothing.
    a->onNote.RemoveListeners();
    a->onNote();
    EXPECT_EQ(Calls(), (Lines{"A note"}));
    a->onNote.Add(b.Get(), &Diary::Note);
    b->object()->Destroy();
    // With B destroyed, both the data's call to it and the listener it owned are passed over.
    a->onNote();
    EXPECT_EQ(Calls(), (Lines{"A note"}));
}

TEST_F(ObjectTest, ListenersMayChangeTheListWhileItRuns) {
    Ref<Diary> a = Make<Diary>("A");
    Calls();
    // The list being run is the one from the moment of the call. B's listener still gets its turn
    // after being removed, while the one after this drops out because its owner is destroyed.
    a->onNote.Add(a.Get(), [a] {
        a->onNote.RemoveListeners();
        a->onNote.Add(a.Get(), &Diary::Note);
        a->object()->Destroy();
    });
    a->onNote.Add(a.Get(), [a] { calls.push_back("never"); });
    Ref<Diary> other = Make<Diary>("B");
    a->onNote.Add(other.Get(), &Diary::Note);
    Calls();
    a->onNote();
    EXPECT_EQ(Calls(), (Lines{"B note"}));
}

TEST_F(ObjectTest, CopiesPointIntoThemselves) {
    Build(R"([{"name": "Outside"},
              {"name": "A", "position": [1, 2, 3], "Diary": {"other": "Outside", "friends": ["B", "."], "number": 4,
                 "onNote": [{"on": "B", "do": "Diary.Note"}]},
               "children": [{"name": "B", "Diary": {"other": "A"}}]}])");
    Ref<Object> copy = world().Copy(Find("A"));
    copy->name = "Copy";
    copy->Find("B")->name = "CopyB";
    Ref<Diary> diary = copy->Get<Diary>();
    // References to things inside the copied tree lead to their copies, those to things outside
    // stay as they are. "." stands for the object itself.
    EXPECT_EQ(diary->other, Find("Outside"));
    EXPECT_EQ(diary->friends[0]->object(), copy->Child(0));
    EXPECT_EQ(diary->friends[1], diary);
    EXPECT_EQ(diary->number, 4);
    EXPECT_EQ(copy->Child(0)->Get<Diary>()->other, copy);
    EXPECT_EQ(copy->Position(), Vec3(1, 2, 3));
    Calls();
    diary->onNote();
    // The target of an event is moved over in the same way, so the copied child answers and not
    // the original.
    EXPECT_EQ(Calls(), (Lines{"CopyB note"}));
}

TEST_F(ObjectTest, BrokenDataNamesTheObjectAndKeyAndLoadsTheRest) {
    // Each piece of data has one fault, and the complaint is the part of the message that must
    // appear in the log.
    struct Case {
        const char* object;
        const char* complaint;
    } cases[] = {
        {R"({"name": "X", "Diary": {"numbr": 3}})", "X: Diary.numbr: Diary has no such field"},
        {R"({"name": "X", "Diary": {"number": "three"}})", "X: Diary.number: a whole number is expected"},
        {R"({"name": "X", "Diary": {"other": "Nobody"}})", "X: Diary.other: no object \"Nobody\""},
        {R"({"name": "X", "Diary": {"friends": ["Y"]}, "children": [{"name": "Y"}]})", "has no such component"},
        {R"({"name": "X", "Diery": {}})", "there is no component Diery"},
        {R"({"name": "X", "Diary": {"onNote": [{"do": "Diary.Sing"}]}})", "there is no operation Diary.Sing"},
        {R"({"name": "X", "Diary": {"onNote": [{"do": "Diary.SetNumber"}]}})", "needs a value"},
        {R"({"name": "X", "Diary": {"onNote": [{"do": "Diary.SetNumber", "with": "x"}]}})", "a whole number is expected"},
        {R"({"name": "X", "Diary": {"onNumber": [{"on": "Y", "do": "Diary.SetNumber"}]}, "children": [{"name": "Y"}]})",
         "\"Y\" has no Diary"},
        {R"({"name": "X", "positon": [0, 0, 0], "Diary": {}})", "X: positon: objects have no such key"},
        {R"({"name": "X", "template": "no/such", "Diary": {}})", "no template"},
    };
    for (const Case& one : cases) {
        log::Capture log;
        Ref<Object> object = world().CreateFrom(one.object);
        EXPECT_TRUE(log.Has(one.complaint)) << one.object << "\n" << (log.lines.empty() ? "" : log.lines[0]);
        ASSERT_TRUE(object);
        EXPECT_EQ(object->name, "X");
        // The object must be gone before the next case, which uses the same names X and Y.
        object->Destroy();
        Frame();
    }
}

TEST_F(ObjectTest, AFaultOfATemplateIsToldOnceAlsoWhenItNamesThingsAroundIt) {
    // The stream is a temporary that closes at the end of the statement, so the file is complete
    // before anything reads it.
    std::ofstream(DataFolder() + "/inner.json") << R"({"name": "Inner", "Diary": {"numbr": 3, "other": "Around"}})";
    const auto templates = std::filesystem::absolute(Assets::FilePath("templates")).lexically_normal();
    // Templates are named by their path from the templates folder, without the extension, so the
    // files in the data folder need a relative path.
    const std::string inner = std::filesystem::path(DataFolder() + "/inner").lexically_relative(templates);
    std::ofstream(DataFolder() + "/outer.json") << R"({"name": "Outer", "children": [{"template": ")" << inner << R"("}]})";
    const std::string outer = std::filesystem::path(DataFolder() + "/outer").lexically_relative(templates);
    log::Capture log;
    // The inner template is loaded twice, inside outer and by itself, but its wrong key is
    // reported once. With the scene's own "nummer" that makes two lines.
    Build(R"([{"name": "Around"}, {"template": ")" + outer + R"("}, {"template": ")" + inner + R"(", "Diary": {"nummer": 3}}])");
    // "Around" lies outside the template, so the name has to be looked up in the scene that uses
    // it.
    EXPECT_EQ(The<Diary>("Outer/Inner")->other, Find("Around"));
    EXPECT_TRUE(log.Has("Diary.numbr"));
    EXPECT_TRUE(log.Has("Diary.nummer")) << "what the scene itself says is read for the first time";
    EXPECT_EQ(log.lines.size(), 2u);
}

TEST_F(ObjectTest, ReparentingKeepsThePoseAskedFor) {
    Ref<Object> parent = Make("P"), child = Make("C");
    parent->SetPose({10, 0, 0}, FromEuler({0, 90, 0}));
    parent->SetLocalScale({2, 2, 2});
    child->SetPosition({10, 0, 4});
    child->SetParent(parent);
    EXPECT_LT(Distance(child->Position(), {10, 0, 4}), 1e-4f);
    // The child is (0, 0, 4) away from the parent. Undoing the quarter turn gives (-4, 0, 0), and
    // the parent's scale of 2 halves that to (-2, 0, 0).
    EXPECT_LT(Distance(child->LocalPosition(), {-2, 0, 0}), 1e-4f);
    EXPECT_LT(Distance(child->WorldScale(), Vec3(1)), 1e-4f);
    // With false the local values are kept instead of the world pose, so the former local position
    // becomes the position in the world.
    child->SetParent(nullptr, false);
    EXPECT_LT(Distance(child->Position(), {-2, 0, 0}), 1e-4f);
    uint32_t version = child->PoseVersion();
    parent->SetPosition({});
    // A child that has been let go no longer follows, so moving the old parent must not count as a
    // change of its pose.
    EXPECT_EQ(child->PoseVersion(), version);
}

TEST_F(ObjectTest, EulerAnglesReadBack) {
    // The same rotation can be written in several ways: (0, 180, 0) equals (180, 0, 180). Reading
    // back has to give the form with angles from 0 to 360 that was put in.
    for (Vec3 angles : {Vec3(10, 20, 30), Vec3(350, 270, 5), Vec3(0, 180, 0), Vec3(80, 1, 359)}) {
        Vec3 back = ToEuler(FromEuler(angles));
        EXPECT_LT(Distance(back, angles), 1e-2f) << angles.x << " " << angles.y << " " << angles.z;
    }
    EXPECT_LT(Distance(FromEuler({0, 90, 0}) * kForward, kRight), 1e-5f);
    EXPECT_LT(Distance(LookRotation({1, 0, 0}) * kForward, kRight), 1e-5f);
    // Looking straight up is the special case where the direction lies along the usual up axis.
    EXPECT_LT(Distance(LookRotation({0, 1, 0}) * kForward, kUp), 1e-5f);
}

class Worker : public Component {
    COMPONENT(Worker, Component);

  public:
    std::vector<std::string> log;
    bool open = false;
    // The waiting condition in Work holds a copy. When the count is back at 1, the finished
    // routine has released what it held.
    std::shared_ptr<int> token = std::make_shared<int>(1);

    // The name is taken by value because the routine outlives the call that created it.
    Routine Work(std::string name) {
        log.push_back(name + " begins");
        co_await Seconds(0.5);
        log.push_back(name + " waited");
        co_await Until([this, hold = token] { return open; });
        co_await Rest();
        log.push_back(name + " done");
    }
    Routine Rest() {
        log.push_back("rests");
        co_await NextFrame();
        log.push_back("rested");
    }
    Routine Follow(RoutineHandle other) {
        co_await other;
        log.push_back("followed");
    }
    Routine Fail() {
        // Waiting first makes the fault happen while frames are running and not inside
        // StartRoutine.
        co_await NextFrame();
        Ref<Object>()->SetActive(true);
        log.push_back("never");
    }
};
DESCRIBE(Worker) {}

TEST_F(ObjectTest, RoutinesWaitAndEndWithTheirOwner) {
    Ref<Worker> worker = Make<Worker>("W");
    RoutineHandle work = worker->StartRoutine(worker->Work("a"));
    worker->StartRoutine(worker->Follow(work));
    // StartRoutine runs at once up to the first wait. Follow has nothing to note until the other
    // one ends.
    EXPECT_EQ(worker->log, (Lines{"a begins"}));
    Run(0.4f);
    EXPECT_EQ(worker->log.size(), 1u);
    Run(0.2f);
    EXPECT_EQ(worker->log.back(), "a waited");
    worker->open = true;
    Frame();
    // The condition is met and Rest begins within the same frame, then waits for the next.
    EXPECT_EQ(worker->log.back(), "rests");
    Frame(3);
    EXPECT_EQ(worker->log, (Lines{"a begins", "a waited", "rests", "rested", "a done", "followed"}));
    EXPECT_FALSE(work.IsRunning());
    EXPECT_EQ(worker->token.use_count(), 1);

    worker->log.clear();
    worker->StartRoutine(worker->Work("b"));
    RoutineHandle stopped = worker->StartRoutine(worker->Work("c"));
    stopped.Stop();
    // Switching the object off ends its routines for good. Switching it on again doesn't resume
    // them, although open is still true and the time would be long over.
    worker->object()->SetActive(false);
    worker->object()->SetActive(true);
    Run(1);
    EXPECT_EQ(worker->log, (Lines{"b begins", "c begins"}));

    log::Capture log;
    worker->StartRoutine(worker->Fail());
    Frame(2);
    EXPECT_TRUE(log.Has("W: Worker: a routine"));
}

TEST_F(ObjectTest, TweensRunScaledOrRealAndEndWithTheirObject) {
    Ref<Object> a = Make("A"), b = Make("B");
    int done = 0;
    Tween::Move(a, {10, 0, 0}, 1).Then([&] { ++done; });
    // Real time ignores the pause, so this one ends during the second that leaves the move
    // standing at 5.
    int real = Tween::Later(1, [&] { done += 10; }).RealTime().Id();
    Run(0.5f);
    EXPECT_NEAR(a->Position().x, 5, 0.3f);
    Time::SetPauseFactor(0);
    Run(1);
    EXPECT_NEAR(a->Position().x, 5, 0.3f);
    EXPECT_EQ(done, 10);
    EXPECT_FALSE(Tween::IsRunning(real));
    Time::SetPauseFactor(1);
    Run(0.6f);
    // Scaled time has now reached 0.5 + 0.6 = 1.1 s, past the end, and the position is exactly the
    // target. done is 10 + 1 = 11.
    EXPECT_EQ(a->Position().x, 10);
    EXPECT_EQ(done, 11);

    int cancelled = Tween::Later(b, 0.1f, [&] { done += 100; }).Id();
    // With true, cancelling still runs the final callback, giving 11 + 100 = 111. Doing it again,
    // or with an unknown number, has no effect.
    Tween::Cancel(cancelled, true);
    EXPECT_EQ(done, 111);
    Tween::Cancel(cancelled, true);
    Tween::Cancel(-1);
    Tween::Later(b, 0.1f, [&] { done += 1000; });
    // A tween ends with its object, so the 1000 is not added.
    b->Destroy();
    Run(0.5f);
    EXPECT_EQ(done, 111);

    float value = 0;
    int swing = Tween::Value(nullptr, 0.f, 1.f, 1.f, [&](float v) { value = v; }).PingPong().Id();
    Run(1.5f);
    // After 1.5 s the value has gone up to 1 and halfway back. At 2 s it is at 0 again and the
    // tween keeps running.
    EXPECT_NEAR(value, 0.5f, 0.05f);
    Run(0.5f);
    EXPECT_NEAR(value, 0, 0.05f);
    EXPECT_TRUE(Tween::IsRunning(swing));
}

TEST_F(ObjectTest, EasingsBeginAndEndWhereTheyShould) {
    // Goes through the members of the enum, so an easing added later is tested without a change
    // here.
    for (const auto& [name, number] : EnumOf<Easing>().members) {
        auto easing = Easing(number);
        // These two swing about the start and must end there, at 0 and not at 1.
        bool returns = easing == Easing::Shake || easing == Easing::Punch;
        EXPECT_NEAR(Ease(easing, 0), 0, 2e-3f) << name;
        EXPECT_NEAR(Ease(easing, 1), returns ? 0 : 1, 2e-3f) << name;
    }
}

// share begins at 0.1 and not at 0, so a test can tell a zero that was read from a field that was
// left alone.
struct Inner {
    RECORD(Inner);
    float share = 0.1f;
    std::string text;
};
struct Outer : Inner {
    RECORD(Outer, Inner);
    std::vector<Inner> list;
    std::map<std::string, int> table;
    int64_t big = 0;
};
DESCRIBE(Inner) { FIELDS(share, text); }
DESCRIBE(Outer) { FIELDS(list, table, big); }

TEST(ValueTest, RecordsReadBackEqualWithBaseFieldsFirst) {
    Outer record;
    record.share = 1.f / 3;
    record.text = "Ёлка \"x\"";
    record.list = {{0.7f, "a"}};
    record.table["k"] = -5;
    // This is 2^53 + 1, which a double can't hold. It comes back changed if numbers pass through
    // one on the way.
    record.big = 9007199254740993;
    std::string text = ToText(record);
    // The base's fields come first, and a float is written with just the digits needed to read it
    // back exactly.
    EXPECT_TRUE(text.starts_with("{\"share\":0.33333334,\"text\":")) << text;
    Outer back;
    ASSERT_TRUE(FromText(back, text));
    EXPECT_EQ(ToText(back), text);
    EXPECT_EQ(back.share, record.share);
    EXPECT_EQ(back.big, record.big);
    log::Capture log;
    // Text that breaks off is refused, and the record keeps what it had.
    EXPECT_FALSE(FromText(back, "{\"share\": 0."));
    EXPECT_EQ(back.big, record.big);
}

TEST(ValueTest, AnyTextAndNumberGivesADocumentThatCanBeRead) {
    const char* texts[] = {"", "\"\\/", "line\nbreak\ttab\x01\x7f", "Привет", "broken \xd0", "\xff\xfe"};
    const float numbers[] = {0, -0.f, 1500, 1e20f, 1e-20f, 16777216, std::numeric_limits<float>::infinity(), std::nanf("")};
    for (const char* text : texts) {
        Inner back;
        ASSERT_TRUE(FromText(back, ToText(Inner{0, text}))) << text;
        // Texts holding the bytes ff or d0, "Привет" among them, need only be readable. The others
        // must come back unchanged.
        if (std::string(text).find_first_of("\xff\xd0") == std::string::npos) EXPECT_EQ(back.text, text);
    }
    for (float number : numbers) {
        Inner back;
        ASSERT_TRUE(FromText(back, ToText(Inner{number, ""}))) << number;
        // Infinity and not-a-number have no form in JSON and are read back as 0.
        EXPECT_EQ(back.share, std::isfinite(number) ? number : 0);
    }
}

TEST_F(ObjectTest, FilesRepeatThingsAndSetThemDown) {
    // The lamps stand at x = 2, 4 and 6: the row's 1, the lamp's own 1, and a step of 2 for each
    // repetition. The hill spans x from 3 to 5 with its top at y = 2, so the second lamp comes
    // down on it.
    Build(R"([{"name": "Hill", "position": [4, 1, 0], "BoxCollider": {"size": [2, 2, 2]}},
              {"name": "Row", "position": [1, 0, 0], "children": [
                  {"name": "Lamp", "position": [1, 9, 0], "onGround": true, "BoxCollider": {"center": [0, 5, 0]},
                   "repeat": {"count": 3, "step": [2, 0, 0], "turn": [0, 180, 0]}}]}])");
    Frame(2);
    EXPECT_EQ(Find("Row")->ChildCount(), 3);
    EXPECT_NEAR(Find("Row/Lamp 2")->Position().x, 4, 0.001f);
    EXPECT_NEAR(Find("Row/Lamp 2")->Position().y, 2, 0.001f);  // on the hill
    EXPECT_NEAR(Find("Row/Lamp 2")->EulerAngles().y, 180, 0.01f);
    // The turn adds up with each repetition: 0, 180, then 360, which reads as 0.
    EXPECT_NEAR(Find("Row/Lamp 3")->EulerAngles().y, 0, 0.01f);
    EXPECT_NEAR(Find("Row/Lamp 3")->Position().y, 9, 0.001f);  // over nothing it stays
}

}  // namespace
