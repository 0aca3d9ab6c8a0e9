#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/date_time.h"
#include "base/scope.h"
#include "hud/badge_manager_model.h"
#include "offers/bundle_info.h"

class CyclicalBundleOfferModel;

// A badge on the map with the time that is left. Badges are made before all models, so they ask for
// theirs when they start.
class BundleBadgeModel : public IBadgeModel {
 public:
  BundleBadgeModel(Scope& map, BadgeId id) : IBadgeModel(id), map_(map) {}

  virtual std::string Picture() const = 0;
  virtual TimeSpan TimeLeft() const = 0;

  Event<TimeSpan> OnRemainingTimerUpdated;

 protected:
  Scope& map_;
  Subscriptions subscriptions_;
};

// The latest offer of one type, if it has a time.
class OpenIAPCyclicalBundleBadgeModel : public BundleBadgeModel {
 public:
  OpenIAPCyclicalBundleBadgeModel(Scope& map, BadgeId id, BundleType type)
      : BundleBadgeModel(map, id), type_(type) {}

  void Initialize() override;
  CyclicalBundleOfferModel* Offer() const { return offer_.Get(); }  // null: there is none
  std::string Picture() const override;
  TimeSpan TimeLeft() const override;

 protected:
  bool HasSomething() const override;

 private:
  void Follow();

  const BundleType type_;
  Ref<CyclicalBundleOfferModel> offer_;
  Subscription countdown_;
};

// Leads to the bundles of the day.
class OpenIAPDailyBundleBadgeModel : public BundleBadgeModel {
 public:
  explicit OpenIAPDailyBundleBadgeModel(Scope& map)
      : BundleBadgeModel(map, BadgeId::IAPDailyBundle) {}

  void Initialize() override;
  void Toggle() override;
  std::string Picture() const override { return "bundle-lunch"; }
  TimeSpan TimeLeft() const override;

 protected:
  bool HasSomething() const override;
};

class BundleBadges {
 public:
  explicit BundleBadges(Scope& map);

  void Register(IBadgeManagerModel& badges) const;

  OpenIAPDailyBundleBadgeModel& DailyBundles() const { return *daily_; }
  const std::vector<std::unique_ptr<OpenIAPCyclicalBundleBadgeModel>>& OfOffers() const {
    return ofOffers_;
  }

 private:
  std::unique_ptr<OpenIAPDailyBundleBadgeModel> daily_;
  std::vector<std::unique_ptr<OpenIAPCyclicalBundleBadgeModel>> ofOffers_;
};
