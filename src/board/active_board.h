#pragma once

#include "base/event.h"

// Which board is loaded: 0 is the main one, all others belong to events. Lives with the session.
class ActiveBoardChangeNotifier {
 public:
  int ActiveBoard() const { return activeBoard_; }
  bool IsAlt() const { return activeBoard_ != 0; }
  bool IsChanging() const { return isChanging_; }
  bool IsNextMapAlt() const { return isNextMapAlt_; }  // the board that is being switched to

  void Dispose() { activeBoard_ = 0; }

  Event<> OnChange;  // another board has been loaded; not for the first one of a map

 private:
  friend class BoardChangeModel;

  int activeBoard_ = 0;
  bool isChanging_ = false;
  bool isNextMapAlt_ = false;
};
