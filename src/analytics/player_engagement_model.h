#pragma once

#include "base/coroutine_runner.h"
#include "base/event.h"

class IAnalyticsManager;
class IDateTimeProvider;
class ISessionTimeModel;
struct EngagementAnalyticsData;

// Counts the days on which the player has played, each once its first second is over.
class IPlayerEngagementModel {
 public:
  virtual ~IPlayerEngagementModel() = default;
  Event<int> OnEngagementUpdated;  // the new count
  virtual int DaysPlayedGame() const = 0;
  virtual void Initialize() = 0;
};

class PlayerEngagementModel : public IPlayerEngagementModel {
 public:
  PlayerEngagementModel(ISessionTimeModel& sessionTimeModel, const IDateTimeProvider& clock,
                        IAnalyticsManager& analyticsManager, ICoroutineRunner& runner,
                        EngagementAnalyticsData& data);

  int DaysPlayedGame() const override;
  void Initialize() override;

 private:
  void Evaluate();
  static Routine Engage(PlayerEngagementModel& self);
  void CountToday();

  ISessionTimeModel& sessionTimeModel_;
  const IDateTimeProvider& clock_;
  IAnalyticsManager& analyticsManager_;
  EngagementAnalyticsData& data_;  // of the save
  UniqueCoroutine engagementRoutine_;
  Subscriptions subscriptions_;
};
