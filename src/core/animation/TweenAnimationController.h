// Plays animation presets on objects.
#pragma once

#include "core/animation/TweenAnimationData.h"
#include "engine/World.h"

using namespace engine;

class TweenAnimationController {
  public:
    /// cancelObj: everything that runs on the object ends first.
    static void Animate(const Ref<Object>& obj, const TweenAnimationData& tweenData, bool cancelObj = false,
                        bool cancelCallOnComplete = false);
    /// The callbacks end with the object, and with its tweens when those are cancelled.
    static void AnimateWithEvents(const Ref<Object>& obj, const TweenAnimationData& tweenData,
                                  std::function<void()> OnInitialize, std::function<void()> OnStartAnimating,
                                  std::function<void()> OnDoneAnimating);
    /// The value that the preset leads to.
    static Vec3 ValueTo(const Ref<Object>& obj, const TweenAnimationData& tweenData);
    /// The object's present value; then, with isChangeObjectValue and a Custom start, moves it to ValueFrom.
    static Vec3 ChangeObjValueFrom(const Ref<Object>& obj, const TweenAnimationData& tweenData, bool isChangeObjectValue);
};
