/*
 * Shows one motorcycle at a time and offers what the purpose allows: buying and upgrading, taking
 * out, or racing. OpenMenu picks the list for the purpose, Step moves through it and puts the
 * chosen one on the display, and RefreshUI sets every label and button from its current state.
 * Purchases and spawns end in callbacks, which call RefreshUI again. The purpose has to be set
 * before OpenMenu, because the title and the list are chosen there.
 */
#include "world/motorcycle/MotorcycleUIScreen.h"

#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "minigames/racing/MinigameRacingSceneInstance.h"
#include "ui/widgets/UIRotateOnDrag.h"
#include "world/motorcycle/MotorUIDisplayScript.h"
#include "world/motorcycle/MotorcycleManager.h"

DESCRIBE(MotorcycleUIScreen) {
    FIELDS(title, motorName, picture, motorPanel, noMotorOwnedPanel, prevBtn, nextBtn, speedBarMaxValue, fuelBarMaxValue,
           currLevelStatContainer, nextLevelStatContainer, nextLevel, iconLockedIndicator, lockedDescText, unlock, upgrade,
           equipBtn, equippedIndicator, raceBtn);
    OPERATIONS(OnClickNextBtn, OnClickPrevBtn, OnClickUnlockBtn, OnClickUpgradeBtn, OnClickEquipBtn, OnClickRaceSelectBtn);
}

void MotorcycleUIScreen::OpenMenu() {
    static const char* const titles[] = {"ui-motor-dealer", "ui-motor-garage", "ui-motor-race"};
    OpenClosePopUp::OpenMenu();
    Ref<MotorcycleManager> motors = MotorcycleManager::Instance();
    // The titles stand in the order of Purpose, whose values are the index.
    title->SetStringID(titles[int(purpose)]);
    motorList = purpose == Purpose::Dealer ? motors->GetMotorShowOnUnlockUIList() : motors->GetUnlockedMotorList();
    currIdx = 0;
    motorPanel->SetActive(!motorList.empty());
    noMotorOwnedPanel->SetActive(motorList.empty());
    // Shown needs an entry, so an empty list ends here with only the other panel visible.
    if (motorList.empty()) return;
    prevBtn->SetActive(motorList.size() > 1);
    nextBtn->SetActive(motorList.size() > 1);
    currLevelStatContainer.SetMaxBar(speedBarMaxValue, fuelBarMaxValue);
    nextLevelStatContainer.SetMaxBar(speedBarMaxValue, fuelBarMaxValue);
    MotorUIDisplayScript::Instance()->SetActiveSetup(picture);
    picture->Get<UIRotateOnDrag>()->target = MotorUIDisplayScript::Instance()->motorSpawnPos;
    // A step of zero shows the first motorcycle without moving on.
    Step(0);
}

void MotorcycleUIScreen::CloseMenu() {
    OpenClosePopUp::CloseMenu();
    // Back to the default, so that the next opening is the dealer's unless SetIsGarasi is called
    // first.
    purpose = Purpose::Dealer;
}

void MotorcycleUIScreen::OnDisabled() {
    // The display can already be gone when this screen is disabled, so it is asked for first.
    if (!MotorUIDisplayScript::HasInstance()) return;
    MotorUIDisplayScript::Instance()->DespawnMotor();
    MotorUIDisplayScript::Instance()->SetActiveSetup(nullptr);
}

// The entries point into the manager's own list, so changes made by buying are seen here at once.
// at() throws when the index is outside the list.
MotorcycleContainer& MotorcycleUIScreen::Shown() const { return *motorList.at(size_t(currIdx)); }

void MotorcycleUIScreen::Step(int by) {
    int amount = int(motorList.size());
    if (amount == 0) return;
    // Adding the amount keeps the sum from going negative: with three entries, one back from 0 is
    // 2 % 3, the last.
    currIdx = (currIdx + by + amount) % amount;
    MotorUIDisplayScript::Instance()->SpawnMotor(Shown());
    RefreshUI();
}

void MotorcycleUIScreen::RefreshUI() {
    const MotorcycleContainer& motor = Shown();
    const bool isDealer = purpose == Purpose::Dealer, isReady = motor.IsReadyToUnlock();
    const MotorcycleUpgradeTier* next = motor.GetNextTierStats();
    // One that isn't owned shows the figures of the tier that buying it would give.
    const MotorcycleUpgradeTier* present = motor.IsOwned() ? motor.GetCurrTierStats() : next;
    motorName->SetStringID(motor.motorcycleNameID);
    // Levels count from 1 and tiers from 0. A tier of -1 is raised to 0, so an unowned motorcycle
    // shows level 1.
    if (present) currLevelStatContainer.SetUI(std::max(motor.currTier, 0) + 1, *present);
    const bool offersBetter = isDealer && motor.IsOwned() && next;
    nextLevel->SetActive(offersBetter);
    // One for the next tier and one for counting from 1: at tier 0 the offer reads level 2.
    if (offersBetter) nextLevelStatContainer.SetUI(motor.currTier + 2, *next);

    iconLockedIndicator->SetActive(!motor.IsOwned());
    lockedDescText->object()->SetActive(!motor.IsOwned() && !isReady);
    if (!motor.IsOwned() && !isReady) lockedDescText->SetStringID(motor.lockedDescStringID);
    // A null price means there is nothing to offer. The price is passed by pointer for that
    // reason.
    unlock.Show(isDealer && !motor.IsOwned() && isReady && next ? &next->price : nullptr);
    upgrade.Show(offersBetter ? &next->price : nullptr);
    upgrade.maxLevelIndicator->SetActive(isDealer && motor.IsOwned() && !next);

    const bool isOut = MotorcycleManager::Instance()->IsMotorSpawned(motor);
    equipBtn->SetActive(motor.IsOwned() && purpose != Purpose::Race);
    equippedIndicator->SetActive(isOut && purpose != Purpose::Race);
    raceBtn->SetActive(purpose == Purpose::Race);
}

void MotorcycleUIScreen::Ask(const char* question, const ItemPrice& price, bool (*buy)(const std::string&)) {
    // The id is copied, so the answer concerns the motorcycle that was asked about, even if
    // another is shown by then.
    std::string motor = Shown().motorcycleNameID;
    UpgradeOffer::Ask("ui-motor-dealer", question, LanguageLibraryManager::GetText(motor), price,
                      [self = Ref<MotorcycleUIScreen>(this), motor, buy] {
                          // A refused purchase changes nothing, so only success redraws the
                          // screen.
                          if (buy(motor)) self->RefreshUI();
                      });
}

void MotorcycleUIScreen::OnClickUnlockBtn() {
    // Needs a next tier; RefreshUI gives the offer a price only when there is one.
    Ask("ui-motor-popup-buy-desc", Shown().GetNextTierStats()->price,
        [](const std::string& motor) { return MotorcycleManager::Instance()->UnlockMotor(motor, false); });
}

void MotorcycleUIScreen::OnClickUpgradeBtn() {
    // The same need for a next tier holds here, and offersBetter covers it.
    Ask("ui-motor-popup-upgrade-desc", Shown().GetNextTierStats()->price,
        [](const std::string& motor) { return MotorcycleManager::Instance()->UpgradeMotor(motor); });
}

void MotorcycleUIScreen::OnClickEquipBtn() {
    // No custom place is given, so the garage puts it at home and the dealer's screen before the
    // dealer's.
    MotorcycleManager::Instance()->SpawnMotor(Shown().motorcycleNameID, purpose == Purpose::Garage, {},
                                              [self = Ref<MotorcycleUIScreen>(this)] {
                                                  // Loading may outlast the screen, so it is redrawn
                                                  // only if it still exists and is open.
                                                  if (self && self->object()->IsActive()) self->RefreshUI();
                                              });
}

void MotorcycleUIScreen::OnClickRaceSelectBtn() {
    // Copied before closing, so the race doesn't depend on what the screen still holds afterwards.
    const std::string motor = Shown().motorcycleNameID;
    CloseUI();
    MinigameRacingSceneInstance::Instance()->StartRace(motor);
}
