#include <gmock/gmock.h>

#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "economy/wallets/wallets.h"
#include "orders/order_item_move_model.h"
#include "orders/order_manager_model.h"
#include "orders/view/order_manager_view.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct OrdersJourney : testing::Test {
  ~OrdersJourney() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  void OpenBoard() {
    game.Start();
    bar.Open();
    game.journey.Wait(0.5);
  }
  int Coins() { return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(); }
  OrderPtr Order(int id) { return game.Get<IOrderManagerModel>().GetActiveOrderById(id); }

  TestGame game;
  OrderMoves bar{game};
};

TEST_F(OrdersJourney, FromTheFirstMergeToTheFirstGeneratedOrders) {
  OpenBoard();
  EXPECT_THAT(bar.CardIds(), ElementsAre(1));
  game.Shot("orders-first");
  bar.Drag({4, 2}, {4, 3});
  bar.Settle();
  bar.Drag({4, 3}, {6, 3});
  game.Film("orders-ready", 8, 4);

  const OrderPtr first = Order(1);
  bar.TapComplete(*first);
  EXPECT_TRUE(game.Get<OrderItemMoveModel>().IsMoving(first->InstanceId()));
  EXPECT_EQ(Coins(), 20);
  game.Film("orders-delivery", 16, 6);
  EXPECT_THAT(bar.CardIds(), ElementsAre(2));

  bar.Drag({5, 1}, {5, 4});  // the toolbox
  for (int id = 2; id <= 9; ++id) bar.Deliver(*Order(id));
  game.journey.Wait(1);
  EXPECT_EQ(bar.CardIds().size(), 3u);
  game.clock.Advance(TimeSpan::FromMinutes(1));
  game.journey.Wait(1.5);
  EXPECT_EQ(bar.CardIds().size(), 5u);
  bar.GiveWhatIsMissing(*bar.Orders().back());
  game.journey.Wait(1);
  game.Shot("orders-five");
}

}  // namespace
