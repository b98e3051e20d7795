/*
 * Keeps the tree of objects, their place in space and the activity of their components. A change
 * to the tree or to an active flag first settles the flags of the whole subtree and only then runs
 * component callbacks, which may change the tree again. World matrices are computed when read: a
 * move marks the subtree stale, and the next read rebuilds the chain above. Callback loops
 * therefore go by index or over copies, and the order of steps in SetParent and Wake matters.
 */
#include "engine/Object.h"

#include <algorithm>

#include <glm/ext/matrix_transform.hpp>
#include <glm/matrix.hpp>

#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/WorldState.h"

namespace engine {

const TypeInfo& Object::StaticType() {
    static const TypeInfo type = [] {
        TypeInfo info;
        info.name = "Object";
        Describer<Object> d(info);
        DescribeTo(info, d);
        return info;
    }();
    return type;
}

void Object::DescribeTo(TypeInfo&, Describer<Object>& d) {
    OPERATIONS(SetActive, ToggleActive, Destroy, SetLayerOfTree, SetLocalPosition, SetLocalEulerAngles, SetLocalScale,
               SetAsLastSibling, SetAsFirstSibling);
}

// Only the components are owned here; children are not deleted along with their parent.
Object::~Object() {
    for (Component* component : components_) delete component;
}

void Object::SetLayer(int layer) {
    if (layer == layer_) return;
    layer_ = layer;
    // By index, with the size read anew each round: a callback that adds a component could
    // invalidate an iterator.
    for (size_t i = 0; i < components_.size(); ++i) components_[i]->OnLayerChanged();
}

void Object::SetLayerOfTree(int layer) {
    SetLayer(layer);
    for (Object* child : children_) child->SetLayerOfTree(layer);
}

void Object::SetActive(bool active) {
    if (activeSelf_ == active) return;
    activeSelf_ = active;
    RefreshActive();
    TellChildrenChanged(parent_);
}

// Wake runs only when this object's flag flipped, since activity below depends on the flag here.
void Object::RefreshActive() {
    if (UpdateActive()) Wake();
}

/// All flags first: whoever wakes finds everything that is about to wake active already.
bool Object::UpdateActive() {
    bool active = activeSelf_ && !isTemplate_ && IsAlive() && scene_ && (!parent_ || parent_->activeHere_);
    // An unchanged flag ends the walk: the children were already settled against this value.
    if (active == activeHere_) return false;
    activeHere_ = active;
    for (Object* child : children_) child->UpdateActive();
    return true;
}

/// Brings the callbacks of the whole tree in line with its flags.
void Object::Wake() {
    // A copy: some hang themselves elsewhere while they wake.
    std::vector<Object*> children = children_;
    if (activeHere_) {
        // Waking goes from the top down, going to sleep from the bottom up. Both loops watch
        // activeHere_, because a callback may flip it; that inner change runs its own Wake, and
        // the outer one must not go on with the old direction.
        for (size_t i = 0; i < components_.size() && activeHere_; ++i) components_[i]->Refresh();
        for (Object* child : children) {
            // A component or sibling that woke earlier may have destroyed this child.
            if (child->IsAlive()) child->Wake();
        }
    } else {
        for (Object* child : children) {
            if (!activeHere_) child->Wake();
        }
        for (size_t i = 0; i < components_.size() && !activeHere_; ++i) {
            // Routines end before Refresh brings the component in line with the inactive flag.
            components_[i]->StopRoutines();
            components_[i]->Refresh();
        }
    }
}

void Object::Destroy() { World::Current().Destroy(Ref<Thing>(static_cast<Thing*>(this))); }

// --- the tree

void Object::SetParent(const Ref<Object>& parent, bool keepWorldPose) {
    Object* to = parent.Get();
    if (to == parent_) return;
    // A loop in the tree would make each walk up or down it endless.
    if (to && to->IsChildOf(this)) {
        log::Error("{} can't hang under itself", PathName());
        return;
    }
    // Read before the move, since all three are worked out through the old parent.
    Vec3 position = Position(), scale = WorldScale();
    Quat rotation = Rotation();
    Object* before = parent_;
    Detach();
    parent_ = to;
    // Without a new parent the object stays in its scene and becomes one of the roots.
    Scene* scene = to ? to->scene_ : scene_;
    if (scene != scene_) MoveToScene(scene);
    if (to) {
        to->children_.push_back(this);
        isTemplate_ = to->isTemplate_;
    } else if (scene_) {
        scene_->roots_.push_back(this);
    }
    if (keepWorldPose) {
        Vec3 outer = to ? to->WorldScale() : Vec3(1);
        // World scale 2 under a parent of scale 4 becomes local scale 0.5. An axis on which the
        // parent is 0 can't be divided, so it takes the world scale as it is.
        for (int i = 0; i < 3; ++i) localScale_[i] = outer[i] != 0 ? scale[i] / outer[i] : scale[i];
        localRotation_ = to ? glm::normalize(glm::inverse(to->Rotation()) * rotation) : rotation;
        localPosition_ = to ? to->ToLocal(position) : position;
    }
    MarkMoved();
    // The pose is settled before anything wakes, so callbacks find the object in its new place.
    // The old and the new parent are told last.
    RefreshActive();
    TellParentChanged();
    TellChildrenChanged(before);
    TellChildrenChanged(to);
}

// Takes the object out of the list that holds it, but leaves parent_ for the caller to set.
// children_ only stands in for "in no list", as the reference has to bind to something.
void Object::Detach() {
    auto& list = parent_ ? parent_->children_ : scene_ ? scene_->roots_ : children_;
    if (&list != &children_) std::erase(list, this);
}

void Object::MoveToScene(Scene* scene) {
    scene_ = scene;
    for (Object* child : children_) child->MoveToScene(scene);
}

void Object::TellParentChanged() {
    for (size_t i = 0; i < components_.size(); ++i) components_[i]->OnParentChanged();
    std::vector<Object*> children = children_;
    for (Object* child : children) child->TellParentChanged();
}

// Needs a parent or a scene, unlike SetSiblingIndex, which returns when there is neither.
int Object::SiblingIndex() const {
    const auto& list = parent_ ? parent_->children_ : scene_->roots_;
    return int(std::find(list.begin(), list.end(), this) - list.begin());
}

void Object::SetSiblingIndex(int index) {
    if (!parent_ && !scene_) return;
    auto& list = parent_ ? parent_->children_ : scene_->roots_;
    std::erase(list, this);
    // The index counts in the list without this object: moving A to 1 in A, B, C gives B, A, C.
    // Too large an index means the end, which SetAsLastSibling relies on.
    list.insert(list.begin() + std::clamp(index, 0, int(list.size())), this);
    TellChildrenChanged(parent_);
}

void Object::TellChildrenChanged(Object* parent) {
    if (!parent) return;
    for (size_t i = 0; i < parent->components_.size(); ++i) parent->components_[i]->OnChildrenChanged();
}

void Object::SetAsLastSibling() { SetSiblingIndex(1 << 30); }

bool Object::IsChildOf(const Object* other) const {
    for (const Object* at = this; at; at = at->parent_) {
        if (at == other) return true;
    }
    return false;
}

Ref<Object> Object::Find(std::string_view path) const {
    size_t slash = path.find('/');
    std::string_view first = path.substr(0, slash);
    for (Object* child : children_) {
        // Siblings may share a name. If the first "Frame" has no "Leaf", the search goes on with
        // the next "Frame".
        if (child->name != first) continue;
        if (slash == path.npos) return child;
        if (Ref<Object> found = child->Find(path.substr(slash + 1))) return found;
    }
    return {};
}

Ref<Object> Object::FindDeep(std::string_view wanted) const {
    // Tries the direct children first, so a near match wins over a deeper one under an earlier
    // sibling. Paths work here too.
    if (Ref<Object> found = Find(wanted)) return found;
    for (Object* child : children_) {
        if (Ref<Object> found = child->FindDeep(wanted)) return found;
    }
    return {};
}

std::string Object::PathName() const { return parent_ ? parent_->PathName() + "/" + name : name; }

// --- place in space

void Object::MarkMoved() {
    // Whoever looked at the pose made it fresh, and everything above it: stale means stale all the way down.
    if (matrixStale_) return;
    // Version and report change once per step from fresh to stale: three moves without a read
    // between them count as one.
    matrixStale_ = true;
    ++poseVersion_;
    if (moves_) moves_->push_back(this);
    for (Object* child : children_) child->MarkMoved();
}

void Object::UpdateMatrix() const {
    if (!matrixStale_) return;
    glm::mat3 turn = glm::mat3_cast(localRotation_);
    Mat4 local(Vec4(turn[0] * localScale_.x, 0), Vec4(turn[1] * localScale_.y, 0), Vec4(turn[2] * localScale_.z, 0),
               Vec4(localPosition_, 1));
    // Reading the parent through WorldMatrix makes it fresh first, so a fresh object never sits
    // below a stale one. MarkMoved needs that to stop early.
    matrix_ = parent_ ? parent_->WorldMatrix() * local : local;
    matrixStale_ = false;
}

const Mat4& Object::WorldMatrix() const {
    UpdateMatrix();
    return matrix_;
}
uint32_t Object::PoseVersion() const {
    // Without this refresh the next move would find the matrix stale already and leave the version
    // as it was.
    UpdateMatrix();
    return poseVersion_;
}

Vec3 Object::Position() const { return parent_ ? Vec3(WorldMatrix()[3]) : localPosition_; }
void Object::SetPosition(Vec3 position) { SetLocalPosition(parent_ ? parent_->ToLocal(position) : position); }
Quat Object::Rotation() const {
    // Composed from the quaternions and not taken from the matrix, whose axes also carry scale.
    // Normalizing stops rounding errors from adding up along the chain.
    return parent_ ? glm::normalize(parent_->Rotation() * localRotation_) : localRotation_;
}
void Object::SetRotation(const Quat& rotation) {
    SetLocalRotation(parent_ ? glm::inverse(parent_->Rotation()) * rotation : rotation);
}
Vec3 Object::EulerAngles() const { return ToEuler(Rotation()); }
void Object::SetEulerAngles(Vec3 degrees) { SetRotation(FromEuler(degrees)); }
// Multiplies axis by axis and ignores turns between the levels, so below a turned parent with
// uneven scale it can differ from the matrix.
Vec3 Object::WorldScale() const { return parent_ ? parent_->WorldScale() * localScale_ : localScale_; }
void Object::SetLocalPosition(Vec3 position) {
    if (position == localPosition_) return;
    localPosition_ = position;
    MarkMoved();
}
void Object::SetLocalRotation(const Quat& rotation) {
    if (rotation == localRotation_) return;
    localRotation_ = glm::normalize(rotation);
    MarkMoved();
}
Vec3 Object::LocalEulerAngles() const { return ToEuler(localRotation_); }
void Object::SetLocalEulerAngles(Vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
void Object::SetLocalScale(Vec3 scale) {
    if (scale == localScale_) return;
    localScale_ = scale;
    MarkMoved();
}
void Object::SetPose(Vec3 position, const Quat& rotation) {
    SetPosition(position);
    SetRotation(rotation);
}
Vec3 Object::Forward() const { return Rotation() * kForward; }
Vec3 Object::Up() const { return Rotation() * kUp; }
Vec3 Object::Right() const { return Rotation() * kRight; }
void Object::LookAt(Vec3 point, Vec3 up) {
    Vec3 way = point - Position();
    // A point at the object's own position gives no direction, so the rotation stays.
    if (way != Vec3(0)) SetRotation(LookRotation(way, up));
}
void Object::Translate(Vec3 step) { SetPosition(Position() + step); }
// Multiplying on the right turns about the object's own axes; on the left it would turn about the
// parent's.
void Object::Rotate(Vec3 degrees) { SetLocalRotation(localRotation_ * FromEuler(degrees)); }
Vec3 Object::ToWorld(Vec3 point) const { return Vec3(WorldMatrix() * Vec4(point, 1)); }
Vec3 Object::ToLocal(Vec3 point) const {
    // A flat object (scale 0 on an axis) has no inverse; it keeps the place along that axis.
    const Mat4& m = WorldMatrix();
    if (glm::determinant(glm::mat3(m)) == 0) return glm::inverse(Rotation()) * (point - Position());
    return Vec3(glm::inverse(m) * Vec4(point, 1));
}
Vec3 Object::DirectionToWorld(Vec3 direction) const { return Rotation() * direction; }
Vec3 Object::DirectionToLocal(Vec3 direction) const { return glm::inverse(Rotation()) * direction; }

// --- components

Ref<Component> Object::AddComponent(const TypeInfo& type) {
    if (!type.createComponent) {
        log::Error("{}: {} can't be added to an object", PathName(), type.name);
        return {};
    }
    Component* component = type.createComponent();
    // The owner is set before List and Refresh can reach the component. In a template, a tree
    // still being built or an object without a scene, both calls are left out.
    component->object_ = this;
    components_.push_back(component);
    if (scene_ && !isTemplate_ && !building_) {
        component->List();
        component->Refresh();
    }
    return component;
}

Ref<Component> Object::GetComponent(const TypeInfo& type) const {
    for (Component* component : components_) {
        if (component->GetType().Is(type)) return component;
    }
    return {};
}

}  // namespace engine
