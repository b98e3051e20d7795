// A situation that lasts, and how the player is told of it.
#pragma once

#include "core/language/TextKey.h"
#include "engine/Describe.h"
#include "engine/ui/Sprite.h"

using namespace engine;

ENUM(PermanentNotifyID, Undefined = 0, NotifyBlackOut = 1, NotifyInternetDown = 2, NotifyPocong = 3,
     NotifyItemArrived = 4, NotifyCustomerPaying = 5, NotifyKebakaran = 6, NotifyGameShopShelfEmtpy = 7,
     NotifyBankFull = 8, NotifyBankUncharged = 9);
// LeftNotifierEntry tells only PermanentWarning apart, by its background; the other two look the
// same there.
ENUM(PopUpType, Default = 0, PermanentNormal = 1, PermanentWarning = 2);

// ObtainLeftNotifierScript::Data returns the first record with a matching notifyID, so a second
// one for the same situation has no effect.
struct PermanentNotifyData {
    RECORD(PermanentNotifyData);
    PermanentNotifyID notifyID = PermanentNotifyID::Undefined;
    PopUpType type = PopUpType::PermanentNormal;
    TextKey notifyStringID;
    Asset<Sprite> notifyIcon;
};
