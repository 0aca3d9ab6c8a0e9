#pragma once

#include "values/reward_source.h"

// Where rewarded items wait: each board has its reward box.
class IRewardQueues {
 public:
  virtual ~IRewardQueues() = default;

  // False: that board knows no such item now. It comes when it does.
  [[nodiscard]] virtual bool QueueItem(int boardId, int itemId, bool instantAdd,
                                       RewardSource source) = 0;
  virtual void QueueCardPack(int packId) = 0;  // on the board that is shown
  virtual int CountOnBoard(int boardId) const = 0;
};
