/*
 * Draws the frame from what Shown lists. DrawFrame lets Prepare refresh moved models and choose
 * the sun, makes shadows and lamp light once around the main camera, then runs State::Draw for
 * cameras with a texture, next for those on the screen, and draws overlays last. In State::Draw,
 * Collect sorts visible parts into far things, batches and late parts; the first two are drawn
 * before the sky, the late ones after it. The cameras share these lists in turn, so they must be
 * emptied between one camera and the next.
 */
#include "engine/render/Renderer.h"

#include <algorithm>
#include <cmath>
#include <span>

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/type_ptr.hpp>

#include "engine/Time.h"
#include "engine/render/Batches.h"
#include "engine/render/Camera.h"
#include "engine/render/Cover.h"
#include "engine/render/DetailLevels.h"
#include "engine/render/Display.h"
#include "engine/render/Environment.h"
#include "engine/render/FarThings.h"
#include "engine/render/LampLight.h"
#include "engine/render/Light.h"
#include "engine/render/Loose.h"
#include "engine/render/ModelRenderer.h"
#include "engine/render/Outline.h"
#include "engine/render/Painter.h"
#include "engine/render/Quality.h"
#include "engine/render/Room.h"
#include "engine/render/SceneTarget.h"
#include "engine/render/ScreenLayer.h"
#include "engine/render/ShadowMap.h"
#include "engine/render/Shown.h"
#include "engine/render/Sky.h"

namespace engine {

// After layout and animation, before what waits for the end of the frame.
REGISTER_SYSTEM(Renderer, 1000);

namespace {

constexpr float kHorizon = 1500;         // metres that one sees where there is sky; how far away usual things are shown is the camera's choice
constexpr float kSmallestPixels = 1.2f;  // things smaller than this are left away
constexpr float kWallPixels = 25;        // walls smaller than this hide too little
constexpr float kFinePixels = 80;        // a thing smaller than this is drawn with the coarse mesh
constexpr float kCoarsePixels = 160;     // a metre smaller than this is drawn with the coarse mesh
constexpr float kSmall = 1.5f;           // metres; what is larger isn't drawn together with other far things
constexpr float kLand = 30;              // metres; of what is so large there is only one
constexpr float kFarSize = 20, kFarPixels = 70;  // the same for the mesh for very far

/// Light is added up in linear light; see the shaders for the curve.
Vec3 Linear(const Color& color) { return {color.r * color.r, color.g * color.g, color.b * color.b}; }
// The weights add up to 1, so white gives 1.
float Bright(Vec3 color) { return glm::dot(color, Vec3(0.3f, 0.6f, 0.1f)); }

SkyColors Mix(const SkyColors& a, const SkyColors& b, float share) {
    SkyColors mixed;
    mixed.top = Lerp(a.top, b.top, share);
    mixed.middle = Lerp(a.middle, b.middle, share);
    mixed.horizon = Lerp(a.horizon, b.horizon, share);
    mixed.cloud = Lerp(a.cloud, b.cloud, share);
    mixed.cloudShade = Lerp(a.cloudShade, b.cloudShade, share);
    mixed.stars = Lerp(a.stars, b.stars, share);
    return mixed;
}

/// The part of space that a camera sees.
struct Frustum {
    // Left, right, two for the height, near and far, with normals that point inwards. Sees relies
    // on the far plane being the last.
    Vec4 planes[6];
    explicit Frustum(const Mat4& toClip) {
        // glm stores columns, so the transposed matrix gives the rows. A point is inside where -w
        // <= x <= w, and so on for y and z: row 3 plus or minus row i is then at least 0.
        Mat4 rows = glm::transpose(toClip);
        for (int i = 0; i < 3; ++i) {
            planes[i * 2] = rows[3] + rows[i];
            planes[i * 2 + 1] = rows[3] - rows[i];
        }
        for (Vec4& plane : planes) plane /= glm::length(Vec3(plane));
    }
    // Reach is how far the box extends along the plane's normal: with the normal (1, 0, 0) and
    // half.x = 2, a box whose center lies 1.5 outside still counts as seen. A box near a corner of
    // the view may pass though it is outside; one that is partly inside isn't refused.
    bool Sees(Vec3 center, Vec3 half, bool atAnyDistance = false) const {
        for (const Vec4& plane : std::span(planes).first(atAnyDistance ? 5 : 6)) {
            float reach = std::abs(plane.x) * half.x + std::abs(plane.y) * half.y + std::abs(plane.z) * half.z;
            if (plane.x * center.x + plane.y * center.y + plane.z * center.z + plane.w < -reach) return false;
        }
        return true;
    }
};

// Metres from the eye to the nearest point of the box, 0 inside it: a center 10 away along x with
// half.x = 2 gives 8.
float Away(Vec3 eye, Vec3 center, Vec3 half) { return glm::length(glm::max(glm::abs(center - eye) - half, Vec3(0))); }

/// A see-through part, or another that must be drawn after everything behind it.
struct LatePart {
    float distance;
    BatchKey key;
    Instance instance;
};

}  // namespace

// What lasts between frames. The sun is a borrowed pointer that Prepare looks up anew; hasShadows
// and hasLamps are set by DrawFrame and then hold for the cameras drawn after it.
struct Renderer::State {
    std::vector<Overlay*> overlays;
    Batches batches;
    FarThings farThings;
    Cover cover;
    std::vector<LatePart> late;
    ShadowMap shadowMap;
    bool hasShadows = false;
    LampLight lampLight;
    bool hasLamps = false;
    Sky sky_;
    SceneTarget sceneTarget;
    ScreenLayer screenLayer;
    int64_t preparedFrame = -1;
    const Light* sun = nullptr;
    Counts counts;

    void Prepare();
    void Draw(Gpu& gpu, Camera& camera, const DrawTarget& target, bool flipped);
    void CollectWalls(const Camera& camera, const Frustum& frustum, const Mat4& toClip, float pixelsPerMetre);
    void Collect(const Camera& camera, const Frustum& frustum, const Mat4& toClip, float pixelsPerMetre);
    unsigned LightFlags(bool shadowed, bool lamps, const ViewBlock& view) const;
    void DrawFarThings(Gpu& gpu, const Camera& camera, const ViewBlock& view);
    void DrawPart(Gpu& gpu, const BatchKey& key, size_t offset, int count, bool blended, const ViewBlock& view);
    void DrawLate(Gpu& gpu, const ViewBlock& view);
    void DrawOutlines(Gpu& gpu, const Camera& camera, const DrawTarget& target);
};

Renderer::Renderer() : state_(std::make_unique<State>()) {}
Renderer::~Renderer() = default;

// The pointer is borrowed: an overlay must be removed before it is destroyed.
void Renderer::AddOverlay(Overlay* overlay) { state_->overlays.push_back(overlay); }
void Renderer::RemoveOverlay(Overlay* overlay) { std::erase(state_->overlays, overlay); }

/// Finds out what moved since the last look.
void Renderer::State::Prepare() {
    Shown& shown = Shown::Get();
    for (ShownModel& model : shown.models) {
        const std::shared_ptr<Mesh>& mesh = model.renderer->GetMesh();
        uint32_t pose = model.renderer->object()->PoseVersion(), version = mesh ? mesh->Version() : 0;
        // Collect sets this just for models in a group of detail levels, so the others need the
        // reset.
        model.level = 0;
        // Same mesh, same version and same pose mean that rows and bounds still hold. The coarse
        // and far meshes too are fetched again only when one of these three differs.
        if (mesh.get() == model.mesh && version == model.meshVersion && pose == model.pose) {
            ++model.restingFrames;
            continue;
        }
        model.restingFrames = 0;
        model.mesh = mesh.get();
        model.coarse = model.renderer->GetCoarseMesh().get();
        model.far = model.renderer->GetFarMesh().get();
        model.meshVersion = version;
        model.pose = pose;
        // With the pointer set to null the comparison above fails next time, so a mesh that is
        // still empty is looked at again until it has bounds. Collect passes over models whose
        // mesh is null.
        if (!mesh || mesh->bounds.IsEmpty()) {
            model.mesh = nullptr;
            continue;
        }
        const Mat4& place = model.renderer->object()->WorldMatrix();
        // The fourth row of a placing matrix is 0, 0, 0, 1, so three rows are enough for an
        // instance.
        Mat4 rows = glm::transpose(place);
        for (int i = 0; i < 3; ++i) model.rows[i] = rows[i];
        Bounds bounds = mesh->bounds.Moved(place);
        model.center = bounds.Center();
        model.half = bounds.Extents();
        model.radius = glm::length(model.half);
    }
    sun = nullptr;
    // Starting at 0 leaves out lights without brightness, and of equals the first stays. Colors
    // are squared before they are weighed: grey 0.5 at intensity 2 gives 0.25 * 2 = 0.5 and loses
    // to white at intensity 1.
    float most = 0;
    for (const Light* light : shown.lights) {
        if (light->kind != Light::Kind::Directional || !light->IsAlive()) continue;
        float bright = Bright(Linear(light->color)) * light->intensity;
        if (bright > most) {
            most = bright;
            sun = light;
        }
    }
}

// A display that draws only when read gets no picture from here; DrawFrame has to be called for
// it.
void Renderer::EndFrame() {
    Display* display = Display::Current();
    if (display && !display->DrawsOnlyWhenRead() && !display->IsHidden()) DrawFrame();
}

void Renderer::DrawFrame() {
    Display* display = Display::Current();
    Gpu* gpu = Gpu::Current();
    if (!gpu) return;
    State& state = *state_;
    Shown& shown = Shown::Get();
    const Quality& quality = Quality::Current();
    state.counts = {};
    state.Prepare();

    std::vector<Camera*> cameras;
    for (Camera* camera : shown.cameras) {
        if (camera->IsAlive()) cameras.push_back(camera);
    }
    // Stable, so that cameras of the same order keep their places from one frame to the next as
    // long as the list does.
    std::stable_sort(cameras.begin(), cameras.end(), [](Camera* a, Camera* b) { return a->order < b->order; });

    Ref<Camera> main = Camera::Main();
    // The map is made once, around the main camera, and serves the other cameras too. Without a
    // main camera none of them has shadows.
    state.hasShadows = main && state.sun && state.sun->shadows && quality.shadows != ShadowQuality::Off &&
                       quality.shadowDistance > 0;
    if (state.hasShadows) {
        state.shadowMap.Draw(*gpu, shown, RoomView(*main), main->object()->Position(), -state.sun->object()->Forward(), quality,
                             state.counts.triangles);
    }
    state.hasLamps = main && state.lampLight.Update(*gpu, shown, main->object()->Position(), quality.lamps);
    // Textures come before the screen, so that a screen camera that shows one gets this frame's
    // picture.
    for (Camera* camera : cameras) {
        if (camera->Target()) state.Draw(*gpu, *camera, gpu->TargetOf(*camera->Target()), true);
    }
    int width = display->Width(), height = display->Height();
    DrawTarget target = state.sceneTarget.Begin(*gpu, width, height, quality);
    auto first = std::ranges::find_if(cameras, [](Camera* camera) { return !camera->Target(); });
    if (first == cameras.end() || (*first)->viewport != Vec4(0, 0, 1, 1)) {
        // What no camera draws to is black.
        glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    for (Camera* camera : cameras) {
        if (!camera->Target()) state.Draw(*gpu, *camera, target, false);
    }
    // The scene is finished before the overlays are painted: they go by the display's width and
    // height, not by the size of the scene's target.
    state.sceneTarget.End(*gpu, width, height, quality);

    if (!state.overlays.empty()) {
        std::stable_sort(state.overlays.begin(), state.overlays.end(),
                         [](Overlay* a, Overlay* b) { return a->DrawOrder() < b->DrawOrder(); });
        Painter painter;
        // Goes over a copy, so that an overlay may add or remove others while it draws. One that
        // is removed meanwhile still has its turn in this pass and must live until then.
        for (Overlay* overlay : std::vector(state.overlays)) overlay->DrawScreen(painter, {width, height});
        state.screenLayer.Draw(*gpu, painter, width, height);
    }
    counts_ = state.counts;
}

// Draws one camera outside the usual frame. The shadow map and the lamp grid stay those of the
// last DrawFrame, and a camera without a texture goes straight to framebuffer 0, past the scene's
// target and without overlays. The published counts don't change.
void Renderer::Draw(Camera& camera) {
    Gpu* gpu = Gpu::Current();
    if (!gpu) return;
    state_->Prepare();
    if (camera.Target()) {
        state_->Draw(*gpu, camera, gpu->TargetOf(*camera.Target()), true);
    } else {
        Display* display = Display::Current();
        state_->Draw(*gpu, camera, {0, display->Width(), display->Height()}, false);
    }
}

/// After it is known what is shown at all.
void Renderer::State::CollectWalls(const Camera& camera, const Frustum& frustum, const Mat4& toClip, float pixelsPerMetre) {
    const Vec3 eye = camera.object()->Position();
    // Comes before the return because Collect asks cover.Hides for orthographic cameras as well;
    // no walls are added for those.
    cover.Begin(toClip, eye);
    if (camera.orthographic) return;
    for (const ShownModel& model : Shown::Get().models) {
        if (!model.mesh || model.mesh->walls.empty() || model.hidden || !frustum.Sees(model.center, model.half)) continue;
        const ModelRenderer& renderer = *model.renderer;
        const int layer = renderer.object()->Layer();
        // Other materials may let light through.
        if (layer == layer::kHeld || !camera.sees.Has(layer) || !renderer.IsAlive() || renderer.tint.a < 1 ||
            !renderer.materials.empty() || !renderer.slots_.empty()) continue;
        const Mat4& place = renderer.object()->WorldMatrix();
        for (const Mat4& wall : model.mesh->walls) {
            // A wall is a matrix that places a cube with edges of 1 around the origin. The columns
            // are therefore whole edges, and half of their absolute sum is the half size of the
            // upright box around it: an edge of 4 metres along x gives 2.
            Mat4 box = place * wall;
            Vec3 half = (glm::abs(Vec3(box[0])) + glm::abs(Vec3(box[1])) + glm::abs(Vec3(box[2]))) / 2.f, middle(box[3]);
            float away = glm::length(glm::max(glm::abs(eye - middle) - half, Vec3(0)));
            // The size in pixels, half * pixelsPerMetre / away, is compared with away multiplied
            // over, so that an eye inside the box doesn't divide by 0. At 500 pixels a metre, a
            // half diagonal of 1 metre is enough up to 20 metres: 500 against 25 * 20.
            if (glm::length(half) * pixelsPerMetre < kWallPixels * away || !frustum.Sees(middle, half)) continue;
            cover.Add(box);
        }
    }
}

// Settles first which models are hidden, then which walls cover others, and last sorts the parts
// of what remains. Each step reads what the one before has written.
void Renderer::State::Collect(const Camera& camera, const Frustum& frustum, const Mat4& toClip, float pixelsPerMetre) {
    Shown& shown = Shown::Get();
    Vec3 eye = camera.object()->Position();
    // For a view with perspective, pixelsPerMetre holds at a distance of 1 metre. A picture 1080
    // high with a field of view of 60 degrees has 540 / 0.577 = 935, so a metre takes about 94
    // pixels at a distance of 10 metres. The lower limit keeps an eye at the very center from
    // dividing by 0.
    auto pixels = [&](float size, Vec3 at) {
        return camera.orthographic ? size * pixelsPerMetre : size * pixelsPerMetre / std::max(Distance(at, eye), 0.01f);
    };
    RoomView rooms(camera);
    // Assigned, not added, so that nothing remains from the camera before; the detail levels below
    // can then only hide more.
    for (ShownModel& model : shown.models) model.hidden = rooms.Hides(model.center, model.half);
    float high = camera.PictureSize().y * camera.viewport.w;
    for (const DetailLevels* group : shown.detailLevels) {
        if (!group->IsAlive()) continue;
        // The second column's length is the object's scale along its own upward axis, so a group
        // stretched to twice its height counts as twice the size.
        float size = group->Size() * glm::length(Vec3(group->object()->WorldMatrix()[1]));
        // LevelFor gets a share of the picture's height: 270 pixels of 1080 are 0.25.
        int level = group->LevelFor(pixels(size, group->object()->ToWorld(group->Center())) / high);
        for (int i = 0; i < int(group->levels.size()); ++i) {
            for (const Ref<ModelRenderer>& renderer : group->levels[size_t(i)].renderers) {
                // place_ is the index into shown.models; below 0 the renderer has no entry there.
                if (!renderer || renderer->place_ < 0) continue;
                ShownModel& model = shown.models[size_t(renderer->place_)];
                // A level outside the list hides the whole group. A renderer listed in two levels
                // would be hidden by the one that isn't chosen.
                model.hidden |= i != level;
                model.level = i;
            }
        }
    }
    // Has to stand between the two: it skips hidden models, and the loop below asks the cover.
    CollectWalls(camera, frustum, toClip, pixelsPerMetre);
    for (const ShownModel& model : shown.models) {
        if (!model.mesh || model.hidden) continue;
        const ModelRenderer& renderer = *model.renderer;
        // Matches Draw, which moves the far end of the view outwards just for cameras that show
        // the sky.
        const bool atAnyDistance = renderer.atAnyDistance && camera.clear == Camera::Clear::Sky;
        if (!frustum.Sees(model.center, model.half, atAnyDistance)) continue;
        if (!camera.sees.Has(renderer.object()->Layer()) || !renderer.IsAlive()) continue;
        float distance = Distance(model.center, eye);
        float metre = pixels(1, model.center), size = metre * model.radius * 2;
        if (size < kSmallestPixels) continue;
        // Far implies coarse, as both of its limits are lower, so it is asked first below. With
        // 935 pixels a metre at 1 metre, things turn coarse beyond about 5.8 metres and far beyond
        // about 13.4, or sooner when they are small.
        bool isCoarse = size < kFinePixels || metre < kCoarsePixels, isFar = size < kFarSize || metre < kFarPixels;
        // The chosen mesh is used without a check, so a model that has a mesh must have a coarse
        // and a far one as well.
        Mesh* mesh = isFar ? model.far : isCoarse ? model.coarse : model.mesh;
        // Things in the hand and those that shine through walls must not be dropped because a wall
        // stands before them.
        const bool inFront = renderer.object()->Layer() == layer::kHeld || std::ranges::any_of(renderer.materials, [](const Asset<Material>& one) {
            return one && one->throughWalls;
        });
        if (!inFront && cover.Hides(model.center, model.half)) continue;
        ++counts.things;
        const bool lamps = hasLamps && lampLight.Reaches(model.center, model.half);
        const bool shadowed = hasShadows && renderer.receiveShadows && shadowMap.Reaches(model.center, model.radius);
        const float away = Away(eye, model.center, model.half);
        BatchKey run;  // squares of land beside each other that look alike are one call
        Instance runInstance{};
        // With the eye inside two boxes, away is 0 for both and the small addition decides: a room
        // with a radius of 5 gets 0.005, land with a radius of 100 gets 0.1.
        auto addRun = [&] {
            // Around the eye, rooms come before the land they stand on.
            if (run.count > 0) batches.Add(run, runInstance, away + model.radius * 0.001f);
            run.count = 0;
        };
        for (const Mesh::Part& part : mesh->parts) {
            BatchKey key{mesh, part.first, part.count, part.texture.Get(), nullptr, shadowed,
                         renderer.object()->Layer() == layer::kHeld, lamps};
            // Parts with bounds of their own are tested again, which can only take light and
            // shadow away from what the whole model has. Parts without bounds keep the model's
            // answers.
            if (!part.bounds.IsEmpty()) {
                Bounds bounds = part.bounds.Moved(renderer.object()->WorldMatrix());
                Vec3 center = bounds.Center(), half = bounds.Extents();
                if (!frustum.Sees(center, half, atAnyDistance) || (!inFront && cover.Hides(center, half))) continue;
                key.lamps = lamps && lampLight.Reaches(center, half);
                key.shadowed = shadowed && shadowMap.Reaches(center, glm::length(half));
            }
            if (part.tiled && part.texture) part.texture->repeats = true;
            Color color = renderer.tint;
            auto slot = size_t(part.slot);
            if (slot < renderer.materials.size()) key.material = renderer.materials[slot].Get();
            const ModelRenderer::Slot* own = slot < renderer.slots_.size() ? &renderer.slots_[slot] : nullptr;
            // A color of the slot replaces the material's, and the tint is multiplied with either:
            // a tint of 0.5 over 0.5 gives 0.25. Alpha goes the same way, so a tint can turn a
            // solid part into a late one.
            Color over = own && own->color ? *own->color : key.material ? Color(key.material->color) : Color();
            color = {color.r * over.r, color.g * over.g, color.b * over.b, color.a * over.a};
            if (color.a <= 0) continue;
            // The slot's texture goes before the material's, and that before the part's own.
            if (own && own->texture) {
                key.texture = own->texture.get();
            } else if (key.material && key.material->texture) {
                key.texture = key.material->texture.Get();
            }
            Instance instance{{model.rows[0], model.rows[1], model.rows[2]}, PackColor(color)};
            bool isLate = part.transparent || color.a < 1 ||
                          (key.material && (key.material->additive || key.material->throughWalls));
            // The order matters: farThings.Add takes the part when it returns true, so the
            // conditions before it must have ruled out what DrawFarThings can't show, such as
            // textures, materials and things in the hand. What is left extends the run or begins a
            // new one.
            if (isLate) {
                late.push_back({distance, key, instance});
            } else if (isCoarse && model.radius < kSmall && !key.texture && !key.material && !key.inHand &&
                       farThings.Add(*mesh, part, instance, key.shadowed, key.lamps, away)) {
                // Drawn with the others.
            } else if (run.count > 0 && model.radius > kLand && instance.tint == runInstance.tint && run.IsFollowedBy(key)) {
                // Only the count grows, as the next part's indices start where the run ends: 600
                // from index 0 and 300 from index 600 become one call with 900.
                run.count += key.count;
            } else {
                addRun();
                run = key;
                runInstance = instance;
            }
            counts.triangles += part.count / 3;
        }
        // The last run is still open here, and without this it would not be drawn.
        addRun();
    }
    AddParticleModels(batches, shown, camera, [&](Vec3 middle, Vec3 half) {
        return frustum.Sees(middle, half) && !cover.Hides(middle, half);
    });
}

// The view has the last word: shadow.y is 0 for a camera without shadows and fog.z is 0 without
// fog, whatever the part asks for. Soft shadows are a flag on top of the plain one.
unsigned Renderer::State::LightFlags(bool shadowed, bool lamps, const ViewBlock& view) const {
    shadowed = shadowed && hasShadows && view.shadow.y > 0;
    return (shadowed ? kShadowed : 0u) | (shadowed && Quality::Current().shadows == ShadowQuality::Soft ? kSoftShadows : 0u) |
           (hasLamps && lamps ? kLamps : 0u) | (view.fog.z > 0 ? kWorldFog : 0u);
}

void Renderer::State::DrawFarThings(Gpu& gpu, const Camera& camera, const ViewBlock& view) {
    // A w of 0 marks a direction instead of a place, since an orthographic view has no single
    // point that it looks from.
    const Vec4 eye = camera.orthographic ? Vec4(-camera.object()->Forward(), 0) : view.eye;
    // Light and shadow are chosen by the shader's flags, so the far things take up to four calls,
    // one for each combination that has corners.
    for (bool shadowed : {false, true}) {
        for (bool lamps : {false, true}) {
            const int corners = farThings.Bind(gpu, eye, shadowed, lamps);
            if (corners == 0) continue;
            glUniform4f(gpu.Use(Shader::Lit, LightFlags(shadowed, lamps, view)).a, 0, 0, 0, 0);
            glDrawElements(GL_TRIANGLES, corners, GL_UNSIGNED_SHORT, nullptr);
            ++counts.calls;
        }
    }
    // The next camera collects its own; what stayed would be drawn again for it.
    farThings.Clear();
}

void Renderer::State::DrawPart(Gpu& gpu, const BatchKey& key, size_t offset, int count, bool blended, const ViewBlock& view) {
    const Material* material = key.material;
    unsigned flags = (key.texture ? kTextured : 0u) | (blended ? kBlended : 0u) | LightFlags(key.shadowed, key.lamps, view);
    const Program& program = gpu.Use(Shader::Lit, flags);
    glUniform4f(program.a, material ? material->glow : 0, material && material->replacesColor, 0, 0);
    if (key.texture) {
        Vec2 tiling(1), moved(0);
        if (material) {
            tiling = material->tiling;
            // The time starts over each hour because a float loses its fine steps as it grows, and
            // the texture would jerk. With a scroll of 0.25, second 3610 becomes 10, then 2.5, of
            // which 0.5 remains.
            moved = glm::fract(material->scroll * float(std::fmod(Time::Now(), 3600.0)));
        }
        glUniform4f(program.b, tiling.x, tiling.y, moved.x, moved.y);
        gpu.Bind(0, key.texture, true);
    }
    // DrawLate's blending keeps 1 - alpha of what lies behind, so an alpha of 0 adds light without
    // darkening. This number tells the shader which of the two is wanted.
    if (blended) glUniform4f(program.c, material && material->additive ? 0.f : 1.f, 0, 0, 0);
    const Mesh::Upload& upload = gpu.Bind(*key.mesh);
    gpu.BindInstances(offset);
    if (material && material->doubleSided) glDisable(GL_CULL_FACE);
    // Things in the hand get the front slice of the depth range, so that walls close to the eye
    // don't cut into them. The full range must be back before the next part.
    if (key.inHand) glDepthRangef(0, kHandDepth);
    glDrawElementsInstanced(GL_TRIANGLES, key.count, upload.indexType, upload.Indices(key.first, key.texture), count);
    if (key.inHand) glDepthRangef(0, 1);
    if (material && material->doubleSided) glEnable(GL_CULL_FACE);
    ++counts.calls;
}

void Renderer::State::DrawLate(Gpu& gpu, const ViewBlock& view) {
    if (late.empty()) return;
    // Farthest first, as see-through things must be laid over what is behind them. Parts of one
    // model have the same distance, and the stable sort keeps them in the order of the mesh.
    std::stable_sort(late.begin(), late.end(), [](const LatePart& a, const LatePart& b) { return a.distance > b.distance; });
    std::vector<Instance> instances;
    for (const LatePart& part : late) instances.push_back(part.instance);
    size_t offset = gpu.Stream(instances.data(), instances.size() * sizeof(Instance));
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // Depth is still tested but not written, so that one see-through part doesn't cut away
    // another.
    glDepthMask(GL_FALSE);
    // Only neighbours with the same key share a call, which keeps the order by distance: keys A,
    // A, B, A make three calls. Instances were streamed in the order of late, so i gives the
    // offset as well.
    for (size_t i = 0; i < late.size();) {
        size_t next = i + 1;
        while (next < late.size() && late[next].key == late[i].key) ++next;
        bool through = late[i].key.material && late[i].key.material->throughWalls;
        if (through) glDisable(GL_DEPTH_TEST);
        DrawPart(gpu, late[i].key, offset + i * sizeof(Instance), int(next - i), true, view);
        if (through) glEnable(GL_DEPTH_TEST);
        i = next;
    }
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
}

// The things mark where they are; then a copy blown up by the line's width is drawn around that.
void Renderer::State::DrawOutlines(Gpu& gpu, const Camera& camera, const DrawTarget& target) {
    Shown& shown = Shown::Get();
    bool first = true;
    for (const Outline* outline : shown.outlines) {
        if (!outline->IsAlive() || outline->color.a <= 0 || outline->width <= 0) continue;
        std::vector<Instance> instances;
        std::vector<Mesh*> meshes;
        for (const Ref<ModelRenderer>& renderer : outline->object()->GetAllInChildren<ModelRenderer>()) {
            // Uses place_ and hidden as Collect left them for this camera, so the outlines have to
            // come after it.
            if (renderer->place_ < 0 || !camera.sees.Has(renderer->object()->Layer())) continue;
            const ShownModel& model = shown.models[size_t(renderer->place_)];
            if (!model.mesh || model.hidden) continue;
            instances.push_back({{model.rows[0], model.rows[1], model.rows[2]}, ~0u});
            meshes.push_back(model.mesh);
        }
        if (meshes.empty()) continue;
        // State is switched on at the first outline that has something to draw, and the end of the
        // method undoes it only then.
        if (std::exchange(first, false)) {
            glEnable(GL_STENCIL_TEST);
            glEnable(GL_BLEND);
            glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
            glDepthMask(GL_FALSE);
        }
        // Cleared for each outline, or the mark of one thing would cut a gap into the line around
        // another.
        glClear(GL_STENCIL_BUFFER_BIT);
        size_t offset = gpu.Stream(instances.data(), instances.size() * sizeof(Instance));
        const Program& program = gpu.Use(Shader::Silhouette);
        glUniform4f(program.b, outline->color.r, outline->color.g, outline->color.b, outline->color.a);
        // The width is meant for a picture 720 high: 2 becomes 4 pixels at a height of 1440.
        float pixels = outline->width * float(target.height) / 720;
        for (bool line : {false, true}) {
            glColorMask(line, line, line, line);
            // The mark covers hidden parts too: no line runs across the thing.
            line && !outline->throughWalls ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
            // The first pass writes 1 wherever the thing is; the second draws only where there is
            // no 1. It writes 1 too, so a half transparent line isn't blended twice where the
            // hulls of several meshes overlap.
            glStencilFunc(line ? GL_NOTEQUAL : GL_ALWAYS, 1, 255);
            glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
            // Clip space is 2 wide, hence the doubling: 4 pixels of 1920 are 8 / 1920.
            float wide = line ? pixels * 2 : 0.001f;
            glUniform4f(program.a, wide / float(target.width), wide / float(target.height), 0, 0);
            for (size_t i = 0; i < meshes.size(); ++i) {
                const Mesh::Upload& upload = gpu.BindHull(*meshes[i]);
                gpu.BindInstances(offset + i * sizeof(Instance));
                glDrawElementsInstanced(GL_TRIANGLES, upload.hullCount, GL_UNSIGNED_INT, nullptr, 1);
            }
        }
    }
    if (first) return;
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
    glDisable(GL_STENCIL_TEST);
}

void Renderer::State::Draw(Gpu& gpu, Camera& camera, const DrawTarget& target, bool flipped) {
    const Quality& quality = Quality::Current();
    Ref<Environment> current = Environment::Current();
    static const Environment usual;
    // A camera with its own light gets the default surroundings, so the place where it stands
    // doesn't color its picture.
    const Environment& look = current && !camera.ownLight ? *current : usual;
    SkyColors sky = Mix(look.day, look.night, std::clamp(look.nightShare, 0.f, 1.f));

    Mat4 projection = camera.Projection();
    // The first row of a texture is its upper one.
    if (flipped) projection = glm::scale(Mat4(1), Vec3(1, -1, 1)) * projection;
    ViewBlock view;
    // Made before the far end is moved, so usual things still end at the camera's farClip. Those
    // marked atAnyDistance skip that plane and are drawn up to the horizon.
    const Frustum frustum(projection * camera.View());
    if (!camera.orthographic && camera.clear == Camera::Clear::Sky) {
        // Nothing is cut in two where the view ends, and mountains stand behind it.
        const float near = std::max(camera.nearClip, 0.001f), far = std::max(camera.farClip, kHorizon);
        // These two entries alone decide the depth: near comes out as -1 and far as 1, while the
        // width and height of the view stay the same.
        projection[2][2] = (far + near) / (far - near);
        projection[3][2] = -2 * far * near / (far - near);
    }
    view.toClip = projection * camera.View();
    Vec3 eye = camera.object()->Position();
    view.eye = Vec4(eye, 1);

    Vec4 port = camera.viewport * Vec4(target.width, target.height, target.width, target.height);
    // The picture is upside down in the target, so the viewport's place is mirrored too: y = 0
    // with a height of 25 in a target of 100 becomes 75.
    if (flipped) port.y = float(target.height) - port.y - port.w;
    int left = int(std::lround(port.x)), low = int(std::lround(port.y));
    int width = int(std::lround(port.z)), height = int(std::lround(port.w));
    if (width <= 0 || height <= 0) return;
    // Dividing by 360 instead of 180 takes half the angle: 60 degrees give tan(30) = 0.577, the
    // view's half height at a distance of 1.
    float slope = std::tan(camera.fieldOfView * kPi / 360), across = slope * camera.Aspect();
    if (!camera.orthographic) {
        // Scale and offset that turn a pixel's place in the target into the slope of its ray. At x
        // = left the sum is -across, at left + width it is +across, so a viewport that doesn't
        // start at 0 works as well.
        view.pixelRay = {2 * across / float(width), 2 * slope / float(height),
                         -across * (1 + 2 * float(left) / float(width)), -slope * (1 + 2 * float(low) / float(height))};
    } else {
        view.pixelRay = Vec4(0);
    }

    Vec3 sunColor(0);
    view.sunDirection = Vec4(0, 1, 0, 0);
    if (sun) {
        sunColor = Linear(sun->color) * sun->intensity;
        view.sunDirection = Vec4(-sun->object()->Forward(), hasShadows ? shadowMap.TexelMetres() * 1.5f : 0);
    }
    if (camera.ownLight) {
        // The direction turns with the camera, so a thing is lit the same way from wherever it is
        // looked at.
        const Vec3 kOverTheShoulder(-0.5f, 0.6f, -0.8f), kNoon(0.75f, 0.72f, 0.66f);
        sunColor = kNoon;
        view.sunDirection = Vec4(glm::normalize(camera.object()->Rotation() * kOverTheShoulder), 0);
    }
    view.sunColor = Vec4(sunColor, 0);
    view.ambientSky = Vec4(Linear(look.ambientSky) * look.ambientIntensity, 0);
    view.ambientEquator = Vec4(Linear(look.ambientEquator) * look.ambientIntensity, 0);
    view.ambientGround = Vec4(Linear(look.ambientGround) * look.ambientIntensity, look.nightShare);
    bool fog = look.fog && quality.fog && !camera.orthographic && !camera.ownLight;
    view.fogColor = Vec4(Linear(look.fogFollowsSky ? sky.horizon : look.fogColor), 0);
    // Start, one over the length, and whether there is fog. From 50 to 250 metres the second is
    // 0.005, so 150 metres give (150 - 50) * 0.005 = 0.5. The limit of 0.1 avoids a division by 0
    // when both ends are equal.
    view.fog = {look.fogStart, 1 / std::max(look.fogEnd - look.fogStart, 0.1f), fog ? 1 : 0, 0};
    view.shadow = Vec4(0);
    if (hasShadows && camera.shadows > 0) {
        view.toShadow = shadowMap.ToShadow();
        // Edges along the rows of the map have no steps. Most others run along the light: a second look is taken across it.
        const Vec3 light = sun->object()->Forward();
        // At right angles to the light's way over the ground and 0.6 texels long: light along
        // (0.6, -0.8, 0) gives (0, 1) before the scaling. The limit is for light from straight
        // above, where the length is 0.
        const Vec2 across = Vec2(-light.z, light.x) / std::max(std::hypot(light.x, light.z), 1e-3f) * shadowMap.Texel() * 0.6f;
        view.shadow = {shadowMap.Texel(), camera.shadows, across.x, across.y};
    }
    view.lampOrigin = view.lampShare = Vec4(0);
    if (hasLamps && !camera.ownLight) {
        view.lampOrigin = Vec4(lampLight.Origin(), 0);
        // By day the eye hardly sees that a lamp is on.
        float daylight = (view.ambientEquator.x + view.ambientEquator.y + view.ambientEquator.z) / 3;
        // Darkness gives 1.5. With a daylight of 0.5 the bracket falls to 0.1, is raised to 0.2
        // and gives 0.3, so lamps keep some of their light at noon.
        view.lampShare = Vec4(1.f / LampLight::Size(), 1.5f * std::clamp(1 - 1.8f * daylight, 0.2f, 1.f));
    }
    gpu.SetView(view);

    glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
    glViewport(left, low, width, height);
    // Mirroring the picture turns the corners of each triangle the other way round; without this
    // the culling would remove the front sides.
    glFrontFace(flipped ? GL_CCW : GL_CW);
    glEnable(GL_CULL_FACE);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    // glClear obeys the depth and color masks, so both must be open before it.
    glDepthMask(GL_TRUE);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    bool part = left != 0 || low != 0 || width != target.width || height != target.height;
    if (part) {
        // glClear pays no heed to the viewport; without the scissor it would wipe the pictures of
        // other cameras beside this one.
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, low, width, height);
    }
    GLbitfield clear = camera.clear == Camera::Clear::Nothing ? 0 : GL_DEPTH_BUFFER_BIT;
    if (camera.clear == Camera::Clear::Color) {
        const Color& color = camera.clearColor;
        // Multiplied by alpha, as the blending used here expects of colors.
        glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
        clear |= GL_COLOR_BUFFER_BIT;
    }
    if (clear) glClear(clear);
    if (part) glDisable(GL_SCISSOR_TEST);

    if (hasShadows) {
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, shadowMap.Map());
        // Without a sampler object on the unit, the texture's own settings for filtering and
        // comparison apply.
        glBindSampler(1, 0);
    }
    if (hasLamps) {
        glActiveTexture(GL_TEXTURE5);
        glBindTexture(GL_TEXTURE_3D, lampLight.Grid());
        glBindSampler(5, 0);
    }
    late.clear();
    // Half the height in pixels over half the height in metres. An orthographic size of 5 in a
    // picture 1080 high gives 540 / 5 = 108.
    Collect(camera, frustum, view.toClip, float(height) / 2 / (camera.orthographic ? camera.orthographicSize : slope));
    DrawFarThings(gpu, camera, view);
    for (const Batches::Batch* batch : batches.Send(gpu)) {
        DrawPart(gpu, batch->key, batch->offset, int(batch->instances.size()), false, view);
    }
    batches.Clear();
    // After the solid things, so that the sky need fill only what they leave open, and before the
    // late parts: those write no depth, and the sky would paint over them.
    if (camera.clear == Camera::Clear::Sky) sky_.Draw(gpu, sky, look, sun ? Vec3(sun->color.r, sun->color.g, sun->color.b) : Vec3(0),
                  Vec3(view.sunDirection), camera.object()->Forward(), Time::Now());
    DrawLate(gpu, view);

    Painter painter;
    const Shown& shown = Shown::Get();
    // The root undoes the squaring in Linear, because the painter takes plain colors: an ambient
    // of 0.4 and a sun of 0.5 give 0.36 + 0.35 = 0.71, and from that 0.84.
    Vec3 around = glm::sqrt(Vec3(view.ambientSky) * 0.9f + sunColor * 0.7f);
    Color light{std::min(around.r, 1.f), std::min(around.g, 1.f), std::min(around.b, 1.f), 1};
    PaintLines(painter, shown, camera, light);
    for (Overlay* overlay : std::vector(overlays)) overlay->DrawWorld(painter, camera);
    // Overlays may leave their own matrix, clip or blending behind, and the particles need the
    // plain ones.
    painter.SetMatrix(Mat4(1));
    painter.SetClip({});
    painter.SetAdditive(false);
    PaintParticles(painter, shown, camera, light);
    glDepthMask(GL_FALSE);
    gpu.Draw(painter, view.toClip, {target.width, target.height}, true);
    glDepthMask(GL_TRUE);
    DrawOutlines(gpu, camera, target);
    // A camera with a texture has turned this round; what is drawn next counts on GL_CW.
    glFrontFace(GL_CW);
}

}  // namespace engine
