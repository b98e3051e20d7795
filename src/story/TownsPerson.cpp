#include "story/TownsPerson.h"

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

void TownsPerson::ComeAndGo(const std::vector<std::string>& inStories) {
    auto isInStory = [&](const std::string& name) { return std::ranges::find(inStories, name) != inStories.end(); };
    for (const Ref<TownsPerson>& person : TheWorld().FindAll<TownsPerson>(true)) {
        person->object()->SetActive(!isInStory(person->object()->name) && std::ranges::none_of(person->alsoKnownAs, isInStory));
    }
}
