#pragma once

#include <stdexcept>
#include <string>

#include "base/log.h"

// What is left of an exception once it was logged: its text and where it was thrown.
class LoggedException : public std::runtime_error {
 public:
  explicit LoggedException(const LogEntry& entry)
      : std::runtime_error(entry.text), stackTrace(entry.stackTrace) {}

  const std::string stackTrace;
};
