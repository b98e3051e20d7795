// Plays cutscenes in which people talk: fades, puts everybody in their places, leads the dialogue box from line to
// line, and gives the controls back. It gives no rewards and knows no quests: callers act when it is done.
//
//     dialog->StartStartingCutscene("neighbour-1", {.onNoCutscene = [...], .onFinish = [...]});
//
// One cutscene plays at a time in the whole game: another one waits for its end, the same one again is ignored.
#pragma once

#include "core/language/SubstituteText.h"
#include "player/PlayerHold.h"
#include "quests/dialogue/CloseUp.h"
#include "quests/dialogue/DialogueCast.h"
#include "quests/dialogue/MultiNPCCutscene.h"
#include "ui/dialogue/DialogueRunner.h"

struct CutsceneCalls {
    std::function<void()> onStart;
    std::function<void()> onCast;  ///< the picture is black when it fades: now all who take part must be there
    std::function<void()> onNoCutscene, onFinish;
    std::vector<SubstituteText> substitutions;  ///< for its texts
};

class QuestDialogScript : public Component, public DialogueRunner {
    COMPONENT(QuestDialogScript, Component);

  public:
    std::vector<DialogueCast> cast;  ///< those of whom something is to be said; others are found by their names
    std::vector<MultiNPCCutsceneStuff> startingQuestMultiNPCCutscenes;  ///< and mere talk
    std::vector<MultiNPCCutsceneStuff> finishQuestMultiNPCCutscenes;
    std::string storyID;  ///< of the story that it belongs to

    void StartStartingCutscene(const std::string& cutsceneID, CutsceneCalls calls = {});
    void StartEndingCutscene(const std::string& cutsceneID, CutsceneCalls calls = {});
    /// One by chance, for those who merely talk.
    void StartAnyStartingCutscene(CutsceneCalls calls = {});
    void StartAnyEndingCutscene(CutsceneCalls calls = {});
    /// Who takes part in a starting cutscene.
    std::vector<Ref<Object>> WhoStarts(const std::string& cutsceneID);
    bool IsPlaying() const { return currentCutscene_ != nullptr; }
    const std::string& CurrentQuestID() const { return currentCutsceneQuestIDToComplete; }
    int CurrentLine() const { return currCutsceneDialogueIdx; }

    // for the dialogue box
    bool IsDialogueSkippable() const override { return isDialogueSkippable; }
    void SkipDialogue() override;
    void ChooseDialogueOption(int choice) override;
    std::string StoryID() const override { return storyID; }

  protected:
    void OnCreated() override;
    void OnDestroyed() override;  ///< the scene ended in the middle: the player and the box live on

  private:
    using Cutscenes = std::vector<MultiNPCCutsceneStuff>;
    const MultiNPCCutsceneStuff* GetMultiNPCCutsceneStuff(Cutscenes& list, const std::string& id);
    void StartMultiNPCCutscenes(const MultiNPCCutsceneStuff* cutscene, const std::string& questID, CutsceneCalls calls);
    void Play(const MultiNPCCutsceneStuff* cutscene, const std::string& questID, CutsceneCalls calls);
    static void PlayNext();  ///< of those that wait, when none plays
    void SetupBeginCutscene();
    void SetupLine();
    void SetupCamera(const MultiNPCCutsceneDialogue& line);
    Routine LookLater(DialogueNPCLookAt step);
    void GoToMultiNPCNextDialogue(int nextDialogueIdx);
    int FindLine(const std::string& id) const;  ///< -1 when no line has it
    void FinishedMultiNPCCutsceneDialogues();
    void SetupEndCutscene(const MultiNPCCutsceneStuff& cutscene, const MultiNPCCutsceneDialogue* lastLine,
                          std::function<void()> onFinish);
    void StopTimer();

    const MultiNPCCutsceneStuff* currentCutscene_ = nullptr;  ///< in one of its own lists
    std::string currentCutsceneQuestIDToComplete;
    std::function<void()> onCast_, onFinish_;
    std::vector<DialogueNPCAnim> prevNpcAnims;
    std::vector<DialogueNPCLookAt> prevNPCLookAt;
    Ref<Object> prevStaticCam;
    CloseUp closeUp;
    PlayerHold eyes_;
    std::vector<SubstituteText> currSubstituteTextList;
    int currCutsceneDialogueIdx = 0;
    bool isDialogueSkippable = false;
    int timer_ = -1;  ///< until the line passes by itself
};
