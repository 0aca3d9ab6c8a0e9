/*
 * Pins down the rules of events with worked numbers: progress and claims on a reward track, the
 * dates made from a week or a deadline, the tasks of a day and the JSON form of the history. The
 * track tests build an event with TrackOf, then change its points and take its rewards in place.
 * The clock tests write the time into a StoppedClock and ask an EventTimeProcessorModel that
 * refers to it.
 */
#include <gmock/gmock.h>

#include "base/error.h"
#include "base/json_text.h"
#include "base/log.h"
#include "base/testing/time_zone.h"
#include "events/almanac/mission_maker.h"
#include "events/event_clock.h"
#include "events/event_history_data.h"
#include "events/event_track.h"
#include "toolkit/clocks.h"
#include "toolkit/random.h"

namespace {

// The model keeps a reference to this, so a test moves the time by writing to now, with no need
// for a new model.
struct StoppedClock : IDateTimeProvider {
  DateTime now;
  DateTime UtcNow() const override { return now; }
};

// The odd time of day is there to be compared: expected dates carry the same 14:35 as the clock.
DateTime Utc(int month, int day, int hour = 14) {
  return {2025, month, day, hour, 35, 0, DateTimeKind::Utc};
}

// Makes a track with the same gift on both sides of each step. Ids count from 1, so {100, 300}
// gives reward 1 at 100 points and reward 2 at 300.
TrackEventData TrackOf(const std::vector<int>& points) {
  std::vector<EventRewardSettings> rewards;
  const std::vector gift = {GenericRewardSettings::CreateItemRewardSettings(102000, 1)};
  for (const int needed : points) {
    rewards.push_back({.id = static_cast<int>(rewards.size()) + 1,
                       .pointsNeeded = needed,
                       .rewards = gift,
                       .premiumRewards = gift});
  }
  TrackEventData event;
  event.pendingEventRewardsData = PendingEventRewardsData::Of(rewards);
  return event;
}

}  // namespace

TEST(EventTrack, MeasuresTheStepUnderWay) {
  TrackEventData event = TrackOf({100, 300});
  event.pointsEarned = 150;
  // The step from 100 to 300 is 200 points long, and 150 points are 50 into it, a quarter.
  EXPECT_EQ(event.CurrentProgress(), (EventRewardProgress{50, 200, 0.25f}));
  event.pointsEarned = 300;
  // A finished track goes on showing its last step as full, and one without rewards gives an empty
  // progress.
  EXPECT_EQ(event.CurrentProgress(), (EventRewardProgress{200, 200, 1}));
  EXPECT_EQ(TrackEventData().CurrentProgress(), EventRewardProgress());
}

TEST(EventTrack, CutsOffPartsOfPoints) {
  TrackEventData event = TrackOf({7});
  event.pointsRequiredMultiplier = 1.5f;
  // 7 times 1.5 is 10.5, and the half point is dropped.
  EXPECT_EQ(event.PointsNeeded(event.Rewards()[0]), 10);
}

TEST(EventTrack, FindsWhatIsStillToBeTaken) {
  using enum EventRewardClaimType;
  TrackEventData event = TrackOf({100, 300});
  EXPECT_FALSE(event.OwesAnything());
  event.pointsEarned = 100;
  EXPECT_TRUE(event.OwesAnything());
  event.pendingEventRewardsData->Take(CommonReward, 1, {});
  // Reward 2 needs 300 points, so at 100 nothing more is owed, although it is already the first
  // unclaimed one.
  EXPECT_FALSE(event.OwesAnything());
  EXPECT_EQ(event.GetFirstUnclaimedReward(CommonReward)->id, 2);
  // The premium side has nothing to offer until it is switched on. Then its reward 1 is owed at
  // once for the 100 points already earned.
  EXPECT_EQ(event.GetFirstUnclaimedReward(PremiumReward), nullptr);
  event.pendingEventRewardsData->hasPremiumRewards = true;
  EXPECT_EQ(event.GetFirstUnclaimedReward(PremiumReward)->id, 1);
  EXPECT_TRUE(event.OwesAnything());
}

TEST(EventTrack, WaitsForNobodyWhereThereIsNothingToTake) {
  using enum EventRewardClaimType;
  TrackEventData event = TrackOf({100, 300});
  event.pendingEventRewardsData->hasPremiumRewards = true;
  // Each side now has one empty step. The search passes over it, so taking common reward 2 and
  // premium reward 1 settles the whole track.
  event.pendingEventRewardsData->rewards[0].rewards = {};
  event.pendingEventRewardsData->rewards[1].premiumRewards = {};
  event.pointsEarned = 300;
  EXPECT_EQ(event.GetFirstUnclaimedReward(CommonReward)->id, 2);
  event.pendingEventRewardsData->Take(CommonReward, 2, {});
  event.pendingEventRewardsData->Take(PremiumReward, 1, {});
  EXPECT_FALSE(event.OwesAnything());
}

// Another event may have something else for a smart reward tomorrow.
TEST(EventTrack, ShowsForGoodWhatASideHasPaid) {
  TrackEventData event = TrackOf({100, 300});
  const std::vector paid = {GenericRewardSettings::CreateItemRewardSettings(101000, 2)};
  // What was paid replaces the rewards of this step on the common side only. The claim, too, holds
  // for one side and one step.
  event.pendingEventRewardsData->Take(EventRewardClaimType::CommonReward, 2, paid);
  EXPECT_EQ(event.FindReward(2)->rewards, paid);
  EXPECT_NE(event.FindReward(2)->premiumRewards, paid);
  EXPECT_TRUE(event.IsClaimed(EventRewardClaimType::CommonReward, 2));
  EXPECT_FALSE(event.IsClaimed(EventRewardClaimType::PremiumReward, 2));
  EXPECT_FALSE(event.IsClaimed(EventRewardClaimType::CommonReward, 1));
}

TEST(EventClock, FindsTheDatesOfAWeek) {
  const TestTimeZone zone("UTC");
  StoppedClock clock;
  ManualCoroutineRunner runner;
  const EventTimeProcessorModel time(clock, runner);
  const RecurringDateSettings week = {.previewDay = DayOfWeek::Monday,
                                      .startingDay = DayOfWeek::Tuesday,
                                      .endingDay = DayOfWeek::Sunday};
  clock.now = Utc(6, 4);  // a Wednesday
  // The week around Wednesday the 4th: Monday the 2nd, Tuesday the 3rd and Sunday the 8th.
  EXPECT_EQ(time.CreateRecurringDates(week), (EventDates{Utc(6, 2), Utc(6, 3), Utc(6, 8)}));
  clock.now = Utc(6, 8);  // a Sunday
  // On the ending day, at the very time of the end, the next week is given: the 9th, 10th and
  // 15th.
  EXPECT_EQ(time.CreateRecurringDates(week), (EventDates{Utc(6, 9), Utc(6, 10), Utc(6, 15)}));
  const RecurringDateSettings weekend = {.previewDay = DayOfWeek::Friday,
                                         .startingDay = DayOfWeek::Saturday,
                                         .endingDay = DayOfWeek::Monday};
  // It is still Sunday the 8th, but this window ends on Monday the 9th, so the one that began on
  // Friday the 6th is kept.
  EXPECT_EQ(time.CreateRecurringDates(weekend), (EventDates{Utc(6, 6), Utc(6, 7), Utc(6, 9)}));
  EXPECT_THROW((RecurringDateSettings{.endingDay = DayOfWeek{7}}).OnDeserialized(), FormatError);
}

TEST(EventClock, RefusesAndReportsDatesOutOfOrder) {
  int reports = 0;
  const LogListener log(
      [&](const LogEntry& entry) { reports += entry.level == LogLevel::Exception; });
  StoppedClock clock;
  ManualCoroutineRunner runner;
  const EventTimeProcessorModel time(clock, runner);
  EventScheduleSettings event{.uid = 3};
  // The first report: there are no date settings at all.
  EXPECT_FALSE(time.CreateDates(event));
  event.eventDateSettings =
      EventDateSettings{.deadlineSettings = DeadlineSettings{Utc(6, 2), Utc(6, 2), Utc(6, 3)}};
  // The second report: a preview on the same day and hour as the start is out of order. Moved to
  // the 1st, it passes without a third.
  EXPECT_FALSE(time.CreateDates(event));
  event.eventDateSettings->deadlineSettings->previewDate = Utc(6, 1);
  EXPECT_TRUE(time.CreateDates(event));
  EXPECT_EQ(reports, 2);
}

// One task of orders, one of coins, two of four items that he can make, and two repeats.
TEST(AlmanacTasks, FillTheDay) {
  const ZidezadePassDailyMissionsSettings settings{
      .maxGeneratedPerDay = 6,
      .maxPremiumActive = 2,
      .maxVisibleMissions = 3,
      .pointsRewardedRoundInterval = 10,
      .itemMergeMissions = {{1, 1, 1}, {2, 1, 1}, {3, 1, 1}, {4, 1, 1}},
      .orderMissions = ZidezadePassOrderMissionSettings{1, 3, 6, 15},
      .currencyMissions = ZidezadePassCurrencyMissionCatalogSettings{
          1, {{TransactionType::Earn, CurrencyType::Soft, 100, 50}}}};
  using enum ZidezadePassMissionType;
  // The draws differ with the seed, but the order of kinds, the points and the premium places must
  // hold for all 49.
  for (uint64_t seed = 1; seed < 50; ++seed) {
    RandomProvider random(seed);
    const auto missions = MakeDailyMissions(settings, {1, 2}, random);
    ASSERT_EQ(missions.size(), 6u);
    EXPECT_EQ(missions[0].missionType, Order);
    // At 15 points an order, 3 orders make 45, 4 make 60 and 5 make 75. Rounded to tens, with
    // halves going to the even ten, that is 40, 60 and 80.
    const int points = missions[0].requirement == 3 ? 40 : missions[0].requirement == 4 ? 60 : 80;
    EXPECT_EQ(missions[0].pointsRewarded, points);
    EXPECT_EQ(missions[1].missionType, SoftCurrency);
    EXPECT_EQ(missions[2].missionType, ItemMerge);
    EXPECT_EQ(missions[3].missionType, ItemMerge);
    // Only the two item tasks are premium, as many as maxPremiumActive allows.
    for (size_t i = 0; i < 6; ++i) EXPECT_EQ(missions[i].isPremiumMission, i == 2 || i == 3);
  }
  RandomProvider random(1);
  // With no tasks to choose from the day stays empty, whatever number is asked for.
  EXPECT_TRUE(MakeDailyMissions({.maxGeneratedPerDay = 6}, {}, random).empty());
}

TEST(EventHistory, KeepsItsForm) {
  EventHistoryData history;
  history.findingsEvents[5].eventStatus = EventStatus::Unavailable;
  history.zidezadePassEvents[6].eventId = 6;
  EXPECT_THAT(ToJson(history),
              testing::HasSubstr(R"("resetTypeData":{"$type":"ResetTypeData, Duskward")"));
  EXPECT_THAT(ToJson(history),
              testing::HasSubstr(R"("findingsEvents":{"5":{"$type":"FindingsEventData, Duskward",)"
                                 R"("eventStatus":-1)"));
  // A record saved without a $type is still read, and gets one when it is written again.
  const auto old = FromJson<ZidezadePassEventData>(R"({"resetTypeData":{"resetType":1}})");
  EXPECT_THAT(ToJson(old),
              testing::HasSubstr(R"("resetTypeData":{"$type":"ResetTypeData, Duskward",)"));
  const auto read = FromJson<EventHistoryData>(R"({"dashEvents":{"7":{"eventId":7}}})");
  // A missing status reads as the enum's zero, which is Pending. That is why Unavailable has to be
  // written out as -1 above.
  EXPECT_EQ(read.dashEvents.At(7).eventStatus, EventStatus::Pending);
}
