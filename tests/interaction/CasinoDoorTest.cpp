/*
 * Moves the player around the casino door to check that closing time stops people coming from the
 * street but not those inside.
 */
#include "TownWorld.h"
#include "interaction/doors/CasinoDoor.h"
#include "minigames/casino/CasinoManager.h"
#include "player/PlayerScript.h"
#include "ui/Told.h"

TEST_F(TownWorld, TheClosedCasinoLetsPeopleOutButNotIn) {
    EnterTown();
    Ref<CasinoDoor> door = world().FindFirst<CasinoDoor>(true);
    // Positive distances lie outside the door and negative ones inside.
    auto stand = [&](float outside) {
        PlayerScript::Instance()->TeleportPlayer(door->object()->ToWorld({0, 0.1f, outside}), Vec3(0), true, true);
        Run(0.5f);
    };
    stand(1);
    EXPECT_TRUE(door->IsOpen());
    stand(8);
    EXPECT_FALSE(door->IsOpen());

    CasinoManager::Instance()->closed = true;
    CasinoManager::Instance()->OnClosed();
    stand(1);
    EXPECT_FALSE(door->IsOpen());
    EXPECT_TRUE(WasToldThat("popup-casino-close"));
    // Goes deep inside first, so that he comes to the door from within.
    stand(-6);
    stand(-1);
    EXPECT_TRUE(door->IsOpen()) << "nobody is locked in";
    stand(8);
    CasinoManager::Instance()->ResetState();
    stand(1);
    EXPECT_TRUE(door->IsOpen());
}
