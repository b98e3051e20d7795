/*
 * Moves one object to the position and rotation of another, in the way that suits what it is. The
 * player goes through TeleportPlayer, a character through TeleportNPC, and other objects have
 * their pose set directly. The four flags matter only for a character.
 */
#include "player/PlayerScript.h"
#include "quests/executions/BaseQuestExecution.h"
#include "quests/npc/NPCControllerScript.h"

/// Puts an object, or the player, somewhere else.
struct TeleportGameObjectExecution : BaseQuestExecution {
    RECORD(TeleportGameObjectExecution, BaseQuestExecution);
    Ref<Object> objectTeleported, teleportTo;
    // What the player can do with somebody who is put there.
    bool activateQuestInteraction = true, activateGiveItemInteraction = false, activatePayMoneyInteraction = false;
    bool activateLookAtPlayerDetector = false;  ///< true: they take no notice of the player

    void Execute(const QuestExecutionContext&) const override {
        // Done before the branches, so a step that moves a hidden object also switches it on.
        objectTeleported->SetActive(true);
        // Searches upwards, so naming a part below the player moves the player and not just that
        // part.
        if (Ref<PlayerScript> player = objectTeleported->GetInParents<PlayerScript>()) {
            player->TeleportPlayer(teleportTo->Position(), teleportTo->EulerAngles(), true, true);
        } else if (Ref<NPCControllerScript> npc = objectTeleported->Get<NPCControllerScript>()) {
            npc->TeleportNPC(teleportTo, {activateQuestInteraction, activateGiveItemInteraction, activatePayMoneyInteraction,
                                          activateLookAtPlayerDetector});
        } else {
            objectTeleported->SetPose(teleportTo->Position(), teleportTo->Rotation());
        }
    }
};
DESCRIBE(TeleportGameObjectExecution) {
    FIELDS(objectTeleported, teleportTo, activateQuestInteraction, activateGiveItemInteraction,
           activatePayMoneyInteraction, activateLookAtPlayerDetector);
}
KIND_OF(BaseQuestExecution, TeleportGameObjectExecution);
