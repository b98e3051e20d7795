#pragma once

#include "core/SceneInstance.h"
#include "quests/QuestMarkableIDEnum.h"

/// Something in the scene that a quest's marker can point at. It lists itself.
class QuestMarkableScript : public Component {
    COMPONENT(QuestMarkableScript, Component);

  public:
    QuestMarkableIDEnum markableIDEnum = QuestMarkableIDEnum::ch0Ivan;

  protected:
    void OnCreated() override;
};

class QuestMarkableListScript : public SceneInstance<QuestMarkableListScript> {
    COMPONENT(QuestMarkableListScript, SceneInstance);

  public:
    std::vector<Ref<QuestMarkableScript>> markableTargetsList;

    /// The first active one with that id.
    Ref<Object> GetMarkablePos(QuestMarkableIDEnum e) const;
};
