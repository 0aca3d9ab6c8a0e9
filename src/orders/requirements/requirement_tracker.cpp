/*
 * Turns a requirement from the settings into a tracker made of two functions: a check that asks
 * the current state, and a listener for the event that can change it. The factory picks both by
 * the kind of requirement. A tracker can be asked once through IsComplete, or started, after which
 * it announces completion by itself. AreComplete takes the first way for a whole list.
 */
#include "orders/requirements/requirement_tracker.h"

#include <algorithm>
#include <limits>
#include <string>

#include "base/error.h"
#include "base/log.h"
#include "board/discovery/item_discovery_tracker.h"
#include "economy/level/level.h"
#include "orders/completed_order_tracker.h"
#include "quests/completed_quest_tracker.h"

namespace {

// Hears of an event, as far as `matters` says so of its arguments.
RequirementTracker::Listen ListenForProgress(const auto& event, auto matters) {
  // The event is held by reference and must still exist when tracking starts; the filter and the
  // callback are copied.
  return [&event, matters](std::function<void()> mayHaveChanged) {
    return event.Subscribe([=](const auto&... arguments) {
      if (matters(arguments...)) mayHaveChanged();
    });
  };
}

int WholeValueOf(const RequirementSettings& settings) {
  using Limits = std::numeric_limits<int>;
  // Clamping comes before the cast, as converting a double beyond the range of int is undefined.
  // 3000000000 becomes 2147483647, and 2.9 is cut to 2.
  return static_cast<int>(std::clamp<double>(settings.value, Limits::min(), Limits::max()));
}

}  // namespace

// Subscribes first and then announces, so a requirement that already holds is told without waiting
// for an event. Listeners must therefore be attached before this call.
void RequirementTracker::StartTracking() {
  tracking_ = listen_([this] { Announce(); });
  Announce();
}

void RequirementTracker::Announce() const {
  if (IsComplete()) OnRequirementCompleted.Raise();
}

std::unique_ptr<RequirementTracker> RequirementTrackerFactory::Create(
    const RequirementSettings& settings, std::optional<int> previousRiggedGroup) const {
  const int value = WholeValueOf(settings);
  const auto always = [](const auto&...) { return true; };
  // Lets through only events that carry the wanted id, which spares the check for all other quests
  // or items.
  const auto isValue = [value](int id) { return id == value; };
  const auto isRigged = [](const OrderData& o) { return o.orderType == OrderType::RiggedOrder; };
  const auto isSpecial = [](const OrderData& o) { return o.orderType == OrderType::SpecialOrder; };
  // The filter only decides when to look again. Whether the requirement holds is up to the check.
  const auto tracker = [](auto check, const auto& event, auto matters) {
    return std::make_unique<RequirementTracker>(check, ListenForProgress(event, matters));
  };

  switch (settings.id) {
    case RequirementId::Level:
      return tracker([=, this] { return level_.Level() >= value; }, level_.OnLevelChange, always);
    case RequirementId::QuestCompleted:
      return tracker([=, this] { return quests_.IsQuestCompleted(value); },
                     quests_.OnQuestCompleted, isValue);
    case RequirementId::ItemObtained:
      return tracker([=, this] { return discovery_.HasItemBeenDiscovered(value); },
                     discovery_.OnItemDiscovered, isValue);
    case RequirementId::QuestAmountCompleted:
      return tracker([=, this] { return quests_.CompletedQuestCount() >= value; },
                     quests_.OnQuestCompleted, always);
    // Filtered by type alone: any special order triggers a look, and the check then asks for the
    // one with this id.
    case RequirementId::SpecialOrderCompleted:
      return tracker([=, this] { return orders_.IsOrderCompleted(value); },
                     orders_.OnOrderCompleted, isSpecial);
    case RequirementId::RiggedGroupCompleted:
      return tracker([=, this] { return orders_.IsRiggedGroupCompleted(value); },
                     orders_.OnOrderCompleted, isRigged);
    // The group comes from the caller and the value is the count to reach. For group 4 and a value
    // of 3, three completed orders of group 4 are enough.
    case RequirementId::PreviousGroupCompletedOrders: {
      if (!previousRiggedGroup) throw InvalidOperationError("There is no previous rigged group.");
      const int group = *previousRiggedGroup;
      return tracker(
          [=, this] { return orders_.GetCompletedOrderCountByRiggedGroup(group) >= value; },
          orders_.OnOrderCompleted, isRigged);
    }
    default:
      std::string name(NameOf(settings.id));
      // A number outside the enum has no name, so the error shows the number itself.
      if (name.empty()) name = std::to_string(static_cast<int>(settings.id));
      throw InvalidOperationError("Invalid Requirement Id. Id: " + name);
  }
}

bool RequirementTrackerFactory::AreComplete(const std::vector<RequirementSettings>& requirements,
                                            std::optional<int> previousRiggedGroup) const {
  try {
    // An empty list holds. The search stops at the first requirement that fails, so a later one
    // that cannot be created is then neither reached nor logged.
    return std::all_of(requirements.begin(), requirements.end(), [&](const auto& requirement) {
      // This tracker is never started: it lives for one check and subscribes to nothing.
      return Create(requirement, previousRiggedGroup)->IsComplete();
    });
  } catch (const InvalidOperationError&) {
    LogException(std::current_exception(), "checking the requirements of an order");
    return false;
  }
}
