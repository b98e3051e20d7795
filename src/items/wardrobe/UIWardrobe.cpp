/*
 * Lets the player try out a name, gender, hand kind and skin colour on a preview model. OpenMenu
 * copies the saved values into working members, prepares the preview stand and calls the setters,
 * which lead to ShowHand and ShowSkinColor. The model arrives through a callback that replaces the
 * one on display and colours it. ConfirmChange writes the working values back. Whether a
 * PlayerScript exists decides where the hands come from, whether the gender is locked and how the
 * screen closes.
 */
#include "items/wardrobe/UIWardrobe.h"

#include "core/detail/CreateRenderTextureUtility.h"
#include "core/language/UITextLanguage.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "ui/widgets/ButtonToggle.h"
#include "venue_services/PlayerHandChangeSystem.h"
#include "venue_services/PlayerHandSkin.h"

DESCRIBE(SkinColorSelection) { FIELDS(colorID, toggle); }
DESCRIBE(UIWardrobe) {
    FIELDS(nameInputField, maleToggleButton, femaleToggleButton, skinToggleButtons, handTypeName, MalehandTypes,
           FemalehandTypes, previewStand, previewPicture, player, onConfirmed);
    OPERATIONS(SetGender, SetDisplaySkinColor, NextHandType, PreviousHandType, ConfirmChange);
}

static constexpr const char* kNoName = "default-name";

// Without a player in the world the hands are read from the template's original, so the preview
// needs no live player.
Ref<PlayerHandModels> UIWardrobe::Hands() const {
    if (PlayerScript::HasInstance()) return PlayerScript::Instance()->playerHandChangeSystem;
    return player->original->Get<PlayerHandChangeSystem>();
}

void UIWardrobe::OpenMenu() {
    const Vec3 kOutOfSight{0, -300, 0};
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    _currentHandTypeIdx = hub->handTypeIdx;
    // A negative saved colour falls back to 1, while a saved 0 is kept.
    _currentSkinColorIdx = hub->skinColorIdx < 0 ? 1 : hub->skinColorIdx;
    nameInputField->SetTextQuietly(hub->playerName == kNoName ? "" : hub->playerName);
    // The stand is made on the first opening and reused until OnDisabled destroys it.
    if (!_stand) _stand = TheWorld().Copy(previewStand, kOutOfSight, Quat(1, 0, 0, 0))->Get<CreateRenderTextureUtility>();
    _stand->CreateRenderTexture(previewPicture);
    // Needs the stand from above, because it goes through ShowHand, which creates the model there.
    // A negative saved gender falls back to Female.
    SetGender(hub->gender < 0 ? int(Gender::Female) : hub->gender);
    SetDisplaySkinColor(_currentSkinColorIdx);
    // Must follow SetGender: it reads _currentGender to choose the button that stays visible.
    if (PlayerScript::HasInstance()) LockGender();
    OpenClosePopUp::OpenMenu();
}

void UIWardrobe::LockGender() {
    bool isMale = _currentGender == int(Gender::Male);
    maleToggleButton->object()->SetActive(isMale);
    femaleToggleButton->object()->SetActive(!isMale);
    (isMale ? maleToggleButton : femaleToggleButton)->Get<Button>()->interactable = false;
}

void UIWardrobe::CloseUI() {
    PlayerScript::HasInstance() ? OpenClosePopUp::CloseUI() : CloseMenu();
}

void UIWardrobe::CloseMenu() {
    OpenClosePopUp::CloseMenu();
    OfflineDataManager::Instance()->SaveAllData();
}

void UIWardrobe::OnDisabled() {
    // The member is emptied as the stand goes, so the next OpenMenu makes a new one.
    if (_stand) TheWorld().Destroy(std::exchange(_stand, nullptr)->object());
}

const std::vector<TextKey>& UIWardrobe::HandTypes() const {
    return _currentGender == int(Gender::Male) ? MalehandTypes : FemalehandTypes;
}

// The gender also decides which list HandTypes returns, so ShowHand has to follow and bring the
// index into that list's range.
void UIWardrobe::SetGender(int gender) {
    _currentGender = gender;
    bool isMale = gender == int(Gender::Male);
    (isMale ? maleToggleButton : femaleToggleButton)->ForceToggleOn(false);
    (isMale ? femaleToggleButton : maleToggleButton)->ForceToggleOff(false);
    ShowHand();
}

void UIWardrobe::StepHandType(int step) {
    int count = int(HandTypes().size());
    // Adding count keeps the left side from going negative, as % keeps the sign. With 3 kinds, a
    // step back from 0 gives (0 - 1 + 3) % 3 = 2, and a step on from 2 gives (2 + 1 + 3) % 3 = 0.
    // The list must not be empty.
    _currentHandTypeIdx = (_currentHandTypeIdx + step + count) % count;
    ShowHand();
}

/// The save, or the other gender, may know more kinds.
void UIWardrobe::ShowHand() {
    // A saved index of 4 with three names becomes 2. The list needs at least one name, or the
    // upper bound would lie below the lower.
    _currentHandTypeIdx = std::clamp(_currentHandTypeIdx, 0, int(HandTypes().size()) - 1);
    handTypeName->SetStringID(HandTypes().at(size_t(_currentHandTypeIdx)));
    std::string model = Hands()->GetHandModel(_currentGender, _currentHandTypeIdx).Path();
    _stand->CreateModel(model, [self = Ref<UIWardrobe>(this)](Ref<Object> hand) {
        if (self->_currentHandModelDisplay) TheWorld().Destroy(self->_currentHandModelDisplay);
        self->_currentHandModelDisplay = hand;
        if (Ref<Animator> animator = hand->GetInChildren<Animator>(true)) animator->realTime = true;  // the game is paused
        // The new model has not been given the chosen colour yet; earlier calls found no model or
        // coloured the one just replaced.
        self->ShowSkinColor();
    });
}

void UIWardrobe::SetDisplaySkinColor(int colorID) {
    _currentSkinColorIdx = colorID;
    // A colorID without an entry here leaves all the toggles off.
    for (const SkinColorSelection& skin : skinToggleButtons) {
        skin.colorID == colorID ? skin.toggle->ForceToggleOn(false) : skin.toggle->ForceToggleOff(false);
    }
    ShowSkinColor();
}

void UIWardrobe::ShowSkinColor() {
    // The colour may be set before the first model is there. The callback in ShowHand comes back
    // here once it is.
    if (!_currentHandModelDisplay) return;
    Ref<PlayerHandSkin> skin = _currentHandModelDisplay->GetInChildren<PlayerHandSkin>(true);
    skin->ChangeSkinColor(FindSkinColor(Hands()->skinMaterial, _currentSkinColorIdx));
}

void UIWardrobe::ConfirmChange() {
    // Without a player, Hands() is the template's own component, so the choice goes only into the
    // save data.
    if (PlayerScript::HasInstance()) Hands()->SetHandModel(_currentGender, _currentHandTypeIdx, _currentSkinColorIdx);
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    hub->playerName = nameInputField->text;
    hub->gender = _currentGender;
    hub->handTypeIdx = _currentHandTypeIdx;
    hub->skinColorIdx = _currentSkinColorIdx;
    // Listeners already find the new values in OfflineDataManager.
    onConfirmed();
    CloseUI();  // which saves
}
