/*
 * Hands waiting notices to a fixed set of entries and keeps the shown ones stacked. Both AddNotify
 * methods only append to _queue; OnUpdate later moves the front notice to a free entry, one at a
 * time. _told lists the situations that are waiting or shown, which is how a repeated one is
 * recognised, so it has to change together with _queue and _showingNotify. Free texts are not
 * listed there and may repeat.
 */
#include "ui/notices/ObtainLeftNotifierScript.h"

#include <algorithm>

#include "ui/notices/LeftNotifierEntry.h"

DESCRIBE(PermanentNotifyData) {
    FIELDS(notifyID, type, notifyStringID, notifyIcon);
}
DESCRIBE(ObtainLeftNotifierScript) {
    FIELDS(root, entrySpacing, permanentNotifyData);
    }

void ObtainLeftNotifierScript::OnStarted() {
    if (!root) return;
    for (Object* child : root->Children()) {
        if (auto entry = child->Get<LeftNotifierEntry>()) _entries.push_back(entry);
    }
}

const PermanentNotifyData* ObtainLeftNotifierScript::Data(PermanentNotifyID id) const {
    for (const PermanentNotifyData& data : permanentNotifyData) {
        if (data.notifyID == id) return &data;
    }
    return nullptr;
}

void ObtainLeftNotifierScript::AddNotify(PermanentNotifyID id) {
    const PermanentNotifyData* data = Data(id);
    if (!data || IsNotifyExist(id)) return;
    _told.push_back(id);
    // The lifetime stays 0, so the entry does not expire by itself.
    _queue.push_back({.id = id, .textID = data->notifyStringID, .type = data->type, .icon = data->notifyIcon});
}

void ObtainLeftNotifierScript::AddNotify(const std::string& textID, const std::string& subTextID,
                                         const std::string& subTextString, bool useStringID, PopUpType type,
                                         Asset<Sprite> icon, float lifetime) {
    _queue.push_back({.textID = textID, .subTextID = subTextID, .subTextString = subTextString,
                      .useStringID = useStringID, .type = type, .icon = std::move(icon), .lifetime = lifetime});
}

void ObtainLeftNotifierScript::RemoveNotify(PermanentNotifyID id) {
    std::erase(_told, id);
    std::erase_if(_queue, [&](const LeftNotifyData& data) { return data.id == id; });
    for (const Shown& shown : _showingNotify) {
        if (shown.id == id) shown.entry->DeactivateNotif();
    }
    // The entry leaves the list at once though it is still sliding out, so the others close the
    // gap without waiting for it.
    if (std::erase_if(_showingNotify, [&](const Shown& shown) { return shown.id == id; })) AdjustEntries();
}

bool ObtainLeftNotifierScript::IsNotifyExist(PermanentNotifyID id) const {
    return std::find(_told.begin(), _told.end(), id) != _told.end();
}

void ObtainLeftNotifierScript::ClearAllNotify() {
    _queue.clear();
    _told.clear();
    for (const Shown& shown : _showingNotify) shown.entry->DeactivateNotif();
    _showingNotify.clear();
    // Otherwise notices added after HideAllNotif(true) would go on waiting.
    _isHidden = false;
}

void ObtainLeftNotifierScript::HideAllNotif(bool hide) {
    _isHidden = hide;
    for (const Shown& shown : _showingNotify) shown.entry->HideNotif(hide);
}

/// Looks at the entries themselves, so that one that leaves in whatever way makes room for the next.
void ObtainLeftNotifierScript::OnUpdate() {
    if (std::erase_if(_showingNotify, [](const Shown& shown) { return shown.entry->isLeaving(); })) AdjustEntries();
    if (_queue.empty() || _isHidden) return;
    Ref<LeftNotifierEntry> free;
    for (const Ref<LeftNotifierEntry>& entry : _entries) {
        // One notice slides in at a time; the next waits until that slide is over.
        if (entry->isTransitioningIn()) return;
        // An entry that is still sliding out counts as active, so it is not reused before it has
        // reset itself.
        if (!free && !entry->isActive()) free = entry;
    }
    if (!free) return;
    free->DisplayNotif(_queue.front());
    // The id has to be read before pop_front destroys the notice.
    _showingNotify.push_back({_queue.front().id, free});
    _queue.pop_front();
    AdjustEntries();
}

void ObtainLeftNotifierScript::AdjustEntries() {
    float height = 0;
    // Goes from newest to oldest, each one entrySpacing lower. With three notices and a spacing of
    // 90, the heights from oldest to newest are -180, -90 and 0.
    for (size_t i = _showingNotify.size(); i-- > 0; height -= entrySpacing) _showingNotify[i].entry->AdjustEntry(height);
}
