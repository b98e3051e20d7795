// The operator's screen in the town: at the desk, on the tablet, in a blackout, and the bank that runs on it.
#include "TownWorld.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Text.h"
#include "interaction/TriggerEventBaseClass.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"
#include "venue/BillingUIScreen.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScreen.h"
#include "venue/PcOpScript.h"

namespace {

// Works the operator's screen as a player would, both at the desk and on the tablet, and checks
// what is shown and what happens to the money. SitDown and TakeTablet open the two forms of the
// screen, Tap presses a control by its name, and IsShown and TextOf read the result. Each of the
// three that act runs the game for a moment, so checks come after the screen has settled. A screen
// has to be closed before the other form is opened, which the tests do with Off or through the
// screens manager.
class OperatorScreenTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
    }
    void SitDown() {
        LanoraManager::Instance()->pcOP->Interacted();
        Run(0.5f);
    }
    void TakeTablet() {
        GameUIScreensManager::Instance()->OpenTablet(false);
        Run(0.5f);
    }
    void Tap(const char* control) {
        // Fails when the control can't be reached. Where a tap is meant to miss, the tests call
        // Ui::Tap themselves.
        EXPECT_TRUE(Ui::Tap(Find(control))) << control;
        Run(0.7f);
    }
    bool IsShown(const char* name) {
        Ref<Object> it = Find(name);
        // False for a control that is hidden and also for one that doesn't exist.
        return it && it->IsActive();
    }
    std::string TextOf(const char* window, const char* label) {
        // Doesn't check for null, so the window and the path to the label must exist.
        return Find(window)->Find(label)->Get<Text>()->text;
    }
};

TEST_F(OperatorScreenTest, WhoStandsBehindTheDeskCanAimAtTheComputer) {
    Ref<Object> desk = LanoraManager::Instance()->pcOP->object();
    // Both points are given in the desk's own space, so they hold wherever it stands and however
    // it is turned. The eyes are 1.1 behind it and 0.5 above the monitor.
    Vec3 eyes = desk->ToWorld({0, 1.6f, -1.1f}), monitor = desk->ToWorld({0, 1.1f, 0});
    LayerMask aimedAt = PlayerScript::Instance()->playerInteractScript->raycastLayerMask;
    Hit hit = Physics::CastRay(eyes, monitor - eyes, 4, aimedAt, Triggers::Include);
    ASSERT_TRUE(hit.object);
    EXPECT_TRUE(hit.object->Get<TriggerEventBaseClass>()) << hit.object->name;
}

TEST_F(OperatorScreenTest, ABlackoutCoversTheDeskButNotTheTabletAndOneCanLeave) {
    SitDown();
    EXPECT_FALSE(IsShown("Blackout"));
    LanoraManager::Instance()->MatiListrik();
    Run(0.1f);
    EXPECT_TRUE(IsShown("Blackout"));
    // The cover has to swallow the tap on the app, while Off below must still work, or the player
    // would be stuck.
    EXPECT_FALSE(Ui::Tap(Find("Billing app")));
    Tap("Off");
    EXPECT_FALSE(GameUIScreensManager::Instance()->IsScreenOpen());
    TakeTablet();
    EXPECT_FALSE(IsShown("Blackout"));
    Tap("Billing app");
    EXPECT_TRUE(IsShown("Billing"));
    // Closed without Off, which must keep the open app for the next time.
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();  // as a key does
    Run(0.5f);
    TakeTablet();
    EXPECT_TRUE(IsShown("Billing")) << "as it was left";
    Tap("Off");
    LanoraManager::Instance()->FixMatiListrik();
    SitDown();
    EXPECT_FALSE(IsShown("Blackout"));
    EXPECT_FALSE(IsShown("Billing")) << "only the tablet was left with it open";
}

TEST_F(OperatorScreenTest, TheBankIsThereOnceItWorksAndPaysOutWhatItHolds) {
    SitDown();
    EXPECT_FALSE(IsShown("Bank app"));
    Tap("Off");
    Ref<DigitalBankSystem> bank = LanoraManager::Instance()->bankSystem;
    bank->ActivateBankFirstTime();
    bank->LoadTier(0);
    // More than the first tier holds. The bank keeps the surplus, which is why the label reads
    // 2.500 of 2.000.
    bank->StoreMoney(2500);
    GameManager::Instance()->SetMoneyLp(1000);
    SitDown();
    Tap("Bank app");
    EXPECT_EQ(TextOf("Bank window", "Content/Money/Bar/Label"), "2.500 / 2.000");
    Tap("Collect");
    EXPECT_EQ(TextOf("Bank window", "Content/Money/Bar/Label"), "0 / 2.000");
    // The 1000 in the purse and the 2500 collected.
    EXPECT_EQ(TextOf("Operator", "Bar/Player/Lp/Label"), "3.500");
    Tap("Enlarge");
    EXPECT_EQ(TextOf("Bank window", "Content/Money/Bar/Label"), "0 / 6.000");
    // The larger tier cost 3000 of the 3500, so the next one can't be paid with the 500 left.
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 500);
    Tap("Enlarge");
    EXPECT_EQ(bank->currTier, 1) << "without the money";
    EXPECT_TRUE(IsShown("Can't enlarge"));
}

TEST_F(OperatorScreenTest, CoinsThatTheStoryGivesAreClaimedOnce) {
    // A reference to the list itself, so the marker added below counts at once.
    std::vector<std::string>& markers = OfflineDataManager::Instance()->easterEggList;
    TakeTablet();
    EXPECT_FALSE(IsShown("Coin gift"));
    Tap("Off");
    markers.push_back("ShowClaimBtnCoinQArcade");
    TakeTablet();
    float before = GameManager::Instance()->moneyCoin();
    Tap("Coin gift");
    EXPECT_EQ(GameManager::Instance()->moneyCoin(), before + 25);
    EXPECT_FALSE(IsShown("Coin gift"));
    // Calls the handler although its button is gone: it has to refuse by itself and not rely on
    // being hidden.
    GameUIScreensManager::Instance()->pcOpScreen->OnClickClaimRewardCoinQArcade();
    EXPECT_EQ(GameManager::Instance()->moneyCoin(), before + 25);
}

TEST_F(OperatorScreenTest, NobodyLeavesWhileALootBoxSpins) {
    SitDown();
    Ref<PcOpScreen> screen = GameUIScreensManager::Instance()->pcOpScreen;
    screen->DisableExit(true);
    // The result is ignored, because only the screen staying open matters here.
    Ui::Tap(Find("Off"));
    Run(0.5f);
    EXPECT_TRUE(GameUIScreensManager::Instance()->IsScreenOpen());
    screen->DisableExit(false);
    Tap("Off");
    EXPECT_FALSE(GameUIScreensManager::Instance()->IsScreenOpen());
}

TEST_F(OperatorScreenTest, WhoIsSeatedAtTheDeskStandsUpHoweverTheScreenCloses) {
    Ref<PcOpScript> desk = LanoraManager::Instance()->pcOP;
    // Leaves once through the desk itself and once through the screen. The second round also shows
    // that one can sit down again.
    for (bool byItself : {true, false}) {
        desk->InteractIn();
        Run(0.5f);
        EXPECT_TRUE(desk->IsPlayerInPC());
        EXPECT_TRUE(desk->deskVCam->IsActive());
        byItself ? desk->InteractOut() : Tap("Off");
        Run(0.6f);
        EXPECT_FALSE(desk->IsPlayerInPC());
        EXPECT_FALSE(desk->deskVCam->IsActive());
        EXPECT_TRUE(PlayerScript::Instance()->CanMove());
    }
}

TEST_F(OperatorScreenTest, ABankThatWasConnectedLongAgoStaysConnected) {
    // Sets the marker and the remaining time directly instead of activating the bank, so that
    // availability after loading rests on what was saved.
    OfflineDataManager::Instance()->AddMarker("digital-bank");
    LanoraManager::Instance()->bankSystem->timer = 100;
    OfflineDataManager::Instance()->SaveAllData();
    Restart();
    SetUp();
    EXPECT_TRUE(LanoraManager::Instance()->bankSystem->IsAvailable());
}
}  // namespace
