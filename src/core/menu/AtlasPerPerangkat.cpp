/*
 * Picks the path of a sprite atlas by the memory of the device, preferring the " Low" one on small
 * devices and falling back to the ordinary one.
 */
#include "core/menu/AtlasPerPerangkat.h"

#include "engine/Log.h"
#include "engine/ui/Sprite.h"
#include "platform/Application.h"

bool AtlasPerPerangkat::PakaiAtlasRingan() {
    int memory = engine::Application::Get().SystemMemory();
    // Below 1 the memory counts as unknown and gets the ordinary atlas. 3584 still counts as
    // little, 3585 doesn't.
    return memory >= 1 && memory <= kLittleMemory;
}

std::string AtlasPerPerangkat::PathFor(const std::string& tag) {
    std::string path = "Sprite Atlas/" + tag;
    if (PakaiAtlasRingan() && engine::Sprite::AssetExists(path + " Low")) return path + " Low";
    if (engine::Sprite::AssetExists(path)) return path;
    engine::log::Error(
        "[AtlasPerPerangkat] Atlas '{}' tidak ada di Resources/Sprite Atlas/. Sprite-nya akan tampil kosong. "
        "Pindahkan atlasnya ke folder itu, atau nyalakan lagi Include in Build.",
        tag);
    return "";
}
