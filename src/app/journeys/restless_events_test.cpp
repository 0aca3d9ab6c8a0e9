/*
 * Drives several events at once with seeded random taps, coins, event items, jumps of the clock,
 * settings signals and restarts. Act() does one of these; ComeToRest() then collects, refuses and
 * closes until the town is free. After every fifty acts the test checks that the settings and a
 * prompt still open promptly. Nothing is asked about balances here: the point is that the game
 * neither gets stuck nor reports errors.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <iterator>

#include "app/testing/buying_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "economy/wallets/wallets.h"
#include "events/almanac/almanac_model.h"
#include "events/dash/dash_event_model.h"
#include "events/findings/findings_event_model.h"
#include "features/prompts/incentive_model.h"
#include "toolkit/random.h"

namespace {

// Somebody restless among all events at once, while they begin, end and get new settings.
struct RestlessEvents : testing::Test {
  int Below(int limit) { return chance.Range(0, limit); }
  // Draws one of the names that are shown now and taps where it stands. The answer tells
  // ComeToRest() whether it has to fall back on Escape.
  bool TapOneOf(std::initializer_list<const char*> names) {
    std::vector<std::string> shown;
    std::ranges::copy_if(names, std::back_inserter(shown),
                         [this](const char* name) { return journey.IsShown(name); });
    if (shown.empty()) return false;
    journey.Tap(journey.Find(shown[Below(static_cast<int>(shown.size()))]).WorldCenter());
    return true;
  }

  void Act() {
    // Read as percent: 62 for a known button, 6 each for a blind tap and Escape, 10 for coins, 6
    // for event items, 4 for the clock, 5 for settings and the last one for a restart.
    const int choice = Below(100);
    if (choice < 62) {
      TapOneOf({"almanacBadge",
                "cloverBadge",
                "lostBadge",
                "almanacStripBadge",
                "participateButton",
                "acceptButton",
                "collectButton",
                "selectedPack/purchaseButton",
                "variantPurchaseButton",
                "goldenTicketActivateButton",
                "confirmationButton",
                "TestStoreView/buy",
                "pointsOverlay",
                "DashEventUniqueOrderView/completeButton",
                "LiveOpsUIView/genericButton",
                "MultipleEarnedItemView/overlay",
                "EarnedItemView/tapCatcher",
                "DailyRewardsUIView/today",
                "openBoard",
                "closeButton"});
    } else if (choice < 68) {
      const Vec2 place = {static_cast<float>(Below(1080)), static_cast<float>(300 + Below(1500))};
      // Blind taps are kept to open screens; in the bare town this choice does nothing but let
      // frames pass.
      if (!hud.OpenScreens().empty()) journey.Tap(place);
    } else if (choice < 74) {
      if (!hud.OpenScreens().empty()) hud.Escape();
    } else if (choice < 84) {
      game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Earn(1 + Below(3000),
                                                                      CurrencyEarnSource::Orders);
    } else if (choice < 90) {
      game.Get<DashEventModel>().CollectEventItem(1 + Below(4));
    } else if (choice < 94) {
      // Up to 59 hours pass at once in the running game, so an event can end while its own window
      // is open.
      game.clock.Advance(TimeSpan::FromHours(Below(60)));
    } else if (choice < 99) {
      BringNewSettings();
    } else {
      // The restart comes without ComeToRest(), so the game can be closed in the middle of a
      // purchase or a reward.
      game.Close();
      game.Start();
      ++starts;
    }
    journey.Frames(1 + Below(25));
  }
  void BringNewSettings() {
    // The three models share a base class, so one can be drawn and told that its settings have
    // changed. Only the signal is raised; the settings themselves are not touched here.
    BaseEventModel* events[] = {&game.Get<ZidezadePassEventModel>(), &game.Get<DashEventModel>(),
                                &game.Get<FindingsEventModel>()};
    events[Below(std::size(events))]->OnSettingsChanged.Raise();
  }

  bool ComeToRest() {
    for (int calm = 0, i = 0; i < 160; ++i) {
      journey.Wait(2);  // a button that has just changed is pale for so long
      // The overlays are asked for by name besides the open screens, as an empty list of screens
      // alone does not count as rest.
      const bool isCalm = hud.OpenScreens().empty() && !journey.IsShown("pointsOverlay") &&
                          !journey.IsShown("MultipleEarnedItemView") &&
                          !journey.IsShown("EarnedItemView");
      calm = isCalm ? calm + 1 : 0;
      // Four calm looks in a row, two seconds apart, are needed, because the next greeting or
      // reward may come late.
      if (calm > 3) return true;
      if (calm > 0) continue;
      // The store is cancelled here and not paid, so clearing up starts no new purchase there.
      if (!TapOneOf({"DashEventRewardTrackUIView/closeButton",  // others may lie behind these two
                     "ZidezadePassEventRewardTrackUIView/closeButton",
                     "MultipleEarnedItemView/overlay", "EarnedItemView/tapCatcher", "pointsOverlay",
                     "confirmationButton", "TestStoreView/cancel", "rejectButton", "negativeButton",
                     "DailyRewardsUIView/today", "LiveOpsUIView/acceptButton",
                     "LiveOpsUIView/genericButton", "LiveOpsUIView/claimButton",
                     "LiveOpsUIView/completeButton", "LiveOpsClashNewRoundUIView/rayCastButton",
                     "PackOpeningUIView/overlayButton", "closeButton"})) {
        hud.Escape();
      }
    }
    return false;
  }

  TestGame game;
  Journey& journey = game.journey;
  HudMoves hud{game};
  RandomProvider chance{7};
  int starts = 0;
};

}  // namespace

TEST_F(RestlessEvents, LeaveAGameThatAnswersWithinASecond) {
  TownMoves(game).StartAfter(12);
  game.wantsGreetings = true;
  for (int done = 0; done < Rounds(300, 10'000);) {
    SCOPED_TRACE(done);
    // Act() moves done on by fifty for each round of the outer loop, and SCOPED_TRACE names the
    // stretch in which something failed.
    for (int i = 0; i < 50; ++i, ++done) ASSERT_NO_FATAL_FAILURE(Act());
    if (!ComeToRest()) {
      // The picture is taken before FAIL() leaves the test, while the window that would not close
      // is still there.
      game.Shot("restless-events");
      FAIL() << hud.OpenScreens();
    }
    journey.Press("SettingsButtonUIView/button");
    journey.Wait(0.5);
    ASSERT_THAT(hud.OpenScreens(), testing::StartsWith("settings"));  // an event may greet him
    ASSERT_TRUE(ComeToRest()) << hud.OpenScreens();
    game.Get<ReviewIncentiveModel>().ForceShow();
    // Any screen will do, and it need not be the prompt itself.
    ASSERT_TRUE(game.WaitUntil([&] { return !hud.OpenScreens().empty(); }, 1));
    ASSERT_TRUE(ComeToRest()) << hud.OpenScreens();
  }
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
