#pragma once

#include "engine/ui/Image.h"

using namespace engine;

/// Lets events colour an image.
class ImageChangeColor : public Component {
    COMPONENT(ImageChangeColor, Component);

  public:
    Ref<engine::Image> _image;  ///< the one on its object when unset

    /// RGB, RGBA, RRGGBB or RRGGBBAA without "#"; others change nothing.
    void SetColor(std::string hexacode);
    void SetAlpha(float val);

  private:
    Ref<engine::Image> Image();
};
