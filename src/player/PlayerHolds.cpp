/*
 * Keeps the table of all current holds and passes on what their sum means for time, cursor, player
 * and HUD. Making or releasing a PlayerHold adds or removes a shared entry, and both end in
 * Refresh, which compares the parts now held with those last told. Refresh also runs at the start
 * of a frame, to drop entries whose owner is gone.
 */
#include "player/PlayerHolds.h"

#include "engine/Time.h"
#include "engine/input/Input.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"

REGISTER_SYSTEM(PlayerHolds, 0);

// --- one hold

PlayerHold::PlayerHold(Thing* owner, unsigned parts) {
    PlayerHolds& table = TheWorld().Get<PlayerHolds>();
    entry = std::make_shared<Entry>(Entry{Ref<Thing>(owner), parts, &table});
    table.Add(entry);
}

PlayerHold& PlayerHold::operator=(PlayerHold&& other) noexcept {
    // The new hold is in the table already when the old one goes, so parts in both stay held
    // throughout: going from kTime to kPointer | kTime doesn't let time run in between.
    std::shared_ptr<Entry> next = std::move(other.entry);
    Release();
    entry = std::move(next);
    return *this;
}

void PlayerHold::Release() {
    std::shared_ptr<Entry> ended = std::move(entry);
    // Emptied before the table is told, so a second Release finds nothing to do.
    entry = nullptr;
    if (ended && ended->table) ended->table->Remove(ended);
}

PlayerHold::operator bool() const { return entry && entry->owner; }

bool PlayerHold::IsHeld(unsigned parts) { return TheWorld().Get<PlayerHolds>().Held() & parts; }

// --- all of them

PlayerHolds::~PlayerHolds() {
    // A PlayerHold shares its entry and may outlive the table; the null keeps its Release from
    // reaching for it.
    for (auto& entry : entries) entry->table = nullptr;
}

void PlayerHolds::Add(std::shared_ptr<PlayerHold::Entry> entry) {
    entries.push_back(std::move(entry));
    Refresh();
}

void PlayerHolds::Remove(const std::shared_ptr<PlayerHold::Entry>& entry) {
    std::erase(entries, entry);
    Refresh();
}

unsigned PlayerHolds::Held() const {
    unsigned held = 0;
    for (const auto& entry : entries) {
        // An owner may have gone since the last Refresh; its parts count as free at once.
        if (entry->owner) held |= entry->parts;
    }
    return held;
}

void PlayerHolds::Refresh() {
    std::erase_if(entries, [](const auto& entry) { return !entry->owner; });
    // The xor leaves the bits that differ: 3 held and 1 told gives 2, so only kLook is passed on.
    if (unsigned changed = Held() ^ told) Tell(changed);
}

void PlayerHolds::RefreshAll() { Tell(~0u); }

void PlayerHolds::Tell(unsigned changed) {
    // Written before anyone is told, so a hold made or released during these calls is compared
    // with the new state.
    const unsigned held = told = Held();
    if (changed & kTime) Time::SetPauseFactor(held & kTime ? 0 : 1);
    const bool hasPlayer = PlayerScript::HasInstance();
    if (changed & kPointer) {
        // Without a player there is no view to turn, so the cursor is free even if nobody holds
        // it.
        const bool points = held & kPointer || !hasPlayer;
        Input::SetCursorLocked(!points);
        Input::SetCursorVisible(points);
    }
    if (hasPlayer) PlayerScript::Instance()->Obey(held, changed);
    if (changed & kHud && GameUIScreensManager::HasInstance()) {
        if (Ref<Object> hud = GameUIScreensManager::Instance()->hudPanel) hud->SetActive(!(held & kHud));
    }
}
