/*
 * Plays the order bar in a whole running game: the tests write order settings, open the board, put
 * items on cells, tap cards, and compare coins, card ids and what is on screen. The settings are
 * written before the game starts. The fixture holds the game and the moves on its bar, and the
 * helpers read orders and coins from the models, so a test can set the model against the cards.
 * Two tests kill the game around a payment and start it again to see that nothing is paid twice.
 * The last test stands outside the fixture because it expects an error.
 */
#include <gmock/gmock.h>

#include <set>

#include "app/testing/order_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "board/board.h"
#include "board/discovery/item_progression_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board_screen/cells/board_entry_view.h"
#include "catalog/testing/test_catalog.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "items/extra_points.h"
#include "items/storage/storage_inventory_model.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/order_event_manager_model.h"
#include "orders/order_item_move_model.h"
#include "orders/order_manager_model.h"
#include "orders/special/special_order_settings.h"
#include "orders/supply/order_coordinator_model.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/special_orders_button.h"
#include "toolkit/random.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

struct OrdersJourney : testing::Test {
  // Runs after the test body while the game member still exists, so a test in this fixture also
  // fails if the game has logged an error.
  ~OrdersJourney() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  void OpenBoard() {
    game.Start();
    bar.Open();
    game.journey.Wait(0.5);
  }
  int Coins() { return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(); }
  OrderPtr Order(int id) { return game.Get<IOrderManagerModel>().GetActiveOrderById(id); }
  OrderPtr FirstOrderThatIsNoFiller() {
    std::vector<OrderPtr> orders = bar.Orders();
    // Integer division drops the ids 100 to 199, while 9 or 201 stay. If no other order is left,
    // at(0) throws.
    std::erase_if(orders, [](const OrderPtr& order) { return order->Id() / 100 == 1; });
    return orders.at(0);
  }
  // One group of orders for these lists of items, numbered from 1, that pay 10 coins each, or each
  // less than the one before.
  void WriteScript(const std::string& itemLists, int lessEach = 0) {
    RiggedOrderGroupSettings group = {.groupId = 1, .maxSlots = 3};
    int pay = 10;
    // The argument lacks the outer brackets, which are added here: "[101002], [102001, 101001]"
    // becomes order 1 with one item and order 2 with two. The id is taken from the size before the
    // push, hence the count from 1.
    for (const auto& items : FromJson<std::vector<std::vector<int>>>("[" + itemLists + "]")) {
      group.orders.push_back({.id = static_cast<int>(group.orders.size()) + 1,
                              .itemObjectives = items,
                              .rewards = {{CurrencyRewardSettings{CurrencyType::Soft, pay}}}});
      // With lessEach 1, three orders pay 10, 9 and 8.
      pay -= lessEach;
    }
    game.WriteAsset("Settings/Remote/rigged-order-settings.json",
                    ToJson(RiggedOrderCollectionSettings{{group}}));
  }
  void WriteBirthdayDueAtOnce() {
    auto special = BuiltInSettings<SpecialOrderCollectionSettings>("Remote/special-order-settings");
    // Without requirements nothing holds the first special order back, so a test need not play up
    // to it.
    special.orders.at(0).requirements.clear();
    game.WriteAsset("Settings/Remote/special-order-settings.json", ToJson(special));
  }

  TestGame game;
  StoryMoves story{game};
  OrderMoves bar{game};
};

TEST_F(OrdersJourney, FromTheFirstMergeToTheFirstGeneratedOrders) {
  game.WriteAsset("Settings/Remote/super-charge-settings.json",  // its button narrows the strip
                  R"({"statesSettings": [{"levelId": 1, "energyConsumed": 2,
                      "levelsAddedToDrop": 1, "featureUnlockSettings": {}}]})");
  OpenBoard();
  game.journey.Wait(0.5);
  game.journey.Press("elbowGreasePopup/confirmButton");
  game.journey.Wait(0.5);
  EXPECT_THAT(bar.CardIds(), ElementsAre(1));
  game.Shot("orders-first");
  bar.Drag({4, 2}, {4, 3});
  bar.Settle();
  bar.Drag({4, 3}, {6, 3});
  game.Film("orders-ready", 8, 4);

  const OrderPtr first = Order(1);
  bar.TapComplete(*first);
  EXPECT_TRUE(game.Get<OrderItemMoveModel>().IsMoving(first->InstanceId()));
  // The coins are there while the item is still in the air: payment belongs to the tap, not to the
  // landing.
  EXPECT_EQ(Coins(), 20);
  game.Film("orders-delivery", 16, 6);
  EXPECT_THAT(bar.CardIds(), ElementsAre(2));

  bar.Drag({5, 1}, {5, 4});  // the toolbox
  // Each order is looked up just before its delivery, since it has to be active by then; the
  // dereference relies on that.
  for (int id = 2; id <= 9; ++id) bar.Deliver(*Order(id));
  game.journey.Wait(1);
  EXPECT_EQ(bar.CardIds().size(), 3u);
  // Three cards stand in the bar until game time moves on; the minute brings it to five.
  game.clock.Advance(TimeSpan::FromMinutes(1));
  game.journey.Wait(1.5);
  EXPECT_EQ(bar.CardIds().size(), 5u);

  const OrderPtr last = bar.Orders().back();
  const Object& card = bar.CardOf(*last).GetObject();
  constexpr float kEndOfStrip = 912;
  EXPECT_LT(card.WorldRect().Left(), kEndOfStrip - 30);  // a glimpse of the fifth asks for a drag
  game.journey.Drag({860, 190}, {200, 190});
  game.journey.Wait(1.5);
  // Dragged to the end, the fifth card's right edge rests 24 short of the strip's end, at 888,
  // give or take 2.
  EXPECT_NEAR(card.WorldRect().Right(), kEndOfStrip - 24, 2);
  game.Shot("orders-scrolled");
  bar.GiveWhatIsMissing(*last);
  game.journey.Wait(1);
  // Once it has its items the last order moves to the front, and the scrolled strip has to return
  // to its start so that the card can be seen there.
  EXPECT_NEAR(bar.CardOf(*bar.Orders().front()).GetObject().WorldRect().Left(), 168, 2);
  EXPECT_TRUE(bar.Orders().front()->IsProgressComplete());
  game.Shot("orders-five");
}

TEST_F(OrdersJourney, ClosingTheBoardAtAnyMomentOfADeliveryLosesNothing) {
  OpenBoard();
  bar.Give(100002);
  int coins = 0;
  // The number of frames between the tap and the closing of the board; each round picks another
  // stage of the delivery.
  for (const int frames : {0, 15, 33, 38, 44, 50}) {  // in the air, landing, leaving
    const OrderPtr order = bar.Orders().front();
    bar.GiveWhatIsMissing(*order);
    bar.TapComplete(*order);
    // Kept as a running sum over the rounds, so a delivery paid twice or not at all would also
    // show in the later ones.
    coins += *order->Data().price;
    game.journey.Frames(frames);
    bar.Close();
    EXPECT_THAT(bar.Orders(), Not(Contains(order))) << frames;

    bar.Open();
    game.journey.Wait(1.5);
    EXPECT_EQ(Coins(), coins);
    // As many cards as orders: no card of a delivered order is left over, and none is missing for
    // an order that took its place.
    EXPECT_EQ(bar.CardIds().size(), bar.Orders().size());
    EXPECT_EQ(bar.ItemsInTheAir(), 0);
  }
}

TEST_F(OrdersJourney, TwoDeliveriesOverlapAndAThirdTapFindsItsItemGone) {
  // Orders 1 and 3 want the same item, of which one is given below, so the first delivery takes it
  // away from the third. Order 2 needs two items, and one of them lies in the storage instead of
  // on the board.
  WriteScript("[101002], [102001, 101001], [101002]");
  OpenBoard();
  game.Get<IStorageInventoryModel>().AddItem({.id = 101001});
  bar.Give(101002);
  bar.Give(102001);
  game.journey.Wait(1);
  // The places are noted before the first tap, because the cards may move once a delivery begins.
  std::vector<Vec2> buttons;
  for (const OrderPtr& order : bar.Orders()) {
    buttons.push_back(bar.CardOf(*order).CompleteButton().WorldCenter());
  }
  // The first button is tapped twice to show that a second tap on a delivered order neither pays
  // nor sends anything again.
  for (const Vec2 button : {buttons[0], buttons[0], buttons[1], buttons[2]})
    game.journey.Tap(button);
  // One item for order 1 and two for order 2, the one from the storage included; the third tap
  // sends none.
  EXPECT_EQ(bar.ItemsInTheAir(), 3);
  game.Film("orders-two", 12, 6);
  game.journey.Wait(0.5);

  EXPECT_EQ(Coins(), 20);
  EXPECT_THAT(bar.CardIds(), ElementsAre(3));
  EXPECT_FALSE(game.journey.IsShown("complete"));
}

TEST_F(OrdersJourney, AnEventAddsEnergyToWhatPaysWell) {
  WriteScript("[101001], [101002]");
  OpenBoard();
  // An empty answer means no bonus, so order 2 alone gets a second reward on its card.
  const auto forDearOnes = [](const OrderData& order) -> std::optional<GenericRewardSettings> {
    if (order.id != 2) return {};
    return GenericRewardSettings{.energyReward = {{2}}};
  };
  OrderEventHold event =
      game.Get<OrderEventManagerModel>().SubscribeEventBonusRewardConnector(7, forDearOnes);
  game.journey.Wait(0.5);
  EXPECT_EQ(bar.CardOf(*Order(1)).Rewards().size(), 1u);
  EXPECT_EQ(bar.CardOf(*Order(2)).Rewards().size(), 2u);
  game.Shot("orders-extra-energy");

  const int energy = game.Get<IEnergyModel>().CurrentEnergy();
  bar.GiveWhatIsMissing(*Order(2));
  bar.TapComplete(*Order(2));
  // Giving up the hold ends the event after the tap. The energy promised on the card is still
  // owed, which the check below shows.
  event = nullptr;  // it ends while the card is still there
  game.Film("orders-extra-energy-paid", 12, 6);
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + 2);
  EXPECT_EQ(Coins(), 10);
}

TEST_F(OrdersJourney, BackFromAnEventsBoardWhatIsReadyIsShownSoAndStandsFirst) {
  constexpr int kAttic = 20;
  WriteScript("[101001], [101002], [101003], [101004]");
  OpenBoard();
  bar.AddEventBoard(kAttic, {8, 6});
  // The script fills three slots, so order 4 can come in only after order 1 has left.
  bar.Deliver(*Order(1));
  // The cell is remembered because its check mark is looked for again after the return from the
  // other board.
  const Vec2Int cell = bar.Give(101004);
  game.journey.Wait(1.5);

  game.Get<IBoardChangeModel>().TryChangeBoard(kAttic);
  game.Get<OrderCoordinatorModel>().Sort();  // as when an order comes meanwhile
  game.Get<IBoardChangeModel>().TryChangeBoard(0);
  game.journey.Wait(1);
  EXPECT_TRUE(bar.ViewAt(cell).IsEffectShown(CellEffect::QuestItemCheck));
  EXPECT_TRUE(game.journey.IsShown("complete"));
  // Order 4 has its item on the main board and goes ahead of 2 and 3, although the sorting took
  // place while the other board was active.
  EXPECT_THAT(bar.CardIds(), ElementsAre(4, 2, 3));
}

TEST_F(OrdersJourney, AnOrderThatComesReadyDoesNotFadeIn) {
  WriteScript("[101001], [101002], [101003], [102001]");
  OpenBoard();
  // The item for order 4 lies ready before that order has a slot. Delivering order 1 frees one,
  // and the new card comes in complete.
  bar.Give(102001);
  bar.GiveWhatIsMissing(*Order(1));
  bar.TapComplete(*Order(1));
  game.journey.WaitUntil([&] { return bar.CardIds().front() == 4; }, 3);
  game.journey.Frames(2);
  const Object& card = bar.CardOf(*Order(4)).GetObject();
  // Two frames after the card took the front place its ready clip must already run, without a fade
  // before it.
  EXPECT_TRUE(card.Find("body")->Get<ClipPlayer>()->IsPlaying("OrderReadyToCompleteStart"));
  game.Film("orders-comes-ready", 12, 2);
}

// While the bar is touched, a card turns green where it stands, and gets in later.
TEST_F(OrdersJourney, AReadyCardThatGetsInBeforeOthersHearsOnceItCanBeSeenThere) {
  // Pay of 10, 9 and 8 puts order 1 first among ready orders. It is the one left without its item
  // at the start, so 2 and 3 stand before it.
  WriteScript("[101001], [101002], [101003]", 1);
  OpenBoard();
  const OrderPtr best = Order(1), meant = Order(2), last = Order(3);
  bar.Give(101002);
  bar.Give(101003);
  game.journey.Wait(2);
  // This is where the button of order 2 stands now. Once order 1 has moved in, the same point lies
  // on the button of order 1.
  const Vec2 place = bar.CardOf(*meant).CompleteButton().WorldCenter();
  const Rect waiting = bar.CardOf(*best).GetObject().WorldRect();

  // A touch on the waiting card, away from its button, keeps the bar from sorting anew while order
  // 1 gets its item.
  game.journey.Tap({waiting.Center().x, waiting.Top() + 30});
  bar.Give(101001);
  game.journey.Tap(bar.CardOf(*last).CompleteButton().WorldCenter());
  game.journey.Wait(0.3);
  ASSERT_TRUE(last->IsDelivered());
  ASSERT_TRUE(bar.CardOf(*best).CompleteButton().IsActiveInHierarchy());
  // Order 1 is ready but not yet in front; without this state the rest of the test would show
  // nothing.
  ASSERT_EQ(bar.CardIds().front(), meant->Id());
  ASSERT_TRUE(game.WaitUntil([&] { return bar.CardIds().front() == best->Id(); }, 5));
  game.journey.Wait(0.2);
  // A player who aimed at order 2 would hit the card that has just slid under the finger, so a tap
  // this soon must not deliver it. After a further 0.6 seconds the same tap counts.
  game.journey.Tap(place);
  EXPECT_FALSE(best->IsDelivered()) << "he was on his way to another";
  game.journey.Wait(0.6);
  game.journey.Tap(place);
  EXPECT_TRUE(best->IsDelivered());
}

TEST_F(OrdersJourney, ASlotOpensItsItemsPageUnlessALessonForbidsIt) {
  WriteScript("[102001, 102001, 102001]");
  OpenBoard();
  // Two of the three items are given, so the last slot is still missing its item while the second
  // has one.
  bar.Give(102001);
  bar.Give(102001);
  game.journey.Wait(0.5);
  game.Shot("orders-two-of-three");
  OrderItemView& slot = *bar.CardOf(*Order(1)).Items().back();
  EXPECT_EQ(slot.GetState(), OrderItemView::State::Missing);
  EXPECT_EQ(bar.CardOf(*Order(1)).Items()[1]->GetState(), OrderItemView::State::There);

  std::vector<int> pages;
  const auto listener = game.Get<ItemProgressionModel>().OnOpened.Subscribe(
      [&](const ItemProgressionSettings& page) { pages.push_back(page.selectedItemId); });
  game.Get<OrderManagerView>().SetInteractable(false);
  game.journey.Tap(slot.GetObject().WorldCenter());
  EXPECT_THAT(pages, IsEmpty());
  // The override on the slot itself outweighs both locks, that on the whole view and that on the
  // item info buttons.
  slot.OverrideInteractable(true);
  game.Get<OrderManagerView>().SetItemInfoButtonsInteractable(false);
  game.journey.Tap(slot.GetObject().WorldCenter());
  // A single entry also shows that the tap made under the lock was not kept and played back later.
  EXPECT_THAT(pages, ElementsAre(102001));
}

TEST_F(OrdersJourney, WithoutPortraitsACardNamesItsItemAndWithoutOrdersFennRests) {
  WriteScript("[101001, 102002]");
  game.WriteAsset("Settings/Remote/order-portrait-view-settings.json", "{}");
  // With no slots for further orders the bar is empty once the scripted order is delivered, and
  // that is when "halt" has to appear.
  game.WriteAsset("Settings/Remote/order-config-settings.json",
                  R"({"maxSlots":0,"minSlots":0,"reducedMaxSlots":5,"minPoolRequirement":9})");
  OpenBoard();
  EXPECT_EQ(game.journey.Label("content/description"), "Oil lamp");
  EXPECT_FALSE(game.journey.IsShown("halt"));
  game.Shot("orders-plain");
  bar.Deliver(*Order(1));
  game.journey.Wait(1.5);
  EXPECT_TRUE(game.journey.IsShown("halt"));
  game.Shot("orders-halt");
}

TEST_F(OrdersJourney, PortraitsShimmerInTurnsAndAWaitingSpecialOrderBounces) {
  WriteScript("[101001], [101002], [101003]");
  WriteBirthdayDueAtOnce();
  game.Start();
  bar.Give(104000);
  bar.Open();
  game.journey.Wait(0.5);
  std::set<int> phases;
  for (const int id : {1, 2, 3}) {
    const Object& card = bar.CardOf(*Order(id)).GetObject();
    const ClipPlayer& shimmer = *card.Find("portrait")->Get<ClipPlayer>();
    EXPECT_TRUE(shimmer.IsPlaying("Shimmer"));
    // The clip time is cut to whole seconds, so times of 0.4, 1.4 and 2.4 give 0, 1 and 2. Three
    // different values mean that the cards do not shimmer together.
    phases.insert(static_cast<int>(shimmer.Time()));
  }
  EXPECT_EQ(phases.size(), 3u);

  Object& special = game.journey.Find("specialOrder");
  const ClipPlayer& clips = *special.Get<ClipPlayer>();
  EXPECT_TRUE(clips.IsPlaying("BottomBarIconBounce"));
  for (int time = 0; time < 2; ++time) {  // the second starts it anew
    special.Get<SpecialOrdersButton>()->PlayCompleteShowAnimation();
    game.journey.Wait(0.3);
    // In the second pass 0.6 seconds have gone by since the first call. That is long enough for
    // the clip to reach CompleteIdle, as the end of the test shows, so it must have started over.
    EXPECT_TRUE(clips.IsPlaying("CompleteShow"));
  }
  game.journey.Wait(0.3);
  EXPECT_TRUE(clips.IsPlaying("CompleteIdle"));
}

TEST_F(OrdersJourney, ToastsBirthdayIsPaidOnceDespiteAKillInItsLastAct) {
  WriteBirthdayDueAtOnce();
  game.Start();
  bar.Give(104000);  // any discovery makes the orders look for a special one
  game.journey.Wait(2.5);
  game.Shot("orders-special-map");
  bar.Open();
  game.journey.Wait(0.5);
  EXPECT_THAT(bar.CardIds(), ElementsAre(1));
  game.Shot("orders-special-waiting");
  game.journey.Press("specialOrder");
  story.SkipActs();

  ASSERT_TRUE(game.Get<RewardInventoryModel>().ContainsItem(117000));
  bar.Open();
  game.journey.Press("rewardBox");
  game.journey.Wait(1.5);
  // The popup may or may not come, and left open it would cover the bar.
  if (game.journey.IsShown("newGenerator")) game.journey.Press("newGenerator/ok");
  game.journey.Wait(1);
  EXPECT_THAT(bar.CardIds(), ElementsAre(201, 1));
  game.Shot("orders-special");
  bar.Give(118004);
  bar.Give(118004);
  game.journey.Wait(1);
  game.Shot("orders-special-ready");
  bar.TapComplete(*Order(201));
  ASSERT_EQ(Coins(), 300);
  game.Film("orders-special-delivery", 12, 10);
  // The save holds the paid coins but not yet the end of the story, which is the state that could
  // tempt the game to pay again.
  game.SaveNow();
  game.Kill();

  game.Start();
  // The order is still active after the restart, but what was paid for must not be completed a
  // second time. It leaves once the acts are over.
  EXPECT_FALSE(game.Get<IOrderManagerModel>().CanCompleteOrder(*Order(201)));
  story.SkipActs();
  EXPECT_EQ(Order(201), nullptr);
  EXPECT_EQ(Coins(), 300);
  // The special generator and its items have to be gone from the board along with the order.
  EXPECT_THAT(bar.Ids(), Not(Contains(testing::AnyOf(117000, 118004))));
}

// Whatever was saved last: its coins are those of its deliveries, and its bar is the rest.
TEST_F(OrdersJourney, KilledAroundDeliveriesNoOrderIsPaidTwiceOrLost) {
  // A fixed seed gives the same draws on each run, so a failure can be repeated.
  RandomProvider chance(3);
  // coinsAfter[n] is the balance after n deliveries and idOf[n] the order delivered next, so
  // coinsAfter is one entry longer.
  std::vector<int> coinsAfter = {0};  // so many deliveries
  std::vector<int> idOf;
  for (int round = 0; round < Rounds(4, 200); ++round) {
    OpenBoard();
    if (bar.FreeCellsWith(100002).empty()) bar.Give(100002);
    // The loaded save itself tells how many deliveries survived the kill, and this number picks
    // the expected coins and order.
    const auto delivered =
        static_cast<size_t>(game.Get<IOrderManagerModel>().CompletedOrderCount());
    ASSERT_LT(delivered, coinsAfter.size());
    ASSERT_EQ(Coins(), coinsAfter[delivered]);
    // Here the last delivery was not saved, so its order must still be in the bar.
    if (delivered < idOf.size()) ASSERT_TRUE(Order(idOf[delivered])) << "it was lost";
    if (delivered > 0 && idOf[delivered - 1] <= 9 && idOf[delivered - 1] > 0) {
      ASSERT_FALSE(Order(idOf[delivered - 1])) << "it came back";
    }
    // Deliveries that the kill undid are forgotten. If two of three survived, coinsAfter shrinks
    // from four entries to three and idOf from three to two.
    coinsAfter.resize(delivered + 1);
    idOf.resize(delivered);

    const OrderPtr order = FirstOrderThatIsNoFiller();
    bar.GiveWhatIsMissing(*order);
    // With this save just before the tap, a kill can undo no more than the one delivery that
    // follows.
    game.SaveNow();
    bar.TapComplete(*order);
    coinsAfter.push_back(coinsAfter.back() + *order->Data().price);
    idOf.push_back(order->Id());
    game.journey.Frames(chance.Range(0, 60));
    // Rounds with and without this save let the kill leave a state from after the payment or from
    // before it.
    if (chance.Range(0, 3) > 0) game.SaveNow();
    game.Kill();
    game.clock.Advance(TimeSpan::FromMinutes(chance.Range(0, 20)));
  }
}

}  // namespace

TEST(OrderBar, ACardThatCannotBeShownIsMissingAlone) {
  auto script = BuiltInSettings<RiggedOrderCollectionSettings>("Remote/rigged-order-settings");
  script.groups.at(0).maxSlots = 2;
  TestGame game;
  game.WriteAsset("Settings/Remote/rigged-order-settings.json", ToJson(script));
  OrderMoves bar(game);
  game.Start();
  bar.Open();
  game.journey.Wait(0.5);
  const std::vector<int> all = bar.CardIds();
  ASSERT_GE(all.size(), 2u);
  // The handler throws for the first card and returns an empty badge for the others, so the
  // failure is tied to one order.
  game.Get<ExtraPointCallbackProvider>().SubscribeOrderCompletion(
      7, {.cardItemBadgeSetup = [first = all[0]](const IOrderModel& order) -> BadgeSetup {
        if (order.Id() == first) throw InvalidOperationError("no badge for this one");
        return {};
      }});
  bar.Give(100000);
  game.journey.Wait(1);
  // The other cards must keep their order. The ASSERT_GE above makes sure that there is at least
  // one of them, so this cannot pass on an empty list.
  EXPECT_THAT(bar.CardIds(), testing::ElementsAreArray(all.begin() + 1, all.end()));
  EXPECT_THAT(game.Errors(), Contains(testing::HasSubstr("no badge for this one")));
}
