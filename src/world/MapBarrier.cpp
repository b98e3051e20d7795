/*
 * Fades a wall in while the player is inside its collider and out afterwards, together with the
 * walls linked to it. OnUpdate polls the collider, SetNear passes on changes only, and Show keeps
 * the count that decides the fade.
 */
#include "world/MapBarrier.h"

#include "engine/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/ModelRenderer.h"

DESCRIBE(MapBarrier) {
    FIELDS(barrierFadeTime, solidAlpha, meshRenderer, otherBarrrier);
    OPERATIONS(FadeToTransparant, FadeToSolid);
}

void MapBarrier::Fade(float alpha) {
    if (!meshRenderer) return;
    // Otherwise an old fade and the new one would both write the same slots.
    for (int fade : std::exchange(fades, {})) Tween::Cancel(fade);
    for (int slot = 0; slot < meshRenderer->SlotCount(); ++slot) {
        // Starting from the present colour lets a fade turn round halfway without a jump.
        Color from = meshRenderer->SlotColor(slot), to = from;
        to.a = alpha;
        fades.push_back(Tween::Value(object(), from, to, barrierFadeTime, [this, slot](Color color) {
                            if (meshRenderer) meshRenderer->SetSlotColor(slot, color);
                        }).Ease(Easing::OutCubic).Id());
    }
}

static bool IsPlayer(const Ref<Collider>& part) {
    Ref<RigidBody> body = part->Body();
    return part->object()->tag == "Player" || (body && body->object()->tag == "Player");
}

void MapBarrier::OnUpdate() { SetNear(std::ranges::any_of(Get<Collider>()->Inside(), IsPlayer)); }

void MapBarrier::SetNear(bool isNear) {
    // Each +1 in Show is thus matched by one -1, however many frames the player stays.
    if (isNear == std::exchange(isPlayerNear, isNear)) return;
    Show(isNear);
    for (const Ref<MapBarrier>& linked : otherBarrrier) {
        if (linked) linked->Show(isNear);
    }
}

/// In a corner two show each other: who leaves one of them still stands before the other.
void MapBarrier::Show(bool shows) {
    shownBy += shows ? 1 : -1;
    shownBy > 0 ? FadeToSolid() : FadeToTransparant();
}
