/*
 * Keeps the save text in memory and on the disk, with a worker thread doing the writing. Write
 * puts the text in the cache and in a single pending slot, and WriterLoop empties that slot
 * through Save and SwapIn until nothing is left. TryRead answers from the cache and goes to the
 * main file, then the backup, only when the cache is empty. The lock guards the pending text and
 * the running flag; the results of the worker come back through atomics. Write, TryRead and
 * RejectRead use the cache without a lock, so they have to be called from the main thread.
 */
#include "persistence/LocalSaveFile.h"

#include <atomic>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <optional>
#include <sstream>
#include <thread>

#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/WholeFile.h"
#include "engine/World.h"

namespace fs = std::filesystem;

namespace {

struct Files {
    fs::path main, tmp, bak;
};

Files TheFiles() {
    fs::path folder = engine::DataFolder();
    return {folder / "qz4_save.dat", folder / "qz4_save.tmp", folder / "qz4_save.bak"};
}

/// Everything but the last three fields belongs to the main thread alone.
struct Writer {
    std::optional<std::string> cachedJson;
    fs::path readFrom;  ///< the file that TryRead used last; empty for the cache
    std::thread worker;
    std::atomic<bool> hasWrittenSuccessfully = false;
    std::atomic<bool> hasFailed = false;
    std::atomic<int> failures = 0;

    std::mutex lock;
    std::optional<std::string> pendingJson;  ///< the newest text that the worker hasn't taken yet
    bool running = false;

    Writer() {
        // The end of the world is the end of the run: a later one reads from the disk again.
        engine::detail::OnWorldEnd([this] {
            // Joining comes first: a worker still busy could otherwise set the flags and the count
            // again after they were cleared.
            Wait();
            cachedJson.reset();
            hasWrittenSuccessfully = hasFailed = false;
            failures = 0;
        });
    }
    // A std::thread that is destroyed while joinable ends the program, so the worker is joined
    // here at the latest.
    ~Writer() { Wait(); }

    void Wait() {
        if (worker.joinable()) worker.join();
    }
};

Writer& TheWriter() {
    static Writer writer;
    return writer;
}

/// The main file becomes the backup and the new one takes its place. Each step replaces a whole file at once,
/// and the main file is there all the time.
void SwapIn(const Files& files) {
    if (fs::exists(files.main)) {
        fs::path copy = files.bak;
        copy += ".tmp";
        std::error_code noLinks;
        // A copy left from an interrupted run would make the hard link fail, since a link can't be
        // made over an existing name.
        fs::remove(copy);
        // A link gives the old save a second name without copying its bytes, and the main name
        // stays in place. File systems without hard links get a real copy instead.
        fs::create_hard_link(files.main, copy, noLinks);
        if (noLinks) fs::copy_file(files.main, copy, fs::copy_options::overwrite_existing);
        // The backup is replaced only once the copy is complete, so a failure before this leaves
        // the former backup as it was.
        fs::rename(copy, files.bak);
    }
    if (std::string failure = engine::PutInPlace(files.tmp, files.main); !failure.empty()) {
        throw std::runtime_error(failure);
    }
}

// The text goes to the temporary file first, so a failed write touches neither the main file nor
// the backup. Exceptions from the file system end here as false, because one that left the worker
// thread would end the program.
bool Save(const Files& files, const std::string& json) {
    try {
        if (std::string failure = engine::WriteDown(files.tmp, json); !failure.empty()) {
            engine::log::Warning("LocalSaveFile: gagal menulis file sementara: {}", failure);
            return false;
        }
        SwapIn(files);
        return true;
    } catch (const std::exception& error) {
        engine::log::Warning("LocalSaveFile: gagal menyimpan: {}", error.what());
        return false;
    }
}

// Runs until it finds the slot empty. If A is being saved while B and then C are handed over, C
// replaces B in the slot: A and C reach the disk, B never does.
void WriterLoop(Writer& writer, Files files) {
    for (;;) {
        std::string json;
        {
            std::lock_guard guard(writer.lock);
            if (!writer.pendingJson) {
                // Cleared under the same lock as the check above, so a Write either finds the
                // worker still running and its text gets taken, or starts a new one. No text can
                // fall between the two.
                writer.running = false;
                return;
            }
            json = std::move(*writer.pendingJson);
            writer.pendingJson.reset();
        }
        bool good = Save(files, json);
        if (good) writer.hasWrittenSuccessfully = true;
        // Tells of the latest text alone, so a later success clears it, while the count of
        // failures keeps growing.
        writer.hasFailed = !good;
        writer.failures += !good;
    }
}

// Leaves `json` untouched on failure. A missing file is no cause for a warning, an unreadable one
// is.
bool TryReadFile(const fs::path& file, std::string& json) {
    std::error_code ignored;
    if (!fs::exists(file, ignored)) return false;
    std::ifstream in(file, std::ios::binary);
    std::ostringstream text;
    // An empty file gives the stream nothing to copy, which counts as a failure of `text` alone.
    if (in) text << in.rdbuf();
    if (!in || in.bad()) {
        engine::log::Warning("LocalSaveFile: file {} tidak bisa dibaca: {}", file.string(), std::strerror(errno));
        return false;
    }
    json = text.str();
    return true;
}

}  // namespace

void LocalSaveFile::Write(std::string json) {
    Writer& writer = TheWriter();
    writer.cachedJson = json;
    writer.readFrom.clear();
    {
        std::lock_guard guard(writer.lock);
        writer.pendingJson = std::move(json);
        if (writer.running) return;
        writer.running = true;
    }
    // The former worker has already given up its turn and is at most about to return, so this join
    // is short. It is needed because assigning to a joinable std::thread ends the program.
    writer.Wait();
    writer.worker = std::thread(WriterLoop, std::ref(writer), TheFiles());
}

bool LocalSaveFile::TryRead(std::string& json) {
    Writer& writer = TheWriter();
    if (!writer.cachedJson) {
        Files files = TheFiles();
        // A file counts once it can be read, whatever it holds: an empty main file ends the search
        // with an empty text, and the backup isn't consulted.
        for (const fs::path& file : {files.main, files.bak}) {
            if (!TryReadFile(file, json)) continue;
            writer.readFrom = file;
            writer.cachedJson = json;
            return true;
        }
        return false;
    }
    json = *writer.cachedJson;
    return true;
}

void LocalSaveFile::KeepBackup() {
    Files files = TheFiles();
    std::error_code ignored;
    fs::copy_file(files.bak, files.bak.string() + ".kept", fs::copy_options::overwrite_existing, ignored);
}

std::string LocalSaveFile::KeepReplaced(const std::string& json, std::function<bool(const std::string&)> livesOn) {
    constexpr int kMost = 5;
    std::string oldest;
    fs::file_time_type keptAt;
    // Takes the first number that is free or whose progress lives on in the new one, else the file
    // with the oldest time. With five files of times 10, 7, 9, 7 and 12, number 2 is overwritten:
    // 7 beats 10, and the equal time of number 4 doesn't displace it.
    for (int number = 1; number <= kMost; ++number) {
        const std::string file = TheFiles().main.string() + (number == 1 ? ".kept" : fmt::format(".kept.{}", number));
        std::string kept;
        std::error_code isFree;
        fs::file_time_type time = fs::last_write_time(file, isFree);
        if (isFree || (TryReadFile(file, kept) && livesOn(kept))) {
            oldest = file;
            break;
        }
        if (!oldest.empty() && time >= keptAt) continue;
        oldest = file;
        keptAt = time;
    }
    std::string failure = engine::WriteWhole(oldest, json);
    if (failure.empty()) return oldest;
    engine::log::Warning("The other progress can't be kept: {}", failure);
    return "";
}

int64_t LocalSaveFile::WrittenAt() {
    for (const fs::path& file : {TheFiles().main, TheFiles().bak}) {
        std::error_code none;
        auto time = fs::last_write_time(file, none);
        // Dividing one duration by another gives a plain count, here of whole milliseconds; what
        // is finer is cut off.
        if (!none) return std::chrono::file_clock::to_sys(time).time_since_epoch() / std::chrono::milliseconds(1);
    }
    return 0;
}

std::string LocalSaveFile::RejectRead() {
    Writer& writer = TheWriter();
    writer.cachedJson.reset();
    // A text that came from Write has no file to put aside. Dropping it from the cache is enough
    // to make the next TryRead go to the disk.
    if (writer.readFrom.empty()) return {};
    std::error_code failure;
    std::string aside = writer.readFrom.string() + ".bad";
    fs::rename(std::exchange(writer.readFrom, {}), aside, failure);
    return failure ? "" : aside;
}

bool LocalSaveFile::HasWrittenSuccessfully() {
    return TheWriter().hasWrittenSuccessfully;
}

bool LocalSaveFile::HasFailed() {
    Writer& writer = TheWriter();
    // The worker stores its result before it takes the lock to stop, so whoever sees it stopped
    // here also sees the result of its last text.
    std::lock_guard guard(writer.lock);
    return writer.hasFailed && !writer.running;
}

int LocalSaveFile::Failures() {
    return TheWriter().failures;
}

void LocalSaveFile::WaitUntilWritten() {
    // Joining the worker is enough, since it doesn't return while a text is pending.
    TheWriter().Wait();
}
