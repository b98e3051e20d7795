// How the street rates the venue, and whom a better name brings. A program of the operator's screen.
#pragma once

#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class UITextLanguage;
struct CustomerIDAndPrefab;

/// A customer: known, or still to come.
class RatingCustomerCardUI : public Component {
    COMPONENT(RatingCustomerCardUI, Component);

  public:
    Ref<Object> unlockPanel, lockPanel;  ///< one of them shows
    Ref<Image> face;
    Ref<UITextLanguage> customerNameText;
    Ref<Text> levelText;
    std::vector<Ref<Image>> foodIcons;   ///< what they like to order

    void Set(const CustomerIDAndPrefab& customer, int requiredLevel);
    void RefreshUI();

  private:
    int requiredRatingLevel = 0;
};

class RatingAppsUI : public OpenClosePopUp {
    COMPONENT(RatingAppsUI, OpenClosePopUp);

  public:
    Asset<Template> starPrefab, ratingCustomerCardUI;
    Ref<Object> starContent, ratingCustomerCardContent;

    void OpenMenu() override;
    void CloseUI() override { CloseMenu(); }

  private:
    void Initialize();
    void SetStarRating();
};
