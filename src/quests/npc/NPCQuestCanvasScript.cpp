/*
 * Shows at most one of three markers, and goes over to the finished one when QuestManager reports
 * the followed quest done.
 */
#include "quests/npc/NPCQuestCanvasScript.h"

#include "engine/ui/Canvas.h"
#include "player/PlayerHold.h"
#include "quests/QuestManager.h"

DESCRIBE(NPCQuestCanvasScript) { FIELDS(availableQuestMarker, onProgressQuestMarker, finishedQuestMarker); }
DESCRIBE(NPCQuestMapIconScript) { FIELDS(setRotationTo); }

/// Not in cutscenes.
void NPCQuestCanvasScript::OnUpdate() {
    UpdateLookAtPlayer();
    if (Ref<Canvas> canvas = Get<Canvas>()) canvas->SetEnabled(!PlayerHold::IsHeld(kHud));
}

void NPCQuestCanvasScript::Show(const Ref<Object>& marker) {
    for (const Ref<Object>& each : {availableQuestMarker, onProgressQuestMarker, finishedQuestMarker}) {
        // When the wanted marker isn't set, the others are still hidden and nothing shows.
        if (each) each->SetActive(each == marker);
    }
}

void NPCQuestCanvasScript::SetQuestOnProgress(std::string id) {
    Show(onProgressQuestMarker);
    _questID = id;
    Ref<QuestManager> quests = QuestManager::Instance();
    if (quests->IsQuestComplete(id)) QuestFinished(id);
    // Removed before it is added, so repeated calls leave one subscription. The check above
    // catches a quest that was complete before anybody listened.
    quests->OnQuestFinish.Remove(this, &NPCQuestCanvasScript::QuestFinished);
    quests->OnQuestFinish.Add(this, &NPCQuestCanvasScript::QuestFinished);
}

void NPCQuestCanvasScript::QuestFinished(std::string id) {
    if (id == _questID) Show(finishedQuestMarker);
}
