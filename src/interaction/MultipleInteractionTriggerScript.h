#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// Lets one object offer several options: each active child trigger gets a button.
class MultipleInteractionTriggerScript : public TriggerEventBaseClass {
    COMPONENT(MultipleInteractionTriggerScript, TriggerEventBaseClass);

  public:
    std::vector<Ref<TriggerEventBaseClass>> interactionTriggerList;

    std::vector<Ref<TriggerEventBaseClass>> GetActiveTriggers() const;
    const std::vector<Ref<TriggerEventBaseClass>>& GetAllTriggers() const { return interactionTriggerList; }

  protected:
    void OnStarted() override;

  private:
    void ActiveTriggersChangedListener();
};
