/*
 * Plays whole purchases through a BuyingGame, which joins the store, the listener, the payments
 * and the save on one folder. That folder stands for a device: destroying a game and building
 * another on it is a restart, and copying only store.json to a second folder gives a device that
 * knows the sales but lacks the save. Steps moves a game on by a number of steps, so a test can
 * stop it halfway. With the default rewards a pocketful pays 80 gems.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "shop/products/currency_products.h"
#include "shop/testing/buying_game.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The games of a test share this folder unless they name another, so what one leaves on the disk
// meets the next.
class Purchases : public testing::Test {
 protected:
  // Plays until everything is settled, and looks at what there is.
  int GemsAfterNextStart() {
    BuyingGame game(folder.Path());
    game.PlayOn();
    EXPECT_THAT(game.store.OpenDeliveries(), IsEmpty());
    return game.Gems();
  }

  // The store sells gems that the game can't pay out yet.
  static void BuyUnpaid(BuyingGame& game) {
    // The delivery arrives, cannot be paid, and stays open at the store.
    game.payout.isBroken = true;
    game.PlayOn();
    game.listener.InitiatePurchase(BuyingGame::kPocketful);
    game.Steps(20);
  }

  const TemporaryFolder folder;
};

// The inner game ends after the given number of steps, anywhere between the tap and the end of the
// purchase, and the next one has to put things right. Sales and gems add up in the one folder over
// all 15 rounds, so a lost or doubled payment in one of them shows.
TEST_F(Purchases, ArePaidOnceWhereverTheGameIsKilled) {
  constexpr int kSteps = 15;  // from the tap until nothing is left to do
  for (int step = 0; step < kSteps; ++step) {
    SCOPED_TRACE(step);
    {
      BuyingGame game(folder.Path());
      game.PlayOn();
      game.listener.InitiatePurchase(BuyingGame::kPocketful);
      game.Steps(step);
    }
    BuyingGame game(folder.Path());
    game.PlayOn();
    EXPECT_EQ(game.Gems(), 80 * std::ssize(game.store.Sales()));
    EXPECT_THAT(game.store.OpenDeliveries(), IsEmpty());
    // Guards against passing with no sales at all: at step 8 more than 80 gems are needed, at step
    // 14 more than 560.
    if (step > kSteps / 2) EXPECT_GT(game.Gems(), 80 * (step - kSteps / 2));
  }
}

TEST_F(Purchases, AreNotBegunBeforeTheyAreOnTheDisk) {
  BuyingGame game(folder.Path());
  std::vector<PurchaseFailureReason> reasons;
  const auto errors = game.listener.OnPurchaseError.Subscribe(
      [&](const PurchaseFailure& failure) { reasons.push_back(failure.reason); });
  game.PlayOn();
  // Each write to /dev/full fails for lack of space, so the save cannot be written and the store
  // must not be asked.
  std::filesystem::create_symlink("/dev/full", folder.Path("ActiveSave.json.tmp"));
  game.listener.InitiatePurchase(BuyingGame::kPocketful);
  game.Steps(10);
  EXPECT_THAT(reasons, ElementsAre(PurchaseFailureReason::Unknown));
  EXPECT_THAT(game.store.OpenDeliveries(), IsEmpty());
}

TEST_F(Purchases, WaitWhileTheyCannotBePaidWhole) {
  {
    BuyingGame game(folder.Path());
    int delays = 0;
    const auto delayed = game.payments.OnPaymentDelayed.Subscribe([&](const auto&) { ++delays; });
    BuyUnpaid(game);
    EXPECT_EQ(game.Gems(), 0);
    EXPECT_EQ(delays, 1);
    EXPECT_EQ(game.store.OpenDeliveries().size(), 1u);
  }
  EXPECT_EQ(GemsAfterNextStart(), 80);
  // The second start shows that the payment was saved and is not made again.
  EXPECT_EQ(GemsAfterNextStart(), 80);
}

TEST_F(Purchases, PayAllOrNothing) {
  const GenericRewardSettings gems = {.currencyReward = {{CurrencyType::Hard, 80}}};
  // An amount of 0 cannot be granted, and it blocks the 80 gems beside it, too.
  const GenericRewardSettings nothing = {.currencyReward = {{CurrencyType::Hard, 0}}};
  {
    BuyingGame game(folder.Path(), {gems, nothing});
    game.PlayOn();
    game.listener.InitiatePurchase(BuyingGame::kPocketful);
    game.Steps(20);
    EXPECT_EQ(game.Gems(), 0);
  }
  EXPECT_EQ(GemsAfterNextStart(), 80);
}

TEST_F(Purchases, PayWhatTheCardHasShownAlsoIfTheProductHasLeft) {
  {
    BuyingGame game(folder.Path());
    BuyUnpaid(game);
  }
  BuyingGame game(folder.Path());
  // The request in the save carries what the card promised, so the empty catalog does not matter.
  game.catalog.Set(ProductCatalogSettings());
  game.PlayOn();
  EXPECT_EQ(game.Gems(), 80);
}

// Whichever save the game goes on with gets what is open.
TEST_F(Purchases, RestWhileAnotherSaveMayTakeOver) {
  std::string saveBefore;
  {
    BuyingGame game(folder.Path());
    game.PlayOn();
    game.machine.Wait(game.machine.persistence.Flush(false));
    // The save as it was before the purchase; it comes back below as the one that takes over.
    saveBefore = folder.Read("ActiveSave.json");
    game.listener.InitiatePurchase(BuyingGame::kPocketful);
    UIHold choice = game.manager.HoldPayments();
    game.Steps(20);
    EXPECT_EQ(game.Gems(), 0);
    choice = {};
    // Without a step in between: the end of the last hold pays at once.
    EXPECT_EQ(game.Gems(), 80);
    game.reloads.OnReload.Raise();  // the goods are not on the disk yet
    game.Steps(20);
    // The reload stops payments before the save is through, so the store is not told to consume
    // and delivers again to the older save.
    EXPECT_EQ(game.store.OpenDeliveries().size(), 1u);
  }
  folder.Write("ActiveSave.json", saveBefore);
  EXPECT_EQ(GemsAfterNextStart(), 80);
}

// And the store delivers again what it has not seen consumed.
TEST_F(Purchases, OfAGameThatIsGivenUpArePaidOnceInTheOther) {
  UserIAPData bought;
  {
    BuyingGame game(folder.Path());
    game.PlayOn();
    const auto buy = [&](StoreAnswer answer) {
      game.store.SetAnswer(answer);
      game.listener.InitiatePurchase(BuyingGame::kPocketful);
      game.Steps(20);
    };
    // Four ends: paid, refused, unanswered, and delivered but not payable. Only the first and the
    // last are owed to the other game.
    buy(StoreAnswer::Buy());
    buy(StoreAnswer::Refuse(PurchaseFailureReason::PaymentDeclined));
    buy(StoreAnswer::Named("Nothing"));
    game.payout.isBroken = true;
    buy(StoreAnswer::Buy());
    bought = game.purchases;
  }
  const TemporaryFolder otherDevice;
  otherDevice.Write("store.json", folder.Read("store.json"));
  BuyingGame game(otherDevice.Path());
  // Twice, and once more after paying: a repeated takeover must not open anything again.
  for (int i = 0; i < 2; ++i) IAPLogger::TakeOver(game.purchases, bought);
  game.PlayOn();
  IAPLogger::TakeOver(game.purchases, bought);
  game.PlayOn();
  EXPECT_EQ(game.Gems(), 2 * 80);
  // Both had come before this game began, so Show puts them into one bundle.
  EXPECT_EQ(game.cards.cards.size(), 1u);
  EXPECT_THAT(game.store.OpenDeliveries(), IsEmpty());
  EXPECT_EQ(game.purchases.pendingPurchases.size(), 1u);  // the one without an answer
}

// Each case merges givenUp into own and lists what is open afterwards. An entry reads as its own
// number, then the store's, then "paid" if it was paid in the other game: "b2 paid" is purchase b
// with store number 2.
TEST(TakenOverPurchases, AreThoseThatThisGameLacks) {
  const auto request = [](const char* id, int day = 1) {
    return PendingPurchaseData{.internalTransactionId = id, .dateStarted = DateTime(2025, 1, day)};
  };
  const auto paid = [](const char* id, const char* number) {
    return CompletePurchaseData{
        .storeTransactionId = number, .internalTransactionId = id, .success = true};
  };
  PendingPurchaseData come = request("a");  // and could not be given yet
  come.storeTransactionId = "1";
  // Its own number takes the place of the missing one when it is taken over, hence "aa paid"
  // below.
  const CompletePurchaseData ofAnOldVersion = {.internalTransactionId = "a", .success = true};
  const CompletePurchaseData failed = {.internalTransactionId = "a"};
  const struct {
    const char* what;
    UserIAPData givenUp, own;
    std::vector<std::string> open;  // their own numbers, and those of the store
  } cases[] = {
      {"paid in both", {{}, {paid("a", "1")}}, {{}, {paid("b", "1")}}, {}},
      {"two of a kind",
       {{}, {paid("a", "1"), paid("b", "2")}},
       {{}, {paid("a", "1")}},
       {"b2 paid"}},
      {"asked for before the games parted", {{}, {paid("a", "1")}}, {{request("a")}}, {"a1 paid"}},
      {"come here, paid there", {{}, {paid("a", "1")}}, {{come}}, {"a1 paid"}},
      {"come there", {{come}}, {{request("a")}}, {"a1"}},
      {"come there, paid here", {{come}}, {{}, {paid("b", "1")}}, {}},
      {"asked for there", {{request("a")}}, {}, {"a"}},
      {"asked for in both", {{request("a")}}, {{request("a")}}, {"a"}},
      {"answered here", {{request("a")}}, {{}, {paid("a", "1")}}, {}},
      {"refused here", {{request("a")}}, {{}, {failed}}, {}},
      {"refused here, sold there", {{}, {paid("a", "1")}}, {{}, {failed}}, {"a1 paid"}},
      {"refused there", {{}, {failed}}, {}, {}},
      {"without the store's number", {{}, {ofAnOldVersion}}, {}, {"aa paid"}},
      {"without it in both", {{}, {ofAnOldVersion}}, {{}, {ofAnOldVersion}}, {}},
      {"and back again", {{}, {paid("a", "a")}}, {{}, {ofAnOldVersion}}, {}},
      {"in the order of their days",
       {{request("a", 2)}},
       {{request("b", 1), request("c", 3)}},
       {"b", "a", "c"}},
  };
  for (const auto& each : cases) {
    UserIAPData own = each.own;
    // The second run must change nothing.
    for (int i = 0; i < 2; ++i) IAPLogger::TakeOver(own, each.givenUp);
    std::vector<std::string> open;
    for (const PendingPurchaseData& purchase : own.pendingPurchases) {
      open.push_back(purchase.internalTransactionId + purchase.storeTransactionId.value_or(""));
      if (purchase.additionalData.Contains(kPaidElsewhereNote)) open.back() += " paid";
    }
    EXPECT_EQ(open, each.open) << each.what;
  }
}

TEST_F(Purchases, TellHowTheyEnd) {
  using enum PurchaseFailureReason;
  const struct {
    StoreAnswer answer;
    size_t complete;  // records
    size_t failures;  // that the player hears of
    int reports;
  } cases[] = {{StoreAnswer::Buy(), 1, 0, 1},
               {StoreAnswer::Refuse(UserCancelled), 0, 0, 0},
               {StoreAnswer::Refuse(PaymentDeclined), 1, 1, 1},
               {StoreAnswer::Named("Nothing"), 0, 0, 0}};
  for (const auto& each : cases) {
    const TemporaryFolder own;
    BuyingGame game(own.Path());
    size_t failures = 0;
    const auto errors = game.pending.OnPurchaseError.Subscribe([&](const PurchaseFailure& failure) {
      ++failures;
      EXPECT_EQ(failure.note.At("box"), "7");
    });
    int ended = 0;
    const auto ends = game.payments.OnOperationCompleted.Subscribe([&] { ++ended; });
    game.PlayOn();
    game.store.SetAnswer(each.answer);
    game.pending.AddIAP(BuyingGame::kPocketful);
    EXPECT_EQ(game.pending.GetIAPBoardId(BuyingGame::kPocketful), 0);
    game.listener.InitiatePurchase(BuyingGame::kPocketful, {{"box", "7"}});
    game.Steps(20);
    // Only a store that says nothing leaves the purchase open; a cancelled one is over as well,
    // though it has no record.
    const bool isOver = each.answer.kind != StoreAnswer::Kind::Nothing;
    EXPECT_EQ(ended, isOver);
    EXPECT_EQ(failures, each.failures);
    EXPECT_EQ(game.purchases.pendingPurchases.size(), !isOver);
    EXPECT_EQ(game.pending.GetIAPBoardId(BuyingGame::kPocketful).has_value(), !isOver);
    ASSERT_EQ(game.purchases.completePurchases.size(), each.complete);
    if (each.complete == 0) continue;
    const CompletePurchaseData& purchase = game.purchases.completePurchases[0];
    EXPECT_EQ(purchase.success, each.failures == 0);
    EXPECT_EQ(purchase.error, each.answer.reason);
    EXPECT_EQ(purchase.additionalData->At("box"), "7");
    EXPECT_EQ(purchase.additionalData->Contains("ingame_time"), purchase.success);
  }
}

TEST_F(Purchases, OpenTheStoreWithTheConnection) {
  BuyingGame game(folder.Path());
  game.connection.Set(false);
  game.Start();
  // Being offline counts as a try, though the store is still closed.
  EXPECT_TRUE(game.manager.HasTriedToOpen());
  EXPECT_FALSE(game.listener.Initialized());
  game.connection.Set(true);
  game.Steps(4);
  EXPECT_TRUE(game.listener.Initialized());
  ASSERT_NE(game.products.Find(BuyingGame::kPocketful), nullptr);
}

TEST_F(Purchases, ThatNobodyHasAskedForHereMayBeLeftOpen) {
  {
    BuyingGame game(folder.Path());
    game.PlayOn();
    // Keeps the delivery unpaid and unconsumed, so that the store's file still has it open.
    const UIHold hold = game.manager.HoldPayments();
    game.listener.InitiatePurchase(BuyingGame::kPocketful);
    game.Steps(20);
  }
  const TemporaryFolder otherDevice;
  otherDevice.Write("store.json", folder.Read("store.json"));
  // In this order, since the round that pays also consumes the delivery. The other device has no
  // request for it, so it counts as restored.
  for (const bool leavesOpen : {true, false}) {
    BuyingGame game(otherDevice.Path());
    game.preferences.SetInt("disable_restore_purchase", leavesOpen);
    std::vector<bool> restored;
    const auto completed = game.payments.OnPurchaseCompleted.Subscribe(
        [&](const auto&, bool isRestoring) { restored.push_back(isRestoring); });
    game.PlayOn();
    EXPECT_EQ(game.Gems(), leavesOpen ? 0 : 80);
    EXPECT_EQ(game.store.OpenDeliveries().size(), leavesOpen);
    EXPECT_EQ(restored, leavesOpen ? std::vector<bool>() : std::vector{true});
  }
}

TEST_F(Purchases, ThatNobodyHasAskedForHereWaitForAMapThatCanPayThem) {
  {
    BuyingGame game(folder.Path());
    BuyUnpaid(game);
  }
  const TemporaryFolder otherDevice;
  otherDevice.Write("store.json", folder.Read("store.json"));
  BuyingGame game(otherDevice.Path());
  game.payout.isBroken = true;
  game.PlayOn();
  EXPECT_EQ(game.Gems(), 0);
  // Nothing is paid by this alone; the delivery waits among the open ones until play begins again.
  game.payout.isBroken = false;
  game.BeginPlay();
  EXPECT_EQ(game.Gems(), 80);
}

TEST_F(Purchases, ThatTheStoreHasTakenBackMeanwhileAreNotPaid) {
  {
    BuyingGame game(folder.Path());
    BuyUnpaid(game);
    game.machine.Wait(game.machine.persistence.Flush(false));
  }
  std::filesystem::remove(folder.Path("store.json"));
  // A request is paid without a delivery only if it was paid in another game, so this one stays
  // unpaid.
  EXPECT_EQ(GemsAfterNextStart(), 0);
}

// They come back like restored ones.
TEST_F(Purchases, ThatWaitSinceAnEarlierStartMayBeLeftOpen) {
  {
    BuyingGame game(folder.Path());
    BuyUnpaid(game);
    game.machine.Wait(game.machine.persistence.Flush(false));
  }
  for (const bool leavesOpen : {true, false}) {
    // The request is in the save with the store's number, so the delivery counts as late and the
    // preference applies to it.
    BuyingGame game(folder.Path());
    game.preferences.SetInt("disable_restore_purchase", leavesOpen);
    game.PlayOn();
    EXPECT_EQ(game.Gems(), leavesOpen ? 0 : 80);
    EXPECT_EQ(game.store.OpenDeliveries().size(), leavesOpen);
  }
}

TEST_F(Purchases, ThatLastForEverAreRestoredWhereTheyAreNotPaidYet) {
  const auto restore = [](const std::string& place) {
    BuyingGame game(place);
    ProductCatalogSettings catalog = *game.catalog.Value();
    catalog.iaps[0].consumable = false;
    game.catalog.Set(catalog);
    game.PlayOn();
    if (game.store.Sales().empty()) game.listener.InitiatePurchase(BuyingGame::kPocketful);
    game.Steps(20);
    game.listener.RestorePurchase();
    game.Steps(20);
    return game.Gems();
  };
  EXPECT_EQ(restore(folder.Path()), 80);
  // Restored again, but the record of the transaction is there: still 80, not 160.
  EXPECT_EQ(restore(folder.Path()), 80);
  const TemporaryFolder otherDevice;
  otherDevice.Write("store.json", folder.Read("store.json"));
  // The save here has no such record, so the restored purchase is paid.
  EXPECT_EQ(restore(otherDevice.Path()), 80);
}

}  // namespace
