// What the player's room looks like is theirs, and stays so.
#include "core/MusicHold.h"
#include "engine/audio/AudioSource.h"
#include "engine/input/Input.h"
#include "engine/render/ModelRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "interaction/IItemProperties.h"
#include "interaction/PickablesScript.h"
#include "interaction/building/BuildItem.h"
#include "interaction/generic/GenericInteractEventScript.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/UIUtilityManager.h"
#include "venue/VenueWorld.h"
#include "world/decoration/PaintingScript.h"
#include "world/decoration/PlankScript.h"
#include "world/paint/PaintableSurfaceScript.h"

namespace {

// The room's things are changed as a player would, then saved and loaded, and judged by what they
// show or play afterwards.
class DecorationTest : public VenueWorld {
  protected:
    /// What lies in a room: made from its file, as from the bag.
    Ref<Object> Lay(const std::string& thing, const std::string& properties = "") {
        // Things that take properties get them as the text a save would hold; without one, the
        // thing keeps what its file gives it.
        Ref<Object> made = Put("../decoration/" + thing, {1, 0.1f, -3});
        if (!properties.empty()) made->Get<IItemProperties>()->SetItemProperties(properties);
        return made;
    }
    // The paint is known by the path of the wall's first material.
    std::string Shown(const std::string& wall) { return The<ModelRenderer>(wall)->GetMaterial(0).Path(); }
};

TEST_F(DecorationTest, AWallTakesThePaintThatIsHeldAndKeepsIt) {
    EXPECT_EQ(Shown("West Wall"), "materials/paint/mint");
    // The can goes to the hand, not the bag, and needs a moment to be held before the wall can
    // take it.
    InventoryManager::Instance()->AddItem(Asset<BuildSystem::BuildItem>("Build Items/decoration/paint-coral"),
                                          InventoryManager::InventoryTypeEnum::Hand);
    Run(0.5f);
    Ref<Object> wall = Find("West Wall");
    Ref<PlayerScript> player = PlayerScript::Instance();
    ASSERT_TRUE(player->pickupScript->GetCurrHeldItem());
    // Puts the player before the wall, in the home's own frame, and turns them by 90 degrees so
    // that the wall is what they interact with.
    player->TeleportPlayer(Find("Home")->ToWorld({-2.2f, 0.5f, 0.2f}), {0, 90, 0}, true, false);
    Run(1);
    Input::Press("Interact");
    Run(0.5f);
    EXPECT_EQ(Shown("West Wall"), "materials/paint/coral");
    EXPECT_FALSE(player->pickupScript->GetCurrHeldItem()) << "the can is empty";

    // The saved list now names a paint that doesn't exist and a wall the test doesn't touch.
    // Neither may disturb loading.
    OfflineDataManager::Instance()->SavePaintableSurfaceData({{"cinema-wall", "gold"}, {"home-east", "no such paint"}});
    // Painted after that list was written, so the wall's new colour has to be added to it instead
    // of replacing it.
    wall->Get<PaintableSurfaceScript>()->ApplyPaint(std::string("lilac"));
    SaveAndComeBack();
    EXPECT_EQ(Shown("West Wall"), "materials/paint/lilac");
    EXPECT_EQ(Shown("Back Wall"), "materials/paint/mint");
    // The gold entry must survive the save, or visiting one place would wipe the paint of another.
    const auto& kept = OfflineDataManager::Instance()->paintableSurfaceDataList;
    EXPECT_TRUE(std::any_of(kept.begin(), kept.end(), [](auto& one) { return one.appliedPaintID == "gold"; }));
}

TEST_F(DecorationTest, ThingsRememberWhatTheyShowAndPlay) {
    // These names last only until the reload: afterwards the jukebox is looked for as "Jukebox",
    // the name its file gives it.
    Lay("jukebox", "ON")->name = "Loud";
    Lay("painting", "3")->name = "Fields";
    Ref<Object> plank = Lay("plank");
    // Opens the window in which the plank's text is typed; the OK button hands the text over.
    plank->Get<GenericInteractEventScript>()->Execute();
    Run(0.5f);
    Ref<UIUtilityManager> windows = UIUtilityManager::Instance();
    windows->popUpTextBoxInput->SetText("Beware of the duck");
    EXPECT_TRUE(Ui::Tap(windows->popUpTextBoxOkButton->object()));
    Run(1);
    SaveAndComeBack();
    Run(1);
    int playing = 0, seen = 0;
    Ref<Object> loud;
    for (const auto& source : world().FindAll<AudioSource>()) {
        // Several sources may be called "Jukebox", so only those that play are counted. The last
        // one found is kept for the steps below.
        if (source->object()->name != "Jukebox" || !source->IsPlaying()) continue;
        loud = source->object();
        ++playing;
    }
    // Stops here unless one plays, because the reference would be null or ambiguous below.
    ASSERT_EQ(playing, 1) << "that at home is silent";
    // From afar the game's own music goes on; two units from the jukebox it has to fall silent.
    EXPECT_NE(MusicHold::Heard(), "");
    PlayerScript::Instance()->TeleportPlayer(loud->Position() + Vec3(0, 0, 2), {}, true, false);
    Run(0.2f);
    EXPECT_EQ(MusicHold::Heard(), "") << "two songs at once";
    // The jukebox is switched off and then on again. It doesn't resume by itself, so the music
    // must be heard in both cases.
    for (bool isInHand : {false, true}) {
        loud->SetActive(isInHand);
        Run(0.2f);
        EXPECT_NE(MusicHold::Heard(), "") << "a jukebox that doesn't sound silences nothing";
    }
    for (const auto& painting : world().FindAll<PaintingScript>()) {
        ++seen;
        EXPECT_EQ(painting->imageSprite->sprite.Path(), "paintings/rice-fields");
    }
    // The count guards the loop above, which would pass without a single painting.
    EXPECT_EQ(seen, 1);
    EXPECT_EQ(world().FindFirst<PlankScript>()->displayText->text, "Beware of the duck");
}

TEST_F(DecorationTest, TextsThatMeanNothingCountAsTheFirstPictureAndSilence) {
    Ref<PaintingScript> painting = Lay("painting")->Get<PaintingScript>();
    // In turn: empty, a number with a tail, below the range, beyond the last picture, and too
    // large for a 32-bit int.
    for (const char* text : {"", "12abc", "-1", "6", "99999999999999"}) {
        // Picture 2 is set first, so that 0 can't be a leftover from the start or from the round
        // before.
        painting->SetItemProperties("2");
        painting->SetItemProperties(text);
        EXPECT_EQ(painting->GetItemProperties(), "0") << text;
    }
    // The text is compared by case: "on" isn't "ON", so the jukebox stays off.
    EXPECT_EQ(Lay("jukebox", "on")->Get<IItemProperties>()->GetItemProperties(), "OFF");
}

}  // namespace
