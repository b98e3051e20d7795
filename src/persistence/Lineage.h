// Which state of the progress goes on from which, whatever devices, clocks and folders say.
//
// The progress itself remembers it: each run of the game that plays on has an entry there, counted up with every save.
// Who has another state's newest entry, as far as it was counted then, has all that was played in it. Likewise the
// progress remembers what it took the place of without going on from it.
#pragma once

#include "persistence/PlayerData_Storage.h"

namespace lineage {

/// What is saved from now on is another state, played in `run`.
void GoOn(PlayerData_Storage& data, const std::string& run);
std::string NewRun();
/// Of the state; empty when nothing was played yet, or by a version that didn't keep this.
std::string NameOf(const PlayerData_Storage& data);

/// All that was played in `before` lives on in `later`, or they are the same state.
bool GoesOnFrom(const PlayerData_Storage& later, const PlayerData_Storage& before);

/// `other` gives way to `data`: on each device that meets both from now on, too.
void Replace(PlayerData_Storage& data, const PlayerData_Storage& other);
bool Replaces(const PlayerData_Storage& data, const PlayerData_Storage& other);

/// They began as one, or met before.
bool AreOfOneGame(const PlayerData_Storage& a, const PlayerData_Storage& b);

}  // namespace lineage
