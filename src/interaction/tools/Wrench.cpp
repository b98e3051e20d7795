/*
 * Starts a repair game on the target that the wrench points at and passes its outcome to the
 * target's events. The wrench finds the target and supplies speed and score; the target sets up
 * the game and its callbacks.
 */
#include "interaction/tools/Wrench.h"

#include "engine/physics/RigidBody.h"
#include "minigames/MiniGameManager.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(InteractablePickableWithRaycastWrench) {
    FIELDS(speed, score);
}

DESCRIBE(TargetInteractPickableMinigame) {
    FIELDS(miniGameType, maxScore, rotateValue, cameraObject, wrenchObject, boltObject, OnPerfect, OnSuccess, OnFailed,
           OnCancelled);
}

void InteractablePickableWithRaycastWrench::CheckRaycastAndInteract() {
    Hit hit = Cast();
    if (!hit) return;
    // A hit on a collider with a body counts for the body's object, where the target component is
    // looked up.
    const Object& thing = hit.body ? *hit.body->object() : *hit.object;
    Ref<TargetInteractPickableMinigame> target = thing.Get<TargetInteractPickableMinigame>();
    if (!target) return;
    // Asked after the target is found, so the notice doesn't appear when the wrench points
    // elsewhere.
    if (QuestManager::IsTutorialRunning() && !QuestManager::Instance()->IsCompletedQuestClaimed("Story0-4")) {
        PopupTextManager::Instance()->topPopup->AddNotify("finish-tutorial-first");
        return;
    }
    if (target->typeEnum != typeEnum) return;
    target->Interacted({});
    // These follow Interacted, which has set the type and called the game by now.
    MiniGameManager::Instance()->SetSpeed(speed);
    MiniGameManager::Instance()->SetValueScore(score);
}

void TargetInteractPickableMinigame::Interacted(std::optional<int>) {
    if (maxScore <= 0) maxScore = 100;
    SetOutline(false);
    Ref<TargetInteractPickableMinigame> self(this);
    Ref<MiniGameManager> games = MiniGameManager::Instance();
    games->SetType(miniGameType);
    games->Call();
    games->SetMaxScore(maxScore);
    // The callbacks reach the events through the target when they run, so listeners exchanged by
    // SetEvent in the meantime are the ones called.
    games->SetEvent([self] { self->OnPerfect(); }, [self] { self->OnSuccess(); }, [self] { self->OnFailed(); },
                    [self] { self->OnCancelled(); });
    games->SetWrenchEnvironment(self);
}

void TargetInteractPickableMinigame::SetEvent(Thing* owner, std::function<void()> perfect, std::function<void()> success,
                                              std::function<void()> failed, std::function<void()> cancelled) {
    auto replace = [owner](Event<>& event, std::function<void()>& listener) {
        event.RemoveListeners();
        // An empty function is not added, since calling one would throw.
        if (listener) event.Add(owner, std::move(listener));
    };
    replace(OnPerfect, perfect);
    replace(OnSuccess, success);
    replace(OnFailed, failed);
    replace(OnCancelled, cancelled);
}
