// Turns canvases into triangles, and anew only those that changed.
#pragma once

#include <cstdint>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/Ref.h"
#include "engine/render/Painter.h"
#include "engine/ui/Sheet.h"

namespace engine {

class Canvas;
class Control;
class Object;

class UiPainting : public Overlay {
  public:
    UiPainting();
    /// `chosen` gets a frame that shows where the keys are.
    void Prepare(const std::vector<Canvas*>& canvases, const Control* chosen);
    void DrawScreen(Painter& painter, Vec2 size) override;
    void DrawWorld(Painter& painter, const Camera& camera) override;

  private:
    class Walk;
    struct Shown {
        Sheet sheet;
        uint64_t stamp = 0;
        int64_t frame = 0;  ///< in which it was shown last
    };
    struct Entry {
        Ref<const Canvas> canvas;  ///< gone when something draws before the next frame is prepared
        const Shown* shown;
        Mat4 matrix;               ///< to the screen's pixels, up positive; or to the world
        bool isWorld;
    };
    std::unordered_map<int64_t, Shown> shown_;  ///< by the canvas object's id
    std::vector<Entry> entries_;
};

}  // namespace engine
