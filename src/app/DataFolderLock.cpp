#include "app/DataFolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

#include "engine/Preferences.h"

namespace engine {

DataFolderLock::DataFolderLock() {
    // The system lets go of it by itself when the game ends, however it does.
    file_ = open((DataFolder() + "/in use").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    // Where locks don't work at all, the game is played without.
    isOurs_ = file_ < 0 || flock(file_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

DataFolderLock::~DataFolderLock() {
    if (file_ >= 0) close(file_);
}

}  // namespace engine
