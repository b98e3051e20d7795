/*
 * Starts the game from its options, runs it to its end and turns the outcome into an exit code.
 * Play takes the data folder first, then sets up log, script, settings, display, sound and world
 * in that order. Turn is the frame loop, with the script called before and after each frame and
 * Watch passing on what the device reports. Afterwards Play ends the world while display and sound
 * still exist.
 */
#include "app/App.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <optional>
#include <random>
#include <sstream>

#include "app/CrashReport.h"
#include "app/DataFolderLock.h"
#include "app/GameSettings.h"
#include "app/PlayScript.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/World.h"
#include "engine/audio/AudioDevice.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "game/MemoryStatsScript.h"
#include "platform/Application.h"
#include "platform/CloudSave.h"
#include "quests/QuestManager.h"

namespace engine {

DESCRIBE(GameSettings) {
    FIELDS(title, icon, firstScene);
}

namespace {

constexpr float kFixedFrame = 1.f / 60;
constexpr float kLongestFrame = 0.1f;  ///< after a hitch the game goes on slowly rather than with a leap

/// What the device says about the program as a whole. It comes while events are taken in.
int Watch(void*, SDL_Event* event) {
    Application& application = Application::Get();
    switch (event->type) {
        case SDL_APP_LOWMEMORY: application.onLowMemory.Raise(); break;
        // On phones the program may be halted before the loop takes in its next event, so this is
        // acted on here and not in Turn.
        case SDL_APP_WILLENTERBACKGROUND:
            application.TurnAway(true);
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            application.TurnAway(false);
            break;
        case SDL_WINDOWEVENT:
            if (event->window.event == SDL_WINDOWEVENT_FOCUS_LOST) application.TurnAway(true);
            if (event->window.event == SDL_WINDOWEVENT_FOCUS_GAINED) application.TurnAway(false);
            break;
        default: break;
    }
    // SDL ignores what a watch returns; the event goes on to the queue either way.
    return 1;
}

bool ReadScript(const Options& options, PlayScript& script) {
    // A dash stands for typed steps, so there is no file to read. Steps of a file come before
    // those of --do.
    if (!options.script.empty() && options.script != "-") {
        std::ifstream in(options.script);
        std::ostringstream text;
        if (!in || !(text << in.rdbuf())) {
            log::Error("The script {} can't be read", options.script);
            return false;
        }
        if (!script.Add(text.str(), options.script)) return false;
    }
    return script.Add(options.steps, "--do");
}

/// Steps that somebody types; the game stands still meanwhile.
bool ReadOn(PlayScript& script) {
    std::string line;
    // Asks again while nothing is left to do, so a line that adds no step just brings the next
    // prompt.
    while (script.HasEnded()) {
        fmt::print("> ");
        std::fflush(stdout);
        // The end of the input makes Turn leave its loop.
        if (!std::getline(std::cin, line)) return false;
        script.Forgive();
        script.Add(line, "line");
    }
    return true;
}

/// The terminal was closed: the game ends as when the system asks it to, and saves.
void EndWithTerminal() {
    struct sigaction asked {}, closed {};
    sigaction(SIGHUP, nullptr, &closed);
    if (closed.sa_handler == SIG_IGN) return;  // started to outlive it
    // Whatever handles SIGTERM at this moment is taken over for SIGHUP, so this has to run after
    // that handler is in place; Play opens the display before it calls Turn.
    sigaction(SIGTERM, nullptr, &asked);
    sigaction(SIGHUP, &asked, nullptr);
}

void Turn(const Options& options, PlayScript& script, Display* display) {
    using Clock = std::chrono::steady_clock;
    Application& application = Application::Get();
    SDL_AddEventWatch(&Watch, nullptr);
    EndWithTerminal();
    Clock::time_point last = Clock::now();
    // Decided once before the loop: without a script and without typing, an ended script doesn't
    // stop the game.
    bool typed = options.script == "-", scripted = typed || !script.IsEmpty();
    for (int frame = 0; !application.IsQuitting(); ++frame) {
        // With frames at 3, frames 0, 1 and 2 run. ReadOn comes last in the condition, so it asks
        // only when the script has run out and steps are typed.
        if (frame == options.frames || (scripted && script.HasEnded() && !(typed && ReadOn(script)))) break;
        if (!TakeWindowEvents()) application.Quit();
        Clock::time_point now = Clock::now();
        float delta = std::chrono::duration<float>(now - last).count();
        last = now;
        script.BeforeFrame();
        // Time spent typing is part of delta too, but a wait of 2 seconds moves the game on by
        // only 0.1. A fixed delta ignores the clock altogether.
        World::Current().Frame(options.fixedDelta ? kFixedFrame : std::min(delta, kLongestFrame));
        script.AfterFrame();
        if (display) display->Present();
    }
    SDL_DelEventWatch(&Watch, nullptr);
}

}  // namespace

int Play(const Options& options) {
    if (!options.dataFolder.empty()) SetDataFolder(std::filesystem::absolute(options.dataFolder));
    // Held until Play returns, so that no second game takes the folder while this one still saves.
    DataFolderLock folder;
    if (!folder.IsOurs()) {
        std::string reason = fmt::format("The game is running already (its data is in {}).", DataFolder());
        fmt::print(stderr, "{}\n", reason);
        if (options.window) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Lanora", reason.c_str(), nullptr);
        return 1;
    }
    std::string logFile = DataFolder() + "/log.txt";
    std::error_code ignored;
    // Done only once the folder is ours, or a second start would move the log of the running game.
    // On a first run there is nothing to rename, and that error is passed over.
    std::filesystem::rename(logFile, DataFolder() + "/log before.txt", ignored);
    log::SetFile(logFile);
    ReportCrashes(logFile);
    if (options.cloudFolder) CloudSave::Choose(*options.cloudFolder, options.cloudAccount);

    PlayScript script;
    // Read before the display opens, so a faulty script ends the program without a window, with a
    // code of its own.
    if (!ReadScript(options, script)) return 2;

    auto settings = Assets::Load<GameSettings>("game");
    if (!settings) return 1;
    Display::Options look;
    look.title = settings->title;
    look.icon = settings->icon;
    look.width = options.width;
    look.height = options.height;
    look.window = options.window;
    look.fullscreen = options.fullscreen;
    look.onlyWhenRead = !script.IsEmpty() || options.script == "-";
    std::string problem;
    std::unique_ptr<Display> display = Display::Open(look, &problem);
    // Only fatal if a window was asked for. Otherwise display stays null, which Turn and the
    // screenshot below check for.
    if (!display && options.window) {
        fmt::print(stderr, "Without a screen the game can still play by itself: see ./play --help\n");
        const std::string reason = fmt::format("The game can't show its window: {}.", problem);
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, settings->title.c_str(), reason.c_str(), nullptr);
        return 1;
    }
    if (options.window && !options.mute) AudioDevice::Open();

    std::optional<World> world(std::in_place);
    std::random_device chance;
    // A given seed wins, even 0 if it was set; a fixed delta alone gives 1, so such runs repeat.
    // It comes before the scene loads, which may already draw numbers.
    Random::Seed(options.seed ? *options.seed : options.fixedDelta ? 1 : chance());
    QuestManager::newGamesAreTaught = options.scene.empty();
    if (!world->LoadScene(options.scene.empty() ? settings->firstScene : options.scene)) return 1;
    if (options.memory) MemoryStatsScript::Instance()->object()->SetActive(true);

    Turn(options, script, display.get());

    bool good = !script.HasFailed();
    // A picture asked for without a display counts as a failure too.
    if (!options.screenshot.empty() && !(display && display->SavePng(options.screenshot))) {
        log::Error("No picture was written to {}", options.screenshot);
        good = false;
    }
    // Raised while the world still stands, so that listeners can reach its objects.
    Application::Get().onQuit.Raise();
    world.reset();
    AudioDevice::Close();
    // With a window, logged errors leave the exit code alone; without one, a single error makes it
    // 1.
    if (options.window) return good ? 0 : 1;
    if (log::ErrorCount() > 0) fmt::print(stderr, "{} errors were logged\n", log::ErrorCount());
    return good && log::ErrorCount() == 0 ? 0 : 1;
}

}  // namespace engine
