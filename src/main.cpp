/*
 * Turns the command line into options and plays with them, or returns the exit code passed to Read
 * when there are none.
 */
#include "app/App.h"

int main(int count, char** words) {
    int exitCode = 0;
    auto options = engine::Options::Read(count, words, exitCode);
    return options ? engine::Play(*options) : exitCode;
}
