/*
 * Writes each entry to the terminal, when that is on, and then hands it to the listeners in the
 * order of their registration. This runs on the caller's thread under one recursive lock, so
 * entries of different threads do not mix. A LogListener enters the shared list when it is made
 * and leaves it when it is destroyed.
 */
#include "base/log.h"

#include <cstdio>
#include <list>
#include <mutex>

#include "base/error.h"

namespace {

struct Listeners {
  std::recursive_mutex lock;  // a listener may log
  // A std::list, so that a listener may register another one while WriteLog walks it.
  std::list<std::pair<const LogListener*, std::function<void(const LogEntry&)>>> list;
  bool hasTerminal = true;
};

Listeners& AllListeners() {
  static Listeners listeners;
  return listeners;
}

}  // namespace

const char* LogPrefix(LogLevel level) {
  switch (level) {
    case LogLevel::Info:
      return "";
    case LogLevel::Warning:
      return "warning: ";
    case LogLevel::Error:
      return "error: ";
    case LogLevel::Exception:
      return "exception: ";
  }
  return "";
}

void ShowLogOnTerminal(bool isShown) {
  const std::lock_guard guard(AllListeners().lock);
  AllListeners().hasTerminal = isShown;
}

void WriteLog(LogEntry entry) {
  Listeners& listeners = AllListeners();
  const std::lock_guard guard(listeners.lock);
  if (listeners.hasTerminal)
    std::fprintf(stderr, "%s%s\n", LogPrefix(entry.level), entry.text.c_str());
  for (const auto& [owner, listener] : listeners.list) {
    try {
      listener(entry);
    } catch (...) {  // whoever logs is often in the middle of a failure already
      std::fprintf(stderr, "a listener of the log failed\n");
    }
  }
}

void LogException(const std::exception_ptr& error, std::string_view where) {
  std::string trace;
  try {
    // Throwing it again reveals its type; a null pointer or anything but an Error leaves the trace
    // empty.
    if (error) std::rethrow_exception(error);
  } catch (const Error& e) {
    trace = e.StackTrace();
  } catch (...) {
  }
  WriteLog({LogLevel::Exception, fmt::format("{}: {}", where, Describe(error)), std::move(trace)});
}

LogListener::LogListener(std::function<void(const LogEntry&)> listener) {
  const std::lock_guard guard(AllListeners().lock);
  AllListeners().list.emplace_back(this, std::move(listener));
}

LogListener::~LogListener() {
  // Waits for an entry that another thread is writing, so that thread cannot call the listener
  // once this returns.
  const std::lock_guard guard(AllListeners().lock);
  AllListeners().list.remove_if([this](const auto& entry) { return entry.first == this; });
}
