/*
 * Drives the sign's screen through taps on the tablet and compares what the player sees with what
 * is owned, paid and saved. A look changes the venue for as long as the window is open, while a
 * purchase outlasts both the window and a restart. The helpers open the screen, tap cards and read
 * which sign stands in the scene. Begin has to come first, and again after each Restart, because
 * it fetches the managers the tests hold on to.
 */
#include <algorithm>

#include "TownWorld.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "persistence/OfflineDataManager.h"
#include "ui/widgets/ColorPicker.h"
#include "venue_services/sign/LanoraCustomizeSystem.h"

/// The town, and the sign's screen on the player's tablet.
class SignTest : public TownWorld {
  protected:
    // Enters the town before asking for the instances. After a Restart the members must be filled
    // anew, or the checks would read objects of the world that was left.
    void Begin() {
        EnterTown();
        sign = LanoraCustomizeSystem::Instance();
        hub = OfflineDataManager::Instance();
    }
    void Open() {
        Tap("Tablet button");
        Tap("Sign app");
    }
    /// The card of a sign, by its place in the list.
    Ref<Object> Card(int place) { return Part("Sign window/Content/Signs/View/Content")->Child(place + 1); }
    // Without a part the card itself is tapped, which shows the sign in the scene; with one, a
    // button inside the card is. The 40 frames let the screen settle before the next step.
    void TapCard(int place, const std::string& part = "") {
        EXPECT_TRUE(Ui::Tap(part.empty() ? Card(place) : Card(place)->FindDeep(part))) << place << part;
        Frame(40);
    }
    // The scene's own model is asked first, so a board found under the manager counts as another
    // sign only while the own one is hidden.
    std::string SignShown() {
        if (sign->defaultSignModelInScene->IsActive()) return "own";
        return sign->object()->FindDeep("Sign Board") ? "another" : "none";
    }

    Ref<LanoraCustomizeSystem> sign;
    Ref<OfflineDataManager> hub;
};

TEST_F(SignTest, ANewNameIsPaidAndStays) {
    Begin();
    Ref<GameManager> game = GameManager::Instance();
    game->SetMoneyLp(500);
    Open();
    Tap("Sign window/Content/Change");
    EXPECT_FALSE(Part("Ask")->IsActive()) << "exactly the price is not enough";
    Tap("Too poor/Window/OK");

    // One more than twice the price: a single charge leaves 1001 - 500 = 501, while a double
    // charge would go through too and leave 1.
    game->SetMoneyLp(1001);
    Part("New name")->Get<TextField>()->SetText("Warung Kopi");
    Part("Colour")->Get<ColorPicker>()->SetColor({1, 0, 0, 1});
    Tap("Sign window/Content/Look");
    EXPECT_EQ(sign->lanoraNameText->text, "Warung Kopi");
    // Closing without a purchase has to put the saved name back on the sign.
    Tap("Sign window/Close");
    EXPECT_EQ(sign->lanoraNameText->text, hub->lanoraName) << "only looked at";

    Tap("Sign app");
    Part("New name")->Get<TextField>()->SetText("Warung Kopi");
    Part("Colour")->Get<ColorPicker>()->SetColor({1, 0, 0, 1});
    Tap("Sign window/Content/Change");
    EXPECT_TRUE(Ui::Tap(Part("Ask/Window/Buttons/Yes")));
    Frame(2);
    // A hasty second tap two frames later, while the question may still be closing. Its result is
    // ignored, because what counts is the balance afterwards.
    Ui::Tap(Part("Ask/Window/Buttons/Yes"));
    Frame(40);
    EXPECT_EQ(game->moneyLp(), 501) << "paid once";

    Restart();
    Begin();
    // The colour is kept as text, so full red {1, 0, 0, 1} comes back as #FF0000.
    EXPECT_EQ(hub->lanoraNameColor, "#FF0000");
    EXPECT_EQ(sign->lanoraNameText->text, "Warung Kopi");
}

TEST_F(SignTest, ASignIsLookedAtBoughtAndPutUp) {
    Begin();
    GameManager::Instance()->SetMoneyLp(3000);
    Open();
    TapCard(2);
    EXPECT_EQ(SignShown(), "another");
    Tap("Sign window/Close");
    EXPECT_EQ(SignShown(), "own") << "only looked at";

    Tap("Sign app");
    // Looking at this sign was free, but its price is above the 3000 at hand.
    TapCard(2, "Buy");
    EXPECT_FALSE(sign->IsSignUnlocked("sign-neon")) << "too dear";
    Tap("Too poor/Window/OK");
    TapCard(1, "Buy");
    // The sign costs 2500. Buying makes it owned but doesn't put it up, so the classic one stays
    // equipped until Equip is tapped.
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 500);
    EXPECT_TRUE(sign->isSignEquiped("sign-classic"));
    TapCard(1, "Equip");
    Tap("Sign window/Close");
    EXPECT_EQ(SignShown(), "another");

    Restart();
    Begin();
    EXPECT_TRUE(sign->isSignEquiped("sign-wood"));
    EXPECT_EQ(SignShown(), "another");
    EXPECT_EQ(sign->SaveListOwnedSign(), (std::vector<std::string>{"sign-classic", "sign-wood"}));
}

TEST_F(SignTest, ASignThatIsNotOwnedLoadsAsTheDefaultOne) {
    Begin();
    // The saved list has the wooden sign but not the neon one, so the equipped sign that is loaded
    // next contradicts it and falls back to the classic one.
    sign->LoadListOwnedStudioSign({"sign-wood"});
    sign->LoadEquipedSign("sign-neon");
    EXPECT_TRUE(sign->isSignEquiped("sign-classic"));
    EXPECT_EQ(SignShown(), "own");
}
