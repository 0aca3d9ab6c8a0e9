/*
 * Counts a day of play once the player has stayed for a set time. Initialize and each session
 * start call Evaluate, which starts the wait if today is not counted yet; CountToday then updates
 * the record and tells others.
 */
#include "analytics/player_engagement_model.h"

#include "analytics/played_records.h"
#include "analytics/session_events.h"
#include "analytics/session_time_model.h"
#include "options/game_global_settings.h"
#include "toolkit/clocks.h"

PlayerEngagementModel::PlayerEngagementModel(ISessionTimeModel& sessionTimeModel,
                                             const IDateTimeProvider& clock,
                                             IAnalyticsManager& analyticsManager,
                                             ICoroutineRunner& runner,
                                             EngagementAnalyticsData& data)
    : sessionTimeModel_(sessionTimeModel),
      clock_(clock),
      analyticsManager_(analyticsManager),
      data_(data),
      engagementRoutine_(runner) {}

int PlayerEngagementModel::DaysPlayedGame() const { return data_.daysPlayedGame; }

void PlayerEngagementModel::Initialize() {
  // Later sessions are checked too, so a game left open overnight can still count the next day.
  subscriptions_ += sessionTimeModel_.OnSessionStarted.Subscribe([this](int) { Evaluate(); });
  Evaluate();
}

void PlayerEngagementModel::Evaluate() {
  // Strictly later: the same day, or a clock set back, starts nothing.
  if (clock_.Today() > data_.lastGameEngagementDate) engagementRoutine_.Start(Engage(*this));
}

Routine PlayerEngagementModel::Engage(PlayerEngagementModel& self) {
  co_await Seconds(GameGlobalSettings::PlayerEngagementAnalytics::SESSION_ENGAGEMENT_TIME);
  self.CountToday();
}

void PlayerEngagementModel::CountToday() {
  constexpr int kMainBoard = 0;
  // The day is read after the wait, so a wait that runs past midnight counts the new day.
  data_.lastGameEngagementDate = clock_.Today();
  ++data_.daysPlayedGame;
  SessionEvents::NativeGameEngagement(analyticsManager_, kMainBoard, data_.daysPlayedGame);
  OnEngagementUpdated.Raise(data_.daysPlayedGame);
}
