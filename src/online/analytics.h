/*
 * Splits the reports into narrow interfaces without state, so that a class can depend on just the
 * one it calls.
 */
#pragma once

#include <string>

#include "platform/services/backend.h"

// What the backend's client and the account report. The analytics manager implements all of it.

class IFirebaseManagerAnalytics {
 public:
  virtual ~IFirebaseManagerAnalytics() = default;
  virtual void FirebaseModuleFail(DependencyStatus dependencyStatus) = 0;
  virtual void SendFirebaseError(int errorCode) = 0;
};

class IFirebaseMessagingAnalytics {
 public:
  virtual ~IFirebaseMessagingAnalytics() = default;
  virtual void OpenPushNotification(const std::string& notificationId) = 0;
};

class IFirebaseAuthenticatorAnalytics {
 public:
  virtual ~IFirebaseAuthenticatorAnalytics() = default;
  // Sent by PlayGamesAuthenticator when the platform counts as signed in but gives no server code;
  // a missing code without a sign-in is not reported.
  virtual void SendPlatformAuthenticationError() = 0;
};

class ICloudStorageAnalytics {
 public:
  virtual ~ICloudStorageAnalytics() = default;
  virtual void SendCloudStorageError(int errorCode) = 0;
  virtual void SendCloudStorageUploadError() = 0;
};
