// A fixed row of slot buttons that shows a list of items: the hotbar, the bags, a chest.
// TSlot is a BaseItemSlotButtonScript.
#pragma once

#include "core/GameManager.h"
#include "core/ItemSourceChangeEnum.h"

struct ItemDataRuntime;

template <class TSelf, class TSlot>
class UIBaseListItemSlots : public SceneInstance<TSelf> {
    COMPONENT(UIBaseListItemSlots, SceneInstance<TSelf>);

  public:
    std::vector<Ref<TSlot>> listItemSlotTemplates;  ///< in display order; all below its object when unset

    /// The list shown.
    virtual std::vector<ItemDataRuntime>& listItemRuntime() = 0;
    virtual void Initialize() {
        _isInitialized = true;
        RefreshItemSlotTemplate(-1);
    }
    /// -1: all
    virtual void RefreshItemSlotTemplate(int specificSlot) {
        auto& items = listItemRuntime();
        auto show = [&](int slot) {
            listItemSlotTemplates[size_t(slot)]->SetData(slot < int(items.size()) ? &items[size_t(slot)] : nullptr);
        };
        int count = int(listItemSlotTemplates.size());
        if (specificSlot >= 0) {
            if (specificSlot < count) show(specificSlot);
            return;
        }
        for (int i = 0; i < count; ++i) {
            show(i);
            listItemSlotTemplates[size_t(i)]->SetItemSlotIndex(i);
        }
    }
    /// What SubOrUnsubEvent listens with.
    virtual void OnListItemRuntimeUpdated(int itemSlot, ItemSourceChangeEnum) { RefreshItemSlotTemplate(itemSlot); }

  protected:
    /// Grids of closed screens are filled, too.
    void OnLoaded() override {
        if (listItemSlotTemplates.empty()) {
            listItemSlotTemplates = this->object()->template GetAllInChildren<TSlot>(true);
        }
    }
    /// Listens to the change event of the list, or no longer.
    virtual void SubOrUnsubEvent(bool sub) = 0;
    void OnStarted() override {
        SubOrUnsubEvent(true);
        GameManager::WaitUntilInitialize(this, [this] { Initialize(); });
    }
    void OnDestroyed() override {
        SceneInstance<TSelf>::OnDestroyed();
        SubOrUnsubEvent(false);
    }

    bool _isInitialized = false;
};

// By hand: the macro takes no template with two parameters.
template <class TSelf, class TSlot>
const TypeInfo& UIBaseListItemSlots<TSelf, TSlot>::StaticType() {
    static const TypeInfo type = engine::detail::MakeType<UIBaseListItemSlots>("UIBaseListItemSlots");
    return type;
}
template <class TSelf, class TSlot>
void UIBaseListItemSlots<TSelf, TSlot>::DescribeTo(TypeInfo&, engine::Describer<UIBaseListItemSlots>& d) {
    FIELDS(listItemSlotTemplates);
}
