/*
 * Money, autosaves, area music and delayed callbacks meet here. Every change of an amount ends in
 * SetCurrency, which stores it, tells the listeners of that currency and, once isFinishLoading is
 * set, marks the save as required. Music is kept in two holds: the area's track, and a mood above
 * it that PlaySceneBGM drops. Callbacks wait in a routine until a condition holds, or stay in a
 * list that is run through by TellThoseWhoStay.
 */
#include "core/GameManager.h"

#include <algorithm>
#include <cmath>

#include "core/LevelXPManager.h"
#include "core/TextFormat.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/Time.h"
#include "engine/ui/Sprite.h"
#include "events/DayNightManager.h"
#include "game/MainMenuManager.h"
#include "items/ItemPrice.h"
#include "items/UpgradePrice.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"

DESCRIBE(AreaBGM) {
    FIELDS(areaEnum, bgmDayAudioID, bgmNightAudioID);
}
DESCRIBE(GameManager) {
    FIELDS(_moneyLpSprite, _moneyCrystalSprite, _moneyTicketSprite, _moneyCoinSprite, _moneyLpColor,
           _moneyCrystalColor, _moneyTicketColor, _moneyCoinColor, OnLpChange, OnCrystalChange, OnTicketChange,
           OnCoinChange, areaBGMList, thisSceneDefaultBGMArea, pickableOutlineColor, pickableOutlineWidth,
           interactionOutlineColor, interactionOutlineWidth, postProcessVolume, autoSaveDelay,
           spawnPointPlayerRumah, OnPlayerSleep, onUnlockPurchased);
    OPERATIONS(PlaySceneBGM, EnterBGMArea, ExitBGMArea);
}

// An instance that exists is returned even beside a main menu. Otherwise the main menu gives null,
// so callers that can run there must test the result, as WaitUntilInitialize does.
Ref<GameManager> GameManager::Instance() {
    if (HasInstance() || !TheWorld().FindFirst<MainMenuManager>(true)) return SceneInstance::Instance();
    return nullptr;
}

void GameManager::OnUpdate() {
    core::LoadMadeManager();  // some come by themselves
    autoSaveTimer += Time::Delta();
    // The time beyond the delay is dropped at the reset, so the next save is again at least a full
    // delay away.
    if (autoSaveTimer <= autoSaveDelay) return;
    autoSaveTimer = 0;
    OfflineDataManager::Instance()->AutoSave();
}

// --- money

/// What belongs to a currency; Coin stands in for values outside the enum.
template <class T>
static T& Of(MoneyType type, T& lp, T& crystal, T& ticket, T& coin) {
    // The result is a reference, so this one switch serves for reading an amount, assigning to it
    // and picking the event to raise.
    switch (type) {
        case MoneyType::Lp: return lp;
        case MoneyType::Crystal: return crystal;
        case MoneyType::Ticket: return ticket;
        default: return coin;
    }
}

// The amount is stored before the event is raised, so a listener that calls GetCurrency already
// sees the new one. Amounts set during start-up come from the save and don't ask for another one.
void GameManager::SetCurrency(MoneyType type, float amount) {
    Of(type, _moneyLp, _moneyCrystal, _moneyTicket, _moneyCoin) = amount;
    Of(type, OnLpChange, OnCrystalChange, OnTicketChange, OnCoinChange)(amount);
    if (isFinishLoading) OfflineDataManager::Instance()->MarkSaveIsRequired();
}

float GameManager::GetCurrency(MoneyType type) const {
    return Of(type, _moneyLp, _moneyCrystal, _moneyTicket, _moneyCoin);
}

void GameManager::AddCurrency(MoneyType type, float val, bool usePopup) {
    // With 80 Lp, adding -50 leaves 30. With 40 Lp nothing changes, and the player isn't told.
    if (val < 0) {
        ReduceCurrency(type, val, false);
        return;
    }
    // Of would credit Coin for a value outside the enum.
    if (int(type) < 0 || int(type) > int(MoneyType::Coin)) return;
    SetCurrency(type, GetCurrency(type) + val);
    // Adding zero still raises the event, but shows no popup.
    if (val > 0 && usePopup) PopupTextManager::Instance()->itemObtainPopup->AddNotify(type, val);
}

bool GameManager::ReduceCurrency(MoneyType type, float val, bool usePopupIfNotEnoughMoney) {
    float current = GetCurrency(type);
    // The sign doesn't matter: 50 and -50 both take 50. An amount that matches exactly is enough
    // and leaves 0.
    val = std::abs(val);
    if (current < val) {
        if (usePopupIfNotEnoughMoney) PopupTextManager::Instance()->Refuse("popup-no-money");
        return false;
    }
    SetCurrency(type, current - val);
    return true;
}

bool GameManager::ReduceCurrency(const ItemPrice& itemPrice, bool usePopupLevelNotEnough, bool usePopupIfNotEnoughMoney) {
    int level = itemPrice.levelRequiredToBuy;
    // A required level of 0 or less means no requirement. The level is tested before the money, so
    // a player who lacks both is refused for the level alone, and nothing is taken.
    if (level > 0 && !LevelXPManager::Instance()->IsRequiredLevelMet(level)) {
        if (usePopupLevelNotEnough) RefusePurchase(itemPrice);
        return false;
    }
    return ReduceCurrency(itemPrice.moneyType, itemPrice.BuyPrice(), usePopupIfNotEnoughMoney);
}

Asset<Sprite> GameManager::GetSpriteCurrency(MoneyType type) const {
    return Of(type, _moneyLpSprite, _moneyCrystalSprite, _moneyTicketSprite, _moneyCoinSprite);
}

Color GameManager::GetCurrencyColor(MoneyType type) const {
    return Of(type, _moneyLpColor, _moneyCrystalColor, _moneyTicketColor, _moneyCoinColor);
}

std::string GameManager::GetFormattedCurrency(MoneyType type, float money, bool includeCurrencyName) const {
    std::string digits = TextFormat::CurrencyDigit(money == -1 ? GetCurrency(type) : money);
    if (!includeCurrencyName) return digits;
    // Tickets get a translated word behind the digits, the other currencies a prefix and suffix.
    switch (type) {
        case MoneyType::Ticket: return digits + " " + LanguageLibraryManager::GetText("general-ticket");
        default: return TextFormat::GetPrefix(type) + digits + TextFormat::GetSuffix(type);
    }
}

// --- area music

void GameManager::PlaySceneBGM() {
    // A mood outranks the area's music, so while it is held the new track would stay unheard. It
    // is released even when the area turns out to have no entry.
    mood.Release();
    auto area = std::find_if(areaBGMList.begin(), areaBGMList.end(),
                             [&](const AreaBGM& one) { return one.areaEnum == currBGMAreaEnum; });
    // An area without an entry leaves the previous area's hold in place, so that music goes on.
    if (area == areaBGMList.end()) return;
    bool isNight = DayNightManager::Instance()->currTimeDay == TimeDay::Night;
    areaMusic = MusicHold(this, MusicRank::Area, isNight ? area->bgmNightAudioID : area->bgmDayAudioID);
}

void GameManager::PlayUntilSceneBGM(const std::string& music, bool fromBeginning) {
    mood = MusicHold(this, MusicRank::Mood, music, fromBeginning);
}

void GameManager::EnterBGMArea(BGMAreaEnum areaEnum) {
    currBGMAreaEnum = areaEnum;
    PlaySceneBGM();
}

// Areas may overlap. When the player enters B before leaving A, the current area is already B, and
// the late exit from A must not reset it to Default.
void GameManager::ExitBGMArea(BGMAreaEnum areaEnum) {
    if (areaEnum == currBGMAreaEnum) EnterBGMArea(BGMAreaEnum::Default);
}

// --- others that wait

Ref<Object> GameManager::GetPlayerSpawnPos() const {
    return LanoraManager::HasInstance() ? spawnPointPlayerRumah : nullptr;
}

// An empty owner can mean that none was given or that it has ended meanwhile. The flag `owned`
// tells these apart: without an owner the callback runs, with one that has ended it is dropped.
Routine GameManager::RunWhen(std::function<bool()> condition, Ref<Thing> owner, bool owned,
                             std::function<void()> callback) {
    co_await Until(std::move(condition));
    if (callback && (!owned || owner)) callback();
}

void GameManager::WaitUntilInitialize(Thing* owner, std::function<void()> callback) {
    Ref<GameManager> game = Instance();
    if (!game) return;
    if (!game->isFinishLoading) {
        game->StartRoutine(game->RunWhen([game] { return game->isFinishLoading; }, Ref<Thing>(owner), owner != nullptr,
                                         std::move(callback)));
    } else if (callback) {
        // Here the callback runs inside this call, so the caller must have finished what the
        // callback relies on.
        callback();
    }
}

void GameManager::InEveryGame(Thing* owner, std::function<void()> callback) {
    // HasInstance comes first, so that asking doesn't make a manager. The call must also come
    // before the next line, which moves the callback into the list.
    if (HasInstance() && Instance()->isFinishLoading) callback();
    inEveryGame->emplace_back(owner, std::move(callback));
}

void GameManager::TellThoseWhoStay() {
    std::erase_if(*inEveryGame, [](const auto& one) { return !one.first; });
    // A callback may call InEveryGame itself and make the list grow, which would invalidate a loop
    // over the list. Hence the copy.
    auto all = *inEveryGame;
    for (const auto& [owner, callback] : all) {
        // Asked again, because an earlier callback in this loop may have ended this owner.
        if (owner) World::Guard(this, "InEveryGame", callback);
    }
}

void GameManager::WaitUntilFinishLoadingScene(Thing* owner, std::function<void()> callback) {
    Ref<GameManager> game = Instance();
    if (!game) return;
    game->StartRoutine(game->RunWhen([] { return !SceneLoadManager::IsInLoading(); }, Ref<Thing>(owner),
                                     owner != nullptr, std::move(callback)));
}

void GameManager::LoadFrom(OfflineDataManager& hub) {
    // Only Lp is held at zero or above: a saved -20 loads as 0. The setters also tell the
    // listeners, so displays follow the loaded amounts.
    SetMoneyLp(std::max(0.f, hub.money));
    SetMoneyCrystal(hub.moneyMp);
    SetMoneyTicket(hub.moneyTicket);
    SetMoneyCoin(hub.moneyCoin);
}

void GameManager::SaveTo(OfflineDataManager& hub) {
    hub.money = moneyLp();
    hub.moneyMp = moneyCrystal();
    hub.moneyTicket = moneyTicket();
    hub.moneyCoin = moneyCoin();
}
