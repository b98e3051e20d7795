// How anything holds an object or a component.
#pragma once

#include <concepts>
#include <cstddef>
#include <type_traits>
#include <utility>

namespace engine {

class Thing;

namespace detail {
/// Outlives its thing for as long as somebody refers to it.
struct Life {
    int holders = 0;
    Thing* thing = nullptr;  ///< null once the thing was destroyed
};
Life* LifeOf(const Thing* thing);
void Release(Life* life);
}  // namespace detail

/// Thrown when an absent reference is used. It ends the callback that did it; the game runs on.
struct AbsentReference {
    bool destroyed;  ///< it was set once, and what it named is gone
};

/// Something that can be destroyed while others refer to it: the base of objects and components.
class Thing {
  public:
    Thing();
    virtual ~Thing();
    Thing(const Thing&) = delete;
    Thing& operator=(const Thing&) = delete;

    /// False from the call that destroys it, although its memory may live to the end of the frame.
    bool IsAlive() const { return life_->thing != nullptr; }

  protected:
    void EndLife() { life_->thing = nullptr; }

  private:
    friend detail::Life* detail::LifeOf(const Thing*);
    detail::Life* life_;
};

/// A reference that knows whether its target is alive, destroyed or was never set. Both of the latter
/// compare as absent. T is an object, a component or an interface that components implement.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) { Set(target); }
    Ref(const Ref& other) : target_(other.target_), life_(other.life_) { Hold(); }
    Ref(Ref&& other) noexcept
        : target_(std::exchange(other.target_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : target_(other.GetUnchecked()), life_(other.GetLife()) {
        Hold();
    }
    ~Ref() {
        if (life_) detail::Release(life_);
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(target_, other.target_);
        std::swap(life_, other.life_);
        return *this;
    }

    explicit operator bool() const { return life_ && life_->thing; }
    /// The target, or null when absent. For a short look, never to be kept.
    T* Get() const { return *this ? target_ : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) throw AbsentReference{WasDestroyed()};
        return *target_;
    }
    /// True when it was set to something that is gone.
    bool WasDestroyed() const { return life_ && !life_->thing; }

    /// The same target seen as another class, absent when it isn't one.
    template <class U>
    Ref<U> As() const {
        return *this ? Ref<U>(dynamic_cast<U*>(target_)) : Ref<U>();
    }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        bool here = bool(*this), there = bool(other);
        return here && there ? life_ == other.GetLife() : here == there;
    }
    template <class U>
        requires std::convertible_to<U*, const volatile void*>
    bool operator==(U* other) const {
        return *this == Ref<U>(other);
    }
    bool operator==(std::nullptr_t) const { return !*this; }

    T* GetUnchecked() const { return target_; }
    detail::Life* GetLife() const { return life_; }

  private:
    void Set(T* target) {
        if (!target) return;
        if constexpr (std::is_base_of_v<Thing, T>) {
            life_ = detail::LifeOf(target);
        } else {
            life_ = detail::LifeOf(dynamic_cast<Thing*>(target));
        }
        target_ = life_ ? target : nullptr;
        Hold();
    }
    void Hold() {
        if (life_) ++life_->holders;
    }

    T* target_ = nullptr;
    detail::Life* life_ = nullptr;
};

}  // namespace engine
