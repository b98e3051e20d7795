// What the player sees: an eye on an object, looking along its forward axis.
#pragma once

#include <memory>

#include "engine/Component.h"
#include "engine/physics/Layers.h"
#include "engine/Space.h"
#include "engine/render/Palette.h"

namespace engine {

class Texture;

class Camera : public Component {
    COMPONENT(Camera, Component);

  public:
    CLASS_ENUM(Clear, Sky, Color, Depth, Nothing);  ///< Depth keeps the picture: for a second camera on top

    float fieldOfView = 60;      ///< degrees from the lower to the upper edge
    bool orthographic = false;
    float orthographicSize = 5;  ///< metres from the middle to the upper edge
    float nearClip = 0.05f;
    float farClip = 250;
    LayerMask sees = LayerMask::All();
    int order = 0;               ///< higher ones draw later, on top
    Clear clear = Clear::Sky;
    Paint clearColor{0.1f, 0.1f, 0.12f};
    Vec4 viewport{0, 0, 1, 1};   ///< left, bottom, width, height as shares of the picture
    float shadows = 1;           ///< 0 leaves them away, for small pictures
    bool ownLight = false;       ///< a clear noon from behind the camera, whatever the hour: for pictures of things
    /// Draws into this in place of the screen; null goes back to it.
    void SetTarget(std::shared_ptr<Texture> target) { target_ = std::move(target); }
    const std::shared_ptr<Texture>& Target() const { return target_; }
    /// Draws once, now, into its target, even when the camera is disabled. Nothing without a display.
    void Render();

    /// The running camera with the tag "MainCamera", else the one with the highest order that draws to the screen.
    static Ref<Camera> Main();

    // --- points on the screen are pixels from its lower left corner, like those of the pointer
    Ray ScreenToRay(Vec2 point) const;
    /// x and y on the screen, z the distance in front of the camera: below 0 it is behind.
    Vec3 WorldToScreen(Vec3 point) const;
    Vec3 ScreenToWorld(Vec2 point, float distance) const;

    Mat4 View() const;        ///< world to eye
    Mat4 Projection() const;  ///< eye to clip space
    float Aspect() const;     ///< of its part of the picture
    Vec2 PictureSize() const; ///< pixels of the target or the screen; 1280 x 720 without a display

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    std::shared_ptr<Texture> target_;
};

}  // namespace engine
