/*
 * Turns an event's settings into a record to save, decides whether a saved record still lives, and
 * builds the running order around it. The record carries its own copy of the settings, and a
 * restored order is made from that copy. Its end time stays unset until CreateInstance calls
 * KeepTime.
 */
#include "orders/timed/timed_order_factory.h"

#include "catalog/characters/characters_database.h"
#include "economy/rewards/existing_rewards.h"
#include "orders/item_order_tracker.h"
#include "toolkit/clocks.h"

TimedOrderData TimedOrderFactory::NewRecord(const TimedOrderSettings& settings) const {
  TimedOrderData data;
  static_cast<OrderData&>(data) = base_.NewOrderData(OrderType::TimedOrder, settings.id,
                                                     settings.itemObjectives, settings.Price());
  data.characterId = characters_.GetSpecialCharacter(CharacterType::MainCharacter).name;
  data.settings = settings;
  return data;
}

std::optional<OrderSettings> TimedOrderFactory::Restore(OrderData& saved) const {
  const auto* data = dynamic_cast<const TimedOrderData*>(&saved);
  // A record without an end time has not begun and is kept. An end that equals now is over, just
  // as HasTimedOut sees it.
  if (!data || (data->endTime != DateTime() && data->endTime <= clock_.UtcNow())) return {};
  return BaseOrderFactory::ApplyWrittenSettings(data->settings, saved);
}

TimedOrderPtr TimedOrderFactory::CreateInstance(OrderInstanceId instanceId, OrderRecord record,
                                                OrderSettings settings,
                                                std::unique_ptr<ItemOrderTracker> tracker) const {
  // Taken before the record is moved: the order holds this reference and the record side by side.
  TimedOrderData& data = *record.As<TimedOrderData>();
  const auto order = std::make_shared<TimedOrderModel>(
      instanceId, std::move(record), data, std::move(settings),
      ExistingRewards(data.settings.bonusRewards, catalog_), std::move(tracker), clock_, resolver_);
  // Starts the clock of a new order. For a restored one it can only pull in an end that lies too
  // far ahead.
  order->KeepTime();
  return order;
}
