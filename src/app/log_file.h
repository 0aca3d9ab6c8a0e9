#pragma once

#include <fstream>
#include <string>

#include "base/log.h"

// Keeps the log of this run in a folder, beside those of the runs before.
class LogFile {
 public:
  static constexpr int kRunsKept = 5;

  explicit LogFile(const std::string& folder);
  const std::string& Path() const { return path_; }
  bool IsWritten() const { return file_.good(); }  // no: the folder or the disk does not let it

 private:
  void Write(const LogEntry& entry);

  std::string path_;
  std::ofstream file_;
  LogListener listener_;
};
