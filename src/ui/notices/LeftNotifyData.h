// One notice at the left of the screen, as it waits to be shown.
#pragma once

#include "ui/notices/PermanentNotifyData.h"

struct LeftNotifyData {
    PermanentNotifyID id = PermanentNotifyID::Undefined;  ///< Undefined for a free text
    std::string textID;         ///< a text key, or the text itself
    std::string subTextID;      ///< the key of what stands for "{{item}}" in the text
    std::string subTextString;  ///< or that text itself
    bool useStringID = true;
    PopUpType type = PopUpType::Default;
    Asset<Sprite> icon;
    float lifetime = 0;  ///< real seconds; 0: stays until it is withdrawn
};
