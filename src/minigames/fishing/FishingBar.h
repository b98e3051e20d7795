// The fight with a fish: a pointer sweeps along a bar, and each press counts by where it stops. The gauge starts half
// full; full, the fish is landed, and empty, it is gone.
#pragma once

#include "engine/World.h"
#include "items/ItemData.h"

namespace engine {
class Image;
class Rect;
}  // namespace engine
using namespace engine;

struct FishingBarDifficulty {
    RECORD(FishingBarDifficulty);
    RarityEnum fishRarity = RarityEnum::Common;
    // --- bands around the middle of the zone, in percent of the bar
    float greenZoneArea = 12, yellowZoneArea = 30;
    float pointerSpeedMult = 1;
    // --- what a stop there changes, in percent of the gauge
    float goodPoint = 10, perfectPoint = 20, badPoint = -15;  ///< in the yellow, in the green, outside both
};

class FishingBar : public Component {
    COMPONENT(FishingBar, Component);

  public:
    Ref<Rect> pointer;
    Ref<Image> leftYellowZone, rightYellowZone, leftGreenZone, rightGreenZone;  ///< as long as the bar, filled in part
    Ref<Rect> saveZone;                ///< holds them
    float minPos = -450, maxPos = 450; ///< the ends of the pointer's way
    Ref<Image> fishBarFill;            ///< the gauge
    float _maxCenterPoint = 0.4f;      ///< how far from the middle the zone may lie, as a share of half the bar
    float _basePointerSpeed = 400;     ///< units a second
    std::vector<FishingBarDifficulty> difficulty;  ///< one for each rarity

    bool HasDifficulty(RarityEnum fishRarity) const { return FindDifficulty(fishRarity) != nullptr; }
    void InitializeBar(RarityEnum fishRarity);
    float Progress() const;  ///< 0 to 1
    /// 0 in the green, 1 in the yellow, 2 outside.
    int GetPointerPosition() const;
    /// A press: counts it, and begins anew with another zone.
    void StopPointer();

  protected:
    void OnUpdate() override;

  private:
    const FishingBarDifficulty* FindDifficulty(RarityEnum fishRarity) const;
    void SetBar();
    void ResetPointer();
    void MovePointer();
    void GetPointerDestination();
    void AddProgress(float share);

    FishingBarDifficulty _currentdiff;
    float _centerPoint = 0;
    float _greenHalf = 0, _yellowHalf = 0;  ///< from the middle of the zone to its edges
    bool _pointerMoving = false;
    std::optional<float> _pointerDestination;  ///< the end it goes to; kept from fish to fish
};
