// Equal things drawn together: one call for all that share a mesh part and a look.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/render/Gpu.h"

namespace engine {

class Material;

struct BatchKey {
    Mesh* mesh = nullptr;
    int first = 0, count = 0;  ///< of the mesh's indices
    const Texture* texture = nullptr;
    const Material* material = nullptr;
    bool shadowed = false;
    bool inHand = false;  ///< before everything else: walls don't cut it
    bool lamps = true;    ///< some lamp may shine on it
    bool operator==(const BatchKey&) const = default;
    /// Whether another begins where this ends and looks the same.
    bool IsFollowedBy(BatchKey next) const {
        if (next.first != first + count) return false;
        next.first = first;
        next.count = count;
        return next == *this;
    }
};

class Batches {
  public:
    struct Batch {
        BatchKey key;
        std::vector<Instance> instances;
        float nearest = 0;
        size_t offset = 0;  ///< in the stream
    };
    void Add(const BatchKey& key, const Instance& instance, float distance);
    /// Sends all instances; then the batches can be drawn, the nearest first.
    const std::vector<Batch*>& Send(Gpu& gpu);
    void Clear();
    /// Moves batches here from others until they have so many corners.
    void TakeFrom(Batches& others, size_t corners);
    size_t CountCorners() const;
    bool IsEmpty() const { return used_.empty(); }

  private:
    struct Hash {
        size_t operator()(const BatchKey& key) const {
            size_t hash = reinterpret_cast<size_t>(key.mesh) / 16 + size_t(key.first) * 31;
            return hash * 0x9e3779b97f4a7c15 ^ reinterpret_cast<size_t>(key.texture) / 16 ^
                   reinterpret_cast<size_t>(key.material) ^ (size_t(key.shadowed) + size_t(key.lamps) * 2);
        }
    };
    // Batches stay from frame to frame, so that their lists keep their memory.
    std::unordered_map<BatchKey, Batch, Hash> all_;
    std::vector<Batch*> used_;
    std::vector<Instance> together_;
};

}  // namespace engine
