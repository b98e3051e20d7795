#pragma once

#include "core/language/TextKey.h"
#include "engine/World.h"

class UITextLanguage;
using namespace engine;

struct ControlLesson {
    RECORD(ControlLesson);
    std::string action, orAction;  ///< learned once the player has used one of them for a moment
    TextKey withKeys, withTouch;   ///< "{key}" is the key, or the part of the gamepad
    bool withBat = false;          ///< learned only with one in hand
    TextKey withoutBat;            ///< told as long as there is none
    float toldFor = 0;             ///< seconds, then it's left to the player; 0: until they did it
};

/// Tells a new player how to walk and to look, one thing at a time, for the device in their hands. Each is told until
/// it was done, or for its time, and all of it once in a game. Others tell in the first fight how to guard.
class ControlLessons : public Component {
    COMPONENT(ControlLessons, Component);

  public:
    std::vector<ControlLesson> lessons;
    Ref<Object> panel;
    Ref<UITextLanguage> label;
    float usedFor = 0.4f;  ///< seconds until a lesson counts as learned
    std::string marker = "ControlsLearned";  ///< in the save once all were learned
    bool onlyInFights = false;               ///< against bosses; else never in one

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void Write();
    size_t now = 0;
    float used = 0, told = 0;
    bool isOver = true;
};
