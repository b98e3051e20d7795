// A box that ticks. Its screen names a colour, and another one every few seconds; only a wire of the colour that is
// shown may be cut. The first right cut starts the clock.
//
//     bomb->Init();  // arms it, also again; before that, its wires can't be cut
#pragma once

#include <optional>

#include "engine/World.h"
#include "engine/audio/Sounds.h"
#include "player/PlayerHold.h"

namespace engine {
class ParticleEmitter;
class Text;
}  // namespace engine
class KabelBomCh1;
class UITextLanguage;
using namespace engine;

ENUM(BomCh1KabelWarna, Red = 0, Green = 1, Blue = 2, Yellow = 3);

class BomCh1 : public Component {
    COMPONENT(BomCh1, Component);

  public:
    static constexpr const char* kAdvice = "dead-advice-bang-box";  ///< for whom it knocks out

    // --- settings
    std::vector<Ref<KabelBomCh1>> kabelList;
    Ref<UITextLanguage> screenText;
    float screenChangeColorDur = 3;   ///< seconds that a colour shows
    int kabelDipotongRequired = 4;    ///< right cuts that defuse it
    float explodeDurationMobile = 0;  ///< seconds from the first right cut; 0: no limit
    bool ticksAtOnce = false;         ///< from the moment it is armed, in place of the first right cut
    Ref<Text> explodeTimerText;
    Ref<Object> particleParent;
    SoundName explosionSFX;
    Event<> OnDefused, OnMeledak;     ///< OnMeledak: it exploded

    void Init();
    void Disarm();  ///< it stays as it is, and nothing can happen any more
    void KeepColor();  ///< scissors are closing: what the player saw then counts
    void PotongKabel(BomCh1KabelWarna warna);
    void Meledak();
    BomCh1KabelWarna CurrentColor() const { return currWarna; }
    bool IsArmed() const { return isInit && !isMeledak && !isDefused; }
    bool IsDefused() const { return isDefused; }

  protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;

  private:
    bool IsTicking() const { return IsArmed() && explodeTimer > 0 && (ticksAtOnce || !cutColors.empty()); }
    void SetWiresCuttable(bool on);
    void ChangeColor();
    void ShowTime();
    void Show(const std::string& text, Color color);

    float changeColorTimer = 0, explodeTimer = 0;  ///< seconds since the last change; seconds left
    PlayerHold hurry;                              ///< while it ticks
    bool isInit = false, isMeledak = false, isDefused = false;
    std::vector<BomCh1KabelWarna> cutColors;       ///< of the right cuts
    BomCh1KabelWarna currWarna = BomCh1KabelWarna::Red;
};

/// A wire. What the scissors work on calls PotongKabel.
class KabelBomCh1 : public Component {
    COMPONENT(KabelBomCh1, Component);

  public:
    Ref<BomCh1> bomScript;
    BomCh1KabelWarna warnaKabel = BomCh1KabelWarna::Red;
    Ref<Object> kabelUtuh, kabelDipotong;  ///< whole, and cut
    Ref<Collider> collKabel;

    void KeepColor();
    void PotongKabel();
    void SetKabel(bool dipotong);
    void Reset() { SetKabel(false); }
};
