// Shows the world from a camera of the scene for as long as something needs it: a screen on a desk, a seat.
//
//     view = ViewHold(this, camera, kWalk | kLook);  // a field: ViewHold view;
//     view.Release();
//
// The picture glides there from the player's eyes, and back again. The parts that it holds besides (PlayerHold.h) are free
// once it is back. Whoever switches scene cameras on and off by themselves, as talks do, just holds kEyes.
#pragma once

#include "player/PlayerHold.h"

namespace engine {
class Object;
}

class ViewHold {
  public:
    ViewHold() = default;  ///< holds nothing
    /// camera: an object with a VirtualCamera, inactive until now. seconds: each way.
    ViewHold(engine::Thing* owner, engine::Ref<engine::Object> camera, unsigned parts = 0, float seconds = 0.25f);
    ViewHold(ViewHold&&) noexcept = default;
    ViewHold& operator=(ViewHold&& other) noexcept;
    ~ViewHold() { Cut(); }

    void Release();  ///< glides back
    void Cut();      ///< is back at once
    explicit operator bool() const;  ///< also on the way back

  private:
    struct Look;
    std::shared_ptr<Look> look;
};
