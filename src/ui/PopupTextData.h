#pragma once

#include "core/language/SubstituteText.h"
#include "engine/Asset.h"
#include "engine/render/Palette.h"
#include "engine/ui/Sprite.h"

/// A short text for one of the templates of PopupTextManager. What is left out is as the template has it.
struct PopupTextData {
    PopupTextData() = default;
    PopupTextData(std::string textID) : stringID(std::move(textID)) {}
    std::string stringID;
    std::vector<SubstituteText> listSubtituteText;
    engine::Color textColor{0, 0, 0, 0};
    engine::Asset<engine::Sprite> iconSprite;
    float durationHold = -1;  ///< seconds
    engine::Asset<engine::Sprite> backgroundSprite;
    std::string sfxPopup;
};
