/*
 * Lets the player try a name, a colour and a sign on the venue itself, and undoes the trial when
 * the screen is switched off. Each opening fills the entries from the venue in the scene and
 * points its camera at a new picture. Two flags remember whether a name or a sign is on trial, and
 * OnDisabled puts back the saved name or the equipped sign accordingly. A name is paid for in a
 * popup, while a sign is bought straight from its entry, which changes when the venue's unlock
 * event comes back.
 */
#include "venue_services/sign/UICustomize.h"

#include "core/GameManager.h"
#include "core/TextFormat.h"
#include "core/animation/AnimationOpenClose.h"
#include "core/language/TextColors.h"
#include "core/objects/ButtonWithSound.h"
#include "core/sound/AudioManager.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "ui/widgets/ColorPicker.h"
#include "venue_services/sign/LanoraCustomizeSystem.h"
#include "venue_services/sign/LanoraSignItemEntry.h"

DESCRIBE(UICustomize) {
    FIELDS(lanoraNameInputField, lanoraNamePlaceholder, colorPicker, changePrizetag, confirmPrizeTag, signItemEntryPrefab,
           signItemRoot, popupAnims, noMoneyPopup, previewPicture, OnNameChanged);
    OPERATIONS(PreviewButton, ChangeButton, ConfirmChange, CloseConfirmationPopup);
}

void UICustomize::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    // Asked before the screen opens, because InitializeUI uses the venue without checking for it.
    if (!LanoraCustomizeSystem::IsInScene()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    OpenClosePopUp::OpenMenu();
    InitializeUI();
}

void UICustomize::CloseMenu() {
    OpenClosePopUp::CloseMenu();
    // Equipping a sign doesn't save by itself, so closing the screen is what stores it.
    OfflineDataManager::Instance()->SaveAllData();
}

void UICustomize::InitializeUI() {
    Ref<LanoraCustomizeSystem> venue = LanoraCustomizeSystem::Instance();
    ShowEntries();
    colorPicker->SetColor(venue->lanoraNameText->color);
    // An empty field stands for the saved name, which the placeholder shows.
    lanoraNameInputField->SetTextQuietly("");
    lanoraNamePlaceholder->text = OfflineDataManager::Instance()->lanoraName;
    changePrizetag->text = confirmPrizeTag->text = TextFormat::CurrencyDigit(venue->customizePrice.BuyPrice());
    if (venue->previewRTCamera) {
        constexpr int kWidth = 960, kHeight = 400;  // pixels
        std::shared_ptr<Texture> picture = Texture::CreateTarget(kWidth, kHeight);
        // The camera draws into the same texture that the picture on the screen shows. It runs
        // only until OnDisabled switches it off.
        venue->previewRTCamera->SetTarget(picture);
        previewPicture->SetTexture(picture);
        venue->SetActiveRealtimeCamera(true);
    }
}

/// The screen outlives the venue: it shows, and hears from, the one that is there now.
void UICustomize::ShowEntries() {
    Ref<LanoraCustomizeSystem> venue = LanoraCustomizeSystem::Instance();
    for (size_t i = 0; i < venue->lanoraSignList.size(); ++i) {
        // Entries are kept between openings. With 5 signs the first opening adds 5 entries; the
        // next adds none and only fills them again.
        if (i == _signItems.size()) AddEntry();
        const LanoraSignItemData& sign = *venue->lanoraSignList[i];
        _signItems[i]->InitEntry(sign, venue->IsSignUnlocked(sign.ItemID()), venue->isSignEquiped(sign.ItemID()));
    }
    // Removed before it is added, so that opening the screen again in the same venue doesn't leave
    // two subscriptions.
    venue->onSignUnlock.Remove(this, &UICustomize::OnSignUnlock);
    venue->onSignUnlock.Add(this, &UICustomize::OnSignUnlock);
}

void UICustomize::AddEntry() {
    Ref<Object> copy = TheWorld().Copy(signItemEntryPrefab->object(), signItemRoot);
    copy->SetActive(true);
    Ref<LanoraSignItemEntry> entry = copy->Get<LanoraSignItemEntry>();
    // The buttons hold the entry, not its sign. They read itemData when they are tapped, so they
    // still fit after InitEntry has given the entry another sign.
    entry->purchaseButton->onClick.Add(this, [this, entry] { PurchaseSign(entry); });
    entry->equipButton->onClick.Add(this, [this, entry] { EquipSign(entry); });
    entry->entryButton->onClick.Add(this, [this, entry] { SelectEntry(entry); });
    _signItems.push_back(entry);
}

/// However the screen was closed, the front shows again what was paid for.
void UICustomize::OnDisabled() {
    // The screen can be switched off when the venue is already gone, and then there is nothing to
    // put back.
    if (!LanoraCustomizeSystem::IsInScene()) return;
    Ref<LanoraCustomizeSystem> venue = LanoraCustomizeSystem::Instance();
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    venue->SetActiveRealtimeCamera(false);
    // The flag is cleared as it is read, so the trial is undone once. After a purchase the hub
    // holds the new name and colour, and the same call simply keeps them.
    if (std::exchange(_isPreviewingName, false)) venue->ApplyLanoraNameText(hub->lanoraName, hub->lanoraNameColor);
    if (std::exchange(_isPreviewingSign, false)) venue->ReturnToDefaultSign();
    if (auto selected = std::exchange(_currentSelectedEntry, nullptr)) selected->SetSelected(false);
}

std::string UICustomize::NewName() const {
    return lanoraNameInputField->text.empty() ? OfflineDataManager::Instance()->lanoraName : lanoraNameInputField->text;
}

std::string UICustomize::NewColor() const { return TextColors::Hex(colorPicker->GetColor()); }

void UICustomize::PreviewButton() {
    _isPreviewingName = true;
    LanoraCustomizeSystem::Instance()->ApplyLanoraNameText(NewName(), NewColor());
}

void UICustomize::ChangeButton() {
    bool hasMoney = GameManager::Instance()->moneyLp() > LanoraCustomizeSystem::Instance()->customizePrice.BuyPrice();
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // With nothing typed the name is the same by itself, so only another colour counts as a
    // change.
    bool isSame = NewName() == hub->lanoraName && NewColor() == hub->lanoraNameColor;
    if (hasMoney && isSame) return PopupTextManager::Instance()->Refuse("sign-same");
    (hasMoney ? popupAnims : noMoneyPopup)->OpenMenu();
}

void UICustomize::ConfirmChange() {
    if (popupAnims->anims.front()->IsAnimatingClose()) return;  // a second tap doesn't pay twice
    Ref<LanoraCustomizeSystem> venue = LanoraCustomizeSystem::Instance();
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Nothing is changed until the price has been taken. When that fails, the popup stays open.
    if (!GameManager::Instance()->ReduceCurrency(MoneyType::Lp, venue->customizePrice.BuyPrice(), false)) return;
    // Must come before the field is emptied below: NewName would then give the old name, and the
    // player would have paid for nothing.
    hub->lanoraName = NewName();
    hub->lanoraNameColor = NewColor();
    OnNameChanged(hub->lanoraName);
    hub->onLanguagedChanged(hub->LanguageUsed());  // every text that says it
    venue->ApplyLanoraNameText(hub->lanoraName, hub->lanoraNameColor);
    lanoraNameInputField->SetTextQuietly("");
    lanoraNamePlaceholder->text = hub->lanoraName;
    AudioManager::Instance()->PlaySFX("Buy");
    hub->SaveAllData();
    CloseConfirmationPopup();
}

void UICustomize::CloseConfirmationPopup() {
    // Serves both popups, and leaves alone the one that isn't open.
    for (const Ref<OpenClosePopUp>& popup : {popupAnims, noMoneyPopup}) {
        if (popup->object()->IsActiveSelf()) popup->CloseMenu();
    }
}

/// Paid first, so that the save that comes with the sign holds both.
void UICustomize::PurchaseSign(const Ref<LanoraSignItemEntry>& entry) {
    Ref<LanoraCustomizeSystem> venue = LanoraCustomizeSystem::Instance();
    // Asked before paying, because UnlockSign would turn down an owned sign only after the money
    // was gone.
    if (venue->IsSignUnlocked(entry->itemData->ItemID())) return;
    if (!GameManager::Instance()->ReduceCurrency(entry->itemData->ItemPrice(), false, false)) {
        AudioManager::Instance()->PlaySFX("Duck Fail");
        return noMoneyPopup->OpenMenu();
    }
    // The venue's event leads back to OnSignUnlock, which changes the entry, so nothing is set on
    // it here.
    venue->UnlockSign(entry->itemData);
    AudioManager::Instance()->PlaySFX("Buy");
}

void UICustomize::EquipSign(const Ref<LanoraSignItemEntry>& entry) {
    // The sign that is put up is no longer on trial, so closing has nothing to undo.
    _isPreviewingSign = false;
    LanoraCustomizeSystem::Instance()->EquipSign(entry->itemData->ItemID());
    for (const Ref<LanoraSignItemEntry>& other : _signItems) {
        // SetEquipItem hides the purchase button, so signs that aren't owned are passed over and
        // stay for sale.
        if (other->isOwned) other->SetEquipItem(other == entry);
    }
}

void UICustomize::SelectEntry(const Ref<LanoraSignItemEntry>& entry) {
    if (entry == _currentSelectedEntry) return;
    if (_currentSelectedEntry) _currentSelectedEntry->SetSelected(false);
    _isPreviewingSign = true;
    _currentSelectedEntry = entry;
    entry->SetSelected(true);
    // Shows the sign without equipping it, so one that isn't bought yet can be looked at too.
    LanoraCustomizeSystem::Instance()->TrySign(entry->itemData->ItemID());
}

void UICustomize::OnSignUnlock(std::string signID) {
    for (const Ref<LanoraSignItemEntry>& entry : _signItems) {
        // A bought sign isn't put up by itself: its entry now offers the equip button.
        if (entry->itemData->ItemID() == signID) entry->SetOwned(true);
    }
}
