// A player who owns much takes the tablet along to the cinema and presses whatever it shows. At home again they own what
// they had, and what they paid for.
#include <map>

#include "TownWorld.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/ui/Button.h"
#include "persistence/OfflineDataManager.h"
#include "platform/RewardedVideoPanel.h"
#include "player/PlayerScript.h"
#include "ui/UIUtilityManager.h"
#include "ui/widgets/UITabButton.h"
#include "venue/PcOpScreen.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/gameshop/GameShopManager.h"
#include "venue_services/sign/LanoraCustomizeSystem.h"
#include "venue_services/staff/StaffManager.h"

namespace {

class TabletElsewhereTest : public TownWorld {
  protected:
    static constexpr float kRich = 5'000'000;

    void GetRich() {
        Ref<GameManager> game = GameManager::Instance();
        game->SetMoneyLp(kRich);
        for (MoneyType type : {MoneyType::Crystal, MoneyType::Ticket, MoneyType::Coin}) game->AddCurrency(type, 100'000, false);
        Ref<LanoraUpgradeManager> rooms = LanoraUpgradeManager::Instance();
        for (LanoraUpgradeRoomContainer& room : rooms->unlockableRooms) room.isUnlocked = true;
        for (FoodMachineContainer& machine : FoodMachinesManager::Instance()->foodMachineList) machine.currTier = 1;
        GameShopManager::Instance()->UnlockGameShop();
        for (const StaffContainer& one : std::vector(StaffManager::Instance()->staffList)) {
            StaffManager::Instance()->UnlockStaff(one.staffType, true);
        }
        LanoraCustomizeSystem::Instance()->UnlockSign("sign-neon");
    }

    void GoTo(const std::string& scene) {
        SceneLoadManager::Instance()->LoadScene(scene, false, false, true, false);
        ASSERT_TRUE(RunUntil([&] { return world().ActiveScene().name == scene && !SceneLoadManager::Instance()->IsInLoading(); }, 20));
        ASSERT_TRUE(RunUntil([] { return PlayerScript::Instance()->CanMove(); }, 5));
    }

    /// Everything that the player has, but for the money, and for what counts what they do.
    std::string Belongings() {
        Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
        hub->SaveAllData();
        PlayerData_Storage save = *hub;
        save.money = save.moneyMp = save.moneyTicket = save.moneyCoin = save.currTime = 0;
        save.timeStamp.clear();
        save.achievementDataList.clear();
        save.questDataList.clear();
        return ToText(save);
    }
    static std::vector<float> Purse() {
        Ref<GameManager> game = GameManager::Instance();
        return {game->moneyLp(), game->moneyCrystal(), game->moneyTicket(), game->moneyCoin()};
    }
    /// What stands in the venue, as the save has it.
    std::string Venue() {
        PlayerData_Storage all = *OfflineDataManager::Instance(), venue;
        venue.lanoraUpgradeUnlockedList = all.lanoraUpgradeUnlockedList;
        venue.foodMachinesDataList = all.foodMachinesDataList;
        venue.gameShopShelfDataList = all.gameShopShelfDataList;
        venue.unlockedSignId = all.unlockedSignId;
        venue.unlockedRumahSkinList = all.unlockedRumahSkinList;
        venue.digitalBankCurrTier = all.digitalBankCurrTier;
        for (StaffSaveData& one : all.staffDataList) {
            one.remainingDur = 0;
            venue.staffDataList.push_back(one);
        }
        return ToText(venue);
    }

    void TakeTablet() {
        if (GameUIScreensManager::Instance()->IsScreenOpen()) return;
        GameUIScreensManager::Instance()->OpenTablet(false);
        Run(0.4f);
    }

    /// What leads to other buttons: an app, or a tab.
    static bool IsWay(const Ref<Button>& button) {
        return button->object()->name.ends_with(" app") || button->Get<UITabButton>();
    }
    /// Of those that can be seen, and not pressed often before. What an app shows comes before the next app.
    Ref<Button> NextButton() {
        constexpr int kTimes = 3;  // rows of a list differ no more than that
        Ref<Button> way;
        for (Object* screen : {UIUtilityManager::Instance()->object(), GameUIScreensManager::Instance()->pcOpScreen->object()}) {
            for (const Ref<Button>& button : screen->GetAllInChildren<Button>()) {
                const std::string& name = button->object()->name;
                bool leaves = name == "Close" || name == "No" || name == "Off" || name == "Photo app" || name == "Journal app" || name == "Free one";
                if (leaves || (name.ends_with(" app") && !MayOpen(name)) || !button->IsInteractable() || pressed[button->object()->PathName()] >= kTimes) continue;
                if (!IsWay(button)) return button;
                if (!way) way = button;
            }
        }
        return way;
    }

    /// The rule of every shop: money that goes brings something, in the same moment.
    void PressEverything() {
        for (int rounds = 0; rounds < 600; ++rounds) {
            TakeTablet();
            Ref<Button> next = NextButton();
            if (!next) return;
            const std::string path = next->object()->PathName();
            ++pressed[path];
            std::string before = Belongings();
            std::vector<float> purse = Purse();
            next->Click();
            std::vector<float> after = Purse();
            bool isPaid = false;
            for (size_t i = 0; i < purse.size(); ++i) isPaid |= after[i] < purse[i];
            if (isPaid) {
                ++purchases;
                EXPECT_NE(Belongings(), before) << path << " takes money for nothing";
            }
            Run(0.3f);
            RunUntil([this] { return !world().FindFirst<RewardedVideoPanel>(); }, 20);
        }
        ADD_FAILURE() << "there is no end to it";
    }
    virtual bool MayOpen(const std::string&) const { return true; }

    std::map<std::string, int> pressed;
    int purchases = 0;
};

TEST_F(TabletElsewhereTest, WhatWasPaidForIsOwnedEverywhere) {
    EnterTown();
    GetRich();
    Belongings();
    const std::string venue = Venue();
    EXPECT_NE(venue.find("Lt2Kiri"), venue.npos);
    // Left open at home, they must not come back where there is no venue.
    for (const char* app : {"Upgrade app", "Staff app", "Sign app"}) {
        TakeTablet();
        Ref<Object> icon = GameUIScreensManager::Instance()->pcOpScreen->object()->FindDeep(app);
        icon->Get<Button>()->Click();
        Run(0.3f);
    }
    GoTo("Cinema");
    if (HasFatalFailure()) return;
    PressEverything();
    EXPECT_GT(purchases, 5);
    std::string bought = Belongings();
    EXPECT_EQ(Venue(), venue);
    std::vector<float> purse = Purse();

    GameUIScreensManager::Instance()->CloseAllScreens();
    GoTo("Town");
    if (HasFatalFailure()) return;
    Belongings();
    EXPECT_EQ(Venue(), venue);
    EXPECT_EQ(Purse(), purse);
    EXPECT_TRUE(LanoraUpgradeManager::Instance()->IsAllRoomsUnlocked());
    EXPECT_TRUE(StaffManager::Instance()->IsStaffUnlocked(StaffTypeEnum::Masak));
}

/// Each test opens some of the apps, so that the cores divide them; the last one opens all that aren't named here.
struct Apps {
    std::vector<std::string> names;
    int leastPurchases;
    friend std::ostream& operator<<(std::ostream& out, const Apps& apps) { return out << (apps.names.empty() ? "the others" : apps.names[0]); }
};
const Apps kApps[] = {
    {{"Skill app"}, 0},
    {{"Store app", "Billing app"}, 6},  // one sells what the other uses
    {{"Upgrade app", "Staff app", "Sign app"}, 10},
    {{"Parts shop app", "Everything shop app", "Game store app"}, 3},
    {{}, 0},
};

class TabletAtHomeTest : public TabletElsewhereTest, public testing::WithParamInterface<Apps> {
  protected:
    bool MayOpen(const std::string& app) const override {
        auto has = [&](const Apps& some) { return std::ranges::find(some.names, app) != some.names.end(); };
        return GetParam().names.empty() ? std::ranges::none_of(kApps, has) : has(GetParam());
    }
};

TEST_P(TabletAtHomeTest, WhatIsPaidForIsOwned) {
    EnterTown();
    GetRich();
    PressEverything();
    EXPECT_GE(purchases, GetParam().leastPurchases);
}
INSTANTIATE_TEST_SUITE_P(Town, TabletAtHomeTest, testing::ValuesIn(kApps));

}  // namespace
