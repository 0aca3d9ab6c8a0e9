#pragma once

#include <deque>
#include <exception>
#include <mutex>
#include <string>

#include "base/ordered_map.h"

class BackendApp;

// Tells the makers what went wrong in a game far away. Any thread may report.
class ICrashReports {
 public:
  virtual ~ICrashReports() = default;
  virtual void SetUserId(const std::string& id) = 0;
  virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
  virtual void Log(const std::string& line) = 0;  // sent with the next report
  virtual void LogException(const std::exception_ptr& error) = 0;
};

// Keeps the latest reports in crash-reports.json.
class LocalCrashReports : public ICrashReports {
 public:
  explicit LocalCrashReports(BackendApp& app) : app_(app) {}
  void SetUserId(const std::string& id) override;
  void SetCustomKey(const std::string& key, const std::string& value) override;
  void Log(const std::string& line) override;
  void LogException(const std::exception_ptr& error) override;

 private:
  BackendApp& app_;
  std::mutex lock_;
  std::string userId_;
  OrderedMap<std::string, std::string> keys_;
  std::deque<std::string> lines_;
};
