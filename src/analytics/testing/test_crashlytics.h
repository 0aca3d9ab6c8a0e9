/*
 * Stands in for the crash service as both module and reporter; of what it is told, only exceptions
 * are kept.
 */
#pragma once

#include <string>
#include <vector>

#include "base/error.h"
#include "online/firebase_crashlytics.h"
#include "platform/services/firebase_module.h"

// Keeps crash reports as their texts.
struct TestCrashlytics : IFirebaseModule, IFirebaseCrashlytics {
  std::vector<std::string> reports;

  void Initialize(BackendApp&) override {}
  void AddMetadata(const std::string&, const std::string&) override {}
  void SetUserId(const std::string&) override {}
  // Keeping the text instead of the exception lets a test compare plain strings.
  void LogException(const std::exception_ptr& exception) override {
    reports.push_back(Describe(exception));
  }
};
