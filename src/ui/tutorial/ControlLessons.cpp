/*
 * Goes through a list of control lessons and shows one at a time on a panel, until its action was
 * used long enough or its time is up. Each update decides whether a lesson may be told now, writes
 * its text for the device used last, and adds up the time of use and of display. After the last
 * lesson a marker goes into the save, which is read again for every game so that learned lessons
 * stay away.
 */
#include "ui/tutorial/ControlLessons.h"

#include "combat/BossFight.h"
#include "core/GameManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/input/Input.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "interaction/tools/BaseballBat.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHold.h"
#include "player/PlayerScript.h"
#include "player/controller/InputManager.h"

DESCRIBE(ControlLesson) { FIELDS(action, orAction, withKeys, withTouch, withBat, withoutBat, toldFor); }
DESCRIBE(ControlLessons) { FIELDS(lessons, panel, label, usedFor, marker, onlyInFights); }

void ControlLessons::OnStarted() {
    panel->SetActive(false);
    GameManager::InEveryGame(this, [this] {
        // isOver starts as true, so nothing is told before the save has been read here.
        isOver = OfflineDataManager::Instance()->HasMarker(marker);
        if (now == lessons.size()) now = 0;  // another scene goes on where the last one ended
    });
}

static bool HoldsBat() {
    Ref<Object> held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    return held && held->Get<BaseballBat>();
}

/// The words would lie over their face.
static bool IsFacingSomebody() {
    constexpr float kNear = 2.5f;  // metres
    static const LayerMask kPeople = LayerMask::Named({"CustAndPed"});
    Ref<Camera> eye = Camera::Main();
    if (!eye) return false;
    // The player and what they hold are left out, or the ray could end at them. Anything else
    // still stops it, so a person behind a wall doesn't count.
    Hit hit = Physics::CastRay(eye->object()->Position(), eye->object()->Forward(), kNear, LayerMask::All().Without({layer::kPlayer, layer::kHeld}));
    return hit && kPeople.Has(hit.object->Layer());
}

void ControlLessons::OnUpdate() {
    // Lessons for fights need a running boss fight, the others need that there is none. Only the
    // others also wait while kDuty is held.
    const bool isTold = !isOver && !PlayerHold::IsHeld(kWalk | kLook | kHud | (onlyInFights ? 0u : kDuty)) &&
                        onlyInFights == BossFight::IsAnyRunning();
    // Facing somebody hides the panel but doesn't pause the lesson: use still counts below, while
    // the time of display stands still.
    panel->SetActive(isTold && (onlyInFights || !IsFacingSomebody()));
    if (!isTold) return;
    // Returns before the counting, so without a bat neither use nor time moves the lesson on.
    if (lessons[now].withBat && !HoldsBat()) return label->SetStringID(lessons[now].withoutBat);
    Write();
    for (const std::string& name : {lessons[now].action, lessons[now].orAction}) {
        Ref<InputAction> action = name.empty() ? nullptr : Input::Find(name);
        if (!action || (action->Vector() == Vec2(0) && !action->IsHeld())) continue;
        // Uses add up across pauses, and a frame counts once even if both actions are in use. With
        // usedFor at 0.4 and frames of 0.02 seconds, about 20 frames of use are enough.
        used += Time::Delta();
        break;
    }
    if (panel->IsActive()) told += Time::Delta();
    const bool isOld = lessons[now].toldFor > 0 && told > lessons[now].toldFor;
    if (used < usedFor && !isOld) return;
    used = told = 0;
    if (++now < lessons.size()) return;
    isOver = true;
    panel->SetActive(false);
    OfflineDataManager::Instance()->AddMarker(marker);
}

void ControlLessons::Write() {
    using Gaitwork::InputManager;
    const InputDevice device = Input::LastDevice();
    const ControlLesson& lesson = lessons[now];
    if (device == InputDevice::Touch) return label->SetStringID(lesson.withTouch);
    // Only the first action is named in the text; orAction merely counts as use.
    Ref<InputAction> action = Input::Find(lesson.action);
    std::string keys;
    // Up, left, down, right, as the keys lie; a stick or a mouse is one thing.
    for (Vec2 way : {Vec2(0, 1), Vec2(-1, 0), Vec2(0, -1), Vec2(1, 0)}) {
        int binding = action ? InputManager::FindBinding(*action, device == InputDevice::Gamepad, way) : -1;
        std::string key = binding < 0 ? "" : InputManager::KeyText(*action, device == InputDevice::Gamepad, way);
        if (!key.empty() && keys.find(key) == std::string::npos) keys += (keys.empty() ? "" : " ") + key;
    }
    // With no action or no key found, a general text fills the gap.
    if (keys.empty()) keys = LanguageLibraryManager::GetText("learn-stick");
    label->SetStringIDText(lesson.withKeys, {"{key}", keys});
}
