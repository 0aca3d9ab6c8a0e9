/*
 * Checks how calendars are reckoned from settings and how the notifier plays them out in time. The
 * first two tests feed JSON to MakeLiveOpsCalendar and compare the uids, along with the errors
 * logged for what is left out. The last one moves LiveOpsDateNotifierModel by hand: a manual clock
 * decides which dates are past, a frame clock and a scheduler wake its coroutine, and a listener
 * reports events as running.
 */
#include "liveops/calendar/live_ops_calendar.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "base/testing/logged_errors.h"
#include "liveops/calendar/date_notifier_model.h"
#include "toolkit/testing/manual_clock.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum LiveOpsSchedulingDateType;

// One turn takes 3600 + 82800 + 518400 = 604800 seconds, exactly a week, so each beginning falls
// on a Monday at 18:00. WeeklyUids puts the count where the % stands.
constexpr char kWeekly[] = R"({"recurrenceSettings": {"startDate": "2025-01-13T18:00:00Z",
    "eventsToGenerate": %, "defaultRules": {"previewDuration": 3600, "eventDuration": 82800},
    "eventSpacingDuration": 518400, "recurrentBalanceIds": [{"balanceId": 7}, {"balanceId": 8}]}})";

std::vector<int> WeeklyUids(const std::string& count, const char* now) {
  std::string json = kWeekly;
  json.replace(json.find('%'), 1, count);
  std::vector<int> uids;
  for (const auto& [uid, date] : MakeLiveOpsCalendar(
           FromJson<LiveOpsTemplateScheduleCatalogSettings>(json), 9, DateTime::Parse(now))) {
    uids.push_back(uid);
    EXPECT_EQ(date.templateId, 9);
  }
  return uids;
}

}  // namespace

TEST(LiveOpsCalendar, ReckonsThePresentDateAndItsNeighbours) {
  // The cases of 20 January sit on either side of the second turn: 604799 seconds make 0 passed
  // turns, 604800 make 1, and the window moves on by one. By 5 February 3 turns have passed, so
  // turns 2, 3 and 4 come out, with balances 7, 8 and 7.
  const struct {
    const char* count;
    const char* now;
    std::vector<int> uids;  // the balance, then the days since 1900
  } cases[] = {{"3", "2025-01-08T00:00:00Z", {745670, 845677}},  // before the first
               {"1", "2025-01-14T00:00:00Z", {745670}},
               {"3", "2025-01-20T17:59:59Z", {745670, 845677}},
               {"3", "2025-01-20T18:00:00Z", {745670, 845677, 745684}},
               {"3", "2025-02-05T00:00:00Z", {745684, 845691, 745698}},
               {"0", "2025-02-05T00:00:00Z", {}},
               {"-1", "2025-02-05T00:00:00Z", {}}};
  for (const auto& [count, now, uids] : cases) EXPECT_EQ(WeeklyUids(count, now), uids) << now;
}

TEST(LiveOpsCalendar, LeavesOutOnlyWhatIsWrong) {
  LoggedErrors log;
  const auto keys = [](const char* json) {
    std::vector<int> uids;
    for (const auto& [uid, date] : MakeLiveOpsCalendar(
             FromJson<LiveOpsTemplateScheduleCatalogSettings>(json), 9, DateTime(2025, 1, 1))) {
      uids.push_back(uid);
    }
    return uids;
  };
  // The first 5 stays, and the wrong entries do not keep the 6 behind them from being added.
  EXPECT_THAT(keys(R"({"entries": [{"uid": 5}, {"uid": 0}, {"uid": 5}, {"uid": 6}]})"),
              ElementsAre(5, 6));
  EXPECT_THAT(log.texts, ElementsAre("Trying to schedule liveOps with invalid uid 0.",
                                     "Trying to schedule two or more liveOps with same uid 5."));
  log.texts.clear();
  EXPECT_THAT(keys("{}"), IsEmpty());
  EXPECT_THAT(log.texts, ElementsAre("No valid settings on schedule catalog settings."));
  // The largest int of 32 bits is 2147483647: with day 45670, balance 21474 stays below it, while
  // 21475 would make 2147545670.
  EXPECT_EQ(BuildLiveOpsUid(21474, DateTime(2025, 1, 13)), 2147445670);
  EXPECT_EQ(BuildLiveOpsUid(21475, DateTime(2025, 1, 13)), std::nullopt);
}

TEST(LiveOpsDates, WaitUntilTheirTemplateIsFree) {
  ManualDateTimeProvider clock;
  const DateTime now = clock.UtcNow();
  FrameClock frames;
  RoutineScheduler routines{frames};
  CoroutineRunner runner{routines, "dates"};
  LiveOpsDateNotifierModel dates{clock, runner};
  std::vector<std::pair<int, LiveOpsSchedulingDateType>> reached;
  // Subscribed before the dates go in, because the start of event 2 is raised inside
  // ReplaceSchedulingEvents. Marking the template as taken is what holds event 3 back.
  const Subscription listening = dates.OnDateReached.Subscribe(
      [&](const LiveOpsScheduleSettings& date, LiveOpsSchedulingDateType type) {
        reached.emplace_back(date.uid, type);
        if (type == Start) dates.HandleLiveOpsInstantiated(date.templateId, date.uid);
      });
  const auto pass = [&](double hours) {
    // Both clocks have to move: this one makes dates due, the other ends the coroutine's wait of
    // one second.
    clock.Advance(TimeSpan::FromHours(hours));
    frames.Advance(hours * 3600);
    routines.Step(RoutinePhase::Frame);
    return std::exchange(reached, {});
  };
  const auto entry = [&](int uid, double preview, double start, double end) {
    const auto at = [&](double hours) { return now + TimeSpan::FromHours(hours); };
    return LiveOpsScheduleSettings{uid, 1, {at(preview), at(start), at(end)}, 9};
  };

  dates.ReplaceSchedulingEvents({{{1, entry(1, -9, -8, -7)},    // long over
                                  {2, entry(2, -2, -1, 2)},     // has begun: no preview
                                  {3, entry(3, 0.5, 1, 4)},     // meets it
                                  {4, entry(4, 5, 5.5, 6)}}});  // is over before its turn comes
  EXPECT_THAT(std::exchange(reached, {}), ElementsAre(std::pair(2, Start)));
  // At 1.5 hours the preview and start of event 3 are past, but event 2 holds template 9.
  EXPECT_THAT(pass(1.5), IsEmpty());
  // The end of event 2 gets through because its own uid holds the template, which stays taken
  // until the deactivation below.
  EXPECT_THAT(pass(1), ElementsAre(std::pair(2, End)));
  EXPECT_THAT(pass(1), IsEmpty());  // its window is still open
  dates.HandleLiveOpsDeactivated(9, 2);
  // Both are told in a single step, in order of date. The listener then marks event 3 as running,
  // so event 4 has to wait in its turn.
  EXPECT_THAT(pass(0.1), ElementsAre(std::pair(3, Preview), std::pair(3, Start)));
  EXPECT_THAT(pass(1), ElementsAre(std::pair(3, End)));
  // At 6.6 hours all three dates of event 4 are past. They were queued while still ahead, so they
  // are told in full once the template is free, however late.
  EXPECT_THAT(pass(2), IsEmpty());
  dates.HandleLiveOpsDeactivated(9, 3);
  EXPECT_THAT(pass(0.1),
              ElementsAre(std::pair(4, Preview), std::pair(4, Start), std::pair(4, End)));
}
