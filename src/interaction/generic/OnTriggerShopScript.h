#pragma once

#include "interaction/TriggerEventBaseClass.h"
#include "items/StoreData.h"
#include "ui/OneTimePopUpTypeEnum.h"

/// Opens a loot-box shop, after its explanation when the player is here for the first time.
class OnTriggerShopScript : public TriggerEventBaseClass {
    COMPONENT(OnTriggerShopScript, TriggerEventBaseClass);

  public:
    Asset<StoreData> storeData;
    bool showOneTimePopup = false;
    OneTimePopUpTypeEnum oneTimePopupTypeEnum = OneTimePopUpTypeEnum::Fishing;

    void Execute() override;
};
