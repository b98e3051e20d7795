#pragma once

#include "engine/ui/Button.h"
#include "minigames/casino/matching/MatchCardSettingSO.h"

namespace engine {
class Image;
}
class MatchingCardMiniGame;
using namespace engine;

/// A card of the memory game.
class MatchCardObject : public Button {
    COMPONENT(MatchCardObject, Button);

  public:
    CLASS_ENUM(CardState, Front = 0, Back = 1);  ///< the side that shows, or is being turned to

    Ref<Image> frontFace, backFace;
    float delayFlip = 0.1f, delayBackFlip = 0.01f;  ///< seconds for half a turn, to the front and back
    Event<Ref<MatchCardObject>> OnClick;            ///< its front shows now

    CardState state = CardState::Back;
    bool clicked = false;          ///< turned by the player and not yet back
    bool handleFallError = false;  ///< its turn is being watched
    bool matched = false;

    void SetCardDatas(const Ref<MatchingCardMiniGame>& game, const MatchCardSO& card);
    int Index() const { return index; }
    void SetActive(bool shows) { object()->SetActive(shows); }
    void Turn();             ///< a click
    void OnBackFlip();
    void TransparentCard();  ///< found
    void CheckState();       ///< ends a turn that got stuck

  protected:
    void OnCreated() override;

  private:
    void SwitchFaces();
    void Settle();           ///< the turn is over

    int index = 0;
    Ref<MatchingCardMiniGame> manager;
};
