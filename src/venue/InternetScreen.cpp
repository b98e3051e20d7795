/*
 * Shows whether the venue's connection works and sells the visit of a technician while it is down.
 * The down flag comes from LanoraManager and the state of the call from the outage event, and
 * Refresh reads both again on each update, so a paid call changes the buttons without further
 * notice.
 */
#include "venue/InternetScreen.h"

#include "core/GameManager.h"
#include "core/TextFormat.h"
#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Text.h"
#include "events/EventManager.h"
#include "events/obstacles/EventObstacleInternetMati.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"

DESCRIBE(InternetScreen) {
    FIELDS(callBtn, otwBtn, statusOn, statusOff, itemPrice, priceText, openClosePopUp, infoPopup);
    OPERATIONS(CallInternetTechnician);
}

void InternetScreen::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    if (!LanoraManager::IsInScene()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    OpenClosePopUp::OpenMenu();
    priceText->text = TextFormat::CurrencyDigit(itemPrice.BuyPrice());
    Refresh();
}

static bool IsInternetDown() { return LanoraManager::HasInstance() && LanoraManager::Instance()->isInternetDown; }

/// The screen outlives the venue and its events, so it looks instead of listening.
void InternetScreen::Refresh() {
    Ref<EventObstacleInternetMati> outage = EventManager::Find<EventObstacleInternetMati>();
    // With the connection down and nobody called, callBtn shows; after the call otwBtn takes its
    // place. While the connection works callBtn stays, and pressing it leads to an explanation.
    bool isDown = IsInternetDown(), isComing = isDown && outage && outage->IsTechnicianCalled();
    statusOn->SetActive(!isDown);
    statusOff->SetActive(isDown);
    callBtn->SetActive(!isComing);
    otwBtn->SetActive(isComing);
}

void InternetScreen::CallInternetTechnician() {
    Ref<EventObstacleInternetMati> outage = EventManager::Find<EventObstacleInternetMati>();
    if (!outage || !IsInternetDown()) return Explain("internet-aman-popup");
    if (outage->IsTechnicianCalled()) return Explain("internet-teknisi-sibuk");
    // Payment is the last check, so a refused call costs nothing.
    if (!GameManager::Instance()->ReduceCurrency(itemPrice, true, true)) return;
    outage->CallTechnician();
    AudioManager::Instance()->PlaySFX("Buy");
}

void InternetScreen::Explain(const char* reasonStringID) {
    infoPopup->SetStringID(reasonStringID);
    openClosePopUp->OpenMenu();
    AudioManager::Instance()->PlaySFX("Duck Fail");
}
