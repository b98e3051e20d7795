/*
 * Claims a keeper for the place where they trade and shows a sign whenever they are held
 * elsewhere. Talk is the entry for shops: it plays the normal cutscene while the keeper is here,
 * and otherwise turns the last line of the same talk into a pop-up window.
 */
#include "items/keepers/Counter.h"

#include "characters/TownsPerson.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(Counter) { FIELDS(keeper, sign); }

void Counter::OnStarted() {
    hold_ = PersonHold(this, TownsPerson::Find(keeper), PersonRank::Counter, {.at = Ref<Object>(object()), .atOnce = true});
}

void Counter::OnUpdate() {
    if (sign) sign->SetActive(!IsKeeperHere());
}

/// The last thing that is said is the question, if there is any.
static void Ask(const MultiNPCCutsceneStuff& talk, const CutsceneCalls& calls) {
    Ref<UIUtilityManager> windows = UIUtilityManager::Instance();
    const MultiNPCCutsceneDialogue& line = talk.dialogues.back();
    // Without answers there is nothing to decide, so a plain notice is enough.
    if (line.options.empty()) {
        PopUpWindowContent words;
        words.contentStringID = line.dialogueStringID;
        words.contentSubText = calls.substitutions;
        return windows->ShowPopUpWindow(PopUpWindowTypeEnum::Notice, {words}, {}, true, false);
    }
    // The first option becomes the yes button and runs its callback. The last one only lends its
    // text to the no button, which gets no callback here.
    const DialogueOption& yes = line.options.front();
    windows->ShowPopUpWindow2Btns({.titleStringID = "shop-back-soon",
                                   .titleColor = windows->popUpNoticeTitleColor,
                                   .contentStringID = line.dialogueStringID,
                                   .contentSubText = calls.substitutions,
                                   .OnYesBtnClicked = [then = yes.OnOptionSelected]() mutable { then(); },
                                   .yesBtnStringID = yes.textStringID,
                                   .noBtnStringID = line.options.back().textStringID,
                                   .lockInputAndPauseGame = true});
}

void Counter::Talk(const Ref<QuestDialogScript>& talks, const std::string& id, CutsceneCalls calls) {
    Ref<Counter> counter = talks->Get<Counter>();
    const auto& list = talks->startingQuestMultiNPCCutscenes;
    auto talk = std::ranges::find(list, id, &MultiNPCCutsceneStuff::questID);
    // The window needs a counter, an absent keeper and a known talk; in all other cases the usual
    // cutscene is started.
    if (!counter || counter->IsKeeperHere() || talk == list.end()) return talks->StartStartingCutscene(id, std::move(calls));
    Ask(*talk, calls);
}
