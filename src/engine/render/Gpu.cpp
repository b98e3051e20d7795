/*
 * Owns what lies on the graphics side and brings it up to date when it is needed. Programs are
 * compiled at first use; textures and meshes carry an upload that Bind makes or refreshes, judged
 * by the Gpu's generation and by changed rows or versions. Data that lives for a frame goes
 * through Stream, whose offsets BindInstances takes, while SetView fills the block that programs
 * share. Draw puts a Painter's batches on top of this. Everything needs the context to be current,
 * and the calls leave their bindings behind, so the order of binding and drawing matters.
 */
#include "engine/render/Gpu.h"

#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstring>
#include <map>
#include <numeric>
#include <tuple>

#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/type_ptr.hpp>

#include "engine/Log.h"
#include "engine/render/Display.h"
#include "engine/render/Quality.h"

namespace engine {

namespace {

constexpr size_t kStreamSize = 1 << 20;
// Raised before use, so the first Gpu is number 1 and 0 fits none.
uint64_t generations = 0;

uint8_t Byte(float value) { return uint8_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); }

}  // namespace

// Answers for each vertex the index of the first one that looks the same, which is its own index
// if there is none before it. Position, normal and colour count after rounding; the place on a
// texture doesn't. An answer is never above the vertex's own index, and the vertex it names
// answers itself.
std::vector<uint32_t> FirstAlike(const std::vector<Mesh::Vertex>& vertices) {
    struct Look {
        int32_t place[3];
        uint32_t normal, color;
        bool operator==(const Look&) const = default;
    };
    struct Hash {
        size_t operator()(const Look& look) const {
            size_t hash = look.normal ^ size_t(look.color) << 20;
            for (int32_t one : look.place) hash = (hash ^ uint32_t(one)) * 0x9e3779b97f4a7c15;
            // Multiplying carries differences only towards the higher bits; this folds them back
            // into the lower ones.
            return hash ^ hash >> 32;
        }
    };
    std::unordered_map<Look, uint32_t, Hash> known;
    known.reserve(vertices.size());
    std::vector<uint32_t> first(vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Mesh::Vertex& vertex = vertices[i];
        Look look{{}, 0, PackColor(vertex.color)};
        for (int k = 0; k < 3; ++k) {
            // In ten-thousandths: 1.00004 becomes 10000 like 1.0, but 1.00006 becomes 10001. Close
            // neighbours on either side of such a border stay apart.
            look.place[k] = int32_t(std::lround(vertex.position[k] * 10000));
            // Each direction gets a byte of its own: -1 becomes 8, 0 becomes 128 and 1 becomes
            // 248.
            look.normal |= uint32_t(std::lround(vertex.normal[k] * 120) + 128) << 8 * k;
        }
        // An entry that is there already stays, so the lowest index wins.
        first[i] = known.try_emplace(look, uint32_t(i)).first->second;
    }
    return first;
}

namespace {

const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

// Whether names made under that generation still belong to the Gpu in use. False without a
// display, when there is no context to delete them in.
bool IsCurrent(uint64_t generation) {
    Gpu* gpu = Gpu::Current();
    return gpu && gpu->Generation() == generation;
}

}  // namespace

// Red goes into the lowest byte, opacity into the highest: opaque red is 0xff0000ff. Tinted in
// FarThings relies on this order.
uint32_t PackColor(const Color& color) {
    return uint32_t(Byte(color.r)) | uint32_t(Byte(color.g)) << 8 | uint32_t(Byte(color.b)) << 16 |
           uint32_t(Byte(color.a)) << 24;
}

Gpu* Gpu::Current() {
    Display* display = Display::Current();
    return display ? display->gpu_.get() : nullptr;
}

Gpu::Gpu() : generation_(++generations) {
    // The version must be the first line of a shader. GLSL ES has no default precision for floats
    // in fragment shaders, so it is given here for all.
    head_ = epoxy_is_desktop_gl() ? "#version 330 core\n"
                                  : "#version 300 es\nprecision highp float;\nprecision highp int;\n";
    // Bind takes this one pixel wherever no texture is given, so programs always have something to
    // read.
    Picture white(1, 1);
    std::memset(white.pixels.data(), 255, 4);
    white_ = Texture::Create(std::move(white));
    glGenBuffers(1, &stream_);
    glBindBuffer(GL_ARRAY_BUFFER, stream_);
    glBufferData(GL_ARRAY_BUFFER, kStreamSize, nullptr, GL_STREAM_DRAW);
    streamSize_ = kStreamSize;
    glGenBuffers(1, &viewBuffer_);
    glGenVertexArrays(1, &paintArray_);
    glGenBuffers(1, &paintVertices_);
    glGenBuffers(1, &paintIndices_);
    // The layout is recorded once. Draw later refills the same two buffers, which leaves what the
    // array remembers intact.
    glBindVertexArray(paintArray_);
    glBindBuffer(GL_ARRAY_BUFFER, paintVertices_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, paintIndices_);
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Painter::Vertex), Offset(offsetof(Painter::Vertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Painter::Vertex), Offset(offsetof(Painter::Vertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Painter::Vertex), Offset(offsetof(Painter::Vertex, color)));
    glBindVertexArray(0);
}

Gpu::~Gpu() {
    for (auto& [key, program] : programs_) glDeleteProgram(program.id);
    // OpenGL skips the name 0, so this also holds if Bind never made the samplers.
    glDeleteSamplers(8, &samplers_[0][0][0]);
    for (GLuint buffer : {stream_, viewBuffer_, paintVertices_, paintIndices_}) glDeleteBuffers(1, &buffer);
    glDeleteVertexArrays(1, &paintArray_);
}

// Puts the version, a #define for each flag that is set, and the text together, in that order.
// kShadowed | kLamps, for instance, adds SHADOWED and LAMPS. An error goes to the log, and the
// shader's name is answered all the same.
GLuint Gpu::Compile(GLenum kind, const std::string& text, unsigned flags) {
    std::string full = head_;
    static constexpr std::pair<unsigned, const char*> kNames[] = {
        {kTextured, "TEXTURED"}, {kShadowed, "SHADOWED"}, {kSoftShadows, "SOFT"},   {kLamps, "LAMPS"},
        {kBlended, "BLENDED"},   {kWorldFog, "FOG"},      {kSmoothEdges, "SMOOTH"}, {kEffects, "EFFECTS"},
        {kSun, "SUN"},           {kStars, "STARS"}};
    for (auto [flag, name] : kNames) {
        if (flags & flag) full += std::string("#define ") + name + "\n";
    }
    full += text;
    GLuint shader = glCreateShader(kind);
    const char* source = full.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char message[2000] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        log::Error("a shader can't be used by this device: {}", message);
    }
    return shader;
}

// Looks up the program for this shader and these flags, builds it if it is new, and leaves it in
// use. Shader and flags share one key, so flags must stay within the lower 16 bits.
const Program& Gpu::Use(Shader shader, unsigned flags) {
    Program& program = programs_[unsigned(shader) << 16 | flags];
    if (!program.id) {
        program.id = glCreateProgram();
        GLuint vertex = Compile(GL_VERTEX_SHADER, VertexShader(shader), flags);
        GLuint fragment = Compile(GL_FRAGMENT_SHADER, FragmentShader(shader), flags);
        glAttachShader(program.id, vertex);
        glAttachShader(program.id, fragment);
        glLinkProgram(program.id);
        // A shader that is attached lives on until its program is deleted, so the names can go
        // now.
        glDeleteShader(vertex);
        glDeleteShader(fragment);
        // glUniform1i writes to the program in use, so this has to come before the texture units
        // are set.
        glUseProgram(program.id);
        program.a = glGetUniformLocation(program.id, "a");
        program.b = glGetUniformLocation(program.id, "b");
        program.c = glGetUniformLocation(program.id, "c");
        GLuint block = glGetUniformBlockIndex(program.id, "View");
        if (block != GL_INVALID_INDEX) glUniformBlockBinding(program.id, block, 0);
        int unit = 0;
        // Fixes the units by position: `picture` is 0 and `lamps` is 5. The count goes on for
        // names that a program lacks, whose location of -1 is ignored, so the units are the same
        // in all programs.
        for (const char* name : {"picture", "shadowMap", "still", "clouds", "bright", "lamps"}) {
            glUniform1i(glGetUniformLocation(program.id, name), unit++);
        }
    }
    glUseProgram(program.id);
    return program;
}

// Binds a texture with the sampler that suits it, after loading what has changed. Rows from `top`
// up to `bottom` are waiting to be loaded; both are set to 0 when that is done. For a target the
// same range only says that its smaller levels are out of date.
void Gpu::Bind(int unit, const Texture* texture, bool inWorld) {
    if (!texture) texture = white_.get();
    auto& upload = texture->upload_;
    glActiveTexture(GL_TEXTURE0 + GLenum(unit));
    bool fresh = !upload || upload->generation != generation_;
    // A target has no pixels to load. One that was never drawn gets its cleared storage here, so
    // that reading it is defined.
    if (fresh && texture->kind_ == Texture::Kind::Target) {
        TargetOf(const_cast<Texture&>(*texture));
        fresh = false;
    }
    if (fresh) {
        upload = std::make_unique<Texture::Upload>();
        upload->generation = generation_;
        glGenTextures(1, &upload->id);
        upload->bottom = texture->height_;
        upload->Changed();
    }
    glBindTexture(GL_TEXTURE_2D, upload->id);
    if (texture->kind_ == Texture::Kind::Target) {
        // TargetOf marks only textures that shrink, so the others keep their framebuffer and can
        // be drawn again without making a new one.
        if (upload->top < upload->bottom) {
            // Drawn to be kept: the means to draw it take as much memory again.
            glGenerateMipmap(GL_TEXTURE_2D);
            upload->ReleaseFrame();
        }
        upload->top = upload->bottom = 0;
    } else if (upload->top < upload->bottom) {
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        int width = texture->width_, height = texture->height_, rows = upload->bottom - upload->top;
        // One byte per pixel, loaded as red and read back in all four channels. That equals white
        // multiplied by its opacity, in keeping with the blending in Draw.
        if (texture->kind_ == Texture::Kind::Coverage) {
            const uint8_t* from = &texture->pixels_[size_t(upload->top) * size_t(width)];
            if (fresh) {
                glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, width, height, 0, GL_RED, GL_UNSIGNED_BYTE, from);
                for (GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
                    glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
                }
                // The samplers filter between levels, and a texture whose smaller levels are
                // missing can't be read unless its last level is declared to be 0.
                glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
            } else {
                glTexSubImage2D(GL_TEXTURE_2D, 0, 0, upload->top, width, rows, GL_RED, GL_UNSIGNED_BYTE, from);
            }
        } else {
            // With colours multiplied by their opacity no dark edges appear around cut-out pictures.
            if (fresh) glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
            constexpr int kRows = 64;  // at once, to need little memory
            std::vector<uint8_t> pixels;
            // No further than there are pixels: rows beyond them keep the storage they were given,
            // and with no pixels the loop doesn't run. 150 rows go up as 64, 64 and 22.
            const int bottom = std::min(upload->bottom, int(texture->pixels_.size() / 4) / width);
            for (int top = upload->top; top < bottom; top += kRows) {
                const int count = std::min(kRows, bottom - top);
                pixels.resize(size_t(width) * size_t(count) * 4);
                const uint8_t* from = &texture->pixels_[size_t(top) * size_t(width) * 4];
                for (size_t i = 0; i < pixels.size(); i += 4) {
                    unsigned alpha = from[i + 3];
                    // Adding 127 rounds to the nearest: 200 at opacity 128 gives 25727 / 255, so
                    // 100. Opacity 255 leaves a colour as it is.
                    for (size_t k = 0; k < 3; ++k) pixels[i + k] = uint8_t((from[i + k] * alpha + 127) / 255);
                    pixels[i + 3] = uint8_t(alpha);
                }
                glTexSubImage2D(GL_TEXTURE_2D, 0, 0, top, width, count, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
            }
            if (texture->shrinks) {
                glGenerateMipmap(GL_TEXTURE_2D);
            } else {
                glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
            }
        }
        upload->top = upload->bottom = 0;
    }
    // The samplers depend on nothing but this setting, so they are set up again only when it
    // changes.
    if (levelsSkipped_ != Quality::Current().textureLevelsSkipped) {
        levelsSkipped_ = Quality::Current().textureLevelsSkipped;
        if (!samplers_[0][0][0]) glGenSamplers(8, &samplers_[0][0][0]);
        for (int world = 0; world < 2; ++world) {
            for (int repeats = 0; repeats < 2; ++repeats) {
                for (int smooth = 0; smooth < 2; ++smooth) {
                    GLuint sampler = samplers_[world][repeats][smooth];
                    GLint wrap = repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
                    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, wrap);
                    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, wrap);
                    glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
                    glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER,
                                        smooth ? GL_LINEAR_MIPMAP_NEAREST : GL_NEAREST_MIPMAP_NEAREST);
                    // Only for textures in the world: with 1, a texture 512 wide is read at 256 at
                    // most. Those on the screen stay sharp.
                    if (world) glSamplerParameterf(sampler, GL_TEXTURE_MIN_LOD, float(levelsSkipped_));
                }
            }
        }
    }
    glBindSampler(GLuint(unit), samplers_[inWorld][texture->repeats][texture->smooth]);
}

// Makes sure that a texture can be drawn to and answers where. The first call in a generation
// creates its storage; a framebuffer that Bind released is made again around the picture that is
// there. It counts as changed on every call, since the caller is about to draw.
DrawTarget Gpu::TargetOf(Texture& texture) {
    auto& upload = texture.upload_;
    const bool isNew = !upload || upload->generation != generation_;
    if (isNew) {
        upload = std::make_unique<Texture::Upload>();
        upload->generation = generation_;
        glGenTextures(1, &upload->id);
        glBindTexture(GL_TEXTURE_2D, upload->id);
        // As many levels as it takes to halve the longer side down to 1: 256 gives 9.
        const int levels = texture.shrinks ? std::bit_width(unsigned(std::max(texture.width_, texture.height_))) : 1;
        glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, texture.width_, texture.height_);
    }
    if (!upload->framebuffer) {
        glGenRenderbuffers(1, &upload->depth);
        glBindRenderbuffer(GL_RENDERBUFFER, upload->depth);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, texture.width_, texture.height_);
        glGenFramebuffers(1, &upload->framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, upload->framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, upload->id, 0);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, upload->depth);
        glClearColor(0, 0, 0, 0);
        // The colours are cleared only for new storage. With a new framebuffer around an old
        // texture, the earlier picture stays and just depth and stencil begin afresh.
        glClear(GL_DEPTH_BUFFER_BIT | (isNew ? GL_COLOR_BUFFER_BIT : 0u));
    }
    // Tells the next Bind to build the smaller levels from what is drawn now.
    if (texture.shrinks) upload->bottom = texture.height_;
    upload->Changed();
    return {upload->framebuffer, texture.width_, texture.height_};
}

// A number that differs after each change, for callers to compare. 1 stands for no texture and 0
// for one that isn't loaded; Changed hands out numbers from 2 on, so they don't clash.
uint64_t Gpu::StateOf(const Texture* texture) const {
    if (!texture) return 1;
    return texture->upload_ && texture->upload_->generation == generation_ ? texture->upload_->state : 0;
}

// Leaves the mesh's vertex array bound and loads the data again if the version has changed. A
// first load looks for vertices that are alike and writes two lists of indices; later loads write
// one, in the mesh's own order.
const Mesh::Upload& Gpu::Bind(Mesh& mesh) {
    auto& upload = mesh.upload_;
    if (!upload || upload->generation != generation_) {
        upload = std::make_unique<Mesh::Upload>();
        upload->generation = generation_;
        glGenVertexArrays(1, &upload->array);
        glGenBuffers(1, &upload->vertices);
        glGenBuffers(1, &upload->indices);
    }
    glBindVertexArray(upload->array);
    if (upload->version == mesh.version_) return *upload;
    const bool isNew = upload->version == 0;
    upload->version = mesh.version_;
    mesh.Restore();

    // Positions come first and by themselves: shadows read nothing else.
    struct Rest {
        int8_t normal[4];
        uint8_t color[4];
        Vec2 uv;
    };
    size_t count = mesh.vertices.size();
    // All positions, then all the rest, at 12 and 16 bytes for each vertex: with 1000 vertices the
    // second block begins at byte 12000.
    std::vector<uint8_t> data(count * (sizeof(Vec3) + sizeof(Rest)));
    // Where no texture tells them apart, vertices that look alike are moved once, and those that stay come first. That
    // isn't worth the time for meshes that change again and again.
    std::vector<uint32_t> place(count), indices(mesh.indices);
    // Where the second list begins, which ignores places on textures. 0 after a change, when the
    // only list serves both uses.
    upload->withoutPicture = isNew ? indices.size() : 0;
    if (isNew) {
        const std::vector<uint32_t> alike = FirstAlike(mesh.vertices);
        uint32_t next = 0;
        // First the vertices that stay, then their doubles. If `alike` is 0, 1, 0, 3, vertices 0,
        // 1 and 3 move to 0, 1 and 2, and vertex 2 moves to 3.
        for (bool isFirst : {true, false}) {
            for (uint32_t i = 0; i < count; ++i) {
                if ((alike[i] == i) == isFirst) place[i] = next++;
            }
        }
        for (uint32_t& index : indices) index = place[index];
        // Goes through the mesh's own list, because `indices` grows meanwhile. Every entry points
        // at a vertex that stays, so this list reads only the front of the buffer.
        for (uint32_t index : mesh.indices) indices.push_back(place[alike[index]]);
    } else {
        std::iota(place.begin(), place.end(), 0u);
    }
    auto* positions = reinterpret_cast<Vec3*>(data.data());
    auto* rests = reinterpret_cast<Rest*>(data.data() + count * sizeof(Vec3));
    for (size_t i = 0; i < count; ++i) {
        const Mesh::Vertex& vertex = mesh.vertices[i];
        positions[place[i]] = vertex.position;
        Rest& rest = rests[place[i]];
        for (int k = 0; k < 3; ++k) rest.normal[k] = int8_t(std::lround(std::clamp(vertex.normal[k], -1.f, 1.f) * 127));
        rest.normal[3] = 0;
        uint32_t color = PackColor(vertex.color);
        std::memcpy(rest.color, &color, 4);
        rest.uv = vertex.uv;
    }
    glBindBuffer(GL_ARRAY_BUFFER, upload->vertices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(data.size()), data.data(), GL_STATIC_DRAW);
    size_t rest = count * sizeof(Vec3);
    for (GLuint i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vec3), nullptr);
    glVertexAttribPointer(1, 3, GL_BYTE, GL_TRUE, sizeof(Rest), Offset(rest));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Rest), Offset(rest + 4));
    glVertexAttribPointer(3, 2, GL_FLOAT, GL_FALSE, sizeof(Rest), Offset(rest + 8));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, upload->indices);
    // Narrow indices reach 65535, so they are enough for this count and halve the memory.
    if (count < 65536) {
        std::vector<uint16_t> narrow(indices.begin(), indices.end());
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(narrow.size() * 2), narrow.data(), GL_STATIC_DRAW);
        upload->indexType = GL_UNSIGNED_SHORT;
    } else {
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
        upload->indexType = GL_UNSIGNED_INT;
    }
    mesh.Forget();
    return *upload;
}

// Binds a second, closed form of the mesh, with an array and buffers of its own. Bind comes first
// because it makes the upload or replaces one of an earlier generation; its array is then swapped
// for the hull's.
const Mesh::Upload& Gpu::BindHull(Mesh& mesh) {
    Bind(mesh);
    Mesh::Upload& upload = *mesh.upload_;
    if (!upload.hullArray) {
        glGenVertexArrays(1, &upload.hullArray);
        glGenBuffers(1, &upload.hull);
        glGenBuffers(1, &upload.hullIndices);
    }
    glBindVertexArray(upload.hullArray);
    if (upload.hullVersion == mesh.version_) return upload;
    upload.hullVersion = mesh.version_;
    mesh.Restore();

    // Corners that meet become one whose normal points away from all its faces, so that the hull has no gaps.
    struct Corner {
        Vec3 position, normal{0};
    };
    std::vector<Corner> corners;
    std::vector<uint32_t> indices;
    std::map<std::tuple<int, int, int>, uint32_t> known;
    for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
        uint32_t triangle[3];
        for (size_t k = 0; k < 3; ++k) {
            Vec3 p = mesh.vertices[mesh.indices[i + k]].position;
            // Corners meet when they agree after rounding to thousandths: 0.5004 and 0.5 both give
            // 500. The first one found lends its position.
            Vec3 key = glm::round(p * 1000.f);
            auto [at, fresh] = known.try_emplace({int(key.x), int(key.y), int(key.z)}, uint32_t(corners.size()));
            if (fresh) corners.push_back({p});
            triangle[k] = at->second;
        }
        Vec3 a = corners[triangle[0]].position, b = corners[triangle[1]].position, c = corners[triangle[2]].position;
        Vec3 normal = Normalized(glm::cross(b - a, c - a));
        // Each triangle adds a direction of length 1, so its size doesn't matter. The sum is
        // stored as it is, not brought back to length 1.
        for (uint32_t corner : triangle) corners[corner].normal += normal;
        indices.insert(indices.end(), triangle, triangle + 3);
    }
    upload.hullCount = int(indices.size());
    glBindBuffer(GL_ARRAY_BUFFER, upload.hull);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Corner)), corners.data(), GL_STATIC_DRAW);
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Corner), nullptr);
    glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, sizeof(Corner), Offset(sizeof(Vec3)));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, upload.hullIndices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
    mesh.Forget();
    return upload;
}

// Writes into the vertex array that is bound, so the mesh must be bound before. `offset` is what
// Stream answered for the instances. Slots 4 to 6 take the rows and 7 the tint, moving on once per
// instance, not per vertex.
void Gpu::BindInstances(size_t offset) {
    glBindBuffer(GL_ARRAY_BUFFER, stream_);
    for (GLuint i = 0; i < 3; ++i) {
        glEnableVertexAttribArray(4 + i);
        glVertexAttribDivisor(4 + i, 1);
        glVertexAttribPointer(4 + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), Offset(offset + i * sizeof(Vec4)));
    }
    glEnableVertexAttribArray(7);
    glVertexAttribDivisor(7, 1);
    glVertexAttribPointer(7, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Instance), Offset(offset + offsetof(Instance, tint)));
}

// Copies data behind what the buffer holds already and answers the byte where it begins. When it
// doesn't fit, the buffer gets new memory and starts at 0, so an earlier offset no longer leads to
// its data: draw with it before streaming more.
size_t Gpu::Stream(const void* data, size_t size) {
    glBindBuffer(GL_ARRAY_BUFFER, stream_);
    if (streamUsed_ + size > streamSize_) {
        // What was drawn keeps the old memory for as long as it needs it.
        streamSize_ = std::max(streamSize_, size * 2);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(streamSize_), nullptr, GL_STREAM_DRAW);
        streamUsed_ = 0;
    }
    size_t begin = streamUsed_;
    glBufferSubData(GL_ARRAY_BUFFER, GLintptr(begin), GLsizeiptr(size), data);
    // The next piece begins at a multiple of 16: after 20 bytes it moves on by 32.
    streamUsed_ += (size + 15) & ~size_t(15);
    return begin;
}

// Slot 0 is where Use ties the block `View` of each program, so the new view counts for all of
// them until the next call.
void Gpu::SetView(const ViewBlock& view) {
    glBindBuffer(GL_UNIFORM_BUFFER, viewBuffer_);
    glBufferData(GL_UNIFORM_BUFFER, sizeof view, &view, GL_STREAM_DRAW);
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, viewBuffer_);
}

// Draws the batches in the order they were painted, which matters because they blend over each
// other. Culling is on and blending off afterwards, whatever was set before.
void Gpu::Draw(Painter& painter, const Mat4& toClip, Vec2 size, bool inWorld) {
    if (painter.batches_.empty()) return;
    const Program& program = Use(Shader::Flat, inWorld ? kWorldFog : 0u);
    glUniformMatrix4fv(program.a, 1, GL_FALSE, glm::value_ptr(toClip));
    glBindVertexArray(paintArray_);
    glBindBuffer(GL_ARRAY_BUFFER, paintVertices_);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(painter.vertices_.size() * sizeof(Painter::Vertex)),
                 painter.vertices_.data(), GL_STREAM_DRAW);
    // Goes to paintIndices_, which the vertex array bound above remembers.
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(painter.indices_.size() * 4), painter.indices_.data(), GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    for (const Painter::Batch& batch : painter.batches_) {
        if (batch.clip) {
            // Corners are cut to the target and rounded to whole pixels, so that neighbours with a
            // common edge neither overlap nor leave a gap: 10.4 to 20.6 becomes 10 to 21. An area
            // with nothing left is skipped before the scissor is turned on.
            Vec4 clip = glm::clamp(*batch.clip, Vec4(0), Vec4(size, size));
            Vec2 from = glm::floor(Vec2(clip) + 0.5f), to = glm::floor(Vec2(clip.z, clip.w) + 0.5f);
            if (to.x <= from.x || to.y <= from.y) continue;
            glEnable(GL_SCISSOR_TEST);
            glScissor(int(from.x), int(from.y), int(to.x - from.x), int(to.y - from.y));
        }
        // Colours are multiplied by their opacity already, so they are added in full. Only what
        // lies behind is dimmed, or left as it is when a batch shines.
        GLenum behind = batch.additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
        // What shines on a layer of the screen doesn't cover what will lie below it.
        glBlendFuncSeparate(GL_ONE, behind, batch.additive && !inWorld ? GL_ZERO : GL_ONE, behind);
        Bind(0, batch.texture.get(), inWorld);
        // Squeezed into the front of the depth range, so that things further off don't cut into
        // it. The full range is back before the next batch.
        if (batch.inHand) glDepthRangef(0, kHandDepth);
        glDrawElements(GL_TRIANGLES, batch.count, GL_UNSIGNED_INT, Offset(size_t(batch.first) * 4));
        if (batch.inHand) glDepthRangef(0, 1);
        if (batch.clip) glDisable(GL_SCISSOR_TEST);
    }
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
}

// Waits until the drawing is done and copies it out. OpenGL hands over the lowest row first;
// unless the framebuffer holds the upper row first, the rows are swapped in pairs. With 5 rows, 0
// changes with 4 and 1 with 3, and the middle one stays.
Picture Gpu::Read(GLuint framebuffer, int width, int height, bool upperRowFirst) {
    Picture picture(width, height);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    if (!upperRowFirst) {
        size_t row = size_t(width) * 4;
        for (int y = 0; y < height / 2; ++y) {
            std::swap_ranges(picture.At(0, y), picture.At(0, y) + row, picture.At(0, height - 1 - y));
        }
    }
    return picture;
}

// One counter for all textures, so a number never returns, not even when an upload is thrown away
// and made again.
void Texture::Upload::Changed() {
    static uint64_t states = 1;
    state = ++states;
}

// The texture itself stays. Setting the names to 0 lets TargetOf see that a framebuffer has to be
// made again.
void Texture::Upload::ReleaseFrame() {
    if (framebuffer) glDeleteFramebuffers(1, &framebuffer);
    if (depth) glDeleteRenderbuffers(1, &depth);
    framebuffer = depth = 0;
}

// Without the Gpu that made them, the names are left alone: in another context they could belong
// to something else.
Texture::Upload::~Upload() {
    if (!IsCurrent(generation)) return;
    glDeleteTextures(1, &id);
    ReleaseFrame();
}

Mesh::Upload::~Upload() {
    if (!IsCurrent(generation)) return;
    // The hull's names are still 0 if BindHull was never called, and OpenGL skips those.
    for (GLuint buffer : {vertices, indices, hull, hullIndices}) glDeleteBuffers(1, &buffer);
    for (GLuint one : {array, hullArray}) glDeleteVertexArrays(1, &one);
}

}  // namespace engine
