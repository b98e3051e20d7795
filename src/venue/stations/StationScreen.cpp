/*
 * Paints random pictures from a shared set onto a mesh's screen slots, when the set arrives and
 * again each time the timer runs out.
 */
#include "venue/stations/StationScreen.h"

#include "core/CoreExtension.h"
#include "engine/render/ModelRenderer.h"

DESCRIBE(StationScreen) {
    FIELDS(mesh, screenMatIdx, imgChangeDur);
}

void StationScreen::Show(const ScreenImages& images) {
    wallpapers = images;
    ShowAny();
}

void StationScreen::Update() {
    // A single picture has nothing to change to.
    if (wallpapers.size() < 2) return;
    timer += Time::Delta();
    if (timer >= imgChangeDur) ShowAny();
}

void StationScreen::ShowAny() {
    timer = 0;
    if (!mesh || wallpapers.empty()) return;
    for (int slot : screenMatIdx) mesh->SetMaterial(slot, CoreExtension::GetRandomItem(wallpapers));
}
