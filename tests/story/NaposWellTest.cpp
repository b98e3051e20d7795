// The well in the cemetery takes what somebody throws, as a player does: picked up, aimed, thrown.
#include "core/sound/AudioManager.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "player/PickupPlaceScript.h"
#include "story/StoryWorld.h"

namespace {

class NaposWellTest : public StoryWorld {
  protected:
    // Before the well, looking slightly down.
    void Stand() {
        PlayerScript::Instance()->TeleportPlayer({-60.5f, 0.05f, 58.5f}, {5, 270, 0}, true, true);
        Run(0.3f);
    }
    void ThrowIn(const std::string& thing) {
        Stand();
        const Object& eye = *PlayerScript::Instance()->pickupScript->playerCamera->object();
        // Appears 0.9 in front of the eyes, where the player's aim finds it without any turning.
        Ref<Object> made = world().Copy(Asset<Template>(thing), eye.Position() + eye.Forward() * 0.9f, Quat(1, 0, 0, 0), Find("Placed Things"));
        Frame(3);
        Input::Press("Pickup");
        Run(0.5f);
        ASSERT_TRUE(PlayerScript::Instance()->pickupScript->GetCurrHeldItem() == made);
        Input::Press("Drop");
        Run(1.5f);
        // The Ref turns empty when its object is destroyed, which tells whether the well took the
        // thing. What is left over is removed, so that the next throw doesn't pick it up instead.
        isGone = !made;
        if (made) made->Destroy();
    }
    int Progress() { return int(QuestManager::Instance()->GetQuestData("napos-11")->CurrentProgress); }
    static bool Plays(const char* music) {
        const AudioManager& audio = *AudioManager::Instance();
        // Music may come from several sources, so it is enough that one of them plays the first
        // clip of this name.
        return std::ranges::any_of(audio._audioSourceBGMs, [&](const auto& source) {
            return source->IsPlaying() && source->clip == audio.GetBGMAudioData(music)->clips.at(0);
        });
    }
    bool isGone = false;
};

TEST_F(NaposWellTest, CountsFlowersAndSwallowsTheRest) {
    StoryReferenceManager::Instance()->SkipTo("napos-11");
    story = StoryReferenceManager::Instance()->GetStoryInstance("napos");
    Run(1);
    ThrowIn("furniture/football");
    // The football is swallowed without counting for the quest.
    EXPECT_TRUE(isGone);
    EXPECT_EQ(Progress(), 0);
    for (int i = 1; i <= 3; ++i) {
        ThrowIn("furniture/flower-vase");
        EXPECT_TRUE(isGone);
        EXPECT_EQ(Progress(), i);
    }
    // The third flower ends the quest, and the story has no other after it.
    EXPECT_TRUE(ReadOnUntil([&] { return story->currQuestID.empty(); }));
}

TEST_F(NaposWellTest, PlaysASongForFlowersAfterwardsAndLeavesTheRest) {
    StoryReferenceManager::Instance()->SkipTo("napos-19");
    StoryReferenceManager::Instance()->GetStoryInstance("napos2")->StartAndAutoCompleteQuest("napos-19");
    Run(2);
    // Waits until control is taken away, then until it is given back. Without the first wait the
    // second could be over before the scene has begun.
    ReadOnUntil([] { return !PlayerScript::Instance()->CanMove(); });  // he plays
    ReadOnUntil([] { return PlayerScript::Instance()->CanMove(); });
    Run(2);
    EXPECT_FALSE(TownsPerson::Find("Napos")->object()->IsActive()) << "he has gone to her";
    // Another song is put on first, so "Napos Sad" can't be left over from the scene.
    AudioManager::Instance()->PlayBGM("Sad Theme");
    ThrowIn("furniture/football");
    // With the quest over, the well leaves alone what isn't a flower, and the music doesn't
    // change.
    EXPECT_FALSE(isGone || Plays("Napos Sad"));
    ThrowIn("furniture/flower-vase");
    EXPECT_TRUE(isGone);
    EXPECT_TRUE(Plays("Napos Sad"));
}

}  // namespace
