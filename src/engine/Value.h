// Reading and writing values as text, and copying them between objects. The type of a field is known by
// its Codec; how the text is stored (JSON) is known only to Value.cpp.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/Enum.h"
#include "engine/Math.h"
#include "engine/Ref.h"

namespace engine {

class Object;
class Component;
struct TypeInfo;

/// What a file being read knows about its surroundings: where complaints go and how references resolve.
class ReadScope {
  public:
    virtual ~ReadScope() = default;
    /// One line that names the file, the object and the key.
    virtual void Complain(const std::string& place, const std::string& what) = 0;
    /// True for designers' files: unknown keys and wrong types are complaints. A save is read leniently.
    virtual bool IsStrict() const { return true; }
    /// Calls back once all objects of the file exist: with the object that `path` names, or null.
    virtual void Resolve(const std::string& path, const std::string& place, std::function<void(Object*)> done) = 0;
};

/// A place in a document being read.
class Reader {
  public:
    Reader(const void* node, ReadScope& scope, std::string place) : node_(node), scope_(&scope), place_(std::move(place)) {}
    bool IsNull() const;
    bool IsArray() const;
    bool IsObject() const;
    bool IsString() const;
    bool IsNumber() const;
    /// Each answers false, after a complaint, when the value is of another kind, and leaves the target alone.
    bool Read(bool& value) const;
    bool Read(int64_t& value) const;
    bool Read(double& value) const;
    bool Read(std::string& value) const;
    size_t Size() const;
    Reader At(size_t index) const;
    bool Has(std::string_view key) const;
    Reader Member(std::string_view key) const;  ///< reads as null when missing
    std::vector<std::string> Keys() const;
    /// Compact text of this value.
    std::string Text() const;

    bool Complain(const std::string& what) const;  ///< always false, so that it can be returned
    ReadScope& Scope() const { return *scope_; }
    const std::string& Place() const { return place_; }
    const void* Node() const { return node_; }

  private:
    const void* node_;
    ReadScope* scope_;
    std::string place_;
};

/// Builds a document; keys keep the order in which they are written.
class Writer {
  public:
    Writer();
    ~Writer();
    Writer(const Writer&) = delete;
    void Null();
    void Write(bool value);
    void Write(int64_t value);
    void Write(double value);
    void Write(float value);  ///< as few digits as read back equal
    void Write(const std::string& value);
    void BeginArray();
    void BeginObject();
    void Key(std::string_view key);
    void End();
    std::string Text(bool pretty = false) const;

  private:
    struct State;
    std::unique_ptr<State> state_;
};

/// While a tree of objects is copied: which copy stands for which original.
class CopyMap {
  public:
    void Add(const Thing* original, Thing* copy) { copies_[original] = copy; }
    /// The copy of something inside the copied tree, else null: references outwards stay as they are.
    Thing* Find(const Thing* original) const {
        auto found = copies_.find(original);
        return found == copies_.end() ? nullptr : found->second;
    }

  private:
    std::unordered_map<const Thing*, Thing*> copies_;
};

/// How a type is read, written and copied. Specialise it for a type that is none of the kinds below.
template <class T, class = void>
struct Codec;

/// The same, without knowing the type.
struct ValueType {
    std::string name;
    void* (*create)();
    void (*destroy)(void* value);
    bool (*read)(void* value, const Reader& in);
    void (*write)(const void* value, Writer& out);
    void (*copy)(void* to, const void* from, const CopyMap& copies);
    void (*reset)(void* value);  ///< back to the type's default value
    const TypeInfo* (*record)();  ///< the description of a record type, null for other types
};

template <class T>
const ValueType& ValueTypeOf();

/// Reads and writes one described value as a whole document.
template <class T>
std::string ToText(const T& value, bool pretty = false);
/// Leaves `value` alone and answers false when the text is no document; complaints go to the log.
bool ParseText(std::string_view text, const std::string& name, bool strict, const std::function<void(const Reader&)>& use);
bool ParseText(std::string_view text, const std::string& name, ReadScope& scope,
               const std::function<void(const Reader&)>& use);
template <class T>
bool FromText(T& value, std::string_view text, const std::string& name = "text");

// ---------------------------------------------------------------------------------------------------

template <class T>
concept DescribedRecord = requires { typename T::DescribedAsRecord; };

template <>
struct Codec<bool> {
    static bool Read(bool& v, const Reader& in) { return in.Read(v); }
    static void Write(const bool& v, Writer& out) { out.Write(v); }
};

template <class T>
struct Codec<T, std::enable_if_t<std::is_integral_v<T> && !std::is_same_v<T, bool>>> {
    static bool Read(T& v, const Reader& in) {
        int64_t wide = 0;
        if (!in.Read(wide)) return false;
        if (wide < int64_t(std::numeric_limits<T>::min()) ||
            (sizeof(T) < 8 && wide > int64_t(std::numeric_limits<T>::max()))) {
            return in.Complain("number out of range");
        }
        v = T(wide);
        return true;
    }
    static void Write(const T& v, Writer& out) { out.Write(int64_t(v)); }
};

template <class T>
struct Codec<T, std::enable_if_t<std::is_floating_point_v<T>>> {
    static bool Read(T& v, const Reader& in) {
        double wide = 0;
        if (!in.Read(wide)) return false;
        v = T(wide);
        return true;
    }
    static void Write(const T& v, Writer& out) { out.Write(v); }
};

template <class T>
struct Codec<T, std::enable_if_t<std::is_base_of_v<std::string, T>>> {
    static bool Read(T& v, const Reader& in) {
        std::string text;
        if (!in.Read(text)) return false;
        static_cast<std::string&>(v) = std::move(text);
        if constexpr (requires { v.Check(in); }) v.Check(in);
        return true;
    }
    static void Write(const T& v, Writer& out) { out.Write(static_cast<const std::string&>(v)); }
};

/// A member's name in designers' files; saves hold the number, and both are read.
template <class T>
struct Codec<T, std::enable_if_t<std::is_enum_v<T>>> {
    static bool Read(T& v, const Reader& in) {
        if constexpr (DescribedEnum<T>) {
            if (in.IsString()) {
                std::string text;
                in.Read(text);
                auto value = EnumFrom<T>(text);
                if (!value) return in.Complain("no " + EnumOf<T>().name + " is named \"" + text + "\"");
                v = *value;
                return true;
            }
        }
        int64_t wide = 0;
        if (!in.Read(wide)) return false;
        v = T(int(wide));
        return true;
    }
    static void Write(const T& v, Writer& out) { out.Write(int64_t(v)); }
};

namespace detail {
bool ReadFloats(float* values, int count, const Reader& in);
void WriteFloats(const float* values, int count, Writer& out);
}  // namespace detail

#define ENGINE_FLOATS_CODEC(Type, Count)                                                                    \
    template <>                                                                                             \
    struct Codec<Type> {                                                                                    \
        static bool Read(Type& v, const Reader& in) { return detail::ReadFloats(&v.x, Count, in); }         \
        static void Write(const Type& v, Writer& out) { detail::WriteFloats(&v.x, Count, out); }            \
    }
ENGINE_FLOATS_CODEC(Vec2, 2);
ENGINE_FLOATS_CODEC(Vec3, 3);
ENGINE_FLOATS_CODEC(Vec4, 4);
#undef ENGINE_FLOATS_CODEC

template <>
struct Codec<Color> {
    static bool Read(Color& v, const Reader& in);
    static void Write(const Color& v, Writer& out);
};

/// An object, or a component of it, named by a path of object names (see Scene files).
template <class T>
struct Codec<Ref<T>> {
    static bool Read(Ref<T>& v, const Reader& in);
    static void Write(const Ref<T>&, Writer& out) { out.Null(); }
    static void Copy(Ref<T>& to, const Ref<T>& from, const CopyMap& copies) {
        Thing* copy = nullptr;
        if (T* target = from.Get()) copy = copies.Find(dynamic_cast<Thing*>(target));
        to = copy ? Ref<T>(dynamic_cast<T*>(copy)) : from;
    }
};

namespace detail {
template <class T>
void CopyValue(T& to, const T& from, const CopyMap& copies) {
    if constexpr (requires { Codec<T>::Copy(to, from, copies); }) {
        Codec<T>::Copy(to, from, copies);
    } else {
        to = from;
    }
}
}  // namespace detail

template <class T>
struct Codec<std::vector<T>> {
    static bool Read(std::vector<T>& v, const Reader& in) {
        if (in.IsNull()) return v.clear(), true;
        if (!in.IsArray()) return in.Complain("a list is expected");
        // Sized first: references of the elements are filled in later, in place.
        v.assign(in.Size(), T());
        bool good = true;
        for (size_t i = 0; i < v.size(); ++i) {
            if constexpr (std::is_same_v<T, bool>) {
                bool item = false;
                good &= Codec<bool>::Read(item, in.At(i));
                v[i] = item;
            } else {
                good &= Codec<T>::Read(v[i], in.At(i));
            }
        }
        return good;
    }
    static void Write(const std::vector<T>& v, Writer& out) {
        out.BeginArray();
        for (const auto& item : v) Codec<T>::Write(item, out);
        out.End();
    }
    static void Copy(std::vector<T>& to, const std::vector<T>& from, const CopyMap& copies) {
        if constexpr (std::is_same_v<T, bool>) {
            to = from;
        } else {
            to.resize(from.size());
            for (size_t i = 0; i < from.size(); ++i) detail::CopyValue(to[i], from[i], copies);
        }
    }
};

template <class T, size_t N>
struct Codec<std::array<T, N>> {
    static bool Read(std::array<T, N>& v, const Reader& in) {
        if (!in.IsArray() || in.Size() != N) return in.Complain("a list of " + std::to_string(N) + " is expected");
        bool good = true;
        for (size_t i = 0; i < N; ++i) good &= Codec<T>::Read(v[i], in.At(i));
        return good;
    }
    static void Write(const std::array<T, N>& v, Writer& out) {
        out.BeginArray();
        for (const T& item : v) Codec<T>::Write(item, out);
        out.End();
    }
    static void Copy(std::array<T, N>& to, const std::array<T, N>& from, const CopyMap& copies) {
        for (size_t i = 0; i < N; ++i) detail::CopyValue(to[i], from[i], copies);
    }
};

template <class T>
struct Codec<std::map<std::string, T>> {
    static bool Read(std::map<std::string, T>& v, const Reader& in) {
        if (!in.IsObject()) return in.Complain("a table is expected");
        v.clear();
        bool good = true;
        for (const std::string& key : in.Keys()) good &= Codec<T>::Read(v[key], in.Member(key));
        return good;
    }
    static void Write(const std::map<std::string, T>& v, Writer& out) {
        out.BeginObject();
        for (const auto& [key, item] : v) {
            out.Key(key);
            Codec<T>::Write(item, out);
        }
        out.End();
    }
    static void Copy(std::map<std::string, T>& to, const std::map<std::string, T>& from, const CopyMap& copies) {
        to.clear();
        for (const auto& [key, item] : from) detail::CopyValue(to[key], item, copies);
    }
};

template <class T>
struct Codec<std::optional<T>> {
    static bool Read(std::optional<T>& v, const Reader& in) {
        if (in.IsNull()) return v.reset(), true;
        return Codec<T>::Read(v.emplace(), in);
    }
    static void Write(const std::optional<T>& v, Writer& out) { v ? Codec<T>::Write(*v, out) : out.Null(); }
    static void Copy(std::optional<T>& to, const std::optional<T>& from, const CopyMap& copies) {
        if (from) {
            detail::CopyValue(to.emplace(), *from, copies);
        } else {
            to.reset();
        }
    }
};

namespace detail {
bool ReadRecord(void* record, const TypeInfo& type, const Reader& in);
void WriteRecord(const void* record, const TypeInfo& type, Writer& out);
void CopyRecord(void* to, const void* from, const TypeInfo& type, const CopyMap& copies);
}  // namespace detail

template <DescribedRecord T>
struct Codec<T> {
    static bool Read(T& v, const Reader& in) { return detail::ReadRecord(&v, T::StaticType(), in); }
    static void Write(const T& v, Writer& out) { detail::WriteRecord(&v, T::StaticType(), out); }
    static void Copy(T& to, const T& from, const CopyMap& copies) {
        to = from;  // fields that are not described
        detail::CopyRecord(&to, &from, T::StaticType(), copies);
    }
};

template <class T>
const ValueType& ValueTypeOf() {
    static const ValueType type{
        std::string(__PRETTY_FUNCTION__),
        [] { return static_cast<void*>(new T()); },
        [](void* value) { delete static_cast<T*>(value); },
        [](void* value, const Reader& in) { return Codec<T>::Read(*static_cast<T*>(value), in); },
        [](const void* value, Writer& out) { Codec<T>::Write(*static_cast<const T*>(value), out); },
        [](void* to, const void* from, const CopyMap& copies) {
            detail::CopyValue(*static_cast<T*>(to), *static_cast<const T*>(from), copies);
        },
        [](void* value) { *static_cast<T*>(value) = T(); },
        []() -> const TypeInfo* {
            if constexpr (DescribedRecord<T>) return &T::StaticType();
            return nullptr;
        },
    };
    return type;
}

template <class T>
std::string ToText(const T& value, bool pretty) {
    Writer out;
    Codec<T>::Write(value, out);
    return out.Text(pretty);
}

template <class T>
bool FromText(T& value, std::string_view text, const std::string& name) {
    return ParseText(text, name, false, [&](const Reader& in) { Codec<T>::Read(value, in); });
}

}  // namespace engine
