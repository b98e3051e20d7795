// The page of the settings where the player gives actions other keys, mouse buttons or buttons of a gamepad.
//
// A control drives one action of the list at a time: taken from another, that one gets the old control in exchange.
// Every change counts at once and is kept at once.
#pragma once

#include "engine/World.h"

using namespace engine;

class OpenClosePopUp;

/// One line: an action, or one way of an action that moves something.
struct KeyBindingLine {
    RECORD(KeyBindingLine);
    std::string text;  ///< key of the name that the player reads
    std::string action;
    Vec2 gives{1, 0};  ///< the way: see InputBinding
};

class KeyBindingsPanel : public Component {
    COMPONENT(KeyBindingsPanel, Component);

  public:
    std::vector<KeyBindingLine> lines;
    /// Copied for each line: Name, and the buttons Key and Pad with a Label each.
    Ref<Object> line;
    Ref<OpenClosePopUp> question;  ///< shown while the game waits for a control
    Ref<Object> cancelButton;      ///< within the question

    void Cancel();
    /// Shows the bindings as they are now, and keeps them.
    void Changed();

  protected:
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    struct Place {
        size_t line;
        bool gamepad;
    };
    void Ask(Place place);
    void Listen();
    void Heard(const std::string& control);
    void Change(Place place, const std::string& control);
    void ShowBindings();
    Ref<Object> ButtonOf(Place place) const;
    int BindingOf(Place place) const;  ///< -1: the action has none for this device

    std::vector<Ref<Object>> shown;  ///< one for each line
    std::optional<Place> asked;
};
