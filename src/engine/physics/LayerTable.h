// The file assets/physics/layers.json. Everybody else asks Layers.
#pragma once

#include "engine/Asset.h"

namespace engine {

struct LayerRow {
    RECORD(LayerRow);
    int number = 0;  ///< 0..31
    std::string name;
    std::vector<std::string> ignores;  ///< layers that it doesn't touch; said once, it holds both ways
    bool ignoresAll = false;           ///< itself included
};

class LayerTable : public DataAsset {
    DATA_ASSET(LayerTable, DataAsset);

  public:
    Vec3 gravity{0, -9.81f, 0};  ///< metres a second squared
    std::vector<LayerRow> layers;

    static const LayerTable& Get();
    int Find(std::string_view name) const;  ///< -1 when there is none
    const std::string& Name(int number) const { return names_[number & 31]; }
    uint32_t Touches(int number) const { return touches_[number & 31]; }

  private:
    void Prepare();
    std::string names_[32];
    uint32_t touches_[32];
};

}  // namespace engine
