// The counter of a repair shop: a broken part that is put down in its zone can be repaired for a tenth of its price.
#pragma once

#include "interaction/PickablesScript.h"

class IPickableRusak;
class OnTriggerPayMoney;

class OnTriggerEnterServicePlaceable : public Component {
    COMPONENT(OnTriggerEnterServicePlaceable, Component);

  public:
    Ref<OnTriggerPayMoney> payment;  ///< offered while something broken lies here; calls FixPart when paid

    const Ref<PickablesScript>& Part() const { return part; }
    bool IsRusak() const;            ///< something broken lies here
    float GetHarga() const;          ///< Lp
    void FixPart();

  protected:
    void OnCreated() override;
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    void Offer();
    Ref<PickablesScript> part;
};
