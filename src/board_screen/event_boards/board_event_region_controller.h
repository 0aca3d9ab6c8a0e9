#pragma once

#include <map>
#include <vector>

#include "base/coroutine_runner.h"
#include "board_screen/board_presenter.h"
#include "platform/engine/scene/view.h"

class ActiveBoardChangeNotifier;
class BoardCells;
class BoardEntryView;
class BoardEventItemMoveModel;
class BoardEventRegionModel;
class BoardView;
class FamilyProgressionRewardedTrackController;
class IGameSettingsModel;
class LiveOpsBoardScrollingManagerModel;
class LockedRegionManagerModel;
struct BoardEventWidgets;

// In the middle of the region that opens next. Its key flies here.
class BoardEventRegionLockView : public View {
 public:
  using View::View;
};

// Shows which regions of an event's board are closed, and lets one open: the key flies to its lock,
// the covers fade, and once the player has seen what he has found, its event is told. That comes at
// the latest when the board closes.
class BoardEventRegionController : public BoardPresenter {
 public:
  BoardEventRegionController(BoardEventRegionModel& regions, LockedRegionManagerModel& gates,
                             BoardEventItemMoveModel& keys,
                             const LiveOpsBoardScrollingManagerModel& scrolling,
                             const BoardCells& cells, const BoardView& board,
                             BoardEventWidgets& widgets,
                             const FamilyProgressionRewardedTrackController& family,
                             const ActiveBoardChangeNotifier& activeBoard,
                             const IGameSettingsModel& settings, ICoroutineRunner& runner);

  void Enable() override;
  void Disable() override;

 private:
  struct Opening {
    explicit Opening(ICoroutineRunner& runner) : show(runner) {}
    std::vector<Ref<BoardEntryView>> cells;
    bool hasKeyArrived = false;
    UniqueCoroutine show;
  };

  void SyncView();
  bool IsNext(int region) const;
  void ShowCover(BoardEntryView& cell, int region) const;
  void PlaceLock(int region);
  void RememberCells(int region);
  void StartOpening(int region);
  Routine Open(int region);
  void Finish(int region);

  BoardEventRegionModel& regions_;
  LockedRegionManagerModel& gates_;
  BoardEventItemMoveModel& keys_;
  const LiveOpsBoardScrollingManagerModel& scrolling_;
  const BoardCells& cells_;
  const BoardView& board_;
  const FamilyProgressionRewardedTrackController& family_;
  const ActiveBoardChangeNotifier& activeBoard_;
  const IGameSettingsModel& settings_;
  ICoroutineRunner& runner_;

  std::map<int, Ref<BoardEventRegionLockView>> locks_;  // by region
  std::map<int, Opening> openings_;
  Subscriptions subscriptions_;
};
