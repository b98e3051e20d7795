/*
 * Rebuilds the layout of its own object or of a given one on request.
 */
#include "ui/widgets/ContentSizeFitterScript.h"

#include "engine/ui/Ui.h"

DESCRIBE(ContentSizeFitterScript) { OPERATIONS(RefreshContentFitters, RefreshContentFitter); }

void ContentSizeFitterScript::RefreshContentFitters() {
    // Set before the rebuild so that it counts there; without a fitter the layout is still
    // rebuilt.
    if (auto fitter = Get<FitToContent>()) fitter->height = true;
    RefreshContentFitter(Get<Rect>());
}

void ContentSizeFitterScript::RefreshContentFitter(Ref<Rect> transform) {
    if (transform && transform->object()->IsActive()) Ui::RebuildLayout(transform->object());
}
