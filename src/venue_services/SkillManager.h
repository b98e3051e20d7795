// The player's skills: which they have bought, and what all of them give together.
//
//     SkillManager::Instance()->GetStatBuff(SkillStatBuffTypeEnum::Defense)
//
// Of equal kinds the best counts; they never add up.
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "persistence/ISaved.h"
#include "venue_services/SkillData.h"

class SkillManager : public SingletonSceneSpecific<SkillManager>, public ISaved {
    COMPONENT(SkillManager, SingletonSceneSpecific);

  public:
    std::vector<Asset<SkillData>> skillDataList;
    Event<SkillStatBuffTypeEnum> OnTotalStatBuffChanged;

    std::vector<std::string> SaveUnlockedSkills() const;
    /// The start-up push; counts once.
    void LoadUnlockedSkills(const std::vector<std::string>& saveData);

    Asset<SkillData> GetSkillData(SkillIDEnum id) const;
    bool IsSkillUnlocked(SkillIDEnum id) const;
    bool IsSkillUnlockedRequirementMet(SkillIDEnum id) const;
    bool IsSkillLevelRequirementMet(SkillIDEnum id) const;
    /// For money. False when nothing was bought.
    bool BuySkill(SkillIDEnum id);

    /// At most one of points and one in percent; empty when no skill gives any.
    std::vector<SkillStatBuff> GetStatBuff(SkillStatBuffTypeEnum type) const;
    /// What all skills give in percent; none without such a skill.
    static std::optional<float> Percentage(SkillStatBuffTypeEnum type);

    SaveTurn Turn() const override { return SaveTurn::Skills; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void InitializeAwake() override;

  private:
    void CalculateTotalStatBuff();
    std::vector<SkillIDEnum> unlockedSkillList;  ///< in the order they were bought
    std::vector<SkillStatBuff> totalStatBuff;
    bool hasLoaded = false;
};
