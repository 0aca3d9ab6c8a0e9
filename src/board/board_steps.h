#pragma once

#include <functional>
#include <map>
#include <string_view>
#include <utility>
#include <vector>

#include "base/scope.h"

struct BoardContextData;

// The stages of a switch to another board, in their order; then those of its screen.
enum class BoardStage {
  Choose,  // catalogs and layouts turn to the new board
  Attach,  // who keeps a record for each board takes the new one; the old cells are still there
  Leave,   // the last look at the old cells
  Load,    // the new cells stand
  Enter,   // everybody has loaded
  Open,
  Close,
};

struct BoardVisit {
  int boardId = 0;
  bool isFirstLoad = true;  // of this map
  BoardContextData* data = nullptr;
};

// What the features do when a board is loaded, opened or closed. Whose turn it is stands in the
// lists of app/board_order.cpp; what a class does in its turn is said where it is registered:
//
//   models.Get<BoardSteps>().Add<ChestManagerModel>(
//       BoardStage::Load, [](ChestManagerModel& chests, const BoardVisit&) { chests.Load(); });
class BoardSteps {
 public:
  struct Turn {
    TypeKey type;
    std::string_view name;
  };

  explicit BoardSteps(Scope& models) : models_(models) {}

  template <class T, class Step>
  void Add(BoardStage stage, Step step) {
    rows_[stage].push_back(
        {KeyOf<T>(), NameOf<T>(),
         [step](Scope& models, const BoardVisit& visit) { step(models.Get<T>(), visit); }});
  }
  // Those whom a list forgets come last. They are named in the log, and so are turns without a
  // step.
  void SetOrder(BoardStage stage, std::vector<Turn> order) { orders_[stage] = std::move(order); }

  void Run(BoardStage stage, const BoardVisit& visit);

 private:
  struct Row {
    TypeKey type;
    std::string_view name;
    std::function<void(Scope&, const BoardVisit&)> step;
  };

  Scope& models_;
  std::map<BoardStage, std::vector<Row>> rows_;
  std::map<BoardStage, std::vector<Turn>> orders_;
};
