/*
 * Colours material slots in three ways: with one colour that is drawn or given, with that of
 * another component, or with a set that has one colour for each slot. A randomizer leaves its
 * choice in _colorToApply, where a follower reads it after a short wait, as its own OnStarted may
 * come first.
 */
#include "characters/looks/MeshColorRandomizer.h"

#include "characters/looks/RandomColorManager.h"
#include "core/CoreExtension.h"
#include "engine/Tween.h"
#include "engine/render/ModelRenderer.h"

DESCRIBE(MeshColorRandomizer) { FIELDS(type, customColors, _colorToApply); }
DESCRIBE(MeshColorFollower) { FIELDS(colorRandomizers); }
DESCRIBE(ColorPaket) { FIELDS(colors); }
DESCRIBE(MeshColorRandomizerPaketan) { FIELDS(paketColors); }

void MeshColorRandomizer::OnStarted() {
    // A colour that was given before the start is kept, since only white leads to a draw.
    if (type != ColorType::Custom && _colorToApply == Color(1, 1, 1, 1) && RandomColorManager::HasInstance()) {
        const RandomColorManager& town = *RandomColorManager::Instance();
        _colorToApply = type == ColorType::Skin ? town.GetRandomSkinColor() : town.GetRandomHairColor();
    }
    SetColor();
}

void MeshColorRandomizer::SetColor() {
    // Custom draws anew at each call, while skin and hair repaint what they have.
    if (type == ColorType::Custom && !customColors.empty()) _colorToApply = CoreExtension::GetRandomItem(customColors);
    ColorSlots(_colorToApply);
}

void MeshColorFollower::SetFollowColor() {
    constexpr float kLater = 0.05f;  // seconds
    Tween::Later(Ref<Object>(object()), kLater, [this] { SetColor(); });
}

void MeshColorFollower::SetColor() {
    for (const Ref<MeshColorRandomizer>& one : colorRandomizers) {
        if (one && one->object()->IsActiveSelf()) return ColorSlots(one->ColorToApply(), false);
    }
}

void MeshColorRandomizerPaketan::SetColors() {
    if (paketColors.empty()) return;
    colorsToApply = CoreExtension::GetRandomItem(paketColors).colors;
    for (const Ref<ModelRenderer>& renderer : Renderers(false)) {
        // The shorter list decides: with three slots and two colours, the third slot stays as it
        // is.
        for (size_t i = 0; i < std::min(materialIndex.size(), colorsToApply.size()); ++i) {
            renderer->SetSlotColor(materialIndex[i], colorsToApply[i]);
        }
    }
}
