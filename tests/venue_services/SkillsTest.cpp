// The player learns skills on the operator's screen.
#include "venue_services/SkillManager.h"

#include "TownWorld.h"
#include "core/LevelXPManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "venue/LanoraManager.h"
#include "venue_services/skills/SkillUIGrid.h"

// Skills are bought through the tablet and then judged by their effect on the player and the
// venue, not just by the list of what was learned.
class SkillsTest : public TownWorld {
  protected:
    void Begin() {
        EnterTown();
        skills = SkillManager::Instance();
    }
    // The first tap chooses the skill and the second buys whatever is chosen, since the About
    // panel is shared by the skills of the tree.
    void Learn(const std::string& skill) {
        Tap(skill);
        Tap("About/Learn");
    }
    /// What a hit of 10 costs the player.
    static float Hurt() {
        // Health is put back after the hit, so the measurement can be repeated without wearing the
        // player down. The loss is returned, not the health that remains.
        Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
        float before = health->healthPoint();
        health->ReduceHealth(10, false);
        float lost = before - health->healthPoint();
        health->SetHealthPoint(before);
        return lost;
    }
    /// What stands between the player and a skill.
    std::string Hurdle(const std::string& skill) {
        // The names of the visible panels are joined, so a comparison with one word also proves
        // that no second panel is shown. Two at once would give "skilllevel", and none gives an
        // empty string, which is a learned skill.
        Ref<SkillUIGrid> node = Part("Tree/" + skill)->Get<SkillUIGrid>();
        std::string shown;
        if (node->prevSkillLockedPanel->IsActiveSelf()) shown += "skill";
        if (node->levelLockedPanel->IsActiveSelf()) shown += "level";
        if (node->pricePanel->IsActiveSelf()) shown += "price";
        return shown;
    }
    Ref<SkillManager> skills;
};

TEST_F(SkillsTest, ALearnedSkillWorksOpensTheNextAndStays) {
    Begin();
    Ref<GameManager> game = GameManager::Instance();
    LevelXPManager::Instance()->currPlayerLevel = 2;
    game->SetMoneyLp(599);
    Tap("Tablet button");
    Tap("Skill app");
    EXPECT_EQ(Hurdle("Body/Defense1"), "price");
    EXPECT_EQ(Hurdle("Body/Defense2"), "skill") << "although the level is too low as well";
    // No skill was tapped before this, so it buys the one the screen opens with, Defense1.
    Tap("About/Learn");
    EXPECT_EQ(game->moneyLp(), 599) << "one too few";
    // Defense1 costs 600: 599 bought nothing, and 1300 leaves 700, which is exactly what
    // CustomerPatience takes below.
    game->SetMoneyLp(1300);
    Tap("About/Learn");
    EXPECT_EQ(game->moneyLp(), 700);
    // With the first defence a hit of 10 costs 5 percent less.
    EXPECT_FLOAT_EQ(Hurt(), 9.5f);
    EXPECT_EQ(Hurdle("Body/Defense1"), "");
    // The first hurdle is gone, so the one behind it shows: level 2 is too low for the second
    // defence.
    EXPECT_EQ(Hurdle("Body/Defense2"), "level");
    // These two ask the manager directly, past the screen, so the rules must hold there and not
    // merely in what the buttons allow.
    EXPECT_FALSE(skills->BuySkill(SkillIDEnum::Defense1)) << "once is enough";
    EXPECT_FALSE(skills->BuySkill(SkillIDEnum::Defense3)) << "the second comes first";
    Tap("Skill window/Content/Tabs/Venue tab");
    Learn("Venue/CustomerPatience");
    EXPECT_EQ(game->moneyLp(), 0);
    EXPECT_EQ(LanoraManager::Instance()->custPatienceIncrease, 60);

    Restart();
    Begin();
    // The skills are saved by name, in the order they were learned.
    EXPECT_EQ(skills->SaveUnlockedSkills(), (std::vector<std::string>{"Defense1", "CustomerPatience"}));
    // The effects must be applied again on loading; a list that is restored without them would
    // pass the check above but fail here.
    EXPECT_FLOAT_EQ(Hurt(), 9.5f);
    EXPECT_EQ(LanoraManager::Instance()->custPatienceIncrease, 60);
}

// The tab is remembered across closing, but the choice within it is not: Food1 was chosen last,
// yet BuyItem1 is marked on return.
TEST_F(SkillsTest, TheScreenOpensOnItsLastTabWithThatTabsFirstSkill) {
    Begin();
    Tap("Tablet button");
    Tap("Skill app");
    Tap("Money tab");
    Tap("Money/Food1");
    Tap("Skill window/Close");
    Tap("Skill app");
    EXPECT_TRUE(Part("Tree/Money")->IsActive());
    EXPECT_TRUE(Part("Money/BuyItem1/Chosen")->IsActive());
    EXPECT_FALSE(Part("Money/Food1/Chosen")->IsActive());
}

TEST_F(SkillsTest, EverySkillHasItsPlaceAndItsName) {
    Begin();
    std::vector<Ref<SkillUIGrid>> nodes = Part("Skill window/Content/Tree")->GetAllInChildren<SkillUIGrid>(true);
    // Walks the enum by number, so it relies on values without gaps and on GameShop3 being the
    // last. A skill added behind it would go unchecked until this bound is moved.
    for (int i = 0; i <= int(SkillIDEnum::GameShop3); ++i) {
        SkillIDEnum id = SkillIDEnum(i);
        std::string name = EnumName(id);
        // A text equal to its own key counts as a missing translation.
        EXPECT_NE(LanguageLibraryManager::GetText(name), name);
        Asset<SkillData> skill = skills->GetSkillData(id);
        ASSERT_TRUE(skill) << name;
        // Exactly one node per skill: with none it couldn't be reached on the screen, and with two
        // it would stand there twice.
        EXPECT_EQ(std::ranges::count_if(nodes, [&](auto& node) { return node->skillData->skillID == id; }), 1) << name;
        // A needed skill may not ask for a higher level than the one it opens. Otherwise the level
        // shown on the later skill would be too low to ever get it.
        for (SkillIDEnum needed : skill->skillUnlockedRequirement) {
            EXPECT_LE(skills->GetSkillData(needed)->price.levelRequiredToBuy, skill->price.levelRequiredToBuy) << name;
        }
    }
}
