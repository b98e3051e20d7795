/*
 * Keeps a list of who stands in the volume, opens the door when somebody with the right flag
 * enters and closes it when the last one is gone. OpenDoor and CloseDoor do nothing if the door is
 * already so; otherwise both go through Move, which triggers the animators, takes the colliders
 * away and arms the fail-safe. The quest lock is tested only where people enter or leave, not in
 * OpenDoor or CloseDoor.
 */
#include "interaction/doors/DoorScript.h"

#include "core/GameManager.h"
#include "core/objects/EntityEnumFlag.h"
#include "core/sound/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"

DESCRIBE(OnAutomaticDoor) {
    FIELDS(TriggerEnterEvent, TriggerExitEvent);
}

DESCRIBE(DoorScript) {
    FIELDS(onAutomaticDoor, animators, colliders, isUsingCollider, delayToEnableCollider, openAnimationName,
           closeAnimationName, questIDToUnlockDoor, questIDToLockDoor, sfxName, useFailSafe, timerFailSafe);
    OPERATIONS(OpenDoor, CloseDoor);
}

void OnAutomaticDoor::OnTriggerEnter(Ref<Collider> other) {
    TriggerEnterEvent(Ref<Object>(other->object()));
}

void OnAutomaticDoor::OnTriggerExit(Ref<Collider> other) {
    TriggerExitEvent(Ref<Object>(other->object()));
}

void DoorScript::OnStarted() {
    // The quest check reads saved data, so it waits for the game manager. In a scene without one
    // Init never runs, and the door reacts to nobody by itself.
    if (GameManager::HasInstance()) GameManager::WaitUntilInitialize(this, [this] { Init(); });
}

void DoorScript::Init() {
    QuestChecker();
    if (!onAutomaticDoor) return;
    onAutomaticDoor->TriggerEnterEvent.Add(this, &DoorScript::TriggerEnter);
    onAutomaticDoor->TriggerExitEvent.Add(this, &DoorScript::TriggerExit);
}

void DoorScript::QuestChecker() {
    // A quest that is not in the saved list counts as unclaimed, so it keeps an unlock door shut.
    auto isClaimed = [](const std::string& questID) {
        for (const Quest_Data& quest : OfflineDataManager::Instance()->questDataList) {
            if (quest.questID == questID) return quest.isClaimed;
        }
        return false;
    };
    if (!questIDToUnlockDoor.empty()) close = !isClaimed(questIDToUnlockDoor);
    if (!questIDToLockDoor.empty()) close |= isClaimed(questIDToLockDoor);
    if (close && !questIDToUnlockDoor.empty() && QuestManager::HasInstance()) {
        QuestManager::Instance()->OnQuestClaimed.Add(this, &DoorScript::QuestCompletedListener);
    }
}

void DoorScript::QuestCompletedListener(std::string qID) {
    if (qID != questIDToUnlockDoor) return;
    close = false;
    QuestManager::Instance()->OnQuestClaimed.Remove(this, &DoorScript::QuestCompletedListener);
}

void DoorScript::TriggerEnter(Ref<Object> obj) {
    if (close || !EntityEnumFlag::Has(obj, EntityEnum::CanOpenDoor)) return;
    if (std::find(peopleList.begin(), peopleList.end(), obj) == peopleList.end()) peopleList.push_back(obj);
    OpenDoor();
}

void DoorScript::TriggerExit(Ref<Object> obj) {
    if (close) return;
    // Someone who was never listed erases nothing, so their leaving doesn't shut a door that was
    // opened by other means.
    if (std::erase(peopleList, obj) > 0 && peopleList.empty()) CloseDoor();
}

void DoorScript::OpenDoor() {
    if (!isOpen) Move(true);
}

void DoorScript::CloseDoor() {
    if (isOpen) Move(false);
}

void DoorScript::Move(bool open) {
    // Set first, since both the trigger and the colliders are chosen by it.
    isOpen = open;
    SetAnimatorTrigger();
    ClearTheWay(delayToEnableCollider);
    handleFailSafe = useFailSafe;
}

void DoorScript::SetAnimatorTrigger() {
    const std::string& state = isOpen ? openAnimationName : closeAnimationName;
    for (const Ref<Animator>& animator : animators) {
        // An animator already in the wanted state is left alone, so a repeated command reaches
        // only those that lag behind. Without a state name this can't be told, and the trigger is
        // always sent.
        if (state.empty() || !animator->IsIn(state)) animator->Fire(isOpen ? "open" : "close");
    }
}

void DoorScript::ToggleColliders(bool enable) {
    for (const Ref<Collider>& collider : colliders) collider->SetEnabled(enable);
}

/// Nobody is pushed by a door on its way.
void DoorScript::ClearTheWay(float seconds) {
    // An earlier motion may still have its timer running. With a delay of 2 seconds, a door closed
    // at 0 and opened again at 1 would otherwise get its colliders back at 2, in the middle of
    // opening.
    Tween::Cancel(colliderTween);
    ToggleColliders(false);
    if (isUsingCollider || !isOpen) {  // a closed door bars the way in any case
        colliderTween = Tween::Later(Ref<Object>(object()), seconds, [this] { ToggleColliders(true); }).Id();
    }
}

void DoorScript::UPDATE_DOOR() {
    // Who was taken out of the world in the doorway never leaves it.
    if (std::erase_if(peopleList, [](const Ref<Object>& one) { return !one; }) > 0 && peopleList.empty()) CloseDoor();
    // The count stands still while somebody is in the volume. Once it reaches timerFailSafe the
    // command is sent a single time more, and then not until the next Move arms it again.
    if (!handleFailSafe || !peopleList.empty()) return;
    counterFailSafe += Time::Delta();
    if (counterFailSafe < timerFailSafe) return;
    SetAnimatorTrigger();
    handleFailSafe = false;
    counterFailSafe = 0;
}

void DoorScript::PlaySFX() {
    if (!sfxName.empty()) AudioManager::Instance()->PlaySFX(sfxName);
}
