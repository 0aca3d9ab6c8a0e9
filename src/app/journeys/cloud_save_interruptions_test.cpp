/*
 * Raises the choice between the local and the cloud game while something else is under way, such
 * as a drag, a lesson, a purchase or another window, and checks that neither spoils the other. Ask
 * feeds the running game's own save back to the model as the incoming one, IsAsked waits for the
 * window, and Answer picks a parcel and confirms it. Ask has to come first, and a test may put
 * more trouble between the other two. The drag, the lesson and the purchase are each played
 * through once per parcel, in a new game.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <tuple>

#include "app/pause_manager.h"
#include "app/testing/buying_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/pupil.h"
#include "board/cells/board_item_model.h"
#include "economy/wallets/wallets.h"
#include "features/cloud_save/cloud_save_model.h"
#include "options/game_settings_model.h"
#include "ui/popup_manager.h"
#include "ui/view/fullscreen_raycast_blocker.h"

using testing::IsEmpty;

namespace {

// The order counts: tests take index 0 to keep the running game, and index 1 stands for the
// cloud's, which reloads.
constexpr const char* kParcels[] = {"localSaveInfo", "cloudSaveInfo"};

// The question which of two games goes on, in the midst of something else.
void Ask(TestGame& game) {
  CloudSaveModel& model = game.Get<CloudSaveModel>();
  // A copy, which can be moved into the model while the running game keeps its own. Both parcels
  // thus come from the same game, and a test can expect the same whichever is taken.
  GameSaveFile other = *game.Save().SaveFile();
  model.ValidateIncomingCloudSave(std::move(other), true);
}

bool IsAsked(TestGame& game) {
  const bool isAsked = game.WaitUntil([&] { return game.journey.IsShown("cloudSaveInfo"); }, 20);
  game.journey.Wait(0.6);
  return isAsked;
}

void Answer(TestGame& game, const std::string& parcel) {
  game.journey.Press(parcel + "/button");
  game.journey.Wait(0.6);
  game.journey.Press("confirmButton");
  // Keeping the local game brings no reload, so there is none to wait for. The exception ends the
  // whole test, where an ASSERT would only leave this helper.
  if (parcel == "cloudSaveInfo" && !game.WaitForReload()) throw Error("the game does not reload");
  game.journey.Wait(1);
}

}  // namespace

TEST(CloudSaveInterruptions, AnItemInTheAirGoesHome) {
  constexpr Vec2Int kFrom = {2, 2};
  constexpr Vec2Int kTwin = {4, 4};
  for (const char* parcel : kParcels) {
    SCOPED_TRACE(parcel);
    TestGame game;
    BoardScreenMoves board(game);
    board.StartOnAnEmptyBoard();
    board.Put(kFrom, Pupil::kHammer);
    board.Put(kTwin, Pupil::kHammer);
    board.Rest();
    board.Lift(kFrom);
    board.MoveTo(kTwin);
    // The finger is still down over the twin's cell and lets go once the question is there.
    // Without the question, the two hammers would merge.
    Ask(game);
    ASSERT_TRUE(IsAsked(game));
    game.Shot("cloud-amid-drag");
    board.Release();
    game.journey.Wait(1);
    EXPECT_EQ(board.FreeCellsWith(Pupil::kHammer).size(), 2);
    Answer(game, parcel);
    // After the reload the board has to be opened again. Comparing pointers is enough, as parcel
    // comes out of the same array.
    if (parcel == kParcels[1]) board.Open();
    board.Rest();
    EXPECT_EQ(board.FreeCellsWith(Pupil::kHammer).size(), 2);
    EXPECT_THAT(board.WrongCells(), IsEmpty());
    // The same drag without a question must still merge: two hammers become one item numbered
    // kHammer + 1. An item that did not come home to kFrom would show here.
    board.Lift(kFrom);
    board.MoveTo(kTwin);
    board.Release();
    board.Rest();
    EXPECT_EQ(board.FreeCellsWith(Pupil::kHammer + 1).size(), 1);
    EXPECT_THAT(game.Errors(), IsEmpty());
  }
}

TEST(CloudSaveInterruptions, ALessonGoesOnAfterwards) {
  const LessonMoment& moment = MomentOf(TutorialStepId::Chest);
  for (const char* parcel : kParcels) {
    SCOPED_TRACE(parcel);
    Pupil he({moment.lesson}, moment.questsDone);
    moment.bringAbout(he);
    // Plays until the lesson has a sub-step, so that the question falls into its midst and not
    // before it.
    ASSERT_TRUE(he.lessons.Play([&] { return he.lessons.stranger.SubStep() != nullptr; },
                                LessonMoves::Interruption::None));
    Ask(he.game);
    ASSERT_TRUE(IsAsked(he.game));
    he.game.Shot("cloud-amid-lesson");
    Answer(he.game, parcel);
    ASSERT_TRUE(
        he.lessons.Play([&] { return he.Knows(moment.lesson); }, LessonMoves::Interruption::None));
    EXPECT_TRUE(moment.hasBeenDone(he));
    EXPECT_THAT(he.lessons.WhatIsStillHeld(), IsEmpty());
    EXPECT_THAT(he.game.Errors(), IsEmpty());
  }
}

TEST(CloudSaveInterruptions, APurchaseIsPaidOnceToTheGameThatGoesOn) {
  for (const char* parcel : kParcels) {
    SCOPED_TRACE(parcel);
    TestGame game;
    BuyingMoves moves{game};
    moves.StartAndOpen();
    game.journey.Wait(2);
    const int gems = moves.Gems();
    Ask(game);
    ASSERT_TRUE(IsAsked(game));
    moves.Buy("hardcurrency.jar", StoreAnswer::Buy());  // the store's own window was open
    game.journey.Wait(10);
    game.Shot("cloud-amid-purchase");
    // The store has said yes, yet nothing is paid while it is undecided which game goes on.
    EXPECT_EQ(moves.Gems(), gems);
    Answer(game, parcel);
    EXPECT_EQ(moves.TakeCards(), 1);
    EXPECT_EQ(moves.Gems(), gems + 220);
    EXPECT_FALSE(game.journey.IsShown("IAPWaitingFeedback"));
    EXPECT_THAT(game.Errors(), IsEmpty());
  }
}

// While rewards fly, no finger reaches anything, and they would hang in the air for ever.
TEST(CloudSaveInterruptions, ACelebrationEndsFirst) {
  TestGame game;
  game.Start();
  game.journey.Wait(2);
  UIHold celebration = game.Get<FullscreenRaycastBlocker>().Enable(true);
  Ask(game);
  game.journey.Wait(1);
  EXPECT_FALSE(game.journey.IsShown("cloudSaveInfo"));
  // Letting go of the hold frees the way. That the question comes now shows that it was put off
  // and not dropped.
  celebration = {};
  ASSERT_TRUE(IsAsked(game));
  Answer(game, kParcels[0]);
  EXPECT_FALSE(game.journey.IsShown("cloudSaveInfo"));
}

// The game's time stands meanwhile. That of what lies in front of the question must not, and what
// was open before it closes alone.
TEST(CloudSaveInterruptions, NoOtherWindowAndTheChoiceBlockEachOther) {
  TestGame game;
  game.Start();
  game.journey.Wait(2);
  const auto tell = [&](const char* title) {
    game.Get<IPopupManager>().DisplayAlert(
        title, "Make room.", [] {}, "OK", 2);
    game.journey.Wait(1.2);
  };
  const auto answerAlert = [&] {
    // The second alert is raised with the question already open, so its full opacity shows that it
    // came in although the game's time stands.
    EXPECT_EQ(game.journey.Find("AlertPopup/window").opacity, 1);
    game.journey.Press("AlertPopup/confirmButton");
    game.journey.Wait(0.5);
    EXPECT_FALSE(game.journey.IsShown("AlertPopup"));
  };
  game.Engine().device.SetReachable(false);
  game.journey.Wait(8);
  ASSERT_EQ(HudMoves(game).OpenScreens(), "no-connection-popup");
  tell("The disk is full");
  Ask(game);
  ASSERT_TRUE(IsAsked(game));
  game.Shot("cloud-behind-alert");
  answerAlert();
  tell("It is still full");
  answerAlert();
  game.Engine().device.SetReachable(true);

  game.journey.GetShell().SetPaused(true);
  // The pause must have reached the game before the clock jumps, so that the ten minutes fall into
  // it.
  ASSERT_TRUE(game.WaitUntil([&] { return game.Get<IPauseManagerModel>().IsLoading(); }));
  game.clock.Advance(TimeSpan::FromMinutes(10));
  game.journey.GetShell().SetPaused(false);
  game.journey.Wait(3);
  game.Shot("cloud-after-pause");
  EXPECT_FALSE(game.journey.IsShown("PauseManagerView"));
  Answer(game, kParcels[0]);
  game.journey.Wait(1);
  // This is also the check on the no-connection window, as no tap in this test goes to it.
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");
}

// A newer game's letter comes with the look into the cloud, and is answered by one tap.
TEST(CloudSaveInterruptions, TheNewerGamesLetterAndTheChoiceSpeakThePlayersLanguage) {
  TestGame game;
  game.Start();
  for (const auto& [language, letter, heading] :
       {std::tuple{"en-US", "A letter from next week", "On this device"},
        std::tuple{"pt-BR", "Carta da semana que vem", "Neste aparelho"}}) {
    const auto picture = [&](const char* name) { game.Shot(fmt::format("{}-{}", name, language)); };
    // The language that is already active would bring no reload, and waiting for one would fail.
    if (game.Get<IGameSettingsModel>().ActiveLanguage() != language) {
      game.Get<IGameSettingsModel>().ChangeLanguage(language);
      ASSERT_TRUE(game.WaitForReload());
    }
    game.journey.Wait(2.5);
    game.Get<CloudSaveModel>().OnNewerGameFound.Raise();
    game.journey.Wait(1);
    picture("cloud-newer");
    EXPECT_EQ(game.journey.Label("AlertPopup/title"), letter);
    game.journey.Press("confirmButton");
    game.journey.Wait(1);

    Ask(game);
    ASSERT_TRUE(IsAsked(game));
    picture("cloud-choice");
    EXPECT_EQ(game.journey.Label("localSaveInfo/heading"), heading);
    for (const char* parcel : kParcels) {
      game.journey.Press(std::string(parcel) + "/button");
      game.journey.Wait(0.6);
      picture(parcel);
      game.journey.Press("cancelButton");
      game.journey.Wait(0.6);
    }
    Answer(game, kParcels[0]);
  }
}
