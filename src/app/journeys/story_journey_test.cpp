/*
 * Pays for quests and follows their acts on the map: read at a human pace, skipped, or killed in
 * each step. Pay returns as soon as the quest is counted, while its act is still to come, and the
 * tests then decide how that act is gone through. Afterwards ExpectTheMapIsRestoredAndFree settles
 * the town and compares the pieces on the map with the number of quests done, and looks at the
 * bars, the markers, the camera and the fade. The opening is played where a test sets playsOpening
 * before the start.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <set>

#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "camera/camera_manager.h"
#include "items/collectibles/infinite_energy.h"
#include "map/act_records.h"
#include "map/view/acts/act_director_view.h"
#include "map/view/map_view.h"
#include "map/view/places/restoration_look.h"
#include "platform/engine/drawing/image.h"
#include "quests/choices/choices_manager_model.h"
#include "quests/quest_manager.h"
#include "story/acts/act_data.h"
#include "story/acts/act_director_model.h"
#include "ui/fade_to_black.h"
#include "ui/view/persistent_ui_animation.h"
#include "ui/view/persistent_ui_view.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct StoryJourney : testing::Test {
  void TearDown() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  int QuestsDone() { return game.Get<IQuestManagerModel>().CompletedQuestCount(); }
  ActDirectorModel& Director() { return game.Get<ActDirectorModel>(); }

  void StartRichAfter(int quest) {
    town.StartAfter(quest);
    town.EarnCoins(110'000);
  }

  // Until the act of the next quest waits.
  void Pay() {
    const int before = QuestsDone();
    for (int taps = 0; QuestsDone() == before; ++taps) {
      // A failed ASSERT leaves only this method, not the test. The loops that call Pay therefore
      // look for failures themselves, or they would go on for ever with a count that does not
      // rise.
      ASSERT_LT(taps, 300);
      town.TapOnward();
      game.journey.WaitUntil([&] { return QuestsDone() > before; }, 0.2);
    }
  }

  // Views of people who are away exist too, so only active ones count. The ids keep the order of
  // CharacterViews, which the ElementsAre checks rely on.
  std::vector<int> PeopleOnTheMap() {
    std::vector<int> ids;
    for (const auto& [id, view] : game.Get<MapView>().ActDirector().CharacterViews()) {
      if (view->GetObject().IsActive()) ids.push_back(id);
    }
    return ids;
  }

  // Counts errors both ways: a piece that is shown too early and one that is still missing after
  // its quest.
  long PiecesOutOfPlace() {
    const auto pieces = game.Get<MapView>().World().Collect<RestorationLook>();
    return std::ranges::count_if(pieces, [&](const RestorationLook* piece) {
      return piece->GetObject().IsActive() != piece->StandsAfter(QuestsDone());
    });
  }

  void ExpectTheMapIsRestoredAndFree() {
    town.Settle();
    EXPECT_EQ(PiecesOutOfPlace(), 0) << "after quest " << QuestsDone();
    const PersistentUIAnimation& bars = game.Get<PersistentUIView>().AnimationContainer();
    EXPECT_TRUE(bars.IsInteractable());
    EXPECT_EQ(bars.GetObject().opacity, 1);
    EXPECT_TRUE(game.Get<MapView>().QuestMarkers().IsActive());
    EXPECT_TRUE(game.Get<ICameraManager>().WorldCamera().Enabled());
    EXPECT_FALSE(game.Get<IFadeToBlackSceneTransition>().Showing());
  }

  TestGame game;
  StoryMoves story{game};
  TownMoves town{game};
};

TEST_F(StoryJourney, TeaWaitsUntilItIsTold) {
  StartRichAfter(4);
  Pay();
  ASSERT_TRUE(game.WaitUntil([&] { return Director().IsActPlaying(); }, 10));
  auto& tea = game.Get<IInfiniteEnergyModel>();
  tea.ActivateTimedEffect(120);
  game.journey.Wait(30);
  story.SkipActs();
  // Had the 120 seconds run on during the wait of 30, at most 90 would be left. More than 110
  // means that they stood still while the act played.
  EXPECT_GT(tea.Duration().TotalSeconds(), 110);
}

TEST_F(StoryJourney, HoweverFastHeTapsEachPictureHasItsOwnCaption) {
  game.playsOpening = true;
  game.Start();
  game.journey.Wait(2.5);
  EXPECT_EQ(game.journey.Label("White"), "Last year the sun went down.");
  game.Shot("story-opening");
  story.GoOn();
  story.GoOn();
  EXPECT_THAT(game.journey.Label("White"), testing::StartsWith("Most people"));
  // The frame lasts longer than a caption may stay, so picture and text have to move on together
  // within a single step.
  game.Engine().Frame(4.5);  // one very slow frame
  EXPECT_EQ(game.journey.Label("White"), "Today is Tuesday.\nLook who's here.");

  game.Close();  // it begins again, and is played to its end only once
  game.Start();
  game.journey.Wait(2.5);
  EXPECT_EQ(game.journey.Label("White"), "Last year the sun went down.");
  story.SkipActs();
  ExpectTheMapIsRestoredAndFree();
  game.Close();
  game.Start();
  EXPECT_FALSE(story.IsBusy());
}

TEST_F(StoryJourney, TheOpeningWaitsForWhoWantsToLeave) {
  game.playsOpening = true;
  game.Start();
  game.journey.Wait(2.5);
  game.Engine().input.Key(InputKey::Back);
  // Far longer than a picture stays: the caption may not change while the question is open.
  game.journey.Wait(30);
  EXPECT_EQ(game.journey.Label("White"), "Last year the sun went down.");
  game.journey.Press("rejectButton");
  game.journey.Wait(3);
  EXPECT_EQ(game.journey.Label("White"), "It forgot to come back.");
  game.Engine().input.Key(InputKey::Back);
  game.journey.Wait(0.5);
  game.journey.Press("rejectButton");
  story.SkipActs();
  ExpectTheMapIsRestoredAndFree();
}

TEST_F(StoryJourney, TheActOfAQuestTakesEightToTwelveSeconds) {
  StartRichAfter(0);
  for (const char* act : {"with an arrival", "plain"}) {
    Pay();
    const double begin = game.Engine().clock.Time();
    game.journey.WaitUntil([&] { return game.journey.IsShown("nextLine"); });
    EXPECT_FALSE(game.Get<PersistentUIView>().AnimationContainer().IsInteractable());
    EXPECT_FALSE(game.journey.IsShown("namePlate"));  // the line tells about him
    // The time he takes to read is part of the eight to twelve seconds.
    game.journey.Wait(2);
    game.Shot("story-line");
    story.GoOn();
    game.journey.WaitUntil([&] { return !story.IsBusy(); });
    EXPECT_THAT(game.Engine().clock.Time() - begin, testing::DoubleNear(10, 2)) << act;
    ExpectTheMapIsRestoredAndFree();
  }
  EXPECT_THAT(PeopleOnTheMap(), ElementsAre(1, 2));
}

TEST_F(StoryJourney, SoDoAllLaterActsOfQuests) {
  StartRichAfter(Rounds(29, 2));
  // Only fatal failures end the loop, so an act of the wrong length does not keep the later ones
  // from being measured.
  while (QuestsDone() < 30 && !HasFatalFailure()) {
    Pay();
    const double begin = game.Engine().clock.Time();
    // Taken right after Pay, while the act is still at the front of the schedule.
    const ActId act{game.Get<ActManagerData>().schedule.front().actId};
    const auto isOver = [&] { return game.Get<IActRecords>().IsActComplete(act); };
    // Rounds that begin with the options on show are added up here and taken off the length. An
    // act of 14 seconds with 3 of choosing counts as 11 and passes.
    double choosing = 0;  // is up to him
    for (int frames = 0; !isOver(); ++frames) {
      ASSERT_LT(frames, 2000);
      const double before = game.Engine().clock.Time();
      const bool chooses = game.journey.IsShown("optionsGroup");
      if (game.journey.IsShown("more")) game.journey.Wait(2);
      if (chooses || game.journey.IsShown("more")) story.GoOn();
      game.journey.WaitUntil([&] { return !game.journey.IsShown("more"); }, 1);
      game.journey.Frames();
      if (chooses) choosing += game.Engine().clock.Time() - before;
    }
    EXPECT_THAT(game.Engine().clock.Time() - begin - choosing, testing::DoubleNear(10, 2))
        << ToInt(act);
    // The act may be recorded as complete before the story is idle, so what is left is skipped
    // before the next payment.
    story.SkipActs();
  }
}

// Stands outside the fixture, whose TearDown allows no errors, since the missing act must be
// logged here. The quest is completed during the opening; its fire may not burn until the story is
// over.
TEST(StoryWithoutItsActs, StillRestoresThePlaceAndGivesTheBarsBack) {
  TestGame game;
  game.playsOpening = true;
  game.WriteAsset("Settings/Remote/quest-act-catalog-settings.json", "{}");
  game.Start();
  game.journey.Wait(0.5);
  TownMoves(game).EarnCoins(20);
  game.Get<IQuestManagerModel>().CompleteActiveQuest();  // as the first lesson will
  const auto burns = [&] {
    return std::ranges::any_of(game.Get<MapView>().World().Collect<Image>(false),
                               [](const Image* image) { return image->Sprite() == "fire"; });
  };
  EXPECT_FALSE(burns());
  StoryMoves(game).SkipActs();
  EXPECT_TRUE(burns());
  EXPECT_TRUE(game.Get<PersistentUIView>().AnimationContainer().IsInteractable());
  EXPECT_THAT(game.Errors(), ElementsAre("Act settings not found for QuestAct with id 1001."));
}

TEST_F(StoryJourney, IsReadToItsLastLight) {
  StartRichAfter(Rounds(26, 0));
  while (QuestsDone() < 30 && !HasFailure()) {
    Pay();
    story.ReadActs();
  }
  ExpectTheMapIsRestoredAndFree();
  EXPECT_TRUE(game.Get<ActManagerData>().completedActs.Contains(998009));
  EXPECT_THAT(PeopleOnTheMap(), ElementsAre(1, 2, 4, 5, 6, 7, 8));
}

TEST_F(StoryJourney, IsSkippedToItsLastLight) {
  const int first = Rounds(23, 0);
  StartRichAfter(first);
  while (QuestsDone() < 30 && !HasFailure()) town.PayQuest();
  ExpectTheMapIsRestoredAndFree();
  // Only choices met after the start are counted: three from the very beginning, one when starting
  // after quest 23.
  EXPECT_EQ(game.Get<ChoicesManagerData>().completedChoices.size(), first == 0 ? 3 : 1);
}

// Each pair of act and step is killed once. After the new start the pair is already in the set, so
// the wait for a new step runs out and the story is skipped onward until an unknown pair comes up.
TEST_F(StoryJourney, KilledInEachStepTheActGoesOnThere) {
  StartRichAfter(Rounds(10, 0));
  std::set<std::pair<int, int>> killedIn;
  const auto stepInHand = [&] {
    return std::pair(Director().CurrentActId(), game.Get<ActDirectorData>().step);
  };
  const auto isInANewStep = [&] {
    return Director().CurrentActStep() && !killedIn.contains(stepInHand());
  };

  while (QuestsDone() < Rounds(12, 30) && !HasFailure()) {
    Pay();
    for (int taps = 0; story.IsBusy() && taps < 1000; ++taps) {
      if (!game.journey.WaitUntil(isInANewStep, 0.3)) {
        story.Skip();
        continue;
      }
      game.journey.Frames();  // the last step of an act is counted a frame before it is put down
      // That frame may have ended the act, and then there is no step left to kill.
      if (!isInANewStep()) continue;
      // A copy, to be compared with what the new game says.
      const auto step = *killedIn.insert(stepInHand()).first;
      game.SaveNow();
      game.Kill();
      game.Start();
      ASSERT_TRUE(game.journey.WaitUntil([&] { return Director().CurrentActStep(); }, 5));
      EXPECT_EQ(stepInHand(), step);
    }
    ExpectTheMapIsRestoredAndFree();
  }
  // Shows that no step slipped by unkilled. The numbers change when acts in this range gain or
  // lose steps.
  EXPECT_EQ(killedIn.size(), Rounds(8, 109));
}

}  // namespace
