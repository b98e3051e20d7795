#pragma once

#include <map>

#include "core/language/TextKey.h"
#include "engine/ui/PointerEvents.h"
#include "world/map/MapView.h"

class UITextLanguage;

/// The large map: a finger moves it, two fingers or the wheel bring it nearer, a tap marks a place. A gamepad moves it with
/// the right stick and marks what lies in its middle with X.
class MapBoard : public MapView, public PointerPress, public PointerClick, public PointerDrag, public PointerScroll {
    COMPONENT(MapBoard, MapView);

  public:
    float minMetres = 30, maxMetres = 150;  ///< shown from the lower to the upper edge
    float zoomStep = 1.35f;                 ///< for each press of a button
    float placeReach = 44;                  ///< units round a place within which a tap means that place
    Ref<UITextLanguage> hint;
    TextKey hintTap, hintPad, hintQuest;    ///< the last one while a quest is marked
    Ref<Object> aim;                        ///< shows the middle to who plays by gamepad
    Ref<Object> clearButton;                ///< there while something is marked

    void ZoomIn() { Zoom(1 / zoomStep); }
    void ZoomOut() { Zoom(zoomStep); }
    void ShowPlayer();
    void ClearMark();

    void OnPointerDown(const PointerEvent& event) override {
        isAlone_ = fingers_.empty();
        fingers_[event.pointer] = event.position;
    }
    void OnPointerUp(const PointerEvent& event) override { fingers_.erase(event.pointer); }
    void OnPointerClick(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    /// Of a drag that began on a button of the map nothing else tells the end.
    void OnEndDrag(const PointerEvent& event) override { fingers_.erase(event.pointer); }
    void OnScroll(const PointerEvent& event) override { Zoom(std::pow(zoomStep, -event.scroll.y)); }

  protected:
    void OnEnabled() override;
    void OnUpdate() override;

  private:
    void Zoom(float factor);
    void MoveTo(Vec2 middle);
    void Mark(Vec2 at);  ///< units from the middle
    std::map<int, Vec2> fingers_;  ///< on the map, and where
    bool isAlone_ = true;          ///< the finger that taps; one of two that rests while the other zooms marks nothing
};
