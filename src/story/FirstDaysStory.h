#pragma once

#include "story/BaseStorySceneInstance.h"

class CustomerScript;
enum class LanoraRoomIDEnum : int;

/// After the tutorial: a new part, the kitchen, a meal. Nobody gives these quests, each begins when the last is done.
class FirstDaysStory : public BaseStorySceneInstance {
    COMPONENT(FirstDaysStory, BaseStorySceneInstance);

  public:
    Ref<Object> market;  ///< where the new part is bought

    /// A kitchen that was opened before counts too.
    void LookForKitchen();

  protected:
    void OnStarted() override;

  private:
    void PartBought();
    void RoomUnlocked(LanoraRoomIDEnum room);
    void OrderServed(Ref<CustomerScript>);
};
