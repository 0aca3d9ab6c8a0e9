/*
 * Plays with the arm button that makes each tap on the board take more energy and drop better
 * things. The fixture writes settings with two or three levels, starts the game and opens the
 * board, which brings up the news; the tests then press the arm and read its label, the popup and
 * the energy. Because settings are read at the start, each test writes its own before opening the
 * game it checks.
 */
#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/cells/board_item_generator.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/energy/energy.h"
#include "options/game_settings_model.h"

using testing::AllOf;
using testing::AnyOfArray;
using testing::Each;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// A new player who has the first two of its levels, or the only two that there are.
class ElbowGreaseJourney : public testing::Test {
 protected:
  // The third level is pasted in right after the second, so it has to bring its own leading comma;
  // an empty text leaves two levels. Doubled braces come out as single ones.
  void Start(const std::string& thirdLevel, bool hasChoicePopup) {
    game.WriteAsset("Settings/Remote/super-charge-settings.json",
                    fmt::format(R"({{"statesSettings": [
        {{"levelId": 1, "energyConsumed": 2, "levelsAddedToDrop": 1, "featureUnlockSettings": {{}}}},
        {{"levelId": 2, "energyConsumed": 4, "levelsAddedToDrop": 3, "featureUnlockSettings": {{}}}}{}],
        "forbiddenItems": [1, 2, 3, 4], "isPopupAvailable": {}}})",
                                thirdLevel, hasChoicePopup));
    OpenGameAndBoard();
  }
  void OpenGameAndBoard() {
    game.Start();
    board.Open();
    game.journey.Wait(1);
  }
  void Press(const char* button) {
    game.journey.Press(button);
    game.journey.Wait(0.6);
  }
  // Shows x and the energy that a tap takes, or x1 while the arm is off.
  std::string ButtonText() { return game.journey.Label("specialButtons/elbowGrease/amount"); }
  // Both the drops by chance and the forced ones, as the settings list them without any raise. The
  // item must have a manual source and a chest, since both are used unasked.
  std::vector<int> DropsOf(int luggageId) {
    const ItemRecord luggage = game.Get<IBoardItemSettingsProvider>().Get(luggageId);
    std::vector<int> ids;
    for (const auto& drop : luggage->manualSource->droppableItems) ids.push_back(drop.dropId);
    for (const auto& drop : luggage->chest->forcedDrops) ids.push_back(drop.itemId);
    return ids;
  }

  TestGame game;
  BoardScreenMoves board{game};
};

}  // namespace

TEST_F(ElbowGreaseJourney, IsToldOfOnceAndMakesTapsDearerAndDropsHigher) {
  Start(R"(, {"levelId": 3, "energyConsumed": 8, "levelsAddedToDrop": 4})", false);
  game.Shot("elbow-news");
  EXPECT_EQ(game.journey.Label("elbowGreasePopup/news"),
            "Press the arm once more: a tap takes 4 energy, and drops rise by up to 3 levels.");
  Press("elbowGreasePopup/confirmButton");
  EXPECT_EQ(ButtonText(), "x1");
  Press("specialButtons/elbowGrease/body");
  EXPECT_EQ(ButtonText(), "x2");
  // Pressed without a wait, so that the film shows the step from x2 to x4.
  game.journey.Press("specialButtons/elbowGrease/body");
  game.Film("elbow-step", 6, 4);
  EXPECT_EQ(ButtonText(), "x4");

  board.Put({4, 4}, 100002);  // a Toolbox, whose first tap drops a Bolt
  board.Use({4, 4});
  board.Settle();
  game.Shot("elbow-on");
  // The tap at x4 took 4 of 100.
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), 96);
  EXPECT_EQ(board.FreeCellsWith(101003).size(), 1u);

  std::vector<int> unpacked;
  board.Put({3, 2}, 200002);  // a Suitcase
  board.Use({3, 2});
  // The first use only begins the unlocking, and two hours finish it. They also bring back the 4
  // energy, so the 100 below shows that the three taps on the suitcase were free.
  game.clock.Advance(TimeSpan::FromHours(2));
  game.journey.Wait(1.5);
  Subscription drops = game.Get<BoardItemGenerator>().OnItemCreated.Subscribe(
      [&](const Ref<BoardItemModel>& item) { unpacked.push_back(item->Id()); });
  for (int i = 0; i < 3; ++i) board.Use({3, 2});
  drops = {};
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), 100);
  // Luggage isn't raised even at x4: each item must be one that its settings name. The size is
  // checked as well, because no items at all would satisfy the rest.
  EXPECT_THAT(unpacked, AllOf(SizeIs(3), Each(AnyOfArray(DropsOf(200002)))));

  game.Close();
  OpenGameAndBoard();
  EXPECT_FALSE(game.journey.IsShown("elbowGreasePopup"));
  EXPECT_EQ(ButtonText(), "x4");
  // From x4 the arm goes back to x1 and not on to the 8 energy of the third level, which this
  // player doesn't have.
  Press("specialButtons/elbowGrease/body");
  EXPECT_EQ(ButtonText(), "x1");
  // Killed, not closed: the choice must be kept without an orderly end.
  game.Kill();
  OpenGameAndBoard();
  EXPECT_EQ(ButtonText(), "x1");
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(ElbowGreaseJourney, BeginsWithItsFirstLevelWhateverThatIsCalled) {
  // The only level has id 5, so one that looked for level 1 would find nothing. The settings are
  // written here because Start always writes levels 1 and 2.
  game.WriteAsset("Settings/Remote/super-charge-settings.json", R"({"statesSettings": [
      {"levelId": 5, "energyConsumed": 3, "levelsAddedToDrop": 1, "featureUnlockSettings": {}}]})");
  OpenGameAndBoard();
  EXPECT_EQ(game.journey.Label("elbowGreasePopup/news"),
            "Press the arm above the board: taps take more energy and drop better things.");
}

TEST_F(ElbowGreaseJourney, CanBeChosenInItsPopup) {
  Start("", true);
  game.Shot("elbow-news-last");
  Press("elbowGreasePopup/closeButton");
  Press("specialButtons/elbowGrease/body");
  game.Shot("elbow-choice-off");
  EXPECT_FALSE(game.journey.IsShown("maxLevelText"));
  // The first press goes to 2 energy and the second to 4, the last level there is, and only then
  // does the popup show its text for the highest one.
  Press("levelButton/body");
  Press("levelButton/body");
  game.Shot("elbow-choice-last");
  EXPECT_EQ(game.journey.Label("maxLevelText"), "x4");
  // Closing the popup keeps what was chosen in it.
  Press("elbowGreasePopup/closeButton");
  EXPECT_EQ(ButtonText(), "x4");
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(ElbowGreaseJourney, SpeaksPortuguese) {
  // The first run only changes the language, which reloads the game. The board stays closed in it,
  // so the news is still to come when Start opens the game again with the test's settings.
  game.Start();
  game.Get<IGameSettingsModel>().ChangeLanguage("pt-BR");
  ASSERT_TRUE(game.WaitForReload());
  game.Close();
  Start("", true);
  game.Shot("elbow-news-pt");
  EXPECT_EQ(game.journey.Label("elbowGreasePopup/title"), "Braços fortes");
  Press("elbowGreasePopup/confirmButton");
  Press("specialButtons/elbowGrease/body");
  game.Shot("elbow-choice-off-pt");
  Press("levelButton/body");
  Press("levelButton/body");
  game.Shot("elbow-choice-last-pt");
  // The 4 and the 3 are the energy and the raise of level 2, put into the translated sentence.
  EXPECT_THAT(game.journey.Label("elbowGreasePopup/description"),
              AllOf(testing::HasSubstr("4 de energia"), testing::HasSubstr("até 3")));
  EXPECT_THAT(game.Errors(), IsEmpty());
}
