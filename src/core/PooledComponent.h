// Rows, cards and buttons that a screen fills again each time it shows a list.
//
//     _rows.InitializePooledComponent(int(items.size()), rowTemplate, listParent,
//                                     [&](int i, Ref<Row> row) { row->object()->SetActive(true); row->Show(items[i]); });
#pragma once

#include <functional>

#include "engine/World.h"

template <class T>
class PooledComponent {
  public:
    using Item = std::function<void(int index, engine::Ref<T> component)>;

    /// For each of `loopItem` entries a component is reused or made, handed to `fill` and listed as used. A
    /// reused one may be hidden: `fill` shows it. What is left over goes to `surplus`, or is hidden.
    void InitializePooledComponent(int loopItem, const engine::Ref<T>& componentItem, const engine::Ref<engine::Object>& parent,
                                   const Item& fill, const Item& surplus = {},
                                   const std::function<void(engine::Ref<T>)>& onItemInstantiated = {}) {
        _listUsedComponent.clear();
        _listUnusedComponent.clear();
        int pooled = int(_listPooledComponent.size());
        for (int i = 0; i < std::max(pooled, loopItem); ++i) {
            if (i >= loopItem) {
                ReturnItemComponentToPool(i, surplus);
                continue;
            }
            if (i >= pooled) {
                engine::Ref<T> made = InstantiateComponentItem(componentItem, parent);
                if (onItemInstantiated) onItemInstantiated(made);
            }
            engine::Ref<T> component = _listPooledComponent[size_t(i)];
            if (fill) fill(i, component);
            _listUsedComponent.push_back(component);
        }
    }

    /// Takes one out of use; nothing for an index out of range.
    void ReturnItemComponent(int index, const Item& onComponentReturn = {}) {
        engine::Ref<T> component = GetComponentAt(index);
        if (!component) return;
        Release(index, component, onComponentReturn);
        _listUsedComponent.erase(_listUsedComponent.begin() + index);
    }
    void ReturnItemComponentAll(const Item& onComponentReturn = {}) {
        for (int i = Count() - 1; i >= 0; --i) ReturnItemComponent(i, onComponentReturn);
    }
    engine::Ref<T> InstantiateComponentItem(const engine::Ref<T>& componentItem, const engine::Ref<engine::Object>& parent) {
        engine::Ref<T> made = engine::TheWorld().Copy(engine::Ref<engine::Object>(componentItem->object()), parent)->template Get<T>();
        _listPooledComponent.push_back(made);
        return made;
    }

    int Count() const { return int(_listUsedComponent.size()); }
    /// Of those in use; absent when out of range.
    engine::Ref<T> GetComponentAt(int index) const {
        return index >= 0 && index < Count() ? _listUsedComponent[size_t(index)] : nullptr;
    }
    engine::Ref<T> operator[](int index) const { return GetComponentAt(index); }
    const std::vector<engine::Ref<T>>& ListPooledComponent() const { return _listPooledComponent; }
    const std::vector<engine::Ref<T>>& ListUsedComponent() const { return _listUsedComponent; }
    const std::vector<engine::Ref<T>>& ListUnusedComponent() const { return _listUnusedComponent; }

  private:
    void ReturnItemComponentToPool(int index, const Item& surplus) {
        Release(index, _listPooledComponent[size_t(index)], surplus);
    }
    void Release(int index, const engine::Ref<T>& component, const Item& callback) {
        if (callback) {
            callback(index, component);
        } else if (component) {
            component->object()->SetActive(false);
        }
        _listUnusedComponent.push_back(component);
    }

    std::vector<engine::Ref<T>> _listPooledComponent;  ///< every one ever made; never shrinks
    std::vector<engine::Ref<T>> _listUsedComponent;
    std::vector<engine::Ref<T>> _listUnusedComponent;
};
