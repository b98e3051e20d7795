// What a camera shows, drawn into memory. The camera stands at z = -10 and looks along z.
#include <glm/geometric.hpp>

#include "TestWorld.h"
#include "engine/physics/Layers.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Environment.h"
#include "engine/render/Gpu.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "engine/render/ModelRenderer.h"
#include "engine/render/Outline.h"
#include "engine/render/Painter.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/ui/Canvas.h"

namespace {

using Rgb = std::array<int, 3>;

// The constructor opens the display before SetUp builds a world that needs it. Tests place boxes,
// draw one frame into memory and compare single pixels, found by projecting a world point through
// the camera. For this to give exact colours, effects and fog are off and the ambient light is
// white from all directions.
class PictureTest : public TestWorld {
  protected:
    // The quality is shared by the whole program. It is copied before the body changes it, and the
    // destructor puts it back, so a test may alter it freely.
    PictureTest() : before_(Quality::Current()) {
        Display::Options options;
        options.width = 320;
        options.height = 180;
        options.window = false;
        display_ = Display::Open(options);
        Quality::Current() = {};
        Quality::Current().effects = false;
    }
    ~PictureTest() override { Quality::Current() = before_; }

    void SetUp() override {
        // A failed assertion here keeps the test body from running, so no test has to check the
        // display again.
        ASSERT_TRUE(display_);
        Build(R"([{"name": "Camera", "position": [0, 0, -10], "Camera": {"clear": "Color", "clearColor": "#000000"}},
                  {"name": "Air", "Environment": {"fog": false, "ambientSky": "#ffffff", "ambientEquator": "#ffffff",
                                                  "ambientGround": "#ffffff"}}])");
        camera_ = The<Camera>("Camera");
    }
    /// A box of one colour that shows exactly as it is written.
    Ref<ModelRenderer> Box(Vec3 place, Vec3 size, const std::string& color) {
        auto model = std::make_shared<Model>();
        model->grounding = 0;
        model->parts.resize(1);
        model->parts[0].color = color;
        model->parts[0].size = size;
        Ref<ModelRenderer> renderer = Make<ModelRenderer>("Box");
        renderer->SetModel(Asset<Model>(model));
        renderer->object()->SetPosition(place);
        return renderer;
    }
    // Each call also moves the world on by one frame, so what is animated changes between two
    // pictures.
    Picture Draw() {
        Frame();
        return display_->Read();
    }
    // Uses the camera as it stands now: ask before moving it away from where the picture was
    // taken. The point must lie within the picture, since nothing is clamped.
    Rgb At(const Picture& picture, Vec3 point) {
        Vec3 place = camera_->WorldToScreen(point);
        // Screen coordinates count upwards and the rows of a picture downwards: y = 60 in a
        // picture 180 high is row 119.
        const uint8_t* pixel = picture.At(int(place.x), picture.height - 1 - int(place.y));
        return {pixel[0], pixel[1], pixel[2]};
    }
    // Draws a new picture for one pixel. Where several points are compared, Draw and At make sure
    // that they come from the same frame.
    Rgb Seen(Vec3 point) { return At(Draw(), point); }

    // Members go before the base class, so the display is closed before TestWorld is torn down.
    std::unique_ptr<Display> display_;
    Ref<Camera> camera_;

  private:
    Quality before_;
};

constexpr Rgb kBlack{0, 0, 0}, kRed{255, 0, 0}, kGreen{0, 255, 0}, kBlue{0, 0, 255};

TEST_F(PictureTest, ThingsAreWhereTheyAreAndKeepTheirColours) {
    Box({-3, 2, 0}, {1, 1, 1}, "#ff0000");
    Box({3, 2, 0}, {1, 1, 1}, "#00ff00");
    Box({3, -2, 0}, {1, 1, 1}, "#336699");
    // Placed last and wider than the box before it, so depth and not the order of creation must
    // decide what is seen.
    Box({3, -2, 4}, {9, 1, 1}, "#0000ff");  // behind
    Picture picture = Draw();
    // Samples the front face: the boxes are 1 deep around z = 0 and the camera looks from -z.
    EXPECT_EQ(At(picture, {-3, 2, -0.5f}), kRed);
    EXPECT_EQ(At(picture, {3, 2, -0.5f}), kGreen);
    Rgb mixed = At(picture, {3, -2, -0.5f});
    // Full and empty channels come out exactly, while values between may be off by a little
    // through rounding.
    for (size_t i = 0; i < 3; ++i) EXPECT_NEAR(mixed[i], (Rgb{0x33, 0x66, 0x99})[i], 2);
    EXPECT_EQ(At(picture, {-3, -2, 0}), kBlack);
    // The left of the picture is -x, its upper side +y.
    EXPECT_LT(camera_->WorldToScreen({-3, 0, 0}).x, 160);
    // The picture is 320 by 180, so 160 and 90 are its middle.
    EXPECT_GT(camera_->WorldToScreen({0, 3, 0}).y, 90);
}

/// Panels that lie over each other; the upper ones shine and can be moved.
class Panels : public Overlay {
  public:
    // The renderer is handed a bare pointer to this object. The destructor has to take it back,
    // which means the panels must be gone before the world is.
    Panels() { TheWorld().Get<Renderer>().AddOverlay(this); }
    ~Panels() override { TheWorld().Get<Renderer>().RemoveOverlay(this); }
    void DrawScreen(Painter& painter, Vec2) override {
        painter.Rectangle({10, 10}, {200, 90}, PackColor({0, 0.5f, 0, 0.5f}));
        // Cuts the red panel at x = 70. At x = 43 a strip of 27 remains, at x = 150 nothing.
        painter.SetClip(Vec4(0, 0, 70, 180));
        painter.Rectangle({x, 20}, {x + 50, 60}, PackColor({0.8f, 0, 0, 0.5f}));
        // Lifts the clip again, otherwise the shining panel would be cut as well.
        painter.SetClip({});
        painter.SetAdditive(true);
        painter.Rectangle({x, 40}, {x + 90, 140}, PackColor({0, 0, 0.6f, 0.7f}));
    }
    float x = 40;
};

TEST_F(PictureTest, PanelsAtRestLookAsTheyDidWhenTheyCame) {
    Box({0, 0, 0}, {4, 4, 4}, "#808040");
    Panels panels;
    // Compares the colours and leaves out every fourth byte, the alpha. A difference of 2 allows
    // for rounding.
    auto expectSame = [](const Picture& a, const Picture& b) {
        int most = 0;
        for (size_t i = 0; i < a.pixels.size(); ++i) {
            if (i % 4 != 3) most = std::max(most, std::abs(int(a.pixels[i]) - int(b.pixels[i])));
        }
        EXPECT_LE(most, 2);
    };
    // Ends where it began, so a picture kept from the first round and wrongly reused after the
    // moves would show.
    for (float x : {40.f, 43.f, 150.f, 40.f}) {
        panels.x = x;
        Picture fresh = Draw();
        // Makes sure that the moved panel really is there before pictures are compared. It spans
        // 40 to 140, so row 80 lies within it whichever end of the picture y is counted from.
        EXPECT_GT(fresh.At(int(x) + 5, 180 - 100)[2], 90) << x;
        // Nothing changes in these frames, so each must equal the one drawn right after the move.
        for (int i = 0; i < 3; ++i) expectSame(fresh, Draw());
    }
}

TEST_F(PictureTest, WhatIsHiddenDisabledOrOnAnotherLayerIsNotDrawn) {
    Ref<ModelRenderer> box = Box({0, 0, 0}, {2, 2, 2}, "#ff0000");
    const Vec3 front{0, 0, -1};
    EXPECT_EQ(Seen(front), kRed);
    box->object()->SetLayer(12);
    // Hides the box by its layer alone; the object stays active and enabled. Two lines on, the
    // mask changes back while the box keeps layer 12.
    camera_->sees = LayerMask::All().Without({12});
    EXPECT_EQ(Seen(front), kBlack);
    camera_->sees = LayerMask::All();
    EXPECT_EQ(Seen(front), kRed);
    box->SetEnabled(false);
    EXPECT_EQ(Seen(front), kBlack);
    box->SetEnabled(true);
    box->object()->Destroy();
    EXPECT_EQ(Seen(front), kBlack);
}

TEST_F(PictureTest, APaintingKeepsItsPictureInTheHand) {
    Box({0, 0, 0}, {2, 2, 0.1f}, "#ff0000")->object()->SetLayer(layer::kHeld);
    // 100 units at a scale of 0.01 make a canvas 1 wide. It hangs at z = -0.1, before the red
    // board whose face is at -0.05, so green must win although both are on the held layer.
    Build(R"([{"name": "Picture", "position": [0, 0, -0.1], "scale": 0.01, "Canvas": {"kind": "World", "size": [100, 100]},
               "children": [{"name": "Paint", "Rect": {"anchor": "Stretch"}, "Image": {"color": "#00ff00"}}]}])");
    The<Canvas>("Picture")->object()->SetLayer(layer::kHeld);
    EXPECT_EQ(Seen({0, 0, -0.1f}), kGreen);
}

TEST_F(PictureTest, LooksChangeAtRunTime) {
    Ref<ModelRenderer> box = Box({0, 0, 0}, {2, 2, 2}, "#ffffff");
    const Vec3 front{0, 0, -1};
    // The order of precedence is tried from the top down: the slot's own colour, then the
    // material's, and at last the model's with a texture on it.
    box->SetSlotColor(0, Color{1, 0, 0, 1});
    EXPECT_EQ(Seen(front), kRed);
    auto blue = std::make_shared<Material>();
    blue->color = Paint(0, 0, 1);
    box->SetMaterials(Asset<Material>(blue));
    EXPECT_EQ(Seen(front), kRed) << "its own colour comes before the material's";
    box->SetSlotColor(0, {});
    EXPECT_EQ(Seen(front), kBlue);

    // Half of the way from what is behind to the thing, as the eye sees it.
    Box({0, 0, 5}, {9, 9, 1}, "#00ff00");
    // Half transparent blue before green should give about 128 in both channels.
    box->SetTint({1, 1, 1, 0.5f});
    Rgb through = Seen(front);
    EXPECT_NEAR(through[1], 128, 3);
    EXPECT_NEAR(through[2], 128, 3);

    Picture stripes(2, 1);
    // Two pixels of four bytes each, red on the left and green on the right.
    stripes.pixels = {255, 0, 0, 255, 0, 255, 0, 255};
    auto texture = Texture::Create(std::move(stripes));
    // Without this the two pixels would blend into each other and the exact colours below would
    // fail.
    texture->smooth = false;
    // Tint and material are cleared first, as both would colour the texture.
    box->SetTint({});
    box->SetMaterials({});
    box->SetSlotTexture(0, texture);
    Picture picture = Draw();
    EXPECT_EQ(At(picture, {-0.5f, 0, -1}), kRed) << "pictures are not mirrored";
    EXPECT_EQ(At(picture, {0.5f, 0, -1}), kGreen);
}

TEST_F(PictureTest, ShadowsFollowWhatMovesAndForgetWhatIsGone) {
    // Weak ambient light, so that places the sun doesn't reach become clearly darker.
    The<Environment>("Air")->ambientIntensity = 0.2f;
    Ref<Light> sun = Make<Light>("Sun");
    sun->color = Paint();
    // Points the sun straight down: shadows lie directly below the boxes, around x = -4 and x = 4
    // on the ground at y = 0.
    sun->object()->SetEulerAngles({90, 0, 0});
    camera_->object()->SetPose({0, 12, -9}, FromEuler({50, 0, 0}));
    Box({0, -0.5f, 0}, {30, 1, 30}, "#808080");
    Ref<ModelRenderer> still = Box({-4, 3, 0}, {2, 1, 2}, "#ffffff");
    Ref<ModelRenderer> moving = Box({4, 3, 0}, {2, 1, 2}, "#ffffff");
    const Vec3 open{0, 0, 3}, left{-4, 0, 0.6f}, right{4, 0, 0.6f}, further{4, 0, 5};
    // Dark means less than two thirds of the brightness of an open spot in the same picture, so
    // the test doesn't depend on exact light values.
    auto dark = [&](const Picture& picture, Vec3 point) { return At(picture, point)[0] * 3 / 2 < At(picture, open)[0]; };

    Picture picture = Draw();
    EXPECT_TRUE(dark(picture, left));
    EXPECT_TRUE(dark(picture, right));
    EXPECT_FALSE(dark(picture, further));
    for (int i = 0; i < 5; ++i) {
        // Five steps of 1 take the box from z = 0 to 5. Its old shadow at z = 0.6 must vanish and
        // a new one appear at z = 5, while the resting box keeps its own.
        moving->object()->Translate({0, 0, 1});
        picture = Draw();
    }
    EXPECT_TRUE(dark(picture, left));
    EXPECT_FALSE(dark(picture, right));
    EXPECT_TRUE(dark(picture, further));
    still->object()->Destroy();
    // The box itself remains in the scene; just its shadow has to go, as does that of the
    // destroyed one.
    moving->castShadows = false;
    Frame();
    picture = Draw();
    EXPECT_FALSE(dark(picture, left));
    EXPECT_FALSE(dark(picture, further));
}

TEST_F(PictureTest, LampsLightWhatIsNear) {
    // With no ambient light and no sun, whatever is bright is lit by the lamp.
    The<Environment>("Air")->ambientIntensity = 0;
    Box({0, 0, 0}, {12, 4, 1}, "#ffffff");
    Ref<Light> lamp = Make<Light>("Lamp");
    lamp->kind = Light::Kind::Point;
    lamp->range = 3;
    // The lamp hangs 1 before the wall's face at z = -0.5. The far end of the wall at x = 4 is 8
    // away, well beyond the range of 3.
    lamp->object()->SetPosition({-4, 0, -1.5f});
    Picture picture = Draw();
    EXPECT_GT(At(picture, {-4, 0, -0.5f})[0], 120);
    EXPECT_EQ(At(picture, {4, 0, -0.5f}), kBlack);
    // The switch takes effect on the next frame, without touching the lamp.
    Quality::Current().lamps = false;
    EXPECT_EQ(Seen({-4, 0, -0.5f}), kBlack);
}

TEST_F(PictureTest, SomeWindowsLightUpAtNight) {
    auto house = std::make_shared<Model>();
    house->grounding = 0;
    house->parts.resize(1);
    house->parts[0].color = "#204080";
    house->parts[0].litAtNight = true;
    constexpr int kHouses = 9;
    // Centres the row: nine houses stand from x = -6 to 6, with a gap between neighbours.
    auto place = [](int i) { return Vec3(float(i - kHouses / 2) * 1.5f, 0, 0); };
    for (int i = 0; i < kHouses; ++i) {
        Ref<ModelRenderer> renderer = Make<ModelRenderer>("House");
        // All houses share one model, so the choice of who lights up has to come from the single
        // object.
        renderer->SetModel(Asset<Model>(house));
        renderer->object()->SetPosition(place(i));
    }
    auto lit = [&] {
        const Picture picture = Draw();
        int count = 0;
        // By day the red of #204080 is 32, far below 150, so the comparison counts lit houses.
        for (int i = 0; i < kHouses; ++i) count += At(picture, place(i) - Vec3(0, 0, 0.5f))[0] > 150;
        return count;
    };
    EXPECT_EQ(lit(), 0);
    Environment::Current()->nightShare = 1;
    const int atNight = lit();
    EXPECT_GT(atNight, 0);
    // Neither none nor all may be lit; which ones isn't fixed here.
    EXPECT_LT(atNight, kHouses);
}

TEST_F(PictureTest, ACameraDrawsIntoATextureUpright) {
    Box({-3, 2, 0}, {2, 2, 1}, "#ff0000");
    Box({3, -2, 0}, {2, 2, 1}, "#0000ff");
    auto texture = Texture::CreateTarget(160, 90);
    // From here on the camera measures in pixels of the texture, so At finds the right places in a
    // picture of 160 by 90.
    camera_->SetTarget(texture);
    // Keeps the frame from drawing the camera, so that what is read must come from the explicit
    // Render.
    camera_->SetEnabled(false);
    Frame();
    camera_->Render();
    Picture picture = texture->Read();
    ASSERT_EQ(picture.width, 160);
    // Red above on the left and blue below on the right would trade places if the texture were
    // upside down.
    EXPECT_EQ(At(picture, {-3, 2, -0.5f}), kRed);
    EXPECT_EQ(At(picture, {3, -2, -0.5f}), kBlue);
    EXPECT_EQ(At(picture, {-3, -2, -0.5f}), kBlack);
}

TEST_F(PictureTest, EveryQualityGivesTheSamePicture) {
    Box({0, 0, 0}, {4, 2, 1}, "#ff0000");
    // A sun almost without light: shadows are computed in the rounds that have them, but the
    // colours hardly change.
    Make<Light>("Sun")->intensity = 0.001f;
    for (int i = 0; i < 6; ++i) {
        Quality& quality = Quality::Current();
        // Starts each round from the defaults, then changes a single setting: effects,
        // anti-aliasing, smooth edges, half the resolution, hard shadows, no shadows.
        quality = {};
        quality.effects = i == 0;
        quality.antiAliasing = i == 1 ? 4 : 0;
        quality.smoothEdges = i == 2;
        quality.renderScale = i == 3 ? 0.5f : 1;
        quality.shadows = i == 4 ? ShadowQuality::Hard : i == 5 ? ShadowQuality::Off : ShadowQuality::Soft;
        Picture picture = Draw();
        // The points keep away from the edges, which may differ by smoothing or resolution.
        EXPECT_GT(At(picture, {0.5f, 0.3f, -0.5f})[0], 250) << i;
        EXPECT_EQ(At(picture, {0, 3, 0}), kBlack) << i;
        EXPECT_EQ(At(picture, {-4, 0, 0}), kBlack) << i;
    }
}

// The lit shader is requested in all 32 combinations of its five lowest flag bits, the finishing
// one in all four of its two flags. Whoever adds a flag has to widen these loops, or its variants
// go untried.
TEST_F(PictureTest, EveryShaderIsUnderstood) {
    // Some are first needed at night or by a rare material. A mistake in one is a logged error.
    for (unsigned flags = 0; flags < 32; ++flags) Gpu::Current()->Use(Shader::Lit, flags);
    for (unsigned flags : {0u, unsigned(kWorldFog)}) Gpu::Current()->Use(Shader::Flat, flags);
    for (unsigned flags : {0u, unsigned(kSmoothEdges), unsigned(kEffects), kSmoothEdges | kEffects}) {
        Gpu::Current()->Use(Shader::Finish, flags);
    }
}

TEST_F(PictureTest, OutlinesRunAroundTheWholeThing) {
    Ref<ModelRenderer> box = Box({0, 0, 0}, {2, 2, 1}, "#ff0000");
    Ref<ModelRenderer> part = Box({1.5f, 0, 0}, {1, 1, 1}, "#ff0000");
    // The part spans x 1 to 2 and adjoins the box. As a child it has to share the outline of its
    // parent.
    part->object()->SetParent(box->object());
    Ref<Outline> outline = box->object()->Add<Outline>();
    outline->color = Paint(0, 1, 0);
    outline->width = 16;
    Picture picture = Draw();
    // Just outside the box's left side at x = -1; the next point is as far beyond the part's right
    // side at 2.
    EXPECT_EQ(At(picture, {-1.15f, 0, -0.5f}), kGreen);
    EXPECT_EQ(At(picture, {2.15f, 0, -0.5f}), kGreen);
    // The seam where the two boxes meet must stay red.
    EXPECT_EQ(At(picture, {1, 0, -0.5f}), kRed) << "no line between its parts";
    outline->FadeOutline(true);
    Run(0.05f);
    // Turned back in the middle of fading in. When it has faded out, the outline switches itself
    // off.
    outline->FadeOutline(false);
    Run(0.3f);
    EXPECT_FALSE(outline->IsEnabled());
    EXPECT_EQ(Seen({-1.15f, 0, -0.5f}), kBlack);
}

// The hall is turned by 180 degrees, so its opening towards +z faces the camera at -z. Its front
// is at z = -2 and it is seen from outside up to 9 away: from z = -10 the distance is 8, from -12
// it is 10. The kitchen names the hall as the room it is seen from and has no view from outside.
TEST_F(PictureTest, WhatIsInARoomIsDrawnOnlyForThoseWhoCanLookIn) {
    // The camera stands south of the house; hall and kitchen lie behind each other.
    Build(R"([{"name": "Hall", "rotation": [0, 180, 0], "Room": {"from": [-2, -1, -2], "to": [2, 1, 2], "outside": 9, "opening": [0, 0, 1]}},
              {"name": "Kitchen", "position": [0, 0, 4], "Room": {"from": [-2, -1, -2], "to": [2, 1, 2], "seenFrom": ["Hall"]}}])");
    Box({-1, 0, 0}, Vec3(0.5f), "#ff0000");
    Box({1, 0, 4}, Vec3(0.5f), "#00ff00");
    // Lies above both rooms, which end at y = 1, so it belongs to neither and is drawn from near
    // and far.
    Box({0, 3, 0}, {5, 0.5f, 1}, "#0000ff");  // the roof
    struct {
        Vec3 eye;
        bool hall, kitchen, roof;
    } cases[] = {
        {{0, 0, -10}, true, false, true},    // before the opening
        {{0, 0, -12}, false, false, true},   // too far
        {{0, 0, -1.9f}, true, true, false},  // inside, from where the kitchen is seen
    };
    for (const auto& c : cases) {
        camera_->object()->SetPosition(c.eye);
        Picture picture = Draw();
        // Each box is recognised by its own channel, red for the hall and green for the kitchen.
        EXPECT_EQ(At(picture, {-1, 0, 0})[0] > 100, c.hall) << c.eye.z;
        EXPECT_EQ(At(picture, {1, 0, 4})[1] > 100, c.kitchen) << c.eye.z;
        // From inside the hall the roof is out of view, so its pixel isn't looked up.
        if (c.roof) EXPECT_GT(At(picture, {0, 3, 0})[2], 100) << c.eye.z;
    }
    // Just 3 behind the kitchen's wall and facing both boxes. Nearness alone must not show a room:
    // the kitchen has no view from outside and the hall's opening is on the far side.
    camera_->object()->SetPose({0, 0, 9}, FromEuler({0, 180, 0}));  // behind the house, near the kitchen
    Picture picture = Draw();
    EXPECT_LT(At(picture, {-1, 0, 0})[0], 100);
    EXPECT_LT(At(picture, {1, 0, 4})[1], 100);
}

}  // namespace
