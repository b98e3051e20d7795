/*
 * Answers questions about the program and its machine from SDL, the C library and the Linux
 * kernel's own figures. Each answer is read afresh on request and nothing is kept between calls.
 * What fails ends as false, as 0 or as a warning in the log, so callers have no exception to
 * expect from a refused address or an unknown counter.
 */
#include "platform/Application.h"

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <malloc.h>
#include <net/if.h>
#include <sys/socket.h>
#include <unistd.h>

#include <ctime>
#include <fstream>

#include "engine/Log.h"

namespace engine {

namespace {

class LocalApplication : public Application {
    std::string Version() const override { return GAME_VERSION; }

    int SystemMemory() const override { return SDL_GetSystemRAM(); }

    // Reads the system's own list of interfaces and sends nothing, so it can't wait for a network.
    // One running interface with an IPv4 or IPv6 address that isn't the loopback is enough.
    bool IsInternetReachable() const override {
        ifaddrs* interfaces = nullptr;
        if (getifaddrs(&interfaces) != 0) return false;
        bool reachable = false;
        // Stops at the first match; otherwise the next interface would overwrite the result.
        for (ifaddrs* at = interfaces; at && !reachable; at = at->ifa_next) {
            // An interface without an address has a null ifa_addr.
            bool address = at->ifa_addr && (at->ifa_addr->sa_family == AF_INET || at->ifa_addr->sa_family == AF_INET6);
            reachable = address && (at->ifa_flags & IFF_RUNNING) && !(at->ifa_flags & IFF_LOOPBACK);
        }
        freeifaddrs(interfaces);
        return reachable;
    }

    void OpenUrl(const std::string& url) override {
        // Anything else could start a program.
        if (!url.starts_with("https://") && !url.starts_with("http://") && !url.starts_with("mailto:")) {
            log::Warning("\"{}\" is no address of a web page", url);
        } else if (SDL_OpenURL(url.c_str()) != 0) {
            log::Warning("{} can't be opened: {}", url, SDL_GetError());
        }
    }

    int64_t MemoryCounter(const std::string& name) const override {
        struct mallinfo2 heap = mallinfo2();
        // uordblks leaves out the blocks that malloc maps on their own; hblkhd adds them.
        if (name == "Total Used Memory") return int64_t(heap.uordblks + heap.hblkhd);
        if (name == "Total Reserved Memory") return int64_t(heap.arena + heap.hblkhd);
        if (name == "System Used Memory") {
            int64_t pages = 0, resident = 0;
            // The second number is the resident size in pages. Both stay 0 when the file can't be
            // opened.
            std::ifstream("/proc/self/statm") >> pages >> resident;
            return resident * sysconf(_SC_PAGESIZE);
        }
        return 0;
    }
};

}  // namespace

int64_t Application::Now() const { return std::time(nullptr); }

std::unique_ptr<Application> Application::MakeLocal() { return std::make_unique<LocalApplication>(); }

}  // namespace engine
