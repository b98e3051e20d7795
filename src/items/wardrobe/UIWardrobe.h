// Where the player chooses a name and hands: whose they are, which kind, and the colour of the skin. Nothing changes
// until it is confirmed. A new player chooses all of it in the main menu; in the game one stays a man or a woman.
#pragma once

#include "core/language/TextKey.h"
#include "engine/ui/Image.h"
#include "engine/ui/TextField.h"
#include "ui/OpenClosePopUp.h"

class ButtonToggle;
class PlayerHandModels;
class CreateRenderTextureUtility;
class UITextLanguage;

ENUM(Gender, Male = 0, Female = 1);

struct SkinColorSelection {
    RECORD(SkinColorSelection);
    int colorID = 0;
    Ref<ButtonToggle> toggle;
};

class UIWardrobe : public OpenClosePopUp {
    COMPONENT(UIWardrobe, OpenClosePopUp);

  public:
    Ref<TextField> nameInputField;
    Ref<ButtonToggle> maleToggleButton, femaleToggleButton;
    std::vector<SkinColorSelection> skinToggleButtons;
    Ref<UITextLanguage> handTypeName;
    std::vector<TextKey> MalehandTypes, FemalehandTypes;  ///< names, in the order of the player's models
    Asset<Template> previewStand;                         ///< a camera, and a place for the hands
    Ref<RawImage> previewPicture;
    Asset<Template> player;  ///< whose hands are offered where there is no player yet
    Event<> onConfirmed;

    void OpenMenu() override;
    void CloseMenu() override;
    void CloseUI() override;

    void SetGender(int gender);
    void SetDisplaySkinColor(int colorID);
    void NextHandType() { StepHandType(1); }
    void PreviousHandType() { StepHandType(-1); }
    void ConfirmChange();

  protected:
    void OnDisabled() override;

  private:
    Ref<PlayerHandModels> Hands() const;
    void LockGender();
    const std::vector<TextKey>& HandTypes() const;
    void StepHandType(int step);
    void ShowHand();
    void ShowSkinColor();

    int _currentGender = 0, _currentHandTypeIdx = 0, _currentSkinColorIdx = 0;
    Ref<CreateRenderTextureUtility> _stand;
    Ref<Object> _currentHandModelDisplay;
};
