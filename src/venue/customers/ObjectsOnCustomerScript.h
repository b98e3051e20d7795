// One part of a customer's body on which it wears or holds what it plays with.
#pragma once

#include "engine/World.h"

using namespace engine;
class LanoraTableScript;

struct SpawnedObjectContainer {
    RECORD(SpawnedObjectContainer);
    std::string itemID;      ///< the part of the station that it stands for
    Asset<Template> prefab;
    Ref<Object> spawnedObject;
};

class ObjectsOnCustomerScript : public Component {
    COMPONENT(ObjectsOnCustomerScript, Component);

  public:
    std::string bodyPart;  ///< name of the object below the customer that carries it
    std::vector<SpawnedObjectContainer> spawnPos;
    /// In place of what is there; nothing for an item without an entry.
    void SpawnObject(const std::string& itemID, const Ref<LanoraTableScript>& setup);
    void DespawnAllObjects();
};
