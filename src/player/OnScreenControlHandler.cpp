#include "player/OnScreenControlHandler.h"

#include "engine/input/Input.h"

DESCRIBE(OnScreenControlHandler) {
    FIELDS(m_ControlPath);
    OPERATIONS(SendValue);
}

void OnScreenControlHandler::SendValue(Vec2 value) {
    // "screen:Movement" drives "Movement". Without a colon, npos + 1 is 0 and the whole path is
    // used.
    Input::ScreenStick(m_ControlPath.substr(m_ControlPath.find(':') + 1), value);
}
