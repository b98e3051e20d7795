// The screen on which the venue gets its name, the colour of the letters, and its sign. A picture of the front shows
// what it would look like; whatever wasn't paid for is undone when the screen closes.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/TextField.h"
#include "ui/OpenClosePopUp.h"

class ColorPicker;
class LanoraSignItemEntry;

class UICustomize : public OpenClosePopUp {
    COMPONENT(UICustomize, OpenClosePopUp);

  public:
    Ref<TextField> lanoraNameInputField;
    Ref<Text> lanoraNamePlaceholder;
    Ref<ColorPicker> colorPicker;
    Ref<Text> changePrizetag, confirmPrizeTag;
    Ref<LanoraSignItemEntry> signItemEntryPrefab;
    Ref<Object> signItemRoot;
    Ref<OpenClosePopUp> popupAnims;    ///< asks before the name is paid
    Ref<OpenClosePopUp> noMoneyPopup;
    Ref<RawImage> previewPicture;

    Event<std::string> OnNameChanged;

    /// Refused while the tutorial chapter runs.
    void OpenMenu() override;
    void CloseMenu() override;

    void PreviewButton();
    void ChangeButton();
    void ConfirmChange();
    void CloseConfirmationPopup();
    void PurchaseSign(const Ref<LanoraSignItemEntry>& entry);
    void EquipSign(const Ref<LanoraSignItemEntry>& entry);
    void SelectEntry(const Ref<LanoraSignItemEntry>& entry);

  protected:
    void OnDisabled() override;

  private:
    void InitializeUI();
    void ShowEntries();
    void AddEntry();
    void OnSignUnlock(std::string signID);
    std::string NewName() const;   ///< the old one while none is typed
    std::string NewColor() const;  ///< "#RRGGBB"

    std::vector<Ref<LanoraSignItemEntry>> _signItems;
    Ref<LanoraSignItemEntry> _currentSelectedEntry;
    bool _isPreviewingName = false, _isPreviewingSign = false;
};
