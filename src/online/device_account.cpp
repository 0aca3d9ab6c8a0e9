#include "online/device_account.h"

#include <fmt/format.h>

#include "base/date_time.h"
#include "base/log.h"
#include "platform/services/secrets.h"
#include "toolkit/player_prefs.h"

namespace {
constexpr const char* kDeviceId = "Device.Id";
constexpr const char* kDevicePassword = "Device.Password";
constexpr const char* kLinkedAccount = "Device.LinkedAccount";  // the last one
constexpr const char* kLeftAccounts = "Device.LeftAccounts";    // each with a space behind it
constexpr size_t kLongestList = 500;
}  // namespace

DeviceAccount::DeviceAccount(IPlayerPrefs& playerPrefs, std::string mailDomain)
    : playerPrefs_(playerPrefs),
      mailDomain_(std::move(mailDomain)),
      id_(playerPrefs.GetString(kDeviceId)),
      password_(playerPrefs.GetString(kDevicePassword)) {
  if (!id_.empty() && !password_.empty()) return;
  id_ = RandomSecret(16);
  password_ = RandomSecret();
  isStored_ = false;
}

AuthCredential DeviceAccount::Credential() {
  if (!isStored_) {
    playerPrefs_.SetString(kDeviceId, id_);
    playerPrefs_.SetString(kDevicePassword, password_);
    playerPrefs_.Save();
    isStored_ = true;
  }
  return {kEmailProvider, id_ + "@" + mailDomain_, password_};
}

void DeviceAccount::NoteLinked(const std::string& accountId) {
  if (playerPrefs_.GetString(kLinkedAccount) != accountId) Keep(kLinkedAccount, accountId);
}

// Two devices in turn make a new one each time.
void DeviceAccount::NoteLeft(const std::string& accountId) {
  if (playerPrefs_.GetString(kLinkedAccount) == accountId || WasOnTheWay(accountId)) return;
  std::string left = playerPrefs_.GetString(kLeftAccounts) + accountId + " ";
  while (left.size() > kLongestList) left.erase(0, left.find(' ') + 1);
  Keep(kLeftAccounts, left);
}

// On a full disk the next one who saves takes it along.
void DeviceAccount::Keep(const std::string& key, const std::string& value) {
  playerPrefs_.SetString(key, value);
  try {
    playerPrefs_.Save();
  } catch (...) {
    LogException(std::current_exception(), "a note about the accounts of this device");
  }
}

bool DeviceAccount::WasOnTheWay(const std::string& accountId) const {
  const std::string left = " " + playerPrefs_.GetString(kLeftAccounts);
  return left.find(" " + accountId + " ") != std::string::npos;
}

std::string DeviceAccount::RetiredEmail(DateTime utcNow, int attempt) const {
  const int hour = (utcNow.Hour() + 11) % 12 + 1;
  const std::string again = attempt == 0 ? "" : fmt::format("_{}", attempt);
  return fmt::format("removed_{:02}-{:02}-{:02}_{:02}-{:02}-{:02}{}@{}", utcNow.Year() % 100,
                     utcNow.Month(), utcNow.Day(), hour, utcNow.Minute(), utcNow.Second(), again,
                     mailDomain_);
}
