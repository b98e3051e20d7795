// A door with a button: the player opens and closes it.
#pragma once

#include "interaction/doors/DoorScript.h"
#include "interaction/TriggerEventBaseClass.h"

class InteractAndAutomaticDoor;

/// What the player uses to work a door.
class OnTriggerInteractDoor : public TriggerEventBaseClass {
    COMPONENT(OnTriggerInteractDoor, TriggerEventBaseClass);

  public:
    TextKey openStringID, closeStringID;

    void Init(const Ref<InteractAndAutomaticDoor>& itsDoor);
    void ChangeSign(bool open);
    void Execute() override;

  private:
    Ref<InteractAndAutomaticDoor> door;
};

class InteractAndAutomaticDoor : public DoorScript {
    COMPONENT(InteractAndAutomaticDoor, DoorScript);

  public:
    Ref<OnTriggerInteractDoor> interactDoor;
    TextKey popupID;            ///< why it can't be used
    bool isAutomatic = false;   ///< also opens by itself
    bool canInteract = false;

    virtual void OnInteract();

  protected:
    void Init() override;
    void TriggerEnter(Ref<Object> obj) override;
    void TriggerExit(Ref<Object> obj) override;
};
