/*
 * Casts townspeople for the story's current quest. Set gathers the giver, the people listed in the
 * record and those who start its talks, and keeps a PersonHold for each. How strongly a hold
 * claims its person is the rank, which SetRanks and SetTalks work out anew. The giver's hold
 * carries a callback to Offer, which readies what the player can do with them. Check and Goal only
 * read the record and leave the cast alone.
 */
#include "story/StoryStage.h"

#include <set>

#include "characters/TownsPerson.h"
#include "characters/Walker.h"
#include "engine/Log.h"
#include "interaction/building/BuildItem.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/WhereToGet.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/NPCQuestUtility.h"
#include "story/BaseStorySceneInstance.h"
#include "story/FreeFloor.h"

void StoryStage::Check(const QuestExecutions& quest) const {
    std::set<const Object*> placed;
    std::vector<Ref<Object>> needed{quest.giver};
    // The giver is in needed either way. Being in placed as well excuses them, even when they turn
    // up again as a speaker.
    if (quest.at) placed.insert(quest.giver.Get());
    for (const StandsAt& person : quest.people) person.at ? void(placed.insert(person.who.Get())) : needed.push_back(person.who);
    if (Ref<QuestDialogScript> talks = story_.Get<QuestDialogScript>()) {
        for (const Ref<Object>& speaker : talks->WhoStarts(quest.questID)) needed.push_back(speaker);
    }
    for (const Ref<Object>& one : needed) {
        Ref<TownsPerson> person = one ? one->Get<TownsPerson>() : nullptr;
        const bool isOfStory = one && one->IsChildOf(story_.object());  // and stands where it has them
        // A null entry or a thing that is no townsperson is passed over here. Set complains about
        // the latter among the listed people.
        if (!person || isOfStory || !person->places.empty() || placed.contains(one.Get())) continue;
        log::Error("{}: {} has no place in town. Name one in \"people\"", quest.questID, one->name);
    }
}

void StoryStage::Clear() {
    quest_.clear();
    cast_.clear();
}

PersonRank StoryStage::Rank(bool isGiver) const {
    // The order of the tests is the rule: a talk outranks all else, a bystander never gets a
    // quest's rank, and the followed quest counts as such even if it is a main quest.
    if (talks_) return PersonRank::Talk;
    if (!isGiver) return PersonRank::Bystander;
    if (quest_ == OfflineDataManager::Instance()->playerMarkedQuestID) return PersonRank::Followed;
    const QuestNPC* quest = QuestManager::Instance()->GetQuestNPC(quest_);
    return quest && quest->questType == QuestType::MainQuest ? PersonRank::MainQuest : PersonRank::Quest;
}

void StoryStage::SetRanks() {
    for (Part& part : cast_) part.hold.SetRank(Rank(part.isGiver));
}

void StoryStage::SetTalks(bool on) {
    // The exchange stores the new value and yields the old one, so a repeated call with the same
    // value changes nothing.
    if (std::exchange(talks_, on) == on) return;
    SetRanks();
    if (!on) return;
    for (Part& part : cast_) part.who->Settle();
}

void StoryStage::Set(const QuestExecutions& quest, bool atOnce) {
    // Comes before any casting, because Rank compares quest_ with the quest that the player
    // follows.
    quest_ = quest.questID;
    // Built beside the old cast, whose holds last until the assignment below. Whoever is in both
    // is therefore held without a gap.
    std::vector<Part> cast;
    auto bring = [&](const Ref<Object>& body, const Ref<Object>& at, std::function<void()> onThere, const Asset<AnimationClip>& does = {}) {
        Ref<TownsPerson> who = body ? body->Get<TownsPerson>() : nullptr;
        // Each person is cast once and the first entry wins. The giver is brought first, so being
        // listed in people too doesn't cost them their place or callback.
        if (!who || std::ranges::find(cast, who, &Part::who) != cast.end()) return;
        const bool isGiver = bool(onThere);
        if (at) {
            TakeFreeFloor(&story_, at, {{-0.35f, 0, -0.35f}, {0.35f, 1.7f, 0.35f}}, [this, who, at] {
                // Looked up when the floor is found, since the cast may be another by then.
                // Whoever has left it, or isn't in this hold's hands, is not moved.
                auto part = std::ranges::find(cast_, who, &Part::who);
                if (part != cast_.end() && part->hold.HasThem()) who->Get<Walker>()->Warp(at);
            });
        }
        cast.push_back({who, isGiver, PersonHold(&story_, who, Rank(isGiver), {.at = at, .does = does, .atOnce = atOnce, .onThere = std::move(onThere)})});
    };
    // Takes a copy of the ID rather than the record, and Offer finds the record again by it.
    if (quest.giver) bring(quest.giver, quest.at, [this, id = quest.questID] { Offer(id); });
    for (const StandsAt& person : quest.people) {
        if (person.who && !person.who->Get<TownsPerson>()) log::Error("{}: {} is nobody of the town", quest.questID, person.who->PathName());
        bring(person.who, person.at, {}, person.does);
    }
    if (Ref<QuestDialogScript> talks = story_.Get<QuestDialogScript>()) {
        for (const Ref<Object>& speaker : talks->WhoStarts(quest.questID)) bring(speaker, {}, {});
    }
    cast_ = std::move(cast);
    // Settling waits until cast_ is complete, so whatever it sets off finds the new cast and not
    // the old one.
    for (const Part& part : cast_) Ref(part.who)->Settle();
}

void StoryStage::Offer(const std::string& questID) const {
    // The quest must be one of this story's records, with a giver who has an NPCQuestScript.
    const auto record = std::ranges::find(story_.questExecutions, questID, &QuestExecutions::questID);
    const QuestExecutions& quest = *record;
    Ref<NPCQuestScript> giver = quest.giver->Get<NPCQuestScript>();
    const NPCQuestUtility& parts = *giver->questUtility;
    const bool isStarted = QuestManager::Instance()->IsQuestStarted(questID);
    giver->Serve(story_.storyID, story_.FirstQuest());
    // Giving and paying need a quest that has begun and a giver with the matching interaction.
    // Everything else, a quest not yet begun included, takes the ordinary refresh. Items and price
    // are filled in before their refresh.
    if (isStarted && quest.task == QuestTask::Give && parts.giveItemInteraction) {
        parts.giveItemInteraction->requiredItems = QuestManager::Instance()->GetQuestNPC(quest.questID)->objIconBuildItems;
        giver->RefreshCurrOngoingQuestGiveItem();
    } else if (isStarted && quest.task == QuestTask::Pay && parts.payMoneyInteraction) {
        parts.payMoneyInteraction->payNeeded = quest.price;
        giver->RefreshCurrOngoingQuestPayMoney();
    } else {
        giver->RefreshCurrQuest();
    }
}

Ref<Object> StoryStage::Goal(const QuestExecutions& quest) const {
    const QuestData* data = QuestManager::Instance()->GetQuestData(quest.questID);
    const bool isUnderWay = data && data->IsQuestStarted() && !data->IsQuestComplete();
    // Also taken when the quest is already complete, not just before it starts.
    if (!isUnderWay) return quest.giver ? quest.giver : quest.target;
    // A target that is switched off means no goal at all; the giver is no substitute here.
    if (quest.task == QuestTask::Elsewhere) return quest.target && quest.target->IsActive() ? quest.target : nullptr;
    if (quest.task == QuestTask::Give) {
        const BuildSystem::BuildItem* missing = MissingFor(*QuestManager::Instance()->GetQuestNPC(quest.questID));
        // With nothing missing the player goes back to the giver. Otherwise the way leads to where
        // the missing item is to be had.
        if (!missing) return quest.giver;
        return WhereToGet::Of(*missing).place;
    }
    return quest.target ? quest.target : quest.giver;
}
