#include "ui/ObtainNotifier.h"

#include "engine/ui/Sprite.h"

DESCRIBE(ObtainNotifier) {
    FIELDS(lpIcon, crystalIcon);
}

void ObtainNotifier::AddNotify(Asset<Sprite> itemIcon, float amount) {
    _queue.push_back({std::move(itemIcon), amount});
}

void ObtainNotifier::AddNotify(MoneyType currency, float amount) {
    if (currency == MoneyType::Lp) AddNotify(lpIcon, amount);
    if (currency == MoneyType::Crystal) AddNotify(crystalIcon, amount);
}
