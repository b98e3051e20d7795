/*
 * Puts the one prop that matches an item on a body part of the customer, in place of the prop
 * before it, and ties a phone to its station.
 */
#include "venue/customers/ObjectsOnCustomerScript.h"

#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/SmartphoneOnCustHandScript.h"
#include "venue/stations/Stations.h"

DESCRIBE(SpawnedObjectContainer) { FIELDS(itemID, prefab); }
DESCRIBE(ObjectsOnCustomerScript) { FIELDS(bodyPart, spawnPos); }

void ObjectsOnCustomerScript::SpawnObject(const std::string& itemID, const Ref<LanoraTableScript>& setup) {
    // Done before the search, so an item without an entry leaves the part bare.
    DespawnAllObjects();
    for (SpawnedObjectContainer& container : spawnPos) {
        if (container.itemID != itemID) continue;
        Ref<Object> part = object()->GetInParents<CustomerScript>()->object()->FindDeep(bodyPart);
        Ref<Object> prop = container.spawnedObject = TheWorld().Copy(container.prefab, part);
        // The copy hangs below the body part; clearing its local placement puts it exactly on that
        // part's origin, turned and scaled with it.
        prop->SetLocalPosition({});
        prop->SetLocalRotation(Quat(1, 0, 0, 0));
        prop->SetLocalScale(Vec3(1));
        auto phone = prop->Get<SmartphoneOnCustHandScript>();
        if (phone && setup) phone->Init(setup.As<SmartphoneTableScript>());
        return;
    }
}

void ObjectsOnCustomerScript::DespawnAllObjects() {
    // The exchange empties each slot, so no entry keeps pointing at a destroyed prop.
    for (SpawnedObjectContainer& container : spawnPos) engine::Destroy(std::exchange(container.spawnedObject, nullptr));
}
