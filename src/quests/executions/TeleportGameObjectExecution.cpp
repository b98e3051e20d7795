#include "player/PlayerScript.h"
#include "quests/executions/BaseQuestExecution.h"

/// Puts an object, or the player, somewhere else.
struct TeleportGameObjectExecution : BaseQuestExecution {
    RECORD(TeleportGameObjectExecution, BaseQuestExecution);
    Ref<Object> objectTeleported, teleportTo;

    void Execute(const QuestExecutionContext&) const override {
        objectTeleported->SetActive(true);
        if (Ref<PlayerScript> player = objectTeleported->GetInParents<PlayerScript>()) {
            player->TeleportPlayer(teleportTo->Position(), teleportTo->EulerAngles(), true, true);
        } else {
            objectTeleported->SetPose(teleportTo->Position(), teleportTo->Rotation());
        }
    }
};
DESCRIBE(TeleportGameObjectExecution) { FIELDS(objectTeleported, teleportTo); }
KIND_OF(BaseQuestExecution, TeleportGameObjectExecution);
