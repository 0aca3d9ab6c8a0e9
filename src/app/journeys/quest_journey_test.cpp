/*
 * Plays the quest window the way a player would. A test starts the town after a given number of
 * finished quests, earns money, presses objects by name and then compares labels, wallets and the
 * count of finished quests. Tests that change settings write them before the town is started.
 * Paying is followed in stages, because the window, the wallet and the quest count do not change
 * at the same moment. One long test kills the game again and again and compares it with an
 * undisturbed twin.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <random>

#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/reward_box/reward_inventory_model.h"
#include "camera/camera_manager.h"
#include "catalog/testing/test_catalog.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "map/act_records.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/map_view.h"
#include "platform/engine/scene/templates.h"
#include "quests/quest_manager.h"
#include "quests/view/quest_cards/quest_card.h"
#include "quests/view/screen/quest_details_controller.h"
#include "ui/hud_button_model.h"

namespace {

using testing::HasSubstr;

class QuestJourney : public testing::Test {
 protected:
  // Any error logged during a test of this fixture fails it, even if all the checks passed. A test
  // that expects an error therefore has to stay outside the fixture, as the last one does.
  void TearDown() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  int Coins() { return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(); }
  int Done() { return game.Get<IQuestManagerModel>().CompletedQuestCount(); }
  bool IsOpen() { return game.Get<QuestDetailsUIController>().IsOpen(); }
  bool Shows(const std::string& part) { return journey.IsShown("QuestDetailsUIView/" + part); }
  std::string Reads(const std::string& part) { return journey.Label("QuestDetailsUIView/" + part); }
  // Empty while the act is still running, so callers can use value_or with the look they expect.
  // The quest must have an act on the map, since the result of the search is dereferenced
  // unchecked.
  std::optional<int> LookOf(int quest) {  // that stands on the map, once its act is over
    const ActContainerView& act = *game.Get<MapView>().FindQuestAct(quest);
    if (!game.Get<IActRecords>().IsActComplete(act.Id())) return {};
    return act.RestorationView()->SelectedCustomizationOption();
  }

  // Has to stay above the next two members: both are initialised from it, and members are built in
  // the order of their declaration.
  TestGame game;
  Journey& journey = game.journey;
  TownMoves town{game};
};

}  // namespace

TEST_F(QuestJourney, TheMarkerCountsTheCoinsAndOpensTheDay) {
  town.StartAfter(3);
  town.EarnCoins(90);
  EXPECT_EQ(journey.Label("questMarker/text"), "90/150");
  game.Shot("quest-marker");
  journey.Press("questMarker");
  journey.Wait(0.5);
  game.Shot("quest-missing");
  EXPECT_EQ(Reads("day"), "Day 001");
  EXPECT_EQ(Reads("title"), "Clear the shop door");
  EXPECT_EQ(Reads("progressText"), "90/150");
  // Three quests are done, and stops count from zero: stop2 is the last finished one, stop3 the
  // current one, and stop4 is still locked but already shows its item.
  EXPECT_TRUE(Shows("stop2/complete") && Shows("stop2/star") && Shows("stop3/current") &&
              Shows("stop4/locked") && Shows("stop4/item"));
  // 60 coins are still missing, so there is nothing to press for paying.
  EXPECT_FALSE(Shows("pay"));

  journey.Press("stop2");
  game.Shot("quest-earlier");
  EXPECT_TRUE(Shows("objectives/completed") && Shows("stop2/selected") && Shows("stop3/current"));
  journey.Press("stop4");
  game.Shot("quest-later");
  EXPECT_TRUE(Shows("objectives/locked"));
  journey.Press("rewards/info");
  journey.Wait(0.5);
  game.Shot("quest-item-page");
  // The first Back may only take away the item page. The check at the start of the second round
  // proves that the window below it has survived.
  for (int i = 0; i < 2; ++i) {
    EXPECT_TRUE(IsOpen());
    game.Engine().input.Key(InputKey::Back);
    journey.Wait(0.5);
  }

  town.OpenQuest();
  journey.Wait(1);
  journey.Tap({540, 1800});  // beside the window
  EXPECT_FALSE(IsOpen());

  town.OpenQuest();
  // The stop chosen last was stop4, yet a new opening begins at the current quest again.
  EXPECT_TRUE(Shows("stop3/selected"));
  journey.Press("backToBoard");
  journey.Wait(1);
  EXPECT_FALSE(IsOpen());
  EXPECT_FALSE(game.Get<MapView>().World().IsActive()) << "the board covers the town";
}

TEST_F(QuestJourney, FromTheBoardTheCameraLeadsToThePlaceWhereTheQuestIsPaidOnce) {
  town.StartAfter(2);
  town.EarnCoins(100);
  ICameraDrag& camera = game.Get<ICameraDrag>();
  // Moved away on purpose, so that the later check of the camera's centre proves a real flight and
  // not a camera that happened to stand there.
  camera.SetPosition({});
  BoardScreenMoves(game).Open();
  game.Shot("quest-board-button");
  journey.Press("openQuestsFromBoard");
  game.Film("quest-flight", 6, 6);
  // The window waits for the camera: after the filmed part of the flight it is still closed, and
  // it opens within the next 0.8 seconds.
  EXPECT_FALSE(IsOpen());
  journey.Wait(0.8);
  ASSERT_TRUE(IsOpen());
  EXPECT_NEAR(camera.GetCamera().View().center.y, 1920, 1);
  EXPECT_THAT(Reads("pay"), HasSubstr("70"));

  // Remembered before the first tap, so that the second one lands on the same spot whatever has
  // become of the button by then.
  const Vec2 pay = journey.Find("pay").WorldCenter();
  journey.Tap(pay);
  journey.Tap(pay);
  game.Engine().input.Key(InputKey::Back);
  game.Film("quest-pay", 8, 10);
  // The label runs ahead of the wallet: it already reads 100 - 70 = 30 while the wallet still
  // holds 100. The coins are taken just before the window is found closed.
  EXPECT_EQ(Reads("coins"), "30");
  EXPECT_EQ(Coins(), 100);
  journey.Wait(0.2);
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(Coins(), 30);

  StoryMoves(game).SkipActs();
  game.Film("quest-rewards", 12, 8);
  town.Settle();
  // Two taps and a Back have finished one quest, from 2 to 3, and the price of 70 was taken once.
  EXPECT_EQ(Done(), 3);
  EXPECT_THAT(game.Get<RewardInventoryModel>().Items(), testing::ElementsAre(100002));
  EXPECT_EQ(journey.Label("questMarker/text"), "30/150");
  EXPECT_TRUE(camera.Enabled());
}

TEST_F(QuestJourney, ItsGemsAreCountedWhenTheyLandHoweverLongItsSceneIsWatched) {
  town.StartAfter(7);
  town.EarnCoins(2000);
  town.OpenQuest();
  journey.Press("pay");
  journey.Wait(20);
  StoryMoves(game).SkipActs();
  // The reward of 5 gems is not on the counter yet, although 20 seconds have passed. It is added
  // once the scene is over and the town has settled, from 50 to 55.
  EXPECT_EQ(HudMoves(game).Counter("gems"), "50");
  town.Settle();
  journey.Wait(2);
  EXPECT_EQ(HudMoves(game).Counter("gems"), "55");
}

TEST_F(QuestJourney, TheMarkOfAQuestShakesForWhoeverComesBackWithItsCoins) {
  town.StartAfter(3);
  BoardScreenMoves board(game);
  board.Open();
  // The coins arrive while the board is open, so the mark has to begin shaking on the way back and
  // not at the moment of earning.
  town.EarnCoins(150);
  board.Close();
  journey.Wait(1.5);
  const Object& mark = journey.Find("questMarker/notification");
  EXPECT_TRUE(mark.Get<ClipPlayer>()->IsPlaying("MissionCheckIconShakeLoop"));
}

TEST_F(QuestJourney, AQuestMayCostGems) {
  auto catalogue = BuiltInSettings<QuestManagerSettings>("Remote/quest-settings");
  catalogue.quests.at(3).objectives = {{CurrencyType::Hard, 40}};
  // Must be written before the town starts, for the marker is checked against this price right
  // after it.
  game.WriteAsset("Settings/Remote/quest-settings.json", ToJson(catalogue));
  town.StartAfter(3);
  // These coins play no part in the price. They are there to show at the end that a payment in
  // gems leaves them alone.
  town.EarnCoins(5);
  EXPECT_EQ(journey.Find("questMarker/currency").Get<Image>()->Sprite(), "gem");
  const ClipPlayer& marker = *journey.Find("questMarker/complete").Get<ClipPlayer>();
  EXPECT_TRUE(marker.IsPlaying("WorldUIComplete"));
  // Lets the clip run on for a while. Without this pause a time of 0 would not show that the next
  // gem has restarted it.
  journey.Wait(0.5);
  game.Get<IWalletsProvider>().GetHardCurrencyWallet().EarnSilent(1, CurrencyEarnSource::Hack);
  EXPECT_EQ(marker.Time(), 0);  // it begins anew
  EXPECT_EQ(journey.Label("questMarker/text"), "51/40");
  town.OpenQuest();
  journey.Press("pay");
  game.Film("quest-pay-gems", 6, 10);
  EXPECT_EQ(Reads("coins"), "5");
  journey.Wait(1);
  EXPECT_EQ(Coins(), 5);
  // 50 gems at the start and one earned make 51, less the price of 40.
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 11);
}

TEST_F(QuestJourney, AQuestMayCostCoinsAndGems) {
  auto catalogue = BuiltInSettings<QuestManagerSettings>("Remote/quest-settings");
  catalogue.quests.at(3).objectives = {{CurrencyType::Soft, 30}, {CurrencyType::Hard, 60}};
  game.WriteAsset("Settings/Remote/quest-settings.json", ToJson(catalogue));
  town.StartAfter(3);
  // Of several costs the marker shows the first that is not covered. With no coins that is 0/30;
  // with 35 coins this cost is met and the gems follow with 50/60.
  EXPECT_EQ(journey.Label("questMarker/text"), "0/30");
  town.EarnCoins(35);
  journey.Wait(0.5);
  EXPECT_EQ(journey.Label("questMarker/text"), "50/60");
  town.OpenQuest();
  game.Shot("quest-missing-gems");
  EXPECT_EQ(Reads("progressText"), "50/60");
  EXPECT_EQ(Reads("backToBoard"), "To the board");
  journey.Press("QuestDetailsUIView/closeButton");
  game.Get<IWalletsProvider>().GetHardCurrencyWallet().EarnSilent(10, CurrencyEarnSource::Hack);
  journey.Wait(0.5);
  town.OpenQuest();
  game.Shot("quest-two-costs");
  // Only with both costs covered, 35 of 30 coins and 60 of 60 gems, does the button appear with
  // the two prices together.
  EXPECT_THAT(Reads("pay"), testing::AllOf(HasSubstr("30"), HasSubstr("60")));
}

TEST_F(QuestJourney, AQuestWithoutAPlaceOpensWithoutAFlight) {
  town.StartAfter(0);
  town.EarnCoins(20);
  game.Get<MapView>().FindQuestAct(1)->Read({});  // it now belongs to no quest
  auto& button = game.Get<OpenQuestsModel>();
  // Opening from the board is the way that otherwise begins with a camera flight, so the missing
  // place matters here.
  button.SetCurrentLocation(OpenQuestsButtonLocation::Board);
  button.Open();
  // Checked without any waiting: with no place to fly to the window has to open in the same call,
  // and the camera must not be left locked.
  EXPECT_TRUE(IsOpen());
  EXPECT_FALSE(game.Get<ICameraManager>().IsDragLocked());
}

TEST_F(QuestJourney, AChoiceIsAskedFirstAndThenTheQuestPaysItself) {
  town.StartAfter(12);
  town.EarnCoins(3240);
  EXPECT_TRUE(journey.IsShown("questMarker/choice"));
  game.Shot("quest-marker-ready");
  town.OpenQuest();
  game.Shot("quest-choice");
  EXPECT_TRUE(Shows("card/choice") && Shows("stop0/choice"));
  journey.Press("pay");
  journey.Wait(2);
  // Paying begins with the choice, so two seconds later the quest is still unfinished. It counts
  // as the thirteenth only after the town has settled, and 3240 - 240 = 3000 coins are gone.
  EXPECT_EQ(Done(), 12);
  town.Settle();
  EXPECT_EQ(Done(), 13);
  EXPECT_EQ(Coins(), 240);
}

TEST_F(QuestJourney, AfterTheLastQuestTheKettleIsPutOn) {
  game.WriteAsset("Settings/Remote/content-control-settings.json", R"({"maxQuestAllowed": 30})");
  // As many quests are done as the setting above allows, so none is left to show.
  town.StartAfter(30);
  EXPECT_FALSE(journey.IsShown("questMarker"));
  town.OpenQuest();
  game.Shot("quest-none");
  EXPECT_TRUE(Shows("noMoreQuests"));
  EXPECT_FALSE(Shows("stop0"));
  EXPECT_EQ(Reads("day"), "Day 009");

  // No quest is left that would bring a card, so one is made by hand and led through its level and
  // item forms.
  auto& card = game.Get<Templates>().Create<QuestUIElement>("Quests/Card", journey.Find("window"));
  card.SetAsLevelQuest();
  EXPECT_TRUE(Shows("levelObjective"));
  card.SetAsItemQuest();
  auto& progress = card.GetObject().InChildren<QuestObjectiveEntryView>()->Progress();
  progress.SetProgress("3/3");
  progress.SetAsComplete();
  EXPECT_EQ(Reads("QuestUIElement/progress"), "3/3");
  EXPECT_FALSE(Shows("levelObjective") || Shows("QuestUIElement/inProgress"));
}

// Another player does the same and is never disturbed: the two must own the same.
TEST_F(QuestJourney, KilledAtAnyMomentNothingIsLostOrPaidTwice) {
  const int quests = Rounds(7, 30);
  // Coins, level and experience are compared after every kill, gems and items only at the end when
  // everything has settled.
  const auto purseOf = [](TestGame& player) {
    const ILevelModel& level = player.Get<ILevelModel>();
    return std::tuple(player.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(),
                      level.Level(), level.Experience());
  };
  const auto treasuresOf = [](TestGame& player) {
    std::vector<int> items = player.Get<RewardInventoryModel>().Items();
    // Sorted because the two players may have received the same items in a different order.
    std::ranges::sort(items);
    return std::pair(player.Get<IWalletsProvider>().CurrentHC(), items);
  };
  TestGame calm;
  TownMoves calmTown(calm);
  for (TownMoves* moves : {&calmTown, &town}) {
    // Both must prefer the same looks and start with the same coins, or the two games would differ
    // for reasons that have nothing to do with the kills.
    moves->favouriteLooks = {9901, 1006};
    moves->StartAfter(0);
    moves->EarnCoins(101'050);
  }
  // The entry at index n is the purse after n quests, and the first is the purse before any. This
  // is what lets the loop below look it up by Done().
  std::vector purseAfter = {purseOf(calm)};
  for (int quest = 1; quest <= quests; ++quest) {
    calmTown.PayQuest();
    purseAfter.push_back(purseOf(calm));
  }

  // Gives the first kill a saved game to return to, with the starting coins in it.
  game.SaveNow();
  // A fixed seed, and remainders instead of a library distribution, give the same sequence of
  // numbers on every run and platform.
  std::mt19937 chance(5);
  int kills = 0;
  while (Done() < quests) {
    // Counting down to zero inclusive means at least one tap in each round, so the loop moves on
    // even if chance gives 0.
    for (int taps = static_cast<int>(chance() % Rounds(60, 30)); taps >= 0 && Done() < quests;
         --taps) {
      town.TapOnward();
      journey.Frames(static_cast<int>(chance() % 24));
    }
    journey.Frames(static_cast<int>(chance() % 30));
    game.Kill();
    game.Start();
    // The restarted game may have fallen back to fewer quests, but its purse must fit the number
    // it reports. A price taken without its quest, or a quest without its price, shows up here.
    ASSERT_EQ(purseOf(game), purseAfter[Done()]) << "after " << Done() << " quests";
    // Before the act is over there is no look to compare, and value_or lets that pass.
    ASSERT_EQ(LookOf(7).value_or(9901), 9901);
    ASSERT_EQ(LookOf(25).value_or(1006), 1006);
    // Ends the test if the kills keep the game from ever getting on.
    ASSERT_LT(++kills, 3000);
  }
  town.Settle();
  EXPECT_GE(kills, Rounds(10, 100));
  EXPECT_EQ(treasuresOf(game), treasuresOf(calm));
  EXPECT_EQ(LookOf(7), 9901);
}

TEST(QuestScreen, LeavesOutTheRewardsThatTheGameDoesNotHave) {
  auto catalogue = BuiltInSettings<QuestManagerSettings>("Remote/quest-settings");
  std::vector<GenericRewardSettings>& rewards = catalogue.quests.at(0).rewards;
  // Put in front of the real rewards, so that the game meets the empty one and the unknown item
  // first and still has to reach the others.
  rewards.insert(rewards.begin(), {GenericRewardSettings(),
                                   GenericRewardSettings::CreateItemRewardSettings(999000, 1)});
  TestGame game;
  game.WriteAsset("Settings/Remote/quest-settings.json", ToJson(catalogue));
  TownMoves town(game);
  town.StartAfter(0);
  town.EarnCoins(1000);
  town.OpenQuest();
  game.Shot("quest-without-dead-rewards");
  EXPECT_TRUE(game.journey.IsShown("QuestDetailsUIView/title"));
  town.PayQuest();
  EXPECT_EQ(game.Get<IQuestManagerModel>().CompletedQuestCount(), 1);
  // The dead rewards are reported as an error but stop neither the window nor the payment.
  EXPECT_THAT(game.Errors(), testing::Contains(HasSubstr("no such reward")));
}
