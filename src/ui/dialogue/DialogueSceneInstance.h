// The box at the bottom of the screen in which people talk: who speaks, the line letter by letter, and the answers.
// It works on while the game is paused.
//
// It doesn't decide what comes next. A runner queues each line, and moves on with NextDialogue:
//     box->currDialogueRunning = this;
//     box->AddQueueDialogue(line);
#pragma once

#include <deque>

#include "core/SceneInstance.h"
#include "core/language/SubstituteText.h"
#include "engine/render/Palette.h"
#include "ui/dialogue/DialogueData.h"
#include "ui/dialogue/DialogueRunner.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine
class DialogueOptionButtonScript;
class UITextLanguage;

class DialogueSceneInstance : public SceneInstance<DialogueSceneInstance> {
    COMPONENT(DialogueSceneInstance, SceneInstance);

  public:
    static constexpr float TYPING_PER_LETTER_DELAY = 0.01f;  ///< real seconds

    // --- parts and looks
    Ref<CanvasGroup> _window;
    Ref<Object> nextDialogueButton;
    Ref<UITextLanguage> characterNameText, characterNameOnlyText, dialogueText;
    Ref<Image> characterImage;
    Ref<Object> charNameOnlyPanel, charNameAndImgPanel;
    Ref<Image> dialogueWindowBG;
    Paint notInUIDialogueBGColor, inUIDialogueBGColor;
    /// Of the words that texts mark with {WARNA_ITEM}, {WARNA_NPC}, {WARNA_ORIGINAL} and so on.
    Paint dialogueItemColor, dialogueNPCColor, dialogueNormalColor, dialogueImportantColor, dialoguePlaceColor,
        dialogueLpColor, dialogueCrystalColor;
    float _durationFadeInOut = 0.2f;  ///< real seconds
    Ref<Object> dialogueOptionButtonsParent;
    std::vector<Ref<DialogueOptionButtonScript>> dialogueOptionButtons;
    Ref<Object> continueInfo;
    Ref<Image> panelDialogue;
    Asset<Sprite> panelDialogueNPCSprite, panelDialogueNonNPCSprite;  ///< with and without somebody who speaks
    Ref<CanvasGroup> canvasGroup;     ///< of its own object when unset

    Event<> onDialogueQueueFullyDone;
    Ref<DialogueRunner> currDialogueRunning;

    // --- for the runner
    /// Shows the line at once when none is showing.
    void AddQueueDialogue(const DialogueData& dialogue, std::function<void()> onDialogueStart = {},
                          std::function<void()> onDialogueEnd = {}, std::function<void()> onQueueFullyDone = {},
                          const std::vector<SubstituteText>& additionalSubstituteText = {});
    /// The next line in the queue; after the last one the box closes. The last line's onDialogueEnd is the runner's.
    void NextDialogue(const std::vector<SubstituteText>& additionalSubstituteText = {});
    /// They appear when the line has been typed.
    void ShowDialogueOptions(const std::vector<DialogueOption>& options,
                             const std::vector<SubstituteText>& additionalSubstituteText = {});
    void HideDialogueOptions();
    void FadeParent(bool isActive, float fadeDur);

    // --- for the player
    /// A tap: shows the whole line, or goes on.
    void NextDialogueOrChooseOption();
    void ChooseDialogueOption(int choice);

    bool IsDialogueActive() const;
    bool IsTyping() const { return _dialogueTypingCoroutine.IsRunning(); }

  protected:
    void OnCreated() override;

  private:
    void ShowDialogue(const std::vector<SubstituteText>& additional);
    void SetSpeaker(const Asset<NPCIconData>& speaker);
    std::vector<SubstituteText> Substitutions(const std::vector<SubstituteText>& additional) const;
    Routine Type();
    void SkipTyping();
    void TypingDone();
    void FadeWindow(bool isActive);

    std::deque<std::shared_ptr<DialogueData>> _currDialogueQueued;
    std::shared_ptr<DialogueData> _currDialogueData;  ///< none when the box is idle
    std::vector<std::function<void()>> _queueDoneCalls;
    bool _isCurrentDialogueHaveDialogueOptions = false;
    int _tweenFadeInOut = -1, parentTweenID = -1;
    RoutineHandle _dialogueTypingCoroutine;
};
