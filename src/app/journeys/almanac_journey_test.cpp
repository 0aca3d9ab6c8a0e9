/*
 * Follows the almanac month by month: joining it from its badge, earning points, claiming pages,
 * the end of the month and the settling of what was left. Points come from coins earned by orders,
 * and claimed or settled pages land in the reward box. PagesPaid works out from the saved months
 * how many pages the box should have received, so that a test can hold the two against each other
 * after kills and jumps of the clock. Changed balances and lesson catalogues are written as assets
 * before the game is started.
 */
#include <gmock/gmock.h>

#include <random>
#include <regex>
#include <set>

#include "app/testing/debug_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/lesson_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/pupil.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "base/files.h"
#include "base/testing/rounds.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/wallets.h"
#include "events/almanac/almanac_model.h"
#include "items/families/family_info.h"
#include "items/storage/storage_interaction_handler.h"
#include "options/game_settings_model.h"
#include "story/lesson_player.h"
#include "tutorial/sub_step_settings.h"

namespace {

constexpr char kBalance[] = "Settings/Remote/zidezade-pass-event-balance-catalog-settings.json";

// The shipped Almanac, open to everybody.
class AlmanacGame : public TestGame {
 public:
  AlmanacGame() {
    std::string balance = ReadFile("build/assets/" + std::string(kBalance)).value();
    const std::string condition = R"("value":10)";
    // The search begins at the start each time and still ends, since every replacement removes one
    // match and the new text contains none.
    for (size_t at; (at = balance.find(condition)) != std::string::npos;) {
      balance.replace(at, condition.size(), R"("value":0)");
    }
    WriteAsset(kBalance, balance);
  }

  ZidezadePassEventModel& Almanac() { return Get<ZidezadePassEventModel>(); }
  int RewardBox() { return Get<IRewardManagerModel>().GetRewardInventoryCount(0); }
  // Works out how many pages should have reached the reward box, over all joined months. A settled
  // month has paid every page it reached, a month still pending only those claimed. With three
  // reached in a settled month and two claimed of five in the running one, the result is 3 + 2 =
  // 5.
  int PagesPaid() {
    int paid = 0;
    // The pages are remembered whenever there is a balance, and the last ones seen are applied to
    // every month in the history.
    if (Almanac().GetBalance()) pages_ = Almanac().GetBalance()->rewards;
    for (auto& [id, month] : Get<EventHistoryData>().zidezadePassEvents) {
      if (!month.hasParticipated) continue;
      // A copy, because the pending data filled in below must not get into the saved month, where
      // it would make a settled month look unsettled.
      TrackEventData track = month;
      const bool isSettled = !track.pendingEventRewardsData;
      // A settled month no longer has its pages, so they are put back into the copy before
      // IsReached is asked.
      if (isSettled) track.pendingEventRewardsData = PendingEventRewardsData::Of(pages_);
      for (const EventRewardSettings& page : pages_) {
        paid += isSettled ? track.IsReached(page)
                          : track.IsClaimed(EventRewardClaimType::CommonReward, page.id);
      }
    }
    return paid;
  }
  void StartAndOpenIt() {
    Start();
    journey.Wait(3);
    journey.Press("almanacBadge");
    journey.Wait(1);
    journey.Press("participateButton");
    // Joining leads on into the book, which needs these seconds to arrive before a test can press
    // anything in it.
    journey.Wait(6);
  }
  void EarnByOrders(int coins) {
    // The source matters: coins earned by orders are what the almanac counts as points, one for
    // one.
    Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Earn(coins, CurrencyEarnSource::Orders);
  }

 private:
  std::vector<EventRewardSettings> pages_;  // between two months there is no balance
};

}  // namespace

TEST(Almanac, ShowsNoTimeBelowZeroWhenItEndsInTheBackground) {
  AlmanacGame game;
  game.StartAndOpenIt();
  game.clock.Advance(TimeSpan::FromDays(30));
  for (int frame = 0; frame < 90; ++frame) {
    // One frame at a time, so that a negative time is caught even if it is shown for a single
    // frame around the end.
    game.journey.Frames(1);
    for (const char* time : {"almanacBadge/timeText", "timer/timerText"}) {
      if (!game.journey.IsShown(time)) continue;
      ASSERT_THAT(game.journey.Label(time), testing::Not(testing::HasSubstr("-")));
    }
  }
}

TEST(Almanac, LeadsByFingerFromItsBadgeToTheFirstPage) {
  AlmanacGame game;
  game.Start();
  game.journey.Wait(3);
  game.Shot("almanac-badge");
  ASSERT_EQ(game.Almanac().CurrentEventStatus(), EventStatus::Pending);

  game.journey.Press("almanacBadge");
  game.journey.Wait(1);
  game.Shot("almanac-start");
  game.journey.Press("participateButton");
  game.Film("almanac-track", 8, 30);
  game.journey.Wait(3);
  game.Shot("almanac-open");
  game.journey.Press("closeButton");
  game.journey.Wait(1);

  // Fifty is too little for the first page. The next 1100 make 1150, which reaches page 1 and no
  // further: after one collect nothing is left to claim.
  game.EarnByOrders(50);
  EXPECT_EQ(game.Almanac().PointsEarned(), 50);
  game.EarnByOrders(1100);
  game.journey.Wait(1);
  game.journey.Press("almanacBadge");
  game.Film("almanac-points", 12, 20);
  HudMoves(game).Escape();  // the points lie over the book
  EXPECT_EQ(HudMoves(game).OpenScreens(), "zidezade-pass-event-reward-track-fullscreen");
  game.journey.Press("pointsOverlay");
  game.journey.Wait(0.5);
  game.Shot("almanac-step0");
  EXPECT_FALSE(game.journey.IsShown("collectButton")) << "the medals still fly to the page";
  game.journey.Wait(1.5);
  game.journey.Press("pointsOverlay");
  game.journey.Wait(2);
  game.Shot("almanac-step1");
  game.journey.Wait(1);
  ASSERT_TRUE(game.Almanac().HasClaimableRewards());
  game.journey.Press("collectButton");
  game.Film("almanac-take", 8, 10);
  EXPECT_FALSE(game.Almanac().HasClaimableRewards());

  game.SaveNow();
  game.Kill();
  game.Start();
  // Both the claim and the points are read after a kill, so they must have come from the save.
  EXPECT_TRUE(game.Almanac().TrackData()->IsClaimed(EventRewardClaimType::CommonReward, 1));
  EXPECT_EQ(game.Almanac().PointsEarned(), 1150);
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(Almanac, SaysThatItIsFullWhenMedalsStillCome) {
  AlmanacGame game;
  game.StartAndOpenIt();
  game.journey.Press("closeButton");
  const auto earn = [&](int medals) {
    game.EarnByOrders(medals);
    game.journey.Wait(1);
    game.journey.Press("almanacBadge");
    game.journey.Wait(2);
  };
  // Far more than the whole book asks for. These medals are the ones that fill it, so the text
  // about a full book must not appear yet.
  earn(1'000'000);
  EXPECT_FALSE(game.journey.IsShown("orderPointsDescription")) << "they have filled it";
  // How many overlays follow depends on what the medals have reached, so they are tapped away
  // until none is left.
  while (game.journey.IsShown("pointsOverlay")) {
    game.journey.Press("pointsOverlay");
    game.journey.Wait(1.5);
  }
  game.journey.Press("closeButton");
  // These come after the book was full, and only now is the text due.
  earn(100);
  game.Shot("almanac-full");
  EXPECT_EQ(game.journey.Label("orderPointsDescription"),
            "The book is full.\nThese are just for show.");
}

TEST(Almanac, EndsWhileItIsOpenAndPaysWhatWasLeftOnce) {
  AlmanacGame game;
  game.StartAndOpenIt();
  // Two pages are reached and left unclaimed, so the end of the month has exactly two to pay.
  game.EarnByOrders(2700);  // two pages
  const int month = game.Almanac().EventId();
  const int before = game.RewardBox();

  game.clock.Advance(TimeSpan::FromDays(31));
  game.journey.Wait(2);
  game.Shot("almanac-ended");
  EXPECT_EQ(game.Almanac().CurrentEventStatus(), EventStatus::Finished);
  EXPECT_EQ(game.journey.Label("confirmationText"), "Take them");
  game.journey.Press("confirmationButton");
  game.journey.Wait(2);
  EXPECT_EQ(game.RewardBox(), before + 2);
  game.Close();
  game.Start();
  game.journey.Wait(2);
  // The same count after a restart shows that the payment was saved together with the fact that it
  // was made.
  EXPECT_EQ(game.RewardBox(), before + 2);
  EXPECT_NE(game.Almanac().EventId(), month);
  EXPECT_EQ(game.Almanac().PastEvent(), nullptr);
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(Almanac, GivesDevelopersWhatNobodyHasReached) {
  AlmanacGame game;
  game.StartAndOpenIt();
  DebugMoves panel(game);
  panel.Set("ZidezadePassEventRewardId", 3);
  for (int i = 0; i < 2; ++i) {  // the second time there is nothing left
    panel.Press("ClaimEventRewardInZidezadePassEvent");
    panel.Press("ClaimEventPremiumRewardInZidezadePassEvent");
    // The first round fills the box to three and the second must leave it there, since both kinds
    // of reward for this page are already claimed.
    EXPECT_EQ(game.RewardBox(), 3);
  }
  game.clock.Advance(TimeSpan::FromDays(31));
  game.journey.Wait(2);
  game.Shot("almanac-nothing-left");
  // With nothing left to pay, the button says this and not the "Take them" of a month that still
  // owes pages.
  EXPECT_EQ(game.journey.Label("confirmationText"), "Close it");
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(Almanac, CountsFromTheFirstDayOfAMonthThatADeveloperHasJoinedBefore) {
  AlmanacGame game;
  // Advancing by the difference puts the clock at exactly 06:00 UTC on 1 July, when the new month
  // is only announced.
  game.clock.Advance(DateTime(2025, 7, 1, 6, 0, 0, DateTimeKind::Utc) - game.clock.UtcNow());
  game.Start();
  ASSERT_TRUE(game.Almanac().IsEventInPreview());
  // Joined during the preview, by the model directly. Thirteen hours later, at 19:00, the month
  // has begun, and its tasks must count although no start happened then.
  game.Almanac().Start();
  game.journey.Wait(2);
  game.clock.Advance(TimeSpan::FromHours(13));
  game.journey.Wait(2);
  EXPECT_TRUE(game.Almanac().MissionsModel().IsTrackingActive());
  EXPECT_FALSE(game.journey.IsShown("almanacBadge/preview"));
}

TEST(Almanac, ShowsAllTasksThatAreDone) {
  AlmanacGame game;
  const std::regex count(R"(("maxGeneratedPerDay"|"maxVisibleMissions"):\d)");
  // Read from the game's own folder, where the constructor has already written the opened balance.
  // The shipped file would bring the unlock condition back.
  const std::string balance = game.folder.Read("assets/" + std::string(kBalance));
  // Only the digit changes and the name is kept by $1: a limit of 3 becomes 8 for the tasks made
  // in a day as well as for those shown.
  game.WriteAsset(kBalance, std::regex_replace(balance, count, "$1:8"));
  game.StartAndOpenIt();
  game.journey.Press("closeButton");
  auto& month = game.Get<EventHistoryData>().zidezadePassEvents.At(game.Almanac().EventId());
  for (auto& task : *month.totalDailyMissions) task.Advance(task.requirement);
  game.Almanac().ActiveEventBadgeButtonInteract();
  game.journey.Wait(1);
  game.Shot("almanac-tasks-done");
  Object& cards = game.journey.Find("missionCards");
  EXPECT_EQ(cards.Children().size(), 8u);
  // Eight cards make a wide row. Its left edge must not lie off the screen, where the first card
  // would be cut.
  EXPECT_GE(cards.WorldRect().Left(), 0);
}

TEST(Almanac, SaysHowFarATaskHasReallyCome) {
  AlmanacGame game;
  game.StartAndOpenIt();
  auto& month = game.Get<EventHistoryData>().zidezadePassEvents.At(game.Almanac().EventId());
  // Written into the saved month directly, so the event below has to be raised by hand for the
  // view to hear of it. With 10 asked for, the text must read 13/10 and not stop at 10/10.
  month.monthlyMission.progress = month.monthlyMission.requirement + 3;
  game.Almanac().MissionsModel().OnMissionsUpdated.Raise();
  EXPECT_EQ(game.journey.Label("monthlyMissionView/progressText"),
            fmt::format("{}/{}", month.monthlyMission.progress, month.monthlyMission.requirement));
  game.Shot("almanac-more-than-asked");
}

// Whenever he is away: each month that he joined is settled once, and the others say nothing.
TEST(Almanac, ComesAndGoesForTenYears) {
  AlmanacGame game;
  game.Start();
  std::set<int> joined;
  for (int visit = 0; visit < 12; ++visit) {
    auto& almanac = game.Almanac();
    EXPECT_EQ(almanac.PastEvent(), nullptr);
    // He joins only on even visits, so months that he saw and left alone lie between the joined
    // ones.
    if (almanac.CurrentEventStatus() == EventStatus::Pending && visit % 2 == 0) {
      almanac.Start();
      // The insert fails for a month that is already in the set, which would mean that a joined
      // month was offered again.
      EXPECT_TRUE(joined.insert(almanac.EventId()).second);
    }
    game.SaveNow();
    game.Kill();
    // Each absence is 43 days longer than the last: 20, 63, 106 and up to 493, or 3078 days in
    // all. They end at different points of a month and skip several at once.
    game.clock.Advance(TimeSpan::FromDays(20 + 43 * visit));
    game.wantsGreetings = true;
    game.Start();
    if (game.Almanac().PastEvent()) game.Almanac().GrantRewardsAndClearPendingEvent();
  }
  EXPECT_GE(joined.size(), 4u);
}

TEST(Almanac, ItsBadgeCountsATaskThatAsksForNothing) {
  AlmanacGame game;
  const std::string balance = game.folder.Read("assets/" + std::string(kBalance));
  game.WriteAsset(kBalance,
                  std::regex_replace(balance, std::regex(R"("mergeAmountNeeded":\d+,?)"), ""));
  game.StartAndOpenIt();
  game.journey.Press("closeButton");
  game.journey.Wait(1);
  EXPECT_TRUE(game.journey.IsShown("almanacBadge/notification"));
}

TEST(Almanac, AsksOnlyForWhatHeCanMakeAndCountsOnlyWhatIsNew) {
  TestGame game;
  TownMoves(game).StartAfter(10);
  OrderMoves board(game);
  constexpr int kToolbox = 100002;
  board.Put({0, 0}, kToolbox);
  auto& almanac = game.Get<ZidezadePassEventModel>();
  almanac.Start();
  const auto& tasks = almanac.GetEventData()->totalDailyMissions;
  const auto& families = game.Get<IBoardItemFamilyInfoManager>();
  for (int day = 0; day < 30; ++day) {
    // Renews the day's tasks without moving the clock, so that thirty sets are drawn within the
    // same month.
    game.Get<ZidezadePassEventMissionsModel>().ResetDailyMissionsTimer();
    ASSERT_EQ(tasks->size(), 6u);
    for (const ZidezadePassMissionInstance& task : *tasks) {
      if (task.missionType != ZidezadePassMissionType::ItemMerge) continue;
      // The thousands of an item's id are its family, so 100002 belongs to family 100. Every merge
      // task must name a family whose items can be had.
      EXPECT_TRUE(families.GetFamilyInfoModel(task.spriteId / 1000)->IsItemAvailable())
          << task.spriteId;
    }
  }

  const ZidezadePassMissionInstance& task = tasks->at(2);
  ASSERT_EQ(task.missionType, ZidezadePassMissionType::ItemMerge);
  constexpr Vec2Int kCell = {4, 3};
  board.Put(kCell, task.spriteId);
  // A new item on the board counts at once.
  EXPECT_EQ(task.progress, 1);
  auto& storage = game.Get<IStorageInteractionHandler>();
  // The same item goes into storage and comes back. It is not new the second time, so the progress
  // has to stay at 1.
  ASSERT_TRUE(storage.MoveItemFromBoardToStorage(board.At(kCell)));
  ASSERT_TRUE(storage.RetrieveItemFromStorage(0));
  EXPECT_EQ(task.progress, 1);

  constexpr int kWithdrawn = 999000;
  auto& month = game.Get<EventHistoryData>().zidezadePassEvents.At(almanac.EventId());
  // The saved task is made to ask for an item of a family, 999, that the game does not know.
  month.totalDailyMissions->at(2).spriteId = kWithdrawn;
  game.Close();
  game.Start();
  // Asked for anew, because the references taken before Close belong to the game that was closed.
  const auto today = *game.Get<ZidezadePassEventModel>().GetEventData()->totalDailyMissions;
  // The task that cannot be done is dropped at the start and not replaced: six become five.
  EXPECT_EQ(today.size(), 5u);
  EXPECT_EQ(std::ranges::count(today, kWithdrawn, &ZidezadePassMissionInstance::spriteId), 0);
}

// The kinds that the shipped lesson leaves out: it presses nobody to buy.
TEST(Almanac, SettingsCanMakeALongerTour) {
  AlmanacGame game;
  // Replaces the whole lesson catalogue. The first steps stay without sub steps, and step 50
  // carries the tour that is started by hand below.
  game.WriteAsset("Settings/Remote/tutorial-catalog-settings.json",
                  R"({"steps": [{"id": 0}, {"id": 100}, {"id": 101}, {"id": 50, "subSteps": [
      {"type": "ZidezadePassOpen"},
      {"type": "ZidezadePassEnter", "enableOverlay": true, "enableHighlight": true},
      {"type": "ZidezadePassRewardTrackProgress", "dialogId": 1101, "enableHighlight": true},
      {"type": "ZidezadePassRewardTrackRewardUnlock", "dialogId": 1102, "enableHighlight": true},
      {"type": "ZidezadePassRewardTrackGoldenTicket", "dialogId": 1101, "enableHighlight": true},
      {"type": "ZidezadePassRewardTrackIAPBuy", "dialogId": 1102, "enableHighlight": true},
      {"type": "ZidezadePassRewardTrackToastNotification"},
      {"type": "ZidezadePassRewardTrackClose"}]}]})");
  game.Start();
  game.journey.Wait(3);
  LessonMoves lessons(game);
  game.Get<ILessonPlayer>().StartTutorial(50);
  const auto isShown = [&] {
    // There is no sub step between lessons, so the pointer is checked before its type.
    const auto* step = lessons.stranger.SubStep();
    return step && step->type == TutorialSubStepType::ZidezadePassRewardTrackGoldenTicket;
  };
  ASSERT_TRUE(lessons.stranger.PlayUntil(isShown, 60));
  game.journey.Wait(2);
  game.Shot("almanac-hardback-lesson");
  // The tour is over when no sub step is left. The name is streamed only if that was not reached,
  // and then there still is a sub step to name.
  ASSERT_TRUE(lessons.stranger.PlayUntil([&] { return !lessons.stranger.SubStep(); }, 60))
      << NameOf(lessons.stranger.SubStep()->type);
  EXPECT_TRUE(game.Almanac().HasParticipated());
  EXPECT_FALSE(game.journey.IsShown("missionsContainer"));
  EXPECT_THAT(lessons.WhatIsStillHeld(), testing::IsEmpty());
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

// The month ends, or he has been there before the lesson: it ends, and holds nothing.
TEST(Almanac, LessonEndsWithItsMonthAndGivesOnlyWhatThePageLacks) {
  Pupil he({TutorialStepId::ZidezadePassStart}, 9);
  MomentOf(TutorialStepId::ZidezadePassStart).bringAbout(he);
  auto& almanac = he.game.Get<ZidezadePassEventModel>();
  ASSERT_TRUE(he.lessons.stranger.PlayUntil([&] { return almanac.HasParticipated(); }, 120));
  // He has just joined and the lesson is still running when its month ends under it. It must
  // finish all the same and hold nothing back.
  he.game.clock.Advance(TimeSpan::FromDays(31));
  ASSERT_TRUE(he.lessons.stranger.FinishLessons(30));
  // The lesson must not hand its points to the month that follows.
  EXPECT_EQ(almanac.PointsEarned(), 0);
  EXPECT_THAT(he.lessons.WhatIsStillHeld(), testing::IsEmpty());
}

// A book without pages, and a page for whose smart reward nobody has anything.
TEST(Almanac, LessonHoldsNobodyWhereThereIsNothingToTake) {
  const std::string member = R"("rewardSettings":)";
  for (const char* pages : {"[]", R"([{"uid":1,"pointsNeeded":9,"rewards":[
                                       {"genericLiveOpsReward":{"smartReward":{"points":9}}}]}])"}) {
    TestGame game;
    game.LeaveToLearn({TutorialStepId::ZidezadePassStart});
    std::string balance = ReadFile("build/assets/" + std::string(kBalance)).value();
    for (size_t at = 0; (at = balance.find(member, at)) != balance.npos;) {
      // Steps past the member's name, so that the value up to dailyMissions is replaced and the
      // search goes on behind it. Without this step the same place would be found for ever.
      at += member.size();
      balance.replace(at, balance.find(R"(,"dailyMissions")", at) - at, pages);
    }
    game.WriteAsset(kBalance, balance);
    TownMoves town(game);
    town.StartAfter(9);
    town.EarnCoins(9000);
    EXPECT_TRUE(LessonMoves(game).stranger.PlayUntil(
        [&] {
          return game.Get<ITutorialStepStateProvider>().IsStepComplete(
              TutorialStepId::ZidezadePassStart);
        },
        120))
        << pages;
  }
}

// Every page that he has taken, and every one that a month has settled, lies in the reward box.
TEST(Almanac, LosesNothingAndPaysNothingTwiceWheneverItIsKilled) {
  AlmanacGame game;
  game.wantsGreetings = true;
  game.Start();
  const int before = game.RewardBox();
  // A fixed seed gives the same sequence in every run, so a failing round, named by the trace, can
  // be played again.
  std::mt19937 random(1);
  const int rounds = Rounds(15, 500);
  for (int round = 0; round < rounds; ++round) {
    SCOPED_TRACE(round);
    ZidezadePassEventModel& almanac = game.Almanac();
    if (almanac.CurrentEventStatus() == EventStatus::Pending) almanac.Start();
    // Settled only now and then, so that a finished month also has to survive kills and more
    // earnings while it waits.
    if (almanac.PastEvent() && random() % 2) almanac.GrantRewardsAndClearPendingEvent();
    game.EarnByOrders(static_cast<int>(random() % 2500));
    // Walks a copy of the pages, so that the claims made in the loop cannot change the list under
    // it. Pages that are not reached or already taken are tried as well.
    for (const EventRewardSettings& page : std::vector(almanac.Rewards())) {
      if (random() % 2) (void)almanac.Claim(EventRewardClaimType::CommonReward, page.id);
    }
    if (random() % 3 == 0) {
      // Up to 39 days, which is enough to leave the month and sometimes to skip into the one after
      // the next.
      game.clock.Advance(TimeSpan::FromDays(static_cast<int>(random() % 40)));
      game.journey.Wait(1.5);
    }
    // Saving and killing are drawn separately, so a kill can also throw away unsaved claims. The
    // box and the claims must then fall back together.
    if (random() % 2) game.SaveNow();
    game.journey.Frames(static_cast<int>(random() % 4));
    if (random() % 2) {
      game.Kill();
      game.Start();
    }
    // The rule that holds after every round, whatever was lost: the box has grown by exactly the
    // pages that the history says were paid.
    ASSERT_EQ(game.RewardBox() - before, game.PagesPaid());
  }
  // Makes sure that the rounds really paid something, since 0 equal to 0 would pass above.
  EXPECT_GT(game.PagesPaid(), 0);
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(Almanac, IsAnnouncedAndFilledInPortuguese) {
  AlmanacGame game;
  OrderMoves board(game);
  game.Start();
  game.Get<IGameSettingsModel>().ChangeLanguage("pt-BR");
  // The new language takes effect through a reload, which has to be over before the game is
  // closed.
  ASSERT_TRUE(game.WaitForReload());
  game.Close();
  // 20 days and 21 hours are 501 hours, which lands in the preview of the next month.
  game.clock.Advance(TimeSpan::FromHours(20 * 24 + 21));  // the morning of the 1st
  game.Start();
  game.journey.Wait(3);
  ASSERT_EQ(game.Almanac().CurrentEventStatus(), EventStatus::Preview);
  game.journey.Press("almanacBadge");
  game.journey.Wait(1);
  game.Shot("almanac-pt-1-announced");
  game.clock.Advance(TimeSpan::FromHours(13));
  game.journey.Wait(2);
  // The preview was open when the month began and must have closed by itself.
  EXPECT_FALSE(game.journey.IsShown("ZidezadePassEventPreviewUIView"));

  board.Open();
  game.journey.Wait(1);
  game.Shot("almanac-pt-2-strip");
  game.journey.Press("almanacStripBadge");
  game.journey.Wait(1);
  game.Shot("almanac-pt-3-start");
  game.journey.Press("participateButton");
  game.journey.Wait(5);
  game.Shot("almanac-pt-4-open");
  EXPECT_EQ(game.journey.Label("ZidezadePassEventRewardTrackUIView/titleText"), "O Almanaque");
  game.journey.Press("ZidezadePassEventRewardTrackUIView/closeButton");
  game.journey.Wait(1);
  EXPECT_FALSE(game.journey.IsShown("almanacStripBadge"));  // it comes only with news

  ICurrencyWalletModel& coins = game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet();
  // More than the 1150 that brought the first page in an earlier test, so there is news and the
  // badge appears on the strip.
  game.EarnByOrders(1600);
  ASSERT_TRUE(coins.Spend(600));
  game.journey.Wait(1);
  game.Shot("almanac-pt-5-news");
  game.journey.Press("almanacStripBadge");
  // The overlay goes through three stages, and each tap leads to the next.
  for (const char* step : {"tasks", "points", "page"}) {
    game.journey.Wait(1.5);
    game.Shot(std::string("almanac-pt-6-") + step);
    game.journey.Press("pointsOverlay");
  }
  game.Film("almanac-medals", 10, 6);
  game.journey.Wait(2);

  // Enough to fill the book. The end screen then has the title for a complete one, and its button
  // pays all twenty rewards into the box.
  game.EarnByOrders(120000);
  game.clock.Advance(TimeSpan::FromDays(31));
  game.journey.Wait(2);
  game.Shot("almanac-pt-7-full");
  EXPECT_EQ(game.journey.Label("ZidezadePassEventEndUIView/titleText"), "Almanaque completo");
  game.journey.Press("confirmationButton");
  game.journey.Wait(1);
  EXPECT_EQ(game.RewardBox(), 20);
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
