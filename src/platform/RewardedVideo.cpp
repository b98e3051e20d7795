#include "platform/RewardedVideo.h"

#include "engine/World.h"
#include "platform/RewardedVideoPanel.h"

namespace engine {

namespace {

const char* const kPanel = "platform/rewarded-video";

class LocalRewardedVideo : public RewardedVideo {
    bool IsAvailable() const override { return AssetKind<Template>::Exists(kPanel); }

    void Show(std::function<void(bool)> done) override {
        // One that is showing gives way without a word: its caller has been forgotten by now.
        World& world = World::Current();
        if (panel_) panel_->object()->Destroy();
        Ref<Object> object = world.Copy(Asset<Template>(kPanel));
        world.KeepAcrossScenes(object);
        panel_ = object->Get<RewardedVideoPanel>();
        panel_->onEnd = std::move(done);
    }

    Ref<RewardedVideoPanel> panel_;
};

}  // namespace

std::unique_ptr<RewardedVideo> RewardedVideo::MakeLocal() { return std::make_unique<LocalRewardedVideo>(); }

}  // namespace engine
