/*
 * Moves the view to a scene camera and back while parts of the player are held. The state sits in
 * a shared Look, so the delayed start and the delayed release still find it after the ViewHold has
 * moved or gone. If the end comes before the start, isOver keeps the camera from being switched
 * on.
 */
#include "player/ViewHold.h"

#include "engine/Routine.h"
#include "engine/Tween.h"
#include "player/PlayerScript.h"

struct ViewHold::Look {
    Ref<Object> camera;
    float seconds;
    PlayerHold hold;
    bool isOver = false;

    /// The picture begins where the eyes are, one frame before it leaves them.
    static Routine Begin(std::shared_ptr<Look> look) {
        co_await EndOfFrame();
        if (!look->isOver) look->Switch(true);
    }
    void Switch(bool on) {
        if (!camera) return;
        PlayerScript::Instance()->BlendViewIn(seconds);
        camera->SetActive(on);
    }
};

ViewHold::ViewHold(Thing* owner, Ref<Object> camera, unsigned parts, float seconds)
    : look(std::make_shared<Look>(std::move(camera), seconds, PlayerHold(owner, parts | kEyes))) {
    Ref<PlayerScript> player = PlayerScript::Instance();
    player->StartRoutine(Look::Begin(look));
}

ViewHold& ViewHold::operator=(ViewHold&& other) noexcept {
    // Taken out before Cut, so that assigning a hold to itself keeps its look.
    std::shared_ptr<Look> next = std::move(other.look);
    Cut();
    look = std::move(next);
    return *this;
}

void ViewHold::Release() {
    if (!look || std::exchange(look->isOver, true)) return;
    // Closed in the frame in which it opened: the view never left.
    if (!look->camera || !look->camera->IsActiveSelf()) return look->hold.Release();
    look->Switch(false);
    Tween::Later(look->seconds, [look = look] { look->hold.Release(); }).RealTime();
}

void ViewHold::Cut() {
    if (!look) return;
    // After Release the camera is off already, and only the hold ends early.
    if (!std::exchange(look->isOver, true) && look->camera) look->camera->SetActive(false);
    look->hold.Release();
    look = nullptr;
}

ViewHold::operator bool() const { return look && look->hold; }
