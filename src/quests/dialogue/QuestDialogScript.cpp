/*
 * Runs cutscenes one after another, from the request to giving the controls back. A request looks
 * up the cutscene, has the cast fill it in and queues it on a stage that runners share; PlayNext
 * hands the first one to its runner. Control then goes through SetupBeginCutscene, SetupLine and
 * GoToMultiNPCNextDialogue in turn, and FinishedMultiNPCCutsceneDialogues to SetupEndCutscene,
 * which frees the stage and calls PlayNext again. Cutscenes are held by pointer into the runner's
 * lists, so those lists mustn't change size in the meantime.
 */
#include "quests/dialogue/QuestDialogScript.h"

#include "characters/NPCRigSystem.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "game/GameInputManager.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerFootsteps.h"
#include "player/controller/SmoothLook.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestUtility.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"
#include "ui/dialogue/DialogueSceneInstance.h"

DESCRIBE(QuestDialogScript) { FIELDS(cast, startingQuestMultiNPCCutscenes, finishQuestMultiNPCCutscenes); }

namespace {
// kNextByRule is also what FindLine returns for an unknown ID. kEnd works by lying past the last
// line, which holds for up to 999 lines.
constexpr int kNextByRule = -1, kEnd = 999;
constexpr const char* kEndID = "---";
constexpr float kEmptyCutsceneSeconds = 0.05f, kSilentLineSeconds = 5, kBoxFadeSeconds = 0.1f;

void ShowItems(const std::vector<RewardData>& items) {
    for (const RewardData& item : items) {
        PopupTextManager::Instance()->itemObtainPopup->AddNotify(item.spriteImg(), item.GivenAmount());
    }
}

void MovePlayer(const Ref<Object>& place) {
    if (place) PlayerScript::Instance()->TeleportPlayer(place->Position(), place->EulerAngles(), true, true);
}

void MuteFootsteps(bool mute) {
    Ref<Gaitwork::Player> walker = PlayerScript::Instance()->playerMovementScript;
    if (walker && walker->footsteps) walker->footsteps->SetMuteAllFootsteps(mute);
}

struct WaitingCutscene {
    Ref<QuestDialogScript> runner;
    const MultiNPCCutsceneStuff* cutscene;  ///< in one of the runner's lists
    std::string questID;
    CutsceneCalls calls;
};
struct Stage {
    Ref<QuestDialogScript> runner;  ///< until the controls are given back
    const MultiNPCCutsceneStuff* cutscene = nullptr;
    std::deque<WaitingCutscene> waiting;

    bool IsBusy() const { return bool(runner); }
    // Entries whose runner is gone don't count, since their pointers may lead into a destroyed
    // list.
    bool Has(const MultiNPCCutsceneStuff* one) const {
        return (IsBusy() && cutscene == one) ||
               std::ranges::any_of(waiting, [&](const auto& each) { return each.runner && each.cutscene == one; });
    }
};
PerWorld<Stage> stage;

Ref<Gaitwork::SmoothLook> PlayersLook() {
    Ref<Gaitwork::Player> walker = PlayerScript::HasInstance() ? PlayerScript::Instance()->playerMovementScript : nullptr;
    return walker ? walker->smoothLook : nullptr;
}

/// What the last line did and this one doesn't ends; what both do goes on.
template <class Step>
void Change(std::vector<Step>& before, const std::vector<Step>& now, auto end, auto begin) {
    // The new list is in place before end and begin run, as LookLater checks against it. Ending
    // comes first, so the reset of somebody's old step can't undo their new one. From {A talking,
    // B idle} to {A talking, C happy}, B ends, C begins and A isn't touched.
    std::vector<Step> old = std::exchange(before, now);
    for (const Step& step : old) {
        if (std::ranges::find(now, step) == now.end()) end(step);
    }
    for (const Step& step : now) {
        if (std::ranges::find(old, step) == old.end()) begin(step);
    }
}
}  // namespace

void QuestDialogScript::OnCreated() {
    for (Cutscenes* list : {&startingQuestMultiNPCCutscenes, &finishQuestMultiNPCCutscenes}) {
        for (MultiNPCCutsceneStuff& cutscene : *list) {
            cutscene.SetDialogueStringIDs();
            cutscene.SetAllCams();
        }
    }
}

// --- the beginning

const MultiNPCCutsceneStuff* QuestDialogScript::GetMultiNPCCutsceneStuff(Cutscenes& list, const std::string& id) {
    auto cutscene = std::ranges::find(list, id, &MultiNPCCutsceneStuff::questID);
    if (cutscene == list.end()) return nullptr;
    // Runs again at each lookup that finds a cutscene, so people who have turned up since are
    // found. The IDs and camera names follow, since this may have added cameras.
    Cast(cast, *object()).Play(*cutscene);
    cutscene->SetDialogueStringIDs();
    cutscene->SetAllCams();
    return &*cutscene;
}

void QuestDialogScript::StartStartingCutscene(const std::string& cutsceneID, CutsceneCalls calls) {
    StartMultiNPCCutscenes(GetMultiNPCCutsceneStuff(startingQuestMultiNPCCutscenes, cutsceneID), cutsceneID, std::move(calls));
}

void QuestDialogScript::StartEndingCutscene(const std::string& cutsceneID, CutsceneCalls calls) {
    // Several endings can share a quest: "town-1~happy" is looked up whole, but the quest passed
    // on is "town-1". Without a ~, find gives npos and substr keeps the whole ID.
    StartMultiNPCCutscenes(GetMultiNPCCutsceneStuff(finishQuestMultiNPCCutscenes, cutsceneID),
                           cutsceneID.substr(0, cutsceneID.find('~')), std::move(calls));
}

// The lookup also fills in the cast, so speakers nobody listed are among them. Entries can be
// null.
std::vector<Ref<Object>> QuestDialogScript::WhoStarts(const std::string& cutsceneID) {
    std::vector<Ref<Object>> people;
    const MultiNPCCutsceneStuff* cutscene = GetMultiNPCCutsceneStuff(startingQuestMultiNPCCutscenes, cutsceneID);
    if (!cutscene) return people;
    for (const MultiNPCCutscenePos& each : cutscene->NPCPositions) {
        people.push_back(each.Who());
    }
    return people;
}

static std::string AnyOf(const std::vector<MultiNPCCutsceneStuff>& list) {
    return list.empty() ? "" : list[size_t(Random::Range(0, int(list.size())))].questID;
}
void QuestDialogScript::StartAnyStartingCutscene(CutsceneCalls calls) {
    StartStartingCutscene(AnyOf(startingQuestMultiNPCCutscenes), std::move(calls));
}
void QuestDialogScript::StartAnyEndingCutscene(CutsceneCalls calls) {
    StartEndingCutscene(AnyOf(finishQuestMultiNPCCutscenes), std::move(calls));
}

void QuestDialogScript::StartMultiNPCCutscenes(const MultiNPCCutsceneStuff* cutscene, const std::string& questID,
                                               CutsceneCalls calls) {
    if (!cutscene) {
        if (calls.onNoCutscene) calls.onNoCutscene();
        return;
    }
    // A cutscene that is running or waiting isn't queued again, and none of the repeated request's
    // calls are made.
    if (stage->Has(cutscene)) return;
    stage->waiting.push_back({Ref(this), cutscene, questID, std::move(calls)});
    PlayNext();
}

void QuestDialogScript::PlayNext() {
    // The entry is taken out before Play, whose onStart may queue more. A runner destroyed while
    // waiting is passed over; one that plays sets stage->runner and so ends the loop.
    while (!stage->IsBusy() && !stage->waiting.empty()) {
        WaitingCutscene next = std::move(stage->waiting.front());
        stage->waiting.pop_front();
        if (next.runner) next.runner->Play(next.cutscene, next.questID, std::move(next.calls));
    }
}

void QuestDialogScript::Play(const MultiNPCCutsceneStuff* cutscene, const std::string& questID, CutsceneCalls calls) {
    // The stage is taken before onStart runs, so a cutscene requested from there waits its turn
    // instead of starting inside this one.
    stage->runner = Ref(this);
    stage->cutscene = cutscene;
    if (calls.onStart) calls.onStart();
    DialogueSceneInstance::Instance()->currDialogueRunning = this;
    currentCutscene_ = cutscene;
    currentCutsceneQuestIDToComplete = questID;
    onCast_ = std::move(calls.onCast);
    onFinish_ = std::move(calls.onFinish);
    currSubstituteTextList = std::move(calls.substitutions);
    for (const MultiNPCCutscenePos& each : cutscene->NPCPositions) {
        if (each.NPC) each.NPC->SetInteractionTriggerAndCanvas(false);
    }
    // If either fade has no length, both are left out and setup happens at once. Otherwise it
    // happens in black, where people can be moved unseen; the Ref covers a runner destroyed before
    // then.
    if (!cutscene->fades || cutscene->beginCutsceneFadeToBlackDur <= 0 || cutscene->beginCutsceneFadeInDur <= 0) return SetupBeginCutscene();
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [self = Ref(this)] { if (self) self->SetupBeginCutscene(); },
                                                  .fadeInDur = cutscene->beginCutsceneFadeToBlackDur,
                                                  .fadeOutStartDelay = cutscene->beginCutsceneDelayAntarFade,
                                                  .fadeOutDur = cutscene->beginCutsceneFadeInDur,
                                                  .fadeInType = Easing::InSine,
                                                  .fadeOutType = Easing::InCubic});
}

void QuestDialogScript::SetupBeginCutscene() {
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->CloseAllScreens();
    GameInputManager::Instance()->SetIsInDialogueCutscene(true);
    isDialogueSkippable = true;
    if (auto cast = std::exchange(onCast_, {})) cast();
    if (PlayerScript::HasInstance()) {
        Ref<PlayerScript> player = PlayerScript::Instance();
        if (player->playerInteractScript) player->playerInteractScript->ClearAllTriggerEvents();
        // The player goes first, because rotateToPlayerAtStart below takes its direction from
        // where they stand now.
        MovePlayer(currentCutscene_->playerCutscenePos);
        eyes_ = PlayerHold(this, kEyes);
        MuteFootsteps(true);
    }
    for (const MultiNPCCutscenePos& each : currentCutscene_->NPCPositions) {
        if (each.NPC) {
            each.NPC->object()->SetActive(true);
            if (each.cutscenePos) each.NPC->TeleportNPC(each.cutscenePos, {});
            Ref<NPCQuestUtility> parts = each.NPC->questUtility;
            if (!parts || !parts->npcLookRigScript) continue;
            parts->npcLookRigScript->disablePlayerDetection = false;
            parts->npcLookRigScript->RiggingBodyHeadAnimation(true);
        } else if (Ref<Object> body = each.npcGameobject) {
            body->SetActive(true);
            if (each.cutscenePos) body->SetPose(each.cutscenePos->Position(), each.cutscenePos->Rotation());
            if (!each.rotateToPlayerAtStart || !PlayerScript::HasInstance()) continue;
            Vec3 way = PlayerScript::Instance()->object()->Position() - body->Position();
            Tween::Rotate(body, {0, glm::degrees(std::atan2(way.x, way.z)), 0}, each.rotateToPlayerTweenDur).Ease(Easing::InOutQuad);
        }
    }
    currCutsceneDialogueIdx = 0;
    if (!currentCutscene_->dialogues.empty()) return SetupLine();
    Tween::Later(object(), kEmptyCutsceneSeconds, [this] { FinishedMultiNPCCutsceneDialogues(); });
}

// --- line by line

void QuestDialogScript::SetupLine() {
    const MultiNPCCutsceneDialogue& line = currentCutscene_->dialogues[size_t(currCutsceneDialogueIdx)];
    Ref<DialogueSceneInstance> box = DialogueSceneInstance::Instance();
    line.options.empty() ? box->HideDialogueOptions() : box->ShowDialogueOptions(line.options, currSubstituteTextList);
    Change(prevNpcAnims, line.npcAnims, [](const auto& step) { step.ResetAnimToDefaultIdleMoveState(); },
           [](const auto& step) { step.ApplyAnim(); });
    Change(prevNPCLookAt, line.npcLookAt, [](const auto& step) { step.ResetLookAtToNone(); },
           [this](const auto& step) { StartRoutine(LookLater(step)); });
    SetupCamera(line);
    ShowItems(line.dialogueLineStartItemPopUp);
    box->AddQueueDialogue(line.dialogueData, {}, {}, {}, currSubstituteTextList);
    isDialogueSkippable = line.showDialogue;
    box->FadeParent(line.showDialogue, line.showDialogue ? kBoxFadeSeconds : 0);
    // Duration 3 gives 3 seconds. With 0, a spoken line waits for the player and a silent one,
    // which can't be skipped, passes after 5.
    float seconds = line.duration > 0 ? line.duration : line.showDialogue ? 0 : kSilentLineSeconds;
    // The id is kept so that going on early can cancel it; otherwise it would fire during the next
    // line and cut it short.
    if (seconds > 0) timer_ = Tween::Later(object(), seconds, [this] { GoToMultiNPCNextDialogue(kNextByRule); }).Id();
}

// One view per line: a scene camera wins over a close-up, and that over turning the player's view.
// A camera that two lines in a row use isn't switched off in between.
void QuestDialogScript::SetupCamera(const MultiNPCCutsceneDialogue& line) {
    if (prevStaticCam && prevStaticCam != line.staticCam) prevStaticCam->SetActive(false);
    prevStaticCam = line.staticCam;
    if (!line.closeUpOf) closeUp.End();
    if (line.staticCam) {
        // Named before it is switched on, since the name says how the view changes to it, and
        // another line may have named it differently.
        NameCutsceneCamera(line.staticCam, line.prevCamToThisSwitchType);
        line.staticCam->SetActive(true);
    } else if (line.closeUpOf) {
        std::vector<Ref<Object>> cast;
        for (const MultiNPCCutscenePos& each : currentCutscene_->NPCPositions) cast.push_back(each.Who());
        closeUp.Show(*line.closeUpOf, std::move(cast));
    } else if (Ref<Gaitwork::SmoothLook> look = line.mainCamTarget ? PlayersLook() : nullptr) {
        // If the player was just put somewhere, the first line passes the fade length plus 0.1, so
        // 0.5 gives 0.6; later lines pass 0.
        bool isPlayerJustPlaced = currCutsceneDialogueIdx == 0 && currentCutscene_->playerCutscenePos;
        look->LookAt(line.mainCamTarget->Position(), line.mainCamLookAtTweenDur,
                     isPlayerJustPlaced ? currentCutscene_->beginCutsceneFadeToBlackDur + 0.1f : 0);
    }
}

/// When everybody stands where they were put.
Routine QuestDialogScript::LookLater(DialogueNPCLookAt step) {
    co_await NextFixedStep();
    co_await EndOfFrame();
    // The player may have skipped on during the wait. A look no longer in the current list was
    // already reset and must not come back.
    if (std::ranges::find(prevNPCLookAt, step) != prevNPCLookAt.end()) step.ApplyLookAt();
}

int QuestDialogScript::FindLine(const std::string& id) const {
    const auto& lines = currentCutscene_->dialogues;
    auto line = std::ranges::find_if(lines, [&](const auto& each) { return each.dialogueStringID == id; });
    return line == lines.end() ? -1 : int(line - lines.begin());
}

// The timer, a skip and a chosen option come through here. The timer is stopped first, so a line
// left early can't be advanced a second time.
void QuestDialogScript::GoToMultiNPCNextDialogue(int nextDialogueIdx) {
    StopTimer();
    if (!currentCutscene_) return;
    const auto& lines = currentCutscene_->dialogues;
    const MultiNPCCutsceneDialogue& line = lines[size_t(currCutsceneDialogueIdx)];
    ShowItems(line.dialogueLineEndsItemPopUp);
    if (Ref<Gaitwork::SmoothLook> look = PlayersLook()) look->StopLookAtTween();
    if (nextDialogueIdx == kNextByRule) {
        const std::string& next = line.nextDialogueID;
        nextDialogueIdx = next.empty() ? currCutsceneDialogueIdx + 1 : next == kEndID ? kEnd : FindLine(next);
    }
    Ref<DialogueSceneInstance> box = DialogueSceneInstance::Instance();
    // An ID found nowhere ends the cutscene, and so does a jump to the first line.
    // currCutsceneDialogueIdx keeps its value, so the end still knows which line was last.
    if (nextDialogueIdx < 1 || nextDialogueIdx >= int(lines.size())) {
        box->NextDialogue(currSubstituteTextList);
        return FinishedMultiNPCCutsceneDialogues();
    }
    currCutsceneDialogueIdx = nextDialogueIdx;
    SetupLine();
    box->NextDialogue(currSubstituteTextList);
}

void QuestDialogScript::SkipDialogue() {
    if (isDialogueSkippable) GoToMultiNPCNextDialogue(kNextByRule);
}

void QuestDialogScript::ChooseDialogueOption(int choice) {
    if (!isDialogueSkippable || !currentCutscene_) return;
    const auto& options = currentCutscene_->dialogues[size_t(currCutsceneDialogueIdx)].options;
    if (choice < 0 || choice >= int(options.size())) return;
    DialogueOption option = options[size_t(choice)];
    bool isEnd = option.nextDialogueID == kEndID;
    if (isEnd) option.OnOptionSelected();
    // An ID that matches no line gives -1, which is kNextByRule: the line's own nextDialogueID
    // then decides.
    GoToMultiNPCNextDialogue(isEnd ? kEnd : FindLine(option.nextDialogueID));
}

void QuestDialogScript::StopTimer() { Tween::Cancel(std::exchange(timer_, -1)); }

// --- the end

void QuestDialogScript::OnDestroyed() {
    // Another runner may hold the stage, and its cutscene must keep it.
    if (stage->runner == this) stage->runner = nullptr;
    closeUp.End();
    if (!currentCutscene_) return;
    if (DialogueSceneInstance::HasInstance()) DialogueSceneInstance::Instance()->NextDialogue();
    if (PlayerScript::HasInstance()) MuteFootsteps(false);
}

void QuestDialogScript::FinishedMultiNPCCutsceneDialogues() {
    // Cleared first, so a late choice or timer during the closing fade finds no cutscene and can't
    // end it twice.
    const MultiNPCCutsceneStuff* cutscene = std::exchange(currentCutscene_, nullptr);
    const auto& lines = cutscene->dialogues;
    const MultiNPCCutsceneDialogue* lastLine = lines.empty() ? nullptr : &lines[size_t(currCutsceneDialogueIdx)];
    DialogueSceneInstance::Instance()->currDialogueRunning = nullptr;
    currentCutsceneQuestIDToComplete.clear();
    isDialogueSkippable = false;
    Change(prevNpcAnims, {}, [](const auto& step) { step.ResetAnimToDefaultIdleMoveState(); }, [](const auto&) {});
    Change(prevNPCLookAt, {}, [](const auto& step) { step.ResetLookAtToNone(); }, [](const auto&) {});
    // Called directly without fades and in black with them. It carries the cutscene, last line and
    // onFinish itself, as the members are already cleared.
    auto end = [self = Ref(this), cutscene, lastLine, onFinish = std::exchange(onFinish_, {})] {
        if (self) self->SetupEndCutscene(*cutscene, lastLine, onFinish);
    };
    if (!cutscene->fades || cutscene->endCutsceneFadeToBlackDur <= 0 || cutscene->endCutsceneFadeInDur <= 0) return end();
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = end,
                                                  .fadeInDur = cutscene->endCutsceneFadeToBlackDur,
                                                  .fadeOutStartDelay = cutscene->endCutsceneDelayAntarFade,
                                                  .fadeOutDur = cutscene->endCutsceneFadeInDur,
                                                  .fadeInType = Easing::InSine,
                                                  .fadeOutType = Easing::InCubic,
                                                  .prioritizeInvoke = true});
}

void QuestDialogScript::SetupEndCutscene(const MultiNPCCutsceneStuff& cutscene, const MultiNPCCutsceneDialogue* lastLine,
                                         std::function<void()> onFinish) {
    if (prevStaticCam) prevStaticCam->SetActive(false);
    prevStaticCam = nullptr;
    closeUp.End();
    GameInputManager::Instance()->SetIsInDialogueCutscene(false);
    if (PlayerScript::HasInstance()) {
        MovePlayer(cutscene.playerDonePos);
        eyes_.Release();
        MuteFootsteps(false);
    }
    const auto& starting = startingQuestMultiNPCCutscenes;
    // The lists are separate vectors, so the address alone tells whether this is a starting
    // cutscene. The empty check comes first because front and back of an empty vector are
    // undefined.
    bool isStart = !starting.empty() && &cutscene >= &starting.front() && &cutscene <= &starting.back();
    for (const MultiNPCCutscenePos& each : cutscene.NPCPositions) {
        Ref<Object> body = each.NPC ? Ref<Object>(each.NPC->object()) : each.npcGameobject;
        if (body && each.donePos) body->SetPose(each.donePos->Position(), each.donePos->Rotation());
        // Play switched this off for the listed NPCs; here only quest NPCs of a starting cutscene
        // get it back.
        if (each.NPC && each.isQuestNPC && isStart) each.NPC->SetInteractionTriggerAndCanvas(true);
    }
    // Freed before the callbacks, so a cutscene they request can begin right away, behind any
    // already waiting. PlayNext below then finds the stage busy and does nothing.
    stage->runner = nullptr;
    if (lastLine) DialogueData(lastLine->dialogueData).onDialogueEnd();
    if (onFinish) onFinish();
    PlayNext();
}
