// The window, or a picture without one: what everything is drawn to. A game without a display runs the same
// and draws nothing.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Math.h"
#include "engine/render/Picture.h"

namespace engine {

class Display {
  public:
    struct Options {
        std::string title;
        std::string icon;           ///< of the window: a PNG below assets/
        int width = 0, height = 0;  ///< 0: as the player left the window, else 1280 x 720
        bool window = true;  ///< false draws into memory: for pictures without a screen
        bool fullscreen = false;  ///< also when the player left it so
        bool onlyWhenRead = false;  ///< frames pass undrawn until somebody reads the picture: much faster
    };
    struct Size {
        int width, height;
    };
    /// Says in one line why there is none, also to the caller who asks, and answers null.
    static std::unique_ptr<Display> Open(const Options& options, std::string* problem = nullptr);
    /// The one that is open, null when there is none.
    static Display* Current();
    ~Display();
    Display(const Display&) = delete;

    /// Size in pixels; follows the window from frame to frame.
    int Width() const { return width_; }
    int Height() const { return height_; }
    /// Usual sizes for the window that fit on this screen, the smallest first. None where games always fill it.
    std::vector<Size> WindowSizes() const;
    void Resize(int width, int height);
    /// Of the window; while it fills the screen, the one that it goes back to.
    Size WindowSize() const;
    bool IsFullscreen() const;
    void SetFullscreen(bool fullscreen);
    /// Shows what was drawn, and waits when Quality asks for a slower pace.
    void Present();
    /// What was drawn since the last Present. Without a window it stays after that, too.
    Picture Read() const;
    /// Nobody sees the window: it was minimised.
    bool IsHidden() const;
    bool DrawsOnlyWhenRead() const { return onlyWhenRead_; }
    void DrawEveryFrame() { onlyWhenRead_ = false; }
    bool SavePng(const std::string& file) const { return Read().SavePng(file); }

  private:
    friend class Gpu;
    Display() = default;
    void FollowWindow();
    void RememberWindow();
    void WaitForPace(float framesPerSecond);

    void* window_ = nullptr;
    void* context_ = nullptr;
    int width_ = 0, height_ = 0;
    Size windowed_{0, 0};  ///< before it filled the screen
    bool offscreen_ = false;
    bool onlyWhenRead_ = false;
    int verticalSync_ = -1;
    double lastPresent_ = 0;
    std::unique_ptr<class Gpu> gpu_;
};

}  // namespace engine
