/*
 * Keeps the list of bought skills and derives from it the strongest buff of each kind. The list is
 * the only state that is saved; totalStatBuff is rebuilt from it after a load and after a
 * purchase, and the getters read those totals. Whatever changes the list therefore has to call
 * CalculateTotalStatBuff before anyone asks for a buff.
 */
#include "venue_services/SkillManager.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Analytics.h"

DESCRIBE(SkillStatBuff) {
    FIELDS(type, valueType, value);
}
DESCRIBE(SkillData) {
    FIELDS(skillID, skillLevel, skillDesc, skillIconSprite, iconColor, requiresPreviousSkillUnlocked,
           skillUnlockedRequirement, price, statBuff);
}
DESCRIBE(SkillManager) {
    FIELDS(skillDataList, OnTotalStatBuffChanged);
}

void SkillManager::InitializeAwake() {
    // Reopens the gate in LoadUnlockedSkills, so that the new progress is taken in; that load also
    // rebuilds the totals.
    OfflineDataManager::Instance()->onProgressReplaced.Add(this, [this] {
        unlockedSkillList.clear();
        hasLoaded = false;
    });
}

std::vector<std::string> SkillManager::SaveUnlockedSkills() const {
    std::vector<std::string> names;
    for (SkillIDEnum id : unlockedSkillList) names.push_back(EnumName(id));
    return names;
}

void SkillManager::LoadUnlockedSkills(const std::vector<std::string>& saveData) {
    if (std::exchange(hasLoaded, true)) return;
    for (const std::string& name : saveData) {
        auto id = EnumFrom<SkillIDEnum>(name);
        // Names that match no skill and repeated names are skipped. As SaveTo writes the list back
        // whole, a skipped name is gone from the next save.
        if (id && !IsSkillUnlocked(*id)) unlockedSkillList.push_back(*id);
    }
    CalculateTotalStatBuff();
}

Asset<SkillData> SkillManager::GetSkillData(SkillIDEnum id) const {
    for (const Asset<SkillData>& skill : skillDataList) {
        if (skill && skill->skillID == id) return skill;
    }
    return {};
}

bool SkillManager::IsSkillUnlocked(SkillIDEnum id) const {
    return std::ranges::find(unlockedSkillList, id) != unlockedSkillList.end();
}

bool SkillManager::IsSkillUnlockedRequirementMet(SkillIDEnum id) const {
    Asset<SkillData> skill = GetSkillData(id);
    if (!skill) return false;
    // Without the flag the list of requirements is ignored. With the flag and an empty list the
    // answer is true, as all_of holds for nothing.
    return !skill->requiresPreviousSkillUnlocked ||
           std::ranges::all_of(skill->skillUnlockedRequirement, [this](SkillIDEnum needed) { return IsSkillUnlocked(needed); });
}

bool SkillManager::IsSkillLevelRequirementMet(SkillIDEnum id) const {
    Asset<SkillData> skill = GetSkillData(id);
    return skill && LevelXPManager::Instance()->IsRequiredLevelMet(skill->price.levelRequiredToBuy);
}

bool SkillManager::BuySkill(SkillIDEnum id) {
    if (IsSkillUnlocked(id) || !IsSkillUnlockedRequirementMet(id)) return false;
    // Needs no null check: the requirement test above already fails for an id without data.
    Asset<SkillData> skill = GetSkillData(id);
    // The last check, because it takes the money; from here on the purchase goes through.
    if (!GameManager::Instance()->ReduceCurrency(skill->price, true, true)) return false;
    unlockedSkillList.push_back(id);
    AudioManager::Instance()->PlaySFX("Buy");
    Analytics::Get().DesignEvent("Skill:" + EnumName(id) + ":Unlock");
    // The totals come before the events, so that a listener that asks for the buff gets the new
    // value. The save comes last and finds the skill in the list.
    CalculateTotalStatBuff();
    for (const SkillStatBuff& buff : skill->statBuff) OnTotalStatBuffChanged(buff.type);
    OfflineDataManager::Instance()->SaveAllData();
    return true;
}

std::vector<SkillStatBuff> SkillManager::GetStatBuff(SkillStatBuffTypeEnum type) const {
    std::vector<SkillStatBuff> found;
    for (const SkillStatBuff& buff : totalStatBuff) {
        if (buff.type == type) found.push_back(buff);
    }
    return found;
}

std::optional<float> SkillManager::Percentage(SkillStatBuffTypeEnum type) {
    std::optional<float> value;
    if (!HasInstance()) return value;
    for (const SkillStatBuff& buff : Instance()->GetStatBuff(type)) {
        // There is at most one percentage entry per type, so no earlier value is overwritten.
        if (buff.valueType == SkillStatBuffValueType::Percentage) value = buff.value;
    }
    return value;
}

void SkillManager::CalculateTotalStatBuff() {
    totalStatBuff.clear();
    for (SkillIDEnum id : unlockedSkillList) {
        Asset<SkillData> skill = GetSkillData(id);
        // A skill without data gives nothing but stays in the list, and so in the save.
        if (!skill) continue;
        for (const SkillStatBuff& buff : skill->statBuff) {
            auto same = std::ranges::find_if(totalStatBuff, [&](const SkillStatBuff& one) {
                return one.type == buff.type && one.valueType == buff.valueType;
            });
            if (same == totalStatBuff.end()) {
                totalStatBuff.push_back(buff);
            } else {
                // Type and value type together make a kind: 10 and 20 percent of Defense give 20,
                // not 30, while 5 points of Defense would stand as an entry of their own. The
                // entry is a copy, so the skill's own data stays as it is.
                same->value = std::max(same->value, buff.value);
            }
        }
    }
}

void SkillManager::LoadFrom(OfflineDataManager& hub) { LoadUnlockedSkills(hub.unlockedSkillList); }

void SkillManager::SaveTo(OfflineDataManager& hub) { hub.unlockedSkillList = SaveUnlockedSkills(); }
