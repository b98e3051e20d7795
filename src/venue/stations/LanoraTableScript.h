// A station: a table or a machine in the venue at which one customer at a time plays for a billed time.
//
// The table is a thing that the player places. Parts that are put down at it join it; once all are there it is
// complete, enters the venue's registry, and its round begins:
//     Standby       after a while it asks for a customer
//     Reserved      one is on the way
//     WaitBilling   seated, with a proposal for the operator
//     InUse         the time runs; then the customer goes to pay, or runs
// A running billing is saved with the table. The five kinds differ by their rules: see StationRules and the classes
// derived from this one.
#pragma once

#include "interaction/IItemProperties.h"
#include "venue/stations/PCPartScript.h"
#include "venue/stations/StationEnums.h"
#include "venue/stations/StationParts.h"

namespace engine {
class NavObstacle;
}
class CustomerScript;
class LanoraTableUtilities;
struct ScreenLooks;

/// One line of the breakdown of a billing's bonus.
struct SetupPartProfitClass {
    PCPartTypeEnum partEnum;
    float billingIncrease;  ///< Lp
};

class LanoraTableScript : public Component, public IItemProperties {
    COMPONENT(LanoraTableScript, Component);

  public:
    // --- settings
    Ref<LanoraTableUtilities> utilities;
    Vec2 callCustRandomDur{5, 15};  ///< seconds in Standby before it asks for a customer: from, to

    /// The PC was taken apart.
    Event<> OnSetupRemoved;

    // --- what it is and does
    StationKind Kind() const { return kind; }
    const std::string& BuiltDeed() const { return rules.built; }
    PCState State() const { return state; }
    void SetState(PCState next);
    bool IsMade() const { return isMade; }          ///< complete, and in the venue's registry
    int registeredAs = -1;                          ///< where it stood in the registry last, which is its number
    bool IsPlacedInArea() const { return isPlacedInArea; }
    const Ref<CustomerScript>& Customer() const { return customer; }
    float Timer() const { return timer; }           ///< seconds: waited, or played
    float BillingDuration() const { return billingDuration; }  ///< seconds
    float GetTotalBonusBilling() const { return totalBonusBilling; }  ///< Lp
    std::vector<SetupPartProfitClass> GetSetupPartProfitList() const;
    /// The row of a type of part; the station must take such parts.
    const StationParts& Parts(PCPartTypeEnum type) const;

    // --- the table as a thing in the world
    void TablePlaced();
    void TableThrown();
    void TablePickedUp();
    void ShowAllPartsPartIndicator();
    void HideAllPartsPartIndicator();
    std::string GetItemProperties() const override;
    void SetItemProperties(const std::string& itemProperties) override;

    // --- parts; whose they are: StationNeighbours.cpp
    void PCPartEnterTrigger(const Ref<PCPartScript>& part);
    void PCPartExitTrigger(const Ref<PCPartScript>& part);
    /// Finds out whether it is complete.
    void CheckPCParts();
    struct Lack {
        PCPartTypeEnum part;
        bool isBroken;  ///< else there is none
        bool operator==(const Lack&) const = default;
    };
    std::vector<Lack> WhatItLacks() const;

    // --- customers
    /// Where one sits or stands; absent when there is no such place.
    Ref<Object> GetCustPos() const;
    PCPartThemeEnum GetCustTypeToSpawn() const;
    /// A customer is being made for it: until that has ended it asks for no other.
    void SetSpawningCust(bool isSpawning) { isSpawningCust = isSpawning; }
    /// None could be made after all, neither a new one nor the one of a saved billing.
    void CustomerNotSpawned();
    void CustomerReserveSetup(const Ref<CustomerScript>& cust);
    /// Somebody who played when the game was saved may yet appear.
    bool IsLoading() const { return !isDoneLoad && object()->IsActive(); }
    void LoadCustomerSpawnedOnPC(const Ref<CustomerScript>& cust);
    void CustomerLeft(const Ref<CustomerScript>& cust);
    /// reduceRating: rating points lost, -1 for none. custCanvas: -1 hides all panels, 0 angry, 1 stinky, 2 fire,
    /// 3 scared, others change nothing. notRandomAnimType: way of walking or running.
    void UsirCustomer(float reduceRating, bool isRunning, float custCanvas, int notRandomAnimType);
    void UsirCustomerBelomSampe();  ///< only one who is still on the way

    // --- billing
    void CallBilling(float duration);
    void AcceptBilling();
    virtual void RejectBilling();

    // --- trouble
    void MatiListrik();
    void FixMatiListrik();
    void MatiInternet();
    void FixMatiInternet();
    static bool IsMatiLampu();

  protected:
    LanoraTableScript(StationKind kind, StationRules rules);
    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;

    StationParts* FindParts(PCPartTypeEnum type);
    float DistanceTo(const PCPartScript& part) const;
    void SetScreens(const ScreenImages& images);
    /// In Standby with its wait over.
    virtual bool MayCallCustomer() const { return true; }
    /// The state changed to one that shows.
    virtual void OnScreenChanged() {}
    /// Obstacle events that hold its customer are saved with the billing.
    virtual bool SavesTroubles() const { return false; }
    bool IsEasy() const;  ///< the tutorial's rules hold here

    Ref<PCPartScript> tablePartScript;  ///< on its own object
    Ref<CustomerScript> customer;

  private:
    void SetPlacedInArea(bool inArea);
    bool IsComplete() const;
    void ReleaseParts();
    void Complete();
    void Dissolve();
    void ShowChecklist();
    const ScreenLooks& Looks() const;
    bool MayTakeFrom(const LanoraTableScript& other, const Ref<PCPartScript>& part) const;
    void Take(const Ref<PCPartScript>& part);
    struct Search;
    bool FindAtNeighbours(PCPartTypeEnum type, Search& search);
    void TakeFromNeighbours();
    void LoadSavedCustomer();
    void EndLoading();
    void WaitInStandby();
    void WaitForOperator();
    void Play();
    void HitungBillingPrice();
    void ResetBillingPrice();
    void TakeUsedParts();
    void ReturnUsedParts();

    const StationKind kind;
    StationRules rules;
    PCState state = PCState::NotReady;
    PCState matiListrikPrevState = PCState::NotReady;  ///< when the blackout began
    float callCustomerDur = 0;       ///< seconds, drawn on entering Standby
    float timer = 0;
    float durCustNungguBilling = 0;  ///< seconds that a customer waits for the operator
    float billingDuration = 0;
    float totalBonusBilling = 0;
    float ownBonus = 0;              ///< Lp, of the table or machine itself
    bool isSpawningCust = false;
    bool isPlacedInArea = false;
    bool isMade = false;
    bool isDoneLoad = false;         ///< the saved billing, if any, was dealt with
    bool wasUnfinished = false;      ///< when the game was saved
    std::string savedBilling;        ///< until then
};
