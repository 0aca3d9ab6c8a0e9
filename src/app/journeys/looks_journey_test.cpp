/*
 * Plays the choosing of looks for restored places: a paid quest opens the chooser, and later the
 * looks button puts markers on the map that open it again. Choices are checked by the sprites the
 * town then draws, in part after closing and starting the game to see that they were saved. Gems
 * are counted along the way, and the bars, quest markers and camera must come back when the
 * choosing ends.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "camera/camera_drag.h"
#include "devtools/debug_panel.h"
#include "economy/wallets/wallets.h"
#include "hud/bottom_bar_model.h"
#include "map/act_records.h"
#include "map/view/looks/restoration_selection_manager.h"
#include "map/view/looks/restoration_selection_view.h"
#include "map/view/map_view.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/templates.h"
#include "quests/completed_quest_tracker.h"
#include "ui/view/persistent_ui_animation.h"
#include "ui/view/persistent_ui_view.h"

namespace {

class LooksJourney : public testing::Test {
 protected:
  void TearDown() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  ICurrencyWalletModel& Gems() { return game.Get<IWalletsProvider>().GetHardCurrencyWallet(); }
  // True if at least one image in the world has exactly this sprite; it does not tell at which
  // place.
  bool TownShows(std::string_view sprite) {
    return std::ranges::any_of(game.Get<MapView>().World().Collect<Image>(false),
                               [sprite](const Image* image) { return image->Sprite() == sprite; });
  }
  void Tap(const std::string& name, double seconds = 0.6) {
    journey.Press(name);
    journey.Wait(seconds);
  }
  void LookAt(float height) {
    // Height is given in pixels and runs against the z axis, so 1920 lies twice as far down the
    // negative axis as 960.
    game.Get<ICameraDrag>().SetPosition({0, 0, -height / kPixelsPerUnit});
    journey.Frames(2);
  }
  void ChangeLookOf(const std::string& act) {
    // The looks button is a switch: pressed while the markers stand, it would take them away.
    if (!journey.IsShown("lookMarkers")) Tap("looks");
    Tap("lookMarker" + act, 1.2);
  }

  // Has to come before journey and town, which are built from it in the order of declaration.
  TestGame game;
  Journey& journey = game.journey;
  TownMoves town{game};
};

}  // namespace

TEST_F(LooksJourney, FlamingosCostFortyGemsOnceAndTulipsCanTakeTheirPlace) {
  town.StartAfter(6);
  town.EarnCoins(950);
  town.OpenQuest();
  journey.Press("pay");
  ASSERT_TRUE(game.WaitUntil([this] { return journey.IsShown("look9901"); }));
  journey.Wait(1.2);
  game.Shot("looks-nothing-chosen");
  EXPECT_FALSE(journey.IsShown("confirm") || journey.IsShown("purchase"));
  // Back must not close the chooser of a quest that is already paid; the next tap still finds the
  // look.
  game.Engine().input.Key(InputKey::Back);
  journey.Frames(2);

  Tap("look9901", 1.4);  // he reads the price
  game.Shot("looks-for-gems");
  // The place is taken before the first tap, so the second hits the same spot whatever the button
  // has become. One sale turns 50 gems into 10.
  const Vec2 purchase = journey.Find("purchase").WorldCenter();
  journey.Tap(purchase);
  journey.Tap(purchase);
  game.Film("looks-bought", 12, 10);
  EXPECT_EQ(Gems().Current(), 10);
  town.Settle();
  EXPECT_FALSE(journey.IsShown("looks"));
  for (const int quest : {8, 9}) game.Get<CompletedQuestTracker>().CompleteQuest(quest);

  game.Close();
  game.Start();
  town.Settle();
  EXPECT_TRUE(TownShows("flamingos"));
  const int gems = Gems().Current();
  Tap("looks");
  game.Shot("looks-markers");
  EXPECT_FALSE(journey.IsShown("questMarker"));
  ChangeLookOf("2002");
  Tap("look1002");
  game.Shot("looks-again");
  Tap("confirm", 1.2);
  EXPECT_TRUE(TownShows("tulips") && !TownShows("flamingos"));

  ChangeLookOf("2002");
  Tap("look9901");
  // A look that was bought once is owned, so there is nothing to purchase; leaving by the cross
  // keeps the tulips.
  EXPECT_FALSE(journey.IsShown("purchase"));
  Tap("closeButton", 1.2);
  EXPECT_TRUE(TownShows("tulips") && !TownShows("flamingos"));
  Tap("looks");
  EXPECT_TRUE(journey.IsShown("looks"));  // for the next time
  EXPECT_TRUE(journey.IsShown("questMarker"));
  EXPECT_TRUE(game.Get<ICameraDrag>().Enabled());
  EXPECT_EQ(Gems().Current(), gems);
}

TEST_F(LooksJourney, WhoLacksGemsIsToldAndFindsHisChoiceAgain) {
  town.StartAfter(9);
  // The 30 gems left are 10 short of the price of 40. With 15 more there are 45, and the purchase
  // leaves 5.
  EXPECT_TRUE(Gems().SpendSilent(20));
  ChangeLookOf("2002");
  Tap("look9902");
  Tap("purchase", 1.2);
  game.Shot("looks-too-few");
  Tap("openShopButton", 1.5);
  EXPECT_EQ(Gems().Current(), 30);
  // The chooser is made transparent, not closed, while the shop is open; so the look is still
  // chosen when Escape leads back, and purchase can be pressed at once.
  EXPECT_EQ(journey.Find("RestorationCustomizationUIView/content").opacity, 0);
  const auto& bars = game.Get<PersistentUIAnimation>();
  EXPECT_TRUE(bars.GetObject().opacity == 1 && bars.IsInteractable());
  Gems().EarnSilent(15, CurrencyEarnSource::Shop);
  HudMoves(game).Escape();
  journey.Wait(1);
  EXPECT_EQ(journey.Label("RestorationCustomizationUIView/gems"), "45");
  EXPECT_TRUE(bars.GetObject().opacity == 0 && !bars.IsInteractable());
  Tap("purchase", 3);
  EXPECT_EQ(Gems().Current(), 5);
  EXPECT_TRUE(TownShows("stone-head") && journey.IsShown("lookMarker2002"));
}

// As a lesson does that goes on after a restart.
TEST_F(LooksJourney, NoMarkerStandsBesideAChooserThatOpensInTheSameFrame) {
  town.StartAfter(9);
  // Works without Tap, which would let frames pass between the opening and the click.
  game.Get<IBottomBarModel>().RestorationSelection().Open();
  const auto& markers = game.Get<RestorationSelectionWorldUIManager>();
  markers.GetClosestActiveMarkerFromPoint({})->GetButton().Click();
  journey.Wait(1);
  EXPECT_FALSE(journey.IsShown("lookMarker2002"));
  Tap("closeButton", 1.2);
  EXPECT_TRUE(journey.IsShown("lookMarker2002"));
}

TEST_F(LooksJourney, APlaceWhoseLookIsWithdrawnShowsItsFirst) {
  constexpr int kWithdrawn = 1077;
  town.StartAfter(9);
  // Stands for a choice in the records; the next start falls back from it to the sunflowers and
  // may note no error.
  game.Get<IActRecords>().RegisterRestorationOption(ActId(2002), kWithdrawn);
  game.Close();
  game.Start();
  town.Settle();
  EXPECT_TRUE(TownShows("sunflowers"));
}

TEST_F(LooksJourney, AnEventThatLeadsToTheBoardEndsTheChoosing) {
  town.StartAfter(9);
  ChangeLookOf("2002");
  game.Get<IBottomBarModel>().OpenBoard().Open();
  journey.Wait(1);
  game.Shot("looks-left");
  // As the board is the one screen named, no chooser is left open behind it.
  EXPECT_EQ(HudMoves(game).OpenScreens(), "board");
  EXPECT_EQ(game.Get<PersistentUIAnimation>().GetObject().opacity, 1);
  journey.Press("openBoard");
  journey.Wait(1.2);
  EXPECT_TRUE(journey.IsShown("questMarker") && game.Get<ICameraDrag>().Enabled());
}

TEST_F(LooksJourney, TheEveningEndsWithTheFinaleAndComesBackWhenThePlayerLikes) {
  constexpr char kSky[] = "Pictures/evening-sky";
  town.StartAfter(29);
  EXPECT_TRUE(TownShows(kSky));
  town.EarnCoins(7000);
  town.PayQuest();
  EXPECT_FALSE(TownShows(kSky));
  LookAt(1920);
  game.Shot("town-day-camp");
  LookAt(960);
  game.Shot("town-day-hill");

  ChangeLookOf("8003");
  Tap("look1008");
  game.Shot("looks-evening");
  Tap("confirm", 1.2);
  const BaseWorldUIView* closest =
      game.Get<RestorationSelectionWorldUIManager>().GetClosestActiveMarkerFromPoint({0, 0, -4});
  EXPECT_EQ(closest->Name(), "lookMarker7001");
  game.Close();
  game.Start();
  town.Settle();
  EXPECT_TRUE(TownShows(kSky));
  LookAt(960);
  game.Shot("town-evening-hill");

  // Sets the first option of the Map category, so the order of the options matters: the guides
  // have to come first.
  for (const auto& category : game.Get<DebugPanelModel>().Categories()) {
    if (category.name == "Map") category.options.front()->Set("true");
  }
  game.Shot("town-guides");
  EXPECT_TRUE(journey.IsShown("guides/guide"));
}

TEST_F(LooksJourney, TheCrossForEndingTheChangesTellsWhenItIsPressed) {
  town.StartAfter(0);
  const auto& view = game.Get<Templates>().Create<RestorationSelectionUIView>(
      "Looks/RestorationSelectionUIView", game.Get<PersistentUIView>().GetObject());
  int presses = 0;
  const Subscription pressed = view.OnCloseButtonPressed().Subscribe([&] { ++presses; });
  Tap("RestorationSelectionUIView/close");
  EXPECT_EQ(presses, 1);
}
