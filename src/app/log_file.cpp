#include "app/log_file.h"

#include <filesystem>

namespace {

std::string LogOfRun(const std::string& folder, int runsAgo) {
  return runsAgo == 0 ? folder + "/duskward.log"
                      : fmt::format("{}/duskward.{}.log", folder, runsAgo);
}

// A game that cannot keep a log is played all the same.
std::string MakeRoomForLog(const std::string& folder) {
  std::error_code ignored;
  std::filesystem::create_directories(folder, ignored);
  // The logs name accounts and opened links.
  std::filesystem::permissions(folder, std::filesystem::perms::owner_all, ignored);
  for (int run = LogFile::kRunsKept - 1; run > 0; --run) {
    std::filesystem::rename(LogOfRun(folder, run - 1), LogOfRun(folder, run), ignored);
  }
  return LogOfRun(folder, 0);
}

}  // namespace

LogFile::LogFile(const std::string& folder)
    : path_(MakeRoomForLog(folder)),
      file_(path_),
      listener_([this](const LogEntry& entry) { Write(entry); }) {}

void LogFile::Write(const LogEntry& entry) {
  file_ << LogPrefix(entry.level) << entry.text << '\n';
  if (!entry.stackTrace.empty()) file_ << entry.stackTrace << '\n';
  file_.flush();  // the last line before a crash is the one that is wanted
}
