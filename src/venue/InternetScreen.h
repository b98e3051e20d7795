// The internet's window on the operator's screen: whether it works, and the button that calls a technician.
#pragma once

#include "items/ItemPrice.h"
#include "ui/OpenClosePopUp.h"

namespace engine {
class Text;
}
class UITextLanguage;

class InternetScreen : public OpenClosePopUp {
    COMPONENT(InternetScreen, OpenClosePopUp);

  public:
    Ref<Object> callBtn, otwBtn;        ///< the second while a technician is on the way
    Ref<Object> statusOn, statusOff;
    ItemPrice itemPrice;                ///< of the technician
    Ref<Text> priceText;
    Ref<OpenClosePopUp> openClosePopUp; ///< says why nobody comes
    Ref<UITextLanguage> infoPopup;

    void OpenMenu() override;
    void CloseUI() override { CloseMenu(); }
    void CallInternetTechnician();

  protected:
    void OnUpdate() override { Refresh(); }

  private:
    void Refresh();
    void Explain(const char* reasonStringID);
};
