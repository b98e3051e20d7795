// A part of the scene's map on the screen, north up: the picture, the player, the mark and the places.
#pragma once

#include "engine/Asset.h"
#include "engine/World.h"

namespace engine {
class RawImage;
}
class MapPicture;
class MarkablePlaceListScript;
class MarkablePlaceScript;
using namespace engine;

class MapView : public Component {
    COMPONENT(MapView, Component);

  public:
    Ref<RawImage> picture;
    Ref<Object> player;       ///< points to where they look
    Ref<Object> goal;         ///< what is marked
    Ref<Object> places;       ///< holds the pins of the places
    Asset<Template> placePin; ///< with an "Icon" and perhaps a "Label"
    float metres = 100;       ///< shown from the lower to the upper edge
    float namesWithin = 80;   ///< metres shown up to which there is room for the names of the places

  protected:
    /// Shows that part; x and z.
    void Show(Vec2 middle);
    Vec2 Middle() const { return middle_; }
    /// Units on the screen from the middle of the picture, and back to x and z.
    Vec2 ToView(Vec3 point) const;
    Vec2 ToGround(Vec2 units) const;
    /// Where to draw something that lies there on the picture; none: not at all.
    virtual std::optional<Vec2> PinAt(Vec2 units, bool isGoal) const;
    static Ref<MapPicture> SceneMap();
    static Ref<Object> Walker();  ///< the player; none in a scene without
    const std::vector<std::pair<Ref<MarkablePlaceScript>, Ref<Object>>>& Pins() const { return pins_; }

  private:
    void MakePins();
    void PutPins() const;
    void PlaceNames() const;
    void Put(const Ref<Object>& pin, std::optional<Vec2> at) const;

    Vec2 middle_{0};
    std::vector<std::pair<Ref<MarkablePlaceScript>, Ref<Object>>> pins_;
};
