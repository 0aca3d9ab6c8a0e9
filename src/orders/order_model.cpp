/*
 * Answers what an order still needs and what it pays, from its data, the counts of its tracker and
 * the extras of running events. The model works on a record that it lends to the save while the
 * order is open and takes back afterwards. Extras may be replaced until the order is delivered,
 * and are fixed from then on.
 */
#include "orders/order_model.h"

#include <algorithm>

#include "base/error.h"
#include "options/game_global_settings.h"
#include "orders/item_order_tracker.h"

int IOrderModel::GreatestLevelItemObjective() const {
  using Items = GameGlobalSettings::ItemSettings;
  const std::vector<int>& items = ItemObjectives();
  // max_element would return the end of an empty list, which must not be dereferenced.
  if (items.empty()) throw InvalidOperationError("The source sequence is empty.");
  return *std::max_element(items.begin(), items.end(), [](int a, int b) {
    return Items::GetItemLevel(a) < Items::GetItemLevel(b);
  });
}

bool IOrderModel::IsProgressComplete() const {
  // An order without entries counts as complete, in line with the ratio of 1 below.
  return std::all_of(Progress().begin(), Progress().end(),
                     [](const auto& entry) { return entry.second.IsComplete(); });
}

float IOrderModel::ProgressRatio() const {
  if (Progress().empty()) return 1;
  const auto complete = std::count_if(Progress().begin(), Progress().end(),
                                      [](const auto& entry) { return entry.second.IsComplete(); });
  // Counts entries, not pieces: with 1 of 2 wrenches and 1 of 1 candle it is 1 of 2, or 0.5.
  return static_cast<float>(complete) / static_cast<float>(Progress().size());
}

OrderedMap<int, int> IOrderModel::MissingItems() const {
  OrderedMap<int, int> missing;
  for (const auto& [itemId, entry] : Progress()) {
    // Above zero for each incomplete entry; surplus pieces never show up as a negative number.
    if (!entry.IsComplete()) missing.Add(itemId, entry.objective - entry.current);
  }
  return missing;
}

std::vector<GenericRewardSettings> IOrderModel::Payout() const {
  // Own rewards come first, then bonuses, chests and collection events. The board event's reward
  // is left out, as that event pays it.
  std::vector<GenericRewardSettings> payout = Rewards();
  payout.insert(payout.end(), extras_.bonusRewards.begin(), extras_.bonusRewards.end());
  for (const auto& chest : extras_.chestRewards) payout.push_back(chest.chosenReward);
  payout.insert(payout.end(), extras_.collectionEventRewards.begin(),
                extras_.collectionEventRewards.end());
  return payout;
}

OrderModel::OrderModel(OrderInstanceId instanceId, OrderRecord record, OrderSettings settings,
                       std::unique_ptr<ItemOrderTracker> tracker)
    : instanceId_(instanceId),
      ownRecord_(std::move(record)),
      data_(*ownRecord_),
      settings_(std::move(settings)),
      tracker_(std::move(tracker)) {
  if (settings_.overrideCharacterId) data_.characterId = *settings_.overrideCharacterId;
}

// Defined here because the header only declares ItemOrderTracker, and its unique_ptr needs the
// full type to delete it.
OrderModel::~OrderModel() = default;

std::optional<std::string> OrderModel::CharacterReactionId() const {
  return settings_.characterReactionId;
}

const OrderedMap<int, ObjectiveProgressEntry>& OrderModel::Progress() const {
  return tracker_->Progress();
}

void OrderModel::ReplacePortraitWithFallback(std::string characterId) {
  data_.characterId = std::move(characterId);
}

// Once it is paid, its card and the books go on showing what it was paid with, even when its own
// points have ended the event.
void OrderModel::TakeExtras(OrderExtras offered, bool isEventActive) {
  if (isDelivered_) return;
  extras_ = Accept(std::move(offered));
  data_.isEventActive = isEventActive;
}

void OrderModel::LendRecordTo(OrderRecords& saved) { saved.push_back(std::move(ownRecord_)); }

void OrderModel::TakeRecordBackFrom(OrderRecords& saved) {
  // Does nothing while the model has its record, so a second call is harmless. The data tells
  // which of the saved records is its own.
  if (!ownRecord_) ownRecord_ = TakeOrderRecord(saved, data_);
}
