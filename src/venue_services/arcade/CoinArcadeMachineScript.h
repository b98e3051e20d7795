// A machine that takes coins. In the arcade it calls guests by itself; the player empties it now and then.
#pragma once

#include "engine/World.h"
#include "interaction/IItemProperties.h"
#include "venue/stations/PCPartEnums.h"
#include "venue/stations/StationEnums.h"

namespace engine {
class AnimationClip;
class Text;
}  // namespace engine
class CoinArcadeCustomerScript;
using namespace engine;

class CoinArcadeMachineScript : public Component, public IItemProperties {
    COMPONENT(CoinArcadeMachineScript, Component);

  public:
    // --- settings
    Vec2 callCustRandomDur{8, 25};     ///< seconds until it calls somebody: from, to
    Asset<AnimationClip> custPlayingAnim;
    Ref<Object> custStandPos;
    PCPartThemeEnum machineTheme = PCPartThemeEnum::Normal;
    float bonusBillingArcade = 0;      ///< coins on every game
    float maxCoinStored = 100;
    Ref<Text> coinStoredText;

    PCState State() const { return _state; }
    float CoinStored() const { return coinStored; }

    void TablePlaced();
    void TellWhetherGuestsCome();  ///< to who has just put it down
    void TableThrown();            ///< tells that nobody plays at it like that
    void TablePickedUp();
    void InteractTakeCoins();

    // --- for the guest
    void Reserve(const Ref<CoinArcadeCustomerScript>& guest);
    void CallBilling(float duration);
    void CustomerLeft(const Ref<CoinArcadeCustomerScript>& guest);
    void CustomerBayar(float coins);

    std::string GetItemProperties() const override;
    void SetItemProperties(const std::string& itemProperties) override;

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    bool IsInArcade() const;
    void SetState(PCState state);
    void Play(float duration);
    void LoadSavedCustomer();
    void ShowCoins();

    PCState _state = PCState::NotReady;
    Ref<CoinArcadeCustomerScript> customer;
    float callCustomerDur = 0, timer = 0, billingDuration = 0;  ///< seconds
    float coinStored = 0;
    std::vector<std::string> savedData;  ///< of a machine made anew, until its guest stands
    bool isDoneLoad = false;
    bool isOutside = false;  ///< it stands where no guest comes to it
};
