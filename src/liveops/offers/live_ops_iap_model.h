#pragma once

#include <memory>
#include <set>
#include <vector>

#include "economy/smart_rewards/live_ops_smart_model.h"
#include "liveops/settings/live_ops_settings.h"

class ILiveOpsOfferableModel;
class LiveOpsSettingsProvider;

// What the shop offers while one event runs.
class LiveOpsIAPModel {
 public:
  LiveOpsIAPModel(std::vector<LiveOpsIAPSettings> settings, ILiveOpsOfferableModel& shop)
      : settings_(std::move(settings)), shop_(shop) {}

  void Start();
  void Stop();      // takes back exactly what it has offered
  void Withdraw();  // also what an earlier start of the game has offered

 private:
  const std::vector<LiveOpsIAPSettings> settings_;
  ILiveOpsOfferableModel& shop_;
  std::set<int> subscribedOffers_;
};

class LiveOpsIAPModelFactory {
 public:
  // `shop` is null while nobody sells such offers.
  LiveOpsIAPModelFactory(LiveOpsSettingsProvider& settings, ILiveOpsOfferableModel* shop)
      : settings_(settings), shop_(shop) {}

  // Null for an event that brings no offers.
  std::unique_ptr<LiveOpsIAPModel> TryCreateIAPModel(int templateId) const;

 private:
  LiveOpsSettingsProvider& settings_;
  ILiveOpsOfferableModel* shop_;
};

// All that one event offers elsewhere while it runs.
struct LiveOpsOffers {
  std::unique_ptr<LiveOpsIAPModel> shop;            // null: nothing there
  std::unique_ptr<LiveOpsSmartModel> smartRewards;  // null: nothing there

  void Start();
  void Stop();
  void Withdraw();  // the event is over for good
};
