// The casino: how much may be played in a day. Each start of a game adds points; the round that ends with the limit
// reached is the last one, and the casino sleeps until the morning.
#pragma once

#include "core/SceneInstance.h"
#include "minigames/BaseMiniGame.h"
#include "persistence/ISaved.h"

class QuestDialogScript;

class CasinoManager : public SceneInstance<CasinoManager>, public ISaved {
    COMPONENT(CasinoManager, SceneInstance);

  public:
    int limitToPlay = 5;              ///< the limit is 5 points more
    Ref<QuestDialogScript> dialogScript;  ///< says good night
    int counterPlay = 0;              ///< points of today
    int counterWin = 0;               ///< only kept
    bool closed = false;              ///< for the rest of the day
    Event<> OnClosed;                 ///< it closed, or a new day began

    bool IsClosed() const { return closed; }
    bool CheckIsAvailableToPlay() const { return !closed; }
    void AddCounter(int value);
    /// At the end of a round: closes when it was the last one.
    void CallNPCCasino(MiniGameType type);
    void ForceClosed(MiniGameType type);
    void ResetState();                ///< each morning
    void Greet();                     ///< the hostess, who knows whether it is closed

    SaveTurn Turn() const override { return SaveTurn::Casino; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnStarted() override;
};
