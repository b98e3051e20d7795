// One piece of a station's equipment: it lies on or beside a table that is a station, which then counts it in.
//
// While the player looks at the station, a cable shows that the two belong together. Towers can break.
#pragma once

#include "interaction/IInUse.h"
#include "engine/World.h"
#include "venue/stations/IPickableRusak.h"
#include "venue/stations/PCPartEnums.h"
#include "venue/stations/StationScreen.h"

class LanoraTableScript;
class LineRendererSmoother;
using namespace engine;

class PCPartScript : public Component, public IPickableRusak, public IInUse {
    COMPONENT(PCPartScript, Component);

  public:
    // --- settings
    PCPartTypeEnum partType = PCPartTypeEnum::PcChair;
    PCPartThemeEnum partTheme = PCPartThemeEnum::Normal;
    float billingIncrease = 0;            ///< Lp on top of a billing, for the best part of each type
    Ref<LineRendererSmoother> partIndicatorLineSmoother;  ///< its cable; one below it when unset
    Ref<Object> brokenLook;               ///< shows while it is broken

    Event<> OnRusak, OnFixRusak;

    /// The station that it belongs to, also for the station's own table.
    const Ref<LanoraTableScript>& TableScript() const { return tableScript; }
    void SetTableScript(const Ref<LanoraTableScript>& station);
    bool IsPartOfSet() const { return bool(tableScript); }

    // --- the cable, a moment after the player began to look at the station
    void ShowPartIndicatorLineRenderer();
    void HidePartIndicatorLineRenderer();

    bool IsInUse() const override;  ///< a customer is at its station
    bool IsRusak() const override { return isRusak; }
    bool IsSavedAsBroken() const { return isRusak && !isUnderRepair; }
    void SetRusak();
    void RepairBegins() override { isUnderRepair = true; }
    /// It must be put down at its station again to count.
    void FixRusak() override;

    // --- what some parts are for
    virtual void SetScreen(const ScreenImages&) {}
    /// Where a customer sits or stands who uses it.
    virtual Ref<Object> CustomerSpot() const { return {}; }
    /// A customer wears it or holds it: its place is empty meanwhile, and nobody can take it.
    virtual void SetBeingUsed(bool) {}

  protected:
    void OnCreated() override;
    void OnStarted() override;

  private:
    void PickablePickedUpListener();
    void ShowCable(bool show);

    Ref<LanoraTableScript> tableScript;
    int cableCall = -1;
    bool isRusak = false, isUnderRepair = false;
};
