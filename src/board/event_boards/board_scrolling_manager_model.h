#pragma once

#include <map>
#include <memory>

#include "base/event.h"
#include "base/ref.h"

enum class BoardScrollDirection { Down, Up };

struct BoardScroll {
  int rows = {};
  float delay = {};     // seconds
  float duration = {};  // seconds
  BoardScrollDirection direction = {};
};

// Moves the rows of an event's board out and new ones in. The event brings it; it announces the
// moved cells with BoardActions::BoardScrolling.
class ILiveOpsBoardScrollingHelperModel : public Referable {
 public:
  virtual ~ILiveOpsBoardScrollingHelperModel() = default;

  virtual int RowsScrolled() const { return 0; }
  virtual int DisplayMultiplier() const { return 1; }  // metres for each row

  Event<BoardScroll> OnBoardScroll;
};

class LiveOpsBoardScrollingManagerModel {
 public:
  using Scroller = ILiveOpsBoardScrollingHelperModel;

  void CreateBoardScrolling(int boardId, std::unique_ptr<Scroller> scroller);  // the first stays
  void RemoveBoardScrolling(int boardId) { boards_.erase(boardId); }
  void ChangeBoard(int boardId) { active_ = RequestBoardScrolling(boardId); }

  Scroller* RequestBoardScrolling(int boardId) const;
  Scroller* ActiveModel() const { return active_.Get(); }  // as of the last load

  Event<Ref<Scroller>, BoardScroll> OnBoardScroll;

 private:
  struct Board {
    std::unique_ptr<Scroller> scroller;
    Subscription scrolls;
  };

  std::map<int, Board> boards_;
  Ref<Scroller> active_;
};
