#include "player/controller/RebindSaveLoad.h"

#include "engine/Preferences.h"
#include "engine/input/Input.h"

static constexpr const char* kKey = "rebinds";

DESCRIBE(RebindSaveLoad) {
    OPERATIONS(OnSaveBindings);
}

void RebindSaveLoad::OnStarted() {
    Input::LoadRebinds(Preferences::GetString(kKey));
}

void RebindSaveLoad::OnSaveBindings() {
    Preferences::SetString(kKey, Input::SaveRebinds());
}
