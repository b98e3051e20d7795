/*
 * Moves, turns, scales and switches parts according to weights from 0 to 100, one for each morph.
 * Setting a weight only stores it; OnLateUpdate calls Apply when the weights differ from those
 * applied last. Apply works out each part anew from its remembered rest pose, so repeated calls
 * don't pile up.
 */
#include "engine/animation/MorphParts.h"

#include <algorithm>

namespace engine {

DESCRIBE(MorphChange) { FIELDS(part, position, rotation, scale, show, hide); }
DESCRIBE(Morph) { FIELDS(name, changes); }
DESCRIBE(MorphParts) {
    FIELDS(morphs, weights);
    OPERATIONS(ShowOnly);
}

void MorphParts::OnLoaded() { weights.resize(morphs.size()); }

void MorphParts::SetWeight(int index, float weight) {
    if (index < 0 || index >= int(morphs.size())) return;
    // Morphs may have been added since the last call, so the list is brought to their number
    // before it is indexed.
    weights.resize(morphs.size());
    weights[size_t(index)] = std::clamp(weight, 0.f, 100.f);
}

float MorphParts::Weight(int index) const {
    return index >= 0 && index < int(weights.size()) ? weights[size_t(index)] : 0;
}

int MorphParts::FindMorph(std::string_view name) const {
    for (size_t i = 0; i < morphs.size(); ++i) {
        if (morphs[i].name == name) return int(i);
    }
    return -1;
}

// An index that fits no morph, such as -1, sets all weights to 0.
void MorphParts::ShowOnly(int index) {
    for (int i = 0; i < int(morphs.size()); ++i) SetWeight(i, i == index ? 100.f : 0.f);
}

void MorphParts::OnLateUpdate() {
    if (weights != applied_) Apply();
}

void MorphParts::Apply() {
    weights.resize(morphs.size());
    // The rest poses are taken once, before the first change is applied. Taken later, they would
    // already contain the morphs.
    if (rests_.empty()) {
        for (const Morph& morph : morphs) {
            for (const MorphChange& change : morph.changes) {
                // A part that several changes name gets a single rest, and the loop below gathers
                // all its changes.
                auto known = std::find_if(rests_.begin(), rests_.end(), [&](const Rest& rest) { return rest.part == change.part; });
                if (!change.part || known != rests_.end()) continue;
                const Object& part = *change.part;
                rests_.push_back({change.part, part.LocalPosition(), part.LocalRotation(), part.LocalScale(), part.IsActiveSelf()});
            }
        }
    }
    for (const Rest& rest : rests_) {
        if (!rest.part) continue;
        Vec3 position = rest.position, turn(0), scale = rest.scale;
        bool switches = false, active = rest.active;
        for (size_t i = 0; i < morphs.size(); ++i) {
            float share = std::clamp(weights[i] / 100, 0.f, 1.f);
            for (const MorphChange& change : morphs[i].changes) {
                if (change.part != rest.part) continue;
                position += change.position * share;
                turn += change.rotation * share;
                // Scales multiply where positions and turns add: a scale of 2 at weight 50 gives
                // 1.5, and two such morphs 2.25.
                scale *= glm::mix(Vec3(1), change.scale, share);
                switches |= change.show || change.hide;
                // Switching can't be done by halves, so it happens from weight 50 on. Where
                // several changes disagree, the last one in order wins, and hide wins within one
                // change.
                if (share >= 0.5f && change.show) active = true;
                if (share >= 0.5f && change.hide) active = false;
            }
        }
        rest.part->SetLocalPosition(position);
        rest.part->SetLocalRotation(rest.rotation * FromEuler(turn));
        rest.part->SetLocalScale(scale);
        // A part that no change shows or hides keeps its active state, whoever sets it.
        if (switches && rest.part->IsActiveSelf() != active) rest.part->SetActive(active);
    }
    applied_ = weights;
}

}  // namespace engine
