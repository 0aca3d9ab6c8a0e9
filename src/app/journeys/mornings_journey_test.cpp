/*
 * Plays the morning presents in the whole game, from the start of a new day to what lies in the
 * wallets afterwards. The fixture lays the daily reward settings into the game's folder, and a
 * test that wants another week writes over them before StartAfter. WakeUp then closes the game,
 * moves its clock on and starts it again, so that the present opens by itself. From there the
 * tests touch the screen through journey and hud, and compare what is shown with DailyRewardsModel
 * and the wallets.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "app/testing/hud_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/wallets/wallets.h"
#include "features/daily_rewards/daily_rewards_model.h"
#include "features/daily_rewards/view/weekly_days_ui_view.h"
#include "ui/fade_to_black.h"

using testing::IsEmpty;

namespace {

class MorningsJourney : public testing::Test {
 protected:
  // std::filesystem::copy creates no missing parent folders, so Folder has to make the target
  // first.
  MorningsJourney() {
    std::filesystem::copy("assets/Settings/Remote/daily-rewards-settings.json",
                          Folder("assets/Settings/Remote") + "/daily-rewards-settings.json");
  }
  // Runs after the test body while game is still alive, since members are destroyed only after
  // this. A test that provokes errors has to set forgivesErrors.
  ~MorningsJourney() override {
    if (!forgivesErrors) EXPECT_THAT(game.Errors(), IsEmpty());
  }

  std::string Folder(const std::string& name) {
    std::filesystem::create_directories(game.folder.Path(name));
    return game.folder.Path(name);
  }
  // The first start of the next day.
  void WakeUp() {
    game.Close();
    // The clock moves while the game is closed, so the new day is met at the start and not during
    // play.
    game.clock.Advance(TimeSpan::FromDays(1));
    game.Start();
    // A failed ASSERT leaves only WakeUp; the test that called it goes on with its next line.
    ASSERT_TRUE(game.WaitUntil([&] { return journey.IsShown("DailyRewardsUIView"); }, 10));
    // Nobody has reached for the map before.
    EXPECT_TRUE(game.Get<IFadeToBlackSceneTransition>().IsInUse());
    journey.Wait(1.2);
  }

  bool forgivesErrors = false;
  // Stands before journey and hud, which are built from it.
  TestGame game;
  Journey& journey = game.journey;
  HudMoves hud{game};
};

}  // namespace

TEST_F(MorningsJourney, AWeekOfPresentsAndABriefcaseWithTheSeventh) {
  TownMoves(game).StartAfter(5);
  game.wantsGreetings = true;
  for (int day = 2; day <= 7; ++day) {
    WakeUp();
    const std::string name = "morning-" + std::to_string(day);
    game.Shot(name + "-open");
    hud.Escape();
    // Escape must not get past a present that is still to be taken.
    EXPECT_EQ(hud.OpenScreens(), "daily_rewards");  // first the present
    EXPECT_FALSE(journey.IsShown("DailyRewardsUIView/closeButton"));
    journey.Press("DailyRewardsUIView/today");
    game.Film(name, 6, 12);
    // The luggage lies over the presents and has to be tapped away before the close button can be
    // pressed.
    if (day == 7) {
      ASSERT_TRUE(game.WaitUntil([&] { return journey.IsShown("MultipleEarnedItemView"); }, 6));
      journey.Wait(1);
      game.Shot("morning-luggage");
      journey.Press("MultipleEarnedItemView/overlay");
      journey.Wait(1.5);
    }
    game.Shot(name + "-taken");
    journey.Press("DailyRewardsUIView/closeButton");
    journey.Wait(0.5);
    EXPECT_EQ(hud.OpenScreens(), "");
  }
  // The loop takes six presents, for days 2 to 7, so one day was counted before it began.
  EXPECT_EQ(game.Get<DailyRewardsModel>().TotalDays(), 7);
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 53);
  EXPECT_EQ(hud.Counter("coins"), "100");
}

TEST_F(MorningsJourney, WhoClosesAtOnceStillSeesTheLuggage) {
  TownMoves(game).StartAfter(5);
  game.wantsGreetings = true;
  // With six days counted, the one WakeUp brings is the seventh, the day with the luggage.
  game.Get<DailyRewardsData>().totalDays = 6;
  WakeUp();
  journey.Press("DailyRewardsUIView/today");
  // No wait after the press: the screen is left while the present is still being taken.
  hud.Escape();
  EXPECT_EQ(hud.OpenScreens(), "");
  ASSERT_TRUE(game.WaitUntil([&] { return journey.IsShown("MultipleEarnedItemView"); }, 6));
  journey.Wait(1);
  journey.Press("MultipleEarnedItemView/overlay");
  journey.Wait(2);
  EXPECT_FALSE(journey.IsShown("MultipleEarnedItemView"));
  EXPECT_TRUE(game.Get<RewardInventoryModel>().HasItems());
}

TEST_F(MorningsJourney, ALongWeekOfManyPresentsHasRoom) {
  const std::string energy = R"({"energyReward": {"amount": 20}})";
  const std::string presents = fmt::format("[{0}, {0}, {0}, {0}, {0}]", energy);
  std::string week;
  for (int day = 1; day <= 10; ++day) {
    // Doubled braces are fmt's way to write one. Day 1 gets no comma, day 2 begins with ",{", so
    // the joined text is a valid list.
    week += fmt::format(R"({}{{"day": {}, "rewards": {}}})", day > 1 ? "," : "", day, presents);
  }
  game.WriteAsset("Settings/Remote/daily-rewards-settings.json",
                  R"({"resetSettings": {"resetType": "MidnightReset"}, "weeklyRewardSettings": [)" +
                      week + R"(], "monthlyRewardSettings": [{"day": 28, "rewards": []}]})");
  TownMoves(game).StartAfter(5);
  game.wantsGreetings = true;
  game.Get<DailyRewardsData>().daysInSequence = 8;
  // 27 days counted make the next the 28th, the month's one entry, and its list of rewards is
  // empty.
  game.Get<DailyRewardsData>().totalDays = 27;
  WakeUp();
  game.Shot("morning-long-week");
  journey.Press("DailyRewardsUIView/today");
  journey.Wait(3);
  game.Shot("morning-long-week-taken");
  EXPECT_FALSE(journey.IsShown("MultipleEarnedItemView"));  // the month ends without luggage
  const Rect month = journey.Find("DailyRewardsUIView/month").WorldRect();
  const auto cards = journey.Find("DailyRewardsUIView/week").Collect<WeeklyDayElementUIView>();
  // Without this an empty list would pass, as the loop would have nothing to compare.
  ASSERT_EQ(cards.size(), 10);
  for (const auto* card : cards) {
    const Rect place = card->GetObject().WorldRect();
    EXPECT_LT(place.Bottom(), month.Top());
    for (const auto* present : card->GetObject().Collect<ItemProductUIView>()) {
      EXPECT_LT(present->GetObject().WorldRect().Bottom(), place.Bottom());
    }
  }
}

TEST_F(MorningsJourney, APresentThatWasWithdrawnIsNotShown) {
  forgivesErrors = true;  // they name it
  const std::string presents =
      R"([{"itemReward": {"itemId": 987001, "amount": 1}}, {"energyReward": {"amount": 20}}])";
  game.WriteAsset("Settings/Remote/daily-rewards-settings.json",
                  fmt::format(R"({{"resetSettings": {{"resetType": "MidnightReset"}},
                       "weeklyRewardSettings": [{{"day": 1, "rewards": {0}}}],
                       "monthlyRewardSettings": [{{"day": 1, "rewards": {0}}}]}})",
                              presents));
  TownMoves(game).StartAfter(5);
  game.wantsGreetings = true;
  WakeUp();
  journey.Press("DailyRewardsUIView/today");
  ASSERT_TRUE(game.WaitUntil([&] { return journey.IsShown("MultipleEarnedItemView"); }, 6));
  const auto isShown = [](const auto& tile) { return tile->IsActive(); };
  // Two presents are listed, but only the energy may have an active tile; the withdrawn item must
  // not leave an empty one.
  EXPECT_EQ(std::ranges::count_if(journey.Find("itemIcons").Children(), isShown), 1);
  EXPECT_EQ(journey.Find("DailyRewardsUIView/week").Collect<ItemProductUIView>().size(), 1);
}

// A present that is paid is marked, whenever the game dies.
TEST_F(MorningsJourney, APresentIsPaidOnceHoweverTheGameDies) {
  TownMoves(game).StartAfter(5);
  game.wantsGreetings = true;
  // Kills after 0, 3, 6 and so on up to 39 frames, fourteen mornings in all, to meet the payment
  // at different moments.
  for (int frames = 0; frames < 40; frames += 3) {
    WakeUp();
    const int before = game.Get<DailyRewardsModel>().TotalDays();
    const int gems = game.Get<IWalletsProvider>().CurrentHC();
    const bool isDayOfGems =
        game.Get<DailyRewardsModel>().GetWeeklyRewardState(4) == WeeklyRewardState::Available;
    journey.Press("DailyRewardsUIView/today");
    journey.Frames(frames);
    game.Kill();
    game.Start();
    journey.Wait(1);
    const bool isMarked = !game.Get<DailyRewardsModel>().CanCollectWeeklyReward();
    const int days = game.Get<DailyRewardsModel>().TotalDays();
    // Either outcome is allowed, but day count, mark and wallet must agree. If the fourth day is
    // marked, the count rises by 1 and the gems by 3; if it is not marked, both stay as they were.
    EXPECT_EQ(days, isMarked ? before + 1 : before) << frames;
    EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), gems + (isMarked && isDayOfGems ? 3 : 0));
  }
}
