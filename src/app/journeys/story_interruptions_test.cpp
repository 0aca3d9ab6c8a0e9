/*
 * Breaks into the story with kills, the back key and taps at random, and checks that it goes on
 * where it should and gives the map back. KillAndStart stores the present state and begins the
 * game anew from it. ExpectTheMapIsHis lets the story settle before it looks at the bars, the
 * camera and the zoom. The fixture's TearDown adds to each test that no error was logged.
 */
#include <gmock/gmock.h>

#include <random>
#include <utility>

#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "camera/camera_manager.h"
#include "economy/wallets/wallets.h"
#include "quests/quest_manager.h"
#include "story/acts/act_data.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_manager_model.h"
#include "ui/view/persistent_ui_animation.h"
#include "ui/view/persistent_ui_view.h"

namespace {

constexpr int kBirthdayBegins = 995802;
constexpr int kBirthdayEnds = 995803;

struct InterruptedStory : testing::Test {
  void TearDown() override { EXPECT_THAT(game.Errors(), testing::IsEmpty()); }

  ICameraDrag& Camera() { return game.Get<ICameraManager>().WorldCamera(); }
  int Coins() { return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(); }
  int QuestsDone() { return game.Get<IQuestManagerModel>().CompletedQuestCount(); }
  bool IsCakeThere() { return player.IsShown("birthday/cake"); }

  // Saved by hand first, so that the next start meets the state of this very moment. The helpers
  // above call Get each time and so hold no model across it.
  void KillAndStart() {
    game.SaveNow();
    game.Kill();
    game.Start();
  }

  void ExpectTheMapIsHis() {
    town.Settle();
    EXPECT_TRUE(game.Get<PersistentUIView>().AnimationContainer().IsInteractable());
    EXPECT_TRUE(Camera().Enabled());
    EXPECT_GE(Camera().CurrentZoom(), Camera().EvaluateZoom(0));
  }

  TestGame game;
  Journey& player = game.journey;
  StoryMoves story{game};
  TownMoves town{game};
};

TEST_F(InterruptedStory, AnActThatBeginsOnTheBoardGivesTheCameraBack) {
  town.StartAfter(0);
  BoardScreenMoves(game).Open();
  game.Get<IActManagerModel>().Start(kBirthdayBegins, ActType::SpecialOrderAct);
  ExpectTheMapIsHis();
}

TEST_F(InterruptedStory, TheLastQuestThatIsAllowedGivesTheZoomBack) {
  // Written before the start. Two quests are done then, so the one paid below is the third and
  // last allowed.
  game.WriteAsset("Settings/Remote/content-control-settings.json", R"({"maxQuestAllowed": 3})");
  town.StartAfter(2);
  town.EarnCoins(1000);
  town.PayQuest();
  ExpectTheMapIsHis();
}

TEST_F(InterruptedStory, KilledInEachStepTheBirthdayGoesOnThere) {
  town.StartAfter(0);
  for (const auto& [actId, steps] : {std::pair{kBirthdayBegins, 2}, {kBirthdayEnds, 3}}) {
    // Holds before the second act too: the first one must not bring the cake.
    EXPECT_FALSE(IsCakeThere());
    game.Get<IActManagerModel>().Start(actId, ActType::SpecialOrderAct);
    for (int step = 0; step < steps; ++step) {
      // The number alone is not enough, a step must also be under way.
      const auto isInIt = [&] {
        return game.Get<ActDirectorModel>().CurrentActStep() &&
               game.Get<ActDirectorData>().step == step;
      };
      // Looks before it skips, so a step that has already begun is not passed over.
      for (int taps = 0; !player.WaitUntil(isInIt, 0.2); ++taps) {
        ASSERT_LT(taps, 100);
        story.Skip();
      }
      KillAndStart();
      ASSERT_TRUE(player.WaitUntil(isInIt, 5));
      EXPECT_EQ(game.Get<ActDirectorModel>().CurrentActId(), actId);
    }
    ExpectTheMapIsHis();
  }
  EXPECT_TRUE(IsCakeThere());
}

TEST_F(InterruptedStory, KilledAmongItsPicturesTheOpeningBeginsAgain) {
  game.playsOpening = true;
  game.Start();
  player.Wait(2.5);
  story.GoOn();
  KillAndStart();
  player.Wait(2.5);
  EXPECT_EQ(player.Label("White"), "Last year the sun went down.");
}

// The choice is left open at the first kill, so paying asks again. The second kill comes after the
// decision: its 60 coins are there, but the quest is neither paid nor done. The third payment asks
// nothing and takes the cost.
TEST_F(InterruptedStory, AChoiceIsAskedUntilItIsDecidedAndPaysOnce) {
  town.StartAfter(12);
  town.EarnCoins(5000);
  const int coins = Coins();
  const auto pay = [&] {
    town.Settle();
    town.OpenQuest();
    player.Press("pay");
    player.Wait(0.5);
  };
  pay();
  KillAndStart();

  pay();
  player.Press("decision1");  // 60 coins
  KillAndStart();
  EXPECT_EQ(Coins(), coins + 60);
  EXPECT_EQ(QuestsDone(), 12);

  // Read before paying, as afterwards the current quest is another one.
  const int cost = game.Get<IQuestManagerModel>().CurrentQuestTracker()->Goal();
  pay();
  EXPECT_FALSE(player.IsShown("choiceOverlay"));
  ASSERT_TRUE(player.WaitUntil([&] { return QuestsDone() == 13; }, 2));
  EXPECT_EQ(Coins(), coins + 60 - cost);
}

TEST_F(InterruptedStory, WhoThinksOfLeavingJustBeforeTheChoiceOfALookMayStay) {
  town.StartAfter(6);
  town.EarnCoins(5000);
  game.Get<IQuestManagerModel>().CompleteActiveQuest();
  ASSERT_TRUE(player.WaitUntil([&] { return game.Get<ActDirectorModel>().CurrentActStep(); }, 5));
  game.Engine().input.Key(InputKey::Back);
  player.Wait(10);
  player.Press("rejectButton");
  player.Wait(10);
  ASSERT_FALSE(player.IsShown("rejectButton"));
  EXPECT_TRUE(player.IsShown("optionsGroup"));
  ExpectTheMapIsHis();
}

// Between the taps that lead on he taps anywhere, and presses the back key.
struct RestlessPlayer : InterruptedStory, testing::WithParamInterface<int> {
  // Of eight kinds, 0 is the back key, 1 to 4 a tap anywhere and 5 to 7 a tap that leads on. While
  // he is asked about leaving, the back key is the only move, so no stray tap can answer.
  void Move() {
    const auto kind = chance() % 8;
    const bool isAsked = player.IsShown("rejectButton");
    if (kind == 0 || isAsked) return HudMoves(game).Escape();
    if (kind > 4) return town.TapOnward();
    player.Tap({static_cast<float>(chance() % 1080), static_cast<float>(chance() % 1920)});
  }

  // Seeded with the test's parameter, so a run that fails can be repeated.
  std::mt19937 chance{static_cast<unsigned>(GetParam())};
};

TEST_P(RestlessPlayer, GetsThroughQuestsAndActsAndHasTheCameraBack) {
  constexpr int kMostMovesForAQuest = 3000;
  town.StartAfter(Rounds(6, 2));
  town.EarnCoins(150'000);
  for (int quest = QuestsDone() + 1; quest <= Rounds(13, 30); ++quest) {
    for (int moves = 0; QuestsDone() < quest || story.IsBusy(); ++moves) {
      ASSERT_LT(moves, kMostMovesForAQuest)
          << "stuck at quest " << quest << " with " << HudMoves(game).OpenScreens();
      Move();
      player.Frames(1 + static_cast<int>(chance() % 20));
      ASSERT_TRUE(game.WaitUntil([&] { return game.IsPlaying(); })) << "after a new language";
    }
  }
  // The last move may have been the back key, and its question would still cover the map.
  if (player.IsShown("rejectButton")) HudMoves(game).Escape();
  ExpectTheMapIsHis();
}

// The end of the range is left out: with 1 there is just seed 0.
INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayer, testing::Range(0, Rounds(1, 40)));

}  // namespace
