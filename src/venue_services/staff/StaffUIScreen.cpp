/*
 * Lists the staff with their remaining paid time and lets the player pay for one of them or for
 * all. OpenMenu matches rows to StaffManager's list by index, and RefreshUI ties each row to its
 * staff member. From then on OnUpdate reads the remaining time straight from that member, so a
 * payment shows without another refresh.
 */
#include "venue_services/staff/StaffUIScreen.h"

#include "ui/PopupTextManager.h"
#include "core/GameManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Image.h"
#include "venue_services/staff/StaffManager.h"

DESCRIBE(StaffUIGrid) {
    FIELDS(iconImage, nameText, descText, durText, durFill, payBtnText, hiredPanel, lockedPanel, lockedText);
    OPERATIONS(OnClickPay);
}
DESCRIBE(StaffUIScreen) {
    FIELDS(scrollViewParent, staffGridPrefab);
    OPERATIONS(PayAllEmployee);
}

using Staff = LanoraStaffBaseClass;

void StaffUIGrid::RefreshUI(const StaffContainer& container) {
    // Stays empty for a locked entry, which makes OnUpdate and both ways of paying skip this row.
    staff = container.isUnlocked ? container.staffNPC : nullptr;
    hiredPanel->SetActive(container.isUnlocked);
    lockedPanel->SetActive(!container.isUnlocked);
    lockedText->SetStringID(container.lockedDescStringID);
    if (!staff) return;
    if (staff->npcIcon) {
        iconImage->sprite = staff->npcIcon->iconNPC;
        nameText->SetStringID(staff->npcIcon->nameStringID);
    }
    descText->SetStringID(staff->staffDescStringID);
    // The duration is in seconds and the button shows minutes: 1800 would read as 30.
    payBtnText->text = fmt::format(
        "{}/{} {}",
        GameManager::Instance()->GetFormattedCurrency(MoneyType::Lp, Staff::STAFF_PAY_PRICE, false),
        Staff::PAY_ADD_DURATION / 60, LanguageLibraryManager::GetText("staff-minutes"));
}

void StaffUIGrid::OnUpdate() {
    if (!staff) return;
    auto clock = [](float seconds) {
        // Fractions are cut off and minutes don't roll over into hours: 1234.9 gives 20:34 and
        // 7200 gives 120:00.
        return fmt::format("{:02}:{:02}", int(seconds) / 60, int(seconds) % 60);
    };
    durText->text = clock(staff->staffRemainingDur) + "/" + clock(Staff::STAFF_MAXIMUM_DURATION);
    durFill->SetFillAmount(staff->staffRemainingDur / Staff::STAFF_MAXIMUM_DURATION);
}

void StaffUIGrid::OnClickPay() {
    if (staff) staff->PayStaffAddDuration(true);
}

void StaffUIGrid::PayStaff() {
    if (staff) staff->PayStaffAddDuration(false);
}

void StaffUIScreen::OpenMenu() {
    // The list lives in the scene's StaffManager, so a scene without one is refused before the
    // popup opens.
    if (!StaffManager::IsInScene()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    OpenClosePopUp::OpenMenu();
    const std::vector<StaffContainer>& all = StaffManager::Instance()->staffList;
    for (size_t i = 0; i < all.size(); ++i) {
        // Rows from an earlier opening are filled again; a copy is made only where an index has no
        // row yet.
        if (scrollViewParent->ChildCount() <= int(i)) TheWorld().Copy(staffGridPrefab, scrollViewParent);
        scrollViewParent->Child(int(i))->Get<StaffUIGrid>()->RefreshUI(all[i]);
    }
}

void StaffUIScreen::PayAllEmployee() {
    if (std::ranges::none_of(StaffManager::Instance()->staffList, &StaffContainer::isUnlocked)) {
        return PopupTextManager::Instance()->Refuse("staff-nobody");
    }
    // Rows of locked staff are visited too, but they hold no staff member and do nothing.
    for (const Ref<StaffUIGrid>& row : scrollViewParent->GetAllInChildren<StaffUIGrid>(true)) row->PayStaff();
    AudioManager::Instance()->PlaySFX("Buy");
}
