/*
 * Shows the badges, reward balloon and how-to-play pages of a running live event inside a real
 * game, and checks their times, taps, closing and place on the screen. The fixture takes the first
 * running event and opens a scope under the map's, in which the views and controllers are made.
 * Tests add badge models through Add, which finds the matching view kind and keeps model and
 * controller together. The scope and badges are taken down before the log is checked, so errors
 * made while closing count too.
 */
#include <gmock/gmock.h>

#include "app/testing/hud_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "liveops/instructions_database.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/view/instructions_screen.h"
#include "liveops/view/kind_rows.h"
#include "liveops/view/points_progression_badge.h"
#include "liveops/view/reward_container.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

// Something always waits.
struct News : ILiveOpsNotificationEvaluator {
  // The notification is on from Enable until Disable, without looking at anything in the game.
  void Enable() override { SetNotificationActive(true); }
  void Disable() override { SetNotificationActive(false); }
};

// A progress badge whose points the test sets by hand. The reward is ready from 100 points on, so
// 40 leaves it waiting and 40 + 60 completes it.
struct Leaves : ILiveOpsPointsProgressionBadgeModel {
  using ILiveOpsPointsProgressionBadgeModel::ILiveOpsPointsProgressionBadgeModel;

  int CurrentPoints() const override { return points; }
  int PointsRequired() const override { return 100; }
  std::vector<GenericRewardSettings> NextRewards() const override {
    return {GenericRewardSettings::CreateItemRewardSettings(200000, 1)};
  }
  int CollectibleItemId() const override { return 101000; }
  bool HasUnclaimedRewards() const override { return points >= 100; }
  void Collect(int count) {
    // The points change before the event is raised, so listeners that read CurrentPoints get the
    // new number.
    points += count;
    OnProgressUpdated.Raise();
  }

  int points = 0;
};

// Badges of all sorts for the running Big Tidy.
struct LiveBadges : testing::Test {
  // The event is taken from the front of the list, so one must already be running after 12 quests.
  LiveBadges() {
    town.StartAfter(12);
    event = game.Get<LiveOpsManagerModel>().RunningLiveOps().front();
    window = std::make_unique<Scope>("window", game.Map()->MapScope());
    window->AddExisting(*event);
    window->Add<LiveOpsRewardPictures>();
  }
  ~LiveBadges() override {
    // Badges go first, because their controllers were made with the window scope. The log is read
    // last, to catch what the taking down itself reports.
    badges.clear();
    window = nullptr;
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
  }

  // Registers the view in the window scope and hands back its lazy reference. The view is placed
  // in the full-screen overlay container.
  const ILazy<Ref<LiveOpsInstructionsUIView>>& AddInstructions() {
    AddLazyView<LiveOpsInstructionsUIView>(
        *window, "LiveOps/LiveOpsInstructionsUIView",
        ContainerOf(&PersistentUIView::FullScreenOverlayUIContainer));
    return window->Get<ILazy<Ref<LiveOpsInstructionsUIView>>>();
  }

  // Builds the model, gives it the event's status, and takes the first kind that has the right
  // place and accepts the model. Tests address badges by number, so the order of the Add calls
  // matters. Inside this template, Badge means the parameter and not the struct below.
  template <class Badge, class... A>
  Badge& Add(bool isOnMap, A&... arguments) {
    auto model = std::make_shared<Badge>(event->Schedule(), event->DateNotifier(), arguments...);
    model->SetStatus(event->Status());
    for (const LiveOpsBadgeKind& kind : LiveOpsBadgeKinds()) {
      // Skips kinds made for the other place. With isOnMap false, a map kind gives true != false
      // and is passed over.
      if ((kind.place == LiveOpsBadgePlace::Map) != isOnMap || !kind.isFor(*model)) continue;
      badges.push_back({model, kind.make(kind, *model, *window)});
      badges.back().controller->Initialize();
      // The reference stays good while the badge is in the list, since the list shares ownership
      // of the model.
      return *model;
    }
    // A model that no kind accepts stops the test here, instead of leaving the later indexes
    // pointing at other badges.
    throw Error("nothing shows this badge");
  }
  std::string Time(int badge) {
    return badges[badge].controller->View()->GetObject().Find("timerText")->Get<Text>()->GetText();
  }

  struct Badge {
    // Declared before the controller so that it is destroyed after it: the controller was made
    // from a reference to this model.
    std::shared_ptr<BaseLiveOpsBadgeModel> model;
    std::shared_ptr<BaseLiveOpsBadgeUIController> controller;
  };

  TestGame game;
  TownMoves town{game};
  OrderMoves board{game};
  LiveOpsModel* event = nullptr;
  std::unique_ptr<Scope> window;
  News news;
  std::vector<Badge> badges;
};

}  // namespace

TEST_F(LiveBadges, CountDownOnMapAndBoard) {
  // These calls fix the numbers used below: 0 and 1 are on the map, 2 and 3 on the board, 4 is the
  // button and 5 the leaves.
  Add<LiveOpsTimedBadgeModel>(true);
  Add<LiveOpsNotificationBadgeModel>(true, news);
  Add<LiveOpsTimedBadgeModel>(false);
  Add<LiveOpsNotificationBadgeModel>(false, news);
  Add<ILiveOpsButtonModel>(false);
  Leaves& leaves = Add<Leaves>(false, news);
  game.journey.Wait(1);
  game.Shot("live-badges-map");

  std::vector<std::string> before;
  // The first five badges show a time. The leaves, number 5, show progress and are left out.
  for (int i = 0; i < 5; ++i) before.push_back(Time(i));
  EXPECT_THAT(before.front(), testing::HasSubstr("2d 08h"));
  // Three hours off 2d 08h must alter the hours shown, so a badge whose text stays the same has
  // stopped counting.
  game.clock.Advance(TimeSpan::FromHours(3));
  game.journey.Wait(1.1);
  for (int i = 0; i < 5; ++i) EXPECT_NE(Time(i), before[i]) << i;

  // The map badges are hidden before the board opens, so that they don't lie over it.
  badges[0].controller->SetHidden(true);
  badges[1].controller->SetHidden(true);
  board.Open();
  board.Rest();
  leaves.Collect(40);
  game.journey.Wait(1.5);
  game.Shot("live-badges-board");
  EXPECT_EQ(game.journey.Label("scroll/badges/fillBar/progressText"), "40/100");
  EXPECT_FALSE(game.journey.IsShown("completeButton"));
  leaves.Collect(60);
  game.journey.Wait(1.5);
  game.Shot("live-badges-ready");
  EXPECT_TRUE(game.journey.IsShown("completeButton"));

  int taps = 0;
  // Counts taps through the model, to prove that one touch on the view arrives exactly once.
  const Subscription listening = badges[2].model->OnClick.Subscribe([&] { ++taps; });
  game.journey.Tap(badges[2].controller->View()->GetObject().WorldCenter());
  EXPECT_EQ(taps, 1);

  // An ended event loses its timer while the badge itself stays. Leave then takes away the whole
  // badge.
  badges[2].model->SetStatus(LiveOpsInstanceStatus::Ended);
  EXPECT_FALSE(badges[2].controller->View()->GetObject().Find("timerContainer")->IsActive());
  badges[2].controller->Leave();
  EXPECT_FALSE(badges[2].controller->View()->GetObject().IsActive());
}

TEST_F(LiveBadges, ABalloonShowsRewardsUntilTheNextTap) {
  const auto overlay = ContainerOf(&PersistentUIView::FullScreenOverlayUIContainer);
  AddLazyView<LiveOpsRaycastBlocker>(*window, "LiveOps/LiveOpsRaycastBlocker", overlay);
  AddLazyView<LiveOpsRewardContainerUIView>(*window, "LiveOps/LiveOpsRewardContainerUIView",
                                            overlay);
  // The controller is added after the blocker and the view, which are registered in the same
  // scope.
  window->Add<LiveOpsRewardContainerUIController>();
  auto& balloon = window->Get<LiveOpsRewardContainerUIController>();

  const GenericRewardSettings gems = {.currencyReward =
                                          CurrencyRewardSettings{CurrencyType::Hard, 3}};
  const auto briefcase = GenericRewardSettings::CreateItemRewardSettings(200001, 1);
  Object& pivot = game.Get<PersistentUIView>().CenterScreenPoint();
  balloon.Enable({gems, briefcase, gems}, pivot);
  // A second Enable is ignored while the balloon is open, so three rewards remain and not one.
  balloon.Enable({gems}, pivot);  // it shows something already
  EXPECT_EQ(balloon.CurrentRewards().size(), 3u);
  game.journey.Frames(2);
  game.Shot("live-balloon");
  const auto shown = [&] {
    return game.journey.Find("rewardsContainer").Collect<RewardElementUIView>(false).size();
  };
  EXPECT_EQ(shown(), 3u);
  game.journey.Tap({100, 1500});
  EXPECT_FALSE(game.journey.IsShown("rewardsContainer"));
  balloon.Enable({briefcase}, pivot);
  // One element and not four: the three from the first showing must not be counted again.
  EXPECT_EQ(shown(), 1u);
  HudMoves(game).Escape();
  EXPECT_FALSE(game.journey.IsShown("rewardsContainer"));
  // Escape has to be used up by the balloon and must not open a screen besides.
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");

  // Hung on the badges at the left edge, a wide balloon would stick out, so it has to be moved
  // inside the screen.
  for (const int count : {6, 9}) {
    balloon.Enable(std::vector(count, gems), game.Get<PersistentUIView>().LeftBadgesContainer());
    game.journey.Frames(3);
    game.Shot(fmt::format("live-balloon-at-the-edge-{}", count));
    const Rect place = game.journey.Find("rewardsContainer").WorldRect();
    EXPECT_GE(place.Left(), 0);
    EXPECT_LE(place.Right(), kScreenSize.x);
    // Needed before the next round, since Enable does nothing while the balloon is open.
    balloon.Disable();
  }
}

TEST_F(LiveBadges, HowToPlayPagesOpenAgainHoweverTheyWereClosed) {
  // The keys join a picture here to a text in the settings below, so both lists must use the same
  // ones.
  const LiveOpsInstructionsDatabase pictures = {
      {{"earn", "tidy-earn"}, {"sponge", "sponge"}, {"raccoon", "Item-206001"}}};
  const LiveOpsInstructionsSettings settings = {{{"earn", "Main/liveops_start_1400"},
                                                 {"sponge", "Main/liveops_how_1400"},
                                                 {"raccoon", "Main/liveops_status_started"}}};
  LiveOpsInstructionsModel pages(event->Data(), settings, game.Get<IAnalyticsManager>());
  LiveOpsInstructionsUIController screen(AddInstructions(), pages, pictures,
                                         game.Get<ILocalizationProvider>());
  screen.Initialize();

  using Close = std::function<void()>;
  // Escape, the close button, a tap outside and the model itself. The last closes the pages
  // without any touch.
  const Close ways[] = {[&] { HudMoves(game).Escape(); },
                        [&] { game.journey.Press("LiveOpsInstructionsUIView/closeButton"); },
                        [&] {
                          game.journey.Tap({540, 1800});
                        },  // beside it
                        [&] { pages.Disable(); }};
  for (const Close& close : ways) {
    pages.Enable();
    game.journey.Wait(0.5);
    // Still three on later rounds, so opening again must not add the pages a second time.
    EXPECT_EQ(game.journey.Find("instructionsContainer").Children().size(), 3u);
    game.Shot("live-how-to-play");
    close();
    game.journey.Wait(0.5);
    EXPECT_FALSE(game.journey.IsShown("instructionsContainer"));
    // The model has to know that it was closed, even when the view was what the player touched.
    EXPECT_FALSE(pages.IsActive());
  }
}

TEST_F(LiveBadges, ManyHowToPlayPagesStayOnTheScreen) {
  const LiveOpsInstructionsDatabase pictures = {{{"earn", "tidy-earn"}}};
  const LiveOpsInstructionsSettings settings = {
      std::vector<LiveOpsInstructionsElementSettings>(9, {"earn", "Main/liveops_start_1400"})};
  LiveOpsInstructionsModel pages(event->Data(), settings, game.Get<IAnalyticsManager>());
  LiveOpsInstructionsUIController screen(AddInstructions(), pages, pictures,
                                         game.Get<ILocalizationProvider>());
  screen.Initialize();
  pages.Enable();
  game.journey.Wait(0.5);
  game.Shot("live-how-to-play-9");
  const Rect note = game.journey.Find("LiveOpsInstructionsUIView/window").WorldRect();
  EXPECT_GE(note.Top(), 0);
  EXPECT_LE(note.Bottom(), kScreenSize.y);
}
