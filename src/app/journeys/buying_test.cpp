/*
 * Buys goods for money through the test store and follows them until they are in the purse or the
 * inventory. A test either presses the buttons of the store window itself or hands Buy a prepared
 * StoreAnswer, which may buy, refuse, come late or stay away. Windows, receipts and cards are
 * checked on the way, and gems are compared with a count taken before the purchase. The last test
 * mixes these answers at random with kills, reloads, a full disk and a lost connection, and then
 * holds the purse against the sales that the store has recorded.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <string>

#include "app/testing/buying_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/gifts/remote_reward_model.h"
#include "events/almanac/almanac_model.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/shell/device.h"
#include "toolkit/random.h"

namespace {

class Buying : public testing::Test {
 protected:
  // The object must carry an Image, since the result of Get is dereferenced without a check.
  std::string ShownPicture(const std::string& id) {
    return std::string(game.journey.Find(id).Get<Image>()->Sprite());
  }

  void StartInDaylight() {
    moves.StartAndOpen();
    game.journey.Wait(2);
  }

  TestGame game;
  BuyingMoves moves{game};
};

TEST_F(Buying, AsksInTheWindowOfTheTestStore) {
  StartInDaylight();
  const int gems = moves.Gems();
  moves.Buy("hardcurrency.jar");
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("TestStoreView"); }));
  game.journey.Wait(1);
  game.Shot("test-store");
  EXPECT_EQ(game.journey.Label("TestStoreView/price"), "$4.99");
  game.journey.Press("TestStoreView/cancel");
  game.journey.Wait(1);
  // Cancelling is the player's own wish, so neither the waiting sign nor an error may remain.
  EXPECT_FALSE(game.journey.IsShown("IAPWaitingFeedback"));
  EXPECT_FALSE(game.journey.IsShown("IAPPurchaseErrorPopupUIView"));
  EXPECT_EQ(moves.Gems(), gems);

  moves.Buy("hardcurrency.jar");
  game.WaitUntil([&] { return game.journey.IsShown("TestStoreView"); });
  game.journey.Wait(1);
  game.journey.Press("TestStoreView/buy");
  game.WaitUntil([&] { return game.journey.IsShown("EarnedItemView"); });
  // A tenth of a second after the view appears its panels must already be opaque, so a slow
  // fade-in would fail here.
  game.journey.Wait(0.1);
  for (const Panel* panel : game.journey.Find("EarnedItemView").Collect<Panel>()) {
    EXPECT_EQ(panel->GetObject().opacity, 1) << "the town does not shine through the night";
  }
  game.Film("its-yours", 12, 6);
  game.journey.Press("tapCatcher");
  game.Film("its-in-the-purse", 12, 4);
  EXPECT_TRUE(game.journey.IsShown("SpriteParticleUIView"));
  game.journey.Wait(2);
  EXPECT_FALSE(game.journey.IsShown("EarnedItemView"));
  // The count dates from before the cancelled attempt, so this also shows that only the second one
  // brought gems.
  EXPECT_EQ(moves.Gems(), gems + 220);
}

TEST_F(Buying, TheReceiptNamesGoodsAsTheirCardsDo) {
  StartInDaylight();
  // The map is walked in the order of its keys, so scavengerhunt.box comes second and not last.
  for (const auto& [product, name] :
       std::map<std::string, std::string>{{"bundle.tools", "Tool bag"},
                                          {"seasonpass.goldenticket", "The Hardback edition"},
                                          {"seasonpass.goldenticket.more", "Hardback and more"},
                                          {"scavengerhunt.box", "Lost & Found"}}) {
    moves.Buy(product);
    ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("TestStoreView"); }));
    game.journey.Wait(0.5);
    game.Shot("test-store-" + product);
    EXPECT_EQ(game.journey.Label("TestStoreView/name"), name);
    // Nothing is bought here; cancelling clears the way for the next product.
    game.journey.Press("TestStoreView/cancel");
    game.journey.Wait(1);
  }
}

TEST_F(Buying, ShowsACardForTheBundleAndOneForEachThingInIt) {
  // The settings are written before the game starts, so that it loads with this bundle of two
  // rewards.
  game.WriteAsset("Settings/Remote/iap-settings.json", R"({"values": [
      {"id": "com.duskward.game.bundle.lunch", "baseUsdPrice": 1.99, "consumable": true, "rewards": [
          {"energyReward": {"amount": 50}}, {"itemReward": {"itemId": 604000, "amount": 1}}]}]})");
  StartInDaylight();
  moves.Buy("bundle.lunch", StoreAnswer::Buy());
  game.WaitUntil([&] { return game.journey.IsShown("EarnedItemView"); });
  HudMoves(game).Escape();  // it is no screen that can be left
  game.journey.Wait(1);
  game.Shot("its-yours-bundle");
  EXPECT_EQ(ShownPicture("portraitBundleIcon"), "bundle-lunch");
  // Three cards are one for the bundle, one for the energy and one for the item.
  for (int card = 0; card < 3; ++card) {
    ASSERT_TRUE(game.journey.IsShown("EarnedItemView"));
    game.journey.Press("tapCatcher");
    game.journey.Wait(0.7);
  }
  EXPECT_FALSE(game.journey.IsShown("EarnedItemView")) << "a brisk finger loses no tap";
  EXPECT_TRUE(game.Get<RewardInventoryModel>().ContainsItem(604000));
}

TEST_F(Buying, SaysWhatWasNotBoughtAndWhy) {
  StartInDaylight();
  for (const auto& [product, picture] : {std::pair("hardcurrency.jar", "gems-jar"),
                                         {"seasonpass.goldenticket", "hardback-closed"},
                                         {"scavengerhunt.box", "luggage-sign"}}) {
    // The refusal has to show the picture that belongs to the product, together with the reason
    // the store gave.
    moves.Buy(product, StoreAnswer::Refuse(PurchaseFailureReason::PaymentDeclined));
    game.Shot("waiting");
    ASSERT_TRUE(
        game.WaitUntil([&] { return game.journey.IsShown("IAPPurchaseErrorPopupUIView"); }));
    game.journey.Wait(1);
    game.Shot(std::string("refusal-") + picture);
    EXPECT_EQ(ShownPicture("iapItemIcon"), picture);
    EXPECT_THAT(game.journey.Label("descriptionText"), testing::HasSubstr("PaymentDeclined"));
    game.journey.Press("IAPPurchaseErrorPopupUIView/okButton");
    game.journey.Wait(1);
  }

  moves.Buy("hardcurrency.jar", StoreAnswer::Named("Nothing"));
  // The store stays silent. At 29 s the game must still be waiting, and at 31 s it must have given
  // up.
  game.journey.Wait(29);
  EXPECT_TRUE(game.journey.IsShown("IAPWaitingFeedback"));
  game.journey.Wait(2);
  EXPECT_FALSE(game.journey.IsShown("IAPWaitingFeedback"));
  game.Shot("no-answer");
  // Silence is not a refusal: the money may have been taken, so the text promises the goods
  // instead of naming a failure.
  EXPECT_EQ(game.journey.Label("descriptionText"), "If you have paid,\nit will come by itself.");

  moves.Buy("hardcurrency.jar", StoreAnswer::Named("BuyLater"));
  // This answer comes after the waiting has ended. At 32 s there is a message but no card; ten
  // seconds later the goods arrive and the message is gone.
  game.journey.Wait(32);
  EXPECT_TRUE(game.journey.IsShown("IAPPurchaseErrorPopupUIView"));
  EXPECT_EQ(moves.TakeCards(), 0);
  game.journey.Wait(10);
  EXPECT_EQ(moves.TakeCards(), 1);
  EXPECT_FALSE(game.journey.IsShown("IAPPurchaseErrorPopupUIView"));
}

TEST_F(Buying, IsRefusedOnceMoreOverAnEventThatHasEndedMeanwhile) {
  TownMoves(game).StartAfter(20);
  game.Get<ZidezadePassEventModel>().Start();
  // This test does not start through StartAndOpen, so it has to wait for the till itself before it
  // buys.
  ASSERT_TRUE(game.WaitUntil([&] { return moves.Till().Initialized(); }));
  game.wantsGreetings = true;
  const auto beRefused = [&] {
    moves.Buy("hardcurrency.jar", StoreAnswer::Refuse(PurchaseFailureReason::PaymentDeclined));
    game.journey.Wait(3);
  };
  beRefused();
  // The jump past the end of the event is made without pressing away the first refusal, so the end
  // view and the second refusal both have to find their place.
  game.clock.Advance(TimeSpan::FromDays(30));
  game.journey.Wait(2);
  ASSERT_TRUE(game.journey.IsShown("ZidezadePassEventEndUIView"));
  beRefused();
  game.Shot("buying-refused-over-an-end");
  game.journey.Press("IAPPurchaseErrorPopupUIView/okButton");
  // The button closes the refusal on top and must leave the end view beneath it standing.
  EXPECT_FALSE(game.journey.IsShown("IAPPurchaseErrorPopupUIView"));
  EXPECT_TRUE(game.journey.IsShown("ZidezadePassEventEndUIView"));
}

// The bundle holds 60 gems and an item that cannot be given. The gems must not come alone: nothing
// is handed over until the whole bundle can be.
TEST_F(Buying, WaitsUntilItCanBeGivenWhole) {
  const std::string products = "Settings/Remote/iap-settings.json";
  game.WriteAsset(products, R"({"values": [
      {"id": "com.duskward.game.bundle.lunch", "baseUsdPrice": 1.99, "consumable": true, "rewards": [
          {"currencyReward": {"currencyType": 1, "currencyAmount": 60}},
          {"itemReward": {"itemId": 999999, "amount": 1}}]}]})");
  StartInDaylight();
  const int gems = moves.Gems();
  moves.Buy("bundle.lunch", StoreAnswer::Buy());
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("IAPPurchaseErrorPopupUIView"); }));
  game.journey.Wait(1);
  game.Shot("paid-later");
  EXPECT_EQ(game.journey.Label("titleText"), "Paid");
  EXPECT_EQ(moves.Gems(), gems);
  game.Close();

  // With the written settings gone, the purchase that was left open is completed at the next
  // start. The data folder stays, so the earlier count of gems still serves as the baseline.
  std::filesystem::remove(game.folder.Path("assets/" + products));
  StartInDaylight();
  EXPECT_EQ(moves.TakeCards(), 4);
  EXPECT_EQ(moves.Gems(), gems + 60);
}

TEST_F(Buying, ShowsACardForEachGift) {
  StartInDaylight();
  const auto& gifts = game.Get<RemoteRewardModel>();
  // The gifts are raised directly on the event, one right after the other, so the second has to
  // wait for its card and must not replace the first.
  gifts.OnGiftGranted.Raise({.currencyReward = {{CurrencyType::Hard, 7}}});
  gifts.OnGiftGranted.Raise(GenericRewardSettings::CreateItemRewardSettings(101003, 1));
  EXPECT_EQ(moves.TakeCards(), 2);
}

// With any answer of the store, a full disk, no connection, and kills and reloads at any moment,
// also while the map loads.
TEST_F(Buying, PaysOnceHoweverItGoes) {
  using enum PurchaseFailureReason;
  // The seed is fixed, so a failing round can be repeated; the trace below names its number.
  RandomProvider lot(7);
  // A directory with something in it takes the name of the temporary save file, so the file cannot
  // be written there.
  const std::string diskFull = game.folder.Path("data/GameSaves/ActiveSave.json.tmp");
  const auto fillDisk = [&](bool isFull) {
    // Clearing first lets this be called in any state, to fill the disk as well as to free it.
    std::filesystem::remove_all(diskFull);
    if (isFull) std::filesystem::create_directories(diskFull + "/in the way");
  };
  moves.StartAndOpen();
  // The starting count must be on disk, or a kill in the first round could take the game back to
  // before it.
  game.SaveNow();
  const int gems = moves.Gems();
  for (int purchase = 0; purchase < Rounds(15, 500); ++purchase) {
    SCOPED_TRACE(purchase);
    // Three of seven answers buy at once, so enough sales come together among the late, silent and
    // refused ones.
    const StoreAnswer answers[] = {StoreAnswer::Buy(),
                                   StoreAnswer::Buy(),
                                   StoreAnswer::Buy(),
                                   StoreAnswer::Named("BuyLater"),
                                   StoreAnswer::Named("Nothing"),
                                   StoreAnswer::Refuse(UserCancelled),
                                   StoreAnswer::Refuse(PaymentDeclined)};
    // The upper end of Range is excluded, as the index into the answers also needs. The connection
    // is thus lost in one round of eight, and the disk is full in one of eight.
    game.Get<Device>().SetReachable(lot.Range(0, 8) > 0);
    fillDisk(lot.Range(0, 8) == 0);
    moves.Buy("hardcurrency.pocketful", answers[lot.Range(0, std::ssize(answers))]);
    game.journey.Frames(lot.Range(0, 12));
    // One draw in four kills the game, one reloads it, and the other two just let it run on.
    switch (lot.Range(0, 4)) {
      case 0:
        game.Kill();
        // Half of the kills are followed by a second one up to 89 frames into the next start,
        // which can strike while the map loads.
        if (lot.Range(0, 2) == 0) {
          game.journey.Start();
          game.journey.Frames(lot.Range(0, 90));
          game.Kill();
        }
        fillDisk(false);
        moves.StartAndOpen();
        break;
      case 1:
        game.Session().Reload();
        ASSERT_TRUE(game.WaitForReload());
        break;
      default:
        game.journey.Frames(lot.Range(0, 60));
    }
  }
  // A last kill and a start with a free disk give the open deliveries their chance to be made
  // good.
  game.Kill();
  fillDisk(false);
  moves.StartAndOpen();
  EXPECT_TRUE(game.WaitUntil([&] { return moves.Store().OpenDeliveries().empty(); }));
  // Each recorded sale is worth 80 gems, so 6 sales must have brought 480. A lost delivery gives
  // less, and a double one more.
  EXPECT_EQ(moves.Gems(), gems + 80 * std::ssize(moves.Store().Sales()));
  // Without enough sales the sum above would hold even if hardly anything had been tried.
  EXPECT_GT(std::ssize(moves.Store().Sales()), Rounds(3, 150));
}

}  // namespace
