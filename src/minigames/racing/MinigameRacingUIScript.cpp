/*
 * Draws what the rider sees of a race: clock, medals, big messages and an arrow to the next gate.
 * InitRace sets it up for a track, whose update then feeds it frame by frame. Count and Announce
 * share one text, and Pop shows it and hides it again after a while.
 */
#include "minigames/racing/MinigameRacingUIScript.h"

#include "core/language/UITextLanguage.h"
#include "engine/Tween.h"
#include "engine/render/Camera.h"
#include "engine/ui/Text.h"
#include "minigames/racing/MinigameRacingScript.h"

DESCRIBE(MinigameRacingUIScript) { FIELDS(timerPanel, timerText, countdownText, medalPanels, medalTimes, arrow); }

// Fractions are cut off, so 75.9 seconds reads 01:15.
static std::string Clock(float time) { return fmt::format("{:02}:{:02}", int(time) / 60, int(time) % 60); }

void MinigameRacingUIScript::InitRace(const std::vector<MinigameRacingRewardClass>& medals) {
    object()->SetActive(true);
    timerPanel->SetActive(false);
    countdownText->object()->SetActive(false);
    SetTimerText(0);
    for (size_t i = 0; i < medalTimes.size() && i < medals.size(); ++i) medalTimes[i]->text = Clock(medals[i].timeLimitMobile);
    SetSizeScorePanel(0);
}

void MinigameRacingUIScript::PointTo(const Ref<Object>& gate) {
    Ref<Camera> eyes = gate ? Camera::Main() : nullptr;
    if (!eyes) return arrow->SetActive(false);
    const Vec3 seen = eyes->WorldToScreen(gate->Position());
    // Only the sides and the depth are tested, so a gate above or below the picture counts as in
    // it. A point behind the camera can still land within the width, hence the test of z.
    const bool isInPicture = seen.z > 0 && seen.x > 0 && seen.x < eyes->PictureSize().x;
    arrow->SetActive(!isInPicture);
    const Vec3 way = eyes->object()->ToLocal(gate->Position());
    // The angle is measured from straight ahead: a gate directly to the right gives 90 degrees and
    // turns the arrow by -90.
    arrow->SetLocalEulerAngles({0, 0, -glm::degrees(std::atan2(way.x, way.z))});
}

void MinigameRacingUIScript::SetTimerText(float time) { timerText->text = Clock(time); }

// Once three of three medals are lost, the index fits no panel and all are small.
void MinigameRacingUIScript::SetSizeScorePanel(int currPlacement) {
    for (int i = 0; i < int(medalPanels.size()); ++i) {
        Tween::Scale(medalPanels[size_t(i)], Vec3(i == currPlacement ? 1 : SCORE_PANEL_SMALL_MODIFIER), 0.25f);
    }
}

void MinigameRacingUIScript::Count(int seconds) {
    std::string text = std::to_string(seconds);
    // Called every frame of the countdown; without this the pop would start over each time and the
    // number never settle.
    if (countdownText->object()->IsActive() && countdownText->Label()->text == text) return;
    countdownText->SetText(text);
    Pop(1.5f);
}

void MinigameRacingUIScript::Announce(const char* textID, float seconds) {
    countdownText->SetStringID(textID);
    Pop(seconds);
}

void MinigameRacingUIScript::Pop(float seconds) {
    Ref<Object> text(countdownText->object());
    text->SetActive(true);
    text->SetLocalScale(Vec3(1.8f));
    Tween::Scale(text, Vec3(1), 0.25f).Ease(Easing::OutBack);
    // A number stays for 1.5 seconds but the next comes after one, so the old timer would hide the
    // new number halfway through.
    Tween::Cancel(hiding_);
    hiding_ = Tween::Later(text, seconds, [text] { text->SetActive(false); }).Id();
}
