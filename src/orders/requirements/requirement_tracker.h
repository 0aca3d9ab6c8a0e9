#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "base/event.h"
#include "orders/requirements/requirement_settings.h"

class CompletedOrderTracker;
class CompletedQuestTracker;
class IItemDiscoveryTracker;
class ILevelModel;

// Whether one requirement holds, and when it comes to.
class RequirementTracker {
 public:
  using Check = std::function<bool()>;
  using Listen = std::function<Subscription(std::function<void()> mayHaveChanged)>;

  RequirementTracker(Check check, Listen listen)
      : check_(std::move(check)), listen_(std::move(listen)) {}

  bool IsComplete() const { return check_(); }
  void StartTracking();  // tells at once when it holds already
  void StopTracking() { tracking_.Cancel(); }

  Event<> OnRequirementCompleted;  // again at each step of the same kind of progress

 private:
  void Announce() const;

  const Check check_;
  const Listen listen_;
  Subscription tracking_;
};

// Knows whom to ask for each kind of requirement.
class RequirementTrackerFactory {
 public:
  RequirementTrackerFactory(const ILevelModel& level, const CompletedQuestTracker& quests,
                            const IItemDiscoveryTracker& discovery,
                            const CompletedOrderTracker& orders)
      : level_(level), quests_(quests), discovery_(discovery), orders_(orders) {}

  // Throws for a kind that orders cannot require.
  std::unique_ptr<RequirementTracker> Create(const RequirementSettings& settings,
                                             std::optional<int> previousRiggedGroup = {}) const;
  // One that cannot be checked is logged, and does not hold.
  bool AreComplete(const std::vector<RequirementSettings>& requirements,
                   std::optional<int> previousRiggedGroup = {}) const;

 private:
  const ILevelModel& level_;
  const CompletedQuestTracker& quests_;
  const IItemDiscoveryTracker& discovery_;
  const CompletedOrderTracker& orders_;
};
