/*
 * Keeps only references to what a switch works on, so all four must outlive the model. Initialize
 * loads the main board and is meant to come before any other switch.
 */
#pragma once

#include "board/board.h"

class ActiveBoardChangeNotifier;
class BoardContextDataProvider;
class BoardLoader;
class BoardSteps;

class BoardChangeModel : public IBoardChangeModel {
 public:
  BoardChangeModel(ActiveBoardChangeNotifier& activeBoard, BoardContextDataProvider& boards,
                   BoardLoader& loader, BoardSteps& steps)
      : activeBoard_(activeBoard), boards_(boards), loader_(loader), steps_(steps) {}

  void Initialize() { TryChangeBoard(0); }
  void TryChangeBoard(int boardId) override;
  void TryExitEventBoard(int boardId) override;

 private:
  ActiveBoardChangeNotifier& activeBoard_;
  BoardContextDataProvider& boards_;
  BoardLoader& loader_;
  BoardSteps& steps_;
  /* Cleared by the first TryChangeBoard, whichever board that loads. */
  bool isFirstLoad_ = true;
};
