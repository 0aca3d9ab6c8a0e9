/*
 * Fits the board screen to an event's board: the widgets controller hands the managers their
 * widgets, and the panel controller sets colours, ground, header and reward box when an
 * alternative board is enabled. Disable undoes the subscriptions, the reward box and a running
 * scroll. The back key is caught through closed_, a coroutine that Disable starts and
 * HandleBackKey checks within the same frame.
 */
#include "board_screen/event_boards/board_event_panel_controller.h"

#include <utility>

#include "board/active_board.h"
#include "board/board.h"
#include "board/event_boards/board_event_visuals_manager_model.h"
#include "board/event_boards/board_scrolling_manager_model.h"
#include "board_screen/board_view.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "board_screen/event_boards/simple_reward_track_manager_controller.h"
#include "hud/view/bottom_bar/reward_inventory_controller.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"
#include "ui/view/fullscreen_raycast_blocker.h"

void BoardEventWidgetsController::InitializeBoard() {
  // Raised before the Initialize calls, which then read whatever its listeners have put into
  // widgets_.
  widgets_.OnSetup.Raise(visuals_.GetBoardVisualType(), activeBoard_.ActiveBoard());
  alternativeSource_.Initialize(widgets_.alternativeSource);
  trading_.Initialize(widgets_.trading);
  resource_.Initialize(widgets_.resource);
  rewardTrack_.Initialize(widgets_.rewardTrack);
  progressLine_.Initialize(widgets_.progressLine);
}

void BoardEventPanelController::Enable() {
  subscriptions_ +=
      scrolling_.OnBoardScroll.Subscribe([this](const auto&, const BoardScroll& scroll) {
        scroll_.Start(BoardScrollRoutine(scroll));
      });
  if (!activeBoard_.IsAlt()) return;
  view_.SetColors(!widgets_.look.useDefaultBackgroundLayout, widgets_.look.useGradientBackground);
  if (!widgets_.look.ground.empty()) view_.SetGround(widgets_.look.ground);
  if (widgets_.header) EnableHeader();
  if (!widgets_.rewardInventory) return;
  showsOwnRewardBox_ = true;
  rewardBox_.ChangeRewardInventory(widgets_.rewardInventory);
}

void BoardEventPanelController::Disable() {
  // Started just when the board is left without a change to another one, the case HandleBackKey
  // looks for.
  if (activeBoard_.IsAlt() && !activeBoard_.IsChanging()) closed_.Start(UntilEndOfFrame());
  subscriptions_.Drop();
  // The flag is cleared as it is read, so a second Disable leaves the box alone.
  if (std::exchange(showsOwnRewardBox_, false)) rewardBox_.ChangeRewardInventory({});
  if (!scroll_.IsRunning()) return;
  scroll_.Stop();
  // Stopping halfway leaves the rows shifted; a scroll of zero length puts them in place.
  view_.CallScroll(0);
}

// The key has closed the board already. As the button of the panel does, it leads to the main one.
void BoardEventPanelController::HandleBackKey() {
  if (!closed_.IsRunning()) return;
  closed_.Stop();
  boards_.TryChangeBoard(0);
}

Routine BoardEventPanelController::UntilEndOfFrame() { co_await EndOfFrame(); }

void BoardEventPanelController::EnableHeader() {
  IBoardEventHeaderView& header = *widgets_.header;
  subscriptions_ += header.OnEventBoardClose.Subscribe([this] { boards_.TryChangeBoard(0); });
  subscriptions_ += header.OnBoardInfoButtonClicked.Subscribe([this] {
    if (IBoardEventVisualInstanceModel* event = events_.ActiveEvent()) {
      event->HandleBoardInfoClicked();
    }
  });
  subscriptions_ += events_.OnTimerUpdated.Subscribe([this] { ShowTimer(); });

  const IBoardEventVisualInstanceModel* event = events_.ActiveEvent();
  if (!event) return;
  header.SetTexts(ValidateAndGetTranslation(texts_, event->BoardName()),
                  ValidateAndGetTranslation(texts_, event->BoardDescription()));
  ShowTimer();
}

void BoardEventPanelController::ShowTimer() {
  const IBoardEventVisualInstanceModel* event = events_.ActiveEvent();
  if (!event || !widgets_.header) return;
  widgets_.header->SetTimer(times_.FormatLeft(event->TimeToEnd()));
}

// Takes scroll by value, since the event's reference need not last until the coroutine resumes.
Routine BoardEventPanelController::BoardScrollRoutine(BoardScroll scroll) {
  // A local of the coroutine, so the hold lasts through both waits below.
  const UIHold blocked = blocker_.Enable(true, "the board scrolls");
  const auto rows = static_cast<float>(scroll.rows);
  // Three rows up gives -3 and any other direction gives 3; the scroll below then brings the
  // entries home from there.
  view_.ShiftEntries(scroll.direction == BoardScrollDirection::Up ? -rows : rows);
  co_await Seconds(scroll.delay);
  co_await view_.CallScroll(scroll.duration);
}
