/*
 * Hides all children of its object, then shows one that is drawn or given by number. The list is
 * rebuilt each time, so a number means the place among the present children.
 */
#include "characters/looks/ChildRandomizer.h"

#include "engine/Random.h"

DESCRIBE(ChildRandomizer) {
    FIELDS(canAllInactive);
    OPERATIONS(RandomizeChild, ApplyActiveChildIdx);
}

void ChildRandomizer::HideAll() {
    children.clear();
    for (Object* child : object()->Children()) children.emplace_back(child);
    for (const Ref<Object>& child : children) child->SetActive(false);
}

void ChildRandomizer::Show(int idx) {
    childRandomIdx = idx;
    if (idx >= 0) children[size_t(idx)]->SetActive(true);
}

void ChildRandomizer::RandomizeChild() {
    HideAll();
    if (children.empty()) return Show(-1);
    Show(Random::Range(canAllInactive ? -1 : 0, int(children.size())));
}

void ChildRandomizer::ApplyActiveChildIdx(int idx) {
    HideAll();
    if (children.empty()) return Show(-1);
    // With three children, 5 draws from 0 to 2, and never none, whatever canAllInactive says; -4
    // counts as none.
    Show(idx < int(children.size()) ? std::max(idx, -1) : Random::Range(0, int(children.size())));
}
