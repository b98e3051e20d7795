/*
 * Converts between a button's place on screen and its saved form. Loading and reading use the same
 * anchored position and scale, so a layout survives the round trip.
 */
#include "ui/controls/ControlButtonEntry.h"

#include "persistence/SaveRecords.h"

DESCRIBE(ControlButtonEntry) {
    FIELDS(ControlID, isForMotor);
}

Ref<Rect> ControlButtonEntry::RT() {
    return &Rect::Of(*object());
}

void ControlButtonEntry::LoadButtonData(const ControlButtonSaveData& data) {
    LoadButtonData(data.AnchoredPos, data.LocalScale);
}

void ControlButtonEntry::LoadButtonData(Vec2 anchoredPos, float localScale) {
    RT()->SetAnchoredPosition(anchoredPos);
    object()->SetLocalScale(Vec3(localScale));
}

ControlButtonSaveData ControlButtonEntry::GetControlButtonEntryData() {
    // One axis is enough, since LoadButtonData gives all three the same scale.
    return {ControlID, RT()->AnchoredPosition(), object()->LocalScale().x};
}
