/*
 * Builds a contest from settings text so that tests can drive it with a purse and clock of their
 * own. RaceAgainst writes the settings and RaceFor the event's record; TestRace puts both into one
 * scope with avatars and a random source, has the progression made from that scope and sets it up.
 * The record in data is shared: the schedule and the points wallet are built on parts of it.
 * RecordOf copies that record through JSON, and the copy can be handed to another TestRace to go
 * on from it.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/json.h"
#include "economy/testing/test_purse.h"
#include "liveops/avatars.h"
#include "liveops/kind_rows.h"
#include "liveops/kinds/race/rounds_progression.h"
#include "toolkit/random.h"

// To 1,200 points, for 5, 3 and 1 gems, against rivals who need so many hours on average.
inline std::string RaceAgainst(const std::vector<double>& hours, double updateRate = 1800) {
  // A fragment without outer braces, which the last format call adds along with the rivals. It is
  // passed there as an argument, so its own braces are not read as format fields.
  constexpr char kRace[] = R"("type": "ClashCompetition", "pointsGoal": 1200, "podiumRewards": [
    {"rewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 5}}]},
    {"rewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 3}}]},
    {"rewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 1}}]}])";
  std::string rivals;
  for (const double each : hours) {
    // The rate is in points per second: a rival of 2 hours gets 1200 / 2 / 3600, about 0.167.
    // Hours must not be zero, as the rate would be infinite and JSON has no such number.
    rivals += fmt::format(R"({}{{"progressionRate": {}, "updateRate": {}}})",
                          rivals.empty() ? "" : ", ", 1200 / each / 3600, updateRate);
  }
  return fmt::format(R"({{{}, "competitors": [{}]}})", kRace, rivals);
}

// The event of a new race: 90 days, or so many hours.
inline LiveOpsData RaceFor(double hours = 90 * 24) {
  // Counted from the time of a fresh manual clock, so the hours hold for a race whose purse clock
  // starts at that same time.
  return {.liveOpsId = 5,
          .dates = {.endDate = ManualDateTimeProvider().UtcNow() + TimeSpan::FromHours(hours)}};
}

// A race or a contest: one start of the game.
struct TestRace {
  explicit TestRace(const std::string& settings, LiveOpsData from = RaceFor(),
                    PurseSave purseFrom = {}, uint64_t seed = 1)
      : settings(FromJson<LiveOpsProgressionSettings>(settings)),
        data(std::move(from)),
        purse(std::move(purseFrom)),
        random(seed) {
    for (int i = 1; i <= 8; ++i) avatars.entries.push_back({.avatarId = i});
    event.AddExisting(data);
    event.AddExisting(schedule);
    event.AddExisting(points);
    event.AddExisting(maker);
    event.AddExisting(avatars);
    // Registered under its interface, as are the clock, random source, analytics and runner below,
    // because that is the type they are looked up by.
    event.AddExisting<IRewardManagerModel>(purse.rewards);
    event.AddExisting<IDateTimeProvider>(purse.clock);
    event.AddExisting<IRandomProvider>(random);
    event.AddExisting<IAnalyticsManager>(purse.analytics);
    event.AddExisting<ICoroutineRunner>(purse.runner);
    // The parameter hides the member of the same name, so this-> picks the parsed settings and not
    // their text. They must describe a contest: for another progression the cast gives null, and
    // Setup follows at once.
    contest = std::dynamic_pointer_cast<LiveOpsContestProgressionModel>(
        TryMakeLiveOpsProgression(this->settings, data.progressionData, data, event));
    contest->Setup();
  }

  LiveOpsClashCompetitionProgressionModel& Race() { return *contest->Race(); }
  std::vector<int> Places() {
    std::vector<int> places;
    for (const auto& each : Race().CompetitorModels()) places.push_back(each->Placement());
    return places;
  }

  const LiveOpsProgressionSettings settings;
  // Members are built in this order and destroyed in reverse. The schedule reads data and purse,
  // and the maker takes event, so these have to stand above them; contest comes last and lets go
  // of its share first.
  LiveOpsData data;
  TestPurse purse;
  RandomProvider random;
  LiveOpsAvatarDatabase avatars;
  LiveOpsScheduleModel schedule{data.dates, purse.clock};
  LiveOpsPointsWalletModel points{data.pointsWalletData};
  Scope event{"event"};
  LiveOpsProgressionMaker maker{event, data};
  std::shared_ptr<LiveOpsContestProgressionModel> contest;
};

inline LiveOpsData RecordOf(const TestRace& race) {
  return FromJson<LiveOpsData>(ToJson(race.data));
}
