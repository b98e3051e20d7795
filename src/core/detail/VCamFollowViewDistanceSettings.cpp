/*
 * Sets the far clip distance of the camera on its object from the saved view distance. This
 * happens on enabling and again at each change that the settings screen announces, until disabling
 * removes the subscription.
 */
#include "core/detail/VCamFollowViewDistanceSettings.h"

#include "engine/animation/VirtualCamera.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(VCamFollowViewDistanceSettings) {
    OPERATIONS(UpdateFarClipPlane);
}

// Null without a screens manager, so callers test the result before using it.
static Ref<SettingsScript> Settings() {
    return GameUIScreensManager::HasInstance() ? GameUIScreensManager::Instance()->settingsScreen : nullptr;
}

void VCamFollowViewDistanceSettings::OnEnabled() {
    UpdateFarClipPlane();
    if (auto settings = Settings()) {
        settings->OnViewDistanceChanged.Add(this, &VCamFollowViewDistanceSettings::UpdateFarClipPlane);
    }
}

void VCamFollowViewDistanceSettings::OnDisabled() {
    if (auto settings = Settings()) {
        settings->OnViewDistanceChanged.Remove(this, &VCamFollowViewDistanceSettings::UpdateFarClipPlane);
    }
}

// The camera keeps its present distance when it or the settings screen is absent, or when FarClip
// has no value for the saved choice.
void VCamFollowViewDistanceSettings::UpdateFarClipPlane() {
    Ref<VirtualCamera> camera = Get<VirtualCamera>();
    Ref<SettingsScript> settings = Settings();
    if (!camera || !settings) return;
    if (auto distance = settings->FarClip(OfflineDataManager::Instance()->viewDistance)) camera->farClip = *distance;
}
