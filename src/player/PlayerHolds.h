// Who holds which parts of the player now. Others use PlayerHold.
#pragma once

#include <vector>

#include "engine/World.h"
#include "player/PlayerHold.h"

using namespace engine;

/// Time and pointer are held in the main menu too, where there is no player: the table belongs to the world.
class PlayerHolds : public System {
  public:
    ~PlayerHolds() override;
    void BeginFrame() override { Refresh(); }  // ends the holds of those who are gone

    void Add(std::shared_ptr<PlayerHold::Entry> entry);
    void Remove(const std::shared_ptr<PlayerHold::Entry>& entry);
    unsigned Held() const;
    /// Tells the game what has changed.
    void Refresh();
    /// Tells it everything: a player or a screen has come or gone.
    void RefreshAll();

  private:
    void Tell(unsigned changed);

    std::vector<std::shared_ptr<PlayerHold::Entry>> entries;
    unsigned told = 0;
};
