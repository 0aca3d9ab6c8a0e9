/*
 * Drives the Elbow grease UI model against a test board, with quests, energy and settings of the
 * purse as inputs. The tests call the model the way the screen would, then check its two flags,
 * the queue and the levels that the fixture collects in announced. A popup comes through the
 * queue, so the frames have to run before a test can expect to see one.
 */
#include "board_screen/super_charge/super_charge_ui_model.h"

#include <gmock/gmock.h>

#include "board/testing/test_board.h"
#include "ui/priority_trigger_manager.h"
#include "ui/toast_notification_type.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class SuperChargeScreens : public testing::Test {
 protected:
  SuperChargeScreens() {
    board.Start();
    model.Initialize();
  }
  void LetTheQueueRun() {
    board.Frames();
    purse.routines.Step(RoutinePhase::EndOfFrame);
  }

  // The order counts: purse, queue and model all build on the board. The subscription writes into
  // announced, so it is declared after it and is destroyed before it.
  TestBoard board;
  TestPurse& purse = board.purse;
  PriorityTriggerManager queue{purse.runner};
  SuperChargeUIModel model{purse.energy, purse.superCharge, board.Get<IBoardModel>(), queue};
  std::vector<int> announced;
  Subscription announcements =
      purse.superCharge.OnLevelChanged.Subscribe([this](int level) { announced.push_back(level); });
};

}  // namespace

TEST_F(SuperChargeScreens, TellOfNewLevelsOnceWhenTheBoardOpensAgain) {
  model.TryEnable();
  // Levels that are unlocked while the board is open change neither flag, even after the queue has
  // run.
  purse.quests.CompleteUpTo(20);
  LetTheQueueRun();
  EXPECT_FALSE(model.IsButtonActive() || model.IsPopupActive());

  model.TryEnable();
  board.Get<IBoardModel>().Close();  // before its turn has come
  // Closing takes the request back, so running the queue afterwards shows nothing and leaves it
  // idle.
  model.Disable();
  LetTheQueueRun();
  EXPECT_FALSE(model.IsPopupActive());
  EXPECT_TRUE(queue.IsIdle());

  board.Get<IBoardModel>().Open();
  model.TryEnable();
  LetTheQueueRun();
  EXPECT_TRUE(model.IsButtonActive() && model.IsPopupActive());
  model.HandlePopupClosed();
  // The news has been told, so opening again puts nothing in the queue.
  model.TryEnable();
  EXPECT_TRUE(queue.IsIdle());
  EXPECT_THAT(announced, IsEmpty());
}

TEST_F(SuperChargeScreens, AnnounceEachStepOfTheButtonButNoneDuringTea) {
  purse.quests.CompleteUpTo(20);
  // With quests done up to 20 two levels are there: the presses give 1, then 2, then none.
  for (int i = 0; i < 3; ++i) model.HandleButtonInteraction();
  std::vector<ToastNotificationType> toasts;
  const Subscription refused =
      purse.superCharge.OnInvalidInputTriggered.Subscribe([&](auto why) { toasts.push_back(why); });
  purse.energy.SetInfiniteEnergyActive(true);
  // The fourth press is refused with one toast, and announced keeps its three entries.
  model.HandleButtonInteraction();
  EXPECT_THAT(announced, ElementsAre(1, 2, ISuperChargeModel::kNoLevel));
  EXPECT_THAT(toasts, ElementsAre(ToastNotificationType::SuperChargeWithInfiniteEnergy));
}

TEST_F(SuperChargeScreens, AnnounceTheChoiceOfThePopupWhenItCloses) {
  SuperChargeSettings settings = *purse.superChargeSettings.Value();
  settings.isPopupLevelChoiceAvailable = true;
  purse.superChargeSettings.Set(settings);
  purse.quests.CompleteUpTo(20);
  model.HandlePopupClosed();  // the news

  model.HandleButtonInteraction();
  model.HandlePopupLevelChoiceInteraction();
  // Choosing in the popup announces nothing by itself; the close tells the final level, 2, once.
  model.HandlePopupLevelChoiceInteraction();
  EXPECT_THAT(announced, IsEmpty());
  model.HandlePopupClosed();
  EXPECT_THAT(announced, ElementsAre(2));
}
