// Draws the world once a frame when there is a Display. It reads the scene and never changes it.
#pragma once

#include <memory>
#include <vector>

#include "engine/World.h"

namespace engine {

class Camera;
class Overlay;

class Renderer : public System {
  public:
    Renderer();
    ~Renderer() override;
    void EndFrame() override;

    /// All that the player sees, now. The end of each frame does it.
    void DrawFrame();
    /// One camera, now. Nothing without a display.
    void Draw(Camera& camera);

    /// The overlay stays until it is removed, and must live as long.
    void AddOverlay(Overlay* overlay);
    void RemoveOverlay(Overlay* overlay);

    /// What the last frame took.
    struct Counts {
        int things = 0;     ///< renderers inside some camera's view
        int triangles = 0;  ///< with those of shadows
        int calls = 0;
    };
    const Counts& LastCounts() const { return counts_; }

  private:
    Counts counts_;
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace engine
