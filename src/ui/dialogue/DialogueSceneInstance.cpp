/*
 * Shows queued lines one at a time. AddQueueDialogue starts an idle box, ShowDialogue fills in
 * speaker and text and starts the typing routine, and TypingDone reveals the answers if there are
 * some. Taps and choices go to the runner in currDialogueRunning, which moves the box on through
 * NextDialogue. When the queue is empty, that call reports the end and fades the window out.
 * Typing and fades run on real time.
 */
#include "ui/dialogue/DialogueSceneInstance.h"

#include <fmt/core.h>

#include "core/language/TextColors.h"
#include "core/language/UITextLanguage.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/GameInputManager.h"
#include "ui/dialogue/DialogueOptionButtonScript.h"
#include "ui/dialogue/PlayersName.h"

DESCRIBE(DialogueSceneInstance) {
    FIELDS(_window, nextDialogueButton, characterNameText, characterNameOnlyText, dialogueText, characterImage,
           charNameOnlyPanel, charNameAndImgPanel, dialogueWindowBG, notInUIDialogueBGColor, inUIDialogueBGColor);
    FIELDS(dialogueItemColor, dialogueNPCColor, dialogueNormalColor, dialogueImportantColor, dialoguePlaceColor,
           dialogueLpColor, dialogueCrystalColor, _durationFadeInOut, dialogueOptionButtonsParent, dialogueOptionButtons,
           continueInfo, panelDialogue, panelDialogueNPCSprite, panelDialogueNonNPCSprite, canvasGroup,
           onDialogueQueueFullyDone);
    OPERATIONS(NextDialogueOrChooseOption, ChooseDialogueOption);
}

void DialogueSceneInstance::OnCreated() {
    SceneInstance::OnCreated();
    // Needed by FadeParent, which fades this group and not the window.
    if (!canvasGroup) canvasGroup = object()->Get<CanvasGroup>();
}

bool DialogueSceneInstance::IsDialogueActive() const {
    // Stays true while the window fades out, since it is switched off only at the end of the fade.
    return _window && _window->object()->IsActiveSelf();
}

// --- lines

void DialogueSceneInstance::AddQueueDialogue(const DialogueData& dialogue, std::function<void()> onDialogueStart,
                                             std::function<void()> onDialogueEnd, std::function<void()> onQueueFullyDone,
                                             const std::vector<SubstituteText>& additionalSubstituteText) {
    // A copy keeps what is bound in data; what code adds ends with it.
    auto line = std::make_shared<DialogueData>(dialogue);
    if (onDialogueStart) line->onDialogueStart.Add(this, std::move(onDialogueStart));
    if (onDialogueEnd) line->onDialogueEnd.Add(this, std::move(onDialogueEnd));
    _currDialogueQueued.push_back(line);
    // The extra substitutions serve only a line shown at once. One that has to wait gets those
    // passed to the NextDialogue call that shows it.
    if (!_currDialogueData) ShowDialogue(additionalSubstituteText);
    if (onQueueFullyDone) _queueDoneCalls.push_back(std::move(onQueueFullyDone));
}

void DialogueSceneInstance::ShowDialogue(const std::vector<SubstituteText>& additional) {
    if (_currDialogueQueued.empty()) return;
    // The local pointer keeps the line alive while its own start event runs, even if a listener
    // moves the box on.
    auto line = _currDialogueData = _currDialogueQueued.front();
    _currDialogueQueued.pop_front();
    SetSpeaker(line->NPCData);
    dialogueText->SetStringIDText(line->dialogueStringID, Substitutions(additional));
    _window->alpha = 0;
    _window->object()->SetActive(true);
    // Stops the typing of an earlier line, so that two routines don't both set the visible
    // letters.
    _dialogueTypingCoroutine.Stop();
    _dialogueTypingCoroutine = StartRoutine(Type());
    line->onDialogueStart();
    bool isInUI = GameInputManager::Instance()->IsInUIPanel();
    if (dialogueWindowBG) dialogueWindowBG->SetColor(isInUI ? inUIDialogueBGColor : notInUIDialogueBGColor);
    FadeWindow(true);
}

void DialogueSceneInstance::SetSpeaker(const Asset<NPCIconData>& speaker) {
    // Three cases: a speaker with a portrait gets the image panel, one without gets the name
    // panel, and a narrator gets neither.
    bool hasPortrait = speaker && speaker->iconNPC;
    charNameAndImgPanel->SetActive(hasPortrait);
    charNameOnlyPanel->SetActive(speaker && !hasPortrait);
    if (hasPortrait) characterImage->SetSprite(speaker->iconNPC);
    if (speaker) (hasPortrait ? characterNameText : characterNameOnlyText)->SetStringID(speaker->nameStringID);
    if (panelDialogue) panelDialogue->SetSprite(speaker ? panelDialogueNPCSprite : panelDialogueNonNPCSprite);
    dialogueText->Label()->align = speaker ? Align::TopLeft : Align::Top;
}

std::vector<SubstituteText> DialogueSceneInstance::Substitutions(const std::vector<SubstituteText>& additional) const {
    std::vector<SubstituteText> all{{"{{playerName}}", PlayersName()}};
    TextColors colors{dialogueItemColor,  dialogueNPCColor, dialogueNormalColor, dialogueImportantColor,
                      dialoguePlaceColor, dialogueLpColor,  dialogueCrystalColor};
    std::ranges::copy(colors.Substitutions(), std::back_inserter(all));
    // Added after the player's name and the colours; the caller's entries come last in the list.
    all.insert(all.end(), additional.begin(), additional.end());
    return all;
}

// --- typing

/// Every letter stands where it will be in the end, so that words don't jump to the next line while they are typed.
Routine DialogueSceneInstance::Type() {
    Ref<Text> label = dialogueText->Label();
    const double begun = Time::RealNow();
    // Counts from the time passed, not from frames: at 0.01 s a letter, 0.25 s shows 25 letters at
    // any frame rate. An empty text ends the loop at once.
    while ((label->visibleLetters = int((Time::RealNow() - begun) / TYPING_PER_LETTER_DELAY)) < label->LetterCount()) {
        co_await NextFrame();
    }
    TypingDone();
}

void DialogueSceneInstance::SkipTyping() {
    if (!IsTyping()) return;
    // Stopped first, or the routine would set the letter count again on the next frame.
    _dialogueTypingCoroutine.Stop();
    TypingDone();
}

void DialogueSceneInstance::TypingDone() {
    // -1 lifts the limit, so the whole line shows.
    dialogueText->Label()->visibleLetters = -1;
    if (_isCurrentDialogueHaveDialogueOptions) dialogueOptionButtonsParent->SetActive(true);
}

// --- going on

void DialogueSceneInstance::NextDialogue(const std::vector<SubstituteText>& additionalSubstituteText) {
    // Completes a line that is still being typed, so no routine runs on into the next line or the
    // closing box.
    SkipTyping();
    if (!_currDialogueQueued.empty()) {
        if (auto line = _currDialogueData) line->onDialogueEnd();
        return ShowDialogue(additionalSubstituteText);
    }
    // Cleared before the calls below, so that a line queued by one of them finds the box idle and
    // shows at once.
    _currDialogueData = nullptr;
    // One of them may begin the next conversation, with calls of its own.
    auto calls = std::exchange(_queueDoneCalls, {});
    onDialogueQueueFullyDone();
    for (const std::function<void()>& call : calls) call();
    // Skipped when one of the calls has begun a new conversation, which needs the window open.
    if (!_currDialogueData) FadeWindow(false);
}

void DialogueSceneInstance::FadeWindow(bool isActive) {
    // A fade-out still under way would otherwise go on and switch the window off under a new line.
    Tween::Cancel(_tweenFadeInOut);
    Ref<Object> window(_window->object());
    Tween fade = Tween::Alpha(window, isActive ? 1 : 0, _durationFadeInOut).RealTime();
    if (!isActive) fade.Then([window] { window->SetActive(false); });
    _tweenFadeInOut = fade.Id();
}

void DialogueSceneInstance::FadeParent(bool isActive, float fadeDur) {
    // Has its own id, apart from the window's fade, so neither cancels the other.
    Tween::Cancel(parentTweenID);
    parentTweenID = Tween::Alpha(canvasGroup->object(), isActive ? 1 : 0, fadeDur).RealTime().Id();
}

void DialogueSceneInstance::NextDialogueOrChooseOption() {
    // The first tap only completes the line; it takes another to go on.
    if (IsTyping()) return SkipTyping();
    bool canGoOn = currDialogueRunning && currDialogueRunning->IsDialogueSkippable() && IsDialogueActive();
    // While answers are showing, a tap doesn't go on: the player has to choose one.
    if (canGoOn && !dialogueOptionButtonsParent->IsActiveSelf()) currDialogueRunning->SkipDialogue();
}

// --- answers

void DialogueSceneInstance::ShowDialogueOptions(const std::vector<DialogueOption>& options,
                                                const std::vector<SubstituteText>& additionalSubstituteText) {
    // Only sets the flag; TypingDone shows the parent. The runner must therefore call this while
    // the line is still being typed.
    _isCurrentDialogueHaveDialogueOptions = true;
    // Clears what an earlier question left, as the new one may have fewer answers.
    for (const Ref<DialogueOptionButtonScript>& button : dialogueOptionButtons) {
        button->SetSelected(false);
        button->object()->SetActive(false);
    }
    std::vector<SubstituteText> substitutions = Substitutions(additionalSubstituteText);
    if (options.size() > dialogueOptionButtons.size()) log::Warning("MORE THAN 4 DIALOGUE OPTIONS!");
    // Surplus options are dropped: with four buttons, six options show the first four.
    for (size_t i = 0; i < std::min(options.size(), dialogueOptionButtons.size()); ++i) {
        dialogueOptionButtons[i]->object()->SetActive(true);
        dialogueOptionButtons[i]->text->SetStringIDText(options[i].textStringID, substitutions);
    }
    if (continueInfo) continueInfo->SetActive(false);
}

void DialogueSceneInstance::HideDialogueOptions() {
    // Clearing the flag as well keeps TypingDone from showing these answers again under the next
    // line.
    dialogueOptionButtonsParent->SetActive(false);
    _isCurrentDialogueHaveDialogueOptions = false;
    if (continueInfo) continueInfo->SetActive(true);
}

void DialogueSceneInstance::ChooseDialogueOption(int choice) {
    // Hidden before the runner is told, since its reply may already bring up the next line. The
    // flag stays set until the runner calls HideDialogueOptions.
    dialogueOptionButtonsParent->SetActive(false);
    if (currDialogueRunning) currDialogueRunning->ChooseDialogueOption(choice);
}
