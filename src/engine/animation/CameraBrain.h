// Sits on a real camera and moves it to the scene camera whose turn it is.
#pragma once

#include <map>
#include <string>

#include "engine/Asset.h"
#include "engine/Component.h"
#include "engine/Tween.h"
#include "engine/animation/VirtualCamera.h"

namespace engine {

struct CameraBlend {
    RECORD(CameraBlend);
    float seconds = 0;  ///< 0 is a hard cut
    Easing easing = Easing::InOutSine;
};

/// Blends by the name that a camera's object has when it is activated.
class CameraBlends : public DataAsset {
    DATA_ASSET(CameraBlends, DataAsset);

  public:
    std::map<std::string, CameraBlend> blends;
};

class CameraBrain : public Component {
    COMPONENT(CameraBrain, Component);

  public:
    Asset<CameraBlends> blends;
    CameraBlend defaultBlend{0.25f};  ///< for cameras whose name has none, and so for most ways back
    bool realTime = true;             ///< blends while the game is paused
    Event<> onCameraChanged;

    Ref<VirtualCamera> Current() const { return current_; }
    bool IsBlending() const { return blendShare_ < 1; }
    /// The next change of camera takes this long, whatever the names say.
    void BlendNextIn(float seconds) { nextBlend_ = seconds; }

    /// Shakes every camera near a point: `strength` in metres, fading to nothing at `radius` and with time.
    static void Shake(Vec3 point, float strength, float radius = 20, float seconds = 0.5f);

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class CameraSystem;
    struct View {
        Vec3 position{0};
        Quat rotation{1, 0, 0, 0};
        float fieldOfView = 60, nearClip = 0.05f, farClip = 300;
    };
    void Choose();
    void Apply(float seconds);
    View Look(const VirtualCamera& camera) const;

    Ref<VirtualCamera> current_;
    View from_, shown_;
    CameraBlend blend_;
    float blendShare_ = 1;
    float nextBlend_ = -1;
    bool fresh_ = true;
};

}  // namespace engine
