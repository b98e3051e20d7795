/*
 * Knocks the player out twice, first with the bang box and then by plain loss of health, and
 * compares the string ID of the advice on the screen. AdviceAfter respawns the player after each
 * blow, so the next one hits somebody who is up again.
 */
#include "core/language/UITextLanguage.h"
#include "player/PlayerHealthSystem.h"
#include "story/BomCh1.h"
#include "story/StoryWorld.h"

namespace {

class BangBoxTest : public StoryWorld {
  protected:
    /// What the screen advises to somebody who is knocked out now.
    std::string AdviceAfter(const std::function<void()>& blow) {
        Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
        blow();
        EXPECT_TRUE(RunUntil([&] { return health->playerDeadScreen->IsActive(); }, 5));
        std::string advice = health->adviceText->StringID();
        health->Respawn();
        Run(5);
        return advice;
    }
};

TEST_F(BangBoxTest, WhoIsKnockedOutIsToldAboutItsWiresAndNotAboutTheBat) {
    StoryReferenceManager::Instance()->SkipTo("Story1-10");
    Run(1);
    EXPECT_EQ(AdviceAfter([&] { Find("Bang box")->Get<BomCh1>()->Meledak(); }), BomCh1::kAdvice);
    EXPECT_EQ(AdviceAfter([] { PlayerScript::Instance()->playerHealth->ReduceHealth(10000, false); }), "dead-advice");
}

}  // namespace
