/*
 * Declares the model that chooses ad settings by the player's profile. The profile is fixed by
 * Initialize and only read afterwards, so the getters give steady answers until it is called
 * again.
 */
#pragma once

#include "ads/ad_quantity_settings.h"
#include "ads/user_ad_override.h"

class IIAPPurchaseCountModel;

class UserAdOverrideManagerModel : public IUserAdOverrideManagerModel {
 public:
  explicit UserAdOverrideManagerModel(const IIAPPurchaseCountModel& purchases)
      : purchases_(purchases) {}

  void Initialize() override;
  UserAdOverrideProfile UserAdOverride() const override { return profile_; }
  /* Answers with the public switch below and does not look at the profile. */
  bool IsUserProfileDefined() const override { return forceDefine; }

  /* May return null, and otherwise points into the settings passed in; keep those alive while the
     result is used. */
  const SourceAdSettings* GetSourceAdOverriddenSettings(
      const SourceAdQuantitySettings& settings) const override;
  const EnergyAdSettings* GetEnergyAdOverriddenSettings(
      const EnergyAdQuantitySettings& settings) const override;
  const SaleRefreshAdSettings* GetSaleRefreshAdOverriddenSettings(
      const SaleRefreshAdQuantitySettings& settings) const override;

  bool forceDefine = false;

 private:
  const IIAPPurchaseCountModel& purchases_;
  UserAdOverrideProfile profile_ = {};
};
