/*
 * Leads the player through paying an order or a quest, and opens or closes the board between
 * lessons. The two payments check that everything is in place, unlock or light up the button, and
 * then wait for the reward event and not for the press. Holds give back overlay, hand and dialog,
 * in the order deliver once the item is paid, in the quest as soon as the button is pressed. The
 * board steps act at once and then let a frame pass.
 */
#include "tutorial/view/sub_steps/flow_sub_steps.h"

#include <fmt/format.h>

#include "base/frame_clock.h"
#include "base/log.h"
#include "board/board.h"
#include "board/input/item_selection_model.h"
#include "orders/order_manager_model.h"
#include "orders/order_model.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_view.h"
#include "quests/quest_manager.h"
#include "quests/view/screen/quest_details_view.h"
#include "ui/closeable_ui_manager.h"
#include "ui/hud_button_model.h"
#include "ui/view/widgets/colored_button_ui.h"

// The line stands between card and item where it fits there, else below the item.
Routine TutorialDeliverOrderSubStep::Execute() {
  constexpr float kRoomForLineAbove = 1050;
  constexpr float kGap = 0.04f;
  co_await WaitForPopups();
  RequireOpenBoard();
  // An order delivered earlier ends the step quietly, before the checks below could end the
  // lesson.
  if (orders_.IsOrderComplete(settings_.orderId)) co_return;
  const OrderPtr order = orders_.GetActiveOrderById(settings_.orderId);
  Require(order != nullptr,
          fmt::format("Tutorial sub step was unable to find order model with id {}",
                      settings_.orderId));
  OrderView& card = CardReadyFor(*order);
  // CardReadyFor has just required this entry to exist, which is why the pointer is not checked
  // here. Keep the two in this order.
  BoardEntryModel& item = *tools_.locator.GetUnlockedEntryById(settings_.itemId);

  Holds held;
  if (settings_.enableHighlight) {
    held += tools_.overlay.ShowOverlay();
    held += tools_.overlay.MoveInFrontOfOverlay(item);
    held += tools_.overlay.MoveInFrontOfOverlay(card.GetObject());
  }
  {
    // The holds of this block end before the overlay does: card and item are locked again as soon
    // as the order is paid.
    const UIHold unlocked = tools_.ui.Unlock(card.GetObject());
    const UIHold touchable = tools_.ui.Unlock(item);
    card.SetItemInfoButtonInteractable(false);  // there the card is touched, too
    const UIHold itemPages([card = Ref(card)] {
      if (card) card->SetItemInfoButtonInteractable(true);
    });
    // An item at y 900 is below 1050, so the line goes beside the item with an offset of 0.04. One
    // at y 1200 puts it beside the card's button with 0.08.
    const UIHold dialog = PixelOf(item).y < kRoomForLineAbove
                              ? ShowDialogBeside(PixelOf(item), PixelOf(item), kGap)
                              : ShowDialogBeside(card.CompleteButton(), 2 * kGap);
    const UIHold hand = tools_.pointer.ShowTap(card.CompleteButton(), settings_.helperWaitTime);
    // Whoever touches the item instead hands it over, too; but not with the touch that has made it.
    const double isRead = tools_.clock.Time() + settings_.helperWaitTime;
    // With a wait of 2 seconds and a start at time 10, a touch on the item at 11 does nothing,
    // while one at 12.5 raises the same event as the card's button.
    const Subscription touched =
        tools_.selection.OnEntrySelected.Subscribe([&](const EntryRef& entry) {
          if (entry == item && tools_.clock.Time() > isRead) card.OnCompleteButtonClicked.Raise();
        });
    const Subscription paid = AchieveAt(orders_.OnOrderRewarded);
    // The order loses its progress if the item is merged away or sold, and then the lesson ends
    // instead of waiting for a delivery that cannot come.
    co_await WaitForPlayer([&] { return tools_.board.IsOpen() && order->IsProgressComplete(); });
  }
  held.Release();  // he is to see the coins arrive
  co_await WaitForCollectibles();
}

// Makes all checks before anything is shown or unlocked, each with its own message for the log.
// The card it returns belongs to the order bar.
OrderView& TutorialDeliverOrderSubStep::CardReadyFor(const IOrderModel& order) const {
  const int itemId = settings_.itemId;
  Require(tools_.locator.GetUnlockedEntryById(itemId),
          fmt::format("Tutorial sub step was unable to find item entry with id {} to deliver to "
                      "order with id {}",
                      itemId, order.Id()));
  // Only the first objective counts. With objectives 1001 and 1002, a lesson about 1002 ends here.
  // The test for empty comes first because front() needs an element.
  Require(
      !order.ItemObjectives().empty() && order.ItemObjectives().front() == itemId,
      fmt::format("Item entry with id {} is not required by order with id {}", itemId, order.Id()));
  OrderView* card = orderBar_.GetOrderViewById(order.Id());
  Require(card,
          fmt::format("Tutorial sub step was unable to find order view with id {}", order.Id()));
  Require(order.IsProgressComplete(), "Tutorial sub step was unable to deliver order");
  return *card;
}

Routine TutorialDeliverQuestSubStep::Execute() {
  if (!quests_.IsCurrentQuestRewardAvailable()) co_return;  // it was paid before a restart
  co_await WaitForScreen();
  // WaitForScreen also returns when its time is up, so whether the screen came is decided here.
  Require(IsOpen(screen_));

  ColoredButtonUI& pay = screen_.Value()->ObjectivesView().CompleteButton();
  Holds held;
  DimAllBut(pay.GetObject(), held);
  held += ShowDialogBeside(pay.GetObject());
  held += tools_.pointer.ShowTap(pay.GetObject(), common_.helperWaitTime);
  // The screen takes care of itself from then on: it may ask a choice, and closes when it has paid.
  const Subscription pressed = pay.OnClick.Subscribe([&] { held.Release(); });
  // Pressing the button only clears the lesson's own things away; the sub-step is achieved when
  // the quest has been rewarded.
  const Subscription paid = AchieveAt(quests_.OnQuestRewarded);
  // Closing the screen before the reward ends the lesson.
  co_await WaitForPlayer([this] { return IsOpen(screen_); });
  // After the reward the screen may still be open, and the next sub-step should not start on top
  // of it.
  co_await Until([this] { return !IsOpen(screen_); });
}

// Where another one comes first, the player closes that at his leisure.
Routine TutorialDeliverQuestSubStep::WaitForScreen() const {
  constexpr double kLongestFlightToQuest = 5;
  // This only reports another screen. It neither closes it nor stops the wait below.
  const Subscription opened = tools_.screens.OnOpened.Subscribe([this] {
    const auto* front = dynamic_cast<const CloseableUI*>(tools_.screens.CurrentOpen());
    if (!front || dynamic_cast<const QuestDetailsUIView*>(front)) return;
    LogError("Received wrong view type. Expected was QuestDetailsUIView and received {}.",
             front->GetObject().name);
  });
  // Only time without a popup is counted: 2 seconds of waiting, 10 with a popup open and 3 more
  // make 5, and the wait is over.
  for (double waited = 0; !IsOpen(screen_) && waited < kLongestFlightToQuest;) {
    co_await NextFrame();
    if (!IsPopupOpen()) waited += tools_.clock.DeltaTime();
  }
}

Routine TutorialOpenBoardSubStep::Execute() {
  co_await WaitForPopups();
  // Popups are waited for first, so that the board does not open beneath one.
  OpenBoardIfClosed();
  co_await NextFrame();
}

Routine TutorialCloseBoardSubStep::Execute() {
  Require(tools_.board.IsOpen(), "Expected board to be open, but it's closed.");
  // The same call serves play and restart, so both leave the board closed.
  FastForward();
  co_await NextFrame();
}

void TutorialCloseBoardSubStep::FastForward() { tools_.boardButton.Close(); }
