#pragma once

#include "engine/ui/Graphic.h"

using namespace engine;

/// Leads from its own place to another: across, half way up or down, and across again.
class ElbowLine : public Graphic {
    COMPONENT(ElbowLine, Graphic);

  public:
    float width = 8;

    /// Where it ends, as seen from its own place.
    void SetEnd(Vec2 point) { end = point; }

  protected:
    void Draw(Sheet& sheet) const override;
    void AddTo(Stamp& stamp) const override;

  private:
    Vec2 end{0};
};
