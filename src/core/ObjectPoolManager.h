// Objects made ahead of time and used again, by name: pedestrians and whatever else comes and goes often.
#pragma once

#include <deque>
#include <map>

#include "core/SceneInstance.h"

struct PoolObject {
    RECORD(PoolObject);
    std::string Name;              ///< the pool's key, and the name of every object it makes
    Asset<engine::Template> Template;
    int StartSize = 0;             ///< made when the scene starts; no pool when 0
    bool ReuseTemplate = false;    ///< hands out its objects in turn, also those still in use
    Ref<Object> original;          ///< copied when there is no template file
    std::deque<Ref<Object>> _pooledObject;
};

class ObjectPoolManager : public SceneInstance<ObjectPoolManager> {
    COMPONENT(ObjectPoolManager, SceneInstance);

  public:
    std::vector<PoolObject> _listPrePoolObject;

    /// Nothing when a pool of that name exists.
    void RegisterPool(const Ref<Object>& original, int size, bool reuseTemplate);
    void RegisterPool(const std::string& id, const Ref<Object>& original, int size, bool reuseTemplate);
    void RegisterPool(const std::string& id, const Asset<Template>& original, int size, bool reuseTemplate);
    bool IsPoolExists(const std::string& id) const { return _poolDictionary.contains(id); }
    /// Absent when there is no such pool. Without `setActive` the object comes hidden.
    Ref<Object> SpawnFromPool(const std::string& id, bool setActive, const Ref<Object>& parent = nullptr,
                              Vec3 localPos = Vec3(0), Vec3 localEulerAngles = Vec3(0), Vec3 localScale = Vec3(1));
    void BackToPool(const Ref<Object>& obj);

  protected:
    void OnStarted() override;

  private:
    void Register(PoolObject pool);
    Ref<Object> Create(const PoolObject& pool, const Ref<Object>& parent);
    Ref<Object> Holder();

    Ref<Object> _parentObjectPool;
    std::map<std::string, PoolObject> _poolDictionary;
};
