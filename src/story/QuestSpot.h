// Something in the world that a quest is about: a place to reach, a thing to use, cut or sweep. It is there only while
// it is that quest's turn. The templates quests/place, quests/thing, quests/rope and quests/stain are made with it.
//
// A quest that somebody gave must have begun, and gets one step of progress. One that nobody gives is begun and done by
// it, with its reward.
#pragma once

#include "engine/World.h"

class BaseStorySceneInstance;
using namespace engine;

class QuestSpot : public Component {
    COMPONENT(QuestSpot, Component);

  public:
    std::string quest;   ///< its id
    bool stays = false;  ///< can be used again; else it goes
    bool begins = false; ///< only begins its quest: something else ends it, such as a fight
    std::string workSound;  ///< when set, it takes a while: the picture turns black, and this is heard
    Event<> onDone;

    void Use();    ///< for interactions and tools
    void Enter();  ///< for places: the player stands still until the quest's last talk is over

    /// The story says which quest is the current one, and whether something is still to be done for it.
    void Refresh(const std::string& current, bool isOpen);

  protected:
    void OnEnabled() override;

  private:
    void Done();
    Ref<BaseStorySceneInstance> Story() const;
};
