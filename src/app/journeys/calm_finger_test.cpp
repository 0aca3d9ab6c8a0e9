/*
 * Checks that a tap pays or uses something only when the player can have seen what lies under the
 * finger. The tempos reach from quick drumming to taps seconds apart, and the tests look at priced
 * windows, buttons that change in place, and things that move under a finger already on its way.
 * Most of them show both sides: the tap that comes too soon changes nothing, and one after a pause
 * takes effect. CalmFinger holds the game, the board and the tempo; Windows adds opening and
 * closing priced windows, and FingerOnItsWay adds the search for places on the screen. Two further
 * tests try window geometry without any tempo.
 */
#include <gtest/gtest.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/shop_moves.h"
#include "board/cells/board_grid.h"
#include "economy/energy/energy.h"
#include "events/findings/findings_event_model.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "items/testing/test_items.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_view.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/templates.h"
#include "ui/closeable_ui_manager.h"
#include "ui/view/persistent_ui_view.h"
#include "ui/view/step_aside.h"

namespace {

// The stopwatch window needs luggage that is being opened. This cell is apart from those on which
// the tests lay their windows' items.
constexpr Vec2Int kWaitingLuggage = {0, 6};

// Taps as a metronome does, quickly or so slowly that each tap could be meant.
class CalmFinger : public testing::TestWithParam<double>, public Items {
 protected:
  // The gems come after the start, because the wallet belongs to the running game.
  void StartOnTheBoard() {
    TownMoves(game).StartAfter(9);
    EarnGems();
    board.Open();
  }
  void EarnGems() {
    // Far more than the prices here, so an unwanted purchase would go through and show in the
    // count.
    game.Get<IWalletsProvider>().GetHardCurrencyWallet().Earn(5000, CurrencyEarnSource{});
  }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }
  void Tap(Vec2 spot) {
    game.journey.Tap(spot);
    // Two sixtieths of a second are taken off, so a tempo of 0.6 leaves a wait of about 0.567 s.
    game.journey.Wait(GetParam() - 2.0 / 60);
  }
  void TapOn(Vec2 spot, double seconds) {
    // At least one tap falls for any positive time: four seconds are 27 taps at 0.15, 4 at 1.05
    // and 2 at 3.
    for (double passed = 0; passed < seconds; passed += GetParam()) Tap(spot);
  }

  TestGame game;
  BoardScreenMoves board{game};
};

// A window that a thing on the board opens, and the button that pays.
struct PricedWindow {
  const char* name;
  // Its appearance tells that the window is open, and a tap on it pays.
  const char* button;
  // Prepares the board so that taps on the cell bring the window. It is a plain function pointer,
  // so the lambdas in the table cannot capture anything and get the game and the board handed in.
  void (*lay)(TestGame& game, BoardScreenMoves& board, Vec2Int cell);
};

constexpr PricedWindow kPricedWindows[] = {
    {"refill", "refill/currencyButton",
     [](TestGame& game, BoardScreenMoves& board, Vec2Int cell) {
       // There must be energy, or the empty cabinet could bring up the energy window instead of
       // the refill.
       game.Get<IEnergyModel>().Add(20, EnergyRestoreSource{});
       board.Put(cell, Items::kToolCabinet).Part<ManualSourceItemModel>()->OverrideCharges(0);
     }},
    {"energy", "buyEnergy",
     [](TestGame& game, BoardScreenMoves& board, Vec2Int cell) {
       // The other way round: the cabinet keeps its charges and all energy is spent, so energy is
       // what the player is asked to buy.
       auto& energy = game.Get<IEnergyModel>();
       (void)energy.Consume(energy.CurrentEnergy());
       board.Put(cell, Items::kToolCabinet);
     }},
    {"stopwatch", "hourglassQuestion/positiveButton",
     [](TestGame&, BoardScreenMoves& board, Vec2Int cell) {
       board.Put(kWaitingLuggage, Items::kBriefcase);
       // The luggage must have begun to open before the stopwatch has anything to shorten.
       board.Use(kWaitingLuggage);
       board.Put(cell, Items::kStopwatch);
     }},
};

class Windows : public CalmFinger {
 protected:
  // The cell stands for its row and its column.
  void Open(const PricedWindow& window, Vec2Int cell) {
    // Taps quickly, whatever the tempo of the test, and stops as soon as the button shows. The
    // spot is kept, so that the test can go on tapping where the finger already is.
    window.lay(game, board, cell);
    spot = board.PixelOf(cell);
    game.journey.Wait(1);
    for (int taps = 0; taps < 12 && !game.journey.IsShown(window.button); ++taps) {
      game.journey.Tap(spot);
      game.journey.Wait(0.1);
    }
    // This leaves only Open, so callers ask HasFatalFailure before they go on.
    ASSERT_TRUE(game.journey.IsShown(window.button)) << window.name;
  }
  void Close(Vec2Int cell) {
    // One escape may not be enough, so it is repeated until nothing but the board is left.
    while (game.Get<ICloseableUIManager>().AnyCloseableOpen() &&
           HudMoves(game).OpenScreens() != "board") {
      HudMoves(game).Escape();
      game.journey.Wait(0.3);
    }
    // The item would otherwise still be there when the next window is laid on the same cell.
    board.Clear(cell);
  }

  Vec2 spot;
};

TEST_P(Windows, AreReadAndPaidButNeverByTheNextTap) {
  StartOnTheBoard();
  for (const PricedWindow& window : kPricedWindows) {
    for (int row = 0; row < 9; ++row) {
      // Nine cells stand for the whole board: row 6 gives {6, 6}, row 7 gives {7, 0} and row 8
      // gives {8, 1}. Every value of both coordinates occurs, and the cell of the waiting luggage
      // is never hit.
      const Vec2Int cell = {row, row % 7};
      SCOPED_TRACE(fmt::format("{} at {}, {}", window.name, cell.x, cell.y));
      Open(window, cell);
      if (HasFatalFailure()) return;
      const int gems = Gems();
      game.journey.Wait(0.4);
      game.Shot(fmt::format("calm-{}-{}", window.name, row));
      // The finger goes on where it opened the window, so the window must keep its paying button
      // away from that spot.
      TapOn(spot, 4);
      EXPECT_EQ(Gems(), gems);
      // Gems alone would not tell everything, since the stopwatch is paid for by being used up.
      EXPECT_TRUE(board.IdAt(cell));
      Close(cell);

      // Opened a second time to show that the button does pay once there was time to read it.
      Open(window, cell);
      game.journey.Wait(1.5);
      game.journey.Tap(game.journey.Find(window.button).WorldCenter());
      game.journey.Wait(0.5);
      EXPECT_TRUE(Gems() < gems || !board.IdAt(cell)) << "he has read it";
      Close(cell);
    }
  }
}

// He is on his way to another generator, or to an order.
TEST_P(Windows, ThatComeUnaskedAreNotPaidInPassing) {
  StartOnTheBoard();
  constexpr Vec2Int kCell = {8, 3};
  // More than a second between taps counts as time to read the window. The tempo 1.05 lies just
  // above that border and 0.3 well below it.
  const bool hasRead = GetParam() > 1;
  for (const PricedWindow& window : kPricedWindows) {
    SCOPED_TRACE(window.name);
    Open(window, kCell);
    if (HasFatalFailure()) return;
    const int gems = Gems();
    const Vec2 price = game.journey.Find(window.button).WorldCenter();
    game.Shot(std::string("unasked-") + window.name);
    // This goes straight to the price and not to the spot where the window was opened, so stepping
    // aside is no help here.
    Tap(price);
    Tap(price);
    // Works both ways: a quick finger must not have paid after two taps, and a slow one must have.
    EXPECT_EQ(Gems() < gems || !board.IdAt(kCell), hasRead);
    Close(kCell);
  }
}

TEST_P(Windows, OfNewStockIsReadAndPaidButNeverByTheNextTap) {
  ShopMoves shop{game};
  shop.StartAfter(12);
  EarnGems();
  shop.Open();
  const int gems = Gems();
  // Finds the button anew for each call and returns its centre as it is after the touch, where the
  // drumming then goes on.
  const auto ask = [&] {
    const Object& button = game.journey.Find("FlashSaleView/topBar/twoOptionButton");
    shop.Touch(button);
    return button.WorldCenter();
  };
  TapOn(ask(), 5);
  game.Shot("calm-new-stock");
  EXPECT_EQ(Gems(), gems);
  // The window must not only refuse the payment but also stay open under the taps.
  ASSERT_TRUE(game.journey.IsShown("RefreshSaleView"));
  HudMoves(game).Escape();
  game.journey.Wait(1);

  (void)ask();
  game.journey.Wait(1.5);
  game.journey.Tap(game.journey.Find("RefreshSaleView/currencyButton").WorldCenter());
  EXPECT_EQ(Gems(), gems - 10);
}

TEST(StepAside, FindsAWayFromEveryPlace) {
  TestGame game;
  TownMoves(game).StartAfter(9);
  for (const auto& [file, name] : {std::pair("Items/SourceRefreshPromptView", "refill"),
                                   {"Hud/EnergyRecoveryUIView", "energy"},
                                   {"Items/HourglassConfirmationPopupUIView", "stopwatch"},
                                   {"Items/MirrorConfirmationPopupUIView", "mirror"},
                                   {"Shop/RefreshSaleView", "stock"},
                                   {"Shop/TestStoreView", "store"},
                                   {"Shop/IAPBundleOfferUIView", "offer"},
                                   {"Quests/QuestDetailsUIView", "quest"},
                                   {"LostAndFound/FindingsEventUIView", "lost"}}) {
    SCOPED_TRACE(name);
    // The windows are created bare in the popup container, without the events that usually bring
    // them, since only their shape matters.
    Object& screen = game.Get<Templates>()
                         .Create<PopupUI>(file, game.Get<PersistentUIView>().PopupsContainer())
                         .GetObject();
    Object& window = *screen.Find("window");
    game.journey.Wait(0.5);
    // Goes over the screen in a grid, 60 apart across and 30 apart down. For each point the window
    // is moved, and then no button may lie under the tap and no edge may leave the screen at the
    // top or bottom.
    for (Vec2 tap = {30, 30}; tap.y < kScreenSize.y; tap.y += 30) {
      for (tap.x = 30; tap.x < kScreenSize.x; tap.x += 60) {
        const float step = StepAsideOf(window, tap);
        window.at.y += step;
        for (const Button* button : window.Collect<Button>(false)) {
          EXPECT_FALSE(button->GetObject().WorldRect().Contains(tap)) << tap.x << ", " << tap.y;
        }
        EXPECT_GE(window.WorldRect().Top(), 0);
        EXPECT_LE(window.WorldRect().Bottom(), kScreenSize.y);
        // The shift is taken back, so that the next point is measured from the resting place and
        // steps do not add up.
        window.at.y -= step;
      }
    }
    screen.Destroy();
  }
}

// Its upper half lies over the dark ground, which closes the window.
TEST(RibbonOfAWindow, ClosesNothing) {
  TestGame game;
  BoardScreenMoves board(game);
  TownMoves(game).StartAfter(9);
  board.Open();
  board.Put({8, 3}, Items::kWrench);
  board.Tap({8, 3});
  game.journey.Press("itemInfo/info");
  game.journey.Wait(1.5);
  // Measured once while the page is open, since the second tap is meant to close it.
  const Rect ribbon = game.journey.Find("itemPage/ribbon").WorldRect();
  const auto tap = [&](float y) {
    game.journey.Tap({ribbon.Center().x, y});
    game.journey.Wait(0.5);
    return game.journey.IsShown("itemPage");
  };
  // The two taps lie close together: 15 inside the upper edge of the ribbon must do nothing, while
  // 30 above it hits the ground and closes the page. The closing one has to come last.
  EXPECT_TRUE(tap(ribbon.Top() + 15));
  EXPECT_FALSE(tap(ribbon.Top() - 30));
}

// The value 3 is tried here alone: even taps that far apart must not pay when they merely go on at
// the spot that opened the window.
INSTANTIATE_TEST_SUITE_P(Tempos, Windows, testing::Values(0.15, 0.3, 1.05, 1.2, 3));

TEST_P(CalmFinger, PaysOnceWhereTheButtonChangesInItsPlace) {
  constexpr Vec2Int kBubbleCell = {4, 3};
  StartOnTheBoard();
  board.PutBubble(kBubbleCell, kWrench, 4);
  board.Put(kWaitingLuggage, kBriefcase);

  int gems = Gems();
  board.Tap(kBubbleCell);
  game.journey.Wait(1.5);
  const auto button = [&] { return game.journey.Find("itemInfo/primary").WorldCenter(); };
  // Eight seconds are 54 taps at 0.15 and 7 at 1.2. The point is taken once, so the finger stays
  // on it when the button turns into another.
  TapOn(button(), 8);
  EXPECT_EQ(Gems(), gems - 4);
  EXPECT_EQ(board.IdAt(kBubbleCell), kWrench) << "\"Sell\" comes beside the middle of the price";

  // Counted again, because the bubble has already cost 4.
  gems = Gems();
  board.Tap(kWaitingLuggage);
  game.journey.Wait(1.5);
  TapOn(button(), 8);
  EXPECT_EQ(Gems(), gems) << "it has begun to open, and that is free";
  game.journey.Wait(2);
  game.journey.Tap(button());
  EXPECT_LT(Gems(), gems) << "now he means it";

  game.journey.Press("energy");
  game.journey.Wait(1.5);
  gems = Gems();
  TapOn(game.journey.Find("buyEnergy").WorldCenter(), 8);
  EXPECT_EQ(Gems(), gems - 10) << "the next costs more";
}

TEST_P(CalmFinger, TakesWhatIsFreeInLostAndFoundAndBuysNothing) {
  game.clock.Advance(TimeSpan::FromHours(10 * 24 + 10));
  TownMoves(game).StartAfter(12);
  const int gems = Gems();
  game.journey.Press("lostBadge");
  game.journey.Wait(1);
  TapOn(game.journey.Find("purchaseButton").WorldCenter(), 30);
  // Thirty seconds are about 200 taps at 0.15 and about 25 at 1.2. Both must stop at the same
  // index, where going on would no longer be free.
  EXPECT_EQ(game.Get<FindingsEventModel>().GetEventData()->cycledPackIndex, 2);
  EXPECT_EQ(Gems(), gems);
}

// Each tap was meant for what lay there at the tap before.
class FingerOnItsWay : public CalmFinger {
 protected:
  Vec2 Primary() { return game.journey.Find("itemInfo/primary").WorldCenter(); }
  // Gives the cell whose centre is nearest to the place, so a point outside the board also yields
  // a cell.
  Vec2Int CellAt(Vec2 place) {
    const auto& cells = game.Get<BoardGrid>();
    return (*std::ranges::min_element(cells, {},
                                      [&](const BoardEntryModel& cell) {
                                        return Length(board.PixelOf(cell.Position()) - place);
                                      }))
        .Position();
  }
};

TEST_P(FingerOnItsWay, UsesNothingThatThePanelOffersMeanwhile) {
  constexpr Vec2Int kCell = {4, 3};
  StartOnTheBoard();
  const int gems = Gems();
  // Taps the thing on its cell and, one interval later, the panel's button. By then the button
  // offers something that was not there when the finger set out, so this press must not count.
  const auto tapAndPress = [&](int itemId, int tapsOnIt) {
    BoardItemModel& item = board.Put(kCell, itemId);
    // An empty source makes the panel offer something that costs gems, which the count would show.
    if (auto* source = item.Part<ManualSourceItemModel>()) source->OverrideCharges(0);
    for (int tap = 0; tap < tapsOnIt; ++tap) Tap(board.PixelOf(kCell));
    Tap(Primary());
  };
  tapAndPress(kBriefcase, 2);  // the second tap has begun to open it
  EXPECT_EQ(Gems(), gems);
  tapAndPress(Items::kToolCabinet, 1);
  EXPECT_EQ(Gems(), gems);
  board.PutBubble(kCell, kWrench, 4);
  Tap(board.PixelOf(kCell));
  // The second button of a bubble gives it up, and that must be held back just like a payment.
  Tap(game.journey.Find("itemInfo/secondary").WorldCenter());
  EXPECT_TRUE(board.At(kCell).Item()->IsBubble()) << "it is not thrown away";
  constexpr Vec2Int kOtherCell = {4, 5};
  // A second bubble at the same price makes the button look the same, yet it stands for another
  // thing.
  board.PutBubble(kOtherCell, kHammer, 4);
  Tap(board.PixelOf(kOtherCell));
  Tap(Primary());
  EXPECT_EQ(Gems(), gems) << "another thing at the same price";
  tapAndPress(Items::kDrum, 1);
  EXPECT_FALSE(IsActiveAccelerator(*board.At(kCell).Item()));
  // The same press one interval later does count, because the offer has now been on show since the
  // tap before.
  Tap(Primary());
  EXPECT_TRUE(IsActiveAccelerator(*board.At(kCell).Item())) << "now he has read it";
}

TEST_P(FingerOnItsWay, UsesNothingThatLayBehindAWindow) {
  StartOnTheBoard();
  // Opens the energy window and tells where its cross is. The first call finds the cell beneath
  // it; the later ones lead the finger there.
  const auto cross = [&] {
    game.journey.Press("energy");
    game.journey.Wait(1);
    return game.journey.Find("EnergyRecoveryUIView/closeButton").WorldCenter();
  };
  const Vec2Int cell = CellAt(cross());
  HudMoves(game).Escape();
  game.journey.Wait(1);
  const auto& energy = game.Get<IEnergyModel>();
  for (const int item : {kToolCabinet, kTea}) {
    board.Put(cell, item);
    // This tap selects the item, so that one more tap on it would use it.
    Tap(board.PixelOf(cell));
    const Vec2 place = cross();
    // The test proves something only if the cross still lies over the prepared cell.
    ASSERT_EQ(CellAt(place), cell);
    const int before = energy.CurrentEnergy();
    // The first tap closes the window and the second falls on the item behind it. The cabinet
    // would spend energy and the tea would start the endless energy, so both are checked.
    Tap(place);
    Tap(place);
    EXPECT_EQ(energy.CurrentEnergy(), before);
    EXPECT_FALSE(energy.IsInfiniteEnergyActive());
  }
  constexpr Vec2Int kElsewhere = {8, 3};
  board.Clear(kElsewhere);
  board.Drag(cell, kElsewhere);
  EXPECT_EQ(board.IdAt(kElsewhere), Items::kTea) << "it may be dragged at once";
  board.Settle();
  // Away from the cross the item works as usual: one tap selects it and the next one uses it.
  board.Tap(kElsewhere);
  board.Tap(kElsewhere);
  EXPECT_TRUE(game.Get<IEnergyModel>().IsInfiniteEnergyActive());
}

TEST_P(FingerOnItsWay, HandsOverAnOrderThatHasGotInBeforeOthersOnceItCanBeSeen) {
  TownMoves(game).StartAfter(9);
  OrderMoves bar(game);
  bar.Open();
  while (bar.Orders().size() < 3) bar.Deliver(*bar.Orders().front());
  const std::vector<OrderPtr> orders = bar.Orders();
  // Orders that can be delivered move to the front. The third one is made ready first, so its
  // place is where the second and later the first will get in.
  bar.GiveWhatIsMissing(*orders[2]);
  game.journey.Wait(3);
  const Vec2 place = bar.CardOf(*orders[2]).CompleteButton().WorldCenter();

  bar.GiveWhatIsMissing(*orders[1]);
  ASSERT_TRUE(game.WaitUntil([&] { return bar.CardIds().front() == orders[1]->Id(); }, 3));
  // The new card has only just arrived, so a tap now was still aimed at the one before it.
  game.journey.Wait(0.2);
  Tap(place);
  EXPECT_FALSE(orders[1]->IsDelivered()) << "he was on his way to another";
  Tap(place);
  EXPECT_TRUE(orders[1]->IsDelivered());

  bar.GiveWhatIsMissing(*orders[0]);
  // The first pass expects the tap to be ignored and the second expects it to deliver. A pause of
  // 0.6 s is thus not enough by itself; the next tap is.
  for (const bool hasSeenIt : {false, true}) {
    game.journey.Wait(0.6);  // calmly, as one hands over all that are ready
    Tap(place);
    EXPECT_EQ(orders[0]->IsDelivered(), hasSeenIt);
  }
}

// Once it goes in plain sight, and once behind a window.
TEST_P(FingerOnItsWay, HandsOverNoOrderThatStandsWhereABadgeWas) {
  StartOnTheBoard();
  OrderMoves bar(game);
  std::vector<Object*> badges;
  // Plain empty objects play the badges. They take up room in the bar, so switching them off lets
  // the order cards move to where they were.
  for (int i = 0; i < 3; ++i) {
    badges.push_back(&game.Get<OrderManagerView>().BadgesContainer().AddChild(""));
  }
  const auto showBadges = [&](bool areShown) {
    for (Object* badge : badges) badge->SetActive(areShown);
  };
  for (const bool isBehindAWindow : {false, true}) {
    showBadges(true);
    game.journey.Wait(2);  // the last one leaves
    const OrderPtr order = bar.Orders().front();
    bar.GiveWhatIsMissing(*order);
    game.journey.Wait(2);
    if (isBehindAWindow) game.journey.Press("energy");
    game.journey.Wait(1);
    // Behind the window the cards have long come to rest when it closes, but the player could not
    // see them move, so the tap after that must not deliver either.
    showBadges(false);
    if (isBehindAWindow) {
      game.journey.Wait(2);
      game.journey.Press("EnergyRecoveryUIView/closeButton");
    }
    game.journey.Wait(0.2);
    const Vec2 place = bar.CardOf(*order).CompleteButton().WorldCenter();
    Tap(place);
    EXPECT_FALSE(order->IsDelivered());
    // After a second in plain sight the same tap at the same place has to deliver.
    game.journey.Wait(1);
    Tap(place);
    EXPECT_TRUE(order->IsDelivered());
  }
}

TEST_P(FingerOnItsWay, TakesOneThingOutOfTheBackRoomAndNotTheNextOne) {
  StartOnTheBoard();
  auto& storage = game.Get<IStorageInventoryModel>();
  for (const int item : {kWrench, kWrench, kHammer}) storage.AddItem({.id = item});
  game.journey.Press("storage/body");
  game.journey.Wait(1.5);
  const Vec2 first = game.journey.Find("backRoom/slot0").WorldCenter();
  // Three taps on the first slot leave 2, 2 and 1 things. The second tap meets the thing that has
  // just moved up and is ignored; the third has had time to see it.
  for (const size_t left : {2, 2, 1}) {
    Tap(first);
    EXPECT_EQ(storage.Items().size(), left);
  }
}

TEST_P(FingerOnItsWay, BuysOneShelfAndNotTheNextOne) {
  StartOnTheBoard();
  game.journey.Press("storage/body");
  game.journey.Wait(1.5);
  const int gems = Gems();
  Tap(game.journey.Find("backRoom/slot5").WorldCenter());
  // The next shelf comes up for sale only by buying the one before it, so this tap, one interval
  // later, must cost nothing more than the 10 already paid.
  Tap(game.journey.Find("backRoom/slot6").WorldCenter());
  EXPECT_EQ(Gems(), gems - 10);
}

TEST_P(FingerOnItsWay, BuysWhatItHasLookedAt) {
  ShopMoves shop{game};
  shop.StartAfter(12);
  shop.Earn(10000, 1000);
  shop.Open();
  const CardItemPurchaseView& card = *shop.Cards("FlashSaleView")[1];
  // The info page covers the shop for a while, but the card is the one the player has just read
  // about. Unlike the cases above, the first tap after closing must therefore buy.
  shop.Touch(card.InfoButton().GetObject());
  game.journey.Wait(GetParam());
  Tap(game.journey.Find("itemPage/closeButton").WorldCenter());
  // The text is copied before the purchase, because the same card is read again afterwards.
  const std::string left = shop.TextOf(card);
  Tap(card.PurchaseButton().GetObject().WorldCenter());
  EXPECT_NE(shop.TextOf(card), left);
}

INSTANTIATE_TEST_SUITE_P(Tempos, FingerOnItsWay, testing::Values(0.6));

// Two tempos lie below one second and two above it, so both drumming and separate taps go through
// the same expectations.
INSTANTIATE_TEST_SUITE_P(Tempos, CalmFinger, testing::Values(0.15, 0.3, 1.05, 1.2));

}  // namespace
