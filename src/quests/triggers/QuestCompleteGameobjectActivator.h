#pragma once

#include "core/objects/ObjectsToActivateDeactivate.h"

using namespace engine;

/// Shows one set of objects until quests are done and their rewards taken, another one from then on. In a scene
/// without quests it goes by the save.
class QuestCompleteGameobjectActivator : public Component {
    COMPONENT(QuestCompleteGameobjectActivator, Component);

  public:
    std::string questID;
    bool checkMultipleQuests = false;          ///< the following in place of questID
    std::vector<std::string> multipleQuestID;
    bool checkMultipleUsingAnd = false;        ///< all of them; else one is enough
    ObjectsToActivateDeactivate objects;

    void Init();

  protected:
    void OnCreated() override { objects.DeactivateAllObjects(); }
    void OnStarted() override;

  private:
    bool IsDone() const;
    void QuestCompletedListener(std::string qID);
    Routine InitWhenSaveIsRead();
};
