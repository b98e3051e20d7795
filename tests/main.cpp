// Runs all tests: ./test, or ./test 'Door*' for some.
#include <gtest/gtest.h>

#include <cstdio>
#include <string>

#include "engine/Log.h"

// Graphics drivers and the window library keep memory of their own to the end. A driver that was closed by then
// has no name any more.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libSDL2\nleak:libEGL\nleak:libgallium\nleak:_dri.so\nleak:libdbus\nleak:libopenal\n"
           "leak:<unknown module>\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    // Somebody who plays the whole game takes ten minutes, and comes only when called by name.
    std::string filter = GTEST_FLAG_GET(filter);
    if (filter.find("WholeGame") == filter.npos) {
        filter += (filter.find('-') == filter.npos ? "-" : ":") + std::string("WholeGame.*");
        GTEST_FLAG_SET(filter, filter);
    }
    engine::log::SetLeast(engine::log::Level::Warning);
    int result = RUN_ALL_TESTS();
    const testing::UnitTest& tests = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", tests.successful_test_count(), tests.failed_test_count());
    return result;
}
