#include "engine/WholeFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>

namespace engine {

std::string WriteWhole(const std::string& path, const std::string& text) {
    std::string fresh = path + ".tmp";
    std::string failure = WriteDown(fresh, text);
    return failure.empty() ? PutInPlace(fresh, path) : failure;
}

std::string WriteDown(const std::string& path, const std::string& text) {
    int out = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (out < 0) return std::strerror(errno);
    size_t written = 0;
    while (written < text.size()) {
        ssize_t step = write(out, text.data() + written, text.size() - written);
        if (step < 0 && errno == EINTR) continue;
        if (step <= 0) break;
        written += size_t(step);
    }
    bool good = written == text.size() && fsync(out) == 0;
    std::string failure = good ? "" : std::strerror(errno);
    close(out);
    // Half a file is of no use, and on a full disk it takes the room that the next attempt needs.
    if (!good) unlink(path.c_str());
    return failure;
}

std::string PutInPlace(const std::string& from, const std::string& to) {
    if (std::rename(from.c_str(), to.c_str()) != 0) return std::strerror(errno);
    // The new name is on the disk only once its folder is.
    std::string folder = std::filesystem::path(to).parent_path().string();
    int names = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (names < 0) return "";
    fsync(names);
    close(names);
    return "";
}

}  // namespace engine
