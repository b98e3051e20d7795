// Who quits in the middle of a quest finds it as they left it when they come back: it can be done, is rewarded once, and
// whatever follows it is seen. Any quest will do; those below are of all kinds.
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "story/StoryWorld.h"

namespace {

// Plays one quest to its end while gathering a save for each distinct state, then takes up the
// quest from each of those saves and compares the outcome with that of the first run. Finish
// drives the play through GoOn and WatchAll, which advance frames by Tick. Tick notes what has
// been shown and, as long as moments_ points to a list, adds saves to it. The gathering has to end
// before the first Restart, because the replays go through the same Tick.
class QuitTest : public StoryWorld, public testing::WithParamInterface<const char*> {
  protected:
    /// A save as the game leaves it when it ends there.
    struct Moment {
        std::string save, what;
        std::set<std::string> seen;
    };

    /// Cutscenes and the closing picture.
    std::set<std::string> Showing() {
        std::set<std::string> now;
        for (const auto& scene : world().FindAll<engine::TimelinePlayer>()) now.insert(scene->object()->PathName());
        if (Ref<Object> picture = StoryReferenceManager::Instance()->partCompleteScreen; picture->IsActive()) now.insert(picture->name);
        return now;
    }
    bool IsDone() { return QuestManager::Instance()->IsCompletedQuestClaimed(GetParam()); }
    bool IsOver() { return IsDone() && showing_.empty() && !PlayerHold::IsHeld(kHud | kWalk); }
    /// One frame. Each state of the save that differs from those before is a moment to quit.
    void Tick() {
        Frame();
        const std::set<std::string> before = std::exchange(showing_, Showing());
        // A scene counts as seen only once it has vanished, so one that is cut off by quitting has
        // to be shown again after the return.
        for (const std::string& one : before) {
            if (!showing_.contains(one)) seen_.insert(one);
        }
        constexpr int kLook = 12;  // frames
        const bool isNew = showing_ != before || IsDone() != std::exchange(wasDone_, IsDone());
        // A change is saved in its own frame, a quiet stretch only at each 12th count, which
        // catches progress that shows no picture. Once the quest is over, quiet frames are
        // skipped.
        if (!moments_ || (!isNew && (IsOver() || ++ticks_ % kLook != 0))) return;
        std::string text, state;
        OfflineDataManager::Instance()->SaveAllData();
        LocalSaveFile::TryRead(text);
        const auto save = nlohmann::json::parse(text);
        // Only these fields decide whether a state is new; a save that differs elsewhere is
        // dropped as a duplicate.
        for (const char* field : {"questDataList", "easterEggList", "totalLevelXP", "handItemsList", "globalBagItemsList", "questBagItemsList"}) {
            state += save[field].dump();
        }
        if (!known_.insert(state).second) return;
        std::string what = story->currQuestID;
        for (const auto& talk : world().FindAll<QuestDialogScript>()) what += talk->IsPlaying() ? ", a talk" : "";
        for (const std::string& one : showing_) what += ", " + one;
        moments_->push_back({text, what, seen_});
    }
    template <class Condition>
    bool GoOn(Condition holds, int seconds) {
        constexpr int kReads = 20;  // frames for a line
        for (int i = 1; i <= seconds * 60 && !holds(); ++i) {
            Tick();
            if (i % kReads == 0) ReadOnUntil([] { return true; });
        }
        // The condition is asked once more after the loop, so it must bear an extra call.
        return holds();
    }
    /// Talks, rewards and scenes follow each other with fades in between.
    void WatchAll() {
        int calm = 0;  // frames
        // One hold or scene sets the count back to 0, so it takes 131 calm checks in a row, a
        // little over two seconds. After 60 seconds it goes on without failing.
        GoOn([&] { return (calm = PlayerHold::IsHeld(kHud | kWalk) || !showing_.empty() ? 0 : calm + 1) > 130; }, 60);
    }
    void Finish() {
        for (int steps = 0; steps < 60 && !IsDone(); ++steps) {
            bool did = false;
            // The flag stays true once set, so the last check in GoOn doesn't act a second time. A
            // quest claimed while waiting counts as well, before DoSomething could touch the next
            // one.
            ASSERT_TRUE(GoOn([&] { return did = did || IsDone() || DoSomething(); }, 25)) << "there is nothing to do";
            WatchAll();
        }
        ASSERT_TRUE(IsDone());
    }
    static std::set<int> Explained() {
        const std::vector<int>& pages = OfflineDataManager::Instance()->oneTimePopUpShown;
        return {pages.begin(), pages.end()};
    }
    void FindStory() {
        for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
            if ("quest-" + each->storyID == QuestManager::Instance()->GetQuestChainName(GetParam())) story = each;
        }
    }

    std::vector<Moment>* moments_ = nullptr;
    std::set<std::string> known_, seen_, showing_;
    bool wasDone_ = false;
    int ticks_ = 0;
};

TEST_P(QuitTest, LosesNothing) {
    LevelXPManager::Instance()->AddXP(1e6f);
    StoryReferenceManager::Instance()->SkipTo(GetParam());
    Run(1);
    FindStory();
    std::vector<Moment> moments;
    moments_ = &moments;
    ASSERT_NO_FATAL_FAILURE(Finish());
    // From here on Tick must not record: it would add to the very list that the loop below walks
    // through.
    moments_ = nullptr;
    ASSERT_FALSE(moments.empty());
    const std::set<std::string> all = seen_;
    const std::set<int> explained = Explained();
    const std::string next = story->currQuestID, followed = OfflineDataManager::Instance()->playerMarkedQuestID;
    const float xp = LevelXPManager::Instance()->totalXP;
    for (const Moment& moment : moments) {
        SCOPED_TRACE("quit at " + moment.what);
        Restart();
        // Written before the town is entered, and closed at the end of the statement, so the whole
        // save is on disk by then.
        std::ofstream(DataFolder() + "/qz4_save.dat") << moment.save;
        EnterTown();
        showing_.clear(), seen_ = moment.seen;
        FindStory();
        // If the save is from after the claim, Finish has nothing left to do, and only this wait
        // lets the remaining scenes play.
        WatchAll();
        Finish();
        for (const std::string& one : all) EXPECT_TRUE(seen_.contains(one)) << "never seen: " << one;
        EXPECT_EQ(Explained(), explained);
        EXPECT_EQ(story->currQuestID, next);
        EXPECT_EQ(OfflineDataManager::Instance()->playerMarkedQuestID, followed);
        EXPECT_FLOAT_EQ(LevelXPManager::Instance()->totalXP, xp);
    }
}
INSTANTIATE_TEST_SUITE_P(Town, QuitTest, testing::Values("Story1-16", "grob-3", "Story3-21", "Story5-19", "mobile-8", "napos-11"));

}  // namespace
