/*
 * Declares a card that is itself a button: a click leads to Pick, and OnClick fires once the card
 * has been turned.
 */
#pragma once

#include "engine/ui/Button.h"
#include "minigames/casino/casiyes/CasiyesSettings.h"

namespace engine {
class Image;
}
class CasiyesMiniGame;
using namespace engine;

/// A card of the pick, face down until it is chosen.
class CasiyesCardObject : public Button {
    COMPONENT(CasiyesCardObject, Button);

  public:
    Ref<Image> image;
    Asset<Sprite> back;
    Event<Ref<CasiyesCardObject>> OnClick;  ///< it lies face up now

    // Needed before the first click, since Pick asks this game for leave; the other overload keeps
    // the game and changes only the card.
    void SetCardDatas(const Ref<CasiyesMiniGame>& game, const CasiyesCardSO& card);
    void SetCardDatas(const CasiyesCardSO& card);
    float Multiplier() const { return multiplier; }
    const std::string& AudioName() const { return audioName; }
    int Id() const { return id; }
    void SetActive(bool shows) { object()->SetActive(shows); }
    void Pick();

  protected:
    void OnCreated() override;

  private:
    void DrawKind();
    void Flip();

    Ref<CasiyesMiniGame> manager;
    Asset<Sprite> face;
    std::string audioName;
    int id = 0;
    float multiplier = 0;
};
