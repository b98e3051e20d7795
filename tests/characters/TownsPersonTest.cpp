// Who has somebody of the town when several want them.
#include "characters/TownsPerson.h"

#include "TestWorld.h"
#include "core/GameManager.h"
#include "quests/Quests.h"

namespace {

// Every place has its own x, so one number tells where Sari is: 1 at home, 9 at home once a-1 is
// claimed, 2 at the till and 3 at the pier.
class TownsPersonTest : public TestWorld {
  protected:
    TownsPersonTest() {
        Make<GameManager>("Game");
        quests = WithChains({Chain("quest-a", {{.QuestID = "a-1"}})});
        Build(R"([{"name": "People", "children": [
            {"template": "characters/townsperson", "name": "Sari", "TownsPerson": {"disguises": ["The Fox"], "places": [
                {"from": "a-1", "position": [9, 0, 0], "says": ["town-ivan-2"]}, {"position": [1, 0, 0], "says": ["town-ivan-1"]}]},
             "children": [{"template": "characters/man-casual", "name": "Body"}]},
            {"template": "characters/townsperson", "name": "The Fox", "children": [{"template": "characters/man-casual", "name": "Body"}]}]},
            {"name": "Till", "position": [2, 0, 0]}, {"name": "Pier", "position": [3, 0, 0]}])");
        Frame(20);
        sari = TownsPerson::Find("Sari");
    }
    // Lets 20 frames pass so that a change of holds takes effect. The result 0 means that Sari is
    // out of sight, as no place has that x.
    float Where() {
        Frame(20);
        return sari->object()->IsActive() ? sari->object()->Position().x : 0;
    }
    PersonHold Hold(const char* owner, PersonRank rank) { return PersonHold(Find(owner).Get(), sari, rank, {.at = Find(owner)}); }
    Ref<QuestManager> quests;
    Ref<TownsPerson> sari;
};

TEST_F(TownsPersonTest, GoesToWhoeverNeedsThemMostAndHomeInTheEnd) {
    EXPECT_EQ(Where(), 1);
    // The till asks first, but a quest outranks a counter.
    PersonHold till = Hold("Till", PersonRank::Counter), pier = Hold("Pier", PersonRank::Quest);
    EXPECT_EQ(Where(), 3);
    EXPECT_TRUE(pier.HasThem() && !till.HasThem());
    // The lowest rank gives Sari up without ending the hold, so the rank can be raised again
    // later.
    pier.SetRank(PersonRank::Nobody);
    EXPECT_EQ(Where(), 2);
    pier.SetRank(PersonRank::Counter);
    EXPECT_EQ(Where(), 2) << "of equals the first";
    // The till's hold still exists as a variable, but its owner is gone and the claim lapses with
    // it.
    Find("Till")->Destroy();
    EXPECT_EQ(Where(), 3) << "nobody works for who is gone";
    // Being sent away beats the pier's hold but does not end it: Sari is back at the pier once the
    // list is cleared.
    auto away = SendAway(Find("People").Get(), {Ref<Object>(sari->object())});
    EXPECT_EQ(Where(), 0);
    away.clear();
    EXPECT_EQ(Where(), 3);
    pier.Release();
    EXPECT_EQ(Where(), 1);
    quests->ClaimCompletedQuest("a-1");
    EXPECT_EQ(Where(), 9) << "they have moved";
}

TEST_F(TownsPersonTest, NobodyIsAtHomeAndInDisguise) {
    Ref<TownsPerson> fox = TownsPerson::Find("The Fox");
    EXPECT_FALSE(fox->object()->IsActive());
    // The Fox is listed among Sari's disguises, so holding the Fox takes Sari out of the town
    // until the mask is released.
    PersonHold mask(Find("Pier").Get(), fox, PersonRank::Quest, {.at = Find("Pier")});
    EXPECT_EQ(Where(), 0);
    EXPECT_TRUE(fox->object()->IsActive());
    mask.Release();
    EXPECT_EQ(Where(), 1);
}

TEST_F(TownsPersonTest, TalksToWhoPassesByOnlyWhereTheyLive) {
    auto talks = [&] { return sari->object()->Find("Small talk")->IsActive(); };
    EXPECT_TRUE(talks());
    PersonHold pier = Hold("Pier", PersonRank::Quest);
    Frame();
    EXPECT_FALSE(talks());
    pier.Release();
    // At 1.5 the pier is half a metre from Sari's home at 1, which still counts as being there. At
    // 3 it did not.
    Find("Pier")->SetPosition({1.5f, 0, 0});
    pier = Hold("Pier", PersonRank::Quest);
    Frame();
    EXPECT_TRUE(talks()) << "they stand where they always do";
}

}  // namespace
