/*
 * Walks through the bindings of each input action and resets them one by one.
 */
#include "player/controller/ResetBind.h"

#include "engine/input/Input.h"

DESCRIBE(ResetBind) {
    OPERATIONS(ResetAllBinds);
}

void ResetBind::ResetAllBinds() {
    for (InputAction* action : Input::Actions()) {
        for (int i = 0; i < int(action->Bindings().size()); ++i) action->ResetBinding(i);
    }
}
