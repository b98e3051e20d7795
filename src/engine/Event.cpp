/*
 * Reads the calls that data files bind to events, copies them along with their objects, and
 * carries them out when an event is raised. Reading checks type, operation and value at once, but
 * the target is filled in later, when references resolve. A call whose target is absent at raise
 * time falls back to the living manager of its type, or does nothing.
 */
#include "engine/Event.h"

#include "engine/Log.h"
#include "engine/World.h"

namespace engine {

void Binding::Call(const ValueType* given, const void* value) const {
    // An entry that ReadBindings rejected stays in the list without an operation.
    if (!operation) return;
    Thing* thing = target.Get();
    // A scene's own copy of a manager removes itself where one lives already: the call was meant for that one.
    if (!thing && type) thing = type->Living(!target.WasDestroyed());
    if (!thing) return;
    // The operation casts this void pointer straight back to its root type, so it must hold a
    // Component or Object address, not that of the Thing.
    void* owner;
    if (auto* component = dynamic_cast<Component*>(thing)) {
        owner = component;
    } else {
        owner = static_cast<Object*>(thing);
    }
    if (!operation->argument) {
        operation->call(owner, nullptr);
    } else if (argument) {
        // A value from the file wins over the one the event passes.
        operation->call(owner, argument.get());
    } else if (given == operation->argument) {
        // Types are compared by the address of their ValueType; without an exact match nothing is
        // converted.
        operation->call(owner, const_cast<void*>(value));
    } else {
        log::Error("{} needs a value, and its event has none", operation->name);
    }
}

void EventBase::Guard(const Ref<Thing>& owner, const std::function<void()>& call) {
    World::Guard(dynamic_cast<const Component*>(owner.Get()), "a listener", call);
}

bool EventBase::ReadBindings(std::vector<Binding>& bound, const ValueType* argument, const Reader& in) {
    if (in.IsNull()) return bound.clear(), true;
    if (!in.IsArray() && !in.IsObject()) return in.Complain("a list of calls is expected: [{\"on\": object, \"do\": operation}]");
    bound.assign(in.IsArray() ? in.Size() : 1, Binding());
    bool good = true;
    // A faulty entry is complained about and skipped so that the rest are still checked; only an
    // unreadable "do" ends the reading.
    for (size_t i = 0; i < bound.size(); ++i) {
        Reader one = in.IsArray() ? in.At(i) : in;
        std::string on = ".", what;
        if (one.Has("on")) good &= one.Member("on").Read(on);
        if (!one.Member("do").Read(what)) return false;
        for (const std::string& key : one.Keys()) {
            if (key != "on" && key != "do" && key != "with") good = one.Member(key).Complain("unknown key in a call");
        }
        // "Door.Open" gives the type Door and its operation Open; "SetActive" has no dot and is
        // looked up on Object.
        size_t dot = what.find('.');
        const TypeInfo* type = dot == what.npos ? &Object::StaticType() : TypeInfo::Find(what.substr(0, dot));
        if (!type) {
            good = one.Complain("there is no component " + what.substr(0, dot));
            continue;
        }
        const OperationInfo* operation = type->FindOperation(what.substr(dot == what.npos ? 0 : dot + 1));
        if (!operation) {
            good = one.Complain("there is no operation " + what);
            continue;
        }
        Binding& binding = bound[i];
        if (one.Has("with")) {
            if (!operation->argument) {
                good = one.Complain(what + " takes no value");
                continue;
            }
            // The deleter has to be given, since a shared_ptr to void cannot know how to destroy
            // the value.
            binding.argument = std::shared_ptr<void>(operation->argument->create(), operation->argument->destroy);
            good &= operation->argument->read(binding.argument.get(), one.Member("with"));
        } else if (operation->argument && operation->argument != argument) {
            good = one.Complain(what + " needs a value: \"with\"");
            continue;
        }
        binding.type = type;
        binding.operation = operation;
        // Without "on", a manager missing from this object is no mistake: the target stays empty
        // and Call looks for the living one.
        bool anyOne = !one.Has("on") && type->IsOneOfAKind();
        ReadScope* scope = &in.Scope();
        // The list is sized already and stays where it is until all references are found.
        scope->Resolve(on, one.Place(), [&binding, type, anyOne, scope, on, place = one.Place()](Object* object) {
            if (!object) return;
            if (type == &Object::StaticType()) {
                binding.target = Ref<Thing>(static_cast<Thing*>(object));
            } else if (Ref<Component> component = object->GetComponent(*type)) {
                binding.target = Ref<Thing>(static_cast<Thing*>(component.Get()));
            } else if (!anyOne) {
                scope->Complain(place, "\"" + on + "\" has no " + type->name);
            }
        });
    }
    return good;
}

void EventBase::CopyBindings(std::vector<Binding>& to, const std::vector<Binding>& from, const CopyMap& copies) {
    // This shares the argument values with the original; the loop then gives each binding its own,
    // with references inside copied through the same map.
    to = from;
    for (Binding& binding : to) {
        // A target that was not copied along stays as it is, so the copy calls the same object as
        // the original.
        if (Thing* copy = copies.Find(binding.target.Get())) binding.target = copy;
        if (binding.argument && binding.operation) {
            std::shared_ptr<void> own(binding.operation->argument->create(), binding.operation->argument->destroy);
            binding.operation->argument->copy(own.get(), binding.argument.get(), copies);
            binding.argument = own;
        }
    }
}

}  // namespace engine
