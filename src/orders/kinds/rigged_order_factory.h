/*
 * Declares the source of scripted orders and their fillers. CreateRiggedOrder drafts a new one,
 * while Restore finds the written settings for a record that was saved earlier. Both read the
 * script once and pass it on to the private steps, so one call works on one reading of the
 * settings. The references must outlive the factory.
 */
#pragma once

#include <optional>

#include "config/settings.h"
#include "orders/kinds/base_order_factory.h"

class IQuestManagerModel;
class IRandomProvider;
class RequirementTrackerFactory;
struct RiggedOrderCollectionSettings;
struct RiggedOrderGroupSettings;

// Hands out the script, order by order, and fillers while it would not pay for the quest.
class RiggedOrderFactory {
 public:
  RiggedOrderFactory(const BaseOrderFactory& base, const OrderManagerData& data,
                     const ISettings<RiggedOrderCollectionSettings>& script,
                     const RequirementTrackerFactory& requirements, IQuestManagerModel& quests,
                     IRandomProvider& random)
      : base_(base),
        data_(data),
        script_(script),
        requirements_(requirements),
        quests_(quests),
        random_(random) {}

  // Absent when neither a scripted order nor an allowed filler fits.
  std::optional<OrderDraft> CreateRiggedOrder(bool mayBeFiller);
  std::optional<OrderSettings> Restore(OrderData& saved) const;  // fillers are not

 private:
  using Script = RiggedOrderCollectionSettings;
  using Group = RiggedOrderGroupSettings;

  const OrderSettings* NextScriptedOrder(const Script& script) const;
  bool CanHandOut(const Group& group, const Script& script) const;
  const OrderSettings* NextFiller(const Script& script);
  bool IsShortOfCoins() const;
  // Both lists are expected to exist: OrderManagerData::New adds them, and its OnDeserialized
  // fills in missing ones.
  const OrderRecords& Active() const { return data_.activeOrders.At(OrderType::RiggedOrder); }
  const OrderRecords& Completed() const { return data_.completedOrders.At(OrderType::RiggedOrder); }

  const BaseOrderFactory& base_;
  const OrderManagerData& data_;
  const ISettings<RiggedOrderCollectionSettings>& script_;
  const RequirementTrackerFactory& requirements_;
  IQuestManagerModel& quests_;
  IRandomProvider& random_;
};
