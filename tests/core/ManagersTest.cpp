/*
 * Checks how long the three kinds of manager live. A Singleton is made on request and carried
 * across scenes, a SingletonSceneSpecific is carried only as far as its scene list permits, and a
 * SceneInstance ends with its scene. HasInstance merely looks, while Instance may search or
 * create, so the order of the two calls matters in these tests. The small components below stand
 * for real managers, and calls written in scene data are checked against them too.
 */
#include "TestWorld.h"
#include "core/DontDestroy.h"
#include "core/SceneInstance.h"
#include "core/SceneSpecificObject.h"
#include "core/SingletonSceneSpecific.h"

// Counts its set-ups and calls, so that a second set-up or a lost call shows.
struct TestKeeper : Singleton<TestKeeper> {
    COMPONENT(TestKeeper, Singleton);

  public:
    int setUps = 0;
    int calls = 0;
    void Call() { ++calls; }

  protected:
    void InitializeAwake() override {
        ++setUps;
        // The instance has to be registered before InitializeAwake runs; otherwise a request from
        // here could make a second manager.
        EXPECT_TRUE(Instance() == this) << "asking for itself while waking must find it";
    }
};
DESCRIBE(TestKeeper) { OPERATIONS(Call); }

// Gives the tests an event whose listeners come from the scene data.
struct TestBell : Component {
    COMPONENT(TestBell, Component);

  public:
    Event<> onRung;
};
DESCRIBE(TestBell) { FIELDS(onRung); }

struct TestGuide : SingletonSceneSpecific<TestGuide> {
    COMPONENT(TestGuide, SingletonSceneSpecific);
};
DESCRIBE(TestGuide) {}

struct TestHost : SceneInstance<TestHost> {
    COMPONENT(TestHost, SceneInstance);
};
DESCRIBE(TestHost) {}

class ManagersTest : public TestWorld {
  protected:
    /// Replaces all scenes by an empty one of that name.
    void GoTo(const std::string& scene) { EXPECT_TRUE(world().LoadScene(WriteScene(scene))); }
};

TEST_F(ManagersTest, AGlobalManagerIsMadeOnceAndOutlivesScenes) {
    EXPECT_FALSE(TestKeeper::HasInstance());
    EXPECT_FALSE(world().Find("TestKeeper (Singleton)"));
    Ref<TestKeeper> keeper = TestKeeper::Instance();
    EXPECT_EQ(keeper->setUps, 1);
    // The manager hangs below an object with DontDestroy, which carries it over to the next scene.
    EXPECT_TRUE(Find("TestKeeper (Singleton)")->Parent()->Get<DontDestroy>());

    GoTo("second");
    Frame();
    EXPECT_TRUE(TestKeeper::Instance() == keeper);

    auto copy = Make<TestKeeper>("Copy");
    // A second one is removed while it wakes, before its set-up, so the reference is empty and the
    // count stays at 1.
    EXPECT_FALSE(copy);
    EXPECT_EQ(keeper->setUps, 1);
    EXPECT_TRUE(TestKeeper::Instance() == keeper);
}

TEST_F(ManagersTest, AfterOneEndedNoneIsMadeButOneInTheSceneIsFound) {
    TestKeeper::Instance()->object()->Destroy();
    Frame();
    // Once the manager has ended, a request gives nothing instead of making a new one. One placed
    // in a scene takes the role again.
    EXPECT_FALSE(TestKeeper::Instance());
    auto placed = Make<TestKeeper>("Placed");
    EXPECT_TRUE(TestKeeper::Instance() == placed);
}

TEST_F(ManagersTest, SceneListsDecideWhichManagersCarryOver) {
    // A white list is satisfied while any listed scene is loaded: with an additive load the town
    // is still there, so the manager stays. A black list ends it as soon as a listed scene is
    // loaded, additive or not. An empty black list forbids nothing.
    struct {
        const char* name;
        AllowPermissionEnum permission;
        std::vector<std::string> list;
        LoadMode mode;
        bool staysInMenu;
    } cases[] = {
        {"white list without the menu", AllowPermissionEnum::WhiteList, {"town"}, LoadMode::Single, false},
        {"white list, additive load", AllowPermissionEnum::WhiteList, {"town"}, LoadMode::Additive, true},
        {"white list with both", AllowPermissionEnum::WhiteList, {"town", "menu"}, LoadMode::Single, true},
        {"black list of the menu", AllowPermissionEnum::BlackList, {"menu"}, LoadMode::Single, false},
        {"black list, additive load", AllowPermissionEnum::BlackList, {"menu"}, LoadMode::Additive, false},
        {"empty black list", AllowPermissionEnum::BlackList, {}, LoadMode::Single, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        // Each case begins afresh, so that a manager left from the case before can't affect the
        // result.
        Restart();
        GoTo("town");
        std::vector<std::string> list;
        // The lists hold what WriteScene returns for a scene, not the bare name.
        for (const std::string& scene : c.list) list.push_back(WriteScene(scene));
        Ref<Object> holder = Make("Guide");
        // Permission and list must be set before the component wakes and reads them; the same goes
        // for the other object below.
        holder->SetActive(false);
        Ref<TestGuide> guide = holder->Add<TestGuide>();
        guide->scenePermission = c.permission;
        guide->sceneSelection = list;
        Ref<Object> thing = Make("Thing");
        thing->SetActive(false);
        auto specific = thing->Add<SceneSpecificObject>();
        specific->scenePermission = c.permission;
        specific->sceneSelection = list;
        // Without this a single load would remove the object anyway, and the test would say
        // nothing about its list.
        world().KeepAcrossScenes(thing);
        holder->SetActive(true);
        thing->SetActive(true);
        ASSERT_TRUE(guide);

        world().LoadScene(WriteScene("menu"), c.mode);
        Frame();
        EXPECT_EQ(bool(guide), c.staysInMenu);
        EXPECT_EQ(bool(thing), c.staysInMenu);
        // Has to come before the request below, which would make an instance and so hide the
        // result.
        EXPECT_EQ(TestGuide::HasInstance(), c.staysInMenu);
        EXPECT_TRUE(TestGuide::Instance()) << "a request makes a new one, also after an earlier end";
    }
}

TEST_F(ManagersTest, ASceneManagerDiesWithItsSceneAndIsFoundWhileInactive) {
    GoTo("town");
    Ref<Object> holder = Make("Host");
    holder->SetActive(false);
    Ref<TestHost> host = holder->Add<TestHost>();
    // An inactive holder hasn't woken, so the manager isn't registered yet. Instance searches the
    // scene as well and finds it instead of making another.
    EXPECT_FALSE(TestHost::HasInstance());
    EXPECT_TRUE(TestHost::Instance() == host);
    GoTo("menu");
    EXPECT_FALSE(host);
    EXPECT_FALSE(TestHost::HasInstance());
    EXPECT_EQ(TestHost::Instance()->object()->name, "TestHost (SceneInstance)");
}

TEST_F(ManagersTest, CallsFromDataReachTheLivingManagerInEveryScene) {
    // Every scene brings its own Keeper, but from the second scene on the first one is still alive
    // and the new one is removed. A call that names "Keeper" must therefore reach the survivor, as
    // must one that names no object.
    std::string objects = R"([{"name": "Keeper", "TestKeeper": {}},
        {"name": "Named", "TestBell": {"onRung": [{"on": "Keeper", "do": "TestKeeper.Call"}]}},
        {"name": "Any", "TestBell": {"onRung": [{"do": "TestKeeper.Call"}]}}])";
    for (const char* scene : {"town", "school", "town again"}) {
        SCOPED_TRACE(scene);
        ASSERT_TRUE(world().LoadScene(WriteScene(scene, objects)));
        for (const char* bell : {"Named", "Any"}) {
            int before = TestKeeper::Instance()->calls;
            The<TestBell>(bell)->onRung();
            EXPECT_EQ(TestKeeper::Instance()->calls, before + 1) << bell;
        }
    }
    // A manager that ended for good is not called back to life by what named it.
    TestKeeper::Instance()->object()->Destroy();
    The<TestBell>("Named")->onRung();
    EXPECT_FALSE(TestKeeper::HasInstance());
}
