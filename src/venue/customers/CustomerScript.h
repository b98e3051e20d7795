// A customer of the venue: walks to a station, proposes a billing, plays, pays or runs.
#pragma once

#include "engine/World.h"

class CustomerCanvasScript;
class LanoraTableScript;
using namespace engine;

class CustomerScript : public Component {
    COMPONENT(CustomerScript, Component);

  public:
    // --- settings
    Ref<CustomerCanvasScript> canvas;
    float percentageChanceKabur = 25;  ///< that it runs off without paying

    std::string customerID;            ///< saved with the station

    // --- from its station
    void BillingAccepted(bool calledOnLoad, bool loadAsHacker, bool loadBocil);
    void CustomerDonePakeSetup(float billing, float bonus);  ///< seconds, Lp
    void Kabur(float billing, float bonus);                  ///< -1: as owed already
    void BikinExit(float reduceRating, bool isRunning, bool isRandomAnim, int notRandomAnimType);
    void UsirCustBelomSampe();
    void SetStateMatiListrik();
    void ReturnStateFromMatiListrik();
    std::string GetJSONFoodOrdered() const;
    void SetFoodOrderWhenSpawnedOnSeat(const std::string& json);
    void SpawnObjectOnHead(const std::string& itemID);
    void SpawnObjectOnRightHand(const std::string& itemID);
    void SpawnObjectOnLeftHand(const std::string& itemID);

    /// Thrown down by an explosion there.
    void MatiKenaBomb(const Ref<Object>& bombPos);
    /// The obstacle event that chose it.
    bool IsHackerTarget() const;
    bool IsKidTarget() const;
};
