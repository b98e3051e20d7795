// Plays cutscenes in which people talk: fades, puts everybody in their places, leads the dialogue box from line to
// line, and gives the controls back. It gives no rewards and knows no quests: callers act when it is done.
//
//     dialog->StartStartingCutscene("neighbour-1", {.onNoCutscene = [...], .onFinish = [...]});
#pragma once

#include "core/language/SubstituteText.h"
#include "quests/dialogue/MultiNPCCutscene.h"
#include "ui/dialogue/DialogueRunner.h"

struct CutsceneCalls {
    std::function<void()> onStart, onNoCutscene, onFinish;
    std::vector<SubstituteText> substitutions;  ///< for its texts
};

class QuestDialogScript : public Component, public DialogueRunner {
    COMPONENT(QuestDialogScript, Component);

  public:
    std::vector<MultiNPCCutsceneStuff> startingQuestMultiNPCCutscenes;  ///< and mere talk
    std::vector<MultiNPCCutsceneStuff> finishQuestMultiNPCCutscenes;
    std::string storyID;  ///< of the story that it belongs to

    void StartStartingCutscene(const std::string& cutsceneID, CutsceneCalls calls = {});
    void StartEndingCutscene(const std::string& cutsceneID, CutsceneCalls calls = {});
    /// One by chance, for those who merely talk.
    void StartAnyStartingCutscene(CutsceneCalls calls = {});
    void StartAnyEndingCutscene(CutsceneCalls calls = {});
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
    static void ShowToPlayer(bool isCutscene);

    const MultiNPCCutsceneStuff* currentCutscene_ = nullptr;  ///< in one of its own lists
    std::string currentCutsceneQuestIDToComplete;
    std::function<void()> onFinish_;
    std::vector<DialogueNPCAnim> prevNpcAnims;
    std::vector<DialogueNPCLookAt> prevNPCLookAt;
    Ref<Object> prevStaticCam;
    std::vector<SubstituteText> currSubstituteTextList;
    int currCutsceneDialogueIdx = 0;
    bool isDialogueSkippable = false;
    int timer_ = -1;  ///< until the line passes by itself
};
