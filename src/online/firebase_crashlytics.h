/*
 * Declares what the game may tell the crash reports, and the module that remembers it until
 * Initialize supplies the service.
 */
#pragma once

#include <exception>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/services/firebase_module.h"

class ICrashReports;
class LogListener;

class IFirebaseCrashlytics {
 public:
  virtual ~IFirebaseCrashlytics() = default;
  virtual void AddMetadata(const std::string& key, const std::string& value) = 0;
  virtual void LogException(const std::exception_ptr& exception) = 0;
  virtual void SetUserId(const std::string& id) = 0;
};

// Keeps what it is told until the crash reports are there, then sends the game's log there too.
class FirebaseCrashlytics : public IFirebaseCrashlytics, public IFirebaseModule {
 public:
  FirebaseCrashlytics();
  // Defined in the source file because the unique_ptr can only delete a complete LogListener.
  ~FirebaseCrashlytics() override;

  void Initialize(BackendApp& app) override;
  void AddMetadata(const std::string& key, const std::string& value) override;
  void LogException(const std::exception_ptr& exception) override;
  void SetUserId(const std::string& id) override;

 private:
  ICrashReports* reports_ = nullptr;
  // Grows only while reports_ is null. A key added twice stays twice, so its later value is sent
  // last.
  std::vector<std::pair<std::string, std::string>> metadataQueue_;
  std::string userId_;
  std::unique_ptr<LogListener> log_;
};
