/*
 * Plays an event of eight boxes that are opened in order, for nothing, for gems or for money, and
 * checks above all that a paid box is given once and with the contents it was sold with. A
 * purchase goes through the store's answer to the fulfillment, which gives the contents and moves
 * the event on if that box is still in front. Some tests cut in between: they kill the game, let
 * the event run out or change the settings while the money is on its way.
 */
#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/buying_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "base/files.h"
#include "catalog/card_pack_database.h"
#include "economy/rewards/reward_manager.h"
#include "events/almanac/almanac_model.h"
#include "events/almanac/editions.h"
#include "events/findings/event_findings_fulfillment.h"
#include "events/findings/findings_event_model.h"
#include "platform/engine/drawing/image.h"

namespace {

struct LostAndFound : testing::Test {
  LostAndFound() {
    // Friday night of an odd week.
    game.clock.Advance(TimeSpan::FromHours(10 * 24 + 10));
  }
  ~LostAndFound() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  FindingsEventModel& Event() { return game.Get<FindingsEventModel>(); }
  // Counts the boxes given so far, so 4 means that the fifth is in front.
  int Opened() { return Event().GetEventData()->cycledPackIndex; }
  int RewardBox() { return game.Get<IRewardManagerModel>().GetRewardInventoryCount(0); }
  void Press(const std::string& name) {
    game.journey.Press(name);
    game.journey.Wait(1);
  }
  void Start() {
    town.StartAfter(12);
    WaitForTheStore();
  }
  void Restart() {
    game.Kill();
    game.Start();
    WaitForTheStore();
  }
  void WaitForTheStore() {
    ASSERT_TRUE(game.WaitUntil([&] { return shop.Till().Initialized(); }));
    // Comes with Start() and Restart() alike, so another answer has to be set after them. The
    // tests with late money start again by game.Start(), which leaves this line out.
    shop.Store().SetAnswer(StoreAnswer::Buy());
  }
  // Opens the box in front, and sees the next one come.
  void OpenBox() {
    // The window must be open already. The count is taken before the tap, as a box may arrive some
    // frames later and the wait needs something to compare with.
    const int opened = Opened();
    Press("purchaseButton");
    ASSERT_TRUE(game.WaitUntil([&] { return Opened() == opened + 1; }, 5));
    game.journey.Wait(1);
    Press("MultipleEarnedItemView/overlay");
    game.journey.Wait(3);
  }

  TestGame game;
  TownMoves town{game};
  BuyingMoves shop{game};
};

}  // namespace

TEST_F(LostAndFound, GivesEightBoxesForNothingForGemsAndForMoney) {
  Start();
  game.Shot("lost-1-badge");
  Press("lostBadge");
  game.Shot("lost-2-open");
  const int gems = shop.Gems();

  Press("purchaseButton");
  game.Shot("lost-3-found");
  game.journey.Press("MultipleEarnedItemView/overlay");
  game.Film("lost-next", 12, 12);
  game.journey.Wait(2);
  EXPECT_EQ(Opened(), 1);
  for (int box = 2; box <= 8; ++box) {
    OpenBox();
    game.Shot("lost-box-" + std::to_string(box));
  }
  EXPECT_TRUE(Event().IsEventCompleted());
  // Two boxes cost 10 and 25 gems, and two held 60 and 160: 185 more than before.
  EXPECT_EQ(shop.Gems(), gems - 10 - 25 + 60 + 160);
  EXPECT_EQ(Event().GetEventData()->premiumCycledPackIndex, 4);
  Press("closeButton");
  EXPECT_EQ(Event().CurrentEventStatus(), EventStatus::Finished);
  EXPECT_FALSE(game.journey.IsShown("lostBadge"));
}

// The next start has exactly that box, once, whenever the game dies.
TEST_F(LostAndFound, GivesABoxThatWasPaidForOnce) {
  Start();
  Press("lostBadge");
  for (int box = 1; box <= 4; ++box) OpenBox();
  game.SaveNow();
  const int gems = shop.Gems();
  game.journey.Press("purchaseButton");
  int frames = 0;
  // The first round dies 1 frame after the tap, the second 2 frames after, and so on until a death
  // comes late enough for the box to survive it. Up to then the gems and the count must both be
  // untouched, and the count of frames has to stay below 60.
  while (shop.Gems() == gems) {  // each time a little later
    game.journey.Frames(++frames);
    Restart();
    game.journey.Wait(2);
    if (shop.Gems() != gems) break;
    EXPECT_EQ(Opened(), 4);
    ASSERT_LT(frames, 60);
    Press("lostBadge");
    game.journey.Press("purchaseButton");
  }
  EXPECT_EQ(shop.Gems(), gems + 60);
  EXPECT_EQ(Opened(), 5);
  // One more start must not pay again, as it would if the purchase were still open.
  Restart();
  game.journey.Wait(3);
  EXPECT_EQ(shop.Gems(), gems + 60);
  EXPECT_EQ(Opened(), 5);
}

TEST_F(LostAndFound, PaysWhatWasInTheBoxWhenTheMoneyComesAfterItsEnd) {
  Start();
  Press("lostBadge");
  for (int box = 1; box <= 4; ++box) OpenBox();
  const int gems = shop.Gems();
  shop.Store().SetAnswer(StoreAnswer::Named("BuyLater"));
  game.journey.Press("purchaseButton");
  game.clock.Advance(TimeSpan::FromDays(3));
  game.journey.Wait(2);
  EXPECT_EQ(Event().CurrentEventStatus(), EventStatus::Finished);
  EXPECT_FALSE(game.journey.IsShown("purchaseButton"));
  game.SaveNow();
  game.Kill();
  game.wantsGreetings = true;
  game.Start();
  // The event is finished and its window gone, yet the fifth box's 60 gems are paid at the next
  // start.
  ASSERT_TRUE(game.WaitUntil([&] { return shop.Gems() != gems; }));
  game.journey.Wait(2);
  game.Shot("lost-late-money");
  EXPECT_EQ(shop.Gems(), gems + 60);
}

TEST_F(LostAndFound, IsClosedWhenTheAlmanacHasEndedInTheSameNight) {
  Start();
  game.Get<ZidezadePassEventModel>().Start();
  game.wantsGreetings = true;
  Press("lostBadge");
  game.clock.Advance(TimeSpan::FromDays(30));
  game.journey.Wait(2);
  // One name alone means that the window of the boxes has gone and does not lie under the
  // Almanac's end.
  EXPECT_EQ(HudMoves(game).OpenScreens(), "zidezade-pass-event-end-ui-view");
}

TEST_F(LostAndFound, GivesWhatHeTappedAndMovesOnWhenTheBoxHasChangedMeanwhile) {
  Start();
  Press("lostBadge");
  for (int box = 1; box <= 4; ++box) OpenBox();
  const int gems = shop.Gems();
  shop.Store().SetAnswer(StoreAnswer::Named("BuyLater"));
  game.journey.Press("purchaseButton");
  game.SaveNow();
  game.Kill();
  const std::string balance = "Settings/Remote/findings-event-balance-catalog-settings.json";
  std::string settings = ReadFile("build/assets/" + balance).value();
  const std::string seen = R"("currencyAmount":60)";
  // The 60 gems are those of the fifth box. If the text were not there, find would give npos and
  // replace would throw, so changed settings cannot pass unnoticed.
  settings.replace(settings.find(seen), seen.size(), R"("currencyAmount":7)");
  game.WriteAsset(balance, settings);
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return shop.Gems() != gems; }));
  EXPECT_EQ(shop.Gems(), gems + 60);
  EXPECT_EQ(Opened(), 5);
}

TEST_F(LostAndFound, GivesAsManyBoxesAsTheProductPays) {
  Start();
  for (int box = 1; box <= 4; ++box) Event().DeliverCurrentReward();
  const GenericRewardSettings box = {.genericIAPReward = {{.isEventFindingsReward = true}}};
  const BoughtProduct two = {{.id = shop.Id("scavengerhunt.box"), .payouts = {box, box}}, {}};
  auto& payout = game.Get<EventFindingsFulfillment>();
  ASSERT_TRUE(payout.CanPay(two));
  payout.Pay(two);
  EXPECT_EQ(Opened(), 6);
  const int gems = shop.Gems();
  // Gives what belongs to the product, 60 gems for each of two boxes, but leaves the count at 6
  // because the event has moved past that box.
  payout.Pay(two);  // the current box is another one by now
  EXPECT_EQ(Opened(), 6);
  EXPECT_EQ(shop.Gems(), gems + 2 * 60);
}

// Also where the product names none, and where the event has fewer left.
TEST_F(LostAndFound, GivesEachBoxThatWasPaidFor) {
  Start();
  for (int box = 1; box <= 4; ++box) Event().DeliverCurrentReward();
  const GenericRewardSettings box = {.genericIAPReward = {{.isEventFindingsReward = true}}};
  const auto gemsFor = [&](std::vector<GenericRewardSettings> payouts) {
    const int gems = shop.Gems();
    const std::string product = Event().GetPack()->premiumRewardProductId;
    game.Get<EventFindingsFulfillment>().Pay({{.id = product, .payouts = std::move(payouts)}, {}});
    return shop.Gems() - gems;
  };
  // A product that names no payout still counts as one box.
  EXPECT_EQ(gemsFor({}), 60);
  EXPECT_EQ(Opened(), 5);
  while (Event().GetPack(1)) Event().DeliverCurrentReward();
  // The loop has stopped with the last box in front, as GetPack(1) finds none behind it. Two are
  // paid for and one is left: the count goes from 7 to 8, while the gems grow by 320.
  EXPECT_EQ(gemsFor({box, box}), 2 * 160);
  EXPECT_EQ(Opened(), 8);
}

TEST_F(LostAndFound, ShowsAnEnvelopeAsOne) {
  const std::string balance = "Settings/Remote/findings-event-balance-catalog-settings.json";
  std::string settings = ReadFile("build/assets/" + balance).value();
  const std::string energy = R"("energyReward":{"amount":20})";
  settings.replace(settings.find(energy), energy.size(),
                   R"("genericLiveOpsReward":{"eventCardPackId":1})");
  game.WriteAsset(balance, settings);
  Start();
  Press("lostBadge");
  game.Shot("lost-envelope");
  EXPECT_EQ(game.journey.Find("selectedPack/icon").Get<Image>()->Sprite(),
            game.Get<CardPackDatabase>().GetPackSpriteById(1));
}

// Whoever is past the end of the list by then has completed it with every further box.
TEST_F(LostAndFound, IsCompletedWhenItsBoxesNoLongerComeAgain) {
  const auto write = [this](const char* settings) {
    game.WriteAsset("Settings/Remote/findings-event-balance-cycle-settings.json", settings);
  };
  write(R"({"useBalanceCycling": true})");
  Start();
  for (int box = 1; box <= 9; ++box) Event().DeliverCurrentReward();
  // Nine boxes from a list of eight: the ninth was the first again, so the index is 1.
  EXPECT_EQ(Event().GetEventData()->settingsPackIndex, 1);
  EXPECT_FALSE(Event().IsEventCompleted());
  game.SaveNow();

  // Without the setting the boxes no longer come round. The index goes on from 1 to 3, and an
  // event with 11 boxes opened now counts as completed.
  write("{}");
  Restart();
  for (int box = 10; box <= 11; ++box) Event().DeliverCurrentReward();
  EXPECT_EQ(Event().GetEventData()->settingsPackIndex, 3);
  EXPECT_TRUE(Event().IsEventCompleted());
  game.Close();
  const std::string journal = game.folder.Read("data/analytics.jsonl");
  const std::string completed = R"("event":"scavenger_hunt_completed")";
  // The second search begins just behind the start of the first entry, since boxes 10 and 11 must
  // each note the completion.
  const size_t first = journal.find(completed);
  ASSERT_NE(first, journal.npos);
  EXPECT_NE(journal.find(completed, first + 1), journal.npos);
}

TEST(LostBoxes, AreNotSoldWithWhatTheGameDoesNotHave) {
  const std::string balance = "Settings/Remote/findings-event-balance-catalog-settings.json";
  const std::string shipped = ReadFile("build/assets/" + balance).value();
  const std::string product = R"("premiumRewardProductId":")";
  // Each round changes the first box, which is free, so that it costs gems or needs a product. The
  // second text ends inside the quotes, so the id is set in and what followed stays.
  for (const auto& [old, price] :
       {std::pair{R"("priceInGems":0)", R"("priceInGems":10)"},
        std::pair{product.c_str(),
                  R"("premiumRewardProductId":"com.duskward.game.scavengerhunt.box)"}}) {
    TestGame game;
    std::string settings = shipped;
    settings.replace(settings.find(old), std::string_view(old).size(), price);
    const std::string energy = R"({"energyReward":{"amount":20}})";
    settings.replace(settings.find(energy), energy.size(),
                     R"({"itemReward":{"itemId":299999,"amount":1}})");
    game.WriteAsset(balance, settings);
    game.clock.Advance(TimeSpan::FromHours(10 * 24 + 10));
    TownMoves(game).StartAfter(12);
    BuyingMoves shop{game};
    ASSERT_TRUE(game.WaitUntil([&] { return shop.Till().Initialized(); }));
    shop.Store().SetAnswer(StoreAnswer::Buy());
    game.journey.Press("lostBadge");
    game.journey.Wait(1);
    game.journey.Tap(game.journey.Find("purchaseButton").WorldCenter());
    game.journey.Wait(3);
    EXPECT_EQ(game.Get<FindingsEventModel>().GetEventData()->cycledPackIndex, 0);
    // Other errors are let through here; this one would come from asking again and again for a
    // reward that does not exist.
    EXPECT_THAT(game.Errors(),
                testing::Not(testing::Contains(testing::HasSubstr("no such reward"))))
        << "each second";
  }
}

// Only its event can give a box or a book, and only where the product pays one.
TEST(LostBoxes, AreNotSoldWhereTheirProductPaysSomethingElseNorIsTheAlmanac) {
  TestGame game;
  game.WriteAsset("Settings/Remote/iap-settings.json", R"({"values": [
      {"id": "com.duskward.game.scavengerhunt.box", "baseUsdPrice": 0.99, "rewards": [
          {"currencyReward": {"currencyType": "Hard", "currencyAmount": 60}}]},
      {"id": "com.duskward.game.seasonpass.goldenticket", "baseUsdPrice": 4.99, "rewards": [
          {"currencyReward": {"currencyType": "Hard", "currencyAmount": 60}}]}]})");
  game.clock.Advance(TimeSpan::FromHours(10 * 24 + 10));
  TownMoves(game).StartAfter(12);
  BuyingMoves shop{game};
  ASSERT_TRUE(game.WaitUntil([&] { return shop.Till().Initialized(); }));
  const std::string box = shop.Id("scavengerhunt.box");
  // The till knows the box, so the missing Product() below is due to what the product pays.
  ASSERT_TRUE(game.Get<IIAPProductManagerModel>().Find(box));
  EXPECT_FALSE(game.Get<FindingsEventModel>().GetPurchaseModel(box)->Product());
  EXPECT_FALSE(game.Get<ZidezadePassEditions>().standard.Product());
}

// A later version may lack what lay in it.
TEST(LostBoxes, ThatCannotBeGivenAsTheyWereSoldAreGivenAsTheyAreNow) {
  TestGame game;
  BuyingMoves shop{game};
  shop.StartAndOpen();
  shop.Store().SetAnswer(StoreAnswer::Buy());
  // The first note can be read but names an item that the game lacks, the second is no JSON at
  // all. Either way the box is given with its present 60 gems.
  for (const char* contents : {R"([{"itemReward": {"itemId": 999999, "amount": 1}}])", "?"}) {
    const int gems = shop.Gems();
    shop.Till().InitiatePurchase(shop.Id("scavengerhunt.box"),
                                 {{FindingsEventModel::kContentsNote, contents}});
    EXPECT_TRUE(game.WaitUntil([&] { return shop.Gems() == gems + 60; }));
  }
}
