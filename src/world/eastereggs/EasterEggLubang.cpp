/*
 * Counts gifts as points and, when there are enough, puts a rope into the world and lets the hole
 * accept it. Placing the rope swaps that interaction for the teleport and saves the hole as open.
 * Points and marker are separate in the save, so a start can find the rope earned but not yet
 * used.
 */
#include "world/eastereggs/EasterEggLubang.h"

#include "core/GameManager.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "world/achievements/AchievementManager.h"
#include "world/eastereggs/EasterEggDeveloperRoom.h"
#include "world/eastereggs/EasterEggSave.h"

DESCRIBE(EasterEggLubang) {
    FIELDS(easterEggID, givePoint, ropeItem, ropeSpawnPos, npcGiveInteraction, holeGiveInteraction, teleportInteractions);
    OPERATIONS(GiveItem, PutRope, OnTeleport);
}

void EasterEggLubang::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        _currentFeedPoint = EasterEggSave::Points(easterEggID);
        if (npcGiveInteraction) npcGiveInteraction->SetActive(true);
        // This has to come before the points are looked at: it sets the flag that makes
        // MaxValueReach return, and an open hole then brings no new rope.
        if (EasterEggSave::IsComplete(easterEggID)) EnableHoleInteract();
        if (_currentFeedPoint >= EasterEggSave::kEnough) MaxValueReach();
    });
}

void EasterEggLubang::GiveItem() {
    _currentFeedPoint += givePoint;
    if (_currentFeedPoint >= EasterEggSave::kEnough) MaxValueReach();
    EasterEggSave::SavePoints(easterEggID, _currentFeedPoint);
}

void EasterEggLubang::MaxValueReach() {
    if (_isHoleInteractEnable) return;
    if (npcGiveInteraction) npcGiveInteraction->SetActive(false);
    if (holeGiveInteraction) holeGiveInteraction->SetActive(true);
    Ref<InventoryManager> bag = InventoryManager::Instance();
    using Bag = InventoryManager::InventoryTypeEnum;
    // A start with enough points but no marker comes here again, so a rope that is still in the
    // bag or the hand must not be doubled.
    if (bag->HasItem(ropeItem->ItemID(), Bag::GlobalBag) || bag->HasItem(ropeItem->ItemID(), Bag::Hand)) return;
    TheWorld().Copy(ropeItem->Template(), ropeSpawnPos->Position(), Quat(1, 0, 0, 0));
}

void EasterEggLubang::PutRope() {
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::EasterEggLubang, 1);
    EnableHoleInteract();
    StartRoutine(SaveWithoutRope());
}

/// The rope leaves the hand by the end of the frame.
Routine EasterEggLubang::SaveWithoutRope() {
    // The marker waits along with the save, so that the open hole and the hand without its rope
    // are stored together.
    co_await NextFrame();
    co_await NextFrame();
    OfflineDataManager::Instance()->AddMarker(easterEggID);
    OfflineDataManager::Instance()->SaveAllData();
}

void EasterEggLubang::EnableHoleInteract() {
    if (npcGiveInteraction) npcGiveInteraction->SetActive(false);
    holeGiveInteraction->SetActive(false);
    teleportInteractions->SetActive(true);
    _isHoleInteractEnable = true;
}

void EasterEggLubang::OnTeleport() {
    // Markers may have been added since the room last looked, and the room need not exist at this
    // moment.
    if (EasterEggDeveloperRoom::HasInstance()) EasterEggDeveloperRoom::Instance()->RefreshDevRoomVisual();
}
