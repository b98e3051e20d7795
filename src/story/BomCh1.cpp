/*
 * A bomb with coloured wires, whose screen names the colour to cut next. Init arms it and OnUpdate
 * changes the colour at intervals and counts down. A wire passes its cut on to the bomb, which
 * explodes at a wrong colour and is defused after kabelDipotongRequired right ones.
 */
#include "story/BomCh1.h"

#include <fmt/core.h>

#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/ui/Text.h"
#include "story/FreeFloor.h"

DESCRIBE(BomCh1) {
    FIELDS(kabelList, screenText, screenChangeColorDur, kabelDipotongRequired, explodeDurationMobile, ticksAtOnce, explodeTimerText,
           particleParent, explosionSFX, OnDefused, OnMeledak);
    OPERATIONS(Init, PotongKabel, Meledak);
}
DESCRIBE(KabelBomCh1) {
    FIELDS(bomScript, warnaKabel, kabelUtuh, kabelDipotong, collKabel);
    OPERATIONS(KeepColor, PotongKabel, SetKabel, Reset);
}

static constexpr size_t kColors = 4;
static constexpr size_t kFairCuts = 3;  // until then it never names a wire that is cut
// Indexed by BomCh1KabelWarna, so the order must follow that enum.
static const Color kPaints[kColors] = {{1, 0, 0, 1}, {0, 1, 0, 1}, {0.35f, 0.62f, 1, 1}, {1, 0.92156863f, 0.015686275f, 1}};
static const Color kDone{0, 1, 0, 1};

void BomCh1::OnCreated() { SetWiresCuttable(IsArmed()); }

/// With room for somebody who cuts its wires.
void BomCh1::OnEnabled() { TakeFreeFloor(this, Ref(object()), {{-0.5f, 0, -0.25f}, {0.5f, 0.6f, 1.1f}}); }

void BomCh1::Init() {
    changeColorTimer = 0;
    isInit = true;
    isMeledak = isDefused = false;
    cutColors.clear();
    for (const Ref<KabelBomCh1>& wire : kabelList) wire->Reset();
    SetWiresCuttable(true);
    ChangeColor();
    // A duration of zero or less sets no countdown.
    if (explodeDurationMobile <= 0) return;
    explodeTimer = explodeDurationMobile;
    ShowTime();
}

void BomCh1::Disarm() {
    isInit = false;
    hurry.Release();
    SetWiresCuttable(false);
}

void BomCh1::SetWiresCuttable(bool on) {
    for (const Ref<KabelBomCh1>& wire : kabelList) wire->collKabel->SetEnabled(on);
}

void BomCh1::ChangeColor() {
    BomCh1KabelWarna before = currWarna;
    bool isFair = cutColors.size() < kFairCuts;
    do {
        // Draws again while fewer than three wires are cut and the colour is the one just shown or
        // already cut. With two cut and a third on the screen, the fourth is still left, so the
        // loop can end. After three cuts any colour may come, even a cut one.
        currWarna = BomCh1KabelWarna(Random::Range(0, int(kColors)));
    } while (isFair && (currWarna == before || std::ranges::find(cutColors, currWarna) != cutColors.end()));
    Show("ch1-bom-warna-kabel-" + std::string(EnumName(currWarna)), kPaints[size_t(currWarna)]);
}

void BomCh1::Show(const std::string& text, Color color) {
    if (!screenText) return;
    screenText->SetStringID(TextKey(text));
    screenText->SetColor(color);
}

void BomCh1::ShowTime() {
    if (explodeTimerText) explodeTimerText->SetText(fmt::format("{:.2f}", std::max(explodeTimer, 0.f)));
}

void BomCh1::OnUpdate() {
    if (!IsArmed()) return;
    changeColorTimer += Time::Delta();
    if (changeColorTimer >= screenChangeColorDur) {
        changeColorTimer = 0;
        ChangeColor();
    }
    if (!IsTicking()) return;
    if (!hurry) hurry = PlayerHold(this, kDuty);
    explodeTimer -= Time::Delta();
    ShowTime();
    if (explodeTimer <= 0) Meledak();
}

void BomCh1::KeepColor() {
    constexpr float kCut = 0.4f;  // seconds, a little more than scissors take
    // Keeps the named colour from changing while the scissors close. With 3 seconds per colour, a
    // timer at 2.9 goes back to 2.6, while one at 1 stays.
    changeColorTimer = std::min(changeColorTimer, screenChangeColorDur - kCut);
}

void BomCh1::PotongKabel(BomCh1KabelWarna warna) {
    if (warna != currWarna) return Meledak();
    // The next colour gets its full time.
    changeColorTimer = 0;
    cutColors.push_back(warna);
    // With 3 required, the first two right cuts only bring a new colour, and the third defuses the
    // bomb.
    if (int(cutColors.size()) < kabelDipotongRequired) return ChangeColor();
    isDefused = true;
    hurry.Release();
    SetWiresCuttable(false);
    Show("ch1-bom-defused", kDone);
    OnDefused();
}

void BomCh1::Meledak() {
    isMeledak = true;
    hurry.Release();
    Show("ch1-bom-meledak", kDone);
    if (particleParent) {
        for (const Ref<ParticleEmitter>& particles : particleParent->GetAllInChildren<ParticleEmitter>(true)) particles->Play();
    }
    if (!explosionSFX.empty()) AudioManager::Instance()->PlaySFX(explosionSFX);
    OnMeledak();
}

void KabelBomCh1::KeepColor() { bomScript->KeepColor(); }

void KabelBomCh1::PotongKabel() {
    bomScript->PotongKabel(warnaKabel);
    SetKabel(true);
    // A cut wire can't be cut again until SetWiresCuttable turns its collider back on, as Init
    // does.
    collKabel->SetEnabled(false);
}

void KabelBomCh1::SetKabel(bool dipotong) {
    kabelUtuh->SetActive(!dipotong);
    kabelDipotong->SetActive(dipotong);
}
