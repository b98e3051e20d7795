/*
 * Opens a window, or a hidden surface for drawing without one, together with its OpenGL context,
 * and ends each frame. Open builds everything in order and undoes it on failure; the destructor
 * takes it down in reverse. FollowWindow keeps two sizes apart: pixels to draw, and the window's
 * own size, which is saved for the next start. Present shows the picture and holds the pace.
 */
#include "engine/render/Display.h"

#include <SDL2/SDL.h>
#include <epoxy/gl.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <algorithm>

#include "engine/Asset.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/render/Gpu.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"

namespace engine {

namespace {

constexpr const char* kFullscreen = "window-fullscreen";
constexpr const char* kWidth = "window-width";
constexpr const char* kHeight = "window-height";

// Does not own the display; whoever called Open does.
Display* current = nullptr;

/// The plainest context that has all we need: what phones have, else the desktop's own.
SDL_GLContext MakeContext(SDL_Window* window) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    if (SDL_GLContext context = SDL_GL_CreateContext(window)) return context;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    // The major version is still 3 from the first try, so this asks for 3.3.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    return SDL_GL_CreateContext(window);
}

void SetIcon(SDL_Window* window, const std::string& file) {
    Picture icon = Picture::Decode(Assets::ReadFile(file));
    if (icon.IsEmpty()) return;
    // The surface only borrows the pixels, so the icon must outlive it. SDL makes its own copy for
    // the window, after which both can go.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32,
                                                              icon.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

}  // namespace

std::unique_ptr<Display> Display::Open(const Options& wanted, std::string* problem) {
    Options options = wanted;
    // One missing side replaces both. Without a window the saved size is ignored, so such pictures
    // don't depend on what a player chose.
    if (options.width <= 0 || options.height <= 0) {
        options.width = options.window ? Preferences::GetInt(kWidth, 1280) : 1280;
        options.height = options.window ? Preferences::GetInt(kHeight, 720) : 720;
    }
    if (options.window && Preferences::GetInt(kFullscreen)) options.fullscreen = true;
#ifdef __GLIBC__
    // Drivers that draw in software free and take large blocks each frame; giving them back to the system in
    // between doubles the time of a frame.
    mallopt(M_TRIM_THRESHOLD, 512 << 20);
    mallopt(M_MMAP_THRESHOLD, 256 << 20);
#endif
    // Reads SDL's last error, so it must run before any cleanup that could replace the message. It
    // cleans up nothing itself; the callers do that.
    auto fail = [&](const char* what) -> std::unique_ptr<Display> {
        const std::string why = fmt::format("{} ({})", what, SDL_GetError());
        log::Warning("{}: {}",
                     options.window ? "The game can't show its window" : "The game runs without a picture",
                     why);
        if (problem) *problem = why;
        return nullptr;
    };
    // SDL picks its driver during the start below, so the hint has to come before.
    if (!options.window) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return fail("there is no display");
    // The window library would rather play to nobody than give up.
    std::string driver = SDL_GetCurrentVideoDriver();
    if (options.window && (driver == "offscreen" || driver == "dummy")) {
        // The start itself succeeded, so there is no error text yet for fail to report.
        SDL_SetError("no screen was found");
        auto none = fail("there is no display");
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return none;
    }
    // These must be set before the window is made, since they decide its pixel format.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (options.fullscreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    SDL_Window* window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          options.width, options.height, flags);
    SDL_GLContext context = window ? MakeContext(window) : nullptr;
    if (!context) {
        auto none = fail("no OpenGL ES 3.0 or OpenGL 3.3");
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return none;
    }
    if (options.window && !options.icon.empty()) SetIcon(window, options.icon);
    std::unique_ptr<Display> display(new Display);
    display->window_ = window;
    display->context_ = context;
    display->offscreen_ = !options.window;
    // With a window, frames are always drawn, as someone is watching.
    display->onlyWhenRead_ = options.onlyWhenRead && !options.window;
    display->width_ = options.width;
    display->height_ = options.height;
    // Stands until the window is seen in its normal state. A game that starts in fullscreen saves
    // this size.
    display->windowed_ = {options.width, options.height};
    current = display.get();
    display->FollowWindow();
    // Comes after the context, which SDL made current on creation.
    display->gpu_ = std::make_unique<Gpu>();
    return display;
}

Display* Display::Current() { return current; }

Display::~Display() {
    // Needs the window, so it comes before everything is taken down; the Gpu likewise goes before
    // its context.
    RememberWindow();
    gpu_.reset();
    if (current == this) current = nullptr;
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(static_cast<SDL_Window*>(window_));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Display::FollowWindow() {
    // Pixels can outnumber window units: on a screen with double density, 1280 x 720 gives 2560 x
    // 1440. At least 1 each way keeps later divisions valid.
    SDL_GetWindowSizeInPixels(static_cast<SDL_Window*>(window_), &width_, &height_);
    width_ = std::max(width_, 1);
    height_ = std::max(height_, 1);
    constexpr Uint32 kNotItsOwn = SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MAXIMIZED | SDL_WINDOW_MINIMIZED;
    // Sizes that the screen or the system dictates are not taken as the player's choice.
    if (offscreen_ || SDL_GetWindowFlags(static_cast<SDL_Window*>(window_)) & kNotItsOwn) return;
    SDL_GetWindowSize(static_cast<SDL_Window*>(window_), &windowed_.width, &windowed_.height);
}

std::vector<Display::Size> Display::WindowSizes() const {
    std::vector<Size> sizes;
    const std::string system = SDL_GetPlatform();
    if (system == "Android" || system == "iOS") return sizes;
    SDL_DisplayMode screen{};
    bool known = !offscreen_ && SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(static_cast<SDL_Window*>(window_)), &screen) == 0;
    for (Size size : {Size{1280, 720}, {1366, 768}, {1600, 900}, {1920, 1080}, {2560, 1440}, {3840, 2160}}) {
        // The first size is offered even if the screen is smaller, so desktops never get an empty
        // list. A screen of 1366 x 768 gets the first two; an unknown one gets all.
        if (!known || (size.width <= screen.w && size.height <= screen.h) || sizes.empty()) sizes.push_back(size);
    }
    return sizes;
}

void Display::Resize(int width, int height) {
    // A window that fills the screen's width would refuse.
    SDL_RestoreWindow(static_cast<SDL_Window*>(window_));
    SDL_SetWindowSize(static_cast<SDL_Window*>(window_), width, height);
    FollowWindow();
    RememberWindow();
}

Display::Size Display::WindowSize() const {
    return windowed_;
}

bool Display::IsHidden() const {
    return !offscreen_ && SDL_GetWindowFlags(static_cast<SDL_Window*>(window_)) & SDL_WINDOW_MINIMIZED;
}

bool Display::IsFullscreen() const {
    return SDL_GetWindowFlags(static_cast<SDL_Window*>(window_)) & SDL_WINDOW_FULLSCREEN;
}

void Display::SetFullscreen(bool fullscreen) {
    // This kind of fullscreen keeps the desktop's resolution instead of switching the screen's
    // mode.
    SDL_SetWindowFullscreen(static_cast<SDL_Window*>(window_), fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    FollowWindow();
    RememberWindow();
}

/// For the next start. A window that fills the screen keeps the size it had before.
void Display::RememberWindow() {
    // A run without a window must not overwrite the player's settings.
    if (offscreen_) return;
    Preferences::SetInt(kFullscreen, IsFullscreen());
    Preferences::SetInt(kWidth, windowed_.width);
    Preferences::SetInt(kHeight, windowed_.height);
}

void Display::Present() {
    const Quality& quality = Quality::Current();
    // Without a window nobody looks, and the picture stays to be read.
    if (offscreen_) {
        glFlush();
        return FollowWindow();
    }
    if (IsHidden()) {
        constexpr float kUnseen = 30;  // frames a second, without a picture
        // Nothing is swapped here, so no vertical sync would slow the loop; the wait does it
        // instead.
        return WaitForPace(kUnseen);
    }
    if (verticalSync_ != int(quality.verticalSync)) {
        verticalSync_ = quality.verticalSync;
        SDL_GL_SetSwapInterval(verticalSync_);
    }
    SDL_GL_SwapWindow(static_cast<SDL_Window*>(window_));
    FollowWindow();
    if (quality.frameLimit > 0) WaitForPace(float(quality.frameLimit));
}

void Display::WaitForPace(float framesPerSecond) {
    auto now = [] { return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency()); };
    double next = lastPresent_ + 1.0 / double(framesPerSecond), time = now();
    // At 30 frames a second with the last due at 10.000, the next is due at 10.033; at 10.020 this
    // sleeps 13 milliseconds. Being late means no sleep.
    if (next > time) SDL_Delay(Uint32((next - time) * 1000));
    // From the time it should have been, so that small delays don't add up; after a stall from now on.
    lastPresent_ = next > time - 0.1 ? next : time;
}

Picture Display::Read() const {
    // In this mode the frame is drawn here, so each call costs a whole frame.
    if (onlyWhenRead_) World::Current().Get<Renderer>().DrawFrame();
    return gpu_->Read(0, width_, height_, false);
}

}  // namespace engine
