#include "app/CrashReport.h"

#include <execinfo.h>
#include <fcntl.h>
#include <link.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <initializer_list>

namespace engine {

namespace {

// In a crash nothing can be trusted that takes memory or locks: all is prepared, and written at once.
char logPath[4096];
char programPath[4096];
uintptr_t loadedAt = 0;
[[maybe_unused]] alignas(16) char signalStack[128 * 1024];

/// Asks the tool that comes with every compiler for functions and lines; on a machine without it the bare
/// addresses written before have to do. It takes many seconds, in which nobody should look at a frozen game: it goes on
/// by itself.
void WriteLines(int file, void* const* addresses, int count) {
    // Unlike fork it calls nobody's handlers: those wait for locks that the crash may have left closed.
    if (_Fork() != 0) return;
    setsid();
    alarm(0);
    static char texts[64][24];
    static const char* words[64 + 5] = {"addr2line", "-Cfpe", programPath};
    int used = 3;
    for (int i = 0; i < count && i < 64; ++i) {
        // One back: into the call, not behind it.
        std::snprintf(texts[i], sizeof texts[i], "0x%zx", size_t(uintptr_t(addresses[i]) - loadedAt - 1));
        words[used++] = texts[i];
    }
    dup2(file, STDOUT_FILENO);
    dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);
    execvp(words[0], const_cast<char**>(words));
    _exit(1);
}

[[maybe_unused]] void OnCrash(int signal) {
    // The usual end comes next, and also when the report itself fails or hangs.
    constexpr unsigned kLongest = 5;  // seconds
    std::signal(signal, SIG_DFL);
    std::signal(SIGALRM, SIG_DFL);
    alarm(kLongest);
    void* addresses[64];
    int count = backtrace(addresses, 64);
    char text[128];
    int length = std::snprintf(text, sizeof text, "error: the game crashed (signal %d) at\n", signal);
    int log = open(logPath, O_WRONLY | O_APPEND | O_CREAT, 0644);
    for (int file : {STDERR_FILENO, log}) {
        if (file < 0 || write(file, text, size_t(length)) < 0) continue;
        // The first two are this function and the system's own.
        backtrace_symbols_fd(addresses + std::min(count, 2), std::max(count - 2, 0), file);
    }
    if (log >= 0) WriteLines(log, addresses + std::min(count, 2), std::max(count - 2, 0));
    raise(signal);
}

}  // namespace

void ReportCrashes(const std::string& file) {
    std::snprintf(logPath, sizeof logPath, "%s", file.c_str());
#if !__has_feature(address_sanitizer)  // which reports better
    if (readlink("/proc/self/exe", programPath, sizeof programPath - 1) < 0) return;
    dl_iterate_phdr([](dl_phdr_info* info, size_t, void*) { return loadedAt = info->dlpi_addr, 1; }, nullptr);
    void* unused[1];
    backtrace(unused, 1);  // the first call loads a library, which must not happen in a crash
    // A stack of its own, so that one that ran over can be reported too.
    stack_t stack{};
    stack.ss_sp = signalStack;
    stack.ss_size = sizeof signalStack;
    sigaltstack(&stack, nullptr);
    struct sigaction action {};
    action.sa_handler = &OnCrash;
    action.sa_flags = SA_ONSTACK | SA_NODEFER;
    for (int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGILL, SIGBUS}) sigaction(signal, &action, nullptr);
#endif
}

}  // namespace engine
