// The components of an object that the user interface cares about, found in one go: it looks at every object
// on the screen in every frame.
#pragma once

namespace engine {

class Object;
class Canvas;
class CanvasGroup;
class ClipArea;
class Control;
class FitToContent;
class Graphic;
class Layout;
class LayoutItem;
class Rect;
class SafeArea;

/// Those that are enabled; null for the others. For the moment only.
struct UiParts {
    explicit UiParts(const Object& object);
    Rect* rect = nullptr;
    Canvas* canvas = nullptr;
    CanvasGroup* group = nullptr;
    ClipArea* clip = nullptr;
    SafeArea* safeArea = nullptr;
    Layout* layout = nullptr;
    FitToContent* fit = nullptr;
    LayoutItem* item = nullptr;
    Control* control = nullptr;
    static constexpr int kMostGraphics = 4;
    Graphic* graphics[kMostGraphics] = {};
    int graphicCount = 0;
};

}  // namespace engine
