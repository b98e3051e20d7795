// Shows a model on the screen through a small camera of its own: a customer's face on a card.
#pragma once

#include "engine/World.h"

namespace engine {
class Camera;
class RawImage;
}  // namespace engine
using namespace engine;

class CreateRenderTextureUtility : public Component {
    COMPONENT(CreateRenderTextureUtility, Component);

  public:
    Ref<Camera> camera;
    Ref<Object> modelTransform;  ///< the model stands here

    /// Replaces the picture held so far.
    void CreateRenderTexture(const Ref<RawImage>& rawImage);
    void DisposeRenderTexture();
    /// Loads the model later. Should this be gone by then, nothing is left behind.
    void CreateModel(const std::string& templateKey, std::function<void(Ref<Object>)> OnFinish);
    void SetSceneObject(const Ref<Object>& model);
    /// Views stand apart, so that none sees another's model.
    void SetPosition(Vec3 position);

  protected:
    void OnDestroyed() override { DisposeRenderTexture(); }
};
