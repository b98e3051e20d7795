/*
 * Turns three sliders into an RGB colour and back. Moving a slider recolours the sample, while
 * SetColor places the sliders quietly and shows the given colour itself.
 */
#include "ui/widgets/ColorPicker.h"

#include <algorithm>
#include <cmath>

DESCRIBE(ColorPicker) { FIELDS(hue, saturation, brightness, shown); }

void ColorPicker::OnCreated() {
    // Added before Show, which must read the other two sliders after ChooseTone may have raised
    // them.
    hue->onChanged.Add(this, &ColorPicker::ChooseTone);
    for (const Ref<Slider>& slider : {hue, saturation, brightness}) slider->onChanged.Add(this, &ColorPicker::Show);
}

/// Black and white have no tone: one that is chosen then comes at full strength.
void ColorPicker::ChooseTone(float) {
    if (saturation->value > 0 && brightness->value > 0) return;
    for (const Ref<Slider>& slider : {saturation, brightness}) slider->SetValueQuietly(1);
}

Color ColorPicker::GetColor() const {
    // share is how much of the saturation this channel loses. At hue 0 red gets tone 5 and share
    // 0, so it stays full; green and blue get tones 3 and 1, both share 1, and drop to 0 at full
    // saturation.
    auto channel = [&](float shift) {
        float tone = std::fmod(hue->value * 6 + shift, 6.f);
        float share = std::clamp(std::min(tone, 4 - tone), 0.f, 1.f);
        return brightness->value * (1 - saturation->value * share);
    };
    return {channel(5), channel(3), channel(1), 1};
}

void ColorPicker::SetColor(Color color) {
    float most = std::max({color.r, color.g, color.b}), range = most - std::min({color.r, color.g, color.b});
    if (range > 0) {  // grey has no tone: the old one stays
        // Red lies at 0, green at 2, blue at 4 on a circle of 6. Magenta (1, 0, 1) gives -1, which
        // becomes 5 and sets the slider to 5/6.
        float tone = most == color.r ? (color.g - color.b) / range : most == color.g ? 2 + (color.b - color.r) / range
                                                                                    : 4 + (color.r - color.g) / range;
        hue->SetValueQuietly((tone < 0 ? tone + 6 : tone) / 6);
    }
    saturation->SetValueQuietly(most > 0 ? range / most : 0);
    brightness->SetValueQuietly(most);
    shown->SetColor(color);
}
