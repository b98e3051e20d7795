// The real town, with stations that are put down as the player does.
#pragma once

#include "TownWorld.h"
#include "engine/ui/Button.h"
#include "interaction/PickablesScript.h"
#include "venue/BillingUIScreen.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"

// Starts each test in the town and gives it the steps of a venue's working day: build a PC, wait
// until a customer asks for billing, accept it on the tablet, look at the money. Put reports a
// copied thing as placed, and the helpers let the world run on between steps so that its scripts
// can react before a test looks.
class VenueWorld : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    /// As the player puts it down, in metres from the middle of the front wall.
    Ref<Object> Put(const std::string& thing, Vec3 place, float yaw = 0) {
        Ref<Object> venue = Find("Venue");
        Ref<Object> made = world().Copy(Asset<Template>("stations/" + thing), venue->ToWorld(place),
                                        venue->Rotation() * FromEuler({0, yaw, 0}), Find("Placed Things"));
        made->Get<PickablesScript>()->OnPlaced();
        Run(0.1f);
        return made;
    }
    Ref<LanoraTableScript> BuildPC(Vec3 at = {2, 0.1f, -4}) {
        Ref<Object> table = Put("pc-table", at);
        for (const char* part : {"pc-monitor", "pc-keyboard", "pc-mouse", "pc-tower"}) Put(part, at + Vec3(0, 0.76f, 0));
        Put("pc-chair", at + Vec3(0, 0, 0.6f));
        return table->Get<LanoraTableScript>();
    }
    Ref<CustomerScript> WaitForCustomer(const Ref<LanoraTableScript>& pc) {
        // A timeout only marks the test as failed and goes on, so the caller may get whoever
        // Customer() holds by then.
        EXPECT_TRUE(RunUntil([&] { return pc->State() == PCState::WaitBilling; }, 120)) << EnumName(pc->State());
        return pc->Customer();
    }
    void AcceptOnTheTablet(const Ref<LanoraTableScript>& pc) {
        Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
        screens->OpenTablet(true);
        Run(0.5f);
        EXPECT_TRUE(Ui::Tap(Find("Billing app")));
        Run(0.5f);
        // Tabs are indexed by the number behind the station kind, so their order has to follow the
        // enum.
        for (const auto& row : LanoraManager::Instance()->billingScreen->tabs[size_t(pc->Kind())].rows) {
            if (row->setup == pc) EXPECT_TRUE(Ui::Tap(row->Accept->object()));
        }
        screens->CloseCurrOpenedScreen();
        Run(0.5f);
    }
    float Money() { return GameManager::Instance()->moneyLp(); }
};
