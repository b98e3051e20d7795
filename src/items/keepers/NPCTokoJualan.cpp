/*
 * Runs the sale of a whole box of items. Interact quotes the price in a talk, the answer calls
 * SellAllItem, and that goes on to Buy unless a quest needs something and the player declines. Buy
 * pays, closes the shop for a moment and has the box emptied, either at once or by the lid's
 * animation.
 */
#include "items/keepers/NPCTokoJualan.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "engine/animation/Animator.h"
#include "items/keepers/Counter.h"
#include "items/keepers/OnTriggerEnterSellPlaceable.h"
#include "items/trade/NeededByQuest.h"
#include "persistence/OfflineDataManager.h"
#include "quests/triggers/OnTriggerEnterEventQuest.h"

DESCRIBE(NPCTokoJualan) {
    FIELDS(dialogHaveItemSellID, dialogNoItemSellID, interactTrigger, sellPlaceable, dialogScript, kotakAnim,
           _useRecycleAudio, _percentageProfit);
    OPERATIONS(Interact, SellAllItem, OnAnimationStart, OnAnimationComplete);
}

void NPCTokoJualan::Interact() {
    int count = sellPlaceable->Count();
    if (count == 0) return Counter::Talk(dialogScript, dialogNoItemSellID);
    CutsceneCalls calls;
    calls.substitutions = {{"[jumlahItem]", std::to_string(count)},
                           {"[totalHarga]", std::to_string(int(sellPlaceable->CountMoney(_percentageProfit)))}};
    Counter::Talk(dialogScript, dialogHaveItemSellID, calls);
}

void NPCTokoJualan::SellAllItem() {
    // The answer may come later, so the callback holds a Ref and checks that the shop still
    // exists.
    UnlessQuestsNeed(sellPlaceable->Items(), {"sell-needed", "sell-needed-yes"}, [self = Ref(this)] {
        if (self) self->Buy();
    });
}

void NPCTokoJualan::Buy() {
    // Paid before the box is emptied, because the sum is counted from what lies in it.
    GameManager::Instance()->AddCurrency(MoneyType::Lp, sellPlaceable->CountMoney(_percentageProfit), true);
    // Stays off until OnAnimationComplete, so the player can't start another sale meanwhile.
    interactTrigger->SetEnabled(false);
    sellPlaceable->SetAllPickableLayerDefault();
    constexpr float kWithLid = 2, kWithout = 1;
    if (kotakAnim) {
        // With a lid, the items stay until the clip calls OnAnimationStart.
        kotakAnim->Fire("recycle");
    } else {
        Destroy();
    }
    // Opens the shop again after 2 seconds with a lid or 1 without, even if no clip reports its
    // end.
    backLater = Tween::Later(Ref<Object>(object()), kotakAnim ? kWithLid : kWithout, [this] { OnAnimationComplete(); }).Id();
    AudioManager::Instance()->PlaySFXAtPoint(_useRecycleAudio ? "Recycling" : "Sell", sellPlaceable->object()->Position());
}

void NPCTokoJualan::Destroy() {
    sellPlaceable->DestroyAllPickable();
    OfflineDataManager::Instance()->SaveAllData();
}

void NPCTokoJualan::OnAnimationStart() { Destroy(); }

void NPCTokoJualan::OnAnimationComplete() {
    // Reached from the clip or the timer; if the clip is first, the pending timer is dropped.
    Tween::Cancel(std::exchange(backLater, -1));
    interactTrigger->SetEnabled(true);
}
