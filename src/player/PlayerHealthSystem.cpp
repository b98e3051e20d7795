/*
 * Turns damage, healing and buffs into two numbers, health and its maximum, and raises an event on
 * each write so that others can follow them. When health runs out, _isDead is set and onZeroHP
 * goes out. OnPlayerDeath then holds the player down, takes the fine and opens the dead screen,
 * and Respawn undoes all that, in the hospital. The flags _isDead and hasPaid and the holds down
 * and pointer carry the state between these steps, which run in callbacks of tweens, animations
 * and fades. When loading, LoadMaxHealth has to run before LoadHealth, which clamps to the
 * maximum.
 */
#include "player/PlayerHealthSystem.h"

#include "combat/HUDPlayerHitIndicator.h"
#include "core/GameManager.h"
#include "core/animation/AnimationOpenClose.h"
#include "core/language/UITextLanguage.h"
#include "core/scenes/HospitalManager.h"
#include "core/scenes/SceneLoadManager.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"
#include "venue_services/SkillManager.h"

DESCRIBE(PlayerHealthSystem) {
    FIELDS(playerMaxHealth, playerMaxHealthLimit, cameraDeadPos, usePercentage, moneyFinedAmount, moneyFinedPercentage,
           hospitalScene, playerDeadScreen, UIAnims, moneyFinedText, adviceText, onMaxHealthValueChange, onHealthValueChange, onZeroHP,
           onRespawn);
    OPERATIONS(AddHealth, AddMaxHealt, Initialize, OnPlayerDeath, Respawn, ShowDeadScreen, HideDeadScreen);
}

// Stores without clamping, so callers keep the range themselves. The event comes after the write,
// so listeners read the new value, and it comes even if nothing changed.
void PlayerHealthSystem::SetHealthPoint(float value) {
    _healthPoint = value;
    onHealthValueChange();
}

void PlayerHealthSystem::SetMaxHealthPoint(float value) {
    _maxHealthPoint = value;
    onMaxHealthValueChange();
}

// --- hurting and healing

static bool IsLow(float health, float most) { return health < most * 0.3f; }

/// Not in the middle of a fight: they couldn't do anything about it.
void PlayerHealthSystem::OnUpdate() {
    // The tip stays due while any of these parts is held, and is tried again in the next frame.
    if (isToldHowToHeal || PlayerHold::IsHeld(kWalk | kHud | kDuty) || !PopupTextManager::HasInstance()) return;
    isToldHowToHeal = true;
    // Health is looked at again because the tip may have waited. Whoever healed meanwhile gets
    // none, and the next one is due when health falls below the mark anew.
    if (IsLow(_healthPoint, _maxHealthPoint)) PopupTextManager::Instance()->topPopup->AddNotify("health-low");
}

// Skills take their share off first: with 40 health, a hit of 20 and 25 % reduction, 15 are lost
// and 25 remain. With a maximum of 100 that crosses the mark for low health, so the tip falls due.
void PlayerHealthSystem::ReduceHealth(float value, bool isBlockedValue) {
    if (GameUIScreensManager::HasInstance()) {
        if (auto flash = GameUIScreensManager::Instance()->playerHitIndicatorHUD) flash->TriggerIndicator();
    }
    // The dead can't die twice: without this, a further hit would raise onZeroHP again.
    if (_healthPoint <= 0) return;
    const bool wasLow = IsLow(_healthPoint, _maxHealthPoint);
    SetHealthPoint(_healthPoint - value * (100 - dmgReductionPercentage) / 100);
    // Only the hit that crosses the mark counts, else each further hit at low health would bring
    // the tip back.
    if (!wasLow && IsLow(_healthPoint, _maxHealthPoint)) isToldHowToHeal = false;
    if (_healthPoint > 0) return;
    // Listeners have already heard the raw result, which may be negative: 10 health less 25 gives
    // -15, then 1 here or 0 below.
    if (isBlockedValue) {
        SetHealthPoint(1);
        return;
    }
    SetHealthPoint(0);
    _isDead = true;
    onZeroHP();
}

void PlayerHealthSystem::Kill(const std::string& advice) {
    if (_healthPoint <= 0) return;
    // Must be set before the damage, because onZeroHP is raised inside ReduceHealth and the dead
    // screen takes the advice from here.
    killersAdvice = advice;
    // Large enough to outlast a reduction: at 50 % it still takes 4999.5.
    constexpr float kDeadly = 9999;
    ReduceHealth(kDeadly, false);
}

void PlayerHealthSystem::AddHealth(float value) {
    SetHealthPoint(_healthPoint + value);
    // The clamp is a second write: 90 and 30 with a maximum of 100 tells listeners 120, then 100.
    if (_healthPoint >= _maxHealthPoint) SetHealthPoint(_maxHealthPoint);
}

void PlayerHealthSystem::AddMaxHealt(float value) {
    // The limit holds for the trained part alone: 195 and 10 give 200, and quest buffs still come
    // on top. Current health stays as it is.
    baseMaxHealth = std::min(baseMaxHealth + value, playerMaxHealthLimit);
    RecalculateMaxHealth();
}

void PlayerHealthSystem::RecalculateMaxHealth() {
    // The percentage counts from the trained part, not from the points: base 120, 10 points and 25
    // % give 10 + 120 + 30 = 160.
    SetMaxHealthPoint(maxHealthBuffPoint + baseMaxHealth + baseMaxHealth * maxHealthBuffPercentage / 100);
}

void PlayerHealthSystem::RecalculateHealthQuestBuff() {
    // Starts from zero so that a buff which is no longer in the list stops counting.
    maxHealthBuffPoint = maxHealthBuffPercentage = 0;
    if (QuestManager::HasInstance()) {
        for (const QuestStatBuff& buff : QuestManager::Instance()->GetStatBuff(QuestStatBuffTypeEnum::MaxHP)) {
            (buff.valueType == QuestStatBuffValueType::Point ? maxHealthBuffPoint : maxHealthBuffPercentage) = buff.value;
        }
    }
    RecalculateMaxHealth();
}

void PlayerHealthSystem::RecalculateDmgReductionSkillBuff() {
    dmgReductionPercentage = SkillManager::Percentage(SkillStatBuffTypeEnum::Defense).value_or(0);
}

void PlayerHealthSystem::QuestBuffChangedListener(QuestStatBuffTypeEnum buffType) {
    if (buffType == QuestStatBuffTypeEnum::MaxHP) RecalculateHealthQuestBuff();
}

void PlayerHealthSystem::SkillBuffChangedListener(SkillStatBuffTypeEnum buffType) {
    if (buffType == SkillStatBuffTypeEnum::Defense) RecalculateDmgReductionSkillBuff();
}

// --- the save

void PlayerHealthSystem::Initialize() {
    // Health is filled from the maximum, so that has to be written first.
    baseMaxHealth = playerMaxHealth;
    SetMaxHealthPoint(playerMaxHealth);
    SetHealthPoint(_maxHealthPoint);
}

void PlayerHealthSystem::LoadMaxHealth(float maxHealth) {
    // A save below the starting maximum, such as 0, is raised to it.
    baseMaxHealth = std::max(maxHealth, playerMaxHealth);
    RecalculateHealthQuestBuff();
    if (!QuestManager::HasInstance()) return;
    auto& changed = QuestManager::Instance()->OnTotalStatBuffChanged;
    // Removed first, so that loading twice doesn't leave two subscriptions.
    changed.Remove(this, &PlayerHealthSystem::QuestBuffChangedListener);
    changed.Add(this, &PlayerHealthSystem::QuestBuffChangedListener);
}

void PlayerHealthSystem::LoadHealth(float currHealth) {
    // Nobody is loaded dead: 0 or less becomes 1.
    SetHealthPoint(currHealth > 0 ? currHealth : 1);
    if (_healthPoint > _maxHealthPoint) SetHealthPoint(_maxHealthPoint);
    // Someone loaded with 20 of 100 gets the tip as soon as they are free; with 80 it waits for a
    // hit.
    isToldHowToHeal = !IsLow(_healthPoint, _maxHealthPoint);
    RecalculateDmgReductionSkillBuff();
    if (!SkillManager::HasInstance()) return;
    auto& changed = SkillManager::Instance()->OnTotalStatBuffChanged;
    changed.Remove(this, &PlayerHealthSystem::SkillBuffChangedListener);
    changed.Add(this, &PlayerHealthSystem::SkillBuffChangedListener);
}

float PlayerHealthSystem::SaveHealth() const {
    // Once the fine is taken the save already holds full health, though _healthPoint is still 0
    // until they wake up. Between death and fine it holds 1.
    if (hasPaid) return _maxHealthPoint;
    return _healthPoint > 0 ? _healthPoint : 1;
}

// --- death

float PlayerHealthSystem::GetFinedValue() const {
    if (!usePercentage) return moneyFinedAmount;
    // Rounded up to whole Lp: 15 % of 250 is 37.5, so 38.
    return std::ceil(GameManager::Instance()->moneyLp() * moneyFinedPercentage / 100);
}

void PlayerHealthSystem::ApplyPenalty() {
    // Takes no more than there is: with 30 Lp and a fine of 50 it is 30. The sum is kept for the
    // dead screen to show.
    finedAmount = std::min(GameManager::Instance()->moneyLp(), GetFinedValue());
    GameManager::Instance()->ReduceCurrency(MoneyType::Lp, finedAmount, false);
}

void PlayerHealthSystem::OnPlayerDeath() {
    AudioManager::Instance()->PlaySFX("playerDead");
    // Time runs on behind many of them.
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->CloseAllScreens();
    Ref<PlayerScript> player = PlayerScript::Instance();
    // kEyes hands the picture to the scene cameras, so the glide of dialogueVirtualCam below can
    // be seen.
    down = PlayerHold(this, kWalk | kLook | kAct | kHud | kDuty | kEyes);
    Tween::Move(player->dialogueVirtualCam, cameraDeadPos->Position(), 1);
    Tween::Rotate(player->dialogueVirtualCam, cameraDeadPos->EulerAngles(), 1).Then([self = Ref<PlayerHealthSystem>(this)] {
        // The fine comes before the screen, which prints finedAmount.
        self->ApplyPenalty();
        self->hasPaid = true;
        self->ShowDeadScreen();
        // The bare hand again, whatever tool was in it.
        PlayerScript::Instance()->pickupScript->TrySwitchItem(0, true, true);
        if (!GameUIScreensManager::HasInstance()) return;
        GameUIScreensManager::Instance()->SetHotbar(true);
        GameUIScreensManager::Instance()->DeactivateAllToolHUDs();
    });
}

void PlayerHealthSystem::ShowDeadScreen() {
    playerDeadScreen->SetActive(true);
    Ui::LetSettle(playerDeadScreen);  // who was hitting about didn't mean its button
    pointer = PlayerHold(this, kTime);  // the town waits, too
    if (moneyFinedText) moneyFinedText->text = fmt::format("{:.0f}", finedAmount);
    // Taken out and emptied, so that a later death without advice of its own shows the usual text.
    const std::string advice = std::exchange(killersAdvice, "");
    if (adviceText) adviceText->SetStringID(advice.empty() ? "dead-advice" : advice);
    for (const Ref<AnimationOpenClose>& anim : UIAnims) {
        anim->AnimationOpen({}, {}, [self = Ref<PlayerHealthSystem>(this)] {
            // The animation may end after Respawn has begun. Taking the pointer then would leave
            // it and the time held with the player back on their feet.
            if (self->_isDead) self->pointer = PlayerHold(self.Get(), kPointer | kTime);
        });
    }
}

void PlayerHealthSystem::HideDeadScreen() {
    // With no animation to wait for, the screen goes at once; otherwise the callback of the last
    // one in the list switches it off.
    if (UIAnims.empty() && playerDeadScreen) playerDeadScreen->SetActive(false);
    for (const Ref<AnimationOpenClose>& anim : UIAnims) {
        bool last = anim == UIAnims.back();
        anim->AnimationClose({}, {}, [last, screen = playerDeadScreen] {
            if (last) screen->SetActive(false);
        });
    }
}

void PlayerHealthSystem::Respawn() {
    // A second press of the button finds _isDead cleared and does nothing.
    if (!std::exchange(_isDead, false)) return;
    // Lets time run again, while the pointer stays held until the player is restored.
    pointer = PlayerHold(this, kPointer);
    if (!HospitalManager::HasInstance()) {
        RespawnAddHealthDisableDeadScreen();
        SceneLoadManager::Instance()->LoadScene(hospitalScene, true, false, true, false);
        return;
    }
    FadeTransitionData fade;
    fade.fadeInDur = 0.5f;
    fade.fadeOutStartDelay = 1;
    fade.fadeOutDur = 1;
    // Player and screen are changed once the fade has covered the picture.
    fade.onFadeInDone = [self = Ref<PlayerHealthSystem>(this)] {
        self->RespawnAddHealthDisableDeadScreen();
        HospitalManager::Instance()->SpawnPlayer();
    };
    UIUtilityManager::Instance()->FadeTransition(fade);
}

void PlayerHealthSystem::RespawnAddHealthDisableDeadScreen() {
    // Listeners are called while the player is still held and health is not yet refilled.
    onRespawn();
    Ref<PlayerScript> player = PlayerScript::Instance();
    player->ResetDialougeCamTransform();
    pointer.Release();
    down.Release();
    AddHealth(_maxHealthPoint);
    // Cleared after the refill: from here on SaveHealth goes by the real health again.
    hasPaid = false;
    HideDeadScreen();
}
