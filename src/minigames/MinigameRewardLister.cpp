#include "minigames/MinigameRewardLister.h"

DESCRIBE(MinigameRewardLister) {
    FIELDS(rewards);
}

std::vector<Asset<Sprite>> MinigameRewardLister::GetMinigameRewardList() const {
    std::vector<Asset<Sprite>> pictures;
    for (const Asset<BuildSystem::BuildItem>& reward : rewards) pictures.push_back(reward->ItemSprite());
    return pictures;
}
