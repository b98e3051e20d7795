#pragma once

#include "story/BaseStorySceneInstance.h"

enum class LanoraRoomIDEnum : int;

/// The nicest man in town: nobody believes that he is a villain, and the proof is soup. In the end the game shop opens.
class StoryCh4SceneInstance : public BaseStorySceneInstance {
    COMPONENT(StoryCh4SceneInstance, BaseStorySceneInstance);

  public:
    Ref<Object> oneDayLaterImage;  ///< fills the screen
    float oneDayLaterDur = 3;      ///< seconds, counted from when it is black
    Event<> OnOneDayLaterFinished; ///< the picture is black

    void ShowOneDayLaterComplete();
    /// Rooms upstairs that were opened before the quest count too.
    void CheckingProgressQ25();

  protected:
    void OnStarted() override;

  private:
    void OneDayLaterEnds();
    PlayerHold asleep_;
};
