#pragma once

#include "interaction/PickablesScript.h"

class IPickableRusak;

/// The counter of the repair shop: holds one broken part at a time. Goes on the zone above it.
class OnTriggerEnterServicePlaceable : public Component {
    COMPONENT(OnTriggerEnterServicePlaceable, Component);

  public:
    Ref<Object> top;  ///< where things are put down, while it is free

    const Ref<PickablesScript>& Part() const { return part; }
    bool IsRusak() const;    ///< something broken lies here
    float GetHarga() const;  ///< Lp, for a repair
    /// The part can be taken away, or not.
    void SetPickable(bool pickable);

  protected:
    void OnStarted() override;
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    Ref<PickablesScript> part;
    bool isOpen = false;  ///< what lay here when the game was left came back with it, and is no news
};
