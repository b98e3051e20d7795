/*
 * Renders the sun's depth map in two layers: a kept one for things at rest, and the one that is
 * read, which is patched from the first and then receives what moves. Draw first decides whether
 * the kept layer still holds; if not, it is redrawn at once, otherwise a successor for a turned
 * sun may grow beside it over several frames and is swapped in whole. A list of triangles ties the
 * layers together: places that moving things covered last frame are copied back before they are
 * drawn again. Flags on the shown models, read and written here, say which layer a thing belongs
 * to.
 */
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
constexpr float kSameLight = 0.999994f; // cosine; the sun may turn 0.2 degrees before the next shadows are begun
constexpr float kFarLight = 0.9994f;    // cosine; after 2 degrees at once there is no time to wait for them
constexpr int kShares = 10;             // frames that the next shadows take
constexpr float kLowestSun = 0.25f;     // of its height; shadows grow no longer than that allows
constexpr int kAtRest = 60;             // frames after which a thing may join those at rest
constexpr float kBlob = 0.5f;           // metres; smaller things that move cast the shadow of a ball: limbs, heads, hats
constexpr int kMostLoose = 40;          // things at rest that were not yet drawn with the others

/// What reaches the whole map.
const std::vector<Vec2> kEverything{{-1, -1}, {3, -1}, {-1, 3}};

// Adds the opaque parts of a thing, joining those that follow each other in the index buffer into
// one draw. Parts with (first, count) of (0, 36), (36, 12) and (60, 6) become two ranges, 48
// indices from 0 and 6 from 60. A transparent part also ends the running range.
void AddTo(Batches& batches, const ShownModel& model) {
    Instance instance{{model.rows[0], model.rows[1], model.rows[2]}, 0};
    int first = 0, count = 0;
    auto flush = [&] {
        if (count) batches.Add({model.coarse, first, count}, instance, 0);
        count = 0;
    };
    for (const Mesh::Part& part : model.coarse->parts) {
        if (part.transparent || (count && part.first != first + count)) flush();
        if (part.transparent) continue;
        if (!count) first = part.first;
        count += part.count;
    }
    flush();
}

}  // namespace

ShadowMap::~ShadowMap() { Release(); }

void ShadowMap::Release() {
    Gpu* gpu = Gpu::Current();
    // These names belong to the context they were made in. Under a newer one the same numbers
    // could stand for other objects, so then nothing is deleted.
    if (!gpu || gpu->Generation() != generation_) return;
    for (GLuint texture : {now_.texture, next_.texture, map_}) glDeleteTextures(1, &texture);
    for (GLuint frame : {now_.frame, next_.frame, mapFrame_}) glDeleteFramebuffers(1, &frame);
    glDeleteBuffers(1, &corners_);
    glDeleteVertexArrays(1, &array_);
}

void ShadowMap::Resize(Gpu& gpu, int size) {
    if (generation_ == gpu.Generation() && size_ == size) return;
    Release();
    generation_ = gpu.Generation();
    size_ = size;
    // No rounded eye position comes near this, so Draw finds the middle changed and fills the new
    // textures at once.
    now_.middle = Vec3(1e9f);
    for (auto [texture, frame] : {std::pair{&now_.texture, &now_.frame}, {&next_.texture, &next_.frame}, {&map_, &mapFrame_}}) {
        glGenTextures(1, texture);
        glBindTexture(GL_TEXTURE_2D, *texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, size, size);
        // Only the map that is read for shadows compares in the sampler, where linear filtering
        // blends the outcomes of neighbouring comparisons. The two kept layers are sources for the
        // copy in Draw and must give their depths unblended.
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

// The caller has bound the target framebuffer; only the matrix comes from `still`, so the two must
// fit each other. The shared batches are left empty for the next pass.
void ShadowMap::DrawBatches(Gpu& gpu, const Still& still, int& triangles) {
    const Program& program = gpu.Use(Shader::Depth);
    glUniformMatrix4fv(program.a, 1, GL_FALSE, glm::value_ptr(still.toLight));
    for (const Batches::Batch* batch : batches_.Send(gpu)) {
        const Mesh::Upload& upload = gpu.Bind(*batch->key.mesh);
        gpu.BindInstances(batch->offset);
        glDrawElementsInstanced(GL_TRIANGLES, batch->key.count, upload.indexType,
                                upload.Indices(batch->key.first, false), GLsizei(batch->instances.size()));
        triangles += batch->key.count / 3 * int(batch->instances.size());
    }
    batches_.Clear();
}

void ShadowMap::Aim(Still& still, const Shown& shown, const RoomView& rooms, Vec3 middle, Vec3 toLight, float reach) {
    still.middle = middle;
    still.light = toLight;
    still.reach = reach;
    // The map lies flat on the land and things slide onto it along the light: edges that run with its rows or
    // columns have no steps, and most streets, walls and eaves go along an axis.
    const float height = std::max(toLight.y, kLowestSun);
    // With light (0.6, 0.8, 0) the slide is 0.75: a point 4 m above the middle lands 3 m off, away
    // from the sun, and stretch is sqrt(1 + 0.5625) = 1.25. The lower bound on the height keeps
    // the slide at 4 or less, even with the sun on the horizon.
    const Vec2 slide = Vec2(toLight.x, toLight.z) / height;
    still.stretch = std::sqrt(1 + glm::dot(slide, slide));
    // Written column by column: x becomes x - slide.x * y, the map's y comes from z in the same
    // way, and depth is minus the height, so the higher of two things on one ray wins the depth
    // test.
    Mat4 flat(Vec4(1, 0, 0, 0), Vec4(-slide.x, -slide.y, -1, 0), Vec4(0, 1, 0, 0), Vec4(0, 0, 0, 1));
    still.toLight = glm::scale(Mat4(1), Vec3(1 / reach, 1 / reach, 1 / kDepth)) * flat * glm::translate(Mat4(1), -middle);
    still.toShadow = glm::translate(Mat4(1), Vec3(0.5f)) * glm::scale(Mat4(1), Vec3(0.5f)) * still.toLight;

    // From so far away the sun's rays are as good as parallel.
    constexpr float kAway = 500, kBehind = 1.001f;
    const Vec3 way = glm::normalize(Vec3(toLight.x, height, toLight.z)), sun = middle + way * kAway;
    // lookAt needs an up that isn't parallel to the view, which the y axis would be with the sun
    // overhead.
    const Vec3 up = way.y > 0.9f ? Vec3(0, 0, 1) : Vec3(0, 1, 0);
    const float slope = reach * 1.1f / kAway;
    still.shade.Begin(glm::frustum(-slope, slope, -slope, slope, 1.f, kAway * 2) * glm::lookAt(sun, middle, up), sun, kBehind);
    // Only walls at rest may shade other things, because the result is kept as long as the layer
    // is; a wall that moved away would go on hiding them. The inStillShadows flags must therefore
    // be settled before Aim runs.
    for (const ShownModel& model : shown.models) {
        if (!model.inStillShadows || !model.mesh || model.mesh->walls.empty() || model.level > 0 || model.renderer->tint.a < 1 ||
            rooms.Hides(model.center, model.half) || Distance(model.center, middle) > reach * 2 + model.radius) continue;
        for (const Mat4& wall : model.mesh->walls) still.shade.Add(model.renderer->object()->WorldMatrix() * wall);
    }
}

// The map spans -1 to 1, widened here by the longest shadow the radius can throw: 2 m with stretch
// 1.25 and reach 50 add 0.05.
bool ShadowMap::Reaches(Vec3 middle, float radius) const {
    Vec2 at = glm::abs(Vec2(now_.toLight * Vec4(middle, 1)));
    return std::max(at.x, at.y) < 1 + radius * now_.stretch / now_.reach;
}

// Whether a thing is worth drawing into the given layer. With a reach of 64 m and 2048 texels, a
// texel is 0.0625 m and a radius below 0.1875 m is left out. The size and shade tests depend on
// `still`, so the answer for `now_` need not hold for `next_`.
bool ShadowMap::Casts(const Still& still, const ShownModel& model, const RoomView& rooms) const {
    if (!model.mesh || model.level > 0 || !model.renderer->castShadows || model.renderer->tint.a < 1) return false;
    // What is smaller than a few texels leaves no shadow worth its triangles.
    if (model.radius < 3 * still.TexelMetres(size_)) return false;
    if (rooms.Hides(model.center, model.half)) return false;
    Vec3 center = Vec3(still.toLight * Vec4(model.center, 1));
    float reach = 1 + model.radius * still.stretch / still.reach;
    return std::abs(center.x) < reach && std::abs(center.y) < reach && std::abs(center.z) < 1 + model.radius / kDepth &&
           !still.shade.Hides(model.center, model.half);
}

void ShadowMap::DrawAllAnew(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 middle, Vec3 toLight, float reach, int& triangles) {
    shown.stillShadowsStale = false;
    hidden_ = rooms.Hidden();
    waiting_.Clear();
    for (ShownModel& model : shown.models) {
        // Joining takes more than kAtRest frames of rest, staying takes one, and fresh things join
        // at once. What has just moved drops out here; if it kept its flag, Draw would ask for a
        // full redraw again in each frame of its movement.
        model.inStillShadows = model.renderer->castShadows &&
                               (model.fresh || model.restingFrames > (model.inStillShadows ? 0 : kAtRest));
        model.joinsStillShadows = false;
    }
    Aim(now_, shown, rooms, middle, toLight, reach);
    for (const ShownModel& model : shown.models) {
        if (model.inStillShadows && Casts(now_, model, rooms)) AddTo(batches_, model);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, now_.frame);
    glClear(GL_DEPTH_BUFFER_BIT);
    DrawBatches(gpu, now_, triangles);
    touched_ = kEverything;
}

void ShadowMap::DrawNext(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 toLight, int& triangles) {
    if (waiting_.IsEmpty()) {
        // An empty waiting list means that no successor is under way. One is begun only for a
        // turned sun, at the same middle and reach as the present layer; a change of those goes
        // through DrawAllAnew, which drops the waiting list.
        if (glm::dot(toLight, now_.light) >= kSameLight) return;
        Aim(next_, shown, rooms, now_.middle, toLight, now_.reach);
        for (ShownModel& model : shown.models) {
            model.joinsStillShadows = !model.inStillShadows && model.renderer->castShadows && model.restingFrames > kAtRest;
            if ((model.inStillShadows || model.joinsStillShadows) && Casts(next_, model, rooms)) AddTo(waiting_, model);
        }
        // 100000 corners give a share of 10001. The added 1 makes up for the rounding down and
        // keeps the share above zero for small scenes.
        share_ = waiting_.CountCorners() / kShares + 1;
        glBindFramebuffer(GL_FRAMEBUFFER, next_.frame);
        glClear(GL_DEPTH_BUFFER_BIT);
        return;
    }
    // Things already in the kept layer need no test here: when one of them moves, Draw takes the
    // other path.
    if (std::ranges::any_of(shown.models, [](const ShownModel& model) { return model.joinsStillShadows && model.restingFrames == 0; })) {
        return waiting_.Clear();  // its shadow would stay behind: begin again
    }
    batches_.TakeFrom(waiting_, share_);
    glBindFramebuffer(GL_FRAMEBUFFER, next_.frame);
    DrawBatches(gpu, next_, triangles);
    if (!waiting_.IsEmpty()) return;
    // Texture, framebuffer, matrices and shade change places together, so ToShadow() fits what is
    // copied into the map later in this frame. The old layer becomes the target of the next round.
    std::swap(now_, next_);
    for (ShownModel& model : shown.models) model.inStillShadows |= std::exchange(model.joinsStillShadows, false);
    touched_ = kEverything;
}

void ShadowMap::DrawMoving(Gpu& gpu, const Shown& shown, const RoomView& rooms, int& triangles) {
    if (!blob_) {
        Model ball;
        ball.parts.emplace_back().shape = Shape::Sphere;
        ball.parts[0].position = Vec3(0);
        ball.parts[0].sides = 6;
        ball.parts[0].size = Vec3(2.1f);  // its flat sides take some away
        blob_ = ball.GetMesh();
    }
    touching_.clear();
    for (const ShownModel& model : shown.models) {
        if (model.inStillShadows || !Casts(now_, model, rooms)) continue;
        if (model.radius < kBlob) {
            Vec3 middle = model.mesh->bounds.Center(), half = model.mesh->bounds.Extents();
            Instance instance{};
            // Places the ball over the bounds of the mesh: each row is scaled by the half size,
            // and its offset takes in the centre of the bounds, as p * half + middle would before
            // the model's own transform.
            for (int i = 0; i < 3; ++i) {
                Vec3 turn = Vec3(model.rows[i]);
                instance.rows[i] = Vec4(turn * half, glm::dot(turn, middle) + model.rows[i].w);
            }
            batches_.Add({blob_.get(), 0, int(blob_->indices.size())}, instance, 0);
        } else {
            AddTo(batches_, model);
        }
        Vec2 center = Vec2(now_.toLight * Vec4(model.center, 1));
        // Two texels more than the shadow can cover, so that the copy next frame also reaches
        // texels at its rim. The squares are in the units of `now_`; if that layer is replaced,
        // `touched_` becomes the whole map instead.
        float side = (model.radius * now_.stretch + 2 * TexelMetres()) / now_.reach;
        Vec2 a = center - side, b = center + side;
        for (Vec2 corner : {a, Vec2(b.x, a.y), b, a, b, Vec2(a.x, b.y)}) touching_.push_back(corner);
    }
    if (!touching_.empty()) DrawBatches(gpu, now_, triangles);
    touched_.swap(touching_);
}

void ShadowMap::Draw(Gpu& gpu, Shown& shown, const RoomView& rooms, Vec3 eye, Vec3 toLight, const Quality& quality, int& triangles) {
    Resize(gpu, 2048);

    // The map lies still on the ground in wide steps, so that walking rarely moves it.
    float cell = quality.shadowDistance / 4;
    // For a distance of 60 m the step is 15 m: an eye at x = 22 gives 15, and the map moves only
    // past 22.5. The same step yields the same floats, so the exact comparison below is enough.
    Vec3 middle = glm::round(eye / cell) * cell;
    bool anew = shown.stillShadowsStale || middle != now_.middle || now_.reach != quality.shadowDistance ||
                glm::dot(toLight, now_.light) < kFarLight ||
                !std::ranges::equal(rooms.Hidden(), hidden_, [](const Bounds& a, const Bounds& b) { return a.low == b.low && a.high == b.high; });
    int loose = 0;
    for (const ShownModel& model : shown.models) {
        // A shadow can't be taken out of a finished depth layer, so one thing that leaves it costs
        // a full redraw.
        if (model.inStillShadows && (model.restingFrames == 0 || !model.renderer->castShadows)) anew = true;
        if (!model.inStillShadows && model.renderer->castShadows && model.restingFrames > kAtRest) ++loose;
    }
    if (loose > kMostLoose) anew = true;

    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDepthMask(GL_TRUE);
    glViewport(0, 0, size_, size_);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
    if (anew) {
        DrawAllAnew(gpu, shown, rooms, middle, toLight, quality.shadowDistance, triangles);
    } else {
        DrawNext(gpu, shown, rooms, toLight, triangles);
    }

    glBindFramebuffer(GL_FRAMEBUFFER, mapFrame_);
    if (!touched_.empty()) {
        gpu.Use(Shader::Restore);
        glActiveTexture(GL_TEXTURE2);
        glBindTexture(GL_TEXTURE_2D, now_.texture);
        glBindSampler(2, 0);
        glBindVertexArray(array_);
        glBindBuffer(GL_ARRAY_BUFFER, corners_);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(touched_.size() * sizeof(Vec2)), touched_.data(), GL_STREAM_DRAW);
        // The copy must also put back depths farther than those that moving things left, so it
        // passes everywhere. The depth test stays enabled because without it OpenGL writes no
        // depth.
        glDepthFunc(GL_ALWAYS);
        glDisable(GL_CULL_FACE);
        glDrawArrays(GL_TRIANGLES, 0, GLsizei(touched_.size()));
        glEnable(GL_CULL_FACE);
        glDepthFunc(GL_LEQUAL);
    }
    DrawMoving(gpu, shown, rooms, triangles);
    glDisable(GL_POLYGON_OFFSET_FILL);
    // Being fresh lasts for one call. A thing that missed a full redraw in it has to earn its
    // place by resting.
    for (ShownModel& model : shown.models) model.fresh = false;
}

}  // namespace engine
