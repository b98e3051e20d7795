/*
 * Holds one broken part on a repair counter and prices its repair. Entering the trigger claims the
 * free place and moves top off the placeable layer; leaving it undoes both. The other methods work
 * on the part held at that moment, and a repaired part stays held until it leaves.
 */
#include "items/keepers/OnTriggerEnterServicePlaceable.h"

#include <cmath>

#include "core/GameManager.h"
#include "engine/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "interaction/building/BuildItem.h"
#include "ui/PopupTextManager.h"
#include "venue/stations/IPickableRusak.h"

static constexpr int kPlaceable = 16;  // the layer of tops on which things are put down

DESCRIBE(OnTriggerEnterServicePlaceable) {
    FIELDS(top);
}

void OnTriggerEnterServicePlaceable::OnStarted() {
    constexpr float kSettled = 0.5f;  // seconds
    // Until this has run, OnTriggerEnter turns unsuitable things away without a notice, but it
    // already accepts broken parts.
    GameManager::WaitUntilInitialize(this, [this] { Tween::Later(object(), kSettled, [this] { isOpen = true; }); });
}

void OnTriggerEnterServicePlaceable::OnTriggerEnter(Ref<Collider> other) {
    Ref<PickablesScript> thing = other->Get<PickablesScript>();
    // While a part is held, whatever else enters is ignored without a notice.
    if (part || !thing || other->object()->Layer() != layer::kPickable) return;
    Ref<IPickableRusak> breakable = thing->Get<IPickableRusak>();
    if (!breakable || !breakable->IsRusak()) {
        if (!isOpen) return;
        PopupTextManager::Instance()->topPopup->AddNotify(breakable ? "ini-tidak-rusak" : "ini-bukan-part");
        return;
    }
    part = thing;
    // Off the placeable layer, top no longer counts as a place to put a second part.
    if (top) top->SetLayer(layer::kDefault);
}

void OnTriggerEnterServicePlaceable::OnTriggerExit(Ref<Collider> other) {
    // On the default layer it is being repaired, and nobody can take it.
    if (!part || other->object() != part->object() || other->object()->Layer() == layer::kDefault) return;
    part = nullptr;
    if (top) top->SetLayer(kPlaceable);
}

bool OnTriggerEnterServicePlaceable::IsRusak() const {
    // The component needs no check, because OnTriggerEnter refuses things that lack it.
    return part && part->Get<IPickableRusak>()->IsRusak();
}

float OnTriggerEnterServicePlaceable::GetHarga() const {
    constexpr float kLpForCrystal = 1500, kShare = 0.1f;
    if (!part || !part->itemToPlace) return 0;
    const ItemPrice& price = part->itemToPlace->ItemPrice();
    // Rounded up to whole Lp: a price of 25 Lp gives 2.5 and so costs 3, and 2 crystals count as
    // 3000 and cost 300.
    return std::ceil(price.BuyPrice() * (price.moneyType == MoneyType::Crystal ? kLpForCrystal : 1) * kShare);
}

void OnTriggerEnterServicePlaceable::SetPickable(bool pickable) {
    if (part) part->SetPickable(pickable);
}
