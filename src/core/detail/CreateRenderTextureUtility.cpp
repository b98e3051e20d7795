/*
 * Sets up a small camera that draws a model into a texture, which a RawImage then shows.
 * CreateModel loads and copies a template, and SetSceneObject places the copy, puts it on the
 * camera's layer and switches off what would make it act by itself. The texture is connected
 * separately by CreateRenderTexture and let go by DisposeRenderTexture.
 */
#include "core/detail/CreateRenderTextureUtility.h"

#include "engine/physics/Layers.h"
#include "engine/audio/AudioSource.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(CreateRenderTextureUtility) {
    FIELDS(camera, modelTransform);
    OPERATIONS(DisposeRenderTexture, SetPosition);
}

void CreateRenderTextureUtility::CreateRenderTexture(const Ref<RawImage>& rawImage) {
    constexpr int kSize = 512;  // pixels
    std::shared_ptr<Texture> texture = Texture::CreateTarget(kSize, kSize);
    camera->SetTarget(texture);
    rawImage->SetTexture(texture);
}

void CreateRenderTextureUtility::DisposeRenderTexture() {
    // Called on destruction as well, when the camera may be unset or already gone.
    if (camera) camera->SetTarget(nullptr);
}

void CreateRenderTextureUtility::CreateModel(const std::string& templateKey, std::function<void(Ref<Object>)> OnFinish) {
    // Never called back when this is gone by then.
    Assets::LoadLater<Template>(templateKey, this, [this, OnFinish](std::shared_ptr<Template> loaded) {
        // A failed load ends here, and OnFinish is not called.
        if (!loaded) return;
        Ref<Object> model = TheWorld().Copy(Asset<Template>(loaded));
        // Before the callback, which thus gets a model already in place.
        SetSceneObject(model);
        if (OnFinish) OnFinish(model);
    });
}

static void PutOnLayer(Object& object, int layer) {
    // Objects with these two names keep their layer, but their children are still visited and
    // changed.
    if (object.name != "Canvas Customer" && object.name != "Parent") object.SetLayer(layer);
    for (Object* child : object.Children()) PutOnLayer(*child, layer);
}

void CreateRenderTextureUtility::SetSceneObject(const Ref<Object>& model) {
    model->SetParent(modelTransform, false);
    model->SetLocalPosition(Vec3(0));
    const int layer = Layers::Number("UICamera");
    PutOnLayer(*model, layer);
    // Once more for the root, which PutOnLayer passes over if it bears one of the excepted names.
    model->SetLayer(layer);
    // From here on, each part is switched off only if the model has it, so plain models work too.
    if (auto customer = model->Get<CustomerScript>()) customer->SetEnabled(false);
    if (auto agent = model->Get<NavAgent>()) agent->SetEnabled(false);
    if (auto source = model->Get<AudioSource>()) source->SetEnabled(false);
    // The body stays, but without gravity the model doesn't drop out of the picture.
    if (auto body = model->Get<RigidBody>()) body->SetUseGravity(false);
}

void CreateRenderTextureUtility::SetPosition(Vec3 position) {
    object()->SetPosition(position);
}
