/*
 * Takes the player through scenes loaded by SceneLoadManager and checks where he arrives and what
 * he keeps. The fixture writes the scene files and wires the loader by hand. Go starts a load, and
 * Arrive runs frames until the scene is active and the loader is done, checking that the player is
 * held meanwhile. The order of visits matters, because the place of arrival depends on the scene
 * that was left.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/scenes/ChangeSceneTeleportManager.h"
#include "core/scenes/OnTriggerChangeSceneTeleport.h"
#include "core/scenes/SceneChanger.h"
#include "core/scenes/SceneLoadManager.h"
#include "core/scenes/ScenePartLoader.h"
#include "engine/physics/RigidBody.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"

/// Three places in a ring. Each has a teleporter to each other; one arrives at x = 1 for the first of them and
/// x = 2 for the second.
class SceneLoadTest : public TestWorld {
  protected:
    SceneLoadTest() {
        menu = WriteScene("menu");
        // Write looks up the names of the neighbours in places, so all three scenes need a name
        // before the first of them gets its contents.
        for (const char* name : {"a", "b", "c"}) places[name] = WriteScene(name);
        Write("a", "b", "c");
        Write("b", "a", "c");
        Write("c", "a", "b");
        hospital = WriteScene("hospital", R"([{"name": "Game", "GameManager": {}}, {"name": "Ways", "ChangeSceneTeleportManager": {}},
            {"name": "Bed", "position": [7, 0, 0], "HospitalManager": {"spawnPosition": "."}}])");
        loader = SceneLoadManager::Instance();
        loader->sceneChanger = loader->object()->Add<SceneChanger>();
        // The changer is added in code, so its progress event has to be connected to the loader
        // here as well.
        loader->sceneChanger->onAsyncProgress.Add(loader.Get(), &SceneLoadManager::CheckLoadAsync);
        loader->mainMenuSceneName = menu;
        loader->delayAfterFinishedLoading = 0.5f;
        player = PlayerScript::Instance();
        OfflineDataManager::Instance();
        Frame();
    }
    void Write(const std::string& name, const std::string& first, const std::string& second) {
        // Doubled braces come out of fmt::format as single ones. The object is named by the short
        // letter, as in "To b", while _sceneName gets the name that WriteScene returned.
        auto way = [&](const std::string& to, int x) {
            return fmt::format(R"({{"name": "To {0}", "position": [{1}, 0, 0], "OnTriggerChangeSceneTeleport":
                {{"_sceneName": "{2}", "spawnAbisTeleportPos": "."}}}})", to, x, places[to]);
        };
        WriteScene(name, fmt::format(R"([{{"name": "Game", "GameManager": {{}}}},
            {{"name": "Ways", "ChangeSceneTeleportManager": {{}}, "children": [{}, {}]}}])", way(first, 1), way(second, 2)));
    }
    void Go(const std::string& scene, bool dead = false) {
        loader->LoadScene(scene, dead, false, true, false);
        Arrive(scene);
    }
    // Call it straight after a load was started: the first two checks expect the loader to be busy
    // and the player to be held already.
    void Arrive(const std::string& scene) {
        EXPECT_TRUE(loader->IsInLoading());
        EXPECT_FALSE(player->CanMove());
        // The new scene can be active before loading is over, so both conditions are waited for.
        EXPECT_TRUE(RunUntil([&] { return world().ActiveScene().name == scene && !loader->IsInLoading(); }));
        EXPECT_TRUE(player->CanMove());
    }
    float X() { return player->object()->Position().x; }

    std::map<std::string, std::string> places;
    std::string menu, hospital;
    Ref<SceneLoadManager> loader;
    Ref<PlayerScript> player;
};

TEST_F(SceneLoadTest, OneArrivesAtTheWayBack) {
    Go(places["a"]);
    EXPECT_EQ(X(), 1) << "nobody comes from the start: the first teleporter";
    Go(places["b"]);
    // The ways in b lead to a and c. Coming from a, one stands at the first, x = 1.
    EXPECT_EQ(X(), 1);
    Go(places["c"]);
    // The ways in c lead to a and b, so coming from b gives the second, x = 2.
    EXPECT_EQ(X(), 2);
}

TEST_F(SceneLoadTest, AForcedReturnPointWaitsThroughADetourAndEndsWithDeath) {
    Go(places["a"]);
    auto way = The<OnTriggerChangeSceneTeleport>("Ways/To b");
    way->forcedHereWhenReturn = true;
    // x = 50 can't be mistaken for an ordinary arrival at 1 or 2.
    way->object()->SetPosition({50, 0, 0});
    way->Execute();
    Arrive(places["b"]);
    Go(places["c"]);
    EXPECT_EQ(X(), 2);
    Go(places["a"]);
    // Coming from c would give x = 2. The return point kept since leaving for b takes precedence,
    // and is used up by it.
    EXPECT_EQ(X(), 50);
    Go(places["c"]);
    Go(places["a"]);
    EXPECT_EQ(X(), 2) << "it counts once";

    loader->ForcedReturnPos(places["b"], {50, 0, 0}, {});
    // Going with dead set drops the return point just stored for b. The hospital places the player
    // at the bed, x = 7.
    Go(hospital, true);
    EXPECT_EQ(X(), 7);
    Go(places["b"]);
    EXPECT_NE(X(), 50);
}

TEST_F(SceneLoadTest, LeavingAPlaceSavesItAndAPausedGameGoesOn) {
    Go(places["a"]);
    // Every scene written here has its own GameManager, so the sum must reach the one in b by way
    // of what was saved on leaving a.
    GameManager::Instance()->SetMoneyLp(321);
    GameUIScreensManager::Instance()->OpenPauseScreen();
    Go(places["b"]);
    EXPECT_FALSE(Time::IsPaused());
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 321);
}

TEST_F(SceneLoadTest, APartOfTheWorldIsThereWhileThePlayerIsNear) {
    std::string part = WriteScene("part", R"([{"name": "Fountain"}])");
    // The zone reaches from -2 to 2 on each axis around the origin, so the walker at x = 20 starts
    // well outside it.
    Build(fmt::format(R"([{{"name": "Zone", "BoxCollider": {{"size": [4, 4, 4], "isTrigger": true}},
                           "ScenePartLoader": {{"_sceneToLoadName": "{}"}}}},
                          {{"name": "Walker", "tag": "Player", "position": [20, 0, 0], "SphereCollider": {{}},
                           "RigidBody": {{"isKinematic": true}}}}])", part));
    Ref<Object> walker = Find("Walker");
    Run(0.2f);
    EXPECT_FALSE(world().Find("Fountain"));
    walker->SetPosition({0, 0, 0});
    EXPECT_TRUE(RunUntil([&] { return bool(world().Find("Fountain")); }));
    walker->SetPosition({20, 0, 0});
    EXPECT_TRUE(RunUntil([&] { return !world().Find("Fountain"); }));
}
