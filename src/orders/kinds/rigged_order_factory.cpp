/*
 * Picks the next order of the script from the saved records and the settings, and wraps it in a
 * draft. Scripted orders go first; a filler is considered only if the caller allows it and the
 * quest still needs more coins than the active records pay. The save is only read here, so a
 * scripted order is picked again until its record is in the active or completed list.
 */
#include "orders/kinds/rigged_order_factory.h"

#include "orders/kinds/rigged_order_settings.h"
#include "orders/requirements/requirement_tracker.h"
#include "quests/quest_manager.h"
#include "toolkit/random_items.h"

// Whatever its group requires: a new player must have something to do.
static const OrderSettings* FirstOrderOf(const RiggedOrderCollectionSettings& script) {
  // Goes by the lowest ids, not by position: if group 1 lists orders 12 and 11, it is 11.
  const RiggedOrderGroupSettings* firstGroup = nullptr;
  for (const RiggedOrderGroupSettings& group : script.groups) {
    if (!firstGroup || group.groupId < firstGroup->groupId) firstGroup = &group;
  }
  if (!firstGroup) return nullptr;
  const OrderSettings* first = nullptr;
  for (const OrderSettings& order : firstGroup->orders) {
    if (!first || order.id < first->id) first = &order;
  }
  return first;
}

// With groups listed as 1, 3, 5, the one before 5 is 3, and 1 has none. Later matches overwrite
// earlier ones, so the list order counts.
static std::optional<int> GroupBefore(int groupId, const RiggedOrderCollectionSettings& script) {
  std::optional<int> previous;
  for (const RiggedOrderGroupSettings& group : script.groups) {
    if (group.groupId < groupId) previous = group.groupId;
  }
  return previous;
}

std::optional<OrderDraft> RiggedOrderFactory::CreateRiggedOrder(bool mayBeFiller) {
  const auto script = script_.Value();
  const OrderSettings* order = NextScriptedOrder(*script);
  if (!order && mayBeFiller && IsShortOfCoins()) order = NextFiller(*script);
  if (!order) return {};
  return OrderDraft{
      base_.NewOrderData(OrderType::RiggedOrder, order->id, order->itemObjectives, order->Price()),
      *order};
}

std::optional<OrderSettings> RiggedOrderFactory::Restore(OrderData& saved) const {
  const auto script = script_.Value();
  const Group* group = script->FindGroupOfOrder(saved.id);
  if (!group) return {};
  // FindOrder can't give null here, since FindGroupOfOrder has just found the id in this group.
  return BaseOrderFactory::ApplyWrittenSettings(*group->FindOrder(saved.id), saved);
}

const OrderSettings* RiggedOrderFactory::NextScriptedOrder(const Script& script) const {
  if (Active().empty() && Completed().empty()) return FirstOrderOf(script);
  for (const Group& group : script.groups) {
    if (!CanHandOut(group, script)) continue;
    for (const OrderSettings& order : group.orders) {
      if (!HasOrderWithId(Active(), order.id) && !HasOrderWithId(Completed(), order.id)) {
        return &order;
      }
    }
  }
  return nullptr;
}

bool RiggedOrderFactory::CanHandOut(const Group& group, const Script& script) const {
  if (data_.completedRiggedGroups.Contains(group.groupId)) return false;
  if (!requirements_.AreComplete(group.requirements, GroupBefore(group.groupId, script))) {
    return false;
  }
  int shown = 0;
  // Adds 1 for an order of this group. Fillers have no group and take no slot: one order of the
  // group and two fillers make 1.
  for (const OrderRecord& order : Active()) shown += script.GroupOfKnownOrder(order->id) == &group;
  return shown < group.maxSlots;
}

const OrderSettings* RiggedOrderFactory::NextFiller(const Script& script) {
  std::vector<const OrderSettings*> fillers;
  for (const OrderSettings& filler : script.poolOrders) {
    // Completed orders are not looked at, so a filler can come again once it is no longer active.
    if (HasOrderWithId(Active(), filler.id)) continue;
    if (base_.CanBeDelivered(filler.id, filler.itemObjectives)) fillers.push_back(&filler);
  }
  return RandomOrDefault(fillers, random_);
}

// Even with all that the scripted orders on the bar promise.
bool RiggedOrderFactory::IsShortOfCoins() const {
  const QuestPtr quest = quests_.ActiveQuest();
  if (!quest) return false;
  long long missing = 0;
  for (const auto& cost : quest->Trackers()) {
    if (cost->GetCurrencyType() != CurrencyType::Soft || cost->IsComplete()) continue;
    missing += cost->Goal() - cost->Current();
  }
  // A coin goal of 300 at 120 leaves 180; active orders that pay 100 and 80 bring it to 0, which
  // is not short.
  for (const OrderRecord& order : Active()) missing -= order->price.value_or(0);
  return missing > 0;
}
