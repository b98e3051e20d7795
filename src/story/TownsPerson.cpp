#include "story/TownsPerson.h"

#include "engine/render/DetailLevels.h"
#include "engine/render/ModelRenderer.h"
#include "quests/dialogue/QuestDialogScript.h"

DESCRIBE(TownsPerson) { FIELDS(says, alsoKnownAs); }

void TownsPerson::OnCreated() {
    Ref<QuestDialogScript> talks = Get<QuestDialogScript>();
    for (const TextKey& line : says) {
        MultiNPCCutsceneDialogue words;
        words.dialogueStringID = line;
        words.speaker = object()->name;
        MultiNPCCutsceneStuff talk;
        talk.questID = line;
        talk.fades = false;
        talk.dialogues = {words};
        talks->startingQuestMultiNPCCutscenes.push_back(talk);
    }
}

/// Nobody sees from one end of the street who stands at the other.
void TownsPerson::OnStarted() {
    constexpr float kTooSmall = 0.025f;  // of the picture's height
    std::vector<Ref<ModelRenderer>> body = object()->GetAllInChildren<ModelRenderer>(true);
    if (body.empty()) return;
    Ref<DetailLevels> detail = object()->Add<DetailLevels>();
    detail->SetLevels({{kTooSmall, std::move(body)}});
    detail->RecalculateBounds();
}

void TownsPerson::ComeAndGo(const std::set<std::string>& inStories) {
    auto isInStory = [&](const std::string& name) { return inStories.contains(name); };
    for (const Ref<TownsPerson>& person : TheWorld().FindAll<TownsPerson>(true)) {
        person->object()->SetActive(!isInStory(person->object()->name) && std::ranges::none_of(person->alsoKnownAs, isInStory));
    }
}
