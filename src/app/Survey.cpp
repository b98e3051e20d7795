/*
 * Shows a template by itself, draws a square of the loaded scenes from above, or prints where an
 * object stands. For a plan, PlanSheet writes lines and names as the text of a world canvas, and
 * Lay turns that text into an object lying flat just below the plan's eye. Save then looks
 * straight down through an orthographic camera and writes what it sees as a picture. Ground places
 * are Vec2 throughout, whose y is the world's z.
 */
#include "app/Survey.h"

#include <cmath>
#include <filesystem>

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/ModelRenderer.h"
#include "engine/render/Texture.h"
#include "engine/ui/Canvas.h"

namespace engine::survey {

namespace {

// Renderers without a mesh add nothing, so the result stays empty for an object with nothing to
// see; callers must ask IsEmpty before using its size or center.
Bounds BoundsOf(const Object& object) {
    Bounds all;
    for (const Ref<ModelRenderer>& renderer : object.GetAllInChildren<ModelRenderer>()) {
        if (renderer->GetMesh()) all.Add(renderer->GetBounds());
    }
    return all;
}

constexpr int kPlanPixels = 1600;
constexpr float kLongestName = 0.45f;  ///< a thing wider than this share of the plan is named by its parts

/// Lines and names on a flat sheet that lies over the land.
class PlanSheet {
  public:
    // Leaves the root object and its list of children open: Rule and AddNames append to that list,
    // and Lay closes both.
    PlanSheet(Vec2 middle, float side) : corner_(middle - Vec2(side / 2)), side_(side) {
        out_.BeginObject();
        Value("name", std::string("Plan"));
        out_.Key("Canvas");
        out_.BeginObject();
        Value("kind", std::string("World"));
        Vector("size", {kPlanPixels, kPlanPixels});
        out_.End();
        out_.Key("children");
        out_.BeginArray();
    }

    void Rule() {
        int step = side_ > 120 ? 5 : 1;
        for (int axis : {0, 1}) {
            // Starts at the first multiple of the step inside the square and leaves out the far
            // edge: a side of 40 around 0 gives lines from -20 to 19.
            for (float at = std::ceil(corner_[axis] / float(step)) * float(step); at < corner_[axis] + side_; at += float(step)) {
                int metre = int(std::lround(at));
                bool strong = metre % 10 == 0;
                // With its size along one axis set to 0 the square becomes a line across the
                // sheet; AddLine gives it its width back in pixels.
                Vec2 from = corner_, size{side_};
                from[axis] = at;
                size[axis] = 0;
                AddLine(from, size, metre == 0 ? 4.f : strong ? 2.5f : 1.f, strong ? "#ffffffc0" : "#ffffff50");
                // Numbers stand at every fifth metre on plans up to 40 metres wide, else at every
                // tenth, so that they don't run into each other.
                if (metre % (side_ <= 40 ? 5 : 10) != 0) continue;
                Vec2 place = corner_ + Vec2(side_ * 0.015f);
                place[axis] = at;
                AddText(std::to_string(metre), place, "#ffff60");
            }
        }
    }

    /// The largest things that fit into the plan; smaller parts have no name of their own.
    void AddNames(const Object& object) {
        if (!object.IsActive() || object.Get<Canvas>()) return;
        Bounds bounds = BoundsOf(object);
        if (bounds.IsEmpty()) return;
        Vec3 size = bounds.Size(), at = bounds.Center();
        // For a side of 40, things under 18 metres are named whole, and wider ones are passed over
        // for their children. Of the former, those of 0.67 metres or less, or with their center
        // outside the square, get no name. Height doesn't count.
        if (std::max(size.x, size.z) < side_ * kLongestName) {
            if (std::max(size.x, size.z) > side_ / 60 && IsInside({at.x, at.z})) AddText(object.name, {at.x, at.z}, "#ffffff");
            return;
        }
        for (const Object* child : object.Children()) AddNames(*child);
    }

    // To be called once, after all lines and names, as it ends the text.
    Ref<Object> Lay(float height) {
        out_.End();
        out_.End();
        Ref<Object> sheet = World::Current().CreateFrom(out_.Text(), "plan");
        // One unit of the canvas is one pixel of the picture: a side of 40 metres gives a scale of
        // 0.025.
        sheet->SetLocalScale(Vec3(side_ / kPlanPixels));
        // The sheet's forward axis points down, away from the eye above it, so that it reads the
        // right way round, with +z at the top.
        sheet->SetPose({corner_.x + side_ / 2, height, corner_.y + side_ / 2}, LookRotation(-kUp, kForward));
        return sheet;
    }

  private:
    bool IsInside(Vec2 at) const {
        at -= corner_;
        return at.x > 0 && at.y > 0 && at.x < side_ && at.y < side_;
    }
    template <class T>
    void Value(const char* key, const T& value) {
        out_.Key(key);
        out_.Write(value);
    }
    void Vector(const char* key, Vec2 value) {
        out_.Key(key);
        out_.BeginArray();
        out_.Write(value.x);
        out_.Write(value.y);
        out_.End();
    }
    void AddRect(Vec2 middle, Vec2 pixels) {
        out_.Key("Rect");
        out_.BeginObject();
        Vector("size", pixels);
        // Counted in pixels from the sheet's middle: with a side of 40 around 0, a place at 10
        // metres lands at 400.
        Vector("position", (middle - corner_ - Vec2(side_ / 2)) / side_ * float(kPlanPixels));
        out_.End();
    }
    void AddLine(Vec2 from, Vec2 size, float width, const char* color) {
        out_.BeginObject();
        AddRect(from + size / 2.f, glm::max(size / side_ * float(kPlanPixels), Vec2(width)));
        out_.Key("Image");
        out_.BeginObject();
        Value("color", std::string(color));
        out_.End();
        out_.End();
    }
    void AddText(const std::string& text, Vec2 at, const char* color) {
        out_.BeginObject();
        AddRect(at, {300, 30});
        out_.Key("Text");
        out_.BeginObject();
        Value("text", text);
        Value("size", 17.f);
        Value("bold", true);
        Value("wrap", false);
        Value("marks", false);
        Value("color", std::string(color));
        Value("outline", 2.f);
        out_.End();
        out_.End();
    }

    Vec2 corner_;
    float side_;
    Writer out_;
};

}  // namespace

// The path is checked before the scene is loaded, so a mistyped one leaves the present scene
// alone.
std::string Show(const std::string& path, float yaw, float pitch) {
    if (!Template::AssetExists(path)) return "there is no template " + path;
    World& world = World::Current();
    if (!world.LoadScene("Showroom")) return "the showroom is missing";
    Ref<Object> shown = world.Copy(Assets::Load<Template>(path));
    shown->SetPosition(Vec3(0));
    Bounds bounds = BoundsOf(*shown);
    if (bounds.IsEmpty()) return path + " has nothing to look at";
    Ref<Camera> camera = Camera::Main();
    Vec3 middle = bounds.Center();
    // The half turn puts the camera on the +z side at yaw 0, looking back along -z.
    Quat turn = FromEuler({pitch, yaw + 180, 0});
    // Far enough for a ball around the bounds, with 15 percent to spare: extents of length 1 and a
    // view of 60 degrees give about 2 metres. Tiny things are still seen from 1 metre.
    float away = std::max(glm::length(bounds.Extents()) / std::tan(glm::radians(camera->fieldOfView) / 2) * 1.15f, 1.f);
    camera->object()->SetPose(middle - turn * kForward * away, turn);
    return {};
}

Plan::Plan(Vec2 middle, float side, float top) : side_(side) {
    World& world = World::Current();
    PlanSheet names(middle, side);
    names.Rule();
    for (const std::string& scene : world.LoadedScenes()) {
        for (const Object* root : world.FindScene(scene)->Roots()) names.AddNames(*root);
    }
    // A little below the eye, so that the sheet lies in front of it and above what is drawn of the
    // scene.
    sheet_ = names.Lay(top - 0.1f);
    eye_ = world.Create("Plan's eye");
    eye_->SetPose({middle.x, top, middle.y}, LookRotation(-kUp, kForward));
}

Plan::~Plan() {
    Destroy(sheet_);
    Destroy(eye_);
}

std::string Plan::Save(const std::string& file) {
    Ref<Camera> camera = eye_->Add<Camera>();
    camera->SetEnabled(false);
    camera->orthographic = true;
    // Half the height of the view, so the square picture covers exactly the plan's side.
    camera->orthographicSize = side_ / 2;
    camera->nearClip = 0;
    // Reaches 30 metres below height 0, whatever height the eye has.
    camera->farClip = eye_->Position().y + 30;
    camera->clear = Camera::Clear::Color;
    std::shared_ptr<Texture> target = Texture::CreateTarget(kPlanPixels, kPlanPixels);
    camera->SetTarget(target);
    camera->Render();
    Picture drawn = target->Read();
    if (drawn.IsEmpty()) return "there is no display to take a picture of";
    std::error_code ignored;
    std::filesystem::path path = file;
    // An error here is passed over, since SavePng then fails and is reported.
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), ignored);
    return drawn.SavePng(file) ? "" : file + " can't be written";
}

std::string PrintPlace(const Object& object) {
    Vec3 at = object.Position(), turned = object.EulerAngles();
    fmt::print("{} at {:.2f} {:.2f} {:.2f}, yaw {:.0f}", object.PathName(), at.x, at.y, at.z, turned.y);
    // Without a mesh, only place and yaw are printed.
    if (Bounds bounds = BoundsOf(object); !bounds.IsEmpty()) {
        Vec3 size = bounds.Size();
        fmt::print("; {:.2f} x {:.2f} x {:.2f} metres, from {:.2f} {:.2f} {:.2f} to {:.2f} {:.2f} {:.2f}", size.x, size.y, size.z,
                   bounds.low.x, bounds.low.y, bounds.low.z, bounds.high.x, bounds.high.y, bounds.high.z);
    }
    fmt::print("\n");
    return {};
}

}  // namespace engine::survey
