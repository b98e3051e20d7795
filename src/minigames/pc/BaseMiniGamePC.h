#pragma once

#include "interaction/building/BuildItem.h"
#include "minigames/BaseMiniGame.h"
#include "ui/IUIScreen.h"

class AnimationOpenClose;

/// Something that a game sells for its own money.
struct MiniGamePCShopContent {
    RECORD(MiniGamePCShopContent);
    Asset<BuildSystem::BuildItem> item;
    float price = 0;
};

class MiniGamePCShopSO : public DataAsset {
    DATA_ASSET(MiniGamePCShopSO, DataAsset);

  public:
    std::vector<MiniGamePCShopContent> items;
};

/// A game that runs on a computer of the world.
class BaseMiniGamePC : public BaseMiniGame, public IUIScreen {
    COMPONENT(BaseMiniGamePC, BaseMiniGame);

  public:
    std::vector<Ref<AnimationOpenClose>> anims;  ///< it hides when the first has closed
    Asset<MiniGamePCShopSO> shopSO;
    bool getScore = false;                       ///< the score of this game has become money

    void OpenMenu() override;
    void CloseMenu() override;
    virtual void CloseUI() { CloseMenu(); }
    virtual void MoneyUpdate() {}

  protected:
    BaseMiniGamePC() = default;
};
