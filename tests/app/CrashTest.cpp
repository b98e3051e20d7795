#include <pthread.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <sstream>

#include "TestWorld.h"
#include "app/CrashReport.h"
#include "app/DataFolderLock.h"
#include "engine/Preferences.h"

using CrashTest = TestWorld;

TEST_F(CrashTest, AGameThatCrashesInsideTheMemorysLockEndsAndSaysWhere) {
    std::string file = DataFolder() + "/crash.txt";
    pid_t game = fork();
    if (game == 0) {
        close(STDERR_FILENO);
        setenv("PATH", "", 1);  // the tool that finds the lines takes long for so large a program
        ReportCrashes(file);
        // Stands for the lock that a crash in malloc leaves closed: everybody who forks waits for it.
        pthread_atfork([] { pause(); }, nullptr, nullptr);
        raise(SIGSEGV);
        _exit(0);
    }
    int state = 0;
    for (int i = 0; i < 100 && waitpid(game, &state, WNOHANG) == 0; ++i) usleep(100'000);
    if (kill(game, 0) == 0) kill(game, SIGKILL);
    EXPECT_TRUE(WIFSIGNALED(state) || WEXITSTATUS(state) != 0);
#if !__has_feature(address_sanitizer)
    EXPECT_EQ(WTERMSIG(state), SIGSEGV);
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    EXPECT_NE(text.str().find("the game crashed"), std::string::npos);
#endif
}

TEST_F(CrashTest, OneGameAtATimeUsesAFolder) {
    std::optional<DataFolderLock> first(std::in_place);
    EXPECT_TRUE(first->IsOurs());
    EXPECT_FALSE(DataFolderLock().IsOurs());
    first.reset();
    EXPECT_TRUE(DataFolderLock().IsOurs());
}
