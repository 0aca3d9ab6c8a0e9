#pragma once

#include "base/event.h"

struct EnergyAdQuantitySettings;
struct EnergyAdSettings;
struct SaleRefreshAdQuantitySettings;
struct SaleRefreshAdSettings;
struct SourceAdQuantitySettings;
struct SourceAdSettings;

// What kind of buyer the player is; several may hold.
enum class UserAdOverrideProfile { Default = 1, PredictedBuyer = 2, Buyer = 4 };

constexpr UserAdOverrideProfile Add(UserAdOverrideProfile profile, UserAdOverrideProfile other) {
  return static_cast<UserAdOverrideProfile>(static_cast<int>(profile) | static_cast<int>(other));
}
constexpr UserAdOverrideProfile Remove(UserAdOverrideProfile profile, UserAdOverrideProfile other) {
  return static_cast<UserAdOverrideProfile>(static_cast<int>(profile) & ~static_cast<int>(other));
}
constexpr bool Contains(UserAdOverrideProfile profile, UserAdOverrideProfile other) {
  return Add(profile, other) == profile;
}

// Chooses the ad settings that hold for this player.
class IUserAdOverrideManagerModel {
 public:
  virtual ~IUserAdOverrideManagerModel() = default;

  Event<> OnUserAdOverrideUpdated;
  virtual void Initialize() = 0;  // the profile stays as it is found here
  virtual UserAdOverrideProfile UserAdOverride() const = 0;
  virtual bool IsUserProfileDefined() const = 0;

  // Null when the settings have nothing for him.
  virtual const SourceAdSettings* GetSourceAdOverriddenSettings(
      const SourceAdQuantitySettings& settings) const = 0;
  virtual const EnergyAdSettings* GetEnergyAdOverriddenSettings(
      const EnergyAdQuantitySettings& settings) const = 0;
  virtual const SaleRefreshAdSettings* GetSaleRefreshAdOverriddenSettings(
      const SaleRefreshAdQuantitySettings& settings) const = 0;
};
