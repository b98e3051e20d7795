// A question before something that can't be undone.
//
//     "AsksFirst": {"question": "popup-leave", "onYes": [...]}, "Button": {"onClick": [{"do": "AsksFirst.Ask"}]}
#pragma once

#include "core/language/TextKey.h"
#include "engine/World.h"

using namespace engine;

class AsksFirst : public Component {
    COMPONENT(AsksFirst, Component);

  public:
    TextKey question;
    Event<> onYes;

    void Ask();
};
