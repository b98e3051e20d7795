// The motorcycle in the real town, ridden by the player's own input.
#include "TownWorld.h"
#include "core/GameManager.h"
#include "engine/input/Input.h"
#include "engine/render/ModelRenderer.h"
#include "game/GameInputManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/Told.h"
#include "ui/UIUtilityManager.h"
#include "world/map/MapScreenScript.h"
#include "world/motorcycle/MotorcycleControllerScript.h"
#include "world/motorcycle/MotorcycleManager.h"
#include "world/pedestrians/PedestrianSystemManager.h"

namespace {

// Most tests begin with GetOn(), which leaves the player seated on a motorcycle in the street.
// Bike() dereferences the spawned motorcycle, so it may be called only once one exists. It asks
// the manager each time, because a new spawn replaces the old one and a kept reference would go
// stale.
class MotorcycleTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    static Ref<MotorcycleManager> Motors() { return MotorcycleManager::Instance(); }
    static MotorcycleControllerScript& Bike() { return *Motors()->SpawnedMotor(); }
    static Ref<PlayerScript> Player() { return PlayerScript::Instance(); }

    /// On the open street, looking east.
    void GetOn() {
        // A failed ASSERT leaves only this helper, and the calling test goes on without a ride.
        ASSERT_TRUE(Motors()->IsMotorUnlocked("motor-default")) << "everybody has one after the first chapter";
        Motors()->SpawnMotor("motor-default", true);
        // The motorcycle does not have to exist right after SpawnMotor, so this waits before
        // Bike() is used.
        ASSERT_TRUE(RunUntil([] { return bool(Motors()->SpawnedMotor()); }));
        Ref<Object> start = Make("Start");
        start->SetPose({30, 0, 1.5f}, FromEuler({0, 90, 0}));
        Bike().TeleportMotor(start);
        Bike().Interacted();
        Run(0.5f);
        ASSERT_TRUE(Motors()->IsPlayerInMotor());
    }
    void Throttle(float forward, float seconds) {
        // The axis holds its value while time runs and is put back to zero, or the bike would go
        // on driving in later steps.
        Input::SetAxis("Movement", {0, forward});
        Run(seconds);
        Input::SetAxis("Movement", {0, 0});
    }
    void ExpectFree() {
        // Moving and looking may come back some frames after the ride, so they are waited for; the
        // other flags must be right by then.
        EXPECT_TRUE(RunUntil([] { return Player()->CanMove() && Player()->CanLook(); }));
        EXPECT_FALSE(Player()->PlayerActionsDisabled());
        EXPECT_FALSE(GameInputManager::Instance()->IsInMotor());
        EXPECT_FALSE(Player()->IsSitting());
    }
};

TEST_F(MotorcycleTest, TakesThePlayerAlongUntilTheyGetOff) {
    // The source of the music is moved to where GetOn() starts, so that the ride begins beside it.
    Find("Music of the square")->SetPosition({30, 2, 1.5f});
    GetOn();
    EXPECT_EQ(GameManager::Instance()->currBGMAreaEnum, BGMAreaEnum::KotaLanoraLama) << "the place's music goes on";
    EXPECT_FALSE(Player()->CanMove());
    float fuel = Bike().currFuel;
    Throttle(1, 3);
    EXPECT_GT(Player()->object()->Position().x, 40);
    EXPECT_LT(Bike().currFuel, fuel);
    EXPECT_FALSE(The<PedestrianSystem::PedestrianSystemManager>("East street")->Present().empty()) << "people don't vanish";
    // Reverse brakes the bike and four more seconds let it come to rest before the player asks to
    // get off.
    Throttle(-1, 1.5f);
    Run(4);
    Input::Press("Interact");
    Run(1);
    ExpectFree();
    EXPECT_LT(Distance(Player()->object()->Position(), Bike().object()->Position()), 2.5f);
}

TEST_F(MotorcycleTest, InTheAirOnlyWhoAsksToGetOffIsToldToWait) {
    GetOn();
    Ref<Object> air = Make("Air");
    air->SetPosition({30, 4, 1.5f});
    Bike().TeleportMotor(air);
    Input::Press("Interact");
    Frame(2);
    EXPECT_TRUE(WasToldThat("exit-motor-not-on-ground"));
    // The first message is removed, so the check below sees only what the forced call adds. That
    // call is refused in the air as well, but without telling the player.
    PopupTextManager::Instance()->topPopup->ClearAllPopup();
    Motors()->ForceInteractPlayerOutsideMotor();
    EXPECT_TRUE(Motors()->IsPlayerInMotor());
    EXPECT_FALSE(WasToldThat("exit-motor-not-on-ground"));
}

TEST_F(MotorcycleTest, WhoRidesArrivesAtTheMarkAndSeesWhereTheTownEnds) {
    MapScreenScript::Instance()->ClearMapMarker();
    // Eight units ahead of where GetOn() puts the bike, so the ride passes it, while the barrier
    // at 60 is still well ahead.
    MapScreenScript::Instance()->SetMapMarkerOnClickMap({38, 0, 1.5f});
    Ref<Object> barrier = world().Copy(Asset<Template>("places/barrier"), {60, 0, 1.5f}, FromEuler({0, 90, 0}));
    auto alpha = [&] { return barrier->Find("Wall")->Get<ModelRenderer>()->SlotColor(0).a; };
    GetOn();
    Run(2);
    Throttle(1, 3);
    EXPECT_EQ(OfflineDataManager::Instance()->playerMarkerSceneNameLocation, "");
    // After the first three seconds the wall must still be fully transparent; the second stretch
    // brings the rider close enough for it to show.
    EXPECT_EQ(alpha(), 0);
    Throttle(1, 3);
    EXPECT_GT(alpha(), 0);
    Input::Press("Interact");
    Run(1);
    Bike().Interacted();
    Run(1);
    EXPECT_GT(alpha(), 0) << "also who gets on again there";
}

TEST_F(MotorcycleTest, WhoLooksAtTheMapNeitherDrivesNorGetsOff) {
    GetOn();
    Vec3 before = Bike().object()->Position();
    GameUIScreensManager::Instance()->OpenMapScreen();
    Run(0.5f);
    // Throttle and interaction are both tried while the map is open, and neither may reach the
    // bike.
    Throttle(1, 1);
    Input::Press("Interact");
    Run(1);
    EXPECT_LT(Distance(before, Bike().object()->Position()), 0.3f);
    EXPECT_TRUE(Motors()->IsPlayerInMotor());
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    UIUtilityManager::Instance()->ShowPopUpWindow(PopUpWindowTypeEnum::Tutorial, {}, {}, true, false);
    // The press falls while the window is open. The second after closing makes sure that it is not
    // acted on late.
    Input::Press("Interact");
    Run(0.5f);
    UIUtilityManager::Instance()->ClosePopUpWindow();
    Run(1);
    EXPECT_TRUE(Motors()->IsPlayerInMotor()) << "nor who reads a window";
    Run(0.5f);
    // Driving works again here, which shows that the bike stood still earlier because of the map
    // and not for some other reason.
    Throttle(1, 1);
    EXPECT_GT(Distance(before, Bike().object()->Position()), 2);
}

TEST_F(MotorcycleTest, WhoRunsIntoACartGetsAwayAgain) {
    GetOn();
    Ref<Object> start = Make("Run-up");
    // The identity rotation faces along z, so the bike starts nine units before the cart and a
    // little off its middle.
    start->SetPose(Find("Cart of the fields")->Position() + Vec3(-0.4f, 0.1f, -9), Quat(1, 0, 0, 0));
    Bike().TeleportMotor(start);
    Run(0.15f);
    Throttle(1, 2.2f);
    // This is where the bike came to rest against the cart, not the position of the cart itself.
    Vec3 cart = Bike().object()->Position();
    Throttle(-1, 2);
    EXPECT_GT(Distance(Bike().object()->Position(), cart), 2);
}

TEST_F(MotorcycleTest, AnEmptyTankOnlyRolls) {
    GetOn();
    Bike().currFuel = 0;
    Vec3 before = Bike().object()->Position();
    // Throttle is given both ways, since reversing must not work without fuel either.
    Throttle(1, 1);
    Throttle(-1, 1);
    EXPECT_LT(Distance(before, Bike().object()->Position()), 0.3f);
    EXPECT_EQ(Bike().currFuel, 0);
    // Only half a unit fits, so a refill of 5 stops at maxFuel and still reports success. The next
    // one finds the tank full and returns false.
    Bike().currFuel = Bike().maxFuel - 0.5f;
    EXPECT_TRUE(Bike().RefillFuel(5));
    EXPECT_EQ(Bike().currFuel, Bike().maxFuel);
    EXPECT_FALSE(Bike().RefillFuel(5));
}

TEST_F(MotorcycleTest, GivesTheControlsBackHoweverTheRideEnds) {
    GetOn();
    Throttle(1, 1);
    Motors()->SpawnMotor("motor-default", true);  // taken away under the rider
    Run(1);
    ExpectFree();

    // Bike() is now the replacement that the second spawn brought.
    Bike().Interacted();
    Run(0.5f);
    // Far more than the player's health, so the ride ends by death; the controls are checked only
    // after the respawn.
    Player()->playerHealth->ReduceHealth(100000, false);
    Run(2.5f);
    EXPECT_FALSE(Motors()->IsPlayerInMotor());
    Player()->playerHealth->Respawn();
    Run(4);
    ExpectFree();
}

TEST_F(MotorcycleTest, FallenOutOfTheWorldItComesHome) {
    GetOn();
    Ref<Object> abyss = Make("Abyss");
    abyss->SetPosition({0, -40, 200});
    Bike().TeleportMotor(abyss);
    Run(1);
    // The bike is brought back to the garage position with its rider still seated.
    EXPECT_LT(Distance(Bike().object()->Position(), Motors()->garasiSpawnPos->Position()), 2);
    EXPECT_TRUE(Motors()->IsPlayerInMotor());
}

TEST_F(MotorcycleTest, IsBoughtMadeBetterAndKept) {
    // A tier of -1 stands for a motorcycle that is not owned, and 0 for one just bought.
    Motors()->Find("motor-default")->currTier = -1;
    GameManager::Instance()->SetMoneyLp(100);
    EXPECT_FALSE(Motors()->UnlockMotor("motor-default", false));
    EXPECT_TRUE(WasToldThat("popup-no-money"));
    GameManager::Instance()->SetMoneyLp(2200);
    EXPECT_FALSE(Motors()->UnlockMotor("motor-vespa", false)) << "the mechanic doesn't sell it yet";
    EXPECT_TRUE(Motors()->UnlockMotor("motor-default", false));
    EXPECT_FALSE(Motors()->UnlockMotor("motor-default", false)) << "it is owned";
    // From 2200 to 700 means that 1500 was charged once: neither the refused model nor the second
    // attempt cost anything.
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 700);
    EXPECT_FALSE(Motors()->UpgradeMotor("motor-default")) << "the level is too low";
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 700);

    Motors()->SpawnMotor("motor-default", true);
    Run(0.2f);
    Bike().currFuel = 3;
    OfflineDataManager::Instance()->SaveAllData();
    Run(1);
    Restart();
    EnterTown();
    EXPECT_EQ(Motors()->GetMotorCurrTier("motor-default"), 0);
    EXPECT_EQ(Motors()->GetMotorCurrTier("motor-vespa"), -1);
    // The fuel is read from the manager's record, since no motorcycle has been spawned after the
    // restart.
    EXPECT_EQ(Motors()->Find("motor-default")->currFuel, 3);
}

TEST_F(MotorcycleTest, WhoSitsBetweenWallsWithAnEmptyTankGetsOffAllTheSame) {
    GetOn();
    Bike().currFuel = 0;
    Vec3 at = Bike().object()->Position();
    // Walls are placed relative to where the bike stood at first. With an empty tank it stays
    // there, so the same offsets still fit for the last wall.
    auto wall = [&](Vec3 away, Vec3 size) {
        Ref<Object> made = Make("Wall");
        made->SetPosition(at + away + kUp);
        made->Add<BoxCollider>()->SetSize(size);
        return made;
    };
    // The front stays open: east.
    for (auto [away, size] : {std::pair{Vec3(0, 0, 0.7f), Vec3(4, 3, 0.2f)}, {Vec3(0, 0, -0.7f), Vec3(4, 3, 0.2f)}, {Vec3(-1.2f, 0, 0), Vec3(0.2f, 3, 2)}}) wall(away, size);
    Frame(2);
    Input::Press("Interact");
    Run(1);
    ExpectFree();
    // With both sides and the back blocked, the player is set down about one and a half units
    // ahead, through the open front.
    EXPECT_NEAR(Player()->object()->Position().x, at.x + 1.5f, 0.4f);

    Vec3 before = Player()->object()->Position();
    Bike().Interacted();
    Run(0.5f);
    // This closes the front too, so no side is left and the player has to return to the spot they
    // got on from.
    wall({1.2f, 0, 0}, {0.2f, 3, 2});
    Frame(2);
    Input::Press("Interact");
    Run(1);
    ExpectFree();
    EXPECT_LT(Distance(Player()->object()->Position(), before), 0.5f) << "where they got on";
}

}  // namespace
