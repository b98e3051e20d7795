/*
 * Draws a reward in two steps, first a group by weight and then one of its items evenly, and sends
 * the reel to it. SetUpCase has to come before a draw, since it finds the reel and puts the first
 * cards on it.
 */
#include "items/lootbox/CaseController.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "items/lootbox/CaseOpeningVisualController.h"

DESCRIBE(CaseController) {
    FIELDS(showLogs, caseConfig, caseOpeningVisualController);
    OPERATIONS(OpenCase);
}

void CaseController::SetUpCase() {
    if (!caseConfig) return log::Warning("You need to assign a case config to start.");
    if (!caseOpeningVisualController) caseOpeningVisualController = object()->Get<CaseOpeningVisualController>();
    Populate();
}

void CaseController::Populate() { caseOpeningVisualController->PopulateTheCaseWithNewItems(*caseConfig); }

int CaseController::PickItem() {
    int drawn = caseConfig->SelectRandomGroupWithProbabilities();
    if (drawn < 0) return -1;
    const std::vector<ProbabilityGroup>& groups = caseConfig->probabilityGroups;
    int index = Random::Range(0, int(groups[size_t(drawn)].items.size()));
    // Turns the place within the group into an index in ItemList, which joins the groups in the
    // same order. With groups of 3 and 4 items, item 2 of the second becomes 5.
    for (int i = 0; i < drawn; ++i) index += int(groups[size_t(i)].items.size());
    if (showLogs) {
        const RewardData& item = caseConfig->ItemList().at(size_t(index));
        log::Warning("{} chosen with group probability of {}%", item.nameFinal(), item.ProbabilityInheritedFromGroup);
    }
    return index;
}

void CaseController::OpenCase(bool skipRandomizing) {
    constexpr float kDuration = 1.5f;
    _selectedItemIndex = PickItem();
    if (_selectedItemIndex < 0) return;
    // New cards do not spoil the drawn index: it refers to the box's list, and the reel looks up
    // the matching card itself.
    if (!skipRandomizing) Populate();
    caseOpeningVisualController->PlayCaseOpening(_selectedItemIndex, kDuration);
}
