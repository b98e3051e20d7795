// A boss who can be challenged until he is beaten once: his talk, the fight with its music, a reward, the way out.
// Data binds the steps: the gong to EnterDungeon, the end of the talk to InitializeBossFight, the boss's onDead to
// OnBossDefeated, the way out to ExitDungeon.
#pragma once

#include "combat/BossFight.h"
#include "items/RewardData.h"

class BossBaseClass;
class QuestDialogScript;

class BossDungeon : public BossFight {
    COMPONENT(BossDungeon, BossFight);

  public:
    std::string dungeonID;                 ///< in the save once he is beaten
    Ref<Object> npcBossObject;             ///< there during the fight only
    Ref<BossBaseClass> boss;
    Ref<QuestDialogScript> npcDialog;      ///< who talks before
    std::string startingDialogueID;
    Ref<Object> enterDungeonInteract, exitDungeonInteract;
    Ref<Object> exitDungeonPos;
    std::vector<RewardData> reward;
    float _rewardScreenDelay = 1;          ///< seconds after his fall
    Event<> onFightBegins, onFightEnds;    ///< won or lost: opens and closes the place

    bool IsComplete() const { return _isDungeonComplete; }
    void EnterDungeon();
    void InitializeBossFight();
    void OnBossDefeated();
    void ExitDungeon();

  protected:
    void OnStarted() override;
    void PlayerIsBack() override;

  private:
    void LoadDungeonState();
    static void TellOfRing();
    void DungeonBossDefeated();
    void GetReward();
    void Leave();                          ///< the beaten one, and his way out

    bool _isDungeonComplete = false;
    bool _dungeonIsStarted = false;        ///< he has fought in this visit to the scene
    Vec3 bossPlace{0};
    Quat bossLooks{1, 0, 0, 0};
};
