// Brings the layout of a panel up to date at once after its content changed, and when it is shown at another size.
#pragma once

#include "engine/ui/Rect.h"
#include "engine/World.h"

using namespace engine;

class RTForceRebuildLayoutImmediate : public Component {
    COMPONENT(RTForceRebuildLayoutImmediate, Component);

  public:
    int _rebuiltAmount = 1;         ///< passes
    int _delayEndOfFrameTimes = 1;  ///< ends of frame between showing and rebuilding; 0: at once
    Ref<Rect> _rt;                  ///< the own rectangle when unset

    void RebuiltLayout() { RebuiltLayout(_rebuiltAmount); }
    void RebuiltLayout(int rebuiltAmount);

  protected:
    void OnEnabled() override;

  private:
    Ref<Rect> rt();
    Routine RebuildLater();
    Vec2 _rebuiltPrevSizeDelta{0};
};
