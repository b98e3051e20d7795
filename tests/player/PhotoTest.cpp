/*
 * Opens photo mode in a small world and checks the camera's walk and the way of a photo to the
 * gallery. The game is paused meanwhile, so the camera has to move without the game's clock.
 * TestGallery takes the place of the real gallery, counts what it is asked for and grants or
 * refuses access as the test sets it.
 */
#include "game/GameInputManager.h"
#include "platform/Gallery.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "player/photo/PhotoModeScript.h"
#include "player/photo/PhotoModeUI.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"

namespace {

struct TestGallery : Gallery {
    // Static, because Gallery::Use takes over the object itself. The values outlive a test, so the
    // fixture sets them all anew.
    inline static int photos, requests;
    inline static bool authorized, works;
    bool IsAuthorized() const override { return authorized; }
    void RequestAccess(std::function<void(bool, std::string)> done) override {
        ++requests;
        done(works, works ? "" : "no");
    }
    void Save(const Picture&, std::function<void(std::string)> done) override {
        ++photos;
        done("");
    }
};

}  // namespace

class PhotoTest : public PlayerWorld {
  protected:
    PhotoTest() {
        Gallery::Use(std::make_unique<TestGallery>());
        TestGallery::photos = TestGallery::requests = 0;
        TestGallery::authorized = TestGallery::works = true;
        Build(R"([{"template": "ui/canvas", "children": [{"template": "screens/photo-mode"}]}])");
        Enter();
        screens = GameUIScreensManager::Instance();
        screens->photoModeScreen = world().FindFirst<PhotoModeUI>(true);
        // Has to come after the screen was linked by hand above, since this opens it.
        screens->OpenPhotoMode();
        Frame(20);
        stand = PlayerScript::Instance()->photoModeCameraParent;
    }
    Ref<GameUIScreensManager> screens;
    Ref<Object> stand;
};

TEST_F(PhotoTest, CameraWalksOnALeashWhileTheGameStandsStill) {
    ASSERT_TRUE(Time::IsPaused());
    EXPECT_NEAR(stand->Position().y, 1.75f, 0.01f);
    Walk(0, 1);
    Frame(120);
    // Two seconds of walking end at 10 metres, the length of the leash; the player's body stays at
    // 0.
    EXPECT_NEAR(stand->Position().z, 10, 0.01f);
    EXPECT_NEAR(player->Position().z, 0, 0.01f);
    Walk(0, -1);
    Frame(20);
    Put(Box("Wall", {0, 1.5f, 0}, {8, 3, 0.2f}));
    Frame(120);
    EXPECT_NEAR(stand->Position().z, 2.1f, 0.35f) << "stops before the wall";
    Walk(1, -1);
    Frame(10);
    // Pushed at the wall at a slant, the camera loses only the part of its way that leads into it.
    EXPECT_GT(stand->Position().x, 0.5f) << "and goes on along it";
    Stand();
    Input::Press("Crouch");
    Frame(4);
    EXPECT_NEAR(stand->Position().y, 1.2f, 0.01f);
    // The water is 1 high around 0.6, so its surface is at 1.1. The crouched camera at 1.2 is
    // lifted to 1.4, which is 0.3 above it.
    Put(R"({"name": "Sea", "layer": 4, "position": [0, 0.6, 0], "BoxCollider": {"isTrigger": true, "size": [40, 1, 40]}})");
    Frame(4);
    EXPECT_NEAR(stand->Position().y, 1.4f, 0.01f) << "over water it doesn't go down to the bed";
    Input::SetAxis("Mouse Look", {0, 100});
    Frame(60);
    // The look upwards stops at 89 degrees. DeltaAngle is needed because the same angle may be
    // given as 271.
    EXPECT_NEAR(DeltaAngle(0, PlayerScript::Instance()->photoModeCamera->object()->EulerAngles().x), -89, 0.1f);

    screens->photoModeScreen->CloseUI();
    Frame(30);
    EXPECT_FALSE(Time::IsPaused());
    EXPECT_TRUE(PlayerScript::Instance()->mainCameras[0]->IsEnabled());
}

TEST_F(PhotoTest, PhotosGoToTheGalleryIfItMay) {
    auto take = [&] {
        Input::Press("Fire");
        Frame(60);
        return PopupTextManager::Instance()->topPopup;
    };
    take();
    EXPECT_EQ(TestGallery::photos, 1);
    EXPECT_EQ(TestGallery::requests, 0);
    // Without leave the gallery is asked first, and the photo is saved once it agrees.
    TestGallery::authorized = false;
    take();
    EXPECT_EQ(TestGallery::photos, 2);
    EXPECT_EQ(TestGallery::requests, 1);
    // Access is still missing and now refused, so the count of photos stays at 2.
    TestGallery::works = false;
    take();
    EXPECT_EQ(TestGallery::photos, 2);
    Walk(0, 1);
    Frame(30);
    EXPECT_GT(stand->Position().z, 1) << "the camera is free again";
}
