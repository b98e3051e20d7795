// How a customer pays: at the desk, into the bank, or when it is caught running off.
#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "quests/QuestManager.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScript.h"
#include "venue/ToiletSystem.h"
#include "venue/customers/CustomerCanvasScript.h"
#include "venue/customers/CustomerScript.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/RatingManager.h"
#include "world/achievements/AchievementManager.h"

void CustomerScript::WalkToTempatBayarUpdate() {
    if (!HasArrived()) return;
    // Patience in NungguBayarUpdate counts on this same timer, so it has to begin there from zero.
    timer = 0;
    Ref<LanoraManager> venue = LanoraManager::Instance();
    // Paying into the bank works from a metre away; the exact spot below matters to those who must
    // wait.
    if (venue->bankSystem && venue->bankSystem->IsAvailable()) return CustomerBayar(false);
    // Who has to wait goes to the very spot, so that nobody stands in another.
    if (!walker->IsNear(0.3f) && !walker->HasArrived()) return;
    constexpr int kWaitingIdle = 3;
    StopMoving(false, false, kWaitingIdle);
    walker->TurnTowards(venue->pcOP->object());
    fsm.ChangeState(CustomerState::NungguBayar);
}

void CustomerScript::NungguBayarEnter() {
    if (collider) collider->SetEnabled(false);
    if (modelDuitDiTangan) modelDuitDiTangan->SetActive(true);
    canvas->ActivatePatienceBayarPanel();
    LanoraManager::Instance()->AddCustomerPayingQueue(this);
    if (triggerInteractBayar) triggerInteractBayar->SetActive(true);
}

// Undoes what the entry set up, except for the payment trigger: CustomerBayar, BikinExit and the
// timeout hide that themselves.
void CustomerScript::NungguBayarExit() {
    if (collider) collider->SetEnabled(true);
    if (modelDuitDiTangan) modelDuitDiTangan->SetActive(false);
    LanoraManager::Instance()->RemoveCustomerPayingQueue(this);
}

// The bar falls from 1 to 0: with a patience of 120 s it stands at 0.75 after 30 s. During the
// tutorial the clock stands still.
void CustomerScript::NungguBayarUpdate() {
    if (QuestManager::IsTutorialRunning()) return;
    timer += Time::Delta();
    canvas->SetPatienceTimerFill((durNungguBayar - timer) / durNungguBayar);
    if (timer <= durNungguBayar) return;
    if (triggerInteractBayar) triggerInteractBayar->SetActive(false);
    Kabur(-1, -1);
}

void CustomerScript::OnInteractAcceptBayar() {
    if (State() == CustomerState::NungguBayar) CustomerBayar(true);
}

void CustomerScript::CustomerInQueueCheckBayarBank() {
    if (LanoraManager::Instance()->bankSystem->IsAvailable()) CustomerBayar(false);
}

// Example: an item at 10 Lp, two ordered and one given, makes 10 of food; a multiplier of 1 and an
// increase of 20 percent make it 12; with a billing of 100 the customer owes 4 * (100 + 3 * 12) =
// 544.
float CustomerScript::AmountOwed() const {
    Ref<LanoraManager> venue = LanoraManager::Instance();
    float food = 0;
    for (const CustomerFoodOrder& line : foodToOrder) {
        if (!line.isOrdering || !FoodMachinesManager::HasInstance()) continue;
        // Neither undelivered food nor a surplus is charged.
        food += FoodMachinesManager::Instance()->GetFoodPrice(line.buildItem) *
                float(std::min(line.amountOrdered, line.amountGiven));
    }
    // Both terms take the plain food sum, so the venue's percentage isn't multiplied by
    // foodPayMultiplier.
    food = food * foodPayMultiplier + food * venue->foodDrinkProfitIncrease / 100;
    float billing = venue->GetBillingPayAmount(targetedSetup, bayarBillingHour, bayarBonusBilling, false);
    return kIncomeFactor * (billing + kFoodFactor * food);
}

// Gives 0 while the customer still plays and once it runs off, which is why Punched asks
// AmountOwed instead.
float CustomerScript::Owes() const {
    switch (State()) {
        case CustomerState::WalkToToilet:
        case CustomerState::IdleInToilet:
        case CustomerState::WalkToTempatBayar:
        case CustomerState::NungguBayar: return hasBayar ? 0 : AmountOwed();
        default: return 0;
    }
}

void CustomerScript::CustomerBayar(bool isInteractAccBayar) {
    if (hasBayar) return;
    // Set before any money moves, so that the bank and the player can't both collect.
    hasBayar = true;
    if (triggerInteractBayar) triggerInteractBayar->SetActive(false);
    float amount = AmountOwed();
    if (isInteractAccBayar) {
        GameManager::Instance()->AddCurrency(MoneyType::Lp, amount, false);
    } else {
        LanoraManager::Instance()->bankSystem->StoreMoney(amount);
    }
    // targetedToilet outlives the visit, so here it tells whether the customer got a stall.
    if (isGoodRating && RatingManager::HasInstance()) {
        RatingManager::Instance()->CustomerSelesaiAddXP(targetedSetup, bool(targetedToilet));
    }
    ShowPayment(amount);
    BikinExit(-1, false, false, 0);
    if (isInteractAccBayar) AudioManager::Instance()->PlaySFX("Receive Money");
    LanoraManager::Instance()->OnCustomerPaid(this);
}

// Grants the XP besides showing it, so it must run once per payment; hasBayar sees to that in both
// callers.
void CustomerScript::ShowPayment(float amount) {
    float xp = LanoraManager::Instance()->GetBillingClass(bayarBillingHour).xpReward;
    if (LevelXPManager::HasInstance()) xp = LevelXPManager::Instance()->AddXP(xp);
    canvas->ActivateBayarPanel(amount, xp, MoneyType::Lp, isAngry, isJijik);
}

// True if the blow fell on a wrongdoer. A hacker at work goes back to playing; one who has left
// pays nothing; one running off pays what it owes, once, straight to the player and not into the
// bank.
bool CustomerScript::Punched(bool) {
    auto achieve = [] { AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::CustomerRusuh, 1); };
    if (State() == CustomerState::HackingPC) {
        LanoraManager::Instance()->OnHackerCaught(this);
        achieve();
        PlayHackingAnim(false);
        fsm.ChangeState(CustomerState::OnPC);
        return true;
    }
    if (_isHacker) return true;
    if (!isKabur) return false;
    if (hasBayar) return true;
    hasBayar = true;
    float amount = AmountOwed();
    GameManager::Instance()->AddCurrency(MoneyType::Lp, amount, false);
    if (isGoodRating && RatingManager::HasInstance()) RatingManager::Instance()->CustomerSelesaiAddXP(targetedSetup, false);
    ShowPayment(amount);
    achieve();
    if (baseballHitTrigger) baseballHitTrigger->SetActive(false);
    return true;
}

void CustomerScript::BaseballBatHit(int) { Punched(false); }
