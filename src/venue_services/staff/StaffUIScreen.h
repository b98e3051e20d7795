// Who works in the venue and how long they are paid for. A program of the operator's screen.
#pragma once

#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class LanoraStaffBaseClass;
class UITextLanguage;
struct StaffContainer;

/// One of them, with the button that pays for more time.
class StaffUIGrid : public Component {
    COMPONENT(StaffUIGrid, Component);

  public:
    Ref<Image> iconImage;
    Ref<UITextLanguage> nameText, descText;
    Ref<Text> durText;   ///< "20:34/120:00"
    Ref<Image> durFill;  ///< the filled part of a bar
    Ref<Text> payBtnText;
    Ref<Object> hiredPanel, lockedPanel;  ///< one of them shows
    Ref<UITextLanguage> lockedText;

    void RefreshUI(const StaffContainer& container);
    void OnClickPay();
    /// Together with everybody else.
    void PayStaff();

  protected:
    void OnUpdate() override;

  private:
    Ref<LanoraStaffBaseClass> staff;  ///< absent for who isn't hired
};

class StaffUIScreen : public OpenClosePopUp {
    COMPONENT(StaffUIScreen, OpenClosePopUp);

  public:
    Ref<Object> scrollViewParent;  ///< holds the rows
    Asset<Template> staffGridPrefab;

    void OpenMenu() override;
    void CloseUI() override { CloseMenu(); }
    void PayAllEmployee();
};
