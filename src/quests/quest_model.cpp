/*
 * Turns the costs of one quest into trackers, one for each currency, and sums up their state for
 * the manager. The constructor merges the costs and binds each to its wallet; StartTracking then
 * passes on what the trackers report until StopTracking. Whether the quest can be paid is asked of
 * the trackers each time, not stored.
 */
#include "quests/quest_model.h"

#include <algorithm>
#include <utility>

#include "economy/wallets/wallets.h"

// Two costs in one currency are one: each alone might be covered, and yet not both.
static std::vector<CurrencyRewardSettings> AddedUp(const std::vector<CurrencyRewardSettings>& all) {
  std::vector<CurrencyRewardSettings> sums;
  for (const CurrencyRewardSettings& cost : all) {
    const auto same =
        std::ranges::find(sums, cost.currencyType, &CurrencyRewardSettings::currencyType);
    // Sums keep the order in which currencies first appear, and Cost follows that order.
    if (same == sums.end()) {
      sums.push_back(cost);
    } else {
      same->currencyAmount += cost.currencyAmount;
    }
  }
  return sums;
}

QuestModel::QuestModel(QuestSettings settings, IWalletsProvider& wallets)
    : settings_(std::move(settings)) {
  // Guarantees at least one tracker, which Cost relies on when it takes the front one.
  if (settings_.objectives.empty()) settings_.objectives.emplace_back();  // it costs 0 coins
  for (const CurrencyRewardSettings& cost : AddedUp(settings_.objectives)) {
    trackers_.push_back(std::make_unique<CurrencyQuestTracker>(
        cost, wallets.GetActiveWalletByCurrencyId(cost.currencyType)));
  }
}

std::string QuestModel::TitleTag() const {
  return "Dynamic/quest_description_" + std::to_string(ToInt(GetSemanticId()));
}

const CurrencyQuestTracker& QuestModel::Cost() const {
  const auto missing =
      std::ranges::find_if(trackers_, [](const auto& tracker) { return !tracker->IsComplete(); });
  return missing == trackers_.end() ? *trackers_.front() : **missing;
}

bool QuestModel::IsRewardAvailable() const {
  return std::ranges::all_of(trackers_, [](const auto& tracker) { return tracker->IsComplete(); });
}

void QuestModel::StartTracking() {
  for (const auto& tracker : trackers_) {
    // Subscribed before the tracker starts, so that what it reports on starting is heard.
    tracking_ += tracker->OnQuestProgress.Subscribe([this] { OnQuestProgress.Raise(); });
    tracking_ += tracker->OnQuestCompleted.Subscribe([this] {
      // One covered cost is not enough: with two currencies the event waits until both are held.
      if (IsRewardAvailable()) OnQuestCompleted.Raise();
    });
    tracker->StartTracking();
  }
}

void QuestModel::StopTracking() {
  // Cut off first, so nothing that a tracker raises while stopping is passed on.
  tracking_.Cancel();
  for (const auto& tracker : trackers_) tracker->StopTracking();
}
