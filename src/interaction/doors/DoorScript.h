// Doors that open for whoever comes near.
//
// They open for objects with the entity flag CanOpenDoor. Their animators get the triggers "open" and "close".
#pragma once

#include "engine/audio/Sounds.h"
#include "engine/World.h"

namespace engine {
class Animator;
class Collider;
}  // namespace engine
using namespace engine;

/// The volume before a door: tells it who is there.
class OnAutomaticDoor : public Component {
    COMPONENT(OnAutomaticDoor, Component);

  public:
    Event<Ref<Object>> TriggerEnterEvent, TriggerExitEvent;

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;
};

class DoorScript : public Component {
    COMPONENT(DoorScript, Component);

  public:
    Ref<OnAutomaticDoor> onAutomaticDoor;      ///< unset: it doesn't open by itself
    std::vector<Ref<Animator>> animators;
    std::vector<Ref<Collider>> colliders;      ///< in the way; off while it moves
    bool isUsingCollider = false;              ///< they come back after each motion
    float delayToEnableCollider = 0;           ///< seconds of a motion
    std::string openAnimationName, closeAnimationName;  ///< states of the animators
    std::string questIDToUnlockDoor;           ///< locked until that quest is claimed
    std::string questIDToLockDoor;             ///< locked once it is, from the next visit on
    SoundName sfxName;
    bool useFailSafe = true;                   ///< sends the last command again, in case an animator missed it
    float timerFailSafe = 3;                   ///< seconds

    bool IsOpen() const { return isOpen; }
    bool IsLocked() const { return close; }    ///< for those who come near; a button still works
    const std::vector<Ref<Object>>& PeopleList() const { return peopleList; }
    void OpenDoor();
    void CloseDoor();

  protected:
    void OnStarted() override;
    void OnUpdate() override { UPDATE_DOOR(); }
    virtual void UPDATE_DOOR();
    virtual void Init();
    virtual void TriggerEnter(Ref<Object> obj);
    virtual void TriggerExit(Ref<Object> obj);
    void PlaySFX();

  private:
    void Move(bool open);
    void SetAnimatorTrigger();  ///< of the state that the door is in
    void ToggleColliders(bool enable);
    void ClearTheWay(float seconds);
    void QuestChecker();
    void QuestCompletedListener(std::string qID);

    bool close = false, isOpen = false;
    std::vector<Ref<Object>> peopleList;       ///< who is in the volume
    bool handleFailSafe = false;               ///< armed
    float counterFailSafe = 0;                 ///< seconds since it was armed, with nobody near
    int colliderTween = -1;
};
