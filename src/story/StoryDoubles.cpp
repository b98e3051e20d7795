/*
 * Chooses who is seen when characters of the same name stand close together. Settle collects the
 * names of a cutscene's actors, ranks the active story characters of each name and hides those
 * near the first; counters and townspeople then follow the same set of names. Return must come
 * before the next Settle, which judges people by where they stand and whether they are active.
 */
#include "story/StoryDoubles.h"

#include <map>
#include <set>

#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCQuestCanvasScript.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/NPCQuestUtility.h"
#include "story/TownsPerson.h"

static constexpr float kInOnePicture = 40;  // metres

void StoryDoubles::Return() {
    for (const Hidden& one : std::exchange(hidden_, {})) {
        // They may have been destroyed while hidden.
        if (!one.who) continue;
        one.who->SetPose(one.position, one.rotation);
        one.who->SetActive(true);
    }
}

void StoryDoubles::Hide(const NPCQuestScript& npc, const NPCQuestScript& seen) {
    Object* body = npc.object();
    // The pose is noted before the body is moved below, or Return would have nowhere to put it
    // back.
    hidden_.push_back({Ref<Object>(body), body->Position(), body->Rotation()});
    body->SetActive(false);
    body->SetPose(seen.object()->Position(), seen.object()->Rotation());  // the trail leads there
}

// Only the order of the numbers matters: 4 talks now, 3 has the followed quest, 2 a main quest, 1
// another, and 0 shows no sign.
static int Importance(const NPCQuestScript& npc) {
    Ref<QuestDialogScript> talks = npc.object()->GetInParents<QuestDialogScript>();
    if (talks && talks->IsPlaying()) return 4;
    Ref<NPCQuestCanvasScript> sign = npc.questUtility->canvas;
    if (!sign || !sign->object()->IsActiveSelf()) return 0;
    if (npc.GetCurrQuestID() == OfflineDataManager::Instance()->playerMarkedQuestID) return 3;
    const QuestNPC* chain = QuestManager::Instance()->GetQuestNPC(npc.startingQuestID);
    return chain && chain->questType == QuestType::MainQuest ? 2 : 1;
}

/// Of the actors, and of all that they have about them.
static void AddNames(const Object& of, std::set<std::string>& names) {
    for (const Object* child : of.Children()) {
        names.insert(child->name);
        AddNames(*child, names);
    }
}

void StoryDoubles::Settle() {
    std::set<std::string> elsewhere;
    if (cutscene) AddNames(*cutscene, elsewhere);
    std::map<std::string, std::vector<Ref<NPCQuestScript>>> inStories;
    std::vector<Ref<NPCQuestScript>> atCounters;
    for (const Ref<NPCQuestScript>& npc : TheWorld().FindAll<NPCQuestScript>(true)) {
        if (npc->storyID.empty()) {
            atCounters.push_back(npc);
        } else if (npc->object()->IsActive()) {
            inStories[npc->object()->name].push_back(npc);
        }
    }
    for (auto& [name, doubles] : inStories) {
        // A failed insert means that an actor already has the name. The same call adds the name
        // for the counters and townspeople below.
        bool isActor = !elsewhere.insert(name).second;
        std::ranges::stable_sort(doubles, std::greater(), [](const Ref<NPCQuestScript>& npc) { return Importance(*npc); });
        // With an actor in the picture even the first is hidden, its distance to itself being 0;
        // otherwise it stays. The others are measured from the first: one 30 metres away is
        // hidden, one 60 metres away remains.
        for (size_t i = isActor ? 0 : 1; i < doubles.size(); ++i) {
            Vec3 way = doubles[i]->object()->Position() - doubles[0]->object()->Position();
            if (glm::length(way) < kInOnePicture) Hide(*doubles[i], *doubles[0]);
        }
    }
    for (const Ref<NPCQuestScript>& npc : atCounters) {  // the counter goes on without them
        if (Ref<Object> body = npc->object()->Find("Body")) body->SetActive(!elsewhere.contains(npc->object()->name));
    }
    TownsPerson::ComeAndGo(elsewhere);
}
