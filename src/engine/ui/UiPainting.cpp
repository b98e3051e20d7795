/*
 * Draws canvases from kept sheets and fills a sheet anew only when its canvas looks different.
 * Prepare drops what can't be seen, walks each remaining canvas to take a stamp, and walks it
 * again to fill the sheet if the stamp differs from the last one. DrawWorld and DrawScreen then
 * paint the entries that Prepare left, in its order. One Walk serves both passes, so that the
 * stamp and the picture come from the same path through the tree.
 */
#include "engine/ui/UiPainting.h"

#include <algorithm>
#include <optional>
#include <cmath>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

#include "engine/Time.h"
#include "engine/World.h"
#include "engine/physics/Layers.h"
#include "engine/render/Camera.h"
#include "engine/render/ModelPicture.h"
#include "engine/render/Renderer.h"
#include "engine/render/Room.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Stamp.h"
#include "engine/ui/Ui.h"
#include "engine/ui/UiParts.h"

namespace engine {

/// Goes through a canvas in drawing order, either to take its stamp or to draw it.
class UiPainting::Walk {
  public:
    // Prepare gives either a stamp or a sheet and null for the other, so each use below tests for
    // its own.
    Walk(const Canvas& canvas, const Control* chosen, Stamp* stamp, Sheet* sheet)
        : canvas_(canvas), chosen_(chosen), stamp_(stamp), sheet_(sheet) {}

    // The canvas object enters through Inside, because Visit turns back at any object with a
    // canvas. Its matrix starts as identity, so the sheet is in the canvas's own space.
    void Begin(float alpha) {
        Object& top = *canvas_.object();
        State state;
        state.tint.a = alpha;
        Inside(top, UiParts(top), state);
    }

  private:
    // What children inherit. It is handed down by value, so what one child changes doesn't reach
    // its siblings. The clip is in canvas space, and absent when nothing clips.
    struct State {
        Mat4 matrix{1};
        Color tint;
        float grey = 0;
        std::optional<Box> clip;
    };

    void Visit(Object& object, const State& above) {
        if (!object.IsActiveSelf()) return;
        UiParts parts(object);
        // A nested canvas has a sheet and an entry of its own, so the walk of its holder stops
        // there.
        if (!parts.rect || parts.canvas) return;
        State state = above;
        glm::mat3 turn = glm::mat3_cast(object.LocalRotation());
        Vec3 scale = object.LocalScale();
        state.matrix = above.matrix * Mat4(Vec4(turn[0] * scale.x, 0), Vec4(turn[1] * scale.y, 0),
                                           Vec4(turn[2] * scale.z, 0), Vec4(object.LocalPosition(), 1));
        Inside(object, parts, state);
    }

    void Inside(Object& object, const UiParts& parts, State state) {
        // An inherited alpha of 0.5 and a group's 0.8 give 0.4, or 0.8 if the group ignores its
        // parents.
        if (parts.group) state.tint.a = (parts.group->ignoresParents ? 1 : state.tint.a) * parts.group->alpha;
        if (state.tint.a <= 0) return;
        const Rect& rect = *parts.rect;
        const Box area{rect.LocalMin(), rect.LocalMax()};
        if (parts.control) {
            float scale = Look(*parts.control, state);
            if (scale != 1) {
                // Read from right to left: the middle goes to the origin, is scaled there and goes
                // back, so a control grows about its middle.
                Vec3 middle((area.min + area.max) * 0.5f, 0);
                state.matrix = state.matrix * glm::translate(Mat4(1), middle) *
                               glm::scale(Mat4(1), Vec3(scale)) * glm::translate(Mat4(1), -middle);
            }
        }
        // Whatever changes the picture must go into the stamp, or the old sheet stays on the
        // screen.
        if (stamp_) stamp_->Add(state.matrix).Add(state.tint).Add(state.grey).Add(area.min).Add(area.max);
        if (sheet_) {
            sheet_->area = area;
            sheet_->matrix = state.matrix;
            sheet_->clip = state.clip;
            sheet_->grey = state.grey;
        }
        for (int i = 0; i < parts.graphicCount; ++i) Show(*parts.graphics[i], state.tint);
        if (parts.clip) {
            // A mark is enough, since the box follows from matrices and areas that the stamp
            // already has.
            if (stamp_) stamp_->Add('c');
            Vec2 a(state.matrix * Vec4(area.min, 0, 1)), b(state.matrix * Vec4(area.max, 0, 1));
            // A negative scale swaps the corners, so they are put in order again.
            Box box{glm::min(a, b), glm::max(a, b)};
            // Clips within clips leave what they share: 0 to 100 inside 50 to 200 leaves 50 to
            // 100.
            if (state.clip) box = {glm::max(box.min, state.clip->min), glm::min(box.max, state.clip->max)};
            if (box.min.x >= box.max.x || box.min.y >= box.max.y) return;
            state.clip = box;
        }
        for (Object* child : object.Children()) Visit(*child, state);
        // Comes after the children, so that the frame lies over them.
        if (chosen_ && parts.control == chosen_) Frame(object, area, state);
    }

    /// Answers the scale, and lays the control's tint over all below unless it is meant for one graphic.
    static float Look(const Control& control, State& state) {
        if (!control.target) state.tint = Times(state.tint, control.tint_);
        // The strongest grey on the way down holds. Unlike tints, greys aren't multiplied.
        state.grey = std::max(state.grey, control.grey_);
        return control.scale_;
    }
    void Show(const Graphic& graphic, const Color& tint) {
        Color whole = Times(tint, graphic.stateTint_);
        if (stamp_) {
            stamp_->Add(whole);
            graphic.AddTo(*stamp_);
        }
        if (sheet_) {
            sheet_->tint = whole;
            graphic.Draw(*sheet_);
        }
    }
    static Color Times(const Color& a, const Color& b) {
        return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
    }

    void Frame(const Object& object, const Box& area, const State& state) {
        // Moving the choice thus changes the stamps of the canvas it leaves and the one it enters.
        if (stamp_) stamp_->Add('f');
        if (!sheet_) return;
        sheet_->area = area;
        sheet_->matrix = state.matrix;
        sheet_->clip = state.clip;
        // White, with the inherited alpha: the frame fades with its canvas but takes no tint.
        sheet_->tint = Color{1, 1, 1, state.tint.a};
        Ref<Image> image = object.Get<Image>();
        constexpr float kApart = 5, kWidth = 6;
        float radius = (image ? image->radius : 16) + kApart + kWidth;
        // A negative shrink grows the area by 11: 5 of gap and 6 of line. The radius grows by the
        // same 11, from 16 to 27, so that the corners stay parallel.
        sheet_->Border(area.Shrunk(-kApart - kWidth), radius, kWidth, Paint("ui-yellow"));
    }

    const Canvas& canvas_;
    const Control* chosen_;
    Stamp* stamp_;
    Sheet* sheet_;
};

UiPainting::UiPainting() {
    TheWorld().Get<Renderer>().AddOverlay(this);
}

void UiPainting::Prepare(const std::vector<Canvas*>& canvases, const Control* chosen) {
    entries_.clear();
    const Ref<Camera> camera = Camera::Main();
    const int64_t frame = Time::Frame();
    std::optional<RoomView> rooms;
    if (camera) rooms.emplace(*camera);
    for (const Canvas* canvas : canvases) {
        Object& object = *canvas->object();
        const Canvas* top = canvas;
        float alpha = 1;
        // Each canvas is walked by itself, so the groups above a nested one must be counted here.
        // In the end `top` is the outermost canvas, which decides the kind, the range and the test
        // against walls below.
        for (Object* at = object.Parent().Get(); at; at = at->Parent().Get()) {
            if (Ref<Canvas> outer = at->Get<Canvas>()) top = outer.Get();
            if (Ref<CanvasGroup> group = at->Get<CanvasGroup>(); group && group->IsEnabled())
                alpha *= group->alpha;
        }
        if (alpha <= 0) continue;

        Entry entry{canvas, nullptr, object.WorldMatrix(), top->kind == CanvasKind::World};
        // The length of the first column is the scale of the canvas. The lower bound keeps the
        // logarithm below finite.
        float pixels = std::max(glm::length(Vec3(entry.matrix[0])), 1e-6f);
        if (entry.isWorld && !camera) pixels = 1;
        if (entry.isWorld && camera) {
            float distance = glm::distance(camera->object()->Position(), object.Position());
            if (top->visibleWithin > 0 && distance > top->visibleWithin) continue;
            if (!top->throughWalls && rooms->Hides(object.Position())) continue;
            // Letters are drawn for about the size at which the main camera sees them.
            float metre = Ui::ScreenSize().y /
                          (2 * std::tan(camera->fieldOfView * kPi / 360) * std::max(distance, 0.5f));
            // Screen height divided by the height seen at that distance: 1080 pixels with a field
            // of 90 degrees at distance 2 show a height of 4, so 270 pixels for each. An
            // orthographic camera sees the same height at every distance, so the distance drops
            // out.
            if (camera->orthographic)
                metre = Ui::ScreenSize().y / (2 * std::max(camera->orthographicSize, 0.01f));
            // Rounded to a power of two from 0.25 to 4, so that walking about seldom changes the
            // stamp: 1.3 becomes 1, 3 becomes 4, and 9 is held at 4.
            pixels = std::exp2(std::clamp(std::round(std::log2(pixels * metre)), -2.f, 2.f));
        }

        // An unordered_map keeps its values in place when others are added, so entries may point
        // to them until they are erased.
        Shown& shown = shown_[object.Id()];
        shown.frame = frame;
        // A screen canvas that moves needs a new sheet, since its offset goes into the snapping.
        // One in the world moves by its matrix alone.
        Vec2 offset = entry.isWorld ? Vec2(0) : Vec2(entry.matrix[3]);
        Stamp stamp;
        stamp.Add(pixels).Add(offset);
        Walk(*canvas, chosen, &stamp, nullptr).Begin(alpha);
        if (stamp.Value() != shown.stamp) {
            shown.stamp = stamp.Value();
            shown.sheet.Clear();
            shown.sheet.canvasPixels = pixels;
            shown.sheet.pixelOffset = offset;
            shown.sheet.snaps = !entry.isWorld;
            const int refused = PictureTurns::Refused();
            Walk(*canvas, chosen, nullptr, &shown.sheet).Begin(alpha);
            // If PictureTurns refused something during the walk, the stamp is forgotten, so that
            // the next frame fills the sheet again.
            if (PictureTurns::Refused() != refused) shown.stamp = 0;
        }
        entry.shown = &shown;
        if (!shown.sheet.IsEmpty()) entries_.push_back(entry);
    }
    // Drops the sheets of canvases that weren't walked this time. The entries hold none of them.
    std::erase_if(shown_, [&](const auto& one) { return one.second.frame != frame; });
    if (!camera) return;
    // In the world the far ones come first; on the screen their order holds.
    auto screen =
        std::stable_partition(entries_.begin(), entries_.end(), [](const Entry& e) { return e.isWorld; });
    Vec3 eye = camera->object()->Position();
    // Far before near lets the nearer ones blend over those behind. Equal distances keep the order
    // of the canvases.
    std::stable_sort(entries_.begin(), screen, [&](const Entry& a, const Entry& b) {
        return glm::distance(Vec3(a.matrix[3]), eye) > glm::distance(Vec3(b.matrix[3]), eye);
    });
}

namespace {

bool IsHidden(const Canvas& canvas) { return !Canvas::showsFacing && (canvas.facesCamera || canvas.isTurned); }

/// Turned as the camera is, so that it is seen straight on.
Mat4 Facing(Mat4 matrix, const Object& eye) {
    // Each axis takes a direction of the camera but keeps its own length, so the scale survives.
    // The fourth column, the position, is untouched.
    for (int axis = 0; axis < 3; ++axis) {
        Vec3 way = axis == 0 ? eye.Right() : axis == 1 ? eye.Up() : eye.Forward();
        matrix[axis] = Vec4(way * glm::length(Vec3(matrix[axis])), 0);
    }
    return matrix;
}

}  // namespace

void UiPainting::DrawWorld(Painter& painter, const Camera& camera) {
    for (const Entry& entry : entries_) {
        // Those that show through walls are left to DrawScreen.
        if (!entry.isWorld || !entry.canvas || entry.canvas->throughWalls || IsHidden(*entry.canvas)) continue;
        if (!camera.sees.Has(entry.canvas->object()->Layer())) continue;
        painter.SetMatrix(entry.canvas->facesCamera ? Facing(entry.matrix, *camera.object()) : entry.matrix);
        painter.SetInHand(entry.canvas->object()->Layer() == layer::kHeld);
        entry.shown->sheet.PaintWith(painter);
    }
    // Set back, so that what is painted next doesn't count as held.
    painter.SetInHand(false);
}

void UiPainting::DrawScreen(Painter& painter, Vec2 size) {
    const Ref<Camera> camera = Camera::Main();
    // Takes the depth out of the result, so that tilted or shifted elements lie flat on the
    // screen.
    const Mat4 flat(Vec4(1, 0, 0, 0), Vec4(0, 1, 0, 0), Vec4(0, 0, 0, 0), Vec4(0, 0, 0, 1));
    for (const Entry& entry : entries_) {
        if (!entry.canvas) continue;
        if (!entry.isWorld) {
            painter.SetMatrix(flat * entry.matrix);
        } else if (entry.canvas->throughWalls && camera && !IsHidden(*entry.canvas)) {
            Mat4 model = entry.canvas->facesCamera ? Facing(entry.matrix, *camera->object()) : entry.matrix;
            Mat4 toClip = camera->Projection() * camera->View() * model;
            if (toClip[3].w <= camera->nearClip) continue;  // behind the camera
            Vec2 half = size * 0.5f;
            // Clip space goes from -1 to 1 after the division by w: at a width of 800, x = -1
            // lands on 0 and x = 1 on 800. The half size stands in the last column, where it is
            // multiplied by w, and so comes out right after the division.
            Mat4 toPixels(Vec4(half.x, 0, 0, 0), Vec4(0, half.y, 0, 0), Vec4(0, 0, 0, 0),
                          Vec4(half.x, half.y, 0, 1));
            painter.SetMatrix(toPixels * toClip);
        } else {
            continue;
        }
        entry.shown->sheet.PaintWith(painter);
    }
}

}  // namespace engine
