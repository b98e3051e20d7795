/*
 * Checks the components that pick a visible child or a material's colour at random. Each test
 * builds its objects from data, gives them time to choose, and then reads the active children or
 * the slot colours of the ModelRenderer. Lists with a single entry make most draws certain, and
 * the one real draw is repeated often and judged with a wide margin.
 */
#include "TestWorld.h"
#include "characters/looks/ChildRandomizer.h"
#include "characters/looks/MeshColorRandomizer.h"
#include "engine/render/ModelRenderer.h"

using LooksTest = TestWorld;

TEST_F(LooksTest, OneChildShowsOrNone) {
    Build(R"([{"name": "Hats", "ChildRandomizer": {"canAllInactive": true}, "children": [{"name": "A"}, {"name": "B"}, {"name": "C"}]}])");
    Frame();
    Ref<ChildRandomizer> hats = The<ChildRandomizer>("Hats");
    auto shown = [&] { return int(std::ranges::count_if(hats->children, [](const auto& one) { return one->IsActive(); })); };
    int none = 0;
    for (int i = 0; i < 200; ++i) {
        hats->RandomizeChild();
        ASSERT_LE(shown(), 1);
        none += shown() == 0;
    }
    // Showing nothing is one of four equally likely outcomes beside the three children, so 200
    // draws give about 50.
    EXPECT_NEAR(none, 50, 25);
    // An index of -1 hides all children, while 7, which is beyond the three there are, still
    // leaves one showing.
    hats->ApplyActiveChildIdx(-1);
    EXPECT_EQ(shown(), 0);
    hats->ApplyActiveChildIdx(7);
    EXPECT_EQ(shown(), 1);
}

TEST_F(LooksTest, ColoursAreDrawnFollowedAndKeptTogether) {
    // The chick follows a list whose first entry is switched off and red. It must pass over that
    // one and take the colour of the hen that comes next.
    Build(R"([
        {"name": "Off", "active": false, "ModelRenderer": {"model": "models/town/hen"}, "MeshColorRandomizer": {"_colorToApply": "#ff0000"}},
        {"name": "Hen", "ModelRenderer": {"model": "models/town/hen"}, "MeshColorRandomizer": {"type": "Custom", "customColors": ["#102030"], "mesh": ".", "materialIndex": [1]}},
        {"name": "Chick", "ModelRenderer": {"model": "models/town/chick"}, "MeshColorFollower": {"colorRandomizers": ["Off", "Hen"], "mesh": ".", "materialIndex": [1]}},
        {"name": "Set", "ModelRenderer": {"model": "models/town/hen"}, "MeshColorRandomizerPaketan": {"mesh": ".", "materialIndex": [0, 1],
            "paketColors": [{"colors": ["#ff0000", "#00ff00", "#0000ff"]}]}}])");
    Run(0.2f);
    Color hen = The<ModelRenderer>("Hen")->SlotColor(1);
    EXPECT_NEAR(hen.b, The<MeshColorRandomizer>("Hen")->ColorToApply().b, 0.01f);
    EXPECT_EQ(The<ModelRenderer>("Chick")->SlotColor(1), hen);
    // The set has one group of colours, handed out by position: slot 0 gets the red and slot 1 the
    // green.
    EXPECT_GT(The<ModelRenderer>("Set")->SlotColor(0).r, 0.9f);
    EXPECT_GT(The<ModelRenderer>("Set")->SlotColor(1).g, 0.9f);
}

TEST_F(LooksTest, WhoWasGivenNoColourTakesOneOfTheTown) {
    // The skin colour has more blue than red and the hair colour more red than blue, so comparing
    // the two channels tells which list was used. An object without a type draws from the skin
    // list, and one that already has a colour keeps its red.
    Build(R"([
        {"name": "Colours", "RandomColorManager": {"skinColors": ["#102030"], "hairColors": ["#302010"]}},
        {"name": "Skin", "ModelRenderer": {"model": "models/town/hen"}, "MeshColorRandomizer": {"mesh": ".", "materialIndex": [1]}},
        {"name": "Hair", "ModelRenderer": {"model": "models/town/hen"}, "MeshColorRandomizer": {"type": "Hair", "mesh": ".", "materialIndex": [1]}},
        {"name": "Given", "ModelRenderer": {"model": "models/town/hen"}, "MeshColorRandomizer": {"_colorToApply": "#ff0000", "mesh": ".", "materialIndex": [1]}}])");
    Frame();
    EXPECT_GT(The<ModelRenderer>("Skin")->SlotColor(1).b, The<ModelRenderer>("Skin")->SlotColor(1).r);
    EXPECT_GT(The<ModelRenderer>("Hair")->SlotColor(1).r, The<ModelRenderer>("Hair")->SlotColor(1).b);
    EXPECT_GT(The<ModelRenderer>("Given")->SlotColor(1).r, 0.9f);
}
