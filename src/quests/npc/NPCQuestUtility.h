// The parts of somebody who has quests. Those that aren't set are passed over.
#pragma once

#include "engine/World.h"

class NPCQuestCanvasScript;
class NPCQuestMapIconScript;
class NPCRigSystem;
class OnTriggerGiveItem;
class OnTriggerPayMoney;
using namespace engine;

class NPCQuestUtility : public Component {
    COMPONENT(NPCQuestUtility, Component);

  public:
    Ref<Object> interactionTrigger;  ///< for talking; has an OnTriggerEnterNPCQuest
    Ref<NPCQuestCanvasScript> canvas;
    Ref<OnTriggerGiveItem> giveItemInteraction;
    Ref<OnTriggerPayMoney> payMoneyInteraction;
    Ref<NPCQuestMapIconScript> mapIcon;
    Ref<NPCRigSystem> npcLookRigScript;

    void SetInteractionTrigger(bool isActive);
    void SetQuestCanvas(bool isActive);
    void SetMapIconAvailable() { SetMapIcon(true); }
    void SetMapIconInProgress(const std::string& questID);
    void SetMapIconInactive() { SetMapIcon(false); }
    void SetMapIcon(bool isAvailable);
    void SetMapIconFinished(const std::string& questID);
    void SetActiveGiveItemInteraction(bool isActive);
    void SetActivePayMoneyInteraction(bool isActive);
    void SetEmptyInventorySlotRequired(int slots);

    /// On the canvas and on the map. An empty id: a quest is to be had.
    void ShowQuest(const std::string& idInProgress);
    void HideAll();  ///< nothing to talk about, nothing to see
};
