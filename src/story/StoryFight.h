// A fight of a story: bosses in an arena. It takes the player there and begins. When all bosses are down the picture turns
// black, the quest is done, and its last talk begins; when the player dies, they wake up in hospital, the bosses are well
// again, and the story begins again where the quest's `backTo` says.
//
//     {"name": "Fight Q2", "StoryFight": {"quest": "Story2-1", "bosses": [{"boss": "Thug", "at": "Left"}], "playerPlace": "Start", "arena": "Arena"}}
//     {"on": "Fight Q2", "do": "StoryFight.Start"}
#pragma once

#include "characters/PersonHold.h"
#include "combat/BossFight.h"
#include "core/objects/ObjectsToActivateDeactivate.h"

class BaseStorySceneInstance;
class BossBaseClass;

struct FightingBoss {
    RECORD(FightingBoss);
    Ref<BossBaseClass> boss;
    Ref<Object> at;
};

class StoryFight : public BossFight {
    COMPONENT(StoryFight, BossFight);

  public:
    std::vector<FightingBoss> bosses;
    Ref<Object> playerPlace;
    Ref<Object> arena;                 ///< its barriers and what else is there only meanwhile; inactive at first
    Ref<Object> trashArea;             ///< clears away what lies about, in the first moment
    ObjectsToActivateDeactivate objectsDuring;
    std::vector<Ref<Object>> without;  ///< people who keep away meanwhile
    bool musicGoesOn = false;          ///< after it was won, until something else asks for music
    std::string quest;                 ///< done by the victory; may be empty
    Event<> onWon, onLost;             ///< the picture is black when it was won

    void Start();          ///< at once: the picture is black already
    void StartWithFade();

  protected:
    void OnCreated() override;
    void PlayerIsBack() override;

  private:
    void BossDied();
    void Won();
    void CloseArena();

    size_t defeated_ = 0;
    std::vector<PersonHold> away_;
};
