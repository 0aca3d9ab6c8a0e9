/*
 * Takes a board switch through its stages. Choose still finds the old board's number in
 * activeBoard_, Attach and all later stages the new one, and the cells are loaded between Leave
 * and Load.
 */
#include "board/board_change_model.h"

#include <utility>

#include "board/active_board.h"
#include "board/board_context_data_provider.h"
#include "board/board_steps.h"
#include "board/cells/board_loader.h"
#include "persistence/game_context_data.h"
#include "toolkit/ids.h"

void BoardChangeModel::TryChangeBoard(int boardId) {
  activeBoard_.isChanging_ = true;
  activeBoard_.isNextMapAlt_ = !IsMainBoard(boardId);
  // The exchange makes only the first call a first load.
  const BoardVisit visit{boardId, std::exchange(isFirstLoad_, false),
                         &boards_.GetOrCreateBoardContextData(boardId)};
  steps_.Run(BoardStage::Choose, visit);

  activeBoard_.activeBoard_ = boardId;
  steps_.Run(BoardStage::Attach, visit);
  steps_.Run(BoardStage::Leave, visit);
  loader_.Load(visit.data->boardData.OrNew());
  steps_.Run(BoardStage::Load, visit);
  steps_.Run(BoardStage::Enter, visit);

  if (!visit.isFirstLoad) activeBoard_.OnChange.Raise();
  // Listeners of OnChange still find IsChanging() true, those of OnBoardChanged no longer.
  activeBoard_.isChanging_ = false;
  OnBoardChanged.Raise();
}

void BoardChangeModel::TryExitEventBoard(int boardId) {
  if (activeBoard_.ActiveBoard() == boardId) TryChangeBoard(0);
}
