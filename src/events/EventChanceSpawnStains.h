// Customers dirty the floor. Every spot where a stain can be stands in the scene from the beginning; it is only
// switched on, and off again by the broom.
//
//     if (stains->IsDirty()) ...            when a customer has finished, before
//     stains->Execute(customer->object());  which may leave some where it is
#pragma once

#include "events/StainsDetectorArea.h"
#include "venue_services/LanoraUpgradeManager.h"

struct StainSaveData;

/// The stains of one room.
struct StainContainer {
    RECORD(StainContainer);
    LanoraRoomIDEnum roomId = LanoraRoomIDEnum::Default;
    std::vector<Ref<Object>> stainObj;
    Ref<StainsDetectorArea> area;
    int amountActiveForDirtyState = 0;  ///< what the room adds to the number from which all counts as dirty

    bool isRoomUnlocked = false;
};

class EventChanceSpawnStains : public Component {
    COMPONENT(EventChanceSpawnStains, Component);

  public:
    // --- settings
    float spawnChance = 0;                  ///< percent
    std::array<int, 2> spawnAmount{1, 1};   ///< the fewest and the most at a time
    std::vector<StainContainer> spawnList;  ///< saves rely on the order
    std::vector<Ref<Object>> tutorialStain;
    std::string awaitedAs;                  ///< a quest that "awaits" this needs no luck: there is always one to sweep

    Event<> onEventExecuted;            ///< a customer left stains, or could have
    Event<Ref<Object>> onTrashAdded;    ///< something to sweep
    Event<> onObjectDeactivated;        ///< something was swept
    Event<Ref<Object>> onTrashRemoved;  ///< what it was

    /// A customer has played: by chance stains appear in the room it is in.
    void Execute(const Ref<Object>& customer);
    /// `onCleaned` is called for each that is swept.
    void SpawnStainTutorial(std::function<void()> onCleaned);
    void SpawnAllLantaiKotor();

    // --- how dirty the rooms are that the player owns
    bool IsDirty() const;
    int GetObjActiveAmount() const;
    float GetActivePercentage() const;  ///< 0 to 1, of all spots
    const std::vector<Ref<Object>>& ActiveStains() const { return objActiveList; }

    void Load(const std::vector<StainSaveData>& saved);
    std::vector<StainSaveData> Save() const;

  protected:
    void OnCreated() override;
    void OnStarted() override;

  private:
    Routine MindQuests();
    void SwitchOn(const Ref<Object>& stain, std::function<void()> onCleaned = nullptr);
    void OnTrashCleaned(const Ref<Object>& stain);
    void RoomUnlockedListener(LanoraRoomIDEnum roomId);

    std::vector<Ref<Object>> objActiveList;
};
