/*
 * Lets a simulated player go through tutorial lessons in a test game and checks that they begin at
 * the right moment, can be finished, and leave nothing held. Most tests build a Pupil with the
 * lessons still to be learned and the quests already done, bring about the event that starts a
 * lesson, and let the stranger play until a condition holds. Others write a lesson of their own
 * into the settings and start it by its id. Settings have to be written before the game starts, or
 * be followed by a restart. Gems, stored items and logged errors are then compared with what the
 * lesson may change.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <iterator>
#include <random>
#include <string>
#include <utility>

#include "app/testing/board_screen_moves.h"
#include "app/testing/lesson_moves.h"
#include "app/testing/pupil.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "base/testing/rounds.h"
#include "board/board.h"
#include "board/cells/board_grid.h"
#include "board/cells/board_item_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "events/almanac/almanac_model.h"
#include "features/settings/view/settings_ui_controller.h"
#include "hud/bottom_bar_model.h"
#include "hud/restoration_selection_ui_model.h"
#include "items/chests/chest_model.h"
#include "items/collectibles/infinite_energy.h"
#include "items/generators/source_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "progress/order_needs.h"
#include "progress/quest_progress.h"
#include "story/lesson_player.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/view/tutorial_ui_manager.h"
#include "tutorial/view/tutorial_view.h"
#include "ui/closeable_ui_manager.h"
#include "ui/hud_button_model.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class LaterLesson : public testing::TestWithParam<LessonMoment> {};

// Plays each lesson three times in a fresh game: undisturbed, killed before a touch, and closed
// after one. The outcome of the first pass is the measure for the other two, so None has to stay
// first in the list. Gems are read before the lesson is brought about and must be the same at the
// end, so whatever a lesson lends has to be spent in it.
TEST_P(LaterLesson, ComesByItselfCostsNothingAndSurvivesAnyRestart) {
  using enum LessonMoves::Interruption;
  const LessonMoment& moment = GetParam();
  std::string undisturbed;
  for (const auto interruption : {None, KillBeforeTouch, CloseAfterTouch}) {
    SCOPED_TRACE(static_cast<int>(interruption));
    Pupil he({moment.lesson}, moment.questsDone);
    const int gems = he.Gems();
    const double start = he.game.Engine().clock.Time();
    moment.bringAbout(he);
    // Only the undisturbed pass gets a film name, and only it is held to the time limit, since
    // restarts would add to the clock.
    const std::string film = interruption == None ? std::string(NameOf(moment.lesson)) : "";
    ASSERT_TRUE(he.lessons.Play([&] { return he.Knows(moment.lesson); }, interruption, film));

    if (interruption == None) {
      EXPECT_LT(he.game.Engine().clock.Time() - start, 60);
      undisturbed = he.lessons.Outcome();
    }
    EXPECT_EQ(he.lessons.Outcome(), undisturbed);
    EXPECT_EQ(he.Gems(), gems);
    EXPECT_THAT(he.lessons.WhatIsStillHeld(), IsEmpty());
    EXPECT_LE(he.lessons.longestResume, 0.1);
    EXPECT_TRUE(moment.hasBeenDone(he));
    EXPECT_THAT(he.game.Errors(), IsEmpty());
  }
}

// Makes one test per lesson moment, named after its lesson. Test names must be unique within a
// suite, so two moments of the same lesson would clash.
INSTANTIATE_TEST_SUITE_P(Each, LaterLesson, testing::ValuesIn(LessonMoments()),
                         [](const auto& each) { return std::string(NameOf(each.param.lesson)); });

TEST(LaterLessons, TwoThatOneEventStartsAreBothPlayedAndRecorded) {
  Pupil he({TutorialStepId::Storage, TutorialStepId::Chest}, 8);
  he.board.Open();
  // Fills the empty cells but one. The handbag then takes the last free cell, so a single Put both
  // fills the board and brings a chest, which are the occasions for the two lessons.
  for (const BoardEntryModel& entry : he.game.Get<BoardGrid>()) {
    if (!entry.HasItem() && entry.Position() != Pupil::kCell)
      he.board.Put(entry.Position(), Pupil::kHammer);
  }
  he.board.Put(Pupil::kCell, Pupil::kHandbag);
  ASSERT_TRUE(he.lessons.stranger.FinishLessons(120));
  EXPECT_TRUE(he.Knows(TutorialStepId::Storage) && he.Knows(TutorialStepId::Chest));
  EXPECT_TRUE(he.board.At(Pupil::kCell).Item()->Part<ChestModel>()->IsOpen());
  EXPECT_THAT(he.game.Errors(), IsEmpty());
}

TEST(LaterLessons, TheBubbleOfALessonWaitsForWhoIsAwayInTheMiddleOfIt) {
  Pupil he({TutorialStepId::Bubble}, 7);
  const int gems = he.Gems();
  he.board.PutBubble(Pupil::kCell, Pupil::kHammer, 7);
  he.board.Open();
  // Stops as soon as the gems exceed the starting count, so the kill falls after the gift and
  // before it is spent. Ending with the starting count shows that the gift was neither paid twice
  // nor left over.
  ASSERT_TRUE(he.lessons.stranger.PlayUntil([&] { return he.Gems() > gems; }, 30));
  he.game.Kill();
  he.game.clock.Advance(TimeSpan::FromHours(12));
  he.game.Start();
  ASSERT_TRUE(he.lessons.stranger.PlayUntil([&] { return he.Knows(TutorialStepId::Bubble); }, 60));
  EXPECT_EQ(he.Gems(), gems);
  EXPECT_EQ(he.board.FreeCellsWith(Pupil::kHammer).size(), 1u);
  EXPECT_THAT(he.game.Errors(), IsEmpty());
}

TEST(LaterLessons, NobodyIsToldToMergeWithAToolboxThatHasGrownAlready) {
  Pupil he({TutorialStepId::SourceUpgrade}, 3);
  he.board.Put(Pupil::kCell, Pupil::kToolbox + 1);
  he.game.Get<RewardInventoryModel>().Add(Pupil::kToolbox, true, RewardSource::Quests);
  he.board.Open();
  EXPECT_FALSE(he.game.journey.WaitUntil([&] { return he.lessons.stranger.SubStep(); }, 3));

  // The counterpart to the silence above: with a plain toolbox on the board the same lesson
  // begins, so it was the grown one that kept it back.
  he.board.Put({4, 2}, Pupil::kToolbox);
  EXPECT_TRUE(he.game.journey.WaitUntil([&] { return he.lessons.stranger.SubStep(); }, 3));
}

TEST(LaterLessons, NobodyIsToldToUseAStorageThatHeHasFilledByHimself) {
  Pupil he({TutorialStepId::Storage}, 8);
  auto& storage = he.game.Get<IStorageInventoryModel>();
  while (!storage.IsFull()) storage.AddItem({.id = Pupil::kHammer});
  he.FillBoard();
  he.board.Open();
  EXPECT_FALSE(he.game.journey.WaitUntil([&] { return he.lessons.stranger.SubStep(); }, 3));
  // One slot is freed before an item is put on the board again. Now the storage can be used, and
  // the lesson that stayed away has to come.
  storage.RetrieveItem(0);
  he.board.Put(Pupil::kCell, Pupil::kHammer);
  EXPECT_TRUE(he.game.journey.WaitUntil([&] { return he.lessons.stranger.SubStep(); }, 3));
}

TEST(LaterLessons, WhatAnOrderWaitsForStaysOnTheBoard) {
  Pupil he({TutorialStepId::Storage}, 8);
  const auto& orders = he.game.Get<IOrderNeeds>();
  he.board.Open();
  // Takes for granted that an active order still lacks something, since the first id is read
  // unchecked. The item is laid before the board is filled, so it is there when the lesson picks
  // what to store.
  he.board.Put({8, 3}, *orders.GetIncompleteActiveOrderItemIds().begin());
  he.FillBoard();
  ASSERT_TRUE(he.lessons.stranger.FinishLessons(60));
  const auto stored = he.game.Get<IStorageInventoryModel>().Items();
  ASSERT_EQ(stored.size(), 1u);
  EXPECT_FALSE(orders.IsItemTracked(stored[0].id));
}

TEST(LaterLessons, NobodyIsSentToBuyEnergyBeforeItIsForSale) {
  TestGame game;
  game.LeaveToLearn({TutorialStepId::Energy});
  game.WriteAsset("Settings/Remote/energy-buy-unlock-settings.json",
                  R"({"unlockType": "CompletedQuests", "value": 4})");
  TownMoves town(game);
  town.StartAfter(3);
  // Provokes a shortage by asking for one more than there is, for example 21 with 20 left. The
  // request has to be refused, so no energy is spent and the lambda can be called again after the
  // next quest.
  const auto isSent = [&] {
    IEnergyModel& energy = game.Get<IEnergyModel>();
    EXPECT_FALSE(energy.Consume(energy.CurrentEnergy() + 1));
    game.journey.Wait(1);
    return game.Get<ITutorialStepStateProvider>().WasStepTriggered(TutorialStepId::Energy);
  };
  EXPECT_FALSE(isSent());
  // The fourth quest reaches the value 4 written above, so the same shortage that led nowhere
  // after three quests now triggers the lesson.
  town.EarnCoins(150);
  town.PayQuest();
  EXPECT_TRUE(isSent());
}

TEST(LaterLessons, WhatWasLentStaysHisWhenItsScreenIsGone) {
  Pupil he({TutorialStepId::Storage}, 8);
  const int gems = he.Gems();
  he.FillBoard();
  // Read before anything is lent, so that the loan can be compared with the price of the next
  // slot.
  const int price = he.game.Get<IStorageInventoryModel>().NextEntryPrice().Value();
  const auto isLent = [&] { return he.Gems() > gems; };
  // The condition itself waits up to 1 for the gems, so the stranger is stopped once they have
  // arrived. The screen is then closed before they are spent, and unlike in the other tests the
  // gems end higher, by exactly the price.
  ASSERT_TRUE(
      he.lessons.stranger.PlayUntil([&] { return he.game.journey.WaitUntil(isLent, 1); }, 60));
  he.game.Get<ICloseableUIManager>().Close();
  ASSERT_TRUE(he.lessons.stranger.FinishLessons(10));
  EXPECT_EQ(he.Gems(), gems + price);
  EXPECT_THAT(he.lessons.WhatIsStillHeld(), IsEmpty());
}

TEST(LaterLessons, TeaWaitsUntilTheyAreOver) {
  Pupil he({TutorialStepId::Storage}, 8);
  auto& tea = he.game.Get<IInfiniteEnergyModel>();
  he.board.Open();
  tea.ActivateTimedEffect(120);
  he.FillBoard();
  ASSERT_TRUE(he.game.journey.WaitUntil([&] { return he.lessons.stranger.SubStep(); }, 3));
  // Read only once a sub-step is running, since the tea still runs down until then. If it went on
  // during the wait of 30, it would be 30 lower, ten times the tolerance of 3.
  const double left = tea.Duration().TotalSeconds();
  he.game.journey.Wait(30);  // he reads slowly
  ASSERT_TRUE(he.lessons.stranger.FinishLessons(60));
  EXPECT_NEAR(tea.Duration().TotalSeconds(), left, 3);
}

TEST(LaterLessons, WhoTapsOnAfterTheLastPieceCanReadThatMoreWillCome) {
  Pupil he({TutorialStepId::SourceRecharge}, 3);
  he.board.Open();
  // With a single charge the one Use below empties the toolbox and brings the speech.
  SourceOf(he.board.Put(Pupil::kCell, Pupil::kToolbox))->OverrideCharges(1);
  he.board.Use(Pupil::kCell);
  ASSERT_TRUE(he.game.journey.WaitUntil([&] { return he.game.journey.IsShown("speechText"); }, 3));
  // Eight taps, each 0.25 after the last, take 2 in all. They must not dismiss the line, which is
  // read only afterwards.
  for (int taps = 0; taps < 8; ++taps) {
    he.game.journey.Wait(0.25);
    he.board.Tap(Pupil::kCell);
  }
  EXPECT_EQ(he.game.journey.Label("speechText"), "Empty. It fills up by itself.");
}

TEST(LaterLessons, WhatIsToBeBoughtIsShownWhereverItStands) {
  const struct {
    TutorialStepId lesson;
    std::string file, settings;
  } cases[] = {{TutorialStepId::Shop, "shop-layout-settings.json", R"({"shopLayoutSettings": [
                    {"section": "FlashSale"}, {"section": "HardCurrency"},
                    {"section": "DailySale", "featureUnlockSettings": {"value": 6}}]})"},
               {TutorialStepId::Storage, "inventory-entry-purchase-catalog-settings.json",
                R"({"startingSlots": 5, "settings": [{"level": 60, "price": {}}]})"}};
  for (const auto& [lesson, file, settings] : cases) {
    Pupil he({lesson}, MomentOf(lesson).questsDone);
    he.game.WriteAsset("Settings/Remote/" + file, settings);
    he.game.Close();
    he.game.Start();
    auto& storage = he.game.Get<IStorageInventoryModel>();
    // Only the storage case buys slots, until 40 are enabled and the next one for sale stands far
    // down the list. The ASSERT also ends the loop when a purchase fails; otherwise it could run
    // forever.
    while (lesson == TutorialStepId::Storage && storage.EnabledSlotsAmount() < 40) {
      ASSERT_TRUE(storage.PurchaseEntry());
    }
    MomentOf(lesson).bringAbout(he);
    EXPECT_TRUE(he.lessons.stranger.PlayUntil([&] { return he.Knows(lesson); }, 60)) << file;
  }
}

TEST(LaterLessons, WhatIsToBeBoughtStaysInItsLightHoweverOneSwipes) {
  for (const auto& [lesson, purchase] :
       {std::pair{TutorialStepId::Shop, TutorialSubStepType::BuyFreeBox},
        std::pair{TutorialStepId::Storage, TutorialSubStepType::BuyStorageSpace}}) {
    Pupil he({lesson}, MomentOf(lesson).questsDone);
    he.game.WriteAsset("Settings/Remote/inventory-entry-purchase-catalog-settings.json",
                       R"({"startingSlots": 5, "settings": [{"level": 60, "price": {}}]})");
    // The settings were written into a game that had already started, so it is closed and started
    // again to take them up.
    he.game.Close();
    he.game.Start();
    MomentOf(lesson).bringAbout(he);
    Journey& player = he.game.journey;
    ASSERT_TRUE(he.lessons.stranger.PlayUntil(
        [&, type = purchase] {
          // There may be no sub-step between two lessons or before the first, so the pointer is
          // checked before its type is read.
          const TutorialSubStepSettings* subStep = he.lessons.stranger.SubStep();
          return subStep && subStep->type == type;
        },
        60));
    ASSERT_TRUE(player.WaitUntil([&] { return player.IsShown("lessonHand/pointer"); }, 10));
    // The hand is given time to settle, because its position is compared exactly after the swipe.
    player.Wait(1);
    const Vec2 hand = player.Find("lessonHand/pointer").WorldCenter();
    // A quick swipe that begins beside the hand and runs straight along y to 100. If the list
    // behind scrolled, the hand would move with the thing it points at, and the purchase could
    // slip out of its light.
    player.Drag(hand - Vec2{10, 40}, {hand.x, 100}, 0.15);
    player.Wait(1);
    EXPECT_EQ(player.Find("lessonHand/pointer").WorldCenter(), hand) << NameOf(lesson);
    EXPECT_TRUE(he.lessons.stranger.PlayUntil([&] { return he.Knows(lesson); }, 60));
  }
}

TEST(LaterLessons, WhatSaysTapItMeansOneTap) {
  Pupil he({TutorialStepId::Chest}, 3);
  he.board.Put(Pupil::kCell, Pupil::kHandbag);
  ASSERT_TRUE(he.game.journey.WaitUntil([&] { return he.game.journey.IsShown("lessonHand"); }, 9));
  // One Tap, not Use: the chest must start opening without being selected first.
  he.board.Tap(Pupil::kCell);
  EXPECT_TRUE(he.board.At(Pupil::kCell).Item()->Part<ChestModel>()->IsOpening());
}

TEST(LaterLessons, AMissingLineCostsOneLesson) {
  TestGame game;
  game.LeaveToLearn({TutorialStepId::Chest});
  game.WriteAsset("Settings/Remote/dialog-catalog-settings.json", "{}");
  game.Start();
  BoardMoves(game).Put(Pupil::kCell, Pupil::kHandbag);
  LessonMoves lessons(game);
  // The lesson must still come to an end although its line cannot be found. ElementsAre with a
  // single matcher demands exactly one error, so a lesson that tried again and again would fail.
  ASSERT_TRUE(lessons.stranger.FinishLessons(10));
  EXPECT_THAT(game.Errors(), testing::ElementsAre(HasSubstr("Dialog not found for id 801.")));
  EXPECT_THAT(lessons.WhatIsStillHeld(), IsEmpty());
}

// The kinds that none of our own lessons uses.
TEST(LaterLessons, SettingsCanMakeOtherLessons) {
  TestGame game;
  game.WriteAsset("Settings/Remote/tutorial-catalog-settings.json",
                  R"({"steps": [{"id": 50, "subSteps": [
      {"type": "SendAnalytics", "eventName": "tuto_own"}, {"type": "GiftGems", "dialogId": 1, "amount": 3},
      {"type": "OpenBoard"}, {"type": "ExpectAvailableEntry", "amount": 1},
      {"type": "EnableMergeHighlight", "origin": {"x": 4, "y": 2}, "destination": {"x": 4, "y": 3}},
      {"type": "Merge", "itemId": 102000, "imposeOrder": true}, {"type": "DisableHighlight"},
      {"type": "SelectItem", "itemId": 102001},
      {"type": "PressInfoButton", "enableOverlay": true, "enableHighlight": true},
      {"type": "CloseInfoWindow"}, {"type": "CloseBoard"},
      {"type": "PressOpenBoard", "isOpenAction": true, "enableOverlay": true, "enableHighlight": true}]}]})");
  TownMoves(game).StartAfter(0);
  LessonMoves lessons(game);
  // The steps build on each other: the board opens before the merge, merging two 102000 leaves the
  // 102001 that is selected next, and the board is closed so that the last step can have it opened
  // again. That is why it must be open at the end.
  game.Get<ILessonPlayer>().StartTutorial(50);
  ASSERT_TRUE(lessons.stranger.PlayUntil([&] { return !lessons.stranger.SubStep(); }, 60));
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 50 + 10);
  EXPECT_TRUE(game.Get<IBoardModel>().IsOpen());
  EXPECT_THAT(lessons.WhatIsStillHeld(), IsEmpty());
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// Lesson 50, which settings can bring at any time.
struct OwnLesson {
  // Takes the sub-steps as bare JSON objects separated by commas and sets them between the
  // brackets. Both catalogs are written before StartAfter starts the game. The dialog catalog
  // holds only dialog 1 with two lines, so a sub-step that speaks has to name that id.
  OwnLesson(const std::string& subSteps, int questsDone) {
    game.WriteAsset("Settings/Remote/tutorial-catalog-settings.json",
                    R"({"steps": [{"id": 50, "subSteps": [)" + subSteps + "]}]}");
    game.WriteAsset("Settings/Remote/dialog-catalog-settings.json", R"({"dialogs": [
        {"dialogId": 1, "messages": [{"term": "Tutorial/line_1", "character": "fenn", "reaction": "work"},
                                     {"term": "Tutorial/line_2", "character": "pell", "reaction": "work"}]}]})");
    town.StartAfter(questsDone);
  }

  // The two frames let the first sub-step begin, and let one with nothing to do end, before a test
  // looks.
  void Begin() {
    game.Get<ILessonPlayer>().StartTutorial(50);
    player.Frames(2);
  }
  // No sub-step at hand counts as over, so this also holds before Begin.
  bool IsOver() { return lessons.stranger.SubStep() == nullptr; }

  // Has to stay first: members are built in this order, and the ones below refer to game.
  TestGame game;
  Journey& player = game.journey;
  TownMoves town{game};
  LessonMoves lessons{game};
  BoardScreenMoves board{game};
};

TEST(LaterLessons, WhoHasNoTapLeftIsToldToMergeWhileHeCan) {
  OwnLesson lesson(R"({"type": "PressOpenBoard", "isOpenAction": true, "helperWaitTime": 9},
      {"type": "ExpectMerge", "dialogId": 1, "itemId": 102005, "hideDialogCooldown": 2,
       "sourceId": 100002, "maxSourceTaps": 1})",
                   0);
  Journey& player = lesson.player;
  // Two of these make the 102005 that the lesson asks for. One lies free and one is locked, and
  // together they still count as a merge that can be made.
  constexpr int kPartOfIt = 102004;
  lesson.board.Put(Pupil::kCell, Pupil::kToolbox);
  lesson.board.Put({4, 2}, kPartOfIt);
  lesson.board.PutLocked({4, 3}, kPartOfIt);  // in a cobweb
  lesson.Begin();
  EXPECT_TRUE(player.IsShown("lessonHand")) << "for this button it never waits";
  player.Press("openBoard");
  player.Wait(1.5);
  EXPECT_EQ(player.Label("speechText"), "Morning. I think.");
  // With the 1.5 before, 2.5 have passed since the board was opened, more than the
  // hideDialogCooldown of 2, so the first line is gone.
  player.Wait(1);
  EXPECT_FALSE(player.IsShown("speechText"));
  // The taps use up the one that maxSourceTaps allows. The second line then calls for the merge,
  // since the pair is still there; once half of it is cleared no merge is possible and the lesson
  // ends by itself.
  lesson.board.Tap(Pupil::kCell);
  lesson.board.Tap(Pupil::kCell);
  player.Wait(2);
  EXPECT_EQ(player.Label("speechText"), "The sun's back, Fenn.");
  EXPECT_FALSE(lesson.IsOver());
  lesson.board.Clear({4, 2});
  player.Frames(2);
  EXPECT_TRUE(lesson.IsOver());
}

TEST(LaterLessons, TheQuestIsWaitedForWhileAnotherScreenIsOpen) {
  OwnLesson lesson(R"({"type": "DeliverQuest"})", 2);
  lesson.town.EarnCoins(1000);
  lesson.Begin();
  lesson.game.Get<SettingsUIController>().Enable();
  // A long wait with the wrong screen open must log its error just once, not once per frame, and
  // must not end the lesson.
  lesson.player.Wait(9);
  EXPECT_FALSE(lesson.IsOver());
  EXPECT_THAT(lesson.game.Errors(),
              ElementsAre("Received wrong view type. Expected was QuestDetailsUIView and received "
                          "SettingsUIView."));
  lesson.player.Press("closeButton");
  lesson.player.Wait(2);
  // The quest screen is opened by hand after the settings are closed. Paying there takes the
  // finished quests from 2 to 3 and ends the lesson.
  lesson.game.Get<IBottomBarModel>().OpenQuests().Open();
  ASSERT_TRUE(lesson.player.WaitUntil([&] { return lesson.player.IsShown("pay"); }, 4));
  lesson.player.Wait(1);
  lesson.player.Press("pay");
  ASSERT_TRUE(lesson.player.WaitUntil([&] { return lesson.IsOver(); }, 5));
  EXPECT_EQ(lesson.game.Get<IQuestProgress>().CompletedQuestCount(), 3);
}

TEST(LaterLessons, WhoIsAskedToTakePartCanOnlySayYes) {
  OwnLesson lesson(R"({"type": "ZidezadePassOpen"}, {"type": "ZidezadePassEnter"})", 10);
  Journey& player = lesson.player;
  lesson.Begin();
  ASSERT_TRUE(player.WaitUntil([&] { return player.IsShown("participateButton"); }, 3));
  player.Wait(1);
  lesson.game.Shot("own-almanac");
  EXPECT_FALSE(player.IsShown("closeButton"));
  // A tap near the edge of the screen must not dismiss the window either.
  player.Tap({540, 60});
  player.Wait(1);
  ASSERT_TRUE(player.IsShown("participateButton"));
  player.Press("participateButton");
  player.Wait(0.5);
  EXPECT_TRUE(lesson.game.Get<ZidezadePassEventModel>().HasParticipated());
  EXPECT_TRUE(lesson.IsOver());
  EXPECT_THAT(lesson.game.Errors(), IsEmpty());
}

TEST(LaterLessons, WhereNoPlaceHasOtherLooksYetTheMapIsHisAgain) {
  OwnLesson lesson(R"({"type": "PressWorldUIButton"})", 3);
  RestorationSelectionUIModel& mode = lesson.game.Get<IBottomBarModel>().RestorationSelection();
  // Opened before the lesson begins, because the lesson has to leave this mode when it finds
  // nothing to press.
  mode.Open();
  lesson.Begin();
  EXPECT_TRUE(lesson.IsOver());
  EXPECT_FALSE(mode.VisibleSelections());
}

TEST(LaterLessons, HaveMoreToHandThanOurOwnUse) {
  // Begin is not called here: the struct only supplies a started game with nine quests done.
  OwnLesson lesson("", 9);
  const std::pair<TutorialButtonType, const char*> buttons[] = {
      {TutorialButtonType::HardCurrencyView, "gems"},
      {TutorialButtonType::Settings, "SettingsButtonUIView"},
      {TutorialButtonType::OpenQuest, "openQuests"},
      {TutorialButtonType::ShopButton, "openShop"}};
  for (const auto& [type, name] : buttons) {
    EXPECT_EQ(lesson.game.Get<TutorialUIManager>().GetButton(type).object.name, name);
  }
  auto& bubble = *lesson.game.Get<TutorialView>().itemProgressionBubble;
  bubble.GetObject().SetActive(true);
  bubble.SetText("Four bolts make a wrench.");
  bubble.SetMaxVisibleCharacters(10);
  lesson.game.Shot("own-bubble");
  // The limit hides characters without cutting the text: 10 of the 25 are visible, "Four bolts",
  // yet the label still gives the whole sentence.
  EXPECT_EQ(lesson.player.Label("speechText"), "Four bolts make a wrench.");
  EXPECT_EQ(bubble.MaxVisibleCharacters(), 10);
}

// Fills the board at random from the generator it is given, so a seed brings back the same board.
// A cell is emptied by its share, otherwise turned into a bubble one time in 30, otherwise given
// an item. Locked items are mostly left alone and replaced only one time in 20.
void ScatterItems(Pupil& he, std::mt19937& random) {
  constexpr int kItems[] = {100001, 100002, 100002, 101000, 101002, 101003, 102000, 102001,
                            103002, 103002, 200000, 200001, 201000, 202000, 205000, 901000};
  const auto anyItem = [&] { return kItems[random() % std::size(kItems)]; };
  // Gives 0, 40 or 80, the percentage of cells to be emptied.
  const unsigned emptyShare = random() % 3 * 40;  // a third of the boards are full
  for (const BoardEntryModel& entry : he.game.Get<BoardGrid>()) {
    const Vec2Int cell = entry.Position();
    if (random() % 100 < emptyShare) {
      if (entry.HasItem()) he.board.Clear(cell);
    } else if (random() % 30 == 0) {
      he.board.PutBubble(cell, Pupil::kHammer, 7);
    } else if (!entry.HasItem() || !entry.Item()->IsLocked() || random() % 20 == 0) {
      BaseSourceItemModel* source = SourceOf(he.board.Put(cell, anyItem()));
      // The pointer is null for an item that is not a source. One source in three is left without
      // charges.
      if (source && random() % 3 == 0) source->EmptyCharges();
    }
  }
  if (random() % 4 > 0) he.GetSecond(random() % 2 ? Pupil::kToolbox : Pupil::kBasket);
}

// Starts every listed lesson on random boards, one after another in the same game, whether or not
// the board suits it. A lesson may be played or dropped with an error, but in both cases it must
// end, hold nothing and leave the gems as they were.
TEST(LaterLessons, OnAnyBoardEachEndsPlayedOrDroppedAndHoldsNothing) {
  constexpr int kShift = TestGame::kOpeningLessonsShift;
  constexpr int kLessons[] = {1, 2, 3, 4, 5, 6, 8, 9, 10, kShift, kShift + 100, kShift + 101};
  int dropped = 0;
  const int games = Rounds(2, 1000);
  for (int seed = 1; seed <= games; ++seed) {
    Pupil he({}, 9, seed);
    he.lessons.stranger.kind.slowness = 0.05;
    std::mt19937 random(seed);
    for (const int lesson : kLessons) {
      SCOPED_TRACE(fmt::format("seed {}, lesson {}", seed, lesson));
      // Windows left open by the lesson before are closed, so that each one starts from the same
      // screen.
      he.game.Get<ICloseableUIManager>().CloseAll();
      ScatterItems(he, random);
      // The random number is drawn before the id is looked at, so the sequence stays the same for
      // each lesson. Ids divisible by 100 start without the board being opened here.
      if (random() % 2 && lesson % 100 != 0) he.game.Get<OpenBoardModel>().Open();
      const int gems = he.Gems();
      const size_t errors = he.game.Errors().size();

      he.game.Get<ILessonPlayer>().StartTutorial(lesson);
      // The message reads the sub-step through its pointer. It is evaluated only on failure, when
      // a sub-step is still running.
      ASSERT_TRUE(he.lessons.stranger.PlayUntil([&] { return !he.lessons.stranger.SubStep(); }, 60))
          << NameOf(he.lessons.stranger.SubStep()->type);
      EXPECT_THAT(he.lessons.WhatIsStillHeld(), IsEmpty());
      EXPECT_EQ(he.Gems(), gems);
      // Adds 1 for a lesson that logged anything, however many errors it was.
      dropped += he.game.Errors().size() > errors;
    }
  }
  // With 2 games of 12 lessons the limit is 16, so at least 9 of the 24 must have been played
  // without an error.
  EXPECT_LT(dropped, games * std::ssize(kLessons) * 2 / 3);  // else too little was played
}

TEST(HowToPlay, ComesAfterTheFirstQuestOnceNoWindowIsOpenAndGivesItsTurnBack) {
  Pupil he({}, 0);
  he.game.Get<OpenBoardModel>().Open();
  // Raises the signal of a rewarded quest directly, without paying for one, while the board is
  // still open.
  he.game.Get<IQuestProgress>().OnQuestRewarded.Raise(1);
  he.game.journey.Wait(3);
  EXPECT_FALSE(he.game.journey.IsShown("closeHowToPlay"));
  he.game.wantsGreetings = true;
  StoryMoves(he.game).SkipActs();
  ASSERT_TRUE(
      he.game.journey.WaitUntil([&] { return he.game.journey.IsShown("closeHowToPlay"); }, 5));
  // The experience brings level rewards while the window is up. They have to wait behind it and
  // may appear only after it is closed.
  he.game.Get<ILevelModel>().AddExperience(15);
  he.game.journey.Wait(1);
  he.game.Shot("how-to-play");
  EXPECT_FALSE(he.game.journey.IsShown("takeRewards"));
  he.game.journey.Press("closeHowToPlay");
  EXPECT_TRUE(he.game.journey.WaitUntil([&] { return he.game.journey.IsShown("takeRewards"); }, 2));
}

}  // namespace
