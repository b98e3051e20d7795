/*
 * Pauses the music, shows the video if there is one, and calls watched only when it was completed.
 * A missing video goes through done(false), so the music resumes and the player is told.
 */
#include "minigames/casino/CasinoVideo.h"

#include "core/sound/AudioManager.h"
#include "platform/RewardedVideo.h"
#include "ui/PopupTextManager.h"

void WatchCasinoVideo(std::function<void()> watched) {
    AudioManager::Instance()->PauseBGM();
    auto done = [watched = std::move(watched)](bool completed) {
        AudioManager::Instance()->ResumeBGM();
        if (completed) return watched();
        PopupTextManager::Instance()->topPopup->AddNotify("ad-fail");
    };
    RewardedVideo& video = RewardedVideo::Get();
    video.IsAvailable() ? video.Show(done) : done(false);
}
