// Objects make up a scene: a name, a place in space, and the components that give them behaviour.
#pragma once

#include <string>
#include <vector>

#include "engine/Describe.h"

namespace engine {

class Scene;
class World;

/// An object is its own transform: wherever a place in space is asked for, an object is given.
class Object final : public Thing {
  public:
    using Self = Object;
    using DescribedRoot = Object;
    using DescribedBase = void;
    static const TypeInfo& StaticType();  ///< its operations, for bindings: SetActive, Destroy ...
    static void DescribeTo(TypeInfo& type, Describer<Object>& d);

    std::string name;
    std::string tag;
    int64_t Id() const { return id_; }  ///< never used twice in a run
    int Layer() const { return layer_; }
    void SetLayer(int layer);
    void SetLayerOfTree(int layer);
    Scene* GetScene() const { return scene_; }

    void SetActive(bool active);
    void ToggleActive() { SetActive(!activeSelf_); }
    bool IsActiveSelf() const { return activeSelf_; }  ///< its own flag
    bool IsActive() const { return activeHere_; }      ///< its own and those of all above it
    void Destroy();                                    ///< at the end of the frame; reads as absent from now on

    // --- the tree; the order of children is draw order and layout order
    Ref<Object> Parent() const { return Ref<Object>(parent_); }
    /// Keeps the world pose, or the local one. Null for the top of the object's scene.
    void SetParent(const Ref<Object>& parent, bool keepWorldPose = true);
    int ChildCount() const { return int(children_.size()); }  ///< destroyed ones no longer count
    Ref<Object> Child(int index) const { return Ref<Object>(children_.at(size_t(index))); }
    const std::vector<Object*>& Children() const { return children_; }  ///< for a walk that changes nothing
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsLastSibling();
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    bool IsChildOf(const Object* other) const;  ///< itself included
    /// By path below this object: "Frame/Leaf". Inactive ones too.
    Ref<Object> Find(std::string_view path) const;
    /// The first of that name anywhere below.
    Ref<Object> FindDeep(std::string_view name) const;

    // --- place in space; angles in degrees
    Vec3 Position() const;
    void SetPosition(Vec3 position);
    Quat Rotation() const;
    void SetRotation(const Quat& rotation);
    Vec3 EulerAngles() const;
    void SetEulerAngles(Vec3 degrees);
    Vec3 WorldScale() const;
    const Vec3& LocalPosition() const { return localPosition_; }
    void SetLocalPosition(Vec3 position);
    const Quat& LocalRotation() const { return localRotation_; }
    void SetLocalRotation(const Quat& rotation);
    Vec3 LocalEulerAngles() const;
    void SetLocalEulerAngles(Vec3 degrees);
    const Vec3& LocalScale() const { return localScale_; }
    void SetLocalScale(Vec3 scale);
    void SetPose(Vec3 position, const Quat& rotation);
    Vec3 Forward() const;
    Vec3 Up() const;
    Vec3 Right() const;
    void LookAt(Vec3 point, Vec3 up = kUp);
    void Translate(Vec3 step);  ///< along the world's axes
    void Rotate(Vec3 degrees);  ///< about its own axes
    Vec3 ToWorld(Vec3 localPoint) const;
    Vec3 ToLocal(Vec3 worldPoint) const;
    Vec3 DirectionToWorld(Vec3 localDirection) const;
    Vec3 DirectionToLocal(Vec3 worldDirection) const;
    const Mat4& WorldMatrix() const;
    /// Grows whenever the world pose changes, so that others can tell what moved.
    uint32_t PoseVersion() const;
    /// Adds the object to that list whenever it moves after its matrix was read; null ends it. Physics uses it.
    void ReportMoves(std::vector<Object*>* list) { moves_ = list; }

    // --- components, by class, base class or interface
    template <class T>
    Ref<T> Get() const {
        for (Component* component : components_) {
            if (T* found = Cast<T>(component)) return Ref<T>(found);
        }
        return {};
    }
    template <class T>
    std::vector<Ref<T>> GetAll() const {
        std::vector<Ref<T>> found;
        Collect(found);
        return found;
    }
    /// On this object or the nearest one above.
    template <class T>
    Ref<T> GetInParents() const {
        for (const Object* at = this; at; at = at->parent_) {
            if (Ref<T> found = at->Get<T>()) return found;
        }
        return {};
    }
    /// On this object or below, in the order of the tree.
    template <class T>
    Ref<T> GetInChildren(bool inactiveToo = false) const {
        if (!inactiveToo && !activeHere_) return {};
        if (Ref<T> found = Get<T>()) return found;
        for (const Object* child : children_) {
            if (Ref<T> found = child->GetInChildren<T>(inactiveToo)) return found;
        }
        return {};
    }
    template <class T>
    std::vector<Ref<T>> GetAllInChildren(bool inactiveToo = false) const {
        std::vector<Ref<T>> found;
        CollectTree(found, inactiveToo);
        return found;
    }
    template <class T>
    Ref<T> Add() {
        return Ref<T>(static_cast<T*>(AddComponent(T::StaticType()).GetUnchecked()));
    }
    template <class T>
    Ref<T> GetOrAdd() {
        Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    Ref<Component> AddComponent(const TypeInfo& type);
    Ref<Component> GetComponent(const TypeInfo& type) const;
    const std::vector<Component*>& Components() const { return components_; }

    /// The component as a T, null when it isn't one.
    template <class T>
    static T* CastFor(Component* component) {
        return Cast<T>(component);
    }
    /// The path from the top of the scene, for people to read.
    std::string PathName() const;

  private:
    friend class World;
    friend class Scene;
    friend class Component;
    friend class SceneReader;
    friend class Template;
    Object() = default;
    ~Object() override;

    template <class T>
    static T* Cast(Component* component);
    template <class T>
    void Collect(std::vector<Ref<T>>& found) const {
        for (Component* component : components_) {
            if (Ref<T> one = Cast<T>(component)) found.push_back(std::move(one));  // destroyed ones are absent
        }
    }
    template <class T>
    void CollectTree(std::vector<Ref<T>>& found, bool inactiveToo) const {
        if (!inactiveToo && !activeHere_) return;
        Collect(found);
        for (const Object* child : children_) child->CollectTree(found, inactiveToo);
    }
    void MarkMoved();
    void RefreshActive();
    bool UpdateActive();
    void Wake();
    void Detach();
    void EndBuilding(bool asTemplate);
    void MoveToScene(Scene* scene);
    void TellParentChanged();
    static void TellChildrenChanged(Object* parent);
    void UpdateMatrix() const;

    int64_t id_ = 0;
    int layer_ = 0;
    bool activeSelf_ = true;
    bool activeHere_ = false;
    bool isTemplate_ = false;  ///< an original that copies are made of: never active
    bool building_ = false;    ///< being read or copied: its components wait for the whole tree
    Scene* scene_ = nullptr;
    Object* parent_ = nullptr;
    std::vector<Object*> children_;
    std::vector<Component*> components_;
    Vec3 localPosition_{0};
    Quat localRotation_{1, 0, 0, 0};
    Vec3 localScale_{1};
    mutable Mat4 matrix_{1};
    mutable bool matrixStale_ = true;
    mutable uint32_t poseVersion_ = 1;
    std::vector<Object*>* moves_ = nullptr;
};

}  // namespace engine

#include "engine/Component.h"
