#include "persistence/Lineage.h"

#include <algorithm>
#include <random>

namespace lineage {

using Entry = GenericFloatWithIdSaveData;

// The beginnings of their ids; the newest entry is the last.
static const std::string kPlayed = "Played ", kReplaced = "Replaced ";

static void Set(PlayerData_Storage& data, const std::string& kind, const std::string& run, float count) {
    constexpr long kMost = 200;  // a device that was away for longer takes its old state for another progress
    std::vector<Entry>& list = data.genericFloatWithIdList;
    data.SaveGenericFloatWithId(kind + run, count);
    auto isOfKind = [&](const Entry& one) { return one.floatId.starts_with(kind); };
    if (std::ranges::count_if(list, isOfKind) > kMost) list.erase(std::ranges::find_if(list, isOfKind));
}

/// All that the progress knows of, played or replaced.
static std::vector<Entry> Runs(const PlayerData_Storage& data) {
    std::vector<Entry> runs;
    for (const Entry& one : data.genericFloatWithIdList) {
        for (const std::string& kind : {kPlayed, kReplaced}) {
            if (one.floatId.starts_with(kind)) runs.push_back({one.floatId.substr(kind.size()), one.floatValue});
        }
    }
    return runs;
}

/// Its id is the run's; empty when there is none.
static Entry Newest(const PlayerData_Storage& data) {
    const std::vector<Entry>& list = data.genericFloatWithIdList;
    // An older version that played on knows no runs: what it uploads has its own count behind them.
    auto found = std::find_if(list.rbegin(), list.rend(), [](const Entry& one) {
        return one.floatId.starts_with(kPlayed) || one.floatId == "Uploads";
    });
    if (found == list.rend() || found->floatId == "Uploads") return {};
    return {found->floatId.substr(kPlayed.size()), found->floatValue};
}

std::string NewRun() {
    std::random_device chance;  // not the game's, which a seed repeats on the next device
    return fmt::format("{:08x}", chance());
}

void GoOn(PlayerData_Storage& data, const std::string& run) { Set(data, kPlayed, run, data.LoadGenericFloatWithId(kPlayed + run) + 1); }

std::string NameOf(const PlayerData_Storage& data) {
    Entry newest = Newest(data);
    return newest.floatId.empty() ? "" : fmt::format("{} {}", newest.floatId, int(newest.floatValue));
}

static bool Has(const PlayerData_Storage& data, const std::string& kind, const PlayerData_Storage& other) {
    Entry newest = Newest(other);
    return !newest.floatId.empty() && data.LoadGenericFloatWithId(kind + newest.floatId) >= newest.floatValue;
}

bool GoesOnFrom(const PlayerData_Storage& later, const PlayerData_Storage& before) { return Has(later, kPlayed, before); }

bool Replaces(const PlayerData_Storage& data, const PlayerData_Storage& other) { return Has(data, kReplaced, other); }

void Replace(PlayerData_Storage& data, const PlayerData_Storage& other) {
    for (const Entry& run : Runs(other)) {
        float known = std::max(data.LoadGenericFloatWithId(kPlayed + run.floatId), data.LoadGenericFloatWithId(kReplaced + run.floatId));
        if (known < run.floatValue) Set(data, kReplaced, run.floatId, run.floatValue);
    }
}

bool AreOfOneGame(const PlayerData_Storage& a, const PlayerData_Storage& b) {
    return std::ranges::any_of(Runs(a), [&](const Entry& run) {
        return b.LoadGenericFloatWithId(kPlayed + run.floatId) > 0 || b.LoadGenericFloatWithId(kReplaced + run.floatId) > 0;
    });
}

}  // namespace lineage
