#pragma once

#include <optional>

#include "base/event.h"
#include "board/board_change_notifier.h"
#include "camera/camera_manager.h"

class ActiveBoardChangeNotifier;
class BoardCells;
class BoardPresenters;
class BoardView;
class BoardVisualsProvider;
class IBoardModel;
class IBottomBarModel;
class IGameSettingsModel;
class IOrderNeeds;
class ISoundEffectsModel;
class ItemDragModel;
class ItemSelectionModel;

// Opens and closes the board's screen, builds it anew for each board, and keeps its cells in step
// with the model. Everything else is done by the presenters on its list.
class BoardController {
 public:
  BoardController(IBoardModel& board, BoardView& view, BoardCells& cells,
                  BoardPresenters& presenters, const IBoardChangeNotifierModel& changes,
                  const ActiveBoardChangeNotifier& activeBoard, const BoardVisualsProvider& visuals,
                  const ItemSelectionModel& selection, const ItemDragModel& drags,
                  const IOrderNeeds& orders, const IGameSettingsModel& settings,
                  IBottomBarModel& bottomBar, ICameraManager& camera, ISoundEffectsModel& sounds);

  ~BoardController();

  void Initialize();

  void HandleApproachAnimationFinished();  // the items of a hint stand still again

 private:
  void Build();
  void Enable();
  void Disable();
  void Dress();
  void ListenToBoard();

  void HandleToggleInteraction();
  void HandleChange();
  void HandleEntriesChanged(const EntryChanges& changes);
  void HandleEntrySelected(const BoardEntryModel* entry);
  void SyncView();

  IBoardModel& board_;
  BoardView& view_;
  BoardCells& cells_;
  BoardPresenters& presenters_;
  const IBoardChangeNotifierModel& changes_;
  const ActiveBoardChangeNotifier& activeBoard_;
  const BoardVisualsProvider& visuals_;
  const ItemSelectionModel& selection_;
  const ItemDragModel& drags_;
  const IOrderNeeds& orders_;
  const IGameSettingsModel& settings_;
  IBottomBarModel& bottomBar_;
  ICameraManager& camera_;
  ISoundEffectsModel& sounds_;

  bool isEnabled_ = false;
  std::optional<CameraDragLock> cameraLock_;
  Subscriptions whileOpen_;
  Subscriptions subscriptions_;
};
