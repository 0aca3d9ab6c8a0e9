/*
 * Declares two presenters for event boards that work on the same BoardEventWidgets. One hands the
 * widgets to their managers at InitializeBoard; the other works in pairs of Enable and Disable,
 * where Enable fills subscriptions_ and Disable empties it. The back key subscription and the two
 * coroutine holders last as long as the panel controller, which lets the key be handled after
 * Disable has run.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "board_screen/board_presenter.h"
#include "board_screen/event_boards/widget_controllers.h"
#include "platform/engine/input/input.h"

class ActiveBoardChangeNotifier;
class BoardEventVisualsManagerModel;
class BoardView;
class FullscreenRaycastBlocker;
class IBoardChangeModel;
class ILocalizationProvider;
class RewardInventoryController;
class SimpleRewardTrackManagerController;
class TimeFormatter;
struct BoardEventWidgets;
struct BoardScroll;

// Binds the widgets of an event's board whenever a board is built.
class BoardEventWidgetsController : public BoardPresenter {
 public:
  BoardEventWidgetsController(
      const BoardEventWidgets& widgets, const ActiveBoardChangeNotifier& activeBoard,
      const BoardVisualsProvider& visuals, AlternativeSourceManagerController& alternativeSource,
      TradingManagerController& trading, ResourceManagerController& resource,
      SimpleRewardTrackManagerController& rewardTrack, ProgressLineManagerController& progressLine)
      : widgets_(widgets),
        activeBoard_(activeBoard),
        visuals_(visuals),
        alternativeSource_(alternativeSource),
        trading_(trading),
        resource_(resource),
        rewardTrack_(rewardTrack),
        progressLine_(progressLine) {}

  // Runs for each board built, so the managers are initialised again and again with the current
  // widgets.
  void InitializeBoard() override;

 private:
  const BoardEventWidgets& widgets_;
  const ActiveBoardChangeNotifier& activeBoard_;
  const BoardVisualsProvider& visuals_;
  AlternativeSourceManagerController& alternativeSource_;
  TradingManagerController& trading_;
  ResourceManagerController& resource_;
  SimpleRewardTrackManagerController& rewardTrack_;
  ProgressLineManagerController& progressLine_;
};

// The header of an event's board with its way back, its reward box, and the sliding of its rows.
class BoardEventPanelController : public BoardPresenter {
 public:
  BoardEventPanelController(const BoardEventWidgets& widgets,
                            const ActiveBoardChangeNotifier& activeBoard,
                            const BoardEventVisualsManagerModel& events,
                            const LiveOpsBoardScrollingManagerModel& scrolling,
                            IBoardChangeModel& boards, BoardView& view,
                            RewardInventoryController& rewardBox, FullscreenRaycastBlocker& blocker,
                            const ILocalizationProvider& texts, const TimeFormatter& times,
                            const Input& input, ICoroutineRunner& runner)
      : widgets_(widgets),
        activeBoard_(activeBoard),
        events_(events),
        scrolling_(scrolling),
        boards_(boards),
        view_(view),
        rewardBox_(rewardBox),
        blocker_(blocker),
        texts_(texts),
        times_(times),
        backKey_(input.OnBack.Subscribe([this] { HandleBackKey(); })),
        closed_(runner),
        scroll_(runner) {}

  // On the main board this only subscribes to the scroll; the event parts need an alternative
  // board.
  void Enable() override;
  void Disable() override;

 private:
  // Needs widgets_.header to be set; Enable tests it before the call.
  void EnableHeader();
  void ShowTimer();
  void HandleBackKey();
  // Its whole work is to keep closed_ running until the frame ends.
  static Routine UntilEndOfFrame();
  Routine BoardScrollRoutine(BoardScroll scroll);

  const BoardEventWidgets& widgets_;
  const ActiveBoardChangeNotifier& activeBoard_;
  const BoardEventVisualsManagerModel& events_;
  const LiveOpsBoardScrollingManagerModel& scrolling_;
  IBoardChangeModel& boards_;
  BoardView& view_;
  RewardInventoryController& rewardBox_;
  FullscreenRaycastBlocker& blocker_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  // Set when Enable has swapped the box, so that Disable resets only a box that was changed.
  bool showsOwnRewardBox_ = false;
  // Kept out of subscriptions_, which Disable drops: the key's handler has to run after Disable,
  // in the same frame.
  const Subscription backKey_;
  UniqueCoroutine closed_;  // runs in the frame in which the board was closed
  // A member, so that Disable can stop a slide halfway.
  UniqueCoroutine scroll_;
  Subscriptions subscriptions_;
};
