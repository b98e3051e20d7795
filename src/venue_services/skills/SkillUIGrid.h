// One skill in the tree of the skill screen: its picture, its level, and what stands between it and the player.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "venue_services/SkillData.h"

class ElbowLine;
class SkillUIGrid;
class SkillUIScreen;

/// Leads back to a skill that is needed first.
struct SkillGridLineClass {
    RECORD(SkillGridLineClass);
    Ref<ElbowLine> lineRenderer;
    Ref<SkillUIGrid> gridToConnect;
};

class SkillUIGrid : public Component {
    COMPONENT(SkillUIGrid, Component);

  public:
    Asset<SkillData> skillData;
    Ref<Image> skillIcon;
    Ref<Text> LvlText;
    // One of these shows, none on a skill that the player has.
    Ref<Object> pricePanel, levelLockedPanel, prevSkillLockedPanel;
    Ref<Image> currencyIcon;
    Ref<Text> priceText, minLevelText;
    Ref<Object> selectedBorder;
    Ref<Rect> prevSkillLineConnectPoint;  ///< where the lines of later skills end
    std::vector<SkillGridLineClass> skillLines;

    void Init(const Ref<SkillUIScreen>& screen);
    void RefreshUI();
    void SetSelected(bool selected) { selectedBorder->SetActive(selected); }
    void OnClickBtnSelect();

  private:
    void SetLineRenderer();
    Ref<SkillUIScreen> skillScreen;
};
