// The save on the disk: "qz4_save.dat", with the one before as "qz4_save.bak". A worker writes, so that a save
// costs the game no waiting; of several texts in a row only the newest is written. Whatever happens meanwhile,
// one of the two files is a whole save.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

class LocalSaveFile {
  public:
    /// Takes the text over and returns at once. An empty text means that there is no save.
    static void Write(std::string json);
    /// The newest text written or read in this run, else that of the main file, else of the backup.
    /// False when there is none.
    static bool TryRead(std::string& json);
    /// The text that TryRead gave is of no use. Its file is put aside, so that the next save doesn't replace
    /// the good one with it, and TryRead goes on with what is left. Answers where it lies now; empty when nowhere.
    static std::string RejectRead();
    /// A copy of the backup, "qz4_save.bak.kept", for whoever misses something: the next saves replace the backup.
    static void KeepBackup();
    /// Progress that gives way to other one is kept as "qz4_save.dat.kept", "qz4_save.dat.kept.2" and so on, the newest
    /// few. It takes the place of one that `livesOn` in it. Answers where it lies; empty when it can't be written.
    static std::string KeepReplaced(const std::string& json, std::function<bool(const std::string&)> livesOn);
    /// When the save was written, in milliseconds since 1970: the backup's time when the main file is gone, or 0.
    static int64_t WrittenAt();

    /// A text reached the main file in this run.
    static bool HasWrittenSuccessfully();
    /// The newest text did not reach the disk, and nobody is trying any more.
    static bool HasFailed();
    /// How many texts didn't, in this run.
    static int Failures();
    /// Returns once everything handed over was written, or failed.
    static void WaitUntilWritten();
};
