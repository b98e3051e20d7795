/*
 * Fills in what a cutscene's lines leave open, working from the speaker a line names. Play first
 * collects the distinct speakers and gives those with an object a place in the cutscene, then goes
 * through the lines and adds portrait, animation, looks and camera where a line has none. Member
 * resolves names and keeps what it finds in the caller's list, so a later lookup starts from
 * there. Filled animations, looks and cameras are left alone, so a second run keeps them.
 */
#include "quests/dialogue/DialogueCast.h"

#include "engine/Log.h"
#include "characters/NPCAnimatorControllerScript.h"
#include "characters/TownsPerson.h"
#include "quests/dialogue/MultiNPCCutscene.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestUtility.h"
#include "characters/NPCRigSystem.h"

DESCRIBE(DialogueCast) { FIELDS(name, who, face, shot); }

Ref<Object> DialogueCast::Head() const {
    Ref<Object> head = who ? who->FindDeep("Head") : nullptr;
    return head ? head : who;
}

// The reference points into known_, and a new name can move the entries, so don't hold it across a
// call with another name.
DialogueCast& Cast::Member(const std::string& name) {
    auto found = std::ranges::find(known_, name, &DialogueCast::name);
    DialogueCast& member = found == known_.end() ? known_.emplace_back() : *found;
    member.name = name;
    if (!member.who) member.who = story_.FindDeep(name);
    if (!member.who) {
        if (Ref<TownsPerson> person = TownsPerson::Find(name)) member.who = Ref<Object>(person->object());
    }
    // Last try: from the story outwards, so the nearest ancestor whose subtree has the name wins.
    for (const Object* around = &story_; around && !member.who; around = around->Parent().Get()) {
        member.who = around->name == name ? Ref<Object>(const_cast<Object*>(around)) : around->FindDeep(name);
    }
    if (member.face.Path().empty()) {
        member.face = NPCIconData::Of(name);
        if (member.face.Path().empty()) log::Error("\"{}\" speaks, and has no file in quests/people", name);
    }
    return member;
}

namespace {

DialogueNPCLookAt Look(const DialogueCast& member, Ref<Object> at) {
    DialogueNPCLookAt look;
    look.npcRigSystem = member.who->Get<NPCRigSystem>();
    look.npcGameobject = member.who;
    look.headLookAt = true;
    look.bodyLookAt = !at;
    look.lookAtType = at ? DialogueNPCLookAtTypeEnum::Object : DialogueNPCLookAtTypeEnum::Player;
    look.lookAtObject = at;
    return look;
}

void TakePart(MultiNPCCutsceneStuff& cutscene, const DialogueCast& member) {
    Ref<NPCControllerScript> npc = member.who->Get<NPCControllerScript>();
    for (const MultiNPCCutscenePos& each : cutscene.NPCPositions) {
        if (each.npcGameobject == member.who || (npc && each.NPC == npc)) return;
    }
    // Without a cutscenePos they stay where they are when the cutscene begins.
    MultiNPCCutscenePos& place = cutscene.NPCPositions.emplace_back();
    if (npc) {
        place.NPC = npc;
    } else {
        place.npcGameobject = member.who;
    }
}

}  // namespace

void Cast::Play(MultiNPCCutsceneStuff& cutscene) {
    std::vector<std::string> speakers;
    for (const MultiNPCCutsceneDialogue& line : cutscene.dialogues) {
        if (!line.speaker.empty() && std::ranges::find(speakers, line.speaker) == speakers.end()) speakers.push_back(line.speaker);
    }
    for (const std::string& name : speakers) {
        if (const DialogueCast& member = Member(name); member.who) TakePart(cutscene, member);
    }
    for (MultiNPCCutsceneDialogue& line : cutscene.dialogues) {
        if (line.speaker.empty()) continue;
        const DialogueCast speaker = Member(line.speaker);
        if (line.dialogueData.NPCData.Path().empty()) line.dialogueData.NPCData = speaker.face;
        if (!speaker.who) continue;  // a voice from somewhere
        if (line.npcAnims.empty()) line.npcAnims.push_back({speaker.who->Get<NPCAnimatorControllerScript>(), line.feels});
        if (line.npcLookAt.empty()) {
            // With A, B and C speaking and A's line: A looks at the player, B and C at A's head.
            for (const std::string& name : speakers) {
                const DialogueCast& each = Member(name);
                if (each.who) line.npcLookAt.push_back(Look(each, name == line.speaker ? nullptr : speaker.Head()));
            }
        }
        // A camera the line has wins, also the shared one that SetAllCams put there when the
        // runner was created.
        if (line.staticCam || line.mainCamTarget) continue;
        line.staticCam = speaker.shot;
        if (!speaker.shot) line.closeUpOf = speaker.Head();
    }
}
