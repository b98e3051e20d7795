/*
 * Puts skins on the venue and the player's house, and checks both the manager's answer and the
 * looks that really stand in the scene. Requests come through the store's buttons or straight from
 * the managers, and the look follows some frames later, so the direct ones are followed by a wait.
 * Looks lists what it finds instead of naming one, which exposes an old skin that was left
 * standing. Tests that restart save first and then ask the new instances.
 */
#include <algorithm>

#include "TownWorld.h"
#include "persistence/OfflineDataManager.h"
#include "venue_services/skins/LanoraSkinManager.h"
#include "venue_services/skins/RumahSkinManager.h"

/// The town, and the store on the player's tablet.
class SkinsTest : public TownWorld {
  protected:
    // Expects the tablet to be put away, as it starts with the button that brings it out.
    void OpenStore(const std::string& tab) {
        Tap("Tablet button");
        Tap("Store app");
        Tap(tab);
    }
    /// What stands where the manager's building is: the scene's own look, and those that were put on.
    template <class Manager>
    std::vector<std::string> Looks() {
        // Skins that were put on are children named "Look", told apart by whether they hold a
        // "Decor". The scene's own look is reported first and skipped among the children, so it
        // isn't counted twice.
        Ref<Manager> manager = Manager::Instance();
        std::vector<std::string> all;
        if (manager->defaultSkinInScene) all.push_back("own");
        for (Object* child : manager->object()->Children()) {
            if (child->name == "Look" && manager->defaultSkinInScene != child) all.push_back(child->Find("Decor") ? "decorated" : "plain");
        }
        return all;
    }
    using Shown = std::vector<std::string>;
};

TEST_F(SkinsTest, AVenueSkinPutOnInTheStoreIsThereAgainAfterARestart) {
    EnterTown();
    OpenStore("Venue tab");
    EXPECT_TRUE(Part("Skin lanora/Equipped")->IsActive());
    EXPECT_EQ(Looks<LanoraSkinManager>(), Shown{"own"});
    // Two skins in a row: the first must be gone, or the list below would have two entries.
    Tap("Skin neon/Equip");
    Tap("Skin pantai/Equip");
    EXPECT_EQ(Looks<LanoraSkinManager>(), Shown{"decorated"}) << "only one at a time";
    EXPECT_TRUE(Part("Skin pantai/Equipped")->IsActive());
    for (const char* other : {"Skin lanora/Equip", "Skin neon/Equip"}) EXPECT_TRUE(Part(other)->IsActive()) << other;
    OfflineDataManager::Instance()->AutoSave();

    Restart();
    EnterTown();
    EXPECT_TRUE(LanoraSkinManager::Instance()->IsSkinEquipped("venue-pantai"));
    EXPECT_EQ(Looks<LanoraSkinManager>(), Shown{"decorated"});
}

// Three requests fall within one frame. The unknown name is ignored instead of clearing the
// choice, so the second request wins. It shows as "plain" and not "own", because the default skin
// is now a look that was put on and the scene's own has been replaced.
TEST_F(SkinsTest, OfSkinsAskedForAtOnceTheLastIsShown) {
    EnterTown();
    Ref<LanoraSkinManager> skins = LanoraSkinManager::Instance();
    skins->EquipSkin("venue-neon");
    skins->EquipSkin("venue-lanora");
    skins->EquipSkin("no such skin");
    Frame(5);
    EXPECT_EQ(Looks<LanoraSkinManager>(), Shown{"plain"});
    EXPECT_EQ(skins->Save(), "venue-lanora");
}

TEST_F(SkinsTest, ASkinThatIsGoneLeavesTheDefaultLook) {
    EnterTown();
    // An ID without a skin, as a save might hold it, must not take the scene's own look away.
    LanoraSkinManager::Instance()->Load("sold out years ago");
    Frame(5);
    EXPECT_EQ(Looks<LanoraSkinManager>(), Shown{"own"});
}

TEST_F(SkinsTest, AHouseSkinIsBoughtOnceAndThenPutOn) {
    EnterTown();
    GameManager::Instance()->SetMoneyLp(30000);
    Ref<RumahSkinManager> skins = RumahSkinManager::Instance();
    EXPECT_TRUE(skins->IsSkinUnlocked("home-sakura"));
    // Equipping a skin that isn't owned changes nothing, so the house keeps the classic one.
    skins->EquipSkin("home-space");
    EXPECT_TRUE(skins->IsSkinEquipped("home-classic")) << "not owned yet";

    OpenStore("Home tab");
    Tap("Skin space/Buy");
    Tap("Tile home space/Price");
    // The skin costs 24000. Tapping Buy on the skin and then the price on its tile takes that sum
    // once.
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 6000);
    EXPECT_TRUE(Part("Tile home space/Sold")->IsActiveSelf());
    EXPECT_TRUE(skins->IsSkinUnlocked("home-space"));
    // The purchase alone doesn't put the skin on; this call, refused before, now goes through.
    skins->EquipSkin("home-space");
    Frame(5);
    EXPECT_EQ(Looks<RumahSkinManager>(), Shown{"decorated"});
    OfflineDataManager::Instance()->SaveAllData();

    Restart();
    EnterTown();
    EXPECT_TRUE(RumahSkinManager::Instance()->IsSkinEquipped("home-space"));
    // Loading must not add the skin to the list a second time.
    EXPECT_EQ(std::ranges::count(OfflineDataManager::Instance()->unlockedRumahSkinList, "home-space"), 1);
}
