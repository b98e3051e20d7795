#include "engine/render/ShadowMap.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/type_ptr.hpp>

#include "engine/render/Model.h"
#include "engine/render/ModelRenderer.h"

namespace engine {

namespace {

constexpr float kDepth = 120;           // metres in front of and behind the middle that can cast shadows
constexpr float kSameLight = 0.999994f; // cosine; the sun may turn 0.2 degrees before all is drawn anew
constexpr float kLowestSun = 0.25f;     // of its height; shadows grow no longer than that allows
constexpr int kAtRest = 60;             // frames after which a thing may join those at rest
constexpr float kBlob = 0.5f;           // metres; smaller things that move cast the shadow of a ball: limbs, heads, hats
constexpr int kMostLoose = 40;          // things at rest that were not yet drawn with the others

}  // namespace

ShadowMap::~ShadowMap() { Release(); }

void ShadowMap::Release() {
    Gpu* gpu = Gpu::Current();
    if (!gpu || gpu->Generation() != generation_) return;
    for (GLuint texture : {still_, map_}) glDeleteTextures(1, &texture);
    for (GLuint frame : {stillFrame_, mapFrame_}) glDeleteFramebuffers(1, &frame);
    glDeleteBuffers(1, &corners_);
    glDeleteVertexArrays(1, &array_);
}

void ShadowMap::Resize(Gpu& gpu, int size) {
    if (generation_ == gpu.Generation() && size_ == size) return;
    Release();
    generation_ = gpu.Generation();
    size_ = size;
    middle_ = Vec3(1e9f);
    for (auto [texture, frame] : {std::pair{&still_, &stillFrame_}, {&map_, &mapFrame_}}) {
        glGenTextures(1, texture);
        glBindTexture(GL_TEXTURE_2D, *texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, size, size);
        bool compared = texture == &map_;
        GLint filter = compared ? GL_LINEAR : GL_NEAREST;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        if (compared) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glGenFramebuffers(1, frame);
        glBindFramebuffer(GL_FRAMEBUFFER, *frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, *texture, 0);
        GLenum none = GL_NONE;
        glDrawBuffers(1, &none);
        glReadBuffer(GL_NONE);
    }
    glGenBuffers(1, &corners_);
    glGenVertexArrays(1, &array_);
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, corners_);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vec2), nullptr);
}

void ShadowMap::DrawBatches(Gpu& gpu, int& triangles) {
    const Program& program = gpu.Use(Shader::Depth);
    glUniformMatrix4fv(program.a, 1, GL_FALSE, glm::value_ptr(toLight_));
    for (const Batches::Batch* batch : batches_.Send(gpu)) {
        const Mesh::Upload& upload = gpu.Bind(*batch->key.mesh);
        gpu.BindInstances(batch->offset);
        glDrawElementsInstanced(GL_TRIANGLES, batch->key.count, upload.indexType,
                                upload.Indices(batch->key.first, false), GLsizei(batch->instances.size()));
        triangles += batch->key.count / 3 * int(batch->instances.size());
    }
    batches_.Clear();
}

void ShadowMap::FindShade(const Shown& shown, const RoomView& rooms) {
    // From so far away the sun's rays are as good as parallel.
    constexpr float kAway = 500, kBehind = 1.001f;
    const Vec3 way = glm::normalize(Vec3(light_.x, std::max(light_.y, kLowestSun), light_.z)), sun = middle_ + way * kAway;
    const Vec3 up = way.y > 0.9f ? Vec3(0, 0, 1) : Vec3(0, 1, 0);
    const float slope = reach_ * 1.1f / kAway;
    shade_.Begin(glm::frustum(-slope, slope, -slope, slope, 1.f, kAway * 2) * glm::lookAt(sun, middle_, up), sun, kBehind);
    for (const ShownModel& model : shown.models) {
        if (!model.inStillShadows || !model.mesh || model.mesh->walls.empty() || model.level > 0 || model.renderer->tint.a < 1 ||
            rooms.Hides(model.center, model.half) || Distance(model.center, middle_) > reach_ * 2 + model.radius) continue;
        for (const Mat4& wall : model.mesh->walls) shade_.Add(model.renderer->object()->WorldMatrix() * wall);
    }
}

bool ShadowMap::Reaches(Vec3 middle, float radius) const {
    Vec2 at = glm::abs(Vec2(toLight_ * Vec4(middle, 1)));
    return std::max(at.x, at.y) < 1 + radius * stretch_ / reach_;
}

void ShadowMap::Draw(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 eye, Vec3 toLight, const Quality& quality, int& triangles) {
    Resize(gpu, 2048);

    // The map lies still on the ground in wide steps, so that walking rarely moves it.
    float cell = quality.shadowDistance / 4;
    Vec3 middle = glm::round(eye / cell) * cell;
    bool anew = shown.stillShadowsStale || middle != middle_ || reach_ != quality.shadowDistance ||
                glm::dot(toLight, light_) < kSameLight ||
                !std::ranges::equal(rooms.Hidden(), hidden_, [](const Bounds& a, const Bounds& b) { return a.low == b.low && a.high == b.high; });
    int loose = 0;
    for (const ShownModel& model : shown.models) {
        if (model.inStillShadows && (model.restingFrames == 0 || !model.renderer->castShadows)) anew = true;
        if (!model.inStillShadows && model.renderer->castShadows && model.restingFrames > kAtRest) ++loose;
    }
    if (loose > kMostLoose) anew = true;

    auto casts = [&](const ShownModel& model) {
        if (!model.mesh || model.level > 0 || !model.renderer->castShadows || model.renderer->tint.a < 1) return false;
        // What is smaller than a few texels leaves no shadow worth its triangles.
        if (model.radius < 3 * TexelMetres()) return false;
        if (rooms.Hides(model.center, model.half)) return false;
        Vec3 center = Vec3(toLight_ * Vec4(model.center, 1));
        float reach = 1 + model.radius * stretch_ / reach_;
        return std::abs(center.x) < reach && std::abs(center.y) < reach && std::abs(center.z) < 1 + model.radius / kDepth &&
               !shade_.Hides(model.center, model.half);
    };
    auto add = [&](const ShownModel& model) {
        Instance instance{{model.rows[0], model.rows[1], model.rows[2]}, 0};
        int first = 0, count = 0;
        auto flush = [&] {
            if (count) batches_.Add({model.coarse, first, count}, instance, 0);
            count = 0;
        };
        for (const Mesh::Part& part : model.coarse->parts) {
            if (part.transparent || (count && part.first != first + count)) flush();
            if (part.transparent) continue;
            if (!count) first = part.first;
            count += part.count;
        }
        flush();
    };

    if (!blob_) {
        Model ball;
        ball.parts.emplace_back().shape = Shape::Sphere;
        ball.parts[0].position = Vec3(0);
        ball.parts[0].sides = 6;
        ball.parts[0].size = Vec3(2.1f);  // its flat sides take some away
        blob_ = ball.GetMesh();
    }
    auto addBlob = [&](const ShownModel& model) {
        Vec3 middle = model.mesh->bounds.Center(), half = model.mesh->bounds.Extents();
        Instance instance{};
        for (int i = 0; i < 3; ++i) {
            Vec3 turn = Vec3(model.rows[i]);
            instance.rows[i] = Vec4(turn * half, glm::dot(turn, middle) + model.rows[i].w);
        }
        batches_.Add({blob_.get(), 0, int(blob_->indices.size())}, instance, 0);
    };

    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDepthMask(GL_TRUE);
    glViewport(0, 0, size_, size_);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
    if (anew) {
        shown.stillShadowsStale = false;
        middle_ = middle;
        light_ = toLight;
        hidden_ = rooms.Hidden();
        reach_ = quality.shadowDistance;
        // The map lies flat on the land and things slide onto it along the light: edges that run with its rows or
        // columns have no steps, and most streets, walls and eaves go along an axis.
        Vec2 slide = Vec2(toLight.x, toLight.z) / std::max(toLight.y, kLowestSun);
        stretch_ = std::sqrt(1 + glm::dot(slide, slide));
        Mat4 flat(Vec4(1, 0, 0, 0), Vec4(-slide.x, -slide.y, -1, 0), Vec4(0, 1, 0, 0), Vec4(0, 0, 0, 1));
        toLight_ = glm::scale(Mat4(1), Vec3(1 / reach_, 1 / reach_, 1 / kDepth)) * flat * glm::translate(Mat4(1), -middle);
        toShadow_ = glm::translate(Mat4(1), Vec3(0.5f)) * glm::scale(Mat4(1), Vec3(0.5f)) * toLight_;
        for (ShownModel& model : shown.models) {
            model.inStillShadows = model.renderer->castShadows &&
                                   (model.fresh || model.restingFrames > (model.inStillShadows ? 0 : kAtRest));
        }
        FindShade(shown, rooms);
        for (const ShownModel& model : shown.models) {
            if (model.inStillShadows && casts(model)) add(model);
        }
        glBindFramebuffer(GL_FRAMEBUFFER, stillFrame_);
        glClear(GL_DEPTH_BUFFER_BIT);
        DrawBatches(gpu, triangles);
        touched_ = {{-1, -1}, {3, -1}, {-1, 3}};
    }

    glBindFramebuffer(GL_FRAMEBUFFER, mapFrame_);
    if (!touched_.empty()) {
        gpu.Use(Shader::Restore);
        glActiveTexture(GL_TEXTURE2);
        glBindTexture(GL_TEXTURE_2D, still_);
        glBindSampler(2, 0);
        glBindVertexArray(array_);
        glBindBuffer(GL_ARRAY_BUFFER, corners_);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(touched_.size() * sizeof(Vec2)), touched_.data(), GL_STREAM_DRAW);
        glDepthFunc(GL_ALWAYS);
        glDisable(GL_CULL_FACE);
        glDrawArrays(GL_TRIANGLES, 0, GLsizei(touched_.size()));
        glEnable(GL_CULL_FACE);
        glDepthFunc(GL_LEQUAL);
    }
    touching_.clear();
    for (const ShownModel& model : shown.models) {
        if (model.inStillShadows || !casts(model)) continue;
        model.radius < kBlob ? addBlob(model) : add(model);
        Vec2 center = Vec2(toLight_ * Vec4(model.center, 1));
        float side = (model.radius * stretch_ + 2 * TexelMetres()) / reach_;
        Vec2 a = center - side, b = center + side;
        for (Vec2 corner : {a, Vec2(b.x, a.y), b, a, b, Vec2(a.x, b.y)}) touching_.push_back(corner);
    }
    if (!touching_.empty()) DrawBatches(gpu, triangles);
    touched_.swap(touching_);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

}  // namespace engine
