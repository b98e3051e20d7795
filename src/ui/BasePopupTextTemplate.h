// How texts of one kind come, stay and go. PopupTextManager hands it one text after another.
//
// AnimateIn shows it and holds it for DurationHold; then InvokeOnAnimationHoldComplete is asked. True: it goes, and
// raises onAnimateComplete once it is gone. False: the same text came again, and its time was begun anew.
#pragma once

#include "engine/World.h"
#include "engine/ui/Image.h"
#include "ui/PopupTextData.h"

class UITextLanguage;
using namespace engine;

class BasePopupTextTemplate : public Component {
    COMPONENT(BasePopupTextTemplate, Component);

  public:
    Ref<UITextLanguage> popupText;
    Ref<Image> popupIcon, popupBackground;
    Paint defaultTextColor;
    Asset<Sprite> defaultBackgroundSprite;
    float defaultDurationHold = 2;            ///< seconds
    std::string defaultSFXPopup;
    bool isAbleToChangeOnHold = true;         ///< a text that comes again while it shows extends it
    float durationSameTextMultiplier = 0.5f;  ///< of the hold, for such a text

    Event<Ref<BasePopupTextTemplate>> onAnimateComplete;
    using HoldCompleteQuestion = std::function<bool(Ref<BasePopupTextTemplate>)>;

    virtual void SetData(const PopupTextData& data);
    void AddOnAnimationHoldComplete(HoldCompleteQuestion question) { questions.push_back(std::move(question)); }
    void RemoveAllOnAnimationHoldComplete() { questions.clear(); }
    /// False as soon as one of them says so.
    bool InvokeOnAnimationHoldComplete();

    bool IsPopupStillAnimating() const { return isAnimating; }
    const PopupTextData& CurrData() const { return _currData; }
    float DurationHold() const { return _durationHoldUsed; }

  protected:
    virtual void AnimateIn() {}
    virtual void AnimateHold() {}
    bool isAnimating = false;  ///< from AnimateIn until it is gone

  private:
    std::vector<HoldCompleteQuestion> questions;
    PopupTextData _currData;
    float _durationHoldUsed = 0;
};
