#include "player/controller/ResetBind.h"

#include "engine/input/Input.h"

DESCRIBE(ResetBind) {
    FIELDS(binds);
    OPERATIONS(ResetAllBinds);
}

void ResetBind::ResetAllBinds() {
    for (InputAction* action : Input::Actions()) {
        if (!binds.empty() && std::ranges::find(binds, action->Name()) == binds.end()) continue;
        for (int i = 0; i < int(action->Bindings().size()); ++i) action->ResetBinding(i);
    }
}
