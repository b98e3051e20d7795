#pragma once

#include "story/BaseStorySceneInstance.h"

/// The red letter: the first chapter after the tutorial, at the end of which the venue has a digital bank.
class StoryCh1SceneInstance : public BaseStorySceneInstance {
    COMPONENT(StoryCh1SceneInstance, BaseStorySceneInstance);

  public:
    void SetBankActiveFirstTime();  ///< with a full charge
    void SetActiveDigitalBank();    ///< whenever the scene was loaded
    void ShowTutorNotifUpgradeAndBank();

  protected:
    void OnStarted() override;
};
