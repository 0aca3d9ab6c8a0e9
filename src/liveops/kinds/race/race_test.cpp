/*
 * Plays whole races and contests through TestRace, with points earned by hand and time moved by
 * hand, and checks places, payouts and saves. A restart is a second TestRace built from the record
 * of the first; where time goes by in between, it also gets the purse that was closed for that
 * long. What matters most is that a restarted game and one left running reach the same result.
 */
#include <gmock/gmock.h>

#include <set>

#include "base/testing/logged_errors.h"
#include "liveops/testing/test_race.h"

using testing::ElementsAre;
using testing::HasSubstr;

// Puts the races into the JSON as they are, so each must be a valid object already; an empty list
// gives "[]".
static std::string Rounds(const std::vector<std::string>& races) {
  std::string all;
  for (const std::string& race : races) all += (all.empty() ? "" : ", ") + race;
  return R"({"type": "RoundsProgression", "roundType": "ClashCompetition", "roundsSettings": [)" +
         all + "]}";
}

TEST(Race, WhoeverArrivesFirstWinsAndTheOthersAreRankedByTheirPoints) {
  TestRace race(RaceAgainst({1, 2000, 3000}));
  race.contest->Start();
  // Nobody has a place before the first points, not even a shared one.
  EXPECT_THAT(race.Places(), ElementsAre(-1, -1, -1, -1));
  race.points.Earn(300);
  EXPECT_EQ(race.Race().PlayerPlacement(), 1);
  race.purse.Pass(TimeSpan::FromHours(40));
  // One rival has passed the player's 300 points, yet a podium with free places does not end the
  // race.
  EXPECT_EQ(race.Race().PlayerPlacement(), 2);
  EXPECT_FALSE(race.contest->IsCompleted());

  // 300 and 5000 make 5300, but the player's points stop at the goal of 1200.
  race.points.Earn(5000);
  EXPECT_TRUE(race.contest->IsCompleted());
  EXPECT_EQ(race.Race().PlayerPoints(), 1200);
  const auto places = race.Places();
  // Four competitors and a set of four places: a place given twice would leave the set too small.
  EXPECT_EQ(std::set<int>(places.begin(), places.end()), (std::set{1, 2, 3, 4}));
  race.points.Earn(100);
  EXPECT_EQ(race.Places(), places);
}

TEST(Race, AFullPodiumEndsItAlsoWhileTheGameIsClosed) {
  const std::string settings = RaceAgainst({5, 6, 7, 2000});
  TestRace evening(settings);
  evening.contest->Start();
  // Half of the goal: enough to lead for a while, not enough for a podium that fills up without
  // the player.
  evening.points.Earn(600);
  TestRace morning(settings, RecordOf(evening), evening.purse.Close(TimeSpan::FromHours(40)));
  // The arrivals of the 40 hours are made up for within Start, so the race is over as soon as it
  // returns.
  morning.contest->Start();
  EXPECT_TRUE(morning.contest->IsCompleted());
  EXPECT_EQ(morning.Race().PlayerPlacement(), 4);
  EXPECT_FALSE(morning.Race().HasClaimableRewards());
}

// Also while the game is closed, or the machine sleeps. What would come after the end costs him
// nothing.
TEST(Race, RivalsDriveUntilTheEventEnds) {
  // After 1 hour nobody has passed the player's 600 points, so he is first; after 30 hours three
  // rivals have arrived and he is fourth.
  const struct {
    double hours;  // of the event
    int place;
  } cases[] = {{1, 1}, {30, 4}};
  const std::string settings = RaceAgainst({5, 6, 7, 2000});
  for (const auto& each : cases) {
    TestRace evening(settings, RaceFor(each.hours));
    evening.contest->Start();
    evening.points.Earn(600);
    // Made before the clock of the running game moves on, so both games start from the same record
    // and live through the same 40 hours, one closed and one open.
    TestRace closed(settings, RecordOf(evening), evening.purse.Close(TimeSpan::FromHours(40)));
    evening.purse.Pass(TimeSpan::FromHours(40));
    for (TestRace* morning : {&closed, &evening}) {
      morning->contest->ForceComplete();
      EXPECT_EQ(morning->Race().PlayerPlacement(), each.place);
    }
  }
}

// After a crash, rivals stand where they stood: the save is older, but their steps are the same.
TEST(Race, ACrashChangesNoRivalsWay) {
  const std::string settings = RaceAgainst({7, 13, 21, 30, 44});
  TestRace game(settings);
  game.contest->Start();
  // This record is from the very start, while the purse below comes back 11 hours later: all steps
  // in between have to be made again.
  const LiveOpsData old = RecordOf(game);
  PurseSave purse = game.purse.Close(TimeSpan::FromHours(11));
  // 3 and 8 hours are the same 11 in two parts. How the time is cut must not change a step.
  game.purse.Pass(TimeSpan::FromHours(3));
  game.purse.Pass(TimeSpan::FromHours(8));
  // Another seed, so the test fails if the steps after a restart are drawn from the new game's
  // chance instead of from what the save holds.
  TestRace again(settings, old, std::move(purse), 99);
  again.contest->Start();
  EXPECT_EQ(ToJson(again.data), ToJson(game.data));
}

TEST(Race, ThePodiumPaysOnce) {
  TestRace race(RaceAgainst({2000}));
  race.contest->Start();
  const int gems = race.purse.Gems().Current();
  // Before the race is decided a grant pays nothing, and it does not use up the later one.
  race.Race().GrantReward();
  EXPECT_EQ(race.purse.Gems().Current(), gems);
  race.points.Earn(1200);
  EXPECT_TRUE(race.Race().HasClaimableRewards());
  // Taken after the win and before the payment, so the prize is still open in this save.
  const LiveOpsData won = RecordOf(race);
  EXPECT_THAT(ToJson(won), HasSubstr(R"([{"$type":"LiveOpsCompetitorRewardSettings, Duskward")"));
  // Three grants by two ways, and 5 gems in all.
  race.Race().GrantReward();
  race.Race().GrantReward();
  race.contest->GrantPendingRewards();
  EXPECT_EQ(race.purse.Gems().Current(), gems + 5);

  TestRace forcedToEnd(RaceAgainst({2000}), won);
  // Without Start: an event that is closed before the player returns still pays what was won.
  forcedToEnd.contest->GrantPendingRewards();
  EXPECT_EQ(forcedToEnd.purse.Gems().Current(), gems + 5);
}

TEST(Race, ARivalWithoutASensibleSpeedStandsStill) {
  TestRace race(RaceAgainst({1, 1}, 0));
  race.contest->Start();
  race.purse.Pass(TimeSpan::FromHours(1000));
  // Even after 1000 hours they have no points, and who has none gets no place while the race runs.
  EXPECT_THAT(race.Places(), ElementsAre(-1, -1, -1));
}

TEST(Race, RoundsFollowEachOtherAlsoAfterRestarts) {
  const std::string settings =
      Rounds({RaceAgainst({2000, 3000}), RaceAgainst({2000, 3000}), RaceAgainst({2000, 3000})});
  TestRace first(settings);
  first.contest->Start();
  // Wins the first round. The contest goes no further until the player has seen the result and
  // EndRound is called.
  first.points.Earn(1200);
  EXPECT_FALSE(first.contest->IsCompleted());

  TestRace second(settings, RecordOf(first));
  second.contest->Start();
  // The save holds a round that is decided but not closed; it comes back with its prize unclaimed.
  EXPECT_TRUE(second.Race().IsCompleted());
  EXPECT_TRUE(second.Race().HasClaimableRewards());
  std::vector<std::string> log;
  Subscriptions listeners;
  listeners += second.contest->OnAdvanceRound.Subscribe([&] { log.push_back("advance"); });
  listeners += second.contest->OnRoundStarted.Subscribe([&] { log.push_back("start"); });
  second.points.Earn(77);  // too late for one round, too early for the next
  second.Race().EndRound();
  // The order counts: the screen announces the new round first and draws its lanes when it starts.
  EXPECT_THAT(log, ElementsAre("advance", "start"));
  EXPECT_EQ(second.contest->CurrentRound(), 1);
  // The 77 points went when the wallet was emptied between the rounds.
  EXPECT_EQ(second.points.Current(), 0);
  EXPECT_EQ(second.Race().PlayerPoints(), 0);

  TestRace third(settings, RecordOf(second));
  bool isOver = false;
  listeners += third.contest->OnContestEnded.Subscribe([&] { isOver = true; });
  third.contest->Start();
  third.points.Earn(50);
  // The second round is decided with 50 points against none. Of three rounds only two get a place,
  // since a forced end leaves out the third.
  third.contest->ForceComplete();  // the time is up
  EXPECT_FALSE(isOver);
  third.Race().EndRound();
  EXPECT_TRUE(isOver);
  EXPECT_TRUE(third.contest->IsCompleted());
  EXPECT_THAT(third.contest->PlayerPlacements(), ElementsAre(1, 1));

  TestRace over(settings, RecordOf(third));
  // A finished contest makes no round when it is loaded, but its places stay readable for the last
  // screen.
  EXPECT_EQ(over.contest->Race(), nullptr);
  EXPECT_THAT(over.contest->PlayerPlacements(), ElementsAre(1, 1));
}

TEST(Race, ARoundOfAnotherKindEndsTheContest) {
  LoggedErrors log;
  TestRace race(Rounds({R"({"type": "SimpleRewardTrack"})"}));
  // Setup alone completes it: the type of the round is not the announced one, so there is nothing
  // to start.
  EXPECT_TRUE(race.contest->IsCompleted());
  EXPECT_THAT(log.texts,
              testing::Contains(HasSubstr("Could not create round 0 of type ClashCompetition.")));
}

TEST(Race, AContestOfWhatIsNoRaceIsNotMade) {
  LoggedErrors log;
  TestRace race(RaceAgainst({1}));
  LiveOpsProgressionSlot slot;
  const auto naps = FromJson<LiveOpsProgressionSettings>(
      R"({"type": "RoundsProgression", "roundType": "Napping", "roundsSettings": []})");
  // Refused for its round type before a model exists; the empty list of rounds plays no part.
  EXPECT_FALSE(TryMakeLiveOpsProgression(naps, slot, race.data, race.event));
  EXPECT_THAT(log.texts, ElementsAre(HasSubstr("Invalid sub step type. Type: Napping")));
}

TEST(Race, ARivalWhoseFaceHasLeftTheGameGetsAnotherOne) {
  const std::string settings = RaceAgainst({1, 2});
  LiveOpsData record = RecordOf(TestRace(settings));
  auto& race = *record.progressionData.As<LiveOpsClashCompetitionProgressionData>();
  // No face has the id 99. The record is changed before the next game is made from it, as a save
  // from an older game would be.
  race.aiCompetitorDatas[0].avatarId = 99;
  const int other = race.aiCompetitorDatas[1].avatarId;
  TestRace next(settings, record);
  const auto& rivals =
      next.data.progressionData.As<LiveOpsClashCompetitionProgressionData>()->aiCompetitorDatas;
  EXPECT_EQ(rivals[0].avatarId, 1);
  EXPECT_EQ(rivals[1].avatarId, other);
}

// With restarts at random moments: each place is given once, and those of the podium in the order
// of arrival.
TEST(Race, InAThousandRacesNobodySharesAPlace) {
  const std::string settings = RaceAgainst({7, 13, 21, 30, 44});
  // The seed drives both the race and the restarts and is printed on failure, so a broken race can
  // be played again.
  for (int seed = 0; seed < 1000; ++seed) {
    RandomProvider chance(seed);
    auto race = std::make_unique<TestRace>(settings, RaceFor(), PurseSave{}, seed);
    race->contest->Start();
    while (!race->contest->IsCompleted()) {
      const TimeSpan away = TimeSpan::FromHours(chance.Range(0.1f, 14.0f));
      if (chance.Range(0, 3) == 0) {
        // The new game is complete before the assignment lets go of the old one, whose record and
        // purse it is made from.
        race = std::make_unique<TestRace>(settings, RecordOf(*race), race->purse.Close(away), seed);
        race->contest->Start();
      } else {
        race->purse.Pass(away);
      }
      // At least one point a turn, so the player arrives at some time and the loop ends.
      if (!race->contest->IsCompleted()) race->points.Earn(chance.Range(1, 400));
    }
    const std::vector<int> places = race->Places();
    ASSERT_EQ(std::set<int>(places.begin(), places.end()), (std::set{1, 2, 3, 4, 5, 6})) << seed;
    // Sorted by place, so walking through it must also be walking forward in time. Rivals who were
    // still on their way have no arrival to compare.
    std::map<int, DateTime> arrivals;
    for (const auto& each : race->Race().CompetitorModels()) {
      const auto* rival = dynamic_cast<const LiveOpsAICompetitorModel*>(each.get());
      if (rival && rival->HasReachedGoal()) arrivals[each->Placement()] = rival->ArrivalTime();
    }
    DateTime last;
    for (const auto& [place, time] : arrivals) {
      // Not strictly less: two rivals may arrive at the same moment.
      ASSERT_LE(last, time) << seed;
      last = time;
    }
  }
}
