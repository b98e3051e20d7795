// Looks that come and go by weight: closed eyes, an angry brow, a swollen body, a broken screen.
#pragma once

#include <string>
#include <vector>

#include "engine/Component.h"

namespace engine {

/// What one part does at full weight; in between it is on the way there.
struct MorphChange {
    RECORD(MorphChange);
    Ref<Object> part;
    Vec3 position{0};  ///< added to its rest position
    Vec3 rotation{0};  ///< added, in degrees
    Vec3 scale{1};     ///< factor on its rest scale
    // From half of the weight on; below it the part is as it was made.
    bool show = false;
    bool hide = false;
};

struct Morph {
    RECORD(Morph);
    std::string name;
    std::vector<MorphChange> changes;
};

class MorphParts : public Component {
    COMPONENT(MorphParts, Component);

  public:
    std::vector<Morph> morphs;
    std::vector<float> weights;  ///< 0 to 100, one for each morph; clips may drive them

    void SetWeight(int index, float weight);  ///< 0 to 100; an index without a morph is ignored
    float Weight(int index) const;            ///< 0 for an index without a morph
    int FindMorph(std::string_view name) const;  ///< -1 when there is none
    /// This one fully and no other; -1 for none of them.
    void ShowOnly(int index);

  protected:
    void OnLoaded() override;
    void OnLateUpdate() override;

  private:
    struct Rest {
        Ref<Object> part;
        Vec3 position;
        Quat rotation;
        Vec3 scale;
        bool active;
    };
    void Apply();
    std::vector<Rest> rests_;
    std::vector<float> applied_;
};

}  // namespace engine
