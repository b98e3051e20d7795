/*
 * Draws the scene from above into a texture, one strip for each update, and hands it out once it
 * is whole. Take makes an empty target and sets the count back; OnUpdate waits, then calls
 * DrawStrip until the last strip is done. Until then Get still returns the former picture, so a
 * map on the screen has no half-drawn one. For the moment of each rendering Noon replaces the
 * light of the scene, and its destructor puts it back.
 */
#include "world/map/MapPicture.h"

#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Environment.h"
#include "engine/render/Light.h"
#include "engine/render/Texture.h"

DESCRIBE(MapPicture) {
    FIELDS(lowerLeft, upperRight, pixelsPerMetre, height, sunAngles, sees);
}

namespace {

/// Noon for as long as it lives: nothing of it is left in the next frame.
class Noon {
  public:
    explicit Noon(Vec3 sunAngles) {
        for (const Ref<Light>& light : TheWorld().FindAll<Light>()) {
            // Stored before the changes below, and with the local rotation, so that the destructor
            // restores it whatever the parent's pose is.
            lights_.push_back({light, light->color, light->intensity, light->object()->LocalRotation()});
            bool isSun = light->kind == Light::Kind::Directional;
            light->intensity = isSun ? 0.85f : 0;
            light->color = Color{1, 0.95f, 0.85f};
            if (isSun) light->object()->SetRotation(FromEuler(sunAngles));
        }
        air_ = Environment::Current();
        if (!air_) return;
        sky_ = air_->ambientSky, equator_ = air_->ambientEquator, ground_ = air_->ambientGround;
        nightShare_ = air_->nightShare, fog_ = air_->fog;
        const Environment clear;
        air_->ambientSky = clear.ambientSky, air_->ambientEquator = clear.ambientEquator;
        air_->ambientGround = clear.ambientGround;
        air_->nightShare = 0, air_->fog = false;
    }
    ~Noon() {
        for (const Lit& lit : lights_) {
            lit.light->color = lit.color, lit.light->intensity = lit.intensity;
            lit.light->object()->SetLocalRotation(lit.rotation);
        }
        if (!air_) return;
        air_->ambientSky = sky_, air_->ambientEquator = equator_, air_->ambientGround = ground_;
        air_->nightShare = nightShare_, air_->fog = fog_;
    }
    Noon(const Noon&) = delete;

  private:
    struct Lit {
        Ref<Light> light;
        Paint color;
        float intensity;
        Quat rotation;
    };
    std::vector<Lit> lights_;
    Ref<Environment> air_;
    Paint sky_, equator_, ground_;
    float nightShare_ = 0;
    bool fog_ = true;
};

}  // namespace

static constexpr int kStrips = 10;
static constexpr int kFramesBefore = 10;  ///< those in which a scene or a screen opens have enough to do

void MapPicture::Take() {
    if (!Display::Current()) return;
    next_ = Texture::CreateTarget(int(Size().x * pixelsPerMetre), int(Size().y * pixelsPerMetre));
    next_->shrinks = true;  // looks calm when it is shown small, too
    // Starting at -10, ten updates pass without drawing, and the next ten draw strips 0 to 9. A
    // call halfway through drops the unfinished picture and starts over.
    drawn_ = -kFramesBefore;
}

void MapPicture::OnUpdate() {
    if (!next_) return;
    if (drawn_++ < 0) return;
    DrawStrip(drawn_ - 1);
    // Emptying next_ is also what ends the drawing, as OnUpdate returns at once without it.
    if (drawn_ == kStrips) whole_ = std::exchange(next_, nullptr);
}

void MapPicture::DrawStrip(int index) {
    // For 200 by 200 metres from -100 a strip is 200 by 20, and the middles in z run from -90 to
    // 90. At 6 pixels a metre that is 1200 by 120 pixels, the same shape as the ground it shows,
    // so nothing is stretched.
    const Vec2 size(Size().x, Size().y / kStrips), middle = lowerLeft + size * Vec2(0.5f, float(index) + 0.5f);
    Ref<Camera> camera = object()->GetOrAdd<Camera>();
    camera->SetEnabled(false);  // it draws only when told to
    camera->orthographic = true;
    camera->orthographicSize = size.y / 2;
    camera->viewport = {0, float(index) / kStrips, 1, 1.f / kStrips};
    camera->farClip = height * 2;
    camera->sees = sees;
    camera->clear = Camera::Clear::Color;
    camera->shadows = 0;
    object()->SetPose({middle.x, height, middle.y}, LookRotation(-kUp, kForward));
    camera->SetTarget(next_);
    {
        // The braces end its life right after the rendering, before the rest of the frame can see
        // the changed light.
        Noon noon(sunAngles);
        camera->Render();
    }
    camera->SetTarget(nullptr);
}
