/*
 * Runs a pointer back and forth between two ends and turns each press into a change of the gauge.
 * InitializeBar sets the difficulty, OnUpdate moves the pointer, and StopPointer scores its place
 * and begins the next round. The gauge's fillAmount is the only record of progress, and
 * FishingSystem reads it to end the fight.
 */
#include "minigames/fishing/FishingBar.h"

#include <cmath>

#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

DESCRIBE(FishingBarDifficulty) {
    FIELDS(fishRarity, greenZoneArea, yellowZoneArea, pointerSpeedMult, goodPoint, perfectPoint, badPoint);
}
DESCRIBE(FishingBar) {
    FIELDS(pointer, leftYellowZone, rightYellowZone, leftGreenZone, rightGreenZone, saveZone, minPos, maxPos, fishBarFill,
           _maxCenterPoint, _basePointerSpeed, difficulty);
}

const FishingBarDifficulty* FishingBar::FindDifficulty(RarityEnum fishRarity) const {
    for (const FishingBarDifficulty& one : difficulty) {
        if (one.fishRarity == fishRarity) return &one;
    }
    return nullptr;
}

// The rarity must have an entry, since the result is used unchecked; FishingSpot asks
// HasDifficulty before a cast. The difficulty is copied first because ResetPointer sizes the bands
// from it.
void FishingBar::InitializeBar(RarityEnum fishRarity) {
    _currentdiff = *FindDifficulty(fishRarity);
    fishBarFill->fillAmount = 0.5f;
    ResetPointer();
}

float FishingBar::Progress() const {
    return fishBarFill->fillAmount;
}

void FishingBar::AddProgress(float share) {
    fishBarFill->fillAmount = std::clamp(fishBarFill->fillAmount + share, 0.f, 1.f);
}

void FishingBar::SetBar() {
    // With the defaults the length is 900 and the zone's middle lies within 180 of the centre. A
    // green area of 12 fills each side image by 0.06, which is 54 units a side and 108 together,
    // 12 percent of 900.
    const float length = maxPos - minPos, furthest = _maxCenterPoint * length / 2;
    _centerPoint = Random::Range(-furthest, furthest);
    saveZone->SetAnchoredPosition({_centerPoint, saveZone->AnchoredPosition().y});
    const float green = _currentdiff.greenZoneArea / 200, yellow = _currentdiff.yellowZoneArea / 200;
    leftGreenZone->fillAmount = rightGreenZone->fillAmount = green;
    leftYellowZone->fillAmount = rightYellowZone->fillAmount = yellow;
    _greenHalf = length * green;
    _yellowHalf = length * yellow;
}

// --- the pointer

void FishingBar::ResetPointer() {
    SetBar();
    pointer->SetAnchoredPosition({minPos, pointer->AnchoredPosition().y});
    _pointerMoving = true;
}

void FishingBar::GetPointerDestination() {
    const float at = pointer->AnchoredPosition().x;
    if (at <= minPos) _pointerDestination = maxPos;
    if (at >= maxPos) _pointerDestination = minPos;
}

void FishingBar::OnUpdate() {
    if (_pointerMoving) MovePointer();
}

void FishingBar::MovePointer() {
    if (!_pointerDestination) GetPointerDestination();
    if (!_pointerDestination) return;
    Vec2 at = pointer->AnchoredPosition();
    const float way = *_pointerDestination - at.x;
    const float step = _basePointerSpeed * _currentdiff.pointerSpeedMult * Time::Delta();
    // Snapping to the end keeps a long frame from overshooting it, and lets GetPointerDestination
    // turn the pointer round.
    const bool arrives = std::abs(way) <= step;
    at.x = arrives ? *_pointerDestination : at.x + std::copysign(step, way);
    pointer->SetAnchoredPosition(at);
    if (!arrives) return;
    GetPointerDestination();
    // Each arrival costs one percent, so waiting without a press empties the gauge too.
    AddProgress(-0.01f);
}

int FishingBar::GetPointerPosition() const {
    const float off = std::abs(pointer->AnchoredPosition().x - _centerPoint);
    if (off <= _greenHalf || off == _yellowHalf) return 0;
    return off < _yellowHalf ? 1 : 2;
}

void FishingBar::StopPointer() {
    // In the order of GetPointerPosition's results.
    const float points[] = {_currentdiff.perfectPoint, _currentdiff.goodPoint, _currentdiff.badPoint};
    AddProgress(points[GetPointerPosition()] / 100);
    ResetPointer();
}
