/*
 * Fixes the sum to steal when the ghost sets out, takes it when the ghost has done its action, and
 * pays it back if the staff catch it.
 */
#include "events/obstacles/EventObstacleTuyul.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "events/obstacles/NPCGhost.h"

DESCRIBE(StealMoneyPercentage) {
    FIELDS(minimumMoneyAmount, maximumMoneyAmount, stealPercentage);
}
DESCRIBE(EventObstacleTuyul) {
    FIELDS(stealPercentages);
}

void EventObstacleTuyul::InitializeEvent() {
    float money = GameManager::Instance()->moneyLp();
    stealAmount = stolen = 0;
    for (const StealMoneyPercentage& tier : stealPercentages) {
        // Both bounds are exclusive, and a later tier overrides an earlier one. With 0 to 1000 at
        // 10 % and 500 to 2000 at 20 %, a player with 800 loses 160. If none fits, nothing is
        // stolen.
        if (money <= tier.minimumMoneyAmount || money >= tier.maximumMoneyAmount) continue;
        stealAmount = money * tier.stealPercentage / 100;
    }
    EventObstacleGhost::InitializeEvent();
}

/// From now on the event is over for a save: it doesn't steal a second time.
void EventObstacleTuyul::ActionDone(NPCGhost& ghost) {
    Ref<GameManager> game = GameManager::Instance();
    // The player may have spent money meanwhile: of 200 planned, only 150 go if 150 are left.
    stolen = std::min(stealAmount, game->moneyLp());
    AudioManager::Instance()->PlaySFXAtPoint("Thief Stealing", ghost.object()->Position());
    game->ReduceCurrency(MoneyType::Lp, stolen, false);
    if (stolen > 0) TellLoss("popup-thief-gone", game->GetFormattedCurrency(MoneyType::Lp, stolen, true));
    eventComplete = true;
    ghost.Flee();
}

void EventObstacleTuyul::CaughtByStaff() {
    if (stolen > 0) GameManager::Instance()->AddCurrency(MoneyType::Lp, stolen, false);
    // Cleared so that a second call pays nothing.
    stolen = 0;
}

/// It may come again while the last one still lies there.
void EventObstacleTuyul::EventComplete() {
    EventObstacleGhost::EventComplete();
    ReportEnd();
}
void EventObstacleTuyul::DespawnNPC(const Ref<Object>& npc) { EventBaseClass::DespawnNPC(npc); }
