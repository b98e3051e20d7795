// Things to use whose effect is set in data.
#pragma once

#include "interaction/TriggerEventBaseClass.h"
#include "items/RewardData.h"
#include "ui/OneTimePopUpTypeEnum.h"

namespace engine {
class Collider;
}

class GenericInteractEventScript : public TriggerEventBaseClass {
    COMPONENT(GenericInteractEventScript, TriggerEventBaseClass);

  public:
    Event<> onInteract;
    Ref<Collider> coll;  ///< that of its object when unset

    void Execute() override;

  protected:
    void OnStarted() override;  ///< keeps the outline's own colour
};

/// Something hidden that is found once in a game and then gone: it gives rewards.
class GenericInteractOnlyOneTimeScript : public GenericInteractEventScript {
    COMPONENT(GenericInteractOnlyOneTimeScript, GenericInteractEventScript);

  public:
    std::string easterEggID;            ///< in the save once it was found
    std::vector<RewardData> rewardData;
    bool _useRewardClaimScreen = false; ///< shows them on a screen, else as small entries
    bool showOneTimePopUp = false;
    OneTimePopUpTypeEnum oneTimePopUpType = OneTimePopUpTypeEnum::Fishing;

    /// Refused while the bag has no room for its items.
    void Execute() override;

  protected:
    void OnStarted() override;

  private:
    bool WasFound() const;
    void CheckSave();
    void AnnounceRewards();
};
