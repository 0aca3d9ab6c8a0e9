#pragma once

#include <string>

#include "platform/services/auth_service.h"

class DateTime;
class IPlayerPrefs;

// The account that this installation has by itself, without asking the player: a mail address that
// no mail reaches, and a password that nobody knows. Both are made once and kept in the
// preferences.
class DeviceAccount {
 public:
  explicit DeviceAccount(IPlayerPrefs& playerPrefs, std::string mailDomain = "duskward.invalid");

  const std::string& DeviceUniqueIdentifier() const { return id_; }
  AuthCredential Credential();  // stored before anybody uses it; throws when that fails

  // Where an account goes whose device has moved to another one. Several may go in one second.
  std::string RetiredEmail(DateTime utcNow, int attempt) const;

 private:
  IPlayerPrefs& playerPrefs_;
  const std::string mailDomain_;
  std::string id_;
  std::string password_;
  bool isStored_ = true;
};
