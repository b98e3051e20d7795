// The map in the real town: what is marked, the trail to it, and the two maps on the screen.
#include "core/LevelXPManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Rect.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "story/StoryReferenceManager.h"
#include "venue/VenueWorld.h"
#include "world/map/MapMarkerPathAgentScript.h"
#include "world/map/MapMarkerScript.h"
#include "world/map/MapScreenScript.h"
#include "world/map/MapStuffSceneInstance.h"
#include "world/map/MarkablePlaceListScript.h"

namespace {

// A followed goal shows in two ways: the guide object draws the trail, and the marker object is
// the flag on a point picked by hand. A quest has the trail alone, so the tests check both to tell
// which kind of goal is in force.
class MapTest : public VenueWorld {
  protected:
    static Ref<MapScreenScript> Map() { return MapScreenScript::Instance(); }
    static Ref<MapMarkerPathAgentScript> Guide() { return MapStuffSceneInstance::Instance()->markerAgent; }
    // The guide can be active without showing a trail, so both are asked.
    static bool HasTrail() { return Guide()->object()->IsActive() && Guide()->IsTrailShown(); }
    void PutPlayer(Vec3 place) { PlayerScript::Instance()->TeleportPlayer(place, {0, 0, 0}, true, false), Run(0.2f); }
    static Ref<Object> Marker() { return Ref<Object>(MapStuffSceneInstance::Instance()->mapMarker->object()); }
    static bool HasFlag() { return Marker()->IsActive(); }
};

TEST_F(MapTest, TheTrailLeadsToTheQuestUntilThePlayerIsThere) {
    PutPlayer({40, 1, 0});
    OfflineDataManager::Instance()->playerMarkedQuestID = "first-day-5";
    // The quest id was written straight into the save data, so the map has to be told to work out
    // its goal again.
    Map()->SetMapMarkerPos();
    ASSERT_TRUE(HasTrail()) << "it is at the market";
    EXPECT_FALSE(HasFlag());
    Vec3 begin = Guide()->object()->Position();
    EXPECT_LT(Distance(begin, {40, 0, 0}), 4);
    Run(2);
    // The player stands still here: it is the guide that runs ahead and gets at least five units
    // nearer to the target within two seconds.
    EXPECT_LT(Distance(Guide()->object()->Position(), Guide()->Target()), Distance(begin, Guide()->Target()) - 5);

    // This point lies about 42 units east of the quest, so a target that had followed the click
    // would miss the limit of 3 by far.
    Map()->SetMapMarkerOnClickMap({60, 0, 0});
    EXPECT_LT(Distance(Guide()->Target(), {17.9f, 0, 12}), 3) << "a quest comes before a point";
    EXPECT_FALSE(HasFlag());

    // About one and a half units from the quest's target, near enough to count as arrived.
    PutPlayer({18.2f, 1, 10.5f});
    Run(5);
    EXPECT_FALSE(HasTrail()) << "it is in front of them";
    Map()->ClearMapMarker();
    EXPECT_FALSE(Guide()->object()->IsActive());
}

TEST_F(MapTest, AFollowedQuestHasItsTrailAgainAfterLoading) {
    StoryReferenceManager::Instance()->SkipTo("Story1-3");
    SaveAndComeBack();
    EXPECT_TRUE(RunUntil([] { return HasTrail(); }, 5)) << "to somebody whom the story had yet to place";
    OfflineDataManager::Instance()->playerMarkedQuestID = "forgotten-1";
    SaveAndComeBack();
    Run(3);
    // Read after the reload, since by then the unknown id must have been replaced by one whose
    // quest has an NPC.
    const std::string& followed = OfflineDataManager::Instance()->playerMarkedQuestID;
    EXPECT_TRUE(QuestManager::Instance()->GetQuestNPC(followed)) << "one that the game no longer has gives way to another";
}

TEST_F(MapTest, TheTrailDoesntBeginOnABed) {
    PlayerScript::Instance()->TeleportPlayer({-19.5f, 1, 13.6f}, {0, 0, 0}, true, false);  // in front of it
    Run(0.3f);
    OfflineDataManager::Instance()->playerMarkedQuestID = "first-day-5";
    Map()->SetMapMarkerPos();
    ASSERT_TRUE(HasTrail());
    Run(2.2f);
    // Height alone tells the two apart: a guide that had started on the bed would be above 0.6.
    EXPECT_LT(Guide()->object()->Position().y, 0.6f) << "it is on the floor, or outside";
}

TEST_F(MapTest, WhoeverHasAQuestIsOnTheMap) {
    // Counts the active entries named "Available" and skips empty references in the list.
    auto shown = [] {
        return std::ranges::count_if(MarkablePlaceListScript::Instance()->markableTargetsList,
                                     [](const auto& one) { return one && one->object()->IsActive() && one->object()->name == "Available"; });
    };
    auto before = shown();
    // The test compares counts from before and after, so it does not depend on how many quests the
    // town starts with.
    LevelXPManager::Instance()->AddXP(5000);
    Run(1);
    EXPECT_GT(shown(), before);
}

TEST_F(MapTest, AMarkedPointStaysInTheSaveUntilThePlayerGetsThere) {
    Map()->ClearMapMarker();
    PutPlayer({30, 1, 0});
    Map()->SetMapMarkerOnClickMap({30, 7, 0});
    // The flag has to last 1.5 seconds and be gone after 2.5, so a change to the waiting time must
    // stay between these two.
    Run(1.5f);
    EXPECT_TRUE(HasFlag()) << "put where the player stands, it waits a little";
    EXPECT_FALSE(HasTrail());
    Run(1);
    EXPECT_FALSE(HasFlag());
    EXPECT_EQ(OfflineDataManager::Instance()->playerMarkerSceneNameLocation, "");

    // The height of 7 is not kept: after loading, the marker is expected on the ground at y 0.
    Map()->SetMapMarkerOnClickMap({60, 7, 0});
    SaveAndComeBack();
    ASSERT_TRUE(HasFlag());
    EXPECT_LT(Distance(Marker()->Position(), {60, 0, 0}), 0.1f);
    EXPECT_TRUE(HasTrail());
    // A point in another scene cannot be reached directly, so the flag has to stand at the way
    // that leads there.
    OfflineDataManager::Instance()->playerMarkerSceneNameLocation = "Elsewhere";
    Map()->SetMapMarkerPos();
    ASSERT_TRUE(HasFlag());
    EXPECT_LT(Distance(Marker()->Position(), Find("Way In")->Position()), 2.5f) << "the cinema's door is the only way out of town";
}

TEST_F(MapTest, ATapOnTheMapMarksThatPlaceAndTheSmallMapKeepsItInSight) {
    Map()->ClearMapMarker();
    PutPlayer({0, 1, 0});
    EXPECT_TRUE(Ui::Tap(Find("Minimap")->Find("Ground")));
    Run(1);
    Ref<Object> board = Find("Map screen")->FindDeep("Board");
    ASSERT_TRUE(board->IsActive());
    Ref<Object> home;
    Ref<Object> places = board->Find("Ground/Places");
    for (int i = 0; i < places->ChildCount(); ++i) {
        // The place is found by its text id, because neither the order of the pins nor the shown
        // language is fixed here.
        if (places->Child(i)->Find("Label")->Get<UITextLanguage>()->StringID() == "map-home") home = places->Child(i);
    }
    ASSERT_TRUE(home);
    for (Ref<Object> map : {board, Find("Minimap")}) {
        std::vector<Rect*> pins;
        for (Object* pin : map->Find("Ground/Places")->Children()) {
            // Hidden pins keep a position too and would count as overlapping if they were taken
            // along.
            if (pin->IsActiveSelf()) pins.push_back(&Rect::Of(*pin));
        }
        EXPECT_GT(pins.size(), 5u);
        for (const Rect* one : pins) {
            // Two pins overlap when their centres are closer than one pin's width, less 0.1 for
            // rounding. With a width of 20, a distance of 19.95 passes and 19.5 fails. The pin
            // itself is left out, as its distance is 0.
            auto lies = [&](const Rect* other) { return other != one && glm::distance(one->AnchoredPosition(), other->AnchoredPosition()) < one->Width() - 0.1f; };
            EXPECT_TRUE(std::ranges::none_of(pins, lies)) << "one lies on another";
        }
    }
    EXPECT_TRUE(Ui::Drag(board->Find("Zoom/Nearer"), board->Find("Zoom/Further")));  // a thumb slips off a button
    EXPECT_TRUE(Ui::Tap(home));
    // The first finger stays in the middle while the second goes from 80 to 160 away, which
    // doubles the spread. Lifting them must not count as a tap, so the saved point has to remain
    // the home that was marked just before.
    const Vec2 middle(board->Get<Rect>()->WorldCenter());
    Ui::PointerDown(1, middle);  // rests
    Ui::PointerDown(2, middle + Vec2(80, 0));
    Ui::PointerMove(2, middle + Vec2(160, 0));
    Ui::PointerUp(2, middle + Vec2(160, 0));
    Ui::PointerUp(1, middle);
    EXPECT_LT(Distance(OfflineDataManager::Instance()->playerMarkerPos, {-22, 0, 12}), 0.1f) << "two fingers zoom";
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();

    Map()->SetMapMarkerOnClickMap({100, 0, 0});
    Run(0.5f);
    Vec2 flag = Rect::Of(*Find("Minimap")->Find("Ground/Goal")).AnchoredPosition();
    float radius = Rect::Of(*Find("Minimap")->Find("Ground")).Height() / 2;
    // The goal is further off than the small map reaches, so its pin is held at the rim: with a
    // radius of 50, x has to be above 40 and the pin still inside the circle. As the goal lies due
    // east, y stays near 0.
    EXPECT_GT(flag.x, radius * 0.8f);
    EXPECT_LT(glm::length(flag), radius);
    EXPECT_NEAR(flag.y, 0, 4);
}

TEST_F(MapTest, AGamepadMovesTheMapAndMarksItsMiddle) {
    Map()->ClearMapMarker();
    PutPlayer({0, 1, 0});
    GameUIScreensManager::Instance()->OpenMapScreen();
    Run(0.5f);
    // Taken before the stick moves, because the same stick could also turn the camera behind the
    // map.
    const Vec3 ahead = Camera::Main()->object()->Forward();
    Input::MoveStick("pad:RightStick", {1, 0});
    Run(0.5f);
    // A stick keeps its value until it is set again, so it is centred before the button marks the
    // middle.
    Input::MoveStick("pad:RightStick", {0, 0});
    Frame(2);
    Input::PressControl("pad:West");
    Frame(2);
    const Vec3 marked = OfflineDataManager::Instance()->playerMarkerPos;
    // The wide range checks the direction and rough speed of the movement, not an exact distance;
    // z stays near 0 because the stick was pushed along x only.
    EXPECT_GT(marked.x, 20);
    EXPECT_LT(marked.x, 60);
    EXPECT_NEAR(marked.z, 0, 10);
    // A dot product of 0.999 allows a turn of about 2.5 degrees.
    EXPECT_GT(glm::dot(Camera::Main()->object()->Forward(), ahead), 0.999f) << "the view behind it rests";
}

}  // namespace
