// The screen of photo mode: shutter, crouch, close. It is opened from the tablet and goes back there.
#pragma once

#include "engine/World.h"
#include "engine/render/Palette.h"
#include "ui/IUIScreen.h"

namespace engine {
class Image;
}
class AnimationOpenClose;
class PhotoModeScript;
using namespace engine;

class PhotoModeUI : public Component, public IUIScreen {
    COMPONENT(PhotoModeUI, Component);

  public:
    std::vector<Ref<AnimationOpenClose>> anims;  ///< closed when the first one is
    Ref<Object> uiElements;                      ///< all buttons
    Ref<PhotoModeScript> photoModeScript;
    Ref<Image> flashImg;
    Ref<AnimationOpenClose> flashAnim;
    Paint activeBtnColor{1, 0.8f, 0.2f, 1};
    Ref<Image> crouchBtnIcon;

    void OpenMenu() override;
    void CloseMenu() override;
    unsigned Holds() const override { return kWalk | kLook | kAct | kHud; }  // the mouse turns the camera
    virtual void CloseUI();                      ///< the close button
    void SetUIElements(bool isActive);
    void OnClickCapture();
    void OnClickCrouchBtn();
    void SetCrouched(bool crouched);

  protected:
    void OnUpdate() override;

  private:
    void PlayFlashAnim(std::function<void()> onComplete);
};
