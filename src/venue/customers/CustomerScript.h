// A customer of the venue: walks to a station, proposes a billing, plays, goes to the toilet, pays or runs.
// The station holds the other half of the round: see LanoraTableScript.
#pragma once

#include "core/simpleFSM.h"
#include "player/IPunchableObject.h"
#include "venue/customers/CustomerFoodOrder.h"

namespace engine {
class Collider;
class Ragdoll;
}  // namespace engine
class CustomerCanvasScript;
class LanoraTableScript;
class NPCAnimatorControllerScript;
class ObjectsOnCustomerScript;
class OnTriggerGiveItem;
class ToiletStall;
class Walker;

ENUM(CustomerState,
     WalkToPC = 0,
     OnPC = 1,
     WalkToTempatBayar = 2,  // to the place to pay
     NungguBayar = 3,        // waits there
     WalkToDespawn = 4,
     HackingPC = 5,
     Annoyed = 6,
     Dead = 7,
     WalkToToilet = 8,
     IdleInToilet = 9);

/// The obstacle event that chose a customer.
ENUM(CustomerTrouble, None, Hacker, Kid);

class CustomerScript : public Component, public IPunchableObject {
    COMPONENT(CustomerScript, Component);

  public:
    static constexpr float kIncomeFactor = 4;  ///< on everything that a customer pays
    static constexpr float kFoodFactor = 3;    ///< on food besides

    // --- settings
    Vec3 sitPosOffset{0}, sitPosOffsetConsole{0}, sitPosOffsetStanding{0};  ///< in the frame of the station's spot
    Ref<CustomerCanvasScript> canvas;
    Ref<Object> standingCanvasPos, pcSitCanvasPos, consoleSitCanvasPos;
    float chanceToOrderFood = 40;               ///< percent; -1 once an event has chosen the customer
    Vec2 foodOrderRandomDelay{10, 40};          ///< seconds after the billing was accepted: from, to
    std::vector<CustomerFoodOrder> foodToOrder;
    Ref<OnTriggerGiveItem> giveItemInteraction; ///< takes the food
    float foodPayMultiplier = 1;
    Event<> OnDoneOrderingFood;                 ///< all there, or the customer left its seat
    Vec2 inToiletRandomDur{5, 12};              ///< seconds: from, to
    Ref<Object> triggerInteractBayar;           ///< takes the payment
    Ref<Object> modelDuitDiTangan;              ///< money in the hand
    float percentageChanceKabur = 25;           ///< that it runs off without paying
    Ref<Object> baseballHitTrigger;             ///< what the bat can hit
    Ref<ObjectsOnCustomerScript> objectsOnHead, objectsOnRightHand, objectsOnLeftHand;
    bool canBeHackerman = false;

    // --- from its spawner
    void Spawned(const Ref<Object>& spawnPoint, const Ref<LanoraTableScript>& targetPC, const Ref<Object>& exit);
    void SpawnedOnPC(const Ref<LanoraTableScript>& targetPC, const Ref<Object>& exit);
    int customerGroupIdx = -1;
    std::string customerID;  ///< saved with the station

    // --- from its station
    void BillingAccepted(bool calledOnLoad, bool loadAsHacker, bool loadBocil);
    void CustomerDonePakeSetup(float billing, float bonus);  ///< seconds, Lp
    void Kabur(float billing, float bonus);                  ///< -1: as owed already
    /// reduceRating: -1 for none.
    void BikinExit(float reduceRating, bool isRunning, bool isRandomAnim, int notRandomAnimType);
    void UsirCustBelomSampe();
    void SetStateMatiListrik();
    void ReturnStateFromMatiListrik();
    std::string GetJSONFoodOrdered() const;
    void SetFoodOrderWhenSpawnedOnSeat(const std::string& json);
    void SpawnObjectOnHead(const std::string& itemID);
    void SpawnObjectOnRightHand(const std::string& itemID);
    void SpawnObjectOnLeftHand(const std::string& itemID);

    // --- from the player
    void OnInteractAcceptBayar();
    void FoodGiven(Asset<BuildSystem::BuildItem> givenFood);
    bool Punched(bool is1HitPunch) override;
    void BaseballBatHit(int damage);

    // --- from the venue, its staff and its troubles
    CustomerState State() const { return fsm.currentstate; }
    void SetCustomerState(CustomerState state) { fsm.ChangeState(state); }
    void CustomerInQueueCheckBayarBank();
    bool IsOrderingFood() const;
    /// What the cook carries; an item that it has too few of stays with it.
    void StaffServeFood(const std::vector<FoodStaffHeldFood>& staffHeldFood);
    void SetCustomerScared();
    /// Runs away; who has played runs to pay first.
    void TakeFright();
    void SetCustomerAnnoyed(bool value) { _isAnnoyed = value; }
    void PlayHackingAnim(bool value);
    /// Thrown down by an explosion there.
    void MatiKenaBomb(const Ref<Object>& bombPos);
    /// An obstacle event takes the customer, who then has no mind for food. LanoraManager tells when.
    void SetTrouble(CustomerTrouble by);
    bool IsHackerTarget() const { return trouble == CustomerTrouble::Hacker; }
    bool IsKidTarget() const { return trouble == CustomerTrouble::Kid; }

    Ref<LanoraTableScript> targetedSetup;
    bool HasPaid() const { return hasBayar; }
    float Owes() const;  ///< Lp, from the end of its time until it pays or runs off
    bool IsRunningOff() const { return isKabur; }

  protected:
    void OnCreated() override;
    void OnUpdate() override;

  private:
    // Ways of sitting.
    static constexpr int kSitWaiting = 0, kSitPlaying = 1, kSitHacking = 2, kSitAnnoyed = 3;

    void InitFSM();
    // the states
    void WalkToPCUpdate();
    void OnPcEnter();
    void OnPCUpdate();
    void OnPCExit();
    void WalkToTempatBayarUpdate();
    void NungguBayarEnter();
    void NungguBayarUpdate();
    void NungguBayarExit();
    void WalkToDespawnUpdate();
    void HackingExit();
    void AnnoyedEnter();
    void AnnoyedExit();
    void DeadEnter();
    void DeadUpdate();
    void WalkToToiletUpdate();
    void IdleInToiletUpdate();
    void Despawn();
    void LeaveSeat();

    // moving
    void GoTo(Vec3 to, CustomerState state, bool isRunning = false, bool isRandomAnim = false, int notRandomAnimType = 0);
    Vec3 FreeSpotToPay() const;
    void GoToPay();
    void StopMoving(bool isSitting, bool isRandomIdleAnim, int notRandomAnimType);
    void SnapToSeat();
    bool HasArrived() const;
    void GiveUpBeingStuck();
    void TakeClipsOfSetup();

    // food
    void CheckAndInitFoodOrder();
    void BeginOrder();
    void OrderLine(CustomerFoodOrder& line);
    void ShowOrder(bool shown);
    bool CheckFoodOrderComplete() const;
    void FoodArrived();  ///< from the player or the cook
    void EndOrder();

    // paying
    float AmountOwed() const;
    void CustomerBayar(bool isInteractAccBayar);
    void ShowPayment(float amount);

    CustomerTrouble trouble = CustomerTrouble::None;
    simpleFSM<CustomerState> fsm;
    Ref<Walker> walker;
    Ref<NPCAnimatorControllerScript> anim;
    Ref<Collider> collider;
    Ref<Object> despawnPoint;
    Ref<ToiletStall> targetedToilet;  ///< stays set after use
    float foodOrderDelay = 0;      ///< seconds
    float inToiletDur = 0;
    float durNungguBayar = 120;    ///< patience at the place to pay
    float bayarBillingHour = 0;    ///< seconds played
    float bayarBonusBilling = 0;   ///< Lp
    float timer = 0;               ///< of whatever it does now
    float deadTimer = 0;
    bool hasInitFoodOrder = false;  ///< it made up its mind
    bool hasOrderedFood = false;    ///< and told
    bool isKabur = false;
    bool hasBayar = false;
    bool hasBillingAccepted = false;
    bool _isHacker = false;         ///< left while hacking: pays nothing
    bool _isAnnoyed = false;        ///< by the kid
    bool isGoodRating = true, isJijik = false, isAngry = false;
};
