/*
 * Holds the pages and window type of a readable sign, with content kept per platform and Notice as
 * the default type.
 */
#pragma once

#include "interaction/TriggerEventBaseClass.h"
#include "ui/PopUpWindowContent.h"

/// A sign to read.
class OnTriggerInteractPopUp : public TriggerEventBaseClass {
    COMPONENT(OnTriggerInteractPopUp, TriggerEventBaseClass);

  public:
    PopUpWindowContentPerPlatform popUpContent;
    PopUpWindowTypeEnum popupType = PopUpWindowTypeEnum::Notice;

    void Execute() override;
};
