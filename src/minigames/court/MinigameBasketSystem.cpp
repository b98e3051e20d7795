/*
 * Runs a timed basketball game as a state machine: Idle, StartingGame, InGame, GameOver and back
 * to Idle. StartGame checks the conditions and fades to the court, the update of each state counts
 * its time down, and GameOver gives the prize and clears up. timer serves the short waits before
 * and after play, while countdowntimer is the playing time on the screen. isStarting stays set
 * from the start until ResetSystem, which runs in the closing fade, so games can't overlap.
 */
#include "minigames/court/MinigameBasketSystem.h"

#include <fmt/core.h>

#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Canvas.h"
#include "game/GameInputManager.h"
#include "items/DataManager.h"
#include "items/InventoryManager.h"
#include "minigames/GameFade.h"
#include "minigames/court/PickableDeactivator.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(MinigameBasketPrizes) {
    FIELDS(prizes, specialRewardChance, specialReward);
}
DESCRIBE(MinigameBasketSystem) {
    FIELDS(minigameID, bolaBasketItem, basketBallPos, startPlayPos, triggerRingBasket, ringBarrier, basketBallDetector, uiCanvas,
           playAreaBarrier, destroyItemArea, destroyItemRing, basketRewardTrigger, playPointer, interactPlay, OnScore, Low,
           Medium, High, rewards, pickableDeactivator, mobilePlayDuration, infoTextCanvasGroup, infoText, timerCountdown,
           scoreCounter);
    OPERATIONS(StartGame, InteractPlay, AbortGame);
}

using Bag = InventoryManager::InventoryTypeEnum;

// Parts that aren't assigned are skipped, so a court may lack some of them.
static void Show(const Ref<Object>& part, bool shows) {
    if (part) part->SetActive(shows);
}

std::string MinigameBasketPrizes::GetRandomPrize() const {
    Asset<BuildSystem::BuildItem> prize = prizes.GetRandomItem();
    // An empty ID means that nothing was drawn, and GivePrize then gives nothing.
    return prize ? prize->ItemID() : "";
}

void MinigameBasketSystem::OnStarted() {
    // Binds a member function to this object, so the table below can name its steps. The slots
    // used are enter, update and, in last place, exit.
    auto call = [this](void (MinigameBasketSystem::*step)()) { return [this, step] { (this->*step)(); }; };
    using M = MinigameBasketSystem;
    fsm.Initialize({
        {BasketBallState::Idle, {}},
        {BasketBallState::StartingGame, {call(&M::StartingGameEnter), call(&M::StartingGameUpdate), nullptr, call(&M::StartingGameExit)}},
        {BasketBallState::InGame, {nullptr, call(&M::InGameUpdate)}},
        {BasketBallState::GameOver, {call(&M::GameOverEnter), call(&M::GameOverUpdate), nullptr, call(&M::GameOverExit)}},
    });
    fsm.ChangeState(BasketBallState::Idle);
    ResetSystem();
}

/// The screens live on when the scene ends in the middle of a game.
void MinigameBasketSystem::OnDestroyed() {
    // keys_ is held exactly while ShowHud has hidden the HUD, so without it there is nothing to
    // restore.
    if (!keys_ || !GameUIScreensManager::HasInstance()) return;
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Show(screens->topRightButtons, true);
    screens->SetStatDisplayHUD(true);
}

void MinigameBasketSystem::ResetSystem() {
    SetDestroyZones(false);
    currentScore = 0;
    isStarting = gameStart = false;
    // Set before UpdateTimerCounter below, which then shows the full playing time for the next
    // game.
    countdowntimer = mobilePlayDuration;
    for (const Ref<Object>& part : {triggerRingBasket, ringBarrier, basketBallDetector, uiCanvas}) Show(part, false);
    if (basketRewardTrigger) basketRewardTrigger->SetEnabled(true);
    for (const Ref<Object>& barrier : playAreaBarrier) Show(barrier, false);
    if (pickableDeactivator) pickableDeactivator->object()->SetActive(false);
    Show(playPointer, true);
    Show(interactPlay, true);
    infoText->SetStringID("");
    infoText->SetText("");
    UpdateTimerCounter();
    UpdateScoreCounter();
}

void MinigameBasketSystem::SetDestroyZones(bool active) {
    Show(destroyItemArea, active);
    Show(destroyItemRing, active);
}

// --- the start

bool MinigameBasketSystem::HasRoom() const {
    Ref<InventoryManager> bags = InventoryManager::Instance();
    // Both bags need room. If both are full, the message names the global bag.
    const bool isBagFull = bags->CheckInventoryIsFull(Bag::GlobalBag);
    if (!isBagFull && !bags->CheckInventoryIsFull(Bag::Hand)) return true;
    PopupTextManager::Instance()->topPopup->AddNotify(isBagFull ? "popup-inventory-full" : "popup-hand-inventory-full");
    return false;
}

void MinigameBasketSystem::StartGame() {
    // The refusals come before isStarting is set, so the player can simply try again once there is
    // room.
    if (isStarting || !HasRoom()) return;
    // TierOf returns 0 to 2 and is used as an index into rewards.
    if (rewards.size() < 3) return log::Error("{}: three tiers of prizes are needed", object()->PathName());
    isStarting = true;
    if (MinigameManager::HasInstance()) MinigameManager::Instance()->MinigamePlayed(minigameID);
    Show(playPointer, false);
    currentScore = 0;
    ShowHud(false);
    if (pickableDeactivator) pickableDeactivator->object()->SetActive(true);
    // The player is moved and the court set up in the first callback; the get-ready countdown
    // waits for the second.
    GameFade::Play(this, 0.5f, [this] { TakePlaces(); }, [this] { fsm.ChangeState(BasketBallState::StartingGame); });
}

void MinigameBasketSystem::ShowHud(bool shows) {
    GameInputManager::Instance()->SetIsTopRightBtnsDisabled(!shows);
    // Holding keys_ also marks the HUD as hidden for OnDestroyed. The cast to void gives both
    // branches the same type.
    shows ? keys_.reset() : void(keys_.emplace(this));
    GameUIScreensManager::Instance()->SetStatDisplayHUD(shows);
}

void MinigameBasketSystem::TakePlaces() {
    if (pickableDeactivator) pickableDeactivator->object()->SetActive(false);
    // Walking and looking stay blocked through the countdown, until StartingGameExit releases the
    // hold.
    hold_ = PlayerHold(this, kWalk | kLook);
    PlayerScript::Instance()->TeleportPlayer(startPlayPos->Position(), startPlayPos->EulerAngles(), true, false);
    SpawnBasketBall();
    for (const Ref<Object>& part : {triggerRingBasket, basketBallDetector, uiCanvas}) Show(part, true);
    Show(ringBarrier, true);
    if (basketRewardTrigger) basketRewardTrigger->SetEnabled(false);
    for (const Ref<Object>& barrier : playAreaBarrier) Show(barrier, true);
    Show(interactPlay, false);
    gameStart = true;
}

void MinigameBasketSystem::SpawnBasketBall() {
    Asset<BuildSystem::BuildItem> ball = DataManager::Instance()->GetBuildItemData(bolaBasketItem);
    for (const Ref<Object>& place : basketBallPos) {
        // The copies are remembered so that RemoveAllBasketball can destroy them after the game.
        basketball.push_back(TheWorld().Copy(ball->Template(), place->Position(), place->Rotation()));
    }
}

void MinigameBasketSystem::StartingGameEnter() {
    SetDestroyZones(true);
    // The text needs 1 second to shrink, 1 to stay and 0.4 to fade, 2.4 in all, so it is gone
    // before these 3 seconds are over.
    timer = 3;
    currentScore = 0;
    DisplayGameInfoUI("basketball-get-ready-text", 1);
}

void MinigameBasketSystem::StartingGameUpdate() {
    timer -= Time::Delta();
    if (timer <= 0) fsm.ChangeState(BasketBallState::InGame);
}

void MinigameBasketSystem::StartingGameExit() {
    hold_.Release();
    // Cleared for each game, so that one ended early doesn't report that the time was up.
    isTimeUp = false;
    DisplayGameInfoUI("basketball-start-text", 1);
}

// --- play

void MinigameBasketSystem::OnUpdate() {
    fsm.Update();
    // Death ends the game at once, without the question that the Menu button brings up.
    if (IsPlaying() && GameInputManager::Instance()->IsInDead()) ConfirmAbortGame();
    Ref<InputAction> menu = Input::Find("Menu");
    if (menu && menu->WasPressed() && !GameInputManager::Instance()->IsEscapeDisabled()) AbortGame();
}

void MinigameBasketSystem::InGameUpdate() {
    // Nothing counts before TakePlaces has set gameStart, or after the time has run out.
    if (countdowntimer <= 0 || !gameStart) return;
    countdowntimer -= Time::Delta();
    UpdateTimerCounter();
    if (countdowntimer > 0) return;
    // Has to be set before the change of state, because GameOverEnter chooses its text by it.
    isTimeUp = true;
    fsm.ChangeState(BasketBallState::GameOver);
}

// A score equal to Low is still in the lowest tier, while one equal to High can reach the top if
// it is also above Medium. With Low 5, Medium 10 and High 15, a score of 5 gives 0, 6 to 14 give
// 1, and 15 gives 2.
int MinigameBasketSystem::TierOf(int score) const {
    if (score <= Low) return 0;
    return score > Medium && score >= High ? 2 : 1;
}

void MinigameBasketSystem::AddScore() {
    // Raised first, so the cheer fits the tier that this very point reaches.
    ++currentScore;
    OnScore();
    constexpr const char* kCheers[] = {"Cheering 1", "Cheering 2", "Cheering 3"};
    AudioManager::Instance()->PlaySFX(kCheers[TierOf(currentScore)]);
    UpdateScoreCounter();
}

void MinigameBasketSystem::AbortGame() {
    // Menu may be pressed in any state, so the check for a running game is here. popupOpened keeps
    // a second window from opening and is cleared by both buttons.
    if (fsm.currentstate != BasketBallState::InGame || !gameStart || popupOpened) return;
    popupOpened = true;
    Ref<MinigameBasketSystem> self(this);
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = "ui-basketball-abort-game-title",
                                                        .titleColor = Color(1),
                                                        .contentStringID = "ui-basketball-abort-game-desc",
                                                        .OnYesBtnClicked =
                                                            [self] {
                                                                // The window can outlive this object, and the game
                                                                // may have ended before the answer, so both are
                                                                // checked again.
                                                                if (!self) return;
                                                                self->popupOpened = false;
                                                                if (self->IsPlaying())
                                                                    self->ConfirmAbortGame();
                                                            },
                                                        .OnNoBtnClicked =
                                                            [self] {
                                                                if (self) self->popupOpened = false;
                                                            },
                                                        .lockInputAndPauseGame = true,
                                                        .endsSomething = true});
}

void MinigameBasketSystem::ConfirmAbortGame() {
    timer = 0;
    UpdateTimerCounter();
    // GameOverEnter doesn't ask how the game ended, so giving up still brings a prize for the
    // score so far.
    fsm.ChangeState(BasketBallState::GameOver);
}

// --- the end

void MinigameBasketSystem::GameOverEnter() {
    hold_ = PlayerHold(this, kWalk | kLook);
    // Given on entering, while currentScore still holds the result; ResetSystem sets it to zero
    // later.
    GivePrize();
    DisplayGameInfoUI(isTimeUp ? "basketball-times-up-text" : "basketball-game-over-text", 2);
    // Kept for the closing fade, so the court isn't reset while the final text is showing.
    onGameOverTransitionDone = [this] { ResetSystem(); };
    timer = 3;
}

void MinigameBasketSystem::GameOverUpdate() {
    timer -= Time::Delta();
    if (timer <= 0) fsm.ChangeState(BasketBallState::Idle);
}

void MinigameBasketSystem::GameOverExit() {
    SetDestroyZones(false);
    hold_.Release();
    FinishGame();
    RemoveAllBasketball();
}

void MinigameBasketSystem::FinishGame() {
    if (MinigameManager::HasInstance()) MinigameManager::Instance()->MinigameStopPlayed(minigameID);
    GameFade::Play(this, 0.5f, [this] {
        ShowHud(true);
        if (pickableDeactivator) pickableDeactivator->ActivateAllObjectsAndResetList();
        // Taken out before it is called, so the reset runs once for each game.
        if (auto done = std::exchange(onGameOverTransitionDone, nullptr)) done();
    }, [this] {
        // Emptied as it is handed over, so a later game without a prize doesn't show this one
        // again.
        if (!prize.empty()) GameUIScreensManager::Instance()->OpenRewardScreen(std::exchange(prize, {}));
    });
}

void MinigameBasketSystem::RemoveAllBasketball() {
    for (const Ref<Object>& ball : basketball) {
        // A ball may already be gone from the court, which leaves an empty reference here.
        if (ball) ball->Destroy();
    }
    basketball.clear();
    for (Bag bag : {Bag::GlobalBag, Bag::Hand}) {
        // A ball can also have ended up as an item in either bag, and it must not be kept after
        // the game.
        InventoryManager::Instance()->DestroyItemTypeAll(bolaBasketItem, bag, ItemSourceChangeEnum::System);
    }
    // Comes last, so the save holds the prize given earlier and no balls from the game.
    OfflineDataManager::Instance()->SaveAllData();
}

/// At once, and shown when the court is clear.
void MinigameBasketSystem::GivePrize() {
    const std::string item = rewards[size_t(TierOf(currentScore))].GetRandomPrize();
    if (item.empty()) return;
    prize = {RewardData({0, 9999}, RewardTypeEnum::Item, 1, item)};
    // Received now, although the reward screen opens only after the fade; prize is kept just for
    // that screen.
    prize.front().ReceiveReward(false);
}

// The pointers lead into rewards and hold only as long as that list isn't changed.
std::vector<const ItemDropChances*> MinigameBasketSystem::PrizeTables() const {
    std::vector<const ItemDropChances*> tables;
    for (const MinigameBasketPrizes& tier : rewards) tables.push_back(&tier.prizes);
    return tables;
}

std::vector<Asset<BuildSystem::BuildItem>> MinigameBasketSystem::GetRewardList() const {
    std::vector<Asset<BuildSystem::BuildItem>> all;
    for (const MinigameBasketPrizes& tier : rewards) {
        for (const ItemDropChances* table : {&tier.prizes, &tier.specialReward}) {
            for (const Asset<BuildSystem::BuildItem>& item : table->GetRewardList()) {
                // An item found in several tables is listed once, at the place where it first
                // appears.
                if (std::find(all.begin(), all.end(), item) == all.end()) all.push_back(item);
            }
        }
    }
    return all;
}

// --- the screen

void MinigameBasketSystem::DisplayGameInfoUI(const std::string& stringID, float hold) {
    infoText->SetStringID(stringID);
    Ref<Object> text(infoText->object()), group(infoTextCanvasGroup->object());
    // An earlier message may still be running, and its delayed fade would hide the new one.
    Tween::CancelAll(text);
    Tween::CancelAll(group);
    text->SetLocalScale(Vec3(2.5f));
    infoTextCanvasGroup->alpha = 0;
    Tween::Alpha(group, 1, 0.4f).Ease(Easing::InCubic);
    // The text shrinks from 2.5 times its size in 1 second, stays for hold seconds and fades in
    // 0.4. The final text, with a hold of 2, therefore lasts 3.4 seconds.
    Tween::Scale(text, Vec3(1), 1).Ease(Easing::InCubic).Then([group, hold] {
        Tween::Alpha(group, 0, 0.4f).Delay(hold).Ease(Easing::InCubic);
    });
}

void MinigameBasketSystem::UpdateTimerCounter() {
    // The last step can take the time below zero, which must not be shown. Fractions are cut off,
    // so 75.9 seconds read 01:15 and the final second reads 00:00.
    const int seconds = int(std::max(countdowntimer, 0.f));
    timerCountdown->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}

void MinigameBasketSystem::UpdateScoreCounter() {
    scoreCounter->SetText(fmt::format("{}", currentScore));
}
