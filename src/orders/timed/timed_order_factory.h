/*
 * Makes a timed order in separate steps: NewRecord gives the data to save, Restore the settings of
 * a saved record that has time left, and CreateInstance joins record, settings and tracker into a
 * running order. It holds references only, so whatever it is built from must outlive it.
 */
#pragma once

#include "orders/kinds/base_order_factory.h"
#include "orders/timed/timed_order_model.h"

// Makes the orders that events bring for a while.
class TimedOrderFactory {
 public:
  TimedOrderFactory(const BaseOrderFactory& base, const CharactersDatabase& characters,
                    const IBoardItemSettingsProvider& catalog, const IDateTimeProvider& clock,
                    const LiveOpsRewardResolver& resolver)
      : base_(base),
        characters_(characters),
        catalog_(catalog),
        clock_(clock),
        resolver_(resolver) {}

  // The end time is still unset here.
  TimedOrderData NewRecord(const TimedOrderSettings& settings) const;
  // None: its time is up.
  std::optional<OrderSettings> Restore(OrderData& saved) const;
  // The record must hold TimedOrderData.
  TimedOrderPtr CreateInstance(OrderInstanceId instanceId, OrderRecord record,
                               OrderSettings settings,
                               std::unique_ptr<ItemOrderTracker> tracker) const;

 private:
  const BaseOrderFactory& base_;
  const CharactersDatabase& characters_;
  const IBoardItemSettingsProvider& catalog_;
  const IDateTimeProvider& clock_;
  const LiveOpsRewardResolver& resolver_;
};
