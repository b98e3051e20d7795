// The player's health, what hurts and heals it, and what follows when it is gone: a fine, and the hospital.
#pragma once

#include "engine/World.h"
#include "player/PlayerHold.h"

namespace engine {
class Text;
}
class AnimationOpenClose;
class UITextLanguage;
enum class QuestStatBuffTypeEnum : int;
enum class SkillStatBuffTypeEnum : int;
using namespace engine;

class PlayerHealthSystem : public Component {
    COMPONENT(PlayerHealthSystem, Component);

  public:
    // --- settings
    float playerMaxHealth = 100;         ///< at the start, without training
    float playerMaxHealthLimit = 200;    ///< as far as training goes
    Ref<Object> cameraDeadPos;           ///< what the dead see
    bool usePercentage = false;          ///< the fine is a share of the player's Lp, else a fixed amount
    float moneyFinedAmount = 0;
    float moneyFinedPercentage = 0;
    std::string hospitalScene;           ///< for scenes without a hospital
    Ref<Object> playerDeadScreen;
    std::vector<Ref<AnimationOpenClose>> UIAnims;  ///< of that screen
    Ref<Text> moneyFinedText;
    Ref<UITextLanguage> adviceText;      ///< on that screen: what helps the next time

    // --- events; the first two with every write
    Event<> onMaxHealthValueChange, onHealthValueChange;
    Event<> onZeroHP;                    ///< killed; the scene starts OnPlayerDeath
    Event<> onRespawn;

    float healthPoint() const { return _healthPoint; }
    void SetHealthPoint(float value);
    float maxHealthPoint() const { return _maxHealthPoint; }
    void SetMaxHealthPoint(float value);
    float maxHealthPointLimit() const { return playerMaxHealthLimit; }
    bool isDead() const { return _isDead; }
    bool IsDown() const { return bool(down); }  ///< from death until they wake up in hospital

    /// isBlockedValue: what still comes through a parry; it never kills.
    void ReduceHealth(float value, bool isBlockedValue);
    /// At once, whatever health they have. The advice is a text's key.
    void Kill(const std::string& advice);
    void AddHealth(float value);
    void AddMaxHealt(float value);       ///< by training

    // --- the save: maximum first
    void LoadMaxHealth(float maxHealth);
    void LoadHealth(float currHealth);
    float SaveHealth() const;            ///< the dead are saved alive, and well once they have paid
    float SaveMaxHealth() const { return baseMaxHealth; }
    void Initialize();                   ///< as at the start of a game

    // --- death
    void OnPlayerDeath();
    void Respawn();                      ///< the button of the dead screen
    void RespawnAddHealthDisableDeadScreen();
    void ShowDeadScreen();
    void HideDeadScreen();
    float GetFinedValue() const;         ///< Lp that a death costs
    void ApplyPenalty();

    void RecalculateHealthQuestBuff();
    void RecalculateDmgReductionSkillBuff();

  protected:
    void OnUpdate() override;

  private:
    void QuestBuffChangedListener(QuestStatBuffTypeEnum buffType);
    void SkillBuffChangedListener(SkillStatBuffTypeEnum buffType);
    void RecalculateMaxHealth();

    float _healthPoint = 100, _maxHealthPoint = 100;
    bool _isDead = false;
    std::string killersAdvice;           ///< empty: the usual one
    float baseMaxHealth = 100;           ///< trained, without quests
    float maxHealthBuffPercentage = 0, maxHealthBuffPoint = 0;  ///< from quests
    float dmgReductionPercentage = 0;    ///< from skills
    float finedAmount = 0;               ///< taken at the last death
    bool hasPaid = false;                ///< it was, and they aren't back yet
    bool isToldHowToHeal = true;         ///< false from the moment that health gets low
    PlayerHold down;                     ///< what the dead can't do; also when the scene ends meanwhile
    PlayerHold pointer;                  ///< for the button of the dead screen
};
