#pragma once

#include "engine/World.h"

using namespace engine;

class EnemyPreman;
class QuestDialogScript;

/// Somebody of a story who talks until he turns out to be a thug.
class EnemyPremanSementara : public Component {
    COMPONENT(EnemyPremanSementara, Component);

  public:
    Ref<QuestDialogScript> dialouge;
    Ref<Object> dialoguePreman;     ///< who talks
    Ref<EnemyPreman> enemyPreman;   ///< who fights, with his spot set

    void StartDialouge();
    void InitEnemyPreman();
};
