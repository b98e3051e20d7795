/*
 * Collects instances under equal keys and sends them to the graphics card as one block. A batch is
 * in the used list exactly while it has instances; Add, TakeFrom and Clear keep that in step.
 */
#include "engine/render/Batches.h"

#include <algorithm>

namespace engine {

void Batches::Add(const BatchKey& key, const Instance& instance, float distance) {
    // The used list may point into the map, because its entries stay in place when it grows.
    auto [at, fresh] = all_.try_emplace(key);
    Batch& batch = at->second;
    if (fresh) batch.key = key;
    if (batch.instances.empty()) {
        used_.push_back(&batch);
        batch.nearest = distance;
    }
    batch.nearest = std::min(batch.nearest, distance);
    batch.instances.push_back(instance);
}

const std::vector<Batches::Batch*>& Batches::Send(Gpu& gpu) {
    // What is near hides what is far, which then costs little.
    std::sort(used_.begin(), used_.end(), [](Batch* a, Batch* b) { return a->nearest < b->nearest; });
    together_.clear();
    for (Batch* batch : used_) {
        // Counted in bytes from the start of this block; the place of the block in the stream is
        // added after sending.
        batch->offset = together_.size() * sizeof(Instance);
        together_.insert(together_.end(), batch->instances.begin(), batch->instances.end());
    }
    if (together_.empty()) return used_;
    size_t begin = gpu.Stream(together_.data(), together_.size() * sizeof(Instance));
    for (Batch* batch : used_) batch->offset += begin;
    return used_;
}

void Batches::TakeFrom(Batches& others, size_t corners) {
    // Whole batches move, from the back of the list, so the sum can pass the wanted one: for 100
    // corners, two batches of 60 go.
    for (size_t taken = 0; taken < corners && !others.used_.empty(); others.used_.pop_back()) {
        Batch& batch = *others.used_.back();
        for (const Instance& instance : batch.instances) Add(batch.key, instance, batch.nearest);
        taken += batch.instances.size() * size_t(batch.key.count);
        batch.instances.clear();
    }
}

size_t Batches::CountCorners() const {
    size_t corners = 0;
    for (const Batch* batch : used_) corners += batch->instances.size() * size_t(batch->key.count);
    return corners;
}

void Batches::Clear() {
    for (Batch* batch : used_) batch->instances.clear();
    // Meshes and textures that are gone leave batches behind.
    if (all_.size() > used_.size() * 4 + 256) all_.clear();
    // These pointers dangle if the map was just emptied.
    used_.clear();
}

}  // namespace engine
