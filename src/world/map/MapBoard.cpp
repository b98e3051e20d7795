/*
 * Turns drags, wheel, buttons and gamepad into a middle and a height in metres, which MapView's
 * Show draws. Moving and zooming both end in MoveTo, which limits the height first because the
 * room left for the middle depends on it. fingers_ keeps the last position of the fingers that are
 * down, for pinching and to know whether a tap came from a lone finger. Mark goes the other way,
 * from the screen to the ground, and leaves the storing to MapScreenScript.
 */
#include "world/map/MapBoard.h"

#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "persistence/OfflineDataManager.h"
#include "world/map/MapPicture.h"
#include "world/map/MapScreenScript.h"
#include "world/map/MarkablePlaceListScript.h"

DESCRIBE(MapBoard) {
    FIELDS(minMetres, maxMetres, zoomStep, placeReach, hint, hintTap, hintPad, hintQuest, aim, clearButton);
    OPERATIONS(ZoomIn, ZoomOut, ShowPlayer, ClearMark);
}

void MapBoard::OnEnabled() {
    // A finger left over from the last opening would make the next tap count as that of a second
    // finger.
    fingers_.clear();
    if (Ref<MapPicture> map = SceneMap()) map->Take();  // the town may have changed its looks
    ShowPlayer();
}

void MapBoard::OnUpdate() {
    const bool isByPad = Input::LastDevice() == InputDevice::Gamepad;
    aim->SetActive(isByPad);
    if (isByPad && Input::WasPressed("pad:West")) Mark(Vec2(0));
    Ref<InputAction> look = Input::Find("Controller Look");
    // Runs with the stick at rest too, so that a new picture, the pins and the player's place stay
    // up to date. A stick value of 1 moves the map by its shown height in a second.
    MoveTo(Middle() + (look ? look->Vector() * metres * Time::RealDelta() : Vec2(0)));
    Input::Consume("Controller Look");  // the player's view rests
    bool isQuest = MapScreenScript::IsQuestMarked();
    clearButton->SetActive(isQuest || !OfflineDataManager::Instance()->playerMarkerSceneNameLocation.empty());
    const TextKey& text = isQuest ? hintQuest : isByPad ? hintPad : hintTap;
    if (hint->StringID() != text) hint->SetStringID(text);
}

void MapBoard::ShowPlayer() {
    if (Ref<Object> walker = Walker()) MoveTo({walker->Position().x, walker->Position().z});
}

/// Never past the edges of the picture.
void MapBoard::MoveTo(Vec2 middle) {
    Ref<MapPicture> map = SceneMap();
    if (!map) return;
    Rect& frame = Rect::Of(*picture->object());
    float aspect = frame.Width() / std::max(frame.Height(), 1.f);
    // With 200 by 200 metres drawn and a frame of aspect 1.6 the limit is min(150, 200, 125) =
    // 125; beyond that the frame would be wider than the picture. std::clamp needs this limit to
    // be no less than minMetres.
    metres = std::clamp(metres, minMetres, std::min({maxMetres, map->Size().y, map->Size().x / aspect}));
    Vec2 half = Vec2(aspect, 1) * (metres / 2);
    Show(glm::clamp(middle, map->lowerLeft + half, map->upperRight - half));
}

void MapBoard::Zoom(float factor) {
    metres *= factor;
    MoveTo(Middle());
}

void MapBoard::OnDrag(const PointerEvent& event) {
    Rect& frame = Rect::Of(*picture->object());
    auto from = frame.ToLocalPoint(event.position - event.delta), to = frame.ToLocalPoint(event.position);
    if (!from || !to) return;
    float share = 1;
    for (const auto& [finger, at] : fingers_) {
        if (finger == event.pointer) continue;
        share = 0.5f;  // each of two fingers moves the map by half
        float before = glm::distance(at, event.position - event.delta), now = glm::distance(at, event.position);
        // Fingers that go from 100 to 125 units apart multiply metres by 0.8, which brings the map
        // nearer.
        if (before > 1 && now > 1) metres *= before / now;
    }
    fingers_[event.pointer] = event.position;
    MoveTo(Middle() + (ToGround(*from) - ToGround(*to)) * share);
}

void MapBoard::OnPointerClick(const PointerEvent& event) {
    if (!isAlone_) return;
    Rect& frame = Rect::Of(*picture->object());
    if (std::optional<Vec2> tapped = frame.ToLocalPoint(event.position)) Mark(*tapped);
}

void MapBoard::Mark(Vec2 at) {
    Vec2 point = ToGround(at);
    float nearest = placeReach;
    for (const auto& [place, pin] : Pins()) {
        if (!pin->IsActive()) continue;
        // Measured to the pin as it is shown, which may have stepped aside, while the mark goes to
        // the place itself. Of two pins 30 and 20 units away the second wins.
        float away = glm::distance(Rect::Of(*pin).AnchoredPosition(), at);
        if (away < nearest) nearest = away, point = {place->object()->Position().x, place->object()->Position().z};
    }
    AudioManager::Instance()->PlaySFX("Click PC");
    MapScreenScript::Instance()->SetMapMarkerOnClickMap({point.x, 0, point.y});
}

void MapBoard::ClearMark() { MapScreenScript::Instance()->ClearMapMarker(); }
