// One page of the paged window.
#pragma once

#include "core/language/SubstituteText.h"
#include "core/language/TextKey.h"
#include "engine/Asset.h"
#include "engine/ui/Sprite.h"

ENUM(PopUpWindowTypeEnum, Notice = 0, Alert = 1, Success = 2, Tutorial = 3);
ENUM(PopUpWindowPageType, TextOnly = 0, ImageOnly = 1, TextandImage = 2);

struct PopUpWindowContent {
    RECORD(PopUpWindowContent);
    PopUpWindowPageType pageType = PopUpWindowPageType::TextOnly;
    TextKey contentStringID;
    std::vector<SubstituteText> contentSubText;
    engine::Asset<engine::Sprite> image;
    std::string spritePath;  ///< in place of `image`
};

/// The same message for two kinds of device. The phone's is the one in use.
struct PopUpWindowContentPerPlatform {
    RECORD(PopUpWindowContentPerPlatform);
    bool allPagesNeedToBeSeenToClose = false;
    std::vector<PopUpWindowContent> pcPopUpContent;
    std::vector<PopUpWindowContent> mobilePopUpContent;
    const std::vector<PopUpWindowContent>& PopUpContent() const { return mobilePopUpContent; }
};
