#include "persistence/ISaved.h"

#include "persistence/OfflineDataManager.h"

/// Also those of templates and copies on their way out; see Lives.
static std::vector<ISaved*>& Everybody() {
    static std::vector<ISaved*> everybody;
    return everybody;
}

ISaved::ISaved() { Everybody().push_back(this); }

ISaved::~ISaved() { std::erase(Everybody(), this); }

bool ISaved::Lives() const {
    auto* manager = dynamic_cast<const Component*>(this);
    return manager && manager->GetType().Living(false) == manager;
}

ISaved* ISaved::NextToLoad() {
    ISaved* next = nullptr;
    for (ISaved* one : Everybody()) {
        if (one->load_ == LoadState::Waits && (!next || one->Turn() < next->Turn()) && one->Lives()) next = one;
    }
    return next;
}

void ISaved::ForgetLoads() {
    for (ISaved* one : Everybody()) one->load_ = LoadState::Waits;
}

void ISaved::LoadNew(OfflineDataManager& hub) {
    while (ISaved* one = NextToLoad()) {
        // Marked first, since loading may ask for further managers, which load in turn.
        one->load_ = LoadState::Failed;
        World::Guard(dynamic_cast<Component*>(one), "Load", [&] {
            one->LoadFrom(hub);
            one->load_ = LoadState::Done;
        });
    }
}

void ISaved::SaveAll(OfflineDataManager& hub) {
    std::vector<ISaved*> loaded;
    for (ISaved* one : Everybody()) {
        if (one->isSaved_ && one->load_ == LoadState::Done && one->Lives()) loaded.push_back(one);
    }
    std::stable_sort(loaded.begin(), loaded.end(), [](ISaved* a, ISaved* b) { return a->Turn() < b->Turn(); });
    // A fault in one keeps what the hub held of it, and the others go on.
    for (ISaved* one : loaded) World::Guard(dynamic_cast<Component*>(one), "Save", [&] { one->SaveTo(hub); });
}
