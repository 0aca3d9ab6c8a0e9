/*
 * Tells when a sale that follows the clock is due next. Each schedule is a subclass that computes
 * the moment anew from the clock at every call, so nothing has to be updated as time passes. The
 * settings at the end stand apart from this.
 */
#pragma once

#include <optional>

#include "base/fields.h"
#include "toolkit/clocks.h"
#include "values/feature_unlock_settings.h"

// When a sale that keeps to the clock is renewed next, in local time.
class RefreshTimeVerifierModel {
 public:
  explicit RefreshTimeVerifierModel(const IDateTimeProvider& clock) : clock_(clock) {}
  virtual ~RefreshTimeVerifierModel() = default;

  virtual DateTime GetNextRefreshTime() const = 0;

 protected:
  // Held by reference, so the clock must outlive the verifier.
  const IDateTimeProvider& clock_;
};

// Twice a day, at noon and at midnight.
class FlashSaleRefreshTimeVerifierModel : public RefreshTimeVerifierModel {
 public:
  using RefreshTimeVerifierModel::RefreshTimeVerifierModel;

  DateTime GetNextRefreshTime() const override {
    const DateTime noon = clock_.Today() + TimeSpan::FromHours(12);
    // At 11:00 the answer is 12:00 of the same day. At 12:00 sharp noon no longer counts as ahead,
    // and the answer is the coming midnight.
    return clock_.Now() < noon ? noon : noon + TimeSpan::FromHours(12);
  }
};

class MidnightRefreshTimeVerifierModel : public RefreshTimeVerifierModel {
 public:
  using RefreshTimeVerifierModel::RefreshTimeVerifierModel;

  // At midnight sharp Today() is already the new day, so the answer lies a full day ahead.
  DateTime GetNextRefreshTime() const override { return clock_.Today() + TimeSpan::FromDays(1); }
};

struct ShopGeneralSettings {
  // Empty is a state of its own and does not equal settings that are present with their defaults.
  std::optional<FeatureUnlockSettings> featureUnlockSettings = {};

  bool operator==(const ShopGeneralSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"featureUnlockSettings", &ShopGeneralSettings::featureUnlockSettings});
};
