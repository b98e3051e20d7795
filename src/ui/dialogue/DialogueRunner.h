#pragma once

#include <string>

/// Whoever leads a conversation: the dialogue box shows its lines and hands it the player's taps and answers.
class DialogueRunner {
  public:
    virtual ~DialogueRunner() = default;
    /// The player may go on, or answer, now.
    virtual bool IsDialogueSkippable() const = 0;
    virtual void SkipDialogue() = 0;
    virtual void ChooseDialogueOption(int choice) = 0;
    /// Of the story whose cutscene it is; empty for mere talk.
    virtual std::string StoryID() const { return ""; }
};
