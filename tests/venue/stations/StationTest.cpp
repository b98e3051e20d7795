/*
 * Covers how things that lie near a table join up as a station, which table gets a part that two
 * could use, and what happens when something is taken away or breaks. The fixture has a small
 * world with a single venue floor: Put copies a real thing and reports it as placed, Take acts as
 * if the player lifted it. Tests then read the table's state, its number at LanoraManager or the
 * icons of its checklist. The last test needs no world and checks only the text a billing is saved
 * as.
 */
#include "TestWorld.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/ModelRenderer.h"
#include "interaction/PickablesScript.h"
#include "venue/LanoraManager.h"
#include "venue/stations/LanoraTableUtilities.h"
#include "venue/stations/PCParts.h"
#include "venue/stations/SavedBilling.h"
#include "venue/stations/Stations.h"

namespace {

/// The venue's floor lies around the origin, 20 metres wide; things are the real ones.
class StationTest : public TestWorld {
  protected:
    void SetUp() override {
        // The box is 0.2 high around y -0.1, so its top lies at 0, and it reaches from -10 to 10
        // in x and z.
        Build(R"([{"name": "Venue", "LanoraManager": {
                      "monitor": {"off": "materials/screens/off", "waitBilling": "materials/screens/waiting",
                                  "inUse": ["materials/screens/race", "materials/screens/gems"]}}},
                  {"name": "Storage", "PlacedObjectStorage": {}},
                  {"name": "Floor", "layer": 17, "EntityEnumFlag": {"_entityEnum": ["LanoraArea"]},
                   "BoxCollider": {"center": [0, -0.1, 0], "size": [20, 0.2, 20]}}])");
    }

    /// Stands there as the player puts things down.
    Ref<Object> Put(const std::string& thing, Vec3 place) {
        Ref<Object> made = world().Copy(Asset<Template>("stations/" + thing), place, Quat(1, 0, 0, 0));
        made->Get<PickablesScript>()->OnPlaced();
        Run(0.1f);
        return made;
    }
    // The thing stays where it was; the pick-up call and the held layer alone mark it as gone, so
    // being near is not enough for a table to count it.
    void Take(const Ref<Object>& thing) {
        thing->Get<PickablesScript>()->OnItemPickedUp();
        thing->SetLayer(layer::kHeld);
        Run(0.1f);
    }
    Ref<LanoraTableScript> PutTable(const std::string& thing, Vec3 place = Vec3(0)) {
        return Put(thing, place)->Get<LanoraTableScript>();
    }
    // Tests pick parts by their index: 0 monitor, 1 keyboard, 2 mouse, 3 tower, 4 chair. The first
    // four get x offsets of 0, 0.1, 0.2 and 0.3.
    std::vector<Ref<Object>> FurnishPC(Vec3 at = Vec3(0)) {
        std::vector<Ref<Object>> parts;
        for (const char* part : {"pc-monitor", "pc-keyboard", "pc-mouse", "pc-tower"}) {
            parts.push_back(Put(part, at + Vec3(0.1f * float(parts.size()), 0.75f, 0)));
        }
        parts.push_back(Put("pc-chair", at + Vec3(0, 0, 0.6f)));
        return parts;
    }
    Ref<LanoraManager> venue() { return LanoraManager::Instance(); }
};

// One sign for each icon, in their order: + when the first child is shown, - when the second is, ?
// for neither. For a PC the chair comes first, then tower and monitor, then keyboard and mouse;
// the last three are not needed for a complete station.
std::string ShownIcons(const LanoraTableScript& table) {
    std::string shown;
    for (const Ref<Object>& icon : table.utilities->canvas->icons) {
        shown += icon->Child(0)->IsActiveSelf() ? '+' : icon->Child(1)->IsActiveSelf() ? '-' : '?';
    }
    return shown;
}

TEST_F(StationTest, PartsThatArePutAtATableFillItsListUntilItIsAStation) {
    Ref<LanoraTableScript> table = PutTable("pc-table");
    Ref<Object> checklist = table->utilities->canvas->object();
    EXPECT_TRUE(checklist->IsActive());
    EXPECT_EQ(ShownIcons(*table), "--------");
    Put("pc-chair", {0, 0, 0.6f});
    EXPECT_EQ(ShownIcons(*table), "+-------");
    float low = checklist->LocalPosition().y;
    Ref<Object> monitor = Put("pc-monitor", {0, 0.75f, 0});
    Run(0.2f);
    EXPECT_GT(checklist->LocalPosition().y, low + 0.2f);
    Put("smartphone", {0.2f, 0.75f, 0});  // no part of a PC
    Put("pc-keyboard", {0, 0.75f, 0.2f});
    Put("pc-mouse", {0.3f, 0.75f, 0.2f});
    EXPECT_EQ(ShownIcons(*table), "+-+++---");
    EXPECT_EQ(table->State(), PCState::NotReady);

    Put("pc-tower", {-0.4f, 0.75f, 0});
    EXPECT_EQ(table->State(), PCState::Standby);
    EXPECT_FALSE(checklist->IsActive());
    // Numbers count from 0, and -1 means that the table is no station.
    EXPECT_EQ(venue()->GetPCNum(table), 0);
    EXPECT_EQ(monitor->Get<ModelRenderer>()->GetMaterial(1).Path(), "materials/screens/off");

    Take(monitor);
    EXPECT_EQ(table->State(), PCState::NotReady);
    EXPECT_EQ(venue()->GetPCNum(table), -1);
    EXPECT_FALSE(monitor->Get<PCPartScript>()->IsPartOfSet());
    EXPECT_EQ(ShownIcons(*table), "++-++---");
}

TEST_F(StationTest, OutsideTheVenueATableIsJustATable) {
    Ref<LanoraTableScript> table = PutTable("pc-table", {30, 0, 0});
    std::vector<Ref<Object>> parts = FurnishPC({30, 0, 0});
    EXPECT_EQ(table->State(), PCState::NotReady);
    EXPECT_FALSE(parts[0]->Get<PCPartScript>()->IsPartOfSet());
    EXPECT_FALSE(table->utilities->canvas->object()->IsActive());
}

TEST_F(StationTest, TakingTheTableAwayFreesItsPartsForAnotherOne) {
    // The desk at x 5 is furnished first and gets number 0, the one at the origin gets 1. It has
    // to keep that 1 when number 0 is taken away.
    Ref<LanoraTableScript> second = PutTable("pc-table", {5, 0, 0}), first = PutTable("pc-table");
    FurnishPC({5, 0, 0});
    std::vector<Ref<Object>> parts = FurnishPC();
    Ref<Object> mat = Put("pc-deskmat", {0, 0.762f, 0});
    EXPECT_EQ(venue()->GetPCNum(first), 1);
    int removed = 0;
    second->OnSetupRemoved.Add(first.Get(), [&] { ++removed; });
    Take(second->object());
    EXPECT_EQ(removed, 1);
    EXPECT_EQ(venue()->GetPCNum(first), 1) << "the others keep their numbers";
    Take(first->object());
    EXPECT_FALSE(parts[0]->Get<PCPartScript>()->IsPartOfSet());
    EXPECT_FALSE(mat->Get<RigidBody>()->IsKinematic()) << "thin things fall, too";
    first->object()->Destroy();
    // Things that fall join nothing, so the parts have to lie still again before the new table can
    // claim them.
    for (const Ref<Object>& part : parts) part->Get<RigidBody>()->SetKinematic(true);  // put down anew
    EXPECT_EQ(PutTable("pc-table")->State(), PCState::Standby);
}

TEST_F(StationTest, DesksBackToBackKeepTheirOwnParts) {
    Ref<LanoraTableScript> first = PutTable("pc-table");
    FurnishPC();
    Ref<Object> behind = world().Copy(Asset<Template>("stations/pc-table"), Vec3(0, 0, -0.66f), FromEuler({0, 180, 0}));
    behind->Get<PickablesScript>()->OnPlaced();
    for (const char* part : {"pc-monitor", "pc-tower", "pc-keyboard", "pc-mouse"}) Put(part, {0, 0.75f, -0.5f});
    Put("pc-chair", {0, 0, -1.26f});
    EXPECT_EQ(behind->Get<LanoraTableScript>()->State(), PCState::Standby);
    EXPECT_EQ(Put("pc-headset", {0.3f, 0.75f, -0.45f})->Get<PCPartScript>()->TableScript()->object(), behind);
    // The first desk's chair at z 0.6 is 0.6 from its own desk but 0.5 from this one, and still
    // has to stay where it is in use.
    Ref<Object> before = world().Copy(Asset<Template>("stations/pc-table"), Vec3(0, 0, 1.1f), FromEuler({0, 180, 0}));
    before->Get<PickablesScript>()->OnPlaced();
    Run(0.1f);
    EXPECT_EQ(first->State(), PCState::Standby) << "the chair is nearer to the new desk";
    std::vector<Ref<LanoraTableScript>> row;
    for (float x : {0.f, 1.31f, 2.62f}) {
        row.push_back(PutTable("pc-table", {x, 0, -5}));
        Take(FurnishPC({x, 0, -5})[3]);
    }
    // The tower at 1.95 is 0.64 from the desk at 1.31 and 0.67 from the one at 2.62; the tower at
    // 0.64 likewise lies nearer to the desk at 0. The last one at -0.67 is near only to the desk
    // at 0, so each earlier tower has to move on to the next desk for all three to be complete.
    for (float x : {1.95f, 0.64f, -0.67f}) Put("pc-tower", {x, 0, -5});
    for (const auto& pc : row) EXPECT_EQ(pc->State(), PCState::Standby) << "the towers came last, and the first ones went to the next desk";
    Ref<LanoraTableScript> right = PutTable("pc-table", {6.31f, 0, 0}), left = PutTable("pc-table", {5, 0, 0});
    std::vector<Ref<Object>> beyond = FurnishPC({6.31f, 0, 0}), parts = FurnishPC({5, 0, 0});
    Take(parts[3]);
    Put("pc-tower", {5.67f, 0, 0});
    EXPECT_EQ(left->State(), PCState::Standby) << "the desk beside it is nearer, but has a tower of its own";
    Take(beyond[3]);
    // Now the right desk lacks a tower and the left one a keyboard. The tower at 5.67 has to serve
    // the left desk once its keyboard is back.
    Take(parts[1]);
    Put("pc-keyboard", {5, 0.75f, 0});
    EXPECT_EQ(left->State(), PCState::Standby) << "the desk beside it lacks a tower, but this one only got another keyboard";
    for (float z : {5.f, -5.f}) {
        PutTable("pc-table", {6.31f, 0, z});
        if (z < 0) Put("pc-monitor", {6.31f, 0.75f, z});
        left = PutTable("pc-table", {5, 0, z});
        Put("pc-tower", {5.67f, 0, z});
        Take(FurnishPC({5, 0, z})[3]);
        Run(0.1f);
        EXPECT_EQ(left->State(), PCState::Standby) << "the desk beside it is nearer, but bare or half-furnished";
    }
    Put("pc-tower", {-0.4f, 0.75f, 0})->Get<PCPartScript>()->SetRusak();
    Ref<Object> beside = world().Copy(Asset<Template>("stations/pc-table"), Vec3(0.9f, 0, 0), FromEuler({0, 270, 0}));
    beside->Get<PickablesScript>()->OnPlaced();
    Run(0.1f);
    EXPECT_EQ(first->State(), PCState::Standby) << "so is the only tower that works";
}

TEST_F(StationTest, ThrownThingsJoinNothing) {
    Ref<LanoraTableScript> table = PutTable("smartphone-table");
    Ref<Object> phone = world().Copy(Asset<Template>("stations/smartphone"), Vec3(0, 1.3f, 0), Quat(1, 0, 0, 0));
    phone->Get<RigidBody>()->SetKinematic(false);
    Run(0.5f);
    EXPECT_FALSE(phone->Get<PCPartScript>()->IsPartOfSet());
}

TEST_F(StationTest, ABrokenTowerCountsForVrButNotForAPC) {
    Ref<LanoraTableScript> table = PutTable("pc-table");
    std::vector<Ref<Object>> parts = FurnishPC();
    Ref<PCPartTowerScript> tower = parts[3]->Get<PCPartTowerScript>();
    tower->SetRusak();
    Time::SetPauseFactor(1);  // the player has read what that means
    EXPECT_EQ(table->State(), PCState::NotReady);
    EXPECT_EQ(ShownIcons(*table), "+-+++---");
    EXPECT_EQ(tower->GetItemProperties(), "true");
    // A second one that works takes over.
    Ref<Object> other = Put("pc-tower", {0.4f, 0.75f, 0});
    EXPECT_EQ(table->State(), PCState::Standby);
    EXPECT_EQ(table.As<PCTableScript>()->GetTowerBeingUsed(), other->Get<PCPartTowerScript>());

    // Puts everything but a tower, so Standby proves that one was found nearby.
    auto putVr = [this](float x) {
        Ref<LanoraTableScript> vr = PutTable("vr-table", {x, 0, 0});
        Put("vr-mat", {x, 0, 0.9f});
        Put("vr-headset", {x, 0.76f, 0});
        Put("vr-controller", {x + 0.2f, 0.76f, 0});
        return vr;
    };
    // The towers at 0.3 and 0.4 lie between the two tables. The VR table has to take the broken
    // one and leave the PC the working one, or one of them is not ready.
    EXPECT_EQ(putVr(0.95f)->State(), PCState::Standby) << "the PC has no use for the broken one";
    EXPECT_EQ(table->State(), PCState::Standby);
    Ref<LanoraTableScript> vr = putVr(5);
    Ref<Object> saved = world().Copy(Asset<Template>("stations/pc-tower"), Vec3(4.8f, 0.76f, 0), Quat(1, 0, 0, 0));
    saved->Get<PCPartTowerScript>()->SetItemProperties("true");
    Time::SetPauseFactor(1);
    Run(0.1f);
    EXPECT_TRUE(saved->Get<PCPartScript>()->IsRusak());
    EXPECT_EQ(vr->State(), PCState::Standby);
}

TEST_F(StationTest, EveryKindIsCompleteWithItsOwnParts) {
    struct {
        const char* table;
        std::vector<const char*> parts;
        StationKind kind;
    } kinds[] = {
        {"console-table", {"console-chair", "console-tv", "console-console", "console-controller"}, StationKind::Console},
        {"vr-table", {"vr-mat", "vr-controller", "vr-headset", "pc-tower"}, StationKind::VR},
        {"arcade-machine", {}, StationKind::Arcade},
        {"smartphone-table", {"smartphone", "smartphone-charger"}, StationKind::Smartphone},
    };
    // The tables stand at -6, -2, 2 and 6: on the floor, and far enough apart that no part joins
    // the wrong one.
    float x = -6;
    for (const auto& kind : kinds) {
        SCOPED_TRACE(kind.table);
        Ref<LanoraTableScript> table = PutTable(kind.table, {x, 0, 0});
        for (const char* part : kind.parts) {
            // Checked before each part, so the kind is incomplete until its last one; the arcade
            // machine has none and is ready at once.
            EXPECT_EQ(table->State(), PCState::NotReady) << part;
            Put(part, {x, 0.8f, 0.1f});
        }
        EXPECT_EQ(table->State(), PCState::Standby);
        EXPECT_EQ(venue()->Stations(kind.kind).size(), 1u);
        EXPECT_TRUE(table->GetCustPos());
        x += 4;
    }
}

// Of two equal chairs the first stays in use, but of two equal towers the later one is used. The
// gaming chair comes last, is as far off as the second chair, and is preferred to both.
TEST_F(StationTest, EqualChairsAndTowersAreToldApart) {
    Ref<PCTableScript> table = PutTable("pc-table").As<PCTableScript>();
    std::vector<Ref<Object>> parts = FurnishPC();
    Put("pc-chair", {0.3f, 0, 0.6f});
    Ref<Object> tower = Put("pc-tower", {0.4f, 0.75f, 0});
    EXPECT_EQ(table->GetCustPos()->Parent(), parts[4]);
    EXPECT_EQ(table->GetTowerBeingUsed()->object(), tower);
    Ref<Object> better = Put("pc-chair-gaming", {-0.3f, 0, 0.6f});
    EXPECT_EQ(table->GetCustPos()->Parent(), better);
}

TEST_F(StationTest, ThemedCustomersWantAllThatMattersInTheirTheme) {
    Ref<LanoraTableScript> table = PutTable("pc-table");
    std::vector<Ref<Object>> parts = FurnishPC();
    table->Get<PCPartScript>()->partTheme = PCPartThemeEnum::Horror;
    // Starts at 1 to leave out the monitor: one plain part is enough to keep the customers Normal.
    for (size_t i = 1; i < parts.size(); ++i) parts[i]->Get<PCPartScript>()->partTheme = PCPartThemeEnum::Horror;
    EXPECT_EQ(table->GetCustTypeToSpawn(), PCPartThemeEnum::Normal);
    parts[0]->Get<PCPartScript>()->partTheme = PCPartThemeEnum::Horror;
    EXPECT_EQ(table->GetCustTypeToSpawn(), PCPartThemeEnum::Horror);
}

TEST_F(StationTest, CablesAppearAfterALook) {
    Ref<LanoraTableScript> table = PutTable("pc-table");
    Ref<Object> cable = Put("pc-monitor", {0, 0.75f, 0})->Find("Cable");
    Ref<PickablesScript> thing = table->Get<PickablesScript>();
    thing->Hovered();
    Run(0.4f);
    thing->Unhovered();
    // Had the first look not been cancelled, 0.4 + 0.3 seconds would have brought the cable up, as
    // 0.6 does below.
    Run(0.3f);
    EXPECT_FALSE(cable->IsActive());
    thing->Hovered();
    Run(0.6f);
    EXPECT_TRUE(cable->IsActive());
    thing->Unhovered();
    EXPECT_FALSE(cable->IsActive());
}

TEST_F(StationTest, AStationCompletedInTheDarkWaitsForTheLight) {
    Ref<LanoraTableScript> table = PutTable("pc-table");
    venue()->MatiListrik();
    FurnishPC();
    // Complete but without power is a state of its own, apart from NotReady; the light returns it
    // to Standby with no time run in between.
    EXPECT_EQ(table->State(), PCState::MatiListrik);
    venue()->FixMatiListrik();
    EXPECT_EQ(table->State(), PCState::Standby);
}

// While the bomb is in, the default layer keeps the tower from being picked up. Both ways out give
// it back the pickable layer, and only the explosion breaks it.
TEST_F(StationTest, ABombKeepsTheTowerInItsPlaceUntilItIsGone) {
    Ref<PCPartTowerScript> tower = Put("pc-tower", {0, 0, 0})->Get<PCPartTowerScript>();
    tower->PlaceBomb();
    EXPECT_EQ(tower->object()->Layer(), layer::kDefault);
    tower->DeactivateBomb();
    EXPECT_EQ(tower->object()->Layer(), layer::kPickable);
    EXPECT_FALSE(tower->IsRusak());
    tower->PlaceBomb();
    tower->BombMeledak();
    EXPECT_EQ(tower->object()->Layer(), layer::kPickable);
    EXPECT_TRUE(tower->IsRusak());
}

TEST(SavedBillingTest, ReadsWhatItWrote) {
    SavedBilling billing{"budi", 12.5f, 600, 0.1f, R"({"foodOrderList":[]})", true, false, true};
    EXPECT_EQ(billing.Write(), R"(budi|12.5|600|0.1|{"foodOrderList":[]}|false|true)");
    std::optional<SavedBilling> read = SavedBilling::Read(billing.Write());
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Write(), billing.Write());
    // Common number readers accept nan, and a check such as < 0 lets it through, so it needs a
    // case of its own beside x and -1.
    for (const char* bad : {"", "budi", "budi|1|2|3", "budi|x|2|3|", "budi|1|nan|3|", "budi|-1|2|3|"}) {
        EXPECT_FALSE(SavedBilling::Read(bad)) << bad;
    }
}

}  // namespace
