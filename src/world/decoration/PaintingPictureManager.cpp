/*
 * Answers which picture belongs to a number and loads whole collections on request. The names need
 * no loading, while cachedSprite is filled between GetAllSprite and the hand-over and emptied by
 * ReleaseAllAddressable. Apart from that, a timer raises onCheckForPaintingProperties about every
 * 60 seconds; it stays at 0, and so idle, until GameManager is ready.
 */
#include "world/decoration/PaintingPictureManager.h"

#include "core/GameManager.h"
#include "engine/ui/Sprite.h"

DESCRIBE(AddressableSprite) { FIELDS(sprite); }
DESCRIBE(PaintingPictureManager) { FIELDS(basicPaintings, legendaryPaintings); }

void PaintingPictureManager::InitializeAwake() {
    GameManager::WaitUntilInitialize(this, [this] { _timer = PAINTING_PROPERTIES_CHECK_INTERVAL; });
}

void PaintingPictureManager::OnUpdate() {
    if (_timer <= 0) return;
    _timer -= Time::Delta();
    if (_timer > 0) return;
    _timer = PAINTING_PROPERTIES_CHECK_INTERVAL;
    onCheckForPaintingProperties();
}

const std::vector<AddressableSprite>* PaintingPictureManager::Collection(PaintingTypeEnum type) const {
    switch (type) {
        case PaintingTypeEnum::Basic: return &basicPaintings;
        case PaintingTypeEnum::Legendary: return &legendaryPaintings;
        default: return nullptr;
    }
}

std::string PaintingPictureManager::GetAssetReference(PaintingTypeEnum type, int idx) const {
    const auto* collection = Collection(type);
    return collection && idx >= 0 && idx < int(collection->size()) ? (*collection)[size_t(idx)].sprite : "";
}

std::vector<std::shared_ptr<Sprite>> PaintingPictureManager::GetListSprite(PaintingTypeEnum type) const {
    std::vector<std::shared_ptr<Sprite>> loaded;
    if (const auto* collection = Collection(type)) {
        for (const AddressableSprite& one : *collection) {
            // Pictures that are not loaded are left out, so positions can shift: if 0 and 2 of
            // three are there, the third picture is at 1.
            if (one.cachedSprite) loaded.push_back(one.cachedSprite);
        }
    }
    return loaded;
}

std::shared_ptr<Sprite> PaintingPictureManager::GetPaintingSprite(PaintingTypeEnum type, int idx) const {
    auto loaded = GetListSprite(type);
    return idx >= 0 && idx < int(loaded.size()) ? loaded[size_t(idx)] : nullptr;
}

int PaintingPictureManager::GetNextPaintingIdx(PaintingTypeEnum type, int idx) const {
    // Counts loaded pictures: with 4 of them, 2 leads to 3 and 3 to 0.
    return idx + 1 < int(GetListSprite(type).size()) ? idx + 1 : 0;
}

void PaintingPictureManager::LoadAllAddressable() {
    for (auto* collection : {&basicPaintings, &legendaryPaintings}) {
        for (AddressableSprite& one : *collection) {
            one.cachedSprite = nullptr;
            // The callback keeps the entry's address, so the collections must not change in size
            // while loads are pending.
            Assets::LoadLater<Sprite>(one.sprite, this, [this, &one](std::shared_ptr<Sprite> loaded) {
                // Who comes after everything was handed over isn't kept.
                if (isCollecting) one.cachedSprite = std::move(loaded);
            });
        }
    }
}

void PaintingPictureManager::GetAllSprite(std::function<void(std::vector<std::shared_ptr<Sprite>>)> onComplete) {
    // A new request replaces a running one, whose onComplete is then not called. isCollecting has
    // to be true before Collect starts loading, or the results would be dropped.
    _activeRoutine.Stop();
    isCollecting = true;
    _activeRoutine = StartRoutine(Collect(std::move(onComplete)));
}

Routine PaintingPictureManager::Collect(std::function<void(std::vector<std::shared_ptr<Sprite>>)> onComplete) {
    LoadAllAddressable();
    // Waits for the first basic picture alone; others that are still missing by then are absent
    // from the list. With no basic entry the wait would not end.
    co_await Until([this] { return !basicPaintings.empty() && basicPaintings.front().cachedSprite; });
    std::vector<std::shared_ptr<Sprite>> all = GetListSprite(PaintingTypeEnum::Basic);
    for (auto& sprite : GetListSprite(PaintingTypeEnum::Legendary)) all.push_back(std::move(sprite));
    isCollecting = false;
    onComplete(std::move(all));
}

void PaintingPictureManager::ReleaseAllAddressable() {
    _activeRoutine.Stop();
    isCollecting = false;
    for (auto* collection : {&basicPaintings, &legendaryPaintings}) {
        // Whoever received the pictures shares their ownership, so those stay valid after this.
        for (AddressableSprite& one : *collection) one.cachedSprite = nullptr;
    }
}
