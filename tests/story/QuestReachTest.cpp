// Everything that a quest asks the player to talk to, take, cut or use can be reached on foot and aimed at from where one would
// stand, with everybody in their places at that moment.
#include <set>

#include "core/scenes/TeleportPlayerScript.h"
#include "engine/navigation/Navigation.h"
#include "player/PlayerInteractScript.h"
#include "player/controller/extras/Ladder.h"
#include "story/NaposWell.h"
#include "story/StoryWorld.h"

namespace {

/// All of them take a while: a share for each test, so that the cores divide them.
constexpr int kShares = 12;

class QuestReachTest : public StoryWorld, public testing::WithParamInterface<int> {
  protected:
    void SetUp() override {
        StoryWorld::SetUp();
        Ref<PlayerScript> player = PlayerScript::Instance();
        aim = player->playerInteractScript;
        eyes = aim->playerCamera->Position().y - player->object()->Position().y;
        starts = {{0, 0.1f, 3}};  // before the venue
        for (const auto& ladder : world().FindAll<Gaitwork::Extras::Ladder>(true)) starts.push_back(ladder->topPoint->Position());
        for (const auto& way : world().FindAll<TeleportPlayerScript>(true)) starts.push_back(way->targetTeleport->Position());
        player->TeleportPlayer({190, 0.3f, -60}, {0, 90, 0}, true, true);  // nobody waits until they aren't seen
        LevelXPManager::Instance()->AddXP(1e6f);
    }

    bool IsReached(Vec3 place) const {
        return std::ranges::any_of(starts, [&](Vec3 start) { return Navigation::FindPath(start, place).IsComplete(); });
    }
    /// What takes things that fall into it is stood before, not in.
    bool IsThrownAt(const Object& zone) const {
        return zone.Get<NaposWell>() && std::ranges::any_of(WhereOneStands(zone.Position()), [&](Vec3 feet) { return IsReached(feet); });
    }
    /// Around the target, as near as one goes to use a thing.
    std::vector<Vec3> WhereOneStands(Vec3 target) const {
        std::vector<Vec3> stands;
        for (float way : {0.9f, 1.5f, 2.2f}) {
            for (int i = 0; i < 16; ++i) {
                const float angle = float(i) * glm::two_pi<float>() / 16;
                const Vec3 there = target + Vec3(std::sin(angle), 0, std::cos(angle)) * way;
                for (float below : {0.f, 1.f, 2.f}) {
                    std::optional<Vec3> ground = Navigation::Sample(there - Vec3(0, below, 0), 0.8f);
                    if (!ground || glm::length(Vec2(ground->x - there.x, ground->z - there.z)) > 0.25f) continue;
                    stands.push_back(*ground);
                    break;
                }
            }
        }
        return stands;
    }
    bool IsAimedAt(const Object& target, const Bounds& shape, Vec3 feet) {
        const Vec3 eye = feet + Vec3(0, eyes, 0);
        for (Vec3 part : {Vec3(0), Vec3(0, 0.6f, 0), Vec3(0, -0.6f, 0), Vec3(0.6f, 0, 0), Vec3(-0.6f, 0, 0), Vec3(0, 0, 0.6f), Vec3(0, 0, -0.6f)}) {
            const Vec3 point = shape.Center() + part * shape.Size() * 0.5f;
            Hit hit = Physics::CastRay(eye, point - eye, aim->raycastDist, aim->raycastLayerMask, Triggers::Include);
            if (hit && hit.object.Get() == &target) return true;
            if (hit) covers.insert(hit.object->PathName());
        }
        return false;
    }
    void CheckAim(const Ref<Object>& target) {
        const Bounds shape = target->Get<Collider>()->WorldBounds();
        int seen = 0, reached = 0;
        covers.clear();
        for (Vec3 feet : WhereOneStands(shape.Center())) {
            if (!IsReached(feet)) continue;
            ++reached;
            seen += IsAimedAt(*target, shape, feet);
        }
        constexpr float kEnough = 0.12f;  // of the places: who comes from the wrong side walks around it
        std::string before;
        for (const std::string& one : covers) before += "\n    " + one;
        EXPECT_GT(reached, 0) << target->PathName() << " can't be reached";
        EXPECT_GE(float(seen), kEnough * float(reached)) << target->PathName() << " is aimed at from " << seen << " of " << reached << " places. Before it:" << before;
    }

    void CheckWhatThereIsToDo(const std::string& quest) {
        auto record = std::ranges::find(story->questExecutions, quest, &QuestExecutions::questID);
        if (record != story->questExecutions.end() && record->giver) {
            const NPCQuestUtility& parts = *record->giver->Get<NPCQuestUtility>();
            for (const Ref<Object>& offer : {parts.interactionTrigger, Ref<Object>(parts.giveItemInteraction->object()), Ref<Object>(parts.payMoneyInteraction->object())}) {
                if (offer->IsActive()) CheckAim(offer);
            }
        }
        for (const auto& spot : story->object()->GetAllInChildren<QuestSpot>()) {
            const Ref<Object> thing(spot->object());
            constexpr int kZone = 19;
            if (thing->Layer() != kZone) CheckAim(thing);
            else EXPECT_TRUE(IsReached(thing->Position()) || IsThrownAt(*thing)) << thing->PathName() << " can't be reached";
        }
        for (const auto& bomb : story->object()->GetAllInChildren<BomCh1>()) {
            if (!bomb->IsArmed()) continue;
            for (const auto& wire : bomb->kabelList) CheckAim(Ref<Object>(wire->object()));
        }
    }
    /// Also in the middle of what the story would begin anew.
    void BeginAt(const std::string& quest) {
        story->isInitialized = false;
        story->InitializeStory(quest);
        Run(0.4f);
    }

    Ref<PlayerInteractScript> aim;
    float eyes = 0;  ///< metres above the ground
    std::vector<Vec3> starts;
    std::set<std::string> covers;
};

TEST_P(QuestReachTest, WhatIsAskedForCanBeDone) {
    int turn = 0;
    for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
        const QuestDataHolder* chain = QuestManager::Instance()->GetQuestDataHolder("quest-" + each->storyID);
        if (!chain) continue;
        story = each;
        for (size_t i = 0; i < chain->QuestDatas.size(); ++i) {
            if (turn++ % kShares != GetParam()) continue;
            const std::string quest = chain->QuestDatas[i].QuestID;
            SCOPED_TRACE(quest);
            const QuestNPC& definition = *QuestManager::Instance()->GetQuestNPC(quest);
            DayNightManager::Instance()->SetTime(definition.availableTime == QuestAvailableTime::NighttimeOnly ? 21 : 12);
            StoryReferenceManager::Instance()->SkipTo(quest);
            BeginAt(quest);
            CheckWhatThereIsToDo(quest);
            QuestManager::Instance()->StartQuest(quest);
            BeginAt(quest);
            CheckWhatThereIsToDo(quest);
        }
    }
}
INSTANTIATE_TEST_SUITE_P(Town, QuestReachTest, testing::Range(0, kShares));

}  // namespace
