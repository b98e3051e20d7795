/*
 * Runs the store screen: its tabs, the showcase with a detail panel, the skin cards and one
 * further screen opened on top. OnStarted connects each showcase tile to SelectGrid and selects
 * the first. SwitchTab pairs buttons and panels by index and remembers the index in _tab, which
 * lets Reopen return to it. Closing the store saves all data.
 */
#include "ui/store/ExclusiveStoreUIScript.h"

#include <algorithm>

#include "core/animation/AnimationOpenClose.h"
#include "core/language/UITextLanguage.h"
#include "items/StoreData.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "ui/store/ExclusiveStoreDetailScript.h"
#include "ui/widgets/UITabButton.h"

DESCRIBE(ExclusiveStoreUIScript) {
    FIELDS(tabButtons, rightPanel, _lootboxScreen, _detailImage, _detailName, _detailInfo, _gridList,
           _listLanoraSkinBtn, _listRumahSkinBtn);
    OPERATIONS(SwitchTab, CloseCurrOpenedScreen);
}

void ExclusiveStoreUIScript::OnStarted() {
    for (const Ref<ExclusiveStoreDetailScript>& entry : _gridList) {
        // The entry is captured by value, because the handler runs long after the loop variable is
        // gone.
        entry->btn->onClick.Add(this, [this, entry] { SelectGrid(entry); });
    }
    if (!_gridList.empty()) SelectGrid(_gridList.front());
    if (_lootboxScreen) _lootboxScreen->OpenShop({});
}

void ExclusiveStoreUIScript::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    object()->SetActive(true);
    SwitchTab(0);
    for (const Ref<AnimationOpenClose>& anim : anims) anim->ButtonAnimationOpen();
}

void ExclusiveStoreUIScript::CloseMenu() {
    OpenClosePopUp::CloseMenu();
    OfflineDataManager::Instance()->SaveAllData();
}

void ExclusiveStoreUIScript::Reopen() {
    // Read before OpenMenu, which switches to tab 0 and overwrites _tab.
    int left = _tab;
    OpenMenu();
    SwitchTab(left);
}

void ExclusiveStoreUIScript::SwitchTab(int index) {
    _tab = index;
    for (int i = 0; i < int(tabButtons.size()); ++i) {
        if (i != index) tabButtons[size_t(i)]->TabUnSelected();
    }
    for (int i = 0; i < int(rightPanel.size()); ++i) rightPanel[size_t(i)]->SetActive(i == index);
    // The index must belong to a button, as at() throws otherwise. A tab without a panel merely
    // shows none.
    tabButtons.at(size_t(index))->TabSelected();
}

void ExclusiveStoreUIScript::SelectGrid(const Ref<ExclusiveStoreDetailScript>& selected) {
    for (const Ref<ExclusiveStoreDetailScript>& entry : _gridList) entry->SetSelected(entry == selected);
    _detailName->SetStringID(selected->nameID);
    _detailInfo->SetStringID(selected->infoID);
    _detailImage->SetSprite(selected->spriteItem);
}

static void TakeOffOthers(const std::vector<Ref<ISkinCard>>& cards, const Ref<ISkinCard>& equipped,
                          const std::vector<std::string>& unlocked) {
    for (const Ref<ISkinCard>& card : cards) {
        // Cards of skins that are not unlocked are left alone. With A and B unlocked, C locked and
        // B put on, only A is taken off.
        if (card != equipped && std::ranges::find(unlocked, card->SkinID()) != unlocked.end()) card->SetEquipItem(false);
    }
}

void ExclusiveStoreUIScript::RefreshLanoraSkin(const Ref<ISkinCard>& equipped) {
    TakeOffOthers(_listLanoraSkinBtn, equipped, OfflineDataManager::Instance()->unlockedLanoraSkinList);
}

void ExclusiveStoreUIScript::RefreshRumahSkin(const Ref<ISkinCard>& equipped) {
    TakeOffOthers(_listRumahSkinBtn, equipped, OfflineDataManager::Instance()->unlockedRumahSkinList);
}

void ExclusiveStoreUIScript::OpenScreen(const Ref<IUIScreen>& openedScreen) {
    openedScreen->OpenMenu();
    _currOpenScreen = openedScreen;
}

void ExclusiveStoreUIScript::CloseCurrOpenedScreen() {
    // The reference is cleared before CloseMenu runs, so a call that comes back here during
    // closing finds nothing to close again. With no screen open, nothing happens.
    if (auto screen = std::exchange(_currOpenScreen, nullptr)) screen->CloseMenu();
}
