#pragma once

#include <fmt/core.h>

#include <exception>
#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Info, Warning, Error, Exception };

struct LogEntry {
  LogLevel level = {};
  std::string text;
  std::string stackTrace;  // of exceptions that carry one
};

// Writes one entry; any thread may. The log belongs to the process, not to a game.
void WriteLog(LogEntry entry);

template <class... A>
void LogInfo(fmt::format_string<A...> text, A&&... arguments) {
  WriteLog({LogLevel::Info, fmt::format(text, std::forward<A>(arguments)...), {}});
}
template <class... A>
void LogWarning(fmt::format_string<A...> text, A&&... arguments) {
  WriteLog({LogLevel::Warning, fmt::format(text, std::forward<A>(arguments)...), {}});
}
template <class... A>
void LogError(fmt::format_string<A...> text, A&&... arguments) {
  WriteLog({LogLevel::Error, fmt::format(text, std::forward<A>(arguments)...), {}});
}

// `where` says what was being done when it was thrown.
void LogException(const std::exception_ptr& error, std::string_view where);

const char* LogPrefix(LogLevel level);
void ShowLogOnTerminal(bool isShown);  // at first it is

// Hears every entry while it lives, on the thread that writes it.
class LogListener {
 public:
  explicit LogListener(std::function<void(const LogEntry&)> listener);
  ~LogListener();
  LogListener(const LogListener&) = delete;
  LogListener& operator=(const LogListener&) = delete;
};
