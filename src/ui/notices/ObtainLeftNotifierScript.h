// Notices at the left of the screen for situations that last: raised by the code that begins one, withdrawn by the
// code that ends it.
#pragma once

#include "core/SceneInstance.h"
#include "core/language/TextKey.h"
#include "engine/ui/Sprite.h"

ENUM(PermanentNotifyID, Undefined = 0, NotifyBlackOut = 1, NotifyInternetDown = 2, NotifyPocong = 3,
     NotifyItemArrived = 4, NotifyCustomerPaying = 5, NotifyKebakaran = 6, NotifyGameShopShelfEmtpy = 7);
ENUM(PopUpType, Default = 0, PermanentNormal = 1, PermanentWarning = 2);

struct PermanentNotifyData {
    RECORD(PermanentNotifyData);
    PermanentNotifyID notifyID = PermanentNotifyID::Undefined;
    PopUpType type = PopUpType::PermanentNormal;
    TextKey notifyStringID;
    Asset<Sprite> notifyIcon;
};

class ObtainLeftNotifierScript : public SceneInstance<ObtainLeftNotifierScript> {
    COMPONENT(ObtainLeftNotifierScript, SceneInstance);

  public:
    std::vector<PermanentNotifyData> permanentNotifyData;  ///< one for each situation

    /// Nothing for a situation that is told already.
    void AddNotify(PermanentNotifyID id);
    void RemoveNotify(PermanentNotifyID id);
    bool IsNotifyExist(PermanentNotifyID id) const;
    void ClearAllNotify();
    /// Slides them away without withdrawing them, or back.
    void HideAllNotif(bool hide);

  private:
    std::vector<PermanentNotifyID> told;
    bool hidden = false;
};
