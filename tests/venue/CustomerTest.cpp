// What can happen to customers beside the usual road, in the real town.
#include <map>

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "events/EventChanceSpawnStains.h"
#include "interaction/tools/Gunting.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "venue/DigitalBankSystem.h"
#include "venue/VenueWorld.h"
#include "venue/customers/CustomerCanvasScript.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue_services/RatingManager.h"

namespace {

// Follows customers through the less common turns of a visit: a full bank, a debt left at
// quitting, hacking, lost rating, the sign over the head, a save at an awkward moment and a
// haircut. The station tests build a PC and let Play seat and accept a customer or drive those
// steps themselves, then run game time until a state is reached. Play has to come before Finish,
// which waits for the station to return to Standby. Money and rating live in shared managers, so
// tests compare them with a value read beforehand. After Restart the world must be set up again
// and stations fetched anew.
class CustomerTest : public VenueWorld {
  protected:
    void SetUp() override {
        VenueWorld::SetUp();
        // Shorter billings save game time, and the first test multiplies its expected price by 4
        // to make up for it. The division works in place, so a second pass over the same list
        // would leave a sixteenth.
        for (BillingClass& billing : venue()->randomBillingsList) billing.BillingDuration /= 4;
    }
    Ref<LanoraManager> venue() { return LanoraManager::Instance(); }
    /// Seated, with the proposal accepted.
    Ref<CustomerScript> Play(const Ref<LanoraTableScript>& pc) {
        Ref<CustomerScript> customer = WaitForCustomer(pc);
        // Set before the billing is accepted, so that no customer from Play runs off by chance and
        // spoils a check on time or money.
        customer->percentageChanceKabur = 0;
        pc->AcceptBilling();
        return customer;
    }
    /// To the end of its time.
    void Finish(const Ref<LanoraTableScript>& pc) {
        // The limit is the whole duration and one more, which is enough even when the billing was
        // accepted just before. The run ends as soon as the station is in Standby.
        EXPECT_TRUE(RunUntil([&] { return pc->State() == PCState::Standby; }, pc->BillingDuration() + 1));
    }
    static float Rating() { return RatingManager::Instance()->totalXP; }
};

TEST_F(CustomerTest, OverAWholeEveningTheMoneyAddsUpToWhatWasPromised) {
    Ref<DigitalBankSystem> bank = venue()->bankSystem;
    bank->ActivateBankFirstTime();
    bank->maxStoredMoney = 500;  // soon full: the others pay at the desk
    for (float x : {0.f, 3.f, 6.f}) BuildPC({x, 0.1f, -4});
    std::map<Object*, float> promised;
    float owed = 0, before = Money();
    int paidAtDesk = 0;
    venue()->OnBillingAccepted.Add(this->venue().Get(), [&](const Ref<CustomerScript>& who) {
        const LanoraTableScript& pc = *who->targetedSetup;
        // The price is worked out at acceptance, while the customer still has its station and the
        // bonus that applies then. The factor 4 undoes the quartering of the duration in SetUp.
        promised[who->object()] = 4 * venue()->GetInitialBillingPrice(pc.BillingDuration(), pc.GetTotalBonusBilling(), who->targetedSetup);
    });
    // Only those who really pay count as owed, so customers still playing at the end don't disturb
    // the sum. A payment without an accepted billing makes at() throw, which fails the test.
    venue()->OnCustomerPaid.Add(this->venue().Get(), [&](const Ref<CustomerScript>& who) { owed += promised.at(who->object()); });
    // Runs at least 90 seconds, and on to at most 300 if nobody has had to pay at the desk by
    // then.
    for (int second = 0; second < 90 || (paidAtDesk == 0 && second < 300); ++second) {
        Run(1);
        for (const auto& pc : venue()->Stations(StationKind::PC)) pc->AcceptBilling();
        // Goes through a copy, because accepting a payment may change the list of spawned
        // customers during the loop.
        for (const auto& who : std::vector(CustomerSpawnerScript::Instance()->currentlySpawnedCustomers)) {
            if (who->State() != CustomerState::NungguBayar) continue;
            who->OnInteractAcceptBayar();
            ++paidAtDesk;
        }
    }
    EXPECT_GT(paidAtDesk, 0);
    EXPECT_GT(bank->currStoredMoney, 0);
    // Payments end up either in the purse or in the bank. If 700 was owed and the bank holds 480
    // of it, the purse must have grown by 220; a payment lost or booked twice breaks the sum.
    EXPECT_FLOAT_EQ(Money() - before + bank->currStoredMoney, owed);
}

TEST_F(CustomerTest, WhoHasPlayedPaysOnceAlthoughThePlayerQuitMeanwhile) {
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> customer = Play(pc);
    EXPECT_EQ(customer->Owes(), 0) << "what is still played is saved with the station";
    Finish(pc);
    const float owed = customer->Owes(), before = Money();
    EXPECT_GT(owed, 0);
    // Saved while the customer has finished but not paid, so the debt itself has to be in the
    // save.
    OfflineDataManager::Instance()->SaveAllData();
    // The first return must add the debt and the second must not. With 100 in the purse and 40
    // owed, both rounds expect 140; a debt that stayed in the save would give 180 in the second.
    for (const char* when : {"next time", "the time after"}) {
        Restart();
        // The base version is enough here, as nobody plays after the restart and the billings
        // needn't be shortened.
        VenueWorld::SetUp();
        EXPECT_FLOAT_EQ(Money(), before + owed) << when;
        OfflineDataManager::Instance()->SaveAllData();
    }
}

TEST_F(CustomerTest, AHackerIsChosenCaughtAndThenPlaysOn) {
    Ref<LanoraTableScript> pc = BuildPC();
    // Must be registered before Play, since Play accepts the billing and the trouble is set in
    // that very moment.
    venue()->OnBillingAccepted.Add(pc.Get(), [](const Ref<CustomerScript>& who) { who->SetTrouble(CustomerTrouble::Hacker); });
    int caught = 0;
    venue()->OnHackerCaught.Add(pc.Get(), [&](const Ref<CustomerScript>&) { ++caught; });
    Ref<CustomerScript> customer = Play(pc);
    EXPECT_TRUE(customer->IsHackerTarget());
    EXPECT_FALSE(customer->Punched(false)) << "before it hacks it is a guest";
    customer->SetCustomerState(CustomerState::HackingPC);
    // One punch while it hacks ends the hacking, reports the catch once, clears the hacker mark
    // and puts the guest back to playing.
    EXPECT_TRUE(customer->Punched(false));
    EXPECT_EQ(caught, 1);
    EXPECT_EQ(customer->State(), CustomerState::OnPC);
    EXPECT_FALSE(customer->IsHackerTarget());
    customer->SetCustomerState(CustomerState::HackingPC);
    // Hacks again and then runs, to tell it from an ordinary runaway, who does pay when caught.
    // The punch still counts as a hit, but the purse stays as it was.
    customer->Kabur(-1, -1);
    float before = Money();
    EXPECT_TRUE(customer->Punched(false));
    EXPECT_EQ(Money(), before) << "a hacker who got away owes nothing";
}

TEST_F(CustomerTest, TheKidTheDirtAndTheOutageCostRatingEachAndThePaymentBringsNone) {
    Ref<LanoraTableScript> pc = BuildPC();
    // Gives the rating something to lose, so that the three reductions can show in full.
    RatingManager::Instance()->AddXP(500, false);
    Ref<CustomerScript> customer = Play(pc);
    // All three troubles have to be in place before Finish, because the rating is compared across
    // the end of the billing.
    customer->SetCustomerAnnoyed(true);
    venue()->MatiInternet();
    venue()->spawnStainManager->SpawnAllLantaiKotor();
    float before = Rating();
    Finish(pc);
    const RatingManager& rating = *RatingManager::Instance();
    // The reductions add up and none replaces another. The small tolerance covers rounding in the
    // float sums.
    EXPECT_NEAR(before - Rating(), rating.xpReductionCustomerDigangguBocil + rating.xpReductionLantaiKotor +
                                      rating.xpReductionCustomerDoneBillingMatiInternet, 0.03f);
    // Read again, so that the payment is measured apart from the losses at the end of play.
    before = Rating();
    ASSERT_TRUE(RunUntil([&] { return customer->State() == CustomerState::NungguBayar; }, 100));
    customer->OnInteractAcceptBayar();
    EXPECT_EQ(Rating(), before);
    EXPECT_TRUE(customer->canvas->goodRatingPanel->IsActiveSelf());
    EXPECT_TRUE(customer->canvas->stinkyIcon->IsActiveSelf()) << "dirt is worse than trouble";
    EXPECT_FALSE(customer->canvas->angryIcon->IsActiveSelf());
}

TEST_F(CustomerTest, ASignIsSmallFromNearbyAndAnIconFromAfar) {
    Ref<LanoraTableScript> pc = BuildPC();
    Ref<CustomerScript> customer = WaitForCustomer(pc);
    const CustomerCanvasScript& sign = *customer->canvas;
    Ref<Camera> eyes = Camera::Main();
    // Puts the camera the given distance in front of a point 1.8 above the customer's position and
    // turns it there. The sign is then updated by hand, so no frame has to pass and the customer
    // doesn't move on.
    auto lookFrom = [&](float metres) {
        Vec3 at = customer->object()->Position() + kUp * 1.8f;
        eyes->object()->SetPosition(at + Vec3(0, 0, metres));
        eyes->object()->LookAt(at);
        customer->canvas->UpdateLookAtPlayer();
    };
    for (float metres : {0.8f, 2.f, 4.f, 7.f}) {
        lookFrom(metres);
        EXPECT_TRUE(sign.waitBillingPanel->IsActive()) << metres;
        EXPECT_FALSE(sign.farIcon->object()->IsActive()) << metres;
        Vec3 middle = sign.object()->Position(), top = sign.foodQueuePanel->ToWorld({0, 260, 0}),
             foot = sign.foodQueuePanel->Position();
        // The share of the view's height that the sign fills: its own height divided by what the
        // camera sees at that distance. With a field of view of 60 degrees at 4 metres that is 2 *
        // 4 * 0.577, about 4.6 metres, so the sign must stay below about 0.69.
        const float share = Distance(top, foot) / (2 * Distance(middle, eyes->object()->Position()) *
                                                   std::tan(glm::radians(eyes->fieldOfView / 2)));
        EXPECT_LT(share, 0.15f) << metres;
    }
    lookFrom(12);
    EXPECT_FALSE(sign.waitBillingPanel->IsActive());
    ASSERT_TRUE(sign.farIcon->object()->IsActive());
    EXPECT_EQ(sign.farIcon->sprite, sign.waitBillingIcons[0]->Get<Image>()->sprite);
    pc->AcceptBilling();
    // Looks again from the same place, because the sign has to be updated after the acceptance
    // before the icon is checked.
    lookFrom(12);
    EXPECT_FALSE(sign.farIcon->object()->IsActive()) << "nothing to do here";
}

/// Whatever a customer did when the game was left, its station serves the next one.
TEST_F(CustomerTest, NoStationHangsAfterComingBack) {
    // Each entry has a name for the trace and a function that brings the given station to that
    // moment.
    const std::pair<const char*, std::function<void(const Ref<LanoraTableScript>&)>> moments[] = {
        {"on the way", [&](const Ref<LanoraTableScript>& pc) { RunUntil([&] { return pc->State() == PCState::Reserved; }, 60); }},
        {"proposing", [&](const Ref<LanoraTableScript>& pc) { WaitForCustomer(pc); }},
        {"in a blackout", [&](const Ref<LanoraTableScript>& pc) { Play(pc); Run(3); venue()->MatiListrik(); }},
        {"on the toilet", [&](const Ref<LanoraTableScript>& pc) {
             Ref<CustomerScript> who = Play(pc);
             EXPECT_TRUE(RunUntil([&] { return who->State() == CustomerState::IdleInToilet; }, 200));
         }},
        {"waiting to pay", [&](const Ref<LanoraTableScript>& pc) {
             Ref<CustomerScript> who = Play(pc);
             EXPECT_TRUE(RunUntil([&] { return who->State() == CustomerState::NungguBayar; }, 200));
         }}};
    // Built only once. Each round goes on from the save of the round before, so a station that
    // hangs would also stop the later ones.
    BuildPC();
    for (const auto& [what, reach] : moments) {
        SCOPED_TRACE(what);
        reach(venue()->Stations(StationKind::PC).at(0));
        OfflineDataManager::Instance()->SaveAllData();
        Restart();
        // The whole SetUp of this fixture, so that billings are short again after the restart.
        SetUp();
        ASSERT_TRUE(RunUntil([&] { return !venue()->Stations(StationKind::PC).empty(); }));
        Ref<LanoraTableScript> pc = venue()->Stations(StationKind::PC)[0];
        // Reserved means that a next customer is on its way. The limit of 100 also has to cover
        // the rest of a visit that goes on after loading.
        EXPECT_TRUE(RunUntil([&] { return pc->State() == PCState::Reserved; }, 100)) << EnumName(pc->State());
    }
}

TEST_F(CustomerTest, ScissorsMakeAnItemOfACustomersHairOnce) {
    // Stands 50 up, away from the town, so that the ray below meets nothing but the guest.
    Ref<Object> guest = world().Copy(Asset<Template>("customers/man-casual"), Vec3(0, 50, 0), Quat(1, 0, 0, 0));
    Frame();
    // Uses the mask with which the player picks things up, so this also proves that the hair can
    // be aimed at in play. The ray runs from z 2 to z -1, through the guest at 0.
    Hit aimed = Physics::CastRay({0, 51.35f, 2}, {0, 0, -1}, 3, PlayerScript::Instance()->pickupScript->raycastLayerMask, Triggers::Include);
    ASSERT_TRUE(aimed);
    Ref<GuntingInteractable> target = aimed.object->Get<GuntingInteractable>();
    ASSERT_TRUE(target) << aimed.object->name;
    Ref<InventoryManager> bag = InventoryManager::Instance();
    // Counts by removing: it takes all hair out of the bag and returns how many there were.
    auto locks = [&] { return bag->DestroyItemTypeAll("hair", InventoryManager::InventoryTypeEnum::GlobalBag, ItemSourceChangeEnum::System); };
    Asset<BuildSystem::BuildItem> stone("Build Items/furniture/football");
    // Adds until the bag refuses, whatever its size is.
    while (bag->AddItem(stone)) {
    }
    target->Interacted(1);
    EXPECT_TRUE(target->object()->IsActive()) << "with a full bag";
    // Makes room again, so that the second cut can succeed where the first one left the hair
    // alone.
    bag->DestroyItem("football", InventoryManager::InventoryTypeEnum::GlobalBag, ItemSourceChangeEnum::System);
    target->Interacted(1);
    EXPECT_EQ(locks(), 1);
    EXPECT_FALSE(target->object()->IsActive());
    EXPECT_FALSE(guest->Find("Body/Hips/Chest/Head/Hair")->IsActive());
}

}  // namespace
