// What the lists, triggers and cutscenes of every story may call besides its quests: things about the player, messages,
// music, the time.
#pragma once

#include "engine/World.h"

enum class AchievementGroup : int;
using namespace engine;

class StoryCalls : public Component {
    COMPONENT(StoryCalls, Component);

  public:
    void SetPlayerCanMove(bool canMove);
    void SetPlayerLook(bool canLook);
    /// false also shows the pointer, and takes look and movement.
    void SetHUD(bool isShown);
    void FreezePlayerAndCamera();
    void TeleportPlayer(Ref<Object> to);

    /// Pages of text in a window, which stop the game until they are closed.
    void ShowPopUpNotice(std::string messageStringID);
    void ShowPopUpTutorial(std::string messageStringID);
    void ShowPopUpNoticeMobileOnly(std::string messageStringID) { ShowPopUpNotice(messageStringID); }
    void ShowPopUpTutorialMobileOnly(std::string messageStringID) { ShowPopUpTutorial(messageStringID); }
    void ShowPartCompleteImage();

    void PlayBGM(std::string bgmID);
    void PlaySceneBGM();
    void PauseBGM();

    void SetAchievement(AchievementGroup chapter);  ///< a chapter has ended
    void ChangeTime(float hours);
    void SaveAllData();
};
