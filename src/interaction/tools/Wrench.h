// The wrench, and what it repairs: a small game decides how well.
#pragma once

#include "interaction/tools/InteractablePickableWithRaycastBaseClass.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"
#include "minigames/BaseMiniGame.h"

class InteractablePickableWithRaycastWrench : public InteractablePickableWithRaycastBaseClass {
    COMPONENT(InteractablePickableWithRaycastWrench, InteractablePickableWithRaycastBaseClass);

  public:
    float speed = 1;  ///< of the game
    float score = 1;  ///< for one good move
    void CheckRaycastAndInteract() override;
};

class TargetInteractPickableMinigame : public TargetInteractablePickableBaseClass {
    COMPONENT(TargetInteractPickableMinigame, TargetInteractablePickableBaseClass);

  public:
    MiniGameType miniGameType = MiniGameType::Wrench;
    int maxScore = 100;       ///< 0 or less: 100
    Vec2 rotateValue{0};      ///< degrees of the wrench at the end and at rest
    Ref<Object> cameraObject, wrenchObject, boltObject;  ///< for the game to show
    Event<> OnPerfect, OnSuccess, OnFailed, OnCancelled;

    void Interacted(std::optional<int> damage) override;
    /// In place of what code listened with before.
    void SetEvent(Thing* owner, std::function<void()> perfect, std::function<void()> success, std::function<void()> failed,
                  std::function<void()> cancelled);
};
