/*
 * Checks that hands chosen in the wardrobe are worn and saved only after Confirm, and that hands
 * in a cutscene play the clips they were given. The tests tap through the real screen in the town
 * and recognise the kind of hands by two colours of the player's outfit. One choice is also
 * followed through a restart, to show that it comes from the save.
 */
#include "TownWorld.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Outfit.h"
#include "engine/ui/TextField.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "venue_services/PlayerHandTimelines.h"

class WardrobeTest : public TownWorld {
  protected:
    // Goes one kind of glove on from the present one, so the result depends on what was worn
    // before. The 40 frames let the screen open before it is tapped.
    void ChooseGlovesAndDarkSkin() {
        GameUIScreensManager::Instance()->OpenWardrobeScreen();
        Frame(40);
        Tap("Wardrobe/Window/Content/On one");
        Tap("Wardrobe/Window/Content/Skin 3");
    }
    /// The kind of hands in view, by the colour of the sleeve and of the skin.
    std::string Hands() {
        auto& colors = PlayerScript::Instance()->mainPlayerHand->Get<Outfit>()->colors;
        return colors["sleeve"] + " " + colors["skin"];
    }
};

TEST_F(WardrobeTest, HandsAreChangedOnlyWhenConfirmed) {
    EnterTown();
    std::string before = Hands();
    ChooseGlovesAndDarkSkin();
    Tap("Wardrobe/Window/Close");
    EXPECT_EQ(Hands(), before);
    EXPECT_EQ(OfflineDataManager::Instance()->handTypeIdx, 0);

    ChooseGlovesAndDarkSkin();
    Tap("Wardrobe/Window/Content/Confirm");
    EXPECT_EQ(Hands(), "ink skin4");
    // The old pair must be gone from the parent, not just hidden beneath the new one.
    EXPECT_EQ(PlayerScript::Instance()->mainPlayerHand->Parent()->ChildCount(), 1) << "one pair at a time";

    Restart();
    EnterTown();
    EXPECT_EQ(Hands(), "ink skin4");
}

TEST_F(WardrobeTest, KindsOfHandsGoRound) {
    EnterTown();
    ChooseGlovesAndDarkSkin();
    // There are three kinds, so three steps back end where they began: from 1 to 0, to 2 and to 1
    // again.
    for (int i = 0; i < 3; ++i) Tap("Wardrobe/Window/Content/Back one");
    Tap("Wardrobe/Window/Content/Confirm");
    EXPECT_EQ(Hands(), "ink skin4");
}

TEST_F(WardrobeTest, OpensWithHandsThatItDoesNotKnow) {
    EnterTown();
    // A number beyond the end counts as the last kind, so one step on comes round to 0.
    OfflineDataManager::Instance()->handTypeIdx = 99;
    ChooseGlovesAndDarkSkin();
    Tap("Wardrobe/Window/Content/Confirm");
    EXPECT_EQ(OfflineDataManager::Instance()->handTypeIdx, 0) << "the one after the last";
}

TEST_F(WardrobeTest, HandsInACutscenePlayItsClips) {
    Build(R"([{"name": "Scene", "PlayerHandPrefabForTimeline": {"handModelRoot": ".", "maleHandPrefabs": ["player/hands"],
        "overrideAnim1": "characters/clips/hands/throw"}}])");
    Frame(3);
    Ref<Animator> hands = Find("Scene")->GetInChildren<Animator>(true);
    ASSERT_TRUE(hands);
    // Clips are counted from one, so 0 stands for none, and neither it nor 4 may disturb the idle
    // state.
    for (int none : {0, 4}) The<PlayerHandPrefabForTimeline>("Scene")->PlayAnim(none);
    Frame(3);
    EXPECT_EQ(hands->StateName(), "Idle");
    The<PlayerHandPrefabForTimeline>("Scene")->PlayAnim(1);
    Frame(3);
    EXPECT_EQ(hands->StateName(), "Play 1");
    // The state keeps its name, and only the clip behind it is exchanged for the one given in
    // overrideAnim1.
    EXPECT_EQ(hands->FindClip("Hand Timeline Anim 1")->path, "characters/clips/hands/throw");
}
