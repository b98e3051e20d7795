// Clocks to look at.
#pragma once

#include "engine/World.h"

namespace engine {
class Text;
}
class UITextLanguage;
using namespace engine;

/// On the screen: the time, or that it is night, and the day of the week.
class TimeUI : public Component {
    COMPONENT(TimeUI, Component);

  public:
    Ref<Text> timeText;
    Ref<UITextLanguage> dayText;

  protected:
    void OnUpdate() override;
};

/// Digits in the world, which also run at night.
class TimeDisplay : public Component {
    COMPONENT(TimeDisplay, Component);

  public:
    Ref<Text> text;

  protected:
    void OnStarted() override;

  private:
    void UpdateTimeDisplay(int hour, int minute, float);
};

/// A hand that goes round once a day.
class TimeAnalogClockDisplay : public Component {
    COMPONENT(TimeAnalogClockDisplay, Component);

  public:
    Ref<Object> hourHand;
    float midnightHourHandRot = 0;  ///< degrees

  protected:
    void OnStarted() override;

  private:
    void UpdateTime(int, int, float timeOfDay);
};
