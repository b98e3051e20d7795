// A field to fight on: the player with the screens of the game, and ground that enemies walk on.
#pragma once

#include "core/GameManager.h"
#include "engine/navigation/Navigation.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"

// The constructor's order matters: the ground and screens are built, the player enters, and only
// then is there a health system to fetch.
class FightWorld : public PlayerWorld {
  protected:
    FightWorld() {
        Build(R"([{"name": "Ground", "NavSurface": {"size": [60, 6, 60]}}, {"template": "Managers/GameUIScreensManager"}])");
        Enter();
        health = PlayerScript::Instance()->playerHealth;
        // Covers the new ground at once, so that a test can place walking enemies in its first
        // line.
        Navigation::Rebuild();
    }
    template <class T>
    Ref<T> Meet(const std::string& enemy, Vec3 place) {
        // Turned by 180 degrees, an enemy placed at positive z looks back at the player.
        return world().Copy(Asset<Template>(enemy), place, FromEuler({0, 180, 0}))->Get<T>();
    }
    void TakeBat(int tier = 1) {
        world().Copy(Asset<Template>(fmt::format("tools/baseball-bat-{}", tier)), Eyes() + Vec3(0, -0.3f, 0.9f), Quat(1, 0, 0, 0));
        Run(0.2f);
        PlayerScript::Instance()->pickupScript->TryPickupOrPlace();
        Run(0.5f);
    }
    // Compares with the health at the time of the call, so earlier losses don't count. It returns
    // at the first loss.
    bool IsHurtWithin(float seconds) {
        float before = health->healthPoint();
        return RunUntil([&] { return health->healthPoint() < before; }, seconds);
    }
    Ref<PlayerHealthSystem> health;
};
