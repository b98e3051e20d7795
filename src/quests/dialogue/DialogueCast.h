// Who talks in cutscenes. Lines name their speaker, and most of what a camera team does follows from that: the speaker
// talks and looks at the player, the others look at the speaker, and the view is on the speaker's face. What a line
// says itself wins.
#pragma once

#include "engine/World.h"

class NPCIconData;
struct MultiNPCCutsceneStuff;
using namespace engine;

struct DialogueCast {
    RECORD(DialogueCast);
    std::string name;         ///< as the lines' "speaker" has it
    Ref<Object> who;          ///< the object of that name when not set
    Asset<NPCIconData> face;  ///< quests/people/<name> when not set: "Nek Wati" is nek-wati
    Ref<Object> shot;         ///< a scene camera; one is held to their face when not set

    Ref<Object> Head() const;
};

/// Those of the list, and whoever else speaks in a cutscene, found around `story`.
class Cast {
  public:
    Cast(std::vector<DialogueCast>& known, const Object& story) : known_(known), story_(story) {}
    /// Fills in what lines with a speaker leave open.
    void Play(MultiNPCCutsceneStuff& cutscene);

  private:
    DialogueCast& Member(const std::string& name);
    std::vector<DialogueCast>& known_;
    const Object& story_;
};
