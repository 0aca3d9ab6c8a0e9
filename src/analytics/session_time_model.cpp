/*
 * Decides whether the player is still in the same session and counts the seconds played while the
 * game is in front. Initialize and the return from a pause both compare the clock with the last
 * sign of play; if the gap is long enough, the last day is closed, today is opened and a new
 * session is announced. A coroutine then adds one second at a time to the counters, reports
 * milestones and saves now and then. Totals and days live in the saved data, so a new run carries
 * on from them.
 */
#include "analytics/session_time_model.h"

#include <algorithm>
#include <iterator>

#include "analytics/local_analytics.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/session_events.h"
#include "base/task_runner.h"
#include "options/game_global_settings.h"
#include "persistence/persistence.h"
#include "platform/services/secrets.h"
#include "toolkit/clocks.h"
#include "toolkit/milestone_interval.h"

namespace {

constexpr int kSecondsBetweenSaves = 300;

// Digit 12 is the version and digit 16 the variant of a version 4 GUID. A '7' at 16 has code 55,
// which leaves 3 when divided by 4, and so becomes 'b'. The dashes go in from the back, so that an
// insertion does not shift the places still to come.
std::string NewSessionId() {  // a random GUID
  std::string id = RandomSecret(16);
  id[12] = '4';
  id[16] = "89ab"[id[16] % 4];
  for (const int place : {20, 16, 12, 8}) id.insert(place, "-");
  return id;
}

bool IsPlayTimeMilestone(long long seconds) {
  const auto& intervals = GameGlobalSettings::TimePlayedAnalytics::Intervals;
  // Static, so the list is built on the first call and reused by the check that runs every counted
  // second.
  static const MilestoneInterval milestones({std::begin(intervals), std::end(intervals)});
  return milestones.TryGetInterval(static_cast<int>(seconds)).has_value();
}

}  // namespace

SessionTimeModel::SessionTimeModel(SessionTimeData& data, IAnalytics& analytics,
                                   IAnalyticsManager& analyticsManager, IPersistence& persistence,
                                   Background& background, const IDateTimeProvider& clock,
                                   IPlaytimeAnalyticsModel& playtimeAnalyticsModel,
                                   ICoroutineRunner& runner)
    : data_(data),
      analytics_(analytics),
      analyticsManager_(analyticsManager),
      persistence_(persistence),
      background_(background),
      clock_(clock),
      playtimeAnalyticsModel_(playtimeAnalyticsModel),
      clockSessionRoutine_(runner) {}

// May raise the session events before it returns, so listeners have to subscribe first. The
// session is settled before the counting starts, so that new seconds fall into the right one.
void SessionTimeModel::Initialize() {
  if (!IsSameSession()) StartSession();
  clockSessionRoutine_.Start(CountSeconds(*this));
  isInitialized_ = true;
}

void SessionTimeModel::HandlePause(bool isPaused) {
  if (!isInitialized_) return;
  isOnBackground_ = isPaused;
  if (isPaused) {
    // Kept in UTC, as IsSameSession compares it with UTC times.
    data_.lastSessionExitTime = clock_.UtcNow();
  } else if (!IsSameSession()) {
    StartSession();
  }
}

// A short look away does not end it. A clock that was set back starts none either.
bool SessionTimeModel::IsSameSession() const {
  // The later of two signs counts: a killed game leaves no exit time, but its last time played
  // still tells when it was alive.
  const DateTime lastSign = std::max(analytics_.LastTimePlayedUtc(), data_.lastSessionExitTime);
  const TimeSpan shortest =
      TimeSpan::FromSeconds(GameGlobalSettings::TimePlayedAnalytics::SESSION_INTERVAL_TIME);
  // A gap equal to the interval already starts a new session: with 60 seconds, 59 go on and 60 do
  // not. A clock set back gives a negative gap, which is below the interval.
  return clock_.UtcNow() - lastSign < shortest;
}

// The order matters. The last day takes its seconds from the session time, so it is closed before
// the reset; closed after it, the day would gain nothing. It is also closed before today opens, so
// that listeners to the new day get its full time. OpenToday leaves at least one day in the map,
// hence no null check on the day that is counted up.
void SessionTimeModel::StartSession() {
  CloseLastDay();
  OpenToday();
  analytics_.ResetSessionTime();
  SessionEvents::NativeSessionStart(analyticsManager_, NewSessionId());
  ++LastOpenedDay()->totalSessionsPerDay;
  OnSessionStarted.Raise(++data_.totalSessions);
}

// A day made by this run goes first, because after a clock was set back it need not be the last by
// date. Null means that no day was saved yet.
DailySessionData* SessionTimeModel::LastOpenedDay() {
  if (openedDailySession_) return openedDailySession_;
  return data_.dailySessions.empty() ? nullptr : &data_.dailySessions.rbegin()->second;
}

void SessionTimeModel::CloseLastDay() {
  DailySessionData* day = LastOpenedDay();
  if (!day) return;
  // A game that was killed has left no time of its exit, or an old one.
  day->lastSessionTime = std::max(day->lastSessionTime, data_.lastSessionExitTime.ToLocalTime());
  day->totalTimePlayedPerDay += static_cast<int>(analytics_.SessionTimePlayed());
}

// Days go by the local date. A day that is already there keeps its times and raises no event, so a
// second session on one date adds to the same entry.
void SessionTimeModel::OpenToday() {
  const DateTime now = clock_.Now();
  const auto [day, isNew] = data_.dailySessions.try_emplace(now.Date());
  if (!isNew) return;
  day->second.firstSessionTime = day->second.lastSessionTime = now;
  openedDailySession_ = &day->second;
  OnNewDaySessionStarted.Raise(GetClosedDays());
}

// Returns copies of the days dated before today; today and later dates, which a clock set back can
// leave, are left out.
std::vector<DailySessionData> SessionTimeModel::GetClosedDays() const {
  std::vector<DailySessionData> days;
  const auto today = data_.dailySessions.lower_bound(clock_.Today());
  for (auto day = data_.dailySessions.begin(); day != today; ++day) days.push_back(day->second);
  return days;
}

// Has no end of its own. The wait goes on in the background too, but those seconds are not
// counted.
Routine SessionTimeModel::CountSeconds(SessionTimeModel& self) {
  while (true) {
    co_await RealSeconds(1);
    if (!self.isOnBackground_) self.CountSecond();
  }
}

void SessionTimeModel::CountSecond() {
  analytics_.UpdateTotalPlayTime(1);
  analytics_.UpdateSessionTime(1);
  playtimeAnalyticsModel_.UpdatePlaytime(1);
  const long long total = analytics_.TotalTimePlayed();
  if (IsPlayTimeMilestone(total)) SessionEvents::PlayTimeMilestone(analyticsManager_, total);
  // Counted after the increment, so a session saves at 300, 600 and so on, but not at 0. The save
  // is detached, and counting does not wait for it.
  if (analytics_.SessionTimePlayed() % kSecondsBetweenSaves == 0) {
    background_.Detach(persistence_.Flush(false), "save while the game is played");
  }
}
