/*
 * Draws one skill of the tree and passes a tap on it to the screen. Init sets what stays the same,
 * such as icon, price and lines, while RefreshUI sets what depends on the player's progress and
 * can be called again at any time.
 */
#include "venue_services/skills/SkillUIGrid.h"

#include "core/TextFormat.h"
#include "core/GameManager.h"
#include "ui/widgets/ElbowLine.h"
#include "venue_services/SkillManager.h"
#include "venue_services/skills/SkillUIScreen.h"

DESCRIBE(SkillGridLineClass) {
    FIELDS(lineRenderer, gridToConnect);
}
DESCRIBE(SkillUIGrid) {
    FIELDS(skillData, skillIcon, LvlText, pricePanel, levelLockedPanel, prevSkillLockedPanel, currencyIcon, priceText,
           minLevelText, selectedBorder, prevSkillLineConnectPoint, skillLines);
    OPERATIONS(OnClickBtnSelect);
}

void SkillUIGrid::Init(const Ref<SkillUIScreen>& screen) {
    skillScreen = screen;
    const ItemPrice& price = skillData->price;
    LvlText->object()->SetActive(skillData->skillLevel > 0);
    TextFormat::ShowLevel(LvlText, skillData->skillLevel);
    currencyIcon->sprite = GameManager::Instance()->GetSpriteCurrency(price.moneyType);
    priceText->text = GameManager::Instance()->GetFormattedCurrency(price.moneyType, price.BuyPrice(), false);
    TextFormat::ShowLevel(minLevelText, price.levelRequiredToBuy, "+");
    skillIcon->sprite = skillData->skillIconSprite;
    skillIcon->color = skillData->iconColor;
    RefreshUI();
    SetLineRenderer();
}

void SkillUIGrid::RefreshUI() {
    Ref<SkillManager> skills = SkillManager::Instance();
    SkillIDEnum id = skillData->skillID;
    bool isNext = skills->IsSkillUnlockedRequirementMet(id), isGrownUp = skills->IsSkillLevelRequirementMet(id);
    // An earlier skill that is missing comes before the level, and the level before the price.
    // When both the skill and the level are missing, only the first panel shows.
    prevSkillLockedPanel->SetActive(!isNext);
    levelLockedPanel->SetActive(isNext && !isGrownUp);
    pricePanel->SetActive(isNext && isGrownUp && !skills->IsSkillUnlocked(id));
    // Takes the mark off the chosen skill too, so the screen has to select it again after a
    // refresh.
    SetSelected(false);
}

void SkillUIGrid::SetLineRenderer() {
    for (const SkillGridLineClass& line : skillLines) {
        Vec3 end = line.gridToConnect->prevSkillLineConnectPoint->WorldCenter();
        Rect::Of(*line.lineRenderer->object()).WorldCenter();  // brings its place up to date
        // The other skill's place is known in the world, but the line wants its end in its own
        // space.
        line.lineRenderer->SetEnd(Vec2(line.lineRenderer->object()->ToLocal(end)));
    }
}

void SkillUIGrid::OnClickBtnSelect() { skillScreen->SelectSkillGrid(this); }
