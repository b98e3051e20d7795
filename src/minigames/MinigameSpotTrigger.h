#pragma once

#include "engine/World.h"
#include "engine/ui/Sprite.h"

namespace engine {
class Image;
}
using namespace engine;

/// Marks from afar where a game is played, and offers to play it to whoever comes near.
class MinigameSpotTrigger : public Component {
    COMPONENT(MinigameSpotTrigger, Component);

  public:
    Asset<Sprite> spotSprite;
    Ref<Image> spotIcon;      ///< shows it
    Ref<Object> interactPlay; ///< the offer
    Ref<Object> spotPointer;  ///< the mark

    // triggerOnly: the mark stays as it is.
    void DisableInteractPlay(bool triggerOnly) { Offer(false, triggerOnly); }
    void EnableInteractPlay(bool triggerOnly) { Offer(true, triggerOnly); }
    void EnableSpotPointer(bool value);
    void EnableTrigger(bool value);

  protected:
    void OnStarted() override;

  private:
    void Offer(bool on, bool triggerOnly);
};
