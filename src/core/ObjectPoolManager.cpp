/*
 * Keeps idle copies of objects under an id, to hand them out again instead of making new ones.
 * Registering fills a queue with inactive copies; SpawnFromPool takes from its front and makes
 * another when it is empty, and BackToPool switches the object off and queues it again. The
 * object's name is the link back to its pool.
 */
#include "core/ObjectPoolManager.h"

#include <algorithm>

DESCRIBE(PoolObject) {
    FIELDS(Name, Template, StartSize, ReuseTemplate);
}
DESCRIBE(ObjectPoolManager) {
    FIELDS(_listPrePoolObject);
    OPERATIONS(BackToPool);
}

void ObjectPoolManager::OnStarted() {
    for (const PoolObject& pool : _listPrePoolObject) {
        if (pool.StartSize > 0) Register(pool);
    }
}

void ObjectPoolManager::RegisterPool(const Ref<Object>& original, int size, bool reuseTemplate) {
    RegisterPool(original->name, original, size, reuseTemplate);
}

void ObjectPoolManager::RegisterPool(const std::string& id, const Ref<Object>& original, int size, bool reuseTemplate) {
    PoolObject pool;
    pool.Name = id;
    pool.original = original;
    pool.StartSize = size;
    pool.ReuseTemplate = reuseTemplate;
    Register(std::move(pool));
}

void ObjectPoolManager::RegisterPool(const std::string& id, const Asset<engine::Template>& original, int size,
                                     bool reuseTemplate) {
    PoolObject pool;
    pool.Name = id;
    pool.Template = original;
    pool.StartSize = size;
    pool.ReuseTemplate = reuseTemplate;
    Register(std::move(pool));
}

void ObjectPoolManager::Register(PoolObject pool) {
    // The first registration of an id wins; a later one is ignored, even with another template or
    // size.
    if (IsPoolExists(pool.Name)) return;
    for (int i = 0; i < pool.StartSize; ++i) pool._pooledObject.push_back(Create(pool, Holder()));
    _poolDictionary.emplace(pool.Name, std::move(pool));
}

Ref<Object> ObjectPoolManager::Create(const PoolObject& pool, const Ref<Object>& parent) {
    // Copied below the holder, which is inactive, so that nothing in it wakes before it is wanted.
    Ref<Object> made = pool.original ? TheWorld().Copy(pool.original, parent) : TheWorld().Copy(pool.Template, parent);
    made->SetActive(false);
    // BackToPool finds the pool by this name, so an object that is renamed while in use doesn't
    // return to the queue.
    made->name = pool.Name;
    return made;
}

Ref<Object> ObjectPoolManager::Holder() {
    if (!_parentObjectPool) {
        _parentObjectPool = TheWorld().Create("Parent Object Pool", Ref<Object>(object()));
        _parentObjectPool->SetActive(false);
    }
    return _parentObjectPool;
}

Ref<Object> ObjectPoolManager::SpawnFromPool(const std::string& id, bool setActive, const Ref<Object>& parent,
                                             Vec3 localPos, Vec3 localEulerAngles, Vec3 localScale) {
    auto found = _poolDictionary.find(id);
    if (found == _poolDictionary.end()) return nullptr;
    PoolObject& pool = found->second;
    Ref<Object> taken;
    // Objects may have been destroyed while they waited; those are dropped from the queue here.
    while (!taken && !pool._pooledObject.empty()) {
        taken = pool._pooledObject.front();
        pool._pooledObject.pop_front();
    }
    if (!taken) taken = Create(pool, Holder());
    // A reused object goes to the back at once and is never idle. With three copies, the fourth
    // spawn moves the first one, even if it is still in use.
    if (pool.ReuseTemplate) pool._pooledObject.push_back(taken);
    taken->SetParent(parent, false);
    taken->SetLocalPosition(localPos);
    taken->SetLocalEulerAngles(localEulerAngles);
    taken->SetLocalScale(localScale);
    // Switched on last, so that it wakes in its final place. Without setActive the caller has to
    // do it.
    if (setActive) taken->SetActive(true);
    return taken;
}

void ObjectPoolManager::BackToPool(const Ref<Object>& obj) {
    if (!obj) return;
    obj->SetActive(false);
    obj->SetParent(Holder(), false);
    auto found = _poolDictionary.find(obj->name);
    // An object of no known pool just stays inactive below the holder. Reused ones are in the
    // queue already.
    if (found == _poolDictionary.end() || found->second.ReuseTemplate) return;
    auto& idle = found->second._pooledObject;
    // Returned twice, an object would be queued twice and handed to two users.
    if (std::find(idle.begin(), idle.end(), obj) == idle.end()) idle.push_back(obj);
}
