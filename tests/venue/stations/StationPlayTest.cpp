// In the real town: parts that lie about the hall become stations, and they earn.
#include "TownWorld.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Application.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "venue/BillingUIScreen.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/Stations.h"

namespace {

// Plays in the whole town to show that loose parts become working stations and that these outlive
// a restart. StrewParts lays the things about the hall; one test then carries them over by
// teleporting the player, aiming the camera and pressing Pickup, while the other sets them on the
// desk directly and follows one billing through a blackout and a reload. Objects fetched before
// Restart belong to the old world, so the tests look up what they need again afterwards.
class StationPlayTest : public TownWorld {
  protected:
    /// The parts of a PC and a phone station, strewn about the hall.
    void StrewParts() {
        const struct {
            const char* what;
            Vec3 at;
            float yaw;
        } things[] = {{"pc-table", {1.5f, 0.194f, 12.8f}, 180},    {"pc-chair", {1.5f, 0.194f, 12.15f}, 180},
                      {"pc-monitor", {-5.2f, 0.194f, 9.8f}, 160},  {"pc-tower", {-5.9f, 0.194f, 9.7f}, 195},
                      {"pc-keyboard", {-5.2f, 0.194f, 10.35f}, 190}, {"pc-mouse", {-5.75f, 0.194f, 10.35f}, 180},
                      {"smartphone-table", {-2.2f, 0.194f, 12.8f}, 180}, {"smartphone", {-6.6f, 0.194f, 9.8f}, 180},
                      {"smartphone-charger", {-6.6f, 0.194f, 10.2f}, 210}};
        for (const auto& one : things) {
            world().Copy(Asset<Template>(std::string("stations/") + one.what), one.at, FromEuler({0, one.yaw, 0}), Find("Placed Things"))
                ->Get<PickablesScript>()->OnPlaced();
        }
        Run(0.5f);
    }
    void StandAndLook(Vec3 at, Vec3 target) {
        Ref<PlayerScript> player = PlayerScript::Instance();
        player->TeleportPlayer(at, Vec3(0), true, false);
        Run(0.3f);
        // The line starts at the camera, not at the feet, so it can only be worked out after the
        // first teleport. A target 1 m lower and 1 m ahead gives atan2(1, 1), 45 degrees down; a
        // yaw of 0 looks along +z and 90 along +x.
        Vec3 look = target - player->playerCamera->object()->Position();
        float down = glm::degrees(std::atan2(-look.y, std::hypot(look.x, look.z)));
        player->TeleportPlayer(at, {down, glm::degrees(std::atan2(look.x, look.z)), 0}, true, false);
        Run(0.4f);
    }
    void PressPickup() {
        Input::Press("Pickup");
        Run(0.6f);
    }
    /// Takes it from where it lies and puts it on the table, so far from the middle of its top.
    void Carry(const std::string& name, const Ref<Object>& table, Vec3 place) {
        Ref<Object> thing = Find(name);
        Vec3 lies = thing->Get<Collider>()->WorldBounds().Center();
        // The tables are turned by 180 degrees, so their front, where the chair stands too, is on
        // the -z side.
        Vec3 before = table->Position() - Vec3(0, 0, 1.4f);
        Vec3 towards = before - lies;
        towards.y = 0;
        // Stands 1.2 m from the thing, on the side towards the table. Height is taken out first,
        // or a difference in height would shorten the step across the floor.
        Vec3 beside = lies + Normalized(towards) * 1.2f;
        StandAndLook({beside.x, 0.3f, beside.z}, lies);
        PressPickup();
        EXPECT_EQ(PlayerScript::Instance()->pickupScript->GetCurrHeldItem(), thing) << name;
        StandAndLook(before, table->Position() + place);
        PressPickup();
        EXPECT_EQ(thing->Layer(), layer::kPickable) << name;
    }
};

TEST_F(StationPlayTest, ThePlayerCarriesThePartsToTheirTables) {
    EnterTown();
    StrewParts();
    Ref<Object> desk = Find("Computer Desk"), phones = Find("Phone Table");
    Carry("Old Monitor", desk, {0, 0.76f, 0.12f});
    Carry("Office Computer", desk, {-0.4f, 0.76f, 0.05f});
    Carry("Keyboard", desk, {0, 0.76f, -0.2f});
    // The chair needs no carrying, as it was strewn 0.65 m from the desk; only the mouse is
    // missing now.
    EXPECT_EQ(desk->Get<LanoraTableScript>()->State(), PCState::NotReady);
    Carry("Mouse", desk, {0.35f, 0.76f, -0.2f});
    EXPECT_EQ(desk->Get<LanoraTableScript>()->State(), PCState::Standby);
    Carry("Smartphone", phones, {0, 0.96f, 0});
    Carry("Charger", phones, {0.18f, 0.96f, 0});
    EXPECT_EQ(phones->Get<LanoraTableScript>()->State(), PCState::Standby);

    // Closing the window is no reason to lose an evening's work.
    Application::Get().onQuit.Raise();
    Restart();
    EnterTown();
    // The loop would pass in an empty world too; the count below proves that both stations came
    // back.
    for (const Ref<LanoraTableScript>& station : world().FindAll<LanoraTableScript>()) EXPECT_TRUE(station->IsMade());
    EXPECT_EQ(world().FindAll<LanoraTableScript>().size(), 2u);
}

TEST_F(StationPlayTest, ARunningBillingOutlivesABlackoutAndTheGame) {
    EnterTown();
    StrewParts();
    Ref<Object> desk = Find("Computer Desk");
    Vec3 top = desk->Position() + Vec3(0, 0.76f, 0);
    Ref<Object> headset = world().Copy(Asset<Template>("stations/pc-headset"), top, Quat(1, 0, 0, 0), Find("Placed Things"));
    // Set on the desk without the player's hands; the chair is already beside it from StrewParts.
    for (const char* part : {"Old Monitor", "Office Computer", "Keyboard", "Mouse"}) Find(part)->SetPosition(top);
    Run(0.2f);
    Ref<LanoraTableScript> pc = desk->Get<LanoraTableScript>();
    ASSERT_TRUE(RunUntil([&] { return pc->State() == PCState::WaitBilling; }, 120));
    EXPECT_EQ(headset->Layer(), layer::kDefault) << "the customer wears it";
    pc->AcceptBilling();
    Run(20);

    const float played = pc->Timer(), duration = pc->BillingDuration();
    const std::string customer = pc->Customer()->customerID;
    LanoraManager::Instance()->MatiListrik();
    Run(5);
    EXPECT_FALSE(pc->GetItemProperties().empty()) << "saved in the dark, the billing isn't lost";
    LanoraManager::Instance()->FixMatiListrik();
    EXPECT_EQ(pc->State(), PCState::InUse);
    // Exactly equal, since the five dark seconds must not count and no time runs between the
    // repair and this line.
    EXPECT_EQ(pc->Timer(), played);

    OfflineDataManager::Instance()->SaveAllData();
    Run(0.5f);
    Restart();
    EnterTown();
    ASSERT_EQ(world().FindAll<PCTableScript>().size(), 1u);
    pc = world().FindFirst<PCTableScript>();
    ASSERT_TRUE(RunUntil([&] { return pc->State() == PCState::InUse; }));
    EXPECT_EQ(pc->Customer()->customerID, customer);
    EXPECT_EQ(pc->BillingDuration(), duration);
    // The billing may have gone on while the town was loading and the wait above ran, so this one
    // only has to be near.
    EXPECT_NEAR(pc->Timer(), played, 2);
    Ref<Object> info = LanoraManager::Instance()->billingScreen->tabs[0].rows[0]->infoBtn->object();
    EXPECT_TRUE(info->IsActiveSelf()) << "Billing still tells what the headset earns";
    headset = Find("Headset");
    // The whole duration is a generous limit, as some 20 seconds of it are already played.
    ASSERT_TRUE(RunUntil([&] { return pc->State() == PCState::Standby; }, duration));
    EXPECT_FALSE(info->IsActiveSelf()) << "nothing to tell when nobody plays";
    EXPECT_EQ(headset->Layer(), layer::kPickable);
}

}  // namespace
