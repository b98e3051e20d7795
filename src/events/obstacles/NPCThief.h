// The thief: walks in and remembers what lies within his reach, takes one thing and runs. A blow makes him drop it.
#pragma once

#include "events/obstacles/BaseObstacleNPC.h"

class PickablesScript;

class NPCThief : public BaseObstacleNPC {
    COMPONENT(NPCThief, BaseObstacleNPC);

  public:
    // --- settings
    float scanningRadius = 5;     ///< metres within which he sees things
    float minDistanceToScan = 4;  ///< metres to where he goes: he doesn't look about before
    int maxItemToScan = 5;        ///< then he has seen enough
    float objectDetachForce = 3;  ///< upward impulse of what he drops
    Ref<Object> stolenItemRoot;   ///< where he carries it

    bool IsHuntedByGuard() const override { return true; }
    bool IsHarmless() const override { return BaseObstacleNPC::IsHarmless() && !_isItemStolen; }

    /// What he runs off with; absent while he has nothing.
    Ref<PickablesScript> Loot() const { return _isItemStolen ? _targetStealedItem : nullptr; }
    /// From where the thing lies, at once.
    void RunOffWith(const Ref<PickablesScript>& item);

  protected:
    void SpawnNPC() override;
    void OnPunch() override;
    void OnZeroHP() override;
    void KnockedOut() override;

    void Escaped() override;

    // --- each thief has his ways
    virtual bool Wants(const Ref<Object>& item) const;
    bool IsFree(const PickablesScript& item) const;  ///< to be taken now
    virtual void ItemChosen();
    virtual void ReachedItem();

    void Warn() { Announce("popup-item-steal"); }
    void ChooseItemToSteal();
    void StealItem();
    void Leave(bool isRunning);
    Ref<PickablesScript> _targetStealedItem;

  private:
    void WalkToDestinationUpdate();
    void WalkToTargetUpdate();

    void Scan();
    void OnItemPickedUp();        ///< the player was quicker
    void LetGoItem();
    std::string LootName() const;

    std::vector<Ref<PickablesScript>> _scannedItem;
    bool _isItemStolen = false;
};
