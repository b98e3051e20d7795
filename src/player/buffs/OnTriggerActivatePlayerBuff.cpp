/*
 * Lets things in the world start a buff on the player through PlayerBuffManager, which picks the
 * buff by type. The plain trigger does so at once, the second behind a fade of the screen, and the
 * third while water runs and the player is held. The latter two first check whether they may be
 * used, and answer a refusal with a popup and nothing else.
 */
#include "player/buffs/OnTriggerActivatePlayerBuff.h"

#include "core/sound/AudioManager.h"
#include "engine/render/ParticleEmitter.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/buffs/PlayerBuffManager.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(OnTriggerActivatePlayerBuff) {
    FIELDS(buffToActivate, sfxAudioID);
}
DESCRIBE(OnTriggerBuffToilet) {
    FIELDS(buffDuration, fadeToBlackDur, rumahScenes);
}
DESCRIBE(OnTriggerBuffWastafel) {
    FIELDS(buffDuration, waterParticle, rumahScenes);
}

namespace {

void Activate(PlayerBuffTypeEnum type, float duration) {
    PlayerScript::Instance()->playerBuffManager->ActivateBuff(type, duration);
}

bool IsIn(const std::vector<std::string>& scenes) {
    return std::ranges::find(scenes, TheWorld().ActiveScene().name) != scenes.end();
}

void Refuse(const char* reason) {
    PopupTextManager::Instance()->topPopup->AddNotify(reason);
}

}  // namespace

void OnTriggerActivatePlayerBuff::Execute() {
    TriggerEventBaseClass::Execute();
    // Anything not above 0 makes the buff take its own defaultDuration.
    Activate(buffToActivate, -1);
    PlaySound();
}

void OnTriggerActivatePlayerBuff::PlaySound() const {
    if (!sfxAudioID.empty()) AudioManager::Instance()->PlaySFXAtPoint(sfxAudioID, object()->Position());
}

void OnTriggerBuffToilet::Execute() {
    // An empty list matches no scene, so here it refuses everywhere; OnTriggerBuffWastafel tests
    // for empty first and then allows everywhere.
    if (!IsIn(rumahScenes)) return Refuse("cant-interact-here");
    FadeTransitionData fade;
    fade.holds = kWalk | kLook | kAct;
    fade.fadeInDur = fade.fadeOutDur = fadeToBlackDur;
    // The buff and its sound wait until the fade in is done, by which time Execute has long
    // returned; hence the Ref instead of a bare this.
    fade.onFadeInDone = [self = Ref<OnTriggerBuffToilet>(this)] {
        Activate(self->buffToActivate, self->buffDuration);
        self->PlaySound();
    };
    UIUtilityManager::Instance()->FadeTransition(fade);
}

void OnTriggerBuffWastafel::OnStarted() {
    OnTriggerActivatePlayerBuff::OnStarted();
    if (!waterParticle) return;
    waterParticle->SetActive(false);
    particles = waterParticle->GetAllInChildren<ParticleEmitter>(true);
}

void OnTriggerBuffWastafel::Execute() {
    if (PlayerScript::Instance()->pickupScript->GetCurrHeldItem()) return Refuse("wastafel-cant-interact-holding-object");
    if (!rumahScenes.empty() && !IsIn(rumahScenes)) return Refuse("cant-interact-here");
    // Assigned to a field because the hold must outlast this call; the delayed call below ends it
    // after 3 seconds.
    washing = PlayerHold(this, kWalk | kLook | kAct | kHud);
    PlaySound();
    if (waterParticle) waterParticle->SetActive(true);
    for (const Ref<ParticleEmitter>& water : particles) {
        water->SetEmission(true);
        water->Play();
    }
    Activate(buffToActivate, buffDuration);
    Tween::Later(object(), 3, [this] {
        washing.Release();
        // Only the emission stops. The water object stays active, and the next use turns emission
        // on again.
        for (const Ref<ParticleEmitter>& water : particles) water->SetEmission(false);
    });
}
