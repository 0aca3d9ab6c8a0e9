/*
 * Runs the controller with real cards on test screens and a simulated clock, and reads the result
 * from the cards themselves. Reports go in through the model, Wait() lets the routine and the
 * tweens advance, and Shown() turns the row into short texts such as "Item-101001 2/8". The waits
 * are chosen to fall between two events, so a changed duration in the settings can break a test
 * though the logic still holds.
 */
#include "hud/view/side_notifications/side_notification_controller.h"

#include <gmock/gmock.h>

#include <algorithm>

#include "board/board.h"
#include "catalog/board_item_database.h"
#include "hud/side_notification_semaphore.h"
#include "hud/special_task_database.h"
#include "hud/view/install_views.h"
#include "hud/view/side_notifications/side_notification_card_ui_view.h"
#include "hud/view/side_notifications/side_notification_ui_view.h"
#include "toolkit/resources_database.h"
#include "ui/testing/test_screens.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A board that is open throughout, so the row takes its place on the board. Asking it for cells
// throws, as the controller has no need of them.
struct OpenBoard : IBoardModel {
  BoardGrid& Entries() const override { throw Error("it has no cells"); }
  BoardEntryModel* LastChangedEntry() const override { return nullptr; }
  bool UseAlternativeBoardEntryBackground() const override { return false; }
  void Move(BoardEntryModel&, BoardEntryModel&) override {}
  bool IsOpen() const override { return true; }
  void Open() override {}
  void Close() override {}
  void SetBoardMeasurements() override {}
};

struct SideCards : testing::Test {
  using enum EventType;
  using enum SpecialTaskType;
  static constexpr int kTomato = 101001;
  static constexpr int kBicycle = 101002;

  SideCards() { controller.Initialize(); }
  // Checked after each test, so an error collected by the screens fails it even when its own
  // expectations hold.
  ~SideCards() override { EXPECT_THAT(screens.errors, IsEmpty()); }

  SideNotificationUIView& MakeRow() {
    InstallHudTags(*screens.Get<PersistentUIView>().GetObject().GetScope().Parent());
    return screens.Get<Templates>().Create<SideNotificationUIView>(
        "Hud/SideNotificationUIView",
        screens.Get<PersistentUIView>().AnimationContainer().GetObject());
  }

  void Progress(int itemId, int points) {
    // The first and third numbers make the text, so Progress(kTomato, 2) reads "2/8". The last is
    // the item, which gives the card its id and picture.
    model.SendInProgressNotification(ZidezadePass, MergeSpecificItems, {points, 0, 8, itemId});
  }
  void Complete(int itemId) {
    model.SendCompleteNotification(ZidezadePass, MergeSpecificItems, itemId);
  }

  std::vector<SideNotificationCardUIView*> Cards() {  // from the left
    // Inactive cards are left out, which is why a locked card is missing from Shown(). The newest
    // card is the first child but stands at the row's end, hence the reversal.
    auto cards = row.CardSpawn().Collect<SideNotificationCardUIView>(false);
    std::ranges::reverse(cards);
    return cards;
  }
  // The picture, then how far it is.
  std::vector<std::string> Shown() {
    std::vector<std::string> shown;
    for (const SideNotificationCardUIView* card : Cards()) {
      const bool isComplete = card->IsComplete();
      const std::string picture =
          isComplete ? "completeNotificationImage" : "inProgressNotificationImage";
      // The state shown must agree with the card's own flag, which is set by a separate call.
      EXPECT_EQ(card->FindPart("completeState").IsActive(), isComplete);
      shown.push_back(
          card->FindPart(picture).Get<Image>()->Sprite() + " " +
          (isComplete ? "done" : card->FindPart("notificationText").Get<Text>()->GetText()));
    }
    return shown;
  }

  // The order matters: MakeRow() needs the screens, and the controller keeps references to the
  // members above it.
  TestScreens screens;
  Journey& journey = screens.journey;
  SideNotificationModel model;
  SideNotificationSemaphore semaphore;
  OpenBoard board;
  BoardItemDatabase items{{"Item-101001", "Item-101002"}, {}, {}};
  SpecialTaskDatabase tasks = LoadDatabase<SpecialTaskDatabase>(Resources({"assets"}));
  SideNotificationUIView& row = MakeRow();
  SideNotificationController controller{model,
                                        semaphore,
                                        row,
                                        screens.Get<PersistentUIView>(),
                                        screens.Get<PoolableMapUIViewFactory>(),
                                        tasks,
                                        items,
                                        board,
                                        screens.Get<ICoroutineRunner>()};
};

TEST_F(SideCards, SlideInOneAfterAnotherStayAndGo) {
  for (const SpecialTaskType task : {CompleteOrders, HardCurrencyTransaction, MergeAnyItems}) {
    model.SendCompleteNotification(ZidezadePass, task, 0);
  }
  const auto arrived = [&] {
    std::vector<bool> arrived;
    for (const auto* card : Cards()) arrived.push_back(!card->IsAppearing());
    return arrived;
  };
  // The slides end at 0.30, 0.35 and 0.40 s. The checks at 0.33, 0.38 and 0.43 s each find one
  // more card arrived.
  journey.Wait(0.33);  // 0.3 s; 0.27 s after 0.08; 0.24 s after 0.16
  EXPECT_THAT(arrived(), ElementsAre(true, false, false));
  journey.Wait(0.05);
  EXPECT_THAT(arrived(), ElementsAre(true, true, false));
  journey.Wait(0.05);
  EXPECT_THAT(arrived(), ElementsAre(true, true, true));
  EXPECT_THAT(Shown(), ElementsAre("quests done", "gem done", "calendar done"));
  EXPECT_TRUE(Cards().at(0)->FindPart("check").IsActive());

  // Now 3.33 s have passed, less than the 3.5 s a card stays. At 3.73 s it is hiding, and at 4.33
  // s it has left the row.
  journey.Wait(2.9);
  EXPECT_FALSE(Cards().at(0)->IsHiding());
  journey.Wait(0.4);
  EXPECT_TRUE(Cards().at(0)->IsHiding());
  journey.Wait(0.6);
  EXPECT_THAT(Shown(), IsEmpty());
  Progress(kTomato, 1);  // on a card that has been used
  journey.Wait(0.4);
  EXPECT_THAT(Shown(), ElementsAre("Item-101001 1/8"));
  // Hiding shrank the card to nothing, so the full width shows that ResetCard() has restored it.
  EXPECT_EQ(Cards().at(0)->GetObject().size.x, 224);
}

TEST_F(SideCards, AnotherReportKeepsACardLongerAndBringsAGoingOneBack) {
  Progress(kTomato, 1);
  journey.Wait(2.1);
  Progress(kTomato, 2);  // a second more, until 4.5
  // This is 4.4 s after the first report: without the second one the card would have gone by now.
  // At 4.65 s it is caught in the middle of hiding.
  journey.Wait(2.3);
  EXPECT_THAT(Shown(), ElementsAre("Item-101001 2/8"));
  EXPECT_FALSE(Cards().at(0)->IsHiding());
  journey.Wait(0.25);
  ASSERT_TRUE(Cards().at(0)->IsHiding());
  const float width = Cards().at(0)->GetObject().size.x;
  Progress(kTomato, 3);
  // It had been hiding for about 0.15 s and needs as long to return, so 0.25 s is enough for the
  // full width.
  journey.Wait(0.25);
  EXPECT_LT(width, 224);
  EXPECT_EQ(Cards().at(0)->GetObject().size.x, 224);
  // Nine reports would add nine seconds if the time had no upper limit, and the card would still
  // be there after 4.5 s.
  for (int merge = 0; merge < 9; ++merge) Progress(kTomato, 4);  // never more than 3.5
  journey.Wait(4.5);
  EXPECT_THAT(Shown(), IsEmpty());
}

TEST_F(SideCards, OneProgressAtATimeButEveryCompletion) {
  Progress(kTomato, 1);
  // Dropped, because the tomato's card is unfinished. The completion below gets a card all the
  // same.
  Progress(kBicycle, 1);
  EXPECT_THAT(Shown(), ElementsAre("Item-101001 1/8"));
  Complete(kBicycle);
  // The bicycle's card is complete and so does not stand in the way.
  Progress(kTomato, 2);
  EXPECT_THAT(Shown(), ElementsAre("Item-101001 2/8", "Item-101002 done"));
  Complete(kTomato);
  // The finished card is used again and goes back from "done" to "1/8".
  Progress(kBicycle, 1);  // the task begins anew
  // The same item in another kind of report: it gets a third card and leaves the first alone.
  model.SendItemRequirementCompleteNotification(kTomato);
  EXPECT_THAT(Shown(), ElementsAre("Item-101001 done", "Item-101002 1/8", "Item-101001 done"));
}

TEST_F(SideCards, WaitUntilNothingInterferes) {
  auto lesson = semaphore.AddInterference();
  auto film = semaphore.AddInterference();
  Complete(kTomato);
  // One interference is left, and that is enough to keep the card hidden.
  lesson = nullptr;
  journey.Wait(1.2);
  EXPECT_THAT(Shown(), IsEmpty());
  EXPECT_FALSE(controller.GetActiveCardPosition(ZidezadePass));
  film = nullptr;
  journey.Wait(0.5);
  EXPECT_THAT(Shown(), ElementsAre("Item-101001 done"));
  // By now 4.9 s have passed since the report. A card shown at once would be gone, so its time
  // must have begun when it was unlocked.
  journey.Wait(3.2);
  EXPECT_THAT(Shown(), ElementsAre("Item-101001 done"));  // for its whole time
}

TEST_F(SideCards, AnEventBringsItsPictureAndFindsItsCard) {
  EXPECT_FALSE(controller.GetActiveCardPosition(MergeEvent));
  Complete(kTomato);
  // It has no task type, so the icon passed with it becomes the picture. The tomato's card is
  // complete and does not hold this progress back.
  model.SendInProgressNotification(MergeEvent, {}, {12, 13, 15, 4}, "sponge");
  journey.Wait(0.5);
  EXPECT_THAT(Shown(), ElementsAre("Item-101001 done", "sponge 12/15"));
  const Vec2 place = controller.GetActiveCardPosition(MergeEvent).value();
  // The place must lie on the second card: the first belongs to another event.
  EXPECT_TRUE(Cards().at(1)->GetObject().WorldRect().Contains(place));
}

}  // namespace
