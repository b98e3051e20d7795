// The save on the disk: "qz4_save.dat", with the one before as "qz4_save.bak". A worker writes, so that a save
// costs the game no waiting; of several texts in a row only the newest is written. Whatever happens meanwhile,
// one of the two files is a whole save.
#pragma once

#include <string>
#include <vector>

class LocalSaveFile {
  public:
    /// Takes the text over and returns at once.
    static void Write(const std::string& json);
    /// The newest text written or read in this run, else that of the main file, else of the backup.
    static bool TryRead(std::string& json);
    /// The same texts one by one, for when the first turns out to be damaged.
    static std::vector<std::string> ReadAll();
    /// The main file can't be used: it is put aside, so that the next save doesn't replace the backup with it.
    static void SetMainAside();

    /// A text reached the main file in this run.
    static bool HasWrittenSuccessfully();
    /// The newest text did not reach the disk, and nobody is trying any more.
    static bool HasFailed();
    /// Until everything handed over was written, or failed.
    static void WaitUntilWritten();
    /// Waits, and forgets what this run knew: as a new start does.
    static void Restart();
};
