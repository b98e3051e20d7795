/*
 * Gives townspeople their few words and decides when they can be seen. Each line becomes a talk in
 * the QuestDialogScript on the same object, the body shows only near the main camera, and
 * ComeAndGo switches off whoever is about in a story.
 */
#include "story/TownsPerson.h"

#include "engine/render/Camera.h"
#include "quests/dialogue/QuestDialogScript.h"

DESCRIBE(TownsPerson) { FIELDS(says, alsoKnownAs); }

void TownsPerson::OnCreated() {
    Ref<QuestDialogScript> talks = Get<QuestDialogScript>();
    for (const TextKey& line : says) {
        MultiNPCCutsceneDialogue words;
        words.dialogueStringID = line;
        words.speaker = object()->name;
        MultiNPCCutsceneStuff talk;
        // The line's own text ID serves as the talk's quest ID, which keeps different lines apart.
        talk.questID = line;
        talk.fades = false;
        talk.dialogues = {words};
        talks->startingQuestMultiNPCCutscenes.push_back(talk);
    }
}

/// Nobody sees from one end of the street who stands at the other.
void TownsPerson::OnUpdate() {
    constexpr float kSeenFrom = 60;  // metres
    // Only the body is switched. The object stays active, so this update goes on and can show it
    // again.
    Ref<Object> body = object()->Find("Body");
    Ref<Camera> eye = Camera::Main();
    if (body && eye) body->SetActive(glm::distance(eye->object()->Position(), object()->Position()) < kSeenFrom);
}

void TownsPerson::ComeAndGo(const std::set<std::string>& inStories) {
    auto isInStory = [&](const std::string& name) { return inStories.contains(name); };
    // Those switched off are wanted too, or nobody sent away would come back.
    for (const Ref<TownsPerson>& person : TheWorld().FindAll<TownsPerson>(true)) {
        person->object()->SetActive(!isInStory(person->object()->name) && std::ranges::none_of(person->alsoKnownAs, isInStory));
    }
}
