/*
 * Opens the trainer's workout and rewards a win. The skill buff is read once the game is
 * initialized and again when it changes, and Execute turns it into the health increase of this
 * round. Equipment, reward and settings go to the manager before the game is called.
 */
#include "minigames/gym/InteractedGymNPC.h"

#include "core/GameManager.h"
#include "minigames/MiniGameManager.h"
#include "persistence/OfflineDataManager.h"
#include "venue_services/SkillManager.h"

DESCRIBE(InteractedGymNPC) {
    FIELDS(miniGameType, payment, defaultScore, id, overrideThisValue, maxScore, timer, isUsingFade, gymCamera, gymObject,
           defaultHealthIncrease, OnPerfect, OnSuccess, OnFailed, OnCancelled);
    OPERATIONS(Execute);
}

void InteractedGymNPC::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        RecalculateSkillBuff();
        SkillManager::Instance()->OnTotalStatBuffChanged.Add(this, &InteractedGymNPC::SkillBuffChangedListener);
    });
}

void InteractedGymNPC::SkillBuffChangedListener(SkillStatBuffTypeEnum buffType) {
    if (buffType == SkillStatBuffTypeEnum::GymMaxHealthIncrease) RecalculateSkillBuff();
}

void InteractedGymNPC::RecalculateSkillBuff() {
    // Back to 0 first, so a buff that is gone no longer counts.
    addHpSkillBuff = 0;
    for (const SkillStatBuff& buff : SkillManager::Instance()->GetStatBuff(SkillStatBuffTypeEnum::GymMaxHealthIncrease)) {
        if (buff.valueType == SkillStatBuffValueType::Point) addHpSkillBuff = buff.value;
    }
}

bool InteractedGymNPC::Execute() {
    // Worked out at each start: 2 by default and a buff of 1.5 give 3, as the fraction is cut off.
    healthIncrease = GetHealthIncreaseValue();
    onWon = [this] {
        AddHealth();
        // Noted only on a win, so a lost workout leaves the trainer available.
        OfflineDataManager::Instance()->dailyStringList.push_back(id);  // the trainer has time again tomorrow
    };
    SetUp(miniGameType);
    Ref<MiniGameManager> games = MiniGameManager::Instance();
    const bool opened = games->Call();
    Ref<InteractedGymNPC> self(this);
    games->SetEvent([self] { self->OnPerfect(); }, [self] { self->OnSuccess(); }, [self] { self->OnFailed(); },
                    [self] { self->OnCancelled(); });
    return opened;
}
