/*
 * Leaves one control lit and darkens the rest of the screen. Every late update looks the control
 * up anew by its path below GameUIScreensManager, checks that nothing covers it, and lays four
 * shades and a pulsing ring around it. So the light follows a control that moves, and goes when
 * the control does.
 */
#include "story/TutorialSpotlight.h"

#include <cmath>

#include "engine/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(TutorialSpotlight) { FIELDS(control, shades, ring, margin); }

/// The first of that name that shows.
static Object* Below(const Object& from, const std::string& name) {
    // Counts from 0 among the active direct children. With A, B switched off, C and D, "#2" gives
    // D.
    if (name.starts_with('#')) {
        int left = std::atoi(name.c_str() + 1);
        for (Object* child : from.Children()) {
            if (child->IsActive() && left-- == 0) return child;
        }
        return nullptr;
    }
    // Depth first: everything below one child is searched before the next child, and a hidden
    // child hides all below it.
    for (Object* child : from.Children()) {
        if (!child->IsActive()) continue;
        if (child->name == name) return child;
        if (Object* found = Below(*child, name)) return found;
    }
    return nullptr;
}

Ref<Rect> TutorialSpotlight::Find() const {
    Object* at = GameUIScreensManager::Instance()->object();
    // Each name is sought at any depth below the last find, so a path may leave out levels. After
    // the last name there is no slash, the end is cut to the length, and the loop stops.
    for (size_t from = 0; at && from < control.size();) {
        size_t end = std::min(control.find('/', from), control.size());
        at = Below(*at, control.substr(from, end - from));
        from = end + 1;
    }
    return at ? at->Get<Rect>() : nullptr;
}

void TutorialSpotlight::Show(bool isShown) const {
    for (const Ref<Rect>& shade : shades) shade->object()->SetActive(isShown);
    ring->object()->SetActive(isShown);
}

void TutorialSpotlight::OnLateUpdate() {
    Ref<Rect> target = Find();
    if (target) {
        // Only the centre is tested. A hit on part of the control itself is fine.
        Ref<Object> top = Ui::ObjectAt(Vec2(target->WorldCenter()));
        if (top && !top->IsChildOf(target->object())) target = nullptr;  // something lies over it
    }
    Show(bool(target));
    if (!target) return;
    // Selected only when it isn't already, so the selection isn't begun again each frame.
    if (Ref<Control> lit = target->Get<Control>(); lit && lit != Ui::Selected()) Ui::BeginAt(lit);
    Ref<Canvas> canvas = object()->GetInParents<Canvas>();
    auto corners = target->WorldCorners();
    // Pixels per canvas unit. At 1.5 a margin of 10 is 15 pixels: a left edge at 100.4 becomes
    // 85.4, is rounded down to 85, and is divided back into units.
    float unit = canvas->UnitScale();
    // Whole pixels, so that no light falls between two shades.
    Vec2 low = glm::floor(Vec2(corners[0]) - margin * unit) / unit, high = glm::ceil(Vec2(corners[2]) + margin * unit) / unit;
    Vec2 all = canvas->Size();
    auto lay = [](const Ref<Rect>& rect, Vec2 from, Vec2 to) {
        rect->SetAnchoredPosition(from);
        // A light that reaches past the screen's edge would give a shade a negative size; it gets
        // none instead.
        rect->SetSize(glm::max(to - from, Vec2(0)));
    };
    // Left and right take the full height, below and above just the width between them, so no two
    // shades overlap and darken twice.
    lay(shades[0], {0, 0}, {low.x, all.y});
    lay(shades[1], {high.x, 0}, all);
    lay(shades[2], {low.x, 0}, {high.x, low.y});
    lay(shades[3], {low.x, high.y}, {high.x, all.y});
    // Always over the corners of the light.
    float beyond = 8 + 4 * float(std::abs(std::sin(Time::RealNow() * 3)));
    // The ring stands 8 to 12 units outside the light, in real time.
    lay(ring, low - beyond, high + beyond);
}
