// The name of something players do, which quests can count. Code that reports it announces it at the top of its file,
// so that a quest's record can't ask for what nobody reports:
//
//     static const Deed kBeaten("thug-beaten");
//
//     QuestManager::ReportDeed(kBeaten);
//
// Data reports one by the key "deed" of what has it, or by a call: {"do": "QuestManager.DeedDone", "with": "ride-taken"}.
#pragma once

#include <set>
#include <string>

struct Deed : std::string {
    explicit Deed(const char* name) : std::string(name) { Announced().insert(name); }
    /// All that code reports.
    static std::set<std::string>& Announced() {
        static std::set<std::string> names;
        return names;
    }
};
