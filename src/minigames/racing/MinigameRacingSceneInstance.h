// Races against the clock on the player's own motorcycle: the keeper takes the fee, a track is drawn, and afterwards
// everybody is back at the hut.
#pragma once

#include "core/SceneInstance.h"
#include "minigames/IMinigamePrizes.h"
#include "player/PlayerHold.h"

class MinigameRacingScript;
class MinigameRacingUIScript;
class QuestDialogScript;

class MinigameRacingSceneInstance : public SceneInstance<MinigameRacingSceneInstance>, public IMinigamePrizes {
    COMPONENT(MinigameRacingSceneInstance, SceneInstance);

  public:
    float racingCost = 100;  ///< Lp
    Ref<QuestDialogScript> dialogScript;
    std::vector<Ref<MinigameRacingScript>> tracksList;
    Ref<Object> doneRacePlayerPos, doneRaceMotorPos;
    Ref<MinigameRacingUIScript> uiScript;

    void InteractRaceNPC();
    void OpenSelectMotorUI();
    void StartRace(const std::string& motorID);
    void DoneRace();

    bool IsInRace() const { return bool(currActiveTrack); }
    const Ref<MinigameRacingScript>& Track() const { return currActiveTrack; }
    std::vector<const ItemDropChances*> PrizeTables() const override;

    /// The track that is being raced now, absent when there is none.
    static Ref<MinigameRacingScript> Race();

  protected:
    void OnStarted() override;
    void OnUpdate() override;
    void OnDestroyed() override;

  private:
    void HideTracks();
    void ShowUsualHud(bool shows);

    Ref<MinigameRacingScript> currActiveTrack;
    std::string selectedMotorID;
    PlayerHold hold_;   ///< until they sit on it
    PlayerHold racer_;
};
