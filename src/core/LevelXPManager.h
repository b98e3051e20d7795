// The player's level and XP.
#pragma once

#include "core/LevelProperty.h"
#include "core/SingletonSceneSpecific.h"
#include "persistence/ISaved.h"

namespace engine {
class Sprite;
}

class LevelXPManager : public SingletonSceneSpecific<LevelXPManager>, public ISaved {
    COMPONENT(LevelXPManager, SingletonSceneSpecific);

  public:
    // XP that others grant with AddXP.
    static constexpr float XP_CUST_FOOD = 4, XP_CLEAN_STAIN = 1, XP_PLANT = 1, XP_FISHING = 1, XP_MINIGAME_GYM = 3,
                           XP_FIGHT_PREMAN_WON = 3, XP_FIX_MATI_LAMPU = 3, XP_OBSTACLE_CUSTOMER = 3,
                           XP_MAIN_QUEST_REWARD = 300, XP_SIDE_QUEST_REWARD = 100, RQ_SIDE_QUEST_REWARD = 50;

    // --- settings
    std::string bioskopScene;  ///< the cinema, the only scene where multiplier items count
    int maxLevel = 20;
    std::vector<LevelProperty> levels;  ///< in level order
    Asset<Sprite> xpPopupIcon;

    Event<float> OnXPChanged;  ///< with the XP gained within the level
    Event<int> OnLevelUp;      ///< for each level reached by playing, with the new one: some quests open at a level

    // --- state
    float currPlayerLevel = 0;
    float currXPThisLevel = 0;
    int currXPRequired = 0;  ///< to complete the current level
    float totalXP = 0;
    float maxXPLimit = 0;  ///< one short of completing the last level
    std::vector<ActiveMultiplierItem> activeXPMultiplierItems;

    /// The start-up push. Only the first one counts, until progress is replaced as a whole.
    void LoadLevel(float totalExp);
    /// What the player gets of XP as data name them: doubled, and more with what the player owns.
    float WithMultipliers(float xp) const;
    /// The level that so much XP makes, also in scenes without a manager.
    static int LevelAt(float totalXP);
    static constexpr float kUsualFactor = 2;
    /// Returns what was really added: with the multipliers, capped at the last level.
    float AddXP(float xpToAdd, bool useMultiplier = true);
    bool IsRequiredLevelMet(int requiredLvl) const { return currPlayerLevel >= float(requiredLvl); }
    bool IsCurrLevelWithinRange(int least, int most) const;
    bool IsCurrXPMaxed() const { return totalXP >= maxXPLimit - 1; }
    int GetCurrXPNeeded() const { return currXPRequired; }
    int GetCurrXPForCurrLvl() const { return int(currXPThisLevel); }
    void AddXPMultiplierItem(const std::string& itemID, int64_t instanceID, float xpMultiplier, bool isOnLoaded);
    void RemoveXPMultiplierItem(const std::string& itemID, int64_t instanceID);

    SaveTurn Turn() const override { return SaveTurn::Level; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void InitializeAwake() override;

  private:
    void CalculateCurrMaxXP();
    void CalculateCurrLevel(bool isCalledOnLoad);
    void ForgetLoad() { hasLoaded = false; }
    bool IsInBioskop() const;
    int LastLevel() const;

    bool hasLoaded = false;
};
