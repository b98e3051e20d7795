/*
 * Keeps one root object alive across scene changes and hangs others below it, so that they last
 * with it.
 */
#include "core/DontDestroy.h"

DESCRIBE(DontDestroy) {}

void DontDestroy::InitializeAwake() {
    TheWorld().KeepAcrossScenes(Ref<Object>(object()));
}

void DontDestroy::AttachObject(Ref<Object> obj) {
    obj->SetParent(Ref<Object>(object()));
}

void core::KeepBelowRoot(const Ref<Object>& object) {
    // The root itself is left out, as it can't become its own child.
    if (!object || object->Get<DontDestroy>()) return;
    Ref<DontDestroy> root = DontDestroy::Instance();
    if (root && !(object->Parent() == root->object())) root->AttachObject(object);
}

Ref<Object> core::MakeManager(const std::string& name) {
    std::string path = "Managers/" + name;
    // A name without a template gives null, so callers have to check the result.
    if (!Template::AssetExists(path)) return nullptr;
    return TheWorld().Copy(Asset<Template>(path));
}
