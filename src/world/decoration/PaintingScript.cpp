/*
 * Turns a stored number into a picture on a frame and, in PaintingDayNightScript, swaps a mesh
 * texture by the time of day. SetItemProperties checks the number, finds the picture's name and
 * has SetPaintingSprite load it; the manager's periodic event then calls
 * CheckForPaintingProperties, which retries if no picture arrived.
 */
#include "world/decoration/PaintingScript.h"

#include <charconv>

#include "core/GameManager.h"
#include "engine/render/ModelRenderer.h"
#include "engine/ui/Image.h"
#include "events/DayNightManager.h"

DESCRIBE(PaintingScript) { FIELDS(paintingType, paintingIdx, imageSprite); }
DESCRIBE(PaintingDayNightScript) { FIELDS(dayTexture, nightTexture, mesh, matIdx); }

void PaintingScript::SetItemProperties(const std::string& itemProperties) {
    Ref<PaintingPictureManager> pictures = PaintingPictureManager::Instance();
    const char* end = itemProperties.data() + itemProperties.size();
    auto [rest, failure] = std::from_chars(itemProperties.data(), end, paintingIdx);
    // Text such as "12x" stops short of the end, and "-1" parses but has no picture; both become
    // 0.
    if (failure != std::errc() || rest != end || pictures->GetAssetReference(paintingType, paintingIdx).empty()) {
        paintingIdx = 0;
    }
    sprite = pictures->GetAssetReference(paintingType, paintingIdx);
    if (!sprite.empty()) SetPaintingSprite();
    // Retries come through here too, so the flag keeps the listener from being added twice.
    if (std::exchange(_isListenerSubscribed, true)) return;
    pictures->onCheckForPaintingProperties.Add(this, &PaintingScript::CheckForPaintingProperties);
}

void PaintingScript::SetPaintingSprite() {
    if (!imageSprite) return;
    cachedSprite = nullptr;
    isLoading = true;
    Assets::LoadLater<Sprite>(sprite, this, [this, asked = sprite](std::shared_ptr<Sprite> loaded) {
        // An answer for a former name is ignored: if picture 2 arrives after 5 was asked for,
        // isLoading stays true until 5 comes.
        if (asked != sprite) return;
        isLoading = false;
        cachedSprite = std::move(loaded);
        // When the load brought nothing, cachedSprite stays null, which lets the next check try
        // again.
        if (cachedSprite) imageSprite->SetSprite(cachedSprite);
    });
}

void PaintingScript::CheckForPaintingProperties() {
    if (!isLoading && !cachedSprite) SetItemProperties(GetItemProperties());
}

void PaintingScript::ReleaseAddressable() {
    cachedSprite = nullptr;
    _isListenerSubscribed = false;
    if (PaintingPictureManager::HasInstance()) {
        PaintingPictureManager::Instance()->onCheckForPaintingProperties.RemoveAll(this);
    }
}

void PaintingDayNightScript::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { Init(); });
}

void PaintingDayNightScript::Init() {
    if (!DayNightManager::HasInstance()) return;
    Ref<DayNightManager> clock = DayNightManager::Instance();
    clock->OnDayStartEvent.Add(this, &PaintingDayNightScript::SetTexture);
    clock->OnNightStartEvent.Add(this, &PaintingDayNightScript::SetTexture);
    // The events report changes, so the present state has to be set once by hand.
    SetTexture();
}

void PaintingDayNightScript::SetTexture() {
    if (!DayNightManager::HasInstance() || !mesh || !dayTexture || !nightTexture) return;
    bool isNight = DayNightManager::Instance()->currTimeDay == TimeDay::Night;
    mesh->SetSlotTexture(matIdx, (isNight ? nightTexture : dayTexture).Shared());
}
