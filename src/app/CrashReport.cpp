#include "app/CrashReport.h"

#include <backtrace.h>
#include <cxxabi.h>
#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <initializer_list>

namespace engine {

namespace {

// In a crash nothing can be trusted that takes memory or locks: all is prepared, and written at once.
backtrace_state* state = nullptr;
char logPath[4096];
int logFile = -1;
alignas(16) char signalStack[128 * 1024];

void Say(const char* text) {
    for (int file : {STDERR_FILENO, logFile}) {
        if (file >= 0 && write(file, text, std::strlen(text)) < 0) continue;
    }
}

int SayFrame(void*, uintptr_t, const char* file, int line, const char* function) {
    if (!function) return 0;
    char text[1024];
    // The readable name costs memory. Without it the report would be hard to read; a second crash ends it here.
    int status = -1;
    char* readable = abi::__cxa_demangle(function, nullptr, nullptr, &status);
    std::snprintf(text, sizeof text, "  %s  %s:%d\n", status == 0 ? readable : function, file ? file : "?", line);
    Say(text);
    return std::strcmp(function, "main") == 0;
}

void OnCrash(int signal) {
    // The usual end comes next, and also when the report itself fails.
    std::signal(signal, SIG_DFL);
    logFile = open(logPath, O_WRONLY | O_APPEND | O_CREAT, 0644);
    char text[128];
    std::snprintf(text, sizeof text, "error: the game crashed (signal %d) at\n", signal);
    Say(text);
    backtrace_full(state, 2, &SayFrame, [](void*, const char*, int) {}, nullptr);
    raise(signal);
}

}  // namespace

void ReportCrashes(const std::string& file) {
    std::snprintf(logPath, sizeof logPath, "%s", file.c_str());
#ifndef __SANITIZE_ADDRESS__  // which reports better
    state = backtrace_create_state(nullptr, 1, [](void*, const char*, int) {}, nullptr);
    // The first trace reads the debug information, which must not happen in a crash.
    backtrace_full(state, 0, [](void*, uintptr_t, const char*, int, const char*) { return 1; },
                   [](void*, const char*, int) {}, nullptr);
    // Of its own, so that a stack that ran over can be reported too.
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
