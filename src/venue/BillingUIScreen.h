// The operator's list of stations: accepts and rejects what seated customers propose, and shows how long each plays.
#pragma once

#include "engine/World.h"

class LanoraTableScript;
using namespace engine;

class BillingUIScreen : public Component {
    COMPONENT(BillingUIScreen, Component);

  public:
    // --- rows, from the venue's registry
    void CreatePC(const Ref<LanoraTableScript>& setup);
    void RemoveListBillingPC(const Ref<LanoraTableScript>& setup);

    // --- from the stations; nothing for one without a row
    void SetBillingState(const Ref<LanoraTableScript>& setup);
    void SetBillingProposal(float durationSeconds, float totalBonus, const Ref<LanoraTableScript>& setup);
};
