#pragma once

#include "engine/World.h"

using namespace engine;

/// Shows one of its object's children: a hairstyle, a hat, a bag.
class ChildRandomizer : public Component {
    COMPONENT(ChildRandomizer, Component);

  public:
    bool canAllInactive = false;  ///< none is one of the choices

    int childRandomIdx = -1;      ///< -1: none
    std::vector<Ref<Object>> children;

    void RandomizeChild();
    /// One that was chosen earlier. Too high a number draws anew.
    void ApplyActiveChildIdx(int idx);

  protected:
    void OnCreated() override { RandomizeChild(); }

  private:
    void HideAll();
    void Show(int idx);
};
