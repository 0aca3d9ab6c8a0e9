/*
 * Drives DailyRewardsModel through whole days on a test clock and checks which present it gives,
 * what it refuses and what it remembers. Start builds a new model from the data after a round
 * through JSON, so a test that calls it also checks that the state survives saving. StartNextDay
 * lets the time pass first and then does the same. The tests swap tracks through the shared
 * settings, some of them under a running model, and the last test mixes all of this at random.
 */
#include "features/daily_rewards/daily_rewards_model.h"

#include <gmock/gmock.h>

#include <random>

#include "base/json.h"
#include "base/testing/time_zone.h"
#include "economy/testing/test_purse.h"
#include "ui/priority_trigger_manager.h"

using testing::ElementsAre;

namespace {

class Mornings : public testing::Test {
 protected:
  Mornings() { purse.quests.CompleteUpTo(5); }

  // Through the text of the save.
  void Start() {
    // The old model goes before the data and the queue it was built on are replaced.
    model = nullptr;
    data = FromJson<DailyRewardsData>(ToJson(data));
    queue = std::make_unique<PriorityTriggerManager>(purse.runner);
    model = std::make_unique<DailyRewardsModel>(data, purse.runner, settings, purse.clock,
                                                purse.rewards, *queue, purse.unlocks);
    model->Initialize();
  }
  void StartNextDay(int days = 1) {
    purse.Pass(TimeSpan::FromDays(days));
    Start();
  }
  // The ids in the order of the box; amounts are not compared.
  std::vector<int> Box() const {
    std::vector<int> items;
    for (const auto& entry : purse.rewardBox.entries) items.push_back(entry.id);
    return items;
  }
  // A week of 3 gives days 1, 2 and 3 with one item each, while the milestones of the month carry
  // no rewards. OnDeserialized is called by hand, so a test cannot work by accident with a track
  // that loading would refuse.
  static DailyRewardsCatalogSettings Track(int week, std::vector<int> month) {
    DailyRewardsCatalogSettings track;
    const auto bolt = GenericRewardSettings::CreateItemRewardSettings(101000, 1);
    for (int day = 1; day <= week; ++day) track.weeklyRewardSettings.push_back({day, {bolt}});
    for (const int day : month) track.monthlyRewardSettings.push_back({day, {}});
    track.OnDeserialized();
    return track;
  }

  // Members are built in this order and destroyed in reverse: the zone comes before the purse with
  // its clock, and the model goes before everything it was given.
  const TestTimeZone zone{"Europe/Berlin"};
  TestPurse purse;
  FixedSettings<DailyRewardsCatalogSettings> settings{
      BuiltInSettings<DailyRewardsCatalogSettings>("Remote/daily-rewards-settings")};
  DailyRewardsData data;
  std::unique_ptr<PriorityTriggerManager> queue;
  std::unique_ptr<DailyRewardsModel> model;
};

}  // namespace

TEST_F(Mornings, SevenGiveSevenPresentsAndABriefcase) {
  for (int day = 1; day <= 7; ++day) {
    StartNextDay();
    EXPECT_FALSE(queue->IsIdle());
    EXPECT_EQ(model->GetWeeklyRewardState(day), WeeklyRewardState::Available);
    EXPECT_TRUE(model->CollectWeeklyReward());
    EXPECT_FALSE(model->CollectWeeklyReward());
    EXPECT_EQ(model->GetWeeklyRewardState(day), WeeklyRewardState::Collected);
    // A restart must not offer the same date again: the taken present has to come back out of the
    // saved data.
    Start();  // on the same day
    EXPECT_TRUE(queue->IsIdle());
    EXPECT_FALSE(model->CanCollectWeeklyReward());
  }
  EXPECT_THAT(Box(), ElementsAre(204000, 206000, 200001));
  EXPECT_EQ(purse.Coins().Current(), 100);
  EXPECT_EQ(purse.Gems().Current(), 53);

  // The eighth morning is day 1 of a new week. The total is still 7, because a morning counts once
  // its present is taken.
  StartNextDay();
  EXPECT_EQ(model->GetWeeklyRewardState(1), WeeklyRewardState::Available);
  EXPECT_EQ(model->TotalDays(), 7);
}

TEST_F(Mornings, AMissedDayBeginsTheWeekAnewButNotTheMonth) {
  // Presents on dates 1, 2 and 4. Date 3 has none, so the last one is day 1 again, yet it is the
  // third of the month.
  for (const int days : {1, 1, 2}) {
    StartNextDay(days);
    EXPECT_TRUE(model->CollectWeeklyReward());
  }
  EXPECT_EQ(model->GetWeeklyRewardState(1), WeeklyRewardState::Collected);
  EXPECT_EQ(model->GetWeeklyRewardState(2), WeeklyRewardState::Locked);
  EXPECT_EQ(model->TotalDays(), 3);
}

TEST_F(Mornings, NoDayIsMissedWherePresentsComeEverySecondDay) {
  DailyRewardsCatalogSettings track = Track(7, {28});
  track.resetSettings = {ResetType::TimedReset, 47 * 3600};
  settings.Set(track);
  // Gaps of 2 and even 3 days keep the week going; the gap of 4 further down sends it back to day
  // 1.
  for (const int days : {2, 2, 3}) {
    StartNextDay(days);
    EXPECT_TRUE(model->CollectWeeklyReward());
  }
  EXPECT_EQ(model->GetWeeklyRewardState(3), WeeklyRewardState::Collected);
  StartNextDay(4);
  EXPECT_EQ(model->GetWeeklyRewardState(1), WeeklyRewardState::Available);
}

TEST_F(Mornings, WherePresentsComeAfterADayADateWithoutOneIsMissed) {
  DailyRewardsCatalogSettings track = Track(7, {28});
  track.resetSettings = {ResetType::TimedReset, 24 * 3600};
  settings.Set(track);
  StartNextDay();
  EXPECT_TRUE(model->CollectWeeklyReward());
  // One hour short of two days. From 9:00 on a Monday this leads to 8:00 on Wednesday, and Tuesday
  // had no present.
  purse.Pass(TimeSpan::FromHours(47));
  Start();
  EXPECT_EQ(model->GetWeeklyRewardState(1), WeeklyRewardState::Available);
}

TEST_F(Mornings, ADayThatBeginsWhileTheGameRunsWaitsForTheNextStart) {
  StartNextDay();
  model->CollectWeeklyReward();
  model->HandleClose();
  int updates = 0;
  const Subscription listening = model->OnUpdate.Subscribe([&] { ++updates; });
  // No Start here: the running model has to notice the new day itself and report it once.
  purse.Pass(TimeSpan::FromDays(1));
  EXPECT_EQ(updates, 1);
  EXPECT_TRUE(model->CollectWeeklyReward());
  // Moves on without any time passing. Days 1 and 2 are taken, so day 3 is open.
  model->ForceReset();
  EXPECT_EQ(model->GetWeeklyRewardState(3), WeeklyRewardState::Available);
}

TEST_F(Mornings, TheMonthsPresentIsAnnouncedAfterTheDays) {
  settings.Set(Track(3, {1, 2}));
  StartNextDay();
  std::vector<int> announced;
  const Subscription listening = model->OnMonthlyRewardsCollected.Subscribe(
      [&](const DailyRewardSettings& milestone) { announced.push_back(milestone.day); });
  model->CollectWeeklyReward();
  EXPECT_TRUE(announced.empty());
  // The first call announces milestone 1. The second must stay silent: 1 is already announced, and
  // 2 is not reached after a single morning.
  model->HandleWeeklyRewardsAnimationFinished();
  model->HandleWeeklyRewardsAnimationFinished();
  EXPECT_THAT(announced, ElementsAre(1));
}

TEST_F(Mornings, TracksOnWhichHeWouldGetStuckAreRefused) {
  // In turn: a week without a month, a week that lacks day 2, and a month with day 7 twice.
  for (
      const char* track : {
          R"({"weeklyRewardSettings": [{"day": 1}]})",
          R"({"weeklyRewardSettings": [{"day": 1}, {"day": 3}], "monthlyRewardSettings": [{"day": 7}]})",
          R"({"weeklyRewardSettings": [{"day": 1}], "monthlyRewardSettings": [{"day": 7}, {"day": 7}]})",
      }) {
    EXPECT_THROW(FromJson<DailyRewardsCatalogSettings>(track), Error) << track;
  }
}

TEST_F(Mornings, WithoutTracksNothingIsAskedAndNothingForgotten) {
  StartNextDay();
  model->CollectWeeklyReward();
  // A copy, taken before the settings are emptied, so that the same tracks can return.
  const DailyRewardsCatalogSettings tracks = *settings.Value();
  settings.Set(FromJson<DailyRewardsCatalogSettings>("{}"));
  StartNextDay();
  EXPECT_TRUE(queue->IsIdle());
  EXPECT_FALSE(model->CollectWeeklyReward());
  // The same model goes on without a restart, so the progress must have outlasted the time without
  // tracks.
  settings.Set(tracks);
  EXPECT_EQ(model->TotalDays(), 1);
  EXPECT_EQ(model->GetWeeklyRewardState(2), WeeklyRewardState::Available);
}

// Whatever he does to his calendar: a date has one present, and the popup can always be closed.
TEST_F(Mornings, AYearWithJourneysWrongClocksAndChangedTracks) {
  constexpr const char* kZones[] = {"Europe/Berlin", "Pacific/Auckland", "Pacific/Honolulu",
                                    "America/Sao_Paulo", "Asia/Tokyo"};
  for (int seed = 0; seed < 20; ++seed) {
    // A fixed seed makes a failure repeatable, and the message below names it.
    std::mt19937 dice(static_cast<unsigned>(seed));
    const auto roll = [&](int sides) { return static_cast<int>(dice() % sides); };
    data = {};
    std::set<DateTime> dates;  // with a present, since the clock was last set back
    TimeSpan ahead;            // of the true time
    int presents = 0;
    for (int hour = 0; hour < 365 * 24;) {
      // About one step in 20 is a journey of up to 119 hours, or of none; the others take 1 to 14
      // hours.
      const int hours = roll(20) == 0 ? roll(120) : 1 + roll(14);
      hour += hours;
      purse.Pass(TimeSpan::FromHours(hours));
      if (roll(15) == 0) {
        setenv("TZ", kZones[roll(5)], 1);
        tzset();
      }
      // Weeks of 1 to 9 days, milestones at 1 to 5 and 6 to 25: they are in ascending order
      // whatever the dice say, so Track never throws here.
      if (roll(40) == 0) settings.Set(Track(1 + roll(9), {1 + roll(5), 6 + roll(20)}));
      if (roll(30) == 0) {
        const TimeSpan wrong = roll(2) ? TimeSpan::FromHours(roll(2000)) : TimeSpan();
        // A clock that goes back brings old dates again, and these may have a present once more.
        // With 100 hours ahead and 30 wanted, the clock moves by -70.
        if (wrong < ahead) dates.clear();
        purse.clock.Advance(wrong - ahead);
        ahead = wrong;
      }
      // In about a third of the steps the old model runs on and has to cope with the change
      // unaided.
      if (roll(3) > 0 || !model) Start();

      const DateTime today = purse.clock.Today();
      if (model->CollectWeeklyReward()) {
        ++presents;
        EXPECT_TRUE(dates.insert(today).second)
            << "seed " << seed << ", second present on " << today.ToString();
      }
      ASSERT_FALSE(model->CanCollectWeeklyReward()) << "the popup cannot be closed";
    }
    // Without this, a model that never gives anything would pass.
    EXPECT_GT(presents, 150);
  }
}
