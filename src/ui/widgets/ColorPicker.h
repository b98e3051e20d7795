#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"

using namespace engine;

/// A colour by its tone, its strength and its brightness.
class ColorPicker : public Component {
    COMPONENT(ColorPicker, Component);

  public:
    Ref<Slider> hue, saturation, brightness;  ///< each from 0 to 1
    Ref<Image> shown;

    Color GetColor() const;
    void SetColor(Color color);

  protected:
    void OnCreated() override;

  private:
    void ChooseTone(float);
    void Show(float) { shown->SetColor(GetColor()); }
};
