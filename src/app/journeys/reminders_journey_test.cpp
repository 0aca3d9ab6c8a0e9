/*
 * Checks which reminders reach the desktop and when. A recording desktop replaces the real one and
 * keeps two things apart: notices shown while the game is paused, and the plan handed over when it
 * closes. A start takes that plan back, and the next close hands over a new one. Most tests
 * therefore allow notifications, cause something worth a reminder, then either leave the game
 * paused for hours or close it, and read the titles.
 */
#include <gmock/gmock.h>

#include "ads/notification_permission_request.h"
#include "ads/reminders/local_notifications.h"
#include "app/testing/board_moves.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "base/files.h"
#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings_provider.h"
#include "config/remote_config_provider.h"
#include "economy/energy/energy.h"
#include "items/generators/source_item_model.h"
#include "options/game_settings_model.h"
#include "platform/services/desktop_notices.h"
#include "ui/view/widgets/checkbox.h"

using testing::Contains;
using testing::IsEmpty;
using testing::Not;

namespace {

// Keeps only the titles of what is shown, but the whole plan for later, times included, so that
// two plans can be compared.
struct Desktop : IDesktopNotices {
  void Show(const DesktopNotice& notice) override { shown.push_back(notice.title); }
  void TakeAway() override { shown.clear(); }
  // Replaces the earlier plan instead of adding to it.
  void KeepForLater(NoticePlan plan) override { later = std::move(plan); }
  // The exchange leaves an empty plan behind. Tests rely on this to see that the game has taken
  // its plan back.
  NoticePlan TakeBack() override { return std::exchange(later, {}); }
  std::vector<std::string> TitlesForLater() const {
    std::vector<std::string> titles;
    for (const auto& [time, notice] : later) titles.push_back(notice.title);
    return titles;
  }
  std::vector<std::string> shown;
  NoticePlan later;
};

class RemindersJourney : public testing::Test {
 protected:
  RemindersJourney() {
    // Has to be in place before Start. The real service is removed first, then the recording one
    // is added in its stead.
    game.installers.services.push_back([this](Scope& services) {
      services.Remove<IDesktopNotices>();
      services.AddExisting<IDesktopNotices>(desktop);
    });
    game.Start();
  }
  // Each test that closes the game starts it again before it ends, so there is a running one to
  // kill here.
  ~RemindersJourney() override { game.Kill(); }  // before the desktop goes

  // Goes in quarters of an hour, so that the game gets frames in between and not one great jump: 5
  // hours are 20 steps. The game is left paused, and waking it is up to the caller.
  void Leave(double hours) {
    game.journey.GetShell().SetPaused(true);
    for (double hour = 0; hour < hours; hour += 0.25) {
      game.clock.Advance(TimeSpan::FromMinutes(15));
      game.journey.Wait(61);
    }
  }

  // Must stay above the game: members are destroyed in reverse order, so the desktop outlives the
  // services that were given it.
  Desktop desktop;
  TestGame game;
};

TEST_F(RemindersJourney, CallWhenTheEnergyIsBack) {
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(50));
  Leave(1);
  EXPECT_THAT(desktop.shown, IsEmpty()) << "nobody has allowed it yet";
  game.journey.GetShell().SetPaused(false);

  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  Leave(5);
  EXPECT_THAT(desktop.shown, Contains("Wide awake"));
  // Plays the click on a notice. It has to wake the game without further help, and a few frames
  // later the notices are gone from the desktop.
  desktop.OnClicked.Raise(0);
  EXPECT_FALSE(game.journey.GetShell().IsPaused());
  game.journey.Frames(5);
  EXPECT_THAT(desktop.shown, IsEmpty());
  EXPECT_EQ(game.EventsOfAPause("open_local_notification"), 2);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(RemindersJourney, TheirWindowIsDarkUntilThePlayerAllowsThemAndSwitchingItOnDoes) {
  // The story comes first, as its scenes have to be out of the way before the settings button can
  // be pressed.
  const auto openSettings = [this] {
    StoryMoves(game).SkipActs();
    game.journey.Wait(3);
    game.journey.Press("SettingsButtonUIView/button");
    game.journey.Wait(0.6);
  };
  const auto isLit = [this] {
    return game.journey.Find("notificationButton").Get<Checkbox>()->IsSelected();
  };
  openSettings();
  EXPECT_FALSE(isLit());
  game.Shot("reminders-dark");
  // Nobody has asked for permission in this test. That a reminder appears below proves that this
  // switch has given it as well.
  game.journey.Press("notificationButton");
  EXPECT_TRUE(isLit());
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(50));
  Leave(5);
  EXPECT_THAT(desktop.shown, Contains("Wide awake"));
  game.journey.GetShell().SetPaused(false);
  game.journey.Wait(5);  // until the clouds have gone

  game.journey.Press("notificationButton");
  EXPECT_FALSE(isLit());
  // The player had just switched the reminders off, so permission given by this way has to light
  // the same switch again.
  game.Get<INotificationPermissionRequestModel>().AskForPermission();  // he has said yes after all
  EXPECT_TRUE(isLit());
}

TEST_F(RemindersJourney, AreLeftToTheDesktopWhenTheGameCloses) {
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(50));
  game.Close();
  EXPECT_THAT(desktop.TitlesForLater(), Contains("Wide awake"));
  game.Start();
  // While the game runs nothing may be left with the desktop, or a reminder could come from both.
  EXPECT_THAT(desktop.later, IsEmpty());

  Leave(5);
  EXPECT_THAT(desktop.shown, Contains("Wide awake"));
  game.Close();
  EXPECT_THAT(desktop.shown, IsEmpty()) << "nobody would hear a click";
  game.Start();
}

TEST_F(RemindersJourney, StayForWhoLeavesAgainWhileTheGameLoads) {
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(50));
  game.Close();
  // A copy, since the desktop's own plan is emptied by the next start.
  const NoticePlan plan = desktop.later;
  EXPECT_THAT(desktop.TitlesForLater(), Contains("Wide awake"));
  // Returns as soon as the plan has been taken back, which is before the game has finished
  // loading. That is the moment the test is about.
  const auto begin = [this] {
    game.journey.Start();
    return game.journey.WaitUntil([this] { return desktop.later.empty(); });
  };
  ASSERT_TRUE(begin());
  game.journey.Close();
  // The game had no time to make a plan of its own, so the old one must come back unaltered.
  EXPECT_EQ(desktop.later, plan);

  game.Start();
  // One minute is enough to tell the plans apart: the number of notices stays the same, but their
  // times have moved.
  game.clock.Advance(TimeSpan::FromMinutes(1));
  game.Close();
  EXPECT_EQ(desktop.later.size(), plan.size()) << "a new plan takes the place of the old one";
  EXPECT_NE(desktop.later, plan);

  ASSERT_TRUE(begin());
  // Here the player leaves during loading without closing, so the plan taken back has to be
  // carried out by the paused game.
  Leave(5);
  EXPECT_THAT(desktop.shown, Contains("Wide awake"));
  game.Close();
  // What has been shown is struck from the plan, and what is still to come goes back to the
  // desktop.
  EXPECT_THAT(desktop.TitlesForLater(),
              testing::AllOf(Not(IsEmpty()), Not(Contains("Wide awake"))));
  game.Start();
}

// As it is when another device's game has been found.
TEST_F(RemindersJourney, StayForWhoLeavesWhileTheGameIsBuiltAnew) {
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(50));
  game.journey.GetShell().SetPaused(true);
  game.journey.GetShell().SetPaused(false);
  game.Session().Reload();
  // Waits for the gap in which the old game session is gone, and closes right there. The plan has
  // to survive although no session is left to make one.
  ASSERT_TRUE(game.WaitUntil([this] { return !game.Session().GameSession(); }));
  game.journey.Close();
  EXPECT_THAT(desktop.TitlesForLater(), Contains("Wide awake"));
  game.Start();
}

TEST_F(RemindersJourney, ComeAtOnceForWhoWorksOnThem) {
  std::vector<std::string> said;
  // Lets through only the lines about the notice with Id 0. The list it fills is declared first
  // and so outlives the listener.
  const LogListener log([&](const LogEntry& entry) {
    if (entry.text.starts_with("Scheduling notification: Id: 0 ")) said.push_back(entry.text);
  });
  auto& manager = game.Get<LocalNotificationManager>();
  manager.instantNotifications = manager.logNotifications = true;
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(50));
  game.journey.GetShell().SetPaused(true);
  // Six seconds stand against the hours that the same reminder needs in the other tests.
  game.clock.Advance(TimeSpan::FromSeconds(6));
  game.journey.Wait(6);
  EXPECT_THAT(desktop.shown, Contains("Wide awake"));
  // Also checks the number: exactly one such line, so the notice was scheduled once.
  EXPECT_THAT(said, testing::ElementsAre(testing::HasSubstr("Title: Wide awake Body: ")));
}

TEST_F(RemindersJourney, TellOfWhatBeginsTomorrowAndOfWhatEndsTonight) {
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  game.Close();
  // Taken before the event is opened, so that the title found later must come from it.
  EXPECT_THAT(desktop.TitlesForLater(), Not(Contains("Soon")));
  constexpr int kTidy = 1400;
  // Done while the game is closed, so that the next start finds the event.
  OpenToEverybody(game, kTidy);
  BringDaily(game, kTidy, 8, 20);
  game.Start();
  game.Close();
  EXPECT_THAT(desktop.TitlesForLater(), testing::IsSupersetOf({"Soon", "Nearly over"}));
  game.Start();
}

TEST_F(RemindersJourney, DoNotTellInTheEveningThatAHalfHourOfTheMorningIsNearlyOver) {
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  game.Close();
  constexpr int kBreakfast = 1600;
  OpenToEverybody(game, kBreakfast);
  // The same daily arrangement as in the test before, where the reminder of the end is wanted.
  // Only the event differs.
  BringDaily(game, kBreakfast, 8, 20);
  game.Start();
  game.Close();
  EXPECT_THAT(desktop.TitlesForLater(), Not(Contains("Nearly over")));
  game.Start();
}

// The calendar gives the event five days, and his order is gone after one.
TEST_F(RemindersJourney, CallForAnOrderBeforeItsOwnTimeIsUp) {
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  game.Close();
  constexpr int kFavour = 1800;
  OpenToEverybody(game, kFavour);
  game.WriteAsset("Settings/Remote/live-ops-schedule-catalog-settings-1800.json",
                  R"({"entries": [{"uid": 1, "balanceId": 18001, "dateSettings":
                      {"startingDay": "2025-06-10T07:00:00Z",
                       "endingDay": "2025-06-15T07:00:00Z"}}]})");
  game.Start();  // and he joins
  game.Close();
  const DateTime tomorrow = game.clock.UtcNow() + TimeSpan::FromDays(1);
  // Drops whatever is planned more than a day ahead, such as a reminder of the event's own end. A
  // title that remains must belong to the order, which ends sooner.
  std::erase_if(desktop.later, [&](const auto& each) { return each.first > tomorrow; });
  EXPECT_THAT(desktop.TitlesForLater(), Contains("Nearly over"));
  game.Start();
}

TEST_F(RemindersJourney, AreGoneWhenTheServerTakesThemAway) {
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  EXPECT_TRUE(game.Get<IEnergyModel>().Consume(50));
  game.Close();
  EXPECT_THAT(desktop.TitlesForLater(), Contains("Wide awake"));
  game.WriteAsset("Settings/Remote/local-notification-settings.json", "{}");
  // This start takes back the old plan, and the close after it must put an empty one in its place.
  game.Start();
  game.Close();
  EXPECT_THAT(desktop.TitlesForLater(), IsEmpty());
  game.Start();
}

TEST_F(RemindersJourney, PromiseNoChargesOfWhatNeverRefills) {
  constexpr int kToolbox = 100002;
  const std::string promise = "Toolbox: full again";
  const std::string catalog = "Settings/Remote/board-item-settings.json";
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  // A generator with no charges left is what gives the game something to announce.
  SourceOf(BoardMoves(game).Put({0, 0}, kToolbox))->EmptyCharges();
  game.Close();
  EXPECT_THAT(desktop.TitlesForLater(), Contains(promise));

  std::string settings = ReadFile("build/assets/" + catalog).value();
  const std::string refills = R"("rechargeTimer":600,)";
  // Cuts out the first place where this text stands, so that has to be the toolbox's entry. If the
  // text is not found at all, erase throws and the test fails instead of passing for nothing.
  settings.erase(settings.find(refills), refills.size());
  game.WriteAsset(catalog, settings);
  game.Start();
  game.Close();
  EXPECT_THAT(desktop.TitlesForLater(), Not(Contains(promise)));
  game.Start();
}

TEST_F(RemindersJourney, ComeAlthoughHisGeneratorIsWithdrawnWhileHePlays) {
  constexpr int kBeaver = 100005;
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  SourceOf(BoardMoves(game).Put({0, 0}, kBeaver))->EmptyCharges();
  auto catalog = FromJson<BoardItemsCatalogSettings>(
      ReadFile("build/assets/Settings/Remote/board-item-settings.json").value());
  std::erase_if(catalog.items, [](const auto& item) { return item.id == kBeaver; });
  // Put where the running game fetches its remote settings, unlike WriteAsset, which the other
  // tests use while it is closed. The doubled braces are fmt's way of writing single ones.
  game.folder.Write("data/Backend/config.json",
                    fmt::format(R"({{"boardItemSettings":{}}})", ToJson(catalog)));
  game.Get<IRemoteConfigProvider>().LoadRemoteConfig();
  // The new settings do not arrive at once. Only when the generator can no longer be found does
  // closing the game test anything.
  ASSERT_TRUE(
      game.WaitUntil([this] { return !game.Get<IBoardItemSettingsProvider>().Find(kBeaver); }));
  game.Close();
  // The name and the refill time must still be known for the one on the board, although the
  // catalogue no longer lists it.
  EXPECT_THAT(desktop.TitlesForLater(), Contains("Beaver: full again"));
  game.Start();
}

TEST_F(RemindersJourney, StaySilentWhenThePlayerWantsNone) {
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  // Permission alone is not enough: the player's own setting is switched off after it and has to
  // win. Eight hours are more than the five after which the other tests see a reminder.
  game.Get<IGameSettingsModel>().ToggleNotification(false);
  Leave(8);
  EXPECT_THAT(desktop.shown, IsEmpty());
}

}  // namespace
