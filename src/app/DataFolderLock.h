// Two games that write to one folder would destroy each other's saves; a second double click is enough for that.
#pragma once

namespace engine {

class DataFolderLock {
  public:
    DataFolderLock();
    ~DataFolderLock();
    DataFolderLock(const DataFolderLock&) = delete;
    /// No other game uses the data folder, for as long as this lives.
    bool IsOurs() const { return isOurs_; }

  private:
    int file_;
    bool isOurs_;
};

}  // namespace engine
