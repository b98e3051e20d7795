/*
 * Finds stories, goals and quest records among the stories on its child objects, and passes on to
 * them what concerns them all. It also clears the scene for cutscenes: holds keep townspeople
 * away, and dropping the holds lets them return. Each frame it checks whether the player follows
 * another quest, and it can show a full-screen picture while the player is held.
 */
#include "story/StoryReferenceManager.h"

#include "characters/TownsPerson.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/Log.h"
#include "engine/Tween.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/QuestMarkableListScript.h"
#include "story/BaseStorySceneInstance.h"
#include "story/QuestSpot.h"
#include "story/StoryFade.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(StoryReferenceManager) {
    FIELDS(objectsToDeactivateDuringTimeline, partCompleteScreen, partCompleteScreenDur, markableTargetsList);
    OPERATIONS(SkipTo, SetObjectDuringTimeline, ShowPartCompleteImage);
}

// Only direct children count. The list is built anew on each call, so it needs no upkeep when
// stories come or go, and the order of the children decides who is asked first.
std::vector<Ref<BaseStorySceneInstance>> StoryReferenceManager::AllStories() const {
    std::vector<Ref<BaseStorySceneInstance>> stories;
    for (const Object* child : object()->Children()) {
        if (Ref<BaseStorySceneInstance> story = child->Get<BaseStorySceneInstance>()) stories.push_back(story);
    }
    return stories;
}

Ref<BaseStorySceneInstance> StoryReferenceManager::GetStoryInstance(const std::string& storyID) const {
    for (const Ref<BaseStorySceneInstance>& story : AllStories()) {
        if (story->storyID == storyID) return story;
    }
    return {};
}

// Compares the exact type: a story of a derived class isn't found by its base.
Ref<Component> StoryReferenceManager::OfClass(const TypeInfo& type) const {
    for (const Ref<BaseStorySceneInstance>& story : AllStories()) {
        if (&story->GetType() == &type) return Ref<Component>(story.Get());
    }
    return {};
}

void StoryReferenceManager::SetStoryInitialize(const std::string& storyID, const std::string& questID) const {
    // An unknown story is passed over in silence.
    if (Ref<BaseStorySceneInstance> story = GetStoryInstance(storyID)) story->InitializeStory(questID);
}

// The order matters: earlier quests are skipped and the level is raised before the stories begin
// anew, so that they start from the final state. An unknown quest is logged and changes nothing.
void StoryReferenceManager::SkipTo(std::string questID) {
    Ref<QuestManager> quests = QuestManager::Instance();
    const QuestNPC* quest = quests->GetQuestNPC(questID);
    if (!quest) return log::Error("there is no quest \"{}\"", questID);
    quests->SkipBefore(questID);
    // XP is added in portions until the quest's minimum level is met, asking anew each time how
    // much is needed. A player who is high enough gets none.
    Ref<LevelXPManager> levels = LevelXPManager::Instance();
    while (!levels->IsRequiredLevelMet(quest->minLevelRequirement)) levels->AddXP(levels->GetCurrXPNeeded());
    for (const Ref<BaseStorySceneInstance>& story : AllStories()) story->BeginAnew();
    MapScreenScript::Instance()->SetMapMarkerForQuest(*quest);
}

void StoryReferenceManager::SetObjectDuringTimeline(bool isActive) {
    for (const Ref<Object>& each : objectsToDeactivateDuringTimeline) {
        if (each) each->SetActive(isActive);
    }
    // Old holds go first in both cases. At the end of a timeline that is all it takes to bring
    // people back; at the start it keeps holds from piling up.
    strollers_.clear();
    if (isActive) return;
    for (const Ref<TownsPerson>& person : TheWorld().FindAll<TownsPerson>(true)) {
        strollers_.emplace_back(this, person, PersonRank::Nobody, PersonWish{.isAway = true});
    }
}

Ref<Object> StoryReferenceManager::GetMarkablePos(QuestMarkableIDEnum e) const {
    for (const Ref<QuestMarkableScript>& target : markableTargetsList) {
        // Several targets may share an ID; the first in the list that is switched on wins, so
        // switching them moves the goal.
        if (target && target->markableIDEnum == e && target->object()->IsActiveSelf()) return Ref<Object>(target->object());
    }
    return {};
}

Ref<Object> StoryReferenceManager::GoalOf(const std::string& questID) {
    // May be asked where there is no manager; the answer is then empty, as for a quest that no
    // story knows.
    if (!HasInstance()) return {};
    for (const Ref<BaseStorySceneInstance>& story : Instance()->AllStories()) {
        if (Ref<Object> goal = story->GoalOf(questID)) return goal;
    }
    return {};
}

std::vector<Ref<Object>> StoryReferenceManager::SpotsOf(const std::string& questID) {
    std::vector<Ref<Object>> spots;
    // Searches the whole world rather than the stories, so it works without a manager and returns
    // every match.
    for (const Ref<QuestSpot>& spot : TheWorld().FindAll<QuestSpot>()) {
        if (spot->quest == questID) spots.emplace_back(spot->object());
    }
    return spots;
}

const QuestExecutions* StoryReferenceManager::RecordOf(const std::string& questID) {
    if (!HasInstance()) return nullptr;
    for (const Ref<BaseStorySceneInstance>& story : Instance()->AllStories()) {
        if (const QuestExecutions* record = story->Record(questID)) return record;
    }
    return nullptr;
}

/// The actors have the names of those whom they play, and may have others about them.
void StoryReferenceManager::SetCutscene(Ref<Object> cutscene) {
    std::vector<Ref<Object>> acted;
    for (const Ref<TownsPerson>& person : TheWorld().FindAll<TownsPerson>(true)) {
        if (cutscene && cutscene->FindDeep(person->object()->name)) acted.emplace_back(person->object());
    }
    // The new holds are made before the old ones are replaced, so somebody acted in two cutscenes
    // in a row doesn't appear in between. Without a cutscene the list is empty and all return.
    acted_ = SendAway(cutscene.Get(), acted);
}

void StoryReferenceManager::OnLateUpdate() {
    const std::string& marked = OfflineDataManager::Instance()->playerMarkedQuestID;
    // The exchange stores the new ID and returns the old one: from "A" to "B" it compares "A" with
    // "B" and goes on, and in the next frame "B" equals "B" and it stops here.
    if (std::exchange(marked_, marked) == marked) return;
    for (const Ref<BaseStorySceneInstance>& story : AllStories()) story->FollowedQuestChanged();
}

void StoryReferenceManager::ShowPartCompleteImage(bool) {
    if (!partCompleteScreen) return;
    partCompleteScreen->SetActive(true);
    // Taken at once, before the wait for loading, so the player can't act in the meantime.
    picture_ = PlayerHold(this, kWalk | kLook | kAct);
    // Runs in the dark of the closing fade. The hold ends here, but the fade's own kAct keeps the
    // player from acting until they see again.
    auto end = [this] {
        partCompleteScreen->SetActive(false);
        picture_.Release();
    };
    // The time of the picture starts only after loading, or part of it could pass unseen.
    GameManager::WaitUntilFinishLoadingScene(this, [this, end] {
        // A reward screen may lie below it.
        Tween::Later(partCompleteScreen, partCompleteScreenDur, [this, end] { StoryFade(this, end, kAct); }).RealTime();
    });
}
