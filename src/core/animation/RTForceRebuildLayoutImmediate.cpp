/*
 * Rebuilds a panel's layout when it is enabled at a size other than the one last rebuilt, at once
 * or after some ends of frame. Others can call RebuiltLayout directly, which skips the size check.
 */
#include "core/animation/RTForceRebuildLayoutImmediate.h"

#include "engine/ui/Ui.h"

DESCRIBE(RTForceRebuildLayoutImmediate) {
    FIELDS(_rebuiltAmount, _delayEndOfFrameTimes, _rt);
}

Ref<Rect> RTForceRebuildLayoutImmediate::rt() {
    if (!_rt) _rt = Get<Rect>();
    return _rt;
}

void RTForceRebuildLayoutImmediate::OnEnabled() {
    if (rt()->Size() == _rebuiltPrevSizeDelta) return;
    if (_delayEndOfFrameTimes > 0) {
        StartRoutine(RebuildLater());
    } else {
        RebuiltLayout();
    }
}

Routine RTForceRebuildLayoutImmediate::RebuildLater() {
    for (int i = 0; i < _delayEndOfFrameTimes; ++i) co_await EndOfFrame();
    RebuiltLayout();
}

void RTForceRebuildLayoutImmediate::RebuiltLayout(int rebuiltAmount) {
    if (rebuiltAmount <= 0) return;
    for (int i = 0; i < rebuiltAmount; ++i) Ui::RebuildLayout(Ref<Object>(rt()->object()));
    // Read after the passes, since they may change the size.
    _rebuiltPrevSizeDelta = rt()->Size();
}
