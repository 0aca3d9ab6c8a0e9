#pragma once

#include "hud/view/open_board_button.h"

class IBoardModel;
class OpenBoardModel;
class RewardInventoryModel;

// On the map the board's button is marked while something waits in the reward box.
class OpenBoardButtonUIController : public BaseHUDButtonController {
 public:
  OpenBoardButtonUIController(OpenBoardModel& model, OpenBoardButton& view,
                              const RewardInventoryModel& rewardBox, const IBoardModel& board);

  void Initialize() override;
  void SyncNotification();

 private:
  Ref<OpenBoardButton> view_;
  const RewardInventoryModel& rewardBox_;
  const IBoardModel& board_;
  Subscription rewardChanges_;
};
