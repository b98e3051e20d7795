// Plays stories in the real town as somebody does who reads everything and does what is asked.
#pragma once

#include "characters/TownsPerson.h"
#include "combat/BossBaseClass.h"
#include "core/LevelXPManager.h"
#include "engine/animation/TimelinePlayer.h"
#include "events/DayNightManager.h"
#include "interaction/building/BuildItem.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "items/rewards/ClaimRewardScript.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "quests/QuestNPC.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/NPCQuestUtility.h"
#include "quests/npc/OnTriggerEnterNPCQuest.h"
#include "story/BaseStorySceneInstance.h"
#include "story/BomCh1.h"
#include "story/QuestSpot.h"
#include "story/StoryFight.h"
#include "story/StoryReferenceManager.h"
#include "ui/UIUtilityManager.h"
#include "venue/VenueWorld.h"

// Plays stories by calling the game's objects directly, without walking or keys. ReadOnUntil
// clears away talks, timelines, windows and rewards until its condition holds, DoSomething makes
// one step for the current quest, DoNext joins the two, and PlayToTheEnd repeats DoNext until no
// quest is left. The story pointer is shared between them: PlayToTheEnd sets it itself, but
// whoever calls DoSomething, DoNext or the quest overload of ReadOnUntil must have set it before.
class StoryWorld : public VenueWorld {
  protected:
    /// Words, windows and rewards pass, as when somebody reads them.
    template <class Condition>
    bool ReadOnUntil(Condition holds, float atMostSeconds = 60) requires std::invocable<Condition> {
        return RunUntil([&] {
            for (const auto& talk : world().FindAll<QuestDialogScript>()) {
                if (talk->IsPlaying() && talk->IsDialogueSkippable()) talk->SkipDialogue();
            }
            for (const auto& timeline : world().FindAll<engine::TimelinePlayer>()) {
                if (timeline->IsPlaying()) timeline->Skip();
            }
            if (auto window = UIUtilityManager::Instance()->popUpWindow; window->object()->IsActive()) {
                UIUtilityManager::Instance()->ClosePopUpWindow();
            }
            Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
            if (screens->claimRewardScreen && screens->claimRewardScreen->isRewardScreenCalled) screens->claimRewardScreen->Claim();
            return holds();
        }, atMostSeconds);
    }
    // The template above asks for something callable; without that, a string literal would match
    // it better than this overload. The three further seconds run only if the quest was reached.
    bool ReadOnUntil(const std::string& quest) {
        return ReadOnUntil([&] { return story->currQuestID == quest; }) && (Run(3), true);
    }
    void Talk(const std::string& who) {
        Ref<Object> trigger = TownsPerson::Find(who)->object()->Find("Talk");
        // A failed ASSERT leaves only Talk; the test that called it goes on.
        ASSERT_TRUE(RunUntil([&] { return trigger->IsActive(); }, 15)) << who << " has nothing to say";
        trigger->Get<OnTriggerEnterNPCQuest>()->Execute();
    }

    /// One thing that can be done for the current quest. False when there is nothing.
    bool DoSomething() {
        // A copy, because the step made below can move currQuestID on.
        const std::string quest = story->currQuestID;
        if (quest.empty()) return true;  // it has ended meanwhile
        const QuestNPC& definition = *QuestManager::Instance()->GetQuestNPC(quest);
        if (!definition.IsQuestAvailableTime()) {
            // People and spots of an hour are away at other times, so the clock jumps to 9 or 21,
            // and a second passes for them to appear.
            DayNightManager::Instance()->SetTime(definition.availableTime == QuestAvailableTime::DaytimeOnly ? 9 : 21);
            Run(1);
        }
        auto record = std::ranges::find(story->questExecutions, quest, &QuestExecutions::questID);
        if (definition.questProgressedBySleeping) return QuestManager::Instance()->CompleteCurrentSleepQuests(), true;
        for (const auto& spot : story->object()->GetAllInChildren<QuestSpot>()) {
            // One call makes one step, so it ends at the first spot. Once the quest is complete
            // the spots are passed over, and the giver further down gets a turn.
            if (!QuestManager::Instance()->IsQuestComplete(quest)) return spot->Use(), true;
        }
        for (const auto& fight : story->object()->GetAllInChildren<StoryFight>()) {
            if (!fight->IsRunning()) continue;
            for (const FightingBoss& each : fight->bosses) {
                // Cleared first, so that the blow counts even while the boss can't be hurt.
                each.boss->invincible = false;
                each.boss->TakeDamage(100000);
            }
            return true;
        }
        for (const auto& bomb : story->object()->GetAllInChildren<BomCh1>()) {
            if (!bomb->IsArmed()) continue;
            while (bomb->IsArmed()) bomb->PotongKabel(bomb->CurrentColor());
            return true;
        }
        if (record == story->questExecutions.end()) return false;
        if (!record->giver) {
            // Without a giver only a task done elsewhere can be finished here, by adding its whole
            // MaxProgress at once. For others the answer is that there is nothing to do yet.
            if (record->task != QuestTask::Elsewhere) return false;
            return QuestManager::Instance()->AddQuestProgress(quest, definition.MaxProgress), true;
        }
        const NPCQuestUtility& giver = *record->giver->Get<NPCQuestUtility>();
        // An open request for goods or money is met before the talk trigger is tried.
        if (giver.giveItemInteraction && giver.giveItemInteraction->object()->IsActive()) {
            giver.giveItemInteraction->OnItemGiven(giver.giveItemInteraction->requiredItems.at(0));
            return true;
        }
        if (giver.payMoneyInteraction && giver.payMoneyInteraction->object()->IsActive()) {
            GameManager::Instance()->SetMoneyLp(100000);
            return giver.payMoneyInteraction->CheckAndPayMoney(), true;
        }
        if (giver.interactionTrigger->IsActive()) return giver.interactionTrigger->Get<OnTriggerEnterNPCQuest>()->Execute(), true;
        if (record->task != QuestTask::Elsewhere) return false;
        return QuestManager::Instance()->AddQuestProgress(quest, definition.MaxProgress), true;
    }

    /// As soon as there is something.
    bool DoNext() {
        // DoSomething acts as well as answers, so its first success is kept and it is not called
        // again.
        bool isDone = false;
        return ReadOnUntil([&] { return isDone = isDone || DoSomething(); }, 40);
    }

    /// From its first quest to its last. Before each step the story is built anew, as when the scene is loaded.
    void PlayToTheEnd(const std::string& storyID) {
        SCOPED_TRACE(storyID);
        Ref<StoryReferenceManager> stories = StoryReferenceManager::Instance();
        story = stories->GetStoryInstance(storyID);
        ASSERT_TRUE(story);
        const QuestDataHolder* chain = QuestManager::Instance()->GetQuestDataHolder("quest-" + storyID);
        ASSERT_TRUE(chain);
        LevelXPManager::Instance()->AddXP(1e6f);
        stories->SkipTo(chain->QuestDatas.front().QuestID);
        for (int steps = 0; !story->currQuestID.empty(); ++steps) {
            const std::string quest = story->currQuestID;
            // Steps are counted, not quests: one quest may take several, and the limit ends a
            // story that goes round in circles.
            ASSERT_LT(steps, 400) << quest << " never ends";
            auto record = std::ranges::find(story->questExecutions, quest, &QuestExecutions::questID);
            // Building anew at a quest with a backTo puts the story at the earlier quest, as
            // StoryTest shows with s-4 and s-3.
            bool goesBack = record != story->questExecutions.end() && !record->backTo.empty();
            if (!goesBack) story->BeginAnew();  // else it would never come to the fight's end
            ASSERT_TRUE(DoNext()) << "nothing can be done for " << quest;
            int calm = 0;  // frames: talks and cutscenes follow each other with fades in between
            // One frame of cutscene sets the count back to 0, so 151 quiet frames in a row are
            // needed. The result is not checked: after 60 seconds the next step is tried anyway.
            ReadOnUntil([&] {
                bool isCutscene = PlayerHold::IsHeld(kHud) || !world().FindAll<engine::TimelinePlayer>().empty();
                return (calm = isCutscene ? 0 : calm + 1) > 150;
            }, 60);
        }
        EXPECT_TRUE(ReadOnUntil([] { return PlayerScript::Instance()->CanMove(); })) << "the player is stuck";
    }
    Ref<BaseStorySceneInstance> story;
};
