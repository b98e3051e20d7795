// Runs all tests: ./test, or ./test 'Door*' for some.
#include <gtest/gtest.h>

#include <cstdio>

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
    engine::log::SetLeast(engine::log::Level::Warning);
    int result = RUN_ALL_TESTS();
    const testing::UnitTest& tests = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", tests.successful_test_count(), tests.failed_test_count());
    return result;
}
