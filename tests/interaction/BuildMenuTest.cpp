#include "TestWorld.h"
#include "engine/render/Camera.h"
#include "interaction/building/ObjectPlacer.h"
#include "interaction/building/ObjectSelector.h"

using BuildMenuTest = TestWorld;

TEST_F(BuildMenuTest, ShowsTheChosenThingAndIgnoresOneThatThereIsNot) {
    ASSERT_TRUE(world().LoadScene("BuildMenu"));
    Frame(5);
    auto menu = Find("Eye")->Get<BuildSystem::ObjectSelector>();
    auto placer = Find("Eye")->Get<BuildSystem::ObjectPlacer>();
    placer->SetPlaceMode(BuildSystem::PlaceMode::screenCenter);
    int chosen = -1;
    menu->OnItemSelect.Add(menu.Get(), [&](int index) { chosen = index; });
    menu->UseItem(60);
    Frame(3);
    EXPECT_EQ(chosen, 60);
    ASSERT_TRUE(placer->isOnSurface());
    menu->Place();
    Frame(3);
    EXPECT_TRUE(placer->isGhostColliding() || !placer->isOnSurface()) << "one stands there now";
    log::Capture log;
    menu->UseItem(-1);
    EXPECT_TRUE(log.Has("No item for index: -1"));
    EXPECT_EQ(chosen, 60);
    menu->CollapseMenu();
    EXPECT_FALSE(menu->menuList->IsActive());
    menu->Enable(false);
    EXPECT_FALSE(menu->IsOpen() || placer->IsActive() || placer->Ghost());
}
