/*
 * Runs the build menu in its own scene, where selector, placer and remover all sit on the "Eye"
 * object. Choosing an item gives the placer a ghost, and Place leaves the thing where the ghost
 * stands. Closing the menu or switching to removal takes the ghost away. The example tools are
 * tried in the same scene.
 */
#include "TestWorld.h"
#include "engine/render/Camera.h"
#include "interaction/building/BuildWalker.h"
#include "interaction/building/ObjectPlacer.h"
#include "interaction/building/ObjectRemover.h"
#include "interaction/building/ObjectSelector.h"
#include "interaction/tools/TestPickables.h"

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
    // The ghost is still in the same place and now meets the thing just placed, or has no free
    // surface.
    EXPECT_TRUE(placer->isGhostColliding() || !placer->isOnSurface()) << "one stands there now";
    log::Capture log;
    // A wrong index is logged and leaves the earlier choice alone, so the listener isn't told.
    menu->UseItem(-1);
    EXPECT_TRUE(log.Has("No item for index: -1"));
    EXPECT_EQ(chosen, 60);
    menu->CollapseMenu();
    EXPECT_FALSE(menu->menuList->IsActive());
    menu->Enable(false);
    EXPECT_FALSE(menu->IsOpen() || placer->IsActive() || placer->Ghost());
}

TEST_F(BuildMenuTest, WhoRemovesDoesNotPlace) {
    ASSERT_TRUE(world().LoadScene("BuildMenu"));
    Frame(5);
    auto menu = Find("Eye")->Get<BuildSystem::ObjectSelector>();
    auto remover = Find("Eye")->Get<BuildSystem::ObjectRemover>();
    remover->Activate(true);
    EXPECT_FALSE(menu->IsOpen() || Find("Eye")->Get<BuildSystem::ObjectPlacer>()->Ghost());
    // Choosing an item leaves the removing mode again.
    menu->UseItem(3);
    EXPECT_FALSE(remover->IsActivated());
}

TEST_F(BuildMenuTest, TheExamplesOfToolsWork) {
    ASSERT_TRUE(world().LoadScene("BuildMenu"));
    Frame(5);
    // Stops the walker, so that it can't turn the view off the target before the shot.
    Find("Eye")->Get<BuildSystem::BuildWalker>()->SetEnabled(false);
    Ref<Object> target = Find("Target");
    Find("Eye")->LookAt(target->Position());
    Frame(2);
    Find("Gun")->Get<TestGunPickable>()->Interact();
    EXPECT_TRUE(RunUntil([&] { return !target; }, 2));
    auto drink = Find("Drink")->Get<TestInteractableHeldPickable>();
    drink->Interact();
    // The drink is blocked during its use and has to become free again.
    EXPECT_FALSE(drink->CanInteract());
    EXPECT_TRUE(RunUntil([&] { return drink->CanInteract(); }, 5));
}
