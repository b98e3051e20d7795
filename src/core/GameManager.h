// The hub of a game scene: the player's money, the second start-up barrier, autosaves and area music.
//
// When its scene starts it waits for the save to be read, hands it to every manager present (persistence/ISaved.h)
// and then opens the barrier. Set-up that needs loaded managers goes through WaitUntilInitialize.
#pragma once

#include "core/BGMAreaEnum.h"
#include "core/MusicHold.h"
#include "core/MoneyType.h"
#include "core/SceneInstance.h"
#include "engine/render/Palette.h"
#include "persistence/ISaved.h"

namespace engine {
class Sprite;
}
struct ItemPrice;

struct AreaBGM {
    RECORD(AreaBGM);
    BGMAreaEnum areaEnum = BGMAreaEnum::Default;
    std::string bgmDayAudioID;
    std::string bgmNightAudioID;
};

class GameManager : public SceneInstance<GameManager>, public ISaved {
    COMPONENT(GameManager, SceneInstance);

  public:
    /// As with every manager of a scene, but never made in the main menu: there it would count as a loaded game
    /// without money, and be saved.
    static Ref<GameManager> Instance();

    static constexpr int CRYSTAL_TO_LP_CONVERSION_RATE = 1500;  ///< Lp for one Crystal

    // --- settings
    Asset<Sprite> _moneyLpSprite, _moneyCrystalSprite, _moneyTicketSprite, _moneyCoinSprite;
    Paint _moneyLpColor, _moneyCrystalColor, _moneyTicketColor, _moneyCoinColor;
    std::vector<AreaBGM> areaBGMList;
    BGMAreaEnum thisSceneDefaultBGMArea = BGMAreaEnum::Default;
    Paint pickableOutlineColor;
    float pickableOutlineWidth = 2;
    Paint interactionOutlineColor;
    float interactionOutlineWidth = 2;
    Ref<Object> postProcessVolume;      ///< shown while the player wants effects
    float autoSaveDelay = 30;           ///< seconds
    Ref<Object> spawnPointPlayerRumah;  ///< where the player stands after the main menu

    // --- state that others read and write
    /// The second start-up barrier: all managers of the scene have their saved state.
    bool isFinishLoading = false;
    BGMAreaEnum currBGMAreaEnum = BGMAreaEnum::Default;
    bool isPremanWild = false;  ///< a street thug is hostile

    // --- events; those of the money carry the new amount, also when it is the old one
    Event<float> OnLpChange, OnCrystalChange, OnTicketChange, OnCoinChange;
    Event<> OnPlayerSleep;
    Event<std::string> onUnlockPurchased;

    // --- money
    float moneyLp() const { return _moneyLp; }
    float moneyCrystal() const { return _moneyCrystal; }
    float moneyTicket() const { return _moneyTicket; }
    float moneyCoin() const { return _moneyCoin; }
    void SetMoneyLp(float amount) { SetCurrency(MoneyType::Lp, amount); }
    void SetMoneyCrystal(float amount) { SetCurrency(MoneyType::Crystal, amount); }
    void SetMoneyTicket(float amount) { SetCurrency(MoneyType::Ticket, amount); }
    void SetMoneyCoin(float amount) { SetCurrency(MoneyType::Coin, amount); }
    float GetCurrency(MoneyType type) const;
    /// A negative value is taken away, when the money suffices.
    void AddCurrency(MoneyType type, float val, bool usePopup);
    /// True when the money sufficed and was taken.
    bool ReduceCurrency(MoneyType type, float val, bool usePopupIfNotEnoughMoney);
    /// The same at an item's price, after its level requirement.
    bool ReduceCurrency(const ItemPrice& itemPrice, bool usePopupLevelNotEnough, bool usePopupIfNotEnoughMoney);
    Asset<Sprite> GetSpriteCurrency(MoneyType type) const;
    Color GetCurrencyColor(MoneyType type) const;
    /// The stored amount when `money` is -1.
    std::string GetFormattedCurrency(MoneyType type, float money, bool includeCurrencyName) const;

    // --- area music: what is heard when nothing else holds the music (MusicHold.h)
    void PlaySceneBGM();
    /// Music that stays after what brought it, until something asks for the area's: a new area, day or night, a fight.
    /// An empty one is silence.
    void PlayUntilSceneBGM(const std::string& music, bool fromBeginning = false);
    void EnterBGMArea(BGMAreaEnum areaEnum);
    void ExitBGMArea(BGMAreaEnum areaEnum);

    /// The home spawn point, absent in a scene without the venue.
    Ref<Object> GetPlayerSpawnPos() const;
    void ResetAutoSaveTimer() { autoSaveTimer = 0; }

    /// Runs the callback once the managers are loaded: at once when they are. It never runs when its owner
    /// or the scene ends before, nor in the main menu.
    static void WaitUntilInitialize(Thing* owner, std::function<void()> callback);
    /// For those who outlive scenes: the same, and again in each later game scene, where money, clock and venue are
    /// other ones.
    static void InEveryGame(Thing* owner, std::function<void()> callback);
    /// The same as the first, once no loading screen is up; at the earliest after the caller is done.
    static void WaitUntilFinishLoadingScene(Thing* owner, std::function<void()> callback);

    /// The start-up push; runs by itself.
    void Initialize();

    SaveTurn Turn() const override { return SaveTurn::Money; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;
    bool IsWholeWhenBare() const override { return true; }  // else what was bought would stay, and its price come back

  protected:
    void OnStarted() override;
    void OnUpdate() override;
    int StartOrder() const override { return 1000; }

  private:
    void SetCurrency(MoneyType type, float amount);
    void CompensateOnce();
    Routine InitializeWhenSaveIsRead();
    void TellThoseWhoStay();
    Routine RunWhen(std::function<bool()> condition, Ref<Thing> owner, bool owned, std::function<void()> callback);

    float _moneyLp = 0, _moneyCrystal = 0, _moneyTicket = 0, _moneyCoin = 0;
    float autoSaveTimer = 0;
    MusicHold areaMusic, mood;
    inline static PerWorld<std::vector<std::pair<Ref<Thing>, std::function<void()>>>> inEveryGame;
};
