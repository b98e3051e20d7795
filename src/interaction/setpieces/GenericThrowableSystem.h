#pragma once

#include "core/language/TextKey.h"
#include "engine/World.h"

using namespace engine;

struct GenericThrowableRequiredItem {
    RECORD(GenericThrowableRequiredItem);
    std::string requiredItem;  ///< id
    int requiredAmount = 1;
    int thrownAmount = 0;
};

/// A volume that swallows certain things thrown into it and does something once it had enough of them.
class GenericThrowableSystem : public Component {
    COMPONENT(GenericThrowableSystem, Component);

  public:
    std::string throwableID;  ///< in the save
    std::vector<GenericThrowableRequiredItem> requiredItems;
    bool showPopupWhenItemNotRequired = false;
    TextKey popupNotRequiredItem;
    Event<> OnThrownComplete;        ///< and again with every further thing
    Event<> OnLoadedThrownComplete;  ///< was complete when the scene began

  protected:
    void OnStarted() override;
    void OnTriggerEnter(Ref<Collider> other) override;

  private:
    void Init();
    void CheckRequiredItems(bool isCallOnLoad);
};
