/*
 * Enters redeem codes on the tablet and checks the present or the reason for a refusal. Send types
 * a code, presses the button and either closes the refusal window, keeping its text id in reason,
 * or claims the present. Used codes and the code made for this game must outlast a restart.
 */
#include "core/language/UITextLanguage.h"
#include "engine/ui/TextField.h"
#include "items/InventoryManager.h"
#include "items/coupons/RedeemCodeScript.h"
#include "items/rewards/ClaimRewardScript.h"
#include "ui/TabletWorld.h"
#include "venue/PcOpScreen.h"

namespace {

using Bag = InventoryManager::InventoryTypeEnum;

/// On the tablet, with a code for everybody and one made for this game.
class CouponTest : public TabletWorld {
  protected:
    // This covers the first start only: after a Restart the test has to open the codes app again
    // itself.
    CouponTest() {
        Tap("Tablet button");
        Tap("Codes app");
    }
    Ref<RedeemCodeScript> Codes() { return screens->pcOpScreen->redeemCodeScreen; }
    /// True when a present came, else `reason` tells why not.
    bool Send(const std::string& code) {
        Codes()->inputCode->SetText(code);
        Tap("Send code");
        if (Part("No present")->IsActive()) {
            reason = Codes()->resultDesc->StringID();
            Tap("No present/Window/OK");
            return false;
        }
        Frame(120);
        screens->claimRewardScreen->Claim();
        Frame(60);
        return true;
    }
    // Set only by a refusal, so after a present it still holds the older one.
    std::string reason;
};

TEST_F(CouponTest, EachCodeWorksOnce) {
    std::string own = Codes()->GetRandomizedRedeemCode("market-note");
    EXPECT_EQ(own.size(), std::string("PASAR").size() + 4);
    EXPECT_EQ(Codes()->GetRandomizedRedeemCode("HALOLANORA"), "") << "no note shows it";
    // The name of the note is not the code on it, and a trailing space makes a good code wrong.
    for (const char* wrong : {"market-note", "HALOLANORA "}) {
        EXPECT_FALSE(Send(wrong)) << wrong;
        EXPECT_EQ(reason, "redeem_fail_reason_1") << wrong;
    }
    float before = game->moneyLp();
    EXPECT_TRUE(Send("HaloLanora")) << "large and small letters are one";
    EXPECT_EQ(game->moneyLp(), before + 250);
    EXPECT_TRUE(Send(own));

    Restart();
    Begin();
    EXPECT_EQ(Codes()->GetRandomizedRedeemCode("market-note"), own) << "the note in town still says the same";
    Tap("Tablet button");
    Tap("Codes app");
    for (const std::string& used : {std::string("HALOLANORA"), own}) {
        EXPECT_FALSE(Send(used)) << used;
        EXPECT_EQ(reason, "redeem_fail_reason_2") << used;
    }
}

TEST_F(CouponTest, AFullBagLosesNoPresent) {
    Ref<InventoryManager> bags = InventoryManager::Instance();
    while (!bags->CheckInventoryIsFull(Bag::GlobalBag)) bags->GiveItem("stool");
    // Refused for want of room, the code must stay unused: the same code works once slot 0 has
    // been emptied.
    EXPECT_FALSE(Send("HALOLANORA"));
    EXPECT_EQ(reason, "redeem_fail_reason_3");
    bags->DestroyItem(0, Bag::GlobalBag, ItemSourceChangeEnum::System);
    EXPECT_TRUE(Send("HALOLANORA"));
    EXPECT_TRUE(bags->HasItem("plant-pot", Bag::GlobalBag));
}

}  // namespace
