// How the street rates the venue, and whom a better name brings. A program of the operator's screen.
#pragma once

#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class RawImage;
class ScrollView;
class Text;
}  // namespace engine
class CreateRenderTextureUtility;
class UITextLanguage;
struct CustomerIDAndPrefab;

/// A customer: known, or still to come.
class RatingCustomerCardUI : public Component {
    COMPONENT(RatingCustomerCardUI, Component);

  public:
    Ref<Object> unlockPanel, lockPanel;  ///< one of them shows
    Ref<Image> face;                     ///< until they are there themselves
    Ref<RawImage> modelCustomerRenderer;
    Ref<UITextLanguage> customerNameText;
    Ref<Text> levelText;
    std::vector<Ref<Image>> foodIcons;   ///< what they like to order

    void Set(const CustomerIDAndPrefab& customer, int requiredLevel);
    void RefreshUI();
    bool IsKnown() const;
    bool IsAlive() const { return bool(stand); }

    /// Has the customer stand before a camera of their own, and wave.
    void ShowModel(const Asset<Template>& standTemplate, Vec3 place);
    void Demodel();
    /// Draws them anew in this frame, or leaves the picture as it is.
    void SetDrawn(bool isDrawn);

  private:
    void ModelArrived(const Ref<Object>& model);
    void ShowLive(bool isLive);

    int requiredRatingLevel = 0;
    std::string customerPath;
    Ref<CreateRenderTextureUtility> stand;
    bool hasArrived = false;  ///< the customer stands there
};

class RatingAppsUI : public OpenClosePopUp {
    COMPONENT(RatingAppsUI, OpenClosePopUp);

  public:
    Asset<Template> starPrefab, ratingCustomerCardUI;
    Asset<Template> createRenderTextureUtility;     ///< a camera, and a place for a customer
    float distanceBetweenRenderTextureObj = -2;     ///< metres from one to the next
    Ref<Object> starContent, ratingCustomerCardContent;
    Ref<ScrollView> cardList;                       ///< only who can be seen in it is there

    void OpenMenu() override;
    void CloseUI() override { CloseMenu(); }

  protected:
    void OnUpdate() override;
    void OnDisabled() override;

  private:
    void Initialize();
    void SetStarRating();
    bool IsInView(const RatingCustomerCardUI& card) const;

    std::vector<Ref<RatingCustomerCardUI>> cards;
    int frame = 0;
};
