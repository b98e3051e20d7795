// What the files of this folder ask of OpenGL ES 3.0: uploads, programs, targets. Lives with the display.
#pragma once

#include <epoxy/gl.h>

#include <string>
#include <unordered_map>

#include "engine/render/Mesh.h"
#include "engine/render/Painter.h"
#include "engine/render/Texture.h"

namespace engine {

/// What shaders know about a camera, its scene and its lights. The same in Shaders.cpp.
struct ViewBlock {
    Mat4 toClip;
    Mat4 toShadow;         ///< world to the shadow map, 0..1
    Vec4 eye;              ///< position; w: 1 for a perspective
    Vec4 pixelRay;         ///< pixel * xy + zw: sideways and up for one metre of depth, for distances
    Vec4 sunDirection;     ///< towards the light; w: how far receivers move along their normal
    Vec4 sunColor;         ///< linear, as all of these
    Vec4 ambientSky, ambientEquator, ambientGround;
    Vec4 fogColor;
    Vec4 fog;              ///< start, 1 / length, most of it, 0
    Vec4 shadow;           ///< texel, strength, step across the light
    Vec4 lampOrigin, lampShare;  ///< of the grid of lamp light: its lowest corner, 1 / size
};

enum class Shader { Lit, Depth, Restore, Sky, Flat, Silhouette, Finish, Shrink };
enum ShaderFlag : unsigned {
    kTextured = 1,
    kShadowed = 2,
    kSoftShadows = 4,
    kLamps = 8,
    kBlended = 16,
    kWorldFog = 32,
    kSmoothEdges = 64,
    kEffects = 128,
    kSun = 256,
    kStars = 512,
};
/// The text of a shader, without its first lines.
std::string VertexShader(Shader shader);
std::string FragmentShader(Shader shader);

struct Program {
    GLuint id = 0;
    GLint a = -1, b = -1, c = -1;  ///< uniforms that each shader names and uses as it likes
};

/// A picture with depth that the scene is drawn to before it reaches the screen.
struct DrawTarget {
    GLuint framebuffer = 0;
    int width = 0, height = 0;
};

/// What the player holds lies within this share of the depth, before the whole world.
constexpr float kHandDepth = 0.05f;

/// Place and colour of one of many equal things.
struct Instance {
    Vec4 rows[3];
    uint32_t tint;
};

/// For each vertex the first that differs from it in nothing but the place on a texture.
std::vector<uint32_t> FirstAlike(const std::vector<Mesh::Vertex>& vertices);

class Gpu {
  public:
    Gpu();
    ~Gpu();
    Gpu(const Gpu&) = delete;
    /// That of the open display, null without one.
    static Gpu* Current();

    const Program& Use(Shader shader, unsigned flags = 0);
    /// Binds the texture to a unit, uploading what changed; null binds plain white.
    void Bind(int unit, const Texture* texture, bool inWorld);
    /// Binds what draws a mesh; its instances come from the array buffer bound by the caller.
    const Mesh::Upload& Bind(Mesh& mesh);
    const Mesh::Upload& BindHull(Mesh& mesh);  ///< its surface with rounded normals: for outlines
    /// Where the instances of what is bound begin in the stream.
    void BindInstances(size_t offset);
    /// A number for what a texture shows now: equal ones show the same. 0 when that isn't known.
    uint64_t StateOf(const Texture* texture) const;
    /// The framebuffer of a target texture, to be drawn to.
    DrawTarget TargetOf(Texture& texture);
    /// Triangles of a painter, on what is bound now.
    void Draw(Painter& painter, const Mat4& toClip, Vec2 size, bool inWorld);
    Picture Read(GLuint framebuffer, int width, int height, bool upperRowFirst);

    /// Per-frame data, sent anew. Answers where it begins in the array buffer, which stays bound.
    size_t Stream(const void* data, size_t size);
    void SetView(const ViewBlock& view);

    uint64_t Generation() const { return generation_; }  ///< what another display uploaded means nothing here

  private:
    GLuint Compile(GLenum kind, const std::string& text, unsigned flags);
    std::unordered_map<unsigned, Program> programs_;
    std::string head_;
    std::shared_ptr<Texture> white_;
    GLuint samplers_[2][2][2] = {};  ///< in the world, repeating, smooth
    int levelsSkipped_ = -1;
    GLuint stream_ = 0, viewBuffer_ = 0, paintArray_ = 0, paintVertices_ = 0, paintIndices_ = 0;
    size_t streamSize_ = 0, streamUsed_ = 0;
    uint64_t generation_;
};

struct Texture::Upload {
    uint64_t generation = 0;
    GLuint id = 0, framebuffer = 0, depth = 0;
    int top = 0, bottom = 0;  ///< rows to send again
    uint64_t state = 0;       ///< grows with each change, and no other texture has the same
    void Changed();
    void ReleaseFrame();      ///< it can't be drawn into until it gets a new one
    ~Upload();
};

struct Mesh::Upload {
    uint64_t generation = 0;
    uint32_t version = 0, hullVersion = 0;
    GLuint vertices = 0, indices = 0, array = 0;
    GLuint hull = 0, hullIndices = 0, hullArray = 0;
    int hullCount = 0;
    GLenum indexType = 0;
    size_t withoutPicture = 0;  ///< how much further on the indices stand for what has no texture
    /// Where the indices of a part begin, in bytes.
    const void* Indices(int first, bool textured) const {
        return reinterpret_cast<const void*>((size_t(first) + (textured ? 0 : withoutPicture)) *
                                             (indexType == GL_UNSIGNED_SHORT ? 2 : 4));
    }
    ~Upload();
};

}  // namespace engine
