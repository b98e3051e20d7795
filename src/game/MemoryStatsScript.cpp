/*
 * Rebuilds the whole text on each update by asking the platform for named memory counters and
 * turning bytes into megabytes.
 */
#include "game/MemoryStatsScript.h"

#include <fmt/core.h>

#include "engine/ui/Text.h"
#include "platform/Application.h"

DESCRIBE(MemoryStatsScript) {
    FIELDS(label);
}

void MemoryStatsScript::OnUpdate() {
    constexpr int64_t kMegabyte = 1024 * 1024;
    statsText.clear();
    for (const char* kind : {"Total", "GC", "Gfx", "Audio", "Profiler"}) {
        for (const char* state : {"Used", "Reserved"}) {
            // The name is both the counter's key and the label shown, as in "GC Reserved Memory".
            std::string name = fmt::format("{} {} Memory", kind, state);
            statsText += fmt::format("{}: {} MB\n", name, Application::Get().MemoryCounter(name) / kMegabyte);
        }
        statsText += "\n";
    }
    constexpr const char* kSystem = "System Used Memory";
    statsText += fmt::format("{}: {} MB\n", kSystem, Application::Get().MemoryCounter(kSystem) / kMegabyte);
    // Without a label the text is still kept in statsText.
    if (label) label->text = statsText;
}
