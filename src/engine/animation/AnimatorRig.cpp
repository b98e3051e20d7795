/*
 * Mixes clips into poses, layer by layer, and writes the result to objects and component fields. A
 * pass runs in a fixed order: Begin, then for each layer some calls of Add and one EndLayer, then
 * Write. Add sums weighted samples, EndLayer lays that sum over the layers before and empties it,
 * and Write puts the outcome on top of the rest pose. Poses of parts are kept as changes of the
 * rest pose, so "no change" is the neutral value throughout. Names in a clip are looked up once,
 * in Bind, and remembered by the clip's address.
 */
#include "engine/animation/AnimatorRig.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/Log.h"
#include "engine/animation/ClipSamples.h"
#include "engine/render/Palette.h"

namespace engine {

AnimatorRig::AnimatorRig(Object* root) : root_(root) { AddPart(root, -1); }

// Puts a part into the list before its children, which MaskOf relies on. The index is passed on as
// a number because the list may move in memory while it grows.
void AnimatorRig::AddPart(Object* object, int parent) {
    Part part;
    part.object = object;
    part.parent = parent;
    part.restPosition = object->LocalPosition();
    part.restRotation = object->LocalRotation();
    part.restScale = object->LocalScale();
    int index = int(parts_.size());
    parts_.push_back(part);
    for (Object* child : object->Children()) AddPart(child, index);
}

// An empty path is the root, which the constructor put at index 0. This can add parts, so
// references into parts_ must not be held across a call.
int AnimatorRig::FindPart(const std::string& path) {
    if (path.empty()) return 0;
    Ref<Object> found = root_->Find(path);
    if (!found) found = root_->FindDeep(path);
    if (!found) return -1;
    for (size_t i = 0; i < parts_.size(); ++i) {
        if (parts_[i].object == found) return int(i);
    }
    // It came later: a thing put into a hand.
    int parent = -1;
    for (size_t i = 0; i < parts_.size(); ++i) {
        if (parts_[i].object == found->Parent()) parent = int(i);
    }
    int index = int(parts_.size());
    // Takes the object's present pose as its rest pose and brings its children along. If its
    // parent is no known part, parent stays -1 and it inherits no mask.
    AddPart(found.Get(), parent);
    return index;
}

// Clips that drive the same field of the same part share one entry, which is what lets them blend.
// A field that can't be driven gets an entry as well, of kind Missing, so the index is valid in
// any case and the error is logged once.
int AnimatorRig::FindField(const FieldCurve& curve, const std::string& clip) {
    Field field;
    field.name = curve.part + "|" + curve.field;
    for (size_t i = 0; i < fields_.size(); ++i) {
        if (fields_[i].name == field.name) return int(i);
    }
    auto missing = [&](const char* what) {
        log::Error("{}: clip {} drives {} of \"{}\", but {}", root_->PathName(), clip, curve.field, curve.part, what);
    };
    int part = FindPart(curve.part);
    if (part < 0) {
        missing("there is no such part");
    } else if (curve.field == "active") {
        field.owner = static_cast<Thing*>(parts_[size_t(part)].object.Get());
        field.kind = Field::Kind::Active;
    } else {
        // "Component.field" or "Component.field.index"
        size_t dot = curve.field.find('.'), second = curve.field.find('.', dot + 1);
        const TypeInfo* type = TypeInfo::Find(curve.field.substr(0, dot));
        Ref<Component> component = type ? parts_[size_t(part)].object->GetComponent(*type) : nullptr;
        const FieldInfo* info = component && dot != curve.field.npos
                                    ? component->GetType().FindField(curve.field.substr(dot + 1, second - dot - 1))
                                    : nullptr;
        if (!info) {
            missing("it has no such field");
        } else {
            field.owner = static_cast<Thing*>(component.Get());
            field.address = info->address(component.Get());
            using Kind = Field::Kind;
            if (second != curve.field.npos && info->type == &ValueTypeOf<std::vector<float>>()) {
                auto& list = *static_cast<std::vector<float>*>(field.address);
                // Starts out of range, because from_chars leaves it alone when there is no number
                // to read; the field then stays Missing.
                size_t index = list.size();
                std::from_chars(curve.field.data() + second + 1, curve.field.data() + curve.field.size(), index);
                if (index < list.size()) {
                    field.kind = Kind::Float;
                    field.index = int(index);
                }
            } else if (info->type == &ValueTypeOf<float>()) {
                field.kind = Kind::Float;
            } else if (info->type == &ValueTypeOf<bool>()) {
                field.kind = Kind::Flag;
            } else if (info->type == &ValueTypeOf<int>()) {
                field.kind = Kind::Int;
            } else if (info->type == &ValueTypeOf<Vec2>()) {
                field.kind = Kind::Vector2;
            } else if (info->type == &ValueTypeOf<Vec3>()) {
                field.kind = Kind::Vector3;
            } else if (info->type == &ValueTypeOf<Vec4>() || info->type == &ValueTypeOf<Color>() ||
                       info->type == &ValueTypeOf<Paint>()) {
                field.kind = Kind::Vector4;
            }
            if (field.kind == Kind::Missing) missing("clips can't drive a field of its kind");
        }
    }
    fields_.push_back(field);
    return int(fields_.size()) - 1;
}

// The reference stays good while other clips are added, since an unordered_map does not move its
// elements.
const AnimatorRig::Bound& AnimatorRig::Bind(const std::shared_ptr<AnimationClip>& clip) {
    auto [found, isNew] = bound_.try_emplace(clip.get());
    if (!isNew) return found->second;
    found->second.clip = clip;
    for (const auto& part : clip->GetSamples().parts) {
        int index = FindPart(part.path);
        if (index < 0) log::Error("{}: clip {} moves \"{}\", which is not there", root_->PathName(), clip->path, part.path);
        // A part that was not found is kept as -1, so that this list runs parallel to the clip's
        // sampled parts.
        found->second.parts.push_back(index);
    }
    for (const FieldCurve& field : clip->fields) {
        // Add reads this list with the index of the sampled fields, so both must leave out the
        // same curves.
        if (!field.keys.empty()) found->second.fields.push_back(FindField(field, clip->path));
    }
    return found->second;
}

// Remembers the result by the address of the mask, not by its content, so a mask must stay where
// it is until ForgetMasks. A changed number of parts makes it work the mask out again.
const std::vector<bool>& AnimatorRig::MaskOf(const std::vector<std::string>& mask) {
    std::vector<bool>& covered = masks_[&mask];
    if (covered.size() == parts_.size()) return covered;
    covered.assign(parts_.size(), false);
    for (const std::string& path : mask) {
        if (int index = FindPart(path); index >= 0) {
            // FindPart may just have added parts, which puts the index past the old end.
            covered.resize(parts_.size());
            covered[size_t(index)] = true;
        }
    }
    // Parents come before their children.
    for (size_t i = 0; i < parts_.size(); ++i) {
        // One pass is enough to cover whole branches: a parent has its final value by the time its
        // children ask for it.
        if (parts_[i].parent >= 0 && covered[size_t(parts_[i].parent)]) covered[i] = true;
    }
    return covered;
}

// Resets parts only. Fields have no rest value to return to; EndLayer handles the first layer that
// drives one.
void AnimatorRig::Begin() {
    for (Part& part : parts_) {
        part.rotation = Quat(1, 0, 0, 0);
        part.position = Vec3(0);
        part.scale = Vec3(1);
    }
}

void AnimatorRig::Add(const std::shared_ptr<AnimationClip>& clip, float seconds, float weight) {
    if (weight <= 0) return;
    const ClipSamples& samples = clip->GetSamples();
    // Binding can make parts_ and fields_ grow, so it comes before the references taken into them
    // below.
    const Bound& bound = Bind(clip);
    ClipSamples::Place place = samples.At(seconds);
    for (size_t i = 0; i < samples.parts.size(); ++i) {
        if (bound.parts[i] < 0) continue;
        Part& part = parts_[size_t(bound.parts[i])];
        const ClipSamples::Part& from = samples.parts[i];
        // These flags are not cleared again. A part that was once driven is thus written on each
        // later pass and goes back to its rest pose when no clip moves it any more.
        part.turns |= !from.rotation.empty();
        part.moves |= !from.position.empty();
        part.scales |= !from.scale.empty();
        part.addedWeight += weight;
        // A missing curve counts as no change with full weight, so such a clip pulls the blend
        // towards the rest pose.
        Quat rotation = from.rotation.empty() ? Quat(1, 0, 0, 0) : ClipSamples::Blend(from.rotation, place);
        // q and -q are the same rotation, but summed they cancel out. Turning the sign where the
        // dot product is negative keeps the sum on one side.
        part.addedRotation += rotation * (glm::dot(rotation, part.addedRotation) < 0 ? -weight : weight);
        part.addedPosition += (from.position.empty() ? Vec3(0) : ClipSamples::Blend(from.position, place)) * weight;
        part.addedScale += (from.scale.empty() ? Vec3(1) : ClipSamples::Blend(from.scale, place)) * weight;
    }
    for (size_t i = 0; i < samples.fields.size(); ++i) {
        Field& field = fields_[size_t(bound.fields[i])];
        if (!field.Jumps()) {
            field.added += ClipSamples::Blend(samples.fields[i].smooth, place) * weight;
        } else if (weight > field.strongest) {
            // The share reaches 1 only at the clip's end: with 10 intervals the place is index 9,
            // share 1, and sample 10 is the one to take.
            field.added = samples.fields[i].jumping[place.index + (place.share >= 1 ? 1 : 0)];
            field.strongest = weight;
        }
        field.addedWeight += weight;
    }
}

void AnimatorRig::EndLayer(float weight, const std::vector<std::string>& mask) {
    const std::vector<bool>* covered = mask.empty() ? nullptr : &MaskOf(mask);
    for (size_t i = 0; i < parts_.size(); ++i) {
        Part& part = parts_[i];
        if (part.addedWeight <= 0) continue;
        if (!covered || (*covered)[i]) {
            // A layer whose clips don't add up to 1 lets the layers below show through: clips of
            // 0.5 and 0.25 in a layer of weight 0.5 give a share of 0.375. The sums are divided by
            // their own weight, so they are true averages.
            float share = std::min(1.f, part.addedWeight * weight);
            Quat target = part.addedRotation;
            float length = glm::length(target);
            // Rotations that cancel each other leave almost no length to divide by; the part then
            // counts as not turned.
            target = length > 1e-4f ? target / length : Quat(1, 0, 0, 0);
            // Takes the shorter way round from the pose below.
            if (glm::dot(target, part.rotation) < 0) target = -target;
            part.rotation = glm::normalize(part.rotation * (1 - share) + target * share);
            part.position = glm::mix(part.position, part.addedPosition / part.addedWeight, share);
            part.scale = glm::mix(part.scale, part.addedScale / part.addedWeight, share);
        }
        // Cleared for parts outside the mask too, or their sums would leak into the next layer.
        part.addedRotation = Quat(0, 0, 0, 0);
        part.addedPosition = part.addedScale = Vec3(0);
        part.addedWeight = 0;
    }
    for (Field& field : fields_) {
        if (field.addedWeight <= 0) continue;
        // The first layer to drive a field in this pass sets it whole, whatever its weight,
        // because value still holds something from an earlier pass. Masks have no say over fields.
        float share = field.driven ? std::min(1.f, field.addedWeight * weight) : 1;
        if (weight <= 0) {
            // An unseen layer drives nothing.
        } else if (field.Jumps()) {
            // A value that jumps is taken over once the layer has at least half the say.
            if (share >= 0.5f) field.value = field.added;
        } else {
            field.value = glm::mix(field.value, field.added / field.addedWeight, share);
        }
        field.driven |= weight > 0;
        field.added = Vec4(0);
        field.addedWeight = field.strongest = 0;
    }
}

void AnimatorRig::Write() {
    for (Part& part : parts_) {
        Object* object = part.turns || part.moves || part.scales ? part.object.Get() : nullptr;
        if (!object) continue;
        // The change is multiplied on the right, so it turns about the axes of the rest pose,
        // while the position is added in the parent's space.
        if (part.turns) object->SetLocalRotation(part.restRotation * part.rotation);
        if (part.moves) object->SetLocalPosition(part.restPosition + part.position);
        if (part.scales) object->SetLocalScale(part.restScale * part.scale);
    }
    for (Field& field : fields_) {
        if (!field.driven) continue;
        // The next pass starts afresh: a field that no layer drives then keeps the value written
        // last.
        field.driven = false;
        // The address points into the owner, so it is of use only while the owner exists.
        if (!field.owner) continue;
        const Vec4& v = field.value;
        switch (field.kind) {
            case Field::Kind::Missing: break;
            case Field::Kind::Active: {
                auto* object = static_cast<Object*>(field.owner.Get());
                // SetActive is called only on a real change, not on each pass.
                if (object->IsActiveSelf() != (v.x > 0.5f)) object->SetActive(v.x > 0.5f);
                break;
            }
            case Field::Kind::Flag: *static_cast<bool*>(field.address) = v.x > 0.5f; break;
            case Field::Kind::Int: *static_cast<int*>(field.address) = int(std::lround(v.x)); break;
            case Field::Kind::Float:
                // The list may have shrunk since the field was bound, so the index is checked on
                // each write.
                if (field.index < 0) {
                    *static_cast<float*>(field.address) = v.x;
                } else if (auto& list = *static_cast<std::vector<float>*>(field.address); size_t(field.index) < list.size()) {
                    list[size_t(field.index)] = v.x;
                }
                break;
            case Field::Kind::Vector2: *static_cast<Vec2*>(field.address) = Vec2(v); break;
            case Field::Kind::Vector3: *static_cast<Vec3*>(field.address) = Vec3(v); break;
            case Field::Kind::Vector4: *static_cast<Vec4*>(field.address) = v; break;
        }
    }
}

}  // namespace engine
