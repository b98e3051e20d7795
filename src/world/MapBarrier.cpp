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
    for (int fade : std::exchange(fades, {})) Tween::Cancel(fade);
    for (int slot = 0; slot < meshRenderer->SlotCount(); ++slot) {
        Color from = meshRenderer->SlotColor(slot), to = from;
        to.a = alpha;
        fades.push_back(Tween::Value(object(), from, to, barrierFadeTime, [this, slot](Color color) {
                            if (meshRenderer) meshRenderer->SetSlotColor(slot, color);
                        }).Ease(Easing::OutCubic).Id());
    }
}

void MapBarrier::Near(const Ref<Collider>& other, bool near) {
    if (other->object()->tag != "Player" && !(other->Body() && other->Body()->object()->tag == "Player")) return;
    auto turn = [near](MapBarrier& barrier) { near ? barrier.FadeToSolid() : barrier.FadeToTransparant(); };
    turn(*this);
    for (const Ref<MapBarrier>& linked : otherBarrrier) {
        if (linked) turn(*linked);
    }
}
