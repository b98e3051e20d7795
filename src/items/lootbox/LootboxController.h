// Sells loot boxes, one or ten at a time. All rewards are drawn, given, paid and saved at once, before the reel
// turns: what it shows has already happened, and closing the game loses nothing.
#pragma once

#include "core/PooledComponent.h"
#include "items/lootbox/CaseController.h"

class CaseItemBase;
class ClaimPanel;
class OpenClosePopUp;
class UISinglePopUpConfirmationWithoutTitle;
class UITextLanguage;

class LootboxController : public CaseController {
    COMPONENT(LootboxController, CaseController);

  public:
    // --- settings
    Ref<ClaimPanel> claimPanel;
    Ref<UISinglePopUpConfirmationWithoutTitle> buyPanel;  ///< asks before money is spent; stands beside its OpenClosePopUp
    float delayShowWinDuration = 0.5f;        ///< from the last stop of the reel to the panel that ends it all
    Ref<Object> blackBG;                      ///< darkens the reel while it rests
    Ref<Object> spinBtn, spinBtn2, infoBtn;   ///< buy one, buy ten, see what may be in it
    Ref<Object> freeBtn;                      ///< one for nothing but a video
    Ref<Object> pointer;                      ///< marks the middle while the reel turns
    Ref<Object> closeBtn;                     ///< of a window of its own: gone while the reel turns
    Ref<Object> blocker;                      ///< keeps fingers off the shop meanwhile
    Ref<OpenClosePopUp> infoPanel;
    Ref<CaseItemBase> infoTemplate;
    Ref<Object> infoParent;
    bool canSpinAmount = true;                ///< ten at a time are for sale, too
    bool isEnterInventory = true;             ///< the bag needs room for all
    Ref<UITextLanguage> tipsText;             ///< which tickets come with it

    void ShowCase(const Asset<CaseConfig>& box);
    void BuySpinOnClick(bool onlyOne);        ///< asks
    void ConfirmBuy();                        ///< the answer was yes
    void TryBuy(int val);
    /// Without asking for room or money.
    void TrySpin(int val, bool isFree = false);
    void SpinFree() { TrySpin(1, true); }
    void ClaimItem();                         ///< the player has seen the last one
    void CreateInfoList();
    bool IsSpinning() const { return !_selectedIndexes.empty(); }  ///< until the last one is claimed

  protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;               ///< ends the show, if one runs

  private:
    const RewardData& Result(size_t i) const { return caseConfig->ItemList().at(size_t(_selectedIndexes.at(i))); }
    void OnAnimationStart();
    void OnAnimationComplete();
    void ShowWin();
    void ShowResting(bool resting);
    void LockExits(bool locked);

    PooledComponent<CaseItemBase> _infoCards;
    int _amountAsked = 1;
    std::vector<int> _selectedIndexes;        ///< drawn by this purchase
    size_t _currentIndex = 0;                 ///< of those, the one on show
    int _nextStep = -1;
};
