// Who comes when: customers in groups with conditions, from which one is drawn. For the stations and the coin arcade.
#pragma once

#include "engine/World.h"
#include "quests/QuestAvailableTime.h"
#include "venue/stations/PCPartEnums.h"

using namespace engine;

struct CustomerIDAndPrefab {
    RECORD(CustomerIDAndPrefab);
    std::string customerID;  ///< unique; saved with the station, and the key of the customer's name
    Asset<Template> prefab;
};

/// Customers who come under the same conditions.
struct RatingBasedCustomer {
    RECORD(RatingBasedCustomer);
    int requiredRatingLevel = 0;  ///< of the venue; 0: always
    QuestAvailableTime spawnTime = QuestAvailableTime::AllTheTime;
    PCPartThemeEnum pcThemeSpecialCustGroup = PCPartThemeEnum::Normal;  ///< the stations that they come for
    int limitSpawnInThisGroup = -1;  ///< most present at once; 0 or less: any number
    bool canSpawnWhenNPCComplexityLow = true;
    bool hideFromRatingApp = false;
    bool isFeaturedGroup = false;
    std::vector<CustomerIDAndPrefab> customerPrefabs;

    int currSpawnThisGroup = 0;  ///< present now
    bool CanCustomerGroupSpawn(PCPartThemeEnum theme) const;
    bool IsLevelRequirementMet() const;
    bool IsSpawnedReachedLimit() const {
        return limitSpawnInThisGroup > 0 && currSpawnThisGroup >= limitSpawnInThisGroup;
    }
};

class CustomerGroups {
  public:
    /// The index of a group that may come now, for stations of that theme; -1: none. featuredChance: percent for the
    /// featured ones where both kinds could come.
    static int Draw(const std::vector<RatingBasedCustomer>& groups, PCPartThemeEnum theme, float featuredChance);
    /// The group of a saved customer, and its template; -1: nobody knows them.
    static int Find(const std::vector<RatingBasedCustomer>& groups, const std::string& customerID, Asset<Template>& prefab);
};
