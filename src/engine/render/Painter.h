// Draws flat things by hand: the user interface, signs and labels in the world.
//
//     class Canvases : public System, public Overlay { ... };
//     TheWorld().Get<Renderer>().AddOverlay(this);
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Math.h"

namespace engine {

class Camera;
class Texture;

/// A colour in one number, as vertices hold it.
uint32_t PackColor(const Color& color);

/// Collects triangles and draws them in the order in which they came, with as few calls as possible.
class Painter {
  public:
    struct Vertex {
        Vec3 position{0};
        Vec2 uv{0};
        uint32_t color = 0xffffffff;
    };

    // --- what holds for the triangles that follow
    /// Places what follows. On the screen: pixels from its lower left corner, y up. In the world: metres.
    void SetMatrix(const Mat4& matrix);
    void SetTexture(const std::shared_ptr<Texture>& texture);  ///< null: plain colour
    /// Only inside this: left, bottom, right, top in pixels of the screen, whatever the matrix. None: everywhere.
    void SetClip(std::optional<Vec4> pixels);
    void SetAdditive(bool additive);
    void SetInHand(bool inHand);  ///< on what the player holds: before the whole world

    /// Corners in a circle: a, b, c, d. Both sides are seen.
    void Quad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d);
    /// An upright rectangle with a part of the texture: left, top, right, bottom, from 0, 0 at its upper left corner.
    void Rectangle(Vec2 from, Vec2 to, uint32_t color, Vec4 uv = {0, 0, 1, 1});
    void Triangles(const Vertex* vertices, int vertexCount, const uint16_t* indices, int indexCount);

  private:
    friend class Gpu;
    friend class Renderer;
    friend class ScreenLayer;
    struct Batch {
        std::shared_ptr<Texture> texture;
        std::optional<Vec4> clip;
        bool additive = false, inHand = false;
        int first = 0, count = 0;
    };
    void Begin(int indexCount);
    void Put(const Vertex& vertex);
    std::vector<Vertex> vertices_;  ///< placed already
    std::vector<uint32_t> indices_;
    std::vector<Batch> batches_;
    Batch now_;  ///< what the next triangles have
    Mat4 matrix_{1};
    bool moved_ = false;
};

/// Something that draws with a Painter, each frame while there is a display. Registered with the Renderer.
class Overlay {
  public:
    virtual ~Overlay() = default;
    /// Inside the world as this camera sees it, after everything else; hidden by what stands before it.
    virtual void DrawWorld(Painter&, const Camera&) {}
    /// Over the finished picture; `size` in pixels.
    virtual void DrawScreen(Painter&, Vec2 /*size*/) {}
    virtual int DrawOrder() const { return 0; }  ///< higher ones later, on top
};

}  // namespace engine
