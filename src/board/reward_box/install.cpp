/*
 * Wires the reward box into a map. The box, its placer and the owed items are set up per map and
 * joined at its start. Two board steps keep them current: on Attach the box learns which board it
 * serves, on Enter owed items are handed over.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "board/board_steps.h"
#include "board/reward_box/pending_rewards.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/reward_box/reward_inventory_settings.h"
#include "board/reward_box/reward_placer.h"
#include "config/add_settings.h"
#include "config/remote_facade.h"
#include "persistence/game_context_data.h"

namespace {

using RemoteRewardInventorySettings =
    RemoteFacade<RewardInventorySettings, "rewardInventorySettings">;

void InstallRewardBox(Scope& map) {
  map.Add<RewardInventoryModel>().As<IRewardQueues>();
  map.Add<RewardPlacer>();
  // Works on the record inside the save, so ids that are handed over also vanish from it.
  map.Add<PendingRewards>().WithExisting(*map.Get<GameContextData>().pendingRewardsData);

  Starts& starts = map.Get<Starts>();
  // Until this has run the box has no placer and can hold items but not lay them.
  starts.Add<Joined<RewardInventoryModel>>(
      [](Scope& scope) { scope.Get<RewardInventoryModel>().SetPlacer(scope.Get<RewardPlacer>()); });
  starts.Add<PendingRewards>();

  BoardSteps& steps = map.Get<BoardSteps>();
  steps.Add<RewardInventoryModel>(
      BoardStage::Attach,
      [](RewardInventoryModel& box, const BoardVisit& visit) { box.UpdateData(visit.boardId); });
  steps.Add<PendingRewards>(BoardStage::Enter, [](PendingRewards& pending, const BoardVisit&) {
    pending.InitializeBoard();
  });
}

}  // namespace

Feature RewardBoxDoor() {
  return {.services = AddSettings<RemoteRewardInventorySettings>, .mapModels = InstallRewardBox};
}
