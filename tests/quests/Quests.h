// Quest chains of a test's own, in place of the game's.
//
//     Ref<QuestManager> quests = WithChains({Chain("story", {{.QuestID = "s-1"}, {.QuestID = "s-2"}})});
//     quests->LoadQuestData({{"s-1", 1, true}});   // in a running game it has loaded from the hub by now
#pragma once

#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"

/// Each quest is followed by the next one.
inline Asset<QuestNPCHolder> Chain(const std::string& id, std::vector<QuestNPC> quests) {
    auto chain = std::make_shared<QuestNPCHolder>();
    for (size_t i = 0; i + 1 < quests.size(); ++i) quests[i].NextQuestID = quests[i + 1].QuestID;
    chain->questChainStringID = TextKey(id);
    chain->questNPCs = std::move(quests);
    return chain;
}

inline Ref<QuestManager> WithChains(std::vector<Asset<QuestNPCHolder>> chains) {
    Ref<Object> object = TheWorld().Create("Quests");
    object->SetActive(false);  // loads as soon as it wakes
    Ref<QuestManager> quests = object->Add<QuestManager>();
    quests->_questNPCHolderList = std::move(chains);
    object->SetActive(true);
    return quests;
}
