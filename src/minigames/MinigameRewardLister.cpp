/*
 * Collects the prizes of a spot once at the start, unless the custom list is to be kept, and hands
 * out their pictures on request.
 */
#include "minigames/MinigameRewardLister.h"

#include "minigames/IMinigamePrizes.h"

DESCRIBE(MinigameRewardLister) {
    FIELDS(useCustomRewardList, minigameRewardManager, rewards);
}

void MinigameRewardLister::OnStarted() {
    if (!useCustomRewardList) ListMinigameRewards();
}

void MinigameRewardLister::ListMinigameRewards() {
    if (!minigameRewardManager) return;
    // Without a manager object the old list stays; with one that has no IMinigamePrizes the list
    // ends up empty, since it is cleared first.
    rewards.clear();
    Ref<IMinigamePrizes> spot = minigameRewardManager->Get<IMinigamePrizes>();
    if (!spot) return;
    for (const ItemDropChances* table : spot->PrizeTables()) {
        for (const Asset<BuildSystem::BuildItem>& item : table->GetRewardList()) {
            // An item in several tables is listed once, at its first place: A, B and then B, C
            // give A, B, C.
            if (std::find(rewards.begin(), rewards.end(), item) == rewards.end()) rewards.push_back(item);
        }
    }
}

std::vector<Asset<Sprite>> MinigameRewardLister::GetMinigameRewardList() const {
    std::vector<Asset<Sprite>> pictures;
    for (const Asset<BuildSystem::BuildItem>& reward : rewards) pictures.push_back(reward->ItemSprite());
    return pictures;
}
