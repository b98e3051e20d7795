// The venue: whether it is open, which stations stand in it, what they show, what a billing costs, and who waits to pay.
#pragma once

#include "core/SceneInstance.h"
#include "core/objects/EntityEnumFlag.h"
#include "engine/animation/AnimationClip.h"
#include "persistence/ISaved.h"
#include "venue/stations/StationEnums.h"
#include "venue/stations/StationScreen.h"
#include "venue_services/SkillData.h"

class BillingUIScreen;
class CustomerScript;
class DigitalBankSystem;
class EventChanceSpawnStains;
class LanoraTableScript;
class PcOpScript;
class ToiletSystem;

/// What the screens of one kind of station show.
struct ScreenLooks {
    RECORD(ScreenLooks);
    Asset<Material> off, waitBilling;
    ScreenImages inUse;  ///< in turn
};

/// A length of play that customers ask for, and what it is worth. The length is the class's key.
struct BillingClass {
    RECORD(BillingClass);
    float unlockAtRating = 0;   ///< of the venue
    float xpReward = 1;         ///< for the player
    float BillingDuration = 0;  ///< seconds
    float BillingPricePC = 0, BillingPriceConsole = 0, BillingPriceVR = 0, BillingPriceArcade = 0,
          BillingPriceSmartphone = 0;  ///< Lp
};

/// The clips of customers at one kind of station; one of each list is drawn.
struct CustomerSetupAnimClass {
    RECORD(CustomerSetupAnimClass);
    std::vector<Asset<AnimationClip>> waitForBillingAnim, playingAnim, annoyedAnim;
};

class LanoraManager : public SceneInstance<LanoraManager>, public ISaved {
    COMPONENT(LanoraManager, SceneInstance);

  public:
    // --- settings
    std::vector<BillingClass> randomBillingsList;
    BillingClass tutorialBilling;  ///< the only one while the tutorial runs
    ScreenLooks monitor, consoleTV, arcadeScreen, smartphoneScreen;
    Asset<Material> pcBeingHackedMat;
    std::vector<Asset<AnimationClip>> custNungguBayarIdleAnims;  ///< of customers waiting to pay
    std::vector<CustomerSetupAnimClass> custOnSetupAnimList;     ///< in the order of StationKind
    Ref<BillingUIScreen> billingScreen;  ///< that of the operator's screen, when there is one
    Ref<PcOpScript> pcOP;
    Ref<DigitalBankSystem> bankSystem;
    Ref<ToiletSystem> toiletSystem;
    float sharePastMischief = 0.6f;  ///< of the stations: nobody robs or breaks so many that fewer of them work
    Ref<EventChanceSpawnStains> spawnStainManager;  ///< absent: the floor stays clean

    Event<bool> OnLanoraOpenStatusChanged;  ///< on every assignment
    Event<Ref<LanoraTableScript>> OnSetupComplete;  ///< a station entered the registry

    // --- the round of a customer, for the story and for troubles that pick one
    Event<Ref<CustomerScript>> OnCustomerSeated;    ///< and waits for the operator
    Event<Ref<CustomerScript>> OnBillingAccepted;   ///< whoever wants this customer sets its trouble now
    Event<Ref<CustomerScript>> OnCustomerRestored;  ///< found playing in the save, with the trouble that it had
    Event<Ref<CustomerScript>> OnHackerCaught;      ///< hit by the player while it hacked
    Event<Ref<CustomerScript>> OnOrderServed;       ///< it has all the food that it ordered
    Event<Ref<CustomerScript>> OnCustomerDone;      ///< its time is over
    Event<Ref<CustomerScript>> OnCustomerGoesToPay;
    Event<Ref<CustomerScript>> OnCustomerPaid;
    Event<Ref<CustomerScript>> OnCustomerLeaves;

    /// Over its floor, which is marked for the map. The arcade's has a mark of its own.
    static bool IsInVenue(Vec3 point, Vec3 down = -kUp, EntityEnum floor = EntityEnum::LanoraArea);

    /// Open for customers. Closing turns away those who are still walking in.
    bool IsLanoraOpen() const { return isLanoraOpen; }
    void SetIsLanoraOpen(bool open);
    bool isLanoraOnFire = false;  ///< nobody comes then
    bool isInternetDown = false;

    // --- billing
    float GetRandomBillingDuration() const;  ///< seconds
    const BillingClass& GetBillingClass(float duration) const;
    /// Lp, at the present time of day; the bonus is that of the station's parts.
    float GetInitialBillingPrice(float duration, float bonus, const Ref<LanoraTableScript>& setup) const;
    float GetBillingPayAmount(const Ref<LanoraTableScript>& setup, float duration, float bonus, bool isAngry) const;

    // --- the registry: a list for each kind; a station's table number is its index + 1
    const std::vector<Ref<LanoraTableScript>>& Stations(StationKind kind) const { return stations[size_t(kind)]; }
    void AddComputer(const Ref<LanoraTableScript>& setup);
    void RemoveComputer(const Ref<LanoraTableScript>& setup);
    int GetPCNum(const Ref<LanoraTableScript>& setup) const;  ///< its index, -1 when it isn't registered
    void UpdateTableNumbers();
    /// Those that stand in the venue and lack a part. They keep their numbers, too.
    const std::vector<Ref<LanoraTableScript>>& Incomplete() const { return incomplete; }
    /// Also when it was taken away.
    void StationIsIncomplete(const Ref<LanoraTableScript>& setup);
    /// Before a thief, a bomb or a hacker costs the venue another one.
    bool CanSpareAStation() const;
    bool AreSavedCustomersBack() const;  ///< those who played when the game was saved
    /// A PC in use by a customer of that theme whom no event holds.
    Ref<LanoraTableScript> GetUsedPCTable(int theme, bool checkHasActiveEventOnCustomer) const;

    /// Of a kind without screens, nothing.
    const ScreenLooks& Looks(StationKind kind) const;
    const CustomerSetupAnimClass& GetCustOnSetupAnim(const Ref<LanoraTableScript>& setup) const;

    // --- to all stations
    void MatiListrik();  ///< blackout: every station goes dark and keeps its time
    void FixMatiListrik();
    bool IsBlackOut() const { return isBlackOut; }
    void UsirCustomerMatiListrik();
    void UsirSemuaCustomer(float ratingMinus, bool isRunning, int notRandomAnimType, int custCanvas);
    void MatiInternet();
    void FixMatiInternet();
    void SetSemuaCustomerKetakutan();
    void UsirSemuaCustBelomSampe();

    // --- customers who wait to pay, in the order of their coming
    bool isCustomersWaitingForPay() const { return !_customerWaitingForPayingQueue.empty(); }
    void AddCustomerPayingQueue(const Ref<CustomerScript>& cust);
    void RemoveCustomerPayingQueue(const Ref<CustomerScript>& cust);
    void TellWhoWaitsForPaying() const;  ///< and whether the bank is the reason
    /// The bank can take money again.
    void CustomerPayingQueueCheckPayBank();

    // --- customers whose food order is open
    std::vector<Ref<CustomerScript>> custOrderingFoodList;
    void CustomerStartOrderingFood(const Ref<CustomerScript>& cust);
    void CustomerDoneOrderingFood(const Ref<CustomerScript>& cust);

    // --- from the skill tree: percent, but for the patience
    float nightBillingBonus = 0, staffSpeedBonus = 0, hantuSpawnChanceReduction = 0, custKaburChanceReduction = 0,
          thiefSpawnChanceReduction = 0, bombySpawnChanceReduction = 0, foodDrinkProfitIncrease = 0;
    float custPatienceIncrease = 0;  ///< seconds
    float bocilKematianSpawnChanceReduction = 0, hackerSpawnChanceReduction = 0, gameshopProfitIncrease = 0;
    void RecalculateSkillBuff();

    SaveTurn Turn() const override { return SaveTurn::Venue; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnStarted() override;

  private:
    void FindBillingScreen();
    void SkillBuffChangedListener(SkillStatBuffTypeEnum buffType);
    template <class Call>
    void ForEachStation(Call call);

    bool isLanoraOpen = true;
    bool isBlackOut = false;
    size_t FreeNumber(const Ref<LanoraTableScript>& setup) const;
    std::vector<Ref<LanoraTableScript>> stations[kStationKinds];
    std::vector<Ref<LanoraTableScript>> incomplete;
    std::vector<Ref<CustomerScript>> _customerWaitingForPayingQueue;
};
