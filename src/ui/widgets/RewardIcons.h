// A strip of icons that floats in the world above a spot and shows what can be won there. Long ones go round.
#pragma once

#include "core/PooledComponent.h"
#include "engine/ui/Image.h"

class AnimationOpenClose;
class UICarouselScroll;
using namespace engine;

class RewardIconTemplate : public Component {
    COMPONENT(RewardIconTemplate, Component);

  public:
    Ref<Image> itemIcon;
    void SetEntry(Asset<Sprite> icon);
    void ResetEntry() { _isSetted = false; }
    bool isSetted() const { return _isSetted; }  ///< part of the strip

  private:
    bool _isSetted = false;
};

/// What the components that show such a strip have in common.
class RewardIcons {
  public:
    Ref<Object> rewardListRoot;  ///< the carousel's content
    Ref<Object> poolList;        ///< holds the icons not in use
    Ref<AnimationOpenClose> anim;
    Ref<RewardIconTemplate> rewardIconTemplate;
    Ref<UICarouselScroll> carouselScroll;

    bool isUIShowed() const { return _isUIShowed; }

  protected:
    void MakePool(int icons);
    /// Absent when all are in use.
    Ref<RewardIconTemplate> GetRewardIcon() const;
    void LayOut(const std::vector<Asset<Sprite>>& sprites);
    void ResetAllEntry();
    /// False when it is open already. One that is just closing opens again.
    bool BeginOpening();
    void PlayOpening();
    void PlayClosing(Ref<Component> self, std::function<void()> closed = {});

  private:
    PooledComponent<RewardIconTemplate> _rewardIconPool;
    bool _isUIShowed = false, _isClosing = false;
};
