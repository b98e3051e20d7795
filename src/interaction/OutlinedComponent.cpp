/*
 * Fades the outline in and out and listens for the HUD being hidden while the line is on.
 */
#include "interaction/OutlinedComponent.h"

#include "engine/render/Outline.h"
#include "player/PlayerScript.h"

DESCRIBE(OutlinedComponent) {
    FIELDS(outline);
}

void OutlinedComponent::OnCreated() {
    if (!outline) outline = Get<Outline>();
}

void OutlinedComponent::SetOutlineLook(Color color, float width) {
    if (!outline) return;
    outline->color = color;
    outline->width = width;
}

void OutlinedComponent::SetOutline(bool active) {
    if (!outline || !PlayerScript::HasInstance()) return;
    Ref<PlayerScript> player = PlayerScript::Instance();
    // Only showing is refused while the HUD is hidden; fading out still works.
    if (active && !player->IsF1ObjActive()) return;
    outline->FadeOutline(active);
    // Removed first, so that showing it twice doesn't leave two listeners.
    player->OnF1Toggle.Remove(this, &OutlinedComponent::F1Listener);
    if (active) player->OnF1Toggle.Add(this, &OutlinedComponent::F1Listener);
}

void OutlinedComponent::F1Listener(bool active) {
    if (!active && outline && outline->IsEnabled()) SetOutline(false);
}
