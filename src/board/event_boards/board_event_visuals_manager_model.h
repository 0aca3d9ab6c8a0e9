#pragma once

#include <map>
#include <string>

#include "base/date_time.h"
#include "base/event.h"
#include "base/ref.h"

// What an event writes above its board.
class IBoardEventVisualInstanceModel : public Referable {
 public:
  virtual ~IBoardEventVisualInstanceModel() = default;

  virtual std::string BoardName() const = 0;
  virtual std::string BoardDescription() const = 0;
  virtual TimeSpan TimeToEnd() const = 0;
  virtual void HandleBoardInfoClicked() = 0;

  Event<> OnTimerUpdated;
};

class BoardEventVisualsManagerModel {
 public:
  void SubscribeEvent(int boardId, IBoardEventVisualInstanceModel& event);  // the first stays
  void UnsubscribeEvent(int boardId);
  void Initialize(int boardId);  // at every load

  IBoardEventVisualInstanceModel* ActiveEvent() const;

  Event<> OnTimerUpdated;  // of the event that was there when its board was loaded

 private:
  std::map<int, Ref<IBoardEventVisualInstanceModel>> events_;
  int activeBoardId_ = 0;
  Subscription timer_;
};
