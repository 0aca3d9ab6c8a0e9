/*
 * Plays a weekend event in a whole running game: the clock is moved to the days around it, the
 * event is joined through its badge, and clovers used on the board become points that open one
 * reward after another. The fixture holds the game and two helpers that press, deliver and give
 * items; most checks read the event, the wallets or the shown screens. Whatever alters settings or
 * looks must write them before the start that should read them. Restarts and clock jumps in
 * mid-test show what is kept, what is paid late and that it is paid once.
 */
#include <gmock/gmock.h>

#include <functional>

#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "base/files.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/wallets.h"
#include "events/dash/dash_event_model.h"
#include "events/dash/view/dash_event_views.h"
#include "hud/view/top_bar_raiser.h"
#include "platform/engine/drawing/image.h"

namespace {

// By the points checked in the first test a clover counts 1 and a four-leaf clover 3.
constexpr int kClover = 300000;
constexpr int kFourLeafClover = 300001;
constexpr int kUnicorn = 300002;
constexpr char kLooks[] = "Databases/DashEventSkinDatabase.json";

struct CloverWeekend : testing::Test {
  // Runs after the body of each test of this fixture, while the game still exists, so a logged
  // error fails even a test that only takes pictures. Tests that expect errors therefore use no
  // fixture.
  ~CloverWeekend() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  // Looked up at each call, because tests restart the game and a reference kept from before would
  // belong to the game that was closed.
  DashEventModel& Event() { return game.Get<DashEventModel>(); }
  // The wait lets the screen that the button opens arrive before the next press or picture.
  void Press(const std::string& name) {
    game.journey.Press(name);
    game.journey.Wait(1);
  }
  // It is Tuesday morning of an even week.
  void StartOnFridayNight() {
    // 82 hours lead from Tuesday morning to Friday night. The clock moves before the start, so the
    // game opens with the weekend already begun.
    game.clock.Advance(TimeSpan::FromHours(3 * 24 + 10));
    town.StartAfter(12);
  }
  // Leaves the reward track open; a test goes on from there with its participate or close button.
  void Join() {
    Press("cloverBadge");
    Press("acceptButton");
  }
  // The board must be open. Items are given and used one at a time, so even 29 of them need no 29
  // free cells, and the board comes to rest once at the end.
  void Collect(int item, int count = 1) {
    while (count-- > 0) board.Use(board.Give(item));
    board.Rest();
  }
  int RewardBox() { return game.Get<IRewardManagerModel>().GetRewardInventoryCount(0); }
  // Replaces the first match of each text, one pair after the other, so a later pair sees what an
  // earlier one wrote. A text that isn't found makes replace throw, which stops the test instead
  // of letting it run on unchanged settings. Each call begins with the shipped file again: two
  // calls for the same settings would lose the first one's changes, so they belong in one call.
  void Change(const std::string& settings,
              const std::vector<std::pair<std::string, std::string>>& changes) {
    const std::string asset = "Settings/Remote/" + settings + ".json";
    std::string text = ReadFile("build/assets/" + asset).value();
    for (const auto& [shipped, other] : changes) {
      text.replace(text.find(shipped), shipped.size(), other);
    }
    game.WriteAsset(asset, text);
  }
  // The first orders of a new player would pay none.
  void LetEveryOrderPay() {
    Change("dash-event-order-collectible-settings",
           {{R"("difficultyThreshold":600)", R"("difficultyThreshold":0)"},
            {R"("type":1)", R"("type":0)"}});
  }
  // What a weekend with a smart reward pays when it ends while the game is closed. It has 7 gems
  // for that, and 3 in the other settings of its template.
  int GemsAfterAbsence(const std::function<void()>& meanwhile) {
    // Returns only the gems gained between closing and the next start. The callback runs while the
    // game is closed, so what it writes is what that start reads.
    const auto gems = [](int amount) {
      // Doubled braces come out of fmt as single ones. The piece ends with a comma because it is
      // put in front of another key.
      return fmt::format(R"("smartConsumerSettings":{{"fallbackRewards":[{{"rewards":[
          {{"currencyReward":{{"currencyType":1,"currencyAmount":{}}}}}]}}]}},)",
                         amount);
    };
    // The order counts: the 7 gems go before the first "generalSettings", and only then is the
    // entry with 3 put at the head of the list. The other way round, the first match would lie in
    // the new entry and the 7 would land there.
    Change("dash-event-balance-catalog-settings",
           {{R"({"energyReward":{"amount":15}})",
             R"({"genericLiveOpsReward":{"smartReward":{"points":100}}})"},
            {R"("generalSettings")", gems(7) + R"("generalSettings")"},
            {R"("entries":[)", R"("entries":[{)" + gems(3) +
                                   R"("generalSettings":{"balanceId":2,"templateId":200}},)"}});
    StartOnFridayNight();
    Join();
    // Enough for the first reward, which is left untaken so that the end of the weekend has
    // something to pay.
    Event().CollectEventItem(3);
    const int before = game.Get<IWalletsProvider>().CurrentHC();
    game.Close();
    meanwhile();
    game.clock.Advance(TimeSpan::FromDays(3));
    game.Start();
    game.journey.Wait(2);
    EXPECT_EQ(Event().PastEvent(), nullptr);
    return game.Get<IWalletsProvider>().CurrentHC() - before;
  }

  // Declared before the two helpers, which are built from it and must be gone before it is.
  TestGame game;
  TownMoves town{game};
  OrderMoves board{game};
};

}  // namespace

TEST_F(CloverWeekend, IsPlayedFromItsBadgeToItsLastReward) {
  LetEveryOrderPay();
  // 58 hours after Tuesday morning the weekend is announced but not begun; the 24 added later
  // carry it over its start.
  game.clock.Advance(TimeSpan::FromHours(2 * 24 + 10));  // Thursday night
  town.StartAfter(12);
  game.Shot("clover-1-announced");
  Press("cloverBadge");
  game.Shot("clover-2-preview");
  Press("closeButton");

  game.clock.Advance(TimeSpan::FromHours(24));
  game.journey.Wait(2);
  ASSERT_EQ(Event().CurrentEventStatus(), EventStatus::Pending);
  game.Shot("clover-3-begun");
  Press("cloverBadge");
  game.Shot("clover-4-start");
  Press("acceptButton");
  game.Shot("clover-5-track");
  Press("participateButton");
  board.Rest();
  game.Shot("clover-6-board");

  // Orders pay clovers, and clovers fly to the card.
  ASSERT_FALSE(board.Orders()[0]->Extras().bonusRewards.empty());
  board.Deliver(*board.Orders()[0]);
  // The clover of the order waits in the reward inventory and counts for nothing yet, so the 3
  // points below come from the four-leaf clover alone.
  EXPECT_TRUE(game.Get<RewardInventoryModel>().ContainsItem(kClover));
  board.Use(board.Give(kFourLeafClover));
  game.Film("clover-flies", 8, 6);
  board.Rest();
  EXPECT_EQ(Event().PointsEarned(), 3);
  // 3 points and 2 more make the 5 that the first step needs.
  Collect(kClover, 2);
  game.Film("clover-ready", 6, 6);

  const int energy = game.Get<IEnergyModel>().CurrentEnergy();
  Press("DashEventUniqueOrderView/completeButton");
  game.Film("clover-taken", 8, 10);
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + 15);
  // Saved explicitly and then killed instead of closed: the claim and the 5 points must come back
  // from that save.
  game.SaveNow();
  game.Kill();
  game.Start();
  EXPECT_TRUE(Event().TrackData()->IsClaimed(EventRewardClaimType::CommonReward, 1));
  EXPECT_EQ(Event().PointsEarned(), 5);

  board.Open();
  // Enough for all the steps that are left, so the loop can take steps 2 to 8 without collecting
  // again.
  Collect(kUnicorn, 29);
  game.Shot("clover-7-nearly");
  for (int step = 2; step <= 8; ++step) {
    ASSERT_TRUE(Event().CanTakeCurrentReward()) << step;
    Press("DashEventUniqueOrderView/completeButton");
    game.Shot("clover-step-" + std::to_string(step));
    // Pressed without the wait that Press adds, so that at step 2 the film catches the coins on
    // their way and the top bar still raised.
    game.journey.Press("MultipleEarnedItemView/overlay");
    if (step == 2) {
      game.Film("clover-coins", 12, 3);
      EXPECT_TRUE(game.Get<TopBarRaiser>().IsRaised()) << "its coins fly to the purse";
    }
    game.journey.Wait(3);
    if (step == 8) game.Shot("clover-8-completed");
    // The track comes up after each reward and has to be closed before the card can be pressed for
    // the next step.
    Press("DashEventRewardTrackUIView/closeButton");
  }
  EXPECT_EQ(Event().CurrentEventStatus(), EventStatus::Finished);
  EXPECT_TRUE(Event().HasCompleted());
  EXPECT_EQ(Event().PastEvent(), nullptr);
  board.Rest();
  game.Shot("clover-9-over");
}

TEST_F(CloverWeekend, AStepThatPaysNothingIsNone) {
  // With its reward list emptied the first step, which needs 5, is passed over. Three points are
  // then counted toward the 12 of the second step, and the card says 3/12.
  Change("dash-event-balance-catalog-settings", {{R"([{"energyReward":{"amount":15}}])", "[]"}});
  StartOnFridayNight();
  Join();
  Press("participateButton");
  board.Rest();
  Collect(kFourLeafClover);
  EXPECT_EQ(game.journey.Label("DashEventUniqueOrderView/requirementText"), "3/12");
}

TEST_F(CloverWeekend, ShowsAnEnvelopeAsOne) {
  const std::string balance = "Settings/Remote/dash-event-balance-catalog-settings.json";
  std::string settings = ReadFile("build/assets/" + balance).value();
  const std::string energy = R"("energyReward":{"amount":15})";
  settings.replace(settings.find(energy), energy.size(),
                   R"("genericLiveOpsReward":{"eventCardPackId":1})");
  game.WriteAsset(balance, settings);
  StartOnFridayNight();
  Join();
  // The test asserts nothing about the pictures; apart from them it rests on the fixture's check
  // for errors.
  game.Shot("clover-envelope-track");
  Press("participateButton");
  board.Rest();
  game.Shot("clover-envelope-card");
}

TEST_F(CloverWeekend, ALookMayPutAPictureBehindTheNextReward) {
  std::string looks = ReadFile("assets/" + std::string(kLooks)).value();
  // 7 is the length of the replaced text, from its first quote to the zero. Only the first entry
  // with that id is changed.
  looks.replace(looks.find(R"("id": 0)"), 7, R"("id": 0, "rewardBox": "1f381@large")");
  game.WriteAsset(kLooks, looks);
  StartOnFridayNight();
  Join();
  game.Shot("clover-reward-box");
  EXPECT_EQ(game.journey.Find("rewardBox").Get<Image>()->Sprite(), "1f381@large");
}

// Stands outside the fixture because here the log must hold errors, which the fixture would
// refuse. The start screen still opens, with both texts empty, and no error of another kind is
// allowed.
TEST(CloverWeekendWithoutALook, OpensAsItsTemplateIs) {
  TestGame game;
  game.WriteAsset(kLooks, R"({"entries": []})");
  game.clock.Advance(TimeSpan::FromHours(3 * 24 + 10));
  TownMoves(game).StartAfter(12);
  game.journey.Press("cloverBadge");
  game.journey.Wait(1);
  for (const char* text : {"titleText", "descriptionText"}) {
    EXPECT_EQ(game.journey.Label(std::string("DashEventStartUIView/") + text), "") << text;
  }
  EXPECT_THAT(game.Errors(),
              testing::Each(testing::HasSubstr("Could not find skin for Dash Event")));
}

TEST(CloverWeekendWithALostReward, PaysWhatItsSettingsSayNow) {
  TestGame game;
  game.clock.Advance(TimeSpan::FromHours(3 * 24 + 10));
  TownMoves(game).StartAfter(12);
  game.Get<DashEventModel>().Start();
  // Changes the stored rewards of the first two steps in place, before the game is closed.
  // Positions count from 0 here while reward ids count from 1, so position 1 is the reward with id
  // 2 checked at the end.
  for (auto& [id, weekend] : game.Get<EventHistoryData>().dashEvents) {
    for (const int step : {0, 1}) {
      weekend.pendingEventRewardsData->rewards[step].rewards[0] =
          GenericRewardSettings::CreateItemRewardSettings(299999, 1);
    }
  }
  game.Close();
  const std::string balance = "Settings/Remote/dash-event-balance-catalog-settings.json";
  std::string settings = ReadFile("build/assets/" + balance).value();
  const std::string coins = R"({"currencyReward":{"currencyAmount":60}})";
  settings.erase(settings.find(coins), coins.size());  // the second pays nothing
  game.WriteAsset(balance, settings);
  game.Start();
  game.Get<DashEventModel>().CollectEventItem(3);
  const int energy = game.Get<IEnergyModel>().CurrentEnergy();
  // The first step pays the 15 energy of the present settings instead of the stored item. The
  // second has nothing in the settings to take its place, so it stays the current reward and isn't
  // passed over.
  EXPECT_TRUE(game.Get<DashEventModel>().TakeCurrentReward());
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), energy + 15);
  EXPECT_EQ(game.Get<DashEventModel>().CurrentReward()->id, 2) << "its item may come back";
}

// It grows from its pot, and stays below what is said of it.
TEST(CloverWeekendOfAnyLength, HasRoomForItsClovers) {
  // A short track and a long one. Each round builds its own game, so nothing joined or saved in
  // the first reaches the second.
  for (const int steps : {3, 14}) {
    TestGame game;
    const std::string balance = "Settings/Remote/dash-event-balance-catalog-settings.json";
    std::string settings = ReadFile("build/assets/" + balance).value();
    // Cuts off everything from the first reward list on, later entries included. The list is
    // written anew, and the closing brackets at the end shut the list, its entry, the entries and
    // the file.
    settings.resize(settings.find(R"("rewardSettings":)"));
    settings += R"("rewardSettings":[)";
    for (int step = 1; step <= steps; ++step) {
      // Step 2, for example, gets uid 2 and needs 10 points. Three rewards for each step make the
      // row of icons wide enough to test its right edge.
      settings += fmt::format(
          R"({}{{"uid":{},"pointsNeeded":{},"rewards":[{{"energyReward":{{"amount":15}}}},)"
          R"({{"currencyReward":{{"currencyAmount":60}}}},{{"experienceReward":{{"amount":9}}}}]}})",
          step > 1 ? "," : "", step, step * 5);
    }
    game.WriteAsset(balance, settings + "]}]}");
    game.clock.Advance(TimeSpan::FromHours(3 * 24 + 10));
    TownMoves(game).StartAfter(12);
    game.Get<DashEventModel>().StartScreenParticipateButtonInteract();
    game.journey.Wait(1);
    game.Shot(fmt::format("clover-of-{}", steps));
    const auto clovers = game.journey.Find("pointsContainer").Collect<DashEventPointsEntryUIView>();
    // An assertion and not an expectation, since front and back below need at least one clover.
    ASSERT_EQ(std::ssize(clovers), steps);
    // Heights grow downward here: the first clover is the top one and must lie under the speech
    // bubble, while the last sits about 200 above the middle of the pot.
    const float pot = game.journey.Find("folder").WorldCenter().y;
    EXPECT_GT(clovers.front()->GetObject().WorldCenter().y,
              game.journey.Find("speechBubbleText").WorldCenter().y);
    EXPECT_NEAR(clovers.back()->GetObject().WorldCenter().y, pot - 200, 50);
    EXPECT_LT(game.journey.Find("rewardBox").Parent()->Find("rewardIcons")->WorldRect().Right(),
              game.journey.Find("folder").WorldRect().Right());
  }
}

TEST_F(CloverWeekend, ItsBadgeAndItsCardSayAtOnceThatThereIsSomethingToTake) {
  StartOnFridayNight();
  Join();
  Press("DashEventRewardTrackUIView/closeButton");
  // Must be dark beforehand, or the check after collecting would prove nothing. No time passes
  // between the two, which is what "at once" means here.
  ASSERT_FALSE(game.journey.IsShown("cloverBadge/notification"));
  Event().CollectEventItem(3);
  ASSERT_TRUE(Event().CanTakeCurrentReward());
  EXPECT_TRUE(game.journey.IsShown("cloverBadge/notification"));
  board.Open();
  board.Rest();
  const Object& card = game.journey.Find("DashEventUniqueOrderView/backgroundContainer");
  EXPECT_TRUE(card.Get<ClipPlayer>()->IsPlaying("OrderReadyToCompleteIdle"));
}

TEST_F(CloverWeekend, EndsWhileTheBoardIsOpenAndPaysWhatWasLeftOnce) {
  StartOnFridayNight();
  Join();
  Press("participateButton");
  board.Rest();
  Collect(kUnicorn, 4);  // the first three steps
  // A clover given but not used. Its cell must be empty once the weekend is over.
  const Vec2Int left = board.Give(kClover);
  const int boxes = RewardBox();

  // From Friday night to Monday night, with the game running and the board open.
  game.clock.Advance(TimeSpan::FromDays(3));
  game.journey.Wait(2);
  game.Shot("clover-ended");
  EXPECT_EQ(board.IdAt(left), 0);
  game.SaveNow();
  game.Kill();  // before he has seen it: it greets him
  // Set before the start, since it is during the start that the ended weekend shows its track.
  game.wantsGreetings = true;
  game.Start();
  ASSERT_TRUE(game.WaitUntil(
      [&] { return game.journey.IsShown("DashEventRewardTrackUIView/closeButton"); }));
  game.journey.Wait(4);  // until it has become light
  game.Shot("clover-ended-at-start");
  Press("DashEventRewardTrackUIView/closeButton");
  EXPECT_EQ(RewardBox(), boxes + 1);  // the handbag
  // One more restart: a reward paid again would make the count boxes + 2.
  game.Close();
  game.Start();
  EXPECT_EQ(RewardBox(), boxes + 1);
  EXPECT_EQ(Event().PastEvent(), nullptr);
}

// Only the weekend's own settings know what its first reward is while no other event runs.
TEST_F(CloverWeekend, PaysASmartRewardAlsoWhenItEndsWithoutHim) {
  EXPECT_EQ(GemsAfterAbsence([] {}), 7);
}

TEST_F(CloverWeekend, PaysWhatItsTemplateKnowsOnceTheCalendarHasForgottenIt) {
  // With the schedule emptied, the calendar no longer leads to the weekend's own entry and its 7
  // gems. The 3 show that the entry added for template 200 was used.
  EXPECT_EQ(GemsAfterAbsence([this] {
              game.WriteAsset("Settings/Remote/dash-event-schedule-catalog-settings.json", "{}");
            }),
            3);
}

// As a developer can, or whose clock was ahead.
TEST_F(CloverWeekend, LetsOrdersPayFromItsStartAlsoThoseWhoHadJoinedBefore) {
  LetEveryOrderPay();
  game.clock.Advance(TimeSpan::FromHours(2 * 24 + 10));  // Thursday night
  town.StartAfter(12);
  // Joins through the model while the weekend is only announced. After the restart it is still in
  // preview, and a day later it must be in progress without any press on the badge.
  Event().Start();
  game.Close();
  game.Start();
  game.journey.Wait(2);
  ASSERT_TRUE(Event().IsEventInPreview());
  game.clock.Advance(TimeSpan::FromHours(24));
  game.journey.Wait(2);
  ASSERT_TRUE(Event().IsEventInProgress());
  EXPECT_FALSE(board.Orders()[0]->Extras().bonusRewards.empty());
}

TEST_F(CloverWeekend, SaysNothingToThoseWhoNeverJoinedAndPaysWhatNeedsNoPoints) {
  // With 0 points needed even a player who never joined has reached the first step, so its 7 gems
  // are paid at the end though no screen or badge shows.
  Change(
      "dash-event-balance-catalog-settings",
      {{R"("pointsNeeded":5,"rewards":[{"energyReward":{"amount":15}}])",
        R"("pointsNeeded":0,"rewards":[{"currencyReward":{"currencyType":1,"currencyAmount":7}}])"}});
  StartOnFridayNight();
  const int gems = game.Get<IWalletsProvider>().CurrentHC();
  game.clock.Advance(TimeSpan::FromDays(3));
  game.journey.Wait(2);
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), gems + 7);
  EXPECT_FALSE(game.journey.IsShown("DashEventRewardTrackUIView"));
  EXPECT_FALSE(game.journey.IsShown("cloverBadge"));
  for (const OrderPtr& order : board.Orders()) EXPECT_TRUE(order->Extras().bonusRewards.empty());
}
