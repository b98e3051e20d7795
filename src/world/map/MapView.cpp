/*
 * Shows a part of the scene's picture and lays the pins for places, goal and player over it. Show
 * does the work in a fixed order: it stores the middle, which ToView and ToGround build on,
 * chooses the part of the texture, and then makes the pins, finds room for them and places their
 * names. Names come last because they have to avoid the pins where these ended up. pins_ pairs
 * places with their pins and is rebuilt only when the places differ.
 */
#include "world/map/MapView.h"

#include "core/language/UITextLanguage.h"
#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "world/map/MapPicture.h"
#include "world/map/MapScreenScript.h"
#include "world/map/MapStuffSceneInstance.h"
#include "world/map/MarkablePlaceListScript.h"

DESCRIBE(MapView) {
    FIELDS(picture, player, goal, places, placePin, metres, namesWithin);
}

Ref<MapPicture> MapView::SceneMap() {
    return MapStuffSceneInstance::HasInstance() ? MapStuffSceneInstance::Instance()->picture : nullptr;
}

Ref<Object> MapView::Walker() {
    if (!PlayerScript::HasInstance() || !PlayerScript::Instance()->playerMovementScript) return nullptr;
    return Ref<Object>(PlayerScript::Instance()->playerMovementScript->object());
}

Vec2 MapView::ToView(Vec3 point) const {
    // In a frame 500 units high that shows 50 metres, a metre is 10 units, so a point 3 metres
    // further in x lies 30 units right of the middle. ToGround is the reverse.
    return (Vec2(point.x, point.z) - middle_) * (Rect::Of(*picture->object()).Height() / metres);
}

Vec2 MapView::ToGround(Vec2 units) const {
    return middle_ + units * (metres / Rect::Of(*picture->object()).Height());
}

// Here a pin stays where it falls, beyond the edge too. The flag is true for the goal and false
// for places; a result of none hides the pin.
std::optional<Vec2> MapView::PinAt(Vec2 units, bool) const { return units; }

void MapView::Show(Vec2 middle) {
    Ref<MapPicture> map = SceneMap();
    if (!map) return;
    middle_ = middle;
    Rect& frame = Rect::Of(*picture->object());
    Vec2 shown = Vec2(metres * frame.Width() / std::max(frame.Height(), 1.f), metres);
    // Both are shares of the whole picture. For 50 metres round 0 on a map from -100 to 100 the
    // corner is (-25 + 100) / 200 = 0.375 and the share 0.25.
    Vec2 corner = (middle - shown / 2.f - map->lowerLeft) / map->Size(), share = shown / map->Size();
    // Fetched on each call, since MapPicture exchanges the texture when a new one is whole.
    picture->texture = map->Get();
    picture->part = {corner.x, corner.y, share.x, share.y};

    MakePins();
    PutPins();
    PlaceNames();
    std::optional<Vec3> marked = MapScreenScript::Instance()->Goal();
    Put(goal, marked ? PinAt(ToView(*marked), true) : std::nullopt);
    Ref<Object> walker = Walker();
    Put(player, walker ? std::optional(ToView(walker->Position())) : std::nullopt);
    if (walker) player->SetLocalEulerAngles({0, 0, -walker->EulerAngles().y});
}

void MapView::Put(const Ref<Object>& pin, std::optional<Vec2> at) const {
    pin->SetActive(at.has_value());
    if (at) Rect::Of(*pin).SetAnchoredPosition(*at);
}

namespace {

struct Box {
    Vec2 middle, half;
    bool Meets(const Box& other) const {
        Vec2 apart = glm::abs(middle - other.middle), reach = half + other.half;
        // Boxes meet when they overlap on both axes; those that just touch are free.
        return apart.x < reach.x && apart.y < reach.y;
    }
    bool IsFree(const std::vector<Box>& taken) const {
        return std::ranges::none_of(taken, [this](const Box& one) { return Meets(one); });
    }
};

Box BoxOf(Object& pin) {
    const Rect& frame = Rect::Of(pin);
    // Takes the anchored position for the middle, so a pin needs its pivot there.
    return {frame.AnchoredPosition(), frame.Size() / 2.f};
}

}  // namespace

/// No pin lies on another one: it steps aside, or isn't there until the map is nearer. Those beyond the edge count too,
/// so that nothing jumps as the map moves.
void MapView::PutPins() const {
    constexpr float kSteps[] = {0, 0.35f, 0.7f, 1.05f};  // in sizes of a pin
    constexpr Vec2 kWays[] = {{0, 1}, {0, -1}, {1, 0}, {-1, 0}, {0.7f, 0.7f}, {-0.7f, 0.7f}, {0.7f, -0.7f}, {-0.7f, -0.7f}};
    // Pins that come earlier keep their place and later ones give way. With pins of 40 units, one
    // that belongs 10 units right of another finds no room at steps of 14 and 28, and ends up 42
    // units above its own spot.
    std::vector<Vec2> taken;
    for (const auto& [place, pin] : pins_) {
        const float size = Rect::Of(*pin).Width();
        const Vec2 own = ToView(place->object()->Position());
        auto findRoom = [&]() -> std::optional<Vec2> {
            for (float step : kSteps) {
                for (Vec2 way : kWays) {
                    const Vec2 at = own + way * step * size;
                    if (std::ranges::none_of(taken, [&](Vec2 other) { return glm::distance(at, other) < size; })) return at;
                    // At step 0 the ways all lead to the same spot, so one try is enough.
                    if (step == 0) break;
                }
            }
            return {};
        };
        const std::optional<Vec2> room = findRoom();
        if (room) taken.push_back(*room);
        Put(pin, room ? PinAt(*room, false) : std::nullopt);
    }
}

/// Below the icon, or above it, or not at all: no name lies on another one.
void MapView::PlaceNames() const {
    // The pins go in before the first name, or a name could cover an icon that comes later in the
    // list.
    std::vector<Box> taken;
    for (const auto& [place, pin] : pins_) {
        if (pin->IsActiveSelf()) taken.push_back(BoxOf(*pin));
    }
    for (const auto& [place, pin] : pins_) {
        Ref<Object> label = pin->Find("Label");
        if (!label) continue;
        label->SetActive(false);
        if (!pin->IsActiveSelf() || metres > namesWithin) continue;
        Rect& frame = Rect::Of(*label);
        // The label may still be above from the last call; without its sign the distance serves
        // for both sides.
        const float away = std::abs(frame.AnchoredPosition().y);
        // The text's own width counts and not that of the label's frame, so short names find room
        // more easily.
        const Vec2 half = Vec2(label->Get<Text>()->PreferredSize().x, label->Get<Text>()->size) / 2.f;
        for (float y : {-away, away}) {
            Box box{Rect::Of(*pin).AnchoredPosition() + Vec2(0, y), half};
            if (!box.IsFree(taken)) continue;
            frame.SetAnchoredPosition({0, y});
            label->SetActive(true);
            taken.push_back(box);
            break;
        }
    }
}

/// Places come and go: with each scene, and with whoever is announced.
void MapView::MakePins() {
    Ref<MarkablePlaceListScript> list;
    if (MarkablePlaceListScript::HasInstance()) list = MarkablePlaceListScript::Instance();
    std::vector<Ref<MarkablePlaceScript>> there;
    if (list) std::ranges::copy_if(list->markableTargetsList, std::back_inserter(there), [](const auto& one) { return one && one->icon && one->object()->IsActive(); });
    // Stable, so that the order stays the same from call to call and the comparison below finds no
    // difference where there is none.
    std::ranges::stable_partition(there, [](const auto& one) { return one->IsSomebody(); });  // they have the first choice of room
    // Show may run in each frame; with the same places in the same order the pins are kept and not
    // copied again.
    if (std::ranges::equal(there, pins_, {}, {}, &std::pair<Ref<MarkablePlaceScript>, Ref<Object>>::first)) return;
    for (const auto& [place, pin] : pins_) pin->Destroy();
    pins_.clear();
    for (const Ref<MarkablePlaceScript>& place : there) {
        Ref<Object> pin = TheWorld().Copy(placePin, places);
        // The pin to copy needs a child "Icon" with an Image, while "Label" may be missing: such a
        // pin shows no name.
        pin->Find("Icon")->Get<Image>()->sprite = place->icon;
        if (Ref<Object> label = pin->Find("Label")) {
            label->Get<UITextLanguage>()->SetStringID(place->nameStringID);
        }
        pins_.push_back({place, pin});
    }
}
