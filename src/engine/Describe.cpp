/*
 * Keeps the registry of described types and answers lookups on one type by walking its chain of
 * bases, most derived class first. DESCRIBE fills the registry during static initialization,
 * through RegisterType. Only pointers are stored, so a registered TypeInfo must outlive every
 * lookup; those that DESCRIBE makes are static.
 */
#include "engine/Describe.h"

#include <algorithm>
#include <map>

#include "engine/Log.h"

namespace engine {

namespace {
struct Registry {
    std::vector<const TypeInfo*> all;
    std::map<std::string, const TypeInfo*, std::less<>> byName;
};
// Made on first use, because registrations run from static initializers of several .cpp files,
// whose order is not fixed.
Registry& TheRegistry() {
    static Registry registry;
    return registry;
}
}  // namespace

bool TypeInfo::Is(const TypeInfo& other) const {
    for (const TypeInfo* at = this; at; at = at->base) {
        if (at == &other) return true;
    }
    return false;
}

bool TypeInfo::IsOneOfAKind() const { return living || (base && base->IsOneOfAKind()); }

Component* TypeInfo::Living(bool make) const {
    return living ? living(make) : base ? base->Living(make) : nullptr;
}

std::vector<const FieldInfo*> TypeInfo::AllFields() const {
    std::vector<const FieldInfo*> fieldsOfAll = base ? base->AllFields() : std::vector<const FieldInfo*>();
    for (const FieldInfo& field : fields) fieldsOfAll.push_back(&field);
    return fieldsOfAll;
}

// A field of a derived class hides one of the same name in its base, though AllFields lists both.
const FieldInfo* TypeInfo::FindField(std::string_view field) const {
    for (const TypeInfo* at = this; at; at = at->base) {
        for (const FieldInfo& one : at->fields) {
            if (one.name == field) return &one;
        }
    }
    return nullptr;
}

const OperationInfo* TypeInfo::FindOperation(std::string_view operation) const {
    for (const TypeInfo* at = this; at; at = at->base) {
        for (const OperationInfo& one : at->operations) {
            if (one.name == operation) return &one;
        }
    }
    return nullptr;
}

const TypeInfo* TypeInfo::Find(std::string_view name) {
    auto found = TheRegistry().byName.find(name);
    return found == TheRegistry().byName.end() ? nullptr : found->second;
}

const std::vector<const TypeInfo*>& TypeInfo::All() { return TheRegistry().all; }

void detail::RegisterType(const TypeInfo& type) {
    TheRegistry().all.push_back(&type);
    // Records and abstract classes have neither factory: they appear in All, but Find does not
    // know them.
    if (!type.createComponent && !type.createAsset) return;
    if (!TheRegistry().byName.emplace(type.name, &type).second) {
        log::Error("two classes are named {}; files could mean either", type.name);
    }
}

}  // namespace engine
