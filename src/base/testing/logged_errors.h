#pragma once

#include <string>
#include <vector>

#include "base/log.h"

// The errors and exceptions that the main thread logs while this lives.
struct LoggedErrors {
  std::vector<std::string> texts;
  LogListener listener{[this](const LogEntry& entry) {
    if (entry.level >= LogLevel::Error) texts.push_back(entry.text);
  }};
};
