#include "engine/ui/UiParts.h"

#include <unordered_map>

#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Layouts.h"

namespace engine {

namespace {

enum class Role { None, Rect, Canvas, Group, Clip, Safe, Layout, Fit, Item, Control, Graphic };

Role RoleOf(const TypeInfo& type) {
    static std::unordered_map<const TypeInfo*, Role> known;
    auto [found, isNew] = known.try_emplace(&type, Role::None);
    if (isNew) {
        const std::pair<const TypeInfo&, Role> roles[] = {
            {Rect::StaticType(), Role::Rect},         {Canvas::StaticType(), Role::Canvas},
            {CanvasGroup::StaticType(), Role::Group}, {ClipArea::StaticType(), Role::Clip},
            {SafeArea::StaticType(), Role::Safe},     {Layout::StaticType(), Role::Layout},
            {FitToContent::StaticType(), Role::Fit},  {LayoutItem::StaticType(), Role::Item},
            {Control::StaticType(), Role::Control},   {Graphic::StaticType(), Role::Graphic},
        };
        for (const auto& [base, role] : roles) {
            if (type.Is(base)) found->second = role;
        }
    }
    return found->second;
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
                if (graphicCount < kMostGraphics) graphics[graphicCount++] = static_cast<Graphic*>(part);
                break;
        }
    }
}

}  // namespace engine
