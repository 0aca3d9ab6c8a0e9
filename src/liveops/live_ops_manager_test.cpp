/*
 * Plays live events from preview to history against a clock that the tests move by hand. A test
 * puts its calendar and templates into TestEventSettings, runs a TestEvents game on them and
 * checks status, gems, offers, logs and records. Close hands back an EventsSave, and a new game
 * made from it stands for a restart. Start comes first, and LookAtWindows lets the player join an
 * event or see its end.
 */
#include <gmock/gmock.h>

#include <ctime>

#include "base/testing/heap.h"
#include "items/extra_points.h"
#include "liveops/kinds/event_points/event_points_settings.h"
#include "liveops/settings/live_ops_settings_provider.h"
#include "liveops/testing/priced_order.h"
#include "liveops/testing/test_events.h"

namespace {

using testing::IsEmpty;
using Status = LiveOpsInstanceStatus;

// Two hours of preview, a day of play, and two hours of rest, from the test's clock on.
std::string Daily(DateTime from) {
  // The spans add up to 7200 + 72000 + 7200 seconds, or 24 hours, so a date begins at the same
  // hour each day and is played for 20 hours. Only five dates are generated at a time.
  return fmt::format(R"("recurrenceSettings": {{"startDate": "{}", "eventsToGenerate": 5,
      "defaultRules": {{"previewDuration": 7200, "eventDuration": 72000}},
      "eventSpacingDuration": 7200, "recurrentBalanceIds": [{{"balanceId": 14001}}]}})",
                     from.ToString());
}

// One date that never ends, with the template's number for its uid.
std::string Always(int templateId) {
  // The balance is the uid with a 1 written behind it: template 1400 gets uid 1400 and balance
  // 14001.
  return fmt::format(R"("entries": [{{"uid": {0}, "balanceId": {0}1, "dateSettings":
      {{"startingDay": "2020-01-01T00:00:00Z", "endingDay": "2099-01-01T00:00:00Z"}}}}])",
                     templateId);
}

// Calendars are written relative to this moment, so a game without a save has to begin at it.
const DateTime kNow = ManualDateTimeProvider().UtcNow();

}  // namespace

// The date previews from hour 1, plays from hour 3 and ends at hour 23. Each status is tried with
// something that must not count yet, then carried through a restart.
TEST(LiveOps, GoFromPreviewToHistoryWithARestartAtEachStatus) {
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow + TimeSpan::FromHours(1)));
  auto game = std::make_unique<TestEvents>(settings);
  game->Start();
  const auto restart = [&](TimeSpan away = {}) {
    const Status before = game->Status();
    EXPECT_THAT(game->log.texts, IsEmpty());
    game = std::make_unique<TestEvents>(settings, game->Close(away));
    game->Start();
    // Time away may move the status on, so it is compared only when none has passed.
    if (away == TimeSpan()) EXPECT_EQ(game->Status(), before);
  };
  EXPECT_EQ(game->Manager().RunningLiveOps().size(), 0u);

  game->Pass(TimeSpan::FromMinutes(61));
  game->Pass(TimeSpan::FromSeconds(2));
  ASSERT_EQ(game->Status(), Status::Preview);
  game->Only()->Participate();  // too early
  restart();

  game->Pass(TimeSpan::FromHours(2));
  game->Pass(TimeSpan::FromSeconds(2));
  ASSERT_EQ(game->Status(), Status::ReadyToStart);
  game->EarnCoins(50);  // not joined yet
  restart();

  game->Only()->Participate();
  game->EarnCoins(12);
  // One gem over the 50 at the start: twelve points pass only the first step, and the 50 coins
  // earned before joining have left no trace.
  EXPECT_EQ(game->purse.Gems().Current(), 51);
  restart();
  game->EarnCoins(3);
  EXPECT_EQ(game->Only()->CurrentPoints(), 15);
  EXPECT_EQ(game->purse.Gems().Current(), 51);

  restart(TimeSpan::FromHours(24));  // over meanwhile
  game->LookAtWindows();
  EXPECT_EQ(game->Manager().RunningLiveOps().size(), 0u);
  EXPECT_EQ(game->Events().activeLiveOps.size(), 0u);
  ASSERT_EQ(game->Events().liveOpsHistory.size(), 1u);
  const std::string history = ToJson(game->Events());
  EXPECT_LT(history.size(), 250u) << history;
}

TEST(LiveOps, NinetyDaysOfADailyEventPlayEachDateOnce) {
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow));
  RandomProvider random(7);
  auto game = std::make_unique<TestEvents>(settings);
  game->Start();
  EventsSave save;
  size_t heapAfterAWeek = 0;
  TimeSpan sinceStart;

  const DateTime end = kNow + TimeSpan::FromDays(90);
  while (game->purse.clock.UtcNow() < end) {
    const TimeSpan step = TimeSpan::FromMinutes(random.Range(5, 240));
    game->Pass(step);
    game->Pass(TimeSpan::FromSeconds(2));  // dates are looked at once a second
    sinceStart += step;
    game->EarnCoins(random.Range(0, 6));
    if (random.Value() < 0.7f) game->LookAtWindows();
    // About one sitting in five ends in a restart, and one is forced after 36 hours, long before
    // the five generated dates are used up.
    if (random.Value() > 0.2f && sinceStart < TimeSpan::FromHours(36)) continue;

    save = game->Close(TimeSpan::FromMinutes(random.Range(0, 300)));
    EXPECT_THAT(game->log.texts, IsEmpty());
    game = nullptr;
    if (heapAfterAWeek == 0 && save.events.liveOpsHistory.size() == 7) {
      heapAfterAWeek = BytesOnTheHeap();
    }
    game = std::make_unique<TestEvents>(settings, save);
    game->Start();
    sinceStart = {};
  }
  game->LookAtWindows();

  const auto& history = game->Events().liveOpsHistory;
  EXPECT_GE(history.size(), 89u);
  int joined = 0;
  for (const auto& [uid, event] : history) joined += event->hasParticipated;
  EXPECT_GE(joined, 88);
  // A date pays at most 3 gems, and one that is not yet in the history may be running: 89 past
  // dates allow 50 + 3 * 90 = 320.
  EXPECT_LE(game->purse.Gems().Current(), 50 + 3 * static_cast<int>(history.size() + 1));

  for (LiveOpsModel* event : game->Manager().RunningLiveOps()) event->CloseDown();
  game->Pass(TimeSpan::FromSeconds(1));
  EXPECT_FALSE(game->purse.Coins().OnEarn.HasListeners());
  save = game->Close();
  game = nullptr;
  // Both figures are taken with a save but without a game. The allowance of 2000 bytes for each of
  // 90 days leaves room for the growing history, but not for whole events left behind.
  EXPECT_LT(BytesOnTheHeap(), heapAfterAWeek + 90 * 2000);
}

// The first date lasts from hour 1 to hour 23 and falls wholly within one jump of the clock, so it
// must not appear. At hour 26 the second date, begun at hour 25, is in its preview.
TEST(LiveOps, AreNotMetByWhoWasAwayAllTheTime) {
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow + TimeSpan::FromHours(1)));
  TestEvents game(settings);
  game.Start();
  game.Pass(TimeSpan::FromHours(24));  // minimised
  game.Pass(TimeSpan::FromSeconds(2));
  EXPECT_EQ(game.Only(), nullptr);
  game.Pass(TimeSpan::FromHours(2));
  game.Pass(TimeSpan::FromSeconds(2));
  EXPECT_EQ(game.Status(), Status::Preview);  // the next one
}

// A game that is never closed runs out of dates.
TEST(LiveOps, AreReckonedAnewWhenACalendarChanges) {
  // Five dates cover five days, so after nine days nothing is left to play until the update brings
  // new ones.
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow));
  TestEvents game(settings);
  game.Start();
  const auto passDay = [&] {
    // Two sittings of 12 hours meet a date once in play, between its hours 2 and 22, and once when
    // it is over. A single jump of 24 hours could miss it.
    for (int sitting = 0; sitting < 2; ++sitting) {
      game.Pass(TimeSpan::FromHours(12));
      game.Pass(TimeSpan::FromSeconds(2));
      game.LookAtWindows();
    }
  };
  for (int day = 0; day < 9; ++day) passDay();
  const size_t played = game.Events().liveOpsHistory.size();
  EXPECT_EQ(game.Only(), nullptr);
  game.map.Get<LiveOpsSettingsProvider>().OnScheduleInstancesUpdate.Raise();
  EXPECT_NE(game.Only(), nullptr);
  passDay();
  passDay();
  EXPECT_GT(game.Events().liveOpsHistory.size(), played + 1);
}

// Four of the five events are broken, each in its own way: an empty ladder, no balance, a uid
// already taken and null interaction settings. Only 1400 may run, also after a restart from the
// save.
TEST(LiveOps, ABrokenOneStopsNoOther) {
  TestEventSettings settings;
  settings.AddEvent(1400, Always(1400));
  settings.AddEvent(1500, Always(1500), {.ladder = "[]"});
  settings.AddEvent(1600, Always(1600));
  settings.AddEvent(1700, Always(1700));
  settings.AddEvent(1800, Always(1800), {.interaction = "null"});
  settings.families.balances.Remove(1600);
  settings.families.schedules[1700] = settings.families.schedules.At(1400);  // shares its uid

  EventsSave save;
  for (int start = 0; start < 2; ++start) {
    TestEvents game(settings, save);
    game.Start();
    ASSERT_EQ(game.Manager().RunningLiveOps().size(), 1u);
    EXPECT_EQ(game.Only()->TemplateId(), 1400);
    EXPECT_THAT(game.log.texts, testing::Contains(testing::HasSubstr("starting live event 1500")));
    EXPECT_THAT(game.log.texts,
                testing::Contains(testing::HasSubstr("its interaction settings are invalid")));
    EXPECT_TRUE(game.Events().activeLiveOps.Contains(1500));  // for a better start
    save = game.Close();
  }
  EXPECT_EQ(save.events.liveOpsHistory.size(), 0u);
}

// The calendar began three hours ago, so the preview is past and the event has 19 of its 20 hours
// left. Once joined, it must outlast the removal of its calendar, balance and template.
TEST(LiveOps, GoOnWithTheirOwnSettingsWhenTheCalendarForgetsThem) {
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow - TimeSpan::FromHours(3)));
  EventsSave save;
  {
    TestEvents game(settings);
    game.Start();
    game.LookAtWindows();
    game.EarnCoins(5);
    save = game.Close();
  }
  settings.families = {};
  TestEvents game(settings, save);
  game.Start();
  ASSERT_EQ(game.Status(), Status::InProgress);
  // Five points from the save and five new ones make ten, which pass the first step and pay one
  // gem. Lost points would leave 50.
  game.EarnCoins(5);
  EXPECT_EQ(game.purse.Gems().Current(), 51);
  game.Pass(TimeSpan::FromHours(20));
  game.Pass(TimeSpan::FromSeconds(2));
  game.LookAtWindows();
  EXPECT_EQ(game.Events().liveOpsHistory.size(), 1u);
}

TEST(LiveOps, EndOnTheirDateAlsoWhenTheirTemplateIsNoLongerForHim) {
  // The second text closes the interaction object itself and adds a key after it, so the version
  // limit lands in the template around it.
  const TestEventWays later[] = {
      {.general = R"("featureUnlockSettings": {"unlockType": "CompletedQuests", "value": 50})"},
      {.interaction = R"({"type": "MergeEvent"}, "minimumVersion": "99.0.0")"}};
  for (const TestEventWays& ways : later) {
    TestEventSettings settings;
    settings.AddEvent(1400, Daily(kNow - TimeSpan::FromHours(3)));
    TestEvents before(settings);
    before.Start();
    before.LookAtWindows();
    // The same id replaces the template while the first game is still open. The event has been
    // joined by then, so the new limit must not remove it.
    settings.AddEvent(1400, Daily(kNow - TimeSpan::FromHours(3)), ways);
    TestEvents game(settings, before.Close());
    game.Start();
    ASSERT_EQ(game.Status(), Status::InProgress);
    game.Pass(TimeSpan::FromHours(20));
    game.Pass(TimeSpan::FromSeconds(2));
    EXPECT_EQ(game.Status(), Status::Ended);
  }
}

TEST(LiveOps, EndAlsoWhenNewCalendarsComeBeforeAnybodyHasLookedAtTheDates) {
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow - TimeSpan::FromHours(3)));
  TestEvents game(settings);
  game.Start();
  game.LookAtWindows();
  ASSERT_EQ(game.Status(), Status::InProgress);
  // Advance moves the clock without the ticks that Pass gives, so the date is an hour over and
  // still unnoticed when the calendars are reckoned anew.
  game.purse.clock.Advance(TimeSpan::FromHours(20));  // minimised
  game.map.Get<LiveOpsSettingsProvider>().OnScheduleInstancesUpdate.Raise();
  game.Pass(TimeSpan::FromSeconds(2));
  EXPECT_EQ(game.Status(), Status::Ended);
}

TEST(LiveOps, EndByForceWithoutAWindowAndLeaveNothingBehind) {
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow - TimeSpan::FromHours(3)));
  TestEvents game(settings);
  game.Start();
  game.LookAtWindows();
  const int uid = game.Only()->Uid();
  settings.forceEnd.Set({{uid}});
  EXPECT_EQ(game.Manager().RunningLiveOps().size(), 0u);
  EXPECT_TRUE(game.Events().liveOpsHistory.Contains(uid));
  EXPECT_FALSE(game.purse.Coins().OnEarn.HasListeners());
  game.Manager().ForceDateReached(uid, LiveOpsSchedulingDateType::Start);
  EXPECT_EQ(game.Manager().RunningLiveOps().size(), 0u);  // never again
  EXPECT_EQ(game.Manager().GetLiveOpsInstanceStatus(uid), Status::Invalid);
}

TEST(LiveOps, ComeWithTheirQuest) {
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow - TimeSpan::FromHours(3)),
                    {.general = R"("autoParticipate": true,
          "featureUnlockSettings": {"unlockType": "CompletedQuests", "value": 12})"});
  TestEvents game(settings);
  game.Start();
  EXPECT_EQ(game.Only(), nullptr);
  EXPECT_THAT(game.Manager().LiveOpsTemplateIds(), testing::ElementsAre(1400));
  // Until now the template is known but has no event. The quests bring the event and join it
  // within this call, without a tick or a window.
  game.purse.quests.CompleteUpTo(12);
  EXPECT_EQ(game.Status(), Status::InProgress);  // joined without being asked
}

TEST(LiveOps, AnOrderThatCrossesTwoStepsPaysBothOnce) {
  TestEventSettings settings;
  settings.AddEvent(1400, Always(1400),
                    {.participation = R"("type": "EventPointsSource", "pointsMultiplier": 1,
                       "pointsSettings": [{"subType": "OrdersCompletion",
                                           "pointSettings": [{"points": 25}]}])",
                     .participationType = "EventPointsSource"});
  TestEvents game(settings);
  game.Start();
  game.LookAtWindows();
  // The 25 points pass both steps at once and pay 1 + 2 gems. The second and third orders come
  // after the end and must change nothing.
  for (int i = 0; i < 3; ++i) {
    game.map.Get<ExtraPointCallbackProvider>().ProcessOrderCompletion(PricedOrder(40));
    EXPECT_EQ(game.purse.Gems().Current(), 53);
    EXPECT_EQ(game.Status(), Status::Ended);  // the last step is reached
  }
  const auto& data =
      *game.Only()->Data().participationData.As<LiveOpsEventPointsParticipationData>();
  EXPECT_EQ(data.orderCompletionEventPoints, 25);
  EXPECT_EQ(game.purse.analytics.Count("liveops_ended"), 1);
}

TEST(LiveOps, PayEveryStepOnceWhateverIsKilled) {
  TestEventSettings settings;
  std::string ladder;
  // Step n asks for 10 * n points and pays one gem, so the gems follow from the points at any
  // time: 37 points make 50 + 37 / 10 = 53.
  for (int step = 1; step <= 2000; ++step) {
    ladder += fmt::format(R"({}{{"rewardId": {}, "pointsGoal": {}, "rewards": [
        {{"currencyReward": {{"currencyType": "Hard", "currencyAmount": 1}}}}]}})",
                          step > 1 ? "," : "", step, 10 * step);
  }
  settings.AddEvent(1400, Always(1400), {.ladder = "[" + ladder + "]"});
  RandomProvider random(3);
  EventsSave onDisk;
  // A round starts from the last save written, not from where the game before it stopped. What was
  // earned after that save is lost, points and gems together, and the sum must still hold.
  for (int kill = 0; kill < 200; ++kill) {
    TestEvents game(settings, onDisk);
    game.Start();
    game.LookAtWindows();
    for (int touches = random.Range(0, 4); touches >= 0; --touches) {
      game.EarnCoins(random.Range(1, 25));
      ASSERT_EQ(game.purse.Gems().Current(), 50 + game.Only()->CurrentPoints() / 10);
      if (random.Value() < 0.4f) onDisk = game.Close();
    }
  }
  EXPECT_GT(onDisk.events.activeLiveOps.At(1400)->pointsWalletData.current, 1000);
}

TEST(LiveOps, BringOffersToTheShopWhileTheyRun) {
  TestEventSettings settings;
  settings.AddEvent(1400, Always(1400), {.offers = R"({"entries": [
      {"offerType": "Bundle", "offerIds": [3, 4]}, {"offerType": "Poem", "offerIds": [5]}]})"});
  TestEvents game(settings);
  game.Start();
  EXPECT_EQ(game.shop.offers, std::set<int>());
  game.LookAtWindows();
  EXPECT_EQ(game.shop.offers, (std::set{3, 4}));
  EXPECT_THAT(game.log.texts,
              testing::ElementsAre("Offerable model not found for offer type: Poem"));
  game.EarnCoins(20);
  EXPECT_EQ(game.shop.offers, std::set<int>());
}

TEST(LiveOps, LeaveNoOfferBehindThatEndedWhileTheGameWasClosed) {
  TestEventSettings settings;
  settings.AddEvent(1400, Daily(kNow - TimeSpan::FromHours(3)), {.offers = R"({"entries": [
      {"offerType": "Bundle", "offerIds": [3, 4]}]})"});
  TestEvents evening(settings);
  evening.Start();
  evening.LookAtWindows();
  ASSERT_EQ(evening.shop.offers, (std::set{3, 4}));

  // The event ends in hour 19 of the 20 that the game is closed. Only offers 3 and 4 are its own,
  // so 2 must stay.
  TestEvents morning(settings, evening.Close(TimeSpan::FromHours(20)));
  morning.shop.offers = {2, 3, 4};  // the shop has a save of its own
  morning.Start();
  morning.LookAtWindows();
  EXPECT_EQ(morning.shop.offers, std::set{2});
}

TEST(LiveOps, ADamagedRecordIsLostAlone) {
  TestEventSettings settings;
  settings.AddEvent(1400, Always(1400));
  settings.AddEvent(1500, Always(1500));
  EventsSave save;
  {
    TestEvents game(settings);
    game.Start();
    game.LookAtWindows();
    game.EarnCoins(5);
    save = game.Close();
  }
  std::string json = ToJson(save.events);
  const std::string_view type = "LiveOpsSimpleRewardTrackProgressionData";
  // If the name were not in the text, find would give npos and replace would throw, so the test
  // cannot pass on undamaged data.
  json.replace(json.find(type), type.size(), "Gone");  // of the first
  save.events = FromJson<LiveOpsManagerData>(json);
  EXPECT_EQ(save.events.activeLiveOps.size(), 1u);

  TestEvents game(settings, save);
  game.Start();
  EXPECT_EQ(game.Manager().GetLiveOpsCurrentPoints(1400), 0);  // begins anew
  EXPECT_EQ(game.Manager().GetLiveOpsCurrentPoints(1500), 5);
}

TEST(LiveOps, TenAreRestoredQuickly) {
  TestEventSettings settings;
  for (int id = 1400; id < 2400; id += 100) settings.AddEvent(id, Always(id));
  EventsSave save;
  {
    TestEvents game(settings);
    game.Start();
    game.LookAtWindows();
    save = game.Close();
  }
  TestEvents game(settings, save);
  // Only Start is timed, not the making of the game. The limit is 0.03 seconds an event, 0.3 for
  // the ten.
  const std::clock_t begin = std::clock();  // the processor's time: others may be using it, too
  game.Start();
  const double taken = static_cast<double>(std::clock() - begin) / CLOCKS_PER_SEC;
  EXPECT_EQ(game.Manager().RunningLiveOps().size(), 10u);
  EXPECT_LT(taken, 0.03 * 10);
}
