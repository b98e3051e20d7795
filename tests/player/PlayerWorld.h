// A world with the player of the game in it, standing on a floor, whose hands are the test's.
//
//     Build(Box("Wall", {0, 1, 3}, {4, 2, 0.2f}));
//     Walk(0, 1);
//     Run(2);
//     EXPECT_LT(Place().z, 2.6f);
#pragma once

#include "TestWorld.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"

class PlayerWorld : public TestWorld {
  protected:
    PlayerWorld() {
        Build("[" + Box("Floor", {0, -0.5f, 0}, {60, 1, 60}) + "]");
    }
    /// One more solid box, as the text of a scene; `more` are further keys.
    static std::string Box(const std::string& name, Vec3 position, Vec3 size, const std::string& more = "") {
        return fmt::format(R"({{"name": "{}", "position": [{},{},{}], "BoxCollider": {{"size": [{},{},{}]}}{}}})", name,
                           position.x, position.y, position.z, size.x, size.y, size.z, more);
    }
    void Put(const std::string& box) { Build("[" + box + "]"); }
    /// The player stands there, looking along +Z, and has settled.
    void Enter(Vec3 feet = Vec3(0)) {
        player = world().Copy(Asset<Template>("player/player"), feet + kUp, Quat(1, 0, 0, 0));
        walker = player->Get<Gaitwork::PlayerMovement>();
        Run(1.2f);
    }
    void Walk(float sideways, float forward) { Input::SetAxis("Movement", {sideways, forward}); }
    void Stand() { Walk(0, 0); }
    /// There at once.
    void Stand(Vec3 feet) {
        Gaitwork::Player::Instance()->Teleport(feet + kUp * (player->Get<CapsuleCollider>()->Height() / 2));
    }
    /// Of the feet.
    Vec3 Feet() { return player->Position() - kUp * (player->Get<CapsuleCollider>()->Height() / 2); }
    Vec3 Eyes() { return Gaitwork::Player::Instance()->playerCamera->object()->Position(); }

    Ref<Object> player;
    Ref<Gaitwork::PlayerMovement> walker;
};
