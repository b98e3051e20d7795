// Events: listeners bound in data files run first, then those added by code, in the order they came.
#pragma once

#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/Describe.h"

namespace engine {

/// One listener bound in a file: {"on": "Door", "do": "Door.Open", "with": 3}. Without "with", an operation
/// that takes an argument gets the event's own (a toggle's new value, say). "on" may be left out for the
/// object itself; operations of the object are written without a component: "do": "SetActive".
/// A manager needs no "on": {"do": "PlayerScript.SetLook", "with": false} calls the one that lives, in every scene.
struct Binding {
    Ref<Thing> target;  ///< the component, or the object for its own operations; absent: the living manager
    const TypeInfo* type = nullptr;  ///< the class that "do" names
    const OperationInfo* operation = nullptr;
    std::shared_ptr<void> argument;  ///< null: the event's own argument is passed on

    /// `type` and `value` are those of the event's argument; null when it has none.
    void Call(const ValueType* type, const void* value) const;
};

class EventBase {
  public:
    std::vector<Binding> bound;

    static bool ReadBindings(std::vector<Binding>& bound, const ValueType* argument, const Reader& in);
    static void CopyBindings(std::vector<Binding>& to, const std::vector<Binding>& from, const CopyMap& copies);

  protected:
    /// Runs one listener; an absent reference ends that listener only.
    static void Guard(const Ref<Thing>& owner, const std::function<void()>& call);
};

template <class... Args>
class Event : public EventBase {
  public:
    Event() = default;
    /// Copying an event copies what is bound in data, never listeners added by code.
    Event(const Event& other) { bound = other.bound; }
    Event& operator=(const Event& other) {
        bound = other.bound;
        return *this;
    }

    /// The listener ends when its owner is destroyed.
    template <class Owner, class Class, class Result>
    void Add(Owner* owner, Result (Class::*method)(Args...)) {
        Class* self = owner;
        added_.push_back({Ref<Thing>(static_cast<Thing*>(owner)), true, Key(method),
                          [self, method](Args... args) { (self->*method)(args...); }});
    }
    /// A closure cannot be removed alone: only with all others of its owner.
    void Add(Thing* owner, std::function<void(Args...)> listener) {
        added_.push_back({Ref<Thing>(owner), owner != nullptr, {}, std::move(listener)});
    }
    /// Removes one listener added with the same owner and method; nothing when there is none.
    template <class Owner, class Class, class Result>
    void Remove(Owner* owner, Result (Class::*method)(Args...)) {
        MethodKey key = Key(method);
        for (size_t i = 0; i < added_.size(); ++i) {
            if (added_[i].owner == static_cast<Thing*>(owner) && added_[i].key == key) {
                added_.erase(added_.begin() + long(i));
                return;
            }
        }
    }
    void RemoveAll(Thing* owner) {
        std::erase_if(added_, [&](const Listener& listener) { return listener.owner == owner; });
    }
    /// Removes what code added; what data bound stays.
    void RemoveListeners() { added_.clear(); }

    /// Calls everybody who listens now; listeners may change the list or destroy anything meanwhile.
    void Raise(Args... args) {
        if (bound.empty() && added_.empty()) return;
        std::vector<Binding> boundNow = bound;
        std::vector<Listener> addedNow = added_;
        for (const Binding& binding : boundNow) {
            Guard(binding.target, [&] {
                if constexpr (sizeof...(Args) == 1) {
                    (binding.Call(&ValueTypeOf<std::decay_t<Args>>(), &args), ...);
                } else {
                    binding.Call(nullptr, nullptr);
                }
            });
        }
        for (const Listener& listener : addedNow) {
            if (listener.owned && !listener.owner) continue;
            Guard(listener.owner, [&] { listener.call(args...); });
        }
        std::erase_if(added_, [](const Listener& listener) { return listener.owned && !listener.owner; });
    }
    void operator()(Args... args) { Raise(args...); }

  private:
    using MethodKey = std::array<unsigned char, 16>;
    template <class M>
    static MethodKey Key(M method) {
        static_assert(sizeof(M) <= 16);
        MethodKey key{};
        std::memcpy(key.data(), &method, sizeof(M));
        return key;
    }
    struct Listener {
        Ref<Thing> owner;
        bool owned;
        MethodKey key;
        std::function<void(Args...)> call;
    };
    std::vector<Listener> added_;
};

template <class... Args>
struct Codec<Event<Args...>> {
    static bool Read(Event<Args...>& v, const Reader& in) {
        const ValueType* argument = nullptr;
        if constexpr (sizeof...(Args) == 1) argument = (&ValueTypeOf<std::decay_t<Args>>(), ...);
        return EventBase::ReadBindings(v.bound, argument, in);
    }
    static void Write(const Event<Args...>&, Writer& out) { out.Null(); }
    static void Copy(Event<Args...>& to, const Event<Args...>& from, const CopyMap& copies) {
        EventBase::CopyBindings(to.bound, from.bound, copies);
    }
};

}  // namespace engine
