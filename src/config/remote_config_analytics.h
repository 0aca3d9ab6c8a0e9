#pragma once

#include <string>

// What the remote configuration reports.
class IRemoteConfigAnalytics {
 public:
  virtual ~IRemoteConfigAnalytics() = default;
  virtual void TestGroup(const std::string& group) = 0;
  virtual void SendFirebaseError(int errorCode) = 0;
};
