/*
 * Gives story data a flat set of operations by name, each handed on to the manager that does the
 * work. It keeps no state of its own, so whatever a call changes stays changed until another call
 * or system changes it back. Callers have to pair them, such as a freeze with its release.
 */
#include "story/StoryCalls.h"

#include "core/GameManager.h"
#include "events/DayNightManager.h"
#include "game/GameInputManager.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Analytics.h"
#include "player/PlayerScript.h"
#include "story/StoryReferenceManager.h"
#include "ui/UIUtilityManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(StoryCalls) {
    OPERATIONS(SetPlayerCanMove, SetPlayerLook, SetHUD, FreezePlayerAndCamera, TeleportPlayer, ShowPopUpNotice,
               ShowPopUpTutorial, ShowPopUpNoticeMobileOnly, ShowPopUpTutorialMobileOnly, ShowPartCompleteImage, PlayBGM,
               PlaySceneBGM, PauseBGM, SetAchievement, ChangeTime, SaveAllData);
}

void StoryCalls::SetPlayerCanMove(bool canMove) { PlayerScript::Instance()->SetPlayerCanMove(canMove); }
void StoryCalls::SetPlayerLook(bool canLook) { PlayerScript::Instance()->SetLook(canLook); }
// The flag means the opposite of the argument: hiding the HUD is being in a dialogue.
void StoryCalls::SetHUD(bool isShown) { GameInputManager::Instance()->SetIsInDialogueCutscene(!isShown); }

// There is no single call to undo this: movement, look and HUD each have to be given back with
// true.
void StoryCalls::FreezePlayerAndCamera() {
    SetPlayerCanMove(false);
    SetPlayerLook(false);
    SetHUD(false);
}

void StoryCalls::TeleportPlayer(Ref<Object> to) {
    PlayerScript::Instance()->TeleportPlayer(to->Position(), to->EulerAngles(), true, false);
}

// `text` is a key to be looked up, not the words themselves. Notices and tutorials share this
// one-page window and differ in its type.
static void ShowPage(PopUpWindowTypeEnum type, const std::string& text) {
    PopUpWindowContent page;
    page.contentStringID = TextKey(text);
    UIUtilityManager::Instance()->ShowPopUpWindow(type, {page}, {}, true, false);
}
void StoryCalls::ShowPopUpNotice(std::string messageStringID) { ShowPage(PopUpWindowTypeEnum::Notice, messageStringID); }
void StoryCalls::ShowPopUpTutorial(std::string messageStringID) { ShowPage(PopUpWindowTypeEnum::Tutorial, messageStringID); }
void StoryCalls::ShowPartCompleteImage() { StoryReferenceManager::Instance()->ShowPartCompleteImage(false); }

void StoryCalls::PlayBGM(std::string bgmID) { GameManager::Instance()->PlayUntilSceneBGM(bgmID, true); }
void StoryCalls::PlaySceneBGM() { GameManager::Instance()->PlaySceneBGM(); }
void StoryCalls::PauseBGM() { GameManager::Instance()->PlayUntilSceneBGM(""); }

void StoryCalls::SetAchievement(AchievementGroup chapter) {
    AchievementManager::Instance()->AddAchievementProgress(chapter, 1);
    // The enum's name becomes part of the event, so renaming a value splits its statistics.
    Analytics::Get().DesignEvent(fmt::format("Quest:{}:Completed", EnumName(chapter)));
}

void StoryCalls::ChangeTime(float hours) { DayNightManager::Instance()->SetTime(hours); }
void StoryCalls::SaveAllData() { OfflineDataManager::Instance()->SaveAllData(); }
