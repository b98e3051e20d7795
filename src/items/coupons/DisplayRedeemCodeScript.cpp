/*
 * Writes a coupon's code for this game into a text, once, after GameManager is initialized,
 * because the code is fetched through the screens manager.
 */
#include "items/coupons/DisplayRedeemCodeScript.h"

#include "core/GameManager.h"
#include "items/coupons/RedeemCodeScript.h"
#include "ui/GameUIScreensManager.h"
#include "venue/PcOpScreen.h"

DESCRIBE(DisplayRedeemCodeScript) { FIELDS(redeemCodeID, text); }

void DisplayRedeemCodeScript::OnCreated() {
    GameManager::WaitUntilInitialize(this, [this] {
        text->text = GameUIScreensManager::Instance()->pcOpScreen->redeemCodeScreen->GetRandomizedRedeemCode(redeemCodeID);
    });
}
