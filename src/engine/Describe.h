// Describing a type once: its name, its fields in order, its operations. Files, copies, saves and
// bindings are all derived from that one description.
//
//     class Door : public Component {
//         COMPONENT(Door, Component);
//       public:
//         float openAngle = 90;
//         Ref<Object> leaf;
//         Event<> onOpened;
//         void Open();
//     };
//
//     // Door.cpp
//     DESCRIBE(Door) {
//         FIELDS(openAngle, leaf, onOpened);
//         OPERATIONS(Open);
//     }
//
// RECORD(Name) or RECORD(Name, Base) does the same for plain structs, DATA_ASSET(Name, Base) for data files.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Value.h"

namespace engine {

class Component;
class DataAsset;

struct FieldInfo {
    std::string name;
    const ValueType* type;
    void* (*address)(void* owner);  ///< owner: the Component, the DataAsset, or the record itself
};

struct OperationInfo {
    std::string name;
    const ValueType* argument;  ///< null for an operation without one
    void (*call)(void* owner, void* argument);
};

/// Which per-frame callbacks a component class overrides.
enum CallbackFlag : unsigned { kUpdates = 1, kLateUpdates = 2, kFixedSteps = 4 };

struct TypeInfo {
    std::string name;
    const TypeInfo* base = nullptr;
    std::vector<FieldInfo> fields;  ///< own ones; those of the base come first when listed
    std::vector<OperationInfo> operations;
    Component* (*createComponent)() = nullptr;
    DataAsset* (*createAsset)() = nullptr;
    unsigned callbacks = 0;
    /// The one component of this class that everybody means by its name (a manager). Set by the base that
    /// makes it one of a kind; null for classes of which there are many. `make`: where none lives yet.
    Component* (*living)(bool make) = nullptr;

    bool Is(const TypeInfo& other) const;
    bool IsOneOfAKind() const;
    Component* Living(bool make) const;
    std::vector<const FieldInfo*> AllFields() const;
    const FieldInfo* FindField(std::string_view field) const;
    const OperationInfo* FindOperation(std::string_view operation) const;
    /// The component or data asset type of that name, null when there is none.
    static const TypeInfo* Find(std::string_view name);
    static const std::vector<const TypeInfo*>& All();
};

namespace detail {
void RegisterType(const TypeInfo& type);

template <auto Member>
struct MemberTraits;
template <class C, class V, V C::*Member>
struct MemberTraits<Member> {
    using Class = C;
    using Value = V;
};

template <class M>
struct MethodTraits;
#define ENGINE_METHOD(Qualifiers)                        \
    template <class C, class R, class... A>              \
    struct MethodTraits<R (C::*)(A...) Qualifiers> {     \
        using Class = C;                                 \
        using Arguments = std::tuple<std::decay_t<A>...>; \
    }
ENGINE_METHOD();
ENGINE_METHOD(const);
ENGINE_METHOD(noexcept);
#undef ENGINE_METHOD
}  // namespace detail

/// Fills a TypeInfo; what FIELDS and OPERATIONS write to.
template <class Self>
class Describer {
  public:
    using Root = typename Self::DescribedRoot;
    explicit Describer(TypeInfo& type) : type_(type) {}

    template <auto Member>
    void Field(std::string_view name) {
        using Value = typename detail::MemberTraits<Member>::Value;
        type_.fields.push_back({std::string(name), &ValueTypeOf<Value>(), [](void* owner) -> void* {
                                    return &(static_cast<Self*>(static_cast<Root*>(owner))->*Member);
                                }});
    }

    template <auto Method>
    void Operation(std::string_view name) {
        using Arguments = typename detail::MethodTraits<decltype(Method)>::Arguments;
        static_assert(std::tuple_size_v<Arguments> <= 1, "an operation takes at most one argument");
        OperationInfo operation{std::string(name), nullptr, nullptr};
        if constexpr (std::tuple_size_v<Arguments> == 0) {
            operation.call = [](void* owner, void*) { (static_cast<Self*>(static_cast<Root*>(owner))->*Method)(); };
        } else {
            using Argument = std::tuple_element_t<0, Arguments>;
            operation.argument = &ValueTypeOf<Argument>();
            operation.call = [](void* owner, void* argument) {
                (static_cast<Self*>(static_cast<Root*>(owner))->*Method)(*static_cast<Argument*>(argument));
            };
        }
        type_.operations.push_back(operation);
    }

  private:
    TypeInfo& type_;
};

}  // namespace engine

#define ENGINE_DESCRIBED(Name)                                                 \
  public:                                                                      \
    using Self = Name;                                                         \
    static const ::engine::TypeInfo& StaticType();                             \
    static void DescribeTo(::engine::TypeInfo& type, ::engine::Describer<Name>& d)

/// First line of a component class. Leaves the class `private:`.
#define COMPONENT(Name, Base)                                                                              \
    ENGINE_DESCRIBED(Name);                                                                                \
    using DescribedRoot = ::engine::Component;                                                             \
    using DescribedBase = Base;                                                                            \
    const ::engine::TypeInfo& GetType() const override { return StaticType(); }                            \
    static unsigned Callbacks() {                                                                          \
        return (std::is_same_v<decltype(&Name::OnUpdate), void (::engine::Component::*)()> ? 0u : 1u) |     \
               (std::is_same_v<decltype(&Name::OnLateUpdate), void (::engine::Component::*)()> ? 0u : 2u) | \
               (std::is_same_v<decltype(&Name::OnFixedStep), void (::engine::Component::*)()> ? 0u : 4u);   \
    }                                                                                                      \
                                                                                                           \
  private:                                                                                                 \
    static_assert(true)

/// First line of a data asset class. Leaves the class `private:`.
#define DATA_ASSET(Name, Base)                                                  \
    ENGINE_DESCRIBED(Name);                                                     \
    using DescribedRoot = ::engine::DataAsset;                                  \
    using DescribedBase = Base;                                                 \
    const ::engine::TypeInfo& GetType() const override { return StaticType(); } \
                                                                                \
  private:                                                                      \
    static_assert(true)

/// First line of a plain record; a second argument names the record it derives from. Stays public.
#define RECORD(...) ENGINE_PICK3(__VA_ARGS__, ENGINE_RECORD2, ENGINE_RECORD1)(__VA_ARGS__)
#define ENGINE_PICK3(a, b, c, ...) c
#define ENGINE_RECORD1(Name)          \
    ENGINE_DESCRIBED(Name);           \
    using DescribedAsRecord = Name;   \
    using DescribedRoot = Name;       \
    using DescribedBase = void
#define ENGINE_RECORD2(Name, Base)                      \
    ENGINE_DESCRIBED(Name);                             \
    using DescribedAsRecord = Name;                     \
    using DescribedRoot = typename Base::DescribedRoot; \
    using DescribedBase = Base

namespace engine::detail {
template <class T>
TypeInfo MakeType(std::string_view name) {
    TypeInfo type;
    // Written with its namespace where it has one; files use the last part.
    size_t colon = name.rfind(':');
    type.name = std::string(colon == name.npos ? name : name.substr(colon + 1));
    if constexpr (!std::is_void_v<typename T::DescribedBase>) {
        if constexpr (!std::is_same_v<typename T::DescribedBase, T>) type.base = &T::DescribedBase::StaticType();
    }
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
        if constexpr (std::is_same_v<typename T::DescribedRoot, Component>) {
            type.createComponent = []() -> Component* { return new T(); };
        } else if constexpr (std::is_same_v<typename T::DescribedRoot, DataAsset>) {
            type.createAsset = []() -> DataAsset* { return new T(); };
        }
    }
    if constexpr (requires { T::Callbacks(); }) type.callbacks = T::Callbacks();
    Describer<T> describer(type);
    T::DescribeTo(type, describer);
    return type;
}
}  // namespace engine::detail

/// In the .cpp: DESCRIBE(Door) { FIELDS(...); OPERATIONS(...); }
#define DESCRIBE(Name)                                                                               \
    const ::engine::TypeInfo& Name::StaticType() {                                                   \
        static const ::engine::TypeInfo type = ::engine::detail::MakeType<Name>(#Name);              \
        return type;                                                                                 \
    }                                                                                                \
    [[maybe_unused]] static const int ENGINE_JOIN(registered_, __COUNTER__) =                        \
        (::engine::detail::RegisterType(Name::StaticType()), 0);                                     \
    void Name::DescribeTo([[maybe_unused]] ::engine::TypeInfo& type, [[maybe_unused]] ::engine::Describer<Name>& d)

/// In the header, for a class template that others derive from (managers): its description is made on demand.
/// DESCRIBE_TEMPLATE(template <class T>, Singleton<T>, "Singleton") { FIELDS(...); }
#define DESCRIBE_TEMPLATE(Head, Name, Text)                                                       \
    Head const ::engine::TypeInfo& Name::StaticType() {                                           \
        static const ::engine::TypeInfo type = ::engine::detail::MakeType<Name>(Text);            \
        return type;                                                                              \
    }                                                                                             \
    Head void Name::DescribeTo([[maybe_unused]] ::engine::TypeInfo& type, [[maybe_unused]] ::engine::Describer<Name>& d)

#define ENGINE_JOIN(a, b) ENGINE_JOIN_(a, b)
#define ENGINE_JOIN_(a, b) a##b

#define FIELDS(...) ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__)
#define ENGINE_FIELD(name) d.template Field<&Self::name>(#name);
/// A field whose key in files and saves differs from its name in code.
#define FIELD_AS(name, key) d.template Field<&Self::name>(key)
#define OPERATIONS(...) ENGINE_EACH(ENGINE_OPERATION, __VA_ARGS__)
#define ENGINE_OPERATION(name) d.template Operation<&Self::name>(#name);

#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(__VA_ARGS__))))
#define ENGINE_EXPAND4(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define ENGINE_EACH(macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_EACH_STEP(macro, __VA_ARGS__)))
#define ENGINE_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(ENGINE_EACH_AGAIN ENGINE_PARENS(macro, __VA_ARGS__))
#define ENGINE_EACH_AGAIN() ENGINE_EACH_STEP
