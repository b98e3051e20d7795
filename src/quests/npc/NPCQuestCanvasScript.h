// The sign over somebody who has quests: there is one, it is under way, it is done.
#pragma once

#include "characters/LookAtCamScript.h"

class NPCQuestCanvasScript : public LookAtCamScript {
    COMPONENT(NPCQuestCanvasScript, LookAtCamScript);

  public:
    Ref<Object> availableQuestMarker, onProgressQuestMarker, finishedQuestMarker;  ///< one of them shows
    std::string _questID;                                                          ///< whose progress it follows

    void SetQuestAvailable() { Show(availableQuestMarker); }
    void SetQuestOnProgress(std::string id);
    void QuestFinished(std::string id);

  protected:
    void OnUpdate() override;

  private:
    void Show(const Ref<Object>& marker);
};

/// The same signs for the map, lying flat under its camera.
class NPCQuestMapIconScript : public NPCQuestCanvasScript {
    COMPONENT(NPCQuestMapIconScript, NPCQuestCanvasScript);

  public:
    Vec3 setRotationTo{90, 0, 0};  ///< degrees, in the world

  protected:
    void OnUpdate() override { object()->SetEulerAngles(setRotationTo); }
};
