#pragma once

#include "engine/ui/Image.h"
#include "engine/World.h"

class UITextLanguage;
struct PopUpWindowContent;
using namespace engine;

/// Shows one page of the paged window.
class PopUpWindowPageScript : public Component {
    COMPONENT(PopUpWindowPageScript, Component);

  public:
    std::vector<Ref<Object>> panels;  ///< one for each PopUpWindowPageType
    std::vector<Ref<UITextLanguage>> texts;
    std::vector<Ref<Image>> images;

    void SetUI(const PopUpWindowContent& content);
};
