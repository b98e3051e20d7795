// The inside of a building. What is in it is neither drawn nor casts shadows while nobody can look in, and that goes for
// people and for things that were put there later.
//
//     {"name": "Kitchen", "Room": {"from": [-3, 0, -4], "to": [3, 3, 0], "seenFrom": ["Hall"]}}
//
// A thing is in the room that its middle lies in; one larger than the room isn't: the house around it stays.
#pragma once

#include <vector>

#include "engine/Component.h"
#include "engine/Space.h"

namespace engine {

class Camera;

class Room : public Component {
    COMPONENT(Room, Component);

  public:
    Vec3 from{-2, 0, -2}, to{2, 3, 2};  ///< corners, seen from the object; it may be turned by quarters
    std::vector<Ref<Room>> seenFrom;    ///< rooms from which one looks into this one
    float outside = 0;                  ///< metres from which one still looks in from outside all rooms; 0: never
    Vec3 opening{0};                    ///< towards door and window, seen from the object: from outside one looks in only from there

    Bounds WorldBounds() const;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

/// Which rooms a camera can look into.
class RoomView {
  public:
    explicit RoomView(const Camera& camera);
    /// Whether something there is out of sight behind walls. Its size keeps houses out of their own rooms.
    bool Hides(Vec3 middle, Vec3 half = Vec3(0)) const;
    /// Of the hidden rooms; equal for equal views.
    const std::vector<Bounds>& Hidden() const { return hidden_; }

  private:
    std::vector<Bounds> hidden_;
};

}  // namespace engine
