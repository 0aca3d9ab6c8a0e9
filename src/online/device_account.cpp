/*
 * Makes and keeps the mail address and password by which this installation signs in, and names the
 * addresses of retired accounts. The constructor reads or invents the pair, and Credential stores
 * it before handing it out.
 */
#include "online/device_account.h"

#include <fmt/format.h>

#include "base/date_time.h"
#include "platform/services/secrets.h"
#include "toolkit/player_prefs.h"

namespace {
constexpr const char* kDeviceId = "Device.Id";
constexpr const char* kDevicePassword = "Device.Password";
}  // namespace

DeviceAccount::DeviceAccount(IPlayerPrefs& playerPrefs, std::string mailDomain)
    : playerPrefs_(playerPrefs),
      mailDomain_(std::move(mailDomain)),
      id_(playerPrefs.GetString(kDeviceId)),
      password_(playerPrefs.GetString(kDevicePassword)) {
  // One missing half is enough to replace both.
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
    // Set only after Save, so a failed attempt is repeated by the next call.
    isStored_ = true;
  }
  return {kEmailProvider, id_ + "@" + mailDomain_, password_};
}

std::string DeviceAccount::RetiredEmail(DateTime utcNow, int attempt) const {
  // Hours on a twelve-hour clock: 0 gives 12, 13 gives 1. So 03:00 and 15:00 look alike, and only
  // attempt tells them apart.
  const int hour = (utcNow.Hour() + 11) % 12 + 1;
  const std::string again = attempt == 0 ? "" : fmt::format("_{}", attempt);
  return fmt::format("removed_{:02}-{:02}-{:02}_{:02}-{:02}-{:02}{}@{}", utcNow.Year() % 100,
                     utcNow.Month(), utcNow.Day(), hour, utcNow.Minute(), utcNow.Second(), again,
                     mailDomain_);
}
