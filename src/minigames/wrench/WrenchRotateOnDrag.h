// Turns a wrench by drags downwards. A drag makes at most one turn; let go, the wrench swings back for the next.
#pragma once

#include "engine/Tween.h"
#include "engine/ui/Control.h"

using namespace engine;

class WrenchRotateOnDrag : public Control, public PointerDrag {
    COMPONENT(WrenchRotateOnDrag, Control);

  public:
    float speed = 0.3f;             ///< degrees for a unit of drag
    Vec2 rotateValue{60, 120};      ///< the wrench at the end of a turn and at rest, in degrees about its x axis
    Vec2 boltRotateValue{0, -30};   ///< the bolt at rest
    float timer = 0.2f;             ///< seconds between two clicks of the ratchet
    float keySpeed = 500;           ///< units of drag a second for a held key or stick

    Event<> OnReachTarget;          ///< a full turn
    Event<> OnDragRelease;          ///< let go before

    void SetTarget(const Ref<Object>& wrench, const Ref<Object>& bolt);
    void SetActive(bool takesDrags);
    bool IsActive() const { return active; }
    float OnScorePercentage() const { return onScorePercentage; }  ///< share of a turn made before the release
    float Angle() const { return angle; }
    void ResetState();              ///< wrench and bolt to their places

    bool DragsAtOnce() const override { return true; }
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

  protected:
    void OnUpdate() override;

  private:
    void Turn(float units);         ///< of a drag; upwards is positive
    void Release();
    void SetBackPosition();
    void SwingBack(std::function<void()> then);
    void Show();

    Ref<Object> target, bolt;
    // Read back from a pose, angles beyond 90 degrees come in another form: they are kept here.
    float angle = 120, boltAngle = 0;
    bool active = false;
    bool onReachTarget = false;     ///< a turn is done, or the wrench is on its way back
    bool keyHeld_ = false;
    float onScorePercentage = 0;
    float counterTime = 0;          ///< seconds since the last click
    int swing_ = -1;
};
