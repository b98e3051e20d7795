/*
 * Passes the rebinds between Input and Preferences as one string, saved and loaded under the same
 * key.
 */
#include "player/controller/RebindSaveLoad.h"

#include "engine/Preferences.h"
#include "engine/input/Input.h"

static constexpr const char* kKey = "rebinds";

DESCRIBE(RebindSaveLoad) {}

void RebindSaveLoad::OnLoadBindings() {
    Input::LoadRebinds(Preferences::GetString(kKey));
}

void RebindSaveLoad::OnSaveBindings() {
    Preferences::SetString(kKey, Input::SaveRebinds());
}
