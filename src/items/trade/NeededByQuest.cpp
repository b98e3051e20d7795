/*
 * Puts a check against the quests in front of a callback: without a hit it runs before the
 * function returns, with a hit it moves into a pop-up and waits for the yes button.
 */
#include "items/trade/NeededByQuest.h"

#include <algorithm>

#include "core/language/LanguageLibraryManager.h"
#include "quests/QuestManager.h"
#include "ui/UIUtilityManager.h"

void UnlessQuestsNeed(const std::vector<Asset<BuildSystem::BuildItem>>& things, LossQuestion question, std::function<void()> lose) {
    // Empty entries are skipped, and without a QuestManager nothing counts as needed. The search
    // stops at the first hit, so the question names one item even when several are needed.
    auto needed = std::ranges::find_if(things, [](const auto& item) {
        return item && QuestManager::HasInstance() && QuestManager::Instance()->IsItemNeeded(item->ItemID());
    });
    if (needed == things.end()) return lose();
    Ref<UIUtilityManager> windows = UIUtilityManager::Instance();
    windows->ShowPopUpWindow2Btns(
        {.titleStringID = "general-alert",
         .titleColor = windows->popUpAlertTitleColor,
         .contentStringID = question.text,
         .contentSubText = {{"{item}", LanguageLibraryManager::GetText((*needed)->ItemNameID())}},
         .OnYesBtnClicked = std::move(lose),
         .yesBtnStringID = question.yes,
         .lockInputAndPauseGame = true,
         .endsSomething = true});
}
