// The venue: whether it is open, which stations stand in it, what they show, and what a billing costs.
#pragma once

#include "core/SceneInstance.h"
#include "venue/stations/StationEnums.h"
#include "venue/stations/StationScreen.h"

class BillingUIScreen;
class LanoraTableScript;

/// What the screens of one kind of station show.
struct ScreenLooks {
    RECORD(ScreenLooks);
    Asset<Material> off, waitBilling;
    ScreenImages inUse;  ///< in turn
};

class LanoraManager : public SceneInstance<LanoraManager> {
    COMPONENT(LanoraManager, SceneInstance);

  public:
    // --- settings
    ScreenLooks monitor, consoleTV, arcadeScreen, smartphoneScreen;
    Asset<Material> pcBeingHackedMat;
    Ref<BillingUIScreen> billingScreen;

    Event<bool> OnLanoraOpenStatusChanged;  ///< on every assignment
    Event<Ref<LanoraTableScript>> OnSetupComplete;    ///< a station entered the registry
    Event<Ref<LanoraTableScript>> OnBillingAccepted;  ///< by the operator, not by a load

    /// Open for customers.
    bool IsLanoraOpen() const { return isLanoraOpen; }
    void SetIsLanoraOpen(bool open);

    // --- the registry: a list for each kind; a station's table number is its index + 1
    const std::vector<Ref<LanoraTableScript>>& Stations(StationKind kind) const { return stations[size_t(kind)]; }
    void AddComputer(const Ref<LanoraTableScript>& setup);
    void RemoveComputer(const Ref<LanoraTableScript>& setup);
    int GetPCNum(const Ref<LanoraTableScript>& setup) const;  ///< its index, -1 when it isn't registered
    void UpdateTableNumbers();

    /// Of a kind without screens, nothing.
    const ScreenLooks& Looks(StationKind kind) const;

    // --- blackout: every station goes dark and keeps its time
    void MatiListrik();
    void FixMatiListrik();
    bool IsBlackOut() const { return isBlackOut; }

    // --- from the skill tree
    float custPatienceIncrease = 0;      ///< seconds
    float custKaburChanceReduction = 0;  ///< percentage points

  private:
    bool isLanoraOpen = true;
    bool isBlackOut = false;
    std::vector<Ref<LanoraTableScript>> stations[kStationKinds];
};
