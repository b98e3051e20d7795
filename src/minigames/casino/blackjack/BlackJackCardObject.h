#pragma once

#include "engine/ui/Sprite.h"
#include "engine/World.h"

namespace engine {
class Image;
}
using namespace engine;

/// A playing card on the table.
class BlackJackCardObject : public Component {
    COMPONENT(BlackJackCardObject, Component);

  public:
    Ref<Image> image;
    Asset<Sprite> back;
    Asset<Sprite> face;
    int point = 0;  ///< what it counts now: an ace 11 or 1

    void SetID(int newID);  ///< 1 to 52
    int ID() const { return id; }
    int Color() const { return (id - 1) / 13; }       ///< the suit, 0 to 3
    int Number() const { return (id - 1) % 13 + 1; }  ///< 1 is the ace, 13 the king
    int Point() const { return point; }
    bool isActive() const { return object()->IsActive(); }
    void ShowBack();
    void Flip();  ///< face up, for good

  private:
    int id = 1;
    bool fliped = false;
};
