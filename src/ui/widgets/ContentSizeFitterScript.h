#pragma once

#include "engine/ui/Layouts.h"

using namespace engine;

/// Lets data and screens ask for a layout that fits its new content at once.
class ContentSizeFitterScript : public Component {
    COMPONENT(ContentSizeFitterScript, Component);

  public:
    void RefreshContentFitters();  ///< its own object is as high as its content from now on
    /// That one and all below; nothing for one that is absent or hidden.
    void RefreshContentFitter(Ref<Rect> transform);
};
