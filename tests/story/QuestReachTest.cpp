// Everything that a quest asks the player to talk to, take, cut or use can be reached on foot, and seen and aimed at from where one
// would stand, with everybody in their places at that moment, and with a hall full of the player's own things.
#include <set>

#include "core/scenes/TeleportPlayerScript.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/Mesh.h"
#include "engine/render/ModelRenderer.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerInteractScript.h"
#include "player/controller/extras/Ladder.h"
#include "story/NaposWell.h"
#include "story/StoryWorld.h"

namespace {

/// All of them take a while: a share for each test, so that the cores divide them.
constexpr int kShares = 12;

// CheckAim takes places around a target, keeps those with a complete path from one of the starts,
// and casts rays from eye height at the target. LookAround fills aim, eyes and starts for this,
// and has to run again after a restart, because they belong to the world that was loaded.
class QuestReach : public StoryWorld {
  protected:
    void SetUp() override {
        StoryWorld::SetUp();
        LookAround();
    }
    void LookAround() {
        Ref<PlayerScript> player = PlayerScript::Instance();
        aim = player->playerInteractScript;
        // The height of the camera above the player's feet. Added to a place on the ground, it
        // gives the point from which one looks there.
        eyes = aim->playerCamera->Position().y - player->object()->Position().y;
        starts = {{0, 0.1f, 3}};  // before the venue
        // Where a ladder or a teleport leads counts as a start of its own, so a place behind one
        // is reached without a path across it.
        for (const auto& ladder : world().FindAll<Gaitwork::Extras::Ladder>(true)) starts.push_back(ladder->topPoint->Position());
        for (const auto& way : world().FindAll<TeleportPlayerScript>(true)) starts.push_back(way->targetTeleport->Position());
        player->TeleportPlayer({190, 0.3f, -60}, {0, 90, 0}, true, true);  // nobody waits until they aren't seen
        LevelXPManager::Instance()->AddXP(1e6f);
    }

    bool IsReached(Vec3 place) const {
        // A path that ends somewhere on the way isn't enough.
        return std::ranges::any_of(starts, [&](Vec3 start) { return Navigation::FindPath(start, place).IsComplete(); });
    }
    /// What takes things that fall into it is stood before, not in.
    bool IsThrownAt(const Object& zone) const {
        return zone.Get<NaposWell>() && std::ranges::any_of(WhereOneStands(zone.Position()), [&](Vec3 feet) { return IsReached(feet); });
    }
    /// Around the target, as near as one goes to use a thing.
    std::vector<Vec3> WhereOneStands(Vec3 target) const {
        std::vector<Vec3> stands;
        // Three rings with 16 directions each, 22.5 degrees apart: at most 48 places.
        for (float way : {0.9f, 1.5f, 2.2f}) {
            for (int i = 0; i < 16; ++i) {
                const float angle = float(i) * glm::two_pi<float>() / 16;
                const Vec3 there = target + Vec3(std::sin(angle), 0, std::cos(angle)) * way;
                // A target may hang above the ground. The ground is looked for at its own height,
                // then 1 and 2 below; the first that fits is taken, so no direction gives two
                // places in one ring.
                for (float below : {0.f, 1.f, 2.f}) {
                    std::optional<Vec3> ground = Navigation::Sample(there - Vec3(0, below, 0), 0.8f);
                    // Sample may answer with ground off to the side, such as the free floor beside
                    // a wall. More than 0.25 sideways is another place and is dropped; a
                    // difference in height doesn't matter.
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
        // The middle and six points towards the sides. With the half size below, 0.6 means 0.3 of
        // the whole: in a box 1 wide, the points lie 0.3 from its middle.
        for (Vec3 part : {Vec3(0), Vec3(0, 0.6f, 0), Vec3(0, -0.6f, 0), Vec3(0.6f, 0, 0), Vec3(-0.6f, 0, 0), Vec3(0, 0, 0.6f), Vec3(0, 0, -0.6f)}) {
            const Vec3 point = shape.Center() + part * shape.Size() * 0.5f;
            // Reach and layers are those of the player's own aim, and triggers count as hits. The
            // first thing hit must be the target itself, not a part of it; whatever else is hit
            // goes into covers for the message.
            Hit hit = Physics::CastRay(eye, point - eye, aim->raycastDist, aim->raycastLayerMask, Triggers::Include);
            if (hit && hit.object.Get() == &target) return true;
            if (hit) covers.insert(hit.object->PathName());
        }
        return false;
    }
    /// Who stands far from the player has no body just now.
    static bool IsSomebodyThere(const Bounds& shape) {
        // A person's collider in the box is enough, as the body may not be drawn at this distance.
        return std::ranges::any_of(Physics::OverlapBox(shape.Center(), shape.Size()), [](const auto& one) { return bool(one->object()->template Get<TownsPerson>()); });
    }
    // Does the stretch from "from" to "from + way" pass through the triangle? It solves from +
    // along * way = corner + u * a + v * b. The length of way counts, so along from 0 to 1 is the
    // stretch itself. For corners (0,0,0), (1,0,0), (0,1,0), from (0.25,0.25,-1) and way (0,0,2),
    // u and v are 0.25 and along is 0.5: it crosses.
    static bool Crosses(Vec3 from, Vec3 way, const Vec3 (&corners)[3]) {
        const Vec3 a = corners[1] - corners[0], b = corners[2] - corners[0], side = glm::cross(way, b), to = from - corners[0], up = glm::cross(to, a);
        const float size = glm::dot(a, side);
        // The stretch runs parallel to the triangle, or the triangle has no area. Dividing by this
        // would give nonsense, so it counts as no crossing.
        if (std::abs(size) < 1e-9f) return false;
        const float u = glm::dot(to, side) / size, v = glm::dot(way, up) / size, along = glm::dot(b, up) / size;
        return u >= 0 && v >= 0 && u + v <= 1 && along >= 0 && along <= 1;
    }
    /// A surface of some model, its own or the door on which it is the handle: nobody aims at mere air.
    bool IsSomethingThere(const Bounds& shape) {
        for (const auto& shown : world().FindAll<ModelRenderer>()) {
            const Bounds whole = shown->GetBounds();
            // Comparing the boxes is cheap and spares going through the triangles of models that
            // are elsewhere.
            const bool isNear = glm::all(glm::lessThan(whole.low, shape.high)) && glm::all(glm::greaterThan(whole.high, shape.low));
            if (!isNear || !shown->GetMesh()) continue;
            const Mesh& mesh = *shown->GetMesh();
            const Mat4 place = shown->object()->WorldMatrix();
            for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
                Vec3 corners[3];
                // The shape is given in the world, so the corners have to be brought there as
                // well.
                for (size_t k = 0; k < 3; ++k) corners[k] = Vec3(place * Vec4(mesh.vertices[mesh.indices[i + k]].position, 1));
                for (int axis = 0; axis < 3; ++axis) {  // through the middle, along each side
                    // Each line starts in the middle of the lower face and is as long as the box.
                    // For a box from (0,0,0) to (2,1,1), the one along x goes from (0,0.5,0.5) to
                    // (2,0.5,0.5).
                    Vec3 way(0), from = shape.Center();
                    way[axis] = 1;
                    from[axis] = shape.low[axis];
                    if (Crosses(from, way * shape.Size()[axis], corners)) return true;
                }
            }
        }
        return false;
    }
    void CheckAim(const Ref<Object>& target) {
        const Bounds shape = target->Get<Collider>()->WorldBounds();
        EXPECT_TRUE(IsSomebodyThere(shape) || IsSomethingThere(shape)) << target->PathName() << " can't be seen: there is only air";
        int seen = 0, reached = 0;
        // The message should name what stands before this target, not before earlier ones.
        covers.clear();
        for (Vec3 feet : WhereOneStands(shape.Center())) {
            // Where nobody can get to counts neither for the target nor against it.
            if (!IsReached(feet)) continue;
            ++reached;
            seen += IsAimedAt(*target, shape, feet);
        }
        constexpr float kEnough = 0.12f;  // of the places: who comes from the wrong side walks around it
        std::string before;
        for (const std::string& one : covers) before += "\n    " + one;
        // Needed beside the next check, which 0 of 0 places would pass.
        EXPECT_GT(reached, 0) << target->PathName() << " can't be reached";
        // With 40 places reached the limit is 4.8: seen from 5 it passes, from 4 it fails.
        EXPECT_GE(float(seen), kEnough * float(reached)) << target->PathName() << " is aimed at from " << seen << " of " << reached << " places. Before it:" << before;
    }

    void CheckWhatThereIsToDo(const std::string& quest) {
        auto record = std::ranges::find(story->questExecutions, quest, &QuestExecutions::questID);
        // A quest without a record or a giver has nobody to talk to; its spots and bombs are still
        // checked.
        if (record != story->questExecutions.end() && record->giver) {
            const NPCQuestUtility& parts = *record->giver->Get<NPCQuestUtility>();
            for (const Ref<Object>& offer : {parts.interactionTrigger, Ref<Object>(parts.giveItemInteraction->object()), Ref<Object>(parts.payMoneyInteraction->object())}) {
                // Which of the three is active depends on how far the quest is, so the others are
                // left out.
                if (offer->IsActive()) CheckAim(offer);
            }
        }
        for (const auto& spot : story->object()->GetAllInChildren<QuestSpot>()) {
            const Ref<Object> thing(spot->object());
            constexpr int kZone = 19;
            // A zone is entered or thrown into and not aimed at, so being reached is enough for
            // it.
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
        // Cleared so that InitializeStory sets the story up again, although it has been set up
        // before.
        story->isInitialized = false;
        story->InitializeStory(quest);
        Run(0.4f);
    }

    Ref<PlayerInteractScript> aim;
    float eyes = 0;  ///< metres above the ground
    std::vector<Vec3> starts;
    std::set<std::string> covers;
};

class QuestReachTest : public QuestReach, public testing::WithParamInterface<int> {};

TEST_P(QuestReachTest, WhatIsAskedForCanBeDone) {
    int turn = 0;
    for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
        const QuestDataHolder* chain = QuestManager::Instance()->GetQuestDataHolder("quest-" + each->storyID);
        if (!chain) continue;
        story = each;
        for (size_t i = 0; i < chain->QuestDatas.size(); ++i) {
            // turn goes up for each quest, also for those that are skipped, and across all
            // stories. So each quest falls to exactly one share: with 12 shares, the first takes
            // the turns 0, 12, 24 and so on.
            if (turn++ % kShares != GetParam()) continue;
            const std::string quest = chain->QuestDatas[i].QuestID;
            SCOPED_TRACE(quest);
            const QuestNPC& definition = *QuestManager::Instance()->GetQuestNPC(quest);
            // The hour is set before the skip, so that the people take the places that belong to
            // it.
            DayNightManager::Instance()->SetTime(definition.availableTime == QuestAvailableTime::NighttimeOnly ? 21 : 12);
            StoryReferenceManager::Instance()->SkipTo(quest);
            BeginAt(quest);
            CheckWhatThereIsToDo(quest);
            // First the quest was checked as it is offered, now as it runs: the giver's active
            // part and the things to be found may differ.
            QuestManager::Instance()->StartQuest(quest);
            BeginAt(quest);
            CheckWhatThereIsToDo(quest);
        }
    }
}
INSTANTIATE_TEST_SUITE_P(Town, QuestReachTest, testing::Range(0, kShares));

/// Rows of desks from wall to wall, with a chair at each.
class FullHallTest : public QuestReach {
  protected:
    void Furnish() {
        // Four rows, 1.9 apart, of ten desks from x = -7 to 6.95. With the chairs that makes 80
        // things.
        for (float z : {10.f, 11.9f, 13.8f, 15.7f}) {
            for (int i = 0; i < 10; ++i) {
                const float x = -7 + 1.55f * float(i);
                for (const auto& [thing, at] : {std::pair("pc-table", Vec3(x, 0.2f, z)), std::pair("pc-chair", Vec3(x, 0.2f, z - 0.6f))}) {
                    Ref<Object> made = world().Copy(Asset<Template>("stations/" + std::string(thing)), at, FromEuler({0, 180, 0}), Find("Placed Things"));
                    // Tells the thing that it has been put down, as nobody carried it here.
                    made->Get<PickablesScript>()->OnPlaced();
                }
            }
        }
        Run(1);
    }
    /// None of the player's things stands in it.
    void ExpectFree(const Ref<Object>& thing) {
        Bounds shape = thing->Get<Collider>()->WorldBounds();
        // Raised a little and narrowed to 0.9 at the sides, so that a thing which merely touches
        // it doesn't count as standing in it.
        for (const auto& other : Physics::OverlapBox(shape.Center() + Vec3(0, 0.1f, 0), shape.Size() * Vec3(0.9f, 1, 0.9f))) {
            // The collider may belong to a part of a placed thing, so the parents are searched
            // too.
            EXPECT_FALSE(other->object()->GetInParents<PickablesScript>()) << thing->PathName() << " stands in " << other->object()->PathName();
        }
    }
    void CheckAll(const std::string& quest) {
        SCOPED_TRACE(quest);
        for (const auto& spot : story->object()->GetAllInChildren<QuestSpot>()) {
            if (spot->object()->Layer() == 19) continue;
            ExpectFree(Ref<Object>(spot->object()));
            CheckAim(Ref<Object>(spot->object()));
        }
        if (quest != "Story1-9") return;
        Ref<BomCh1> box = The<BomCh1>("Bang box");
        ExpectFree(Ref<Object>(box->object()));
        // Prepares the box before its wires are looked at.
        box->Init();
        for (const auto& wire : box->kabelList) CheckAim(Ref<Object>(wire->object()));
    }
};

TEST_F(FullHallTest, WhatAStoryPutsThereFindsItsPlaceAlsoAfterLoading) {
    Furnish();
    // Compared again after each restart: a smaller number means that something was lost, a larger
    // one that something was loaded twice.
    const size_t things = Find("Placed Things")->GetAllInChildren<PickablesScript>().size();
    for (const char* quest : {"Story1-9", "Story1-12", "Story4-24"}) {
        StoryReferenceManager::Instance()->SkipTo(quest);
        QuestManager::Instance()->StartQuest(quest);
        // The sixth character is the number of the chapter: "Story4-24" gives "story4". This holds
        // for chapters of one digit.
        story = StoryReferenceManager::Instance()->GetStoryInstance(std::string("story") + quest[5]);
        BeginAt(quest);
        CheckAll(quest);
        ExpectFree(TownsPerson::Find("Ivan")->object());
        OfflineDataManager::Instance()->SaveAllData();
        Restart();
        ASSERT_NO_FATAL_FAILURE(EnterTown());
        // The restart has replaced the world, so the aim, the starts and the story have to be
        // fetched again before anything is checked.
        LookAround();
        Run(2);
        story = StoryReferenceManager::Instance()->GetStoryInstance(std::string("story") + quest[5]);
        ASSERT_EQ(story->currQuestID, quest);
        EXPECT_EQ(Find("Placed Things")->GetAllInChildren<PickablesScript>().size(), things) << "nothing of the player's is lost";
        // The same checks as before saving, now with the things and the story as they were loaded.
        CheckAll(quest);
    }
}

}  // namespace
