/*
 * Sorts the components of one object by what they are to the user interface, so that callers get
 * typed pointers from a single pass. The constructor asks RoleOf for the role of each component's
 * class, and RoleOf keeps answers in a table in front of the slower Find. The pointers own
 * nothing, so they hold only as long as the components do.
 */
#include "engine/ui/UiParts.h"

#include <cstdint>
#include <iterator>

#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Layouts.h"

namespace engine {

namespace {

enum class Role { None, Rect, Canvas, Group, Clip, Safe, Layout, Fit, Item, Control, Graphic };

Role Find(const TypeInfo& type) {
    // The first match wins, so a class that fits several of these takes the earliest role.
    const std::pair<const TypeInfo&, Role> roles[] = {
        {Rect::StaticType(), Role::Rect},         {Canvas::StaticType(), Role::Canvas},
        {CanvasGroup::StaticType(), Role::Group}, {ClipArea::StaticType(), Role::Clip},
        {SafeArea::StaticType(), Role::Safe},     {Layout::StaticType(), Role::Layout},
        {FitToContent::StaticType(), Role::Fit},  {LayoutItem::StaticType(), Role::Item},
        {Control::StaticType(), Role::Control},   {Graphic::StaticType(), Role::Graphic},
    };
    for (const auto& [base, role] : roles) {
        if (type.Is(base)) return role;
    }
    return Role::None;
}

/// Asked for each component on the screen several times a frame: a place in a small table, for the class that was
/// there last.
Role RoleOf(const TypeInfo& type) {
    struct Known {
        const TypeInfo* type = nullptr;
        Role role = Role::None;
    };
    static Known table[1024];
    // The address, divided down and taken modulo 1024, picks the place. Two classes can share one
    // and push each other out. That costs another Find but gives no wrong role, because the stored
    // address is compared first.
    Known& known = table[reinterpret_cast<uintptr_t>(&type) / alignof(TypeInfo) / 8 % std::size(table)];
    if (known.type != &type) known = {&type, Find(type)};
    return known.role;
}

}  // namespace

UiParts::UiParts(const Object& object) {
    for (Component* part : object.Components()) {
        Role role = RoleOf(part->GetType());
        if (role == Role::None || !part->IsAlive()) continue;
        if (role == Role::Rect) rect = static_cast<Rect*>(part);  // a place can't be switched off
        if (!part->IsEnabled()) continue;
        switch (role) {
            case Role::None:
            case Role::Rect:
                break;
            case Role::Canvas:
                // The role has already proved the class, so a static_cast will do here and below.
                // Of several enabled components with one role, the last one stays.
                canvas = static_cast<Canvas*>(part);
                break;
            case Role::Group:
                group = static_cast<CanvasGroup*>(part);
                break;
            case Role::Clip:
                clip = static_cast<ClipArea*>(part);
                break;
            case Role::Safe:
                safeArea = static_cast<SafeArea*>(part);
                break;
            case Role::Layout:
                layout = static_cast<Layout*>(part);
                break;
            case Role::Fit:
                fit = static_cast<FitToContent*>(part);
                break;
            case Role::Item:
                item = static_cast<LayoutItem*>(part);
                break;
            case Role::Control:
                control = static_cast<Control*>(part);
                break;
            case Role::Graphic:
                // From the fifth on, graphics are left out, and so are neither measured, drawn nor
                // hit.
                if (graphicCount < kMostGraphics) graphics[graphicCount++] = static_cast<Graphic*>(part);
                break;
        }
    }
}

}  // namespace engine
