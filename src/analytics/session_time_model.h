#pragma once

#include <vector>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "persistence/session_time_data.h"

class Background;
class IAnalytics;
class IAnalyticsManager;
class IDateTimeProvider;
class IPersistence;
class IPlaytimeAnalyticsModel;

// Tells when the player sits down to play anew, and runs the clock of the time he has played.
class ISessionTimeModel {
 public:
  virtual ~ISessionTimeModel() = default;

  Event<int> OnSessionStarted;                                  // how many there were with this one
  Event<std::vector<DailySessionData>> OnNewDaySessionStarted;  // the days before this one
  virtual int TotalSessions() const = 0;
  virtual std::vector<DailySessionData> GetClosedDays() const = 0;  // the first one first

  virtual void Initialize() = 0;  // once the map is there; pauses count from now on
  virtual void HandlePause(bool isPaused) = 0;
};

class SessionTimeModel : public ISessionTimeModel {
 public:
  SessionTimeModel(SessionTimeData& data, IAnalytics& analytics,
                   IAnalyticsManager& analyticsManager, IPersistence& persistence,
                   Background& background, const IDateTimeProvider& clock,
                   IPlaytimeAnalyticsModel& playtimeAnalyticsModel, ICoroutineRunner& runner);

  int TotalSessions() const override { return data_.totalSessions; }
  std::vector<DailySessionData> GetClosedDays() const override;
  void Initialize() override;
  void HandlePause(bool isPaused) override;

 private:
  bool IsSameSession() const;
  void StartSession();
  DailySessionData* LastOpenedDay();
  void CloseLastDay();
  void OpenToday();
  static Routine CountSeconds(SessionTimeModel& self);
  void CountSecond();

  SessionTimeData& data_;  // of the save
  IAnalytics& analytics_;
  IAnalyticsManager& analyticsManager_;
  IPersistence& persistence_;
  Background& background_;
  const IDateTimeProvider& clock_;
  IPlaytimeAnalyticsModel& playtimeAnalyticsModel_;
  DailySessionData* openedDailySession_ = nullptr;  // in data_; the one that this model has made
  bool isOnBackground_ = false;
  bool isInitialized_ = false;
  UniqueCoroutine clockSessionRoutine_;
};
