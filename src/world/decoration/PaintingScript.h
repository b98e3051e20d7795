#pragma once

#include "interaction/IItemProperties.h"
#include "world/decoration/PaintingPictureManager.h"

namespace engine {
class Image;
class ModelRenderer;
class Texture;
}  // namespace engine

/// A framed picture of a collection. Which one it is goes with it wherever it is carried.
class PaintingScript : public Component, public IItemProperties {
    COMPONENT(PaintingScript, Component);

  public:
    PaintingTypeEnum paintingType = PaintingTypeEnum::Basic;
    int paintingIdx = 0;
    Ref<Image> imageSprite;

    std::string GetItemProperties() const override { return std::to_string(paintingIdx); }
    /// What is no number of the collection counts as 0.
    void SetItemProperties(const std::string& itemProperties) override;
    void SetPaintingSprite();
    void CheckForPaintingProperties();
    void ReleaseAddressable();

  protected:
    void OnStarted() override { CheckForPaintingProperties(); }
    void OnDestroyed() override { ReleaseAddressable(); }

  private:
    std::string sprite;  ///< the picture's name
    std::shared_ptr<Sprite> cachedSprite;
    bool isLoading = false;
    bool _isListenerSubscribed = false;
};

/// A picture that has its own night.
class PaintingDayNightScript : public Component {
    COMPONENT(PaintingDayNightScript, Component);

  public:
    Asset<Texture> dayTexture, nightTexture;
    Ref<ModelRenderer> mesh;
    int matIdx = 0;

    void Init();
    void SetTexture();

  protected:
    void OnStarted() override;
};
