// Buys old things: the player fills a box, talks to the keeper, and sells all that is in it at once. The second-hand
// shop, the recycling stand and the fish buyer are three of these; they differ in what they take and what they pay.
#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
}
class OnTriggerEnterEventQuest;
class OnTriggerEnterSellPlaceable;
class QuestDialogScript;
using namespace engine;

class NPCTokoJualan : public Component {
    COMPONENT(NPCTokoJualan, Component);

  public:
    std::string dialogHaveItemSellID, dialogNoItemSellID;  ///< talks
    Ref<OnTriggerEnterEventQuest> interactTrigger;         ///< how the player talks to them
    Ref<OnTriggerEnterSellPlaceable> sellPlaceable;        ///< the box
    Ref<QuestDialogScript> dialogScript;
    Ref<Animator> kotakAnim;         ///< the box's lid; its clip calls the last two operations
    bool _useRecycleAudio = false;   ///< else it sounds like a till
    float _percentageProfit = 10;    ///< of what the things cost

    void Interact();
    /// An answer in the talk. Asks once more when a quest needs something of it.
    void SellAllItem();
    void OnAnimationStart();
    void OnAnimationComplete();

  private:
    void Buy();
    void Destroy();
    int backLater = -1;  ///< the call that opens the shop again
};
