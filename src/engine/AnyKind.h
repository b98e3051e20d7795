// A record whose kind the file chooses: {"Give": {"amount": 2}} in a list of things to do, say.
//
//     struct Step { RECORD(Step); virtual ~Step() = default; virtual void Do() = 0; };   // in a header
//     struct Give : Step { RECORD(Give, Step); int amount = 1; void Do() override; };    // often all in a .cpp
//     DESCRIBE(Give) { FIELDS(amount); }
//     KIND_OF(Step, Give);
//     std::vector<AnyKind<Step>> steps;                                                  // a field anywhere
//
// A base that names its kind of calls can have them written plainly: {"on": "Lamp", "do": "SetActive", "with": true}
// stands for {"Call": {"event": ...}} with
//     static constexpr std::pair<const char*, const char*> kPlainCall{"Call", "event"};
#pragma once

#include <map>
#include <memory>

#include "engine/Describe.h"

namespace engine {

template <class Base>
class AnyKind {
  public:
    struct Kind {
        const TypeInfo* type;
        std::shared_ptr<Base> (*make)();
    };
    /// All that files can name.
    static std::map<std::string, Kind>& Kinds() {
        static std::map<std::string, Kind> kinds;
        return kinds;
    }
    template <class Derived>
    static int Register() {
        const TypeInfo& type = Derived::StaticType();
        Kinds()[type.name] = {&type, [] { return std::shared_ptr<Base>(std::make_shared<Derived>()); }};
        return 0;
    }

    explicit operator bool() const { return bool(record_); }
    Base* operator->() const { return record_.get(); }
    Base& operator*() const { return *record_; }

  private:
    friend struct Codec<AnyKind>;
    std::shared_ptr<Base> record_;
    const Kind* kind_ = nullptr;
};

template <class Base>
struct Codec<AnyKind<Base>> {
    static bool Read(AnyKind<Base>& v, const Reader& in) {
        if constexpr (requires { Base::kPlainCall; }) {
            if (in.IsObject() && in.Has("do")) {
                v.kind_ = &AnyKind<Base>::Kinds().at(Base::kPlainCall.first);
                v.record_ = v.kind_->make();
                const FieldInfo* event = v.kind_->type->FindField(Base::kPlainCall.second);
                return event->type->read(event->address(v.record_.get()), in);
            }
        }
        if (!in.IsObject() || in.Keys().size() != 1) return in.Complain("one kind with its fields in {} is expected");
        std::string name = in.Keys().front();
        auto& kinds = AnyKind<Base>::Kinds();
        auto kind = kinds.find(name);
        if (kind == kinds.end()) return in.Complain("there is no kind \"" + name + "\" here");
        v.kind_ = &kind->second;
        v.record_ = v.kind_->make();
        return detail::ReadRecord(v.record_.get(), *v.kind_->type, in.Member(name));
    }
    static void Write(const AnyKind<Base>& v, Writer& out) {
        if (!v) return out.Null();
        out.BeginObject();
        out.Key(v.kind_->type->name);
        detail::WriteRecord(v.record_.get(), *v.kind_->type, out);
        out.End();
    }
    /// Each copy has a record of its own.
    static void Copy(AnyKind<Base>& to, const AnyKind<Base>& from, const CopyMap& copies) {
        to = {};
        if (!from) return;
        to.kind_ = from.kind_;
        to.record_ = from.kind_->make();
        detail::CopyRecord(to.record_.get(), from.record_.get(), *from.kind_->type, copies);
    }
};

}  // namespace engine

/// In a .cpp, after DESCRIBE.
#define KIND_OF(Base, Name) \
    [[maybe_unused]] static const int ENGINE_JOIN(kind_, __COUNTER__) = ::engine::AnyKind<Base>::Register<Name>()
